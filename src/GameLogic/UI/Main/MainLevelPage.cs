namespace GameLogic;

/// <summary>The road into the main story: the chosen chapter, how far the player came in it, and the start.</summary>
public sealed partial class MainLevelPage : HomeChildPage
{
    const LevelDifficultType Normal = LevelDifficultType.DifficultNormal, Elite = LevelDifficultType.DifficultElite;

    uint m_loopSoundId;

    static SelectChapterDataMgr Choice => SelectChapterDataMgr.Instance;
    static ChapterConfig? Chapter => LevelCfgMgr.Instance.GetChapterCfg(Choice.CurSelectChapterId, Choice.CurSelectDiffcult);

    protected override void RegisterEvent() => RefreshOn(ILevelUI_Event.OnSelectChapter, IActorLogicEvent_Event.OnMainPlayerLevelDataChange,
        IActorLogicEvent_Event.OnMainPlayerLevelChange, IFuncOpenLogic_Event.OnFuncOpenDataChange);

    // the entrances to features around the edges: made once, asked anew when functions or activities open, and their red points
    partial void CreateButtons();
    partial void CheckAllFuncOpen();
    partial void CheckAllBtnRedNote();

    protected override void OnCreate()
    {
        CreateButtons();
        CheckAllFuncOpen();
        CheckAllBtnRedNote();
        UISpriteHelper.Instance.SetCircle(m_imgSelectChapter, true);
        UiMotion.Breathe(m_btnEnter.Node);
        GameTimerMgr.Instance.CreateOnceTimer("QueryMailList", 5, () => MailDataMgr.Instance.QueryMailList());
    }

    public override void Refresh()
    {
        if (Chapter is not { ChapterType: (int)ChapterType.CHAPTER_TYPE_NORMAL } chapter || Ui.Me is not { } me) return;
        m_textChapterName.Set($"{chapter.ChapterID}.{chapter.Name}");
        m_imgSelectChapter.Set(chapter.IconName);
        m_textBestStage.Set(ID_LABEL_TOP_NUMBER, Math.Min(chapter.StageCount, me.GetMaxPassStage(Choice.CurSelectDiffcult, chapter.ChapterID)), chapter.StageCount);
        m_textCostStma.Set(chapter.StartCostStma);
        m_textDesc.Set(chapter.Desc);
        m_difficults.Fill([Normal, Elite], (tab, difficult) =>
        {
            tab.m_textName.Set(NameOf(difficult));
            tab.Selected = difficult == Choice.CurSelectDiffcult;
            tab.Click(() => ChangeDifficult(difficult));
        });
    }

    /// <summary>Each difficulty is a function of its own, with a name.</summary>
    internal static string NameOf(LevelDifficultType difficult) => FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)FuncType.FUNC_TYPE_LV_ELITE - 2 + (uint)difficult)?.FuncName ?? "";

    void ChangeDifficult(LevelDifficultType target)
    {
        if (target == Choice.CurSelectDiffcult || target == Elite && !FuncOpenMgr.Instance.CheckFuncOpen(FuncType.FUNC_TYPE_LV_ELITE, true)) return;
        var open = LevelCfgMgr.Instance.GetDiffcultAllChapterCfgs(target, ChapterType.CHAPTER_TYPE_NORMAL)
            .FindAll(row => row is { ChapterID: not 0, IsLocked: not 1 } && Ui.Me?.CheckChapterUnlock(row.ChapterID, target) == true);
        if (open.Count > 0) TeamNetMsgMgr.Instance.TeamChangeSelectChapterReq(open[^1].ChapterID, target, 0);
    }

    void OnClickSelectChapterBtn()
    {
        Ui.Open<SelectChapterUI>(window => window.InitUI(Choice.CurSelectChapterId, Choice.CurSelectDiffcult));
        if (Choice.CurSelectChapterId < 2) return;
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        if (saved.IsClickChapterIconAfterUnlockFisChapter == 1) return;
        saved.IsClickChapterIconAfterUnlockFisChapter = 1;
        saved.Save();
    }

    void OnClickEnterBtn()
    {
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundClickBattleStart);
        var saved = ClientSaveData.Instance.GetSaveData<ActorSaveData>();
        (saved.LastSelectChapterID, saved.LastSelectDifficult) = (Choice.CurSelectChapterId, (int)Choice.CurSelectDiffcult);
        saved.Save();
        if (Chapter is not { } chapter || Ui.Me is not { } me) return;
        if (Ui.Refuse(chapter.StartCostStma > me.Stma, ID_LABEL_CURRENCY_NOT_ENOUGH, UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_STMA))) return;
        bool newest = Choice.CurSelectChapterId == me.GetCurUnlockChapterID(Normal, ChapterType.CHAPTER_TYPE_NORMAL);
        if (Choice.CurSelectDiffcult != Normal || newest)
        {
            Start();
            return;
        }
        var param = new ButtonTipTitleConfirmUIParam { m_title = Ui.GetText(ID_LABEL_CHALLENGE_TITLE), m_content = Ui.GetText(ID_LABEL_NOT_NEW_CHAPTER) };
        param.SetClickAction(1, Start);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);

        static void Start() => LevelNetMsgMgr.Instance.StartChapterReq(Choice.CurSelectChapterId, Choice.CurSelectDiffcult);
    }

    public override void OnCenterOn(bool isSelf) => PlaySound(isSelf);

    public void PlaySound(bool play)
    {
        if (play == (m_loopSoundId != 0)) return;
        if (play) m_loopSoundId = AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundMainLevelSeaWave);
        else UiSounds.Stop(ref m_loopSoundId);
    }

    protected override void OnDestroy() => PlaySound(false);
}
