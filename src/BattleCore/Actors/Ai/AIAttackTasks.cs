/*
 * Provides the behaviour tasks that cast skills or choose a target. A skill task tries one cast on
 * entry and then only watches the actor's state, ending at the first update that finds it outside
 * Skill. The idle attackers instead stay running and try again at each update, while target
 * selection is finished within its own entry. They all act through m_owner, whose Target is
 * written by the selection and read by the attacks.
 */
namespace BattleCore;

/// <summary>Casts one skill and is over when the cast is, or when there was none.</summary>
public abstract class AISkillTask : AIBaseTask
{
    /// <summary>From 1; 0 is no skill.</summary>
    protected uint m_skillIdx;

    public override void OnInit() => m_skillIdx = (uint)Param(0);

    public sealed override void OnEnter()
    {
        // The configured number counts from 1 and GetSkillByIdx from 0, so 1 asks for index 0.
        // Zero is tested first because 0 - 1 would wrap to 4294967295 in uint.
        uint skillId = m_skillIdx == 0 ? 0 : m_owner.GetSkillByIdx(m_skillIdx - 1);
        if (skillId != 0 && m_owner.SkillCaster is { } caster)
            Cast(caster, skillId);
    }

    public override void OnUpdate()
    {
        // Only the state counts, not which skill caused it. An entry that cast nothing therefore
        // also ends here, unless the actor is in Skill for another reason.
        if (m_owner.CurrState != ActorStateID.Skill)
            Exit();
    }

    protected abstract void Cast(SkillCaster caster, uint skillId);
}

public sealed class AIAttackTask : AISkillTask
{
    protected override void Cast(SkillCaster caster, uint skillId) => caster.PlaySkill(skillId, m_owner.Target);
}

/// <summary>At a random place around.</summary>
public sealed class AIAttackSelectPosTask : AISkillTask
{
    private FP m_minVal;
    private FP m_maxVal;
    private FP m_minMoveDistance;
    private int m_maxRetryCnt;
    private TSVector m_tmpPos;

    public override void OnInit()
    {
        base.OnInit();
        m_minVal = Param(1);
        m_maxVal = Param(2);
        m_minMoveDistance = Param(3);
        // Equal bounds allow one try whatever parameter 4 says; otherwise GetRandomValidPos clamps
        // the number to 1..4.
        m_maxRetryCnt = m_minVal == m_maxVal ? 1 : (int)Param(4);
    }

    protected override void Cast(SkillCaster caster, uint skillId)
    {
        // When no place is found nothing is cast, and OnUpdate ends the task.
        if (AIHelper.GetRandomValidPos(Context, m_minVal, m_maxVal, m_owner.Position, out m_tmpPos, m_minMoveDistance, true, m_maxRetryCnt))
            caster.PlaySkillToDestPosition(skillId, m_tmpPos);
    }
}

/// <summary>In a random direction that is free.</summary>
public sealed class AIAttackAttackLockDir : AISkillTask
{
    private FP m_minDegree;
    private FP m_maxDegree;
    private FP m_minMoveDistance;
    private int m_maxRetryCnt;
    private TSVector m_tmpVec;

    public override void OnInit()
    {
        base.OnInit();
        m_minDegree = Param(1);
        // Keeps the range from running backwards: 90 with a missing upper bound, read as 0,
        // becomes 90..90.
        m_maxDegree = TSMath.Max(Param(1), Param(2));
        m_minMoveDistance = Param(3);
        m_maxRetryCnt = Param(1) == Param(2) ? 1 : (int)Param(4);
    }

    protected override void Cast(SkillCaster caster, uint skillId)
    {
        if (!AIHelper.GetRandomForward(Context, m_minDegree, m_maxDegree, m_owner.Position, out m_tmpVec, m_minMoveDistance, m_maxRetryCnt))
            return;
        // The cast below gets no target, so the drawn direction has to be set before it.
        m_owner.Forward = m_tmpVec;
        caster.PlaySkill(skillId);
    }
}

/// <summary>The nearest enemy; over at once.</summary>
public sealed class AISelectTargetTask : AIBaseTask
{
    private readonly FMultiList<ActorEntity> m_listResult = new();

    public override void OnEnter()
    {
        ActorEntity? nearest = null;
        FP best = FP.MaxValue;
        Context.actorMgr.GetAllActorsBySide(ActorEntityHelper.GetEnemySide(m_owner), m_listResult);
        while (m_listResult.MoveNext())
        {
            ActorEntity actor = m_listResult.Current;
            if (!ActorEntityHelper.CanBeSelectAsTarget(actor))
                continue;
            FP dist = TSVector.DistanceSquare(actor.Position, m_owner.Position);
            // Squared distances sort like real ones and need no root. On a tie the actor listed
            // first stays.
            if (nearest != null && dist >= best)
                continue;
            nearest = actor;
            best = dist;
        }
        // Without a candidate the old target is kept.
        if (nearest != null)
            m_owner.Target = nearest;
        Exit();
    }
}

/// <summary>Attacks with the first skill whenever the actor is idle; never over.</summary>
public abstract class AIAttackWhenIdleTask : AIBaseTask
{
    /// <summary>
    /// The inherited entry would end the task at once, and OnUpdate would not be reached.
    /// </summary>
    public override void OnEnter() { }

    protected void AttackWhenIdle(ActorEntity? target)
    {
        if (m_owner.CurrState != ActorStateID.Idle)
            return;
        uint skillId = m_owner.GetSkillByIdx(0);
        if (skillId != 0 && m_owner.SkillCaster is { } caster && !caster.IsBusySkill())
            caster.PlaySkill(skillId, target);
    }
}

public sealed class AIPlayerAttackTask : AIAttackWhenIdleTask
{
    public override void OnUpdate()
    {
        if (LiveTarget is { } target)
            AttackWhenIdle(target);
    }
}

public sealed class PlayerNoTargetAttackTask : AIAttackWhenIdleTask
{
    public override void OnUpdate() => AttackWhenIdle(null);
}
