namespace Engine;

/// <summary>In logical pixels; never changes during a run. A window of another shape shows it in its middle.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 640;
    public static int Height { get; private set; } = 1138;
    public static Rect Safe => new(0, 0, Width, Height);

    /// <summary>How bright it is beside the screen, where the window is wider: what darkens the whole screen counts there, too.</summary>
    public static float Beside { get; set; } = 1;

    /// <summary>A PNG, after the end of the frame; without a part it shows the whole window.</summary>
    public static byte[]? Capture(Rect? part = null) => Devices.Current.Capture(part);

    internal static void Open(int width, int height) => (Width, Height, Beside) = (Math.Max(1, width), Math.Max(1, height), 1);
}
