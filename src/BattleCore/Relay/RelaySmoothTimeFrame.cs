/*
 * Paces the frames of a RelayFrameDataSet by the engine's clock. BindSource must come first; it
 * derives the limits from the frame rate and clears the state. CanRunNextFrame is then asked
 * before each frame: its first call in an engine frame goes by time and lets
 * CheckRefreshWindowCount adjust m_windowCount, while further calls in the same engine frame only
 * work off a queue that still fills the window.
 */
namespace BattleCore;

/// <summary>
/// Decides when a received frame runs. A window follows the length of the queue, so that frames that arrive in bunches
/// still run at an even pace.
/// </summary>
public sealed class RelaySmoothTimeFrame
{
    private const int WindowReduceStep = 1;
    private const int WindowReduceMaxSeq = 2;

    private int MaxWindowCount = 5;
    private double WindowReduceDurTime = 0.2;
    private double MaxTimePreciseDelta = 0.1;
    private double FrameDeltaTime;
    private RelayFrameDataSet m_source = null!;
    private uint m_engineFrameCount;
    private double m_nextRunFrameTime;
    private double m_startStatDeltaFrameTime;
    private int m_minFrameCountInQueue;
    private int m_maxFrameCountInQueue;
    private int m_seqDecFrameCount;

    public int m_windowCount = 1;

    public void BindSource(int fps, RelayFrameDataSet frameSet)
    {
        // At 30 fps the step is 1/30 s, the shrink period 0.2 s, the tolerated lag 0.1 s and the
        // largest window 9; at 15 fps integer division makes that window 4.
        double step = 1.0 / fps;
        WindowReduceDurTime = 6 * step;
        MaxTimePreciseDelta = 3 * step;
        FrameDeltaTime = step;
        MaxWindowCount = 3 * fps / 10;
        BLogger.Info(
            "Smooth Fps:{0}, TimePrecise:{1}, ReduceDur:{2}, WindowCount:{3}",
            fps,
            MaxTimePreciseDelta,
            WindowReduceDurTime,
            MaxWindowCount
        );
        m_source = frameSet;
        ResetWindow();
    }

    public void ResetWindow()
    {
        m_seqDecFrameCount = 0;
        m_nextRunFrameTime = 0;
        m_startStatDeltaFrameTime = 0;
        m_minFrameCountInQueue = 0;
        m_maxFrameCountInQueue = 0;
        m_engineFrameCount = 0;
        m_windowCount = 1;
    }

    public bool CanRunNextFrame(uint frameId, uint engineFrameCount)
    {
        // Catching up: with 12 frames queued and a window of 9, frames run in this engine frame
        // until 8 are left.
        if (engineFrameCount == m_engineFrameCount)
            return m_source.CanRunNextFrame(frameId) && m_source.FrameCountInQueue >= m_windowCount;

        m_engineFrameCount = engineFrameCount;
        double now = BattleContext.Driver.GetEngineRealTime();
        if (now < m_nextRunFrameTime)
            return false;
        bool expanded = CheckRefreshWindowCount(now);
        if (!m_source.CanRunNextFrame(frameId))
            return false;
        // Counting from the planned time keeps one late run from delaying all later ones: due at
        // 10.00 and run at 10.01, the next is due one step after 10.00. After a reset, a grown
        // window or too long a lag the count starts anew from now.
        bool keepsPhase = m_nextRunFrameTime > 1 && !expanded && m_nextRunFrameTime + MaxTimePreciseDelta >= now;
        m_nextRunFrameTime = (keepsPhase ? m_nextRunFrameTime : now) + FrameDeltaTime;
        return true;
    }

    /// <summary>Grows at once to the queue's length; shrinks step by step. True when it has grown.</summary>
    private bool CheckRefreshWindowCount(double now)
    {
        int queued = m_source.FrameCountInQueue;
        int window = m_windowCount;
        if (queued > window)
        {
            m_windowCount = Math.Min(MaxWindowCount, queued);
            return m_windowCount > window;
        }

        m_maxFrameCountInQueue = Math.Max(m_maxFrameCountInQueue, queued);
        // A minimum of 0 restarts the period, so the window shrinks only after the checks have
        // found the queue filled for longer than WindowReduceDurTime.
        if (m_minFrameCountInQueue < 1)
        {
            m_startStatDeltaFrameTime = now;
            m_minFrameCountInQueue = queued;
        }
        else
        {
            m_minFrameCountInQueue = Math.Min(m_minFrameCountInQueue, queued);
        }
        if (now <= m_startStatDeltaFrameTime + WindowReduceDurTime)
            return false;

        // The window must still cover the swing of the queue's length: window 5, maximum 4 and
        // minimum 2 give a floor of 3, so it goes down to 4.
        int floor = Math.Max(1, Math.Min(window, m_maxFrameCountInQueue) - m_minFrameCountInQueue + 1);
        if (window - WindowReduceStep >= floor)
            m_windowCount = window - WindowReduceStep;
        // Two checks share the same statistics, then a new period begins.
        if (++m_seqDecFrameCount >= WindowReduceMaxSeq)
        {
            m_minFrameCountInQueue = 0;
            m_maxFrameCountInQueue = 0;
            m_seqDecFrameCount = 0;
        }
        return false;
    }
}
