namespace GameLogic;

/// <summary>The road into the main story: the chosen chapter, how far the player came in it, and the start.</summary>
public sealed partial class MainLevelPage : HomeChildPage
{
    const LevelDifficultType Normal = LevelDifficultType.DifficultNormal,
        Elite = LevelDifficultType.DifficultElite,
        Hell = LevelDifficultType.DifficultHell;
    const float HintTime = 0.4f,
        HintWay = 16;

    const int Beginnings = 4;

    int m_selectChapterID = 1;
    LevelDifficultType m_selectDifficultType = Normal;
    uint m_loopSoundId;
    GameTimer? m_mailTimer;

    static SelectChapterDataMgr Choice => SelectChapterDataMgr.Instance;
    static ActorSaveData Saved => ClientSaveData.Instance.GetSaveData<ActorSaveData>();

    /// <summary>Later he knows his way without pointers.</summary>
    static bool IsNew => ActorHelper.GetCurUnlockChapterID(Normal, ChapterType.CHAPTER_TYPE_NORMAL) <= Beginnings;

    ChapterConfig? Chapter => LevelCfgMgr.Instance.GetChapterCfg(m_selectChapterID, m_selectDifficultType);

    protected override void RegisterEvent()
    {
        RefreshOn(
            ILevelUI_Event.OnSelectChapter,
            IActorLogicEvent_Event.OnMainPlayerLevelDataChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerExtraSTMAChange,
            IActorLogicEvent_Event.OnMainPlayerFightValChange,
            IFuncOpenLogic_Event.OnFuncOpenDataChange,
            ICommUI_Event.UpdataGuaJiData,
            ITeamLogic_Event.OnTeamInfoChange,
            IADLogic_Event.OnADDataChange,
            IADLogic_Event.AdCfgChg
        );
        On(ITeamLogic_Event.OnInviteInfoChange, OnInviteInfoChange);
    }

    protected override void OnCreate()
    {
        CreateButtons();
        UISpriteHelper.Instance.SetCircle(m_imgSelectChapter, true);
        UiMotion.Breathe(m_btnEnter.Node);
        UiMotion.Breathe(m_btnHellStart.Node);
        foreach (var tip in (Node[])[m_goDiffcultFirstTip, m_goSaoDaoFirstTip])
            tip.LetTouchesThrough();
        Tween.Run(m_goSaoDangAnimNode, HintTime, t => m_goSaoDangAnimNode.MoveTo(0, HintWay * t)).Repeat(-1, pingPong: true).Real();
        m_btnIdleReward.Click(() => Ui.Open<GuaJiAwardUI>());
        m_btnSaoDang.Click(OnClickSaoDangBtn);
        m_btnHellDouble.Click(OnClickHellDoubleBtn);
        OnInviteInfoChange();
        m_mailTimer = GameTimerMgr.Instance.CreateOnceTimer("QueryMailList", 5, () => MailDataMgr.Instance.QueryMailList());
    }

    public override void Refresh()
    {
        if (
            LevelCfgMgr.Instance.GetChapterCfg(Choice.CurSelectChapterId, Choice.CurSelectDiffcult) is
            { ChapterType: (int)ChapterType.CHAPTER_TYPE_NORMAL }
        )
            (m_selectChapterID, m_selectDifficultType) = (Choice.CurSelectChapterId, Choice.CurSelectDiffcult);
        if (Chapter is not { } chapter || Game.Me is not { } me)
            return;
        ShowName(chapter);
        ShowPicture(chapter);
        m_textBestStage.Set(
            ID_LABEL_TOP_NUMBER,
            Math.Min(chapter.StageCount, me.GetMaxPassStage(m_selectDifficultType, m_selectChapterID)),
            chapter.StageCount
        );
        m_textCostStma.Set(chapter.StartCostStma);
        int wanted = LevelCfgMgr.Instance.WantedPower(m_selectChapterID, m_selectDifficultType);
        m_textWanted.Set(wanted);
        m_textWanted.SetGood((long)me.FightVal >= wanted);
        m_goDiffcultFirstTip.Show(IsNew && m_selectChapterID >= 2 && Saved.IsClickChapterIconAfterUnlockFisChapter != 1);
        m_difficults.Fill(Game.IsOpen(FuncType.FUNC_TYPE_LV_HELL) ? 3 : 2, (tab, i) =>
        {
            var difficult = Normal + i;
            tab.m_textName.Set(NameOf(difficult));
            tab.Selected = difficult == m_selectDifficultType;
            tab.Click(() => OnClickDiffcultBtn(difficult));
        });
        ShowTeam(chapter, me);
        ShowEntrances(chapter, me);
    }

    protected override void OnDestroy()
    {
        PlaySound(false);
        GameTimerMgr.Instance.DestroyTimer(m_mailTimer);
        foreach (var effect in m_curEffecGo)
            effect.Destroy();
    }

    public void PlaySound(bool play)
    {
        if (play == (m_loopSoundId != 0))
            return;
        if (play)
            m_loopSoundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundMainLevelSeaWave);
        else
            UiSounds.Stop(ref m_loopSoundId);
    }
}
