/*
 * Links a battle's input to the relay. Local touches and commands go to BattleClient for upload,
 * and CollectInput later reads the shared frame from RelayFrameDataSet and queues each player's
 * commands for his actor. BindSource must come before the other calls, which use both objects
 * unchecked.
 */
namespace BattleCore;

/// <summary>Commands go to the relay server and run only when it has sent them back in a frame.</summary>
public sealed class BattleRelayInput : BattleRuntimeInput
{
    private readonly BattleFrameCmd m_stopMoveCmd = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_STOP_MOVE);
    private BattleClient m_client = null!;
    private RelayFrameDataSet m_source = null!;

    public void BindSource(BattleClient client, RelayFrameDataSet source)
    {
        m_client = client;
        m_source = source;
    }

    public override void AddInputCmd(BattleFrameCmd cmdData, ActorEntity? entity) => m_client.SendFrameCmdData(cmdData);

    /// <summary>
    /// Sends a move or a stop on every call. BattleClient keeps only the latest of the two, so
    /// repeated calls between uploads fill a single slot.
    /// </summary>
    public override void LateUpdate()
    {
        if (!m_currTouch)
        {
            m_client.SendFrameCmdData(m_stopMoveCmd);
            return;
        }
        m_moveCmd.Data.Move!.MoveDegree = m_currDirDegree100;
        m_client.SendFrameCmdData(m_moveCmd);
    }

    protected override void CollectInput(uint frameId)
    {
        CSRelaySyncOneFrameData frame = m_source.GetFrameData(frameId);
        for (int i = 0; i < frame.PlayerCount; i++)
        {
            CSRelayOnePlayerFrameCmd player = frame.PlayerFrameData[i];
            ActorEntity? actor = FindActor(player.PlayerID);
            if (actor == null)
            {
                BLogger.EditorAssert(false);
                BLogger.Warning("FindPlayerEntity failed: {0}", player.PlayerID);
                // Only this player's commands are skipped; the others in the frame still run.
                continue;
            }
            // Set once, at the first frame that holds the local player.
            if (m_client.OwnEntity == null && player.PlayerID == m_client.PlayerId)
                m_client.OwnEntity = actor;
            for (int k = 0; k < player.FrameCmdCount; k++)
                AddCmdData(player.FrameCmdData[k], actor);
        }
    }

    protected override void AfterRunCmd(uint frameId) => m_source.EndFrame(frameId);

    /// <summary>
    /// Goes from player id to role id to actor; null if the role id is 0.
    /// </summary>
    private ActorEntity? FindActor(byte playerId)
    {
        ulong roleId = m_source.GetRoleId(playerId);
        if (roleId != 0)
            return m_context.actorMgr.FindPlayerEntityByRoleId(roleId);
        BLogger.Warning("FindPlayerEntity GetRoleId failed, PlayerID: {0}", playerId);
        return null;
    }
}
