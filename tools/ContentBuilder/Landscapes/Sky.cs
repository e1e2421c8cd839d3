using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

static class Sky
{
    const float StarCell = 26;

    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var flat = scene.Flat(layer);
        float stars = layer.Look["stars", 0],
            wisps = layer.Look["wisp", 0.25f];
        var cloud = Vector3.Lerp(scene.Haze, scene.Sun, 0.35f);
        // wisps are soft: every second pixel is enough
        var noise = Field.Of(scene.Width / 2 + 2, scene.Height / 2 + 2, (x, y) =>
        {
            (x, y) = (2 * x / scene.Scale, 2 * y / scene.Scale);
            return Noise.Hills(
                x / 210 + 0.5f * Noise.Hills(x / 140, y / 60, 3, seed + 9),
                y / 62 + 0.9f * Noise.Hills(x / 190, y / 90, 3, seed + 5),
                6,
                seed
            );
        });
        var bright = stars > 0 ? Stars(scene) : null;
        scene.Each(
            (x, y, i) =>
            {
                float wisp = Ease.Step(-0.05f, 0.55f, noise.At(x / 2f, y / 2f)) * wisps;
                var color = Vector3.Lerp(Scene.ColorAt(flat, i), cloud, wisp);
                if (bright?[i] > 0)
                    color +=
                        MathF.Max(0, bright[i] * stars * (1 - wisp * 2) * Ease.Step(scene.Box.Height * 0.5f, 0, y / scene.Scale))
                        * new Vector3(0.95f, 1, 1);
                scene.Pixels[i] = color;
            }
        );
    }

    /// <summary>Two cells of five have a star. It shines no further than some units, and only in the upper half.</summary>
    static Field Stars(Scene scene)
    {
        const float shine = 4.5f;
        var sky = new Field(scene.Width, scene.Height);
        for (int row = -1; row <= scene.Box.Height * 0.5f / StarCell + 1; row++)
        for (int column = -1; column <= scene.Box.Width / StarCell + 1; column++)
        {
            if (Noise.Hash(column, row, 5) > 0.42f)
                continue;
            float x = (column + Noise.Hash(column, row, 1)) * StarCell,
                y = (row + Noise.Hash(column, row, 2)) * StarCell,
                size = MathF.Pow(Noise.Hash(column, row, 3), 5);
            var (left, top) = scene.At(x - shine, y - shine);
            var (right, bottom) = scene.At(x + shine, y + shine);
            for (int py = Math.Max(0, top); py <= Math.Min(sky.Height - 1, bottom); py++)
            for (int px = Math.Max(0, left); px <= Math.Min(sky.Width - 1, right); px++)
            {
                float dx = x - px / scene.Scale,
                    dy = y - py / scene.Scale;
                sky[py * sky.Width + px] += (0.35f + 0.65f * size) * MathF.Exp(-(dx * dx + dy * dy) / (0.25f + 0.9f * size));
            }
        }
        return sky;
    }
}
