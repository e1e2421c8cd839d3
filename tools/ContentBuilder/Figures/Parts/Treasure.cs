using System.Numerics;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Treasures that float by themselves.</summary>
static class Treasure
{
    /// <summary>A small tower of eight-sided roofs on a lotus.</summary>
    [Keyword("tower")]
    public static void Tower(Figure f, FigureLine a)
    {
        Vector3 roof = a.Color("roof", "2fa58e"),
            wall = a.Color("wall", "f4e6c8"),
            post = a.Color("post", "c8402f"),
            metal = a.Color("metal", "e9b44c"),
            light = a.Color("light", "ffe08a"),
            petal = a.Color("petal", "f08aa8");
        int tiers = a.Count("n", 5);
        float y = 0.34f;
        for (int ring = 0; ring < 2; ring++)
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos((i + ring * 0.5f) * MathF.Tau / 12);
            float reach = ring == 0 ? 0.66f : 0.5f,
                up = ring == 0 ? 0.16f : 0.3f;
            f.On("bob", Stuff.Hair)
                .Tube(
                    [
                        V(sin * 0.2f, 0.06f, cos * 0.2f),
                        V(sin * reach * 0.8f, 0.04f + up * 0.2f, cos * reach * 0.8f),
                        V(sin * reach, up, cos * reach),
                    ],
                    x => 0.13f * Swell(x * 0.84f + 0.14f, 0.6f),
                    x => Vector3.Lerp(Vector3.Lerp(petal, Vector3.One, 0.75f), petal, x),
                    7,
                    7,
                    0.3f,
                    V(cos, 0, -sin)
                );
        }
        f.On("bob", Stuff.Metal).Turned([(0.1f, 0), (0.12f, 0.36f), (0.24f, 0.42f), (0.3f, 0.44f), (y, 0.4f), (y, 0)], _ => metal, 16, 2);
        for (int t = 0; t < tiers; t++)
        {
            float r = 0.36f * (1 - 0.13f * t),
                h = 0.41f * (1 - 0.08f * t),
                top = y + h * 0.64f;
            f.On("bob", Stuff.Cloth).Turned([(y, 0), (y, r), (top, r * 0.96f), (top, 0)], _ => wall, 8, 1);
            for (int i = 0; i < 8; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
                var (sinM, cosM) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8);
                f.On("bob", Stuff.Cloth, 0.6f)
                    .Limb(V(sin * r, y, cos * r), V(sin * r * 0.97f, top, cos * r * 0.97f), 0.022f, 0.022f, post, null, 5);
                f.On("bob", Stuff.Glow, 0)
                    .Ball(V(sinM * r * 0.93f, y + h * 0.33f, cosM * r * 0.93f), V(0.06f, 0.1f, 0.06f) * (r / 0.36f), light, 8, 6);
                f.On("bob", Stuff.Metal, 0.7f)
                    .Tube(
                        [
                            V(sin * r * 0.86f, top + h * 0.24f, cos * r * 0.86f),
                            V(sin * r * 1.28f, top + h * 0.02f, cos * r * 1.28f),
                            V(sin * r * 1.52f, top + h * 0.13f, cos * r * 1.52f),
                        ],
                        x => 0.026f * (1 - 0.3f * x),
                        _ => metal,
                        5,
                        6
                    );
                f.Shape.Ball(V(sin * r * 1.5f, top - 0.005f, cos * r * 1.5f), V(0.028f, 0.036f, 0.028f), metal, 6, 5);
            }
            f.On("bob", Stuff.Hair)
                .Turned(
                    [
                        (top - 0.01f, 0),
                        (top - 0.01f, r * 1.42f),
                        (top + h * 0.05f, r * 1.4f),
                        (top + h * 0.15f, r * 1.08f),
                        (top + h * 0.34f, r * 0.84f),
                        (top + h * 0.34f, 0),
                    ],
                    v => Vector3.Lerp(roof * 0.8f, roof, v),
                    8,
                    2
                );
            y = top + h * 0.32f;
        }
        f.On("bob", Stuff.Metal)
            .Turned(
                [(y, 0), (y, 0.12f), (y + 0.05f, 0.08f), (y + 0.09f, 0.11f), (y + 0.13f, 0.05f), (y + 0.34f, 0.015f), (y + 0.36f, 0)],
                _ => metal,
                10,
                2
            );
        f.On("bob", Stuff.Glow, 0.6f).Ball(V(0, y + 0.38f, 0), V(0.07f, 0.085f, 0.07f), light, 10, 8);
        f.HeadRadius = (y + 0.4f) * 0.58f; // its picture shows all of it
    }

    /// <summary>Ribbons of light that circle it.</summary>
    [Keyword("orbits")]
    public static void Orbits(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffe08a"),
            tip = a.Color("tip", "7ff0d0");
        float wide = a.Number("wide", 0.95f),
            high = a.Number("high", 0.9f);
        for (int i = 0; i < 2; i++)
        {
            float turn = i * MathF.PI;
            Vector3[] way =
            [
                .. Enumerable
                    .Range(0, 9)
                    .Select(k =>
                    {
                        var (sin, cos) = MathF.SinCos(turn + k * 0.42f);
                        return V(sin * wide, high - 0.3f + 0.09f * k + i * 0.15f, cos * wide);
                    }),
            ];
            f.On("bob", Stuff.Glow, 0)
                .Tube(way, x => 0.034f * Swell(x * 0.96f + 0.02f, 0.7f), x => Vector3.Lerp(tip, color, x), 6, 26, 0.5f, Vector3.UnitY);
        }
    }
}
