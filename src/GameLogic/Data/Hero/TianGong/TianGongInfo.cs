namespace GameLogic;

/// <summary>A work of heavenly craft that the role has built, or may still build.</summary>
public sealed class TianGongInfo
{
    CSTianGongEntry m_entry = new()
    {
        TianGongType = 1,
        Level = 1,
        Stage = 1,
    };

    static TianGongConfigMgr Tables => TianGongConfigMgr.Instance;

    public uint m_tianGongID => m_entry.TianGongType;
    public uint m_sublimationStage => Math.Max(1, m_entry.Stage);
    public bool IsActive { get; private set; }
    public bool IsWear => m_entry.IsWear != 0;
    public uint Level => m_entry.Level;
    public uint StarLv => m_entry.StarLv;

    public void UpdateInfo(CSTianGongEntry entry) => (m_entry, IsActive) = (entry, true);

    /// <summary>One that the role does not have yet.</summary>
    public void UpdateInfo(uint tianGongID) =>
        (m_entry, IsActive) = (
            new()
            {
                TianGongType = tianGongID,
                Level = 1,
                Stage = 1,
            },
            false
        );

    // ---- rows
    public TianGongTypeConfig? GetTianGongBaseConfig => Tables.GetTianGongTypeConfig(m_tianGongID);
    public TianGongBaseLevelConfig? GetTianGongLevelConfig => Tables.GetTianGongBaseLvConfig(m_tianGongID, Level);
    public TianGongBaseLevelConfig? GetNextTianGongLevelConfig => Tables.GetTianGongBaseLvConfig(m_tianGongID, Level + 1);
    public TianGongJinJieConfig? GetTianGongJinJieConfig => Tables.GetTianGongJinJieConfig(m_tianGongID, StarLv);
    public TianGongJinJieConfig? GetTianGongNextJinJieConfig => Tables.GetTianGongJinJieConfig(m_tianGongID, StarLv + 1);
    public TianGongTemperConfig? Temper => Tables.GetTianGongSublimationConfig(m_tianGongID, m_sublimationStage);
    public string GetTianGongName => GetTianGongBaseConfig?.TianGongName ?? "";
    public ColorQuality Quality => (ColorQuality)(GetTianGongBaseConfig?.Quality ?? 1);

    // ---- steps
    public Step Activation =>
        new(!IsActive, true, new(GetTianGongBaseConfig?.ActivateItemID ?? 0, GetTianGongBaseConfig?.ActivateItemCnt ?? 0));
    public Step LevelUp =>
        IsActive ? TianGongSteps.Level(GetTianGongLevelConfig, GetNextTianGongLevelConfig, (int)(Game.Me?.Level ?? 0)) : default;
    public Step StarUp => IsActive ? TianGongSteps.Star(GetTianGongJinJieConfig, GetTianGongNextJinJieConfig, Level, Knows) : default;
    public Step Sublimation => IsActive ? TianGongSteps.Temper(Temper, IsSublimationMax()) : default;
    public Step Breaking =>
        IsActive
            ? TianGongSteps.Break(Temper, Tables.GetTianGongSublimationConfig(m_tianGongID, m_sublimationStage + 1), IsSublimationMax())
            : default;

    /// <summary>Whether the hero masters an art that far.</summary>
    public static bool Knows(TianGongJueXueData art) =>
        Game.Me?.WuXueData.GetWuXueInfoByWuXueID(art.ID) is { IsActive: true } own && own.WuXueLevel >= art.Lv;

    // ---- the fire
    /// <summary>What each measure holds now, and how much it can.</summary>
    public IEnumerable<(TianGongTemperAttrEntry Row, float Now, float Most)> Measures =>
        (Temper?.TemperAttrList ?? [])
            .Where(row => row.DataType != 0)
            .Select(row =>
                (
                    row,
                    row.Value
                        + m_entry
                            .TemperAttrList.Take(m_entry.TemperAttrCnt)
                            .Where(gain => gain.DataType == row.DataType && gain.AddType == row.AddType)
                            .Sum(gain => gain.Value),
                    row.Value + row.MaxValue
                )
            );

    public bool IsSublimationMax() => Temper != null && Measures.All(measure => measure.Now >= measure.Most);

    public void UpdateSublimationData(CSTianGongTemperRes reply) =>
        (m_entry.TemperAttrCnt, m_entry.TemperAttrList) = (reply.AttrCnt, [.. reply.AttrList.Take(reply.AttrCnt)]);

    public void UpdateSublimationData(CSTianGongBreakRes reply) => (m_entry.Stage, m_entry.TemperAttrCnt) = (reply.Stage, 0);
}
