using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Landscapes.Noise;

namespace ContentBuilder.Effects;

/// <summary>
/// The few pictures of which all effects are made. A pixel holds three amounts, not a colour: red = tinted light,
/// green = white core, blue = how much of the ground it covers. So glows, smoke and petals mix in any order.
/// </summary>
static class EffectPictures
{
    const string Path = "Effect/Parts";

    delegate Vector3 Light(float x, float y);

    /// <summary>x and y run from -1 to 1, y upwards; what flies looks to the right.</summary>
    static readonly Dictionary<string, (int Width, int Height, Light Light)> s_pictures = new()
    {
        ["glow"] = (128, 128, Glow),
        ["orb"] = (128, 128, Orb),
        ["star"] = (128, 128, Star),
        ["streak"] = (256, 64, Streak),
        ["ring"] = (256, 256, Ring),
        ["burst"] = (256, 256, Burst),
        ["rays"] = (256, 256, Rays),
        ["slash"] = (256, 256, Slash),
        ["wave"] = (256, 256, Wave),
        ["smoke"] = (128, 128, Smoke),
        ["petal"] = (64, 64, Petal),
        ["blade"] = (256, 64, Blade),
        ["beam"] = (256, 128, Beam),
        ["shade"] = (128, 128, (x, y) => new(0, 0, 0.55f * Step(1, 0.15f, Length(x, y)))),
        ["lane"] = (256, 64, Lane),
        ["line"] = (512, 32, Lane),
        ["slab"] = (256, 128, Lane),
        ["flame"] = (128, 128, Flame),
        ["bolt"] = (64, 64, Bolt),
        ["shard"] = (128, 64, Shard),
        ["arrow"] = (128, 128, Arrow),
        ["rune"] = (512, 512, Lines(512, DrawRune, d => d < 0.95f ? 0.16f * Step(0.95f, 0.3f, d) + 0.10f * Step(0.7f, 0.93f, d) : 0)),
        ["danger"] = (512, 512, Lines(512, DrawDanger, d => d > 0.94f ? 0 : 0.30f + 0.45f * Step(0.35f, 0.94f, d))),
    };

    public static bool Has(string name) => s_pictures.ContainsKey(name);

    public static string PathOf(string name) => $"{Path}/{name}";

    public static void Write(Output output) =>
        new Atlas([.. s_pictures.Select(p => new Part(p.Key, p.Value.Width, p.Value.Height, 0, [0, 0, 0, 0]))]).Write(
            output,
            Path,
            (name, _) => Paint(s_pictures[name]),
            false,
            s_pictures.Keys.Select(n => (n, n))
        );

    static SKBitmap Paint((int Width, int Height, Light Light) picture)
    {
        var (width, height, light) = picture;
        using var scratch = Scratch.Open();
        var pixels = new Picture(width, height);
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            // the outermost pixels stay empty: neighbours in the atlas must not shine in
            bool edge = x == 0 || y == 0 || x == width - 1 || y == height - 1;
            pixels.Set(y * width + x, new(edge ? Vector3.Zero : light((x + 0.5f) / width * 2 - 1, 1 - (y + 0.5f) / height * 2), 1));
        }
        return pixels.ToBitmap();
    }

    static float Length(float x, float y) => MathF.Sqrt(x * x + y * y);

    static float Cloudy(float x, float y, int seed) => 0.5f + Hills(x, y, 3, seed) / 1.75f;

    static Vector3 Glow(float x, float y)
    {
        float g = MathF.Pow(MathF.Max(0, 1 - Length(x, y)), 2.2f);
        return new(g, g * g * 0.25f, g * 0.25f);
    }

    static Vector3 Orb(float x, float y)
    {
        float d = Length(x, y),
            glow = MathF.Pow(MathF.Max(0, 1 - d), 2) * 0.75f;
        float body = Step(0.56f, 0.46f, d),
            rim = Step(0.60f, 0.54f, d),
            core = Step(0.38f, 0.20f, Length(x + 0.05f, y - 0.05f));
        return new(
            glow * 0.9f + body * 0.62f + (rim - body) * 0.12f * (1 - core * 0.6f),
            core * 0.92f,
            MathF.Max(glow * 0.45f, rim * 0.95f)
        );
    }

    static Vector3 Star(float x, float y)
    {
        float a = MathF.Abs(x),
            b = MathF.Abs(y),
            glow = MathF.Pow(MathF.Max(0, 1 - Length(x, y)), 3);
        float Ray(float along, float beside) => Step(1, 0, along) * Step(0.10f * (1 - along) + 0.005f, 0, beside);
        float rays = MathF.Max(Ray(a, b), Ray(b, a));
        return new(rays + glow * 0.8f, rays * 0.9f + glow * glow * 0.7f, rays * 0.6f + glow * 0.3f);
    }

    static Vector3 Streak(float x, float y)
    {
        float wide = MathF.Max(0.02f, 0.95f * (x + 1) / 2),
            tail = Step(1, 0.9f, x) * Step(-1, 0.6f, x),
            k = tail * Step(wide, 0, MathF.Abs(y));
        return new(k, tail * Step(wide * 0.35f, 0, MathF.Abs(y)) * 0.9f, k * 0.45f);
    }

    static Vector3 Ring(float x, float y)
    {
        float d = Length(x, y),
            k = Step(0.62f, 0.86f, d) * Step(0.95f, 0.88f, d),
            edge = Step(0.80f, 0.87f, d) * Step(0.94f, 0.88f, d);
        return new(k, edge * 0.7f, k * 0.35f);
    }

    static Vector3 Burst(float x, float y)
    {
        const int rays = 14;
        float d = Length(x, y),
            angle = MathF.Atan2(y, x),
            light = 0,
            white = 0;
        for (int i = 0; i < rays; i++)
        {
            float way = i * MathF.Tau / rays + 0.17f * MathF.Sin(i * 7.3f),
                reach = 0.6f + 0.38f * MathF.Abs(MathF.Sin(i * 3.7f));
            float beside = MathF.Abs(MathF.IEEERemainder(angle - way, MathF.Tau)) * d,
                wide = 0.055f * Step(reach, 0.2f, d) * Step(0.12f, 0.35f, d);
            if (wide <= 0.001f)
                continue;
            light = MathF.Max(light, Step(wide, wide * 0.3f, beside));
            white = MathF.Max(white, Step(wide * 0.6f, 0, beside));
        }
        float glow = MathF.Pow(MathF.Max(0, 1 - d * 1.5f), 2);
        return new(light + glow * 0.8f, white * 0.55f + glow * glow * 0.6f, light * 0.75f + glow * 0.4f);
    }

    /// <summary>Broad, soft beams behind something glorious.</summary>
    static Vector3 Rays(float x, float y)
    {
        float d = Length(x, y),
            angle = MathF.Atan2(y, x),
            beams = Step(0.2f, 0.95f, 0.5f + 0.5f * MathF.Cos(12 * angle + 0.6f * MathF.Sin(3 * angle)));
        float light = MathF.Pow(MathF.Max(0, 1 - d), 1.1f) * (0.25f + 0.75f * beams),
            heart = MathF.Pow(MathF.Max(0, 1 - d * 2.2f), 2);
        return new(light * 0.85f + heart * 0.4f, heart * 0.4f, light * 0.18f + heart * 0.2f);
    }

    /// <summary>The sweep of a blade: a sharp outer edge, streaks within, a fading tail.</summary>
    static Vector3 Slash(float x, float y)
    {
        float d = Length(x, y),
            angle = MathF.Atan2(x, y) / 1.9f;
        if (MathF.Abs(angle) > 1)
            return default;
        float s = (angle + 1) / 2,
            wide = 0.60f * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(s, 1.25f)), 0.8f) + 0.002f,
            q = (0.94f - d) / wide;
        if (q > 1)
            return default;
        if (q < 0)
            return new(Step(0.03f, 0, d - 0.94f) * Step(0, 0.4f, s) * Step(1, 0.9f, s) * 0.5f, 0, 0);
        float body = MathF.Pow(1 - q, 0.55f) * Step(0, 0.3f, s) * Step(0.18f, 0.62f, Cloudy(d * 22, s * 2, 5) + 0.45f * (1 - q)),
            edge = Step(0.30f, 0.10f, q) * Step(0.05f, 0.4f, s);
        return new(body, edge * 0.9f + body * 0.06f, MathF.Max(edge, body));
    }

    /// <summary>A flying crescent.</summary>
    static Vector3 Wave(float x, float y)
    {
        (x, y) = (y, x);
        float d = Length(x, y + 0.75f) - 1.45f,
            side = MathF.Abs(x);
        if (side > 0.98f)
            return default;
        if (d > 0)
            return new Vector3(0.55f, 0, 0.1f) * (Step(0.09f, 0, d) * Step(1, 0.6f, side));
        float q = -d / (0.62f * MathF.Pow(MathF.Max(0, 1 - side * side), 0.9f) + 0.001f),
            trails = 0.26f * Step(0.35f, 0.7f, Cloudy(x * 16, y * 1.2f, 8)) * Step(0.9f, 0.3f, side) * Step(-0.9f, 0.4f, y);
        if (q > 1)
            return new(trails * (1 - Step(1, 3.2f, q)), 0, 0);
        float edge = Step(0.34f, 0.14f, q),
            body = MathF.Pow(1 - q, 0.7f) * (0.7f + 0.5f * Cloudy(x * 9, y * 3, 6));
        return new(body + 0.3f * edge + trails * q, edge * 0.95f + MathF.Pow(1 - q, 5) * 0.2f, MathF.Max(edge, body));
    }

    static Vector3 Smoke(float x, float y)
    {
        float d = Length(x, y) + 0.30f * (Cloudy(x * 2.2f + 4, y * 2.2f, 12) - 0.5f),
            cover = Step(0.72f, 0.60f, d);
        float light = 0.72f + 0.28f * Step(0.15f, 0.3f, y * 0.7f - x * 0.5f + 0.5f * (Cloudy(x * 3, y * 3, 15) - 0.4f));
        return new(light * cover, 0, cover);
    }

    static Vector3 Petal(float x, float y)
    {
        float cover = Step(1.02f, 0.88f, MathF.Sqrt(x * x * 1.1f + y * y * 3.2f * (1 + 0.5f * x)));
        return new((0.82f + 0.25f * Step(-0.3f, 0.5f, y) + 0.1f * x) * cover, 0, cover);
    }

    /// <summary>A sword of light.</summary>
    static Vector3 Blade(float x, float y)
    {
        float t = (x + 1) / 2,
            side = MathF.Abs(y),
            wide = t switch
            {
                < 0.12f => 0.2f,
                < 0.2f => 0.7f - 4 * MathF.Abs(t - 0.16f),
                _ => 0.40f * Step(1, 0.66f, t),
            };
        float body = wide > 0.01f ? Step(wide, wide * 0.7f, side) : 0,
            glow = Step(0.95f, 0, side) * Step(-1, -0.3f, x) * Step(1, 0.75f, x);
        return new(body * 0.7f + glow * 0.65f, Step(wide * 0.62f, 0, side) * body, MathF.Max(body * 0.95f, glow * 0.25f));
    }

    static Vector3 Beam(float x, float y) =>
        new(Step(1, 0.2f, MathF.Abs(y)) * (0.55f + 0.45f * Cloudy(y * 3.5f, 1, 4)) * Step(1, -0.6f, x) * Step(-1, -0.65f, x), 0, 0);

    /// <summary>The same everywhere along it: it is stretched over a line.</summary>
    static Vector3 Bolt(float x, float y)
    {
        float side = MathF.Abs(y),
            glow = MathF.Pow(MathF.Max(0, 1 - side), 2.4f),
            core = Step(0.24f, 0.1f, side);
        return new(glow * 0.8f + core * 0.4f, core, MathF.Max(core * 0.8f, glow * 0.3f));
    }

    /// <summary>A way along the ground, with arrows in it.</summary>
    static Vector3 Lane(float x, float y)
    {
        float side = MathF.Abs(y),
            end = Step(1, 0.97f, MathF.Abs(x)),
            inside = Step(0.94f, 0.88f, side) * end;
        float edge = inside * Step(0.74f, 0.86f, side),
            arrow = Step(0.30f, 0.22f, MathF.Abs(MathF.IEEERemainder(x * 4 + side * 1.1f, 2)) - 0.1f) * Step(0.7f, 0.6f, side) * end;
        return new(inside * 0.42f + edge * 0.6f + arrow * 0.45f, edge * 0.25f + arrow * 0.15f, inside * 0.30f + edge * 0.5f + arrow * 0.2f);
    }

    static Vector3 Flame(float x, float y)
    {
        float t = (y + 1) / 2,
            wide = 0.62f * MathF.Pow(MathF.Max(0, 1 - t), 0.75f) * Step(-0.05f, 0.22f, t),
            side = MathF.Abs(x + 0.22f * MathF.Sin(t * 5) * t) / (wide + 0.001f);
        float body = Step(1, 0.7f, side) * Step(0, 0.05f, t),
            core = Step(0.62f, 0.2f, side) * Step(0.7f, 0.25f, t);
        return new(
            body * 0.85f + 0.3f * Step(1.7f, 0.6f, side) * Step(1, 0.4f, t) * Step(0, 0.2f, t),
            core * 0.8f,
            MathF.Max(body * 0.85f, core)
        );
    }

    static Vector3 Shard(float x, float y)
    {
        float wide = x > 0.25f ? (1 - x) / 0.75f * 0.62f : (x + 1) / 1.25f * 0.62f,
            side = MathF.Abs(y),
            body = Step(wide + 0.02f, wide - 0.06f, side);
        float facet = y > 0 ? 1 : 0.62f;
        return new(body * facet, body * Step(0.14f, 0.02f, MathF.Abs(y - 0.12f)) * 0.6f, body);
    }

    static Vector3 Arrow(float x, float y)
    {
        float d = MathF.Abs(MathF.Abs(x) * 0.75f + y * 0.9f - 0.1f),
            inside = Step(0.95f, 0.8f, MathF.Abs(x)),
            k = Step(0.26f, 0.16f, d) * inside;
        return new(k + 0.4f * Step(0.6f, 0.1f, d) * inside, Step(0.14f, 0.04f, d) * inside * 0.7f, k * 0.9f);
    }

    /// <summary>Line drawings: a thin core and a soft glow from the same strokes.</summary>
    static Light Lines(int size, Action<SKCanvas, SKPaint> draw, Func<float, float> fill)
    {
        Lazy<Field> core = new(() => Stroke(0.012f)),
            glow = new(() => Stroke(0.03f).Blur(size * 0.011f));
        return (x, y) =>
        {
            int px = (int)((x + 1) / 2 * size),
                py = (int)((1 - y) / 2 * size);
            float thin = core.Value.At(px, py),
                soft = glow.Value.At(px, py),
                inside = fill(Length(x, y));
            return new(thin * 0.6f + soft * 0.85f + inside, thin * 0.65f, thin * 0.7f + soft * 0.45f + inside * 0.7f);
        };

        Field Stroke(float width) =>
            Picture
                .Draw(size, size, canvas =>
                {
                    canvas.Translate(size / 2f, size / 2f);
                    canvas.Scale(size / 2f);
                    using var paint = new SKPaint
                    {
                        IsAntialias = true,
                        Color = SKColors.White,
                        IsStroke = true,
                        StrokeWidth = width,
                    };
                    draw(canvas, paint);
                })
                .Alpha();
    }

    /// <summary>Two squares in four circles, with the eight trigrams between them.</summary>
    static void DrawRune(SKCanvas canvas, SKPaint paint)
    {
        foreach (float radius in (float[])[0.95f, 0.90f, 0.66f, 0.42f])
            canvas.DrawCircle(0, 0, radius, paint);
        for (int i = 0; i < 8; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 45);
            if (i < 2)
                canvas.DrawRect(-0.467f, -0.467f, 0.934f, 0.934f, paint);
            canvas.DrawCircle(0.16f, -0.39f, 0.02f, paint);
            for (int bar = 0; bar < 3; bar++)
            {
                float y = -0.84f + bar * 0.055f;
                if ((i >> bar & 1) == 1)
                    canvas.DrawLine(-0.11f, y, 0.11f, y, paint);
                else
                {
                    canvas.DrawLine(-0.11f, y, -0.025f, y, paint);
                    canvas.DrawLine(0.025f, y, 0.11f, y, paint);
                }
            }
            canvas.Restore();
        }
    }

    static void DrawDanger(SKCanvas canvas, SKPaint paint)
    {
        canvas.DrawCircle(0, 0, 0.94f, paint);
        canvas.DrawCircle(0, 0, 0.86f, paint);
        using var tooth = SKPath.ParseSvgPathData("M-.05 -.86L0 -.76L.05 -.86");
        for (int i = 0; i < 24; i++, canvas.RotateDegrees(15))
            canvas.DrawPath(tooth, paint);
    }
}
