/*
 * Sorts framework log events by level onto three methods of the engine's log, passing on only the
 * message text.
 */
namespace ZylGameLib;

/// <summary>Hands the framework's lines to the engine's log.</summary>
public sealed class EngineLogHandler : BIDLogHandler
{
    public void Log(BLogEvent dLogEvent)
    {
        switch (dLogEvent.Level)
        {
            case BLogLevel.ERROR or BLogLevel.FATAL:
                Engine.Log.Error(dLogEvent.Message);
                break;
            case BLogLevel.WARNING:
                Engine.Log.Warning(dLogEvent.Message);
                break;
            // Any level not named above ends up as Info, so no event is dropped.
            default:
                Engine.Log.Info(dLogEvent.Message);
                break;
        }
    }
}
