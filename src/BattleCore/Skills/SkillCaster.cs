namespace BattleCore;

/// <summary>A skill that waits until the present one sets the actor free; skill id 0 is none.</summary>
public class SkillPlayCmdData
{
    public uint m_skillId;
    public ActorEntity? m_target;
    public bool m_isZhaoshi;

    public void Clear()
    {
        m_skillId = 0;
        m_target = null;
        m_isZhaoshi = false;
    }
}

/// <summary>
/// Casts an actor's skills. An active skill occupies the actor, one at a time; an attached one runs beside everything else.
/// </summary>
public class SkillCaster : ActorEntityCmpt
{
    private readonly List<SkillPlayData> m_listRunPlay = [];
    private readonly SkillPlayCmdData m_waitNextSkillPlayData = new();
    private readonly Dictionary<uint, SkillCDInfo> m_skillCDMap = [];
    private readonly UseActiveSkillEventParam m_tempUseSkillEventParam = new();
    private readonly Dictionary<SkillDispData, Stack<List<SkillElementHandle>>> m_spareHandles = [];
    private SkillPlayData? m_currPlayData;
    private SkillRepeatMgr m_repeatSkillMgr = null!;
    private SkillPlayRecordData m_playCntRecordData = null!;
    private uint m_mainSkillId;
    private FP m_mainSkillBaseDurTime;

    /// <summary>A cast ends with a frame. By so much the last basic attack ended too late, and the next one has begun earlier.</summary>
    private FP m_mainSkillDelay;

    public SubSkillMgr? m_subSkillMgr;

    /// <summary>How fast casts go, for whoever looks at them closely.</summary>
    public FP SpeedScale { get; set; } = FP.One;

    public uint CurrSkillId => m_currPlayData?.m_skillId ?? 0;

    public uint GetCurrPlaySkillID() => CurrSkillId;

    public SkillBaseConfg? CurrSkillConfig => m_currPlayData?.m_baseConfig;
    public SkillPlayData? SkillPlayData => m_currPlayData;
    public SkillRepeatMgr RepeatTriggerMgr => m_repeatSkillMgr;
    public SkillPlayRecordData PlayCntRecordData => m_playCntRecordData;

    public bool IsBusySkill() => m_currPlayData != null && m_waitNextSkillPlayData.m_skillId != 0;

    public bool CanPlayActiveSkill() => m_currPlayData == null && OwnActor.BuffMgr.CanSkill();

    /// <summary>The actor's basic attack, which his attack speed drives.</summary>
    public uint MainSkillId
    {
        set
        {
            if (m_mainSkillId == value)
                return;
            m_mainSkillId = value;
            m_mainSkillBaseDurTime = SkillConfigMgr.Instance.GetSkillBaseDurTime(value);
            m_repeatSkillMgr.m_mainSkillId = value;
        }
    }

    private bool IsFreeOfCost => Context.IsPvpBattle || Context.IsMiJingBattle;

    public override void Awake()
    {
        m_repeatSkillMgr = new SkillRepeatMgr(OwnActor);
        m_playCntRecordData = new SkillPlayRecordData();
        m_mainSkillId = 0;
        AddEventListener<ActorStateID, ActorStateID>(ActorEntityEventType.ActorStateChanged, OnActorStateChanged);
        AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(
            ActorEntityEventType.SkillImpacted,
            OnSkillImpacted
        );
    }

    public override void OnVisualReady()
    {
        if (OwnActor.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityVisualSkillCreateRepeatMgrParam>(
            EntityVisualEvent.ACTOR_SKILL_CREATE_REPEAT_MGR
        );
        param.visualInter = m_repeatSkillMgr.VisualInter;
        m_repeatSkillMgr.m_hasCreateVisual = true;
        OwnActor.SendVisualEvent(EntityVisualEvent.ACTOR_SKILL_CREATE_REPEAT_MGR, param, true, false);
    }

    public override void OnDestroy()
    {
        StopAllSkill();
        m_repeatSkillMgr.DestoryFromActor();
        m_skillCDMap.Clear();
    }

    public void CreateSubSkillMgr() => m_subSkillMgr ??= new SubSkillMgr(this);

    public void ReloadSkillDisp(uint skillId)
    {
        m_repeatSkillMgr.DestroyRepeatSkill(skillId);
        m_spareHandles.Clear();
    }

    /// <param name="forceCaster">Queue the skill when another one is playing.</param>
    /// <param name="isZhaoShi">A move that the player commanded.</param>
    public void PlaySkill(
        uint skillId,
        ActorEntity? targetActor = null,
        bool forceCaster = false,
        bool checkCd = true,
        bool isZhaoShi = false
    )
    {
        if (skillId == 0)
            return;
        var row = SkillConfigMgr.Instance.GetSkillBaseConfig(skillId);
        if (row == null)
        {
            // Another player's command can name any id: it must not break off the frame.
            BLogger.Warning("GetSkillBaseConfig failed, invalid skillID: {0},please check skill xml", skillId);
            return;
        }
        if (!Context.IsSkillEditor && checkCd && !IsFreeOfCost && (OwnActor.ActorData.MP < (long)row.CostMP || IsSkillInCD(skillId)))
            return;

        if (row.SkillType != (byte)SkillType.ACTIVE_SKILL)
            PlayAttachSkill(skillId, row);
        else if (m_currPlayData != null)
            PlayNextToCurrent(m_currPlayData, skillId, targetActor, forceCaster, isZhaoShi);
        else
            PlayActiveSkill(skillId, row, targetActor, isZhaoShi);
    }

    /// <summary>Casts an active skill at a point of the ground, without cost and cooldown.</summary>
    public void PlaySkillToDestPosition(uint skillId, TSVector destPosition)
    {
        BLogger.EditorAssert(skillId != 0);
        var row = SkillConfigMgr.Instance.GetSkillBaseConfig(skillId);
        if (row == null || row.SkillType != (byte)SkillType.ACTIVE_SKILL)
            return;
        if (!CanPlayActiveSkill() || !TryEnterSkillState())
            return;

        var play = AllocActivePlay(skillId, row);
        if (play == null)
            return;
        play.SetDestPosition(destPosition);
        DoPlaySkill(play, row, false);
    }

    public void StopSkill() => CancelSkill();

    public void ClearNextSkill() => CancelSkill();

    public void CancelSkill()
    {
        if (m_currPlayData == null)
            return;
        ForceStopSkill(m_currPlayData);
        FinishCurrent();
    }

    public void StopAttachSkill(uint skillId)
    {
        var play = FindRunning(skillId);
        if (play != null)
            ForceStopSkill(play);
    }

    public void StopAllSkill()
    {
        CancelSkill();
        while (m_listRunPlay.Count > 0)
        {
            var play = m_listRunPlay[0];
            m_listRunPlay.RemoveAt(0);
            ForceStopSkill(play);
            FMemPool<SkillPlayData>.Instance.Free(play);
        }
    }

    public bool IsSkillInCD(uint skillId) => m_skillCDMap.TryGetValue(skillId, out var cd) && cd.LeftTime(Context.time) > FP.Zero;

    public FP GetSkillCDPercent(uint skillId)
    {
        if (!m_skillCDMap.TryGetValue(skillId, out var cd))
            return FP.Zero;
        FP left = cd.LeftTime(Context.time);
        return left > FP.Zero ? left / cd.m_cdTime : FP.Zero;
    }

    public void ClearAllSkillCD() => m_skillCDMap.Clear();

    public void TriggleEvent(SkillPlayData playData, SkillTriggleEvent eventType) => DoTriggleEvent(playData, eventType);

    public override void FixedUpdate(FP deltaTime)
    {
        var current = m_currPlayData;
        if (current != null)
        {
            // All three look at the skill the frame began with, so a requested stop reports the end of the cast twice.
            if (current.m_requestStop)
                CancelSkill();
            if (current.Status == SkillPlayStatus.PlayingAim)
                UpdateAimRotate(current, deltaTime);
            if (!current.IsFrontStatus)
                FinishCurrent();
        }

        int count = m_listRunPlay.Count;
        for (int i = 0; i < count && i < m_listRunPlay.Count; i++)
        {
            var play = m_listRunPlay[i];
            if (play.Status == SkillPlayStatus.PlayingToFree)
            {
                m_listRunPlay.RemoveAt(i);
                FMemPool<SkillPlayData>.Instance.Free(play);
                i--;
                count--;
            }
            else if (play.m_skillType == SkillType.ACTIVE_SKILL)
                DoTriggleEvent(play, SkillTriggleEvent.TimeEvent);
        }

        if (m_currPlayData != null || m_waitNextSkillPlayData.m_skillId == 0)
            return;
        uint skillId = m_waitNextSkillPlayData.m_skillId;
        var target = m_waitNextSkillPlayData.m_target;
        bool isZhaoShi = m_waitNextSkillPlayData.m_isZhaoshi;
        m_waitNextSkillPlayData.Clear();
        PlaySkill(skillId, target, checkCd: false, isZhaoShi: isZhaoShi);
    }

    private void PlayAttachSkill(uint skillId, SkillBaseConfg row)
    {
        CostMpAndAddCD(row);
        if (FindRunning(skillId) != null)
        {
            m_repeatSkillMgr.AddRepeatSkillStack(skillId);
            return;
        }
        var play = AllocPlayData(skillId, row);
        if (play != null)
            DoPlaySkill(play, row, false);
        else
            BLogger.Warning("play skill error: {0}", skillId);
    }

    private void PlayNextToCurrent(SkillPlayData current, uint skillId, ActorEntity? target, bool forceCaster, bool isZhaoShi)
    {
        if (current.m_skillId == skillId && current.Status == SkillPlayStatus.PlayingAim)
        {
            if (target == null)
                return;
            current.SetLockTarget(target);
            current.SetDestPosition(target.Position);
            return;
        }
        if (!forceCaster)
            return;
        m_waitNextSkillPlayData.m_skillId = skillId;
        m_waitNextSkillPlayData.m_target = target;
        m_waitNextSkillPlayData.m_isZhaoshi = isZhaoShi;
    }

    private void PlayActiveSkill(uint skillId, SkillBaseConfg row, ActorEntity? target, bool isZhaoShi)
    {
        if (m_waitNextSkillPlayData.m_skillId != 0 || !OwnActor.BuffMgr.CanSkill() || !TryEnterSkillState())
            return;
        var play = AllocActivePlay(skillId, row);
        if (play == null)
            return;
        if (target != null)
        {
            play.SetLockTarget(target);
            play.SetDestPosition(target.Position);
        }
        if (skillId == m_mainSkillId)
            ScaleToAttackSpeed(play);
        if (SpeedScale != FP.One)
            play.m_skillSpeedScale *= SpeedScale;
        if (!IsFreeOfCost)
            CostMpAndAddCD(row);
        DoPlaySkill(play, row, isZhaoShi);
    }

    private bool TryEnterSkillState()
    {
        ActorEntityEventHelper.SendStateEvent(OwnActor, ActorStateEvent.Actor_Skill_Cast, null);
        return OwnActor.CurrState == ActorStateID.Skill;
    }

    private SkillPlayData? AllocActivePlay(uint skillId, SkillBaseConfg row)
    {
        var play = AllocPlayData(skillId, row);
        if (play != null)
            return play;
        BLogger.Warning("play skill error: {0}", skillId);
        // The actor has already taken up the cast and would stand frozen in it.
        ActorEntityEventHelper.SendStateEvent(OwnActor, ActorStateEvent.Actor_Finish_Cast, null);
        return null;
    }

    private void ScaleToAttackSpeed(SkillPlayData play)
    {
        FP speed = OwnActor.ActorData.AttrData.AttackSpeed;
        if (m_mainSkillBaseDurTime < FP.EN2 || speed < FP.EN2)
            return;
        FP ratio = m_mainSkillBaseDurTime / speed;
        if (TSMath.Abs(ratio - FP.One) > FP.EN2 && ratio >= FP.EN3)
            play.m_skillSpeedScale = ratio;
    }

    private SkillPlayData? AllocPlayData(uint skillId, SkillBaseConfg row)
    {
        int dispId = (int)row.SkillDispID;
        var disp = m_subSkillMgr?.TryGetMainDispData(dispId) ?? SkillDispConfigMgr.Instance.GetSkillDispData(dispId);
        if (disp == null)
            return null;

        bool needAim = true;
        if (row.SkillType == (byte)SkillType.ACTIVE_SKILL)
        {
            if (!HasMainAnimation(disp))
                return null;
            var first = disp.m_allElemAnimation[0];
            if (first.m_dispType != SkillDispType.SKILL_ACTIVE)
            {
                BLogger.EditorFatal(
                    "RandomSkillLibraryId[{0}] is active skill, but skillDisp Type invalid: {1}",
                    skillId,
                    first.m_dispType
                );
                return null;
            }
            needAim = first.m_needAimToTargetDir;
        }

        var play = FMemPool<SkillPlayData>.Instance.Alloc();
        play.m_skillGID = Context.AllocNextSkillGID();
        play.CasterActor = OwnActor;
        play.m_skillId = skillId;
        play.m_skillDispId = dispId;
        play.m_dispData = disp;
        play.m_baseConfig = row;
        play.m_needFireAimToTarget = needAim;
        play.m_skillType = (SkillType)row.SkillType;
        play.CreateVisualObject();
        return play;
    }

    /// <summary>Without a main animation a cast would never set its actor free.</summary>
    private static bool HasMainAnimation(SkillDispData disp)
    {
        foreach (var animation in disp.m_allElemAnimation)
            if (!animation.m_prepareAnim && animation.m_triggerType == SkillElemTriggerType.TriggerTypeRange)
                return true;
        return false;
    }

    private void DoPlaySkill(SkillPlayData play, SkillBaseConfg row, bool isZhaoShi)
    {
        CreateSkillElemHandle(play);
        foreach (var handle in play.m_handleList)
            handle.Init(play, row.AttrDamageData);
        m_repeatSkillMgr.CreateRepeatSkill(play.m_skillId, play.m_skillDispId, play.m_dispData, row, play.m_skillGID);
        play.m_startTime = Context.time;

        if (play.m_skillType != SkillType.ACTIVE_SKILL)
        {
            play.Status = SkillPlayStatus.PlayingBack;
            m_listRunPlay.Add(play);
            uint gid = play.m_skillGID;
            for (int i = 0; play.m_skillGID == gid && i < play.m_handleList.Count; i++)
                play.m_handleList[i].Start(play, SkillTriggleEvent.TimeEvent);
            return;
        }

        SetCurrPlayData(play);
        bool aims = play.IsNeedShootRot() && Context.logic?.IgnoreAimToTarget() != true;
        if (aims)
            play.Status = SkillPlayStatus.PlayingAim;
        else
            EnterFront(play);
        m_tempUseSkillEventParam.isZhaoShi = isZhaoShi;
        m_tempUseSkillEventParam.haveDest = aims;
        m_tempUseSkillEventParam.destPos = aims && play.TryGetDestPosition(out var dest) ? dest : TSVector.zero;
        ActorEntityEventHelper.SendUseActiveSkill(OwnActor, row.SkillID, m_tempUseSkillEventParam);
        m_listRunPlay.Add(play);
        DoTriggleEvent(play, SkillTriggleEvent.TimeEvent);
    }

    private void EnterFront(SkillPlayData play)
    {
        play.Status = SkillPlayStatus.PlayingFront;
        play.m_startTime = Context.time;
        if (play.m_skillId == m_mainSkillId)
        {
            play.m_startTime -= m_mainSkillDelay;
            m_mainSkillDelay = FP.Zero;
        }
        m_repeatSkillMgr.TriggerPlaySkillEvent(play);
    }

    /// <summary>What belongs to a skill as it was before the last sub-skill fits nobody any more.</summary>
    internal void KeepHandles(int dispId, SkillDispData disp, List<SkillElementHandle> handles)
    {
        if (m_subSkillMgr?.TryGetMainDispData(dispId) is { } merged && merged != disp)
            return;
        if (!m_spareHandles.TryGetValue(disp, out var spare))
            m_spareHandles.Add(disp, spare = new());
        spare.Push(handles);
    }

    private void CreateSkillElemHandle(SkillPlayData play)
    {
        var disp = play.m_dispData;
        if (m_spareHandles.TryGetValue(disp, out var spare) && spare.Count > 0)
            play.m_handleList = spare.Pop();
        else
        {
            play.m_handleList = [];
            AddHandles(play, disp);
        }
        foreach (var handle in play.m_handleList)
            if (handle is SkillAnimationHandle { ElemData.m_prepareAnim: false } main)
                play.m_animHandle = main;
    }

    private static void AddHandles(SkillPlayData play, SkillDispData disp)
    {
        if (play.m_skillType == SkillType.ACTIVE_SKILL)
            AddHandles(play, disp.m_allElemAnimation, static e => new SkillAnimationHandle(e));
        AddHandles(play, disp.m_allRuleEvent, static e => new SkillRuleEventHandle(e));
        AddHandles(play, disp.m_allElemShootPoint, static e => new SkillShootPointHandle(e));
        AddHandles(play, disp.m_allElemBullet, static e => new SkillBulletHandle(e));
        AddHandles(play, disp.m_allElemTranslate, static e => new SkillTranslateHandle(e));
        AddHandles(play, disp.m_allElemBuff, static e => new SkillBuffHandle(e));
        AddHandles(play, disp.m_allElemRotate, static e => new SkillRotateHandle(e));
        AddHandles(play, disp.m_allElemSummonNpc, static e => new SkillSummonNpcHandle(e));
        AddHandles(play, disp.m_allElemLightChain, static e => new SkillLightChainHandle(e));
        AddHandles(play, disp.m_allElemEffect, static e => new SkillEffectHandle(e));
        AddHandles(play, disp.m_allElemLineEffect, static e => new SkillLineEffectHandle(e));
        AddHandles(play, disp.m_allElemSound, static e => new SkillSoundHandle(e));
        AddHandles(play, disp.m_allElemClear, static e => new SkillClearHandle(e));
    }

    private static void AddHandles<T>(SkillPlayData play, T[] elements, Func<T, SkillElementHandle> make)
        where T : SkillElemData
    {
        foreach (var elem in elements)
            if (elem.m_triggerType == SkillElemTriggerType.TriggerTypeRange)
                play.AddElementHandle(make(elem));
    }

    private void DoTriggleEvent(SkillPlayData play, SkillTriggleEvent eventType)
    {
        uint gid = play.m_skillGID;
        while (play.IsRunningStatus)
        {
            FP runTime = eventType == SkillTriggleEvent.TimeEvent ? (Context.time - play.m_startTime) * play.m_skillSpeedScale : FP.Zero;
            int pending = 0;
            for (int i = 0; i < play.m_handleList.Count; i++)
            {
                var handle = play.m_handleList[i];
                if (handle.Status == SkillElementStatus.ELEM_STATUS_INIT)
                {
                    pending++;
                    if (CheckTriggleEvent(play, handle.GetStartTriggleParam(), eventType, runTime))
                        handle.Start(play, eventType);
                }
                else if (handle.Status == SkillElementStatus.ELEM_STATUS_RUN)
                {
                    var stop = handle.GetStopTriggleParam();
                    if (
                        stop == null
                        || stop.m_eventType == SkillTriggleEvent.NoneEvent
                        || CheckTriggleEvent(play, stop, eventType, runTime)
                    )
                        handle.Stop();
                    else
                        pending++;
                }
                // A handle can end the actor and with him this cast.
                if (play.m_skillGID != gid)
                    return;
            }
            bool castEnds =
                eventType == SkillTriggleEvent.TimeEvent
                && play.Status == SkillPlayStatus.PlayingFront
                && play.m_animHandle?.Status == SkillElementStatus.ELEM_STATUS_STOP;
            if (castEnds && play.m_skillId == m_mainSkillId && play.m_skillSpeedScale != FP.One)
                KeepDelay(play, runTime);
            if (pending == 0)
            {
                play.Status = SkillPlayStatus.PlayingToFree;
                return;
            }
            if (!castEnds)
                return;
            play.Status = SkillPlayStatus.PlayingBack;
            eventType = SkillTriggleEvent.AnimStopEvent;
        }
    }

    /// <summary>Else a few hundredths of attack speed would change nothing: they are less than a frame.</summary>
    private void KeepDelay(SkillPlayData play, FP runTime)
    {
        if (play.m_animHandle?.GetStopTriggleParam() is { m_eventType: SkillTriggleEvent.TimeEvent } end)
            m_mainSkillDelay = TSMath.Clamp((runTime - end.m_eventTime) / play.m_skillSpeedScale, FP.Zero, Context.deltaTime);
    }

    private static bool CheckTriggleEvent(SkillPlayData play, SkillTriggleParam? param, SkillTriggleEvent eventType, FP runTime)
    {
        if (param == null || param.m_eventType != eventType)
            return false;
        switch (eventType)
        {
            case SkillTriggleEvent.AnimStopEvent:
                return true;
            case SkillTriggleEvent.TimeEvent:
                return runTime >= param.m_eventTime;
            default:
                BLogger.Warning("invalid skill triggle event type: {0} SkillId[{1}]", eventType, play.m_skillId);
                return false;
        }
    }

    private static void ForceStopSkill(SkillPlayData play)
    {
        if (play.IsRunningStatus)
        {
            uint gid = play.m_skillGID;
            for (int i = 0; play.m_skillGID == gid && i < play.m_handleList.Count; i++)
                play.m_handleList[i].Stop();
            if (play.m_skillGID == gid)
                play.Status = SkillPlayStatus.PlayingToFree;
        }
        else if (play.Status == SkillPlayStatus.PlayingAim)
            play.Status = SkillPlayStatus.PlayingToFree;
    }

    private void FinishCurrent()
    {
        SetCurrPlayData(null);
        ActorEntityEventHelper.SendStateEvent(OwnActor, ActorStateEvent.Actor_Finish_Cast, null);
    }

    private void SetCurrPlayData(SkillPlayData? play)
    {
        if (ReferenceEquals(m_currPlayData, play))
            return;
        m_currPlayData = play;
        OwnActor.VisualRuntime.SkillAnimScale = play != null ? (float)play.m_skillSpeedScale : 1f;
    }

    private void UpdateAimRotate(SkillPlayData play, FP deltaTime)
    {
        if (play.m_targetActor != null)
            play.SetDestPosition(play.m_targetActor.Position);
        if (play.TryGetDestPosition(out var aim) && OwnActor.MoveCmpt?.AimToTargetDir(aim, deltaTime) == true)
            return;
        EnterFront(play);
    }

    private SkillPlayData? FindRunning(uint skillId)
    {
        foreach (var play in m_listRunPlay)
            if (play.m_skillId == skillId && play.Status != SkillPlayStatus.PlayingToFree)
                return play;
        return null;
    }

    private void CostMpAndAddCD(SkillBaseConfg row)
    {
        var data = OwnActor.ActorData;
        data.MP -= (int)row.CostMP;
        if (row.SkillCD == 0)
            return;
        if (m_skillCDMap.TryGetValue(row.SkillID, out var cd))
        {
            cd.m_startTime = Context.time;
            return;
        }
        FP length = new FP((long)row.SkillCD);
        if (row.CostMP != 0 && data.AttrData.ZhaoShiCD != FP.Zero)
            length = TSMath.Max(length - data.AttrData.ZhaoShiCD, FP.Zero);
        m_skillCDMap[row.SkillID] = new SkillCDInfo { m_startTime = Context.time, m_cdTime = length };
    }

    private void OnActorStateChanged(ActorStateID old, ActorStateID now)
    {
        if (now == ActorStateID.Die)
            m_repeatSkillMgr.TriggleKilledByOtherEvent();
    }

    private void OnSkillImpacted(ActorEntity? caster, DamageInfo damage, SkillImpactData impact, SkillImpactSource? source) =>
        m_repeatSkillMgr.TriggerOnHittedEvent(damage);
}
