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

    static State Current => PerRole<State>.Now;

    public void UpdateAdPlatConfig(CSNotifyAdVideoWatchAwardCfg m)
    {
        Current.Kinds.Clear();
        foreach (var kind in m.CfgList)
            Current.Kinds.TryAdd(kind.AdSubType, kind);
    }

    public void UpdateProgressAwards(CSNotifyAdVideoProgressAwardCfg m) => Current.Awards = [.. m.CfgList];

    public void UpdateVideoData(CSNotifyAdVideoData m)
    {
        Current.Data = m;
        GameEvent.Get<IAdPlatformUI>().OnAdPlatDataUpdate();
    }

    public List<CSAdVideoWatchAwardCfgEntry> GetAdVideoWatchAwardCfgEntries() => [.. Current.Kinds.Values];

    public List<CSAdVideoProgressAwardCfgEntry> GetAdVideoProgressAwardCfgEntry() => Current.Awards;

    /// <summary>null: the server has not told yet what was watched, and nothing can be.</summary>
    public CSNotifyAdVideoData? GetCsNotifyAdVideoData() => Current.Data;

    static CSAdVideoWatchAwardCfgEntry? Kind(uint subAdType) =>
        Current.Data == null ? null : Current.Kinds.GetValueOrDefault((byte)subAdType);

    static CSAdVideoWatchDataEntry? Watched(uint subAdType) =>
        Current.Data?.WatchDataList.FirstOrDefault(entry => entry.AdSubType == subAdType);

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
        Current.Data is { } data
        && data.Progress > progress
        && data.ProgressAwardDataList.LastOrDefault(award => award.Progress == progress) is null or { AwardTime: 0 };
}
