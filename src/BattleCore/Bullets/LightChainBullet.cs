namespace BattleCore;

public struct CreatLightChainBulletParam
{
    public SkillElemLightChain elemData;
    public TSVector initPos;
    public ActorEntity? target;
    public ActorEntity? firstSelectActor;
    public FP damageRatio;

    public static CreatLightChainBulletParam CreateParam(SkillElemLightChain elemData) =>
        new() { elemData = elemData, damageRatio = FP.One };
}

public enum ChainBulletStatus
{
    WaitFly,
    Flying,
    FlyReached,
    FlyDestroy,
}

/// <summary>One bolt of a chain.</summary>
public class LightChainNode : FMemPoolObject
{
    public uint m_nodeId;
    public FP m_createTime;
    public TSVector m_startPos;
    public TSVector m_endPos;
    public ActorEntity? m_target;

    public void Init(uint nodeId, FP nowTime, ActorEntity target)
    {
        m_nodeId = nodeId;
        m_createTime = nowTime;
        m_target = target;
    }

    public void InitFromPool() { }

    public void Destroy() => m_target = null;
}

/// <summary>Lightning that jumps from enemy to enemy; nothing can stand in its way.</summary>
public class LightChainBullet : Bullet
{
    private readonly List<LightChainNode> m_listChain = [];
    private readonly List<ActorEntity> m_reflectedList = [];
    private readonly FMultiList<ActorEntity> m_listResult = new();
    private readonly HitInfo m_hitInfo = new();
    private readonly DamageInfo m_damageInfo = new() { sourceType = DamageSourceType.SourceLightChain };
    private readonly SkillTriggleShootData m_shootData = new();
    public SkillElemLightChain m_elemData = null!;
    private SkillLightChainData m_bulletData = null!;
    private ActorEntity? m_lastHitActor;
    private FP m_lastHitActorTime;
    private FP m_minHitInterval;
    private FP m_startFlyTime;
    private TSVector m_startPos;
    private ActorEntity? m_bindActor;
    private ActorEntity? m_firstSelectActor;
    private ChainBulletStatus m_status;
    private FP m_statusTime;
    private FP m_damageRatio;

    public LightChainVisualInterface VisualInter { get; } = new();

    public override string name => "LightChainBullet";

    public override int GetTypeId() => (int)EntityTypeDefine.EntityLightChainBullet;

    public override void SelfDestroy() => FMemPool<LightChainBullet>.Instance.Free(this);

    private SkillLightChainPosition Place => m_bulletData.m_position;

    private ChainBulletStatus Status
    {
        set
        {
            m_status = value;
            m_statusTime = Context.time;
        }
    }

    public bool Create(CreateBulletBaseParam baseParam, in CreatLightChainBulletParam p)
    {
        var impact = p.elemData.m_impactData;
        baseParam.shootId = impact.m_shootId;
        if (!BaseCreate(baseParam))
            return false;

        m_elemData = p.elemData;
        m_bulletData = m_elemData.m_chainData;
        m_reflectedList.Clear();
        m_firstSelectActor = p.firstSelectActor;
        m_lastHitActor = null;
        m_lastHitActorTime = FP.Zero;
        m_minHitInterval = impact.m_impcatMinInteravl;
        m_damageRatio = impact.m_damageRatio * p.damageRatio;
        m_lockTarget = p.target;
        if (!BindPosition(p.initPos))
            return false;
        m_startFlyTime = Context.time + m_bulletData.m_delayMove;
        Status = ChainBulletStatus.WaitFly;
        CreateVisual();
        HostCall.Guard("[Exception]LightChainVisualInterface.CreateStartEffect. skillId:{0}.", m_skillId, VisualInter.CreateStartEffect);
        return true;
    }

    public override bool Update(FP nowTime, FP deltaTime)
    {
        if (m_caster == null)
            return false;
        switch (m_status)
        {
            case ChainBulletStatus.WaitFly:
                UpdateWaitFly(nowTime);
                break;
            case ChainBulletStatus.Flying:
                UpdateFlying(nowTime);
                break;
            case ChainBulletStatus.FlyReached:
                if (m_statusTime + m_bulletData.m_lifeTime < nowTime)
                    Status = ChainBulletStatus.FlyDestroy;
                break;
            default:
                return false;
        }
        return true;
    }

    public override void OnDestroy()
    {
        foreach (var node in m_listChain)
            FMemPool<LightChainNode>.Instance.Free(node);
        m_listChain.Clear();
        m_reflectedList.Clear();
        m_bindActor = m_firstSelectActor = m_lastHitActor = null;
        VisualInter.Clear();
    }

    public override void OnDrawGizmos()
    {
        var driver = BattleContext.Driver;
        driver.PushGizmozColor(255, 0, 0);
        foreach (var node in m_listChain)
            driver.DrawLine(node.m_startPos, node.m_endPos);
        driver.PopGizmozColor();
    }

    private bool BindPosition(TSVector initPos)
    {
        m_bindActor = null;
        if (Place.m_type is not (SkillElemPositionType.FromCaster or SkillElemPositionType.FromTarget))
        {
            m_startPos = initPos;
            return true;
        }
        bool fromTarget = Place.m_type == SkillElemPositionType.FromTarget;
        var actor = fromTarget ? m_lockTarget : m_caster;
        if (actor == null)
            return false;
        if (fromTarget)
            m_reflectedList.Add(actor);
        if (Place.m_moveType == SkillLightChainPosMoveType.FollowActor)
            m_bindActor = actor;
        SetStartPos(actor);
        return true;
    }

    private void SetStartPos(ActorEntity bindActor)
    {
        if (Place.m_type == SkillElemPositionType.FromTarget)
            m_startPos = BodyOf(bindActor);
        else if (Place.m_type == SkillElemPositionType.FromCaster)
            m_startPos = bindActor.DmPoint.GetDummyPosition(Place.m_shootPoint, Place.m_posOffset);
    }

    private void UpdateWaitFly(FP now)
    {
        if (now < m_startFlyTime)
            return;
        var target = m_firstSelectActor;
        m_firstSelectActor = null;
        if (target == null)
            target = Place.m_targetType switch
            {
                SkillLightChainFireTarget.SkillLockTarget or SkillLightChainFireTarget.TriggerTarget => m_lockTarget,
                SkillLightChainFireTarget.RandomTarget => FindNextNearEnemyActor(
                    ActorEntityHelper.GetEnemySide(m_caster!),
                    m_startPos,
                    Place.m_chainFirstSelectDist,
                    null
                ),
                _ => null,
            };
        if (target == null || ActorEntityHelper.IsDied(target))
        {
            Status = ChainBulletStatus.FlyDestroy;
            return;
        }
        StartNewNode(m_startPos, target);
        Status = ChainBulletStatus.Flying;
    }

    private void UpdateFlying(FP now)
    {
        var node = m_listChain.Count > 0 ? m_listChain[^1] : null;
        var target = node?.m_target;
        if (node == null || target == null)
        {
            Status = ChainBulletStatus.FlyDestroy;
            return;
        }
        if (m_bindActor != null)
            SetStartPos(m_bindActor);
        FP t = m_bulletData.m_moveNodeTime > FP.EN4 ? TSMath.Min((now - node.m_createTime) / m_bulletData.m_moveNodeTime, FP.One) : FP.One;
        var aim = BodyOf(target);
        node.m_endPos = TSVector.Lerp(node.m_startPos, aim, t);
        HostCall.Guard(
            "[Exception]LightChainVisualInterface.UpdateNodePos. skillId:{0}.",
            m_skillId,
            VisualInter.UpdateNodePos,
            node.m_nodeId,
            node.m_endPos
        );
        if (t < FP.One)
            return;

        ProcessHitActor(now, target, aim - node.m_startPos);
        var next =
            m_listChain.Count < m_bulletData.m_reflectCount
                ? FindNextNearEnemyActor(m_battleSide, target.Position, Place.m_chainReflectDistance, target)
                : null;
        if (next == null)
            Status = ChainBulletStatus.FlyReached;
        else
            StartNewNode(node.m_endPos, next);
    }

    private void StartNewNode(TSVector startPos, ActorEntity target)
    {
        if (!m_reflectedList.Contains(target))
            m_reflectedList.Add(target);
        var node = FMemPool<LightChainNode>.Instance.Alloc();
        node.Init((uint)m_listChain.Count + 1, Context.time, target);
        node.m_startPos = node.m_endPos = startPos;
        m_listChain.Add(node);
        HostCall.Guard(
            "[Exception]LightChainVisualInterface.CreateLightNode. skillId:{0}.",
            m_skillId,
            VisualInter.CreateLightNode,
            node.m_nodeId,
            startPos
        );
    }

    private ActorEntity? FindNextNearEnemyActor(ActorEntitySideFilter side, TSVector centerPos, FP maxDist, ActorEntity? ignorActor)
    {
        var next = new NextTarget(m_reflectedList, centerPos, maxDist);
        Context.actorMgr.GetAllActorsBySide(side, m_listResult);
        while (m_listResult.MoveNext())
        {
            var actor = m_listResult.Current;
            if (!ReferenceEquals(actor, ignorActor) && !actor.IsDied && !actor.IsVirtualSpirit)
                next.Offer(actor);
        }
        return next.Actor;
    }

    private void ProcessHitActor(FP now, ActorEntity actor, TSVector flyDir)
    {
        if (ReferenceEquals(actor, m_lastHitActor) && m_lastHitActorTime + m_minHitInterval > now)
            return;
        m_lastHitActor = actor;
        m_lastHitActorTime = now;
        OnHitTarget(actor, flyDir);
    }

    private void OnHitTarget(ActorEntity actor, TSVector dir)
    {
        if (ActorEntityHelper.IsDied(actor))
            return;
        var impact = m_elemData.m_impactData;
        if (impact.m_ImpactType == SkillImpactType.IMPACT_NONE)
        {
            RaiseHit(actor, dir, null);
            return;
        }
        m_hitInfo.Set(m_skillId, m_caster, actor, impact.m_damageType);
        var helper = Context.damageHelper;
        helper.CalWeaponDamage(m_hitInfo, m_damageInfo, m_damageRatio, helper.RowOf(m_damageAttr, impact.m_damageIndex, m_skillId), FP.One);
        RaiseHit(actor, dir, m_damageInfo);
        m_damageInfo.impactDir = dir;
        ActorEntityEventHelper.SendSkillImpacted(actor, m_caster, m_damageInfo, impact, m_source);
    }

    private void RaiseHit(ActorEntity actor, TSVector dir, DamageInfo? damage)
    {
        m_shootData.Set(actor, m_shootId, dir, damage);
        m_repeatMgr!.TriggerShootEvent(m_skillId, m_shootData);
        m_shootData.Reset(0);
    }

    private static TSVector BodyOf(ActorEntity actor) => actor.DmPoint.GetDummyPosition(SkillCoreDummyPoint.DM_ACTOR_S_BREAST);
}
