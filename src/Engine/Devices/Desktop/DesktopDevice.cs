using System.Diagnostics;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>The window, or a picture of its size where it stays hidden.</summary>
sealed unsafe class DesktopDevice : IDevice, IClipboard, IDisposable
{
    const float MostOfMonitor = 0.9f;

    /// <summary>Scripts take pictures by the hundred, and the smallest files take the longest to write.</summary>
    static readonly SKPngEncoderOptions quickly = new(SKPngEncoderFilterFlags.Sub, 1);

    readonly bool hidden;
    readonly DesktopInput input = new();
    readonly Textures textures;
    readonly Painter painter;
    readonly FigurePictures figures;
    readonly RenderTexture2D picture;
    readonly Surroundings surroundings;
    Surface window,
        surface;
    long begun = Stopwatch.GetTimestamp();
    bool drawing;

    /// <param name="missing">What `Display.Look` has said.</param>
    public DesktopDevice(AppOptions options, string? missing)
    {
        if (missing is not null)
            Display.Refuse(options.Title, missing);
        hidden = options.Mode == AppMode.Hidden;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        if (!Raylib.IsWindowReady())
            Display.Refuse(
                options.Title,
                "显卡或其驱动程序太旧：游戏需要 OpenGL 3.3。请更新显卡驱动程序。\n\n"
                    + "The graphics card or its driver is too old: the game needs OpenGL 3.3. A newer driver may help."
            );
        // drivers wait for the display unless told otherwise, and only a switch that is on can be switched off
        Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        Raylib.SetExitKey(KeyboardKey.Null);
        if (hidden)
            picture = Raylib.LoadRenderTexture(options.Width, options.Height);
        else
        {
            ShowIcon();
            Show(options.Width, options.Height);
            Speaker.Open();
        }
        textures = new();
        painter = new(textures);
        figures = new(textures);
        surroundings = new(painter);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Look();
    }

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>The system chooses the size that it needs.</summary>
    static void ShowIcon()
    {
        if (OperatingSystem.IsMacOS() || Assets.Stream("icon.png") is not { } file)
            return; // a Mac takes it from the program
        using var whole = SKBitmap.Decode(file);
        Span<Raylib_cs.Image> icons = stackalloc Raylib_cs.Image[3];
        var sizes = new SKBitmap[icons.Length];
        for (var i = 0; i < icons.Length; i++)
        {
            var size = 16 << i;
            var small = sizes[i] = whole.Resize(
                new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            );
            icons[i] = new()
            {
                Data = (void*)small.GetPixels(),
                Width = size,
                Height = size,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            };
        }
        fixed (Raylib_cs.Image* first = icons)
            Raylib.SetWindowIcons(first, icons.Length);
        foreach (var bitmap in sizes)
            bitmap.Dispose();
    }

    static void Show(int width, int height)
    {
        const int monitor = 0; // the main one; a hidden window has no place yet that could tell another
        var (wide, high) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        // a dense monitor makes everything larger, this window, too; only Macs count in points by themselves
        var dense = OperatingSystem.IsMacOS() ? 1 : MathF.Max(1, Raylib.GetWindowScaleDPI().X);
        var scale = MathF.Min(dense, MathF.Min(wide * MostOfMonitor / width, high * MostOfMonitor / height));
        if (scale != 1 && scale > 0)
        {
            var (w, h) = ((int)(width * scale), (int)(height * scale));
            Raylib.SetWindowSize(w, h);
            var corner = Raylib.GetMonitorPosition(monitor);
            Raylib.SetWindowPosition((int)corner.X + (wide - w) / 2, (int)corner.Y + (high - h) / 2);
        }
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    /// <summary>The window may have another size than in the last frame.</summary>
    void Look()
    {
        var now = hidden
            ? new Surface(picture.Id, 0, 0, picture.Texture.Width, picture.Texture.Height)
            : new(0, 0, 0, Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));
        if (now == window)
            return;
        window = now;
        surface = Surface.Fit(now.Buffer, now.Width, now.Height);
        surroundings.Fit(window, surface);
        GlyphAtlas.SetDensity(surface.Scale * Screen.Width / 640f);
    }

    public InputState Poll()
    {
        begun = Stopwatch.GetTimestamp();
        var state = input.Read(surface);
        if (!Raylib.IsWindowMinimized())
            Look();
        return state;
    }

    public void Draw(Camera camera, IReadOnlyList<DrawItem> sorted)
    {
        var elsewhere = figures.Draw(camera, sorted, surface);
        if (!drawing)
            Begin();
        else if (elsewhere)
            Bind(surface);
        if (camera.Clear is { } clear)
            Wipe(clear);
        painter.Draw(camera, sorted, surface);
    }

    void Begin()
    {
        drawing = true;
        var framed = surroundings.Draw();
        Bind(surface);
        if (framed)
            Wipe(new(0, 0, 0)); // the rest is painted already
        else
        {
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
        }
    }

    static void Bind(Surface to)
    {
        if (to.Buffer == 0)
            Rlgl.DisableFramebuffer();
        else
            Rlgl.EnableFramebuffer(to.Buffer);
        Rlgl.Viewport(to.X, to.Y, to.Width, to.Height);
    }

    void Wipe(Color color)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(surface.X, surface.Y, surface.Width, surface.Height);
        Rlgl.ClearColor(Byte(color.R), Byte(color.G), Byte(color.B), 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableScissorTest();

        static byte Byte(float v) => (byte)(Math.Clamp(v, 0, 1) * 255 + 0.5f);
    }

    /// <summary>In pixels of the window, from the upper left.</summary>
    SKRectI AreaOf(Rect part)
    {
        var top = window.Height - surface.Y - (int)MathF.Round(part.Top * surface.Scale);
        var left = surface.X + (int)MathF.Round(part.X * surface.Scale);
        return SKRectI.Create(left, top, (int)MathF.Round(part.W * surface.Scale), (int)MathF.Round(part.H * surface.Scale));
    }

    public byte[]? Capture(Rect? part)
    {
        if (!drawing)
            Begin();
        var (width, height) = (window.Width, window.Height);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        try
        {
            using var whole = new SKBitmap();
            whole.InstallPixels(new(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)pixels);
            var area = part is { } wanted ? AreaOf(wanted) : new(0, 0, width, height);
            if (!area.IntersectsWith(new(0, 0, width, height)))
                return null;
            using var cut = new SKBitmap();
            whole.ExtractSubset(cut, area);
            using var pixmap = cut.PeekPixels();
            using var png = pixmap?.Encode(quickly);
            return png?.ToArray();
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Present()
    {
        if (!drawing)
            Begin();
        drawing = false;
        Raylib.SwapScreenBuffer();
        input.Look(surface);
        figures.Measure((float)Stopwatch.GetElapsedTime(begun).TotalSeconds);
    }

    public void Forget(Asset asset)
    {
        textures.Loans.End(asset);
        if (asset is Texture texture)
            texture.Gpu = 0;
        else if (asset is Mesh mesh)
            mesh.Gpu = null;
    }

    public void ForgetGone()
    {
        textures.Loans.End();
        figures.Release();
    }

    public int Play(SoundClip clip, bool loop, float from = 0, float pace = 1) => hidden ? 0 : Speaker.Voices.Play(clip, loop, from, pace);

    public void Adjust(int voice, float volume, float side) => Speaker.Voices.Adjust(voice, volume, side);

    public bool Playing(int voice) => Speaker.Voices.Playing(voice);

    public void Stop(int voice) => Speaker.Voices.Stop(voice);

    public void Dispose()
    {
        Speaker.Close();
        Raylib.CloseWindow();
    }
}
