using System.Numerics;
using ContentBuilder.Pictures;
using Engine;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Draws sculpted things without a graphics device, with the game's light on them.</summary>
/// <param name="unit">Pixels for a unit.</param>
/// <param name="foot">Where the point 0 stands, in pixels from the upper left.</param>
/// <param name="deep">How much of its depth, and</param>
/// <param name="high">how much of its height a thing shows.</param>
sealed class Toon(int width, int height, float unit, Vector2 foot, float deep, float high)
{
    const int Fine = 3;

    static readonly Vector3 s_lamp = Vector3.Normalize(new(-0.52f, 0.50f, -0.70f));

    readonly int m_width = width * Fine,
        m_height = height * Fine;
    readonly float m_unit = unit * Fine;
    readonly float[] m_depth = NewDepth(width * height * Fine * Fine);
    readonly Picture m_picture = new(width * Fine, height * Fine);

    static float[] NewDepth(int count)
    {
        float[] depth = Scratch.Take(count);
        Array.Fill(depth, float.MaxValue);
        return depth;
    }

    Vector3 Seen(Vector3 v) => new(v.X, v.Y * high + v.Z * deep, v.Z * high - v.Y * deep);

    /// <param name="world">Where each node stands; nothing for things without nodes.</param>
    public void Draw(Sculptor shape, Matrix4x4[]? world = null, Face? face = null)
    {
        Draw(shape, world, face, false);
        Draw(shape, world, face, true);
    }

    void Draw(Sculptor shape, Matrix4x4[]? world, Face? face, bool outline)
    {
        var corners = shape.Corners;
        var placed = new (Vector3 At, Vector3 Normal)[corners.Count];
        for (int i = 0; i < placed.Length; i++)
        {
            var c = corners[i];
            var node = world?[c.Node] ?? Matrix4x4.Identity;
            var at = Seen(Vector3.Transform(c.Position, node));
            var normal = Vector3.Normalize(Seen(Vector3.TransformNormal(outline ? c.OutlineNormal : c.Normal, node)));
            if (outline)
                at += new Vector3(normal.X, normal.Y, 0) * (c.OutlineWidth * 1.1f * Fine / m_unit) + new Vector3(0, 0, 0.03f);
            placed[i] = (new(foot.X * Fine + at.X * m_unit, foot.Y * Fine - at.Y * m_unit, at.Z), normal);
        }
        for (int i = 0; i < shape.Triangles.Count; i += 3)
        {
            var (a, b, c) = (shape.Triangles[i], shape.Triangles[i + 1], shape.Triangles[i + 2]);
            if (!outline || corners[a].OutlineWidth > 0)
                Fill(placed, corners, (a, b, c), face, outline);
        }
    }

    void Fill(
        (Vector3 At, Vector3 Normal)[] placed,
        IReadOnlyList<MeshFile.Corner> corners,
        (int A, int B, int C) triangle,
        Face? face,
        bool outline
    )
    {
        var (a, b, c) = triangle;
        Vector3 pa = placed[a].At,
            pb = placed[b].At,
            pc = placed[c].At;
        float area = (pb.X - pa.X) * (pc.Y - pa.Y) - (pb.Y - pa.Y) * (pc.X - pa.X);
        if (area == 0 || area > 0 == outline)
            return;
        int left = Math.Max(0, (int)MathF.Min(pa.X, MathF.Min(pb.X, pc.X))),
            right = Math.Min(m_width - 1, (int)MathF.Max(pa.X, MathF.Max(pb.X, pc.X)) + 1);
        int top = Math.Max(0, (int)MathF.Min(pa.Y, MathF.Min(pb.Y, pc.Y))),
            bottom = Math.Min(m_height - 1, (int)MathF.Max(pa.Y, MathF.Max(pb.Y, pc.Y)) + 1);
        MeshFile.Corner first = corners[a],
            second = corners[b],
            third = corners[c];
        for (int y = top; y <= bottom; y++)
        for (int x = left; x <= right; x++)
        {
            float px = x + 0.5f,
                py = y + 0.5f;
            float wb = ((px - pa.X) * (pc.Y - pa.Y) - (py - pa.Y) * (pc.X - pa.X)) / area,
                wc = ((pb.X - pa.X) * (py - pa.Y) - (pb.Y - pa.Y) * (px - pa.X)) / area,
                wa = 1 - wb - wc;
            if (wa < 0 || wb < 0 || wc < 0)
                continue;
            float depth = pa.Z * wa + pb.Z * wb + pc.Z * wc;
            int pixel = y * m_width + x;
            if (depth >= m_depth[pixel])
                continue;
            m_depth[pixel] = depth;
            var color = first.Color * wa + second.Color * wb + third.Color * wc;
            if (outline)
                color = Vector3.Lerp(new(0.10f, 0.06f, 0.16f), color * color * 0.55f, 0.45f);
            else
                color = Light(
                    color,
                    placed[a].Normal * wa + placed[b].Normal * wb + placed[c].Normal * wc,
                    first.Material,
                    face,
                    first.Uv * wa + second.Uv * wb + third.Uv * wc
                );
            m_picture.Set(pixel, new(color, 1));
        }
    }

    static Vector3 Light(Vector3 color, Vector3 normal, byte material, Face? face, Vector2 uv)
    {
        normal = Vector3.Normalize(normal);
        var dark = color * new Vector3(0.60f, 0.55f, 0.80f) + new Vector3(0.02f, 0.01f, 0.05f);
        if (material == (byte)Stuff.Skin)
            dark = Vector3.Lerp(dark, color * new Vector3(1.02f, 0.93f, 0.90f), 0.35f);
        float lit = Math.Clamp((Vector3.Dot(normal, s_lamp) - 0.05f) * 12.5f, 0, 1);
        if (material is (byte)Stuff.Glow or (byte)Stuff.Jelly)
            (dark, lit) = (color * 1.05f, 1);
        var result = Vector3.Lerp(dark, color * new Vector3(1.04f, 1.01f, 0.96f), lit);
        if (material is (byte)Stuff.Hair or (byte)Stuff.Metal)
            result += new Vector3(Math.Clamp((0.22f - MathF.Abs((normal.Y * 0.8f - normal.Z * 0.35f - 0.75f) * 2.2f)) * 16, 0, 1) * 0.25f);
        if (face == null || uv == default)
            return result;
        var paint = face.At(uv);
        return Vector3.Lerp(result, new Vector3(paint.Red, paint.Green, paint.Blue) / 255 * (0.82f + 0.18f * lit), paint.Alpha / 255f);
    }

    public Picture Finish() => m_picture.Reduce(Fine);
}

/// <summary>A painted face, unpacked once.</summary>
sealed class Face
{
    readonly SKColor[] m_pixels;
    readonly int m_width,
        m_height;

    public Face(byte[] png)
    {
        using var bitmap = SKBitmap.Decode(png);
        (m_pixels, m_width, m_height) = (bitmap.Pixels, bitmap.Width, bitmap.Height);
    }

    public SKColor At(Vector2 uv) =>
        m_pixels[Math.Clamp((int)(uv.Y * m_height), 0, m_height - 1) * m_width + Math.Clamp((int)(uv.X * m_width), 0, m_width - 1)];
}
