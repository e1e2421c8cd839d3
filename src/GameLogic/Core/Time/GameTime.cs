namespace GameLogic;

/// <summary>The clock of the current engine call: all code within one call sees the same values.</summary>
public static class GameTime
{
    /// <summary>Stands while the time scale is 0.</summary>
    public static float time { get; private set; }
    public static float deltaTime { get; private set; }
    public static int frameCount { get; private set; }
    public static float unscaledTime { get; private set; }

    /// <summary>Read at this moment.</summary>
    public static float realtimeSinceStartup => (float)Engine.Time.Live;

    public static void StartFrame()
    {
        time = (float)Engine.Time.Now;
        deltaTime = Engine.Time.Delta;
        frameCount = (int)Engine.Time.Frame;
        unscaledTime = (float)Engine.Time.Real;
    }
}
