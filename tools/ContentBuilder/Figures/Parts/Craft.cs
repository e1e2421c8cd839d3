using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Works of craft that walk, fly or turn by themselves.</summary>
static class Craft
{
    /// <summary>A board with a peg at its root.</summary>
    static void Board(Sculptor shape, Vector3 at, Vector3 way, float length, float wide, Vector3 color, Vector3 end, float thick = 0.16f)
    {
        var across = V(-way.Y, way.X, 0);
        shape.Tube(
            [at, at + way * length * 0.5f, at + way * length],
            x => x < 0.04f || x > 0.96f ? wide * 0.8f : wide,
            x =>
                x switch
                {
                    > 0.7f => end,
                    > 0.64f => Vector3.One * 0.96f,
                    _ => Vector3.Lerp(color * 0.86f, color, x),
                },
            4,
            24,
            thick,
            across,
            true
        );
    }

    /// <summary>A bird of planks and pegs with a key on its back. One board has come loose.</summary>
    [Keyword("kitebird")]
    public static void KiteBird(Figure f, FigureLine a)
    {
        Vector3 wood = a.Color("color", "dca45a"),
            dark = a.Color("dark", "9a5f32"),
            paint = a.Color("paint", "e24a36"),
            blue = a.Color("blue", "2f8fc0"),
            white = a.Color("white", "fff2d6"),
            brass = a.Color("brass", "f6c34a");
        f.AddNode("bird", "bob", 0, 1.05f, 0);
        f.AddNode("head", "bird", 0, 0.33f, 0.5f);
        f.HeadRadius = 0.43f;
        // a hull of staves
        Vector3[] keel = [V(0, 0.02f, -0.74f), V(0, 0.02f, -0.3f), V(0, 0, 0.2f), V(0, 0.16f, 0.56f)];
        f.On("bird", Stuff.Hair)
            .Grid(
                20,
                16,
                (u, v) =>
                {
                    var at = At(keel, v);
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float r = v is <= 0 or >= 1
                        ? 0
                        : 0.48f * Swell(0.08f + v * 0.8f, 0.6f) * (1 + (((int)MathF.Round(u * 20) & 1) == 0 ? 0.035f : 0));
                    return at + V(cos * r, sin * r * 0.95f, 0);
                },
                (u, v) =>
                    v is > 0.3f and < 0.38f ? paint
                    : v is > 0.7f and < 0.78f ? blue
                    : MathF.Sin(u * MathF.Tau) < -0.3f ? white
                    : ((int)MathF.Round(u * 20) & 3) == 0 ? dark
                    : wood,
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < 4; i++)
            foreach (var (_, s) in Sides)
                f.On("bird", Stuff.Metal, 0.6f).Ball(V(s * 0.465f, 0.08f, -0.28f + 0.17f * i), new(0.03f), brass, 7, 5);

        f.On("head", Stuff.Hair);
        var c = f.HeadCenter;
        Body.FaceBall(f, c, f.HeadRadius, p => V(p.X * 0.94f, p.Y * 0.94f, p.Z * 0.96f), wood, white);
        f.On("head", Stuff.Metal)
            .Tube(
                [c + V(0, -0.06f, 0.36f), c + V(0, -0.03f, 0.58f), c + V(0, -0.14f, 0.75f)],
                x => 0.15f * Taper(x, 0.7f),
                x => Vector3.Lerp(brass, paint, x * 0.6f),
                8,
                8,
                0.8f
            );
        f.AddNode("beak", "head", 0, c.Y - 0.17f, 0.37f);
        f.On("beak", Stuff.Metal)
            .Tube([default, V(0, -0.01f, 0.16f), V(0, -0.01f, 0.25f)], x => 0.09f * Taper(x, 0.7f), _ => brass * 0.85f, 7, 6, 0.5f);
        // shavings that never were swept off
        for (int i = 0; i < 5; i++)
        {
            float k = i / 4f,
                lean = Mix(0.1f, -0.4f, k);
            var foot = c + V(0.05f * (i % 2 == 0 ? 1 : -1), 0.38f - 0.06f * k, 0.06f - 0.16f * k);
            f.On("head", Stuff.Hair, 0.8f, p => Step(c.Y + 0.3f, c.Y + 0.7f, p.Y) * 0.6f)
                .Tube(
                    [
                        foot,
                        foot + V(0, 0.18f, lean * 0.4f),
                        foot + V(0, 0.34f, lean - 0.05f),
                        foot + V(0, 0.28f, lean - 0.2f),
                        foot + V(0, 0.17f, lean - 0.14f),
                        foot + V(0, 0.2f, lean - 0.05f),
                    ],
                    _ => 0.062f,
                    x => Vector3.Lerp(i % 2 == 0 ? paint : wood, white, x),
                    5,
                    16,
                    0.16f,
                    Vector3.UnitX
                );
        }
        f.On("head").Ring(V(0, -0.05f, -0.03f), 0.29f, 0.065f, paint, 18, 6, 1.2f);

        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "bird", s * 0.3f, 0.2f, -0.02f);
            f.AddNode("tip" + side, "wing" + side, s * 0.52f, 0.4f, -0.06f);
            for (int i = 0; i < 4; i++)
            {
                float angle = -1.5f + 0.27f * i;
                Board(
                    f.On("wing" + side, Stuff.Hair),
                    V(s * (0.08f + 0.14f * i), 0.08f + 0.11f * i, -0.02f * (i % 2)),
                    V(s * MathF.Cos(angle), MathF.Sin(angle), -0.1f),
                    0.56f + 0.07f * i,
                    0.085f,
                    i % 2 == 0 ? wood : wood * 0.88f,
                    i % 2 == 0 ? paint : white,
                    0.26f
                );
            }
            for (int i = 0; i < 6; i++)
            {
                if (i == 2 && s < 0)
                    continue;
                float angle = -0.5f + 0.26f * i;
                Board(
                    f.On("tip" + side, Stuff.Hair),
                    V(s * 0.035f * i, 0.012f * i, -0.02f * (i % 2)),
                    V(s * MathF.Cos(angle), MathF.Sin(angle), -0.14f),
                    0.8f + 0.07f * i,
                    0.088f,
                    i % 2 == 0 ? wood : wood * 0.88f,
                    i % 2 == 0 ? blue : white,
                    0.26f
                );
            }
            f.On("wing" + side, Stuff.Metal).Limb(V(0, 0.02f, 0.02f), V(s * 0.52f, 0.42f, -0.04f), 0.06f, 0.055f, dark, null, 8);
            foreach (var (node, at) in ((string, Vector3)[])[("wing", V(0, 0, 0.04f)), ("tip", V(0, 0.01f, 0.02f))])
                f.On(node + side, Stuff.Metal).Discs(at, 0.085f, (0.11f, brass), (0.05f, paint));
            // two sticks for legs, with wooden clogs
            f.AddNode("leg" + side, "bird", s * 0.16f, -0.3f, -0.02f);
            f.On("leg" + side, Stuff.Hair).Limb(default, V(0, -0.36f, 0.02f), 0.032f, 0.032f, dark, null, 7);
            foreach (float k in (float[])[-1, 0, 1])
                f.On("leg" + side, Stuff.Metal, 0.8f)
                    .Limb(V(0, -0.38f, 0.02f), V(k * 0.1f, -0.42f, 0.2f - 0.04f * MathF.Abs(k)), 0.034f, 0.028f, brass, null, 6);
        }
        f.AddNode("loose", "tipL", -0.1f, 0, 0.03f);
        Board(f.On("loose", Stuff.Hair), default, V(-0.35f, -0.94f, 0), 0.78f, 0.088f, wood, blue, 0.26f);
        f.On("loose", Stuff.Metal, 0.7f).Ball(V(0, 0, 0.03f), new(0.04f), brass, 7, 5);
        f.AddNode("tail", "bird", 0, 0.1f, -0.68f);
        for (int i = -2; i < 3; i++)
        {
            f.On("tail", Stuff.Hair).Place = Matrix4x4.CreateRotationX(-0.75f);
            Board(
                f.Shape,
                V(i * 0.03f, 0, 0.015f * i * i),
                Vector3.Normalize(V(i * 0.3f, 1, 0)),
                0.72f - 0.05f * MathF.Abs(i),
                0.085f,
                i % 2 == 0 ? wood : wood * 0.88f,
                i % 2 == 0 ? paint : blue,
                0.3f
            );
        }
        f.Shape.Place = Matrix4x4.Identity;
        Key(f, "bird", V(0, 0.44f, -0.24f), 1.15f, brass, paint);
    }

    /// <summary>A key to wind somebody up: node "key" turns about the upright axis.</summary>
    static void Key(Figure f, string node, Vector3 at, float size, Vector3 color, Vector3 gem)
    {
        f.AddNode("key", node, at.X, at.Y, at.Z);
        f.On("key", Stuff.Metal).Limb(default, V(0, 0.26f, 0) * size, 0.042f * size, 0.042f * size, color, null, 8);
        foreach (var (_, s) in Sides)
        {
            f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(V(s * 0.17f, 0.4f, 0) * size);
            f.Shape.Ring(default, 0.13f * size, 0.052f * size, color, 18, 7);
        }
        f.Shape.Place = Matrix4x4.Identity;
        f.Shape.Ball(V(0, 0.34f, 0) * size, new(0.075f * size), gem, 9, 7);
    }

    /// <summary>A kettle for a head: its lid is "lid", its breath "steam1" to "steam3".</summary>
    [Keyword("kettle")]
    public static void Kettle(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "dc8a3c"),
            brass = a.Color("brass", "ffd060"),
            dark = a.Color("dark", "8a4526"),
            knob = a.Color("knob", "d8363a"),
            steam = a.Color("steam", "f4fbff");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.On("head", Stuff.Metal).Ring(c + r * V(0, -0.42f, 0), r * 0.93f, r * 0.07f, brass, 26, 6, 1.2f, 0.97f);
        f.Shape.Ring(c + r * V(0, 0.62f, 0), r * 0.72f, r * 0.1f, brass, 24, 7);
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 12);
            f.On("head", Stuff.Metal, 0).Ball(c + r * V(sin * 0.97f, -0.42f, cos * 0.95f), new(r * 0.05f), dark, 6, 4);
        }
        // spout to his right, an ear for a handle at his left
        f.On("head", Stuff.Metal)
            .Tube(
                [
                    c + r * V(0.75f, -0.2f, 0),
                    c + r * V(1.25f, -0.12f, 0.05f),
                    c + r * V(1.35f, 0.34f, 0.08f),
                    c + r * V(1.68f, 0.58f, 0.1f),
                ],
                x => r * (0.3f - 0.15f * x),
                x => x > 0.9f ? brass : color,
                10,
                14
            );
        f.Shape.Ball(c + r * V(1.7f, 0.6f, 0.1f), r * V(0.14f, 0.1f, 0.13f), Dark, 8, 5);
        f.Shape.Tube(
            [
                c + r * V(-0.85f, 0.42f, 0),
                c + r * V(-1.36f, 0.55f, 0),
                c + r * V(-1.5f, 0.05f, 0),
                c + r * V(-1.2f, -0.36f, 0),
                c + r * V(-0.85f, -0.34f, 0),
            ],
            _ => r * 0.1f,
            x => x is > 0.25f and < 0.75f ? dark : brass,
            8,
            18
        );
        f.AddNode("lid", "head", c.X, c.Y + r * 0.64f, c.Z);
        f.On("lid", Stuff.Metal)
            .Turned(
                [
                    (r * 0.42f, 0),
                    (r * 0.4f, r * 0.2f),
                    (r * 0.28f, r * 0.5f),
                    (r * 0.06f, r * 0.74f),
                    (0, r * 0.76f),
                    (-r * 0.04f, r * 0.66f),
                ],
                v => v > 0.66f ? brass : color,
                22,
                3
            );
        f.Shape.Ball(V(0, r * 0.52f, 0), r * V(0.17f, 0.16f, 0.17f), knob, 11, 8);
        for (int i = 0; i < 3; i++)
        {
            var at = c + r * V(1.76f, 0.72f, 0.1f);
            f.AddNode($"steam{i + 1}", "head", at.X, at.Y, at.Z);
            f.On($"steam{i + 1}", Stuff.Glow, 0.6f).Ball(V(0, r * 0.06f, 0), new(r * 0.2f), steam, 9, 7);
            f.Shape.Ball(V(r * 0.15f, r * 0.14f, 0), new(r * 0.15f), steam, 8, 6);
            f.Shape.Ball(V(-r * 0.1f, r * 0.2f, 0.02f), new(r * 0.13f), steam, 8, 6);
        }
    }

    /// <summary>A chest of riveted plates with a fire in it, a plated skirt, and a clockwork key behind.</summary>
    [Keyword("boiler")]
    public static void Boiler(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "dc8a3c"),
            brass = a.Color("brass", "ffd060"),
            dark = a.Color("dark", "8a4526"),
            green = a.Color("green", "46b09a"),
            fire = a.Color("fire", "ffb02e");
        float t = f.Tall,
            w = f.Wide;
        f.On("chest", Stuff.Metal)
            .Turned(
                [
                    (-0.14f * t, 0.12f * w),
                    (-0.1f * t, 0.2f * w),
                    (0.06f * t, 0.235f * w),
                    (0.2f * t, 0.225f * w),
                    (0.31f * t, 0.16f * w),
                    (0.36f * t, 0.07f * w),
                    (0.38f * t, 0),
                ],
                v => v is > 0.24f and < 0.34f or > 0.68f and < 0.76f ? brass : color,
                24,
                3,
                0.9f
            );
        for (int row = 0; row < 2; row++)
        for (int i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
            float r = (row == 0 ? 0.225f : 0.2f) * w;
            f.On("chest", Stuff.Metal, 0).Ball(V(sin * r, (row == 0 ? -0.035f : 0.245f) * t, cos * r * 0.9f), new(0.018f * w), dark, 6, 4);
        }
        // the door of the stove
        var at = V(0, 0.1f * t, 0.2f * w);
        f.On("chest", Stuff.Metal).Discs(at, 0.035f, (0.115f * w, dark));
        f.On("chest", Stuff.Glow, 0).Discs(at, 0.055f, (0.085f * w, fire), (0.045f * w, V(1, 0.92f, 0.6f)));
        for (int i = -1; i < 2; i++)
            f.On("chest", Stuff.Metal, 0)
                .Limb(
                    at + V(-0.08f * w, i * 0.05f * w, 0.062f),
                    at + V(0.08f * w, i * 0.05f * w, 0.062f),
                    0.01f * w,
                    0.01f * w,
                    dark,
                    null,
                    5
                );
        for (int i = 0; i < 9; i++)
        {
            float angle = (i + 0.5f) * MathF.Tau / 9;
            var (sin, cos) = MathF.SinCos(angle);
            f.On("skirt", Stuff.Metal, 0.9f)
                .Tube(
                    [
                        V(sin * 0.15f * w, 0.03f, cos * 0.14f * w),
                        V(sin * 0.23f * w, -0.1f * t, cos * 0.21f * w),
                        V(sin * 0.28f * w, -0.25f * t, cos * 0.26f * w),
                    ],
                    x => (x > 0.9f ? 0.08f : 0.095f) * w,
                    x =>
                        x > 0.78f ? brass
                        : x > 0.7f ? dark
                        : i % 3 == 0 ? green
                        : Vector3.Lerp(color, dark, 0.35f),
                    4,
                    12,
                    0.28f,
                    V(cos, 0, -sin),
                    true
                );
        }
        f.On("hip", Stuff.Metal).Ring(V(0, 0.06f * t, 0), 0.17f * w, 0.04f * w, dark, 20, 6, 1.3f, 0.92f);
        foreach (var (side, _) in Sides)
        {
            f.On("arm" + side, Stuff.Metal).Ball(V(0, 0.015f, 0), new(0.105f * w), green, 12, 9);
            f.Shape.Ring(V(0, -0.02f, 0), 0.095f * w, 0.022f * w, brass, 14, 5);
            f.On("fore" + side, Stuff.Metal).Ball(default, new(0.072f * w), brass, 9, 7);
            f.On("shin" + side, Stuff.Metal).Ball(default, new(0.088f * w), brass, 9, 7);
        }
        f.AddNode("wind", "chest", 0, 0.16f * t, -0.2f * w);
        f.On("wind", Stuff.Metal).Limb(default, V(0, 0, -0.2f), 0.035f, 0.035f, brass, null, 8);
        foreach (var (_, s) in Sides)
        {
            f.Shape.Place = Matrix4x4.CreateTranslation(s * 0.13f, 0, -0.3f);
            f.Shape.Ring(default, 0.1f, 0.04f, brass, 16, 7);
        }
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>A small cup on a saucer, held out.</summary>
    [Keyword("teacup")]
    public static void Teacup(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f6fbff"),
            band = a.Color("band", "3a78d0"),
            tea = a.Color("tea", "b8762e");
        f.AddNode("cup", "handR", 0, -0.05f, 0.08f);
        f.On("cup", Stuff.Metal)
            .Turned(
                [
                    (0, 0),
                    (0.005f, 0.1f),
                    (0.03f, 0.15f),
                    (0.035f, 0.14f),
                    (0.02f, 0.06f),
                    (0.04f, 0.05f),
                    (0.09f, 0.1f),
                    (0.17f, 0.12f),
                    (0.17f, 0.1f),
                    (0.13f, 0.085f),
                ],
                v => v is > 0.74f and < 0.86f or > 0.2f and < 0.3f ? band : color,
                18,
                2
            );
        f.On("cup", Stuff.Jelly, 0).Ball(V(0, 0.145f, 0), V(0.1f, 0.015f, 0.1f), tea, 12, 5);
        f.AddNode("stream", "cup", 0, 0.14f, 0);
        f.On("stream", Stuff.Jelly, 0.6f).Tube([default, V(0.01f, 0.2f, 0), V(0.05f, 0.4f, 0)], x => 0.03f + 0.012f * x, _ => tea, 7, 8);
    }

    /// <summary>A waterwheel on two legs, always wet. Its face is the hub, a duckling keeps running on top.</summary>
    [Keyword("waterwheel")]
    public static void Waterwheel(Figure f, FigureLine a)
    {
        Vector3 wood = a.Color("color", "c98346"),
            dark = a.Color("dark", "85502f"),
            iron = a.Color("iron", "4f6f8a"),
            water = a.Color("water", "46b4ff"),
            straw = a.Color("straw", "f2cf6a"),
            cloth = a.Color("cloth", "2f6fb8"),
            duck = a.Color("duck", "ffd93a"),
            moss = a.Color("moss", "78b84a"),
            skin = a.Color("skin", "f0c48a");
        const float r = 0.84f,
            y = 1.56f;
        const int count = 10;
        f.AddNode("body", "bob", 0, y, 0);
        f.AddNode("wheel", "body", 0, 0, 0);
        foreach (float z in (float[])[-1, 1])
        {
            f.On("wheel", Stuff.Hair).Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0, z * 0.17f);
            f.Shape.Turned(
                [(0.04f, r - 0.09f), (0.045f, r + 0.0f), (-0.045f, r), (-0.04f, r - 0.09f), (0.04f, r - 0.09f)],
                v => v > 0.72f ? dark : wood,
                40,
                1
            );
            f.Shape.Turned(
                [(0.03f, r * 0.5f - 0.05f), (0.03f, r * 0.5f), (-0.03f, r * 0.5f), (-0.03f, r * 0.5f - 0.05f), (0.03f, r * 0.5f - 0.05f)],
                _ => dark,
                30,
                1
            );
            f.Shape.Place = Matrix4x4.Identity;
        }
        for (int i = 0; i < count; i++)
        {
            float angle = i * MathF.Tau / count;
            var (sin, cos) = MathF.SinCos(angle);
            var way = V(cos, sin, 0);
            foreach (float z in (float[])[-0.17f, 0.17f])
                f.On("wheel", Stuff.Hair, 0.9f).Limb(V(0, 0, z), way * (r - 0.05f) + V(0, 0, z), 0.038f, 0.034f, wood, null, 6);
            // buckets that look the way they turn
            f.On("wheel", Stuff.Hair).Place = Matrix4x4.CreateRotationZ(angle) * Matrix4x4.CreateTranslation(way * (r + 0.06f));
            f.Shape.Block(V(0, 0, 0), V(0.035f, 0.15f, 0.21f), i % 2 == 0 ? wood : wood * 0.88f);
            f.Shape.Block(V(0.09f, -0.13f, 0), V(0.1f, 0.03f, 0.21f), dark);
            f.On("wheel", Stuff.Jelly, 0.6f).Ball(V(0.08f, -0.03f, 0), V(0.07f, 0.1f, 0.17f), water, 9, 6);
            f.On("wheel", Stuff.Metal, 0.5f).Ball(V(0.03f, 0.08f, 0.2f), new(0.03f), iron, 6, 4);
            f.Shape.Place = Matrix4x4.Identity;
        }
        for (int i = 0; i < 3; i++)
            f.On("wheel", Stuff.Hair, 0.8f, p => 0.4f)
                .Blade(
                    V(0.62f - 0.1f * i, 0.46f + 0.1f * i, 0.22f),
                    Vector3.Normalize(V(0.4f - 0.3f * i, -1, 0)),
                    0.3f,
                    0.05f,
                    moss,
                    moss * 0.7f
                );

        f.AddNode("head", "body", 0, -0.26f, 0.3f);
        f.HeadRadius = 0.33f;
        var c = f.HeadCenter;
        f.On("head", Stuff.Skin);
        Body.FaceBall(f, c, f.HeadRadius, p => V(p.X * 1.04f, p.Y * 0.96f, p.Z * 0.82f), skin);
        f.On("head", Stuff.Metal).Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(c + V(0, 0, -0.06f));
        f.Shape.Ring(default, 0.35f, 0.055f, iron, 24, 7);
        f.Shape.Place = Matrix4x4.CreateRotationX(-0.2f) * Matrix4x4.CreateRotationZ(0.12f);
        f.On("head", Stuff.Hair)
            .Turned(
                [(0.3f, 0), (0.28f, 0.06f), (0.14f, 0.3f), (0.0f, 0.5f), (-0.02f, 0.5f), (0.08f, 0.28f)],
                v =>
                    v > 0.72f ? dark
                    : ((int)(v * 14) & 1) == 0 ? straw
                    : straw * 0.86f,
                20,
                3,
                1,
                0,
                0,
                c + V(0, 0.18f, -0.02f)
            );
        f.Shape.Ring(c + V(0, 0.3f, -0.02f), 0.3f, 0.03f, cloth, 18, 5, 1.3f);
        f.Shape.Place = Matrix4x4.Identity;

        f.On("body", Stuff.Hair).Limb(V(-0.34f, -0.42f, -0.34f), V(0.34f, -0.42f, -0.34f), 0.08f, 0.08f, dark, null, 8);
        f.Shape.Limb(V(0, -0.4f, -0.34f), V(0, 0, -0.2f), 0.09f, 0.09f, dark, null, 8);
        foreach (var (side, s) in Sides)
        {
            f.AddNode("leg" + side, "body", s * 0.33f, -0.46f, -0.3f);
            f.AddNode("shin" + side, "leg" + side, s * 0.03f, -0.52f, 0.14f);
            f.On("leg" + side).Limb(V(0, 0, 0), V(s * 0.03f, -0.44f, 0.12f), 0.15f, 0.165f, cloth, null, 12);
            f.Shape.Ring(V(s * 0.03f, -0.52f, 0.13f), 0.14f, 0.06f, Vector3.Lerp(cloth, Vector3.One, 0.45f), 16, 7);
            f.On("shin" + side, Stuff.Skin).Limb(V(0, 0.03f, 0), V(0, -0.4f, 0), 0.095f, 0.075f, skin, null, 10);
            f.Shape.Ball(V(0, -0.45f, 0.1f), V(0.12f, 0.085f, 0.2f), skin, 12, 8);
            f.On("shin" + side, Stuff.Hair).Ball(V(0, -0.525f, 0.1f), V(0.15f, 0.04f, 0.25f), straw, 14, 6);
            f.On("shin" + side)
                .Tube(
                    [
                        V(-0.12f, -0.5f, 0.04f),
                        V(-0.05f, -0.38f, 0.13f),
                        V(0, -0.42f, 0.25f),
                        V(0.05f, -0.38f, 0.13f),
                        V(0.12f, -0.5f, 0.04f),
                    ],
                    _ => 0.026f,
                    _ => V(0.86f, 0.25f, 0.2f),
                    6,
                    14
                );
        }
        // the duckling
        f.AddNode("duck", "body", 0, r + 0.22f, 0);
        f.On("duck", Stuff.Skin).Ball(V(0, 0.14f, 0), V(0.19f, 0.14f, 0.15f), duck, 13, 9);
        f.Shape.Ball(V(-0.13f, 0.32f, 0), new(0.125f), duck, 12, 9);
        f.Shape.Tube([V(0.12f, 0.16f, 0), V(0.22f, 0.22f, 0), V(0.24f, 0.3f, 0)], x => 0.07f * Taper(x, 0.8f), _ => duck, 7, 5);
        f.On("duck", Stuff.Metal, 0.8f)
            .Tube(
                [V(-0.22f, 0.31f, 0), V(-0.32f, 0.29f, 0), V(-0.36f, 0.31f, 0)],
                x => 0.05f * (1 - 0.4f * x),
                _ => V(1, 0.55f, 0.2f),
                7,
                5,
                0.5f,
                Vector3.UnitZ
            );
        foreach (float z in (float[])[-1, 1])
        {
            f.On("duck", Stuff.Cloth, 0).Ball(V(-0.19f, 0.36f, z * 0.085f), new(0.025f), Dark, 7, 5);
            f.On("duck", Stuff.Skin, 0.7f).Ball(V(0.03f, 0.16f, z * 0.14f), V(0.11f, 0.07f, 0.035f), duck * 0.92f, 9, 6);
            f.AddNode(z > 0 ? "duckR" : "duckL", "duck", 0.01f, 0.04f, z * 0.06f);
            f.On(z > 0 ? "duckR" : "duckL", Stuff.Metal, 0.6f).Limb(default, V(0, -0.09f, 0), 0.018f, 0.018f, V(1, 0.55f, 0.2f), null, 5);
            f.Shape.Ball(V(-0.04f, -0.1f, 0), V(0.06f, 0.016f, 0.04f), V(1, 0.55f, 0.2f), 7, 4);
        }
        for (int i = 0; i < 3; i++)
        {
            f.AddNode($"drop{i + 1}", "bob", 0, 0, 0);
            for (int k = 0; k < 3; k++)
            {
                var at = V(0.72f - 0.72f * k + 0.16f * (i - 1), 1.05f - 0.24f * (k == 1 ? 1 : 0), 0.1f * (i - 1));
                f.On($"drop{i + 1}", Stuff.Jelly, 0.7f)
                    .Tube(
                        [at + V(0, 0.14f, 0), at + V(0, 0.05f, 0), at - V(0, 0.05f, 0)],
                        x =>
                            0.052f * (x < 0.6f ? MathF.Pow(x / 0.6f, 1.3f) : MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.6f) / 0.4f, 2)))),
                        _ => water,
                        8,
                        9
                    );
            }
        }
        f.AddNode("puddle", "root", 0, 0.012f, 0);
        f.On("puddle", Stuff.Jelly, 0).Ball(V(0.05f, 0, 0), V(0.7f, 0.012f, 0.48f), water, 24, 4);
        f.Shape.Ball(V(-0.5f, 0, 0.3f), V(0.26f, 0.01f, 0.18f), water, 16, 4);
    }

    /// <summary>Three rings, "ring1" to "ring3", round a small sun; a moon runs along one of them.</summary>
    [Keyword("starrings")]
    public static void StarRings(Figure f, FigureLine a)
    {
        Vector3 gold = a.Color("color", "f2b53a"),
            blue = a.Color("blue", "2a4fb0"),
            star = a.Color("star", "fff6c8"),
            sun = a.Color("sun", "ffcf3a"),
            ray = a.Color("ray", "ff7a2a"),
            moon = a.Color("moon", "dff0ff"),
            red = a.Color("red", "dc3a3a"),
            bronze = a.Color("bronze", "9a5a2c");
        const float y = 1.62f;
        void Hoop(string node, float r, float wide, float thick, Vector3 main, Vector3 edge, int marks, Vector3 mark)
        {
            f.On(node, Stuff.Metal)
                .Turned(
                    [
                        (wide, r),
                        (wide, r + thick),
                        (wide * 0.72f, r + thick * 1.3f),
                        (-wide * 0.72f, r + thick * 1.3f),
                        (-wide, r + thick),
                        (-wide, r),
                        (-wide * 0.7f, r - thick * 0.3f),
                        (wide * 0.7f, r - thick * 0.3f),
                        (wide, r),
                    ],
                    v => v is > 0.2f and < 0.42f or > 0.7f and < 0.9f ? main : edge,
                    52,
                    1
                );
            for (int i = 0; i < marks; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / marks);
                f.On(node, Stuff.Glow, 0)
                    .Ball(
                        V(sin * (r + thick * 1.3f), (i % 2 == 0 ? 1 : -1) * wide * 0.2f, cos * (r + thick * 1.3f)),
                        new(i % 3 == 0 ? 0.032f : 0.018f),
                        mark,
                        6,
                        4
                    );
            }
        }
        f.AddNode("sphere", "bob", 0, y, 0);
        f.AddNode("ring1", "sphere", 0, 0, 0);
        f.AddNode("ring2", "sphere", 0, 0, 0);
        f.AddNode("ring3", "sphere", 0, 0, 0);
        f.On("ring1", Stuff.Metal).Place = Matrix4x4.CreateRotationX(MathF.PI / 2);
        Hoop("ring1", 0.98f, 0.085f, 0.035f, blue, gold, 30, star);
        f.On("ring2", Stuff.Metal).Place = Matrix4x4.Identity;
        Hoop("ring2", 0.8f, 0.075f, 0.035f, gold, bronze, 0, star);
        f.On("ring3", Stuff.Metal).Place = Matrix4x4.CreateRotationX(MathF.PI / 2);
        Hoop("ring3", 0.63f, 0.05f, 0.03f, red, gold, 12, star);
        f.Shape.Place = Matrix4x4.Identity;
        // four small worlds on the second ring
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4 + 0.4f);
            f.On("ring2", Stuff.Metal)
                .Ball(
                    V(sin * 0.86f, 0, cos * 0.86f),
                    new(i == 0 ? 0.14f : 0.085f),
                    i switch
                    {
                        0 => moon,
                        1 => red,
                        2 => V(0.3f, 0.75f, 0.6f),
                        _ => blue,
                    },
                    13,
                    10
                );
        }
        f.AddNode("head", "sphere", 0, -0.24f, 0);
        f.HeadRadius = 0.29f;
        var c = f.HeadCenter;
        f.AddNode("rays", "head", c.X, c.Y, c.Z - 0.04f);
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            float far = i % 2 == 0 ? 0.5f : 0.42f;
            f.On("rays", Stuff.Glow, 0.8f)
                .Tube(
                    [
                        V(sin, cos, 0) * 0.2f,
                        V(sin, cos, 0) * 0.34f + V(cos, -sin, 0) * 0.02f,
                        V(sin, cos, 0) * far + V(cos, -sin, 0) * (i % 2 == 0 ? 0 : 0.07f),
                    ],
                    x => 0.085f * Taper(x, 0.8f),
                    x => Vector3.Lerp(sun, ray, x),
                    6,
                    6,
                    0.5f
                );
        }
        f.On("head", Stuff.Glow, 0.8f);
        Body.FaceBall(f, c, f.HeadRadius, p => p, sun, Vector3.Lerp(sun, ray, 0.4f));
        // a foot of clouds, and a crank that was tied down in vain
        f.On("bob", Stuff.Metal)
            .Turned(
                [
                    (0.02f, 0),
                    (0.04f, 0.5f),
                    (0.12f, 0.52f),
                    (0.17f, 0.4f),
                    (0.24f, 0.16f),
                    (0.42f, 0.1f),
                    (0.52f, 0.16f),
                    (0.56f, 0.2f),
                    (0.6f, 0),
                ],
                v => v is > 0.16f and < 0.36f || v > 0.8f ? gold : blue,
                24,
                3
            );
        foreach (float s in (float[])[-1, 1])
            f.Shape.Tube(
                [V(0, 0.5f, 0), V(s * 0.42f, 0.52f, 0), V(s * 0.84f, 0.86f, 0), V(s * 1.06f, 1.34f, 0), V(s * 1.08f, 1.62f, 0)],
                x => 0.075f - 0.02f * x,
                x => Vector3.Lerp(bronze, gold, x),
                9,
                18
            );
        foreach (float s in (float[])[-1, 1])
            f.Shape.Ball(V(s * 1.07f, 1.64f, 0), new(0.1f), red, 11, 8);
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            f.On("bob", Stuff.Cloth, 0.8f)
                .Ball(V(sin * 0.5f, 0.07f, cos * 0.5f), V(0.17f, 0.12f, 0.17f), moon, 11, 8, V(0.62f, 0.76f, 0.95f));
        }
        f.AddNode("crank", "bob", 0, 0.36f, 0.12f);
        f.On("crank", Stuff.Metal).Limb(default, V(0, 0, 0.2f), 0.035f, 0.035f, gold, null, 7);
        f.Shape.Limb(V(0, 0, 0.2f), V(0.2f, 0.05f, 0.22f), 0.032f, 0.032f, gold, null, 7);
        f.Shape.Limb(V(0.2f, 0.05f, 0.2f), V(0.2f, 0.05f, 0.36f), 0.045f, 0.045f, red, null, 8);
        f.On("crank", Stuff.Cloth, 0.7f, p => -p.Y * 1.4f)
            .Tube(
                [V(0.1f, 0.06f, 0.22f), V(0.12f, -0.12f, 0.27f), V(0.08f, -0.3f, 0.26f)],
                _ => 0.05f,
                _ => V(1, 0.93f, 0.62f),
                5,
                7,
                0.2f
            );
    }
}
