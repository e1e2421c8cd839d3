namespace GameLogic;

/// <summary>A beast opens its realm: the fight holds its breath for a moment.</summary>
public sealed partial class SacredBeastRealmUI : UIWindow
{
    const uint FirstEffect = 130009;
    const float UsualSeconds = 2;

    GameTimer? m_timer;

    public override bool IsFixedUI() => true;

    protected override void OnCreate() => Own(Ui.PauseBattle());

    public void OnInit(int id)
    {
        if (!BattleSys.Instance.IsInBattle() || EffectMaskSettingCfgMgr.Instance.CheckBattleEffectMask(EffectMaskTypeDef.MaskSacredBeast))
        {
            Close();
            return;
        }
        SetEffect(m_tfEffectNode, id is >= 1 and <= 4 ? FirstEffect + (uint)id : 0);
        float seconds = SacredBeastCfgMgr.Instance.GetSacredBaseCfgById(id)?.EffectDurationTime ?? 0;
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        m_timer = GameTimerMgr.Instance.CreateUnscaleOnceTimer("RealmPauseTimer", seconds > 0 ? seconds : UsualSeconds, Close);
    }

    protected override void OnDestroy()
    {
        GameTimerMgr.Instance.DestroyTimer(m_timer);
        GameEvent.Get<ISacredBeastUI>().OnSacredRealmUIClose();
    }
}

public sealed class SacredBeastUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ISacredBeastUI_Event.ShowSacredBeastMainUI, (page, beast) => Ui.Open<SacredBeastMainUI>(w => w.OnInit(beast, page)));
        On(ISacredBeastUI_Event.OnSacredRealmShow, Show);
        On(ISacredBeastUI_Event.OnSacredRealmUIClose, () => Show(SacredBeastDataMgr.Instance.PopWaitingQueue()));
        On(IBattleLogic_Event.OnLeaveBattle, SacredBeastDataMgr.Instance.ForgetRealms);
    }

    static void Show(int type)
    {
        if (type > 0 && BattleSys.Instance.IsInBattle())
            Ui.Open<SacredBeastRealmUI>(window => window.OnInit(type));
    }
}
