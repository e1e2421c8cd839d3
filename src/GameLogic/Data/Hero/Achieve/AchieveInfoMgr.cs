namespace GameLogic;

/// <summary>The role's achievements. Of each series the first that is not claimed is shown, at the end its last.</summary>
public sealed class AchieveInfoMgr : DataCenterModule<AchieveInfoMgr>
{
    sealed class State
    {
        public readonly List<AchieveInfo> All =
        [
            .. AchieveConfigMgr.Instance.AchieveBaseConfigs.RawList.OrderBy(row => row.ID).Select(row => new AchieveInfo(row)),
        ];
        public readonly Dictionary<ResAchieveClassType, List<AchieveInfo>> Shown = [];
    }

    static State Current => PerRole<State>.Now;

    /// <summary>null: none of this class.</summary>
    public List<AchieveInfo>? AchieveInfos(ResAchieveClassType type) => Current.Shown.GetValueOrDefault(type);

    /// <summary>What comes after those that are shown.</summary>
    public IEnumerable<AchieveInfo> Ahead(ResAchieveClassType type) =>
        Current
            .All.Where(info => info.m_baseConfig.Classify == (int)type && !info.HaveDrawn && AchieveInfos(type)?.Contains(info) != true)
            .OrderBy(info => info.m_baseConfig.SortNO);

    public int Done => Current.All.Count(info => info.HaveDrawn || info.IsDone);

    public bool IsQuickGetAward() => Current.Shown.Keys.Any(IsCanGetAward);

    public bool IsCanGetAward(ResAchieveClassType type) => AchieveInfos(type)?.Exists(info => info.IsDone) == true;

    /// <summary>Those that the list leaves out start anew.</summary>
    public void Update(IEnumerable<CSAchieveEntry> list)
    {
        var entries = list.DistinctBy(entry => entry.AchieveID).ToDictionary(entry => entry.AchieveID);
        foreach (var info in Current.All)
            info.Update(entries.GetValueOrDefault(info.m_baseConfig.ID));
        RefreshAchieve();
    }

    public void UpdateIncrement(IReadOnlyCollection<CSAchieveEntry> list)
    {
        if (list.Count == 0)
            return;
        foreach (var entry in list)
            Current.All.Find(info => info.m_baseConfig.ID == entry.AchieveID)?.Update(entry);
        RefreshAchieve();
    }

    public void RefreshAchieve()
    {
        Current.Shown.Clear();
        foreach (var info in Current.All)
        {
            var type = (ResAchieveClassType)info.m_baseConfig.Classify;
            if (!Current.Shown.TryGetValue(type, out var shown))
                Current.Shown[type] = shown = [];
            int at = shown.FindIndex(other => other.m_baseConfig.ClassifySubType == info.m_baseConfig.ClassifySubType);
            if (at < 0)
                shown.Add(info);
            else if (shown[at].HaveDrawn)
                shown[at] = info;
        }
        GameEvent.Get<IAchieveUI>().OnAchieveChanged();
    }
}
