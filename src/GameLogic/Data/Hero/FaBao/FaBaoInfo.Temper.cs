namespace GameLogic;

// Smelting fills four measures; when they are full, the treasure breaks through to higher ones. Later it wakes.
public sealed partial class FaBaoInfo
{
    readonly List<int> m_changed = [];
    CSFaBaoAttrEntry[]? m_before;

    public FaBaoTemperConfig? Temper => Tables.GetFaBaoTemperConfig(m_faBaoBreakLevel, m_faBaoType);
    public bool IsMaxBreak => Tables.GetFaBaoTemperConfig(m_faBaoBreakLevel + 1, m_faBaoType) == null;

    /// <summary>What each measure holds now, and how much it can.</summary>
    public IEnumerable<(FaBaoTemperAttrEntry Row, float Now, float Most)> Measures =>
        (Temper?.TemperAttrList ?? [])
            .Where(row => row.DataType != 0)
            .Select(row =>
                (
                    row,
                    row.Value
                        + FaBaoAttrEntries
                            .Where(gain => gain.DataType == row.DataType && gain.AddType == row.AddType)
                            .Sum(gain => gain.Value),
                    row.Value + row.MaxValue
                )
            );

    public bool IsQuenchMax() => IsActive && Temper != null && Measures.All(measure => measure.Now >= measure.Most);

    public Step Smelting => new(Temper != null && !IsQuenchMax(), IsActive, new(Temper?.TemperItemID ?? 0, Temper?.TemperItemCnt ?? 0));

    public bool CheckCanQuench() => Game.Can(Smelting);

    /// <summary>Either material pays alone.</summary>
    public Step Breaking
    {
        get
        {
            if (Temper is not { } row)
                return default;
            Price first = new(row.BreakItemID, row.BreakItemCnt),
                second = new(row.BreakItemID2, row.BreakItemCnt2);
            return new(
                IsQuenchMax() && !IsMaxBreak,
                m_faBaoBreakLevel < HighestBreak,
                second.Item != 0 && Game.Have(first.Item) < first.Count && Game.Have(second.Item) >= second.Count ? second : first
            );
        }
    }

    /// <summary>One called by others stays below the lowest of them.</summary>
    uint HighestBreak => NeedsOthers ? Others.Select(other => other.m_faBaoBreakLevel).DefaultIfEmpty(uint.MaxValue).Min() : uint.MaxValue;

    public bool CheckCanBreak() => Game.Can(Breaking);

    /// <summary>Which measures the last smelting has moved; told once.</summary>
    public List<int> TakeChanges()
    {
        List<int> changed = [.. m_changed];
        m_changed.Clear();
        return changed;
    }

    /// <summary>Before a smelting, to see what it moves.</summary>
    public void Remember() =>
        m_before = [
            .. FaBaoAttrEntries.Select(gain => new CSFaBaoAttrEntry
            {
                DataType = gain.DataType,
                AddType = gain.AddType,
                Value = gain.Value,
            }),
        ];

    public void UpdateFaBaoQuenchAttr(CSFaBaoTemperRes reply)
    {
        m_changed.Clear();
        m_changed.AddRange(
            reply
                .AttrList.Take(reply.AttrCnt)
                .Where(now =>
                    now.Value != (m_before?.FirstOrDefault(old => old.DataType == now.DataType && old.AddType == now.AddType)?.Value ?? 0)
                )
                .Select(now => (int)now.DataType)
        );
        (m_entry.TemperAttrCnt, m_entry.TemperAttrList) = (reply.AttrCnt, [.. reply.AttrList.Take(reply.AttrCnt)]);
    }

    public void UpdateFaBaoBreakLv(uint level) => m_entry.BreakLevel = level;

    // ---- awakening
    public uint WakeUpSkillLevel => m_entry.WakeUpSkillLevel;
    public uint WakeUpValue => m_entry.WakeUpValue;
    public bool IsWakeUpSkill => WakeUpSkillLevel != 0;

    /// <summary>Where its woken skill is carried; 0: nowhere.</summary>
    public uint WakeSlot { get; set; }

    public FaBaoWakeUpActivateBaseConfig? WakeBase => Tables.GetBaoWakeUpActivateBaseConfig(m_faBaoType);
    public FaBaoWakeUpConfig? GetWakeUpCfg => Tables.GetFaBaoWakeUpConfig(Math.Max(1, WakeUpSkillLevel), m_faBaoType);
    public FaBaoWakeUpConfig? GetNextWakeUpCfg => Tables.GetFaBaoWakeUpConfig(WakeUpSkillLevel + 1, m_faBaoType);

    /// <summary>From the first to the last.</summary>
    public IEnumerable<FaBaoWakeUpConfig> WakeLevels
    {
        get
        {
            for (uint level = 1; Tables.GetFaBaoWakeUpConfig(level, m_faBaoType) is { } row; level++)
                yield return row;
        }
    }

    public bool IsFullyWoken => IsWakeUpSkill && GetNextWakeUpCfg == null;
    public RandomSkillLibraryConfig? WakeUpSkillBaseCfg =>
        SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(GetWakeUpCfg?.SkillID ?? 0);

    /// <summary>Waking it for the first time.</summary>
    public Step Waking =>
        new(
            IsActive && !IsWakeUpSkill && WakeBase is { IsOpenSkill: not 0 },
            m_faBaoBreakLevel >= WakeBase?.FaBaoTemperLevel,
            new(WakeBase?.ActivateItemID ?? 0, WakeBase?.ActivateConsumeCount ?? 0)
        );

    /// <param name="material">One of those that the row accepts.</param>
    public Step WakingFurther(int material) =>
        GetWakeUpCfg is not { } row || row.ConsumeList.ElementAtOrDefault(material) is not { ItemID: not 0 } use
            ? default
            : new(
                IsWakeUpSkill && GetNextWakeUpCfg != null,
                m_faBaoBreakLevel >= row.FaBaoTemperLevel,
                new(use.ItemID, use.Count, (CurrencyType)row.CurrencyType, row.CurrencyNum)
            );

    public bool CheckCanActiveWakeSkill() => Game.Can(Waking);

    public bool CheckCanWakeUp() =>
        Enumerable.Range(0, GetWakeUpCfg?.ConsumeList.Length ?? 0).Any(material => Game.Can(WakingFurther(material)));
}
