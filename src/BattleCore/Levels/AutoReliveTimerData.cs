namespace BattleCore;

/// <summary>A player who comes back to life without asking.</summary>
public sealed class AutoReliveTimerData
{
    /// <summary>The number of his actor.</summary>
    public uint TimerID;

    public FTimer? AutoReliveTimer;

    public void SetValue(uint id, FTimer timer)
    {
        TimerID = id;
        AutoReliveTimer = timer;
    }

    public void DestroyTimer(BattleContext context) => context.timerMgr.DestroyTimer(AutoReliveTimer);
}
