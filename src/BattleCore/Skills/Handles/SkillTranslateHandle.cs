/*
 * Moves the caster on a per-frame timer, either forward along his facing or in a ballistic jump to
 * a spot. OnStart picks the kind: StartForward and StartJump set up the shared fields and
 * m_transTimer, and TranslateForward or TranslateJump advances him in each frame. All endings go
 * through StopTranslate, which acts only while m_transTimer is set.
 */
namespace BattleCore;

/// <summary>Moves the caster straight on, or lets him jump.</summary>
public class SkillTranslateHandle(SkillElemTranslate elemData) : SkillTemplateHandle<SkillElemTranslate>(elemData)
{
    private readonly SkillMoveDestType m_destType = elemData.m_transParam.m_destType;
    private ActorMoveCmpt? m_moveCmpt;
    private FTimer? m_transTimer;
    private Action? m_translateForward;
    private Action? m_translateJump;
    private TSVector m_moveDir;
    private FP m_moveSpeed;
    private FP m_accelSpeed;
    private bool m_colliderWithEnemy;
    private bool m_colliderWallReflect;
    private FP m_gravity;
    private FP m_startTransTime;
    private FP m_totalTime;
    private FP m_upInitSpeed;
    private TSVector m_targetPos;
    private TSVector m_startPos;
    private bool m_jumpNeedCheckCollider;

    private SkillTranslateParam Param => m_elemData.m_transParam;
    /// <summary>
    /// The two jump types differ in their centre, a destination or the caster himself; other types
    /// move forward.
    /// </summary>
    private bool IsJump => m_destType is SkillMoveDestType.SKILL_JUMP_TO_POS or SkillMoveDestType.SKILL_MOVE_SELF_RANDE;

    public override string? CheckElementConfig(out string? errField)
    {
        errField = null;
        if (m_destType != SkillMoveDestType.SKILL_MOVE_DEST_FORWARD || Param.m_initSpeed > FP.Zero || Param.m_accelSpeed > FP.Zero)
            return null;
        errField = "m_transParam.m_initSpeed";
        return "should set trans speed or accel speed when move forward";
    }

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        m_moveCmpt = CasterActor.MoveCmpt;
        if (m_moveCmpt == null)
            return;
        if (!IsJump)
            StartForward();
        else if (m_destType == SkillMoveDestType.SKILL_MOVE_SELF_RANDE)
            StartJump(CasterActor.Position);
        else if (playData.TryGetDestPosition(out var dest))
            StartJump(dest);
        else
            BLogger.Info("skill[{0}] has no dest position, cancel jump", m_skillId);
    }

    public override void OnStop() => StopTranslate();

    public override void OnDestroy()
    {
        StopTranslate();
        // Cleared after StopTranslate, which still needs it to bring the caster to the ground.
        m_moveCmpt = null;
    }

    private void StartForward()
    {
        m_colliderWithEnemy = Param.m_colliderStopWithActor;
        m_colliderWallReflect = Param.m_colliderWallReflect;
        m_moveSpeed = Param.m_initSpeed;
        m_accelSpeed = Param.m_accelSpeed;
        m_moveDir = CasterActor.Forward;
        m_transTimer = Context.timerMgr.CreateLoopFrameTimer("TranslateForward", m_translateForward ??= TranslateForward);
    }

    private void TranslateForward()
    {
        FP dist = m_moveSpeed * Context.deltaTime;
        // Read again in each frame, so a caster who is turned on the way moves in a bend.
        m_moveDir = CasterActor.Forward;
        if (m_moveCmpt!.StartTranslateDir(m_moveDir, dist, m_colliderWithEnemy, m_colliderWallReflect))
        {
            // Speed grows after the step: at speed 10, acceleration 5 and a frame of 0.1 he moves
            // 1 and goes on at 10.5.
            m_moveSpeed += m_accelSpeed * Context.deltaTime;
            return;
        }
        StopTranslate();
        if (Param.m_triggerSkillFinish)
            m_playData.m_requestStop = true;
    }

    private void StartJump(TSVector dest)
    {
        var start = GetStartTriggleParam()!;
        var stop = GetStopTriggleParam()!;
        // The flight lasts from the start trigger to the stop trigger, so both must be times: 0.2
        // and 1.0 give 0.8. Otherwise there is no jump.
        if (start.m_eventType != SkillTriggleEvent.TimeEvent || stop.m_eventType != SkillTriggleEvent.TimeEvent)
            return;
        FP total = stop.m_eventTime - start.m_eventTime;
        if (total <= FP.EN3)
            return;

        m_gravity = Param.m_gravity;
        // This speed brings the height back to 0 just at the end: gravity 10 and a time of 0.8
        // give 4, with a peak of 0.8 halfway.
        m_upInitSpeed = total * m_gravity / 2;
        m_startTransTime = Context.time;
        m_startPos = OnGround(CasterActor.Position);
        m_targetPos = OnGround(dest + JumpScatter());
        // Set before the start event, so that whatever reacts to the event can read the landing
        // spot.
        CasterActor.TranslatePos = m_targetPos;
        GetRepeatTrigger()?.TriggerTranslateStartEvent(m_skillId, Param.m_translateId);
        // The path is checked just when the landing spot itself is invalid; with a valid one the
        // caster passes over whatever lies between.
        m_jumpNeedCheckCollider = (!CasterActor.CanIgnoreBox() || CasterActor.CanIgnoreWater()) && !IsValidPos(m_targetPos);
        m_totalTime = total;
        m_transTimer = Context.timerMgr.CreateLoopFrameTimer("TranslateJump", m_translateJump ??= TranslateJump);
        // StopTranslate takes this state back for jumps, so the early returns above must stay
        // ahead of it and of the timer.
        CasterActor.BuffMgr.SetTranslateState(true);
    }

    private TSVector JumpScatter()
    {
        var random = Context.random;
        if (m_destType == SkillMoveDestType.SKILL_JUMP_TO_POS)
        {
            if (Param.m_range <= FP.Zero)
                return TSVector.zero;
            var offset = random.RandomInsideCircle(Param.m_range);
            return new TSVector(offset.x, FP.Zero, offset.y);
        }
        if (Param.m_selfMaxrRange <= FP.Zero)
            return TSVector.zero;
        // One distance serves both axes and the signs are drawn apart, so the jump goes to one of
        // four diagonals: 3 gives (3, -3), for example, about 4.24 away.
        FP range = random.Next(Param.m_selfMinrRange, Param.m_selfMaxrRange);
        FP x = random.Next01() >= FP.Half ? range : -range;
        FP z = random.Next01() >= FP.Half ? range : -range;
        return new TSVector(x, FP.Zero, z);
    }

    private void TranslateJump()
    {
        FP elapsed = Context.time - m_startTransTime;
        FP t = elapsed / m_totalTime;
        if (t >= FP.One)
        {
            // Sets the exact target, since a frame seldom falls on the very end of the flight.
            CasterActor.Position = m_targetPos;
            StopTranslate();
            return;
        }
        var pos = m_startPos + (m_targetPos - m_startPos) * t;
        // The new position is not applied yet, so he comes down at the last place he was given.
        if (m_jumpNeedCheckCollider && !IsValidPos(pos))
        {
            StopTranslate();
            return;
        }
        FP height = TSMath.Max(m_upInitSpeed * elapsed - m_gravity * elapsed * elapsed / 2, FP.Zero);
        CasterActor.Position = new TSVector(pos.x, height + MoveUtil.GroundHeight, pos.z);
    }

    private void StopTranslate()
    {
        // Without a running move there is nothing to undo, so repeated calls from a frame step,
        // OnStop and OnDestroy send one finish event. This relies on the timer field being cleared
        // through the ref argument.
        if (m_transTimer == null)
            return;
        Context.timerMgr.DestroyTimer(ref m_transTimer);
        m_moveCmpt?.MoveToGround();
        if (IsJump)
            CasterActor.BuffMgr.SetTranslateState(false);
        GetRepeatTrigger()?.TriggerTranslateFinEvent(m_skillId, Param.m_translateId);
    }

    /// <summary>Skills cast while the level is still being set up find every place valid.</summary>
    private bool IsValidPos(TSVector pos) => Context.logic?.CheckPosIsValid(pos.x, pos.z) ?? true;

    private static TSVector OnGround(TSVector pos) => new(pos.x, MoveUtil.GroundHeight, pos.z);
}
