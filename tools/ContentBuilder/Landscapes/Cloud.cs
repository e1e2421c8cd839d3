using System.Numerics;
using System.Runtime.Intrinsics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>
/// A bank of three sizes of balls, the small ones only at its rim and all of them smoothed inside.
/// With "own" it takes the layer's colour and becomes the crown of a tree in blossom; "g" says how unlike its leaves are.
/// </summary>
static class Cloud
{
    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var look = layer.Look;
        float s = scene.Scale,
            size = look["n", 1],
            away = look["z", 0],
            dense = look["k", 1],
            fade = look["fade", 0.8f];
        bool own = look.Has("own");
        var flat = scene.Flat(layer);
        var distance = flat.Alpha().SignedDistance(111 * size * s);
        var heights = new Field(scene.Width, scene.Height);
        var cover = new Field(scene.Width, scene.Height);
        float[] cells = [58 * size, 27 * size, 12.5f * size];
        float f = 1 / (40 * size),
            stray = 9 * size;
        var near = new Field(scene.Width, scene.Height);
        for (int i = 0; i < near.Values.Length; i++)
            near[i] = distance[i] < -90 * size * s ? 0 : 1;
        Field aside = scene.Numbers((x, y) => Noise.Hills(x * f, y * f, 4, seed + 1), near),
            below = scene.Numbers((x, y) => Noise.Hills(x * f + Vector256.Create(9f), y * f, 4, seed + 2), near);
        for (int kind = 0; kind < 3; kind++)
        {
            int q = kind;
            var puffs = new Balls(
                scene.X(0) - stray,
                scene.Y(0) - stray,
                scene.X(scene.Width) + stray,
                scene.Y(scene.Height) + stray,
                cells[q],
                0.72f,
                seed + 10 * q,
                new Puffs(scene, distance, s, cells[q], cells[0], q).At
            );
            float high =
                cells[q]
                * q switch
                {
                    0 => 1,
                    1 => 0.75f,
                    _ => 0.55f,
                }
                * s;
            scene.Each(
                (x, y, i) =>
                {
                    if (near[i] <= 0)
                        return;
                    float ball = puffs.At(scene.X(x) + stray * aside[i], scene.Y(y) + stray * below[i], out _, out _);
                    if (ball <= 0)
                        return;
                    heights[i] += ball * high;
                    cover[i] = MathF.Max(cover[i], ball * (q == 0 ? 1.6f : 1.25f));
                }
            );
        }
        var soft = heights.Blur(6.5f * size * s);
        heights = heights.Blur(1.5f * size * s);
        for (int i = 0; i < heights.Values.Length; i++)
            heights[i] = Ease.Mix(heights[i], soft[i], own ? 0.1f : 0.35f + 0.65f * Ease.Step(16 * size, 70 * size, distance[i] / s));
        var wide = heights.Blur(18 * size * s);
        var shadow = Vector3.Lerp(scene.Shade, scene.Haze, 0.55f);
        var rim = scene.Numbers((x, y) => Noise.Hills(x / (16 * size), y / (13 * size), 4, seed + 77), cover);
        scene.Each(
            (x, y, i) =>
            {
                if (cover[i] <= 0)
                    return;
                float ux = scene.X(x),
                    uy = scene.Y(y);
                float alpha = Ease.Step(0.02f, 0.75f, cover[i] + 0.25f * rim[i]) * dense;
                if (alpha <= 0)
                    return;
                var normal = Vector3.Normalize(heights.Normal(x, y));
                float lit = Ease.Step(-0.35f, 0.95f, Vector3.Dot(normal, new(-0.50f, -0.72f, 0.38f)));
                float valley = Math.Clamp(0.72f + (heights[i] - wide[i]) / (34 * size * s), 0.4f, 1);
                float bright = Ease.Step(0.08f, 0.85f, lit * valley);
                Vector3 color;
                if (own)
                {
                    var paint = Scene.ColorAt(flat, i);
                    if (paint == Vector3.Zero)
                        paint = Scene.ColorAt(flat, Nearest(flat, x, y));
                    paint *= 1 + look["g", 0.3f] * Noise.Value(ux / (2.4f * size), uy / (2.4f * size), seed);
                    color = Vector3.Lerp(paint * scene.Shade * 0.9f, paint * (scene.Sun + new Vector3(0.1f)), bright);
                    color = Vector3.Lerp(color, scene.Haze, away);
                }
                else
                {
                    float deep = Ease.Step(14 * size, 74 * size, distance[i] / s);
                    color = Vector3.Lerp(Vector3.Lerp(shadow, scene.Sun, bright), scene.Haze, Math.Clamp(away + fade * deep, 0, 1));
                }
                scene.Pixels[i] = Vector3.Lerp(scene.Pixels[i], Vector3.Clamp(color, Vector3.Zero, Vector3.One), alpha);
            }
        );
    }

    static int Nearest(Picture flat, int x, int y)
    {
        for (int reach = 2; reach < 80; reach += 3)
        for (int side = 0; side < 4; side++)
        {
            int px = Math.Clamp(
                x
                    + (
                        side switch
                        {
                            0 => reach,
                            1 => -reach,
                            _ => 0,
                        }
                    ),
                0,
                flat.Width - 1
            );
            int py = Math.Clamp(
                y
                    + (
                        side switch
                        {
                            2 => reach,
                            3 => -reach,
                            _ => 0,
                        }
                    ),
                0,
                flat.Height - 1
            );
            if (flat.Values[(py * flat.Width + px) * 4 + 3] > 0.5f)
                return py * flat.Width + px;
        }
        return y * flat.Width + x;
    }

    readonly record struct Puffs(Scene Scene, Field Distance, float Scale, float Cell, float Largest, int Kind)
    {
        public float At(float ux, float uy)
        {
            var (x, y) = Scene.At(ux, uy);
            float depth = Distance.At(x, y) / Scale;
            float size = Ease.Step(0.15f * Cell, 0.75f * Cell, depth);
            return Kind == 0 ? size : size * (1 - Ease.Step(Largest * 0.5f, Largest * (Kind == 1 ? 1.9f : 1.1f), depth));
        }
    }
}
