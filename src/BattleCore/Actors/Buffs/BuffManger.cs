namespace BattleCore;

/// <summary>An actor's buffs. Time works on them through timers, so before anybody acts in a frame.</summary>
public sealed partial class BuffManger : ActorEntityCmpt
{
    /// <summary>A buff may add others while it is being added, but data that goes round in circles ends here.</summary>
    private const int MaxAddDepth = 32;

    private readonly Dictionary<int, BufferItem> m_allBuff = [];
    private readonly List<BufferItem> m_listBuff = [];
    private readonly List<BufferItem> m_listToDel = [];
    private ActorAttrImpactMgr m_impactMgr = null!;
    private int m_addDepth;
    private FP m_restEnd;

    public readonly BuffMangerVisualInter VisualInter = new();

    public override void Awake()
    {
        m_impactMgr = FMemPool<ActorAttrImpactMgr>.Instance.Alloc();
        m_impactMgr.Init("BuffMgr");
        m_actor.ActorData.RegRuntimgAttrImpact(m_impactMgr);
        ResetBuffState(m_buffState);
        AddEventListener<ActorStateID, ActorStateID>(ActorEntityEventType.ActorStateChanged, OnActorStateChanged);
        m_stateMgr.InitAllState(m_actor);
        AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            ActorEntityEventType.SkillImpacted,
            OnSkillImpacted
        );
        AddEventListener<bool>(ActorEntityEventType.BuffImpactInvsible, OnBuffImpactInvisible);
        AddEventListener<int, int>(ActorEntityEventType.ActorShiledChanged, OnShieldChanged);
        AddEventListener<int, int>(ActorEntityEventType.ActorNoDeathCountChange, OnNoDeathCountChange);
        m_colliderVisible = !m_actor.ConfigData.m_defaultNoCollider;
    }

    public override void Start()
    {
        ActorData data = m_actor.ActorData;
        if (data.Shield + data.ShieldNew != 0)
            OnShieldChanged(0, data.Shield + data.ShieldNew);
        if (data.NoDeathCount + data.NoDeathCountNew != 0)
            OnNoDeathCountChange(0, data.NoDeathCount + data.NoDeathCountNew);
    }

    public override void OnVisualReady()
    {
        if (m_actor.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityBuffVisualBind>(EntityVisualEvent.ACTOR_BUFF_VISUAL_BIND);
        param.visualInter = VisualInter;
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_BUFF_VISUAL_BIND, param, false, true);
    }

    public override void OnDestroy()
    {
        m_actor.ActorData.UnRegRuntimeAttrImpact(m_impactMgr);
        ClearAllBuff(true);
        m_stateMgr.Destroy();
        FMemPool<ActorAttrImpactMgr>.Instance.Free(m_impactMgr);
    }

    public bool AddBuff(int buffId, ActorEntity? caster, bool fromRandomSkill, int stackNum) =>
        AddBuff(buffId, caster, fromRandomSkill, stackNum, FP.Zero);

    /// <param name="stackNum">Below 1: one more.</param>
    /// <returns>False when the buff is unknown or the actor refuses it.</returns>
    public bool AddBuff(int buffId, ActorEntity? caster, bool fromRandomSkill, int stackNum, FP promoteVal)
    {
        if (m_addDepth >= MaxAddDepth)
        {
            BLogger.EditorFatal("buff {0} of actor {1} adds itself without end", buffId, m_actor.ActorID);
            return false;
        }
        // whoever is gone has given his attributes back, and they may be another's by now
        if (m_actor.IsDestroyed)
            return false;
        m_addDepth++;
        try
        {
            if (m_allBuff.TryGetValue(buffId, out BufferItem? item))
                return AddAgain(item, stackNum);
            BuffConfigClient? config = BuffConfigMgr.Instance.GetBuffConfig(buffId);
            if (config == null && buffId != 0)
                BLogger.Warning("there is no buff {0}", buffId);
            if (config == null || IsRefusedByArmor(config.buffConfig) || IsRefusedByRest(config))
                return false;
            AddNew(buffId, caster, config, fromRandomSkill, stackNum, promoteVal);
            return true;
        }
        finally
        {
            m_addDepth--;
        }
    }

    public void RmvBuff(int buffId)
    {
        if (!m_allBuff.TryGetValue(buffId, out BufferItem? item))
            return;
        VisualInter.OnBuffRmv?.Invoke(buffId);
        RemoveBuffFromList(item);
        RefreshBuffAttr();
        UpdateBuffState();
        ActorEntityEventHelper.SendActorBuffRmv(m_actor, buffId);
        SendBuffChange(buffId);
    }

    public void MarkBuffToRemove(int buffId) => GetBufferItem(buffId)?.MarkToFree();

    /// <summary>Takes one stack away; what is left starts anew, cast by the actor himself.</summary>
    public void LoseBuff(int buffId)
    {
        if (!m_allBuff.TryGetValue(buffId, out BufferItem? item))
            return;
        int left = item.BuffStackNum - 1;
        bool fromRandomSkill = item.m_fromRandomSkill;
        RmvBuff(buffId);
        if (left > 0)
            AddBuff(buffId, m_actor, fromRandomSkill, left);
    }

    public void ChangeBuffStack(int buffId, int cnt)
    {
        if (!m_allBuff.TryGetValue(buffId, out BufferItem? item) || cnt < 1 || cnt >= item.BuffStackNum)
            return;
        bool fromRandomSkill = item.m_fromRandomSkill;
        RmvBuff(buffId);
        AddBuff(buffId, m_actor, fromRandomSkill, cnt);
    }

    public void RemoveStateTypeBuff(int stateId)
    {
        RemoveStateTypeBuffNoRefresh(stateId);
        RefreshBuffAttr();
        UpdateBuffState();
    }

    public void RemoveStateTypeBuffNoRefresh(int stateId)
    {
        int first = m_listToDel.Count;
        foreach (BufferItem item in m_listBuff)
        {
            if (item.m_baseConfig.State.StateID == stateId)
                m_listToDel.Add(item);
        }
        for (int i = first; i < m_listToDel.Count; i++)
        {
            BufferItem item = m_listToDel[i];
            // What the end of another one set off may have ended this one too.
            if (!m_listBuff.Contains(item) || item.m_baseConfig.State.StateID != stateId)
                continue;
            int buffId = item.BuffID;
            VisualInter.OnBuffRmv?.Invoke(buffId);
            RemoveBuffFromList(item);
            ActorEntityEventHelper.SendActorBuffRmv(m_actor, buffId);
        }
        m_listToDel.RemoveRange(first, m_listToDel.Count - first);
    }

    public void ClearAllBuff(bool fromDestroy)
    {
        for (int i = 0; i < m_listBuff.Count; i++)
        {
            if (!fromDestroy)
                ActorEntityEventHelper.SendActorBuffRmv(m_actor, m_listBuff[i].BuffID);
            FMemPool<BufferItem>.Instance.Free(m_listBuff[i]);
        }
        m_allBuff.Clear();
        m_listBuff.Clear();
        if (!fromDestroy)
            UpdateBuffState();
        m_damageAdjustList = null;
        m_processCauseDeathList = null;
    }

    public void ClearAllBuffOnLeaveLevel()
    {
        for (int i = m_listBuff.Count - 1; i >= 0; i--)
        {
            if (i >= m_listBuff.Count)
                continue;
            BufferItem item = m_listBuff[i];
            ActorEntityEventHelper.SendActorBuffRmv(m_actor, item.BuffID);
            RemoveBuffFromList(item);
        }
        UpdateBuffState();
    }

    public BufferItem? GetBufferItem(int buffId) => m_allBuff.GetValueOrDefault(buffId);

    public int GetBuffCount() => m_listBuff.Count;

    /// <summary>The list itself, not a copy.</summary>
    public List<BufferItem> GetBuffList() => m_listBuff;

    public List<BufferItem> GetAllBuffItem() => m_listBuff;

    public int GetSpecifiedBuffStack(int buffId) => GetBufferItem(buffId)?.BuffStackNum ?? -1;

    /// <summary>The buffs that a player takes along into the next level.</summary>
    public List<BufferItem> GetNeedRecordBuffList() =>
        m_listBuff.FindAll(item => item.m_baseConfig.ReplaceType == BuffReplaceType.StackAndRecord);

    public bool CheckShieldBuff()
    {
        foreach (BufferItem item in m_listBuff)
        {
            if (item.IsShieldKind)
                return true;
        }
        return false;
    }

    public void OnBattleFinish() => CalcBattleEndBuffAttr();

    public void CalcBattleEndBuffAttr()
    {
        for (int i = 0; i < m_listBuff.Count; i++)
        {
            if ((SkillAttrDamageType)m_listBuff[i].m_attrConfig.DotDamageData.AttrType == SkillAttrDamageType.ATTR_TYPE_HP_RATIO)
                m_listBuff[i].CalcBattleEndBuffAttr();
        }
    }

    /// <summary>All attribute changes are built anew from the buffs there are.</summary>
    public void RefreshBuffAttr()
    {
        m_impactMgr.ClearImpact();
        bool hasShield = m_actor.ActorData.Shield != 0 || m_actor.ActorData.ShieldNew != 0;
        foreach (BufferItem item in m_listBuff)
        {
            BuffAttrConfig level = item.m_attrConfig;
            if ((item.m_fromRandomSkill && level.IsCheckShield == 0) || (!hasShield && item.IsShieldKind))
                continue;
            foreach (ResAttrImpactData attr in level.AttrData)
                m_impactMgr.AddAttrImpact(
                    attr,
                    (ActorAttrAddType)attr.AddType == ActorAttrAddType.ABSOLUTE_VAL ? item.PromoteVal : FP.Zero
                );
        }
        m_impactMgr.SetDirty();
    }

    private bool IsRefusedByArmor(BuffConfig config)
    {
        if (!m_superArmor)
            return false;
        return (BuffStateID)config.State.StateID == BuffStateID.BUFF_STATE_SLEEP
            || ((BuffStateID)config.State.StateID == BuffStateID.BUFF_STATE_STUN && !m_pressStun);
    }

    /// <summary>Who has just been held is left alone for a moment, whatever would hold him next.</summary>
    private bool IsRefusedByRest(BuffConfigClient config)
    {
        FP rest = config.buffConfig.Rest;
        if (rest <= FP.Zero)
            return false;
        if (Context.time < m_restEnd)
            return true;
        m_restEnd = Context.time + config.FindAttr(1).DurTime + rest;
        return false;
    }

    private bool AddAgain(BufferItem item, int stackNum)
    {
        BuffConfig config = item.m_baseConfig;
        int oldStack = item.BuffStackNum;
        if (
            config.ReplaceType == BuffReplaceType.Refuse
            || (config.ReplaceType == BuffReplaceType.StackToTrigger && oldStack >= config.TriggerStackNum)
            || IsRefusedByArmor(config)
        )
            return false;

        int buffId = item.BuffID;
        if (item.ReplaceAdd(stackNum))
            RefreshBuffAttr();
        SendBuffChange(buffId);
        if (item.BuffStackNum != oldStack)
            SendStackChanged(buffId);
        if (config.ReplaceType == BuffReplaceType.StackToTrigger && item.BuffStackNum == config.TriggerStackNum)
            UpdateBuffState();
        return true;
    }

    private void AddNew(int buffId, ActorEntity? caster, BuffConfigClient config, bool fromRandomSkill, int stackNum, FP promoteVal)
    {
        BufferItem item = FMemPool<BufferItem>.Instance.Alloc();
        item.Create(m_actor, caster, this, buffId, config, fromRandomSkill, stackNum, promoteVal);
        // Its own first tick or function can have added it: the one that is listed stays, and this is no second one.
        if (m_allBuff.ContainsKey(buffId))
        {
            FMemPool<BufferItem>.Instance.Free(item);
            return;
        }
        m_allBuff.Add(buffId, item);
        m_listBuff.Add(item);
        RefreshBuffAttr();
        UpdateBuffState();
        ActorEntityEventHelper.SendActorBuffAdd(m_actor, item);
        VisualInter.OnBuffAdd?.Invoke(item);
        SendBuffChange(buffId);
    }

    private void RemoveBuffFromList(BufferItem item)
    {
        int buffId = item.BuffID;
        BLogger.Info("remove buff: {0}", buffId);
        // Off the lists first: what its end sets off must not find it any more.
        m_allBuff.Remove(buffId);
        m_listBuff.Remove(item);
        FMemPool<BufferItem>.Instance.Free(item);
        if (m_actor.ActorType == ActorEntityType.eMonster && !CheckShieldBuff())
            m_actor.ActorData.ShieldNew = 0;
    }

    private void SendBuffChange(int buffId)
    {
        if (m_actor.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityBuffChangeParam>(EntityVisualEvent.ACTOR_BUFF_CHANGE);
        param.buffId = buffId;
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_BUFF_CHANGE, param, false, true);
    }

    private void SendStackChanged(int buffId)
    {
        if (m_actor.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityBuffStackNumChanged>(EntityVisualEvent.ACTOR_BUFF_STACK_CHANGED);
        param.BuffId = buffId;
        m_actor.SendVisualEvent(EntityVisualEvent.ACTOR_BUFF_STACK_CHANGED, param, false, true);
    }

    private void OnActorStateChanged(ActorStateID old, ActorStateID newVal)
    {
        if (newVal != ActorStateID.Die || !Context.IsPvpBattle)
            return;
        for (int i = m_listBuff.Count - 1; i >= 0; i--)
        {
            if (i < m_listBuff.Count && m_listBuff[i].m_attrConfig.RemoveWhenDie == 1)
                RmvBuff(m_listBuff[i].BuffID);
        }
    }

    private void OnShieldChanged(int old, int newVal)
    {
        int buffId = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.ShieldFuncBuffId);
        if (old == 0)
        {
            AddBuff(buffId, null, false, 0);
            BLogger.Info("Add Shield Buff: {0}", buffId);
        }
        else if (newVal == 0)
        {
            MarkBuffToRemove(buffId);
        }
        if (newVal < 1 && CheckShieldBuff())
            RefreshBuffAttr();
    }

    private void OnNoDeathCountChange(int old, int newVal)
    {
        int buffId = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.NoDeathFuncBuffId);
        if (old == 0)
            AddBuff(buffId, null, false, 0);
        else if (newVal == 0)
            MarkBuffToRemove(buffId);
    }
}
