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
public sealed class GameTimer
{
    internal GameTimer? m_next;
    internal GameTimer? m_prev;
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

/// <summary>Timers linked through their own fields; a timer is in one list at most.</summary>
sealed class GameTimerList
{
    public GameTimer? m_head;
    public GameTimer? m_tail;

    public void AddTail(GameTimer node)
    {
        node.m_prev = m_tail;
        if (m_tail != null) m_tail.m_next = node;
        else m_head = node;
        m_tail = node;
    }

    /// <summary>Among equal times the timer added last comes first.</summary>
    public void AddSorted(GameTimer node, float triggerTime)
    {
        DLogger.Assert(node.m_prev == null && node.m_next == null);
        node.m_triggerTime = triggerTime;
        var later = m_head;
        while (later != null && later.m_triggerTime < triggerTime) later = later.m_next;
        if (later == null)
        {
            AddTail(node);
            return;
        }
        node.m_next = later;
        node.m_prev = later.m_prev;
        if (later.m_prev != null) later.m_prev.m_next = node;
        else m_head = node;
        later.m_prev = node;
    }

    /// <summary>Also takes a timer out of a run that a pass has cut off this list.</summary>
    public void Remove(GameTimer node)
    {
        if (node.m_prev != null) node.m_prev.m_next = node.m_next;
        if (node.m_next != null) node.m_next.m_prev = node.m_prev;
        if (m_head == node) m_head = node.m_next;
        if (m_tail == node) m_tail = node.m_prev;
        node.m_prev = node.m_next = null;
    }

    public void Clear() => m_head = m_tail = null;
}
