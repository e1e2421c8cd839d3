using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What a brush leaves behind.</summary>
static class Ink
{
    /// <summary>Wet ink around the feet, with drops that stand up from it.</summary>
    [Keyword("puddle")]
    public static void Puddle(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "1c1838"),
            rim = a.Color("rim", "4a4ac0");
        float r = a.Number("size", 0.45f);
        f.AddNode("puddle", "root", 0, 0, 0);
        f.On("puddle", Stuff.Metal)
            .Grid(
                24,
                3,
                (u, v) =>
                {
                    float angle = u * MathF.Tau,
                        k = r * (1 + 0.16f * MathF.Sin(angle * 3 + 1) + 0.12f * MathF.Sin(angle * 7)) * (v >= 1 ? 1 : v * 1.1f);
                    return V(MathF.Sin(angle) * k, v >= 1 ? 0.004f : 0.035f, MathF.Cos(angle) * k);
                },
                (_, v) => v > 0.6f ? rim : color,
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < a.Count("n", 5); i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + 0.5f);
            float k = r * (0.95f + 0.25f * (i % 3)),
                size = 0.05f + 0.02f * (i % 2);
            f.On("puddle", Stuff.Metal)
                .Tube(
                    [V(sin * k, 0, cos * k), V(sin * k, size * 1.2f, cos * k), V(sin * k, size * 3.4f, cos * k)],
                    x => size * Swell(MathF.Pow(x, 0.7f) * 0.95f + 0.04f, 0.8f),
                    _ => color,
                    7,
                    6
                );
        }
    }

    /// <summary>A crown of splashes, as where a drop fell.</summary>
    [Keyword("splash")]
    public static void Splash(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2a2450"),
            tip = a.Color("tip", "6a6af0");
        float w = f.Wide,
            h = f.Tall;
        int count = a.Count("n", 7);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            float up = h * (0.2f + 0.16f * (i % 2));
            Vector3[] way =
            [
                V(sin * w * 0.6f, h * 0.7f, cos * w * 0.6f),
                V(sin * w * 0.86f, h * 0.8f + up * 0.5f, cos * w * 0.86f),
                V(sin * w * 1.25f, h * 0.85f + up, cos * w * 1.25f),
            ];
            f.On("hip", Stuff.Metal, 1, p => Step(h * 0.8f, h * 1.5f, p.Y) * 0.4f)
                .Tube(way, x => w * (0.24f - 0.14f * x), x => Vector3.Lerp(color, tip, x), 6, 6);
            f.Shape.Ball(way[2], new(w * 0.15f), tip, 8, 6);
        }
    }

    /// <summary>A gold frame, a gold cloud and a corner that has been ground away, on a black stick of ink.</summary>
    [Keyword("inkstick")]
    public static void InkStick(Figure f, FigureLine a)
    {
        Vector3 gold = a.Color("gold", "ffc83a"),
            wet = a.Color("wet", "5a6af0"),
            seal = a.Color("seal", "e2402f");
        float w = f.Wide,
            h = f.Tall,
            z = w * a.Number("deep", 0.5f);
        float Y(float t) => h * (0.45f + (t < 0 ? 0.44f : 0.55f) * t);
        foreach (float front in (float[])[1, -1])
        {
            Vector3 P(float x, float y) => V(x * w, Y(y), front * z * 1.06f);
            f.On("hip", Stuff.Metal, 0.7f);
            foreach (
                var (p, q) in ((Vector3, Vector3)[])
                    [
                        (P(-0.82f, -0.86f), P(-0.82f, 0.84f)),
                        (P(0.82f, -0.86f), P(0.82f, 0.84f)),
                        (P(-0.82f, -0.86f), P(0.82f, -0.86f)),
                        (P(-0.82f, 0.84f), P(0.82f, 0.84f)),
                    ]
            )
                f.Shape.Limb(p, q, w * 0.055f, w * 0.055f, gold, null, 5);
            // two signs
            if (front < 0 || a.Has("signs"))
                foreach (float y in (float[])[0.45f, -0.25f])
                {
                    f.Shape.Limb(P(-0.4f, y + 0.14f), P(0.4f, y + 0.16f), w * 0.05f, w * 0.06f, gold, null, 5);
                    f.Shape.Limb(P(0, y + 0.26f), P(0, y - 0.2f), w * 0.06f, w * 0.05f, gold, null, 5);
                    f.Shape.Limb(P(-0.06f, y + 0.05f), P(-0.45f, y - 0.18f), w * 0.05f, w * 0.03f, gold, null, 5);
                    f.Shape.Limb(P(0.06f, y + 0.05f), P(0.45f, y - 0.18f), w * 0.05f, w * 0.03f, gold, null, 5);
                }
        }
        f.On("hip", Stuff.Metal).Ball(V(0, h * 0.99f, 0), V(w * 0.96f, h * 0.06f, z * 0.98f), wet, 12, 6);
        foreach (var (x, l) in ((float, float)[])[(-0.7f, 0.24f), (0.55f, 0.34f), (0.2f, 0.14f)])
            f.Shape.Tube(
                [V(x * w, h * 0.99f, z * 0.9f), V(x * w, h * (0.99f - l * 0.5f), z * 1.12f), V(x * w, h * (0.99f - l), z * 1.1f)],
                t => w * (0.09f + 0.05f * t),
                _ => wet,
                7,
                6
            );
        f.On("hip", Stuff.Cloth, 0).Block(V(w * 0.5f, Y(-0.62f), z * 1.05f), V(w * 0.17f, w * 0.17f, 0.02f), seal);
    }

    /// <summary>A writing brush: in the hand, or upside down as a body whose hair is the blob below.</summary>
    [Keyword("inkbrush")]
    public static void InkBrush(Figure f, FigureLine a)
    {
        Vector3 pole = a.Color("pole", "e8b45a"),
            hair = a.Color("hair", "fff4e0"),
            ink = a.Color("ink", "2a2450"),
            ring = a.Color("ring", "e2402f"),
            jade = a.Color("jade", "3fd0a0");
        float l = a.Number("long", 2),
            k = a.Number("thick", 0.05f);
        bool body = !f.Has("handR");
        string node = body ? "hip" : "handR";
        // along +z of a hand, hair first; upright on a body
        f.Shape.Place = body
            ? Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, f.Tall * 0.9f, 0)
            : Matrix4x4.CreateTranslation(0, -0.04f, -l * 0.3f);
        f.On(node).Limb(default, V(0, 0, l * 0.8f), k * 0.85f, k, pole, null, 8);
        foreach (float at in (float[])[0.25f, 0.5f])
            f.Shape.Tube([V(0, 0, l * at - 0.02f), V(0, 0, l * at + 0.02f)], _ => k * 1.15f, _ => pole * 0.75f, 8, 2);
        float end = body ? 0 : l * 0.8f,
            other = body ? l * 0.8f : 0;
        f.On(node, Stuff.Metal).Tube([V(0, 0, end - 0.06f), V(0, 0, end + 0.06f)], _ => k * 1.7f, _ => jade, 10, 3);
        f.Shape.Ball(V(0, 0, other), new(k * 1.5f), jade, 9, 6);
        f.On(node, Stuff.Cloth, 1, _ => 0.6f)
            .Tube(
                [
                    V(0, 0, other),
                    V(k * 2, -k * 2, other + (body ? 1 : -1) * k * 2),
                    V(k * 5, -k * 3, other),
                    V(k * 6, -k * 6, other - k * 3),
                ],
                _ => k * 0.32f,
                _ => ring,
                5,
                9
            );
        if (!body)
            f.On(node, Stuff.Hair, 1, p => Step(end, end + l * 0.3f, p.Z) * 0.3f)
                .Tube(
                    [V(0, 0, end + 0.02f), V(0, 0, end + l * 0.12f), V(0, -k * 0.6f, end + l * 0.32f)],
                    x => k * 3.4f * Swell(MathF.Pow(x, 0.62f) * 0.94f + 0.05f, 0.75f),
                    x => x < 0.42f ? hair : ink,
                    10,
                    12
                );
        f.Shape.Place = Matrix4x4.Identity;
        for (int i = 0; body && i < 13; i++)
        {
            // worn hair, wet at the ends
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 13);
            float w = f.Wide,
                h = f.Tall,
                out1 = 1.25f + 0.14f * (i % 3);
            f.On(node, Stuff.Hair, 1, p => Step(h * 0.4f, 0, p.Y) * 0.4f)
                .Tube(
                    [
                        V(sin * w * 0.7f, h * 0.42f, cos * w * 0.7f),
                        V(sin * w * 1.05f, h * 0.24f, cos * w * 1.05f),
                        V(sin * w * out1, 0.02f, cos * w * out1),
                    ],
                    x => w * 0.27f * Swell(x * 0.8f + 0.18f, 0.7f),
                    x => x < 0.55f ? hair : ink,
                    7,
                    7,
                    0.6f
                );
        }
    }

    /// <summary>
    /// A sheet before the head, with a seal in its corner; eyes and mouth are drawn on it when needed, on the node "drawn".
    /// </summary>
    [Keyword("blankface")]
    public static void BlankFace(Figure f, FigureLine a)
    {
        Vector3 paper = a.Color("paper", "fffdf4"),
            edge = a.Color("edge", "e8d8b0"),
            seal = a.Color("seal", "e2402f"),
            ink = a.Color("ink", "2a2450");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.AddNode("sheet", "head", 0, c.Y + r * 1.02f, r * 0.98f);
        f.On("sheet", Stuff.Skin, 1, p => Step(0, -r * 2, p.Y) * 0.5f);
        Kites.Plate(
            f,
            6,
            8,
            (u, v) => V((u * 2 - 1) * r * 0.9f, -v * r * 2.15f, r * (0.16f - 0.16f * MathF.Pow(u * 2 - 1, 2) + 0.18f * MathF.Sin(v * 3))),
            (_, v) => v is < 0.08f or > 0.94f ? edge : paper,
            0.014f
        );
        f.On("sheet", Stuff.Cloth, 0).Block(V(-r * 0.55f, -r * 1.78f, r * 0.22f), r * V(0.17f, 0.17f, 0.05f), seal);
        f.On("sheet", Stuff.Metal, 0.8f)
            .Limb(V(-r * 0.98f, 0, r * 0.04f), V(r * 0.98f, 0, r * 0.04f), r * 0.075f, r * 0.075f, Gold, null, 6);
        f.AddNode("drawn", "sheet", 0, -r * 0.95f, r * 0.34f);
        foreach (var (_, s) in Sides)
        {
            f.On("drawn", Stuff.Cloth, 0)
                .Tube(
                    [r * V(s * 0.62f, 0.1f, -0.1f), r * V(s * 0.42f, 0.28f, 0.02f), r * V(s * 0.2f, 0.1f, 0.03f)],
                    x => r * 0.075f * Swell(x * 0.8f + 0.15f, 0.5f),
                    _ => ink,
                    5,
                    8
                );
            f.Shape.Ball(r * V(s * 0.62f, -0.2f, -0.06f), r * V(0.13f, 0.08f, 0.03f), Rgb(0xff9a8a), 7, 5);
        }
        f.Shape.Tube(
            [r * V(-0.26f, -0.3f, 0.02f), r * V(0, -0.5f, 0.05f), r * V(0.26f, -0.3f, 0.02f)],
            x => r * 0.07f * Swell(x * 0.8f + 0.15f, 0.5f),
            _ => ink,
            5,
            8
        );
    }

    /// <summary>A scholar's black gauze hat with two long wings.</summary>
    [Keyword("gauzehat")]
    public static void GauzeHat(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2a2450"),
            trim = a.Color("trim", "f2b63c"),
            jade = a.Color("jade", "3fd0a0");
        float r = f.HeadRadius,
            l = a.Number("long", 1);
        var c = f.HeadCenter;
        f.On("head", Stuff.Hair)
            .Turned(
                [
                    (r * 0.3f, r * 1.0f),
                    (r * 0.28f, r * 1.12f),
                    (r * 0.55f, r * 1.1f),
                    (r * 0.6f, r * 1.05f),
                    (r * 1.05f, r * 0.86f),
                    (r * 1.2f, 0),
                ],
                v => v is > 0.2f and < 0.5f ? trim : color,
                18,
                2,
                1,
                0,
                0,
                c
            );
        f.Shape.Ball(c + r * V(0, 1.15f, -0.42f), r * V(0.62f, 0.55f, 0.5f), color, 12, 9);
        f.On("head", Stuff.Metal).Ball(c + r * V(0, 0.66f, 1.04f), r * V(0.17f, 0.2f, 0.1f), jade, 9, 7);
        foreach (var (_, s) in Sides)
            f.On("head", Stuff.Hair, 1, p => MathF.Abs(p.X) / r * 0.12f)
                .Tube(
                    [
                        c + r * V(s * 0.5f, 0.7f, -0.7f),
                        c + r * V(s * (1 + 0.5f * l), 0.95f, -0.75f),
                        c + r * V(s * (1 + 1.4f * l), 0.8f, -0.7f),
                        c + r * V(s * (1 + 2.1f * l), 0.95f, -0.6f),
                    ],
                    x => r * (0.1f + 0.26f * Step(0.4f, 0.8f, x) * Taper(MathF.Pow(x, 9))),
                    x => x > 0.93f ? trim : color,
                    7,
                    14,
                    0.22f,
                    V(0, 1, 0)
                );
    }

    /// <summary>Strokes that were never finished circle their writer, each on a node: stroke1 to strokeN.</summary>
    [Keyword("strokes")]
    public static void Strokes(Figure f, FigureLine a)
    {
        Vector3 ink = a.Color("color", "2a2450"),
            wet = a.Color("wet", "3fd0a0");
        float r = a.Number("size", 0.95f),
            high = a.Number("high", 0.9f);
        int count = a.Count("n", 3);
        for (int i = 0; i < count; i++)
        {
            string name = $"stroke{i + 1}";
            f.AddNode(name, "bob", 0, high + 0.3f * (i - (count - 1) / 2f), 0);
            float start = i * MathF.Tau / count + 0.6f,
                length = 1.25f + 0.3f * (i % 2);
            Vector3[] way =
            [
                .. Enumerable
                    .Range(0, 8)
                    .Select(k =>
                    {
                        var (sin, cos) = MathF.SinCos(start + k / 7f * length);
                        return V(sin * r, 0.12f * MathF.Sin(k * 0.9f + i), cos * r);
                    }),
            ];
            f.On(name, Stuff.Metal, 1)
                .Tube(
                    way,
                    x => 0.085f * (x < 0.14f ? 0.6f + 2.6f * x : Taper(MathF.Pow(x, 1.4f), 0.75f)) + 0.004f,
                    x => Vector3.Lerp(ink, wet, Step(0.55f, 1, x)),
                    7,
                    22,
                    0.55f,
                    Vector3.UnitY
                );
            f.Shape.Ball(way[7] + V(0, 0.05f, 0), new(0.035f), wet, 7, 5);
        }
    }
}
