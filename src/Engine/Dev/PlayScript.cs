using System.Collections;
using System.Globalization;

namespace Engine;

/// <summary>One command a line; ends at the first that fails, or when anything throws meanwhile.</summary>
/// <param name="album">Where its pictures lie.</param>
sealed class PlayScript(string file, IReadOnlyDictionary<string, (Action<string> Run, Func<bool>? IsBusy)> words, string album = "")
{
    const float Patience = 10;

    /// <summary>On a busy machine, which draws few frames, time alone says little.</summary>
    readonly struct Deadline(float seconds)
    {
        const float FewestFrames = 20;
        readonly double time = Time.Real + seconds;
        readonly long frame = Time.Frame + (long)(seconds * FewestFrames);

        public bool IsOver => Time.Real > time && Time.Frame > frame;
    }

    static int scripts;
    readonly int run = ++scripts;
    public bool Failed => problem is not null;
    string? problem;
    readonly Measure clock = new();
    bool quit;

    public IEnumerable Frames()
    {
        List<Line> lines;
        try
        {
            lines = [.. Read(file)];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Fail(new(file, 0, "cannot be read"), e.Message);
            yield break;
        }
        var before = Dev.FaultCount;
        foreach (var line in lines)
        {
            if (Failed || quit)
                break;
            if (line.Text.StartsWith("follow "))
            {
                foreach (var _ in Follow(line.Text[7..]))
                    yield return null;
                break;
            }
            var answer = new Gestures.Answer();
            foreach (var _ in Do(line.Text, answer))
            {
                yield return null;
                if (Dev.FaultCount > before)
                    break;
            }
            if (Dev.FaultCount > before)
                answer.Problem = "fault: " + Dev.Faults[before].Text;
            if (answer.Problem is null)
                continue;
            Fail(line, answer.Problem);
            foreach (var _ in Shot("failure"))
                yield return null;
        }
    }

    /// <summary>
    /// Executes lines as they are appended to a file, until "quit";
    /// "play FILE" plays a whole script. A line that fails is only told.
    /// </summary>
    IEnumerable Follow(string file)
    {
        int done = 0;
        while (!quit)
        {
            string[] all = File.Exists(file) ? File.ReadAllLines(file) : [];
            for (; done < all.Length && !quit; done++)
            {
                if (all[done].Trim() is not { Length: > 0 } text)
                    continue;
                var answer = new Gestures.Answer();
                Haste.Acts = true;
                foreach (var _ in text.StartsWith("play ") ? Play(text[5..], answer) : Do(text, answer))
                    yield return null;
                Haste.Acts = false;
                Log.Info(answer.Problem is { } problem ? $"{text}: {problem}" : $"done {text}");
            }
            yield return null;
        }
    }

    IEnumerable Play(string file, Gestures.Answer answer)
    {
        var script = new PlayScript(file, words, Path.GetFileNameWithoutExtension(file) + "/");
        foreach (var _ in script.Frames())
            yield return null;
        Hands.Reset();
        answer.Problem = script.problem;
    }

    readonly record struct Line(string File, int Number, string Text);

    /// <summary>
    /// "do login reed" stands for all lines of login.steps beside the script, with the word
    /// in place of each {0}, and a number that no other script of this program has for {run}.
    /// </summary>
    IEnumerable<Line> Read(string file, string said = "")
    {
        var number = 0;
        foreach (var line in File.ReadAllLines(file))
        {
            number++;
            var text = line.Trim().Replace("{0}", said).Replace("{run}", $"{run}");
            if (text.Length == 0 || text[0] == '#')
                continue;
            var (word, rest) = Split(text);
            if (word != "do")
            {
                yield return new(file, number, text);
                continue;
            }
            var (steps, about) = Split(rest);
            foreach (var step in Read(Path.Combine(Path.GetDirectoryName(file) ?? "", steps + ".steps"), about))
                yield return step;
        }
    }

    void Fail(Line line, string why)
    {
        problem = $"{Path.GetFileName(line.File)}({line.Number}): {line.Text}: {why}";
        Log.Error(problem);
    }

    IEnumerable Do(string line, Gestures.Answer answer)
    {
        var (word, rest) = Split(line);
        switch (word)
        {
            case "click":
                return Patiently(() => Gestures.Click(rest, answer), answer);
            case "drag":
                var parts = rest.Split(' ');
                if (parts.Length < 3 || !Number(parts[^2], out var x) || !Number(parts[^1], out var y))
                    return Wrong(answer);
                return Patiently(() => Gestures.Drag(string.Join(' ', parts[..^2]), new(x, y), answer), answer);
            case "type":
                Hands.Type(rest);
                return Wait(0);
            case "key":
                var keys = rest.Split(' ').Select(name => Enum.TryParse<Key>(name, true, out var key) ? key : (Key?)null).ToArray();
                return keys.Contains(null) ? Wrong(answer) : Gestures.Press([.. keys.Select(key => key!.Value)]);
            case "touch":
                if (
                    rest.Split(' ') is not [var n, var tx, var ty]
                    || !int.TryParse(n, out var finger)
                    || !Number(tx, out x)
                    || !Number(ty, out y)
                )
                    return Wrong(answer);
                Dev.Touch(finger, new(x, y));
                return Wait(0);
            case "lift":
                if (!int.TryParse(rest, out finger))
                    return Wrong(answer);
                Dev.Touch(finger, null);
                return Wait(0);
            case "wait":
                return Number(rest, out var seconds) ? Wait(seconds) : Wrong(answer);
            case "until":
                return Until(rest, shown: true, answer);
            case "gone":
                return Until(rest, shown: false, answer);
            case "measure":
                clock.Tell(rest);
                return Array.Empty<object>();
            case "frames":
                (word, rest) = Split(rest);
                return Number(word, out seconds) ? Measure.Frames(seconds, rest) : Wrong(answer);
            case "hitches":
                (word, rest) = Split(rest);
                return Number(word, out seconds) ? Hitches.Watch(seconds, rest) : Wrong(answer);
            case "shot":
                return Shot(rest);
            case "dump":
                Files.Write($"shots/{album}{rest}.txt", System.Text.Encoding.UTF8.GetBytes(Dev.Dump()));
                return Array.Empty<object>();
            case "quit":
                quit = true;
                return Array.Empty<object>();
            default:
                if (!words.TryGetValue(word, out var own))
                {
                    answer.Problem = "no such command";
                    return Wait(0);
                }
                own.Run(rest);
                return own.IsBusy is { } isBusy ? While(isBusy) : Wait(0);
        }
    }

    IEnumerable Shot(string name)
    {
        if (!Haste.Draws)
        {
            Haste.Looks = true;
            yield return null;
            Haste.Looks = false;
        }
        Dev.Picture(album + name);
    }

    static IEnumerable Wrong(Gestures.Answer answer)
    {
        answer.Problem = "cannot be read";
        return Array.Empty<object>();
    }

    static IEnumerable Wait(float seconds)
    {
        var end = Time.Real + seconds;
        do yield return null;
        while (Time.Real < end);
    }

    static IEnumerable While(Func<bool> isBusy)
    {
        var end = new Deadline(Patience);
        do yield return null;
        while (isBusy() && !end.IsOver);
    }

    /// <summary>As soon as it can be done, like anyone who waits before a button.</summary>
    static IEnumerable Patiently(Func<IEnumerable> gesture, Gestures.Answer answer)
    {
        var end = new Deadline(Patience);
        while (true)
        {
            foreach (var _ in gesture())
                yield return null;
            if (answer.Problem is null || end.IsOver)
                yield break;
            yield return null;
        }
    }

    static IEnumerable Until(string rest, bool shown, Gestures.Answer answer)
    {
        var (target, seconds) = (rest, Patience);
        var blank = rest.LastIndexOf(' ');
        if (blank > 0 && Number(rest[(blank + 1)..], out var own))
            (target, seconds) = (rest[..blank], own);
        for (var end = new Deadline(seconds); Targets.Find(target) is not null != shown; )
        {
            if (end.IsOver)
            {
                answer.Problem = $"not within {seconds} s";
                yield break;
            }
            yield return null;
        }
    }

    static (string Word, string Tail) Split(string line)
    {
        var blank = line.IndexOf(' ');
        return blank < 0 ? (line, "") : (line[..blank], line[(blank + 1)..].Trim());
    }

    static bool Number(string text, out float value) => float.TryParse(text, CultureInfo.InvariantCulture, out value);
}
