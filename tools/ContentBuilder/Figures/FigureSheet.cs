using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Posed figures side by side, for the eyes of whoever made them.</summary>
static class FigureSheet
{
    const float LookDown = 22 * MathF.PI / 180;

    /// <summary>All figures whose name begins with one of the words, each from the front, from behind and in the middle of the named clip.</summary>
    public static void Write(Sources sources, string file, string clip, string[] names)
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
        var (sin, cos) = MathF.SinCos(LookDown);
        var toon = new Toon(size, size, size / MathF.Max(0.6f, height * 1.28f), new(size / 2f, size * 0.9f), sin, cos);
        using var face = figure.Face == null ? null : SKBitmap.Decode(FacePainter.Paint(figure.Face));
        toon.Draw(figure.Shape, world, face);
        return toon.Finish().ToBitmap();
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
}
