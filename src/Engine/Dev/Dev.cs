using System.Collections;

namespace Engine;

/// <summary>Play, look and test without hands. All input goes through the real hit test.</summary>
public static class Dev
{
    static readonly List<LogEntry> faults = [];
    static readonly Dictionary<string, (Action<string> Run, Func<bool>? IsBusy)> words = [];
    static IEnumerator? script;
    static string? ownFolder;
    static bool running;

    public static IReadOnlyList<LogEntry> Faults
    {
        get
        {
            lock (faults)
                return [.. faults];
        }
    }

    internal static int FaultCount
    {
        get
        {
            lock (faults)
                return faults.Count;
        }
    }

    /// <summary>Headless; ends an earlier run of this process first.</summary>
    public static void Boot(AppOptions options, Action boot)
    {
        End();
        if (options.Data.Length == 0)
        {
            ownFolder = Directory.CreateTempSubdirectory("run-").FullName;
            options = options with { Data = ownFolder };
        }
        running = true;
        App.Begin(options with { Mode = AppMode.Headless }, watched: false, boot);
    }

    internal static void End()
    {
        if (running)
            App.End();
        running = false;
        script = null;
        lock (faults)
            faults.Clear();
        if (ownFolder is null)
            return;
        try
        {
            Directory.Delete(ownFolder, recursive: true);
        }
        catch (IOException) { }
        ownFolder = null;
    }

    public static void Step(int frames = 1, float seconds = 0.016666668f)
    {
        for (var i = 0; i < frames; i++)
            Loop.Frame(seconds);
    }

    /// <summary>
    /// Sleeps a moment each frame, for sockets; the longer it takes,
    /// the nearer to real time, as a busy machine answers late.
    /// </summary>
    public static bool Until(Func<bool> test, float seconds = 10)
    {
        const float frame = 0.016666668f;
        for (var passed = 0f; !test(); passed += frame)
        {
            if (passed >= seconds)
                return false;
            Thread.Sleep(
                passed switch
                {
                    < 2 => 1,
                    < 5 => 5,
                    _ => 16,
                }
            );
            Step();
        }
        return true;
    }

    /// <summary>null, or why not. A target is the end of a node path, or a shown text in quotes.</summary>
    public static string? Click(string target) => Drive(answer => Gestures.Click(target, answer));

    public static string? Drag(string target, Vector2 by) => Drive(answer => Gestures.Drag(target, by, answer));

    public static void Type(string text)
    {
        Hands.Type(text);
        Step();
    }

    public static void Press(Key key) => Drive(_ => Gestures.Press(key));

    /// <summary>A finger set down or moved; null: lifted.</summary>
    public static void Touch(int finger, Vector2? at)
    {
        if (at is { } place)
            Hands.Fingers[finger] = place;
        else
            Hands.Fingers.Remove(finger);
    }

    /// <summary>A key set down or lifted, while frames run by themselves.</summary>
    public static void Hold(Key key, bool down)
    {
        if (down)
            Hands.Keys.Add(key);
        else
            Hands.Keys.Remove(key);
    }

    /// <summary>Written into the field that has the focus, while frames run by themselves.</summary>
    public static void Write(string text) => Hands.Type(text);

    /// <summary>A click, a step each frame. Nothing happens where the target cannot be reached.</summary>
    public static IEnumerable Clicking(string target) => Gestures.Click(target, new());

    /// <summary>Where on the screen something can be pressed or filled in.</summary>
    public static void Places(List<Vector2> into) => Targets.Places(into);

    /// <summary>All nodes that live, shown or not.</summary>
    public static int NodeCount => Dumps.Count();

    /// <summary>0 when every line worked and nothing failed meanwhile.</summary>
    public static int Play(string scriptFile)
    {
        var run = new PlayScript(scriptFile, words);
        foreach (var _ in run.Frames())
            Step();
        return run.Failed ? 1 : 0;
    }

    /// <summary>A word of the game's own for play scripts.</summary>
    /// <param name="isBusy">The script goes on once this is false.</param>
    public static void Word(string name, Action<string> run, Func<bool>? isBusy = null)
    {
        words[name] = (run, isBusy);
        if (isBusy != null)
            Await(isBusy);
    }

    /// <summary>A hasty script gives what lies outside the game its time while this is true.</summary>
    public static void Await(Func<bool> test) => Haste.Await(test);

    /// <summary>A hasty game draws its frames while this is true.</summary>
    public static void Look(bool looks) => Haste.Looks = looks;

    /// <summary>Reads changed content again and forgets what was provided.</summary>
    public static void Reload() => Assets.Forget();

    public static string Dump(Node? root = null) => Dumps.Of(root);

    public static IReadOnlyList<DrawItem> Queue(Camera camera)
    {
        Layout.Run();
        Canvas.RebuildAll();
        return [.. Drawing.Queue(camera, Pass.Members(PassKind.Draw))];
    }

    /// <summary>Words that are written over others, below a node.</summary>
    public static IEnumerable<(Text Below, Text Above)> Crowded(Node root) => Crowding.Find(root);

    /// <summary>Each picture is a chance to look for what no player should see.</summary>
    public static event Action? Pictured;

    /// <summary>A picture of the screen in the data folder.</summary>
    public static void Picture(string name)
    {
        Pictured?.Invoke();
        if (Screen.Capture() is not { } png)
            return;
        var file = $"shots/{name}.png";
        if (Files.Write(file, png))
            Log.Info($"picture {Path.Combine(Files.Data, file)}");
    }

    internal static void Note(LogEntry entry)
    {
        if (entry.Kind != LogKind.Exception)
            return;
        lock (faults)
            faults.Add(entry);
    }

    /// <summary>Plays a script beside the running frames and quits with its result.</summary>
    internal static void Follow(string file)
    {
        script = Steps();

        IEnumerator Steps()
        {
            var run = new PlayScript(file, words);
            Haste.Acts = true;
            foreach (var _ in run.Frames())
                yield return null;
            App.Quit(run.Failed ? 1 : 0);
        }
    }

    internal static void EndFrame() => script?.MoveNext();

    static string? Drive(Func<Gestures.Answer, IEnumerable> gesture)
    {
        var answer = new Gestures.Answer();
        foreach (var _ in gesture(answer))
            Step();
        return answer.Problem;
    }
}
