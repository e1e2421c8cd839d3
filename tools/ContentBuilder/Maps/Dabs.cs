using System.Numerics;
using SkiaSharp;

namespace ContentBuilder.Maps;

/// <summary>Single strokes on the painted ground: tufts at its border, pads on the water, flowers, fallen petals and leaves.</summary>
sealed class Dabs(SKCanvas canvas, Vector3[] sides, Vector3 litter, Vector3 litter2, string beside, Vector3 tuft, Vector3 pad)
{
    readonly bool m_water = beside == "water";
    readonly Random m_random = new(5);

    float Any() => (float)m_random.NextDouble();

    /// <param name="edge">How far inside the paved ground a point lies.</param>
    public void Draw(int litters, Func<float, float, float> edge, int rows)
    {
        int tufts = beside switch
        {
            "grass" or "water" => 9000,
            "snow" or "rubble" => 500,
            _ => 0,
        };
        for (int i = 0; i < tufts; i++)
        {
            float row = rows * (0.5f - i / (float)tufts),
                x = (Any() - 0.5f) * 13,
                inside = edge(x, row);
            if (inside > 0.12f || m_water && inside < -0.3f)
                continue;
            Tuft(x, -row, 0.13f + 0.1f * Any(), 0.8f + 0.35f * Any());
        }
        for (int i = 0; m_water && i < 150; i++)
        {
            float x = (Any() - 0.5f) * 13,
                row = (Any() - 0.5f) * rows;
            if (edge(x, row) < -0.35f)
                Pad(x, -row, 0.12f + 0.16f * Any());
        }
        for (int i = 0; beside == "grass" && i < 260; i++)
        {
            float x = (Any() - 0.5f) * 13,
                row = (Any() - 0.5f) * rows;
            if (edge(x, row) < -0.1f)
                Flower(x, -row);
        }
        for (int i = 0; i < litters; i++)
        {
            float x = Any() < 0.4f
                    ? (Any() - 0.5f) * 13
                    : (Any() < 0.5f ? -1 : 1) * (5.4f - MathF.Abs(Any() + Any() + Any() - 1.5f) * 2.4f),
                row = (Any() - 0.5f) * rows;
            Leaf(x, -row, 0.07f + 0.04f * Any());
        }
    }

    void Tuft(float x, float y, float size, float light)
    {
        int blades = 4 + m_random.Next(4);
        for (int i = 0; i < blades; i++)
        {
            float angle = (i / (blades - 1f) - 0.5f) * 1.7f + (Any() - 0.5f) * 0.3f,
                length = size * (0.7f + 0.5f * Any());
            var (sin, cos) = MathF.SinCos(angle);
            using var blade = new SKPathBuilder();
            blade.MoveTo(x - size * 0.1f, y);
            blade.QuadTo(x + sin * length * 0.3f - size * 0.08f, y - length * 0.6f, x + sin * length, y - cos * length);
            blade.QuadTo(x + sin * length * 0.4f + size * 0.1f, y - length * 0.5f, x + size * 0.1f, y);
            using var shape = blade.Detach();
            using var paint = Paint(
                (
                    Any() < 0.5f && !m_water ? sides[1]
                    : m_water ? tuft
                    : sides[2]
                ) * (light * (0.85f + 0.4f * Any()))
            );
            canvas.DrawPath(shape, paint);
        }
    }

    /// <summary>A round leaf with a notch, now and then with a blossom.</summary>
    void Pad(float x, float y, float size)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(1, 0.72f);
        canvas.RotateDegrees(Any() * 360);
        using (var dark = Paint(sides[0] * 0.6f))
            canvas.DrawCircle(0.015f, 0.03f, size, dark);
        using (var leaf = Paint(pad * (0.75f + 0.4f * Any())))
            canvas.DrawArc(new(-size, -size, size, size), 16, 328, true, leaf);
        canvas.Restore();
        if (Any() > 0.25f)
            return;
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            using var petal = Paint(Vector3.Lerp(litter, Vector3.One, 0.25f * (i % 2)));
            canvas.DrawCircle(x + cos * size * 0.3f, y - 0.03f + sin * size * 0.2f, size * 0.24f, petal);
        }
        using var heart = Paint(new(1, 0.85f, 0.4f));
        canvas.DrawCircle(x, y - 0.04f, size * 0.15f, heart);
    }

    void Flower(float x, float y)
    {
        using (var petal = Paint(Any() < 0.5f ? new(1, 0.96f, 0.85f) : litter))
            for (int i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                canvas.DrawCircle(x + cos * 0.045f, y + sin * 0.045f, 0.032f, petal);
            }
        using var heart = Paint(new(1, 0.82f, 0.24f));
        canvas.DrawCircle(x, y, 0.028f, heart);
    }

    void Leaf(float x, float y, float size)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(Any() * 360);
        using (var shadow = new SKPaint { IsAntialias = true, Color = new(40, 40, 80, 70) })
            canvas.DrawOval(0.02f, 0.03f, size, size * 0.6f, shadow);
        using (var paint = Paint((Any() < 0.6f ? litter : litter2) * (0.92f + 0.15f * Any())))
            canvas.DrawOval(0, 0, size, size * 0.58f, paint);
        canvas.Restore();
    }

    static SKPaint Paint(Vector3 color)
    {
        color = Vector3.Clamp(color, Vector3.Zero, Vector3.One) * 255;
        return new() { IsAntialias = true, Color = new((byte)color.X, (byte)color.Y, (byte)color.Z) };
    }
}
