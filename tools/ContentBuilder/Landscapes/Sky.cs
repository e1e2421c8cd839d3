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
        var noise = new Field(scene.Width / 2 + 2, scene.Height / 2 + 2);
        Rows.Each(noise.Height, noise.Width, y =>
        {
            for (int x = 0; x < noise.Width; x++)
            {
                float ux = 2 * x / scene.Scale,
                    uy = 2 * y / scene.Scale;
                noise[y * noise.Width + x] = Noise.Hills(
                    ux / 210 + 0.5f * Noise.Hills(ux / 140, uy / 60, 3, seed + 9),
                    uy / 62 + 0.9f * Noise.Hills(ux / 190, uy / 90, 3, seed + 5),
                    6,
                    seed
                );
            }
        });
        scene.Each(
            (x, y, i) =>
            {
                float ux = x / scene.Scale,
                    uy = y / scene.Scale;
                float wisp = Ease.Step(-0.05f, 0.55f, noise.At(x / 2f, y / 2f)) * wisps;
                var color = Vector3.Lerp(Scene.ColorAt(flat, i), cloud, wisp);
                float bright = stars <= 0 ? 0 : Stars(ux, uy) * stars * (1 - wisp * 2) * Ease.Step(scene.Box.Height * 0.5f, 0, uy);
                scene.Pixels[i] = color + MathF.Max(0, bright) * new Vector3(0.95f, 1, 1);
            }
        );
    }

    static float Stars(float x, float y)
    {
        float sum = 0;
        for (int j = -1; j <= 1; j++)
        for (int i = -1; i <= 1; i++)
        {
            int column = (int)MathF.Floor(x / StarCell) + i,
                row = (int)MathF.Floor(y / StarCell) + j;
            if (Noise.Hash(column, row, 5) > 0.42f)
                continue;
            float dx = (column + Noise.Hash(column, row, 1)) * StarCell - x,
                dy = (row + Noise.Hash(column, row, 2)) * StarCell - y;
            float size = MathF.Pow(Noise.Hash(column, row, 3), 5);
            sum += (0.35f + 0.65f * size) * MathF.Exp(-(dx * dx + dy * dy) / (0.25f + 0.9f * size));
        }
        return sum;
    }
}
