/*
 * Turns the caster on a per-frame timer, in one of two ways picked at the start. Aiming turns him
 * towards the target's current place; the curve mode sets his forward from a curve over time,
 * relative to where he faced at the start. Both use m_timer, which OnStop and OnDestroy end.
 */
namespace BattleCore;

/// <summary>Turns the caster while the element runs.</summary>
public class SkillRotateHandle(SkillElemRotate elemData) : SkillTemplateHandle<SkillElemRotate>(elemData)
{
    private BattleAnimationCurve m_cureve = null!;
    private FP m_durTime;
    private FP m_startTime;
    private FTimer? m_timer;
    private Action? m_stepAimRotate;
    private TSVector m_startForward;
    private FP m_maxRotateRad;

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        if (m_elemData.m_mode == SkillElemRotateMode.ModeAimTarget)
        {
            if (playData.m_targetActor == null)
                return;
            m_maxRotateRad = m_elemData.m_rotateAimSpeed * TSMath.Deg2Rad;
            m_timer = Context.timerMgr.CreateLoopFrameTimer("StepAimRotate", m_stepAimRotate ??= StepAimRotate);
        }
        else if (m_elemData.m_mode == SkillElemRotateMode.ModeCurve)
        {
            var curve = m_elemData.m_curveData;
            if (curve.m_curve == "" || curve.m_curveDurTime <= FP.EN2)
                return;
            m_cureve = new BattleAnimationCurve();
            m_durTime = curve.m_curveDurTime;
            m_startTime = Context.time;
            // The curve gives a total turn and not a step per frame, so the starting direction has
            // to be kept.
            m_startForward = CasterActor.Forward;
            m_timer = Context.timerMgr.CreateLoopFrameTimer("StepCurveRotate", StepCurveRotate);
        }
    }

    public override void OnStop() => DestroyTimer();

    public override void OnDestroy() => DestroyTimer();

    private void StepAimRotate()
    {
        var target = m_playData.m_targetActor;
        // The target is read anew in each frame; while there is none the caster keeps his
        // direction and the timer runs on.
        if (target == null)
            return;
        var dir = target.Position - CasterActor.Position;
        // A target on the caster's own spot gives no usable direction.
        if (dir.sqrMagnitude <= FP.EN2)
            return;
        // The limit is in radians and the turn takes it as degrees; recorded battles depend on it.
        CasterActor.Forward =
            m_maxRotateRad < FP.Zero ? dir : TSVector.RotateTowards(CasterActor.Forward, dir, m_maxRotateRad * Context.deltaTime);
    }

    private void StepCurveRotate()
    {
        // Not clamped: with a duration of 2, t is 0.25 after 0.5 and passes 1 if the element runs
        // longer. A curve value of 0.25 means a turn of 90 degrees.
        FP t = (Context.time - m_startTime) / m_durTime;
        CasterActor.Forward = TSQuaternion.Euler(FP.Zero, m_cureve.Evaluate(t) * 360, FP.Zero) * m_startForward;
    }

    private void DestroyTimer() => Context.timerMgr.DestroyTimer(ref m_timer);
}
