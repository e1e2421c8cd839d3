namespace GameLogic;

/// <summary>A finished log line, with the seconds since the program started.</summary>
public readonly record struct DLogEvent(DLogLevel Level, string Message, float Time);

public interface IDLogHandler
{
    void Log(DLogEvent dLogEvent);
}
