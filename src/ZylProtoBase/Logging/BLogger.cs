using System.Globalization;

namespace ProtoBase;

/// <summary>
/// The log of everything below the game logic. A broken invariant goes to <see cref="Fatal"/> or a failed assertion: it is
/// logged and then raised. Silent until <see cref="SetLevel"/>.
/// </summary>
public static class BLogger
{
    static BLogLevel s_on = BLogLevel.NONE;
    static BIDLogHandler? s_handler;

    public static void SetLevel(uint level)
    {
        Log(BLogLevel.NONE, "set log level to {0}", level);
        s_on = (BLogLevel)level;
    }

    public static void SetLogHandler(BIDLogHandler handler) => s_handler = handler ?? throw new ArgumentException("log handler is null");

    /// <summary>Writes a line whatever the level is.</summary>
    public static void Log(BLogLevel level, string msg, params object?[] args) =>
        s_handler?.Log(
            new BLogEvent(level, $"{level}|{DateTime.Now.ToString("yy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)}|{Text(msg, args)}", 0)
        );

    public static void Info(string message, params object?[] args)
    {
        if (s_on.HasFlag(BLogLevel.INFO))
            Log(BLogLevel.INFO, message, args);
    }

    /// <summary>Costs nothing while the level is off: battles write such lines in every frame.</summary>
    public static void Info<T>(string message, T arg)
    {
        if (s_on.HasFlag(BLogLevel.INFO))
            Log(BLogLevel.INFO, message, arg);
    }

    public static void Warning(string message, params object?[] args)
    {
        if (s_on.HasFlag(BLogLevel.WARNING))
            Log(BLogLevel.WARNING, message, args);
    }

    public static void Fatal(string message, params object?[] args)
    {
        if (!s_on.HasFlag(BLogLevel.FATAL))
            return;
        Log(BLogLevel.FATAL, message, args);
        throw new InvalidOperationException("fatal error:" + Text(message, args));
    }

    public static void Assert(bool expr)
    {
        if (!expr)
            Fatal(Failed("assert failed"));
    }

    public static void Assert(bool expr, string errFromat, params object?[] args)
    {
        if (!expr)
            Fatal(Failed("assert failed: " + Text(errFromat, args)));
    }

    /// <summary>Stops only the makers' tools; a player's game logs it and goes on.</summary>
    public static void EditorFatal(string message, params object?[] args) => Log(BLogLevel.FATAL, message, args);

    public static void EditorWarning(string message, params object?[] args) { }

    public static void EditorAssert(bool expr)
    {
        if (!expr)
            Warning(Failed("assert failed"));
    }

    public static void EditorAssert(bool expr, string errFromat, params object?[] args)
    {
        if (!expr)
            Warning(Failed("assert failed: " + Text(errFromat, args)));
    }

    static string Failed(string what) => s_on == BLogLevel.NONE ? what : $"{what}\n{Environment.StackTrace}";

    /// <summary>A text without arguments stands as it is: it may hold braces.</summary>
    static string Text(string format, object?[] args) =>
        args.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, args);
}
