/*
 * Describes a single attribute change and does the arithmetic for it: CalAddVal and CalAddBigVal
 * return a base with the change applied, without storing anything. CanMerge and Merge let a holder
 * fold a second change into this one, and must be called in that order because Merge does not
 * check that the two match. The object is mutable and gets refilled through UpdateData or
 * CopyFrom, so whoever keeps one for long should hold a copy.
 */
namespace BattleCore;

/// <summary>One change of one attribute.</summary>
public sealed class ActorAttrImpactData
{
    /// <summary>
    /// Decides which value Merge sums: m_valueBig when true, m_value when false.
    /// </summary>
    public bool IsBigNumber;
    public ActorAttrAddType m_addType;
    public ActorAttrDataType m_dataType;
    public FP m_value;
    public BigNumber m_valueBig;
    public int m_priority;

    public FP Value => m_value;

    /// <summary>
    /// Leaves m_priority and m_valueBig as they were, so a reused object keeps its priority.
    /// </summary>
    public void UpdateData(ActorAttrDataType dataType, ActorAttrAddType addType, FP value)
    {
        m_dataType = dataType;
        m_addType = addType;
        m_value = value;
        IsBigNumber = false;
    }

    /// <summary>
    /// A share is a fraction of the base: 200 with 0.5 gives 300, with -0.25 gives 150. Both kinds
    /// of share compute alike here; they differ only in when a manager applies them.
    /// </summary>
    public FP CalAddVal(FP baseVal) =>
        m_addType switch
        {
            ActorAttrAddType.ABSOLUTE_VAL => baseVal + m_value,
            ActorAttrAddType.SUM_PERCENT_VAL or ActorAttrAddType.MUL_PERCENT_VAL => baseVal + baseVal * m_value,
            _ => baseVal,
        };

    public BigNumber CalAddBigVal(BigNumber baseVal) =>
        m_addType switch
        {
            ActorAttrAddType.ABSOLUTE_VAL => baseVal + (BigNumber)m_value,
            ActorAttrAddType.SUM_PERCENT_VAL or ActorAttrAddType.MUL_PERCENT_VAL => baseVal + baseVal * m_value,
            _ => baseVal,
        };

    /// <summary>
    /// Priority is not compared, so a merged change takes on the priority of the one it joins.
    /// </summary>
    public bool CanMerge(ActorAttrImpactData other) =>
        m_addType == other.m_addType && m_dataType == other.m_dataType && IsBigNumber == other.IsBigNumber;

    /// <summary>
    /// An attack speed share whose sum would reach -1 or less is dropped whole, not clamped: -0.6
    /// with -0.3 becomes -0.9, but -0.6 with -0.5 stays -0.6. Other changes are summed without a
    /// limit.
    /// </summary>
    public void Merge(ActorAttrImpactData other)
    {
        bool isShareOfDuration =
            other.m_dataType == ActorAttrDataType.AttackSpeed
            && other.m_addType is ActorAttrAddType.SUM_PERCENT_VAL or ActorAttrAddType.MUL_PERCENT_VAL;
        if (IsBigNumber)
        {
            BigNumber sumBig = m_valueBig + other.m_valueBig;
            if (!isShareOfDuration || sumBig > -1)
                m_valueBig = sumBig;
            return;
        }
        // Casting divides by the attack speed: it may never be taken away whole.
        FP sum = m_value + other.m_value;
        if (!isShareOfDuration || sum > -FP.One)
            m_value = sum;
    }

    /// <summary>
    /// Overwrites each field, so nothing of a recycled target's old content survives.
    /// </summary>
    public void CopyFrom(ActorAttrImpactData other)
    {
        IsBigNumber = other.IsBigNumber;
        m_addType = other.m_addType;
        m_dataType = other.m_dataType;
        m_value = other.m_value;
        m_valueBig = other.m_valueBig;
        m_priority = other.m_priority;
    }

    public ActorAttrImpactData Clone()
    {
        var copy = new ActorAttrImpactData();
        copy.CopyFrom(this);
        return copy;
    }
}
