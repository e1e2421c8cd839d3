namespace BattleCore;

// What buff functions change in the hits that the actor deals.
public sealed partial class BuffManger
{
    public delegate BigNumber AdjustDamageFunc(ActorEntity targetActor);

    public delegate FP AdjustCriptFunc(ActorEntity targetActor);

    public delegate bool ProcessCauseDeathFunc(ActorEntity targetActor, DamageInfo damageInfo);

    private List<AdjustDamageFunc>? m_damageAdjustList;
    private List<AdjustCriptFunc>? m_critRatioAdjustList;
    private List<ProcessCauseDeathFunc>? m_processCauseDeathList;

    public void AddDamageAdjustFunc(AdjustDamageFunc func) => (m_damageAdjustList ??= []).Add(func);

    public void RemoveDamageAdjustFunc(AdjustDamageFunc func) => m_damageAdjustList?.Remove(func);

    public void AddCritAdjustFunc(AdjustCriptFunc func) => (m_critRatioAdjustList ??= []).Add(func);

    public void RemoveCritAdjustFunc(AdjustCriptFunc func) => m_critRatioAdjustList?.Remove(func);

    public void AddProcessCauseDeathFunc(ProcessCauseDeathFunc func) => (m_processCauseDeathList ??= []).Add(func);

    public void RemoveProcessCauseDeathFunc(ProcessCauseDeathFunc func) => m_processCauseDeathList?.Remove(func);

    public BigNumber ProcessAtkVal(ActorEntity targetActor)
    {
        BigNumber added = 0;
        for (int i = 0; i < (m_damageAdjustList?.Count ?? 0); i++)
            added += m_damageAdjustList![i](targetActor);
        return added;
    }

    public FP ProcessCritRatio(ActorEntity targetActor)
    {
        FP added = FP.Zero;
        for (int i = 0; i < (m_critRatioAdjustList?.Count ?? 0); i++)
            added += m_critRatioAdjustList![i](targetActor);
        return added;
    }

    /// <summary>Only the first one is asked.</summary>
    public bool ProcessCauseDeath(ActorEntity targetActor, DamageInfo damageInfo) =>
        m_processCauseDeathList is { Count: > 0 } && m_processCauseDeathList[0](targetActor, damageInfo);
}
