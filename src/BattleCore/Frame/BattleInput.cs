namespace BattleCore;

/// <summary>The only way that players' actions enter a battle.</summary>
public abstract class BattleInput
{
    protected readonly List<BattleCmdMgr> m_listCmdMgr = [];
    protected BattleContext m_context = null!;
    protected bool m_hasRunFrame;

    public virtual BattleContext Context => m_context;

    public void Init(BattleContext context)
    {
        m_context = context;
        OnInit();
    }

    public void BeginFrame(uint frameId)
    {
        m_hasRunFrame = true;
        CollectInput(frameId);
    }

    public void RunCmd(uint frameId)
    {
        try
        {
            for (int i = 0; i < m_listCmdMgr.Count; i++)
                m_listCmdMgr[i].RunFrameCmd();
        }
        finally
        {
            AfterRunCmd(frameId);
        }
    }

    public void EndFrame(uint frameId)
    {
        for (int i = 0; i < m_listCmdMgr.Count; i++)
            m_listCmdMgr[i].EndFrame();
        OnEndFrame(frameId);
    }

    public void CreatePlayerCmdMgr(uint actorId) => m_listCmdMgr.Add(new BattleCmdMgr(actorId, m_context));

    public BattleCmdMgr? FindCmdMgr(uint actorId)
    {
        foreach (BattleCmdMgr mgr in m_listCmdMgr)
        {
            if (mgr.ActorId == actorId)
                return mgr;
        }
        return null;
    }

    /// <summary>The command is copied: the caller may use its object again at once.</summary>
    public void AddCmdData(BattleFrameCmd cmdData, ActorEntity entity) => FindCmdMgr(entity.ActorID)?.AddCmdData(cmdData);

    public void CollectFrameInputSet(InputCmdDataSet set, uint frameId)
    {
        foreach (BattleCmdMgr mgr in m_listCmdMgr)
        {
            set.BeginFrameInput(frameId, mgr.ActorId);
            foreach (BattleCmdRun cmd in mgr.OtherCmds)
                set.AddCmd(cmd);
            if (mgr.MoveCmd != null)
                set.AddCmd(mgr.MoveCmd);
            set.EndFrameInput();
        }
        set.TotalRunFrameCount = frameId;
    }

    protected virtual void OnInit() { }

    protected abstract void CollectInput(uint frameId);

    protected virtual void AfterRunCmd(uint frameId) { }

    protected virtual void OnEndFrame(uint frameId) { }
}
