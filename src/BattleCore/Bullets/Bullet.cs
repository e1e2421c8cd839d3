/*
 * Base of the bullets that BulletMgr creates, updates and frees. A derived Create goes through
 * BaseCreate, which copies the common parameters and counts the bullet at the caster's repeat
 * manager; Destroy gives that count back. Between the two, RaycastActor and SphereCastActor look
 * for actors in the way and report each one as he enters. An ended bullet with a delay waits for a
 * timer, which leads back to the manager through OnDelayDestroy.
 */
namespace BattleCore;

/// <summary>Carries a skill's hits through space after the element that fired it has done its part.</summary>
public abstract class Bullet : Entity, FMemPoolObject
{
    protected BulletMgr m_ownBulletMgr = null!;
    public uint m_skillId;
    public int m_shootId;
    public ActorEntitySide m_casterSide;
    public ActorEntitySideFilter m_battleSide;
    protected int m_sceneLayerMask;
    protected int m_sceneExceptTag;
    protected ActorEntity? m_caster;
    public ActorEntity? m_lockTarget;
    /// <summary>
    /// True from AddBulletCnt until Destroy, so that a bullet gives back its count once, and one
    /// whose creation failed early gives back none.
    /// </summary>
    private bool m_addRepeatMgrBulletCnt;
    protected SkillRepeatMgr? m_repeatMgr;
    protected SkillAttrDamageData[] m_damageAttr = [];
    protected readonly SkillImpactSource m_source = new();
    protected FP m_pvpBulletDisapperTime;
    /// <summary>
    /// Zero frees the bullet as soon as it ends. BaseCreate resets it, so a delay must be set
    /// afterwards.
    /// </summary>
    private FP m_needDelayDestroyTime;

    /// <summary>The element this bullet is bound to has ended it.</summary>
    public bool m_waitFree;
    /// <summary>
    /// Actors already reported who were still in the way at the last test.
    /// </summary>
    private readonly List<ActorEntity> m_listInHitActor = new(4);
    private FTimer? m_delayTimer;
    /// <summary>
    /// Made once and kept through reuse, so that a pooled bullet does not allocate a delegate for
    /// each delay.
    /// </summary>
    private Action? m_onDelayDestroy;

    public ActorEntity? GetCaster() => m_caster;

    public ActorEntitySideFilter TargetSide => m_battleSide;

    public void SetDelayDestroyTime(FP time) => m_needDelayDestroyTime = time;

    public FP GetDelayDestroyTime() => m_needDelayDestroyTime;

    public virtual void InitFromPool()
    {
        m_listInHitActor.Clear();
        m_sceneLayerMask = 0;
        m_sceneExceptTag = 0;
        m_skillId = 0;
        m_shootId = 0;
        m_casterSide = ActorEntitySide.SideNone;
        m_repeatMgr = null;
        m_caster = null;
        m_lockTarget = null;
        m_addRepeatMgrBulletCnt = false;
        m_waitFree = false;
        m_pvpBulletDisapperTime = FP.Zero;
        m_needDelayDestroyTime = FP.Zero;
        m_source.Clear();
    }

    public virtual void Destroy()
    {
        // Runs first, while the caster, the manager and the repeat manager are still set for
        // derived classes.
        OnDestroy();
        if (m_addRepeatMgrBulletCnt)
            m_repeatMgr?.DecBulletCnt();
        m_addRepeatMgrBulletCnt = false;
        ClearWhenInPool();
        m_ownBulletMgr = null!;
        m_listInHitActor.Clear();
        m_sceneExceptTag = 0;
    }

    /// <summary>Gives the bullet back to its pool.</summary>
    public abstract void SelfDestroy();

    /// <returns>False when the bullet has ended.</returns>
    public virtual bool Update(FP nowTime, FP deltaTime) => false;

    public virtual void OnDestroy() { }

    public virtual void OnDelayDestroyStart() { }

    public virtual void OnDrawGizmos() { }

    public void StartDelayDestroy(FP delayTime)
    {
        m_delayTimer = Context.timerMgr.CreateOnceTimer("bullet", delayTime, m_onDelayDestroy ??= OnDelayDestroy);
        OnDelayDestroyStart();
    }

    public void AbortDelayDestroy() => Context.timerMgr.DestroyTimer(ref m_delayTimer);

    protected bool BaseCreate(in CreateBulletBaseParam createParam)
    {
        var caster = createParam.caster;
        // Leaves before the count is raised, so Destroy has nothing to give back.
        if (caster == null)
            return false;
        m_ownBulletMgr = createParam.bulletMgr;
        m_damageAttr = createParam.attrData;
        m_caster = caster;
        // A target must be set after this call, or it is lost.
        m_lockTarget = null;
        m_needDelayDestroyTime = FP.Zero;
        m_source.m_skillId = createParam.skillId;
        m_waitFree = false;
        // BulletMgr.CanCreate has already made sure that the caster has a SkillCaster; a call that
        // goes round it must check that itself.
        m_repeatMgr = caster.SkillCaster!.RepeatTriggerMgr;
        m_repeatMgr.AddBulletCnt();
        m_addRepeatMgrBulletCnt = true;
        m_skillId = createParam.skillId;
        m_shootId = createParam.shootId;
        m_battleSide = createParam.side;
        m_sceneLayerMask = createParam.sceneColliderLayerMask;
        m_sceneExceptTag = createParam.sceenColliderExceptTag;
        m_casterSide = caster.ActorEntitySide;
        m_pvpBulletDisapperTime = DisappearTimeOf(caster);
        return true;
    }

    /// <summary>
    /// The first actor of a test that the last test did not touch. An actor is hit when he enters the bullet's way, not
    /// again while he stays in it.
    /// </summary>
    protected ActorEntity? UpdateNewHitActor(List<ActorEntity> currActorList)
    {
        // One actor is reported per test. With A and B both in the way, the first test returns A
        // and the second B. If A then leaves for one test and comes back, he is returned again.
        ActorEntity? entered = null;
        foreach (var actor in currActorList)
        {
            if (m_listInHitActor.Contains(actor))
                continue;
            entered = actor;
            break;
        }
        for (int i = m_listInHitActor.Count - 1; i >= 0; i--)
        {
            if (currActorList.Contains(m_listInHitActor[i]))
                continue;
            // The last entry fills the gap, as the order does not matter here. Walking backwards
            // means that this entry has already been checked.
            m_listInHitActor[i] = m_listInHitActor[^1];
            m_listInHitActor.RemoveAt(m_listInHitActor.Count - 1);
        }
        if (entered is not null)
            m_listInHitActor.Add(entered);
        return entered;
    }

    protected bool RaycastActor(TSVector pos, TSVector forward, out ActorEntityHitInfo hit, FP dist)
    {
        // The result goes into a list shared by the manager's bullets; TakeNewHit must empty it
        // before the next test.
        Context.actorMgr.Physics.RaycastActor(pos, forward, dist, m_ownBulletMgr.m_listHitTemp, m_battleSide);
        return TakeNewHit(out hit);
    }

    protected bool SphereCastActor(TSVector pos, FP radius, TSVector forward, out ActorEntityHitInfo hit, FP dist)
    {
        Context.actorMgr.Physics.SphereCastActor(pos, radius, forward, dist, m_ownBulletMgr.m_listHitTemp, m_battleSide);
        return TakeNewHit(out hit);
    }

    protected bool Raycast(TSVector pos, TSVector forward, out PhyHitInfo hit, FP dist, int layerMask, int exceptTag) =>
        Context.world.Raycast(pos, forward, dist, layerMask, out hit, exceptTag);

    private bool TakeNewHit(out ActorEntityHitInfo hit)
    {
        // Only the actor is filled in; the other fields of the hit keep their defaults.
        hit = default;
        hit.actor = UpdateNewHitActor(m_ownBulletMgr.m_listHitTemp);
        m_ownBulletMgr.m_listHitTemp.Clear();
        return hit.actor != null;
    }

    private void OnDelayDestroy()
    {
        AbortDelayDestroy();
        m_ownBulletMgr.OnDelayDestroy(this);
    }

    /// <summary>
    /// Zero unless the caster is a player whose weapon has both an equipment entry and a weapon
    /// entry in the tables.
    /// </summary>
    private static FP DisappearTimeOf(ActorEntity caster)
    {
        if (!ActorEntityHelper.IsPlayerActor(caster) || caster.CreateData.m_playerParam == null)
            return FP.Zero;
        var equip = ItemConfigMgr.Instance.GetEquipCfg(caster.CreateData.m_playerParam.weaponID);
        return equip == null
            ? FP.Zero
            : ItemConfigMgr.Instance.GetWeaponConfig((WeaponType)equip.WeaponType)?.PvpBulletDisappearTime ?? FP.Zero;
    }
}
