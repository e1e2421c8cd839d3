using LocalServer.Players;

namespace LocalServer.Network;

/// <summary>
/// All that a thread says while it handles a request, to whomever.
/// It leaves when the disk holds what the request has changed. Whoever has changed what others know of is written together with it.
/// </summary>
sealed class Outbox : IDisposable
{
    [ThreadStatic]
    static Outbox? s_own;

    /// <summary>What several hear, all hear in the same order.</summary>
    static readonly Lock s_order = new();

    readonly List<(Connection To, byte[] Packet)> m_said = [];
    Player? m_asker;
    bool m_isOpen;

    /// <summary>One at a time for each thread.</summary>
    /// <param name="asker">Whose request it is. His lock is held until it is closed.</param>
    public static Outbox Open(Player? asker = null)
    {
        var box = s_own ??= new();
        Store.Begin(asker?.Uin ?? 0);
        (box.m_asker, box.m_isOpen) = (asker, true);
        return box;
    }

    /// <summary>False where no outbox is open: then it leaves at once.</summary>
    public static bool Takes(Connection to, byte[] packet)
    {
        if (s_own is not { m_isOpen: true } box)
            return false;
        box.m_said.Add((to, packet));
        return true;
    }

    /// <summary>Hands over what was said.</summary>
    /// <param name="isPromise">True for messages that hold only if the transaction commits: a failed one drops them.</param>
    /// <returns>The transaction that it waits for; null when nothing has changed.</returns>
    public Task<bool>? Close(bool isPromise)
    {
        m_isOpen = false;
        try
        {
            if (Store.HasToWriteAsker)
                m_asker?.Keep();
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            Console.Error.WriteLine($"the role is written the next time: {e}");
        }
        var kept = Store.End();
        lock (s_order)
            foreach (var (to, packet) in m_said)
                to.Queue(new(packet, kept, isPromise));
        m_said.Clear();
        return kept;
    }

    /// <summary>Sends what is left, also after a failed commit: a fight's end has no request that could be refused.</summary>
    public void Dispose()
    {
        if (m_isOpen)
            Close(isPromise: false);
    }
}
