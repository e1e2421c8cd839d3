namespace BattleCore;

/// <summary>The record of one player: the frames with commands, in order.</summary>
public sealed class InputCmdDataPlayerSet
{
    /// <summary>The server takes no more commands of a player than this, moves not counted.</summary>
    public const int MaxOtherCmd = 400;
    private const int OtherCmdToReport = 350;
    private const int MaxRunLength = ushort.MaxValue;

    private readonly List<InputCmdFrameData> m_frameData = [];
    private InputCmdFrameData? m_currFrame;
    private uint m_currFrameId;
    private int m_popped;
    private int m_otherCmdCount;

    public uint m_actorId;

    public int FrameCount => m_frameData.Count - m_popped;

    public void BeginFrame(uint frameId)
    {
        m_currFrameId = frameId;
        m_currFrame = null;
    }

    public void EndFrame() => BeginFrame(0);

    public void AddCmd(BattleCmdRun cmdRun)
    {
        if (m_currFrame == null)
        {
            m_currFrame = new InputCmdFrameData { m_frameId = m_currFrameId };
            m_frameData.Add(m_currFrame);
        }
        var cmd = new BattleFrameCmd();
        cmdRun.PackData(cmd);
        if (cmd.Type == (byte)FrameCmdType.FRAME_CMD_MOVE)
        {
            m_currFrame.m_moveCmd = cmd;
            return;
        }
        m_currFrame.m_listOtherCmd.Add(cmd);
        if (++m_otherCmdCount == OtherCmdToReport)
            BLogger.Warning("actor {0} has given {1} commands, the record ends at {2}", m_actorId, m_otherCmdCount, MaxOtherCmd);
    }

    /// <summary>The earliest frame left, if its turn has come.</summary>
    public InputCmdFrameData? PopFrameData(uint frameId)
    {
        if (m_popped >= m_frameData.Count || m_frameData[m_popped].m_frameId > frameId)
            return null;
        return m_frameData[m_popped++];
    }

    public bool ToSerializeData(PbWriteBuf writeBuff, out int moveFrameCount)
    {
        moveFrameCount = 0;
        var entry = new InputFrameOnePlayerData { ActorID = m_actorId };
        for (int i = m_popped; i < m_frameData.Count; i++)
        {
            foreach (BattleFrameCmd cmd in m_frameData[i].m_listOtherCmd)
            {
                if (entry.OtherFrameCount >= MaxOtherCmd)
                {
                    BLogger.Warning("actor {0} has given more than {1} commands: no record", m_actorId, MaxOtherCmd);
                    return false;
                }
                BattleOtherFrameCmd other = entry.OtherFrameData[entry.OtherFrameCount++];
                other.FrameID = m_frameData[i].m_frameId;
                other.CmdData = cmd;
            }
        }

        var stack = new PbStack();
        int entryAt = writeBuff.getUsedSize();
        if (entry.pack(writeBuff, 1, stack) != PbError.ErrorType.PB_NO_ERROR)
            return false;
        int runsAt = writeBuff.getUsedSize();
        if (!WriteMoveRuns(writeBuff, entry.MoveFrameHead, ref moveFrameCount))
            return false;
        entry.MoveFrameHead.NodeTotalSize = writeBuff.getUsedSize() - runsAt;

        // Once more over the same bytes, now that the head of the runs is known.
        var again = new PbWriteBuf(writeBuff.getBeginPtr(), runsAt);
        again.reserve(entryAt);
        return entry.pack(again, 1, stack) == PbError.ErrorType.PB_NO_ERROR;
    }

    public bool FromSerilizeData(PbReadBuf readBuff)
    {
        m_frameData.Clear();
        m_popped = 0;
        var stack = new PbStack();
        var entry = new InputFrameOnePlayerData();
        if (entry.unpack(readBuff, 1, stack) != PbError.ErrorType.PB_NO_ERROR || readBuff.Overran)
            return false;
        m_actorId = entry.ActorID;
        InputMoveFrameHead head = entry.MoveFrameHead;
        if (head.NodeTotalSize < 0 || readBuff.getLeftSize() < head.NodeTotalSize)
            return false;

        var run = new InputMoveFrameNode();
        for (int i = 0; i < head.NodeCount && readBuff.getLeftSize() > 0; i++)
        {
            // What is missing reads as zero and would turn into moves along +x.
            if (run.unpack(readBuff, 1, stack) != PbError.ErrorType.PB_NO_ERROR || readBuff.getLeftSize() < 2 * run.FrameCount)
                return false;
            for (uint k = 0; k < run.FrameCount; k++)
            {
                BattleFrameCmd move = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
                readBuff.readUInt16(out move.Data.Move!.MoveDegree);
                m_frameData.Add(new InputCmdFrameData { m_frameId = run.StartFrame + k, m_moveCmd = move });
            }
        }

        for (int i = 0; i < entry.OtherFrameCount; i++)
        {
            BattleOtherFrameCmd other = entry.OtherFrameData[i];
            FrameOf(other.FrameID).m_listOtherCmd.Add(other.CmdData);
        }
        return true;
    }

    public void GetCurrStepInputData(uint frameId, BattleStepFrameOnePlayer onePlayerData)
    {
        onePlayerData.ActorID = m_actorId;
        onePlayerData.CmdCount = 0;
        if (m_frameData.Count == 0 || m_frameData[^1].m_frameId != frameId)
            return;
        InputCmdFrameData frame = m_frameData[^1];
        if (frame.m_moveCmd != null)
            frame.m_moveCmd.CopyTo(onePlayerData.CmdData[onePlayerData.CmdCount++]);
        foreach (BattleFrameCmd cmd in frame.m_listOtherCmd)
        {
            if (onePlayerData.CmdCount >= 10)
                return;
            cmd.CopyTo(onePlayerData.CmdData[onePlayerData.CmdCount++]);
        }
    }

    public bool SameAs(InputCmdDataPlayerSet other)
    {
        if (FrameCount != other.FrameCount)
            return false;
        for (int i = 0; i < FrameCount; i++)
        {
            if (!m_frameData[m_popped + i].SameAs(other.m_frameData[other.m_popped + i]))
                return false;
        }
        return true;
    }

    /// <summary>Runs of frames without a gap: a head, then one degree a frame.</summary>
    private bool WriteMoveRuns(PbWriteBuf writeBuff, InputMoveFrameHead head, ref int moveFrameCount)
    {
        uint start = 0;
        int length = 0;
        int headAt = 0;
        for (int i = m_popped; i < m_frameData.Count; i++)
        {
            InputCmdFrameData frame = m_frameData[i];
            if (frame.m_moveCmd == null)
                continue;
            if (length == 0 || frame.m_frameId != start + length || length == MaxRunLength)
            {
                start = frame.m_frameId;
                length = 0;
                headAt = writeBuff.getUsedSize();
                head.NodeCount++;
                if (writeBuff.writeUInt32(start) != 0 || writeBuff.writeUInt16(0) != 0)
                    return false;
            }
            length++;
            moveFrameCount++;
            writeBuff.writeUInt16((ushort)length, headAt + 4);
            if (writeBuff.writeUInt16(frame.m_moveCmd.Data.Move!.MoveDegree) != 0)
                return false;
        }
        return true;
    }

    private InputCmdFrameData FrameOf(uint frameId)
    {
        int at = m_frameData.Count;
        while (at > 0 && m_frameData[at - 1].m_frameId > frameId)
            at--;
        if (at > 0 && m_frameData[at - 1].m_frameId == frameId)
            return m_frameData[at - 1];
        var frame = new InputCmdFrameData { m_frameId = frameId };
        m_frameData.Insert(at, frame);
        return frame;
    }
}
