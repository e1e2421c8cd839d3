namespace Engine;

enum PassKind { Fixed, Update, Late }

/// <summary>The components that take part in one pass, in their order. Joined at any time, tidied when the pass begins.</summary>
sealed class Pass
{
    static readonly Pass[] passes = [new(PassKind.Fixed), new(PassKind.Update), new(PassKind.Late)];
    static readonly PriorityQueue<Component, int> starting = new();
    static long runs;

    readonly PassKind kind;
    readonly List<Component> members = [];
    readonly List<Component> joined = [];

    Pass(PassKind kind) => this.kind = kind;

    public static void Join(Component c)
    {
        c.OnSince = runs;
        if (!c.Started) starting.Enqueue(c, c.Id);
        var missing = c.Traits.Passes & ~c.Passes;
        if (missing == 0) return;
        c.Passes |= (byte)missing;
        foreach (var pass in passes)
            if ((missing & 1 << (int)pass.kind) != 0) pass.joined.Add(c);
    }

    public static void Run(PassKind kind)
    {
        while (starting.TryDequeue(out var c, out _)) c.Start();
        passes[(int)kind].Run();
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

    void Run()
    {
        Tidy();
        var run = ++runs;
        foreach (var c in members)
            if (c.Running && c.OnSince < run) c.Call(kind);
    }

    void Tidy()
    {
        var kept = 0;
        foreach (var c in members)
        {
            if (c.Running) members[kept++] = c;
            else c.Passes &= (byte)~(1 << (int)kind);
        }
        members.RemoveRange(kept, members.Count - kept);
        if (joined.Count == 0) return;
        members.AddRange(joined);
        joined.Clear();
        members.Sort(static (a, b) => a.Traits.Order != b.Traits.Order ? a.Traits.Order.CompareTo(b.Traits.Order) : a.Id.CompareTo(b.Id));
    }
}
