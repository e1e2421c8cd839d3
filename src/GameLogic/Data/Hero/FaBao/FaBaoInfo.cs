namespace GameLogic;

/// <summary>A magic treasure that the role has, or may still get.</summary>
public sealed partial class FaBaoInfo
{
    CSFaBaoEntry m_entry = new()
    {
        FaBaoType = 1,
        Level = 1,
        BreakLevel = 1,
    };

    static FaBaoConfigMgr Tables => FaBaoConfigMgr.Instance;

    public uint m_faBaoType => m_entry.FaBaoType;
    public uint m_faBaoBreakLevel => m_entry.BreakLevel;
    public bool IsActive { get; private set; }
    public bool IsWear => m_entry.IsWear != 0;
    public uint Level => m_entry.Level;
    public IEnumerable<CSFaBaoSkillEntry> Skills => m_entry.FaBaoSkillList.Take(m_entry.FaBaoSkillCnt);
    public IEnumerable<CSFaBaoSpiritEntry> HunLings => m_entry.FaBaoSpiritList.Take(m_entry.FaBaoSpiritCnt);
    public IEnumerable<CSFaBaoAttrEntry> FaBaoAttrEntries => m_entry.TemperAttrList.Take(m_entry.TemperAttrCnt);

    public void UpdateInfo(CSFaBaoEntry entry) => (m_entry, IsActive) = (entry, true);

    /// <summary>One that the role does not have yet.</summary>
    public void UpdateInfo(uint type) =>
        (m_entry, IsActive) = (
            new()
            {
                FaBaoType = type,
                Level = 1,
                BreakLevel = 1,
            },
            false
        );

    // ---- rows
    public FaBaoBaseConfig? GetFaBaoBaseConfig => Tables.GetFaBaoBaseConfig(m_faBaoType);
    public FaBaoLevelConfig? GetFaBaoLevelConfig => Tables.GetFaBaoLevelConfig(Level, m_faBaoType);
    public FaBaoLevelConfig? GetNextFaBaoLevelConfig => Tables.GetFaBaoLevelConfig(Level + 1, m_faBaoType);
    public string FaBaoName => GetFaBaoBaseConfig?.FaBaoName ?? "";
    public string FaBaoGetTipDesc => GetFaBaoBaseConfig?.GetTipDesc ?? "";
    public bool NeedsOthers => GetFaBaoBaseConfig?.ActiveType == (byte)FaBaoActiveType.FaBaoActive;
    public ColorQuality FaBaoQuality =>
        (ColorQuality)(ItemConfigDataMgr.Instance.GetItemConfig(GetFaBaoBaseConfig?.ActivateItemID ?? 0)?.Quality ?? 1);
    public static uint MaxFightFaBaoCnt => Tables.GetFaBaoParamConfig()?.FightFaBaoCnt ?? 0;

    // ---- owning it, and its level
    public Step Activation =>
        new(
            !IsActive,
            !NeedsOthers || Game.IsOpen(FuncType.FUNC_TYPE_FA_BAO_FETTERS) && Others.All(other => other.IsActive),
            NeedsOthers ? default : new(GetFaBaoBaseConfig?.ActivateItemID ?? 0, GetFaBaoBaseConfig?.ActivateItemCnt ?? 0)
        );
    public Step LevelUp =>
        new(
            IsActive && GetNextFaBaoLevelConfig != null,
            Game.Me?.Level >= GetFaBaoLevelConfig?.MinPlayerLv,
            GetFaBaoLevelConfig?.Price ?? default
        );

    /// <summary>The treasures that call it.</summary>
    public IEnumerable<FaBaoInfo> Others =>
        GetFaBaoBaseConfig?.CollectFaBao.Where(type => type != 0).Select(type => Game.Me?.FaBaoData.GetFaBaoInfo(type) ?? new()) ?? [];

    /// <summary>All that it adds to the hero, with what those inside give and remember.</summary>
    public IEnumerable<ResAttrImpactData> Gives =>
        (GetFaBaoLevelConfig?.AttrList ?? [])
            .Concat(IsWakeUpSkill ? GetWakeUpCfg?.AttrList ?? [] : [])
            .Concat(Measures.Select(measure => AttrHelper.Data(measure.Row.DataType, measure.Row.AddType, measure.Now)))
            .Concat(
                HunLings
                    .Select(entry => new FaBaoHunLingInfo(entry))
                    .SelectMany(ghost => ghost.AttributesAt(ghost.m_level).Concat(Remembered(ghost)))
            );

    /// <summary>What one of those inside adds by his echoes.</summary>
    public IEnumerable<ResAttrImpactData> Remembered(FaBaoHunLingInfo ghost) =>
        ghost.Echoes.Concat(ghost.Exclusives.Where(echo => echo.FaBaoType == m_faBaoType)).SelectMany(echo => echo.AttrList);

    // ---- skills, by place from 1
    public uint? SkillLevel(uint place) => Skills.FirstOrDefault(skill => skill.SkillPos == place)?.Level;

    public FaBaoSkillLvUpConfig? SkillRow(uint place, uint level) => Tables.GetFaBaoSkillLvUpConfig(level, m_faBaoType, place);

    public IEnumerable<uint> SkillPlaces => Tables.GetFaBaSkillActiveCfgByType(m_faBaoType).Select(row => row.SkillPos);

    /// <summary>Learning it, or its next level.</summary>
    public Step SkillStep(uint place)
    {
        if (SkillLevel(place) is not { } level)
            return Tables.GetFaBaoSkillActivateConfig(place, m_faBaoType) is { } first
                ? new(IsActive, Level >= first.NeedFaBaoLv, first.Price)
                : default;
        return new(
            SkillRow(place, level + 1) != null,
            Level >= SkillRow(place, level + 1)?.NeedFaBaoLv,
            SkillRow(place, level)?.Price ?? default
        );
    }
}
