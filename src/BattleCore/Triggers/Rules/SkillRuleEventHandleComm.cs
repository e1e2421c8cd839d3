namespace BattleCore;

/// <summary>Applies a rule: chance, targets, timing; then raises the events that fire the skill's armed elements.</summary>
public class SkillRuleEventHandleComm
{
    private readonly List<ActorEntity> m_listResult = [];
    private readonly List<RelayLoop?> m_enemyLoops = [];
    private SkillTriggleShootData? m_selectShootData;
    private RelayLoop? m_selfLoop;
    private RelayLoop? m_oneEnemyLoop;
    private BattleContext m_context = null!;
    private uint m_skillId;
    private FP m_lastTriggerTime;
    private bool m_isRaising;

    public BattleContext Context => m_context;

    public void Init(BattleContext context, uint skillId)
    {
        m_context = context;
        m_skillId = skillId;
        m_lastTriggerTime = FP.Zero;
        m_enemyLoops.Clear();
        m_selfLoop = m_oneEnemyLoop = null;
    }

    /// <returns>Whether the rule starts the cooldown of an armed element.</returns>
    public bool Trigger(ActorEntity? caster, SkillPlayData? playData, SkillElemRuleEvent elemData)
    {
        if (caster == null || caster is PlayerEntity && ActorEntityHelper.IsDied(caster))
            return false;
        switch (elemData.m_eventType)
        {
            case SkillRuleEventType.RuleLockTargetHitEvent:
                TriggerHitLockTarget(caster, playData, elemData);
                return true;
            case SkillRuleEventType.RuleHitGroundEvnet:
                TriggerHitGroundEvent(caster, playData, elemData);
                return true;
            case SkillRuleEventType.RuleSelectRandomEnemy:
            case SkillRuleEventType.RuleRangeSelectRandomEnemy:
                return TriggerSelectEnemy(caster, elemData, elemData.m_eventType);
            case SkillRuleEventType.RuleSelfTrigger:
                TriggerSelfEvent(caster, elemData);
                return true;
            case SkillRuleEventType.RuleRandomTriggerEvent:
                TriggeRuleRandomEvent(caster, elemData);
                return true;
            case SkillRuleEventType.RuleRandomSelectTargetSide:
                return TriggerSelectRandomSideTarget(caster, elemData);
            case SkillRuleEventType.RuleRelayOnBuffTrigger:
                return TriggerRelayOnBuff(caster, elemData);
            default:
                return false;
        }
    }

    public void TriggerHitLockTarget(ActorEntity caster, SkillPlayData? playData, SkillElemRuleEvent elemData)
    {
        var target = playData?.m_targetActor;
        if (target == null || ActorEntityHelper.IsDied(target))
            return;
        Raise(caster, target, elemData.m_triggerShootEvent.m_shootId, target.Position - caster.Position);
    }

    public void TriggerHitGroundEvent(ActorEntity caster, SkillPlayData? playData, SkillElemRuleEvent elemData)
    {
        var rule = elemData.m_triggerHitScene;
        if (rule.m_isUseTimeTriggerParam)
        {
            var time = rule.m_timmTriggerParam;
            if (!PassesChance(caster, elemData, time.m_randomRate))
                return;
            if (time.m_loopType == SkillSelfTriggerLoopType.Once && m_lastTriggerTime + time.m_coolTime > m_context.time)
                return;
            m_lastTriggerTime = m_context.time;
        }
        if (!TryGetCenter(caster, playData, rule, out var center))
            return;
        center.y = MoveUtil.GroundHeight;

        var repeatMgr = caster.SkillCaster?.RepeatTriggerMgr;
        if (repeatMgr == null)
            return;
        if (rule.m_range <= FP.Zero)
        {
            repeatMgr.TriggerHitSceneEvent(m_skillId, rule.m_shootId, center);
            return;
        }
        for (int i = 0; i < rule.m_triggerCount; i++)
            repeatMgr.TriggerHitSceneEvent(m_skillId, rule.m_shootId, StopAtWall(center, center + Scatter(caster, rule)));
    }

    public bool TriggerSelectEnemy(ActorEntity caster, SkillElemRuleEvent elemData, SkillRuleEventType eventType)
    {
        bool nearest = eventType == SkillRuleEventType.RuleSelectRandomEnemy;
        var rule = nearest ? elemData.m_selectRandomEnemy : elemData.m_rangeSelectRandomEnemy;
        if (!PassesChance(caster, elemData, rule.m_randomRate) || ActorEntityHelper.IsDied(caster))
            return false;

        var side = ActorEntityHelper.GetEnemySide(caster);
        var enemy = nearest
            ? m_context.actorMgr.FindNearActor(caster.Position, side, rule.m_distance, null)
            : m_context.actorMgr.FindRandomActor(caster.Position, side, rule.m_distance, null);
        if (enemy != null)
            Raise(caster, enemy, rule.m_shootId, enemy.Position - caster.Position);
        return true;
    }

    public void TriggerSelfEvent(ActorEntity caster, SkillElemRuleEvent elemData)
    {
        var rule = elemData.m_selfTriggerEvent;
        if (!PassesChance(caster, elemData, rule.m_randomRate))
            return;
        if (rule.m_coolTime > FP.EN3 && m_lastTriggerTime + rule.m_coolTime > m_context.time)
            return;
        m_lastTriggerTime = m_context.time;
        caster.SkillCaster?.RepeatTriggerMgr.TriggerSelfEvent(m_skillId, rule.m_triggerSelfId);
    }

    public void TriggeRuleRandomEvent(ActorEntity caster, SkillElemRuleEvent elemData)
    {
        FP total = FP.Zero;
        foreach (var entry in elemData.m_triggerRandomEvent)
            total += entry.m_random;
        // One unit of weight stands for "none of them".
        FP drawn = m_context.random.Next(FP.Zero, total + FP.One);
        int eventId = 0;
        FP sum = FP.Zero;
        foreach (var entry in elemData.m_triggerRandomEvent)
        {
            sum += entry.m_random;
            if (drawn > sum)
                continue;
            eventId = entry.m_shootId;
            break;
        }
        caster.SkillCaster?.RepeatTriggerMgr.TriggeRuleRandomEvent(m_skillId, eventId);
    }

    public bool TriggerSelectRandomSideTarget(ActorEntity caster, SkillElemRuleEvent elemData)
    {
        var rule = elemData.m_randomSelectTarget;
        if (!PassesChance(caster, elemData, rule.m_randomRate) || ActorEntityHelper.IsDied(caster))
            return false;

        GetActorListBySide(rule.m_campType == CampType.SideMonster ? ActorEntitySide.SideDef : ActorEntitySide.SideAtk, m_listResult);
        var random = m_context.random;
        int count = random.Next(rule.m_minValue, rule.m_maxValue);
        int candidates = m_listResult.Count;
        if (count < candidates)
        {
            // The chosen ones gather at the front, in the order in which they were drawn.
            for (int chosen = 0; chosen < count; chosen++)
            {
                int index = chosen + random.Next(0, candidates - chosen);
                var actor = m_listResult[index];
                m_listResult.RemoveAt(index);
                m_listResult.Insert(chosen, actor);
            }
            m_listResult.RemoveRange(Math.Max(count, 0), candidates - Math.Max(count, 0));
        }
        for (int i = 0; i < m_listResult.Count; i++)
            Raise(caster, m_listResult[i], rule.m_shootId, m_listResult[i].Position - caster.Position);
        return false;
    }

    public bool TriggerRelayOnBuff(ActorEntity caster, SkillElemRuleEvent elemData)
    {
        var rule = elemData.m_relayOnBufftrigger;
        int buffId = GetBuffId(rule);
        BLogger.EditorAssert(buffId != 0, "The specific buffId is 0, please check skill config");
        switch (rule.m_checkType)
        {
            case CheckEntityType.AllEnemy:
                GetActorListBySide(ActorEntitySide.SideDef, m_listResult);
                while (m_enemyLoops.Count < m_listResult.Count)
                    m_enemyLoops.Add(null);
                for (int i = 0; i < m_listResult.Count; i++)
                {
                    var loop = m_enemyLoops[i];
                    RelayOn(caster, m_listResult[i], rule, buffId, true, ref loop);
                    m_enemyLoops[i] = loop;
                }
                break;
            case CheckEntityType.Self:
                RelayOn(caster, caster, rule, buffId, true, ref m_selfLoop);
                break;
            case CheckEntityType.TeamMate:
                foreach (var player in m_context.actorMgr.GetPlayerEntityList())
                {
                    // All team mates relay side by side.
                    RelayLoop? loop = null;
                    if (player.ActorType == ActorEntityType.eGamePlayer && player != caster)
                        RelayOn(caster, player, rule, buffId, false, ref loop);
                }
                break;
            case CheckEntityType.RandomOneEnemy:
                GetActorListBySide(ActorEntitySide.SideDef, m_listResult);
                if (m_listResult.Count > 0)
                    RelayOn(caster, m_listResult[m_context.random.Next(0, m_listResult.Count)], rule, buffId, false, ref m_oneEnemyLoop);
                break;
        }
        return false;
    }

    /// <summary>The chance of a rule, with the caster's bonus for magic treasures where the rule takes it.</summary>
    public static FP ChanceOf(ActorEntity caster, SkillElemRuleEvent elemData, FP rate) =>
        elemData.m_isAddFaBaoTriggerRatio ? rate + caster.ActorData.AttrData.RuleAddFaBaoTriggerRatio : rate;

    private bool PassesChance(ActorEntity caster, SkillElemRuleEvent elemData, FP rate)
    {
        FP chance = ChanceOf(caster, elemData, rate);
        return chance >= FP.One || m_context.random.Next01() <= chance;
    }

    private void GetActorListBySide(ActorEntitySide side, List<ActorEntity> list)
    {
        list.Clear();
        list.AddRange(m_context.actorMgr.GetAllActorsBySide(side));
    }

    private int GetBuffId(SkillRuleRelayOnBuffTrigger rule) =>
        SkillBuffHandle.GetBuffId(rule.m_buffIdSourceType, rule.m_buffId, rule.m_buffIndex, m_skillId);

    private void Raise(ActorEntity caster, ActorEntity target, int shootId, TSVector inDir)
    {
        var repeatMgr = caster.SkillCaster?.RepeatTriggerMgr;
        if (repeatMgr == null)
            return;
        // A hit raised out of this rule's own hit needs a record of its own.
        if (m_isRaising)
        {
            repeatMgr.TriggerShootEvent(m_skillId, new SkillTriggleShootData(target, shootId, inDir, null));
            return;
        }
        m_isRaising = true;
        m_selectShootData ??= new SkillTriggleShootData();
        m_selectShootData.Set(target, shootId, inDir, null);
        try
        {
            repeatMgr.TriggerShootEvent(m_skillId, m_selectShootData);
        }
        finally
        {
            m_isRaising = false;
        }
    }

    private static bool TryGetCenter(ActorEntity caster, SkillPlayData? playData, SkillRuleEventTriggerHitScene rule, out TSVector center)
    {
        center = TSVector.zero;
        if (rule.m_type == SkillElemRulePositionType.FromCaster)
        {
            center = caster.transform.TransformPoint(rule.m_posOffset);
            return true;
        }
        if (rule.m_type != SkillElemRulePositionType.FromLockTargetPos)
            return false;
        var play = playData ?? caster.SkillCaster?.SkillPlayData;
        if (play != null)
        {
            if (!play.TryGetFireTargetPos(out center))
                return false;
            center += rule.m_posOffset;
            return true;
        }
        if (caster.Target == null)
            return false;
        center = caster.Target.Position;
        return true;
    }

    private TSVector Scatter(ActorEntity caster, SkillRuleEventTriggerHitScene rule)
    {
        var random = m_context.random;
        FP offset = TSMath.Abs(rule.m_randomDeltaOffset);
        if (rule.m_degreeDeltaMax - rule.m_degreeDeltaMin <= FP.Zero)
        {
            var spot = random.RandomInsideCircle(rule.m_range);
            return new TSVector(GroundAngle.AwayFromZero(spot.x, offset), FP.Zero, GroundAngle.AwayFromZero(spot.y, offset));
        }
        FP degree = GroundAngle.Heading(caster.Forward) - random.Next(rule.m_degreeDeltaMin, rule.m_degreeDeltaMax);
        return GroundAngle.Polar(random.Next(offset, offset + rule.m_range), degree);
    }

    private TSVector StopAtWall(TSVector center, TSVector point)
    {
        var way = point - center;
        FP length = way.magnitude;
        if (length < FP.EN3)
            return point;
        var dir = way / length;
        bool hits = m_context.world.Raycast(center, dir, length, ActorEntityLayer.GetAllSceneColliderLayerMask(), out var hit, 0);
        return hits ? center + dir * hit.distance : point;
    }

    private void RelayOn(
        ActorEntity caster,
        ActorEntity target,
        SkillRuleRelayOnBuffTrigger rule,
        int buffId,
        bool caps,
        ref RelayLoop? slot
    )
    {
        if (target.BuffMgr?.GetBufferItem(buffId) == null)
            return;
        if (caps && rule.m_buffMaxStackNum != 0)
            target.BuffMgr.ChangeBuffStack(buffId, rule.m_buffMaxStackNum);
        if (rule.m_triggerCnt == TriggerCntType.Single)
        {
            Raise(caster, target, rule.m_shootId, caster.Forward);
            if (rule.m_isClearBuff == 1)
                caster.BuffMgr.RmvBuff(buffId);
            return;
        }
        if (slot is { IsRunning: true })
        {
            BLogger.Warning("Trigger Buff repeat.maybe have config error");
            slot.Stop();
        }
        int stacks = target.BuffMgr.GetBufferItem(buffId)?.BuffStackNum ?? 0;
        slot = new RelayLoop(this, caster, target, rule, buffId, Math.Max(rule.m_buffMaxStackNum, stacks));
        slot.Start();
    }

    /// <summary>Raises a hit for every stack of a buff, one after another; it runs on when the skill has ended.</summary>
    private sealed class RelayLoop(
        SkillRuleEventHandleComm comm,
        ActorEntity caster,
        ActorEntity target,
        SkillRuleRelayOnBuffTrigger rule,
        int buffId,
        int count
    )
    {
        private FTimer? m_timer;
        private int m_left = count;

        public bool IsRunning => !FTimer.IsNull(m_timer);

        public void Start()
        {
            comm.Raise(caster, target, rule.m_shootId, caster.Forward);
            m_timer = comm.m_context.timerMgr.CreateLoopTimer("RelayOnBuff", rule.m_triggerInternal, Tick);
        }

        public void Stop() => comm.m_context.timerMgr.DestroyTimer(ref m_timer);

        private void Tick()
        {
            if (caster == null || target == null)
            {
                Stop();
                return;
            }
            if (ActorEntityHelper.IsDied(target) || ActorEntityHelper.IsDied(caster))
                Stop();
            m_left--;
            if (m_left < 0)
            {
                Stop();
                if (rule.m_isClearBuff == 1)
                    target.BuffMgr.RmvBuff(buffId);
            }
            // The tick that ends the loop still hits; recorded battles count on it.
            comm.Raise(caster, target, rule.m_shootId, caster.Forward);
        }
    }
}
