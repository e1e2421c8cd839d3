/*
 * Runs one buff from creation to removal. Create fills the pooled object and starts its expiry
 * timer, its ticks in BuffDot and, if the config names one, a BuffBaseFunc. ReplaceAdd handles a
 * repeated add by changing the timer or the level, and a new level is handed on to the ticks and
 * the function. Expiry goes through the manager: the timer calls RmvBuff with BuffID. Destroy
 * gives back all that Create started and must come before the object is used again.
 */
namespace BattleCore;

/// <summary>One buff on an actor. After its removal it may serve another one: nobody keeps it.</summary>
public sealed class BufferItem : FMemPoolObject
{
    /// <summary>
    /// Made once in the constructor and kept through all uses of the object, so that starting a
    /// timer needs no new delegate.
    /// </summary>
    private readonly Action m_buffExpired;
    private readonly BuffDot m_dot = new();
    private BuffConfigClient m_clientConfig = null!;
    /// <summary>
    /// Holds either the expiry timer or the one from MarkToFree, so at most one removal is pending.
    /// </summary>
    private FTimer? m_durTimer;
    private BuffManger? m_buffMgr;
    private BuffBaseFunc? m_buffFunc;
    private FP m_promteVal;

    public int BuffStackNum;
    public int BuffID;
    public BuffConfig m_baseConfig = null!;
    public BuffAttrConfig m_attrConfig = null!;
    public bool m_fromRandomSkill;

    public BufferItem() => m_buffExpired = DestroyBuffFromTimer;

    public BattleContext Context => m_buffMgr!.Context;
    public BuffDot Dot => m_dot;
    public FP PromoteVal => m_promteVal;

    public bool IsShieldKind =>
        (SkillAttrDamageType)m_attrConfig.DotDamageData.AttrType is SkillAttrDamageType.ATTR_SHIELD or SkillAttrDamageType.ATTR_SHIELD_NEW;

    public void InitFromPool()
    {
        m_baseConfig = null!;
        m_attrConfig = null!;
    }

    /// <summary>
    /// The timer is stopped first because Context is reached through m_buffMgr, which is cleared
    /// further down.
    /// </summary>
    public void Destroy()
    {
        StopDurTimer();
        m_dot.Destroy();
        m_buffFunc?.Destroy();
        m_buffFunc = null;
        m_buffMgr = null;
        m_fromRandomSkill = false;
        m_baseConfig = null!;
        m_attrConfig = null!;
    }

    public void Create(
        ActorEntity owner,
        ActorEntity? caster,
        BuffManger buffMgr,
        int buffId,
        BuffConfigClient config,
        bool fromRandomSkill,
        int stackNum,
        FP promoteVal
    )
    {
        BuffStackNum = Math.Max(stackNum, 1);
        BuffID = buffId;
        m_buffMgr = buffMgr;
        m_clientConfig = config;
        m_baseConfig = config.buffConfig;
        // The attributes depend on the level, so this follows the clamp above: a stackNum of 0
        // reads the entry for level 1.
        m_attrConfig = config.FindAttr(BuffStackNum);
        m_fromRandomSkill = fromRandomSkill;
        // BUFF_TRIGGER_STATUS gets no timer here; its first one comes from a later SetDurtime in
        // ReplaceAdd or ChangeStack.
        if ((BuffTimeType)m_baseConfig.TimeType == BuffTimeType.BUFF_TIME_DURING)
            SetDurtime(m_attrConfig.DurTime);
        m_promteVal = promoteVal;
        m_dot.Init(this, owner, caster, buffId, m_attrConfig.DotDamageData, m_attrConfig.DotTickConfig, fromRandomSkill, promoteVal);
        // Comes last because the function's OnCreate may already read BuffID and m_attrConfig from
        // this item.
        CreateFunc(owner);
    }

    /// <summary>The buff was added again. True when its level was read anew.</summary>
    public bool ReplaceAdd(int stackNum)
    {
        bool attrChanged = false;
        switch (m_baseConfig.ReplaceType)
        {
            case BuffReplaceType.Refresh:
                SetDurtime(m_attrConfig.DurTime);
                break;
            case BuffReplaceType.Extend:
                // Adds a full duration to what remains: a timer due at 12, seen at time 10 with a
                // duration of 5, is replaced by one of 7. Without a running timer nothing is
                // extended.
                if (!FTimer.IsNull(m_durTimer))
                    SetDurtime(m_durTimer.m_triggerTime - Context.time + m_attrConfig.DurTime);
                break;
            default:
                ChangeStack(stackNum);
                attrChanged = true;
                break;
        }
        // Follows the switch, so that a tick on adding uses the values of the new level.
        if (m_attrConfig.DotTickConfig.TickWhenAdd != 0)
            m_dot.Dot();
        return attrChanged;
    }

    /// <summary>Removed with the next run of the once-per-frame timers.</summary>
    public void MarkToFree()
    {
        // A null manager means the item was destroyed, and Context could not be reached.
        if (m_buffMgr == null)
            return;
        StopDurTimer();
        m_durTimer = Context.timerMgr.CreateOnceFrameTimer("BuffExpire", m_buffExpired);
    }

    public void TriggerEffect() => m_buffMgr?.VisualInter.OnBuffTriggerEffect?.Invoke(this);

    public void CalcBattleEndBuffAttr() => m_dot.CalcBattleEndBuffAttr();

    private void CreateFunc(ActorEntity owner)
    {
        // A FuncId below 1, or one the factory does not know, leaves the buff without a function.
        BuffFuncData config = m_attrConfig.FuncData;
        BuffBaseFunc? func = config.FuncId >= 1 ? BuffFuncFactory.CreateFunc((BuffFuncType)config.FuncId) : null;
        if (func == null)
            return;
        func.Create(this, owner, config);
        m_buffFunc = func;
    }

    private void ChangeStack(int stackNum)
    {
        // A stackNum of 1 or more sets the level outright; otherwise it rises by one up to the
        // number of configured levels, with three of them 1, 2, 3, 3.
        if (stackNum >= 1)
            BuffStackNum = stackNum;
        else if (BuffStackNum < m_clientConfig.listAttrConfig.Count)
            BuffStackNum++;
        m_attrConfig = m_clientConfig.FindAttr(BuffStackNum);
        m_dot.RefreshAttr(m_attrConfig.DotDamageData, m_attrConfig.DotTickConfig, m_promteVal);
        m_buffFunc?.UpdateAttrOnStackChanged(m_attrConfig.FuncData);
        // The other stacking types keep the running timer. With StackToTrigger and a
        // TriggerStackNum of 3, the add that reaches level 3 starts the countdown, and each
        // further add restarts it.
        if (m_baseConfig.ReplaceType == BuffReplaceType.StackAndRefresh)
            SetDurtime(m_attrConfig.DurTime);
        else if (m_baseConfig.ReplaceType == BuffReplaceType.StackToTrigger && BuffStackNum >= m_baseConfig.TriggerStackNum)
            SetDurtime(m_baseConfig.TriggerInternal);
    }

    private void SetDurtime(FP durTime)
    {
        // The old timer goes before the new one is stored, or it would still fire and remove the
        // buff early.
        StopDurTimer();
        if ((BuffTimeType)m_baseConfig.TimeType is BuffTimeType.BUFF_TIME_DURING or BuffTimeType.BUFF_TRIGGER_STATUS)
            m_durTimer = Context.timerMgr.CreateOnceTimer("BuffExpire", durTime, m_buffExpired);
    }

    private void StopDurTimer()
    {
        if (m_durTimer != null)
            Context.timerMgr.DestroyTimer(ref m_durTimer);
    }

    private void DestroyBuffFromTimer() => m_buffMgr?.RmvBuff(BuffID);
}
