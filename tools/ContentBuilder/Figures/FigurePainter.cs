using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Draws posed figures without a graphics device, with the game's light, so that their makers can see them.</summary>
sealed class FigurePainter
{
    const int Fine = 3;
    const float LookDown = 22 * MathF.PI / 180;

    static readonly Vector3 s_lamp = Vector3.Normalize(new(-0.52f, 0.50f, -0.70f));

    readonly int m_size;
    readonly float m_unit, m_foot;
    readonly float[] m_depth;
    readonly Vector4[] m_pixels;

    FigurePainter(int size, float height)
    {
        m_size = size * Fine;
        m_unit = m_size / height;
        m_foot = m_size * 0.9f;
        m_depth = new float[m_size * m_size];
        m_pixels = new Vector4[m_size * m_size];
        Array.Fill(m_depth, float.MaxValue);
    }

    /// <summary>All figures whose name begins with one of the words, each from the front, from behind and in the middle of the named clip.</summary>
    public static void WriteSheet(Sources sources, string file, string clip, string[] names)
    {
        var motions = MotionText.Read(FigureRoom.Motions, sources.Lines(FigureRoom.Motions));
        var figures = sources.Find(FigureRoom.Folder, "*.txt").Where(f => f != FigureRoom.Motions).SelectMany(f => Figure.Read(f, sources.Lines(f)))
            .Where(f => names.Length == 0 || names.Any(f.Name.StartsWith)).ToList();
        const int cell = 230;
        int columns = Math.Min(6, figures.Count * 3);
        using var sheet = new SKBitmap(columns * cell, (figures.Count * 3 + columns - 1) / columns * cell);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xa8, 0xb6, 0xb2));
        var cells = figures.SelectMany(f => ((float Turn, string Clip, float Time)[])[(200, "idle", 0), (20, "idle", 0.3f), (215, clip, 0.42f)], (f, view) => (f, view)).ToList();
        var painted = cells.AsParallel().AsOrdered().Select(c => Paint(c.f, motions.GetValueOrDefault(c.f.Motion)?.Find(m => m.Name == c.view.Clip), c.view.Time, c.view.Turn, cell)).ToList();
        for (int i = 0; i < painted.Count; i++) canvas.DrawBitmap(painted[i], i % columns * cell, i / columns * cell, SKSamplingOptions.Default);
        File.WriteAllBytes(file, Encode.Png(sheet));
    }

    static SKBitmap Paint(Figure figure, MotionClip? clip, float time, float turn, int size)
    {
        var world = Pose(figure, clip, time, turn);
        float height = figure.Shape.Corners.Select(c => Vector3.Transform(c.Position, world[c.Node]).Y).DefaultIfEmpty(1).Max();
        var painter = new FigurePainter(size, MathF.Max(0.6f, height * 1.28f));
        using var face = figure.Face == null ? null : SKBitmap.Decode(FacePainter.Paint(figure.Face));
        painter.Draw(figure, world, face, false);
        painter.Draw(figure, world, face, true);
        return painter.Finish();
    }

    static Matrix4x4[] Pose(Figure figure, MotionClip? clip, float time, float turn)
    {
        float Value(string name, float otherwise) => clip != null && clip.Curves.TryGetValue(name, out var curve) ? curve.At(time) : otherwise;
        var world = new Matrix4x4[figure.Nodes.Count];
        const float degree = MathF.PI / 180;
        for (int i = 0; i < world.Length; i++)
        {
            var (name, parent, p) = figure.Nodes[i];
            var local = Matrix4x4.CreateScale(Value(name + ".scale.x", 1), Value(name + ".scale.y", 1), Value(name + ".scale.z", 1))
                * Matrix4x4.CreateFromYawPitchRoll(Value(name + ".y", 0) * degree, Value(name + ".x", 0) * degree, Value(name + ".z", 0) * degree)
                * Matrix4x4.CreateTranslation(Value(name + ".pos.x", p.X), Value(name + ".pos.y", p.Y), Value(name + ".pos.z", p.Z));
            world[i] = local * (parent < 0 ? Matrix4x4.CreateScale(figure.Size) * Matrix4x4.CreateRotationY(turn * degree) : world[parent]);
        }
        return world;
    }

    void Draw(Figure figure, Matrix4x4[] world, SKBitmap? face, bool outline)
    {
        var (sin, cos) = MathF.SinCos(LookDown);
        var corners = figure.Shape.Corners;
        var placed = new (Vector3 At, Vector3 Normal)[corners.Count];
        for (int i = 0; i < placed.Length; i++)
        {
            var c = corners[i];
            Vector3 Seen(Vector3 v) => new(v.X, v.Y * cos + v.Z * sin, v.Z * cos - v.Y * sin);
            var at = Seen(Vector3.Transform(c.Position, world[c.Node]));
            var normal = Vector3.Normalize(Seen(Vector3.TransformNormal(outline ? c.OutlineNormal : c.Normal, world[c.Node])));
            if (outline) at += new Vector3(normal.X, normal.Y, 0) * (c.OutlineWidth * 1.1f * Fine / m_unit) + new Vector3(0, 0, 0.03f);
            placed[i] = (new(m_size / 2f + at.X * m_unit, m_foot - at.Y * m_unit, at.Z), normal);
        }
        for (int i = 0; i < figure.Shape.Triangles.Count; i += 3)
        {
            int a = figure.Shape.Triangles[i], b = figure.Shape.Triangles[i + 1], c = figure.Shape.Triangles[i + 2];
            if (outline && corners[a].OutlineWidth <= 0) continue;
            Vector3 pa = placed[a].At, pb = placed[b].At, pc = placed[c].At;
            float area = (pb.X - pa.X) * (pc.Y - pa.Y) - (pb.Y - pa.Y) * (pc.X - pa.X);
            if (area == 0 || area > 0 == outline) continue;
            int left = Math.Max(0, (int)MathF.Min(pa.X, MathF.Min(pb.X, pc.X))), right = Math.Min(m_size - 1, (int)MathF.Max(pa.X, MathF.Max(pb.X, pc.X)) + 1);
            int top = Math.Max(0, (int)MathF.Min(pa.Y, MathF.Min(pb.Y, pc.Y))), bottom = Math.Min(m_size - 1, (int)MathF.Max(pa.Y, MathF.Max(pb.Y, pc.Y)) + 1);
            for (int y = top; y <= bottom; y++)
                for (int x = left; x <= right; x++)
                {
                    float px = x + 0.5f, py = y + 0.5f;
                    float wb = ((px - pa.X) * (pc.Y - pa.Y) - (py - pa.Y) * (pc.X - pa.X)) / area, wc = ((pb.X - pa.X) * (py - pa.Y) - (pb.Y - pa.Y) * (px - pa.X)) / area, wa = 1 - wb - wc;
                    if (wa < 0 || wb < 0 || wc < 0) continue;
                    float depth = pa.Z * wa + pb.Z * wb + pc.Z * wc;
                    int pixel = y * m_size + x;
                    if (depth >= m_depth[pixel]) continue;
                    m_depth[pixel] = depth;
                    var color = corners[a].Color * wa + corners[b].Color * wb + corners[c].Color * wc;
                    if (outline) color = Vector3.Lerp(new(0.10f, 0.06f, 0.16f), color * color * 0.55f, 0.45f);
                    else color = Light(color, placed[a].Normal * wa + placed[b].Normal * wb + placed[c].Normal * wc, corners[a].Material, face, corners[a].Uv * wa + corners[b].Uv * wb + corners[c].Uv * wc);
                    m_pixels[pixel] = new(color, 1);
                }
        }
    }

    static Vector3 Light(Vector3 color, Vector3 normal, byte material, SKBitmap? face, Vector2 uv)
    {
        normal = Vector3.Normalize(normal);
        var dark = color * new Vector3(0.60f, 0.55f, 0.80f) + new Vector3(0.02f, 0.01f, 0.05f);
        if (material == (byte)Stuff.Skin) dark = Vector3.Lerp(dark, color * new Vector3(1.02f, 0.93f, 0.90f), 0.35f);
        float lit = Math.Clamp((Vector3.Dot(normal, s_lamp) - 0.05f) * 12.5f, 0, 1);
        if (material is (byte)Stuff.Glow or (byte)Stuff.Jelly) (dark, lit) = (color * 1.05f, 1);
        var result = Vector3.Lerp(dark, color * new Vector3(1.04f, 1.01f, 0.96f), lit);
        if (material is (byte)Stuff.Hair or (byte)Stuff.Metal)
            result += new Vector3(Math.Clamp((0.22f - MathF.Abs((normal.Y * 0.8f - normal.Z * 0.35f - 0.75f) * 2.2f)) * 16, 0, 1) * 0.25f);
        if (face == null || uv == default) return result;
        var paint = face.GetPixel(Math.Clamp((int)(uv.X * face.Width), 0, face.Width - 1), Math.Clamp((int)(uv.Y * face.Height), 0, face.Height - 1));
        return Vector3.Lerp(result, new Vector3(paint.Red, paint.Green, paint.Blue) / 255 * (0.82f + 0.18f * lit), paint.Alpha / 255f);
    }

    SKBitmap Finish()
    {
        var picture = new Picture(m_size, m_size);
        for (int i = 0; i < m_pixels.Length; i++)
        {
            var color = Vector4.Clamp(m_pixels[i], Vector4.Zero, Vector4.One);
            (picture.Values[i * 4], picture.Values[i * 4 + 1], picture.Values[i * 4 + 2], picture.Values[i * 4 + 3]) = (color.X, color.Y, color.Z, color.W);
        }
        return picture.Reduce(Fine).ToBitmap();
    }
}
