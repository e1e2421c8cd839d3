namespace BattleCore;

/// <summary>Decides when the next logic frame runs, and runs it. This one paces a local battle by the host's game clock.</summary>
public class BattleStep
{
    private const double ShortestPacedStep = 0.01;

    protected Battle m_ownBattle = null!;
    protected double m_lastFrameTime;
    protected uint m_currFrame;
    private Action<uint>? m_lateStep;

    public virtual BattleContext Context => m_ownBattle.Context;
    public virtual int RealFps => 0;

    /// <summary>The last frame run; frames count from 1.</summary>
    public uint CurrFrameId => m_currFrame;

    public void Init(Battle battle)
    {
        m_ownBattle = battle;
        OnInit();
    }

    public void SetLateStepAction(Action<uint>? action) => m_lateStep = action;

    /// <summary>Runs the next frame at once.</summary>
    public void StepNext() => Simulate(++m_currFrame);

    public void Simulate(uint frameId)
    {
        BattleContext context = Context;
        context.pools.MakeCurrent();
        // Never a sum of steps: frame n is at exactly n times the step.
        context.time = context.deltaTime * new FP((long)frameId);
        BattleInput input = context.input;
        try
        {
            input.BeginFrame(frameId);
            input.RunCmd(frameId);
            m_ownBattle.FixedUpdate(frameId);
        }
        finally
        {
            // Hosts go on after a frame that failed: its commands must not run again.
            input.EndFrame(frameId);
        }
        m_lateStep?.Invoke(frameId);
    }

    /// <summary>At most one frame a call: after a short stall one frame a call catches up, a long one is dropped.</summary>
    public virtual void UpdateStep()
    {
        if (!m_ownBattle.IsStartBattle())
            return;

        double now = BattleContext.Driver.GetEngineTime();
        double step = (double)Context.deltaTime.RawValue / FP.L_ONE;
        if (step <= ShortestPacedStep || m_currFrame == 0)
        {
            StepNext();
            m_lastFrameTime = now;
            return;
        }

        double next = m_lastFrameTime + step;
        if (next > now)
            return;
        StepNext();
        m_lastFrameTime = next + 2 * step < now ? now : next;
    }

    protected virtual void OnInit() { }
}
