using System.Numerics;
using System.Runtime.Intrinsics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>A cliff from a coarse outline: noise roughens its edge and cuts its columns, trees stand on ledges and crests.</summary>
static class Rock
{
    static readonly Vector3 s_darkLeaf = new(0.05f, 0.17f, 0.17f),
        s_leaf = new(0.46f, 0.62f, 0.30f);

    /// <summary>How far its rough edge, trees and shadows get.</summary>
    public static float Reach(Look look) => look["n", 1] * (26 * look["r", 1] + 3 * look["tc", 5.2f] + 20);

    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var look = layer.Look;
        float s = scene.Scale,
            size = look["n", 1],
            away = look["z", 0.3f],
            foot = look["foot", 0.75f],
            frequency = 1 / (46 * size);
        int width = scene.Width,
            height = scene.Height;
        var flat = scene.Flat(layer);
        var mask = Roughen(scene, flat.Alpha(), size, look["r", 1], frequency, seed);
        var inside = mask.Inside(70 * size * s);
        var heights = Heights(scene, mask, inside, size, look["k", 1], frequency, seed);
        var paint = Fill(flat);

        float treeSize = look["tc", 5.2f] * size;
        bool trees = look["t", 1] > 0;
        var ledges = new Ledges(scene, mask, inside, heights.Blur(3.2f * size * s), s, size, look["v", 0.7f], frequency, seed);
        int margin = (int)(treeSize * 2 * s);
        var wood = new Field(width, height);
        if (trees)
            scene.Each(
                (x, y, i) =>
                {
                    if (
                        mask[i] > 0
                        || mask.At(x, y + margin) > 0
                        || mask.At(x + margin, y + margin / 2) > 0
                        || mask.At(x - margin, y + margin / 2) > 0
                    )
                        wood[i] = 1;
                }
            );
        float grain = 1 / (5 * size),
            stray = 2.2f * size;
        Field aside = scene.Numbers((x, y) => Noise.Hills(x * grain, y * grain, 3, seed + 61), wood),
            below = scene.Numbers((x, y) => Noise.Hills(x * grain + Vector256.Create(5f), y * grain, 3, seed + 62), wood);
        var crowns = new Balls(
            scene.X(0) - stray,
            scene.Y(0) - stray,
            scene.X(width) + stray,
            scene.Y(height) + stray,
            treeSize,
            0.9f,
            seed + 71,
            ledges.At
        );
        Field stone = scene.Numbers((x, y) => Noise.Hills(x * frequency * 9, y * frequency * 6, 3, seed + 41), mask),
            air = scene.Numbers((x, y) => Noise.Hills(x / 90, y / 40, 4, seed + 51), trees ? wood : mask);
        Vector3 leaf = s_leaf * scene.Sun,
            darkLeaf = s_darkLeaf;
        if (look.Has("burnt"))
            (leaf, darkLeaf) = (new Vector3(0.62f, 0.34f, 0.24f) * scene.Sun, new(0.17f, 0.07f, 0.09f));

        float top = (layer.Bounds.Top - scene.Box.Top) * s,
            low = (look["y", scene.Bottom] - scene.Box.Top) * s;
        scene.Each(
            (x, y, i) =>
            {
                float cover = mask[i],
                    crown = 0,
                    leanX = 0,
                    leanY = 0,
                    ux = scene.X(x),
                    uy = scene.Y(y);
                if (wood[i] > 0)
                    crown = Ease.Step(0.12f, 0.5f, crowns.At(ux + stray * aside[i], uy + stray * below[i], out leanX, out leanY));
                if (cover <= 0 && crown <= 0)
                    return;
                var normal = heights.Normal(x, y);
                if (mask.At(x, y - 2) <= 0.01f || mask.At(x - 2, y) <= 0.01f || mask.At(x + 2, y) <= 0.01f)
                    (normal.X, normal.Y) = (normal.X * 0.25f, -0.8f);
                normal = Vector3.Normalize(normal);
                float lit = Ease.Step(0.12f, 0.92f, Vector3.Dot(normal, new(-0.62f, -0.46f, 0.46f))),
                    open = 0.5f - 0.5f * normal.Y;
                var color = paint[i] * (1 + 0.20f * stone[i]) * (scene.Shade * (0.42f + 0.42f * open) + scene.Sun * 1.25f * lit);
                if (crown > 0)
                {
                    float bright =
                        Ease.Step(-0.5f, 0.9f, leanX * -0.6f + leanY * -0.7f) * (0.75f + 0.5f * Noise.Value(ux / 2.2f, uy / 2.2f, seed));
                    color = Vector3.Lerp(
                        cover > 0 ? color : darkLeaf,
                        Vector3.Lerp(darkLeaf, leaf, bright * (0.35f + 0.65f * MathF.Max(lit, 0.35f))),
                        crown
                    );
                }
                float haze = Ease.Mix(away, 1, foot * Ease.Step(top + (low - top) * 0.15f, low, y + 26 * s * size * air[i]));
                color = Vector3.Clamp(Vector3.Lerp(color, scene.Haze, haze), Vector3.Zero, Vector3.One);
                scene.Pixels[i] = Vector3.Lerp(scene.Pixels[i], color, MathF.Max(cover, crown));
            }
        );
    }

    static Field Roughen(Scene scene, Field outline, float size, float rough, float f, int seed)
    {
        var mask = new Field(scene.Width, scene.Height);
        float s = scene.Scale;
        Field dx = scene.Numbers((x, y) => 16 * size * rough * Noise.Hills(x * f * 1.1f, y * f * 0.8f, 5, seed + 3)),
            dy = scene.Numbers((x, y) => 13 * size * rough * Noise.Hills(x * f * 1.7f, y * f * 0.5f, 5, seed + 4));
        scene.Each((x, y, i) => mask[i] = outline.At(x + dx[i] * s, y + dy[i] * s));
        return mask;
    }

    static Field Heights(Scene scene, Field mask, Field inside, float size, float deep, float f, int seed)
    {
        float s = scene.Scale,
            round = 70 * size * s;
        var body = new Field(scene.Width, scene.Height);
        for (int i = 0; i < body.Values.Length; i++)
        {
            float t = 1 - MathF.Min(1, inside[i] / round);
            body[i] = round * MathF.Sqrt(1 - t * t) * 0.75f;
        }
        var heights = body.Blur(7 * size * s);
        var carved = scene.Numbers(
            (x, y) =>
            {
                var wx = x + 14 * size * Noise.Hills(x * f, y * f, 3, seed + 8);
                var columns =
                    0.62f * Noise.Ridges(wx * f * 1.2f, y * f * 0.45f, 6, seed + 11)
                    + 0.38f * Noise.Ridges(wx * f * 2.3f + y * f * 0.8f, y * f * 1.5f - wx * f * 0.5f, 5, seed + 15);
                return (30 * columns + 7 * Noise.Hills(x * f * 3, y * f * 3, 4, seed + 21)) * size * s * deep;
            },
            mask
        );
        for (int i = 0; i < heights.Values.Length; i++)
            heights[i] = mask[i] <= 0 ? 0 : heights[i] + carved[i];
        return heights;
    }

    /// <summary>The layer's colours, drawn upwards beyond its edge because the rough edge reaches further.</summary>
    static Vector3[] Fill(Picture flat)
    {
        var colors = new Vector3[flat.Width * flat.Height];
        for (int x = 0; x < flat.Width; x++)
        {
            var last = new Vector3(0.3f);
            for (int y = flat.Height - 1; y >= 0; y--)
            {
                int i = y * flat.Width + x;
                if (flat.Values[i * 4 + 3] > 0.3f)
                    last = Scene.ColorAt(flat, i);
                colors[i] = last;
            }
        }
        return colors;
    }

    readonly record struct Ledges(
        Scene Scene,
        Field Mask,
        Field Inside,
        Field Form,
        float Scale,
        float Size,
        float Green,
        float F,
        int Seed
    )
    {
        public float At(float ux, float uy)
        {
            var (x, y) = Scene.At(ux, uy);
            int step = (int)(2 * Scale);
            if (Mask.At(x, y) < 0.5f)
                return 0;
            float fall = (Form.At(x, y + step) - Form.At(x, y - step)) / (4 * Scale);
            float crest = Mask.At(x, y - (int)(16 * Size * Scale)) < 0.5f ? Ease.Step(16 * Size * Scale, 2 * Scale, Inside.At(x, y)) : 0;
            return Ease.Step(
                0.30f,
                0.75f,
                fall * 0.55f + crest * 0.75f + 0.55f * Noise.Hills(ux * F * 1.6f, uy * F * 1.6f, 3, Seed + 31) + Green - 0.6f
            );
        }
    }
}
