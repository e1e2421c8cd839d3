namespace GameLogic;

/// <summary>Lets new gold and diamonds flash while a counter of them is in view.</summary>
public sealed class CurrencyDiplayBlockMgr : Singleton<CurrencyDiplayBlockMgr>
{
    int m_blockCount;
    bool m_showGetEff = true;

    public CurrencyDiplayBlockMgr()
    {
        GameEvent.AddListener(IActorLogicEvent_Event.OnMainPlayerGoldChange, UpdateGold);
        GameEvent.AddListener(IActorLogicEvent_Event.OnMainPlayerDiamondChange, UpdateDiamond);
    }

    public void Add() => m_blockCount++;
    public void Destroy() => m_blockCount--;

    /// <summary>Windows that give much at once turn it off while they are open.</summary>
    public void SetShowGetEffect(bool show) => m_showGetEff = show;

    public void UpdateGold(uint oldVal, uint newVal) => Flash(oldVal, newVal, CommonEffectID.EffectGetGold, SysEffectSoundID.SysSoundGetGold);
    public void UpdateDiamond(uint oldVal, uint newVal) => Flash(oldVal, newVal, CommonEffectID.EffectGetDiamond, SysEffectSoundID.SysSoundGetDiamond);

    void Flash(uint before, uint now, CommonEffectID effect, SysEffectSoundID sound)
    {
        if (!m_showGetEff || now <= before || m_blockCount == 0) return;
        TopEffectUIMgr.Instance.PlayUIEffect((uint)effect, null);
        AudioSys.GameMgr.PlayUISoundEffect(sound);
    }
}
