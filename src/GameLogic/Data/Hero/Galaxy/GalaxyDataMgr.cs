namespace GameLogic;

/// <summary>One constellation: how many of its stars burn, and the stones set into it.</summary>
public sealed class GalaxyInfo(uint id)
{
    CSGalaxyEntry? m_entry;

    static GalaxyConfigMgr Tables => GalaxyConfigMgr.Instance;

    public uint GalaxyID => id;
    public uint Stage => Math.Max(1, m_entry?.Stage ?? 1);
    public uint Level => m_entry?.Level ?? 0;
    public uint FightVal => m_entry?.FightVal ?? 0;
    public GalaxyConfig? Row => Tables.GetGalaxyConfig(id);
    public GalaxyLevelConfig? LevelRow => Tables.GetGalaxyLevelConfig(id, Stage, Level);
    public GalaxyLevelConfig? NextRow => Tables.GetGalaxyLevelConfig(id, Stage, Level + 1) ?? Tables.GetGalaxyLevelConfig(id, Stage + 1, 0);

    public void Update(CSGalaxyEntry entry) => m_entry = entry;

    public bool IsUpStage() => NextRow is { } next && next.Stage > Stage;

    public bool IsMaxStageAndLevel() => m_entry != null && NextRow == null;

    public uint StoneIn(uint hole) => Stones.FirstOrDefault(stone => stone.Hole == hole)?.GalaxyStoneID ?? 0;

    public IEnumerable<CSGalaxyStoneEntry> Stones => m_entry?.GalaxyStoneList.Take((int)m_entry.GalaxyStoneCnt) ?? [];
    public Step Next => GalaxySteps.Next(LevelRow, NextRow, GalaxyDataMgr.Instance.IsCanOpen(id, out _), (int)(Game.Me?.Level ?? 0));
}

/// <summary>Seven constellations, one after the other.</summary>
public sealed class GalaxyDataMgr : BaseLogicSys<GalaxyDataMgr>
{
    sealed class State
    {
        public readonly SortedDictionary<uint, GalaxyInfo> Galaxies = new(
            GalaxyConfigMgr.Instance.GalaxyConfigs.RawList.ToDictionary(row => row.GalaxyID, row => new GalaxyInfo(row.GalaxyID))
        );
    }

    static State Current => PerRole<State>.Now;
    static GalaxyConfigMgr Tables => GalaxyConfigMgr.Instance;

    public static uint Holes => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.StarStoneHoleCnt);

    public void Update(CSNotifyGalaxyData data)
    {
        foreach (var entry in data.GalaxyList.Take(data.GalaxyCnt))
            GetGalaxyInfo(entry.GalaxyID)?.Update(entry);
        GameEvent.Get<IGalaxyUI>().OnGalaxyChanged();
    }

    public GalaxyInfo? GetGalaxyInfo(uint id) => Current.Galaxies.GetValueOrDefault(id);

    public IReadOnlyCollection<GalaxyInfo> All => Current.Galaxies.Values;

    public long GetFightVal() => Current.Galaxies.Values.Sum(info => info.FightVal);

    /// <param name="errText">Which one must be finished first.</param>
    public bool IsCanOpen(uint id, out string errText)
    {
        errText = "";
        if (id <= 1)
            return true;
        if (GetGalaxyInfo(id - 1) is not { } before)
            return false;
        if (before.IsMaxStageAndLevel())
            return true;
        errText = Ui.GetText(ID_LABEL_GALAXY_UNLOCKGALAXY, before.Row?.GalaxyName ?? "");
        return false;
    }

    // ---- star stones: each kind once
    public List<GalaxyStoneAttrConfig> StonesFor(uint id)
    {
        HashSet<uint> inside =
        [
            .. GetGalaxyInfo(id)?.Stones.Select(stone => Tables.GetGalaxyStoneAttrConfig(stone.GalaxyStoneID)?.GalaxyStoneType ?? 0) ?? [],
        ];
        return
        [
            .. Tables
                .GalaxyStoneAttrConfigs.RawList.Where(row => !inside.Contains(row.GalaxyStoneType) && Game.Have(row.GalaxyStoneID) > 0)
                .OrderBy(row => (-(int)row.GalaxyStoneLevel, row.GalaxyStoneType)),
        ];
    }

    public bool IsHoleOpen(uint id, uint hole) =>
        Tables.GetGalaxyStoneMosaicConfig(id, hole) is { } row && GetGalaxyInfo(id)?.Stage >= row.MinGalaxyStage && IsCanOpen(id, out _);

    public bool IsCanInlayStarStone(uint id, uint hole) =>
        IsHoleOpen(id, hole) && GetGalaxyInfo(id)?.StoneIn(hole) == 0 && StonesFor(id).Count > 0;

    public bool IsGalaxyCanInlayStarStone(uint id) => Enumerable.Range(1, (int)Holes).Any(hole => IsCanInlayStarStone(id, (uint)hole));

    public bool IsCanBlend() =>
        Game.Me is { } me && me.EquipData.GetAllStarStoneInfos().Exists(stone => me.EquipData.CheckCanCompoundByData(stone, false));

    // ---- red dots
    public bool IsCanUpLevelOrUpStage(uint id) => GetGalaxyInfo(id) is { } info && Game.Can(info.Next);

    public bool HasRed(uint id) => IsCanUpLevelOrUpStage(id) || IsGalaxyCanInlayStarStone(id);

    public bool HaveMainRedPoint() => Game.IsOpen(FuncType.FUNC_TYPE_GALAXY) && (Current.Galaxies.Keys.Any(HasRed) || IsCanBlend());
}
