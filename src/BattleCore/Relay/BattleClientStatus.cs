/*
 * Defines the states, finish reasons, events, time limits and counters that BattleClient works
 * with.
 */
namespace BattleCore;

/// <summary>
/// The numeric order is a rule: BattleClient tests ranges of these values, so a state inserted or
/// moved changes what counts as connected.
/// </summary>
public enum BattleClientStatus
{
    StatusInit = 0,
    StatusConnecting = 1,
    StatusConnected = 2,
    StatusWaitBattle = 3,
    StatusWaitTraceReady = 4,
    StatusBattle = 5,
    StatusOffline = 6,
    StatusFinish = 7,
}

public enum BattleClientFinishReason
{
    NoReason = 0,
    SvrRoomStatusFinish = 1,
    SvrRoomReadyError = 2,
}

public enum ClientSocketEventType
{
    EventConnected = 0,
    EventConnectFail = 1,
    EventConnectTimeout = 2,
}

/// <summary>Times in seconds of the clock that never stops.</summary>
public sealed class BattleClientConfig
{
    public double SendReadyIntervalTime = 0.2;
    /// <summary>
    /// Falling more than this behind starts the catching up, which ends only below the smaller
    /// RecoveryReadyStatusFrameCount, so the client does not flip between the two.
    /// </summary>
    public uint EnterWaitReadyStatusFrameCount = 50;
    public uint RecoveryReadyStatusFrameCount = 20;
    public double OfflineTimeout = 2;
    public double ReReadyTimeout = 2;
    public int ConnectRetryCount = 3;
}

/// <summary>Counters of one direction, for the host's network display.</summary>
public sealed class BattleNetStat
{
    public double m_startTime;
    public int m_totalSize;
    public int m_thisSecTime;
    public int m_thisSecSize;
    public int m_thisSecMaxFrameOnce;

    public void Reset()
    {
        m_startTime = 0;
        m_totalSize = 0;
        m_thisSecTime = 0;
        m_thisSecSize = 0;
    }

    /// <summary>
    /// Keeps the highest count reported, not the last.
    /// </summary>
    public void ReportOnePkgFrameCount(int count) => m_thisSecMaxFrameOnce = Math.Max(m_thisSecMaxFrameOnce, count);
}
