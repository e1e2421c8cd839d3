namespace GameLogic;

/// <summary>One spirit, whether it has come or not.</summary>
public sealed class SpiritInfo(uint id)
{
    public uint SpiritId => id;
    public bool IsWear { get; private set; }
    public bool IsActive { get; private set; }
    public uint Level { get; private set; } = 1;
    public uint StarLv { get; private set; } = 1;

    static SpiritConfigMgr Tables => SpiritConfigMgr.Instance;
    public SpiritBaseConfig? Base => Tables.GetSpiritBaseConfig(id);
    public SpiritLevelConfig? LevelRow => Tables.GetSpiritLevelConfig(id, Level);
    public SpiritLevelConfig? NextLevelRow => Tables.GetSpiritLevelConfig(id, Level + 1);
    public SpiritUpStarLvConfig? StarRow => Tables.GetSpiritUpStarLvConfig(id, StarLv);
    public SpiritUpStarLvConfig? NextStarRow => Tables.GetSpiritUpStarLvConfig(id, StarLv + 1);

    public void UpdateInfo(CSSpiritEntry entry)
    {
        IsActive = true;
        IsWear = entry.IsWear != 0;
        Level = entry.Level;
        StarLv = entry.StarLevel;
    }

    // ---- the next steps
    public Step Calling => new(!IsActive, true, Base is { } row ? new(row.ActivateItemID, row.ActivateItemCnt) : default);
    public Step NextLevel => IsActive ? SpiritSteps.Level(LevelRow, NextLevelRow, (int)(Game.Me?.Level ?? 0)) : default;

    /// <summary>Its own light, when there is enough of it.</summary>
    public Step NextStar =>
        NextStarWith(own: true) is { Price.Item: not 0 } light && Game.Pays(light.Price) ? light : NextStarWith(own: false);

    public Step NextStarWith(bool own) => IsActive ? SpiritSteps.Star(StarRow, NextStarRow, Level, own) : default;
}

/// <summary>All spirits there are, as the role has them.</summary>
public sealed class SpiritData
{
    readonly OrderedDictionary<uint, SpiritInfo> m_spirits = [];

    public void UpdateSpiritData(CSNotifySpiritData data)
    {
        foreach (var entry in data.SpiritList.Take((int)data.SpiritCnt))
            Of(entry.SpiritID).UpdateInfo(entry);
        GameEvent.Get<ISpiritUI>().SpiritDataChange();
    }

    SpiritInfo Of(uint id)
    {
        if (!m_spirits.TryGetValue(id, out var info))
            m_spirits.Add(id, info = new(id));
        return info;
    }

    /// <summary>The one that goes along first, then those that are here, then those that could come.</summary>
    public List<SpiritInfo> GetSpiritInfos() =>
        [
            .. SpiritConfigMgr
                .Instance.GetSpiritBaseConfigs()
                .Select(row => Of(row.SpiritID))
                .OrderBy(info => (!info.IsWear, !info.IsActive)),
        ];

    public SpiritInfo? GetSpiritInfo(uint id) => SpiritConfigMgr.Instance.GetSpiritBaseConfig(id) != null ? Of(id) : null;

    // ---- skills
    readonly SortedDictionary<int, CSSpiritSkillSlotEntry> m_slots = [];

    /// <summary>Those that wait in the bag.</summary>
    public List<CSSpiritSkillEntry> SkillBag { get; } = [];
    public IReadOnlyCollection<CSSpiritSkillSlotEntry> Slots => m_slots.Values;

    public CSSpiritSkillSlotEntry? GetSpiritSkillSlotEntry(int slot) => m_slots.GetValueOrDefault(slot);

    public bool CheckSpiritSkillIsActive(uint skillId) =>
        GetSpiritSkillBagEntry(skillId) != null || m_slots.Values.Any(slot => slot.Skill.SkillID == skillId);

    public CSSpiritSkillEntry? GetSpiritSkillBagEntry(uint skillId) => SkillBag.Find(skill => skill.SkillID == skillId);

    public void UpdateSkillSlots(CSNotifySpiritSkillSlotData data)
    {
        if (data.IsAll != 0)
            m_slots.Clear();
        foreach (var slot in data.SlotList.Take((int)data.SlotCnt))
            m_slots[slot.SkillSlot] = slot;
        GameEvent.Get<ISpiritUI>().SpiritDataChange();
    }

    public void UpdateSkillBag(CSNotifySpiritSkillBagData data)
    {
        if (data.IsAll != 0)
            SkillBag.Clear();
        foreach (var skill in data.SkillList.Take((int)data.SkillCnt))
        {
            SkillBag.RemoveAll(known => known.SkillID == skill.SkillID);
            SkillBag.Add(skill);
        }
        if (data.IsAll == 0)
            SkillBag.RemoveAll(known => data.DelSkillList.Take((int)data.DelSkillCnt).Any(gone => gone.SkillID == known.SkillID));
        GameEvent.Get<ISpiritUI>().SpiritDataChange();
    }

    public static Step NextSkillLevel(CSSpiritSkillEntry skill) =>
        new(
            SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig(skill.SkillID, skill.Level + 1) != null,
            true,
            SpiritConfigMgr.Instance.GetSpiritSkillLvUpConfig(skill.SkillID, skill.Level)?.Price ?? default
        );

    public bool HasRed(CSSpiritSkillSlotEntry slot) =>
        (SpiritSlotStateGroup)slot.State switch
        {
            SpiritSlotStateGroup.SPIRIT_SLOT_STATE_UNEQUIP => SkillBag.Count > 0,
            SpiritSlotStateGroup.SPIRIT_SLOT_STATE_EQUIP => Game.Can(NextSkillLevel(slot.Skill)),
            _ => SpiritConfigMgr.Instance.GetSpiritSkillSlotUnlockConfigs().Exists(light => Game.Have(light.ItemID) > 0),
        };

    public bool CheckSkillPageRed() => Game.IsOpen(FuncType.FUNC_TYPE_SPIRIT) && m_slots.Values.Any(HasRed);

    // ---- formations
    readonly Dictionary<int, CSSpiritFormatEntry> m_formations = [];

    public void UpdateFormations(CSNotifySpiritFormatData data)
    {
        if (data.IsAll != 0)
            m_formations.Clear();
        foreach (var formation in data.FormatList.Take(data.FormatCnt))
            m_formations[formation.FormatID] = formation;
        GameEvent.Get<ISpiritUI>().SpiritDataChange();
    }

    public IReadOnlyList<int> Members(int formation) => m_formations.GetValueOrDefault(formation)?.SpiritIdList ?? [];

    public static bool MayJoin(SpiritFormatConfig row, SpiritInfo spirit) =>
        spirit.IsActive && spirit.StarLv >= row.RequiredStarLv && spirit.Base?.Quality >= row.RequiredQuality;

    /// <summary>What one gives while it is complete.</summary>
    public IEnumerable<ResAttrImpactData> Gives(SpiritFormatConfig row) =>
        SpiritSteps.Formation(row, Members(row.FormatID).Select(id => GetSpiritInfo((uint)id)?.LevelRow));

    /// <summary>What all complete ones give together.</summary>
    public List<ResAttrImpactData> FormationBonus =>
        AttrSum.Of([
            .. SpiritConfigMgr
                .Instance.GetSpiritFormatAllConfig()
                .Where(row => Members(row.FormatID).Count == row.RequiredSpiritCnt)
                .SelectMany(Gives),
        ]);

    /// <summary>Somebody could fill a gap.</summary>
    public bool CanJoin(SpiritFormatConfig row) =>
        Members(row.FormatID).Count < row.RequiredSpiritCnt
        && m_spirits.Values.Any(spirit => MayJoin(row, spirit) && !Members(row.FormatID).Contains((int)spirit.SpiritId));

    public bool CheckFormationRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_SPIRIT) && SpiritConfigMgr.Instance.GetSpiritFormatAllConfig().Exists(CanJoin);

    // ---- red dots

    public bool CheckSpiritCanFight(SpiritInfo info) =>
        info is { IsActive: true, IsWear: false }
        && m_spirits.Values.Count(other => other.IsWear) < SpiritConfigMgr.Instance.GetIntParam(SpiritFuncID.FightSpiritCnt);

    public bool HasRed(SpiritInfo info) =>
        Game.Can(info.Calling) || Game.Can(info.NextLevel) || Game.Can(info.NextStar) || CheckSpiritCanFight(info);

    public bool CheckCanOperate() =>
        Game.IsOpen(FuncType.FUNC_TYPE_SPIRIT) && (GetSpiritInfos().Exists(HasRed) || CheckSkillPageRed() || CheckFormationRed());
}
