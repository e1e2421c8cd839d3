namespace GameLogic;

/// <summary>One spirit, whether it has come or not.</summary>
public sealed class SpiritInfo(uint id)
{
    public uint SpiritId => id;
    public bool IsWear { get; private set; }
    public bool IsActive { get; private set; }
    public uint Level { get; private set; } = 1;
    public uint StarLv { get; private set; } = 1;

    static SpiritConfigMgr Cfg => SpiritConfigMgr.Instance;
    public SpiritBaseConfig? Base => Cfg.GetSpiritBaseConfig(id);
    public SpiritLevelConfig? LevelRow => Cfg.GetSpiritLevelConfig(id, Level);
    public SpiritLevelConfig? NextLevelRow => Cfg.GetSpiritLevelConfig(id, Level + 1);
    public SpiritUpStarLvConfig? StarRow => Cfg.GetSpiritUpStarLvConfig(id, StarLv);
    public SpiritUpStarLvConfig? NextStarRow => Cfg.GetSpiritUpStarLvConfig(id, StarLv + 1);

    public void UpdateInfo(CSSpiritEntry entry) => (IsActive, IsWear, Level, StarLv) = (true, entry.IsWear != 0, entry.Level, entry.StarLevel);

    // ---- the next steps
    public Step Calling => new(!IsActive, true, Base is { } row ? new(row.ActivateItemID, row.ActivateItemCnt) : default);
    public Step NextLevel => IsActive ? SpiritSteps.Level(LevelRow, NextLevelRow, (int)(Ui.Me?.Level ?? 0)) : default;

    /// <summary>Its own light, when there is enough of it.</summary>
    public Step NextStar
    {
        get
        {
            if (!IsActive) return default;
            var own = SpiritSteps.Star(StarRow, NextStarRow, Level, own: true);
            return own.Price.Item != 0 && Ui.Pays(own.Price) ? own : SpiritSteps.Star(StarRow, NextStarRow, Level, own: false);
        }
    }
}

/// <summary>All spirits there are, as the role has them.</summary>
public sealed class SpiritData
{
    readonly OrderedDictionary<uint, SpiritInfo> m_spirits = [];

    public void UpdateSpiritData(CSNotifySpiritData data)
    {
        foreach (var entry in data.SpiritList.Take((int)data.SpiritCnt)) Of(entry.SpiritID).UpdateInfo(entry);
        GameEvent.Get<ISpiritUI>().SpiritDataChange();
    }

    SpiritInfo Of(uint id)
    {
        if (!m_spirits.TryGetValue(id, out var info)) m_spirits.Add(id, info = new(id));
        return info;
    }

    /// <summary>Those that are here first, then those that could come.</summary>
    public List<SpiritInfo> GetSpiritInfos() => [.. SpiritConfigMgr.Instance.GetSpiritBaseConfigs().Select(row => Of(row.SpiritID)).OrderBy(info => !info.IsActive)];
    public SpiritInfo? GetSpiritInfo(uint id) => m_spirits.GetValueOrDefault(id);
    public CSSpiritSkillEntry? GetSpiritSkillBagEntry(uint skillId) => null;

    public bool CheckSpiritCanFight(SpiritInfo info) => info is { IsActive: true, IsWear: false } && !m_spirits.Values.Any(other => other.IsWear);
    public bool HasRed(SpiritInfo info) => Ui.Can(info.Calling) || Ui.Can(info.NextLevel) || Ui.Can(info.NextStar) || CheckSpiritCanFight(info);
    public bool CheckCanOperate() => Ui.IsOpen(FuncType.FUNC_TYPE_SPIRIT) && GetSpiritInfos().Exists(HasRed);
}
