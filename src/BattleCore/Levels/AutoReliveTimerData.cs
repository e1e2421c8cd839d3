namespace BattleCore;

/// <summary>A player who will be revived by himself.</summary>
public sealed class AutoReliveTimerData
{
    /// <summary>His actor.</summary>
    public uint TimerID;

    public FTimer? AutoReliveTimer;

    public void SetValue(uint id, FTimer timer)
    {
        TimerID = id;
        AutoReliveTimer = timer;
    }

    public void DestroyTimer(BattleContext context) => context.timerMgr.DestroyTimer(AutoReliveTimer);
}
