/*
 * Turns trigger events into flying bullets. Each handler fills in a bullet's start, direction and
 * target from the configured place and fire direction, then calls CreateBulletInst. That either
 * creates a bullet at once or starts a loop timer that fires a group one step at a time. The
 * parameters and the step index live in fields because the timer's action reads them on later
 * turns, so OnDestroy has to stop the timer.
 */
namespace BattleCore;

/// <summary>Fires bullets from hits, struck walls and rules.</summary>
public class SkillRepeatBulletHandle(SkillElemBullet elemData) : SkillTemplateRepeatHandle<SkillElemBullet>(elemData)
{
    private readonly FP m_rangeEnemy = elemData.m_bulletData.m_position.m_distanceEnemy;
    /// <summary>
    /// Not null exactly while a sequence is running; CreateBulletInst relies on this to decide
    /// whether it may start one.
    /// </summary>
    private FTimer? m_fireSeqTimer;
    private Action? m_fireForFullSeq;
    private CreateBulletBaseParam m_baseParam;
    private CreatFlyBulletParam m_flyParam;
    private int m_seqFireIndex;

    private SkillBulletPosition Place => m_elemData.m_bulletData.m_position;

    public override string? CheckElementConfig(out string? errField)
    {
        errField = null;
        return CheckOwnShootId(m_elemData.m_impactData.m_shootId, true);
    }

    public override void OnShootTarget(ActorEntity caster, SkillTriggleShootData shootData)
    {
        if (caster == null)
            return;
        // Here each struck target that passes CanTrigger becomes the origin of its own shot.
        if (Place.m_type == SkillElemPositionType.FromTarget)
        {
            for (int i = 0; i < shootData.m_listTarget.Count; i++)
                if (CanTrigger(shootData.m_listTarget[i]))
                    FireFromTarget(caster, shootData.m_listTarget[i]);
            return;
        }
        if (Place.m_type != SkillElemPositionType.FromCaster)
            return;

        var param = CreatFlyBulletParam.CreateParam(m_elemData);
        param.initPos = DummyOf(caster);
        // Unless the bullet aims at the targets, one shot goes along the caster's forward, however
        // many targets were hit, and CanTrigger is not asked.
        if (Place.m_fireDir != SkillBulletFireDir.FireToTarget)
        {
            param.initForward = caster.Forward;
            CreateBulletInst(caster, param);
            return;
        }
        for (int i = 0; i < shootData.m_listTarget.Count; i++)
        {
            var target = shootData.m_listTarget[i].m_target;
            if (target == null || !CanTrigger(shootData.m_listTarget[i]))
                continue;
            // The same param serves each target in turn, so every field that depends on the target
            // must be set again on each pass.
            param.initForward = WayTo(target, param.initPos);
            param.hasDestPos = true;
            param.destPos = target.Position;
            param.target = target;
            CreateBulletInst(caster, param);
        }
    }

    public override void OnHitScene(ActorEntity caster, HitWallTriggerData triggerData)
    {
        if (caster == null)
            return;
        var param = CreatFlyBulletParam.CreateParam(m_elemData);
        bool fromHitPoint = Place.m_type == SkillElemPositionType.FromHitPoint;
        // The offset along the wall's normal moves the start off the struck point.
        if (fromHitPoint)
            param.initPos = triggerData.hitPos + triggerData.hitNormal * Place.m_posOffsetNormal;
        else if (Place.m_type == SkillElemPositionType.FromCaster)
            param.initPos = DummyOf(caster);
        else
        {
            BLogger.EditorFatal("Invalid skill fire type: {0}, SkillId[{1}]", Place.m_type, m_skillId);
            return;
        }
        param.fromCastBullet = !fromHitPoint;
        param.destPos = TSVector.zero;
        switch (Place.m_fireDir)
        {
            case SkillBulletFireDir.FireAsReflect:
                // A bullet that flies along (1, 0, 0) into a wall with normal (-1, 0, 0) leaves
                // along (-1, 0, 0).
                param.initForward = TSVector.Reflect(triggerData.hitInDir, triggerData.hitNormal);
                break;
            case SkillBulletFireDir.FireFromCasterToPoint:
                param.initForward = triggerData.hitPos - param.initPos;
                param.hasDestPos = true;
                // The destination keeps the hit's x and z but takes the ground height, while the
                // direction above still points at the hit itself.
                param.destPos = new TSVector(triggerData.hitPos.x, MoveUtil.GroundHeight, triggerData.hitPos.z);
                break;
            case SkillBulletFireDir.FireAsNearEnemy:
            case SkillBulletFireDir.RangeRandomSelectTarget:
                // With no enemy in range, nothing is fired.
                if (FindEnemy(caster, param.initPos, m_rangeEnemy, null, out param.initForward) == null)
                    return;
                break;
            default:
                param.initForward = triggerData.hitNormal;
                break;
        }
        var test = m_elemData.m_bulletTestParam;
        // Moves the start two radii along the flight direction: a radius of 0.5 shifts it by 1.
        // The direction is normalized first, so its length doesn't change the distance.
        if (fromHitPoint && test.m_type == SkillBulletTestType.SphereRay)
            param.initPos += TSVecterNormalizeUtil.TSVectorNormalized(param.initForward) * test.m_radius * 2;
        CreateBulletInst(caster, param);
    }

    public override void OnSelfTrigger(ActorEntity caster)
    {
        var param = CreatFlyBulletParam.CreateParam(m_elemData);
        // Places other than the caster have no hit to start from here, so the origin is the zero
        // vector.
        param.initPos = Place.m_type == SkillElemPositionType.FromCaster ? DummyOf(caster) : TSVector.zero;
        if (Place.m_fireDir == SkillBulletFireDir.FireAsCasterForward)
            param.initForward = caster.Forward;
        else if (SeeksEnemy)
        {
            var enemy = FindEnemy(caster, param.initPos, Place.m_distanceEnemy, null, out param.initForward);
            if (enemy == null)
                return;
            // Without the lock the enemy gives the bullet its direction but is not set as its
            // target.
            if (m_elemData.m_bulletData.m_lockTarget)
                param.target = enemy;
        }
        CreateBulletInst(caster, param);
    }

    public override void OnTranslateFinish(ActorEntity caster, int transId) => OnSelfTrigger(caster);

    /// <summary>
    /// A sequence still under way would otherwise go on firing after the handle is destroyed.
    /// </summary>
    public override void OnDestroy() => DestroySeqTimer();

    private bool SeeksEnemy => Place.m_fireDir is SkillBulletFireDir.FireAsNearEnemy or SkillBulletFireDir.RangeRandomSelectTarget;

    private void FireFromTarget(ActorEntity caster, SkillShootTargetData hit)
    {
        var struck = hit.m_target;
        if (struck == null)
            return;
        var param = CreatFlyBulletParam.CreateParam(m_elemData);
        param.initPos = DummyOf(struck);
        param.initForward = hit.m_inDir;
        // The incoming hit direction is the default; seeking replaces it with the way to another
        // enemy, leaving the struck actor out of the search, and fires nothing if none is found.
        if (SeeksEnemy)
        {
            param.target = FindEnemy(caster, param.initPos, m_rangeEnemy, struck, out param.initForward);
            if (param.target == null)
                return;
        }
        param.damageRatio = param.fiveEleDamageRatio = m_elemData.m_bulletData.m_hitActorDamageRatio;
        // The bullet starts on the struck actor, so that actor is named as the first to ignore.
        param.firstIgnorActor = struck;
        param.fromCastBullet = false;
        CreateBulletInst(caster, param);
    }

    private TSVector DummyOf(ActorEntity actor) => actor.DmPoint.GetDummyPosition(Place.m_shootPoint, Place.m_posOffset);

    private ActorEntity? FindEnemy(ActorEntity caster, TSVector center, FP distance, ActorEntity? ignorActor, out TSVector forward)
    {
        var side = ActorEntityHelper.GetEnemySide(caster);
        var enemy =
            Place.m_fireDir == SkillBulletFireDir.RangeRandomSelectTarget
                ? m_context.actorMgr.FindRandomActorNotRepeation(center, side, distance, ignorActor)
                : m_context.actorMgr.FindNearActor(center, side, distance, ignorActor);
        // The out value needs something even when nobody is found; callers check the returned
        // enemy before they use it.
        forward = enemy == null ? TSVector.forward : WayTo(enemy, center);
        return enemy;
    }

    /// <summary>Ahead to somebody on the very spot: without a direction no bullet would leave it.</summary>
    private static TSVector WayTo(ActorEntity target, TSVector from)
    {
        var way = MoveUtil.GetXZForward(target.Position, from);
        // The limit applies to the squared length, so positions that almost coincide count as the
        // same spot too.
        return way.sqrMagnitude > FP.EN5 ? way : TSVector.forward;
    }

    private void CreateBulletInst(ActorEntity caster, CreatFlyBulletParam flyParam)
    {
        m_baseParam = m_context.bulletMgr.CreateBaseParam(caster, m_skillId, m_damageAttr);
        m_flyParam = flyParam;
        var data = m_elemData.m_bulletData;
        // A shot that arrives during a sequence doesn't start a second one: it creates its bullet
        // at once with index 0.
        if (m_fireSeqTimer != null || !data.m_fireGroup.m_needSeqFire)
        {
            SkillBulletHandle.CreateBullet(m_baseParam, m_flyParam, null, 0);
            return;
        }
        m_seqFireIndex = 0;
        // The first bullet of a sequence comes one interval from now, since a loop timer waits
        // before its first turn. The delegate is made once and kept for later sequences.
        m_fireSeqTimer = m_context.timerMgr.CreateLoopTimer("Bullet", data.m_seqTimeBulletInterval, m_fireForFullSeq ??= FireForFullSeq);
    }

    private void FireForFullSeq()
    {
        // The result says how much of the group is left: if three calls return 2, 1 and 0, the
        // third ends the sequence.
        int left = SkillBulletHandle.CreateBullet(m_baseParam, m_flyParam, null, m_seqFireIndex);
        m_seqFireIndex++;
        if (left < 1)
            DestroySeqTimer();
    }

    /// <summary>
    /// Passing the field by ref also sets it to null, which lets the next shot start a new
    /// sequence. This may be called from the timer's own action; the timer is then recycled when
    /// that action ends.
    /// </summary>
    private void DestroySeqTimer() => m_context.timerMgr.DestroyTimer(ref m_fireSeqTimer);
}
