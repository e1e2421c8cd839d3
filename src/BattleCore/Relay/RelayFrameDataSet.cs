/*
 * Puts frames from the network in order for the battle. ProcessFrameData queues a copy of the next
 * frame and parks later ones in m_waitToSort; the caller then asks CanRunNextFrame, reads the
 * frame with GetFrameData and closes it with EndFrame, which also moves parked frames into the
 * queue. m_currFrameId is the last frame queued without a gap, m_currClientRunFrameId the one last
 * read or ended. Frame objects come from a pool and go back to it after use.
 */
namespace BattleCore;

/// <summary>The frames received from the relay server: each kept once and released strictly in order.</summary>
public sealed class RelayFrameDataSet
{
    /// <summary>Frames further ahead than this are no frames of this battle.</summary>
    private const uint MaxAhead = 4096;

    private readonly List<CSRelayRoomPlayerInfo> m_listPlayer = [];
    private readonly List<CSRelaySyncOneFrameData> m_waitToSort = [];
    private readonly Queue<CSRelaySyncOneFrameData> m_listToRunFrame = new();
    private uint m_currFrameId;
    private uint m_currClientRunFrameId;

    public uint SvrFrameId;

    /// <summary>The last frame up to which all have arrived.</summary>
    public uint RecvedRunFrameId => m_currFrameId;

    public uint ClientRunFrameId => m_currClientRunFrameId;
    public int FrameCountInQueue => m_listToRunFrame.Count;

    public void UpdateListPlayer(int playerCnt, IReadOnlyList<CSRelayRoomPlayerInfo> allPlayer)
    {
        m_listPlayer.Clear();
        for (int i = 0; i < playerCnt; i++)
        {
            var copy = new CSRelayRoomPlayerInfo();
            allPlayer[i].CopyTo(copy);
            m_listPlayer.Add(copy);
        }
    }

    public ulong GetRoleId(byte playerId)
    {
        foreach (CSRelayRoomPlayerInfo player in m_listPlayer)
        {
            if (player.PlayId == playerId)
                return player.RoleID;
        }
        BLogger.Warning("GetRoleId failed, PlayerId: {0}", playerId);
        return 0;
    }

    public void ProcessFrameData(CSRelaySyncOneFrameData frameData)
    {
        uint frame = frameData.FrameID;
        // Old and repeated frames are ruled out first, so the unsigned difference cannot wrap.
        if (frame <= m_currFrameId || frame - m_currFrameId > MaxAhead)
            return;
        // With m_currFrameId at 5, frame 6 is queued at once, while frame 8 waits until 7 has come
        // and EndFrame has run.
        if (frame == m_currFrameId + 1)
        {
            m_listToRunFrame.Enqueue(Copy(frameData));
            m_currFrameId = frame;
            return;
        }
        foreach (CSRelaySyncOneFrameData waiting in m_waitToSort)
        {
            if (waiting.FrameID == frame)
                return;
        }
        m_waitToSort.Add(Copy(frameData));
    }

    public bool CanRunNextFrame(uint frameId) => m_currFrameId >= frameId;

    /// <summary>
    /// Only peeks: frameId is noted, not searched for, so frames must be asked for in order and
    /// with the queue not empty. EndFrame gives the record back to the pool, so it must not be
    /// kept.
    /// </summary>
    public CSRelaySyncOneFrameData GetFrameData(uint frameId)
    {
        m_currClientRunFrameId = frameId;
        return m_listToRunFrame.Peek();
    }

    /// <summary>Drops the frame that has run and takes in those that have waited for their turn, in one pass.</summary>
    public void EndFrame(uint frameId)
    {
        m_currClientRunFrameId = frameId;
        FDataPool<CSRelaySyncOneFrameData>.Instance.Free(m_listToRunFrame.Dequeue());
        // The list is in order of arrival: with m_currFrameId at 7 and frames 9, 8 waiting, this
        // pass takes 8 and leaves 9 for the next call. After a removal i stays, since the next
        // entry has moved into its place.
        for (int i = 0; i < m_waitToSort.Count; )
        {
            CSRelaySyncOneFrameData waiting = m_waitToSort[i];
            if (waiting.FrameID > m_currFrameId + 1)
            {
                i++;
                continue;
            }
            m_waitToSort.RemoveAt(i);
            if (waiting.FrameID <= m_currFrameId)
            {
                // It has arrived once more in time.
                FDataPool<CSRelaySyncOneFrameData>.Instance.Free(waiting);
                continue;
            }
            m_currFrameId = waiting.FrameID;
            m_listToRunFrame.Enqueue(waiting);
        }
    }

    private static CSRelaySyncOneFrameData Copy(CSRelaySyncOneFrameData frameData)
    {
        CSRelaySyncOneFrameData copy = FDataPool<CSRelaySyncOneFrameData>.Instance.Alloc();
        frameData.CopyTo(copy);
        return copy;
    }
}
