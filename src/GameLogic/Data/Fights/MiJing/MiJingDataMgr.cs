namespace GameLogic;

/// <summary>The secret realm: the role's tries and scores, and what places and scores bring.</summary>
public sealed class MiJingDataMgr : BaseLogicSys<MiJingDataMgr>
{
    sealed class State
    {
        public CSNotifyPlayerMiJingData Own = new();
        public List<CSMiJingRankAwardEntry> RankAwards = [];
        public List<CSMiJingScoreAwardEntry> ScoreAwards = [];
        public bool IsSeen;
    }

    static State Current => PerRole<State>.Now;

    /// <summary>Until the player has looked in once.</summary>
    public bool ShowRedPoint => !Current.IsSeen;

    public void Look() => Current.IsSeen = true;

    public CSNotifyPlayerMiJingData GetMiJingData() => Current.Own;

    public IReadOnlyList<CSMiJingRankAwardEntry> GetAwardEntries() => Current.RankAwards;

    public IReadOnlyList<CSMiJingScoreAwardEntry> GetScoreAwardEntries() => Current.ScoreAwards;

    public ChapterConfig? GetMiJingChapterConfig() =>
        LevelCfgMgr.Instance.GetChapterCfg(LevelCfgMgr.Instance.MiJingChapterID, LevelCfgMgr.Instance.MiJingChapterDifType);

    public bool CheckHasFreeNum() => Current.Own.FreeBattleNum < 1;

    public int TriesLeft =>
        Math.Max(
            0,
            (int)MiJingConfigMgr.Instance.GetMiJingParam(MiJingFuncID.MiJingChallengeMaxCount)
                - Current.Own.FreeBattleNum
                - Current.Own.BattleCount
        );

    public void UpdateMiJingData(CSNotifyPlayerMiJingData data)
    {
        Current.Own = data;
        Game.Me?.UpdateMijingScoreData(data.MiJingScore);
        GameEvent.Get<IMiJingUI>().OnMiJingDataChange();
    }

    public void UpdateMiJingRankAwardData(CSMiJingRankAwardConfigNotify data) =>
        Current.RankAwards = [.. data.ConfigList.Take((int)data.ConfigCnt)];

    public void UpdateMiJinScoreAwardData(CSMiJingScoreAwardConfigNotify data) =>
        Current.ScoreAwards = [.. data.ConfigList.Take((int)data.ConfigCnt)];

    /// <summary>There are tries left, and the player has not been there today.</summary>
    public bool CanOperate() =>
        Game.IsOpen(FuncType.FUNC_TYPE_MIJING)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_MIJING)
        && TriesLeft > 0
        && !TimeUtil.IsToday(ClientSaveData.Instance.GetSaveData<MiJingSaveData>().m_lastClickTime);
}
