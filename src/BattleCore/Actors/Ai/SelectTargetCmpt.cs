/*
 * Keeps the actor's target up to date. Each FixedUpdate either keeps the present target or
 * replaces it with the result of FindTarget, which may be null. A target that can no longer be
 * chosen is replaced at once; otherwise the actor's state, the time since the last search and the
 * line of sight decide.
 */
namespace BattleCore;

/// <summary>Keeps the nearest enemy as target, one in sight before all that a box hides.</summary>
public sealed class SelectTargetCmpt : ActorEntityCmpt
{
    private readonly FMultiList<ActorEntity> m_listResult = new();
    private FP m_lastCheckTime;

    public override void FixedUpdate(FP deltaTime)
    {
        ActorEntity? target = m_actor.Target;
        // IsSearchDue is asked only about a target that can still be chosen.
        if (!ActorEntityHelper.CanBeSelectAsTarget(target) || IsSearchDue(target))
            SelectTarget(FindTarget());
    }

    /// <summary>Null when there is no enemy.</summary>
    public ActorEntity? FindTarget()
    {
        // Every search restarts the interval, one called from outside too.
        m_lastCheckTime = Context.time;
        m_listResult.Clear();
        if (Context.logic != null)
            Context.logic.GetTargetList(m_actor, m_listResult);
        else
            Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(m_actor), m_listResult);

        ActorEntity? best = null;
        FP bestDist = FP.MaxValue;
        bool seenVisible = false;
        while (m_listResult.MoveNext())
        {
            ActorEntity actor = m_listResult.Current;
            if (!ActorEntityHelper.CanBeSelectAsTarget(actor))
                continue;
            FP dist = TSVector.DistanceSquare(actor.Position, m_actor.Position);
            // Once someone is in sight, only who is nearer and in sight too can replace him: the others need no look.
            if (seenVisible && dist >= bestDist)
                continue;
            // While nobody is in sight even a farther actor needs the ray, because being visible
            // beats being near.
            bool blocked = AIHelper.IsHidden(m_actor, actor);
            if (blocked && seenVisible)
                continue;
            if (!blocked && !seenVisible)
            {
                seenVisible = true;
                // Forgets the hidden candidate's distance. With a hidden enemy at squared distance
                // 4 and a visible one at 9, the 9 would otherwise lose below.
                bestDist = FP.MaxValue;
            }
            // On a tie the one listed first stays.
            if (dist >= bestDist)
                continue;
            best = actor;
            bestDist = dist;
        }
        return best;
    }

    public void SelectTarget(ActorEntity? target) => m_actor.Target = target;

    private bool IsSearchDue(ActorEntity target)
    {
        // While moving, the actor searches in every frame without regard to the interval.
        if (m_actor.CurrState == ActorStateID.Move)
            return true;
        // In other states a target that is still eligible is kept.
        if (m_actor.CurrState is not (ActorStateID.Idle or ActorStateID.Skill))
            return false;
        FP nextCheckTime = m_lastCheckTime + ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.HeroCheckTargetInterval);
        // The time is tested first, so the ray is cast only after the interval. A target in sight
        // is kept even if another has come nearer.
        return nextCheckTime < Context.time && AIHelper.IsHidden(m_actor, target);
    }
}
