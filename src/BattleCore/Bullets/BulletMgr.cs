/*
 * Owns the bullets of a battle from creation until they go back to their pools. Each Create method
 * checks the caster's repeat manager, takes a bullet from the pool and lets Accept list it or
 * return it. FixedUpdate moves the listed bullets and hands an ended one to DoDestroyBullet, which
 * frees it at once or parks it in m_listDelayDestroy until its timer calls OnDelayDestroy. A
 * bullet is in at most one of the two lists.
 */
namespace BattleCore;

/// <summary>Makes the bullets of a battle, moves them once a frame and takes them away.</summary>
public class BulletMgr : BattleSystem
{
    private readonly List<Bullet> m_listBullet = [];
    /// <summary>
    /// Ended bullets waiting for their timer. They are no longer updated.
    /// </summary>
    private readonly List<Bullet> m_listDelayDestroy = [];

    /// <summary>Scratch for the searches of the elements that fire; no search starts inside another.</summary>
    internal readonly FMultiList<ActorEntity> m_listResult = new();

    /// <summary>Whom the way of a bullet touches.</summary>
    internal readonly List<ActorEntity> m_listHitTemp = [];

    /// <summary>Repeat managers whose owner is gone and whose last bullets still fly.</summary>
    internal readonly List<SkillRepeatMgr> m_listWaitFree = [];

    /// <summary>The one delayed summon that can wait.</summary>
    internal FTimer? m_summonTimer;

    /// <summary>
    /// The scene mask, the excepted tag and the shoot id stay zero; a caller that needs them sets
    /// them on the returned struct.
    /// </summary>
    public CreateBulletBaseParam CreateBaseParam(ActorEntity caster, uint skillId, SkillAttrDamageData[] damageAttr) =>
        new()
        {
            bulletMgr = this,
            caster = caster,
            skillId = skillId,
            attrData = damageAttr,
            side = ActorEntityHelper.GetEnemySide(caster),
        };

    /// <summary>
    /// Null when there is no caster, when he has no SkillCaster, or when his repeat manager is
    /// marked as destroyed.
    /// </summary>
    public SkillRepeatMgr? GetRepeatMgr(in CreateBulletBaseParam baseParam) =>
        baseParam.caster?.SkillCaster?.RepeatTriggerMgr is { m_destroy: false } repeatMgr ? repeatMgr : null;

    public void CreateFlyBullet(
        CreateBulletBaseParam baseParam,
        CreatFlyBulletParam flyBulletParam,
        SkillBulletHandle.CreateBulletCallBack? callback
    )
    {
        if (!CanCreate(baseParam))
            return;
        var bullet = Alloc<FlyBullet>();
        // The callback runs only for an accepted bullet, which is in the list by then.
        if (Accept(bullet, bullet.Create(baseParam, flyBulletParam)))
            callback?.Invoke((int)SkillBulletType.FlyBullet, bullet);
    }

    public void CreateRayBullet(
        CreateBulletBaseParam baseParam,
        CreateRayBulletParam rayParam,
        SkillBulletHandle.CreateBulletCallBack? callback
    )
    {
        if (!CanCreate(baseParam))
            return;
        var bullet = Alloc<RayBullet>();
        if (Accept(bullet, bullet.Create(baseParam, rayParam)))
            callback?.Invoke((int)SkillBulletType.RayBullet, bullet);
    }

    public ShootPointBullet? CreateShootPointBullet(
        CreateBulletBaseParam baseParam,
        SkillElemShootPoint elemData,
        ActorEntity? target,
        SkillShootPointNumLimit? sharedLimit,
        FP damageRatio,
        FP fiveDamageRatio
    ) =>
        DoCreateShootPointBullet(
            baseParam,
            CreateShootPointBulletParam.CreateParam(elemData, target, sharedLimit),
            damageRatio,
            fiveDamageRatio
        );

    public ShootPointBullet? CreateShootPointBullet(
        CreateBulletBaseParam baseParam,
        SkillElemShootPoint elemData,
        TSVector initPos,
        TSVector initForward,
        SkillShootPointNumLimit? sharedLimit
    ) =>
        DoCreateShootPointBullet(
            baseParam,
            CreateShootPointBulletParam.CreateParam(elemData, initPos, initForward, sharedLimit),
            FP.One,
            FP.One
        );

    public ShootPointBullet? DoCreateShootPointBullet(
        CreateBulletBaseParam baseParam,
        CreateShootPointBulletParam shootPointParam,
        FP damageRatio,
        FP fiveDamageRatio
    )
    {
        if (!CanCreate(baseParam))
            return null;
        var bullet = Alloc<ShootPointBullet>();
        bullet.SetDamageRatio(damageRatio, fiveDamageRatio);
        return Accept(bullet, bullet.Create(baseParam, shootPointParam)) ? bullet : null;
    }

    public void CreateLightChainBullet(CreateBulletBaseParam baseParam, CreatLightChainBulletParam lightParam)
    {
        if (!CanCreate(baseParam))
            return;
        var bullet = Alloc<LightChainBullet>();
        Accept(bullet, bullet.Create(baseParam, lightParam));
    }

    public void AddBulletList(Bullet bullet) => m_listBullet.Add(bullet);

    /// <param name="bindSeq">The serial read at creation: the object may have become another area since.</param>
    public void DestroyBindShootPointBullet(ShootPointBullet bullet, uint bindSeq)
    {
        if (bullet.m_sessSeq == bindSeq)
            bullet.m_waitFree = true;
    }

    public void DestoryBindNormalBullet(Bullet bullet) => bullet.m_waitFree = true;

    /// <summary>Ends the flying bullets that can hit a side.</summary>
    public void ClearFlyBulletBySide(ActorEntitySide side)
    {
        foreach (var bullet in m_listBullet)
            if (bullet is FlyBullet flying && flying.m_battleSide.IsMatch(side))
                flying.MarkWaitDestroy();
    }

    /// <summary>
    /// True when no listed bullet matches both actor and skill. One that only waits for its delayed
    /// end counts as destroyed.
    /// </summary>
    public bool CheckCurBulletIsDestroy(uint actorId, uint skillId)
    {
        foreach (var bullet in m_listBullet)
            if (bullet.m_skillId == skillId && bullet.GetCaster() is { } caster && caster.ActorID == actorId)
                return false;
        return true;
    }

    public List<Bullet> GetBulletsForDebug() => m_listBullet;

    public override void FixedUpdate()
    {
        if (m_listBullet.Count == 0)
            return;
        FP now = Context.time;
        FP step = Context.deltaTime;
        FP slowStep = SlowedStep(step);
        // Count is read anew on each turn, so a bullet fired during another's Update joins at the
        // end and moves in the same frame.
        for (int i = 0; i < m_listBullet.Count; i++)
        {
            var bullet = m_listBullet[i];
            // Only bullets that can hit the attacking side get the slowed step; the others keep
            // the full one.
            if (bullet.Update(now, bullet.m_battleSide.IsMatch(ActorEntitySide.SideAtk) ? slowStep : step))
                continue;
            // The last one takes the free place and its turn.
            int last = m_listBullet.Count - 1;
            // If B ends in A, B, C, D, the list becomes A, D, C and the step back of i makes D the
            // next to move.
            m_listBullet[i] = m_listBullet[last];
            m_listBullet.RemoveAt(last);
            DoDestroyBullet(bullet);
            i--;
        }
        Context.actorMgr.ResetFindEnemyActorList();
        // A second pass, after all moves and removals, so that only surviving bullets flush their
        // events.
        for (int i = 0; i < m_listBullet.Count; i++)
            m_listBullet[i].FlushVisualEvent();
    }

    public override void OnDestroy()
    {
        // Bullets go first because their Destroy lowers the counts of the repeat managers that are
        // checked next.
        ClearBullet();
        while (m_listWaitFree.Count > 0)
        {
            var repeatMgr = m_listWaitFree[^1];
            repeatMgr.CheckCanDestroy();
            // Shortens the list even if the check has not removed the manager; if it has, this
            // finds nothing. Without it the loop might not end.
            m_listWaitFree.Remove(repeatMgr);
        }
    }

    public void ClearBullet()
    {
        foreach (var bullet in m_listBullet)
            bullet.SelfDestroy();
        m_listBullet.Clear();
        foreach (var bullet in m_listDelayDestroy)
        {
            // The timer must be stopped first, or it would later fire on a bullet that is already
            // back in its pool.
            bullet.AbortDelayDestroy();
            bullet.SelfDestroy();
        }
        m_listDelayDestroy.Clear();
    }

    public void DoDestroyBullet(Bullet bullet)
    {
        FP delay = bullet.GetDelayDestroyTime();
        // The caller has already taken the bullet off m_listBullet, so it sits in only one list
        // while it waits.
        if (delay > FP.Zero)
        {
            m_listDelayDestroy.Add(bullet);
            bullet.StartDelayDestroy(delay);
        }
        else
            bullet.SelfDestroy();
    }

    public void OnDelayDestroy(Bullet bullet)
    {
        m_listDelayDestroy.Remove(bullet);
        bullet.SelfDestroy();
    }

    private FP SlowedStep(FP step)
    {
        FP slow = Context.globalAttr.m_attrData.m_bulletDecSpeed;
        // A sum above one would turn the step negative and send bullets backwards. It is cut so
        // that step * FP.EN2 remains.
        if (slow > FP.One)
            slow = FP.One - FP.EN2;
        // A sum of 0.3 leaves 0.7 of the step; zero or a negative sum leaves it whole.
        return slow > FP.Zero ? step * (FP.One - slow) : step;
    }

    private bool CanCreate(in CreateBulletBaseParam baseParam)
    {
        // Checked before a bullet is taken from the pool, so a refusal leaves nothing to clean up.
        if (GetRepeatMgr(baseParam) != null)
            return true;
        BLogger.EditorWarning("SkillId[{0}] repeat mgr is destroy", baseParam.skillId);
        return false;
    }

    private T Alloc<T>()
        where T : Bullet, new()
    {
        var bullet = FMemPool<T>.Instance.Alloc();
        // Comes before Create because the bullet reaches timers, physics and the actors through
        // its Context.
        bullet.InitEntity(Context);
        return bullet;
    }

    private bool Accept(Bullet bullet, bool created)
    {
        if (created)
            AddBulletList(bullet);
        else
            bullet.SelfDestroy();
        return created;
    }
}
