/*
 * Keeps the routines and tweens and gives each a turn per Run. A finished process only reports
 * Done; Run takes it out after its loop, so indexes hold while turns are running.
 */
namespace Engine;

interface IProcess
{
    bool Done { get; }
    void Turn();
    void HostDied();
}

/// <summary>Everything that waits, in the order it was started.</summary>
static class Processes
{
    static readonly List<IProcess> all = [];
    static readonly List<Routine> atEndOfFrame = [];

    /// <summary>How many times the waiting ones have had their turn.</summary>
    public static long Turns { get; private set; }

    public static void Add(IProcess process, EngineObject? host)
    {
        all.Add(process);
        if (host is null)
            return;
        host.Guests ??= [];
        // Clears out finished guests here, so a long-lived host does not gather them.
        host.Guests.RemoveAll(static guest => guest.Done);
        host.Guests.Add(process);
    }

    public static void Run()
    {
        Turns++;
        // Processes started during a turn are appended behind this count and first get a turn in
        // the next Run.
        var count = all.Count;
        for (var i = 0; i < count; i++)
            if (!all[i].Done)
                all[i].Turn();
        all.RemoveAll(static process => process.Done);
    }

    public static void AtEndOfFrame(Routine routine) => atEndOfFrame.Add(routine);

    public static void RunEndOfFrame()
    {
        var count = atEndOfFrame.Count;
        if (count == 0)
            return;
        for (var i = 0; i < count; i++)
            atEndOfFrame[i].EndOfFrame();
        // Routines that asked again during the loop stand behind the count and stay for the next
        // time.
        atEndOfFrame.RemoveRange(0, count);
    }

    public static void Stop(int tween)
    {
        foreach (var process in all)
            if (process is Tween t && t.Id == tween)
            {
                t.Stop();
                return;
            }
    }

    public static void Reset()
    {
        // A copy, because ending a routine runs its finally blocks, which may start processes and
        // change the list.
        foreach (var process in all.ToArray())
            process.HostDied();
        all.Clear();
        atEndOfFrame.Clear();
    }
}
