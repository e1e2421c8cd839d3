namespace GameLogic;

/// <summary>
/// Three reels that stop one after the other, for battles that know by themselves
/// what was offered. The fight goes on behind them unless it is told to wait.
/// </summary>
public sealed partial class PvpLevelUpRandomSkillUI : UIWindow, ISkillChoice
{
    uint m_gid,
        m_loopSound;
    int m_animFinishCount;
    bool m_offers;
    int[] m_offered = [];
    IDisposable? m_pause;

    protected override void RegisterEvent()
    {
        On(IBattleUI_Event.OnLearnSkillSuccess, () =>
        {
            if (m_pause == null)
                PutAway();
        });
        On(IMiJingUI_Event.NeedPauseBattle, NeedPauseBattle);
        On(IMiJingUI_Event.StopPauseBattle, stop =>
        {
            if (stop)
                PutAway();
        });
    }

    protected override void OnHidden() => Over();

    protected override void OnDestroy() => Over();

    public void Init(CSLevelEventData eventData)
    {
        if (eventData.SkillCount <= 0)
        {
            PutAway();
            return;
        }
        m_ignoreStackTopShow = false;
        Show(true);
        m_gid = eventData.EventGID;
        m_animFinishCount = 0;
        m_offers = true;
        m_offered = [.. eventData.SkillList.Take(eventData.SkillCount)];
        m_textTitle.Set(ID_LABEL_CHOOSE_NEW_ABILITY);
        UiSounds.Stop(ref m_loopSound);
        m_loopSound = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectSkill2);
        m_reels.Fill(eventData.SkillCount, (reel, i) => reel.Roll(eventData.SkillList[i], i, Choose, () =>
            {
                m_animFinishCount++;
                UiSounds.Stop(ref m_loopSound);
            }));
    }

    void NeedPauseBattle(bool need)
    {
        m_pause?.Dispose();
        m_pause = need ? Ui.PauseBattle() : null;
        if (need)
            GameEvent.Get<IBattleLogic>().BreakTouchMove();
    }

    /// <summary>It stays ready for the next offer, and windows that close above it do not bring it back.</summary>
    void PutAway()
    {
        m_ignoreStackTopShow = true;
        Show(false);
    }

    void Over()
    {
        NeedPauseBattle(false);
        UiSounds.Stop(ref m_loopSound);
        if (!m_offers)
            return;
        m_offers = false;
        GameEvent.Get<IMiJingUI>().OnLvUpRandomSkillUIClose();
    }

    void ISkillChoice.Choose(int index) => Choose(m_offered[index]);

    void Choose(int skillId)
    {
        if (!m_offers || m_animFinishCount < m_reels.Count)
            return;
        BattleCoreSys.Instance.SelectRandomSkill(m_gid, skillId);
        GameEvent.Get<IBattleUI>().OnLearnSkillSuccess();
        BattleSys.Instance.OnSelectLevelEvent();
    }
}

/// <summary>Runs through what might have come and stops at what has.</summary>
public sealed partial class SkillReel : UIWindowWidget
{
    const int CardCount = 8;
    const float CardStep = 170,
        FirstSeconds = 0.5f,
        NextSeconds = 0.25f;

    public void Roll(int skillId, int place, Action<int> chosen, Action stopped)
    {
        m_scroll.Vertical = false;
        m_cards.Fill(CardCount, (card, i) =>
            card.RefreshData(i == 0 ? skillId : BattleSys.Instance.GetRunData(0)?.GetRandomSkillID() ?? 0)
        );
        m_cards[0].Click(() => chosen(skillId));
        var reel = m_scroll.Content!;
        Tween
            .Value(Root, CardStep * (CardCount - 1), 0, FirstSeconds + NextSeconds * place, y => reel.MoveTo(0, y))
            .Ease(Engine.Ease.OutQuad)
            .Real()
            .Then(stopped);
    }
}
