namespace BattleCore;

/// <summary>Picks the nearest actor in reach; those reached before only come into question when there is no other.</summary>
internal struct NextTarget(List<ActorEntity> reached, TSVector center, FP maxDist)
{
    private ActorEntity? m_best;
    private ActorEntity? m_again;
    private FP m_bestDist;
    private FP m_againDist;

    public readonly ActorEntity? Actor => m_best ?? m_again;

    public void Offer(ActorEntity actor)
    {
        FP dist = TSVector.DistanceSquare(actor.Position, center);
        if (maxDist > FP.Zero && dist > maxDist * maxDist)
            return;
        if (reached.Contains(actor))
        {
            if (m_again is not null && dist >= m_againDist)
                return;
            m_again = actor;
            m_againDist = dist;
        }
        else if (m_best is null || dist < m_bestDist)
        {
            m_best = actor;
            m_bestDist = dist;
        }
    }
}
