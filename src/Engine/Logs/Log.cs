namespace Engine;

public enum LogKind { Info, Warning, Error, Exception }

public record LogEntry(LogKind Kind, string Text, string Stack, double Time);

/// <summary>One stream for everything that goes wrong. Any thread may write.</summary>
public static class Log
{
    public static Signal<LogEntry> Written { get; } = new();

    public static void Info(string text) => Write(LogKind.Info, text, "");
    public static void Warning(string text) => Write(LogKind.Warning, text, "");
    public static void Error(string text) => Write(LogKind.Error, text, "");
    public static void Fault(Exception e, string where) => Write(LogKind.Exception, $"{where}: {e.GetType().Name}: {e.Message}", e.StackTrace ?? "");

    static void Write(LogKind kind, string text, string stack) => Console.Error.WriteLine($"{kind}: {text}\n{stack}".TrimEnd());
}
