namespace GameLogic;

/// <summary>The window of advert films: each kind with its own limit and cool-down, and awards for the number watched.</summary>
public sealed class AdPlatformDataMgr : BaseLogicSys<AdPlatformDataMgr>
{
    sealed class State
    {
        public readonly Dictionary<byte, CSAdVideoWatchAwardCfgEntry> Kinds = [];
        public List<CSAdVideoProgressAwardCfgEntry> Awards = [];
        public CSNotifyAdVideoData? Data;
    }

    static State S => PerRole<State>.Now;

    public void UpdateAdPlatConfig(CSNotifyAdVideoWatchAwardCfg m)
    {
        S.Kinds.Clear();
        foreach (var kind in m.CfgList)
            S.Kinds.TryAdd(kind.AdSubType, kind);
    }

    public void UpdateProgressAwards(CSNotifyAdVideoProgressAwardCfg m) => S.Awards = [.. m.CfgList];

    public void UpdateVideoData(CSNotifyAdVideoData m)
    {
        S.Data = m;
        GameEvent.Get<IAdPlatformUI>().OnAdPlatDataUpdate();
    }

    public List<CSAdVideoWatchAwardCfgEntry> GetAdVideoWatchAwardCfgEntries() => [.. S.Kinds.Values];

    public List<CSAdVideoProgressAwardCfgEntry> GetAdVideoProgressAwardCfgEntry() => S.Awards;

    /// <summary>null: the server has not told yet what was watched, and nothing can be.</summary>
    public CSNotifyAdVideoData? GetCsNotifyAdVideoData() => S.Data;

    static CSAdVideoWatchAwardCfgEntry? Kind(uint subAdType) => S.Data == null ? null : S.Kinds.GetValueOrDefault((byte)subAdType);

    static CSAdVideoWatchDataEntry? Watched(uint subAdType) => S.Data?.WatchDataList.FirstOrDefault(entry => entry.AdSubType == subAdType);

    public int GetRemainAdCount(uint subAdType) =>
        Kind(subAdType) is { } kind ? kind.DailyWatchNum - (Watched(subAdType)?.DailyWatchCnt ?? 0) : 0;

    /// <param name="isShowTip">Tells how long to wait.</param>
    public bool IsCd(uint subAdType, bool isShowTip)
    {
        if (Kind(subAdType) is not { } kind)
            return true;
        if (
            Watched(subAdType) is not { LastWatchTime: not 0 } watched
            || AdDataMgr.CoolDown(watched.LastWatchTime, kind.WatchCD) is not { } left
        )
            return false;
        if (isShowTip)
            AdDataMgr.TipCoolDown(left);
        return true;
    }

    public bool IsCanGetReward(uint progress) =>
        S.Data is { } data
        && data.Progress > progress
        && data.ProgressAwardDataList.LastOrDefault(award => award.Progress == progress) is null or { AwardTime: 0 };
}
