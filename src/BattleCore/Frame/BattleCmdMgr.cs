namespace BattleCore;

/// <summary>The commands of one player's actor in the frame that comes next: at most one move, the last one given.</summary>
public sealed class BattleCmdMgr(uint actorID, BattleContext context)
{
    private readonly List<BattleCmdRun> m_listCmd = [];
    private BattleCmdRun? m_moveCmd;

    public BattleContext Context => context;
    public uint ActorId => actorID;
    public List<BattleCmdRun> OtherCmds => m_listCmd;
    public BattleCmdRun? MoveCmd => m_moveCmd;

    public void AddCmdData(BattleFrameCmd cmdData)
    {
        context.pools.MakeCurrent();
        BattleCmdRun? run = BattleCmdRunFactory.CreateRunData(cmdData);
        // Relay servers send back stop commands; the end of a frame has already stopped the actor.
        if (run == null)
            return;
        run.BindActor(context);
        AddToCmdQueue(run);
    }

    public void AddToCmdQueue(BattleCmdRun cmdRun)
    {
        if (cmdRun.CmdType != (byte)FrameCmdType.FRAME_CMD_MOVE)
        {
            m_listCmd.Add(cmdRun);
            return;
        }
        m_moveCmd?.SelfDestroy();
        m_moveCmd = cmdRun;
    }

    public void RunFrameCmd()
    {
        if (m_moveCmd == null && m_listCmd.Count == 0)
            return;
        ActorEntity? actor = context.actorMgr.GetActorById(actorID);
        m_moveCmd?.Run(actor);
        for (int i = 0; i < m_listCmd.Count; i++)
            m_listCmd[i].Run(actor);
    }

    public void EndFrame()
    {
        foreach (BattleCmdRun cmd in m_listCmd)
        {
            cmd.Clear();
            cmd.SelfDestroy();
        }
        m_listCmd.Clear();
        if (m_moveCmd == null)
            return;
        m_moveCmd.Clear();
        m_moveCmd.SelfDestroy();
        m_moveCmd = null;
    }
}
