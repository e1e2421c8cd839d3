namespace GameLogic;

/// <summary>Which small game this world offers now, its maps, and how far the player has come on them.</summary>
public sealed class ChannelMiniGameEntryDataMgr : BaseLogicSys<ChannelMiniGameEntryDataMgr>
{
    const uint FirstChapter = 1;

    CSNotifyMiniGameData? m_miniGameData;
    CSNotifyMiniGameCfg m_miniGameCfg = new();
    CSNotifyChannelMiniGameCfg m_channels = new();
    uint m_gmChannelId,
        m_curChannelId;
    bool m_isReported;

    public override void OnRoleLogout()
    {
        (m_miniGameData, m_miniGameCfg, m_channels) = (null, new(), new());
        (m_gmChannelId, m_curChannelId, m_isReported) = (0, 0, false);
    }

    public void UpdateChannelMiniGameCfg(CSNotifyChannelMiniGameCfg push) => m_channels = push;

    public void UpdateAwardListData(CSNotifyMiniGameCfg push) => m_miniGameCfg = push;

    public void UpdateMiniGameData(CSNotifyMiniGameData push)
    {
        m_miniGameData = push;
        ReportCompletion();
    }

    /// <summary>The host hears of it once.</summary>
    void ReportCompletion()
    {
        if (m_isReported || !CheckIsCurPassMaxStage())
            return;
        m_isReported = true;
        DZylLib.DealCustomData("Mini_Game_complete");
    }

    // ---- which channel this build belongs to
    IEnumerable<CSChannelMiniGameCfgEntry> Channels => m_channels.CfgList.Take((int)m_channels.CfgCnt);

    /// <summary>True while something is missing: the server has told no channel, map, stage or prize.</summary>
    public bool CheckCfgExist() =>
        m_channels.CfgCnt == 0 || m_miniGameCfg.ProgressAwardCnt == 0 || m_miniGameCfg.ChapterCfgCnt == 0 || m_miniGameCfg.StageCfgCnt == 0;

    /// <summary>From the developers' console; builds for a platform know their channel.</summary>
    public void SetChannelIdFormGM(uint id)
    {
        if (!DZylLib.IsSDKVersion())
            m_gmChannelId = id;
    }

    public uint GetCurChannelId()
    {
        if (m_gmChannelId != 0)
            return m_gmChannelId;
        if (
            m_curChannelId != 0
            && GetChannelNameByChannelId(m_curChannelId) is var known
            && known != ""
            && known.Contains(BaseConfigInfo.PlatformName, StringComparison.Ordinal)
        )
            return m_curChannelId;
        return m_curChannelId = GetChannelIdByChannelName(BaseConfigInfo.PlatformName);
    }

    public CSChannelMiniGameCfgEntry? GetDisplayMiniGameCfg(uint channelId) => Channels.FirstOrDefault(entry => entry.ID == channelId);

    public CSChannelMiniGameCfgEntry? GetCurChannelDisplayMiniGameCfg() => GetDisplayMiniGameCfg(GetCurChannelId());

    public string GetChannelNameByChannelId(uint channelId) => GetDisplayMiniGameCfg(channelId)?.ChannelName ?? "";

    public bool CheckChannelName(string name) => Channels.Any(entry => entry.ChannelName == name);

    /// <summary>Unknown ones play what the first channel does.</summary>
    public uint GetChannelIdByChannelName(string name) =>
        (Channels.FirstOrDefault(entry => entry.ChannelName == name) ?? Channels.FirstOrDefault())?.ID ?? 0;

    // ---- may it be seen
    public bool CheckMiniGameOpen() =>
        Game.IsOpen(FuncType.FUNC_TYPE_COMM_MINI_GAME_BTN)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_CREATE_ROLE_MINI_GAME)
        && GetCurChannelDisplayMiniGameCfg() is var entry
        && (!MiniGameAuthDefine.IsFromAd || entry is { IsAdPlayerOpenMiniGame: 1 });

    /// <summary>There is something, and the player has not looked at it yet.</summary>
    public bool ChectIsClick() => m_miniGameData is { IsClick: 0 };

    // ---- maps, stages and what they pay
    CSMiniGameStageCfg[] Stages => [.. m_miniGameCfg.StageCfgList.Take((int)m_miniGameCfg.StageCfgCnt)];

    public List<CSMiniGameStageCfg> GetMiniGameStageCfgList(int type, uint chapterID) =>
        [.. Stages.Where(stage => stage.MiniGameType == type && stage.ChapterID == chapterID)];

    public CSMiniGameStageCfg? GetCSMiniGameStageCfg(int type, uint chapterID, uint stage) =>
        GetMiniGameStageCfgList(type, chapterID).Find(row => row.Stage == stage);

    public List<CSMiniGameStageCfg>? GetCurMiniGameStageCfgList() =>
        GetCurChannelDisplayMiniGameCfg() is { } entry ? GetMiniGameStageCfgList(entry.MiniGameType, FirstChapter) : null;

    public List<CSMiniGameChapterCfg> GetCSMiniGameChapterCfgList(int type) =>
        [.. m_miniGameCfg.ChapterCfgList.Take((int)m_miniGameCfg.ChapterCfgCnt).Where(chapter => chapter.MiniGameType == type)];

    public CSMiniGameChapterCfg? GetMiniGameChapterCfg(int type, uint chapterID) =>
        GetCSMiniGameChapterCfgList(type).Find(chapter => chapter.ChapterID == chapterID);

    public List<CSMiniGameProgressAwardCfg> GetMiniGameAwardListByChapterID(uint chapterID) =>
        [.. m_miniGameCfg.ProgressAwardList.Take((int)m_miniGameCfg.ProgressAwardCnt).Where(award => award.ChapterID == chapterID)];

    // ---- how far the player is
    public CSMiniGameChapterData? GetMiniGameChapterData(uint chapterID) =>
        m_miniGameData?.ChapterList.Take((int)m_miniGameData.ChapterCnt).FirstOrDefault(chapter => chapter.ChapterID == chapterID);

    public bool CheckPassStage(uint chapterID, uint stage) =>
        GetMiniGameChapterData(chapterID) is { } chapter && chapter.PassStageList.Take((int)chapter.PassStageCnt).Contains(stage);

    public bool CheckRewardUnlock(uint chapterID, uint progress) => GetMiniGameChapterData(chapterID)?.PassStageCnt >= progress;

    public bool CheckChapterRewarReceive(uint chapterID, uint progress) =>
        GetMiniGameChapterData(chapterID) is { } chapter
        && chapter.ProgressAwardList.Take((int)chapter.ProgressAwardCnt).Contains(progress);

    public bool CheckChapterRedPoint(uint chapterID) =>
        GetMiniGameAwardListByChapterID(chapterID)
            .Exists(award =>
                CheckRewardUnlock(chapterID, award.StageProgress) && !CheckChapterRewarReceive(chapterID, award.StageProgress)
            );

    public bool CheckHaveRewardToGet() =>
        m_miniGameData?.ChapterList.Take((int)m_miniGameData.ChapterCnt).Any(chapter => CheckChapterRedPoint(chapter.ChapterID)) == true;

    public bool CheckPassAllStage() =>
        GetCurChannelDisplayMiniGameCfg() is not { } entry
        || m_miniGameData?.ChapterList.Take((int)m_miniGameData.ChapterCnt).Sum(chapter => chapter.PassStageCnt)
            >= Stages.Count(stage => stage.MiniGameType == entry.MiniGameType);

    /// <summary>Enough of the first map for a new player to go on to the story.</summary>
    public bool CheckIsCurPassMaxStage() =>
        GetCurChannelDisplayMiniGameCfg() is { } entry && GetMiniGameChapterData(FirstChapter)?.PassStageCnt >= entry.UnlockMiniStage;

    /// <summary>A map opens after a chapter of the story, or when the one before it is done.</summary>
    public bool IsChapterOpen(CSMiniGameChapterCfg chapter) =>
        chapter.UnlockCondition != 0
            ? ActorHelper.CheckChapterUnlock((int)chapter.UnlockCondition, LevelDifficultType.DifficultNormal)
            : GetMiniGameChapterCfg(chapter.MiniGameType, chapter.ChapterID - 1) is { } before
                && GetMiniGameChapterData(before.ChapterID)?.PassStageCnt >= before.MaxStageCnt;

    public bool IsStageOpen(CSMiniGameStageCfg stage) =>
        CheckPassStage(stage.ChapterID, stage.Stage)
        || (
            stage.UnlockCondition != 0
                ? ActorHelper.CheckChapterUnlock((int)stage.UnlockCondition, LevelDifficultType.DifficultNormal)
                : !IsAboveLevel(stage) && CheckPassStage(stage.ChapterID, stage.Stage - 1)
        );

    public static bool IsAboveLevel(CSMiniGameStageCfg stage) =>
        stage.UnlockCondition == 0 && Game.Me is { } me && me.Level < stage.Entrance.limitLv;

    /// <summary>The one to play next; null: none is open.</summary>
    public CSMiniGameStageCfg? GetUnlockStage(int type, uint chapterID) =>
        GetMiniGameStageCfgList(type, chapterID)
            .Where(stage => !CheckPassStage(chapterID, stage.Stage) && IsStageOpen(stage))
            .MinBy(stage => stage.Stage);
}
