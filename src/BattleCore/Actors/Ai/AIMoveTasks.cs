/*
 * Provides the behaviour tasks that move an actor. Those built on AIMoveOrderTask look for one
 * place on entry, send one order and then wait until the actor leaves the Move state; they differ
 * only in FindMovePos. Following renews its order while it runs, and repeating steps sends a
 * direction at each update instead of a place. Orders go out through ActorEntityEventHelper, and
 * the tasks learn of the arrival only from CurrState.
 */
namespace BattleCore;

/// <summary>Gives one order to move and is over when the actor stands again.</summary>
public abstract class AIMoveOrderTask : AIBaseTask
{
    protected static readonly FP FarAway = 30;

    /// <summary>
    /// Filled by FindMovePos and valid only when that returned true.
    /// </summary>
    protected TSVector m_tmpPos;

    public sealed override void OnEnter()
    {
        // Without a place no order is sent, and OnUpdate ends the task once the actor is not
        // moving.
        if (FindMovePos())
            ActorEntityEventHelper.SendCtrlMoveToPos(m_owner, m_tmpPos, FP.Zero);
    }

    public override void OnUpdate()
    {
        if (m_owner.CurrState != ActorStateID.Move)
            Exit();
    }

    protected abstract bool FindMovePos();

    /// <summary>
    /// Stays half a unit off a wall. GetMovePosByDir returns true in both its cases, so an order
    /// always follows.
    /// </summary>
    protected bool FindPosByDir(ref TSVector dir, FP distance, bool rebound) =>
        AIHelper.GetMovePosByDir(Context, m_owner.Position, ref dir, out m_tmpPos, distance, FP.Half, rebound);
}

/// <summary>To a random place around.</summary>
public sealed class AIMoveTask : AIMoveOrderTask
{
    private FP m_minVal;
    private FP m_maxVal;
    private FP m_minMoveDistance;
    private int m_maxRetryCnt;

    public override void OnInit()
    {
        m_minVal = Param(0);
        m_maxVal = Param(1);
        m_minMoveDistance = Param(2);
        // Equal bounds allow a single try; otherwise GetRandomValidPos limits the number to 1..4.
        m_maxRetryCnt = m_minVal == m_maxVal ? 1 : (int)Param(3);
    }

    /// <summary>
    /// The false leaves out the validity check, so the ray alone decides.
    /// </summary>
    protected override bool FindMovePos() =>
        AIHelper.GetRandomValidPos(Context, m_minVal, m_maxVal, m_owner.Position, out m_tmpPos, m_minMoveDistance, false, m_maxRetryCnt);
}

/// <summary>In a random direction, to the next wall.</summary>
public sealed class AIMoveByDirTask : AIMoveOrderTask
{
    private FP m_minDegree;
    private FP m_maxDegree;

    public override void OnInit()
    {
        m_minDegree = Param(0);
        // Keeps the upper bound from lying below the lower one.
        m_maxDegree = TSMath.Max(Param(0), Param(1));
    }

    protected override bool FindMovePos()
    {
        TSVector dir = AIHelper.DirOf(Context.random.Next(m_minDegree, m_maxDegree));
        return FindPosByDir(ref dir, FarAway, false);
    }
}

public sealed class AIMoveFixDirDistanceTask : AIMoveOrderTask
{
    private FP m_degree;
    private FP m_distance;

    public override void OnInit()
    {
        m_degree = Param(0);
        m_distance = Param(1);
    }

    protected override bool FindMovePos()
    {
        // Draws nothing: each entry takes the same heading, from wherever the actor then stands.
        TSVector dir = AIHelper.DirOf(m_degree);
        return FindPosByDir(ref dir, m_distance, false);
    }
}

/// <summary>From wall to wall.</summary>
public sealed class AIMoveReboundDirTask : AIMoveOrderTask
{
    /// <summary>
    /// Lives on between entries: GetMovePosByDir reflects it at each wall, and the next entry sets
    /// out along the result.
    /// </summary>
    private TSVector m_moveDir;

    public override void OnInit() => m_moveDir = AIHelper.DirOf(Param(0));

    protected override bool FindMovePos() => FindPosByDir(ref m_moveDir, FarAway, true);
}

/// <summary>
/// After the target, which is looked for again every second. Nobody stops behind a boulder, from where he could not strike.
/// </summary>
public sealed class AIMoveFollowTask : AIBaseTask
{
    private FP m_distance;
    private FP m_moveToNextAITime;
    /// <summary>
    /// Zero until the first order has been sent, which OnUpdate takes as nothing to renew.
    /// </summary>
    private FP m_nextSyncTime;
    private FP m_startAITime;

    public override void OnInit()
    {
        m_distance = Param(0);
        m_moveToNextAITime = Param(1);
    }

    public override void OnEnter()
    {
        Follow();
        m_startAITime = Context.time;
    }

    public override void OnUpdate()
    {
        // The ends are tested before the renewal, so no new order goes out in the update that
        // finishes the task.
        if (m_owner == null || m_owner.CurrState != ActorStateID.Move || IsTimeOver() || IsPreyDead())
            Exit();
        else if (m_nextSyncTime > FP.Zero && Context.time >= m_nextSyncTime)
            Follow();
    }

    /// <summary>
    /// A limit of 0 means none. With a limit of 3, a task entered at time 10 ends at 13.
    /// </summary>
    private bool IsTimeOver() => m_moveToNextAITime > FP.Zero && Context.time - m_startAITime >= m_moveToNextAITime;

    /// <summary>
    /// Only monsters give up on a dead target; other actors go on following.
    /// </summary>
    private bool IsPreyDead() => m_owner.ActorType == ActorEntityType.eMonster && LiveTarget is { IsDied: true };

    private void Follow()
    {
        if (LiveTarget is not { } target)
            return;
        // Hidden behind a box, the target is approached to distance 0 instead of m_distance, so
        // the actor comes round the box.
        ActorEntityEventHelper.SendCtrlMoveToPos(m_owner, target.Position, AIHelper.IsHidden(m_owner, target) ? FP.Zero : m_distance);
        m_nextSyncTime = Context.time + FP.One;
    }
}

/// <summary>For a while every step that the target took a moment ago.</summary>
public sealed class AIRepeatStepsTask : AIBaseTask
{
    /// <summary>
    /// One position of the target per update, oldest first.
    /// </summary>
    private readonly Queue<TSVector> m_places = new();
    private FP m_gapTime;
    private FP m_durTime;
    private FP m_startTime;

    public override void OnInit()
    {
        m_gapTime = Param(0);
        m_durTime = Param(1);
    }

    public override void OnEnter()
    {
        // Places from an earlier run would otherwise be replayed first.
        m_places.Clear();
        m_startTime = Context.time;
    }

    public override void OnUpdate()
    {
        FP time = Context.time - m_startTime;
        if (LiveTarget is not { } target || time >= m_durTime)
        {
            Exit();
            return;
        }
        m_places.Enqueue(target.Position);
        // whoever was held in the meantime has seen nothing
        if (time < m_gapTime || m_places.Count < 2)
            return;
        TSVector place = m_places.Dequeue();
        // Peek leaves the place in the queue, as the start of the next step.
        TSVector step = m_places.Peek() - place;
        // Tiny shifts count as standing still, which also keeps a zero vector from being
        // normalised.
        bool walks = step.sqrMagnitude > FP.EN4;
        ActorEntityEventHelper.SendCtrlMove(m_owner, walks, walks ? new TSVector2(step.x, step.z).normalized : TSVector2.zero);
    }

    /// <summary>
    /// Stops the actor, which would otherwise keep the last direction sent.
    /// </summary>
    public override void OnExit() => ActorEntityEventHelper.SendCtrlMove(m_owner, false, TSVector2.zero);
}
