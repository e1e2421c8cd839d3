using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Landscapes;

/// <summary>Foliage: leaves dabbed one by one on round clusters, the lit ones last.</summary>
static class Leaves
{
    readonly record struct Leaf(float X, float Y, float Turn, float Light, int Pixel);

    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var look = layer.Look;
        float s = scene.Scale,
            size = look["n", 1],
            cell = 2.3f * size,
            away = look["z", 0];
        var flat = scene.Flat(layer);
        var bounds = layer.Bounds;
        var leaves = new List<Leaf>();
        var clusters = new Balls(
            bounds.Left - 3 * cell,
            bounds.Top - 3 * cell,
            bounds.Right + 3 * cell,
            bounds.Bottom + 3 * cell,
            22 * size,
            0.8f,
            seed + 5
        );
        for (int row = (int)(bounds.Top / cell) - 2; row < bounds.Bottom / cell + 2; row++)
        for (int column = (int)(bounds.Left / cell) - 2; column < bounds.Right / cell + 2; column++)
        {
            float x = (column + Noise.Hash(column, row, seed)) * cell,
                y = (row + Noise.Hash(column, row, seed + 1)) * cell;
            float roughX = x + 7 * size * Noise.Hills(x / (9 * size), y / (9 * size), 3, seed + 2),
                roughY = y + 7 * size * Noise.Hills(x / (9 * size) + 5, y / (9 * size), 3, seed + 3);
            int px = (int)((roughX - scene.Box.Left) * s),
                py = (int)((roughY - scene.Box.Top) * s);
            if (px < 0 || py < 0 || px >= scene.Width || py >= scene.Height || flat.Values[(py * scene.Width + px) * 4 + 3] < 0.5f)
                continue;
            clusters.At(x, y, out float leanX, out float leanY);
            float light = 0.5f - 0.42f * leanX - 0.55f * leanY + 0.5f * (Noise.Hash(column, row, seed + 4) - 0.5f);
            leaves.Add(new(x, y, 360 * Noise.Hash(column, row, seed + 6), Math.Clamp(light, 0, 1), py * scene.Width + px));
        }
        var painted = Picture.Draw(scene.Width, scene.Height, canvas =>
        {
            canvas.Scale(s);
            canvas.Translate(-scene.Box.Left, -scene.Box.Top);
            using var paint = new SKPaint { IsAntialias = true };
            foreach (var leaf in leaves.OrderBy(l => l.Light))
            {
                var color = Scene.ColorAt(flat, leaf.Pixel);
                color = Vector3.Lerp(
                    color * scene.Shade * 0.62f,
                    color * (scene.Sun + new Vector3(0.16f)),
                    Ease.Step(0.12f, 0.95f, leaf.Light)
                );
                color = Vector3.Clamp(Vector3.Lerp(color, scene.Haze, away), Vector3.Zero, Vector3.One) * 255;
                paint.Color = new((byte)color.X, (byte)color.Y, (byte)color.Z);
                canvas.Save();
                canvas.Translate(leaf.X, leaf.Y);
                canvas.RotateDegrees(leaf.Turn);
                canvas.DrawOval(0, 0, cell * 1.25f, cell * 0.68f, paint);
                canvas.Restore();
            }
        });
        scene.Each((_, _, i) => scene.Pixels[i] = Vector3.Lerp(scene.Pixels[i], Scene.ColorAt(painted, i), painted.Values[i * 4 + 3]));
    }
}
