namespace ProtoBase;

/// <summary>A finished log line. Time stays 0: these lines come from below the game's clock.</summary>
public readonly record struct BLogEvent(BLogLevel Level, string Message, float Time);

public interface BIDLogHandler
{
    void Log(BLogEvent logEvent);
}
