using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Lamps, smoke and bronze that has lost its voice.</summary>
static class Lights
{
    /// <summary>Where something stands on the crown, whatever the rig.</summary>
    static (string Node, Vector3 At, float Size) Crown(Figure f) =>
        f.Has("head") ? ("head", f.HeadCenter + V(0, f.HeadRadius, 0), f.HeadRadius) : ("hip", V(0, f.Tall, 0), f.Wide);

    /// <summary>Two, three or four feet under something that has no others; they hang on legR and legL.</summary>
    [Keyword("stubs")]
    public static void Stubs(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f0c8a0"),
            boot = a.Color("boot", "8a5a34");
        float w = f.Wide,
            l = a.Number("long", 0.22f),
            k = a.Number("thick", 0.1f),
            apart = a.Number("apart", 0.5f) * w;
        int count = a.Count("n", 2);
        foreach (var (side, s) in Sides)
        {
            f.AddNode("leg" + side, "bob", s * apart, l, 0);
            for (int i = 0; i < (count > 3 ? 2 : 1); i++)
            {
                float z = count > 3 ? (i == 0 ? 0.5f : -0.5f) * w * a.Number("deep", 1) : 0;
                f.On("leg" + side, Stuff.Skin).Limb(V(0, l * 0.5f, z), V(0, -l * 0.6f, z), k * 0.9f, k * 0.8f, color, null, 8);
                f.On("leg" + side).Ball(V(0, -l + k * 0.55f, z + k * 0.5f), k * V(1.1f, 0.62f, 1.6f), boot, 9, 6);
            }
        }
        if (count == 3)
            f.On("bob", Stuff.Skin).Limb(V(0, l * 1.5f, -apart), V(0, k * 0.6f, -apart * 1.3f), k * 0.9f, k * 0.8f, color, boot, 8);
    }

    /// <summary>Smoke or steam that curls from the crown, on a node of its own.</summary>
    [Keyword("smoke")]
    public static void Smoke(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f0f0ff"),
            tip = a.Color("tip", "color");
        var (node, at, size) = Crown(f);
        float l = a.Number("long", 1) * size,
            k = a.Number("thick", 0.16f) * size;
        f.AddNode("smoke", node, at.X, at.Y + a.Number("up", 0) * size, at.Z);
        for (int i = 0; i < a.Count("n", 1); i++)
        {
            float s = (i & 1) == 0 ? 1 : -1,
                x0 = i == 0 ? 0 : s * 0.35f * size;
            f.On("smoke", Stuff.Jelly, 0.8f, p => Step(0, l * 2, p.Y) * 1.2f)
                .Tube(
                    [
                        V(x0, 0, 0),
                        V(x0 + s * 0.28f * l, l * 0.5f, 0),
                        V(x0 - s * 0.24f * l, l * 1.05f, -0.05f * l),
                        V(x0 + s * 0.2f * l, l * 1.5f, -0.1f * l),
                        V(x0 + s * 0.42f * l, l * 1.42f, 0),
                        V(x0 + s * 0.3f * l, l * 1.25f, 0.04f * l),
                    ],
                    x => k * Swell(x * 0.82f + 0.14f, 0.7f),
                    x => Vector3.Lerp(color, tip, x),
                    7,
                    20
                );
        }
    }

    /// <summary>Wax that ran down, and a wick: burning ("lit") or black.</summary>
    [Keyword("wick")]
    public static void Wick(Figure f, FigureLine a)
    {
        Vector3 wax = a.Color("wax", "fff4e0"),
            metal = a.Color("metal", "f2b63c"),
            flame = a.Color("flame", "ffce3a"),
            tip = a.Color("tip", "ff6a2a");
        var (node, at, size) = Crown(f);
        bool bowl = a.Has("bowl");
        float w = size * (bowl ? 0.32f : 1);
        if (bowl)
        {
            f.On(node, Stuff.Metal)
                .Turned(
                    [
                        (-0.1f * size, 0),
                        (-0.06f * size, size * 0.4f),
                        (0.12f * size, size * 0.62f),
                        (0.14f * size, size * 0.56f),
                        (0.02f * size, 0),
                    ],
                    _ => metal,
                    12,
                    1,
                    1,
                    0,
                    0,
                    at
                );
            f.On(node, Stuff.Skin).Turned([(0, 0), (0.02f, w), (0.5f * size, w * 0.9f), (0.52f * size, 0)], _ => wax, 10, 1, 1, 0, 0, at);
            at.Y += 0.5f * size;
        }
        else
            for (int i = 0; i < 9; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9 + 0.2f);
                float drop = f.Tall * (0.18f + 0.22f * (0.5f + 0.5f * MathF.Sin(i * 2.4f))) * (cos > 0.5f ? 0.5f : 1);
                f.On(node, Stuff.Skin)
                    .Tube(
                        [
                            at + V(sin * w * 0.55f, -0.02f, cos * w * 0.55f),
                            at + V(sin * w * 0.98f, -f.Tall * 0.1f, cos * w * 0.98f),
                            at + V(sin * w * 1.06f, -f.Tall * 0.1f - drop, cos * w * 1.06f),
                        ],
                        x => w * (0.2f + 0.06f * x),
                        _ => wax,
                        7,
                        6
                    );
            }
        f.On(node, Stuff.Cloth)
            .Tube(
                [at, at + V(0.01f, size * 0.2f, 0), at + V(0.06f, size * 0.34f, 0)],
                _ => size * 0.06f,
                x => x > 0.6f && !a.Has("lit") ? Rgb(0xff6a3a) : Dark,
                5,
                4
            );
        if (!a.Has("lit"))
            return;
        f.AddNode("flame", node, at.X, at.Y + size * 0.2f, at.Z);
        foreach (var (k, color) in ((float, Vector3)[])[(1, tip), (0.62f, flame)])
            f.On("flame", Stuff.Glow, k == 1 ? 1 : 0)
                .Tube(
                    [
                        V(0, -0.02f, k == 1 ? 0 : size * 0.12f),
                        V(0, size * 0.35f * k, k == 1 ? 0 : size * 0.14f),
                        V(size * 0.06f, size * 0.95f * k, 0),
                    ],
                    x => size * 0.27f * k * Swell(MathF.Pow(x, 0.6f) * 0.95f + 0.03f, 0.8f),
                    _ => color,
                    8,
                    9
                );
    }

    /// <summary>A hat like a candle snuffer, with a few signs down its front.</summary>
    [Keyword("conehat")]
    public static void ConeHat(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f4f0ff"),
            band = a.Color("band", "7a3ad8"),
            sign = a.Color("sign", "2a2236");
        float r = f.HeadRadius,
            tall = a.Number("long", 1) * r * 2.2f;
        var foot = f.HeadCenter + V(0, r * 0.5f, -r * 0.08f);
        f.On("head", Stuff.Cloth)
            .Turned(
                [
                    (-r * 0.05f, r * 0.8f),
                    (-r * 0.1f, r * 1.32f),
                    (0, r * 1.34f),
                    (r * 0.08f, r * 0.98f),
                    (tall * 0.2f, r * 0.9f),
                    (tall * 0.24f, r * 0.86f),
                    (tall * 0.94f, r * 0.42f),
                    (tall, r * 0.3f),
                    (tall, 0),
                ],
                v =>
                    v switch
                    {
                        > 0.3f and < 0.6f => band,
                        < 0.3f => Vector3.Lerp(color, band, 0.25f),
                        _ => color,
                    },
                16,
                1,
                1,
                0,
                0,
                foot
            );
        for (int i = 0; i < 3; i++)
        {
            float y = tall * (0.4f + 0.17f * i),
                z = r * (0.86f - 0.56f * (y / tall - 0.24f)) + 0.015f;
            f.On("head", Stuff.Cloth, 0).Limb(foot + V(-r * 0.2f, y, z), foot + V(r * 0.2f, y + 0.01f, z), 0.016f, 0.02f, sign, null, 5);
            f.Shape.Limb(
                foot + V(r * 0.02f * (i - 1), y + tall * 0.05f, z - 0.005f),
                foot + V(-r * 0.06f * (i - 1), y - tall * 0.05f, z + 0.01f),
                0.02f,
                0.012f,
                sign,
                null,
                5
            );
        }
    }

    /// <summary>A small bell on a long pole that puts out lamps, still smoking.</summary>
    [Keyword("snuffer")]
    public static void Snuffer(Figure f, FigureLine a)
    {
        Vector3 shaft = a.Color("shaft", "5a3a8a"),
            metal = a.Color("metal", "f2b63c"),
            smoke = a.Color("smoke", "d8c8ff");
        float l = a.Number("long", 1.5f);
        f.On("handR").Limb(V(0, -0.04f, -l * 0.55f), V(0, -0.04f, l * 0.62f), 0.03f, 0.03f, shaft, null, 6);
        f.On("handR", Stuff.Metal)
            .Tube(
                [V(0, -0.04f, l * 0.58f), V(0, 0.05f, l * 0.74f), V(0, 0.2f, l * 0.78f), V(0, 0.3f, l * 0.7f)],
                _ => 0.028f,
                _ => metal,
                6,
                8
            );
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI * 0.5f) * Matrix4x4.CreateTranslation(0, 0.3f, l * 0.7f);
        f.Shape.Turned(
            [(0.02f, 0), (0, 0.06f), (-0.1f, 0.11f), (-0.24f, 0.17f), (-0.25f, 0.19f), (-0.22f, 0.12f)],
            v =>
                v switch
                {
                    > 0.75f => Dark,
                    > 0.55f => Vector3.Lerp(metal, Vector3.One, 0.4f),
                    _ => metal,
                },
            12,
            1
        );
        f.Shape.Place = Matrix4x4.Identity;
        f.On("handR", Stuff.Jelly, 0.7f, _ => 0.8f)
            .Tube(
                [V(0, 0.3f, l * 0.5f), V(0.1f, 0.34f, l * 0.42f), V(-0.06f, 0.42f, l * 0.36f), V(0.06f, 0.5f, l * 0.3f)],
                x => 0.05f * Swell(x * 0.8f + 0.16f, 0.7f),
                _ => smoke,
                6,
                10
            );
    }

    /// <summary>A temple bell that lies on its back like a mouth, with nothing in it but a frayed cord.</summary>
    [Keyword("bellmouth")]
    public static void BellMouth(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "d89a3a"),
            green = a.Color("green", "3fae92"),
            band = a.Color("band", "ffd86a"),
            cord = a.Color("cord", "e2402f");
        float r = f.Wide * 1.42f,
            h = f.Tall;
        f.On("hip", Stuff.Metal);
        var lie =
            Matrix4x4.CreateRotationX(-a.Number("tilt", 58) * MathF.PI / 180) * Matrix4x4.CreateTranslation(0, h * 0.42f, f.Wide * 0.42f);
        f.Shape.Place = lie;
        (float, float)[] profile =
        [
            (-0.04f, r * 0.8f),
            (-0.06f, r * 1.12f),
            (0.03f, r * 1.14f),
            (r * 0.3f, r * 0.98f),
            (r * 0.34f, r * 1.02f),
            (r * 0.42f, r * 1.0f),
            (r * 0.46f, r * 0.92f),
            (r * 1.0f, r * 0.84f),
            (r * 1.04f, r * 0.88f),
            (r * 1.12f, r * 0.86f),
            (r * 1.16f, r * 0.78f),
            (r * 1.55f, r * 0.5f),
            (r * 1.66f, 0),
        ];
        f.Shape.Turned(
            profile,
            v =>
                v switch
                {
                    < 0.14f => band,
                    > 0.3f and < 0.42f or > 0.6f and < 0.76f => band,
                    _ => Vector3.Lerp(color, green, 0.75f * Step(0.55f, 0.95f, v + 0.12f * MathF.Sin(v * 60))),
                },
            20,
            2
        );
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            f.On("hip", Stuff.Metal, 0.6f).Ball(V(sin * r * 0.9f, r * 0.73f, cos * r * 0.9f), new(r * 0.085f), band, 7, 5);
        }
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, r * 1.8f, 0) * lie;
        f.On("hip", Stuff.Metal).Ring(default, r * 0.24f, r * 0.09f, green, 12, 5);
        f.Shape.Place = Matrix4x4.Identity;
        // where the tongue was
        var root = V(0, h * 0.2f, f.Wide * 1.28f);
        f.On("hip", Stuff.Cloth, 1, p => Step(h * 0.3f, -h * 0.3f, p.Y))
            .Tube(
                [root, root + V(0.02f, -0.1f, 0.1f), root + V(-0.02f, -0.24f, 0.09f)],
                _ => 0.045f,
                x => ((int)(x * 7) & 1) == 0 ? cord : Vector3.Lerp(cord, Vector3.One, 0.3f),
                6,
                7
            );
        for (int i = 0; i < 4; i++)
            f.Shape.Limb(root + V(-0.02f, -0.23f, 0.09f), root + V(-0.09f + 0.045f * i, -0.34f, 0.1f), 0.016f, 0.01f, cord, null, 4);
    }

    /// <summary>The tongue of a bell: a stem with an eye, and the cord it tore.</summary>
    [Keyword("clapper")]
    public static void Clapper(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "d89a3a"),
            band = a.Color("band", "ffd86a"),
            cord = a.Color("cord", "e2402f");
        float w = f.Wide,
            h = f.Tall;
        f.On("hip", Stuff.Metal)
            .Turned(
                [
                    (h * 0.86f, w * 0.5f),
                    (h * 0.98f, w * 0.3f),
                    (h * 1.4f, w * 0.2f),
                    (h * 1.42f, w * 0.3f),
                    (h * 1.5f, w * 0.3f),
                    (h * 1.52f, 0),
                ],
                v => v > 0.55f ? band : color,
                12,
                2
            );
        f.Shape.Ring(V(0, h * 0.78f, 0), w * 0.8f, w * 0.1f, band, 18, 5, 1.2f);
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, h * 1.72f, 0);
        f.Shape.Ring(default, w * 0.3f, w * 0.12f, color, 12, 5);
        f.Shape.Place = Matrix4x4.Identity;
        Vector3[] way = [V(0, h * 1.86f, 0), V(w * 0.6f, h * 2.1f, 0), V(w * 1.2f, h * 1.9f, -0.05f), V(w * 1.5f, h * 1.4f, -0.08f)];
        f.On("hip", Stuff.Cloth, 1, p => Step(w * 0.2f, w * 1.5f, p.X))
            .Tube(way, _ => w * 0.13f, x => ((int)(x * 9) & 1) == 0 ? cord : Vector3.Lerp(cord, Vector3.One, 0.35f), 6, 10);
        for (int i = 0; i < 4; i++)
            f.Shape.Limb(way[3], way[3] + w * V((i - 1.5f) * 0.2f, -0.35f, 0.06f * i), 0.016f, 0.01f, cord, null, 4);
    }

    /// <summary>Handles, ash and three sticks on a bronze bowl.</summary>
    [Keyword("censer")]
    public static void Censer(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3fae92"),
            band = a.Color("band", "ffd86a"),
            ash = a.Color("ash", "e8e0f0"),
            ember = a.Color("ember", "ff5a3a");
        float w = f.Wide,
            h = f.Tall;
        f.On("hip", Stuff.Metal).Ring(V(0, h * 0.9f, 0), w * 0.98f, w * 0.14f, band, 20, 6, 0.9f);
        f.Shape.Ring(V(0, h * 0.16f, 0), w * 0.96f, w * 0.07f, band, 20, 5);
        f.On("hip").Ball(V(0, h * 0.9f, 0), V(w * 0.9f, h * 0.14f, w * 0.9f), ash, 14, 7);
        foreach (var (_, s) in Sides)
            f.On("hip", Stuff.Metal)
                .Tube(
                    [
                        V(s * w * 0.8f, h * 0.88f, 0),
                        V(s * w * 1.25f, h * 1.15f, 0),
                        V(s * w * 1.28f, h * 1.5f, 0),
                        V(s * w * 0.95f, h * 1.56f, 0),
                        V(s * w * 0.9f, h * 1.2f, 0),
                    ],
                    _ => w * 0.12f,
                    _ => color,
                    6,
                    14
                );
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * w * 0.32f,
                up = h * (i == 1 ? 1.75f : 1.58f);
            f.On("hip").Limb(V(x, h * 0.95f, 0), V(x * 1.35f, up, -0.03f), 0.026f, 0.026f, Rgb(0xb83a4a), null, 5);
            f.On("hip", Stuff.Glow, 0.7f).Ball(V(x * 1.35f, up + 0.02f, -0.03f), new(0.05f), ember, 7, 5);
        }
    }
}
