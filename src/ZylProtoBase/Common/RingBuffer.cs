/*
 * Keeps bytes in arrival order in one array used as a circle. PushData writes at the tail and
 * FetchData reads at the head, each in up to two pieces where the data runs over the end of the
 * array. EnsureCapacity runs before every push and, if growth is allowed, moves the content to a
 * larger array.
 */
namespace ProtoBase;

/// <summary>The queue of bytes between a socket and the code that cuts packets out of them.</summary>
public sealed class RingBuffer
{
    byte[] m_buff = [];
    int m_buffHead,
        m_buffTail;
    bool m_autoIncrease;

    public RingBuffer(int maxSize, bool autoIncrease) => Init(maxSize, autoIncrease);

    /// <summary>
    /// A size below 1 changes nothing; any other drops the bytes still held.
    /// </summary>
    public bool Init(int maxSize, bool autoIncrease)
    {
        if (maxSize < 1)
            return false;
        (m_buff, m_autoIncrease) = (new byte[maxSize], autoIncrease);
        Clear();
        return true;
    }

    /// <summary>
    /// With 8 bytes of storage, head 6 and tail 2, the data wraps: 2 + 8 - 6 = 4.
    /// </summary>
    public int GetDataLen() => m_buffHead <= m_buffTail ? m_buffTail - m_buffHead : m_buffTail + m_buff.Length - m_buffHead;

    /// <summary>One less than the storage: head on tail means empty.</summary>
    public int GetCapacity() => m_buff.Length - 1;

    public void Clear() => m_buffHead = m_buffTail = 0;

    /// <summary>All or nothing.</summary>
    public bool PushData(byte[] src, int offset, int dataLen)
    {
        if (!EnsureCapacity(dataLen))
        {
            BLogger.Warning("ring buffer is full now, in data[{0}] new data[{1}]", GetDataLen(), dataLen);
            return false;
        }
        // With 8 bytes of storage and the tail at 6, a push of 5 puts 2 at the end and 3 at the
        // start, leaving the tail at 3.
        int first = Math.Min(dataLen, m_buff.Length - m_buffTail);
        Buffer.BlockCopy(src, offset, m_buff, m_buffTail, first);
        Buffer.BlockCopy(src, offset + first, m_buff, 0, dataLen - first);
        m_buffTail = (m_buffTail + dataLen) % m_buff.Length;
        return true;
    }

    /// <summary>Takes out the oldest bytes, at most as many as asked for, and says how many.</summary>
    public int FetchData(byte[] dest, int offset, int dataLen)
    {
        int count = Math.Min(dataLen, GetDataLen());
        if (count <= 0)
            return count;
        int first = Math.Min(count, m_buff.Length - m_buffHead);
        Buffer.BlockCopy(m_buff, m_buffHead, dest, offset, first);
        Buffer.BlockCopy(m_buff, 0, dest, offset + first, count - first);
        m_buffHead = (m_buffHead + count) % m_buff.Length;
        return count;
    }

    public bool EnsureCapacity(int dataLen)
    {
        int held = GetDataLen();
        // Counted as long so that the sum cannot overflow; the 1 is the slot that stays free.
        long need = (long)held + dataLen + 1;
        if (need <= m_buff.Length)
            return true;
        if (!m_autoIncrease)
            return false;
        // Rounds up to a multiple of the present size: a need of 20 with 8 gives 24.
        long size = (need + m_buff.Length - 1) / m_buff.Length * m_buff.Length;
        if (size > Array.MaxLength)
            return false;
        var bigger = new byte[size];
        // Must come before the fields are replaced, as it reads the old array; it also straightens
        // wrapped data to start at 0.
        FetchData(bigger, 0, held);
        (m_buff, m_buffHead, m_buffTail) = (bigger, 0, held);
        BLogger.Warning("auto increase ring buffer, new size is {0}", size);
        return true;
    }
}
