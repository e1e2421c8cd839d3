using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Draws each shown figure into a cell of a page, denser than the screen, so that its edges are smooth. Only what changed is
/// drawn again, and where frames take long, figures take turns: their places stay smooth, their poses come less often.
/// </summary>
sealed unsafe class FigurePictures
{
    const int Step = 32,
        Margin = 6,
        MostPages = 6,
        Rest = 60,
        CullFront = 0,
        CullBack = 1;
    const float Density = 2,
        SlowFrame = 0.015f,
        FastFrame = 0.012f,
        LineWidth = 1.25f,
        RowSeen = 0.8f,
        LongestFall = 1.1f;

    static readonly Color night = new(0.06f, 0.08f, 0.20f, 0.42f);
    static readonly Vector2 usualFall = new(0.52f, 0.42f);

    readonly Textures textures;
    readonly FigureProgram program = new();
    readonly List<FigurePage> pages = [];
    readonly List<Figure> shown = [],
        due = [],
        known = [];
    readonly Vector4[] bones = new Vector4[FigureProgram.MostNodes * 3];
    readonly Texture spot = PaintSpot();
    readonly Comparison<Figure> oldestFirst = static (a, b) =>
        ((FigurePicture)a.Picture!).Drawn.CompareTo(((FigurePicture)b.Picture!).Drawn);

    /// <summary>How many may be redrawn in a frame, and how dense they may be; both 1 unless there are too many.</summary>
    float share = 1,
        room = 1;
    Camera camera = null!;
    float scale;

    /// <summary>Shared by all pages, as each cell is cleared before it is drawn: a new page costs half the time and memory.</summary>
    uint depth;

    public FigurePictures(Textures textures) => this.textures = textures;

    public void Measure(float frameSeconds)
    {
        if (frameSeconds > SlowFrame)
            share = MathF.Max(0.25f, share * 0.9f);
        else if (frameSeconds < FastFrame)
            share = MathF.Min(1, share * 1.02f);
    }

    /// <summary>True when another frame buffer is bound now.</summary>
    public bool Draw(Camera from, IReadOnlyList<DrawItem> sorted, Surface to)
    {
        shown.Clear();
        due.Clear();
        for (var i = 0; i < sorted.Count; i++)
            if (sorted[i].Source is Figure figure && ReferenceEquals(sorted[i].Mesh, figure.Body))
                shown.Add(figure);
        if (shown.Count == 0)
            return false;
        (camera, scale) = (from, to.Scale);
        foreach (var figure in shown)
        {
            var picture = Notes(figure);
            picture.Seeing = from.PixelsPerUnit(from.DepthOf(figure.Node.Position)) * scale;
            if (picture.Seen < Time.Frame - 1)
                picture.LastFoot = figure.Node.Position;
            picture.Seen = Time.Frame;
            if (figure.Meshes.Count == 0)
                continue;
            Pull(figure, picture);
            var pose = PoseOf(figure);
            var nearer = picture.Seeing / MathF.Max(picture.DrawnFor, 1e-6f);
            // drawn in a window, say, and now in a fight: it cannot wait for its turn
            if (picture.Cell is { } old && nearer is < 0.5f or > 2)
            {
                old.Page.Give(old);
                picture.Cell = null;
            }
            if (picture.Cell is not null && picture.Pose == pose && nearer is > 0.9f and < 1.1f)
                continue;
            picture.Wanted = pose;
            due.Add(figure);
        }
        var turns = Math.Max(1, (int)MathF.Ceiling(shown.Count * share));
        if (due.Count > turns)
            due.Sort(oldestFirst);
        var bound = 0u;
        for (var i = 0; i < due.Count; i++)
        {
            var picture = (FigurePicture)due[i].Picture!;
            if (i < turns || picture.Cell is null)
                Redraw(due[i], picture, ref bound);
        }
        foreach (var figure in shown) // those that lost their cell to a new order of the pages
            if (figure.Meshes.Count > 0 && figure.Picture is FigurePicture { Cell: null } picture)
                Redraw(figure, picture, ref bound);
        if (bound != 0)
        {
            Rlgl.DisableVertexArray();
            Rlgl.DisableScissorTest();
            Rlgl.DisableDepthTest();
            Rlgl.DisableBackfaceCulling();
        }
        var light = LightOf();
        var color = light?.Color ?? Color.White;
        var dark = light is null ? night : light.Ambient * night;
        var fall = light is null ? usualFall : FallOf(light.Node.Forward);
        foreach (var figure in shown)
            Lay(figure, (FigurePicture)figure.Picture!, color, dark, fall);
        FreeUnseen();
        return bound != 0;
    }

    /// <summary>Frees atlas pages without a figure: a crowded fight leaves a hundred megabytes.</summary>
    public void Release()
    {
        FreeUnseen();
        pages.RemoveAll(page =>
        {
            if (page.IsEmpty)
                page.Unload();
            return page.IsEmpty;
        });
    }

    FigurePicture Notes(Figure figure)
    {
        if (figure.Picture is FigurePicture picture)
            return picture;
        figure.Picture = picture = new(spot) { LastFoot = figure.Node.Position };
        known.Add(figure);
        return picture;
    }

    /// <summary>Hair and hems lag behind a moving figure.</summary>
    static void Pull(Figure figure, FigurePicture picture)
    {
        var foot = figure.Node.Position;
        var size = MathF.Max(MathF.Abs(figure.Node.WorldScale.Y), 1e-4f);
        var way = Time.Delta <= 0 ? default : (picture.LastFoot - foot) / (Time.Delta * size);
        picture.LastFoot = foot;
        var wanted = new Vector2(way.X, way.Z) * 0.04f;
        if (wanted.Length() > 0.25f)
            wanted *= 0.25f / wanted.Length();
        picture.Drag += (wanted - picture.Drag) * MathF.Min(1, Time.Delta * 8);
    }

    static int PoseOf(Figure figure)
    {
        var hash = new HashCode();
        var foot = figure.Node.Position;
        foreach (var view in figure.Meshes)
        {
            hash.Add(view.Mesh!.Version);
            hash.Add(view.Mesh.Id);
            for (var i = 0; i < view.NodeCount; i++)
            {
                var m = view.NodeAt(i).World;
                m.Translation -= foot;
                hash.AddBytes(MemoryMarshal.AsBytes(new ReadOnlySpan<Matrix4x4>(in m)));
            }
            if (view.MaterialAt(0) is not { } material)
                continue;
            hash.Add(FlashOf(material));
            hash.Add(material.GetVector(Props.BaseColor));
            hash.Add(material.GetTexture(Props.MainTex)?.Id);
        }
        hash.Add(figure.LookDown);
        return hash.ToHashCode();
    }

    void Redraw(Figure figure, FigurePicture picture, ref uint bound)
    {
        var (sin, cos) = MathF.SinCos(figure.LookDown * MathF.PI / 180);
        var (low, high, deep) = Bounds(figure, sin, cos);
        var density = Density * Math.Clamp(figure.Detail, 0.5f, 1) * room;
        var dots = picture.Seeing * density;
        var most = MathF.Max(high.X - low.X, high.Y - low.Y);
        dots = MathF.Min(dots, (FigurePage.Side - 2 * Margin - Step) / MathF.Max(most, 1e-4f));
        // two by two dots fall on one pixel exactly
        var foot = new Vector2(MathF.Ceiling((Margin - low.X * dots) / 2) * 2, MathF.Ceiling((Margin - low.Y * dots) / 2) * 2);
        var size = foot + high * dots + new Vector2(Margin);
        var (width, height) = (Round(size.X), Round(size.Y));
        if (picture.Cell is not { } cell || !cell.Fits(width, height))
        {
            if (picture.Cell is { } old)
                old.Page.Give(old);
            picture.Cell = cell = Take(width, height);
        }
        picture.Foot = foot;
        picture.Size = size;
        picture.Unit = dots;
        picture.DrawnFor = picture.Seeing;
        picture.Drawn = Time.Frame;
        picture.Pose = picture.Wanted;
        if (bound != cell.Page.Buffer)
            Bind(bound = cell.Page.Buffer);
        Rlgl.Scissor(cell.X, cell.Y, cell.Width, cell.Height);
        Rlgl.ClearScreenBuffers();
        const float half = FigurePage.Side / 2f;
        Program.Set(program.Place, new Vector4((cell.X + foot.X) / half - 1, (cell.Y + foot.Y) / half - 1, dots / half, 0));
        Program.Set(program.Look, new Vector4(sin, cos, LineWidth * GlyphAtlas.Density / picture.Seeing, 1 / deep));
        Program.Set(
            program.Wind,
            new Vector4(
                (float)(Time.Now % 1000) + figure.Id % 17,
                MathF.Max(MathF.Abs(figure.Node.WorldScale.Y), 1e-4f),
                picture.Drag.X,
                picture.Drag.Y
            )
        );
        var mirrored = figure.Node.World.GetDeterminant() < 0;
        if (mirrored)
            Rlgl.SetCullFace(CullFront);
        foreach (var view in figure.Meshes)
            Draw(figure, view);
        if (mirrored)
            Rlgl.SetCullFace(CullBack);
    }

    void Bind(uint buffer)
    {
        Rlgl.EnableFramebuffer(buffer);
        Rlgl.Viewport(0, 0, FigurePage.Side, FigurePage.Side);
        Rlgl.EnableScissorTest();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ActiveTextureSlot(0);
        program.Use();
        Program.Set(program.Rim, new Vector4(0.85f, 0.93f, 1, 1));
    }

    void Draw(Figure figure, MeshView view)
    {
        var mesh = Upload(view.Mesh!);
        var count = Math.Min(view.NodeCount, FigureProgram.MostNodes);
        var foot = figure.Node.Position;
        for (var i = 0; i < count; i++)
        {
            var m = view.NodeAt(i).World;
            bones[i * 3] = new(m.M11, m.M21, m.M31, m.M41 - foot.X);
            bones[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42 - foot.Y);
            bones[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43 - foot.Z);
        }
        Program.Set(program.Bones, bones.AsSpan(0, count * 3));
        var material = view.MaterialAt(0);
        Program.Set(program.Flash, material is null ? default : FlashOf(material));
        Program.Set(program.Base, material?.GetVector(Props.BaseColor, Vector4.One) ?? Vector4.One);
        Rlgl.EnableTexture(material?.GetTexture(Props.MainTex) is { } face ? textures.Of(face) : textures.Clear);
        mesh.Draw();
    }

    FigureMesh Upload(Mesh mesh)
    {
        if (mesh.Gpu is FigureMesh known && known.Version == mesh.Version)
            return known;
        textures.Loans.End(mesh);
        var made = new FigureMesh(mesh);
        textures.Loans.Add(mesh, made.Unload);
        mesh.Gpu = made;
        return made;
    }

    /// <summary>A hit lights the figure up; seen through a wall it is one colour.</summary>
    static Vector4 FlashOf(Material material)
    {
        if (material.Shader?.Kind == ShaderKind.ActorXRay)
            return material.GetVector(Props.RimColor, new(0.5f, 0.8f, 1, 1)) with { W = 0.7f };
        if (!material.Has(Props.HighLight))
            return default;
        return material.GetVector(Props.HighLightColor, Vector4.One) with
        {
            W = Math.Clamp(0.3f + 0.1f * material.GetFloat(Props.HighLightBias), 0.15f, 0.5f),
        };
    }

    static float AlphaOf(Material? material) =>
        material?.Shader?.Kind switch
        {
            ShaderKind.ActorFade => material.GetVector(Props.FadeAlpha, Vector4.One).X,
            ShaderKind.ActorXRay => material.GetVector(Props.Alpha, new(0.5f)).X,
            _ => 1,
        };

    /// <summary>Of the present pose round the foot, as it is seen.</summary>
    (Vector2 Low, Vector2 High, float Deep) Bounds(Figure figure, float sin, float cos)
    {
        var (low, high, deep) = (new Vector2(float.MaxValue), new Vector2(float.MinValue), 0f);
        var foot = figure.Node.Position;
        var size = MathF.Abs(figure.Node.WorldScale.Y);
        foreach (var view in figure.Meshes)
        foreach (var box in Upload(view.Mesh!).Boxes)
        {
            var world = view.NodeAt(Math.Min(box.Node, view.NodeCount - 1)).World;
            var room = new Vector2((box.Sway * 0.3f + 0.02f) * size);
            for (var i = 0; i < 8; i++)
            {
                var p =
                    Vector3.Transform(
                        new(
                            (i & 1) == 0 ? box.Low.X : box.High.X,
                            (i & 2) == 0 ? box.Low.Y : box.High.Y,
                            (i & 4) == 0 ? box.Low.Z : box.High.Z
                        ),
                        world
                    ) - foot;
                var at = new Vector2(p.X, p.Y * cos + p.Z * sin);
                low = Vector2.Min(low, at - room);
                high = Vector2.Max(high, at + room);
                deep = MathF.Max(deep, MathF.Abs(p.Z * cos - p.Y * sin));
            }
        }
        return (low, high, deep * 1.1f + 0.1f * size);
    }

    Cell Take(int width, int height)
    {
        foreach (var page in pages)
            if (page.TryTake(width, height, out var cell))
                return cell;
        if (pages.Count == MostPages)
            Forget();
        else
            pages.Add(new(depth == 0 ? depth = FigurePage.MakeDepth() : depth));
        foreach (var page in pages)
            if (page.TryTake(width, height, out var cell))
                return cell;
        throw new InvalidOperationException($"no room for a figure of {width} x {height}");
    }

    /// <summary>All pages are full: everyone gets a new cell, and a smaller one.</summary>
    void Forget()
    {
        room = MathF.Max(0.4f, room * 0.8f);
        foreach (var figure in known)
            ((FigurePicture)figure.Picture!).Cell = null;
        foreach (var page in pages)
            page.Empty();
    }

    void FreeUnseen()
    {
        for (var i = known.Count - 1; i >= 0; i--)
        {
            var picture = (FigurePicture)known[i].Picture!;
            if (known[i].Alive && Time.Frame - picture.Seen < Rest)
                continue;
            if (picture.Cell is { } cell)
                cell.Page.Give(cell);
            known[i].Picture = null;
            known.RemoveAt(i);
        }
        if (known.Count <= MostPages)
            room = 1; // the crowd has gone, and these fit however large they are
    }

    /// <summary>The picture with its foot at the node, its shadow lying on the ground, and the dark spot below.</summary>
    void Lay(Figure figure, FigurePicture picture, Color light, Color night, Vector2 fall)
    {
        figure.Body.Corners.Clear();
        figure.Shadow.Corners.Clear();
        figure.Spot.Corners.Clear();
        if (picture.Cell is not { } cell || figure.Meshes.Count == 0)
            return;
        var (right, up) = (camera.Node.Right, camera.Node.Up);
        var foot = figure.Node.Position;
        var pixel = camera.ToScreen(foot) * scale;
        foot += (right * (MathF.Round(pixel.X) - pixel.X) + up * (MathF.Round(pixel.Y) - pixel.Y)) / picture.Seeing;

        var low = -picture.Foot / picture.Unit;
        var high = (picture.Size - picture.Foot) / picture.Unit;
        const float side = FigurePage.Side;
        var uv = new Vector4(cell.X, cell.Y + picture.Size.Y, cell.X + picture.Size.X, cell.Y) / side;
        var material = figure.Meshes[0].MaterialAt(0);
        var alpha = figure.Alpha * AlphaOf(material);
        Add(figure.Body, foot, right, up, low, high, uv, light with { A = alpha });

        var dark = alpha * Math.Clamp(material?.GetVector(Props.ShadowIntensity, Vector4.One).X ?? 1, 0, 1);
        if (dark <= 0)
            return;
        Add(figure.Shadow, foot, right, right * fall.X + up * fall.Y, low, high, uv, night with { A = dark * night.A });
        var wide = MathF.Abs(figure.Node.WorldScale.X) * 0.5f;
        Add(
            figure.Spot,
            foot,
            right,
            up,
            new(-wide, -wide * 0.56f),
            new(wide, wide * 0.56f),
            new(0, 0, 1, 1),
            new(0.02f, 0.02f, 0.08f, dark * 0.5f)
        );
    }

    Light? LightOf()
    {
        foreach (var light in Light.All)
            if ((camera.Layers & 1 << light.Node.Layer) != 0)
                return light;
        return null;
    }

    /// <summary>Screen offset of a unit-high figure's shadow. Its length is limited, as a low sun would darken the neighbours.</summary>
    Vector2 FallOf(Vector3 shine)
    {
        var row = Vector3.Cross(camera.Node.Right, Vector3.UnitY);
        var fall = new Vector2(Vector3.Dot(shine, camera.Node.Right), Vector3.Dot(shine, row) * RowSeen) / MathF.Max(-shine.Y, 0.1f);
        var length = fall.Length();
        return length > LongestFall ? fall * (LongestFall / length) : fall;
    }

    static void Add(Mesh mesh, Vector3 foot, Vector3 right, Vector3 up, Vector2 low, Vector2 high, Vector4 uv, Color color)
    {
        mesh.AddQuad(low, high, uv, color);
        foreach (ref var corner in CollectionsMarshal.AsSpan(mesh.Corners))
            corner.Position = foot + right * corner.Position.X + up * corner.Position.Y;
    }

    static int Round(float v) => ((int)MathF.Ceiling(v) + Step - 1) / Step * Step;

    static Texture PaintSpot()
    {
        const int size = 64;
        var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint();
        paint.Shader = SKShader.CreateRadialGradient(
            new(size / 2, size / 2),
            size / 2,
            [SKColors.White, SKColors.White.WithAlpha(150), SKColors.Transparent],
            [0, 0.45f, 1],
            SKShaderTileMode.Clamp
        );
        canvas.DrawPaint(paint);
        return new()
        {
            Name = "spot",
            Width = size,
            Height = size,
            Pixels = bitmap,
        };
    }
}
