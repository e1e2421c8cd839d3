namespace ContentBuilder.Pictures;

/// <summary>
/// Arrays for one piece of work on one thread: at its end they go back and serve the next one. Fresh ones would cost page faults,
/// and the collector would stop everybody for them. What outlives the work must not be made in it.
/// </summary>
readonly struct Scratch : IDisposable
{
    /// <summary>Numbers below which a fresh array is cheaper, and how many may lie idle in all.</summary>
    const int Large = 20_000,
        Most = 45_000_000;

    [ThreadStatic]
    static Stack<float[]>? s_lent;

    [ThreadStatic]
    static int s_open;

    static readonly Lock s_lock = new();
    static readonly List<float[]> s_idle = [];
    static int s_idleLength;

    readonly int m_before;

    Scratch(int before) => m_before = before;

    public static Scratch Open()
    {
        s_open++;
        return new((s_lent ??= []).Count);
    }

    /// <summary>Zeros, at least so many.</summary>
    public static float[] Take(int length)
    {
        if (s_open == 0 || length < Large)
            return new float[length];
        var lent = Find(length);
        if (lent != null)
            lent.AsSpan(0, length).Clear();
        else
            lent = new float[length];
        s_lent!.Push(lent);
        return lent;
    }

    /// <summary>The shortest that fits, and no giant.</summary>
    static float[]? Find(int length)
    {
        lock (s_lock)
        {
            int best = -1;
            for (int i = s_idle.Count - 1; i >= 0; i--)
                if (s_idle[i].Length >= length && s_idle[i].Length <= length * 4L && (best < 0 || s_idle[i].Length < s_idle[best].Length))
                    best = i;
            if (best < 0)
                return null;
            var found = s_idle[best];
            s_idle.RemoveAt(best);
            s_idleLength -= found.Length;
            return found;
        }
    }

    public void Dispose()
    {
        s_open--;
        lock (s_lock)
        {
            while (s_lent!.Count > m_before)
            {
                s_idle.Add(s_lent.Pop());
                s_idleLength += s_idle[^1].Length;
            }
            int old = 0;
            for (; s_idleLength > Most; old++)
                s_idleLength -= s_idle[old].Length;
            s_idle.RemoveRange(0, old);
        }
    }
}
