namespace GameLogic;

/// <summary>All timers of the client: on the scaled and the unscaled clock, and by frames.</summary>
public sealed class GameTimerMgr : BehaviourSingleton<GameTimerMgr>
{
    const float ShortestInterval = 0.001f;

    readonly GameTimerList m_runningList = new();
    readonly GameTimerList m_frameUpdateList = new();
    readonly GameTimerList m_frameLateUpdateList = new();
    readonly GameTimerList m_frameOnceUpdateList = new();
    readonly GameTimerList m_unscaleRunningList = new();

    public override bool IsHaveLateUpdate() => true;

    public GameTimer CreateLoopTimer(string source, float interval, Action timerAction) =>
        AddTimed(GameTimerType.TimerTime, source, Math.Max(interval, ShortestInterval), timerAction, loop: true);

    public GameTimer CreateOnceTimer(string source, float elapse, Action timerAction) =>
        AddTimed(GameTimerType.TimerTime, source, elapse, timerAction, loop: false);

    public GameTimer CreateUnscaleLoopTimer(string source, float interval, Action timerAction) =>
        AddTimed(GameTimerType.TimerUnscaledTime, source, Math.Max(interval, ShortestInterval), timerAction, loop: true);

    public GameTimer CreateUnscaleOnceTimer(string source, float elapse, Action timerAction) =>
        AddTimed(GameTimerType.TimerUnscaledTime, source, elapse, timerAction, loop: false);

    public GameTimer CreateLoopFrameTimer(string source, Action timerAction) =>
        AddFramed(GameTimerType.TimerFrameUpdate, source, timerAction);

    public GameTimer CreateLoopFrameLateTimer(string source, Action timerAction) =>
        AddFramed(GameTimerType.TimerFrameLateUpdate, source, timerAction);

    public GameTimer CreateOnceFrameTimer(string source, Action timerAction) =>
        AddFramed(GameTimerType.TimerFrameOnceUpdate, source, timerAction);

    /// <summary>Safe with null, twice, after the last call, and from inside any timer's call.</summary>
    public void DestroyTimer(GameTimer? timer)
    {
        if (timer == null || timer.m_destroyed)
            return;
        End(timer);
        if (!timer.m_inExeQueue)
            ListOf(timer.m_type).Remove(timer);
    }

    public override void Update()
    {
        RunDue(m_runningList, GameTime.time);
        RunDue(m_unscaleRunningList, GameTime.unscaledTime);
        RunFrame(m_frameUpdateList);
        RunOnce();
    }

    public override void LateUpdate() => RunFrame(m_frameLateUpdateList);

    GameTimerList ListOf(GameTimerType type) =>
        type switch
        {
            GameTimerType.TimerTime => m_runningList,
            GameTimerType.TimerFrameUpdate => m_frameUpdateList,
            GameTimerType.TimerFrameOnceUpdate => m_frameOnceUpdateList,
            GameTimerType.TimerUnscaledTime => m_unscaleRunningList,
            _ => m_frameLateUpdateList,
        };

    GameTimer AddTimed(GameTimerType type, string source, float seconds, Action timerAction, bool loop)
    {
        var timer = new GameTimer
        {
            m_type = type,
            m_sourceName = source,
            m_callAction = timerAction,
            m_loop = loop,
            m_interval = loop ? seconds : 0,
        };
        float now = type == GameTimerType.TimerTime ? GameTime.time : GameTime.unscaledTime;
        ListOf(type).AddSorted(timer, now + seconds);
        return timer;
    }

    GameTimer AddFramed(GameTimerType type, string source, Action timerAction)
    {
        var timer = new GameTimer
        {
            m_type = type,
            m_sourceName = source,
            m_callAction = timerAction,
        };
        ListOf(type).AddTail(timer);
        return timer;
    }

    static void End(GameTimer timer)
    {
        timer.m_destroyed = true;
        timer.m_callAction = null;
    }

    static void Run(GameTimer timer)
    {
        DLogger.Assert(!timer.m_destroyed, timer.m_sourceName);
        timer.m_inExeQueue = true;
        Guard.Call(timer.m_callAction!, timer.m_sourceName);
        timer.m_inExeQueue = false;
    }

    /// <summary>Calls what is due now. Timers that enter the list meanwhile wait for the next frame.</summary>
    static void RunDue(GameTimerList list, float now)
    {
        var timer = CutDue(list, now);
        while (timer != null)
        {
            var next = timer.m_next;
            timer.m_next = timer.m_prev = null;
            if (!timer.m_destroyed)
            {
                Guard.Call(timer.m_callAction!, timer.m_sourceName);
                if (!timer.m_loop)
                    End(timer);
                else if (!timer.m_destroyed)
                {
                    timer.m_inExeQueue = false;
                    list.AddSorted(timer, now + timer.m_interval);
                }
            }
            timer = next;
        }
    }

    static GameTimer? CutDue(GameTimerList list, float now)
    {
        GameTimer? first = list.m_head,
            last = null;
        for (var timer = first; timer != null && timer.m_triggerTime <= now; timer = timer.m_next)
        {
            timer.m_inExeQueue = true;
            last = timer;
        }
        if (last == null)
            return null;
        list.m_head = last.m_next;
        if (last.m_next != null)
            last.m_next.m_prev = null;
        else
            list.m_tail = null;
        last.m_next = null;
        return first;
    }

    /// <summary>A timer added during the pass is called in the same pass: the next one is read after the call.</summary>
    static void RunFrame(GameTimerList list)
    {
        for (var timer = list.m_head; timer != null; )
        {
            Run(timer);
            var next = timer.m_next;
            if (timer.m_destroyed)
                list.Remove(timer);
            timer = next;
        }
    }

    void RunOnce()
    {
        var timer = m_frameOnceUpdateList.m_head;
        m_frameOnceUpdateList.Clear();
        while (timer != null)
        {
            Run(timer);
            var next = timer.m_next;
            if (next != null)
                next.m_prev = null;
            End(timer);
            timer = next;
        }
    }
}
