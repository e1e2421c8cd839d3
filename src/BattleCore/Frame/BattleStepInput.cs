namespace BattleCore;

/// <summary>Feeds one serialised frame at a time to the copy of a battle that a developer steps.</summary>
public sealed class BattleStepInput : BattleInput
{
    private readonly BattleStepFrameInputData m_inputData = new();
    private readonly PbStack m_stack = new();
    private bool m_inputValid;

    /// <summary>No buffer means a frame without commands.</summary>
    public bool SetFrameInputData(PbReadBuf? readBuff)
    {
        m_inputValid = false;
        if (readBuff == null)
            return true;
        m_inputValid = m_inputData.unpack(readBuff, 1, m_stack) == PbError.ErrorType.PB_NO_ERROR;
        return m_inputValid;
    }

    protected override void CollectInput(uint frameId)
    {
        if (!m_inputValid)
            return;
        for (int i = 0; i < m_inputData.PlayerCount; i++)
        {
            BattleStepFrameOnePlayer player = m_inputData.PlayerData[i];
            ActorEntity? actor = m_context.actorMgr.GetActorById(player.ActorID);
            if (actor == null)
                continue;
            for (int k = 0; k < player.CmdCount; k++)
                AddCmdData(player.CmdData[k], actor);
        }
    }

    protected override void OnEndFrame(uint frameId) => m_inputValid = false;
}
