using System.Collections.Concurrent;
using System.Diagnostics;

namespace Engine;

public static class App
{
    static readonly ConcurrentQueue<Action> posted = new();
    static int mainThread = Environment.CurrentManagedThreadId;
    static int? exit;
    static bool again;
    static Pace pace = new();

    /// <summary>A real cap, kept by own waiting.</summary>
    public static int FrameRate { get; set; } = 60;

    internal static bool OnMainThread => Environment.CurrentManagedThreadId == mainThread;
    internal static bool Ending => exit is not null;
    internal static AppOptions Options { get; private set; } = new("", AppMode.Headless, "", "");

    /// <summary>Boots once, then runs frames until `Quit`.</summary>
    public static int Run(AppOptions options, Action boot)
    {
        pace = new();
        var switches = Switches.Read(options, Environment.GetCommandLineArgs().AsSpan(1));
        Begin(switches.Options, watched: true, boot);
        if (switches.Seed is { } seed)
            Calc.Seed(seed);
        if (!Ending)
            Devices.Open(Options);
        Haste.On = switches.Hasty;
        if (switches.Script is { } script)
            Dev.Follow(script);
        while (!Ending)
        {
            Loop.Frame(0);
            Haste.Pass(pace, FrameRate);
        }
        var code = exit ?? 0;
        End();
        if (again)
            StartAgain();
        return code;
    }

    public static void Quit(int code = 0) => exit ??= code;

    public static void Restart()
    {
        again = true;
        Quit();
    }

    /// <summary>From any thread; runs at the start of a frame.</summary>
    public static void Post(Action work) => posted.Enqueue(work);

    /// <summary>From any thread: the next frame begins at once, for an answer that a player waits for.</summary>
    public static void Hurry() => pace.Hurry();

    /// <summary>A frame begins when so much time has passed since this one did: a wait is not rounded up to frames.</summary>
    public static void FrameIn(float seconds)
    {
        const double rounding = 0.001; // clocks of single precision must have got there, too
        pace.At(Time.Real + seconds + rounding);
    }

    internal static void RunPosted()
    {
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
        {
            try
            {
                work();
            }
            catch (Exception e)
            {
                Log.Fault(e, "posted work");
            }
        }
    }

    internal static void Begin(AppOptions options, bool watched, Action boot)
    {
        mainThread = Environment.CurrentManagedThreadId;
        Options = options;
        exit = null;
        again = false;
        Time.Reset(watched);
        Files.Open(options.Content, options.Data, options.Title);
        Log.Open(System.IO.Path.Combine(Files.Data, "log.txt"));
        Screen.Open((int)MathF.Min(options.Width, options.Height * options.Widest), options.Height);
        Devices.Choose(options);
        Assets.Open();
        Devices.AddLoaders();
        try
        {
            boot();
        }
        catch (Exception e)
        {
            Log.Fault(e, "boot");
        }
    }

    /// <summary>Clears the engine, so that another run may begin in this process.</summary>
    internal static void End()
    {
        Scenes.Reset();
        Processes.Reset();
        Later.Reset();
        Pass.Reset();
        Input.Reset();
        Layout.Reset();
        Assets.Reset();
        Prefs.Reset();
        Haste.Reset();
        Secrets.Reset();
        posted.Clear();
        (Devices.Current as IDisposable)?.Dispose();
        Devices.Current = new HeadlessDevice();
        Log.Close();
        Log.Written.Clear();
    }

    static void StartAgain()
    {
        if (Environment.ProcessPath is not { } program)
            return;
        var args = Environment.GetCommandLineArgs();
        var hosted = System.IO.Path.GetFileNameWithoutExtension(program).Equals("dotnet", StringComparison.OrdinalIgnoreCase);
        Process.Start(new ProcessStartInfo(program, hosted ? args : args[1..]))?.Dispose();
    }
}
