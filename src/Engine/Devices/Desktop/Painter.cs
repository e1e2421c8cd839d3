using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Draws a sorted queue. All corners of a camera go into one buffer as quads; neighbours that look alike become one call.
/// Colours are premultiplied, so one blending serves covering, glowing and half-glowing things alike.
/// </summary>
sealed unsafe class Painter
{
    /// <summary>Corner numbers have 16 bits.</summary>
    const int MostQuads = 16384,
        Buffers = 6;

    struct Point
    {
        public Vector2 Position;
        public uint Color;
        public Vector2 Uv,
            Uv1,
            Uv2;
    }

    record struct Look(PaintKind Kind, Material? Values, uint Picture, Rect? Clip);

    record struct Run(Look Look, int First, int Count);

    readonly Textures textures;
    readonly PaintPrograms programs = new();
    readonly Point[] points = GC.AllocateUninitializedArray<Point>(MostQuads * 4, pinned: true);
    readonly List<Run> runs = [];

    /// <summary>Made at their first use: few frames need all.</summary>
    readonly (uint Array, uint Points)[] buffers = new (uint, uint)[Buffers];
    int next,
        used;
    Surface surface;
    Camera camera = null!;

    public Painter(Textures textures) => this.textures = textures;

    (uint, uint) Open()
    {
        var corners = new ushort[MostQuads * 6];
        ReadOnlySpan<int> quad = [0, 1, 2, 2, 3, 0];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = (ushort)(i / 6 * 4 + quad[i % 6]);
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        var buffer = Rlgl.LoadVertexBuffer(null, points.Length * sizeof(Point), true);
        fixed (ushort* first = corners)
            Rlgl.LoadVertexBufferElement(first, corners.Length * sizeof(ushort), false);
        const int Float = 0x1406,
            Byte = 0x1401;
        ReadOnlySpan<(uint Place, int Count, int Type, int At)> parts =
        [
            (0, 2, Float, 0),
            (1, 4, Byte, 8),
            (2, 2, Float, 12),
            (3, 2, Float, 20),
            (4, 2, Float, 28),
        ];
        foreach (var (place, count, type, at) in parts)
        {
            Rlgl.SetVertexAttribute(place, count, type, type == Byte, sizeof(Point), at);
            Rlgl.EnableVertexAttribute(place);
        }
        Rlgl.DisableVertexArray();
        return (array, buffer);
    }

    public void Draw(Camera from, IReadOnlyList<DrawItem> sorted, Surface to)
    {
        (camera, surface) = (from, to);
        var see = from.View * from.Projection;
        var deep = from.ViewAngle > 0;
        for (var i = 0; i < sorted.Count; i++)
            Picture(sorted[i])?.Prepare();
        for (var i = 0; i < sorted.Count; i++)
        {
            var item = sorted[i];
            var corners = CollectionsMarshal.AsSpan(item.Mesh.Corners);
            if (corners.Length == 0)
                continue;
            var picture = Picture(item);
            var look = new Look(
                PaintPrograms.Of(item.Material, picture, corners),
                item.Material,
                picture is null ? textures.White : textures.Of(picture),
                item.Clip
            );
            if (look.Kind is not (PaintKind.Outline or PaintKind.Masked))
                look.Values = null;
            var transform = item.World * see;
            var way = new Way(transform, deep, item.Material?.Adds == true, picture?.IsGlyphs == true && !deep, to);
            if (IsQuads(item.Mesh, corners.Length))
                AddQuads(corners, way, look);
            else
                AddTriangles(corners, CollectionsMarshal.AsSpan(item.Mesh.Triangles), way, look);
        }
        Flush();
    }

    Texture? Picture(in DrawItem item)
    {
        if (item.Source is Figure { Picture: FigurePicture figure } shown && item.Picture is null)
            return ReferenceEquals(item.Mesh, shown.Spot) ? figure.Spot : figure.Page;
        return item.Picture is { Double: { } dense } && surface.Scale > 1.2f ? dense : item.Picture;
    }

    static bool IsQuads(Mesh mesh, int corners)
    {
        var triangles = CollectionsMarshal.AsSpan(mesh.Triangles);
        if (triangles.Length == 0)
            return true;
        return triangles.Length == corners / 4 * 6 && corners % 4 == 0 && Quad(triangles[..6], 0) && Quad(triangles[^6..], corners - 4);

        static bool Quad(ReadOnlySpan<int> six, int at) =>
            six[0] == at && six[1] == at + 1 && six[2] == at + 2 && six[3] == at + 2 && six[4] == at + 3 && six[5] == at;
    }

    void AddQuads(ReadOnlySpan<Corner> corners, in Way way, in Look look)
    {
        while (corners.Length >= 4)
        {
            var count = Math.Min(corners.Length / 4, Room(look));
            var into = points.AsSpan(used * 4, count * 4);
            for (var i = 0; i < into.Length; i++)
                way.Convert(corners[i], ref into[i]);
            if (way.Snaps)
                way.Snap(into);
            Extend(look, count);
            corners = corners[(count * 4)..];
        }
    }

    /// <summary>A triangle is a quad whose last two corners are one.</summary>
    void AddTriangles(ReadOnlySpan<Corner> corners, ReadOnlySpan<int> triangles, in Way way, in Look look)
    {
        while (triangles.Length >= 3)
        {
            var count = Math.Min(triangles.Length / 3, Room(look));
            var into = points.AsSpan(used * 4, count * 4);
            for (var i = 0; i < count; i++)
            {
                for (var k = 0; k < 3; k++)
                    way.Convert(corners[triangles[i * 3 + k]], ref into[i * 4 + k]);
                into[i * 4 + 3] = into[i * 4 + 2];
            }
            Extend(look, count);
            triangles = triangles[(count * 3)..];
        }
    }

    int Room(in Look look)
    {
        if (used == MostQuads)
            Flush();
        return MostQuads - used;
    }

    void Extend(in Look look, int count)
    {
        if (runs.Count > 0 && runs[^1].Look == look)
            runs[^1] = runs[^1] with { Count = runs[^1].Count + count };
        else
            runs.Add(new(look, used, count));
        used += count;
    }

    void Flush()
    {
        if (used == 0)
            return;
        if (buffers[next].Array == 0)
            buffers[next] = Open();
        var (array, buffer) = buffers[next];
        next = (next + 1) % Buffers;
        fixed (Point* first = points)
            Rlgl.UpdateVertexBuffer(buffer, first, used * 4 * sizeof(Point), 0);
        Rlgl.EnableVertexArray(array);
        Rlgl.ActiveTextureSlot(0);
        Rect? clip = null;
        foreach (ref readonly var run in CollectionsMarshal.AsSpan(runs))
        {
            if (run.Look.Clip != clip)
                Cut(clip = run.Look.Clip);
            Rlgl.EnableTexture(run.Look.Picture);
            if (run.Look.Kind == PaintKind.Opaque)
                Rlgl.DisableColorBlend(); // mixing with what is behind costs a fifth
            for (var pass = 0; pass < PaintPrograms.Passes(run.Look.Kind); pass++)
            {
                programs.Use(run.Look.Kind, pass, run.Look.Values, textures);
                Rlgl.DrawVertexArrayElements(run.First * 6, run.Count * 6, null);
            }
            if (run.Look.Kind == PaintKind.Opaque)
                Rlgl.EnableColorBlend();
        }
        if (clip is not null)
            Cut(null);
        Rlgl.DisableVertexArray();
        runs.Clear();
        used = 0;
    }

    void Cut(Rect? clip)
    {
        if (clip is not { } area)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        var low = camera.ToScreen(new(area.X, area.Y, 0)) * surface.Scale;
        var high = camera.ToScreen(new(area.Right, area.Top, 0)) * surface.Scale;
        var (x, y) = ((int)MathF.Round(low.X), (int)MathF.Round(low.Y));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(surface.X + x, surface.Y + y, Math.Max(0, (int)MathF.Round(high.X) - x), Math.Max(0, (int)MathF.Round(high.Y) - y));
    }

    /// <summary>From a corner of a mesh to a point of the picture.</summary>
    readonly struct Way(Matrix4x4 m, bool deep, bool adds, bool snaps, Surface surface)
    {
        public readonly bool Snaps = snaps;
        readonly Vector4 fade = adds ? new(255, 255, 255, 0) : new(255);

        public void Convert(in Corner corner, ref Point point)
        {
            var p = corner.Position;
            var x = p.X * m.M11 + p.Y * m.M21 + p.Z * m.M31 + m.M41;
            var y = p.X * m.M12 + p.Y * m.M22 + p.Z * m.M32 + m.M42;
            if (deep)
            {
                var w = MathF.Max(p.X * m.M14 + p.Y * m.M24 + p.Z * m.M34 + m.M44, 1e-4f);
                (x, y) = (x / w, y / w);
            }
            point.Position = new(x, y);
            point.Color = Pack(corner.Color);
            point.Uv = corner.Uv;
            point.Uv1 = corner.Uv1;
            point.Uv2 = corner.Uv2;
        }

        uint Pack(Color color)
        {
            var c = Vector4.Clamp(Unsafe.BitCast<Color, Vector4>(color), Vector4.Zero, Vector4.One);
            var a = c.W;
            c *= a;
            c.W = a;
            var bytes = Vector128.ConvertToInt32((c * fade + new Vector4(0.5f)).AsVector128());
            return (uint)(bytes[0] | bytes[1] << 8 | bytes[2] << 16 | bytes[3] << 24);
        }

        /// <summary>Glyphs drawn pixel for pixel go to whole pixels, else they blur.</summary>
        public void Snap(Span<Point> quads)
        {
            var half = new Vector2(surface.Width, surface.Height) / 2;
            for (var i = 0; i + 3 < quads.Length; i += 4)
            {
                var low = (quads[i + 3].Position + Vector2.One) * half;
                var size = (quads[i + 1].Position + Vector2.One) * half - low;
                var whole = new Vector2(MathF.Round(size.X), MathF.Round(size.Y));
                if (Vector2.DistanceSquared(size, whole) > 0.01f || quads[i].Position.X != quads[i + 3].Position.X)
                    continue;
                var shift = (new Vector2(MathF.Round(low.X), MathF.Round(low.Y)) - low) / half;
                for (var k = i; k < i + 4; k++)
                    quads[k].Position += shift;
            }
        }
    }
}
