/*
 * Runs callbacks after a battle-time delay, at an interval, on each frame or once on the next
 * frame pass. Create methods put a timer in one of three lists, and FixedUpdate runs those lists
 * in a fixed order. While a timer is in a run, m_inExeQueue tells DestroyTimer to leave the links
 * alone, and the run itself drops the timer later. Timers whose handle came back through the ref
 * overload of DestroyTimer go to a free list and are used again, so a handle must not be used
 * after that.
 */
namespace BattleCore;

/// <summary>Timers in battle time, run before everything else that acts in a frame.</summary>
public sealed class FTimerMgr : BattleSystem
{
    /// <summary>
    /// Sorted by trigger time with the earliest at the head, so a run can stop at the first timer
    /// that is not yet due.
    /// </summary>
    private readonly FTimerList m_runningList = new();
    private readonly FTimerList m_frameUpdateList = new();
    private readonly FTimerList m_frameOnceUpdateList = new();
    /// <summary>
    /// Head of the free list, chained through m_next.
    /// </summary>
    private FTimer? m_free;

    public FTimer CreateLoopTimer(string source, FP interval, Action timerAction)
    {
        FTimer timer = CreateTimer(source, FTimerType.TimerTime, timerAction);
        timer.m_loop = true;
        // The lower bound keeps the next trigger time later than now, even for an interval of zero
        // or less.
        timer.m_interval = TSMath.Max(interval, FP.EN3);
        m_runningList.AddSorted(timer, Context.time + timer.m_interval);
        return timer;
    }

    public FTimer CreateOnceTimer(string source, FP elapse, Action timerAction)
    {
        FTimer timer = CreateTimer(source, FTimerType.TimerTime, timerAction);
        m_runningList.AddSorted(timer, Context.time + elapse);
        return timer;
    }

    public FTimer CreateLoopFrameTimer(string source, Action timerAction)
    {
        FTimer timer = CreateTimer(source, FTimerType.TimerFrameUpdate, timerAction);
        m_frameUpdateList.AddTail(timer);
        return timer;
    }

    public FTimer CreateOnceFrameTimer(string source, Action timerAction)
    {
        FTimer timer = CreateTimer(source, FTimerType.TimerFrameOnceUpdate, timerAction);
        m_frameOnceUpdateList.AddTail(timer);
        return timer;
    }

    public void DestroyTimer(FTimer? timer)
    {
        if (FTimer.IsNull(timer))
            return;
        End(timer);
        // A timer in a run is either cut out of its list already or is the one whose action is
        // executing; the run sees m_destroyed and finishes the job.
        if (!timer.m_inExeQueue)
            ListOf(timer.m_type).Remove(timer);
    }

    /// <summary>Takes the owner's only handle back: it serves as another timer later.</summary>
    public void DestroyTimer(ref FTimer? timer)
    {
        if (timer is not { } returned)
            return;
        // The owner's field is cleared even if the timer has already ended, and an ended timer is
        // still taken back for reuse.
        timer = null;
        DestroyTimer(returned);
        returned.m_isReturned = true;
        // During a run the timer can't be pooled yet, because Leave would overwrite the m_next
        // that the run still follows. The run calls Leave itself when the turn ends.
        if (!returned.m_inExeQueue)
            Leave(returned);
    }

    /// <summary>
    /// The order matters for timers made by actions: a frame timer created by a time timer still
    /// runs in this same frame.
    /// </summary>
    public override void FixedUpdate()
    {
        RunTimeTimers(Context.time);
        RunFrameTimers();
        RunOnceFrameTimers();
    }

    private FTimer CreateTimer(string source, FTimerType type, Action timerAction)
    {
        // With an empty free list the new timer's m_next is null, so m_free stays null.
        FTimer timer = m_free ?? new FTimer();
        m_free = timer.m_next;
        timer.m_next = null;
        timer.m_sourceName = source;
        timer.m_type = type;
        timer.m_callAction = timerAction;
        timer.m_loop = false;
        timer.m_destroyed = false;
        timer.m_isReturned = false;
        return timer;
    }

    /// <summary>The end of a timer's turn. It must be in no list any more if its handle has come back.</summary>
    private void Leave(FTimer timer)
    {
        timer.m_inExeQueue = false;
        // Without the handle back, the owner may still ask whether this timer has ended, so it
        // must not become another timer.
        if (!timer.m_isReturned)
            return;
        timer.m_next = m_free;
        m_free = timer;
    }

    private FTimerList ListOf(FTimerType type) =>
        type switch
        {
            FTimerType.TimerFrameUpdate => m_frameUpdateList,
            FTimerType.TimerFrameOnceUpdate => m_frameOnceUpdateList,
            _ => m_runningList,
        };

    private void RunTimeTimers(FP now)
    {
        FTimer? due = m_runningList.m_head;
        if (due == null || due.m_triggerTime > now)
            return;

        FTimer? waiting = due;
        // The due timers are marked and cut off before the first action runs. A timer that an
        // action creates with no delay therefore lands in the running list and waits for the next
        // FixedUpdate.
        while (waiting != null && waiting.m_triggerTime <= now)
        {
            waiting.m_inExeQueue = true;
            waiting = waiting.m_next;
        }
        CutBefore(waiting);

        FTimer? timer = due;
        try
        {
            while (timer != null)
                if (Take(ref timer) is { } current)
                    RunTimeTimer(current, now);
        }
        finally
        {
            // After a normal run this is null and nothing happens; after a throw it is the first
            // timer that has not had its turn.
            PutBack(timer);
        }
    }

    /// <summary>Unlinks the first of a list that is run, and moves on to the next. Null: it was destroyed while it waited.</summary>
    private FTimer? Take(ref FTimer? first)
    {
        FTimer current = first!;
        first = current.m_next;
        current.m_next = null;
        current.m_prev = null;
        if (!current.m_destroyed)
            return current;
        Leave(current);
        return null;
    }

    private void CutBefore(FTimer? waiting)
    {
        if (waiting == null)
        {
            m_runningList.Clear();
            return;
        }
        // The link is cut on both sides, so the due chain ends in null and the first waiting timer
        // becomes a proper head.
        waiting.m_prev!.m_next = null;
        waiting.m_prev = null;
        m_runningList.m_head = waiting;
    }

    private void RunTimeTimer(FTimer timer, FP now)
    {
        try
        {
            timer.m_callAction!();
        }
        finally
        {
            // The next turn counts from now, not from the planned moment: with an interval of 1, a
            // timer due at 5 but run at 5.02 fires next at 6.02. Being in the finally block, this
            // also keeps a loop alive when its action throws.
            if (timer.m_loop && !timer.m_destroyed)
                m_runningList.AddSorted(timer, now + timer.m_interval);
            else
                End(timer);
            Leave(timer);
        }
    }

    /// <summary>After an action has thrown: the timers behind it keep their turn, in their order.</summary>
    private void PutBack(FTimer? first)
    {
        if (first == null)
            return;
        FTimer last = first;
        while (last.m_next != null)
            last = last.m_next;
        // Goes from last to first because AddSorted places a timer before its equals. With A and B
        // both due at 5, B goes in first and A then lands ahead of it.
        for (FTimer? timer = last; timer != null; )
        {
            FTimer current = timer;
            // The first timer's m_prev may still point to one already taken, so the walk stops by
            // identity and not at null.
            timer = ReferenceEquals(current, first) ? null : current.m_prev;
            current.m_next = null;
            current.m_prev = null;
            if (!current.m_destroyed)
                m_runningList.AddSorted(current, current.m_triggerTime);
            Leave(current);
        }
    }

    private void RunFrameTimers()
    {
        FTimer? timer = m_frameUpdateList.m_head;
        while (timer != null)
        {
            FTimer current = timer;
            current.m_inExeQueue = true;
            try
            {
                current.m_callAction!();
            }
            finally
            {
                // The next link is read only after the action, so a frame timer appended by it
                // runs in this pass too, and one destroyed by it is already unlinked.
                timer = current.m_next;
                if (current.m_destroyed)
                    m_frameUpdateList.Remove(current);
                Leave(current);
            }
        }
    }

    /// <summary>What a timer makes here waits for the next frame.</summary>
    private void RunOnceFrameTimers()
    {
        FTimer? timer = m_frameOnceUpdateList.m_head;
        m_frameOnceUpdateList.Clear();
        for (FTimer? taken = timer; taken != null; taken = taken.m_next)
            taken.m_inExeQueue = true;

        try
        {
            while (timer != null)
                if (Take(ref timer) is { } current)
                    RunOnceFrameTimer(current);
        }
        finally
        {
            // Runs only after a throw: the remaining timers go back in their own order, behind
            // those that actions added during this pass.
            while (timer != null)
            {
                FTimer left = timer;
                timer = left.m_next;
                left.m_next = null;
                left.m_prev = null;
                if (!left.m_destroyed)
                    m_frameOnceUpdateList.AddTail(left);
                Leave(left);
            }
        }
    }

    private void RunOnceFrameTimer(FTimer timer)
    {
        try
        {
            timer.m_callAction!();
        }
        finally
        {
            End(timer);
            Leave(timer);
        }
    }

    private static void End(FTimer timer)
    {
        timer.m_destroyed = true;
        // Dropping the action releases what it captured, even while the owner keeps the handle.
        timer.m_callAction = null;
    }
}
