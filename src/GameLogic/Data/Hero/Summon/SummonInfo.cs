namespace GameLogic;

/// <summary>One summon, whether he has come or not.</summary>
public sealed class SummonInfo(uint id)
{
    CSSummonEntry? m_entry;

    static SummonCfgMgr Tables => SummonCfgMgr.Instance;

    public uint ID => id;
    public bool IsActive => m_entry != null;
    public uint Level => m_entry?.Level ?? 1;

    /// <summary>The vow that he keeps in fights; 0: none.</summary>
    public uint AwakeType => m_entry?.AwakeType ?? 0;

    /// <summary>Of somebody who has not come yet: as he would be at first.</summary>
    public int FightVal => m_entry?.FightVal ?? (int)All.Sum(attr => attr.Value * AttrDataConfigMgr.Instance.GetFightWeight(attr.DataType));
    public bool IsDispatch => m_entry is { DisPatchStatus: not 0 };
    public int DispatchCnt => m_entry?.DisPatchCnt ?? 0;

    /// <summary>In gold. Below 0: so many times he still goes for nothing.</summary>
    public int GetDisSpendMoney()
    {
        var cfg = SummonDispatchCfgMgr.Instance;
        return Errands.Price(
            DispatchCnt,
            (int)(cfg.GetDispatchConfig(Base?.SummonQuality ?? 0)?.DisMaximum ?? 0),
            cfg.GetParamValue(ErrandParam.Price),
            cfg.GetParamValue(ErrandParam.PriceStep)
        );
    }

    public void UpdateInfo(CSSummonEntry entry) => m_entry = entry;

    public SummonBaseConfig? Base => Tables.GetSummonBaseConfig(id);
    public ColorQuality Quality => (ColorQuality)(Base?.SummonQuality ?? 1);

    public string GetSummonName() => Base?.Name ?? "";

    public SummonLevelConfig? GetSummonLevelConfig() => Tables.GetSummonLevelConfig(id, Level);

    public SummonLevelConfig? GetSummonNextLevelConfig() => Tables.GetSummonLevelConfig(id, Level + 1);

    public uint LvUpNeedPlayerLv => GetSummonNextLevelConfig()?.MinPlayerLv ?? 0;

    /// <summary>-1: he has not learnt it.</summary>
    public int GetSkillEntryLevel(uint skillType) =>
        (int?)m_entry?.SkillList.Take((int)m_entry.SkillCnt).FirstOrDefault(skill => skill.SkillType == skillType)?.Level ?? -1;

    public uint GetAwakeUpLevel(uint awakeType) =>
        m_entry?.AwakeList.Take((int)m_entry.AwakeCnt).FirstOrDefault(vow => vow.AwakeType == awakeType)?.Level ?? 0;

    // ---- kinds of vows and skills, and the next steps
    public IEnumerable<uint> Vows => Tables.GetSummonAwakeAll(id, 0).Select(row => row.SummonAwakeType);
    public IEnumerable<uint> Skills => Tables.GetSummonSkillConfig(id, 1).Select(row => row.SkillType);

    public SummonAwakeConfig? VowRow(uint type, uint more = 0) => Tables.GetSummonAwakeConfig(id, type, GetAwakeUpLevel(type) + more);

    public SummonSkillConfig? SkillRow(uint type, uint more = 0) =>
        Tables.GetSummonSkillConfig(id, type, (uint)Math.Max(1, GetSkillEntryLevel(type)) + more);

    /// <summary>All that he adds to the hero.</summary>
    public IEnumerable<ResAttrImpactData> All =>
        AttrSum.Of([
            GetSummonLevelConfig()?.RoleAttrList,
            .. Vows.Where(type => GetAwakeUpLevel(type) > 0).Select(type => VowRow(type)?.RoleAttrList),
        ]);

    /// <summary>The look that his vow has given him.</summary>
    public uint Model => (AwakeType != 0 ? VowRow(AwakeType)?.ModelID : 0) is not 0 and { } worn ? worn : Base?.ModelID ?? 0;

    /// <summary>How hard he strikes in a fight, and where that comes from.</summary>
    public IEnumerable<(string From, double Attack)> Blow
    {
        get
        {
            var kept = AwakeType != 0 ? VowRow(AwakeType) : null;
            yield return (UiCaptions.Translate("等级|Level"), Attack(GetSummonLevelConfig()?.SummonAttrList));
            yield return (UiCaptions.Translate("誓言|Vow"), Attack(kept?.SummonAttrList));
            double share = SummonSteps.Share(Base?.SummonQuality ?? 0, kept);
            yield return (UiCaptions.Translate($"主人的{share:0.#%}|{share:0.#%} of yours"), share * (Game.Me?.AttrData.Damage ?? 0));
            yield return (UiCaptions.Translate("仙炉|Furnace"), Attack(SummonDataMgr.Instance.Furnace?.StoveAttrList));
        }
    }

    static double Attack(IEnumerable<ResAttrImpactData>? attrs) =>
        attrs?.Where(attr => attr.DataType == (int)ActorAttrDataType.Damage).Sum(attr => attr.Value) ?? 0;

    public double AttackAt(uint level) => Attack(Tables.GetSummonLevelConfig(id, level)?.SummonAttrList);

    public Step Calling => new(!IsActive, true, new(Base?.ActivateItemID ?? 0, Base?.ActivateItemCnt ?? 0));
    public Step LevelUp =>
        IsActive ? SummonSteps.Level(GetSummonLevelConfig(), GetSummonNextLevelConfig(), (int)(Game.Me?.Level ?? 0)) : default;

    public Step VowUp(uint type) => IsActive ? SummonSteps.Vow(VowRow(type), VowRow(type, 1)) : default;

    public Step SkillUp(uint type) => GetSkillEntryLevel(type) > 0 ? SummonSteps.Skill(SkillRow(type), SkillRow(type, 1), Level) : default;
}
