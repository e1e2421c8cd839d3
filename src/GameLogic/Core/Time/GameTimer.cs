namespace GameLogic;

public enum GameTimerType
{
    TimerTime = 0,
    TimerFrameUpdate = 1,
    TimerFrameLateUpdate = 2,
    TimerFrameOnceUpdate = 3,
    TimerUnscaledTime = 4,
}

/// <summary>One timer, held by its creator until <see cref="GameTimerMgr.DestroyTimer"/>.</summary>
public sealed class GameTimer : ZylLinkNode<GameTimer>
{
    internal string m_sourceName = "";
    internal Action? m_callAction;
    internal bool m_destroyed;
    internal bool m_loop;
    internal float m_interval;
    internal float m_triggerTime;

    /// <summary>Taken out of its list by the running pass, which finishes it.</summary>
    internal bool m_inExeQueue;
    internal GameTimerType m_type;

    /// <summary>True also for a timer that has ended.</summary>
    public static bool IsNull(GameTimer? timer) => timer == null || timer.m_destroyed;
}

/// <summary>Timers in the order of their addition or of their time; a timer is in one list at most.</summary>
sealed class GameTimerList : ZylLinkList<GameTimer>
{
    /// <summary>Among equal times the timer added last comes first.</summary>
    public void AddSorted(GameTimer node, float triggerTime)
    {
        DLogger.Assert(node.m_prev == null && node.m_next == null);
        node.m_triggerTime = triggerTime;
        var later = m_head;
        while (later != null && later.m_triggerTime < triggerTime)
            later = later.m_next;
        if (later == null)
        {
            AddTail(node);
            return;
        }
        node.m_next = later;
        node.m_prev = later.m_prev;
        if (later.m_prev != null)
            later.m_prev.m_next = node;
        else
            m_head = node;
        later.m_prev = node;
    }

    public void Clear() => m_head = m_tail = null;
}
