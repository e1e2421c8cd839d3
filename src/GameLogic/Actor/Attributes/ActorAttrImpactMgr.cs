namespace GameLogic;

/// <summary>Sums the attribute bonuses of a feature for display and weighs them as a fight score.</summary>
public sealed class ActorAttrImpactMgr(string name)
{
    const float Least = 0.001f;

    static GameMemPool<ActorAttrImpactData> Pool => GameMemPool<ActorAttrImpactData>.Instance;

    readonly List<ActorAttrImpactData> m_listEffect = [];
    readonly List<ActorAttrImpactData> m_listAbEffect = [],
        m_listRelEffect = [],
        m_listMulEffect = [];

    public string m_name => name;
    public List<ActorAttrImpactData> listEffect => m_listEffect;

    public void AddAttrImpact(ActorAttrDataType dataType, ActorAttrAddType addType, float value)
    {
        if (dataType == ActorAttrDataType.None)
            return;
        var impact = Pool.Alloc();
        impact.Init();
        impact.UpdateData(dataType, addType, value);
        MergeAttrImpact(impact);
        Pool.Free(impact);
    }

    public void AddAttrImpact(int dataType, int addType, float value) =>
        AddAttrImpact((ActorAttrDataType)dataType, (ActorAttrAddType)addType, value);

    public void AddAttrImpact(ResAttrImpactData row) => AddAttrImpact(row, 1);

    public void AddAttrImpact(IEnumerable<ResAttrImpactData> rows, float ratio = 1)
    {
        foreach (var row in rows)
            AddAttrImpact(row, ratio);
    }

    void AddAttrImpact(ResAttrImpactData row, float ratio)
    {
        if (Math.Abs(row.Value) >= Least)
            AddAttrImpact(row.DataType, row.AddType, row.Value * ratio);
    }

    /// <summary>Equal bonuses become one; the given record is only read.</summary>
    public void MergeAttrImpact(ActorAttrImpactData impact)
    {
        int at = 0;
        for (; at < m_listEffect.Count && m_listEffect[at].m_priority <= impact.m_priority; at++)
        {
            if (!m_listEffect[at].CanMerge(impact))
                continue;
            m_listEffect[at].Merge(impact);
            return;
        }
        m_listEffect.Insert(at, impact.Clone());
    }

    public void Merge(ActorAttrImpactMgr other)
    {
        foreach (var impact in other.m_listEffect)
            MergeAttrImpact(impact);
    }

    public void RmvAttrImpact(ActorAttrImpactData impact) => m_listEffect.Remove(impact);

    public ActorAttrImpactData? GetOneTypeData(ActorAttrDataType dataType) => m_listEffect.Find(impact => impact.m_dataType == dataType);

    /// <summary>Folds percentages into the flat amounts of their attribute; those without one stay behind.</summary>
    public void CalculateAttr()
    {
        m_listAbEffect.Clear();
        m_listRelEffect.Clear();
        m_listMulEffect.Clear();
        foreach (var impact in m_listEffect)
            (
                impact.m_addType switch
                {
                    ActorAttrAddType.ABSOLUTE_VAL => m_listAbEffect,
                    ActorAttrAddType.SUM_PERCENT_VAL => m_listRelEffect,
                    ActorAttrAddType.MUL_PERCENT_VAL => m_listMulEffect,
                    _ => null,
                }
            )?.Add(impact);
        foreach (var impact in m_listAbEffect)
        {
            Fold(impact, m_listRelEffect);
            Fold(impact, m_listMulEffect);
        }
        m_listEffect.Clear();
        m_listEffect.AddRange(m_listAbEffect);
        m_listEffect.AddRange(m_listRelEffect);
        m_listEffect.AddRange(m_listMulEffect);
    }

    static void Fold(ActorAttrImpactData impact, List<ActorAttrImpactData> bonuses)
    {
        int at = bonuses.FindIndex(bonus => bonus.m_dataType == impact.m_dataType);
        if (at < 0)
            return;
        impact.m_value *= bonuses[at].m_value + 1;
        bonuses.RemoveAt(at);
    }

    public void MulitImpact(float ratio, bool onlyBaseAttr)
    {
        foreach (var impact in m_listEffect)
            if (!onlyBaseAttr || (impact.m_addType == ActorAttrAddType.ABSOLUTE_VAL && ConfigOf(impact) is { IsBaseAttr: not 0 }))
                impact.m_value *= ratio + 1;
    }

    public uint GetFightScore()
    {
        double sum = 0,
            ratio = 1,
            factor = 1;
        foreach (var impact in m_listEffect)
        {
            if (ConfigOf(impact) is not { } config)
                continue;
            double weight = impact.m_value * config.FightValWeight;
            switch ((ResFightValType)config.FightValType)
            {
                case ResFightValType.FIGHTVAL_TYPE_A_BASE:
                    sum += weight;
                    break;
                case ResFightValType.FIGHTVAL_TYPE_B_COOPERATE_ADDITION:
                    ratio += weight;
                    break;
                case ResFightValType.FIGHTVAL_TYPE_C_SEPARATE_ADDITION:
                    factor *= weight + 1;
                    break;
            }
        }
        return (uint)(int)(sum * ratio * factor + 0.5);
    }

    public void ClearImpact()
    {
        foreach (var impact in m_listEffect)
            Pool.Free(impact);
        m_listEffect.Clear();
        m_listAbEffect.Clear();
        m_listRelEffect.Clear();
        m_listMulEffect.Clear();
    }

    static AttrDataConfig? ConfigOf(ActorAttrImpactData impact) => AttrDataConfigMgr.Instance.GetAttrDataConfigByAttrID(impact.m_dataType);
}
