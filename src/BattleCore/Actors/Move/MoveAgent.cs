/*
 * Holds an actor's movement state and makes the steps that do not follow a path. StartMoveDir
 * makes a steered step: it turns the actor, bends the step along walls, lets CheckColliderActor
 * push or turn aside, and tests walls once more before the position is written. StartTranslate
 * makes a forced move and serves PushForward and StartBackOff, which raise m_needCheckStepCollider
 * so that later path steps test walls. Init has to run first, since it sets the actor, transform
 * and manager that the other methods use; Destroy takes the agent off the manager's list.
 */
namespace BattleCore;

/// <summary>
/// Decides where an actor's step ends: along walls, around those who stand in the way, or pushing them. A push moves the
/// other one at once, so results depend on the order in which actors act.
/// </summary>
public sealed partial class MoveAgent
{
    private readonly MoveAgentParam m_param = new();
    private readonly List<TSVector> m_movePath = [];
    /// <summary>
    /// Scratch list of StartTranslate, emptied right after use so that it holds on to no actors.
    /// </summary>
    private readonly List<ActorEntity> m_listTempActor = [];
    private Action? m_pushChanged;
    private EntityTransform m_trans = null!;
    private ActorEntity m_ownActor = null!;
    private ActorConfigData m_config = null!;
    private MoveAgentMgr m_agentMgr = null!;
    private FP m_inFlockSlowTime;
    private TSVector m_targetPos;
    private bool m_needCheckStepCollider;
    /// <summary>
    /// Squared, to be compared with squared distances: 0.01 stands for a distance of 0.1.
    /// </summary>
    private FP m_stopDistanceSqrt = FP.EN2;
    private bool m_noTurn;
    /// <summary>
    /// Scales the distance at which the own side is noticed, not the speed; TryStep sets it for the
    /// step that follows.
    /// </summary>
    private FP m_flockSpeedScale = FP.One;

    /// <summary>
    /// The manager files the agent under this side and looks it up by the same value on removal, so
    /// it must not change between Init and Destroy.
    /// </summary>
    public ActorEntitySide m_battleSide;
    public ActorEntitySideFilter m_enemySide;
    public bool m_canPushOtherEnemy;
    public FP m_pushOtherEnemyScale = FP.One;
    public bool m_canBePushMoved;
    public bool m_canBlockOther;
    public bool m_needFlockWithEnemy;
    public bool m_needFlockWithSelfSide;
    public FP m_flockSlowScale = FP.Half;
    public FP m_flockSlowDurTime = 2 * FP.EN1;
    public FP m_flockDistanceMaxScale = FP.One;
    public uint m_actorID;
    public bool m_inEditorMode;
    public FP m_lastSpeed;

    public MoveAgentParam Param => m_param;
    public BattleContext Context => m_ownActor.Context;
    public FP CheckActorRadius => m_config.RuntimeCapusRadius;

    public void Init(ActorEntity actor, ActorEntitySide battleSide, ActorEntitySideFilter enemySide, Action? moveChanged)
    {
        m_ownActor = actor;
        m_config = actor.ConfigData;
        m_actorID = actor.ActorID;
        m_trans = actor.transform;
        m_battleSide = battleSide;
        m_enemySide = enemySide;
        m_pushChanged = moveChanged;
        m_canBePushMoved = true;
        m_agentMgr = actor.Context.agentMgr;
        // The side has to be set before this call, because the manager picks the list by it.
        m_agentMgr.AddAgent(this);
        m_noTurn = actor is MonsterEntity { Cfg.NoTurn: 1 };
    }

    public void Destroy() => m_agentMgr.RmvAgent(this);

    public bool IsMoveFinished() => m_movePath.Count == 0;

    public void ResetMove()
    {
        m_movePath.Clear();
        m_targetPos = TSVector.zero;
    }

    public void MarkNeedCheckStepCollider() => m_needCheckStepCollider = true;

    /// <summary>One step in a direction; false when there was none to make.</summary>
    public bool StartMoveDir(FP speed, FP deltaTime, FP x, FP z, bool chgFaceForward)
    {
        var moveDir = new TSVector(x, FP.Zero, z);
        // Comes before the tests, so an actor who is blocked still turns.
        if (chgFaceForward)
            FaceMoveDir(moveDir, deltaTime);

        TSVector pos = m_trans.position;
        TSVector step = moveDir * (speed * deltaTime);
        // Steps along z are longer by 1.23: speed 5 over 0.02 gives 0.1 along x and 0.123 along z.
        step.z *= MoveUtil.ActorPosScale;
        FP dist = step.magnitude;
        if (dist <= FP.EN4)
            return false;
        TSVector dir = step / dist;
        if (!CheckColliderWall(pos, ref dir, m_param.checkWallRadius, dist, m_param.colliderMask, out bool colliderWall, out FP wallScale))
            return false;
        if (colliderWall)
        {
            // The step has a new direction, so its length is worked out again from the reduced
            // speed: 5 * 0.7 * 0.02 = 0.07 beside a boulder.
            speed *= wallScale;
            dist = speed * deltaTime;
        }
        // Being held up by others counts as a step: the result is true though the position stays.
        // Whether the direction changed is not asked, because the wall test below runs either way.
        if (!CheckColliderActor(pos, ref dir, dist, FP.One, out _, out _, out FP moveScale))
            return true;
        speed *= moveScale;
        dist *= moveScale;
        m_lastSpeed = speed;
        // The direction may have turned since the first wall test, so the final one is tested,
        // here with the walking radius.
        if (CheckIsColliderWall(pos, dir, m_param.walkRadius, dist, m_param.colliderMask))
            return true;

        TSVector newPos = pos + dir * dist;
        if (m_ownActor.IsExpectMove)
        {
            // Goes out before ExpectMovePos and the position change, so listeners that run at once
            // still find the old values.
            m_ownActor.SendVisualEvent(EntityVisualEvent.AFTER_EXPECT_MOVE_SYNC_POS, null, false, false);
            m_ownActor.ExpectMovePos = newPos;
        }
        m_trans.position = newPos;
        return true;
    }

    /// <summary>True while still turning.</summary>
    public bool AimToTargetDir(TSVector dirVec, FP deltaTime)
    {
        dirVec.y = FP.Zero;
        if (dirVec.sqrMagnitude <= FP.EN4)
            return false;
        dirVec.Normalize();
        TSVector forward = m_trans.forward;
        FP dot = TSVector.Dot(dirVec, forward);
        if (TSVector.IsSameDir(dot))
        {
            m_trans.forward = dirVec;
            return false;
        }
        // The limit grows with the angle left. With the defaults and a delta of 0.02 it is 360 * 3
        // * 0.02 = 21.6 degrees at a right angle and 43.2 when facing away.
        m_trans.forward = TurnTowards(forward, dirVec, m_param.aimTurnSpeed * m_param.turnSpeedMaxAccel / (FP.One + dot / 2) * deltaTime);
        return true;
    }

    /// <summary>A forced move, that only walls and, if wanted, enemies stop.</summary>
    public bool StartTranslate(TSVector dir, FP dist, bool needColliderWithEnemey, bool colliderWallReflect)
    {
        // The direction is not normalized here, so the distance covered is dist only for a level
        // direction of unit length.
        dir.y = FP.Zero;
        TSVector pos = GetMoveCheckPos(m_trans.position);
        if (needColliderWithEnemey)
        {
            Context.actorMgr.Physics.RaycastActor(pos, dir, dist, m_listTempActor, m_enemySide);
            bool anyone = m_listTempActor.Count > 0;
            m_listTempActor.Clear();
            // One enemy on the way cancels the whole move; it is not shortened to end before him.
            if (anyone)
                return false;
        }
        if (CheckIsColliderWall(pos, dir, m_param.checkWallRadius, dist, m_param.colliderMask, out PhyHitInfo hit))
        {
            if (!colliderWallReflect)
                return false;
            // The reflected move has its full length and begins at the start position, not at the
            // wall.
            dir = TSVector.Reflect(dir, hit.normal).normalized;
            m_ownActor.Forward = dir;
        }
        TSVector newPos = pos + dir * dist;
        // The casts ran at check height; the actor is put back on the ground.
        newPos.y = MoveUtil.GroundHeight;
        m_trans.position = newPos;
        return true;
    }

    /// <summary>
    /// Called by the agent that pushes, on the one being pushed. If a wall stops the move, nothing
    /// changes and the callback stays silent.
    /// </summary>
    public void PushForward(TSVector dir, FP dist)
    {
        if (!StartTranslate(dir, dist, false, false))
            return;
        m_needCheckStepCollider = true;
        m_pushChanged?.Invoke();
    }

    /// <summary>
    /// Like PushForward, but it tells the caller whether the actor moved and does not invoke the
    /// push callback.
    /// </summary>
    public bool StartBackOff(TSVector dir, FP dist)
    {
        if (!StartTranslate(dir, dist, false, false))
            return false;
        m_needCheckStepCollider = true;
        return true;
    }

    private static TSVector TurnTowards(in TSVector from, in TSVector to, FP maxDegree)
    {
        TSVector forward = TSVector.RotateTowards(from, to, maxDegree);
        forward.y = FP.Zero;
        return forward;
    }

    private void FaceMoveDir(in TSVector moveDir, FP deltaTime)
    {
        TSVector face = moveDir;
        if (m_param.turnSmoothly)
        {
            TSVector forward = m_trans.forward;
            // A direction shorter than unit length lowers this dot, so a half-tilted input of 0.5
            // takes the gradual turn even when already faced.
            FP dot = TSVector.Dot(moveDir, forward);
            if (dot < MoveUtil.MaxEqualDot)
                face = TurnTowards(forward, moveDir, m_param.turnSpeed * m_param.turnSpeedMaxAccel / (FP.One + dot / 2) * deltaTime);
        }
        m_trans.rotation = TSQuaternion.LookRotation(face);
    }
}
