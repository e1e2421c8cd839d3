namespace GameLogic;

/// <summary>A chapter that the player has just opened. What was open at the login is no news.</summary>
public sealed class UnlockChapterProgress : UnlockProgress
{
    static readonly LevelDifficultType[] s_difficults =
    [
        LevelDifficultType.DifficultNormal,
        LevelDifficultType.DifficultElite,
        LevelDifficultType.DifficultHell,
    ];

    readonly Dictionary<LevelDifficultType, int> m_lastMaxUnlockChapterId = [];
    LevelDifficultType? m_shouldShowDifficult;

    public override bool IsShown => UISys.Mgr.IsRegistered<UnlockNewChapterUI>();

    public override void Init()
    {
        GameEvent.AddListener(IActorLogicEvent_Event.OnMainPlayerLevelDataChange, OnLevelData);
        GameEvent.AddListener(ILevelUI_Event.OnUnlockNewChapterUIClose, EndProgress);
    }

    void OnLevelData()
    {
        foreach (var difficult in s_difficults)
        {
            int open = ActorHelper.GetCurUnlockChapterID(difficult, ChapterType.CHAPTER_TYPE_NORMAL);
            if (
                m_lastMaxUnlockChapterId.TryGetValue(difficult, out int last)
                && last != open
                && (m_shouldShowDifficult == null || difficult < m_shouldShowDifficult)
            )
            {
                if (LevelCfgMgr.Instance.GetChapterCfg(open, difficult) is not { } chapter)
                    continue;
                if (chapter.IsLocked != 1)
                    m_shouldShowDifficult = difficult;
            }
            m_lastMaxUnlockChapterId[difficult] = open;
        }
        if (m_shouldShowDifficult != null)
            RequestReCheck();
    }

    public override void StartProgress()
    {
        if (m_shouldShowDifficult is not { } difficult)
        {
            EndProgress();
            return;
        }
        m_shouldShowDifficult = null;
        Ui.Open<UnlockNewChapterUI>(window => window.InitUI(m_lastMaxUnlockChapterId[difficult], difficult));
    }

    public override void OnRoleLogout()
    {
        m_shouldShowDifficult = null;
        m_lastMaxUnlockChapterId.Clear();
    }
}

/// <summary>Functions that have opened since, the oldest first.</summary>
public sealed class UnlockFuncProgress : UnlockProgress
{
    /// <summary>Whoever leaps ahead is shown the first only, and the others beside it.</summary>
    const int Most = 3;

    readonly Queue<FuncType> m_opened = [];

    public override bool IsShown => UISys.Mgr.IsRegistered<FuncOpenUI>();

    public override void Init()
    {
        GameEvent.AddListener(IFuncOpenLogic_Event.OnFuncOpen, type =>
        {
            if (WelfareDataMgr.Instance.IsShieldCharge || FuncOpenCfgMgr.Instance.GetFuncOpenCfg((uint)type) is not { UseOpenHint: 1 })
                return;
            m_opened.Enqueue(type);
            RequestReCheck();
        });
        GameEvent.AddListener(IFuncOpenUI_Event.OnFuncOpenUIClose, () =>
        {
            if (UnlockUIController.IsAtHub)
                StartProgress();
            else
                EndProgress();
        });
    }

    public override void StartProgress()
    {
        bool leaps = m_opened.Count > Most;
        if (!m_opened.TryDequeue(out var type))
        {
            EndProgress();
            return;
        }
        FuncType[] others = leaps ? [.. m_opened] : [];
        if (leaps)
            m_opened.Clear();
        GameEvent.Get<IFuncOpenUI>().ShowFuncOpenUI(type);
        if (leaps)
            UISys.Mgr.GetWindow<FuncOpenUI>()?.ShowOthers(others);
    }

    public override void OnRoleLogout() => m_opened.Clear();
}

/// <summary>The offer to go on with a chapter that was left in its middle.</summary>
public sealed class ShowContinueLastLevelProgress : UnlockProgress
{
    ChapterConfig? m_unFinishCpCfg;

    public override bool IsShown => UISys.Mgr.IsRegistered<MessageBoxUI>();

    public override void Init() => GameEvent.AddListener(ICommUI_Event.CacheUnFinishLevelData, data =>
        {
            m_unFinishCpCfg ??= LevelCfgMgr.Instance.GetChapterCfg(data.Chapter.ChapterID, (LevelDifficultType)data.Chapter.Difficult)
                ?? LevelCfgMgr.Instance.GetChapterCfg(data.Chapter.ChapterID, LevelDifficultType.DifficultNormal);
            RequestReCheck();
        });

    public override void StartProgress()
    {
        if (m_unFinishCpCfg is not { } chapter)
        {
            EndProgress();
            return;
        }
        m_unFinishCpCfg = null;
        MessageBox.Show(
            Ui.GetText(ID_LABEL_CHALLENGE_TITLE),
            Ui.GetText(chapter.ChapterType == (int)ChapterType.CHAPTER_TYPE_XY ? ID_LABEL_XY_UNFINISH_TEXT : ID_LABEL_CHALLENGE_CONTENT),
            Ui.GetText(ID_LABEL_GO_CHALLENGE),
            Ui.GetText(ID_LABEL_GIVEUP_CHALLENGE),
            () =>
            {
                LevelNetMsgMgr.Instance.RequestContinueChapter();
                EndProgress();
            },
            () =>
            {
                LevelNetMsgMgr.Instance.FinChapterReq();
                EndProgress();
            }
        );
    }

    public override void OnRoleLogout() => m_unFinishCpCfg = null;
}

/// <summary>Who sat best in the treasure arena when the week ended.</summary>
public sealed class ArenaWeekProgress : UnlockProgress
{
    public override bool IsPatient => true;

    public override bool IsShown => UISys.Mgr.IsRegistered<MHZBRankUI>();

    public override void Init() => GameEvent.AddListener(IMHZBUI_Event.CloseMHZBRankUI, EndProgress);

    public override void StartProgress()
    {
        if (MHZBDataMgr.Instance.TopList.Count > 0)
            GameEvent.Get<IMHZBUI>().ShowMHZBRankUI();
        else
            EndProgress();
    }
}
