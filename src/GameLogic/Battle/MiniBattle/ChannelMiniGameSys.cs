/*
 * Launches a small game by its type, remembers which one is running, and reports its end exactly
 * once to whoever set the stage. Start fills the shared state and calls the launcher; the events
 * hooked up in the constructor lead back to OnGameEnd, which clears it. Window games bring the
 * result with their closing event, while battle games announce it first and end only when the
 * battle is left, so m_curGameSuccess carries it across.
 */
using static ResDef.ChannelMiniGameType;

namespace GameLogic;

/// <summary>Starts the small games, one at a time, and passes on how they end.</summary>
public sealed class ChannelMiniGameSys : Singleton<ChannelMiniGameSys>
{
    /// <summary>What the number of a stage means to its game: a chapter, or one of its own levels.</summary>
    readonly Dictionary<ChannelMiniGameType, Action<int>> m_dicLaunchers = new()
    {
        [CM_GAME_TYPE_PPTT] = StartBattle,
        [CM_GAME_TYPE_SGJM] = level => GameEvent.Get<IJieMiUI>().ShowJieMiUI((uint)level),
        [CM_GAME_TYPE_TL] = level => GameEvent.Get<IJieMiUI>().ShowTowerUI((uint)level),
        [CM_GAME_TYPE_JCSL] = StartBattle,
        [CM_GAME_TYPE_TS] = StartBattle,
        [CM_GAME_TYPE_HDMX] = StartBattle,
        [CM_GAME_TYPE_LYXF] = level => MiniBattleSys.Instance.EnterLevel(MiniBattleLogicType.LvYinXianFeng, (uint)level),
    };
    /// <summary>
    /// Start sets it to false, so a battle left before any result was announced counts as lost.
    /// </summary>
    bool m_curGameSuccess;

    public ChannelMiniGameSys()
    {
        GameEvent.AddListener(IJieMiUI_Event.JiMiGameOver, (isSuccess, isRepeat) =>
            OnWindowGameOver(CM_GAME_TYPE_SGJM, isSuccess, isRepeat)
        );
        GameEvent.AddListener(IJieMiUI_Event.TowerGameOver, (isSuccess, isRepeat) =>
            OnWindowGameOver(CM_GAME_TYPE_TL, isSuccess, isRepeat)
        );
        GameEvent.AddListener(IChannelMiniGameLogic_Event.OnMiniGameOver, isSuccess => m_curGameSuccess = isSuccess);
        GameEvent.AddListener(IMiniBattleLogic_Event.OnLeaveBattle, () => OnGameEnd(CM_GAME_TYPE_LYXF, m_curGameSuccess));
        GameEvent.AddListener(IBattleLogic_Event.OnLeaveBattle, () =>
        {
            // The two window games and LYXF have end events of their own. With CM_GAME_TYPE_TL
            // current, leaving a battle ends nothing here; with CM_GAME_TYPE_PPTT it does.
            if (CurPlayGameType is not (CM_GAME_TYPE_SGJM or CM_GAME_TYPE_TL or CM_GAME_TYPE_LYXF))
                OnGameEnd(CurPlayGameType, m_curGameSuccess);
        });
    }

    public bool IsGuideGame { get; private set; }
    public bool IsInMiniGame { get; private set; }
    public ChannelMiniGameType CurPlayGameType { get; private set; }

    /// <summary>Else the map of small games has set the stage.</summary>
    public bool IsFromNewYearActivity { get; private set; }

    /// <summary>
    /// Static, because the launcher table is a field initializer and cannot reach instance methods.
    /// </summary>
    static void StartBattle(int chapter) => BattleSys.Instance.StartBattleClient(chapter, 0);

    /// <summary>False when a reconnect or a battle has closed the mini-game's window without a result.</summary>
    static bool IsSeen =>
        MiniBattleSys.Instance.IsInBattle
        || BattleSys.Instance.IsInBattle()
        || UISys.Mgr.IsRegistered<JieMiUI>()
        || UISys.Mgr.IsRegistered<TowerUI>();

    public void Start(ChannelMiniGameType type, int param) => Start(type, param, false);

    public void StartNewYearMiniGame(ChannelMiniGameType type, int param) => Start(type, param, true);

    void Start(ChannelMiniGameType type, int param, bool isFromNewYear)
    {
        // IsInMiniGame alone does not block a start: if no battle or window is there any more, the
        // flag is stale and the new game simply takes over. An unknown type changes no state.
        if (IsInMiniGame && IsSeen || !m_dicLaunchers.TryGetValue(type, out var start))
            return;
        // The state is complete before the launcher runs, so an end raised from within it would
        // already find the right type and source.
        IsInMiniGame = true;
        CurPlayGameType = type;
        m_curGameSuccess = false;
        IsFromNewYearActivity = isFromNewYear;
        start(param);
    }

    /// <summary>The same stage once more, asked for as the first time.</summary>
    public void Repeat()
    {
        if (IsFromNewYearActivity)
            SpringActivityNetMgr.Instance.RepeatNewYearMiniGame();
        else
            ChannelMiniGameEntrySys.Instance.RepeatEnterCurMiniGameLevel();
    }

    /// <summary>For developers: neither a stage nor a prize belongs to it.</summary>
    public void Try(ChannelMiniGameType type, int level)
    {
        if (m_dicLaunchers.TryGetValue(type, out var start))
            start(level);
    }

    /// <summary>A new player's first steps, in place of the first fight.</summary>
    public void GoToGuideGame(int miniGameType)
    {
        const uint first = 1;
        (IsGuideGame, CurPlayGameType) = (true, (ChannelMiniGameType)miniGameType);
        ChannelMiniGameEntrySys.Instance.StartRequestEnterMiniGameLvl(first, CurPlayGameType, first, 0, () =>
        {
            // Start overwrites CurPlayGameType with the type of the configured entry, so that one
            // decides which end event counts for the guide.
            var data = ChannelMiniGameEntryDataMgr.Instance;
            if (data.GetCurChannelDisplayMiniGameCfg() is { } entry && data.GetCurMiniGameStageCfgList() is [var stage, ..])
                Start((ChannelMiniGameType)entry.MiniGameType, stage.Entrance.param);
        });
    }

    void OnWindowGameOver(ChannelMiniGameType type, bool isSuccess, bool isRepeat)
    {
        // Ending comes first: it clears IsInMiniGame, without which Start would refuse the repeat
        // while the old window is still registered. IsFromNewYearActivity survives the end, and
        // Repeat relies on it.
        OnGameEnd(type, isSuccess);
        if (isRepeat)
            Repeat();
        else
            BattleSys.Instance.SafeBackToHome();
    }

    void OnGameEnd(ChannelMiniGameType type, bool isSuccess)
    {
        if (type != CurPlayGameType)
            return;
        // The guide passes after a loss as well as after a win.
        if (IsGuideGame)
            GuideSys.Instance.PassGuide();
        IsGuideGame = false;
        if (!IsInMiniGame)
            return;
        // Cleared before anyone is told, so a listener may start the next game and a second end
        // event is dropped.
        IsInMiniGame = false;
        GameEvent.Get<IChannelMiniGameLogic>().OnMiniGameEnd(isSuccess);
        if (IsFromNewYearActivity)
            SpringActivityNetMgr.Instance.OnNewYearChallengeMiniGameOverReq(isSuccess);
        else
            ChannelMiniGameEntrySys.Instance.LeaveCurMiniGameLevel(isSuccess);
    }
}
