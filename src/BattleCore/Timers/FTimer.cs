namespace BattleCore;

public enum FTimerType
{
    TimerTime = 0,
    TimerFrameUpdate = 1,
    TimerFrameOnceUpdate = 2,
}

/// <summary>The handle of a timer; it stays valid after the timer has ended, until its owner gives it back.</summary>
public sealed class FTimer : FLinkNode<FTimer>
{
    public string m_sourceName = "";
    public Action? m_callAction;
    public bool m_destroyed;
    public bool m_loop;
    public FP m_interval;
    public FP m_triggerTime;
    public bool m_inExeQueue;
    public bool m_isReturned;
    public FTimerType m_type;

    public static bool IsNull([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] FTimer? timer) => timer == null || timer.m_destroyed;
}
