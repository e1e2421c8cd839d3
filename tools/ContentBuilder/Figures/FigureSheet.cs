using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Figures;

/// <summary>Posed figures side by side, for the eyes of whoever made them.</summary>
static class FigureSheet
{
    const float LookDown = 22 * MathF.PI / 180;
    const float Outline = 3; // as icons have it in the same cell

    /// <summary>
    /// All figures whose name begins with one of the words, each from
    /// the front, from behind and in the middle of the named clip.
    /// </summary>
    public static void Write(Sources sources, string file, string clip, string[] names)
    {
        var motions = FigureRoom.ReadMotions(sources);
        var figures = sources
            .Find(FigureRoom.Folder, "*.txt")
            .SelectMany(f => FigureRoom.Read(sources, f))
            .Where(f => names.Length == 0 || names.Any(f.Name.StartsWith))
            .ToList();
        const int cell = 230;
        int columns = Math.Min(6, figures.Count * 3);
        using var sheet = new SKBitmap(columns * cell, (figures.Count * 3 + columns - 1) / columns * cell);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(new(0xa8, 0xb6, 0xb2));
        var cells = figures
            .SelectMany(
                f => ((float Turn, string Clip, float Time)[])[(200, "idle", 0), (20, "idle", 0.3f), (215, clip, 0.42f)],
                (f, view) => (f, view)
            )
            .ToList();
        var painted = cells
            .AsParallel()
            .AsOrdered()
            .Select(c =>
                Paint(c.f, motions.GetValueOrDefault(c.f.Motion)?.Find(m => m.Name == c.view.Clip), c.view.Time, c.view.Turn, cell)
            )
            .ToList();
        for (int i = 0; i < painted.Count; i++)
            canvas.DrawBitmap(painted[i], i % columns * cell, i / columns * cell, SKSamplingOptions.Default);
        File.WriteAllBytes(file, Encode.Png(sheet));
    }

    static SKBitmap Paint(Figure figure, MotionClip? clip, float time, float turn, int size)
    {
        using var scratch = Scratch.Open();
        var world = Pose(figure, clip, time, turn);
        float height = figure.Shape.Corners.Select(c => Vector3.Transform(c.Position, world[c.Node]).Y).DefaultIfEmpty(1).Max();
        var (sin, cos) = MathF.SinCos(LookDown);
        var toon = new Toon(size, size, size / MathF.Max(0.6f, height * 1.28f), new(size / 2f, size * 0.9f), sin, cos);
        var face = figure.Face == null ? null : new Face(FacePainter.Paint(figure.Face));
        toon.Draw(figure.Shape, world, face);
        return toon.Finish().ToBitmap();
    }

    /// <summary>Head and shoulders on nothing, for cells and strips.</summary>
    public static byte[] Portrait(Figure figure, Dictionary<string, List<MotionClip>> motions)
    {
        const int size = 192;
        using var scratch = Scratch.Open();
        if (figure.Motion == "")
            return WholePortrait(figure, size);
        var world = Pose(figure, motions.GetValueOrDefault(figure.Motion)?.Find(m => m.Name == "idle"), 0, 208);
        var head = Vector3.Transform(
            figure.HeadCenter,
            world[
                figure.Find(
                    figure.Has("head") ? "head"
                    : figure.Has("hip") ? "hip"
                    : "bob"
                )
            ]
        );
        var (sin, cos) = MathF.SinCos(8 * MathF.PI / 180);
        float unit = size / (figure.HeadRadius * figure.Size * figure.Portrait);
        var toon = new Toon(
            size,
            size,
            unit,
            new(
                size * 0.47f - head.X * unit,
                size * (figure.Portrait is > 5 or < 3 ? 0.46f : 0.56f) + (head.Y * cos + head.Z * sin) * unit
            ),
            sin,
            cos
        );
        var face = figure.Face == null ? null : new Face(FacePainter.Paint(figure.Face));
        toon.Draw(figure.Shape, world, face);
        using var bitmap = Relief.Finish(toon.Finish(), Outline, 0).ToBitmap();
        return Encode.Png(bitmap);
    }

    /// <summary>Clothes as they hang, weapons across the picture.</summary>
    static byte[] WholePortrait(Figure figure, int size)
    {
        MotionCurve Fixed(string degrees)
        {
            var curve = new MotionCurve();
            curve.Add(degrees);
            return curve;
        }
        var spread = new MotionClip("", 1, false, new() { ["armR.z"] = Fixed("58"), ["armL.z"] = Fixed("-58") }, []);
        var world = Pose(figure, spread, 0, figure.Has("chest") ? 196 : 0);
        if (figure.Has("head"))
            world[figure.Find("head")] = Matrix4x4.CreateScale(0) * world[figure.Find("chest")]; // a band without a head would float
        else
            for (int i = 0; i < world.Length; i++)
                world[i] *= Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(2.7f) * Matrix4x4.CreateRotationZ(-0.72f);
        var (sin, cos) = MathF.SinCos(8 * MathF.PI / 180);
        Vector2 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var corner in figure.Shape.Corners)
        {
            var at = Vector3.Transform(corner.Position, world[corner.Node]);
            var seen = new Vector2(at.X, at.Y * cos + at.Z * sin);
            (low, high) = (Vector2.Min(low, seen), Vector2.Max(high, seen));
        }
        float unit = size * 0.93f / MathF.Max(high.X - low.X, high.Y - low.Y);
        var middle = (low + high) / 2 * unit;
        var toon = new Toon(size, size, unit, new(size / 2f - middle.X, size / 2f + middle.Y), sin, cos);
        toon.Draw(figure.Shape, world);
        using var bitmap = toon.Finish().ToBitmap();
        return Encode.Png(bitmap);
    }

    static Matrix4x4[] Pose(Figure figure, MotionClip? clip, float time, float turn)
    {
        float Value(string name, float otherwise) =>
            clip != null && clip.Curves.TryGetValue(name, out var curve) ? curve.At(time) : otherwise;
        var world = new Matrix4x4[figure.Nodes.Count];
        const float degree = MathF.PI / 180;
        for (int i = 0; i < world.Length; i++)
        {
            var (name, parent, p) = figure.Nodes[i];
            var local =
                Matrix4x4.CreateScale(Value(name + ".scale.x", 1), Value(name + ".scale.y", 1), Value(name + ".scale.z", 1))
                * Matrix4x4.CreateFromYawPitchRoll(
                    Value(name + ".y", 0) * degree,
                    Value(name + ".x", 0) * degree,
                    Value(name + ".z", 0) * degree
                )
                * Matrix4x4.CreateTranslation(Value(name + ".pos.x", p.X), Value(name + ".pos.y", p.Y), Value(name + ".pos.z", p.Z));
            world[i] = local * (parent < 0 ? Matrix4x4.CreateScale(figure.Size) * Matrix4x4.CreateRotationY(turn * degree) : world[parent]);
        }
        return world;
    }
}
