namespace Engine;

/// <summary>In logical pixels; never changes during a run.</summary>
public static class Screen
{
    public static int Width { get; private set; } = 640;
    public static int Height { get; private set; } = 1138;
    public static Rect Safe => new(0, 0, Width, Height);

    /// <summary>A PNG, after the end of the frame.</summary>
    public static byte[]? Capture(Rect? part = null) => Devices.Current.Capture(part);

    internal static void Open(int width, int height) => (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
}
