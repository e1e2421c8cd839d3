namespace BattleCore;

/// <summary>An area at a place or on an actor: it damages what is inside, or stands there as a shield.</summary>
public class ShootPointBullet : Bullet
{
    private enum Motion
    {
        None,
        Follow,
        Circle,

        /// <summary>Circles with a radius that moves, or through several settings.</summary>
        CircleEx,
    }

    private readonly ShootPointShieldFunc m_shieldFunc = new();
    private readonly ShootPointDamageFunc m_damageFunc = new();
    public SkillElemShootPoint m_elemData = null!;
    private ActorEntity? m_bindActor;
    public ActorEntity? BindActor => m_bindActor;
    private Motion m_updateMove;
    private FP m_rotateDegree;
    private bool m_needUpdateDis = true;
    private FP m_curSpeed;
    private FP m_lastDis;
    private FP m_outDis;
    private FP m_inDis;
    private FP m_curAcceleration;
    private int m_rotateParamCount;
    private FP m_totalLifeTime;
    private FP m_createTime;
    private FP m_damageRatio = FP.One;
    private FP m_fiveDamageRatio = FP.One;
    private IShootPointFunc? m_func;

    /// <summary>Grows with every use of this object, so that its last owner cannot end its next life.</summary>
    public uint m_sessSeq;

    public override string name => "ShootPointBullet";

    public override int GetTypeId() => (int)EntityTypeDefine.EntityShootPointBullet;

    public override void SelfDestroy() => FMemPool<ShootPointBullet>.Instance.Free(this);

    private SkillShootPointPosition Place => m_elemData.m_position;
    private SkillShootPointRotateParam RotateParam =>
        Place.m_rotateParmas.Length > 0
            ? Place.m_rotateParmas[Math.Min(m_rotateParamCount, Place.m_rotateParmas.Length - 1)]
            : Place.m_rotateParma;

    public void SetDamageRatio(FP damageRatio, FP fiveDamageRatio)
    {
        m_damageRatio = damageRatio;
        m_fiveDamageRatio = fiveDamageRatio;
    }

    public bool Create(CreateBulletBaseParam baseParam, in CreateShootPointBulletParam p)
    {
        baseParam.shootId = p.elemData.m_impactData.m_shootId;
        if (!BaseCreate(baseParam))
            return false;

        m_elemData = p.elemData;
        m_updateMove = Motion.None;
        m_bindActor = null;
        m_createTime = Context.time;
        m_rotateDegree = FP.Zero;
        m_rotateParamCount = 0;
        m_totalLifeTime = FP.Zero;
        foreach (var life in m_elemData.m_rotateParamLifes)
            if (life.m_lifeType == SkillShootPointLifeType.LifeSepearte)
                m_totalLifeTime += life.m_lifeTime;
        FP delay = m_elemData.m_effectInfo.m_delayDestroyTime;
        if (delay > FP.EN2)
            SetDelayDestroyTime(delay);
        m_sessSeq++;
        m_func = CreateFunc(p.shareLimit);
        if (p.isBindActor)
            BindPosition(p.bindEntity);
        else
            BindPosition(p.initPos, p.initForward, m_elemData.m_effectInfo.m_scale);
        CreateVisual();
        return true;
    }

    public override bool Update(FP nowTime, FP deltaTime)
    {
        if (m_waitFree && m_elemData.m_rotateParamLifes.Length == 0 || IsLifeOver(nowTime) || !Move(deltaTime))
        {
            m_func!.CheckFirstFireOnFree(nowTime, m_shootId, m_battleSide);
            return false;
        }
        if (m_elemData.m_disableImpact)
            return true;
        return m_func!.TryFire(nowTime, m_shootId, m_battleSide) && !(m_elemData.m_hitDestroy && m_func.IsHitDestroy());
    }

    public override void OnDestroy()
    {
        m_func?.Destroy();
        m_func = null;
        m_bindActor = null;
        m_rotateParamCount = 0;
    }

    public override void OnDrawGizmos() => m_func?.OnDrawGizmos();

    private IShootPointFunc CreateFunc(SkillShootPointNumLimit? shareLimit)
    {
        if (m_elemData.m_disableImpact)
        {
            int layer = ActorEntityLayer.GetShiledLayer(m_casterSide, out int tag);
            m_shieldFunc.Init(Context, m_elemData.m_shootTestParam, layer, tag);
            return m_shieldFunc;
        }
        m_damageFunc.Init(
            Context,
            m_skillId,
            m_damageAttr,
            m_repeatMgr!,
            m_elemData.m_impactData,
            m_elemData.m_shootTestParam,
            m_elemData.m_shootFireCount,
            shareLimit,
            m_damageRatio,
            m_fiveDamageRatio
        );
        m_damageFunc.SetTargetType(m_elemData.m_targetType);
        m_damageFunc.SetHitFlag(m_elemData.m_hitDestroy);
        return m_damageFunc;
    }

    private void BindPosition(TSVector initPos, TSVector forward, FP scale)
    {
        transform.SetScale(scale);
        SetCenter(initPos);
        SetForward(forward);
    }

    private void BindPosition(ActorEntity? target)
    {
        ActorEntity? anchor = null;
        var facing = TSVector.forward;
        switch (Place.m_type)
        {
            case SkillElemPositionType.FromCaster:
            case SkillElemPositionType.FromWorldPoint:
                anchor = m_caster;
                facing = m_caster!.Forward;
                break;
            case SkillElemPositionType.FromTarget:
                anchor = target;
                break;
            default:
                BLogger.EditorFatal("invalid pos type: {0}", Place.m_type);
                break;
        }
        if (anchor == null)
            return;
        BindPosition(AnchorPoint(anchor), facing, m_elemData.m_effectInfo.m_scale);
        m_bindActor = anchor;
        StartMotion();
    }

    private void StartMotion()
    {
        bool movesOnce = Place.m_rotateParma.m_exParam.m_distType == SkillShootPointDistType.MoveOnce;
        switch (Place.m_moveType)
        {
            case SkillShootPointPosMoveType.FollowActor:
                m_updateMove = Motion.Follow;
                break;
            case SkillShootPointPosMoveType.FollowActorRotate when movesOnce || Place.m_rotateParmas.Length > 0:
                m_updateMove = Motion.CircleEx;
                UpdateRotateParam(RotateParam);
                break;
            case SkillShootPointPosMoveType.FollowActorRotate:
                m_updateMove = Motion.Circle;
                m_rotateDegree = StartDegree(Place.m_rotateParma);
                break;
            case SkillShootPointPosMoveType.WorldPointRotate when movesOnce:
                m_updateMove = Motion.CircleEx;
                UpdateRotateParam(Place.m_rotateParma);
                break;
            case SkillShootPointPosMoveType.WorldPointRotate:
                m_rotateDegree = StartDegree(Place.m_rotateParma);
                break;
        }
    }

    private void SetCenter(TSVector center)
    {
        m_func!.SetPosition(center);
        transform.position = center;
    }

    private void SetForward(TSVector forward)
    {
        m_func!.SetForward(forward);
        transform.forward = forward;
    }

    private TSVector AnchorPoint(ActorEntity anchor) =>
        Place.m_type == SkillElemPositionType.FromWorldPoint
            ? TSVector.zero
            : anchor.DmPoint.GetDummyPosition(Place.m_shootPoint, Place.m_posOffset);

    private FP StartDegree(SkillShootPointRotateParam param)
    {
        bool varies = TSMath.Abs(param.m_randomDeltaMax - param.m_randomDeltaMin) > FP.EN1;
        return param.m_initRotate + (varies ? Context.random.Next(param.m_randomDeltaMin, param.m_randomDeltaMax) : FP.Zero);
    }

    private void UpdateRotateParam(SkillShootPointRotateParam param)
    {
        m_rotateDegree = StartDegree(param);
        m_needUpdateDis = true;
        m_outDis = TSMath.Max(param.m_distance, param.m_exParam.m_targetDis);
        m_inDis = TSMath.Min(param.m_distance, param.m_exParam.m_targetDis);
        m_lastDis = param.m_distance;
        m_curSpeed = param.m_exParam.m_initSpeed;
        m_curAcceleration = param.m_exParam.m_acceleration;
    }

    private bool IsLifeOver(FP now)
    {
        var lifes = m_elemData.m_rotateParamLifes;
        if (m_rotateParamCount < lifes.Length && lifes[m_rotateParamCount].m_lifeType == SkillShootPointLifeType.LifeSepearte)
        {
            if (now >= m_createTime + m_totalLifeTime)
                return true;
            if (m_rotateParamCount + 1 < lifes.Length && m_createTime + GetLifeTime(lifes, m_rotateParamCount) <= now)
            {
                m_rotateParamCount++;
                UpdateRotateParam(RotateParam);
            }
            return false;
        }
        var life = m_elemData.m_shootPointLife;
        return life.m_lifeType == SkillShootPointLifeType.LifeSepearte && m_createTime + life.m_lifeTime <= now;
    }

    private static FP GetLifeTime(SkillShootPointLife[] rotateParamLifes, int count)
    {
        FP sum = FP.Zero;
        for (int i = 0; i <= count && i < rotateParamLifes.Length; i++)
            sum += rotateParamLifes[i].m_lifeTime;
        return sum;
    }

    /// <returns>False when the area has lost the actor it hangs on.</returns>
    private bool Move(FP deltaTime) =>
        m_updateMove switch
        {
            Motion.Follow => UpdateFollowActor(),
            Motion.Circle => UpdateRotate(deltaTime, RotateParam.m_distance, RotateParam.m_syncRotateWithDummy),
            Motion.CircleEx => UpdateFollowRotateActorEx(deltaTime),
            _ => true,
        };

    private bool UpdateFollowActor()
    {
        if (m_bindActor == null)
            return false;
        SetCenter(AnchorPoint(m_bindActor));
        SetForward(m_bindActor.Forward);
        return true;
    }

    private bool UpdateFollowRotateActorEx(FP deltaTime)
    {
        if (!m_needUpdateDis)
            return UpdateRotate(deltaTime, m_lastDis, false);
        FP radius = TSMath.Clamp(m_lastDis + m_curSpeed * deltaTime, m_inDis, m_outDis);
        if (!UpdateRotate(deltaTime, radius, false))
            return false;
        m_lastDis = radius;
        m_curSpeed += m_curAcceleration * deltaTime;
        FP start = RotateParam.m_distance;
        FP target = RotateParam.m_exParam.m_targetDis;
        if (start < target && radius >= target || start > target && radius <= target)
            m_needUpdateDis = false;
        return true;
    }

    private bool UpdateRotate(FP deltaTime, FP distance, bool isSyncRot)
    {
        if (m_bindActor == null)
            return false;
        var center = AnchorPoint(m_bindActor);
        var facing = Place.m_type == SkillElemPositionType.FromWorldPoint ? TSVector.forward : m_bindActor.Forward;
        m_rotateDegree -= RotateParam.m_moveRotateSpeed * deltaTime;
        var turn = TSQuaternion.Euler(FP.Zero, m_rotateDegree, FP.Zero);
        var outward = turn * (isSyncRot ? facing : TSVector.forward);
        SetCenter(center + outward * distance);
        SetForward(outward);
        return true;
    }
}
