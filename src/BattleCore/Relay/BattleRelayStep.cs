/*
 * Decides on each UpdateStep how many received frames the battle runs. While BattleClient catches
 * up, frames run as fast as they are available up to a limit; otherwise RelaySmoothTimeFrame sets
 * the pace. Both paths go through RunFrame, which also gathers the times behind RealFps.
 * BindSource has to run before OnInit, which hands the source on to the smoother.
 */
namespace BattleCore;

/// <summary>Runs the frames that the relay server has sent, in bursts while the client catches up.</summary>
public sealed class BattleRelayStep : BattleStep
{
    private const int MaxRunFrameOnTraceReady = 50;

    private readonly RelaySmoothTimeFrame m_smoothFrame = new();
    private RelayFrameDataSet m_relaySource = null!;
    private BattleClient m_client = null!;
    private double m_statFpsDurTime;
    private int m_statFrameCnt;
    private int m_lastStatFps;
    private double m_statPrevFrameTime;
    private bool m_traceReady;

    public int SmoothWindowCount => m_smoothFrame.m_windowCount;

    /// <summary>Frames by which this battle is behind the server.</summary>
    public uint DelayFrameCount => m_relaySource.SvrFrameId - m_relaySource.ClientRunFrameId;
    public int FrameCountInQueue => m_relaySource.FrameCountInQueue;
    public BattleClientStatus ClientStatus => m_client.Status;

    public override int RealFps
    {
        get
        {
            if (m_statFpsDurTime <= 0.001)
                return m_lastStatFps;
            // For example, 6 frames in 0.21 seconds give 28. Beyond 0.2 seconds a new measurement
            // starts, and until it has data the last value is returned.
            m_lastStatFps = (int)(m_statFrameCnt / m_statFpsDurTime);
            if (m_statFpsDurTime > 0.2)
            {
                m_statFpsDurTime = 0;
                m_statFrameCnt = 0;
            }
            return m_lastStatFps;
        }
    }

    public void BindSource(BattleClient client, RelayFrameDataSet source)
    {
        m_client = client;
        m_relaySource = source;
    }

    public override void UpdateStep()
    {
        if (!m_client.IsConnected)
            return;
        bool catchingUp = m_client.IsTraceReady;
        if (catchingUp != m_traceReady)
        {
            m_traceReady = catchingUp;
            // The window is reset on the way back to normal pace, so smoothing starts afresh after
            // the burst.
            if (!catchingUp)
                m_smoothFrame.ResetWindow();
        }

        if (catchingUp)
        {
            // The limit keeps one call from running a long backlog; the rest waits for the next
            // call.
            for (int i = 0; i < MaxRunFrameOnTraceReady && m_relaySource.CanRunNextFrame(m_currFrame + 1); i++)
                RunFrame();
            return;
        }
        uint engineFrame = (uint)BattleContext.Driver.GetEngineFrameCount();
        while (m_smoothFrame.CanRunNextFrame(m_currFrame + 1, engineFrame))
            RunFrame();
    }

    protected override void OnInit() => m_smoothFrame.BindSource(Context.fps, m_relaySource);

    private void RunFrame()
    {
        StepNext();
        double now = BattleContext.Driver.GetEngineRealTime();
        // The first frame has no predecessor to measure from and only sets the time.
        if (m_statPrevFrameTime > 0.001)
        {
            m_statFrameCnt++;
            m_statFpsDurTime += now - m_statPrevFrameTime;
        }
        m_statPrevFrameTime = now;
    }
}
