namespace BattleCore;

/// <summary>Sets the caster's skill animation. The main animation of an active skill is the cast proper.</summary>
public class SkillAnimationHandle(SkillElemAnimation elemData) : SkillTemplateHandle<SkillElemAnimation>(elemData)
{
    private const int PrepareAnimIndex = 100;

    private readonly SkillTriggleParam m_startTriggleParam = new();
    private SkillTriggleParam m_stopTriggleParam = new();
    private int m_animIndex;

    private FP DurTime => m_elemData.m_animatorTime?.m_durTime ?? FP.Zero;
    private bool IsShown => m_elemData.m_dispType == SkillDispType.SKILL_ACTIVE && DurTime > FP.Zero;

    public override SkillTriggleParam? GetStartTriggleParam() => m_startTriggleParam;

    public override SkillTriggleParam? GetStopTriggleParam() => m_stopTriggleParam;

    public override void OnInit()
    {
        m_startTriggleParam.m_eventType = SkillTriggleEvent.TimeEvent;
        m_startTriggleParam.m_eventTime = FP.Zero;
        if (m_elemData.m_dispType != SkillDispType.SKILL_ACTIVE)
        {
            m_stopTriggleParam = m_elemData.m_triggleStop;
            return;
        }
        if (m_elemData.m_triggleStart.m_eventType == SkillTriggleEvent.TimeEvent)
            m_startTriggleParam.m_eventTime = m_elemData.m_triggleStart.m_eventTime;
        m_stopTriggleParam.m_eventType = SkillTriggleEvent.TimeEvent;
        m_stopTriggleParam.m_eventTime = m_startTriggleParam.m_eventTime + DurTime;
    }

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        if (!IsShown)
            return;
        m_animIndex = m_elemData.m_prepareAnim ? PrepareAnimIndex : m_elemData.m_animatorId;
        CasterActor.VisualRuntime.SkillAnimIndex = m_animIndex;
    }

    public override void OnStop()
    {
        if (IsShown && CasterActor.VisualRuntime.SkillAnimIndex == m_animIndex)
            CasterActor.VisualRuntime.SkillAnimIndex = 0;
    }
}
