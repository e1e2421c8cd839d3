namespace Engine;

/// <summary>Chooses the device of a run.</summary>
static class Devices
{
    /// <summary>The one in use.</summary>
    public static IDevice Current { get; set; } = new HeadlessDevice();

    public static IDevice Open(AppOptions options) => new HeadlessDevice();

    /// <summary>File loaders of text, drawing, animation and sound; runs before the game boots.</summary>
    public static void AddLoaders() { }
}
