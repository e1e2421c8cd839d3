namespace BattleCore;

/// <summary>Moves an actor in a held direction or to a point, as his state, his buffs and the level allow.</summary>
public class ActorMoveCmpt : ActorEntityCmpt
{
    private readonly MoveAgent m_agent = new();
    private bool m_haveDirMove;
    private TSVector m_moveDir;
    private bool m_haveTargetPos;
    private bool m_canMove = true;
    private bool m_canPushOtherEnemy;
    private bool m_canBlockOther;
    private bool m_needFlockWithSelfSide;

    public MoveAgent Agent => m_agent;

    public bool CanPushOtherEnemy
    {
        set => m_agent.m_canPushOtherEnemy = m_canPushOtherEnemy = value;
    }

    public bool CanBlockOther
    {
        set => m_agent.m_canBlockOther = m_canBlockOther = value;
    }

    public bool NeedFlockWithSelfSide
    {
        set => m_agent.m_needFlockWithSelfSide = m_needFlockWithSelfSide = value;
    }

    public override void Awake()
    {
        AddEventListener<TSVector, FP>(ActorEntityEventType.CtrlMoveToPos, OnStartMoveToPos);
        AddEventListener<bool, TSVector2>(ActorEntityEventType.ActorCtrlMoveDir, OnCtrlMoveDir);
        AddEventListener(ActorEntityEventType.ActorMoveSpeedChanged, SetAnimSpeedScale);
        AddEventListener(ActorEntityEventType.ActorCanMoveChanged, OnCanBePushMoveChanged);
        AddEventListener(ActorEntityEventType.MoveColliderMaskChanged, OnMoveColliderChanged);
        AddEventListener(ActorEntityEventType.ActorColliderEnableChange, OnColliderEnableChanged);
        AddEventListener<ActorStateID, ActorStateID>(ActorEntityEventType.ActorStateChanged, OnActorStateChange);
        m_agent.Init(m_actor, m_actor.ActorEntitySide, ActorEntityHelper.GetEnemySide(m_actor), null);
        m_agent.m_inEditorMode = Context.IsSkillEditor;
        if (m_actor.IsExpectMove)
            m_actor.ExpectMovePos = m_actor.Position;
    }

    public override void Start() => InitMoveParam();

    public override void OnVisualReady() => SetAnimSpeedScale();

    public override void OnDestroy() => m_agent.Destroy();

    public void InitMoveParam()
    {
        MoveAgentParam param = m_agent.Param;
        ActorConfigData config = m_actor.ConfigData;
        param.walkRadius = config.m_walkRadius;
        param.checkWallRadius = config.m_walkRadius + ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.CheckWallDist);
        if (config.m_moveRotSpeed > FP.Zero)
            param.turnSpeed = config.m_moveRotSpeed;
        if (config.m_aimRotSpeed > FP.Zero)
            param.aimTurnSpeed = config.m_aimRotSpeed;
        param.colliderMask = m_actor.MoveColliderMask;
    }

    public override void FixedUpdate(FP deltaTime)
    {
        if (!m_canMove)
        {
            // Who is held by his feet still has his hands.
            if (!m_haveTargetPos)
                StopMove();
            return;
        }
        if (m_haveDirMove)
            UpdateDirMove();
        else if (m_haveTargetPos)
            UpdateMoveStep(deltaTime);
        else
            StopMove();
    }

    public bool StartMoveToPos(TSVector targetPos, FP stopDist)
    {
        if (!ActorEntityHelper.TryMoveState(m_actor))
            return false;
        if (m_agent.StartMoveToPoint(targetPos, stopDist))
            ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Arrived, null);
        else
            m_haveTargetPos = true;
        return true;
    }

    public void StopMove()
    {
        if (m_actor.CurrState == ActorStateID.Move)
            ActorEntityEventHelper.SendStateEvent(m_actor, ActorStateEvent.Actor_Arrived, null);
    }

    /// <summary>True while still turning.</summary>
    public bool AimToTargetDir(TSVector target, FP deltaTime) => m_agent.AimToTargetDir(target - m_actor.Position, deltaTime);

    public void SetForwardToTarget(TSVector target)
    {
        TSVector dir = target - m_actor.Position;
        dir.y = FP.Zero;
        if (dir.sqrMagnitude > FP.EN4)
            m_actor.Forward = TSVecterNormalizeUtil.TSVectorNormalized(dir);
    }

    public bool StartTranslateDir(TSVector dir, FP dist, bool colliderWithEnemy, bool colliderWallReflect) =>
        m_agent.StartTranslate(dir, dist, colliderWithEnemy, colliderWallReflect);

    public bool OnBackOff(TSVector dir, FP dist) => m_agent.StartBackOff(dir, dist);

    public void MoveToGround()
    {
        TSVector pos = m_actor.Position;
        pos.y = MoveUtil.GroundHeight;
        m_actor.Position = pos;
    }

    /// <summary>Who has no collider neither blocks nor pushes nor keeps his distance.</summary>
    public void RefreshCollider()
    {
        bool enable = m_actor.ColliderEnable;
        m_agent.m_needFlockWithSelfSide = enable && m_needFlockWithSelfSide;
        m_agent.m_canBlockOther = enable && m_canBlockOther;
        m_agent.m_canPushOtherEnemy = enable && m_canPushOtherEnemy;
    }

    public void SetAnimSpeedScale() =>
        m_actor.VisualRuntime.WalkAnimScale = (float)(m_actor.ActorData.AttrData.MoveSpeed / m_actor.ConfigData.m_baseMoveSpeed);

    private void OnStartMoveToPos(TSVector targetPos, FP stopDist) => StartMoveToPos(targetPos, stopDist);

    private void OnCtrlMoveDir(bool move, TSVector2 dir)
    {
        m_haveDirMove = move;
        if (move)
            m_moveDir = new TSVector(dir.x, FP.Zero, dir.y);
    }

    private void OnCanBePushMoveChanged()
    {
        if (m_actor.BuffMgr == null)
            return;
        m_agent.m_canBePushMoved = m_actor.BuffMgr.CanBePushMoved();
        m_canMove = m_actor.BuffMgr.CanMove();
    }

    /// <summary>Whom water or boxes no longer carry is put beside them: from within nobody could take a step.</summary>
    private void OnMoveColliderChanged()
    {
        int before = m_agent.Param.colliderMask;
        m_agent.Param.colliderMask = m_actor.MoveColliderMask;
        bool isLetDown = before != 0 && (m_actor.MoveColliderMask & ~before) != 0 && !m_actor.CanIgnoreBox() && !m_actor.CanIgnoreWater();
        if (isLetDown && Context.logic?.GetLogicInfo() is { } map)
            m_actor.Position = map.StepOut(m_actor.Position, m_actor.ConfigData.m_walkRadius);
    }

    private void OnColliderEnableChanged() => RefreshCollider();

    /// <summary>Whatever ends a move ends its order too.</summary>
    private void OnActorStateChange(ActorStateID old, ActorStateID newVal)
    {
        if (newVal != ActorStateID.Die && old != ActorStateID.Move)
            return;
        m_haveTargetPos = false;
        m_haveDirMove = false;
        if (newVal == ActorStateID.Die)
            m_canMove = true;
        m_agent.ResetMove();
    }

    private void UpdateDirMove()
    {
        FP speed = m_actor.HaveTriggleGate ? FP.Zero : m_actor.ActorData.AttrData.MoveSpeed;
        BattleLevelLogic? logic = Context.logic;
        if (logic?.PlayerOnlyMoveLeftRight() == true)
        {
            if (!m_actor.SM.CheckStateCanChg(ActorStateEvent.Actor_Move))
                return;
            m_agent.StartMoveDir(speed, Context.deltaTime, m_moveDir.x, FP.Zero, false);
            m_actor.transform.rotation = TSQuaternion.LookRotation(TSVector.forward);
        }
        else if (logic?.OnlyTurnNoMove() == true)
        {
            if (m_actor.SM.CheckStateCanChg(ActorStateEvent.Actor_Move))
                m_actor.transform.rotation = TSQuaternion.LookRotation(m_moveDir);
        }
        else if (ActorEntityHelper.TryMoveState(m_actor))
        {
            m_agent.StartMoveDir(speed, Context.deltaTime, m_moveDir.x, m_moveDir.z, true);
        }
    }

    private void UpdateMoveStep(FP deltaTime)
    {
        if (!m_agent.IsMoveFinished())
            m_agent.MoveByPathList(m_actor.ActorData.AttrData.MoveSpeed, deltaTime);
        if (!m_agent.IsMoveFinished())
            return;
        m_haveTargetPos = false;
        m_agent.ResetMove();
        StopMove();
    }
}
