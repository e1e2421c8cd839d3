namespace BattleCore;

/// <summary>What comes at once.</summary>
public sealed class IslandAdvItemGroupData
{
    /// <summary>Seconds after the one before.</summary>
    public FP WaveTime;
    public readonly List<IslandAdvItemData> ItemDatas = [];
}

/// <summary>Something that drifts towards the band. At most one of the libraries is drawn from, by its kind.</summary>
public sealed class IslandAdvItemData
{
    public TSVector BornPos;
    public required IslandAdvItemConfig ItemCfg;
    public IslandAdvWeaponLibraryConfig? WeaponLibCfg;
    public IslandAdvSkillLibraryConfig? SkillLibCfg;
    public IslandAdvCalcLibraryConfig? CalcLibCfg;
    public int m_score;
}

/// <summary>What the things of one kind in a wave have done to the band; it takes effect when the wave is over.</summary>
public sealed class IslandAdvItemLogicData(IslandAdvItemType type)
{
    public readonly IslandAdvItemType ItemType = type;
    public readonly List<uint> SkillIdList = [];
    public readonly List<uint> WeaponIdList = [];
    private readonly List<uint> m_calcActors = [];
    private readonly List<(IslandAdvCalcType Type, int Value, int Times)> m_calcs = [];

    /// <summary>Each member goes through one gate of a wave.</summary>
    public void AddCalcEvent(IslandAdvCalcType calcType, int calcVal, uint actorId)
    {
        if (m_calcActors.Contains(actorId))
            return;
        m_calcActors.Add(actorId);
        int known = m_calcs.FindIndex(calc => calc.Type == calcType && calc.Value == calcVal);
        if (known < 0)
            m_calcs.Add((calcType, calcVal, 1));
        else
            m_calcs[known] = (calcType, calcVal, m_calcs[known].Times + 1);
    }

    /// <summary>How many more there are: of each gate the result takes the place of those who went through.</summary>
    public int GetCalcResult()
    {
        int sum = 0;
        foreach ((IslandAdvCalcType type, int value, int times) in m_calcs)
        {
            sum += type switch
            {
                IslandAdvCalcType.IA_CACLTYPE_ADD => times + value,
                IslandAdvCalcType.IA_CACLTYPE_SUB => times - value,
                IslandAdvCalcType.IA_CACLTYPE_MUL => times * value,
                IslandAdvCalcType.IA_CACLTYPE_DIV when value > 0 => (times + value - 1) / value,
                _ => 0,
            };
        }
        return sum - m_calcActors.Count;
    }
}
