/*
 * Ties a behaviour tree to its actor. Awake builds and enters the tree for the actor's configured
 * id, FixedUpdate then runs it until it ends, and ChangeAI puts another in its place.
 */
namespace BattleCore;

/// <summary>Runs an actor's behaviour, once in a frame, in battle time.</summary>
public sealed class AICmpt : ActorEntityCmpt
{
    private AIBaseTask? m_task;
    private bool m_pause;

    public override void Awake()
    {
        uint id = m_actor.GetAITaskID();
        if (id == 0)
            return;
        AITaskConfig? cfg = MonsterCfgMgr.Instance.GetAITaskConfig(id);
        BLogger.EditorAssert(cfg != null, "AI:{0} 配置不存在", id);
        if (cfg != null)
            Run(cfg);
    }

    public override void FixedUpdate(FP deltaTime)
    {
        // A finished root stays in m_task but gets no more updates until ReStart or ChangeAI.
        if (!m_pause && m_task is { IsRunning: true })
            m_task.Update();
    }

    public void PauseAI() => m_pause = true;

    public void Resume() => m_pause = false;

    public void ReStart() => m_task?.Reset();

    /// <summary>0, or an unknown one, keeps what there is.</summary>
    public void ChangeAI(uint id)
    {
        if (id == 0)
            return;
        AITaskConfig? cfg = MonsterCfgMgr.Instance.GetAITaskConfig(id);
        BLogger.EditorAssert(cfg != null, "AI:{0}配置不存在", id);
        if (cfg != null)
            Run(cfg);
    }

    private void Run(AITaskConfig cfg)
    {
        // Null for an unknown kind of row, which leaves the actor without behaviour.
        m_task = AIBaseTask.CreateAIProcesser(cfg, m_actor);
        m_task?.Enter();
    }
}
