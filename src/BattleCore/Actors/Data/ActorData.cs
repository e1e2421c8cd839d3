namespace BattleCore;

/// <summary>An actor's attributes, and what is left of his hit points, mana and protections.</summary>
public sealed partial class ActorData : ActorEntityCmpt
{
    private readonly List<ActorAttrImpactMgr> m_listImpact = [];
    private readonly List<ActorAttrImpactMgr> m_listRuntimeImpact = [];
    private ActorAttrData m_attrData = null!;
    private ActorAttrData m_runtimeBase = null!;
    private ActorAttrData m_hpPercentBase = null!;
    private bool m_baseChanged = true;
    private bool m_runtimeChanged = true;
    private bool m_hpPercentChanged = true;
    private FP m_hpPercent;
    private long m_hp;
    private int m_mp;
    private int m_shield;
    private int m_shieldNew;
    private int m_noDeathCount;
    private int m_noDeathCountNew;
    private int m_needLearnBuffID;
    private int m_totalUseZhaoShiNum;

    /// <summary>Whoever writes here calls <see cref="MarkBaseImpactDirty"/> afterwards.</summary>
    public ActorAttrData m_baseData = null!;
    public readonly List<uint> m_activeFiveElemSkillIdList = [];
    public int SacredBeastStage;

    public ActorAttrData AttrData => m_attrData;
    public FP HpPercent => m_hpPercent;
    public int HpCount { get; set; }
    public FP ReliveHpPercent { get; set; }
    public int AutoReliveCnt { get; set; }
    public int TotalReliveCnt { get; set; }

    /// <summary>Those of them that nobody asked for.</summary>
    public int FreeReliveCnt { get; set; }

    public int TotalUseZhaoShiNum
    {
        get => m_totalUseZhaoShiNum;
        set
        {
            if (m_totalUseZhaoShiNum == value)
                return;
            m_totalUseZhaoShiNum = value;
            BLogger.Info("---------------TotalUseZhaoShiNum value: {0}", value);
        }
    }

    /// <summary>Hit points and their maximum stay below 2^31.</summary>
    public long HP
    {
        get => m_hp;
        set
        {
            if (m_hp == value)
                return;
            long old = m_hp;
            m_hp = value;
            m_hpPercent = m_attrData.MaxHP == 0 ? FP.One : TSMath.Clamp01((FP)m_hp / (FP)m_attrData.MaxHP);
            if (NeedHpPercentChgRefresh())
            {
                m_hpPercentChanged = true;
                RefreshAttr();
            }
            ActorEntityEventHelper.SendHpChg(m_actor, m_hpPercent, value < old);
            if (value < old)
                m_actor.SendVisualEvent(EntityVisualEvent.PLAYER_ENTITY_DECREASE_HP, null, true, false);
            m_actor.OnCheckHpPercentChange();
        }
    }

    public int MP
    {
        get => m_mp;
        set
        {
            int old = m_mp;
            m_mp = Math.Max(0, Math.Min(value, m_attrData.MaxMP));
            if (value == old)
                return;
            ActorEntityEventHelper.SendMpChg(m_actor);
            if (m_actor.visual != null)
                m_actor.SendVisualEvent(EntityVisualEvent.PLAYER_ENTITY_MP_CHG, old > value, true, false);
        }
    }

    public int Shield
    {
        get => m_shield;
        set
        {
            if (m_shield == value)
                return;
            int old = m_shield;
            m_shield = Math.Max(value, 0);
            BLogger.Info("---------------shield value: {0}", m_shield);
            ActorEntityEventHelper.SendShieldChg(m_actor, old + m_shieldNew, m_shield + m_shieldNew);
        }
    }

    /// <summary>Spent before <see cref="Shield"/>, and limited by an attribute.</summary>
    public int ShieldNew
    {
        get => m_shieldNew;
        set
        {
            if (m_shieldNew == value)
                return;
            int old = m_shieldNew;
            long limit = Math.Min((long)m_attrData.MaxHP * (long)m_attrData.ShieldUpLimit, int.MaxValue);
            m_shieldNew = (int)Math.Max(0, Math.Min(value, limit));
            BLogger.Info("---------------shieldNew value: {0}", m_shieldNew);
            ActorEntityEventHelper.SendShieldChg(m_actor, old + m_shield, m_shieldNew + m_shield);
        }
    }

    public int NoDeathCount
    {
        get => m_noDeathCount;
        set
        {
            if (m_noDeathCount == value)
                return;
            int old = m_noDeathCount;
            m_noDeathCount = value;
            ActorEntityEventHelper.SendNoDeathChg(m_actor, old + m_noDeathCountNew, value + m_noDeathCountNew);
        }
    }

    public int NoDeathCountNew
    {
        get => m_noDeathCountNew;
        set
        {
            if (m_noDeathCountNew == value)
                return;
            int old = m_noDeathCountNew;
            m_noDeathCountNew = value;
            ActorEntityEventHelper.SendNoDeathChg(m_actor, old + m_noDeathCount, value + m_noDeathCount);
        }
    }

    /// <summary>The buff that comes when one of <see cref="NoDeathCountNew"/> is spent.</summary>
    public int NeedLearnBuffID
    {
        get => m_needLearnBuffID;
        set
        {
            if (m_needLearnBuffID == value)
                return;
            m_needLearnBuffID = value;
            m_actor.SendVisualEvent(EntityVisualEvent.LEVEL_SACRED_BEAST_NEED_LEARN_BUFFID_TRIGGER, null, true, false);
        }
    }

    public override void Awake()
    {
        FMemPool<ActorAttrData> pool = FMemPool<ActorAttrData>.Instance;
        m_attrData = pool.Alloc();
        m_baseData = pool.Alloc();
        m_runtimeBase = pool.Alloc();
        m_hpPercentBase = pool.Alloc();
    }

    public override void OnDestroy()
    {
        ClearImpactList(m_listImpact, true);
        ClearImpactList(m_listRuntimeImpact, false);
        TotalReliveCnt = 0;
        FreeReliveCnt = 0;
        FMemPool<ActorAttrData> pool = FMemPool<ActorAttrData>.Instance;
        pool.Free(m_attrData);
        pool.Free(m_baseData);
        pool.Free(m_runtimeBase);
        pool.Free(m_hpPercentBase);
    }

    public void ClearImpactList(List<ActorAttrImpactMgr> listImpact, bool free)
    {
        foreach (ActorAttrImpactMgr impactMgr in listImpact)
        {
            impactMgr.m_changed = null;
            if (free)
                FMemPool<ActorAttrImpactMgr>.Instance.Free(impactMgr);
        }
        listImpact.Clear();
    }

    /// <summary>The group is the actor's from now on.</summary>
    public void RegAttrImpact(ActorAttrImpactMgr impactMgr)
    {
        m_listImpact.Add(impactMgr);
        impactMgr.m_changed = MarkBaseImpactDirty;
        m_baseChanged = true;
    }

    public void RegRuntimgAttrImpact(ActorAttrImpactMgr impactMgr)
    {
        m_runtimeChanged = true;
        m_listRuntimeImpact.Add(impactMgr);
        impactMgr.m_changed = MarkRuntimeImpactDirty;
    }

    public void UnRegRuntimeAttrImpact(ActorAttrImpactMgr impactMgr)
    {
        if (!m_listRuntimeImpact.Remove(impactMgr))
            return;
        m_runtimeChanged = true;
        impactMgr.m_changed = null;
    }

    public void MarkBaseImpactDirty()
    {
        m_baseChanged = true;
        RefreshAttr();
    }

    public void MarkRuntimeImpactDirty()
    {
        m_runtimeChanged = true;
        RefreshAttr();
    }

    /// <summary>
    /// From the base through its groups, the run-time groups and what
    /// depends on lost hit points; only from the first changed step on.
    /// </summary>
    public void RefreshAttr()
    {
        FP oldSpeed = m_attrData.MoveSpeed;
        BigNumber oldMaxHp = m_attrData.MaxHP;
        if (m_baseChanged)
        {
            m_attrData.Set(m_baseData);
            foreach (ActorAttrImpactMgr impactMgr in m_listImpact)
                impactMgr.RefreshFinalAttr(m_attrData);
            m_runtimeBase.Set(m_attrData);
            RefreshFromRuntime();
        }
        else if (m_runtimeChanged)
        {
            m_attrData.Set(m_runtimeBase);
            RefreshFromRuntime();
        }
        else if (m_hpPercentChanged)
        {
            m_attrData.Set(m_hpPercentBase);
            RefreshHpPercentAttr(m_attrData);
        }
        m_baseChanged = false;
        m_runtimeChanged = false;
        m_hpPercentChanged = false;

        if (m_attrData.MoveSpeed != oldSpeed)
            ActorEntityEventHelper.SendMoveSpeedChanged(m_actor);
        if (m_attrData.MaxHP != oldMaxHp)
            FollowMaxHp(oldMaxHp);
    }

    public void RefreshRuntimeAttr(ActorAttrData attr)
    {
        foreach (ActorAttrImpactMgr impactMgr in m_listRuntimeImpact)
            impactMgr.RefreshFinalAttr(attr);
    }

    public void RefreshHpPercentAttr(ActorAttrData attr)
    {
        FP lost = FP.One - m_hpPercent;
        FP k = attr.HPPercentAddAtkDamage;
        if (k != FP.Zero)
            attr.Damage += attr.Damage * lost * k;

        k = attr.HPPercentAddAtkSpeed;
        if (k != FP.Zero)
            attr.AttackSpeed -= lost * k * attr.AttackSpeed;

        k = attr.HPPercentAddRecoveryHp;
        if (k != FP.Zero)
        {
            attr.RecoveryHpVal += lost * k * attr.RecoveryHpVal;
            attr.RecoveryHpPercent += lost * k * attr.RecoveryHpPercent;
        }

        k = attr.HPPercentAddDogeRatio;
        if (k != FP.Zero)
            attr.DodgeRatio += lost * k * attr.DodgeRatio;

        k = attr.HPPercentAddDamageReduceRatio;
        if (k != FP.Zero)
        {
            attr.BulletDamageReduceRatio += lost * k;
            attr.CollisionDamageReduceRatio += lost * k;
        }
    }

    public bool NeedHpPercentChgRefresh() =>
        m_attrData.HPPercentAddAtkDamage != FP.Zero
        || m_attrData.HPPercentAddAtkSpeed != FP.Zero
        || m_attrData.HPPercentAddRecoveryHp != FP.Zero
        || m_attrData.HPPercentAddDogeRatio != FP.Zero
        || m_attrData.HPPercentAddDamageReduceRatio != FP.Zero;

    private void RefreshFromRuntime()
    {
        RefreshRuntimeAttr(m_attrData);
        m_hpPercentBase.Set(m_attrData);
        RefreshHpPercentAttr(m_attrData);
    }

    private void FollowMaxHp(BigNumber oldMaxHp)
    {
        BigNumber maxHp = m_attrData.MaxHP;
        if (maxHp > oldMaxHp)
        {
            ActorEntityHelper.DirectAddHp(m_actor, maxHp - oldMaxHp);
        }
        else if (m_hp > maxHp)
        {
            ActorEntityHelper.DirectAddHp(m_actor, maxHp - m_hp);
            HP = maxHp;
        }
    }
}
