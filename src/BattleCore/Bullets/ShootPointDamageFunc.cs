namespace BattleCore;

/// <summary>Damages whoever stands in an area, tick by tick.</summary>
public class ShootPointDamageFunc : IShootPointFunc
{
    private readonly List<ActorEntity> m_listHit = new(4);
    private readonly SkillTriggleShootData m_shootData = new();
    private readonly SkillShootPointNumLimit m_limit = new();
    private readonly SkillImpactSource m_source = new();
    private readonly HitInfo m_hitInfo = new();
    private readonly DamageInfo m_noDamage = new();
    private readonly List<ShootPointTargetData> m_listDamage = new(4);
    private BattleContext m_context = null!;
    private SkillShootTestParam m_testParam = null!;
    private SkillImpactData m_impactData = null!;
    private SkillShootPointNumLimit? m_shareLimit;
    private FP m_nextFireTime;
    private FP m_fireIntervalTime;
    private int m_maxFireCount;
    private int m_currFireCount;
    private TSVector m_center;
    private TSVector m_forward;
    private SkillRepeatMgr? m_repeatMgr;
    private uint m_skillId;
    private SkillAttrDamageData[] m_damageAttr = [];
    private FP m_damageRatio;
    private FP m_fiveDamageRatio;
    private SkillDispTargetType m_type;
    private ActorEntitySide m_actorEntitySide;
    private bool m_hitDamage;
    private bool m_hitFlag;

    public BattleContext Context => m_context;

    /// <summary>The function's own limit; the bullet that carries it enters the actors it strikes itself.</summary>
    public SkillShootPointNumLimit Limit => m_limit;

    public void Init(
        BattleContext context,
        uint skillId,
        SkillAttrDamageData[] damageAttr,
        SkillRepeatMgr repeatMgr,
        SkillImpactData impactData,
        SkillShootTestParam testParam,
        SkillShootPointFireCount countParam,
        SkillShootPointNumLimit? shareLimit,
        FP damageRatio,
        FP fiveDamageRatio
    )
    {
        m_context = context;
        m_testParam = testParam;
        m_impactData = impactData;
        m_skillId = skillId;
        m_damageAttr = damageAttr;
        m_repeatMgr = repeatMgr;
        m_shareLimit = shareLimit;
        m_damageRatio = damageRatio;
        m_fiveDamageRatio = fiveDamageRatio;
        m_listHit.Clear();
        m_limit.Init(countParam.m_minTargetImpactDurTime);
        m_fireIntervalTime = countParam.m_fireInterval;
        m_maxFireCount = countParam.m_fireCount;
        m_center = TSVector.zero;
        m_forward = TSVector.forward;
        m_source.m_skillId = skillId;
        m_source.m_buffId = 0;
        m_nextFireTime = context.time + countParam.m_delayStart;
        m_currFireCount = 0;
        m_actorEntitySide = repeatMgr.m_ownActor.ActorEntitySide;
        m_hitDamage = false;
    }

    public void SetPosition(TSVector pos) => m_center = pos;

    public void SetForward(TSVector forward) => m_forward = forward;

    public void SetTargetType(SkillDispTargetType type) => m_type = type;

    public void SetHitFlag(bool flag) => m_hitFlag = flag;

    public bool IsHitDestroy() => m_hitDamage;

    public void OnDrawGizmos() => ShootPointGizmos.Draw(m_center, m_forward, m_testParam);

    public void Destroy()
    {
        m_repeatMgr = null;
        m_skillId = 0;
        m_shareLimit = null;
        m_limit.Destroy();
        m_actorEntitySide = ActorEntitySide.SideNone;
    }

    public bool TryFire(FP nowTime, int shootId, ActorEntitySideFilter side) => nowTime < m_nextFireTime || Fire(nowTime, shootId, side);

    public void CheckFirstFireOnFree(FP nowTime, int shootId, ActorEntitySideFilter side)
    {
        if (m_currFireCount < 1)
            Fire(nowTime, shootId, side);
    }

    private bool Fire(FP nowTime, int shootId, ActorEntitySideFilter side)
    {
        m_nextFireTime = nowTime + m_fireIntervalTime;
        m_currFireCount++;
        if (m_type != SkillDispTargetType.SkillTargetEnemy)
            side = new ActorEntitySideFilter(m_actorEntitySide, false);
        TriggerFire(shootId, side);
        return m_maxFireCount < 1 || m_currFireCount < m_maxFireCount;
    }

    private void TriggerFire(int shootId, ActorEntitySideFilter side)
    {
        m_listHit.Clear();
        m_context.shootUtil.CheckShootPointTarget(m_center, m_forward, m_testParam, side, m_listHit);
        m_shootData.Reset(shootId);

        var repeatMgr = m_repeatMgr!;
        var owner = repeatMgr.m_ownActor;
        bool hurts =
            m_impactData.m_ImpactType != SkillImpactType.IMPACT_NONE
            && owner != null
            && (!owner.IsDied || m_impactData.m_damageWhenCasterDeath);
        var row = hurts ? m_context.damageHelper.RowOf(m_damageAttr, m_impactData.m_damageIndex, m_skillId) : null;
        for (int i = 0; i < m_listHit.Count; i++)
        {
            var target = SelectTarget(m_listHit[i], owner!);
            if (target is not null)
                Hit(target, owner!, row);
        }
        if (m_shootData.IsHaveTargetData)
        {
            repeatMgr.TriggerShootEvent(m_skillId, m_shootData);
            SendImpacts(owner!, hurts);
            m_shootData.Reset(0);
        }
        foreach (var data in m_listDamage)
            FMemPool<ShootPointTargetData>.Instance.Free(data);
        m_listDamage.Clear();
    }

    private ActorEntity? SelectTarget(ActorEntity actor, ActorEntity owner)
    {
        if (ActorEntityHelper.IsDied(actor) || !actor.ColliderEnable || actor.IsVirtualSpirit)
            return null;
        FP now = m_context.time;
        if (!m_limit.CheckHitRecord(now, actor) || m_shareLimit != null && !m_shareLimit.CheckHitRecord(now, actor))
            return null;
        return m_type switch
        {
            SkillDispTargetType.SkillTargetEnemy => actor,
            SkillDispTargetType.SkillTargetMate => actor is PlayerEntity mate
            && owner is PlayerEntity player
            && mate.m_roleId != player.m_roleId
                ? actor
                : null,
            SkillDispTargetType.SkillTargetPetOwner => actor.GetOwnerEntity(),
            SkillDispTargetType.SkillTargetSelf => owner == null ? null : owner,
            SkillDispTargetType.SkillTargetMonsterMate => actor is MonsterEntity && owner is MonsterEntity && actor.ActorID != owner.ActorID
                ? actor
                : null,
            _ => null,
        };
    }

    private void Hit(ActorEntity target, ActorEntity owner, SkillAttrDamageData? row)
    {
        var dir = MoveUtil.GetXZForward(target.Position, m_center);
        if (dir.sqrMagnitude <= FP.EN6)
            dir = TSVector.forward;
        bool isMiss = false;
        bool isDead = false;
        if (row != null)
        {
            m_hitInfo.Set(m_skillId, owner, target, m_impactData.m_damageType);
            var data = FMemPool<ShootPointTargetData>.Instance.Alloc();
            data.m_target = target;
            m_context.damageHelper.CalWeaponDamage(m_hitInfo, data.m_damageInfo, m_damageRatio, row, m_fiveDamageRatio);
            data.m_damageInfo.impactDir = dir;
            data.m_damageInfo.damageToCenterDist = TSVector.Distance(target.Position, m_center);
            m_listDamage.Add(data);
            isMiss = data.m_damageInfo.isMiss;
            isDead = data.m_damageInfo.isDead;
        }
        m_shootData.AddTarget(target, isMiss, isDead, dir, m_damageRatio, m_fiveDamageRatio);
    }

    private void SendImpacts(ActorEntity owner, bool hurts)
    {
        if (!m_hitFlag)
        {
            for (int i = 0; i < m_listDamage.Count; i++)
                Send(m_listDamage[i].m_target, owner, m_listDamage[i].m_damageInfo);
            return;
        }
        // An area that its first hit ends strikes one target only.
        if (hurts)
        {
            BLogger.EditorAssert(m_listDamage.Count > 0, "damageTargetList count invalid: count is {0}", m_listDamage.Count);
            if (m_listDamage.Count > 0)
                Send(m_listDamage[0].m_target, owner, m_listDamage[0].m_damageInfo);
        }
        else
        {
            var targets = m_shootData.m_listTarget;
            BLogger.EditorAssert(targets.Count > 0, "ListTarget count invalid. count is {0}, skillId is {1}", targets.Count, m_skillId);
            m_noDamage.Reset();
            if (targets.Count > 0)
                Send(targets[0].m_target, owner, m_noDamage);
        }
        m_hitDamage = true;
    }

    private void Send(ActorEntity? target, ActorEntity owner, DamageInfo damage)
    {
        if (target is not null)
            ActorEntityEventHelper.SendSkillImpacted(target, owner, damage, m_impactData, m_source);
    }
}

/// <summary>One actor that an area damages in this fire.</summary>
public class ShootPointTargetData : FMemPoolObject
{
    public readonly DamageInfo m_damageInfo = new() { sourceType = DamageSourceType.SourceShootPoint };
    public ActorEntity? m_target;

    public void InitFromPool() { }

    public void Destroy() => m_target = null;
}
