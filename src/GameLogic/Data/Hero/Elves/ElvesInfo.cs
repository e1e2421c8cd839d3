namespace GameLogic;

/// <summary>One elf, whether it has come or not.</summary>
public sealed class ElvesInfo
{
    CSElfEntry m_entry = new();

    static ElvesConfigMgr Tables => ElvesConfigMgr.Instance;
    static int Hero => (int)(Game.Me?.Level ?? 0);

    public uint ElvesId => m_entry.ID;
    public bool IsActive { get; private set; }

    /// <summary>Its place in battle; 0: none.</summary>
    public uint SlotId { get; private set; }
    public bool IsFight => SlotId != 0;

    /// <summary>The group that it sits in; 0: none.</summary>
    public uint HelpId { get; private set; }
    public uint Level => m_entry.Level;
    public uint EvolutionLevel => m_entry.EvolutionLevel;
    public uint PromotionLevel => m_entry.PromotionLevel;

    public void UpdateInfo(CSElfEntry entry) => (m_entry, IsActive) = (entry, true);

    /// <summary>One that has not come yet.</summary>
    public void UpdateInfo(uint id) =>
        (m_entry, IsActive) = (
            new()
            {
                ID = id,
                Level = 1,
                EvolutionLevel = 1,
                PromotionLevel = 1,
            },
            false
        );

    public void UpdateFightState(uint slot) => SlotId = slot;

    public void UpdateElvesHelpState(uint group) => HelpId = group;

    // ---- rows
    public ElfBaseConfig? GetElvesBaseCfg => Tables.GetElvesBaseCfg(ElvesId);
    public ElfLevelConfig? GetElvesLevelCfg => Tables.GetElvesLevelCfg(Level, ElvesId);
    public ElfLevelConfig? GetElvesNextLevelCfg => Tables.GetElvesLevelCfg(Level + 1, ElvesId);
    public ElfEvolutionConfig? GetEvolutionCfg => Tables.GetEvolutionCfg(EvolutionLevel, ElvesId);
    public ElfPromotionConfig? GetPromotionCfg => Tables.GetPromotionCfg(ElvesId, PromotionLevel);
    public ElfPromotionConfig? GetPromotionNextCfg => Tables.GetPromotionCfg(ElvesId, PromotionLevel + 1);

    /// <summary>Skills as they are in the company that the elves keep.</summary>
    public ElfEvolutionConfig? GetEvolutionAidSkillCfg =>
        Tables.GetEvolutionCfg(EvolutionLevel + (Game.Me?.ElvesData.AidAddSkillLevel() ?? 0), ElvesId);
    public ColorQuality Quality => (ColorQuality)(GetElvesBaseCfg?.Quality ?? 1);

    // ---- the next steps
    public Step Calling => new(!IsActive, true, new(GetElvesBaseCfg?.ActivateItemID ?? 0, GetElvesBaseCfg?.ActivateItemIDNums ?? 0));
    public Step LevelUp => IsActive ? ElvesSteps.Level(GetElvesLevelCfg, GetElvesNextLevelCfg, Hero) : default;
    public Step Evolving => IsActive ? ElvesSteps.Evolve(GetEvolutionCfg, HighestEvolution, Hero, PromotionLevel) : default;
    public Step Training => IsActive ? ElvesSteps.Train(GetPromotionCfg, Level, Trained) : default;
    static int HighestEvolution => Tables.GetElfParamConfig(ElfParam.HighestEvolution)?.FuncValue ?? int.MaxValue;

    /// <summary>Paid with its own sweets, or with keys when there are not enough: those serve all.</summary>
    public Step Promoting => PromotingWith(own: true) is var sweets && Game.Pays(sweets.Price) ? sweets : PromotingWith(own: false);

    public Step PromotingWith(bool own) =>
        IsActive ? ElvesSteps.Promote(GetPromotionCfg, GetPromotionNextCfg, Level, Trained, own) : default;

    /// <summary>Why it has no next steps; null: it has come.</summary>
    public string? NotHere => IsActive ? null : Ui.GetText(ID_LABEL_TIANGONG_LIANXIE_NOACTIVE, GetElvesBaseCfg?.Name ?? "");

    CSElfAttrEntry? Own(ElfPromotionAttrEntry attr) =>
        m_entry
            .PromotionAttrList.Take((int)m_entry.PromotionAttrCnt)
            .LastOrDefault(own => own.AttrID == attr.DataType && own.AddType == attr.AddType);

    float Trained(ElfPromotionAttrEntry attr) => Own(attr)?.AttrVal ?? 0;

    /// <summary>Everything that can be trained is.</summary>
    public bool CheckAttrMaxCanBreak() => IsActive && GetPromotionCfg is { } row && ElvesSteps.IsFull(row, Trained);

    /// <summary>What its training adds: now, and at the most.</summary>
    public IEnumerable<(ElfPromotionAttrEntry Row, float Trained)> Measures =>
        (GetPromotionCfg?.PromotionAttrList ?? []).Where(row => row.DataType != 0).Select(row => (row, Trained(row)));

    /// <summary>How many trainings the buttons in the bag allow.</summary>
    public uint OneKeyPromotionCount() => Training.Price is { Count: > 0 } price ? (uint)(Game.Have(price.Item) / price.Count) : 0;

    /// <summary>Good enough for a group.</summary>
    public bool CheckElvesCanAid(int helpId) =>
        Tables.GetHelpBaseCfg(helpId) is { } group
        && PromotionLevel >= group.RequiredPromotionLevel
        && GetElvesBaseCfg?.Quality >= group.RequiredQuality;

    /// <summary>Everything that it adds to the hero.</summary>
    public IEnumerable<ResAttrImpactData> Attributes => AttributesAt(GetElvesLevelCfg);

    /// <summary>The same at another level.</summary>
    public IEnumerable<ResAttrImpactData> AttributesAt(ElfLevelConfig? level)
    {
        float rate = 1 + (GetPromotionCfg?.PromotionBaseAttrRate ?? 0) / 100f;
        return Measures
            .Select(measure => AttrHelper.Data(measure.Row.DataType, measure.Row.AddType, measure.Row.Value + measure.Trained))
            .Concat(
                (level?.RoleAttrList ?? [])
                    .Where(attr => attr is { DataType: not 0, Value: > 0 })
                    .Select(attr => AttrHelper.Data(attr.DataType, attr.AddType, attr.Value * rate))
            );
    }

    /// <summary>The base of a promotion counts once more as soon as it has been trained.</summary>
    public int GetFight =>
        !IsActive
            ? 0
            : (int)(
                Attributes.Sum(Worth)
                + Measures
                    .Where(measure => Own(measure.Row) != null)
                    .Sum(measure => Worth(AttrHelper.Data(measure.Row.DataType, measure.Row.AddType, measure.Row.Value)))
            );

    static float Worth(ResAttrImpactData attr) => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType);
}
