namespace BattleCore;

/// <summary>
/// A projectile: it flies straight, in an arc, at random or after its target, and strikes, pierces or bounces.
/// </summary>
public partial class FlyBullet : Bullet
{
    private readonly ShootPointDamageFunc m_shootPointFunc = new();
    private readonly List<ActorEntity> m_reflectedList = [];
    private readonly HitInfo m_hitInfo = new();
    private readonly DamageInfo m_damageInfo = new() { sourceType = DamageSourceType.SourceBullet };
    private readonly DamageInfo m_noDamage = new();
    private readonly SkillTriggleShootData m_shootData = new();
    private SkillElemBullet m_elemData = null!;
    public SkillBulletData m_bulletData = null!;
    private int m_hitSceneCount;
    private FP m_shootRange;
    private ActorEntity? m_firstIgnorActor;
    private bool m_maskActor;
    private ActorEntity? m_lastHitActor;
    private FP m_lastHitActorTime;
    private FP m_minHitInterval;
    private bool m_reachDest;
    private FP m_waitFreeTime;
    private TSVector m_lastCheckPos;
    private TSVector m_debugStartPos;
    private TSVector m_currFlyVel;
    private bool m_hasGravity;
    private FP m_graivty;
    private FP m_flyDistance;
    private FP m_damageRatio;
    private FP m_fiveEleDamageRatio;
    private int m_reflectActorCount;
    private bool m_needFlyBack;
    private bool m_isFlyBacking;
    private bool m_isFlyDirChanged;
    private bool m_isFlying;
    private FP m_startFlyTime;
    private ActorEntity? m_nextReflectHitActor;
    private bool m_needCheckSceneBeforeActor;
    private bool m_hasShootPointFunc;

    /// <summary>Seconds until it starts to fly.</summary>
    public FP Delay => m_isFlying ? FP.Zero : TSMath.Max(FP.Zero, m_startFlyTime - Context.time);

    public override string name => "FlyBullet";

    public override int GetTypeId() => (int)EntityTypeDefine.EntityFlyBullet;

    public override void SelfDestroy() => FMemPool<FlyBullet>.Instance.Free(this);

    public bool Create(CreateBulletBaseParam baseParam, in CreatFlyBulletParam p)
    {
        m_elemData = p.elemData;
        m_bulletData = m_elemData.m_bulletData;
        var impact = m_elemData.m_impactData;
        baseParam.sceneColliderLayerMask = ActorEntityLayer.GetBulletSceneColliderLayer(
            baseParam.side,
            m_elemData.m_layerMask,
            out baseParam.sceenColliderExceptTag,
            m_bulletData.m_obstacle
        );
        baseParam.shootId = impact.m_shootId;
        if (!BaseCreate(baseParam))
            return false;

        FP now = Context.time;
        m_maskActor = m_elemData.m_layerMask.m_maskActor;
        m_reflectActorCount = 0;
        m_reflectedList.Clear();
        m_isFlyBacking = m_isFlyDirChanged = false;
        m_needCheckSceneBeforeActor = true;
        m_needFlyBack = m_bulletData.m_flyBack;
        m_randomChangeDirTimer = null;
        m_flyMoveParam = m_bulletData.m_flyBulletMoveMode;
        m_shootRange = m_bulletData.m_shootRange * p.rangeRatio;
        if (p.firstIgnorActor is not null)
        {
            m_reflectedList.Add(p.firstIgnorActor);
            m_reflectActorCount = 1;
        }
        m_firstIgnorActor = p.firstIgnorActor;
        m_damageRatio = impact.m_damageRatio * p.damageRatio;
        m_fiveEleDamageRatio = impact.m_fiveEleDamageRatio * p.fiveEleDamageRatio;
        m_hitSceneCount = 0;
        m_reachDest = false;
        m_waitFreeTime = FP.Zero;
        m_nextReflectHitActor = null;
        m_minHitInterval = impact.m_impcatMinInteravl;
        m_lastHitActor = p.firstIgnorActor;
        m_lastHitActorTime = now;
        m_lastCheckPos = p.fromCastBullet ? m_caster!.Position : p.initPos;
        if (m_lastCheckPos.y <= FP.EN1)
            m_lastCheckPos.y = MoveUtil.BulletDefultHeight;
        m_lockTarget = m_bulletData.m_lockTarget ? p.target : null;

        var pos = p.initPos;
        if (pos.y < FP.EN1)
            pos.y = MoveUtil.BulletDefultHeight;
        var forward = TSVecterNormalizeUtil.TSVectorNormalized(p.initForward);
        m_debugStartPos = pos;
        m_flyDistance = FP.Zero;
        m_currFlyVel = forward * m_bulletData.m_initMoveSpeed;
        m_isRotateToRandomTarget = false;
        if (m_flyMoveParam.m_flyBulletMoveType == FlyBulletMoveType.MoveRandomChangeDir)
            m_randBaseVelDir = forward;
        StartArc(pos, forward, p);
        // Placed before the area is set up: the area keeps facing +z until the bullet turns it.
        SetPosition(pos);
        SetForward(forward);
        transform.SetScale(m_bulletData.m_bulletEffect.m_scale);
        StartAreaDamage(p.firstIgnorActor, now);

        m_isFlying = m_bulletData.m_delayMove <= FP.EN2;
        m_startFlyTime = now + m_bulletData.m_delayMove;
        if (m_isFlying)
            OnStartFly();
        CreateVisual();
        return true;
    }

    public override bool Update(FP nowTime, FP deltaTime)
    {
        if (m_reachDest)
        {
            if (nowTime > m_waitFreeTime)
                return false;
            TickAreaDamage(nowTime);
            return true;
        }
        if (!m_isFlying)
        {
            if (nowTime < m_startFlyTime)
                return true;
            m_isFlying = true;
            OnStartFly();
        }
        else if (m_startFlyTime + BattleCoreConfig.MaxBulletLife < nowTime)
        {
            BLogger.EditorWarning("bullet is fly too long, SKillID[{0}]", m_skillId);
            return false;
        }
        if (
            Context.IsPvpBattle
            && !m_isFlyBacking
            && m_pvpBulletDisapperTime >= FP.EN1
            && m_startFlyTime + m_pvpBulletDisapperTime < nowTime
        )
            return EndFlight();

        var dir = TSVecterNormalizeUtil.TSVectorNormalized(m_currFlyVel);
        if (dir == TSVector.zero)
            return false;
        return m_isFlyBacking ? FlyBack(nowTime, deltaTime) : Fly(nowTime, deltaTime, dir);
    }

    public override void OnDestroy()
    {
        StopRandomChangeDir();
        if (m_hasShootPointFunc)
            m_shootPointFunc.Destroy();
        m_hasShootPointFunc = false;
        m_reflectedList.Clear();
        m_firstIgnorActor = m_lastHitActor = m_nextReflectHitActor = null;
    }

    public override void OnDrawGizmos()
    {
        if (m_hasShootPointFunc)
            m_shootPointFunc.OnDrawGizmos();
        var driver = BattleContext.Driver;
        var pos = transform.position;
        driver.PushGizmozColor(0, 255, 0);
        if (m_elemData.m_bulletTestParam.m_type == SkillBulletTestType.LineRay)
            driver.DrawLine(m_debugStartPos, pos);
        else
        {
            FP width = m_elemData.m_bulletTestParam.m_radius * 2;
            driver.DrawGizmozCube(
                (m_debugStartPos + pos) / 2,
                new TSVector(width, width, TSVector.Distance(m_debugStartPos, pos)),
                transform.forward
            );
        }
        driver.PopGizmozColor();
    }

    /// <summary>Ends the bullet at its next update.</summary>
    public void MarkWaitDestroy()
    {
        m_reachDest = true;
        m_waitFreeTime = Context.time;
    }

    private void SetPosition(TSVector pos)
    {
        transform.position = pos;
        if (m_hasShootPointFunc)
            m_shootPointFunc.SetPosition(pos);
    }

    private void SetForward(TSVector forward)
    {
        transform.forward = forward;
        if (m_hasShootPointFunc)
            m_shootPointFunc.SetForward(forward);
    }

    private void ChangeFlyForward(TSVector flyDir)
    {
        if (!m_isFlyDirChanged || !m_bulletData.m_syncRotForward)
            return;
        m_isFlyDirChanged = false;
        SetForward(flyDir);
    }

    /// <summary>Chooses the rise so that the bullet comes down at its destination.</summary>
    private void StartArc(TSVector pos, TSVector forward, in CreatFlyBulletParam p)
    {
        m_hasGravity = false;
        m_graivty = FP.Zero;
        FP hitDistance = m_bulletData.m_gravityHitDistance;
        FP speed = m_bulletData.m_initMoveSpeed;
        if (!m_bulletData.m_hasGravity || m_bulletData.m_gravity <= FP.EN4 || !p.hasDestPos && hitDistance <= FP.EN4)
            return;

        var way = p.destPos - pos;
        way.y = FP.Zero;
        FP dist = hitDistance > FP.EN4 ? hitDistance : way.magnitude;
        if (dist <= FP.EN2)
            return;
        m_graivty = m_bulletData.m_gravity;
        if (m_graivty <= FP.EN2)
            return;

        FP accel = m_bulletData.m_acceSpeed;
        FP time;
        if (accel > FP.EN2)
            time = dist * 2 / (speed + TSMath.Sqrt(2 * accel * dist + speed * speed));
        else if (speed <= FP.Zero)
            return;
        else
            time = dist / speed;
        if (time <= FP.EN1)
            return;

        m_hasGravity = true;
        FP up;
        if (!m_maskActor && pos.y > FP.EN3)
            up = (m_graivty * FP.Half * time * time - pos.y) / time;
        else
        {
            FP maxHeight = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.BulletMaxFlyHeight);
            if (m_graivty * time * time / 2 > maxHeight)
                m_graivty = maxHeight * 2 / (time * time);
            up = time * m_graivty * FP.Half;
        }
        m_currFlyVel = speed * forward;
        m_currFlyVel.y += up;
    }

    private void StartAreaDamage(ActorEntity? firstIgnorActor, FP now)
    {
        var test = m_elemData.m_bulletTestParam;
        m_hasShootPointFunc = test.m_hasShootPoint;
        if (!m_hasShootPointFunc)
            return;
        m_shootPointFunc.Init(
            Context,
            m_skillId,
            m_damageAttr,
            m_repeatMgr!,
            m_elemData.m_impactData,
            test.m_shootTestParam,
            test.m_shootFireCount,
            null,
            m_damageRatio,
            m_fiveEleDamageRatio
        );
        if (firstIgnorActor is not null)
            m_shootPointFunc.Limit.CheckHitRecord(now, firstIgnorActor);
    }

    private void TickAreaDamage(FP now)
    {
        if (!m_hasShootPointFunc || m_shootPointFunc.TryFire(now, m_shootId, m_battleSide))
            return;
        m_shootPointFunc.Destroy();
        m_hasShootPointFunc = false;
    }

    private bool FlyBack(FP now, FP deltaTime)
    {
        if (m_caster == null || ActorEntityHelper.IsDied(m_caster))
            return false;
        var pos = transform.position;
        FP step = m_bulletData.m_initMoveSpeed * deltaTime;
        var way = MoveUtil.GetXZForward(m_caster.Position, pos);
        FP left = way.magnitude;
        if (left <= m_caster.ConfigData.RuntimeCapusRadius + step)
            return false;

        var dir = way / left;
        var next = pos + dir * step;
        var reached = next;
        var flyDir = dir;
        CheckBulletHit(now, m_lastCheckPos, out _, ref reached, ref flyDir, true);
        m_lastCheckPos = next;
        SetPosition(next);
        ChangeFlyForward(dir);
        TickAreaDamage(now);
        return true;
    }

    private bool Fly(FP now, FP deltaTime, TSVector dir)
    {
        var pos = transform.position;
        FP speed = m_currFlyVel.magnitude;
        var vel = m_currFlyVel;
        Steer(now, deltaTime, pos, speed, ref dir, ref vel);

        var next = pos + vel * deltaTime;
        if (!CheckBulletHit(now, m_lastCheckPos, out bool hasReflect, ref next, ref dir, false))
            return EndFlight();
        if (hasReflect)
        {
            m_randBaseVelDir = dir;
            m_isRotateToRandomTarget = false;
            vel = dir * m_currFlyVel.magnitude;
            FP friction = m_bulletData.m_gravityHitFriction;
            if (friction > FP.EN4)
                vel.y = vel.y > FP.Zero ? TSMath.Max(FP.Zero, vel.y - friction) : TSMath.Min(FP.Zero, vel.y + friction);
            m_debugStartPos = next;
            m_isFlyDirChanged = true;
        }
        m_lastCheckPos = next;
        SetPosition(next);
        ChangeFlyForward(dir);

        var accel = dir * m_bulletData.m_acceSpeed;
        if (m_hasGravity)
        {
            accel.y = -m_graivty;
            m_isFlyDirChanged = true;
        }
        m_currFlyVel = vel + accel * deltaTime;
        m_flyDistance += speed * deltaTime;
        if (m_shootRange > FP.EN4 && m_flyDistance >= m_shootRange)
        {
            if (m_needFlyBack)
                return StartFlyBack();
            ProcessFlyOutRange(dir);
            return ReturnOnReached();
        }
        TickAreaDamage(now);
        return true;
    }

    private void Steer(FP now, FP deltaTime, TSVector pos, FP speed, ref TSVector dir, ref TSVector vel)
    {
        if (m_isRotateToRandomTarget)
        {
            dir = RotateToRandomDir(dir, deltaTime);
            vel = dir * speed;
            m_isFlyDirChanged = true;
        }
        if (m_lockTarget == null || ActorEntityHelper.IsDied(m_lockTarget))
            return;

        FP limit = m_bulletData.m_lockTargetDegreeSpeed * deltaTime;
        if (m_bulletData.m_lockAcceSpeed != FP.Zero)
            limit += m_bulletData.m_lockAcceSpeed * deltaTime;
        var toTarget = m_lockTarget.Position - pos;
        toTarget.y = FP.Zero;
        FP homingTime = m_bulletData.m_lockTargetDuringTime;
        if (homingTime == FP.Zero || now - m_startFlyTime < homingTime)
        {
            var flat = TSVector.RotateTowards(new TSVector(dir.x, FP.Zero, dir.z), toTarget, limit);
            dir = new TSVector(flat.x, dir.y, flat.z);
            vel = dir * speed;
            m_isFlyDirChanged = true;
        }
        else if (m_bulletData.m_IsHitTarget)
        {
            // Its time is over: it reaches the target in this very step.
            vel = toTarget / deltaTime;
            var flat = TSVecterNormalizeUtil.TSVectorNormalized(toTarget);
            dir = new TSVector(flat.x, dir.y, flat.z);
            m_isFlyDirChanged = true;
        }
    }

    private bool EndFlight() => m_needFlyBack ? StartFlyBack() : ReturnOnReached();

    private bool StartFlyBack()
    {
        m_isFlyBacking = true;
        m_isFlyDirChanged = true;
        return true;
    }

    private bool ReturnOnReached()
    {
        m_reachDest = true;
        if (m_bulletData.m_stopDurTime <= FP.EN3)
            return false;
        m_waitFreeTime = Context.time + m_bulletData.m_stopDurTime;
        return true;
    }

    /// <summary>The end of the range can count as a hit of the ground.</summary>
    private void ProcessFlyOutRange(TSVector currFlyDir)
    {
        if (m_bulletData.m_outRangeAction == SkillBulletOutRangeAction.ActionHitScene)
            m_repeatMgr!.TriggerHitSceneEvent(m_skillId, m_shootId, currFlyDir, transform.position, -currFlyDir, BattleLayer.WalkerLayer);
    }
}
