using BattleCore;

namespace LocalServer.Relay;

/// <summary>All frames of a fight, serialised once. Late joiners and the referee read them from the beginning.</summary>
sealed class FrameLog
{
    const int LongestFrame = 1024;

    readonly PbStack m_stack = new();
    readonly PbWriteBuf m_write = new();
    readonly List<int> m_ends = [0];
    byte[] m_bytes = new byte[1 << 13];

    /// <summary>Number of the newest frame; the first one is 1.</summary>
    public uint Newest => (uint)m_ends.Count - 1;

    public void Add(CSRelaySyncOneFrameData frame)
    {
        int at = m_ends[^1];
        if (m_bytes.Length - at < LongestFrame)
            Array.Resize(ref m_bytes, 2 * m_bytes.Length);
        m_write.set(m_bytes, m_bytes.Length);
        m_write.reserve(at);
        if (frame.pack(m_write, 1, m_stack) != 0)
            throw new InvalidOperationException("a frame does not pack");
        m_ends.Add(m_write.getUsedSize());
    }

    /// <summary>As many frames as fit, from this one on.</summary>
    /// <returns>How many.</returns>
    public int Copy(uint first, int most, Span<byte> to, out int length)
    {
        int from = m_ends[(int)first - 1],
            count = 0;
        length = 0;
        while (count < most && first + count <= Newest && m_ends[(int)first + count] - from <= to.Length)
            length = m_ends[(int)first + count++] - from;
        m_bytes.AsSpan(from, length).CopyTo(to);
        return count;
    }

    /// <summary>All that come after this one.</summary>
    public byte[] After(uint frame) => m_bytes[m_ends[(int)frame]..m_ends[^1]];
}
