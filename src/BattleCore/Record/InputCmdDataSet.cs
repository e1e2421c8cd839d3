namespace BattleCore;

/// <summary>
/// All commands of a battle with their frames. Together with the start parameters this is the whole battle: the server
/// replays it to check a result.
/// </summary>
public sealed class InputCmdDataSet
{
    private const int FormatVersion = 1;
    private const int MaxStepPlayers = 6;

    private readonly List<InputCmdDataPlayerSet> m_allPlayerSet = [];
    private readonly BattleStepFrameInputData m_stepFrameInputData = new();
    private readonly PbStack m_stack = new();
    private InputCmdDataPlayerSet? m_currPlayerSet;
    private uint m_currFrameId;

    public List<InputCmdDataPlayerSet> AllPlayerSet => m_allPlayerSet;
    public uint TotalRunFrameCount { get; set; }

    public void BeginFrameInput(uint frame, uint actorID)
    {
        m_currFrameId = frame;
        m_currPlayerSet = FindOrAdd(actorID);
        m_currPlayerSet.BeginFrame(frame);
    }

    public void AddCmd(BattleCmdRun cmdRun) => m_currPlayerSet!.AddCmd(cmdRun);

    public void EndFrameInput()
    {
        m_currPlayerSet?.EndFrame();
        m_currPlayerSet = null;
    }

    /// <summary>False when the record does not fit its format or the buffer; there is then nothing to send.</summary>
    public bool ToSerilizeData(PbWriteBuf writeBuff, out int totalMoveFrame)
    {
        totalMoveFrame = 0;
        var head = new InputFrameSaveData
        {
            Version = FormatVersion,
            TotalRunFrameCount = TotalRunFrameCount,
            PlayerCount = (byte)m_allPlayerSet.Count,
        };
        if (head.pack(writeBuff, 1, m_stack) != PbError.ErrorType.PB_NO_ERROR)
            return false;
        foreach (InputCmdDataPlayerSet player in m_allPlayerSet)
        {
            if (!player.ToSerializeData(writeBuff, out int moveFrames))
                return false;
            totalMoveFrame += moveFrames;
        }
        BLogger.Info("RunFrame:{0} HasMoveFrameCount:{1} size: {2}", TotalRunFrameCount, totalMoveFrame, writeBuff.getUsedSize());
        return true;
    }

    public bool FromSerilizeData(PbReadBuf readBuff)
    {
        m_allPlayerSet.Clear();
        var head = new InputFrameSaveData();
        if (head.unpack(readBuff, 1, m_stack) != PbError.ErrorType.PB_NO_ERROR || readBuff.Overran)
            return false;
        m_currFrameId = 0;
        TotalRunFrameCount = head.TotalRunFrameCount;
        for (int i = 0; i < head.PlayerCount; i++)
        {
            var player = new InputCmdDataPlayerSet();
            if (!player.FromSerilizeData(readBuff))
                return false;
            m_allPlayerSet.Add(player);
        }
        return true;
    }

    /// <summary>The commands of the last recorded frame, for a copy of the battle that developers step beside it.</summary>
    public void GetCurrStepSerilizeData(uint frameId, PbWriteBuf writeBuff)
    {
        int players = Math.Min(m_allPlayerSet.Count, MaxStepPlayers);
        m_stepFrameInputData.FrameID = m_currFrameId;
        m_stepFrameInputData.PlayerCount = (byte)players;
        for (int i = 0; i < players; i++)
            m_allPlayerSet[i].GetCurrStepInputData(frameId, m_stepFrameInputData.PlayerData[i]);
        m_stepFrameInputData.pack(writeBuff, 1, m_stack);
    }

    /// <summary>Equal commands at equal frames; ids of actors and the length of the battle do not count.</summary>
    public bool Compare(InputCmdDataSet next)
    {
        if (m_allPlayerSet.Count != next.m_allPlayerSet.Count)
            return false;
        for (int i = 0; i < m_allPlayerSet.Count; i++)
        {
            if (!m_allPlayerSet[i].SameAs(next.m_allPlayerSet[i]))
                return false;
        }
        return true;
    }

    private InputCmdDataPlayerSet FindOrAdd(uint actorID)
    {
        foreach (InputCmdDataPlayerSet player in m_allPlayerSet)
        {
            if (player.m_actorId == actorID)
                return player;
        }
        var added = new InputCmdDataPlayerSet { m_actorId = actorID };
        m_allPlayerSet.Add(added);
        return added;
    }
}
