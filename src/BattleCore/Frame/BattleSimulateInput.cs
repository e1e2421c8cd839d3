namespace BattleCore;

/// <summary>Feeds a record back frame by frame, using it up.</summary>
public sealed class BattleSimulateInput : BattleInput
{
    private InputCmdDataSet? m_input;

    public void BindRelayData(InputCmdDataSet input) => m_input = input;

    protected override void CollectInput(uint frameId)
    {
        if (m_input == null)
            return;
        foreach (InputCmdDataPlayerSet player in m_input.AllPlayerSet)
        {
            InputCmdFrameData? frame = player.PopFrameData(frameId);
            if (frame == null)
                continue;
            ActorEntity? actor = m_context.actorMgr.GetActorById(player.m_actorId);
            if (actor == null)
                continue;
            if (frame.m_moveCmd != null)
                AddCmdData(frame.m_moveCmd, actor);
            foreach (BattleFrameCmd cmd in frame.m_listOtherCmd)
                AddCmdData(cmd, actor);
        }
    }
}
