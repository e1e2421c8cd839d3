namespace Engine;

/// <summary>Chooses the device of a run.</summary>
static class Devices
{
    /// <summary>The one in use.</summary>
    public static IDevice Current { get; set; } = new HeadlessDevice();

    /// <summary>Pictures are seen; without it their sizes are enough.</summary>
    public static bool Draws { get; private set; }

    /// <summary>False for runs without a sound device.</summary>
    public static bool Sounds { get; private set; }

    public static void Choose(AppOptions options)
    {
        Sounds = options.Mode == AppMode.Window;
        Draws = options.Mode != AppMode.Headless;
        Current = new HeadlessDevice();
    }

    /// <summary>A window takes long to open: the first frame runs before it, unseen, and workers unpack its pictures meanwhile.</summary>
    public static void Open(AppOptions options)
    {
        if (!Draws)
            return;
        Display.KeepMemory(); // before workers have heaps of their own
        var display = Task.Run(Display.Look);
        Loop.Frame(0);
        Current = new DesktopDevice(options, display.Result);
    }

    /// <summary>File loaders of text, drawing, animation and sound; runs before the game boots.</summary>
    public static void AddLoaders()
    {
        foreach (var extension in (ReadOnlySpan<string>)[".png", ".jpg"])
        {
            Assets.AddLoader(extension, Texture.Read, true);
            Assets.AddLoader(extension, Sprite.Read);
        }
        foreach (var extension in (ReadOnlySpan<string>)[".ttf", ".otf"])
            Assets.AddLoader(extension, Font.Read);
        foreach (var extension in (ReadOnlySpan<string>)[".ogg", ".wav"])
            Assets.AddLoader(extension, SoundClip.Read, true);
        Assets.AddLoader(".mesh", Mesh.Read, true);
        Assets.AddLoader(".mat", MaterialFile.Read);
        Assets.AddLoader(".mix", Mixer.Read);
        Assets.AddLoader(".clip", AnimClip.Read);
        Assets.AddLoader(".anim", AnimController.Read);
        Assets.AddLoader(".fx", ParticleRecipe.Read);
    }
}
