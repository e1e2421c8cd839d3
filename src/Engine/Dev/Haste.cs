namespace Engine;

/// <summary>
/// Lets scripts play as fast as the machine can: the clock is put forward to the next frame instead of waiting for it, and only
/// frames that somebody looks at are drawn. While something outside the game is awaited, time passes as it does.
/// </summary>
static class Haste
{
    static readonly List<Func<bool>> awaited = [];
    static int requests;

    public static bool On { get; set; }

    /// <summary>Something looks at the frames.</summary>
    public static bool Looks { get; set; }

    /// <summary>A script has something to do.</summary>
    public static bool Acts { get; set; }

    public static bool Draws => !On || Looks;

    public static void Await(Func<bool> test) => awaited.Add(test);

    public static void Count(int change) => Interlocked.Add(ref requests, change);

    public static void Pass(Pace pace, int rate)
    {
        if (!On)
            pace.Wait(rate);
        else if (!Acts || requests > 0 || Awaits())
            Thread.Sleep(1);
        else
            pace.Skip(rate);
    }

    static bool Awaits()
    {
        var any = false;
        foreach (var test in awaited)
            any |= test();
        return any;
    }

    public static void Reset()
    {
        awaited.Clear();
        requests = 0;
        On = false;
        Looks = false;
        Acts = false;
    }
}
