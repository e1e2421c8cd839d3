/*
 * Settles what an impact does to the actor that owns this component. The SkillImpacted event
 * enters at OnSkillImpact, which books damage or mana, passes the result to the presentation,
 * starts a push or pull and then credits a kill. These steps share one DamageInfo and rewrite it
 * on the way, so their order matters: later steps read what the earlier ones left. A push runs on
 * a frame timer from fields that StartDisplayBackOffEffect fills, one push at a time. World boss
 * reports arrive by a separate event and change hit points without a DamageInfo.
 */
namespace BattleCore;

/// <summary>Takes every hit, heal and gain of mana that reaches its actor, and shows the body's reaction.</summary>
public class SkillEntityImpactCmpt : ActorEntityCmpt
{
    private readonly SkillEntityImpactVisualInter m_visualInter = new();
    /// <summary>
    /// Consulted for HIT_BACKOFF only; a HIT_MOVE moves the actor even when this is false.
    /// </summary>
    private bool m_enableBackoff = true;
    /// <summary>
    /// Stays zero unless InitPlayer runs, and zero switches off the pause between hits in
    /// ProcessDamage.
    /// </summary>
    private FP m_minImpactDurTime;
    private FP m_lastImpactTime;
    private FP m_lastBackoffTime;
    /// <summary>
    /// Kept so that repeated pushes reuse one delegate instead of allocating a new one.
    /// </summary>
    private Action? m_displayBackOff;
    private FTimer? m_backoffTimer;
    private TSVector m_backDir;
    private FP m_backOffEndTime;
    private FP m_backOffSpeed;
    private FP m_accelerate;
    private FP m_deAccelerate;
    private FP m_accelEndTime;

    /// <summary>Who has done damage since the last kill.</summary>
    public readonly List<ActorEntity> assistList = [];

    public override void Awake()
    {
        AddEventListener<ActorEntity?, DamageInfo, SkillImpactData, SkillImpactSource?>(ActorEntityEventType.SkillImpacted, OnSkillImpact);
        AddEventListener<int, int>(ActorEntityEventType.UpdateWorldBossHP, OnUpdateWorldBossHP);
    }

    /// <summary>
    /// Hands the visual side the very object whose callback OnSkillImpact invokes; while no
    /// callback is set, impacts are settled without being shown.
    /// </summary>
    public override void OnVisualReady()
    {
        if (OwnActor.visual == null)
            return;
        var param = EntityVisualEventParam.CreateEventParam<EntityBindSkillImpactParam>(EntityVisualEvent.ACTOR_BIND_SKILLIMPACT);
        param.visualInter = m_visualInter;
        OwnActor.SendVisualEvent(EntityVisualEvent.ACTOR_BIND_SKILLIMPACT, param, false, true);
    }

    /// <summary>
    /// A push may still be running, and its timer would go on calling DisplayBackOff for a
    /// destroyed actor.
    /// </summary>
    public override void OnDestroy() => DestoryBackOffTimer();

    public void InitPlayer()
    {
        m_enableBackoff = false;
        m_minImpactDurTime = ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.PlayerMinImpactDurTime);
    }

    public void InitMonster(MonsterCfg cfgData) => m_enableBackoff = cfgData.NoBackOff == 0;

    public void OnSkillImpact(ActorEntity? caster, DamageInfo damage, SkillImpactData impactData, SkillImpactSource? source)
    {
        // && binds tighter than ||: the dead take nothing at all, while after the battle's end
        // only positive damage is dropped.
        if (ActorEntityHelper.IsDied(OwnActor) || Context.IsBattleFinish && damage.damage > 0)
            return;
        if (damage.addMP < 1)
            ProcessDamage(caster, damage, impactData, source);
        else
            ProcessAddMp(damage);

        // Also runs for a hit that the pause between hits has reduced to 0.
        if (m_visualInter.OnSkillImpact != null)
        {
            if (impactData.m_ImpactType == SkillImpactType.ADD_MP)
                damage.addMP = (int)damage.damage;
            HostCall.Guard(
                "[Exception]SkillEntityImpactVisualInter.OnSkillImpact. skillId:{0}.",
                source?.m_skillId ?? 0,
                m_visualInter.OnSkillImpact,
                CasterIdOf(caster),
                damage,
                impactData,
                source
            );
        }
        ProcessImpactEffect(damage, impactData);

        if (!damage.isDead || caster == null)
            return;
        // OnActorKill is given the live list, so it must run before the list is cleared.
        caster.Event.SendEvent(ActorEntityEventType.KillEntity, OwnActor);
        Context.actorMgr.OnActorKill(caster, OwnActor, assistList);
        assistList.Clear();
        if (source != null && source.m_skillId != 0)
            SendKillEventToCaster(caster, OwnActor, source.m_skillId, impactData.m_shootId);
    }

    /// <summary>
    /// Cuts the gain to what fits and writes it back: with 90 of 100 MP, a gain of 30 leaves MP at
    /// 100 and addMP at 10.
    /// </summary>
    public void ProcessAddMp(DamageInfo damage)
    {
        var data = OwnActor.ActorData;
        int old = data.MP;
        data.MP = Math.Min(old + damage.addMP, data.AttrData.MaxMP);
        damage.addMP = data.MP - old;
    }

    public void ProcessDamage(ActorEntity? caster, DamageInfo damage, SkillImpactData impactData, SkillImpactSource? source)
    {
        var data = OwnActor.ActorData;
        // Read before listeners of the event below can touch the hit points. TakeHitPoints
        // subtracts from this value.
        long before = data.HP;
        if (damage.damage > 0)
        {
            // With a pause of 0.5 and a last hit at 10.0, a hit at 10.4 is zeroed and one at 10.5
            // counts. A swallowed hit does not restart the pause.
            if (m_minImpactDurTime > FP.Zero && m_lastImpactTime + m_minImpactDurTime > Context.time)
            {
                damage.isDead = false;
                damage.damage = 0;
                return;
            }
            m_lastImpactTime = Context.time;
            ActorEntityEventHelper.SendProcessDamage(OwnActor, caster, damage, impactData, source);
        }
        else if (damage.isMiss)
            ActorEntityEventHelper.SendProcessDamage(OwnActor, caster, damage, impactData, source); // some strike back
        // The order matters: TakeHitPoints cuts overkill from the damage, SplitElementDamage fits
        // the elements to that figure, and toughness is charged with the fitted parts.
        TakeHitPoints(caster, damage, before);
        SplitElementDamage(damage);
        ReportToughness(damage);
        if (damage.damage <= 0 || caster == null)
            return;
        // The owner gets the credit for the damage, but the assist list takes the caster itself,
        // once.
        caster.GetOwnerEntity()?.AddDamage(damage.damage);
        if (!assistList.Contains(caster))
            assistList.Add(caster);
    }

    public void ProcessImpactEffect(DamageInfo damage, SkillImpactData impactData)
    {
        // Heals and swallowed hits have damage below 1, so they move nobody.
        if (damage.isDead || damage.damage < 1)
            return;
        if (impactData.m_ImpactType == SkillImpactType.HIT_MOVE)
            OnImpactHitMove(damage, impactData);
        else if (impactData.m_ImpactType == SkillImpactType.HIT_BACKOFF && m_enableBackoff)
            StartDisplayBackOffEffect(
                damage.impactDir,
                impactData.m_backOffDist,
                impactData.m_backOffTime,
                impactData.m_backOffInterval,
                impactData.m_backAccTime,
                false
            );
    }

    public void OnImpactHitMove(DamageInfo damage, SkillImpactData impactData)
    {
        var move = impactData.m_moveData;
        TSVector dir;
        FP dist;
        switch (move.m_moveType)
        {
            case SkillImpactMoveType.MOVE_TO_CENTER:
                dir = -damage.impactDir;
                // A negative damageToCenterDist selects the configured distance; 0 is taken as it
                // is.
                dist = damage.damageToCenterDist < FP.Zero ? move.m_moveDist : damage.damageToCenterDist;
                break;
            case SkillImpactMoveType.MOVE_BACK_TO_CENTER:
                dir = damage.impactDir;
                dist = move.m_moveDist;
                break;
            case SkillImpactMoveType.MOVE_TO_MAP_CENTER_POS:
                // The map's centre is the origin, so the negated position points to it; height is
                // left out of the direction.
                dir = new TSVector(-OwnActor.Position.x, FP.Zero, -OwnActor.Position.z);
                dist = OwnActor.Position.magnitude;
                break;
            default:
                return;
        }
        StartDisplayBackOffEffect(dir, dist, move.m_moveTime, impactData.m_backOffInterval, move.m_moveAccTime, true);
    }

    public void StartDisplayBackOffEffect(TSVector backDir, FP dist, FP durTime, FP minInterval, FP accelTime, bool forceMove)
    {
        FP now = Context.time;
        // forceMove skips the buff check only. A running push or an unfinished interval turns a
        // forced move away too, and nothing is queued.
        if (m_backoffTimer != null || m_lastBackoffTime + minInterval > now || !forceMove && !OwnActor.BuffMgr.CanBeBackOff())
            return;
        m_lastBackoffTime = now;
        m_backDir = TSVecterNormalizeUtil.TSVectorNormalized(backDir);
        m_backOffEndTime = now + durTime;
        if (accelTime > FP.Zero)
        {
            // The speed rises and falls evenly, in whole frames, so that the whole way is exactly the distance.
            FP step = Context.deltaTime;
            FP riseSteps = TSMath.Round(TSMath.Min(accelTime, durTime) / step);
            FP rise = riseSteps * step;
            FP fall = (TSMath.Round(durTime / step) - riseSteps) * step;
            m_accelEndTime = now + rise;
            // Distance is top speed times total time / 2. For distance 1, frames of 0.1, a rise of
            // 0.2 and a fall of 0.3, this gives 2 / (0.04 + 0.06) = 20. Speed is changed before
            // each step, so it runs 2, 4, 2.67, 1.33, 0, and the steps add up to 1.
            m_accelerate = dist * 2 / (rise * rise + rise * fall);
            // When the rise fills the whole time there is no fall to divide by, and the push ends
            // at top speed.
            m_deAccelerate = fall == FP.Zero ? FP.Zero : -(m_accelerate * rise / fall);
            m_backOffSpeed = FP.Zero;
        }
        else
        {
            // A duration not above FP.EN4 gives speed 0, and DisplayBackOff then stops on its
            // first call without moving.
            m_backOffSpeed = durTime > FP.EN4 ? dist / durTime : FP.Zero;
            // Clears what an earlier push left; with an acceleration of 0, DisplayBackOff keeps
            // the speed constant.
            m_accelerate = m_deAccelerate = m_accelEndTime = FP.Zero;
        }
        m_backoffTimer = Context.timerMgr.CreateLoopFrameTimer("BackOff", m_displayBackOff ??= DisplayBackOff);
    }

    public void DisplayBackOff()
    {
        FP step = Context.deltaTime;
        if (m_accelerate > FP.Zero)
            m_backOffSpeed += (Context.time < m_accelEndTime ? m_accelerate : m_deAccelerate) * step;
        // The condition itself makes the move. OnBackOff is called only at positive speed, and the
        // time is tested after it, so the frame that reaches the end time still moves. A missing
        // MoveCmpt or a false result ends the push early.
        bool goesOn =
            m_backOffSpeed > FP.Zero
            && OwnActor.MoveCmpt?.OnBackOff(m_backDir, m_backOffSpeed * step) == true
            && Context.time < m_backOffEndTime;
        if (!goesOn)
            DestoryBackOffTimer();
    }

    public void DestoryBackOffTimer()
    {
        // A non-null field blocks new pushes, so the field itself goes by ref, not a copy of it.
        Context.timerMgr.DestroyTimer(ref m_backoffTimer);
    }

    public void SendKillEventToCaster(ActorEntity caster, ActorEntity target, uint skillId, int shootId)
    {
        if (!ActorEntityHelper.IsDied(caster))
            caster.SkillCaster?.RepeatTriggerMgr.TriggerKillTargetEvent(skillId, shootId, target);
    }

    /// <summary>The server's word on a world boss that many players fight at once.</summary>
    public void OnUpdateWorldBossHP(int svrBossHP, int svrBossHPCnt)
    {
        if (OwnActor is not MonsterEntity monster || ActorEntityHelper.IsDied(monster))
            return;
        var data = monster.ActorData;
        long bar = data.AttrData.MaxHP;
        // Loss since the last accepted report: with bars of 100, going from 3 bars and 40 HP to 2
        // bars and 70 HP is 100 + 40 - 70 = 70.
        long lost = (monster.m_BossLastUpdateHPCnt - svrBossHPCnt) * bar + monster.m_BossLastUpdateHP - svrBossHP;
        // A report that shows no loss is dropped before it is stored, so the next one is still
        // measured from the old figures.
        if (lost <= 0 || data.HP < 1 || bar < 1)
            return;
        monster.m_BossLastUpdateHP = svrBossHP;
        monster.m_BossLastUpdateHPCnt = svrBossHPCnt;

        // what others have done comes off whatever this battle has left of it, bar by bar
        long left = (data.HpCount - 1) * bar + data.HP - lost;
        if (left >= 1)
        {
            // Taking 1 off first keeps HP between 1 and a full bar: with bars of 100, 150 left
            // gives 2 bars and 50 HP, and 200 left gives 2 bars and 100 HP, not 3 bars and 0.
            data.HpCount = (int)((left - 1) / bar) + 1;
            data.HP = (left - 1) % bar + 1;
            return;
        }
        // Nobody is credited: KillCasterId becomes 0.
        Die(null);
    }

    private static uint CasterIdOf(ActorEntity? caster) => caster == null ? 0 : caster.ActorID;

    /// <summary>Takes the damage across all bars and leaves what was really lost in the record.</summary>
    private void TakeHitPoints(ActorEntity? caster, DamageInfo damage, long before)
    {
        var data = OwnActor.ActorData;
        long taken = damage.damage;
        // Copied now, because Die sets both figures to 0 and the overkill sum at the end still
        // needs them.
        int bars = data.HpCount;
        long now = data.HP;
        // Who is still arriving cannot fall, and nobody may be told that he has.
        bool canFall = OwnActor.CurrState != ActorStateID.Appear;
        // These flags kill outright only when no positive damage comes with them; otherwise the
        // arithmetic below decides.
        if ((damage.isCauseDeath || damage.isHeadShot) && taken <= 0)
        {
            if (canFall)
                Die(caster);
            damage.isDead = canFall;
            return;
        }

        long bar = data.AttrData.MaxHP;
        long rest = before - taken;
        if (rest >= 1)
        {
            // A heal is negative damage: 80 HP with -50 gives 130, held to a bar of 100. It never
            // adds a bar.
            data.HP = Math.Min(rest, bar);
            damage.isDead = false;
            damage.damage = now - rest;
            return;
        }
        long over = Math.Abs(rest);
        // With bars of 100, 3 bars and 30 HP, a hit of 150 overshoots by 120: 3 - 1 - 1 leaves 1
        // bar, and HP becomes 100 - 20 = 80. A bar size of 0 counts as no bars left, which also
        // avoids dividing by it.
        long left = bar > 0 ? bars - 1 - over / bar : 0;
        if (left > 0)
        {
            data.HpCount = (int)left;
            data.HP = bar - over % bar;
            damage.isDead = false;
            return;
        }
        if (canFall)
            Die(caster);
        else
            (data.HpCount, data.HP) = (1, 1);
        damage.isDead = canFall;
        // Overkill is cut to what was there: 2 bars of 100 with 30 HP in the current one record
        // 130, or 129 if the actor is still appearing and keeps 1.
        damage.damage = now + bar * Math.Max(bars - 1, 0) - (canFall ? 0 : 1);
    }

    /// <summary>
    /// The figures are zeroed before the event goes out, so its listeners already find the actor
    /// without hit points.
    /// </summary>
    private void Die(ActorEntity? caster)
    {
        OwnActor.ActorData.HP = 0;
        OwnActor.ActorData.HpCount = 0;
        OwnActor.KillCasterId = CasterIdOf(caster);
        ActorEntityEventHelper.SendStateEvent(OwnActor, ActorStateEvent.Actor_Die, null);
    }

    private static void SplitElementDamage(DamageInfo damage)
    {
        if (!damage.isHaveElemDamage)
            return;
        if (damage.isHeadShot && damage.isDead)
        {
            damage.isHaveElemDamage = false;
            Array.Clear(damage.isHaveElemDamageType);
            Array.Clear(damage.elemDamage);
            return;
        }
        if (damage.damage < 1)
            return;
        // The damage is dealt out in index order until it is used up: 50 over parts of 30, 40 and
        // 10 leaves 30, 20 and 0, and the third loses its flag.
        long left = damage.damage;
        for (int i = 0; i < DamageInfo.ELEM_TYPE_MAX; i++)
        {
            if (left <= 0)
                damage.isHaveElemDamageType[i] = false;
            damage.elemDamage[i] = Math.Min(damage.elemDamage[i], left);
            left -= damage.elemDamage[i];
        }
    }

    /// <summary>
    /// Relies on TakeHitPoints having run: a monster killed by this very hit is skipped.
    /// </summary>
    private void ReportToughness(DamageInfo damage)
    {
        if (!damage.isHaveElemDamage || OwnActor is not MonsterEntity monster || ActorEntityHelper.IsDied(monster))
            return;
        for (int i = 0; i < DamageInfo.ELEM_TYPE_MAX; i++)
            if (damage.isHaveElemDamageType[i] && damage.elemDamage[i] > 0)
                monster.CheckToughnessNum(i, damage.elemDamage[i]);
    }
}
