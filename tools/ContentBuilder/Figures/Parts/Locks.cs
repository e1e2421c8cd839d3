using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>More ways to wear hair, on top of "hair style=plain".</summary>
static class Locks
{
    /// <summary>A point around the head: azimuth from the front, polar angle from the crown.</summary>
    static Vector3 Round(Figure f, float azimuth, float polar, float radius) =>
        f.HeadCenter
        + f.HeadRadius * radius * V(MathF.Sin(polar) * MathF.Sin(azimuth), MathF.Cos(polar), MathF.Sin(polar) * MathF.Cos(azimuth));

    static Func<Vector3, float> Hangs(Figure f) => p => Step(f.HeadRadius * 0.9f, -f.HeadRadius * 2.6f, p.Y);

    /// <summary>Hair over the brow that leaves room for a hat. Styles: straight, parted, side.</summary>
    [Keyword("bangs")]
    public static void Bangs(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            tip = a.Color("tip", "color");
        float r = f.HeadRadius,
            top = a.Number("top", 0.85f),
            length = a.Number("long", 1),
            out1 = a.Number("out", 1.04f);
        string style = a.Word("style", "straight");
        const int count = 9;
        for (int i = 0; i < count; i++)
        {
            float k = i / (count - 1f) * 2 - 1,
                azimuth = k * 1.45f,
                lean,
                end;
            (lean, end) = style switch
            {
                "straight" => (0, 1.24f + 0.06f * (i % 2)),
                "parted" => (0.36f * MathF.Sign(k), 1.12f + 0.34f * MathF.Abs(k)),
                "side" => (0.4f, 1.3f - 0.16f * k),
                _ => throw a.Fault($"no bangs are called '{style}'"),
            };
            end =
                Mix(top, end, length)
                + (
                    MathF.Abs(k) > 0.9f ? 0.62f
                    : MathF.Abs(k) > 0.7f ? 0.26f
                    : 0
                );
            f.On("head", Stuff.Hair)
                .Tube(
                    [
                        Round(f, azimuth * 0.8f - lean * 0.6f, top - 0.2f, 0.99f),
                        Round(f, azimuth - lean * 0.3f, Mix(top, end, 0.35f), out1 + 0.02f),
                        Round(f, azimuth, Mix(top, end, 0.75f), out1 + 0.04f),
                        Round(f, azimuth + lean * 0.3f, end, out1),
                    ],
                    x => r * 0.21f * Swell(MathF.Pow(x, 0.7f) * 0.95f + 0.03f, 0.7f),
                    x => Vector3.Lerp(color, tip, Step(0.4f, 1, x)),
                    6,
                    7,
                    0.4f,
                    V(MathF.Cos(azimuth), 0, -MathF.Sin(azimuth))
                );
        }
    }

    /// <summary>One large lock that rolls over like a wave.</summary>
    [Keyword("curl")]
    public static void Curl(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            tip = a.Color("tip", "color");
        float r = f.HeadRadius,
            size = a.Number("size", 1) * r,
            turn = a.Number("turn", 0.5f);
        var way = V(MathF.Sin(turn), 0, MathF.Cos(turn));
        var c = f.HeadCenter + V(0, r * 0.9f, 0) - way * r * 0.35f;
        (float Forward, float Up)[] wave =
        [
            (-0.35f, -0.2f),
            (-0.3f, 0.35f),
            (0.02f, 0.82f),
            (0.52f, 0.86f),
            (0.82f, 0.5f),
            (0.66f, 0.2f),
            (0.42f, 0.34f),
        ];
        f.On("head", Stuff.Hair, 1, _ => 0.2f);
        for (int i = -1; i < 2; i++)
        {
            var side = V(way.Z, 0, -way.X) * size * 0.3f * i;
            float k = i == 0 ? 1 : 0.8f;
            f.Shape.Tube(
                [.. wave.Select(p => c + side + way * size * p.Forward * k + V(0, size * p.Up * k, 0))],
                x => size * 0.34f * k * MathF.Pow(MathF.Max(0, 1 - x), 0.55f) + 0.004f,
                x => Vector3.Lerp(color, tip, Step(0.35f, 0.8f, x)),
                8,
                18,
                0.8f,
                V(way.Z, 0, -way.X)
            );
        }
    }

    /// <summary>Loose hair down the back, in locks of different length.</summary>
    [Keyword("tresses")]
    public static void Tresses(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            tip = a.Color("tip", "color");
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            wide = a.Number("wide", 1),
            flick = a.Number("flick", 0.2f);
        int count = a.Count("n", 9);
        for (int i = 0; i < count; i++)
        {
            // the middle ones lie on top
            float k = i / (count - 1f) * 2 - 1,
                azimuth = MathF.PI + k * 1.5f * wide,
                drop = length * (1 - 0.3f * MathF.Abs(k) + 0.13f * (i % 2));
            var way = V(MathF.Sin(azimuth), 0, MathF.Cos(azimuth));
            var from = Round(f, azimuth, 0.55f, 1.06f);
            var nape = Round(f, azimuth, 1.75f, 1.1f);
            f.On("head", Stuff.Hair, 1, Hangs(f))
                .Tube(
                    [
                        from,
                        Round(f, azimuth, 1.15f, 1.13f),
                        nape,
                        nape * V(0.82f, 1, 0.92f) - V(0, r * 0.9f * drop, 0),
                        nape * V(0.74f, 1, 0.92f) + way * r * flick - V(0, r * 1.75f * drop, 0),
                    ],
                    x =>
                        r
                        * 0.36f
                        * (x < 0.6f ? Mix(0.6f, 1, x / 0.6f) : MathF.Pow(MathF.Max(0, 1 - MathF.Pow((x - 0.6f) / 0.4f, 1.5f)), 0.8f)),
                    x => Vector3.Lerp(color * (0.9f + 0.1f * (i % 2)), tip, Step(0.35f, 1, x)),
                    6,
                    10,
                    0.42f,
                    V(way.Z, 0, -way.X)
                );
        }
    }

    /// <summary>A tail tied high or low.</summary>
    [Keyword("pony")]
    public static void Pony(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            tip = a.Color("tip", "color"),
            tie = a.Color("tie", "f2b63c");
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            high = a.Number("high", 0.75f),
            thick = a.Number("thick", 1),
            turn = a.Number("turn", 0);
        var way = V(MathF.Sin(turn), 0, -MathF.Cos(turn));
        var knot = f.HeadCenter + r * (way * MathF.Sqrt(MathF.Max(0.1f, 1.2f - high * high)) + V(0, high, 0));
        f.On("head", Stuff.Hair, 1, Hangs(f));
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            var off = V(way.Z * sin, cos * 0.8f, -way.X * sin) * r * 0.16f * thick;
            float drop = length * (1 - 0.12f * (i % 3));
            f.Shape.Tube(
                [
                    knot,
                    knot + off + way * r * 0.42f + V(0, r * 0.28f, 0),
                    knot + off * 1.7f + way * r * 0.8f - V(0, r * 0.5f * drop, 0),
                    knot + off * 1.6f + way * r * 0.72f - V(0, r * 1.5f * drop, 0),
                    knot + off + way * r * 0.95f - V(0, r * 2.4f * drop, 0),
                ],
                x => r * 0.24f * thick * Swell(MathF.Pow(x, 0.85f) * 0.88f + 0.1f, 0.7f),
                x => Vector3.Lerp(color, tip, Step(0.3f, 1, x)),
                6,
                10,
                0.7f
            );
        }
        f.On("head", Stuff.Metal)
            .Tube([knot - way * r * 0.05f, knot + (way * 0.22f + V(0, 0.1f, 0)) * r], _ => r * 0.23f * thick, _ => tie, 9, 4);
    }

    /// <summary>Plaits: back, both, front (one over the shoulder).</summary>
    [Keyword("plait")]
    public static void Plait(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            dark = a.Color("low", "color"),
            tie = a.Color("tie", "c8402f");
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            thick = a.Number("thick", 0.2f) * r;
        string at = a.Word("at", "back");
        foreach (
            float s in at switch
            {
                "back" => new float[] { 0 },
                "both" => [-1, 1],
                "front" => [-1],
                _ => throw a.Fault($"no plait hangs at '{at}'"),
            }
        )
        {
            var from = s == 0 ? Round(f, MathF.PI, 1.8f, 1.06f) : Round(f, s * 1.75f, 1.85f, 1.04f);
            Vector3[] way =
                s == 0
                    ?
                    [
                        from,
                        from + r * V(0, -0.7f, -0.2f),
                        from + r * V(0.06f, -1.5f * length, -0.16f),
                        from + r * V(-0.05f, -2.3f * length, -0.3f),
                    ]
                    :
                    [
                        from,
                        from + r * V(s * 0.12f, -0.45f, 0.45f),
                        from + r * V(s * 0.06f, -1.1f * length, 0.72f),
                        from + r * V(s * 0.1f, -1.8f * length, 0.74f),
                    ];
            int links = Math.Max(5, (int)(9 * length));
            f.On("head", Stuff.Hair, 0.9f, Hangs(f));
            for (int i = 0; i < links; i++)
            {
                float k = i / (float)links,
                    size = thick * (1.15f - 0.3f * k);
                f.Shape.Ball(
                    Curve.At(way, k) + V((i % 2 == 0 ? 0.35f : -0.35f) * size, 0, 0),
                    V(size * 0.95f, size * 1.15f, size * 0.8f),
                    i % 2 == 0 ? color : Vector3.Lerp(color, dark, 0.6f),
                    8,
                    6
                );
            }
            f.On("head", Stuff.Cloth, 0.9f, Hangs(f)).Ring(way[^1], thick * 0.5f, thick * 0.32f, tie, 9, 5, 1.3f);
            f.On("head", Stuff.Hair, 0.9f, Hangs(f))
                .Tube(
                    [way[^1], way[^1] - r * V(0, 0.25f, 0), way[^1] - r * V(0, 0.5f, 0.05f)],
                    x => thick * 0.75f * Swell(x * 0.7f + 0.25f, 0.7f),
                    _ => dark,
                    7,
                    5
                );
        }
    }

    /// <summary>Knots of hair: top, low, both, side.</summary>
    [Keyword("bun")]
    public static void Bun(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2b2640"),
            low = a.Color("low", "color"),
            tie = a.Color("tie", "c8402f");
        float r = f.HeadRadius,
            size = a.Number("size", 0.34f) * r;
        string at = a.Word("at", "top");
        (float Azimuth, float Polar)[] places = at switch
        {
            "top" => new (float, float)[] { (MathF.PI, 0.25f) },
            "low" => [(MathF.PI, 1.5f)],
            "both" => [(-1.75f, 0.75f), (1.75f, 0.75f)],
            "side" => [(2.2f, 0.7f)],
            _ => throw a.Fault($"no bun sits at '{at}'"),
        };
        foreach (var (azimuth, polar) in places)
        {
            var center = Round(f, azimuth, polar, 1.12f + size / r * 0.62f);
            var away = Vector3.Normalize(center - f.HeadCenter);
            var side = Vector3.Normalize(Vector3.Cross(away, V(0.3f, 0.2f, 1)));
            var up = Vector3.Cross(side, away);
            f.On("head", Stuff.Hair).Ball(center, new(size), color, 11, 8, low);
            // wound like a snail
            for (int i = 0; i < 2; i++)
                f.Shape.Tube(
                    [
                        .. Enumerable
                            .Range(0, 9)
                            .Select(k =>
                            {
                                var (sin, cos) = MathF.SinCos(k * 0.8f + i * 3.1f);
                                float out1 = 0.98f - 0.06f * k;
                                return center + size * ((side * cos + up * sin) * out1 + away * (0.1f * k - 0.05f));
                            }),
                    ],
                    x => size * 0.3f * Swell(x * 0.9f + 0.08f, 0.5f),
                    x => Vector3.Lerp(low, color, x),
                    6,
                    16,
                    0.8f
                );
            f.On("head", Stuff.Cloth, 0.8f)
                .Tube(
                    [
                        .. Enumerable
                            .Range(0, 9)
                            .Select(k =>
                            {
                                var (sin, cos) = MathF.SinCos(k * MathF.Tau / 8);
                                return center + size * ((side * cos + up * sin) * 0.88f - away * 0.62f);
                            }),
                    ],
                    _ => size * 0.17f,
                    _ => tie,
                    5,
                    16
                );
            if (!a.Has("ribbon"))
                continue;
            float s = MathF.Sign(center.X);
            f.On("head", Stuff.Cloth, 0.8f, Hangs(f))
                .Tube(
                    [
                        center,
                        center + r * V(s * 0.45f, -0.15f, -0.15f),
                        center + r * V(s * 0.56f, -1.1f, -0.25f),
                        center + r * V(s * 0.42f, -2.1f, -0.35f),
                    ],
                    x => r * (0.08f + 0.03f * x),
                    _ => tie,
                    5,
                    9,
                    0.25f
                );
        }
    }
}
