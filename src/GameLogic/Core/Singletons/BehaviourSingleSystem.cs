namespace GameLogic;

/// <summary>Starts the behaviour singletons and calls them each frame, in the order in which they were first used.</summary>
public sealed class BehaviourSingleSystem : BaseLogicSys<BehaviourSingleSystem>
{
    readonly HashSet<BaseBehaviourSingleton> m_listInst = [];
    readonly Queue<BaseBehaviourSingleton> m_listStart = [];
    readonly List<BaseBehaviourSingleton> m_listUpdate = [],
        m_listLateUpdate = [];

    public void RegSingleton(BaseBehaviourSingleton inst)
    {
        DLogger.Assert(m_listInst.Add(inst));
        m_listStart.Enqueue(inst);
    }

    public override void OnUpdate()
    {
        // taken off before it starts: one that raises must not stop all others in every later frame
        while (m_listStart.TryDequeue(out var inst))
        {
            DLogger.Assert(!inst.m_isStart);
            inst.m_isStart = true;
            m_listUpdate.Add(inst);
            if (inst.IsHaveLateUpdate())
                m_listLateUpdate.Add(inst);
            inst.Start();
        }
        int count = m_listUpdate.Count;
        for (int i = 0; i < count; i++)
            m_listUpdate[i].Update();
    }

    public override void OnLateUpdate()
    {
        int count = m_listLateUpdate.Count;
        for (int i = 0; i < count; i++)
            m_listLateUpdate[i].LateUpdate();
    }
}
