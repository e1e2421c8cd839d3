using LocalServer.Players;

namespace LocalServer.Network;

/// <summary>
/// All that a thread says while it handles a request, to whomever. It stands in line at once, so that everybody hears things in the
/// order in which they were said, and leaves when the disk holds what the request has changed.
/// </summary>
sealed class Outbox : IDisposable
{
    [ThreadStatic]
    static Outbox? s_open;

    readonly TaskCompletionSource<bool> m_leaves = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Whether what this thread says now may leave; null where no outbox is open: then it leaves at once.</summary>
    public static Task<bool>? Leaves => s_open?.m_leaves.Task;

    /// <summary>One at a time for each thread.</summary>
    public static Outbox Open()
    {
        Store.TakeTransaction();
        return s_open = new();
    }

    /// <param name="isPromise">Nobody hears of it when the disk refuses.</param>
    /// <returns>The transaction that all waits for; null when nothing has changed.</returns>
    public Task<bool>? Close(bool isPromise)
    {
        s_open = null;
        var kept = Store.TakeTransaction();
        if (kept == null)
            m_leaves.SetResult(true);
        else
            _ = Settle(kept);
        return kept;

        async Task Settle(Task<bool> kept) => m_leaves.SetResult(await kept || !isPromise);
    }

    /// <summary>What follows from a fight is told in any case: nobody is there who could be refused.</summary>
    public void Dispose()
    {
        if (s_open == this)
            Close(isPromise: false);
    }
}
