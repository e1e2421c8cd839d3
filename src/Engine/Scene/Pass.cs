namespace Engine;

/// <summary>Fixed, update and late passes; what moves by itself; what draws; what looks; what lays out.</summary>
enum PassKind
{
    Fixed,
    Update,
    Late,
    Move,
    Draw,
    View,
    Layout,
}

/// <summary>The components that take part in one pass, in their order. Joined at any time, tidied when the pass begins.</summary>
sealed class Pass
{
    static readonly Pass[] passes = [.. Enum.GetValues<PassKind>().Select(kind => new Pass(kind))];
    static readonly PriorityQueue<Component, int> starting = new();
    static long runs;

    readonly PassKind kind;
    readonly List<Component> members = [];
    readonly List<Component> joined = [];

    Pass(PassKind kind) => this.kind = kind;

    public static void Join(Component c)
    {
        c.RunningSince = runs;
        if (!c.Started)
            starting.Enqueue(c, c.Id);
        var missing = c.Traits.Passes & ~c.Passes;
        if (missing == 0)
            return;
        c.Passes |= (byte)missing;
        foreach (var pass in passes)
            if ((missing & 1 << (int)pass.kind) != 0)
                pass.joined.Add(c);
    }

    public static void Run(PassKind kind)
    {
        while (starting.TryDequeue(out var c, out _))
            c.Start();
        var members = Members(kind);
        var run = ++runs;
        foreach (var c in members)
            if (c.Running && c.RunningSince < run)
                c.Call(kind);
    }

    public static void Move(bool late)
    {
        foreach (var c in Members(PassKind.Move))
        {
            if (!c.Running || ((IMoved)c).Late != late)
                continue;
            try
            {
                ((IMoved)c).Advance(Time.Delta);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"moving '{c.Node.Path}'");
            }
        }
    }

    /// <summary>Must not be asked for again while it is walked; those that join meanwhile come next time.</summary>
    public static List<Component> Members(PassKind kind)
    {
        var pass = passes[(int)kind];
        pass.Tidy();
        return pass.members;
    }

    /// <summary>Removes destroyed components from all passes, also those that hidden frames skip.</summary>
    public static void TidyAll()
    {
        foreach (var pass in passes)
            pass.Tidy();
    }

    public static void Reset()
    {
        starting.Clear();
        foreach (var pass in passes)
        {
            pass.members.Clear();
            pass.joined.Clear();
        }
    }

    void Tidy()
    {
        var kept = 0;
        for (var i = 0; i < members.Count; i++)
        {
            var c = members[i];
            if (c.Running)
                members[kept++] = c;
            else
                c.Passes &= (byte)~(1 << (int)kind);
        }
        members.RemoveRange(kept, members.Count - kept);
        if (joined.Count == 0)
            return;
        members.AddRange(joined);
        joined.Clear();
        members.Sort(static (a, b) => a.Traits.Order != b.Traits.Order ? a.Traits.Order.CompareTo(b.Traits.Order) : a.Id.CompareTo(b.Id));
    }
}
