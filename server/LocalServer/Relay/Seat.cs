using BattleCore;

namespace LocalServer.Relay;

/// <summary>One player's connection to a room: his input, and the frames that he has acknowledged.</summary>
sealed class Seat(ulong role, byte number, uint key)
{
    const int MostWaiting = 32,
        MostInFrame = 8;

    /// <summary>Input timeout in frames: after it a held direction ends.</summary>
    const uint Silence = 15;

    readonly Queue<BattleFrameCmd> m_commands = [];
    readonly BattleFrameCmd m_move = FProtoUtil.BuildFrameCmdData(FrameCmdType.FRAME_CMD_MOVE);
    uint m_movedAt;
    bool m_moves;

    public ulong Role => role;
    public byte Number => number;

    /// <summary>Secret of this seat: packets without it are dropped, so no client can act for another.</summary>
    public uint Key => key;
    public System.Net.SocketAddress? Address { get; set; }
    public bool IsReady { get; set; }
    public double HeardAt { get; set; }
    public int PaidRelives { get; set; }

    /// <summary>The last acknowledged frame without a gap before it.</summary>
    public uint Has { get; private set; }

    /// <summary>Up to here everything was sent at least once.</summary>
    public uint Sent { get; set; }

    /// <summary>The room's frame at which <see cref="Has"/> last grew.</summary>
    public uint HasSince { get; private set; }

    public void StartFrom(uint frame, uint newest) => (Has, Sent, HasSince) = (Math.Min(frame, newest), Math.Min(frame, newest), newest);

    public void Acknowledge(uint frame, uint newest)
    {
        if (frame <= Has || frame > newest)
            return;
        (Has, Sent, HasSince) = (frame, Math.Max(Sent, frame), newest);
    }

    public void Say(CSRelayOnePlayerFrameCmd said, uint now)
    {
        for (int i = 0; i < said.FrameCmdCount; i++)
        {
            var command = said.FrameCmdData[i];
            switch ((FrameCmdType)command.Type)
            {
                case FrameCmdType.FRAME_CMD_MOVE:
                    command.CopyTo(m_move);
                    (m_moves, m_movedAt) = (true, now);
                    break;
                case FrameCmdType.FRAME_CMD_STOP_MOVE:
                    m_moves = false;
                    break;
                // neither is a player's to say where others fight, too
                case FrameCmdType.FRAME_CMD_GM or FrameCmdType.FRAME_CMD_SET_WORLDBOSS_HP:
                    break;
                case > FrameCmdType.FRAME_CMD_RERANDOM_SKILL:
                    break;
                default:
                    var copy = new BattleFrameCmd();
                    command.CopyTo(copy);
                    if (copy.Data.Relive is { ReliveType: (byte)CmdReliveType.PVP_DIAMOND_TYPE } relive && --PaidRelives < 0)
                        (relive.ReliveType, PaidRelives) = ((byte)CmdReliveType.PVP_FREE_TYPE, 0);
                    Do(copy);
                    break;
            }
        }
    }

    public void Do(BattleFrameCmd command)
    {
        if (m_commands.Count < MostWaiting)
            m_commands.Enqueue(command);
    }

    /// <param name="way">In hundredths of a degree; below 0: stand.</param>
    public void Walk(int way, uint now)
    {
        (m_moves, m_movedAt) = (way >= 0, now);
        if (m_moves)
            m_move.Data.Move!.MoveDegree = (ushort)way;
    }

    /// <summary>Writes the input for the next frame; a held direction repeats until it is released.</summary>
    /// <returns>False without any input.</returns>
    public bool Take(CSRelayOnePlayerFrameCmd into, uint now)
    {
        (into.PlayerID, into.FrameCmdCount) = (number, 0);
        m_moves &= now - m_movedAt < Silence;
        if (m_moves)
            m_move.CopyTo(into.FrameCmdData[into.FrameCmdCount++]);
        while (into.FrameCmdCount < MostInFrame && m_commands.TryDequeue(out var command))
            command.CopyTo(into.FrameCmdData[into.FrameCmdCount++]);
        return into.FrameCmdCount > 0;
    }
}
