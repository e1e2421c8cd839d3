/*
 * Keeps an actor's battle attributes: hit points, damage, magic points and the hit point count in
 * members of their own, the rest as fixed-point values in m_fp. FieldsOf turns an attribute type
 * into its places in m_fp; it may give none, one or several, so one type can write several values.
 * CalImpact works a change into the stored value and overwrites it, so no earlier base is kept.
 * Changes tied to a move are stored apart, once as a raw list and once summed per move in an
 * ActorAttrImpactMgr, and adding them leaves the actor's own values as they were.
 */
namespace BattleCore;

/// <summary>One attribute change that a move (zhaoshi) brings when it is used.</summary>
public sealed class ZhaoShiBattleAttrData(int zhaoShiID, int attrID, FP value)
{
    public int ZhaoShiID = zhaoShiID;
    public int AttrID = attrID;
    public FP Value = value;
}

/// <summary>All battle attributes of an actor.</summary>
public sealed partial class ActorAttrData : FMemPoolObject
{
    public BigNumber MaxHP;
    public BigNumber Damage;
    public int MaxMP;
    public int MaxHpCount;
    public readonly List<ZhaoShiBattleAttrData> m_zhaoListAtrrList = [];
    /// <summary>
    /// Keyed by move id. This object owns the managers: AddZhaoShiAttr takes them from the pool and
    /// Destroy gives them back.
    /// </summary>
    private readonly Dictionary<int, ActorAttrImpactMgr> m_dictZhaoShiAttr = [];

    /// <summary>
    /// Does not touch m_dictZhaoShiAttr, and so relies on Destroy having emptied it before reuse.
    /// </summary>
    public void InitFromPool()
    {
        MaxHP = 0;
        Damage = 0;
        MaxMP = 0;
        MaxHpCount = 0;
        m_fp = default;
        m_zhaoListAtrrList.Clear();
    }

    public void Destroy()
    {
        // Free the managers while the dictionary still lists them. One handed out by
        // GetZhaoShiSkillImpactMgr must not be used after this, as the pool may give it to another
        // owner.
        foreach (ActorAttrImpactMgr impactMgr in m_dictZhaoShiAttr.Values)
            FMemPool<ActorAttrImpactMgr>.Instance.Free(impactMgr);
        m_dictZhaoShiAttr.Clear();
    }

    public void SetAttr(uint type, FP val) => SetAttr((ActorAttrDataType)type, val);

    /// <summary>
    /// The four types with their own members return early; any other type writes the same value to
    /// all its fields, and one without fields changes nothing.
    /// </summary>
    public void SetAttr(ActorAttrDataType type, FP val)
    {
        switch (type)
        {
            case ActorAttrDataType.MaxHp:
                MaxHP = (int)val;
                return;
            case ActorAttrDataType.Damage:
                Damage = (long)val;
                return;
            case ActorAttrDataType.MaxMp:
                MaxMP = (int)val;
                return;
            case ActorAttrDataType.HpCount:
                MaxHpCount = (int)val;
                return;
        }
        foreach (Field field in FieldsOf(type))
            m_fp[(int)field] = val;
    }

    /// <summary>
    /// True for the two whole numbers, which come in <paramref
    /// name="bigVal"/>. Types that no formula reads leave both alone.
    /// </summary>
    public bool GetAttrValue(ActorAttrDataType type, ref FP value, ref BigNumber bigVal)
    {
        if (type == ActorAttrDataType.MaxHp)
        {
            bigVal = MaxHP * FP.One;
            return true;
        }
        if (type == ActorAttrDataType.Damage)
        {
            bigVal = Damage;
            return true;
        }
        // Value is written only for a listed type with exactly one field; otherwise the caller's
        // value stays. The result is false either way, so callers should preset value to the
        // default they want.
        if ((int)type is 3 or 4 or (>= 7 and <= 35) or (>= 86 and <= 97) && FieldsOf(type) is [var field])
            value = m_fp[(int)field];
        return false;
    }

    /// <summary>For whoever looks on: any type, and of one that stands for all elements the first.</summary>
    public double Seen(ActorAttrDataType type) =>
        type switch
        {
            ActorAttrDataType.MaxHp => MaxHP,
            ActorAttrDataType.Damage => Damage,
            ActorAttrDataType.MaxMp => MaxMP,
            ActorAttrDataType.HpCount => MaxHpCount,
            _ => FieldsOf(type) is [var first, ..] ? Math.Round((float)m_fp[(int)first], 3) : 0,
        };

    /// <summary>Everything but the gauges of toughness and the changes of moves.</summary>
    public void Set(ActorAttrData src)
    {
        MaxHP = src.MaxHP;
        Damage = src.Damage;
        MaxMP = src.MaxMP;
        MaxHpCount = src.MaxHpCount;
        ((ReadOnlySpan<FP>)src.m_fp)[..CopiedCount].CopyTo(m_fp);
    }

    /// <summary>A maximum of hit points that any change touches must stay below 2^31.</summary>
    public void CalImpact(ActorAttrImpactData impact)
    {
        switch (impact.m_dataType)
        {
            case ActorAttrDataType.MaxHp:
                // The sum is done in FP and cast back to int, so no fraction carries over to the
                // next change. Damage below stays a BigNumber throughout.
                MaxHP = (int)impact.CalAddVal((FP)MaxHP);
                return;
            case ActorAttrDataType.Damage:
                Damage = impact.CalAddBigVal(Damage);
                return;
            case ActorAttrDataType.MaxMp:
                MaxMP = (int)impact.CalAddVal(MaxMP);
                return;
            case ActorAttrDataType.HpCount:
                MaxHpCount = (int)impact.CalAddVal(MaxHpCount);
                return;
        }
        // Each field changes from its own base: a share of 0.1 on fields holding 100 and 200 gives
        // 110 and 220.
        foreach (Field field in FieldsOf(impact.m_dataType))
            m_fp[(int)field] = impact.CalAddVal(m_fp[(int)field]);
    }

    /// <summary>
    /// Applied at once and not remembered, so the order of calls counts: 100 with +50 and then a
    /// share of 0.1 gives 165, the other way round 160.
    /// </summary>
    public void AddAttrElem(uint attrID, FP val, ActorAttrAddType type)
    {
        var impact = new ActorAttrImpactData();
        impact.UpdateData((ActorAttrDataType)attrID, type, val);
        CalImpact(impact);
    }

    public void AddZhaoShiAttr(int zhaoshiID, int attrID, FP val)
    {
        // The list keeps each addition while the manager sums them: 5 and then 3 for one attribute
        // of one move make two list entries but one impact of 8.
        m_zhaoListAtrrList.Add(new ZhaoShiBattleAttrData(zhaoshiID, attrID, val));
        if (!m_dictZhaoShiAttr.TryGetValue(zhaoshiID, out ActorAttrImpactMgr? impactMgr))
        {
            impactMgr = FMemPool<ActorAttrImpactMgr>.Instance.Alloc();
            impactMgr.Init("zhaoshi attr");
            m_dictZhaoShiAttr.Add(zhaoshiID, impactMgr);
        }
        var impact = new ActorAttrImpactData();
        impact.UpdateData((ActorAttrDataType)attrID, ActorAttrAddType.ABSOLUTE_VAL, val);
        impactMgr.MergeAttrImpact(impact);
    }

    public int GetZhaoShiAttrCount() => m_zhaoListAtrrList.Count;

    /// <summary>
    /// Entries stand in the order they were added; an idx outside 0 to GetZhaoShiAttrCount() - 1
    /// throws.
    /// </summary>
    public ZhaoShiBattleAttrData GetZhaoShiAttrData(int idx) => m_zhaoListAtrrList[idx];

    /// <summary>
    /// Null for a move that has had no change added.
    /// </summary>
    public ActorAttrImpactMgr? GetZhaoShiSkillImpactMgr(int zhaoShiID) => m_dictZhaoShiAttr.GetValueOrDefault(zhaoShiID);

    /// <summary>
    /// The cast to uint turns a negative type into a huge number, so one comparison catches both
    /// ends and unknown types give an empty span.
    /// </summary>
    private static ReadOnlySpan<Field> FieldsOf(ActorAttrDataType type) =>
        (uint)type < (uint)s_fieldsOfType.Length ? s_fieldsOfType[(int)type] : default;
}
