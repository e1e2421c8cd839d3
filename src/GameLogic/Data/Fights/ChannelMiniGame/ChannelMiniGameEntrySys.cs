namespace GameLogic;

/// <summary>Into a stage of a small game, and out of it again.</summary>
public sealed class ChannelMiniGameEntrySys : Singleton<ChannelMiniGameEntrySys>
{
    ChannelMiniGameType m_curMiniGameType;
    uint m_curEnterStage,
        m_curChapterID;
    byte m_isJump;
    int m_param;

    static ChannelMiniGameEntryDataMgr Data => ChannelMiniGameEntryDataMgr.Instance;

    public ChannelMiniGameType GetCurChannelMiniGameType() => m_curMiniGameType;

    /// <summary>Who fails may go on as if he had won.</summary>
    public bool IsJumpStage() => m_isJump != 0 && !ChannelMiniGameSys.Instance.IsFromNewYearActivity;

    /// <summary>The first victory over the present stage pays this.</summary>
    public CSBootyAwardList? Prize =>
        ChannelMiniGameSys.Instance is not { IsInMiniGame: true, IsFromNewYearActivity: false }
        || Data.CheckPassStage(m_curChapterID, m_curEnterStage)
            ? null
            : Data.GetCSMiniGameStageCfg((int)m_curMiniGameType, m_curChapterID, m_curEnterStage)?.BootyAwardList;

    public void StartRequestEnterMiniGameLvl(uint stage, ChannelMiniGameType type, uint chapter, byte isJump, Action startGameAct)
    {
        m_curEnterStage = stage;
        m_curMiniGameType = type;
        m_curChapterID = chapter;
        m_isJump = isJump;
        ChannelMiniGameNetMgr.Instance.StartMiniGameStageReq(stage, type, chapter, startGameAct);
    }

    public void EnterCurMiniGameLevel(uint chapter, int param, uint stage, byte isJump)
    {
        if (Data.GetCurChannelDisplayMiniGameCfg() is not { } entry)
            return;
        m_param = param;
        Enter(stage, (ChannelMiniGameType)entry.MiniGameType, chapter, isJump);
    }

    public void RepeatEnterCurMiniGameLevel() => Enter(m_curEnterStage, m_curMiniGameType, m_curChapterID, m_isJump);

    void Enter(uint stage, ChannelMiniGameType type, uint chapter, byte isJump) =>
        StartRequestEnterMiniGameLvl(stage, type, chapter, isJump, () => ChannelMiniGameSys.Instance.Start(type, m_param));

    public void LeaveCurMiniGameLevel(bool isSuccess) =>
        ChannelMiniGameNetMgr.Instance.FinMiniGameStageReq(m_curEnterStage, m_curMiniGameType, m_curChapterID, isSuccess);

    public bool IsMiniGameFuncActivityOn() =>
        Game.IsOpen(FuncType.FUNC_TYPE_COMM_MINI_GAME_BTN)
        && (
            Game.IsOpen(ActivityType.ACTIVITY_TYPE_CREATE_ROLE_MINI_GAME)
            || ActivityDataMgr.Instance.GetDelayActivityEntry((int)ActivityType.ACTIVITY_TYPE_CREATE_ROLE_MINI_GAME) != null
        );
}
