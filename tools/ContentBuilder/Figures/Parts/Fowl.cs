using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Birds with heads of their own, and round creatures that are all face.</summary>
static class Fowl
{
    /// <summary>An egg on two legs; the neck makes the crane, its lack the owl.</summary>
    [Keyword("bird")]
    public static void Bird(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "owl");
        float r = a.Number("head", 0.3f),
            leg = a.Number("legs", 0.12f),
            w = a.Number("wide", 0.3f),
            h = a.Number("high", 0.36f),
            neck = a.Number("neck", 0),
            deep = a.Number("deep", 1) * w,
            lean = a.Number("lean", 0);
        f.HeadRadius = r;
        f.Wide = w;
        f.Tall = h;
        f.Skin = a.Color("color", "ffffff");
        Vector3 belly = a.Color("belly", "color"),
            throat = a.Color("throat", "color"),
            crown = a.Color("crown", "color"),
            foot = a.Color("foot", "e0a03a");
        f.AddNode("hip", "bob", 0, leg, 0);
        f.AddNode("chest", "hip", 0, h * 1.25f, deep * (0.3f + lean));
        f.AddNode("head", "chest", 0, neck, neck * 0.2f + a.Number("ahead", 0));
        f.AddNode("tail", "hip", 0, h * 0.85f, -deep * (0.85f + lean));
        var body = new Flesh()
            .Ball(V(0, h * 0.8f, 0), V(w, h * 0.8f, deep), f.Skin)
            .Ball(V(0, h * (1.02f + lean * 0.1f), deep * (0.3f + lean * 0.5f)), V(w * 0.86f, h * 0.62f, deep * 0.7f), f.Skin, w * 0.4f)
            .Ball(V(0, h * 0.78f, -deep * (0.45f + lean)), V(w * 0.6f, h * 0.45f, deep * 0.62f), f.Skin, w * 0.5f);
        Beasts.Mold(
            f,
            "hip",
            body,
            w / 10,
            (p, n, color) => Vector3.Lerp(color, belly, Step(0.1f, 0.45f, n.Z - MathF.Abs(n.X) * 0.25f)),
            Beasts.Of(a)
        );
        if (neck > 0.05f)
        {
            Vector3 to = f.Nodes[f.Find("head")].Position + V(0, r * 0.3f, 0);
            Vector3[] way =
            [
                V(0, -h * 0.4f, -deep * 0.15f),
                V(0, neck * 0.12f, deep * 0.3f),
                V(0, neck * 0.5f, deep * 0.22f),
                V(0, neck * 0.8f, deep * 0.02f),
                to,
            ];
            f.On("chest", Stuff.Skin)
                .Skin(
                    new Flesh().Way(
                        way,
                        t => Mix(w * 0.62f, r * a.Number("nape", 0.42f), Step(0, 0.5f, t)),
                        t => Vector3.Lerp(f.Skin, throat, Step(0.42f, 0.5f, t) * Step(1.1f, 0.9f, t)),
                        10,
                        0.03f
                    ),
                    r / 8
                );
        }
        var c = f.HeadCenter;
        var head = new Flesh().Ball(c, r * V(1, a.Number("headh", 0.94f), 0.96f), f.Skin);
        if (a.Has("disc"))
            foreach (var (_, x) in Sides)
                head.Ball(c + r * V(x * 0.42f, 0.02f, 0.5f), r * V(0.56f, 0.62f, 0.5f), a.Color("disc", "ffffff"), r * 0.08f);
        Beasts.Mold(
            f,
            "head",
            head,
            r / 11,
            (p, n, color) =>
                Vector3.Lerp(
                    Vector3.Lerp(color, crown, Crown((p - c) / r)),
                    throat,
                    neck > 0.05f ? Step(-0.35f, -0.5f, n.Y + n.Z * 0.2f) : 0
                ),
            Beasts.Of(a)
        );
        // a plain cap, or one that comes down between two discs and covers the nape
        float Crown(Vector3 q)
        {
            if (!a.Has("disc"))
                return Step(0.5f, 0.72f, q.Y);
            if (q.Z < 0.1f)
                return Step(-0.5f, -0.3f, q.Y);
            return Step(-0.1f, 0.1f, q.Y - 0.06f - 1.25f * MathF.Min(0.5f, MathF.Abs(q.X)) + Step(0.4f, 0, q.Z) * 0.9f);
        }

        foreach (var (side, x) in Sides)
        {
            f.AddNode("leg" + side, "hip", x * w * 0.4f, h * 0.3f, 0);
            f.AddNode("shin" + side, "leg" + side, 0, -(leg + h * 0.3f) * 0.5f, 0);
            float half = (leg + h * 0.3f) * 0.5f,
                thick = a.Number("thick", 0.026f);
            f.On("leg" + side, Stuff.Skin)
                .Limb(V(0, h * 0.05f, 0), V(0, -half * 0.75f, 0), thick * 2.8f, thick * 1.1f, f.Skin, leg > 0.2f ? foot : f.Skin, 8);
            f.On("leg" + side, Stuff.Metal).Limb(V(0, -half * 0.5f, 0), V(0, -half, 0), thick, thick * 1.25f, foot, null, 7);
            f.On("shin" + side, Stuff.Metal).Limb(default, V(0, -half + thick, 0), thick * 1.2f, thick, foot, null, 7);
            Claws(f, "shin" + side, V(0, -half + thick * 0.8f, 0), a.Number("claws", 0.11f), thick, foot);
        }
    }

    static void Claws(Figure f, string node, Vector3 at, float length, float thick, Vector3 color)
    {
        foreach (float turn in (float[])[-0.55f, 0, 0.55f, MathF.PI])
            f.On(node, Stuff.Metal)
                .Limb(
                    at,
                    at + V(MathF.Sin(turn), 0, MathF.Cos(turn)) * length * (turn > 2 ? 0.55f : 1),
                    thick * 1.1f,
                    thick * 0.8f,
                    color,
                    null,
                    6
                );
    }

    /// <summary>A ball with a face: sparrow and taro pig. Its middle is where heads have theirs.</summary>
    [Keyword("orb")]
    public static void Orb(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "sparrow");
        float r = a.Number("radius", 0.42f),
            leg = a.Number("legs", 0.08f),
            wide = a.Number("wide", 1),
            high = a.Number("high", 0.92f),
            deep = a.Number("deep", 0.96f);
        f.HeadRadius = r;
        f.Wide = r * wide;
        f.Tall = r * 2 * high;
        f.Skin = a.Color("color", "ffffff");
        Vector3 belly = a.Color("belly", "color"),
            cap = a.Color("cap", "color"),
            cheek = a.Color("cheek", "belly"),
            foot = a.Color("foot", "e0a03a"),
            muzzle = a.Color("muzzle", "color");
        f.AddNode("hip", "bob", 0, leg + r * (high - 0.86f), 0);
        f.AddNode("tail", "hip", 0, r * 0.7f, -r * deep * 0.92f);
        var c = f.HeadCenter;
        var body = new Flesh().Ball(c, r * V(wide, high, deep), f.Skin);
        float puff = a.Number("puff", 0);
        if (puff > 0)
            body.Ball(c + r * V(0, -0.38f, 0.3f), r * V(0.86f * wide, 0.58f, 0.78f) * puff, f.Skin, r * 0.3f);
        float point = a.Number("point", 0);
        if (point > 0)
            body.Ball(c + r * V(0, high * 0.72f, 0), r * V(0.5f, 0.35f + point, 0.5f), f.Skin, r * 0.5f);
        float snout = a.Number("snout", 0);
        if (snout > 0)
            body.Ball(c + r * V(0, a.Number("snouty", -0.1f), deep * 0.95f), r * V(0.3f, 0.23f, snout), muzzle, r * 0.05f);
        bool hood = a.Word("mask", "bib") == "hood";
        Beasts.Mold(f, "hip", body, r / 14, (p, n, color) =>
        {
            var q = (p - c) / r;
            if ((color - f.Skin).LengthSquared() > 0.003f)
                return color;
            // a hood that comes down in a point between the eyes, and a spot on each cheek
            if (hood)
            {
                float edge = q.Y - (0.2f - 0.42f * MathF.Abs(q.X)) + (q.Z < 0.2f ? 1.1f * (q.Z - 0.2f) * -1 : 0);
                return Vector3.Lerp(cheek, cap, Step(-0.1f, 0.1f, edge + 0.12f * Step(0.3f, 0, MathF.Abs(q.X))));
            }
            return Vector3.Lerp(Vector3.Lerp(color, cap, Step(0.35f, 0.75f, q.Y)), belly, Step(-0.25f, -0.6f, q.Y));
        });
        bool bird = a.Word("feet", "bird") == "bird";
        foreach (var (side, x) in Sides)
        foreach (bool fore in bird ? (bool[])[false] : [true, false])
        {
            string node = (fore ? "arm" : "leg") + side;
            f.AddNode(
                node,
                "hip",
                x * r * (bird ? 0.34f : 0.46f),
                r * 0.12f,
                fore ? r * 0.36f
                    : bird ? 0
                    : -r * 0.36f
            );
            float ground = -(leg + r * (high - 0.86f) + r * 0.12f);
            if (bird)
            {
                f.On(node, Stuff.Metal).Limb(V(0, 0, 0), V(0, ground + 0.02f, 0), 0.028f, 0.024f, foot, null, 7);
                Claws(f, node, V(0, ground + 0.02f, 0), r * 0.26f, 0.022f, foot);
                continue;
            }
            f.On(node, Stuff.Skin).Limb(V(0, r * 0.1f, 0), V(0, ground + r * 0.15f, 0), r * 0.17f, r * 0.145f, f.Skin, foot, 10);
            f.On(node, Stuff.Metal)
                .Turned([(ground + r * 0.14f, 0), (ground + r * 0.13f, r * 0.135f), (ground, r * 0.16f), (ground, 0)], _ => foot, 10);
        }
    }

    /// <summary>Wings that lie at the sides and can be spread; long ones end in dark feathers.</summary>
    [Keyword("flaps")]
    public static void Flaps(Figure f, FigureLine a)
    {
        var body = f.Skins["hip"];
        float w = f.Wide,
            size = a.Number("size", 1) * w,
            y = a.Number("y", 0.9f) * f.Tall,
            z = a.Number("z", 0.1f) * w,
            drop = a.Number("drop", 0.5f);
        Vector3 color = a.Color("color", "ffffff"),
            tip = a.Color("tip", "color"),
            bar = a.Color("bar", "tip");
        if (!a.Has("color"))
            color = f.Skin;
        int count = a.Count("n", 5);
        foreach (var (side, x) in Sides)
        {
            var at = body.Hit(V(x * w * 4, y, z), V(-x, 0, 0)) - V(x * w * 0.08f, 0, 0);
            f.AddNode("wing" + side, "hip", at.X, at.Y, at.Z);
            Vector3 Way(float k) => Vector3.Normalize(V(x * 0.1f, -Mix(drop * 1.5f, drop * 0.55f, k), -Mix(0.55f, 1.15f, k)));
            for (int i = 0; i < count; i++)
            {
                float k = i / (count - 1f),
                    reach = size * Mix(0.75f, 1.35f, k);
                var way = Way(k);
                f.On("wing" + side, Stuff.Skin, 1, p => p.Length() * 0.25f)
                    .Tube(
                        [V(0, 0, 0), way * reach * 0.5f + V(x * w * 0.1f, 0, 0), way * reach + V(x * w * 0.03f, 0, 0)],
                        t => size * 0.24f * Swell(MathF.Pow(t, 0.8f) * 0.84f + 0.14f, 0.55f),
                        t => Vector3.Lerp(color, tip, Step(0.55f, 0.68f, t)),
                        8,
                        9,
                        0.34f,
                        Vector3.Cross(way, V(x, 0, 0))
                    );
            }
            f.On("wing" + side, Stuff.Skin)
                .Ball(V(x * w * 0.06f, -size * 0.12f, -size * 0.2f), size * V(0.14f, 0.33f, 0.42f), color, 12, 9, bar);
        }
    }

    /// <summary>A beak on the front of the face. Styles: short, long, hook.</summary>
    [Keyword("bill")]
    public static void Bill(Figure f, FigureLine a)
    {
        string node = f.Skins.ContainsKey("head") ? "head" : "hip";
        float r = f.HeadRadius,
            size = a.Number("size", 1) * r,
            y = a.Number("y", -0.14f),
            length = a.Number("long", 1);
        Vector3 color = a.Color("color", "f2b63c"),
            low = a.Color("low", "c8742a"),
            tip = a.Color("tip", "color");
        var at = f.Skins[node].Hit(f.HeadCenter + r * V(0, y, 4), -Vector3.UnitZ) - V(0, 0, size * 0.1f);
        if (a.Word("style", "short") == "hook")
        {
            f.On(node, Stuff.Metal)
                .Tube(
                    [
                        at + size * V(0, 0.14f, 0),
                        at + size * V(0, 0.1f, 0.26f),
                        at + size * V(0, -0.12f, 0.34f),
                        at + size * V(0, -0.34f, 0.24f),
                    ],
                    t => size * 0.15f * Taper(t, 0.55f),
                    _ => color,
                    9,
                    9,
                    0.9f
                );
            return;
        }
        f.On(node, Stuff.Metal)
            .Tube(
                [at + size * V(0, 0.03f, 0), at + size * V(0, 0.03f, 0.2f * length), at + size * V(0, -0.06f, 0.46f * length)],
                t => size * 0.17f * Taper(t, 0.75f),
                t => Vector3.Lerp(color, tip, Step(0.5f, 0.9f, t)),
                9,
                8,
                0.62f
            );
        f.AddNode("jaw", node, at.X, at.Y - size * 0.05f, at.Z);
        f.On("jaw", Stuff.Metal)
            .Tube(
                [default, size * V(0, -0.02f, 0.18f * length), size * V(0, -0.04f, 0.38f * length)],
                t => size * 0.13f * Taper(t, 0.75f),
                _ => low,
                8,
                7,
                0.5f
            );
    }

    /// <summary>Feathers that stand out behind, or hang as a dark plume.</summary>
    [Keyword("fan")]
    public static void Fan(Figure f, FigureLine a)
    {
        float w = f.Wide,
            length = a.Number("long", 1) * w,
            rise = a.Number("rise", 0.4f),
            spread = a.Number("spread", 0.9f);
        Vector3 color = a.Color("color", "ffffff"),
            tip = a.Color("tip", "color");
        int count = a.Count("n", 5);
        for (int i = 0; i < count; i++)
        {
            float k = count == 1 ? 0 : i / (count - 1f) * 2 - 1;
            var way = Vector3.Normalize(V(k * spread, rise - 0.12f * k * k, -1));
            var hang = V(0, -a.Number("hang", 0), 0) * length;
            f.On("tail", Stuff.Skin, 1, p => p.Length() * 0.3f)
                .Tube(
                    [way * -w * 0.1f, way * length * 0.5f, way * length + hang],
                    t => w * a.Number("thick", 0.2f) * Swell(MathF.Pow(t, 0.9f) * 0.84f + 0.14f, 0.55f),
                    t => Vector3.Lerp(color, tip, Step(0.4f, 0.75f, t)),
                    8,
                    8,
                    0.32f,
                    V(1, 0, k * spread)
                );
        }
    }

    /// <summary>A rosette with two ribbons, for a chest that has earned it.</summary>
    [Keyword("rosette")]
    public static void Rosette(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e8402f"),
            heart = a.Color("heart", "f2c24a");
        float r = f.HeadRadius,
            size = a.Number("size", 0.15f) * r;
        var body = f.Skins["hip"];
        var at = body.Hit(f.HeadCenter + r * V(a.Number("x", 0.1f), a.Number("y", -0.44f), 4), -Vector3.UnitZ);
        var n = body.Normal(at);
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, n));
        var up = Vector3.Cross(n, side);
        foreach (float x in (float[])[-0.5f, 0.5f])
            f.On("hip", Stuff.Cloth, 0.8f)
                .Stroke(
                    body,
                    [at, at + side * x * size * 1.2f - up * size * 1.3f, at + side * x * size * 1.9f - up * size * 2.3f],
                    _ => size * 0.36f,
                    _ => color * 0.86f,
                    6,
                    0.3f,
                    size * 0.1f
                );
        f.On("hip", Stuff.Cloth, 0.8f)
            .Grid(
                40,
                4,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float far = (1 - v) * size * 1.15f * (1.05f + 0.14f * MathF.Abs(MathF.Cos(u * MathF.Tau * 5)) * (1 - v));
                    return at + side * sin * far + up * cos * far + n * size * (0.12f + 0.3f * v);
                },
                (_, _) => color,
                fixedU: true,
                fixedV: true
            );
        f.On("hip", Stuff.Metal, 0.5f).Ball(at + n * size * 0.42f, new(size * 0.46f), heart, 10, 7);
    }

    /// <summary>A gourd on a red cord round the neck.</summary>
    [Keyword("winegourd")]
    public static void Gourd(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e8a03a"),
            cord = a.Color("cord", "d8302f"),
            leaf = a.Color("leaf", "5f9a3f");
        float r = a.Number("ring", 0.12f),
            size = a.Number("size", 0.1f);
        var at = V(0, a.Number("y", 0.08f), a.Number("z", 0.12f));
        f.On("chest", Stuff.Cloth, 0.8f).Ring(at, r, 0.02f, cord, 16, 6, 1, 1);
        f.AddNode("gourd", "chest", at.X + a.Number("x", 0.03f), at.Y - 0.015f, at.Z + r);
        f.On("gourd", Stuff.Metal)
            .Turned(
                [
                    (-size * 0.35f, 0),
                    (-size * 0.36f, size * 0.2f),
                    (-size * 0.75f, size * 0.62f),
                    (-size * 1.25f, size * 0.5f),
                    (-size * 1.45f, size * 0.42f),
                    (-size * 2, size),
                    (-size * 2.7f, size * 0.9f),
                    (-size * 3, size * 0.3f),
                    (-size * 3, 0),
                ],
                v => Vector3.Lerp(color * 1.1f, color, v),
                14,
                2,
                1,
                0,
                0,
                V(0, 0, size * 0.5f)
            );
        f.Shape.Limb(V(0, -size * 0.35f, size * 0.5f), V(0, -size * 0.08f, size * 0.5f), size * 0.16f, size * 0.2f, cord, null, 7);
        f.On("gourd", Stuff.Cloth, 0.7f).Ring(V(0, -size * 1.35f, size * 0.5f), size * 0.46f, size * 0.12f, cord, 12, 5);
        f.On("gourd", Stuff.Cloth, 0).Ball(V(0, -size * 2.25f, size * 1.42f), size * V(0.42f, 0.42f, 0.1f), cord, 10, 6);
        foreach (float x in (float[])[-0.5f, 0.35f])
            f.On("gourd", Stuff.Cloth, 0.6f, p => 0.5f)
                .Tube(
                    [
                        V(size * 0.4f, -size * 1.35f, size * 0.7f),
                        V(size * (0.7f + x * 0.3f), -size * 2, size * 1.3f),
                        V(size * (0.8f + x), -size * 2.9f, size * 1.3f),
                    ],
                    _ => size * 0.1f,
                    _ => cord,
                    5,
                    5,
                    0.4f
                );
    }
}
