/*
 * Answers two questions for damage elements: which actors stand in a test area, and whether a
 * given hit or kill may trigger a repeat element. The area test shifts the centre and leaves the
 * search to the physics of the battle's actor manager; the trigger checks only read their
 * arguments.
 */
namespace BattleCore;

/// <summary>Finds the actors inside a damage area and decides which hits may fire a repeat element. One per battle.</summary>
public class SkillShootUtil(BattleContext context)
{
    public BattleContext Context => context;

    public void CheckShootPointTarget(
        TSVector center,
        TSVector forward,
        SkillShootTestParam param,
        ActorEntitySideFilter side,
        List<ActorEntity> listResult
    )
    {
        FP ahead = param.m_centerParam.m_distance;
        // An offset of FP.EN2 or less is ignored, which also skips normalizing forward. A negative
        // distance moves the centre backward.
        if (TSMath.Abs(ahead) > FP.EN2)
            center += TSVecterNormalizeUtil.TSVectorNormalized(forward) * ahead;

        var physics = context.actorMgr.Physics;
        switch (param.m_type)
        {
            case SkillShootTestType.SHOOTTEST_RADIUS:
                physics.SphereOverlapActor(center, param.m_range.m_radiusOut, listResult, side);
                break;
            case SkillShootTestType.SHOOTTEST_RANGE:
                physics.RangeOverlapActor(center, param.m_range.m_radiusOut, forward, param.m_range.m_angle, listResult, side);
                break;
            // Both shapes are tested as a box along forward. A type without a case here runs no
            // query and leaves listResult untouched.
            case SkillShootTestType.SHOOTTEST_RECT:
            case SkillShootTestType.SHOOTTEST_DYNAMIC_RAY:
                physics.BoxOverlapActor(center, param.m_rect.m_width, param.m_rect.m_length, forward, listResult, side);
                break;
        }
    }

    /// <summary>
    /// Miss and death are checked separately: a target that was missed and is also dead passes only
    /// if both flags allow it.
    /// </summary>
    public bool CanTriggerTarget(SkillRepeatTriggleParam triggleParam, SkillShootTargetData targetData) =>
        (triggleParam.m_isMissTriggle || !targetData.m_isMiss) && (triggleParam.m_isDeadTriggle || !targetData.m_isDead);

    /// <summary>
    /// A state id of 0 sets no condition, and a null target passes as well; otherwise the target
    /// has to pass CheckSetBuffStateId.
    /// </summary>
    public bool CanTriggerKillTarget(SkillRepeatTriggleParam triggleParam, ActorEntity? target) =>
        triggleParam.m_buffStateIdTrigger == 0 || target == null || target.CheckSetBuffStateId(triggleParam.m_buffStateIdTrigger);
}
