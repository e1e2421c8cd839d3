using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// What a window of another shape shows beside the screen: the picture StreamingAssets/beside.jpg over the whole window,
/// darker than the screen, which lies upon it in a thin gilt frame with a shadow. It is painted when something about it
/// changes and copied into each frame, as software drawing pays for every pixel.
/// </summary>
sealed partial class Surroundings
{
    /// <summary>In pixels; less comes from rounding.</summary>
    const int Least = 8;

    /// <summary>Shares of the screen's height.</summary>
    const float Line = 0.0022f,
        Shadow = 0.05f;

    const uint From = 0x8CA8,
        Into = 0x8CA9;
    const int Colors = 0x4000;

    static readonly Color evening = new(0.8f, 0.8f, 0.8f),
        gilt = new(0.76f, 0.57f, 0.27f),
        dark = new(0.01f, 0.04f, 0.07f),
        shade = dark with { A = 0.7f },
        clear = dark with { A = 0 };

    readonly Painter painter;
    readonly Camera eye = Template.Build(() => new Node("beside").Add<Camera>());
    Task<Texture?>? picture;
    RenderTexture2D painted;
    Surface window,
        screen;

    /// <summary>What it was painted for; below 0 it has to be painted anew.</summary>
    float bright;

    public Surroundings(Painter painter) => this.painter = painter;

    bool Seen => Math.Max(screen.X, screen.Y) >= Least;
    bool Wide => screen.X > screen.Y;

    /// <summary>The window or the place of the screen in it has changed.</summary>
    public void Fit(Surface window, Surface screen)
    {
        (this.window, this.screen, bright) = (window, screen, -1);
        // nobody waits for a picture that he may never see
        if (Seen)
            picture ??= Task.Run(() => Assets.Stream("beside.jpg") is { } file ? Texture.Read(file, "") : null);
    }

    /// <summary>Into the window, on both sides of the screen; false: there is nothing yet. Other frame buffers are bound afterwards.</summary>
    public bool Draw()
    {
        if (!Seen || picture is not { IsCompletedSuccessfully: true, Result: { } shown })
            return false;
        if (bright != Screen.Beside)
            Paint(shown);
        try
        {
            CopySides();
            return true;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Warning($"Both sides of the screen stay black: {missing.Message}");
            picture = Task.FromResult<Texture?>(null);
            return false;
        }
    }

    void CopySides()
    {
        Rlgl.BindFramebuffer(From, painted.Id);
        Rlgl.BindFramebuffer(Into, window.Buffer);
        if (Wide)
        {
            Copy(0, 0, screen.X, window.Height);
            Copy(screen.X + screen.Width, 0, window.Width, window.Height);
        }
        else
        {
            Copy(0, 0, window.Width, screen.Y);
            Copy(0, screen.Y + screen.Height, window.Width, window.Height);
        }
    }

    static void Copy(int left, int low, int right, int high) => rlBlitFramebuffer(left, low, right, high, left, low, right, high, Colors);

    /// <summary>Two corners there, two here; its wrapper has lost them.</summary>
    [LibraryImport("raylib")]
    private static partial void rlBlitFramebuffer(int x, int y, int right, int top, int toX, int toY, int toRight, int toTop, int what);

    void Paint(Texture shown)
    {
        if (painted.Texture.Width != window.Width || painted.Texture.Height != window.Height)
        {
            if (painted.Id != 0)
                Raylib.UnloadRenderTexture(painted);
            painted = Raylib.LoadRenderTexture(window.Width, window.Height);
        }
        bright = Screen.Beside;
        eye.HalfHeight = Screen.Height / 2f;
        Rlgl.EnableFramebuffer(painted.Id);
        Rlgl.Viewport(0, 0, window.Width, window.Height);
        painter.Draw(eye, Pieces(shown), window);
    }

    List<DrawItem> Pieces(Texture shown)
    {
        var light = new Color(bright, bright, bright);
        var items = new List<DrawItem>();
        var (low, high, end) = Wide
            ? (screen.X, screen.X + screen.Width, window.Width)
            : (screen.Y, screen.Y + screen.Height, window.Height);
        float line = MathF.Max(1, MathF.Round(screen.Height * Line)),
            fall = MathF.Min(screen.Height * Shadow, low);
        var frame = new Mesh();
        foreach (var (edge, away, last) in ((float, int, float)[])[(low, -1, 0), (high, 1, end)])
        {
            var side = new Mesh();
            Add(side, edge, last, evening, evening);
            Take(side, shown);
            Add(frame, edge, edge + away * fall, shade, clear);
            Add(frame, edge, edge + away * line, dark, dark);
            Add(frame, edge + away * line, edge + away * 2 * line, gilt, gilt);
        }
        Take(frame, null);
        return items;

        void Add(Mesh mesh, float from, float to, Color near, Color far)
        {
            foreach (var (along, across, color) in ((float, int, Color)[])[(from, 0, near), (to, 0, far), (to, 1, far), (from, 1, near)])
            {
                var at = Wide ? new Vector2(along / window.Width, across) : new(across, along / window.Height);
                mesh.Corners.Add(
                    new()
                    {
                        Position = new((at.X - 0.5f) * Screen.Width, (at.Y - 0.5f) * Screen.Height, 0),
                        Color = color * light,
                        Uv = Covering(at, new(shown.Width, shown.Height)),
                    }
                );
            }
        }
        void Take(Mesh mesh, Texture? texture) => items.Add(new(0, 0, 0, 0, 0, mesh, null, texture, Matrix4x4.Identity, null, mesh));
    }

    /// <summary>The picture keeps its proportions; what does not fit is cut off on both sides.</summary>
    Vector2 Covering(Vector2 at, Vector2 size)
    {
        var room = new Vector2(window.Width, window.Height);
        var part = room / (size * MathF.Max(room.X / size.X, room.Y / size.Y));
        return new(0.5f + (at.X - 0.5f) * part.X, 0.5f - (at.Y - 0.5f) * part.Y);
    }
}
