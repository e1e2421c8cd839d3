/*
 * Provides the tasks of pets and of the shadow player. The attacking tasks ask FindPrey at each
 * update whether to fight, wait or end, and then strike through TryAttack. The following tasks
 * send one order on entry, to a place near the master, and end when the pet is idle. The shadow's
 * task only passes its delay on to the entity's ActionCtrlCmpt.
 */
namespace BattleCore;

/// <summary>What only pets do, and only with a master.</summary>
public abstract class AIPetBaseTask : AIBaseTask
{
    /// <summary>
    /// Null when the actor is not a PetEntity; the tasks then do nothing on their own account.
    /// </summary>
    protected PetEntity? Pet => m_owner == null ? null : m_owner as PetEntity;

    /// <summary>The target while the pet may fight. Without target or master the task is over; with a dead master the pet waits.</summary>
    protected ActorEntity? FindPrey(out ActorEntity? master)
    {
        master = null;
        ActorEntity? target = LiveTarget;
        if (target == null)
        {
            Exit();
            return null;
        }
        if (Pet is not { } pet)
            return null;
        master = pet.GetOwnerEntity();
        if (master == null)
        {
            Exit();
            return null;
        }
        // Null without Exit: the task goes on running and asks again at the next update.
        return master.IsDied ? null : target;
    }

    protected bool TryAttack(ActorEntity target)
    {
        // False means not ready yet, so a caller may try again.
        if (m_owner.CurrState != ActorStateID.Idle || m_owner.SkillCaster is not { } caster)
            return false;
        uint skillId = m_owner.GetSkillByIdx(0);
        if (skillId != 0)
            caster.PlaySkill(skillId, target);
        // True even when there is no first skill, so that AIPetAttackTaskNew does not wait for a
        // cast that cannot come.
        return true;
    }
}

/// <summary>Attacks as long as the master is near.</summary>
public sealed class AIPetAttackTask : AIPetBaseTask
{
    private FP m_maxDistance;

    /// <summary>
    /// Squared for DistanceSquare: a range of 5 is kept as 25.
    /// </summary>
    public override void OnInit() => m_maxDistance = Param(0) * Param(0);

    public override void OnEnter() { }

    public override void OnUpdate()
    {
        if (FindPrey(out ActorEntity? master) is not { } target)
            return;
        // The master is set whenever FindPrey returns a target.
        if (TSVector.DistanceSquare(master!.Position, m_owner.Position) > m_maxDistance)
            Exit();
        else
            TryAttack(target);
    }
}

/// <summary>One attack.</summary>
public sealed class AIPetAttackTaskNew : AIPetBaseTask
{
    public override void OnEnter() { }

    public override void OnUpdate()
    {
        // Tries at each update until the pet is idle and TryAttack returns true.
        if (FindPrey(out _) is { } target && TryAttack(target))
            Exit();
    }
}

/// <summary>To a random place around the master.</summary>
public class AIPetFollowTask : AIPetBaseTask
{
    private FP m_minVal;
    private FP m_maxVal;
    private TSVector m_tmpPos;

    public override void OnInit()
    {
        m_minVal = Param(0);
        m_maxVal = Param(1);
    }

    public override void OnEnter()
    {
        if (Pet is not { } pet)
            return;
        ActorEntity? master = pet.GetOwnerEntity();
        // The order matters for the replay: random numbers are drawn only when there is a master
        // and the pet does not stay to fight. The -1 skips the ray and the false the validity
        // check, so the first try succeeds.
        if (
            master == null
            || StaysToFight(master)
            || !AIHelper.GetRandomValidPos(Context, m_minVal, m_maxVal, master.Position, out m_tmpPos, -FP.One, false, 4)
        )
            Exit();
        else
            ActorEntityEventHelper.SendCtrlMoveToPos(m_owner, m_tmpPos, FP.Zero);
    }

    public override void OnUpdate()
    {
        if (m_owner.CurrState == ActorStateID.Idle)
            Exit();
    }

    /// <summary>
    /// Asked on entry only; true ends the following before an order is sent.
    /// </summary>
    protected virtual bool StaysToFight(ActorEntity master) => false;
}

public sealed class AIPetFollowTaskNew : AIPetFollowTask
{
    private FP m_distance;

    public override void OnInit()
    {
        base.OnInit();
        // Squared like the distance it is compared with: 4 is kept as 16.
        m_distance = Param(2) * Param(2);
    }

    /// <summary>
    /// Stays only with a target, and with the master no farther away than the limit.
    /// </summary>
    protected override bool StaysToFight(ActorEntity master) =>
        LiveTarget != null && TSVector.DistanceSquare(master.Position, m_owner.Position) <= m_distance;
}

/// <summary>Repeats what the owner did a moment ago.</summary>
public sealed class AIShadowPlayerTask : AIBaseTask
{
    private ShadowPlayerEntity? m_shadowPlayer;
    /// <summary>
    /// Used when parameter 0 is missing or zero.
    /// </summary>
    private FP m_gapTime = FP.EN1;

    public override void OnInit()
    {
        if (Param(0) != FP.Zero)
            m_gapTime = Param(0);
        // Null for any other kind of actor, and OnUpdate then does nothing.
        m_shadowPlayer = m_owner as ShadowPlayerEntity;
    }

    public override void OnEnter() { }

    public override void OnUpdate()
    {
        if (m_shadowPlayer != null)
            m_shadowPlayer.ActionCtrlCmpt?.CheckAction(m_gapTime);
    }
}
