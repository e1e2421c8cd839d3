/*
 * Formats log lines for one handler and raises on broken invariants. The mask s_on gates Warning
 * and Fatal, while level_ answers IsSetLevel. Assert ends in Fatal and so throws only while the
 * FATAL bit is on; the Editor methods go by m_editorMode. Without a handler nothing is written,
 * yet Fatal still throws.
 */
using System.Globalization;

namespace GameLogic;

/// <summary>
/// The game logic's log. Expected failures are results; a broken invariant goes to <see cref="Fatal"/> or a failed
/// assertion, is logged and then raised. Silent until <see cref="SetLevel"/>.
/// </summary>
public static class DLogger
{
    const string CloseLogKey = "DLogger_IsCloseLog2";

    /// <summary>
    /// The two differ until SetLevel makes them equal: IsSetLevel goes by ALL from the start, while
    /// s_on still holds warnings and fatal errors back.
    /// </summary>
    static DLogLevel level_ = DLogLevel.ALL,
        s_on = DLogLevel.NONE;
    static IDLogHandler? _idLogHandler;
    static bool m_editorMode;

    /// <summary>The developers' switch, kept on the device.</summary>
    public static bool IsCloseLog
    {
        // Only a stored "1" closes the log; any other value leaves it open.
        get => Engine.Prefs.Get(CloseLogKey) == "1";
        set => Engine.Prefs.Set(CloseLogKey, value ? "1" : "0");
    }

    public static void SetLevel(uint level)
    {
        Log(DLogLevel.NONE, "DLogger set log level to {0}", level);
        level_ = s_on = (DLogLevel)level;
    }

    public static void UpdateLogLevel()
    {
        // A closed log keeps the FATAL bit, so failed assertions still throw.
        var level = IsCloseLog ? DLogLevel.WARNING | DLogLevel.FATAL : DLogLevel.ALL;
        Log(DLogLevel.NONE, "UpdateLogLevel to {0}", (uint)level);
        SetLevel((uint)level);
        BLogger.SetLevel((uint)level);
    }

    /// <summary>
    /// One shared bit is enough when several are asked for.
    /// </summary>
    public static bool IsSetLevel(uint level) => ((uint)level_ & level) != 0;

    public static void SetEditorMode(bool editor) => m_editorMode = editor;

    public static void SetLogHandler(IDLogHandler handler) => _idLogHandler = handler ?? throw new ArgumentException("log handler is null");

    /// <summary>Writes a line whatever the level is.</summary>
    public static void Log(DLogLevel level, string msg, params object?[] args)
    {
        if (_idLogHandler == null)
            return;
        float time = (float)Engine.Time.Live;
        // The invariant culture writes the seconds with a decimal point whatever the device's
        // language.
        string line = string.Create(CultureInfo.InvariantCulture, $"{level}|{time}|{DateTime.Now:yy-MM-dd hh:mm:ss}|{Text(msg, args)}");
        _idLogHandler.Log(new DLogEvent(level, line, time));
    }

    public static void Warning(string message, params object?[] args)
    {
        if (s_on.HasFlag(DLogLevel.WARNING))
            Log(DLogLevel.WARNING, message, args);
    }

    public static void Fatal(string message, params object?[] args)
    {
        // With the bit off there is neither a line nor an exception, and the caller runs on.
        if (!s_on.HasFlag(DLogLevel.FATAL))
            return;
        // Written before the throw, so the line is there even if a caller catches the exception.
        Log(DLogLevel.FATAL, message, args);
        throw new InvalidOperationException(Text(message, args));
    }

    public static void Assert(bool expr)
    {
        // Tested here too, so that no stack trace is built for a message that Fatal would drop.
        if (!expr && s_on.HasFlag(DLogLevel.FATAL))
            Fatal(Failed("assert failed"));
    }

    public static void Assert(bool expr, string errFromat, params object?[] args)
    {
        // The arguments are filled in here and Fatal gets none, so braces in the finished message
        // or the trace are not read as placeholders.
        if (!expr && s_on.HasFlag(DLogLevel.FATAL))
            Fatal(Failed("assert failed: " + Text(errFromat, args)));
    }

    /// <summary>Raises in the makers' tools; a player's game warns and goes on.</summary>
    public static void EditorFatal(string message, params object?[] args)
    {
        if (m_editorMode)
            Fatal(message, args);
        else
            Warning(message, args);
    }

    public static void EditorWarning(string message, params object?[] args)
    {
        if (m_editorMode)
            Warning(message, args);
    }

    public static void EditorAssert(bool expr)
    {
        if (!expr)
            EditorFatal(Failed("assert failed"));
    }

    public static void EditorAssert(bool expr, string errFromat, params object?[] args)
    {
        if (!expr)
            EditorFatal(Failed("assert failed: " + Text(errFromat, args)));
    }

    /// <summary>
    /// The stack goes into the text because EditorFatal may only warn, and then no exception
    /// carries it.
    /// </summary>
    static string Failed(string what) => $"{what}\n{Environment.StackTrace}";

    /// <summary>A text without arguments stands as it is: it may hold braces.</summary>
    static string Text(string format, object?[] args) =>
        args.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, args);
}
