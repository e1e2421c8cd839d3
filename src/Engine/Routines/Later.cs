namespace Engine;

public static class Later
{
    public static object Seconds(float s) => throw new NotImplementedException();
    public static object RealSeconds(float s) => throw new NotImplementedException();
    public static object EndOfFrame { get; } = new();
    public static Routine Call(EngineObject? host, float seconds, Action work, bool real = false) => throw new NotImplementedException();
    /// <summary>One run in phase 8, however often asked.</summary>
    public static void Once(EngineObject host, Action refresh) { }
}
