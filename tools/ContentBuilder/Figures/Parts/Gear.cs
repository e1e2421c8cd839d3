using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Things held or carried. Blades and shafts point along +z of the hand.</summary>
static class Gear
{
    [Keyword("sword")]
    public static void Sword(Figure f, FigureLine a)
    {
        Vector3 blade = a.Color("blade", "d8f2ff"),
            hilt = a.Color("hilt", "f2b63c"),
            grip = a.Color("grip", "2c3350"),
            tassel = a.Color("tassel", "e2503f");
        float length = a.Number("long", 0.95f),
            broad = a.Number("broad", 0.042f);
        f.On("handR").Limb(V(0, -0.03f, -0.12f), V(0, -0.03f, 0.07f), 0.02f, 0.02f, grip, null, 6);
        f.Shape.Ball(V(0, -0.03f, -0.15f), new(0.03f), hilt, 6, 4);
        f.On("handR", Stuff.Metal)
            .Tube([V(-0.1f, -0.03f, 0.095f), V(0, -0.03f, 0.08f), V(0.1f, -0.03f, 0.095f)], _ => 0.028f, _ => hilt, 6, 4);
        f.On("handR", a.Has("glow") ? Stuff.Glow : Stuff.Metal)
            .Tube(
                [V(0, -0.03f, 0.1f), V(0, -0.03f, 0.1f + length * 0.5f), V(0, -0.03f, 0.1f + length)],
                x => x < 0.85f ? broad : broad * (1 - x) / 0.15f + 0.001f,
                x => Vector3.Lerp(blade, Vector3.One, 0.35f * x),
                4,
                8,
                0.35f,
                Vector3.UnitX,
                true
            );
        f.On("handR", Stuff.Cloth, 0.7f, _ => 0.8f)
            .Tube(
                [V(0, -0.03f, -0.16f), V(0.02f, -0.12f, -0.24f), V(0, -0.26f, -0.27f)],
                x => 0.014f + 0.02f * Step(0.4f, 0.6f, x),
                _ => tassel,
                5,
                5
            );
    }

    [Keyword("oar")]
    public static void Oar(Figure f, FigureLine a)
    {
        Vector3 shaft = a.Color("shaft", "8a5a34"),
            blade = a.Color("blade", "a8743e"),
            band = a.Color("band", "4d7a3a");
        float length = a.Number("long", 1.5f);
        f.On("handR").Limb(V(0, -0.04f, -length * 0.5f), V(0, -0.04f, length * 0.6f), 0.032f, 0.036f, shaft, null, 7);
        f.Shape.Limb(V(-0.1f, -0.04f, -length * 0.52f), V(0.1f, -0.04f, -length * 0.52f), 0.03f, 0.03f, shaft, null, 6);
        f.Shape.Tube(
            [V(0, -0.04f, length * 0.5f), V(0, -0.04f, length * 0.8f), V(0, -0.04f, length * 1.12f)],
            x => 0.05f + 0.12f * Step(0.05f, 0.5f, x) * Taper(MathF.Pow(x, 8)),
            x => Vector3.Lerp(shaft, blade, Step(0, 0.3f, x)),
            8,
            9,
            0.22f
        );
        f.Shape.Tube([V(0, -0.04f, length * 0.44f), V(0, -0.04f, length * 0.53f)], _ => 0.05f, _ => band, 7, 3);
    }

    [Keyword("club")]
    public static void Club(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "5b5f6e"),
            knobs = a.Color("knobs", "f2d9a0");
        float length = a.Number("long", 0.8f),
            thick = a.Number("thick", 0.14f);
        f.On("handR").Limb(V(0, -0.04f, -0.15f), V(0, -0.04f, length * 0.5f), 0.035f, 0.04f, Wood, null, 6);
        f.On("handR", Stuff.Metal)
            .Tube(
                [V(0, -0.04f, length * 0.35f), V(0, -0.04f, length * 0.75f), V(0, -0.04f, length * 1.25f)],
                x =>
                    thick
                    * (
                        x switch
                        {
                            < 0.1f => 0.7f,
                            > 0.92f => 0.6f,
                            _ => Mix(0.75f, 1.1f, x),
                        }
                    ),
                _ => color,
                8,
                7
            );
        for (int i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            f.Shape.Ball(
                V(cos * thick * 0.95f, -0.04f + sin * thick * 0.95f, length * (0.55f + 0.062f * i)),
                new(thick * 0.24f),
                knobs,
                6,
                4
            );
        }
    }

    /// <summary>A monk's staff with rings.</summary>
    [Keyword("staff")]
    public static void Staff(Figure f, FigureLine a)
    {
        Vector3 shaft = a.Color("shaft", "6b2f2a"),
            metal = a.Color("metal", "f2b63c");
        float length = a.Number("long", 1.5f);
        f.On("handR").Limb(V(0, -0.04f, -length * 0.55f), V(0, -0.04f, length * 0.6f), 0.028f, 0.028f, shaft, null, 6);
        f.On("handR", Stuff.Metal).Ball(V(0, -0.04f, length * 0.62f), new(0.055f), metal, 8, 5);
        f.Shape.Place = Matrix4x4.CreateTranslation(0, -0.04f, length * 0.62f + 0.19f);
        f.Shape.Ring(default, 0.16f, 0.026f, metal, 14, 5);
        f.Shape.Place = Matrix4x4.Identity;
        foreach (var (_, s) in Sides)
            f.Shape.Ball(V(s * 0.17f, -0.1f, length * 0.62f + 0.16f), V(0.045f, 0.07f, 0.045f), metal * 0.85f, 8, 5);
        f.Shape.Ball(V(0, -0.04f, length * 0.62f + 0.4f), V(0.04f, 0.04f, 0.07f), metal, 7, 5);
    }

    /// <summary>A paper lantern at the belt, in the hand, or on a stalk over the brow.</summary>
    [Keyword("lantern")]
    public static void Lantern(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffae4a"),
            paper = a.Color("paper", "f0632c"),
            frame = a.Color("frame", "6b4128");
        float size = a.Number("size", 0.09f),
            w = f.Wide,
            t = f.Tall;
        string at = a.Word("at", "belt");
        var (node, hook, top) = at switch
        {
            "belt" => ("skirt", V(0.19f * w, 0.03f, 0.09f * w), V(0.25f * w, -0.05f, 0.11f * w)),
            "hand" => ("handL", V(0, -0.03f, 0.02f), V(0, -0.12f, 0.16f)),
            "brow" => ("hip", V(0, t * 0.98f, w * 0.1f), V(0, t * 1.36f, w * 1.15f)),
            _ => throw a.Fault($"no lantern hangs at '{at}'"),
        };
        Func<Vector3, float> sway = _ => 0.35f;
        if (at == "brow")
            f.On(node, Stuff.Skin, 1, p => Step(t, t * 1.6f, p.Y) * 0.35f)
                .Tube(
                    [hook, V(0, t * 1.45f, w * 0.3f), V(0, t * 1.62f, w * 0.85f), top],
                    x => w * 0.075f * (1.2f - 0.7f * x),
                    _ => paper * 0.75f,
                    6,
                    8
                );
        else
            f.On(node, Stuff.Cloth, 0.7f, sway).Tube([hook, (hook + top) / 2 + V(0.01f, 0.02f, 0.01f), top], _ => 0.011f, _ => frame, 5, 4);
        var center = top - V(0, size * 1.25f, 0);
        f.On(node, Stuff.Glow, 1, sway).Ball(center, V(size, size * 1.1f, size), color, 10, 7, Vector3.Lerp(color, paper, 0.6f));
        f.On(node, Stuff.Metal, 0.8f, sway).Ring(center + V(0, size * 0.95f, 0), size * 0.5f, size * 0.2f, frame, 9, 4);
        f.Shape.Ring(center - V(0, size * 0.95f, 0), size * 0.5f, size * 0.2f, frame, 9, 4);
        f.On(node, Stuff.Cloth, 0.7f, _ => 0.6f)
            .Tube([center - V(0, size * 1.1f, 0), center - V(0, size * 2.1f, 0)], x => size * (0.12f + 0.16f * x), _ => paper, 5, 3);
    }

    /// <summary>A bronze bell: worn over the head or as the body of a bird.</summary>
    [Keyword("bell")]
    public static void Bell(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "a8793e"),
            green = a.Color("green", "5f9a86"),
            band = a.Color("band", "e0b25a");
        string at = a.Word("at", "head");
        float size = a.Number("size", 1) * (at == "head" ? f.HeadRadius * 1.32f : f.Wide * 1.1f);
        string node = at == "head" ? "head" : "hip";
        var foot = at == "head" ? f.HeadCenter + V(0, f.HeadRadius * 0.16f, 0) : V(0, f.Tall * 0.02f, 0);
        if (at != "head")
            foot.Y -= size * 0.2f;
        (float, float)[] profile =
            at == "head"
                ?
                [
                    (size * 1.28f, 0),
                    (size * 1.22f, size * 0.42f),
                    (size * 0.92f, size * 0.78f),
                    (size * 0.4f, size * 0.95f),
                    (0, size * 1.16f),
                    (-size * 0.06f, size * 1.2f),
                    (0, size * 0.98f),
                ]
                :
                [
                    (size * 0.95f, size * 0.8f),
                    (size * 0.6f, size * 1.0f),
                    (size * 0.25f, size * 1.08f),
                    (0, size * 1.3f),
                    (-size * 0.06f, size * 1.34f),
                    (0, size * 1.05f),
                ];
        f.On(node, Stuff.Metal)
            .Turned(
                profile,
                v =>
                    v switch
                    {
                        > 0.78f => Dark,
                        > 0.6f and < 0.7f or > 0.3f and < 0.36f => band,
                        _ => Vector3.Lerp(color, green, 0.45f * (0.5f + 0.5f * MathF.Sin(v * 37))),
                    },
                18,
                2,
                1,
                0,
                0,
                foot
            );
        if (at != "head")
            return;
        for (int i = 0; a.Has("studs") && i < 22; i++)
        {
            var (sin, cos) = MathF.SinCos((i % 11 + i / 11 * 0.5f) * MathF.Tau / 11);
            var (y, r) = At(profile, i < 11 ? 0.26f : 0.42f);
            f.Shape.Ball(foot + V(sin * r, y, cos * r), new(size * 0.075f), band, 7, 5);
        }
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(foot + V(0, size * 1.38f, 0));
        f.Shape.Ring(default, size * 0.2f, size * 0.075f, band, 12, 5);
        f.Shape.Place = Matrix4x4.Identity;
        // the crack runs down its front
        float[] bends = [0.02f, 0.16f, -0.02f, 0.13f, 0.03f];
        Vector3[] crack =
        [
            .. bends.Select(
                (x, i) =>
                {
                    var (y, r) = At(profile, 0.12f + 0.11f * i);
                    return foot + V((x + 0.14f) * size, y, MathF.Sqrt(MathF.Max(0, r * r - x * x * size * size)) * 1.0f);
                }
            ),
        ];
        f.On(node, Stuff.Cloth, 0).Tube(crack, x => size * 0.05f * (0.25f + x), _ => Dark * 0.6f, 5, 12, 0.5f);
        f.On(node, Stuff.Glow, 0)
            .Tube(
                [.. crack.Select(p => p + V(0, 0, size * 0.022f))],
                x => size * 0.028f * (0.25f + x),
                _ => new(1, 0.62f, 0.24f),
                4,
                12,
                0.5f
            );
    }

    /// <summary>Round, with a square hole.</summary>
    [Keyword("coin")]
    public static void Coin(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2b63c"),
            rim = a.Color("rim", "ffdf7a");
        float r = a.Number("size", 0.16f),
            thick = r * 0.16f;
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, r * 1.15f, 0);
        f.On("handR", Stuff.Metal)
            .Grid(
                20,
                6,
                (u, v) =>
                {
                    float angle = u * MathF.Tau,
                        hole = r * 0.3f / MathF.Max(MathF.Abs(MathF.Cos(angle)), MathF.Abs(MathF.Sin(angle)));
                    var (radius, y) = ((int)MathF.Round(v * 6) % 6) switch
                    {
                        0 => (hole, thick),
                        1 => (r * 0.78f, thick),
                        2 => (r, thick * 1.35f),
                        3 => (r, -thick * 1.35f),
                        4 => (r * 0.78f, -thick),
                        _ => (hole, -thick),
                    };
                    return V(radius * MathF.Cos(angle), y, radius * MathF.Sin(angle));
                },
                (_, v) => v is > 0.2f and < 0.7f ? rim : color,
                fixedU: true,
                fixedV: true
            );
        f.Shape.Place = Matrix4x4.Identity;
    }
}
