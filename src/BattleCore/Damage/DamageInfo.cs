namespace BattleCore;

/// <summary>The result of one damage calculation. Every source keeps one record and fills it anew for each hit.</summary>
public class DamageInfo
{
    public const int ELEM_TYPE_MAX = 4;

    /// <summary>Hit points to take; negative heals.</summary>
    public long damage;
    public int addMP;
    public bool isCrit;
    public bool isMiss;
    public bool isHeadShot;
    public bool isBlockDamage;
    public bool isDead;
    public int magicType;
    public int skillAttrDamageType;
    public bool isCauseDeath;
    public TSVector impactDir;
    public FP damageToCenterDist = 1;
    public DamageSourceType sourceType;
    public DamageRuntimeOption m_runtimeOption = new();
    public FP m_damageRatio = 1;
    public FP m_fiveDamageRatio = 1;
    public bool isHaveFiveEleDamage;
    public long fiveEleDamage;
    public bool isHaveElemDamage;
    public bool[] isHaveElemDamageType = new bool[ELEM_TYPE_MAX];
    public long[] elemDamage = new long[ELEM_TYPE_MAX];

    /// <summary>The attacker's attack is negative: the hit shows a zero.</summary>
    public bool isShowZero;

    public void Reset()
    {
        damage = 0;
        addMP = 0;
        isCrit = isMiss = isHeadShot = isBlockDamage = isDead = isCauseDeath = isShowZero = false;
        magicType = 0;
        skillAttrDamageType = 0;
        damageToCenterDist = 1;
        m_runtimeOption.Reset();
        m_fiveDamageRatio = 1;
        isHaveFiveEleDamage = false;
        fiveEleDamage = 0;
        isHaveElemDamage = false;
        // Whoever showed the last hit may still hold its arrays; untouched ones can serve again.
        if (isHaveElemDamageType.AsSpan().Contains(true))
            isHaveElemDamageType = new bool[ELEM_TYPE_MAX];
        if (elemDamage.AsSpan().ContainsAnyExcept(0L))
            elemDamage = new long[ELEM_TYPE_MAX];
    }
}

/// <summary>What shields and no-death effects took while a hit was processed.</summary>
public class DamageRuntimeOption
{
    public long m_noDeathBlock;
    public long m_hitShield;

    public void Reset()
    {
        m_noDeathBlock = 0;
        m_hitShield = 0;
    }
}

public enum DamageSourceType
{
    SourceNone,
    SourceBullet,
    SourceLightChain,
    SourceShootPoint,
    SourceBuffer,
}

/// <summary>Index into the element arrays of a hit.</summary>
public enum ElementType
{
    ElemTypeSky,
    ElemTypeTerra,
    ElemTypeOcean,
    ElemTypeChaos,
}
