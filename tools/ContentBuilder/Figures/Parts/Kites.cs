using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Paper, bamboo and thread.</summary>
static class Kites
{
    /// <summary>A thin painted plate that looks along +z.</summary>
    public static void Plate(
        Figure f,
        int countU,
        int countV,
        Func<float, float, Vector3> at,
        Func<float, float, Vector3> color,
        float thick = 0.012f
    ) =>
        f.Shape.Grid(
            countU * 2 + 2,
            countV,
            (u, v) => u <= 0.5f ? at(u * 2, v) + V(0, 0, thick) : at(2 - u * 2, v) - V(0, 0, thick),
            (u, v) => u <= 0.5f ? color(u * 2, v) : Vector3.Lerp(color(2 - u * 2, v), Wood, 0.3f),
            fixedU: true,
            fixedV: true
        );

    /// <summary>Moves the middle line of five cells to "cut" and makes it sharp: colours change there without a blend.</summary>
    static float Cut(float t, float cut) => t < 0.5f ? t / 0.4f * cut : 1 - (1 - t) / 0.4f * (1 - cut);

    /// <summary>A kite's paper wings and forked tail beside a flat face; "bare": the wind has left little but bamboo.</summary>
    [Keyword("sails")]
    public static void Sails(Figure f, FigureLine a)
    {
        Vector3 paper = a.Color("paper", "fff4dc"),
            edge = a.Color("edge", "2f6fd0"),
            flower = a.Color("flower", "e2402f"),
            heart = a.Color("heart", "ffce3a"),
            stick = a.Color("stick", "b07f3e");
        float w = f.Wide,
            h = f.Tall,
            span = a.Number("long", 1) * 0.74f;
        bool bare = a.Has("bare");
        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "hip", s * w * 0.72f, h * 0.6f, -0.02f);
            f.AddNode("tail" + side, "hip", s * w * 0.3f, h * 0.08f, -0.03f);
            Vector3 Edge(float u, float v)
            {
                float up = 0.2f + 0.16f * MathF.Sin(u * 2.4f),
                    low = -0.19f - 0.06f * MathF.Cos(u * 18.8f),
                    close = MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(u, 5)));
                return V(s * span * u, (Mix(low, up, v) * close + 0.17f * u * u) * (span / 0.74f), -0.16f * u * u);
            }
            f.On("wing" + side, Stuff.Cloth, 1, p => MathF.Abs(p.X) / span * 0.35f);
            if (!bare)
            {
                Plate(f, 23, 5, (u, v) => Edge(u, Cut(v, 0.24f)), (u, v) => u > 0.86f || v < 0.5f ? edge : paper);
                foreach (var (u, r) in ((float, float)[])[(0.56f, 0.15f), (0.24f, 0.09f)])
                {
                    f.On("wing" + side, Stuff.Cloth, 0).Ball(Edge(u, 0.6f), V(r, r * 0.92f, 0.03f), flower, 12, 6);
                    f.Shape.Ball(Edge(u, 0.6f), V(r * 0.45f, r * 0.42f, 0.042f), heart, 9, 6);
                }
                f.On("wing" + side, Stuff.Cloth, 1, p => MathF.Abs(p.X) / span * 0.35f);
            }
            else
                Plate(
                    f,
                    4,
                    7,
                    (u, v) => Edge(Mix(0, 0.46f + 0.2f * MathF.Sin(v * 11), Cut(u, 0.7f)), v),
                    (u, _) => u > 0.5f ? edge : paper
                );
            f.On("wing" + side, Stuff.Cloth, 0.8f)
                .Tube([Edge(0, 0.96f), Edge(0.3f, 0.96f), Edge(0.65f, 0.96f), Edge(0.95f, 0.9f)], _ => 0.02f, _ => stick, 5, 8);
            f.Shape.Tube([Edge(0, 0.1f), Edge(0.3f, 0.1f), Edge(0.65f, 0.1f), Edge(0.95f, 0.5f)], _ => 0.016f, _ => stick, 5, 8);
            if (bare)
                foreach (float u in (float[])[0.35f, 0.62f, 0.84f])
                    f.Shape.Limb(Edge(u, 0.06f), Edge(u, 0.97f), 0.014f, 0.014f, stick, null, 5);
            f.On("tail" + side, Stuff.Cloth, 1, p => Step(0, -0.5f, p.Y) * 0.5f);
            Plate(
                f,
                4,
                5,
                (u, v) =>
                {
                    v = Cut(v, 0.62f);
                    return V(
                        s * (0.13f * v + 0.02f) + (u - 0.5f) * (0.13f + 0.15f * v),
                        -0.5f * v - 0.05f * MathF.Abs(u - 0.5f) * v,
                        -0.03f * v
                    );
                },
                (_, v) => v > 0.5f ? flower : paper
            );
        }
    }

    /// <summary>Long ribbons below, in two colours.</summary>
    [Keyword("streamers")]
    public static void Streamers(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e2402f"),
            other = a.Color("other", "ffce3a");
        int count = a.Count("n", 2);
        float length = a.Number("long", 1),
            wide = a.Number("wide", 0.05f);
        for (int i = 0; i < count; i++)
        {
            float s = count == 1 ? 0 : i / (count - 1f) * 2 - 1;
            f.On(
                    (f.Has("tailR"), s > 0) switch
                    {
                        (false, _) => "hip",
                        (true, true) => "tailR",
                        (true, false) => "tailL",
                    },
                    Stuff.Cloth,
                    0.8f,
                    p => Step(0, -length, p.Y) * 1.2f
                )
                .Tube(
                    [
                        V(s * 0.1f, -0.4f, -0.02f),
                        V(s * 0.26f, -0.4f - 0.2f * length, -0.12f),
                        V(s * 0.08f, -0.4f - 0.42f * length, -0.2f),
                        V(s * 0.3f, -0.4f - 0.66f * length, -0.34f),
                    ],
                    x => wide * (1 - 0.4f * x),
                    x => ((int)(x * 8) & 1) == 0 ? color : other,
                    5,
                    12,
                    0.2f
                );
        }
    }

    /// <summary>Small kites on strings; each turns on a node of its own, kite1 to kiteN.</summary>
    [Keyword("flock")]
    public static void Flock(Figure f, FigureLine a)
    {
        Vector3[] colors = [a.Color("one", "e2402f"), a.Color("two", "ffce3a"), a.Color("three", "2f8fd8"), a.Color("four", "3fae72")];
        Vector3 paper = a.Color("paper", "fff4dc"),
            cord = a.Color("string", "f4ead0");
        int count = a.Count("n", 9);
        float length = a.Number("long", 1),
            size = a.Number("size", 0.26f),
            wide = a.Number("spread", 78) * MathF.PI / 180;
        string node = a.Word("at", "back");
        for (int i = 0; i < count; i++)
        {
            float k = count == 1 ? 0 : i / (count - 1f) * 2 - 1,
                angle = k * wide + a.Number("lean", 0) * MathF.PI / 180,
                reach = length * ((i & 1) == 0 ? 1 : 0.74f),
                r = size * (i == count / 2 ? 1.3f : 1);
            string name = $"kite{i + 1}";
            f.AddNode(name, node, k * 0.1f, 0, -0.05f);
            var (sin, cos) = MathF.SinCos(angle);
            var at = V(sin * reach, cos * reach * 0.92f, -0.18f - 0.04f * (i & 1));
            Vector3 main = colors[i % 4],
                other = i % 3 == 0 ? paper : colors[(i + 1) % 4];
            f.On(name, Stuff.Cloth, 0).Tube([default, at * 0.5f + V(0, -0.05f, -0.04f), at], _ => 0.009f, _ => cord, 4, 5);
            f.Shape.Place = Matrix4x4.CreateRotationX(-0.3f) * Matrix4x4.CreateRotationZ(-angle * 0.7f) * Matrix4x4.CreateTranslation(at);
            f.On(name, Stuff.Cloth, 1, _ => 0.2f);
            if (i % 3 == 1)
                // a bird with bowed wings
                Plate(
                    f,
                    8,
                    5,
                    (u, v) =>
                    {
                        float x = u * 2 - 1;
                        return V(
                            x * r * 1.25f,
                            r * (0.5f * MathF.Cos(x * 2.2f) + (Cut(v, 0.72f) - 0.5f) * 0.8f * (1.05f - x * x)),
                            -0.1f * x * x
                        );
                    },
                    (_, v) => v > 0.5f ? other : main
                );
            else
                Plate(
                    f,
                    4,
                    5,
                    (u, v) =>
                    {
                        v = Cut(v, 0.6f);
                        return V((Cut(u, 0.5f) * 2 - 1) * r * 0.8f * (v > 0.6f ? (1 - v) / 0.4f : v / 0.6f), (v - 0.6f) * r * 2, 0);
                    },
                    (u, v) => u < 0.5f == v < 0.5f ? main : other
                );
            foreach (float s in (float[])[-1, 1])
                f.On(name, Stuff.Cloth, 0).Ball(V(s * r * 0.22f, 0.02f, 0.03f), V(r * 0.11f, r * 0.15f, 0.012f), Dark, 6, 5);
            f.On(name, Stuff.Cloth, 0.6f, _ => 0.9f)
                .Tube(
                    [V(0, -r * 0.9f, 0), V(r * 0.3f, -r * 1.5f, -0.03f), V(-r * 0.15f, -r * 2.2f, -0.05f)],
                    _ => r * 0.1f,
                    x => x > 0.5f ? other : main,
                    4,
                    6,
                    0.25f
                );
            f.Shape.Place = Matrix4x4.Identity;
        }
    }

    /// <summary>Thread between two wooden discs, turned about the upright axis.</summary>
    static void Bobbin(Figure f, float r, float high, Vector3 wood, Vector3 thread, Vector3 light)
    {
        foreach (float y in (float[])[-high, high])
        {
            f.Shape.Turned(
                [(y - 0.035f, 0), (y - 0.035f, r), (y, r * 1.05f), (y + 0.035f, r), (y + 0.035f, 0)],
                v => v is > 0.3f and < 0.7f ? wood * 0.8f : wood,
                18,
                1
            );
            f.Shape.Ring(V(0, y + 0.036f, 0), r * 0.62f, 0.016f, wood * 0.72f, 16, 4, 0.6f);
        }
        f.Shape.Grid(
            16,
            13,
            (u, v) =>
            {
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                float k = r * (0.66f + 0.16f * Swell(v, 0.6f)) * (((int)MathF.Round(v * 13) & 1) == 0 ? 1 : 0.93f);
                return V(cos * k, Mix(-high, high, v) + 0.02f * sin, sin * k);
            },
            (_, v) => ((int)MathF.Round(v * 13) & 1) == 0 ? Vector3.Lerp(thread, light, 0.35f) : thread * 0.8f,
            fixedV: true
        );
    }

    /// <summary>A large reel: as a body ("waist") or as a shield at the left arm.</summary>
    [Keyword("spool")]
    public static void Spool(Figure f, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "e0a860"),
            thread = a.Color("thread", "d8322f"),
            light = a.Color("light", "ff8a6a");
        float r = a.Number("size", 0.34f),
            high = a.Number("high", 0.3f);
        if (a.Word("at", "waist") == "waist")
        {
            f.On("skirt");
            f.Shape.Place = Matrix4x4.CreateTranslation(0, high * 0.5f, 0);
            Bobbin(f, r, high, wood, thread, light);
            f.Shape.Place = Matrix4x4.Identity;
            // the end hangs down and curls
            f.On("skirt", Stuff.Cloth, 0.8f, p => Step(0, -0.8f, p.Y))
                .Tube(
                    [
                        V(r * 0.7f, 0, r * 0.3f),
                        V(r * 0.5f, -high * 1.3f, r * 0.6f),
                        V(-r * 0.3f, -high * 1.9f, 0.1f),
                        V(r * 0.2f, -high * 2.4f, -0.1f),
                        V(r * 0.9f, -high * 2.2f, 0.05f),
                    ],
                    _ => 0.028f,
                    _ => thread,
                    5,
                    16
                );
            return;
        }
        f.AddNode("reel", "foreL", -0.05f, -0.14f, 0.08f);
        f.On("reel");
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0, high);
        Bobbin(f, r, high, wood, thread, light);
        f.Shape.Place = Matrix4x4.Identity;
        f.On("reel", Stuff.Metal).Ball(V(0, 0, high * 2.05f), new(r * 0.22f), Gold, 9, 6);
    }

    /// <summary>Spoked wheels on both sides that turn on the nodes of wings.</summary>
    [Keyword("wheels")]
    public static void Wheels(Figure f, FigureLine a)
    {
        Vector3 wood = a.Color("color", "c88a4a"),
            iron = a.Color("iron", "5a4a5a"),
            hub = a.Color("hub", "f2b63c");
        float r = a.Number("size", 0.5f),
            w = f.Wide;
        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "bob", s * w * 1.12f, r, 0);
            f.On("wing" + side);
            f.Shape.Place = Matrix4x4.CreateRotationZ(MathF.PI / 2);
            f.Shape.Ring(default, r * 0.86f, r * 0.15f, wood, 20, 5, 0.75f);
            f.On("wing" + side, Stuff.Metal).Ring(default, r * 0.98f, r * 0.06f, iron, 20, 4, 1.4f);
            for (int i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
                f.On("wing" + side).Limb(default, V(sin, 0, cos) * r * 0.8f, r * 0.07f, r * 0.07f, wood * 0.85f, null, 5);
            }
            f.On("wing" + side, Stuff.Metal).Ball(default, V(r * 0.24f, r * 0.26f, r * 0.24f), hub, 10, 7);
            f.Shape.Place = Matrix4x4.Identity;
        }
    }

    /// <summary>Rope wound over a barrel from the brow round to the chin; the ends are frayed.</summary>
    [Keyword("ropes")]
    public static void Ropes(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f0c070"),
            other = a.Color("other", "e2402f");
        float w = f.Wide,
            h = f.Tall;
        int count = a.Count("n", 7);
        for (int i = 0; i < count; i++)
        {
            float x = (i / (count - 1f) * 2 - 1) * w * 0.92f,
                fit = 1.12f - 0.12f * MathF.Pow(x / w, 4),
                from = 0.95f - 0.12f * (i % 2),
                to = 5.55f + 0.16f * (i % 2);
            Vector3 At(float t)
            {
                var (sin, cos) = MathF.SinCos(Mix(from, to, t));
                float k = fit * MathF.Pow(MathF.Max(MathF.Abs(sin), MathF.Abs(cos)), -0.3f);
                return V(x, h * (0.47f + 0.5f * sin * k), cos * w * k);
            }
            var strand = i == 2 || i == count - 3 ? other : color;
            f.On("hip")
                .Tube(
                    [.. Enumerable.Range(0, 10).Select(k => At(k / 9f))],
                    _ => w * 0.155f,
                    t => ((int)(t * 22) & 1) == 0 ? strand : strand * 0.82f,
                    6,
                    22
                );
            foreach (float end in (float[])[0, 1])
                f.Shape.Ball(At(end), w * V(0.15f, 0.12f, 0.12f), Vector3.Lerp(strand, Vector3.One, 0.35f), 7, 5);
        }
    }

    /// <summary>Wound about a ball, criss-cross; one end runs away.</summary>
    [Keyword("yarn")]
    public static void Yarn(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e2402f"),
            other = a.Color("other", "ff8a6a");
        float w = f.Wide,
            h = f.Tall;
        var middle = V(0, h * 0.47f, -w * 0.06f);
        for (int i = 0; i < 11; i++)
        {
            // no strand crosses the face
            float tilt = i < 6 ? 0.5f + 0.12f * i : -0.15f - 0.11f * (i - 6);
            f.On("hip");
            f.Shape.Place = Matrix4x4.CreateScale(1, h / w * 0.53f, 1) * Matrix4x4.CreateTranslation(middle);
            var turn = Matrix4x4.CreateRotationX(-tilt * 1.35f) * Matrix4x4.CreateRotationZ((i % 3 - 1) * 0.5f);
            float lift = 0.5f * w * (i < 6 ? MathF.Sin(tilt) : -0.25f);
            float r = MathF.Sqrt(MathF.Max(0.01f, w * w * 1.17f - lift * lift));
            Vector3[] way =
            [
                .. Enumerable
                    .Range(0, 13)
                    .Select(k =>
                    {
                        var (sin, cos) = MathF.SinCos(k * MathF.Tau / 12);
                        return Vector3.Transform(V(sin * r, lift, cos * r), turn);
                    }),
            ];
            f.Shape.Tube(way, _ => w * 0.075f, _ => i % 2 == 0 ? color : other, 5, 20);
        }
        f.Shape.Place = Matrix4x4.Identity;
        f.On("hip", Stuff.Cloth, 1, p => Step(h, h * 2, p.Y))
            .Tube(
                [
                    V(w * 0.2f, h * 0.95f, 0),
                    V(w * 0.3f, h * 1.5f, -w * 0.1f),
                    V(w * 1.1f, h * 1.75f, 0),
                    V(w * 1.5f, h * 1.2f, 0.02f),
                    V(w * 1.9f, h * 1.3f, 0.02f),
                ],
                _ => w * 0.095f,
                _ => color,
                7,
                18
            );
    }

    /// <summary>As tall as who carries them; the halves turn on snipR and snipL.</summary>
    [Keyword("scissors")]
    public static void Scissors(Figure f, FigureLine a)
    {
        Vector3 steel = a.Color("steel", "dfe8f4"),
            grip = a.Color("grip", "d8322f");
        float l = a.Number("long", 1);
        foreach (var (side, s) in Sides)
        {
            f.AddNode("snip" + side, "handR", 0, -0.04f, 0.22f);
            f.On("snip" + side, Stuff.Metal)
                .Tube(
                    [
                        V(-s * 0.03f, 0.012f * s, -0.08f),
                        V(s * 0.05f, 0.012f * s, l * 0.3f),
                        V(s * 0.035f, 0.012f * s, l * 0.66f),
                        V(0, 0.012f * s, l),
                    ],
                    x => 0.085f * l * (x < 0.15f ? 0.7f : Taper(MathF.Pow(x, 2.2f), 0.8f)),
                    x => Vector3.Lerp(steel, Vector3.One, x * 0.5f),
                    5,
                    8,
                    0.22f,
                    Vector3.UnitX,
                    true
                );
            f.Shape.Place = Matrix4x4.CreateTranslation(-s * 0.15f, 0.012f * s, -0.24f);
            f.On("snip" + side).Ring(default, 0.115f * l, 0.034f * l, grip, 14, 6, 1, 1.3f);
            f.Shape.Place = Matrix4x4.Identity;
        }
        f.On("handR", Stuff.Metal).Ball(V(0, -0.01f, 0.22f), new(0.045f), Gold, 8, 6);
    }

    /// <summary>Round glasses, low on the nose.</summary>
    [Keyword("spectacles")]
    public static void Spectacles(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2b63c"),
            glass = a.Color("glass", "ffffff");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        foreach (var (_, s) in Sides)
        {
            f.Shape.Place =
                Matrix4x4.CreateRotationX(MathF.PI / 2)
                * Matrix4x4.CreateRotationY(s * 0.32f)
                * Matrix4x4.CreateTranslation(c + r * V(s * 0.36f, -0.02f, 0.98f));
            f.On("head", Stuff.Metal, 0.7f).Ring(default, r * 0.29f, r * 0.045f, color, 18, 5);
            f.Shape.Place = Matrix4x4.Identity;
            f.Shape.Limb(c + r * V(s * 0.62f, 0, 0.86f), c + r * V(s * 0.98f, 0.12f, 0.1f), r * 0.03f, r * 0.03f, color, null, 5);
            f.Shape.Limb(c + r * V(s * 0.3f, 0.1f, 1.05f), c + r * V(s * 0.42f, 0.14f, 1.02f), r * 0.03f, r * 0.03f, glass, null, 5);
        }
        f.Shape.Limb(c + r * V(-0.09f, 0, 1.06f), c + r * V(0.09f, 0, 1.06f), r * 0.035f, r * 0.035f, color, null, 5);
    }

    /// <summary>A stiff triangle with another colour on its back.</summary>
    static void Pane(Figure f, Vector3 p, Vector3 q, Vector3 r, Vector3 front, Vector3 back)
    {
        var up = Vector3.Normalize(Vector3.Cross(q - p, r - p)) * 0.01f;
        if (up.Z < 0)
            up = -up;
        f.Shape.Grid(
            3,
            3,
            (u, v) =>
            {
                int row = (int)MathF.Round(v * 3);
                var corner = ((int)MathF.Round(u * 3) % 3) switch
                {
                    0 => p,
                    1 => q,
                    _ => r,
                };
                return (row is 0 or 3 ? (p + q + r) / 3 : corner) + (row < 2 ? -up : up);
            },
            (_, v) => v < 0.5f ? back : front,
            facets: true,
            fixedU: true,
            fixedV: true
        );
    }

    /// <summary>A bird folded from one sheet.</summary>
    [Keyword("origami")]
    public static void Origami(Figure f, FigureLine a)
    {
        Vector3 paper = a.Color("paper", "ffffff"),
            shade = a.Color("shade", "9fc0f4"),
            seal = a.Color("seal", "e2402f");
        float l = f.Wide,
            y = f.Tall * 0.5f;
        void Gem(Vector3 at, Vector3 half, float nose) =>
            f.On("hip")
                .Grid(
                    4,
                    2,
                    (u, v) =>
                        at
                        + half
                            * (
                                v switch
                                {
                                    <= 0 => V(0, nose, 1),
                                    >= 1 => V(0, 0.3f, -1),
                                    _ => ((int)MathF.Round(u * 4) % 4) switch
                                    {
                                        0 => V(1, 0, 0),
                                        1 => V(0, 1, 0),
                                        2 => V(-1, 0, 0),
                                        _ => V(0, -1, 0),
                                    },
                                }
                            ),
                    (u, _) =>
                        u switch
                        {
                            > 0.1f and < 0.4f => paper,
                            < 0.6f => Vector3.Lerp(paper, shade, 0.4f),
                            _ => shade,
                        },
                    facets: true,
                    fixedU: true,
                    fixedV: true
                );
        Gem(V(0, y, -l * 0.1f), l * V(0.62f, 0.62f, 1.3f), 0.2f);
        Gem(V(0, y + l * 0.72f, l * 0.62f), l * V(0.5f, 0.46f, 0.66f), -0.3f);
        f.On("hip", Stuff.Metal);
        Pane(
            f,
            V(-l * 0.17f, y + l * 0.62f, l * 1.12f),
            V(0, y + l * 0.34f, l * 1.62f),
            V(l * 0.17f, y + l * 0.62f, l * 1.12f),
            seal,
            seal
        );
        foreach (var (side, s) in Sides)
        {
            f.On("hip", Stuff.Cloth, 0).Ball(V(s * l * 0.26f, y + l * 0.82f, l * 0.95f), l * V(0.11f, 0.17f, 0.08f), Dark, 7, 5);
            f.AddNode("wing" + side, "hip", s * l * 0.35f, y + l * 0.2f, 0);
            f.On("wing" + side);
            Vector3 tip = V(s * l * 2.5f, l * 1.15f, -l * 0.5f),
                knee = V(s * l * 1.15f, l * 0.62f, l * 0.05f);
            Pane(f, V(0, -l * 0.3f, l * 0.5f), knee, V(0, l * 0.45f, -l * 0.6f), paper, shade);
            Pane(f, knee, tip, V(0, l * 0.45f, -l * 0.6f), shade, paper);
            Pane(f, Vector3.Lerp(knee, tip, 0.6f), tip, Vector3.Lerp(tip, V(0, l * 0.45f, -l * 0.6f), 0.28f) + V(0, 0, 0.012f), seal, seal);
            f.On("hip");
            Pane(
                f,
                V(s * l * 0.05f, y + l * 0.1f, -l),
                V(s * l * 0.9f, y + l * 0.9f, -l * 2.2f),
                V(s * l * 0.5f, y - l * 0.1f, -l * 1.1f),
                shade,
                paper
            );
        }
    }
}
