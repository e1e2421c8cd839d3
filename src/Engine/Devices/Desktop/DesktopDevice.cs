using System.Diagnostics;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>The window, or a picture of the screen's size where the window stays hidden.</summary>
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
    Surface surface;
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
        Raylib.InitWindow(Screen.Width, Screen.Height, options.Title);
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
            picture = Raylib.LoadRenderTexture(Screen.Width, Screen.Height);
        else
        {
            ShowIcon();
            Show();
            Speaker.Open();
        }
        textures = new();
        painter = new(textures);
        figures = new(textures);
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

    static void Show()
    {
        const int monitor = 0; // the main one; a hidden window has no place yet that could tell another
        var (wide, high) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        // a dense monitor makes everything larger, this window, too; only Macs count in points by themselves
        var dense = OperatingSystem.IsMacOS() ? 1 : MathF.Max(1, Raylib.GetWindowScaleDPI().X);
        var scale = MathF.Min(dense, MathF.Min(wide * MostOfMonitor / Screen.Width, high * MostOfMonitor / Screen.Height));
        if (scale != 1 && scale > 0)
        {
            var (w, h) = ((int)(Screen.Width * scale), (int)(Screen.Height * scale));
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
            ? Surface.Fit(picture.Id, Screen.Width, Screen.Height)
            : Surface.Fit(0, Math.Max(1, Raylib.GetRenderWidth()), Math.Max(1, Raylib.GetRenderHeight()));
        if (now == surface)
            return;
        surface = now;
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
            Bind();
        if (camera.Clear is { } clear)
            Wipe(clear);
        painter.Draw(camera, sorted, surface);
    }

    void Begin()
    {
        drawing = true;
        Bind();
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
    }

    void Bind()
    {
        if (surface.Buffer == 0)
            Rlgl.DisableFramebuffer();
        else
            Rlgl.EnableFramebuffer(surface.Buffer);
        Rlgl.Viewport(surface.X, surface.Y, surface.Width, surface.Height);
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

    public byte[]? Capture(Rect? part)
    {
        if (!drawing)
            Begin();
        var (width, height) = (surface.X * 2 + surface.Width, surface.Y * 2 + surface.Height);
        var pixels = Rlgl.ReadScreenPixels(width, height);
        try
        {
            using var whole = new SKBitmap();
            whole.InstallPixels(new(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)pixels);
            var wanted = part ?? Screen.Safe;
            var top = surface.Y + surface.Height - (int)MathF.Round(wanted.Top * surface.Scale);
            var left = surface.X + (int)MathF.Round(wanted.X * surface.Scale);
            var area = SKRectI.Create(left, top, (int)MathF.Round(wanted.W * surface.Scale), (int)MathF.Round(wanted.H * surface.Scale));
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
