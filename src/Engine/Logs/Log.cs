namespace Engine;

public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}

public record LogEntry(LogKind Kind, string Text, string Stack, double Time);

/// <summary>One stream for everything that goes wrong. Any thread may write.</summary>
public static class Log
{
    /// <summary>How often the same line is written before it is only counted.</summary>
    const int MostRepeats = 10;

    static readonly Lock writing = new();
    static readonly Dictionary<string, int> repeats = [];
    static StreamWriter? file;
    static bool raising;

    /// <summary>Raised on the main thread. What its listeners log is not raised again.</summary>
    public static Signal<LogEntry> Written { get; } = new();

    public static void Info(string text) => Write(LogKind.Info, text, "");

    public static void Warning(string text) => Write(LogKind.Warning, text, "");

    public static void Error(string text) => Write(LogKind.Error, text, "");

    public static void Fault(Exception e, string where) =>
        Write(
            LogKind.Exception,
            $"{where}: {e.GetType().Name}: {e.Message}",
            (e.InnerException is { } inner ? inner + "\n" : "") + e.StackTrace
        );

    internal static void Open(string path)
    {
        Close();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            file = new(new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete))
            {
                AutoFlush = true,
            };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Warning("no log file: " + e.Message);
        }
    }

    internal static void Close()
    {
        lock (writing)
        {
            foreach (var (text, times) in repeats)
                if (times > MostRepeats)
                    Put($"{times} times in all: {text}");
            repeats.Clear();
            file?.Dispose();
            file = null;
        }
    }

    static void Write(LogKind kind, string text, string stack)
    {
        var entry = new LogEntry(kind, text, stack, Time.Live);
        Dev.Note(entry);
        lock (writing)
        {
            if (kind >= LogKind.Error)
            {
                var times = repeats[text] = repeats.GetValueOrDefault(text) + 1;
                if (times > MostRepeats)
                    return;
            }
            Put($"{entry.Time:0.000} {kind}: {text}" + (stack.Length == 0 ? "" : "\n" + stack));
        }
        if (App.OnMainThread)
            Raise(entry);
        else
            App.Post(() => Raise(entry));
    }

    static void Put(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (IOException) { } // it led to a full disk, or to a terminal that has been closed
        try
        {
            file?.WriteLine(line);
        }
        catch (IOException)
        {
            file = null;
        }
    }

    static void Raise(LogEntry entry)
    {
        if (raising)
            return;
        raising = true;
        try
        {
            Written.Raise(entry);
        }
        finally
        {
            raising = false;
        }
    }
}
