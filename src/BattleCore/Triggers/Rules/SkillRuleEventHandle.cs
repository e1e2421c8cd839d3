namespace BattleCore;

/// <summary>Applies a rule from within a cast, once or on a timer.</summary>
public class SkillRuleEventHandle(SkillElemRuleEvent elemData) : SkillTemplateHandle<SkillElemRuleEvent>(elemData)
{
    private readonly SkillRuleEventHandleComm m_comm = new();
    private FTimer? m_timer;
    private FTimer? m_delayTimer;
    private int m_triggerCount;

    public override void OnInit()
    {
        m_triggerCount = 0;
        m_comm.Init(Context, m_skillId);
    }

    public override void OnStart(SkillPlayData playData, SkillTriggleEvent eventType)
    {
        var scene = m_elemData.m_triggerHitScene;
        switch (m_elemData.m_eventType)
        {
            case SkillRuleEventType.RuleSelectRandomEnemy:
                StartPeriodic("RuleSelectRandomEnemy", m_elemData.m_selectRandomEnemy);
                break;
            case SkillRuleEventType.RuleRangeSelectRandomEnemy:
                StartPeriodic("RuleRangeSelectRandomEnemy", m_elemData.m_rangeSelectRandomEnemy);
                break;
            case SkillRuleEventType.RuleSelfTrigger:
                var self = m_elemData.m_selfTriggerEvent;
                StartTimed(self.m_loopType, self.m_delayStartTime, SelfTrigger, StartLoopSelfTrigger);
                break;
            case SkillRuleEventType.RuleHitGroundEvnet when scene.m_isUseTimeTriggerParam:
                StartTimed(
                    scene.m_timmTriggerParam.m_loopType,
                    scene.m_timmTriggerParam.m_delayStartTime,
                    TriggerHitScene,
                    StartLoopSelfHitSceneTrigger
                );
                break;
            default:
                m_comm.Trigger(CasterActor, playData, m_elemData);
                break;
        }
    }

    public override void OnStop() => StopTimer();

    public override void OnDestroy() => StopTimer();

    private void StartPeriodic(string name, SkillRuleEventSelectRandomEnemy rule)
    {
        if (rule.m_isTriggerImmediately)
            RandomSelectEnemy();
        m_timer = Context.timerMgr.CreateLoopTimer(name, rule.m_durTime, RandomSelectEnemy);
    }

    private void StartTimed(SkillSelfTriggerLoopType loopType, FP delay, Action apply, Action startLoop)
    {
        if (loopType == SkillSelfTriggerLoopType.Once)
            apply();
        else if (delay > FP.EN4)
            m_delayTimer = Context.timerMgr.CreateOnceTimer("DelayRuleTimer", delay, startLoop);
        else
            startLoop();
    }

    private void StartLoopSelfTrigger()
    {
        var rule = m_elemData.m_selfTriggerEvent;
        StartLoop(rule.m_runWhenTrigger, rule.m_tickCount, rule.m_intervalTime, SelfTrigger);
    }

    private void StartLoopSelfHitSceneTrigger()
    {
        var rule = m_elemData.m_triggerHitScene.m_timmTriggerParam;
        StartLoop(rule.m_runWhenTrigger, rule.m_tickCount, rule.m_intervalTime, TriggerHitScene);
    }

    private void StartLoop(bool runNow, int tickCount, FP interval, Action apply)
    {
        m_delayTimer = null;
        if (runNow)
            apply();
        if (tickCount >= 0 && m_triggerCount >= tickCount)
            return;
        BLogger.EditorAssert(m_timer == null);
        m_timer = Context.timerMgr.CreateLoopTimer("RuleTimerTick", interval, apply);
    }

    private void RandomSelectEnemy() => Apply();

    private void SelfTrigger() => ApplyCounted(m_elemData.m_selfTriggerEvent.m_tickCount);

    private void TriggerHitScene() => ApplyCounted(m_elemData.m_triggerHitScene.m_timmTriggerParam.m_tickCount);

    private bool Apply()
    {
        if (CasterActor != null && ActorEntityHelper.IsDied(CasterActor))
            return false;
        m_comm.Trigger(CasterActor, m_playData, m_elemData);
        return true;
    }

    private void ApplyCounted(int tickCount)
    {
        if (!Apply() || tickCount < 0)
            return;
        m_triggerCount++;
        if (m_triggerCount >= tickCount)
            StopTimer();
    }

    private void StopTimer()
    {
        Context.timerMgr.DestroyTimer(ref m_timer);
        Context.timerMgr.DestroyTimer(ref m_delayTimer);
    }
}
