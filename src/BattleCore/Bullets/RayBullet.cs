namespace BattleCore;

public struct CreateRayBulletParam
{
    public SkillElemBullet elemData;
    public TSVector initPos;
    public TSVector initForward;
    public bool hasDestPos;
    public TSVector destPos;
    public ActorEntity? target;

    public static CreateRayBulletParam CreateParam(in CreatFlyBulletParam flyParam) =>
        new()
        {
            elemData = flyParam.elemData,
            initPos = flyParam.initPos,
            initForward = flyParam.initForward,
            hasDestPos = flyParam.hasDestPos,
            destPos = flyParam.destPos,
            target = flyParam.target,
        };
}

/// <summary>A beam that grows until it meets a wall. It hurts through the area between its two ends.</summary>
public class RayBullet : Bullet
{
    private const int MaxSwing = 100;

    private readonly SkillBulletTestParam m_bulletTestParam = new();
    private readonly ShootPointDamageFunc m_shootPointFunc = new();
    private SkillElemBullet m_elemData = null!;
    public SkillBulletData m_bulletData = null!;
    private bool m_reachDest;
    private TSVector m_lastCheckPos;
    private TSVector m_currFlyVel;
    private bool m_isFlying;
    private FP m_startFlyTime;
    private bool m_hasShootPointFunc;

    public override string name => "RayBullet";

    public override int GetTypeId() => (int)EntityTypeDefine.EntityRayBullet;

    public override void SelfDestroy() => FMemPool<RayBullet>.Instance.Free(this);

    public bool Create(CreateBulletBaseParam baseParam, in CreateRayBulletParam p)
    {
        m_elemData = p.elemData;
        m_bulletData = m_elemData.m_bulletData;
        baseParam.sceneColliderLayerMask = ActorEntityLayer.GetBulletSceneColliderLayer(
            baseParam.side,
            m_elemData.m_layerMask,
            out baseParam.sceenColliderExceptTag,
            m_bulletData.m_obstacle
        );
        baseParam.shootId = m_elemData.m_impactData.m_shootId;
        if (!BaseCreate(baseParam))
            return false;

        m_reachDest = false;
        m_lastCheckPos = p.initPos;
        m_lockTarget = m_bulletData.m_lockTarget ? p.target : null;
        transform.position = p.initPos;
        transform.SourcePosition = p.initPos;
        transform.SetScale(m_bulletData.m_bulletEffect.m_scale);
        m_currFlyVel = TSVecterNormalizeUtil.TSVectorNormalized(p.initForward) * m_bulletData.m_initMoveSpeed;

        // An own copy, because the beam stretches its box.
        m_bulletTestParam.Clone(m_elemData.m_bulletTestParam);
        var test = m_bulletTestParam.m_shootTestParam;
        if (test.m_type == SkillShootTestType.SHOOTTEST_DYNAMIC_RAY)
            test.m_rect.m_width = test.m_dynamicRay.m_width;
        m_hasShootPointFunc = m_bulletTestParam.m_hasShootPoint;
        if (m_hasShootPointFunc)
            m_shootPointFunc.Init(
                Context,
                m_skillId,
                m_damageAttr,
                m_repeatMgr!,
                m_elemData.m_impactData,
                test,
                m_bulletTestParam.m_shootFireCount,
                null,
                FP.One,
                FP.One
            );

        m_isFlying = m_bulletData.m_delayMove <= FP.EN2;
        m_startFlyTime = Context.time + m_bulletData.m_delayMove;
        CreateVisual();
        return true;
    }

    public override bool Update(FP nowTime, FP deltaTime)
    {
        if (m_waitFree)
            return false;
        if (!m_isFlying)
        {
            if (nowTime < m_startFlyTime)
                return true;
            m_isFlying = true;
        }
        else if (m_startFlyTime + BattleCoreConfig.MaxBulletLife < nowTime)
        {
            BLogger.EditorWarning("bullet is fly too long, SKillID[{0}]", m_skillId);
            return false;
        }

        var head = transform.position;
        if (m_caster != null)
            MoveSource(m_caster, ref head);
        if (!m_reachDest)
            Extend(deltaTime, ref head);
        SetPosition(head);
        if (m_hasShootPointFunc && !m_shootPointFunc.TryFire(nowTime, m_shootId, m_battleSide))
            DestroyFunc();
        return true;
    }

    public override void OnDestroy()
    {
        if (m_hasShootPointFunc)
            DestroyFunc();
    }

    public override void OnDrawGizmos()
    {
        if (m_hasShootPointFunc)
            m_shootPointFunc.OnDrawGizmos();
    }

    private void MoveSource(ActorEntity caster, ref TSVector head)
    {
        switch (m_bulletData.m_rayBulletSourcePosMoveType)
        {
            case RayBulletSourcePosMoveType.MoveTypeFollowActor:
                transform.SourcePosition = caster.Position;
                RefreshShootPointParam();
                break;
            case RayBulletSourcePosMoveType.MoveTypeFollowActorRotate when m_reachDest:
                var facing = caster.Forward;
                if (Raycast(m_lastCheckPos, facing, out var hit, MaxSwing, m_sceneLayerMask, m_sceneExceptTag))
                    head = m_lastCheckPos + facing * TSMath.Max(FP.Zero, hit.distance - FP.EN2);
                break;
        }
    }

    private void Extend(FP deltaTime, ref TSVector head)
    {
        head += m_currFlyVel * deltaTime;
        FP dist = TSVector.Distance(head, m_lastCheckPos);
        if (!Raycast(m_lastCheckPos, m_currFlyVel, out var hit, dist, m_sceneLayerMask, m_sceneExceptTag))
            return;
        head = m_lastCheckPos + TSVecterNormalizeUtil.TSVectorNormalized(m_currFlyVel) * TSMath.Max(FP.Zero, hit.distance - FP.EN2);
        m_reachDest = true;
        m_repeatMgr!.TriggerHitSceneEvent(m_skillId, m_shootId, m_currFlyVel, hit);
    }

    private void SetPosition(TSVector pos)
    {
        transform.position = pos;
        RefreshShootPointParam();
    }

    private void RefreshShootPointParam()
    {
        if (!m_hasShootPointFunc)
            return;
        var beam = transform.position - transform.SourcePosition;
        m_shootPointFunc.SetPosition((transform.position + transform.SourcePosition) / 2);
        m_shootPointFunc.SetForward(beam);
        m_bulletTestParam.m_shootTestParam.m_rect.m_length = beam.magnitude;
    }

    private void DestroyFunc()
    {
        m_shootPointFunc.Destroy();
        m_hasShootPointFunc = false;
    }
}
