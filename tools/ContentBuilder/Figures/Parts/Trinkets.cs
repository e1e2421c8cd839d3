using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>
/// Small things, held, worn or carried. Each is about one unit high,
/// stands on y = 0 and looks along +z; "trinket" puts it in its place.
/// </summary>
static class Trinkets
{
    sealed record Paint(Vector3 Color, Vector3 Tip, Vector3 Rim);

    static readonly Dictionary<string, Action<Sculptor, Paint>> s_forms = new()
    {
        ["cup"] = Cup,
        ["pot"] = Pot,
        ["gourd"] = Gourd,
        ["book"] = Book,
        ["scroll"] = Scroll,
        ["abacus"] = Abacus,
        ["shell"] = Shell,
        ["leaf"] = Leaf,
        ["star"] = Star,
        ["flame"] = Flame,
        ["fish"] = Fish,
        ["coin"] = Coin,
        ["letter"] = Letter,
        ["steamer"] = Steamer,
        ["dumpling"] = Dumpling,
        ["drum"] = Drum,
        ["gong"] = Gong,
        ["flower"] = Flower,
        ["lamp"] = Lamp,
        ["feather"] = Feather,
        ["hive"] = Hive,
        ["bee"] = Bee,
        ["moon"] = Moon,
        ["crane"] = Crane,
        ["boat"] = Boat,
        ["pillow"] = Pillow,
        ["candle"] = Candle,
        ["rocket"] = Rocket,
        ["parasol"] = Parasol,
        ["cat"] = Cat,
        ["basket"] = Basket,
        ["stone"] = Stone,
        ["root"] = Root,
        ["hammer"] = Hammer,
        ["horn"] = Horn,
        ["bubble"] = Bubble,
        ["key"] = Key,
        ["pearl"] = Pearl,
        ["fan"] = Fan,
        ["bell"] = Bell,
        ["banner"] = Banner,
        ["stick"] = Stick,
        ["sparks"] = Sparks,
        ["broom"] = Broom,
        ["paper"] = Paper,
        ["wave"] = Wave,
        ["kite"] = Kite,
        ["bird"] = Bird,
        ["crystal"] = Crystal,
        ["bow"] = Bow,
        ["brush"] = Brush,
        ["spear"] = Spear,
    };

    /// <summary>Turned about its own axes first: turn (y), tilt (x), roll (z).</summary>
    [Keyword("trinket")]
    public static void Trinket(Figure f, FigureLine a)
    {
        var paint = new Paint(a.Color("color", "f2b63c"), a.Color("tip", "color"), a.Color("rim", "tip"));
        float size = a.Number("size", 0.15f),
            sway = a.Number("sway", 0);
        const float degree = MathF.PI / 180;
        if (!s_forms.TryGetValue(a.Word("of"), out var form))
            throw a.Fault($"no trinket is called '{a.Word("of")}'");
        f.On(a.Word("on", "handR"), Stuff.Cloth, a.Number("line", 1), sway > 0 ? _ => sway : null);
        f.Shape.Place =
            Matrix4x4.CreateScale(size)
            * Matrix4x4.CreateFromYawPitchRoll(a.Number("turn", 0) * degree, a.Number("tilt", 0) * degree, a.Number("roll", 0) * degree)
            * Matrix4x4.CreateTranslation(a.Number("x", 0), a.Number("y", 0), a.Number("z", 0));
        form(f.Shape, paint);
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <param name="roll">In radians.</param>
    public static void Put(
        Figure f,
        string node,
        string of,
        Vector3 color,
        Vector3 tip,
        Vector3 rim,
        float size,
        Vector3 at,
        float roll,
        float sway
    )
    {
        f.On(node, Stuff.Cloth, 0.8f, sway > 0 ? _ => sway : null);
        f.Shape.Place = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationZ(roll) * Matrix4x4.CreateTranslation(at);
        s_forms[of](f.Shape, new(color, tip, rim));
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>One more node, for what moves by itself.</summary>
    [Keyword("joint")]
    public static void Joint(Figure f, FigureLine a) =>
        f.AddNode(a.Word("name"), a.Word("on", "head"), a.Number("x", 0), a.Number("y", 0), a.Number("z", 0));

    /// <summary>A shaft through the hand, along +z.</summary>
    [Keyword("pole")]
    public static void Pole(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "8a5a34"),
            band = a.Color("band", "f2b63c");
        float length = a.Number("long", 1.5f),
            grip = a.Number("grip", 0.45f),
            thick = a.Number("thick", 0.026f),
            bend = a.Number("bend", 0);
        f.On(a.Word("on", "handR"), Stuff.Cloth);
        Vector3 At(float t) => V(0, -0.04f - bend * t * t, length * (t - grip));
        f.Shape.Tube([At(0), At(0.35f), At(0.7f), At(1)], x => thick * Swell(x * 0.94f + 0.03f, 0.12f), _ => color, 8, 10);
        if (a.Has("crook"))
        {
            // bends forward, so that a lamp can hang from it
            var top = At(0.98f);
            f.Shape.Tube(
                [top, top + V(0, -0.03f, 0.14f), top + V(0, -0.15f, 0.22f), top + V(0, -0.27f, 0.14f), top + V(0, -0.27f, 0.05f)],
                x => thick * (1 - 0.5f * x),
                _ => color,
                8,
                12
            );
        }
        if (!a.Has("band"))
            return;
        f.On(a.Word("on", "handR"), Stuff.Metal, 0.7f);
        foreach (float t in (float[])[0.03f, grip - 0.1f, grip + 0.1f, 0.95f])
            f.Shape.Tube([At(t - 0.012f), At(t + 0.012f)], _ => thick * 1.45f, _ => band, 8, 3);
    }

    static Sculptor As(this Sculptor s, Stuff stuff)
    {
        s.Stuff = stuff;
        return s;
    }

    static Vector3 Light(Vector3 color, float much = 0.3f) => Vector3.Lerp(color, Vector3.One, much);

    static Vector3 Round(float angle, float radius, float y = 0) => V(MathF.Sin(angle) * radius, y, MathF.Cos(angle) * radius);

    static void Cup(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal)
            .Turned(
                [(0, 0), (0, 0.28f), (0.1f, 0.3f), (0.5f, 0.48f), (0.8f, 0.5f), (0.8f, 0.42f), (0.6f, 0.36f), (0.6f, 0)],
                v =>
                    v switch
                    {
                        > 0.86f => p.Tip,
                        > 0.5f => p.Rim,
                        _ => p.Color,
                    },
                14,
                1
            );
    }

    static void Pot(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal).Ball(V(0, 0.4f, 0), V(0.46f, 0.4f, 0.46f), p.Color, 16, 11, p.Tip);
        s.Tube([V(0, 0.35f, 0.36f), V(0, 0.45f, 0.62f), V(0, 0.78f, 0.76f)], x => 0.12f - 0.06f * x, _ => p.Color, 8, 6);
        s.Tube([V(0, 0.66f, -0.3f), V(0, 0.78f, -0.72f), V(0, 0.3f, -0.72f), V(0, 0.2f, -0.38f)], _ => 0.055f, _ => p.Rim, 7, 10);
        s.Turned([(0.7f, 0.3f), (0.78f, 0.3f), (0.84f, 0.08f), (0.9f, 0.09f), (0.98f, 0)], _ => p.Rim, 12, 2);
    }

    static void Gourd(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal)
            .Turned(
                [
                    (0, 0),
                    (0.02f, 0.24f),
                    (0.25f, 0.38f),
                    (0.48f, 0.26f),
                    (0.56f, 0.17f),
                    (0.7f, 0.24f),
                    (0.85f, 0.19f),
                    (0.95f, 0.06f),
                    (1.04f, 0.05f),
                ],
                v => Vector3.Lerp(p.Tip, p.Color, v * 1.6f),
                14,
                2
            );
        s.As(Stuff.Cloth).Ring(V(0, 0.555f, 0), 0.17f, 0.045f, p.Rim, 12, 5);
        s.Ball(V(0, 1.05f, 0), V(0.08f, 0.07f, 0.08f), p.Rim, 8, 5);
        s.Tube([V(0.15f, 0.55f, 0.08f), V(0.36f, 0.4f, 0.2f), V(0.36f, 0.1f, 0.2f)], x => 0.03f + 0.04f * x, _ => p.Rim, 5, 6);
    }

    static void Book(Sculptor s, Paint p)
    {
        s.Block(V(0, 0.5f, 0), V(0.36f, 0.5f, 0.1f), p.Color);
        s.Block(V(0.03f, 0.5f, 0), V(0.355f, 0.46f, 0.07f), Light(p.Tip, 0.6f));
        s.Block(V(0.02f, 0.62f, 0.105f), V(0.12f, 0.26f, 0.012f), Light(p.Rim, 0.5f));
        for (int i = 0; i < 4; i++)
            s.Block(V(-0.28f, 0.2f + 0.2f * i, 0), V(0.085f, 0.015f, 0.112f), p.Rim);
    }

    static void Scroll(Sculptor s, Paint p)
    {
        s.Tube([V(-0.4f, 0, 0), V(0.4f, 0, 0)], _ => 0.14f, _ => p.Color, 10, 4);
        s.Tube([V(-0.07f, 0, 0), V(0.07f, 0, 0)], _ => 0.165f, _ => p.Tip, 10, 3);
        foreach (var (_, x) in Sides)
            s.As(Stuff.Metal).Limb(V(x * 0.4f, 0, 0), V(x * 0.54f, 0, 0), 0.06f, 0.085f, p.Rim, null, 8);
    }

    static void Abacus(Sculptor s, Paint p)
    {
        foreach (float y in (float[])[0, 0.62f, 0.9f])
            s.As(Stuff.Metal).Block(V(0, y, 0), V(0.75f, 0.045f, 0.07f), p.Color);
        foreach (var (_, x) in Sides)
            s.Block(V(x * 0.75f, 0.45f, 0), V(0.045f, 0.495f, 0.07f), p.Color);
        for (int i = 0; i < 6; i++)
        {
            float x = -0.6f + 0.24f * i;
            s.Tube([V(x, 0.02f, 0), V(x, 0.88f, 0)], _ => 0.014f, _ => p.Rim, 4, 2);
            for (int k = 0; k < 4; k++)
                s.Ball(
                    V(x, k == 3 ? (i % 2 == 0 ? 0.72f : 0.81f) : 0.1f + 0.115f * k + (k >= i % 4 ? 0.12f : 0), 0),
                    V(0.1f, 0.055f, 0.1f),
                    k == 3 ? p.Rim : p.Tip,
                    8,
                    5
                );
        }
    }

    /// <summary>A scallop, open side up.</summary>
    static void Shell(Sculptor s, Paint p)
    {
        for (int i = -3; i < 4; i++)
        {
            var way = V(MathF.Sin(i * 0.36f), MathF.Cos(i * 0.36f), 0);
            s.As(Stuff.Metal)
                .Tube(
                    [V(0, 0, 0), way * 0.5f + V(0, 0, 0.17f), way * (0.95f - 0.03f * i * i)],
                    x => 0.05f + 0.13f * Swell(x * 0.72f, 0.8f),
                    x => Vector3.Lerp(p.Tip, p.Color, x),
                    7,
                    7,
                    0.75f,
                    V(way.Y, -way.X, 0)
                );
        }
        s.Ball(V(0, 0.02f, 0.02f), V(0.2f, 0.1f, 0.1f), p.Rim, 8, 5);
    }

    static void Leaf(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair)
            .Tube(
                [V(0, 0, 0), V(0, 0.3f, 0.09f), V(0, 0.65f, 0.08f), V(0, 1, -0.06f)],
                x => 0.3f * Swell(MathF.Pow(x, 0.75f) * 0.94f + 0.05f, 0.9f),
                x => Vector3.Lerp(p.Tip, p.Color, x),
                8,
                9,
                0.16f
            );
        s.As(Stuff.Cloth).Tube([V(0, -0.22f, 0), V(0, 0.3f, 0.14f), V(0, 0.88f, 0.06f)], _ => 0.026f, _ => p.Rim, 5, 6);
    }

    static void Star(Sculptor s, Paint p)
    {
        for (int i = 0; i < 5; i++)
            s.As(Stuff.Glow)
                .Tube(
                    [
                        V(0, 0.5f, 0),
                        Round(i * MathF.Tau / 5, 0.25f) is var d ? V(d.X, 0.5f + d.Z, 0) : default,
                        V(d.X * 2, 0.5f + d.Z * 2, 0),
                    ],
                    x => 0.2f * Taper(x, 0.9f),
                    x => Vector3.Lerp(p.Color, p.Tip, x),
                    6,
                    4,
                    0.5f,
                    V(d.Z, -d.X, 0)
                );
    }

    static void Flame(Sculptor s, Paint p)
    {
        s.As(Stuff.Glow)
            .Tube(
                [V(0, 0, 0), V(0.08f, 0.3f, 0), V(-0.06f, 0.65f, 0), V(0.05f, 1, 0)],
                x => 0.3f * Swell(MathF.Pow(x, 0.55f) * 0.93f + 0.06f, 0.9f),
                x => Vector3.Lerp(p.Color, p.Tip, x),
                9,
                10
            );
        s.Tube(
            [V(0, 0.04f, 0.12f), V(0.04f, 0.25f, 0.2f), V(0, 0.5f, 0.12f)],
            x => 0.16f * Swell(MathF.Pow(x, 0.6f) * 0.93f + 0.06f, 0.9f),
            _ => Light(p.Color, 0.7f),
            8,
            7
        );
    }

    static void Fish(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal)
            .Tube(
                [V(0, 0.5f, 0.5f), V(0, 0.52f, 0.1f), V(0, 0.5f, -0.3f), V(0, 0.5f, -0.55f)],
                x => 0.25f * Swell(MathF.Pow(x, 0.7f) * 0.9f + 0.07f, 0.7f),
                x => Vector3.Lerp(p.Color, p.Tip, x),
                10,
                10,
                0.6f,
                Vector3.UnitY
            );
        foreach (float up in (float[])[1, -1])
            s.Tube(
                [V(0, 0.5f, -0.45f), V(0, 0.5f + up * 0.18f, -0.7f), V(0, 0.5f + up * 0.3f, -0.95f)],
                x => 0.11f * Swell(x * 0.9f + 0.08f),
                _ => p.Tip,
                6,
                5,
                0.3f,
                Vector3.UnitY
            );
        foreach (var (_, x) in Sides)
            s.As(Stuff.Cloth).Ball(V(x * 0.1f, 0.56f, 0.28f), new(0.045f), Dark, 6, 4);
    }

    static void Coin(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal)
            .Grid(
                20,
                6,
                (u, v) =>
                {
                    float angle = u * MathF.Tau,
                        hole = 0.15f / MathF.Max(MathF.Abs(MathF.Cos(angle)), MathF.Abs(MathF.Sin(angle)));
                    var (radius, z) = ((int)MathF.Round(v * 6) % 6) switch
                    {
                        0 => (hole, 0.06f),
                        1 => (0.4f, 0.06f),
                        2 => (0.5f, 0.09f),
                        3 => (0.5f, -0.09f),
                        4 => (0.4f, -0.06f),
                        _ => (hole, -0.06f),
                    };
                    return V(radius * MathF.Cos(angle), 0.5f + radius * MathF.Sin(angle), z);
                },
                (_, v) => v is > 0.2f and < 0.7f ? p.Tip : p.Color,
                fixedU: true,
                fixedV: true
            );
    }

    static void Letter(Sculptor s, Paint p)
    {
        s.Block(V(0, 0.35f, 0), V(0.55f, 0.35f, 0.03f), p.Color);
        foreach (var (_, x) in Sides)
            s.Tube([V(x * 0.53f, 0.66f, 0.035f), V(0, 0.32f, 0.045f)], _ => 0.02f, _ => p.Color * 0.75f, 4, 2);
        s.As(Stuff.Metal).Ball(V(0, 0.32f, 0.05f), V(0.12f, 0.12f, 0.04f), p.Rim, 9, 5);
    }

    /// <summary>Two baskets of bamboo with a lid, and steam.</summary>
    static void Steamer(Sculptor s, Paint p)
    {
        for (int i = 0; i < 2; i++)
        {
            float y = 0.36f * i;
            s.As(Stuff.Hair).Turned([(y, 0), (y, 0.56f), (y + 0.3f, 0.56f), (y + 0.3f, 0)], _ => p.Color, 16, 1);
            s.Ring(V(0, y + 0.29f, 0), 0.56f, 0.05f, p.Rim, 18, 5);
            s.Ring(V(0, y + 0.04f, 0), 0.56f, 0.035f, p.Rim, 18, 5);
        }
        s.Turned(
            [(0.7f, 0.58f), (0.78f, 0.55f), (0.9f, 0.2f), (0.92f, 0.09f), (1, 0.1f), (1.02f, 0)],
            v => Vector3.Lerp(p.Rim, p.Tip, v),
            16,
            2
        );
    }

    static void Dumpling(Sculptor s, Paint p)
    {
        s.Ball(V(0, 0.34f, 0), V(0.5f, 0.36f, 0.5f), p.Color, 14, 9, p.Color * 0.92f);
        for (int i = 0; i < 9; i++)
            s.Tube(
                [Round(i * 0.7f, 0.4f, 0.5f), Round(i * 0.7f + 0.3f, 0.22f, 0.69f), Round(i * 0.7f + 0.5f, 0.05f, 0.78f)],
                x => 0.09f * Swell(x * 0.8f + 0.15f),
                _ => Light(p.Color, 0.15f),
                6,
                5
            );
        s.As(Stuff.Glow).Ball(V(0, 0.8f, 0), new(0.07f), p.Rim, 7, 5);
    }

    /// <summary>Lies on its side: the skins look along z.</summary>
    static void Drum(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal).Tube([V(0, 0.5f, -0.3f), V(0, 0.5f, 0), V(0, 0.5f, 0.3f)], x => 0.42f + 0.09f * Swell(x), _ => p.Color, 18, 7);
        foreach (float z in (float[])[-1, 1])
        {
            s.As(Stuff.Skin).Ball(V(0, 0.5f, z * 0.3f), V(0.41f, 0.41f, 0.05f), p.Tip, 16, 6);
            for (int i = 0; i < 10; i++)
                s.As(Stuff.Metal)
                    .Ball(
                        V(0, 0.5f, z * 0.25f) + Round(i * MathF.Tau / 10, 0.455f) is var q
                            ? V(q.X, 0.5f + q.Z - z * 0.25f, z * 0.25f)
                            : default,
                        new(0.045f),
                        p.Rim,
                        6,
                        4
                    );
        }
    }

    static void Gong(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal).Ball(V(0, 0.5f, 0), V(0.5f, 0.5f, 0.07f), p.Color, 20, 8);
        s.Ball(V(0, 0.5f, 0.06f), V(0.17f, 0.17f, 0.07f), p.Tip, 12, 6);
        s.Tube(
            [.. Enumerable.Range(0, 13).Select(i => Round(i * MathF.Tau / 12, 0.49f) is var d ? V(d.X, 0.5f + d.Z, 0) : default)],
            _ => 0.055f,
            _ => p.Rim,
            6,
            24
        );
        s.As(Stuff.Cloth).Tube([V(-0.25f, 0.93f, 0), V(0, 1.25f, 0), V(0.25f, 0.93f, 0)], _ => 0.03f, _ => p.Rim * 0.6f, 5, 6);
    }

    static void Flower(Sculptor s, Paint p)
    {
        for (int ring = 0; ring < 2; ring++)
        for (int i = 0; i < 5; i++)
        {
            var d = Round((i + ring * 0.5f) * MathF.Tau / 5, 1);
            float k = ring == 0 ? 0.52f : 0.34f;
            s.As(Stuff.Cloth)
                .Tube(
                    [
                        V(0, 0.5f, 0.02f),
                        V(d.X * k * 0.6f, 0.5f + d.Z * k * 0.6f, 0.1f + 0.1f * ring),
                        V(d.X * k, 0.5f + d.Z * k, 0.08f + 0.18f * ring),
                    ],
                    x => k * 0.5f * Swell(x * 0.78f + 0.18f, 0.6f),
                    x => Vector3.Lerp(p.Tip, p.Color, x),
                    7,
                    5,
                    0.3f,
                    V(d.Z, -d.X, 0)
                );
        }
        s.As(Stuff.Glow).Ball(V(0, 0.5f, 0.17f), new(0.1f), p.Rim, 8, 5);
    }

    /// <summary>Hangs from its own top at y = 0.</summary>
    static void Lamp(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth).Tube([V(0, 0, 0), V(0, -0.2f, 0)], _ => 0.025f, _ => p.Rim, 5, 2);
        s.As(Stuff.Glow).Ball(V(0, -0.58f, 0), V(0.4f, 0.38f, 0.4f), p.Color, 14, 10, Vector3.Lerp(p.Color, p.Tip, 0.6f));
        for (int i = 0; i < 6; i++)
            s.As(Stuff.Cloth)
                .Tube(
                    [
                        Round(i * MathF.Tau / 6, 0.16f, -0.23f),
                        Round(i * MathF.Tau / 6, 0.415f, -0.58f),
                        Round(i * MathF.Tau / 6, 0.16f, -0.93f),
                    ],
                    _ => 0.016f,
                    _ => p.Tip,
                    4,
                    7
                );
        foreach (float y in (float[])[-0.22f, -0.95f])
            s.As(Stuff.Metal).Turned([(y + 0.05f, 0), (y + 0.05f, 0.19f), (y - 0.05f, 0.19f), (y - 0.05f, 0)], _ => p.Rim, 10, 1);
        s.As(Stuff.Cloth).Tube([V(0, -0.98f, 0), V(0.02f, -1.2f, 0), V(0, -1.5f, 0)], x => 0.04f + 0.06f * x, _ => p.Tip, 6, 4);
    }

    static void Feather(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair)
            .Tube(
                [V(0, 0.08f, 0), V(0.05f, 0.4f, 0.05f), V(0.04f, 0.75f, 0.02f), V(-0.12f, 1.05f, -0.1f)],
                x => 0.17f * Swell(MathF.Pow(x, 0.9f) * 0.9f + 0.08f, 0.55f),
                x => x > 0.72f ? p.Tip : p.Color,
                7,
                11,
                0.2f
            );
        s.As(Stuff.Cloth).Tube([V(0, -0.15f, 0), V(0.05f, 0.4f, 0.08f), V(0, 0.9f, 0.02f)], x => 0.024f * (1.2f - x), _ => p.Rim, 5, 6);
    }

    static void Hive(Sculptor s, Paint p)
    {
        for (int i = 0; i < 6; i++)
            s.As(Stuff.Hair)
                .Ring(
                    V(0, 0.1f + 0.15f * i, 0),
                    0.42f * MathF.Sqrt(1 - i * i / 40f) - 0.045f * i,
                    0.11f,
                    i % 2 == 0 ? p.Color : p.Tip,
                    16,
                    7
                );
        s.Ball(V(0, 0.92f, 0), V(0.2f, 0.12f, 0.2f), p.Color, 10, 6);
        s.Ball(V(0, 0.4f, 0), V(0.4f, 0.45f, 0.4f), p.Tip, 12, 8);
        s.As(Stuff.Cloth).Ball(V(0, 0.24f, 0.47f), V(0.11f, 0.1f, 0.05f), Dark, 8, 5);
    }

    static void Bee(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair)
            .Tube(
                [V(0, 0.4f, 0.42f), V(0, 0.42f, 0), V(0, 0.36f, -0.45f)],
                x => 0.3f * Swell(x * 0.92f + 0.05f, 0.55f),
                x => ((int)(x * 7) & 1) == 0 ? p.Color : Dark,
                10,
                14
            );
        foreach (var (_, x) in Sides)
        {
            s.As(Stuff.Glow)
                .Tube(
                    [V(x * 0.08f, 0.6f, 0.05f), V(x * 0.35f, 0.95f, -0.05f), V(x * 0.55f, 1.05f, -0.25f)],
                    k => 0.2f * Swell(k * 0.8f + 0.17f, 0.7f),
                    _ => p.Tip,
                    7,
                    6,
                    0.2f
                );
            s.As(Stuff.Cloth).Ball(V(x * 0.13f, 0.48f, 0.36f), new(0.07f), Dark, 6, 4);
        }
    }

    /// <summary>A crescent, open to the left.</summary>
    static void Moon(Sculptor s, Paint p) =>
        s.As(Stuff.Glow)
            .Tube(
                [.. Enumerable.Range(0, 9).Select(i => Round(0.35f + i * 0.31f, 0.42f) is var d ? V(d.X, 0.5f + d.Z, 0) : default)],
                x => 0.15f * Swell(x * 0.98f + 0.01f, 0.9f),
                x => Vector3.Lerp(p.Color, p.Tip, x),
                8,
                20,
                0.6f,
                Vector3.UnitZ
            );

    /// <summary>Folded from paper.</summary>
    static void Crane(Sculptor s, Paint p)
    {
        void Fold(Vector3 from, Vector3 to, float wide, Vector3 across, Vector3 color) =>
            s.As(Stuff.Cloth).Tube([from, to], x => wide * (1 - x) + 0.012f, _ => color, 4, 2, 0.25f, across, true);
        Fold(V(0, 0.3f, -0.1f), V(0, 0.42f, 0.3f), 0.2f, Vector3.UnitY, p.Color);
        Fold(V(0, 0.32f, 0.12f), V(0, 0.95f, 0.5f), 0.1f, Vector3.UnitZ, p.Color);
        Fold(V(0, 0.93f, 0.48f), V(0, 0.78f, 0.78f), 0.07f, Vector3.UnitY, p.Rim);
        Fold(V(0, 0.3f, -0.1f), V(0, 0.85f, -0.62f), 0.13f, Vector3.UnitZ, p.Tip);
        foreach (var (_, x) in Sides)
            Fold(V(x * 0.03f, 0.34f, 0.02f), V(x * 0.75f, 0.85f, -0.08f), 0.3f, Vector3.UnitZ, Vector3.Lerp(p.Color, p.Tip, 0.4f));
    }

    static void Boat(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth)
            .Grid(
                4,
                3,
                (u, v) =>
                {
                    int corner = (int)MathF.Round(u * 4) % 4;
                    float k = v switch
                        {
                            < 0.2f => 0,
                            < 0.5f => 0.5f,
                            < 0.9f => 1,
                            _ => 0.8f,
                        },
                        y = v switch
                        {
                            < 0.5f => 0,
                            < 0.9f => 0.36f,
                            _ => 0.2f,
                        };
                    return corner switch
                    {
                        0 => V(0.26f * k, y, 0),
                        1 => V(0, y + (k == 1 ? 0.2f : 0), 0.9f * k),
                        2 => V(-0.26f * k, y, 0),
                        _ => V(0, y + (k == 1 ? 0.2f : 0), -0.9f * k),
                    };
                },
                (_, v) => v > 0.9f ? p.Tip : p.Color,
                facets: true,
                fixedU: true,
                fixedV: true
            );
        s.Tube([V(0, 0.2f, 0), V(0, 0.95f, 0)], x => 0.34f * (1 - x) + 0.01f, _ => p.Rim, 4, 2, 0.2f, Vector3.UnitZ, true);
    }

    /// <summary>Lies along x.</summary>
    static void Pillow(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth)
            .Tube(
                [V(-0.7f, 0, 0), V(0, 0, 0), V(0.7f, 0, 0)],
                x => 0.27f + 0.03f * Swell(x),
                x => x is < 0.14f or > 0.86f ? p.Tip : p.Color,
                14,
                15
            );
        foreach (var (_, x) in Sides)
        {
            s.Ball(V(x * 0.7f, 0, 0), V(0.03f, 0.26f, 0.26f), p.Tip * 0.9f, 12, 8);
            s.As(Stuff.Metal).Ball(V(x * 0.73f, 0, 0), V(0.03f, 0.09f, 0.09f), p.Rim, 8, 5);
        }
    }

    static void Candle(Sculptor s, Paint p)
    {
        s.As(Stuff.Skin).Turned([(0, 0), (0, 0.17f), (0.7f, 0.16f), (0.74f, 0.1f), (0.7f, 0)], _ => p.Color, 12, 1);
        foreach (float angle in (float[])[0.4f, 2, 4])
            s.Limb(Round(angle, 0.15f, 0.7f), Round(angle, 0.17f, 0.45f + 0.05f * angle), 0.04f, 0.055f, Light(p.Color), null, 6);
        s.As(Stuff.Glow)
            .Tube(
                [V(0, 0.75f, 0), V(0.02f, 0.9f, 0), V(0, 1.15f, 0)],
                x => 0.1f * Swell(MathF.Pow(x, 0.6f) * 0.93f + 0.06f, 0.9f),
                x => Vector3.Lerp(p.Tip, p.Rim, x),
                8,
                7
            );
    }

    static void Rocket(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth).Tube([V(0, -0.7f, -0.1f), V(0, 0.4f, -0.1f)], _ => 0.025f, _ => Wood, 5, 2);
        s.Turned(
            [(0, 0), (0, 0.15f), (0.7f, 0.15f), (0.7f, 0.22f), (1.05f, 0)],
            v =>
                v > 0.62f ? p.Tip
                : ((int)(v * 9) & 1) == 0 ? p.Color
                : p.Rim,
            10,
            3
        );
    }

    /// <summary>Open; its stick goes down from the canopy at y = 1.</summary>
    static void Parasol(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth)
            .Grid(
                32,
                8,
                (u, v) =>
                {
                    float k = v < 0.56f ? v / 0.56f : 1 - (v - 0.56f) / 0.44f,
                        angle = u * MathF.Tau,
                        rib = MathF.Abs(MathF.Cos(angle * 4));
                    float r = 0.95f * k * (1 - 0.05f * k * (1 - rib));
                    return V(
                        MathF.Sin(angle) * r,
                        1.02f - 0.4f * k * k - 0.05f * k * (1 - rib) - (v < 0.56f ? 0 : 0.03f),
                        MathF.Cos(angle) * r
                    );
                },
                (u, v) =>
                    v switch
                    {
                        >= 0.56f => p.Color * 0.7f,
                        > 0.45f => p.Rim,
                        > 0.2f and < 0.33f => p.Tip,
                        _ => p.Color,
                    },
                fixedU: true,
                fixedV: true
            );
        s.Tube([V(0, -0.5f, 0), V(0, 1.1f, 0)], _ => 0.03f, _ => Wood, 7, 2);
        s.As(Stuff.Metal).Ball(V(0, 1.06f, 0), new(0.06f), Gold, 8, 5);
    }

    /// <summary>Asleep, rolled up.</summary>
    static void Cat(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair).Ball(V(0, 0.26f, 0), V(0.56f, 0.28f, 0.44f), p.Color, 14, 9, p.Tip);
        s.Ball(V(0.34f, 0.36f, 0.26f), V(0.25f, 0.22f, 0.22f), p.Color, 12, 8);
        foreach (var (_, x) in Sides)
        {
            s.Tube(
                [V(0.34f + x * 0.13f, 0.5f, 0.24f), V(0.34f + x * 0.19f, 0.72f, 0.22f)],
                k => 0.11f * (1 - k) + 0.01f,
                _ => p.Color,
                6,
                3
            );
            s.As(Stuff.Cloth)
                .Tube(
                    [V(0.34f + x * 0.05f, 0.37f, 0.475f), V(0.34f + x * 0.1f, 0.34f, 0.475f), V(0.34f + x * 0.15f, 0.37f, 0.455f)],
                    _ => 0.013f,
                    _ => Dark,
                    4,
                    5
                );
            s.As(Stuff.Hair);
        }
        s.Ball(V(0.34f, 0.3f, 0.45f), V(0.035f, 0.025f, 0.03f), p.Rim, 6, 4);
        s.Tube(
            [V(-0.5f, 0.2f, 0), V(-0.5f, 0.14f, 0.34f), V(-0.12f, 0.1f, 0.5f), V(0.16f, 0.14f, 0.48f)],
            x => 0.085f * Swell(x * 0.8f + 0.18f, 0.4f),
            x => x > 0.7f ? p.Tip : p.Color,
            8,
            12
        );
        for (int i = 0; i < 3; i++)
            s.Tube(
                [V(-0.3f + 0.2f * i, 0.4f, -0.24f), V(-0.3f + 0.2f * i, 0.55f, 0), V(-0.3f + 0.2f * i, 0.43f, 0.24f)],
                x => 0.045f * Swell(x),
                _ => p.Tip,
                5,
                6
            );
    }

    static void Basket(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair)
            .Turned(
                [
                    (0, 0),
                    (0, 0.34f),
                    (0.14f, 0.4f),
                    (0.28f, 0.43f),
                    (0.42f, 0.46f),
                    (0.56f, 0.48f),
                    (0.7f, 0.5f),
                    (0.7f, 0.42f),
                    (0.5f, 0.38f),
                    (0.5f, 0),
                ],
                v =>
                    v > 0.8f ? p.Rim
                    : ((int)(v * 20) & 1) == 0 ? p.Color
                    : p.Tip,
                16,
                2
            );
        s.Ring(V(0, 0.7f, 0), 0.48f, 0.06f, p.Tip, 18, 6);
    }

    static void Stone(Sculptor s, Paint p)
    {
        s.As(Stuff.Skin)
            .Grid(
                7,
                5,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau + v);
                    float y = v * 0.9f,
                        r = v is <= 0 or >= 1 ? 0 : 0.46f + 0.07f * MathF.Sin(u * 19 + v * 7);
                    return V(sin * r, y + 0.05f * MathF.Sin(u * 12), cos * r * 0.8f);
                },
                (u, v) => Vector3.Lerp(p.Color, p.Tip, 0.5f + 0.5f * MathF.Sin(u * 31 + v * 17)),
                facets: true
            );
    }

    /// <summary>A ginseng with arms and legs.</summary>
    static void Root(Sculptor s, Paint p)
    {
        s.As(Stuff.Skin)
            .Tube([V(0, 0.95f, 0), V(0.03f, 0.7f, 0), V(0, 0.4f, 0)], x => 0.2f * Swell(x * 0.7f + 0.2f, 0.6f), _ => p.Color, 9, 7);
        foreach (var (_, x) in Sides)
        {
            s.Tube([V(0, 0.45f, 0), V(x * 0.17f, 0.2f, 0.03f), V(x * 0.1f, -0.1f, 0)], k => 0.12f * Taper(k, 0.7f), _ => p.Color, 7, 6);
            s.Tube([V(0, 0.72f, 0), V(x * 0.3f, 0.66f, 0.04f), V(x * 0.42f, 0.86f, 0)], k => 0.08f * Taper(k, 0.7f), _ => p.Color, 6, 6);
            s.As(Stuff.Hair)
                .Tube(
                    [V(0, 0.95f, 0), V(x * 0.2f, 1.25f, 0), V(x * 0.5f, 1.3f, 0.1f)],
                    k => 0.14f * Swell(k * 0.9f + 0.08f),
                    _ => p.Tip,
                    6,
                    6,
                    0.3f
                );
            s.As(Stuff.Skin);
        }
        s.As(Stuff.Glow).Ball(V(0, 1.15f, 0.05f), new(0.1f), p.Rim, 8, 5);
    }

    static void Hammer(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth).Tube([V(0, -0.35f, 0), V(0, 0.8f, 0)], _ => 0.05f, _ => Wood, 8, 2);
        s.As(Stuff.Metal)
            .Tube(
                [V(-0.42f, 0.82f, 0), V(-0.36f, 0.82f, 0), V(0, 0.82f, 0), V(0.36f, 0.82f, 0), V(0.42f, 0.82f, 0)],
                x => x is < 0.08f or > 0.92f ? 0.19f : 0.22f - 0.05f * Swell(x),
                x => x is < 0.2f or > 0.8f ? p.Tip : p.Color,
                8,
                11,
                1,
                Vector3.UnitY
            );
        s.Ring(V(0, 0.62f, 0), 0.06f, 0.035f, p.Rim, 8, 5);
    }

    /// <summary>Blown at the lower end.</summary>
    static void Horn(Sculptor s, Paint p) =>
        s.As(Stuff.Metal)
            .Tube(
                [V(0, 0, 0), V(0, 0.5f, 0.02f), V(0, 0.95f, 0.1f), V(0, 1.25f, 0.32f), V(0, 1.3f, 0.34f)],
                x => x > 0.97f ? 0.02f : 0.035f + 0.3f * MathF.Pow(x, 7),
                x =>
                    x > 0.9f ? p.Tip
                    : ((int)(x * 9) & 3) == 3 ? p.Rim
                    : p.Color,
                12,
                24
            );

    static void Bubble(Sculptor s, Paint p)
    {
        s.As(Stuff.Jelly).Ball(V(0, 0.5f, 0), new(0.5f), p.Color, 14, 10, p.Tip);
        s.As(Stuff.Glow).Ball(V(-0.18f, 0.7f, 0.36f), V(0.1f, 0.12f, 0.06f), Vector3.One, 7, 5);
    }

    static void Key(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal).Tube([V(0, 0, 0), V(0, 0.7f, 0)], _ => 0.05f, _ => p.Color, 7, 2);
        s.Tube(
            [.. Enumerable.Range(0, 9).Select(i => Round(i * MathF.Tau / 8, 0.18f) is var d ? V(d.X, 0.85f + d.Z, 0) : default)],
            _ => 0.055f,
            _ => p.Color,
            6,
            16
        );
        foreach (float y in (float[])[0.05f, 0.2f])
            s.Block(V(0.12f, y, 0), V(0.1f, 0.045f, 0.035f), p.Tip);
    }

    static void Pearl(Sculptor s, Paint p)
    {
        s.As(Stuff.Glow).Ball(V(0, 0.5f, 0), new(0.42f), p.Color, 14, 10, p.Tip);
        s.Ball(V(-0.16f, 0.66f, 0.3f), V(0.11f, 0.11f, 0.08f), Vector3.One, 8, 5);
    }

    /// <summary>Open: its ribs leave from y = 0.</summary>
    static void Fan(Sculptor s, Paint p)
    {
        for (int i = -5; i < 6; i++)
        {
            var way = V(MathF.Sin(i * 0.25f), MathF.Cos(i * 0.25f), 0.02f * (i & 1));
            s.As(Stuff.Cloth)
                .Tube(
                    [way * 0.34f, way * 0.7f, way],
                    x => 0.045f + 0.085f * x,
                    x =>
                        x switch
                        {
                            > 0.82f => p.Rim,
                            > 0.5f => p.Tip,
                            _ => p.Color,
                        },
                    5,
                    7,
                    0.12f,
                    V(way.Y, -way.X, i % 2 == 0 ? 0.25f : -0.25f)
                );
            s.As(Stuff.Metal).Tube([default, way * 0.42f], _ => 0.022f, _ => p.Rim, 5, 2);
        }
        s.Ball(default, new(0.06f), p.Rim, 8, 5);
    }

    /// <summary>With a handle above.</summary>
    static void Bell(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal)
            .Turned(
                [(0.72f, 0), (0.7f, 0.15f), (0.55f, 0.25f), (0.2f, 0.32f), (0, 0.44f), (-0.04f, 0.42f), (0.05f, 0.3f), (0.06f, 0)],
                v =>
                    v switch
                    {
                        > 0.74f => Dark,
                        > 0.48f and < 0.62f => p.Rim,
                        _ => p.Color,
                    },
                16,
                2
            );
        s.Tube([V(0, 0.7f, 0), V(0, 1.1f, 0)], _ => 0.06f, _ => p.Tip, 8, 3);
        s.Ball(V(0, -0.03f, 0), new(0.1f), p.Rim, 8, 5);
    }

    /// <summary>On a stick; the cloth flies along -x.</summary>
    static void Banner(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth).Tube([V(0, -0.4f, 0), V(0, 1, 0)], _ => 0.025f, _ => Wood, 6, 2);
        s.Tube(
            [V(0, 0.7f, 0), V(-0.35f, 0.72f, 0.08f), V(-0.7f, 0.66f, -0.05f), V(-1.1f, 0.72f, 0.04f)],
            x => 0.27f * (1 - x) + 0.01f,
            x => x is > 0.2f and < 0.4f ? p.Tip : p.Color,
            6,
            11,
            0.08f,
            Vector3.UnitY
        );
        s.As(Stuff.Metal).Ball(V(0, 1.04f, 0), V(0.05f, 0.08f, 0.05f), p.Rim, 7, 5);
    }

    static void Stick(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth).Tube([V(0, -0.15f, 0), V(0, 0.85f, 0)], _ => 0.045f, _ => p.Color, 7, 2);
        s.Ball(V(0, 0.9f, 0), new(0.12f), p.Tip, 9, 6);
    }

    static void Sparks(Sculptor s, Paint p)
    {
        for (int i = 0; i < 9; i++)
        {
            var at = Round(i * 2.4f, 0.14f + 0.05f * i, 0.1f + 0.11f * i);
            s.As(Stuff.Glow)
                .Tube([at - V(0, 0.09f, 0), at, at + V(0, 0.12f, 0)], x => 0.06f * Swell(x), _ => i % 2 == 0 ? p.Color : p.Tip, 4, 4);
        }
    }

    /// <summary>A breaker that rolls over towards +x.</summary>
    static void Wave(Sculptor s, Paint p)
    {
        for (int i = 0; i < 3; i++)
        {
            float k = 1 - 0.24f * i,
                z = 0.14f * (i - 1);
            s.As(Stuff.Hair)
                .Tube(
                    [
                        V(-0.35f, -0.1f, z),
                        V(-0.3f, 0.4f * k, z),
                        V(0, 0.8f * k, z),
                        V(0.42f * k, 0.74f * k, z),
                        V(0.56f * k, 0.42f * k, z),
                        V(0.36f * k, 0.3f * k, z),
                    ],
                    x => 0.25f * k * MathF.Pow(1 - x, 0.55f) + 0.005f,
                    x => Vector3.Lerp(p.Color, p.Tip, x * 1.3f),
                    8,
                    14,
                    0.8f,
                    Vector3.UnitZ
                );
        }
        foreach (var (x, y, r) in ((float, float, float)[])[(0.62f, 0.5f, 0.07f), (0.74f, 0.68f, 0.05f), (0.5f, 0.98f, 0.055f)])
            s.As(Stuff.Glow).Ball(V(x, y, 0), new(r), p.Rim, 7, 5);
    }

    /// <summary>A square of paper on its corner, with spars and two ribbons below.</summary>
    static void Kite(Sculptor s, Paint p)
    {
        Vector3[] corners = [V(0, 1.1f, 0), V(0.62f, 0.55f, -0.1f), V(0, -0.25f, 0), V(-0.62f, 0.55f, -0.1f)];
        for (int i = 0; i < 4; i++)
        {
            Vector3 from = corners[i],
                to = corners[(i + 1) % 4],
                middle = V(0, 0.5f, 0.07f);
            s.As(Stuff.Cloth)
                .Sheet(
                    2,
                    2,
                    (u, v) => Vector3.Lerp(middle, Vector3.Lerp(from, to, u), v),
                    (_, v) => v > 0.4f && i % 2 == 0 ? p.Tip : p.Color
                );
            s.As(Stuff.Cloth)
                .Sheet(
                    2,
                    2,
                    (u, v) => Vector3.Lerp(middle, Vector3.Lerp(from, to, u), v) - V(0, 0, 0.03f),
                    (_, v) => i % 2 == 0 ? p.Tip : p.Color
                );
            s.Tube([from, to], _ => 0.024f, _ => p.Rim, 5, 2);
        }
        s.Tube([corners[0], V(0, 0.5f, 0.09f), corners[2]], _ => 0.022f, _ => Wood, 5, 5);
        s.Tube([corners[1], V(0, 0.5f, 0.09f), corners[3]], _ => 0.022f, _ => Wood, 5, 7);
        foreach (var (_, x) in Sides)
            s.Tube(
                [V(0, -0.22f, 0), V(x * 0.16f, -0.38f, -0.06f), V(x * 0.1f, -0.56f, 0.02f), V(x * 0.3f, -0.78f, -0.08f)],
                k => 0.05f + 0.03f * k,
                k => ((int)(k * 6) & 1) == 0 ? p.Tip : p.Rim,
                5,
                14,
                0.2f
            );
    }

    /// <summary>A small round bird, asleep.</summary>
    static void Bird(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair).Ball(V(0, 0.4f, 0), V(0.42f, 0.38f, 0.46f), p.Color, 13, 9, p.Tip);
        s.Ball(V(0, 0.72f, 0.18f), V(0.27f, 0.25f, 0.26f), p.Color, 11, 8);
        s.Tube([V(0, 0.42f, -0.36f), V(0, 0.58f, -0.8f)], x => 0.13f * Swell(x * 0.7f + 0.2f), _ => p.Color * 0.8f, 6, 4, 0.35f);
        s.As(Stuff.Metal).Tube([V(0, 0.7f, 0.4f), V(0, 0.66f, 0.58f)], x => 0.07f * Taper(x), _ => p.Rim, 6, 3);
        foreach (var (_, x) in Sides)
        {
            s.As(Stuff.Hair)
                .Tube(
                    [V(x * 0.36f, 0.52f, 0.16f), V(x * 0.44f, 0.4f, -0.1f), V(x * 0.3f, 0.38f, -0.46f)],
                    k => 0.17f * Swell(k * 0.86f + 0.1f),
                    _ => p.Color * 0.82f,
                    7,
                    6,
                    0.5f,
                    Vector3.UnitY
                );
            s.As(Stuff.Cloth)
                .Tube([V(x * 0.1f, 0.77f, 0.42f), V(x * 0.15f, 0.74f, 0.41f), V(x * 0.2f, 0.77f, 0.37f)], _ => 0.016f, _ => Dark, 4, 5);
        }
    }

    /// <summary>A cluster of facets.</summary>
    static void Crystal(Sculptor s, Paint p)
    {
        foreach (
            var (x, z, high, lean) in ((float, float, float, float)[])
                [
                    (0, 0, 1, 0),
                    (0.16f, 0.05f, 0.7f, 0.3f),
                    (-0.17f, 0.03f, 0.76f, -0.28f),
                    (0.04f, -0.16f, 0.6f, 0.1f),
                    (-0.05f, 0.18f, 0.5f, -0.1f),
                ]
        )
            s.As(Stuff.Metal)
                .Tube(
                    [V(x, -0.05f, z), V(x + lean * high * 0.7f, high * 0.7f, z * 1.6f), V(x + lean * high, high, z * 2)],
                    k => 0.19f * (k < 0.68f ? Mix(0.8f, 1, k) : (1 - k) / 0.32f) * (0.5f + 0.5f * high),
                    k => Vector3.Lerp(p.Tip, p.Color, k * 1.3f),
                    6,
                    6,
                    1,
                    null,
                    true
                );
    }

    static void Bow(Sculptor s, Paint p)
    {
        foreach (var (_, x) in Sides)
        {
            s.As(Stuff.Cloth)
                .Tube(
                    [V(0, 0, 0), V(x * 0.42f, 0.3f, -0.04f), V(x * 0.62f, 0.02f, -0.06f), V(x * 0.3f, -0.12f, 0), V(0, 0, 0)],
                    _ => 0.13f,
                    k => k > 0.5f ? p.Tip : p.Color,
                    6,
                    16,
                    0.25f,
                    Vector3.UnitZ
                );
            s.Tube(
                [V(0, 0, 0.02f), V(x * 0.2f, -0.4f, 0), V(x * 0.36f, -0.95f, -0.06f)],
                k => 0.09f + 0.06f * k,
                k => k > 0.85f ? p.Tip : p.Color,
                6,
                8,
                0.25f
            );
        }
        s.As(Stuff.Metal).Ball(default, V(0.13f, 0.14f, 0.12f), p.Rim, 9, 6);
    }

    /// <summary>A blank sheet that hangs from y = 0, with a seal in its corner.</summary>
    static void Paper(Sculptor s, Paint p)
    {
        s.As(Stuff.Cloth)
            .Grid(
                18,
                9,
                (u, v) =>
                {
                    float k = u <= 0.5f ? u * 2 : 2 - u * 2,
                        x = k * 2 - 1,
                        curl = MathF.Pow(v, 5) * 0.22f;
                    return V(
                        x * 0.46f,
                        -v * 1.1f + curl * 0.4f,
                        0.1f - 0.17f * x * x + curl + 0.03f * MathF.Sin(v * 7) + (u <= 0.5f ? 0.012f : 0)
                    );
                },
                (u, v) => v is < 0.06f or > 0.95f ? p.Tip : p.Color,
                fixedV: true
            );
        s.As(Stuff.Glow).Block(V(0.25f, -0.84f, 0.13f), V(0.075f, 0.085f, 0.03f), p.Rim);
    }

    static void Broom(Sculptor s, Paint p)
    {
        for (int i = 0; i < 13; i++)
        {
            var d = Round(i * 2.4f, 0.05f + 0.022f * i);
            s.As(Stuff.Hair)
                .Tube(
                    [V(d.X * 0.3f, 0, d.Z * 0.3f), V(d.X * 0.9f, 0.45f, d.Z * 0.6f), V(d.X * 1.7f, 1 - 0.02f * (i % 4), d.Z * 0.9f)],
                    x => 0.075f * (0.6f + 0.6f * x) * (x > 0.9f ? 0.5f : 1),
                    x => Vector3.Lerp(p.Color, p.Tip, x),
                    5,
                    6
                );
        }
        foreach (float y in (float[])[0.08f, 0.24f])
            s.As(Stuff.Cloth).Ring(V(0, y, 0), 0.12f + 0.16f * y, 0.035f, p.Rim, 12, 5, 1.2f, 0.7f);
    }

    /// <summary>For writing: hair up.</summary>
    static void Brush(Sculptor s, Paint p)
    {
        s.As(Stuff.Hair)
            .Tube(
                [V(0, 0, 0), V(0, 0.35f, 0), V(0.03f, 0.7f, 0), V(0.1f, 1.1f, 0)],
                x => 0.25f * Swell(MathF.Pow(x, 0.62f) * 0.93f + 0.06f, 0.8f),
                x => x > 0.42f ? p.Tip : p.Color,
                12,
                14
            );
        s.As(Stuff.Metal).Turned([(-0.18f, 0), (-0.18f, 0.13f), (0.02f, 0.17f), (0.06f, 0.14f)], _ => p.Rim, 12, 2);
    }

    static void Spear(Sculptor s, Paint p)
    {
        s.As(Stuff.Metal)
            .Tube(
                [V(0, 0, 0), V(0, 0.4f, 0), V(0, 1.1f, 0)],
                x => 0.15f * Swell(MathF.Pow(x, 0.6f) * 0.94f + 0.05f, 0.9f),
                x => Vector3.Lerp(p.Color, Vector3.One, x * 0.5f),
                4,
                9,
                0.35f,
                null,
                true
            );
        s.Ball(V(0, -0.02f, 0), V(0.09f, 0.07f, 0.09f), p.Rim, 9, 6);
        for (int i = 0; i < 8; i++)
            s.As(Stuff.Hair)
                .Tube(
                    [V(0, -0.05f, 0), Round(i * MathF.Tau / 8, 0.2f, -0.2f), Round(i * MathF.Tau / 8, 0.16f, -0.62f)],
                    x => 0.075f * Taper(x, 0.5f),
                    _ => p.Tip,
                    5,
                    5
                );
    }
}
