using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What goes on four legs and can be ridden. The fore legs hang on the nodes of arms, so that clips of people fit.</summary>
static class Steed
{
    [Keyword("steed")]
    public static void Body(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "steed");
        float r = a.Number("head", 0.3f),
            leg = a.Number("legs", 0.4f),
            w = a.Number("wide", 0.27f),
            l = a.Number("long", 0.44f),
            neck = a.Number("neck", 0.3f);
        f.HeadRadius = r;
        f.Wide = w;
        f.Tall = l;
        f.Skin = a.Color("color", "d8c6a4");
        Vector3 belly = a.Color("belly", "color"),
            muzzle = a.Color("muzzle", "belly"),
            hoof = a.Color("hoof", "4a3a34");
        f.AddNode("hip", "bob", 0, leg + w * 0.7f, 0);
        f.AddNode("chest", "hip", 0, w * 0.35f, l * 0.66f);
        f.AddNode("head", "chest", 0, neck * 0.9f, neck * 0.5f);
        f.AddNode("tail", "hip", 0, w * 0.45f, -l * 0.9f);
        foreach (var (side, x) in Sides)
        {
            f.AddNode("arm" + side, "hip", x * w * 0.58f, -w * 0.2f, l * 0.62f);
            f.AddNode("fore" + side, "arm" + side, 0, -leg * 0.5f, 0);
            f.AddNode("leg" + side, "hip", x * w * 0.58f, -w * 0.2f, -l * 0.62f);
            f.AddNode("shin" + side, "leg" + side, 0, -leg * 0.5f, 0);
            foreach (string upper in (string[])["arm", "leg"])
            {
                f.On(upper + side, Stuff.Skin)
                    .Limb(V(0, 0.02f, 0), V(0, -leg * 0.46f, 0), w * (upper == "leg" ? 0.46f : 0.36f), w * 0.25f, f.Skin);
                f.On((upper == "arm" ? "fore" : "shin") + side, Stuff.Skin)
                    .Limb(V(0, 0, 0), V(0, -leg * 0.42f, 0), w * 0.25f, w * 0.22f, f.Skin);
                f.Shape.Turned([(-leg * 0.34f, 0), (-leg * 0.35f, w * 0.27f), (-leg * 0.56f, w * 0.34f), (-leg * 0.57f, 0)], _ => hoof, 10);
            }
        }
        f.On("hip", Stuff.Skin).Ball(default, V(w, w * 0.94f, l), f.Skin, 16, 12, belly);
        f.Shape.Ball(V(0, w * 0.06f, l * 0.5f), V(w * 0.94f, w * 0.94f, l * 0.52f), f.Skin, 14, 10, belly);
        f.On("chest", Stuff.Skin).Limb(V(0, -w * 0.2f, -w * 0.2f), V(0, neck * 0.95f, neck * 0.45f), w * 0.74f, r * 0.5f, f.Skin);
        f.On("head", Stuff.Skin);
        var c = f.HeadCenter;
        Parts.Body.FaceBall(f, c, r, p => V(p.X * 0.96f, p.Y * 0.94f, p.Z), f.Skin);
        f.Shape.Ball(c + r * V(0, -0.36f, 0.78f), r * V(0.52f, 0.4f, 0.5f), muzzle, 12, 8);
        f.On("head", Stuff.Cloth, 0)
            .Tube(
                [c + r * V(-0.2f, -0.46f, 1.17f), c + r * V(0, -0.54f, 1.25f), c + r * V(0.2f, -0.46f, 1.17f)],
                _ => r * 0.022f,
                _ => Dark,
                4,
                8
            );
        if (a.Has("nose"))
            f.On("head", Stuff.Cloth, 0).Ball(c + r * V(0, -0.16f, 1.24f), r * V(0.13f, 0.09f, 0.08f), Dark, 9, 6);
        else
            foreach (var (_, s) in Sides)
                f.On("head", Stuff.Cloth, 0).Ball(c + r * V(s * 0.19f, -0.26f, 1.24f), r * V(0.06f, 0.08f, 0.05f), Dark, 6, 5);
    }

    [Keyword("ears")]
    public static void Ears(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            wide = a.Number("wide", 1);
        Vector3 color = a.Color("color", "d8c6a4"),
            inner = a.Color("inner", "f0a8a0");
        var c = f.HeadCenter;
        foreach (var (_, s) in Sides)
        {
            if (a.Has("pointed"))
            {
                Vector3[] up =
                [
                    c + r * V(s * 0.46f, 0.6f, 0.05f),
                    c + r * V(s * 0.66f, 0.8f + 0.45f * length, 0.02f),
                    c + r * V(s * 0.8f, 0.9f + 0.95f * length, -0.05f),
                ];
                f.On("head", Stuff.Skin, 1, p => Step(r, r * 2.4f, p.Y) * 0.4f)
                    .Tube(up, x => r * 0.42f * wide * Taper(x, 0.85f), _ => color, 9, 8, 0.5f);
                f.On("head", Stuff.Cloth, 0)
                    .Tube(
                        [.. up.Select((p, i) => p + r * V(0, -0.04f * i, 0.13f - 0.02f * i))],
                        x => r * 0.27f * wide * Taper(MathF.Min(1, x * 1.15f), 0.85f),
                        _ => inner,
                        8,
                        7,
                        0.5f
                    );
                continue;
            }
            Vector3[] way =
            [
                c + r * V(s * 0.5f, 0.68f, 0),
                c + r * V(s * 0.72f, 0.95f + 0.4f * length, -0.05f),
                c + r * V(s * 0.86f, 1 + 0.85f * length, 0.02f),
            ];
            f.On("head", Stuff.Skin, 1, p => Step(r, r * 2.4f, p.Y) * 0.4f)
                .Tube(way, x => r * 0.27f * wide * Swell(x * 0.86f + 0.12f, 0.6f), _ => color, 7, 7, 0.5f);
            f.On("head", Stuff.Cloth, 0)
                .Tube(
                    [.. way.Select(p => p + V(0, -0.01f, r * 0.1f))],
                    x => r * 0.16f * wide * Swell(x * 0.84f + 0.1f, 0.7f),
                    _ => inner,
                    6,
                    6,
                    0.3f
                );
        }
    }

    /// <summary>Locks from the brow down to the withers.</summary>
    [Keyword("mane")]
    public static void Mane(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        Vector3 color = a.Color("color", "5a4636"),
            tip = a.Color("tip", "color");
        var c = f.HeadCenter;
        int count = a.Count("n", 7);
        for (int i = 0; i < count; i++)
        {
            float k = i / (count - 1f),
                polar = Mix(-0.55f, 2.1f, k),
                side = i % 2 == 0 ? 1 : -1;
            var at = c + r * V(0, MathF.Cos(polar) * 0.96f, -MathF.Sin(polar) * 0.96f);
            var way = V(side * 0.55f, MathF.Cos(polar) * 0.45f + 0.1f, -MathF.Sin(polar) * 0.6f - 0.1f);
            f.On("head", Stuff.Hair, 1, p => 0.4f)
                .Tube(
                    [at - way * r * 0.2f, at + way * r * 0.5f * length, at + r * V(side * 0.62f, -0.3f, way.Z * 1.4f) * length],
                    x => r * 0.34f * Swell(x * 0.82f + 0.14f, 0.7f),
                    x => Vector3.Lerp(color, tip, x),
                    6,
                    7,
                    0.6f
                );
        }
    }

    /// <summary>Styles: brush, tuft.</summary>
    [Keyword("brush")]
    public static void Tail(Figure f, FigureLine a)
    {
        float w = f.Wide,
            length = a.Number("long", 1);
        Vector3 color = a.Color("color", "5a4636"),
            tip = a.Color("tip", "color");
        bool tuft = a.Word("style", "brush") == "tuft";
        Vector3[] way =
        [
            default,
            V(0, w * 0.35f, -w * 0.7f) * length,
            V(0, -w * 0.3f, -w * 1.4f) * length,
            V(0, -w * 1.5f, -w * 1.5f) * length,
        ];
        f.On("tail", Stuff.Hair, 1, p => Step(0, -w * 2, p.Y) * 0.8f)
            .Tube(
                way,
                x =>
                    tuft
                        ? w * (x < 0.66f ? 0.1f : 0.34f * Swell((x - 0.66f) / 0.34f * 0.9f + 0.08f, 0.7f))
                        : w * 0.44f * Swell(x * 0.84f + 0.12f, 0.7f),
                x => Vector3.Lerp(color, tip, x),
                8,
                10,
                0.8f
            );
    }

    [Keyword("saddle")]
    public static void Saddle(Figure f, FigureLine a)
    {
        float w = f.Wide,
            l = f.Tall;
        Vector3 cloth = a.Color("cloth", "a5332b"),
            trim = a.Color("trim", "f2b63c"),
            seat = a.Color("seat", "6b4128");
        f.AddNode("saddle", "hip", 0, w * 1.3f, 0);
        f.On("hip", Stuff.Cloth)
            .Grid(
                20,
                6,
                (u, v) =>
                {
                    float around = (u * 2 - 1) * 1.75f,
                        along = (v * 2 - 1) * l * 0.42f;
                    float fit = MathF.Sqrt(MathF.Max(0, 1 - along * along / (l * l))) * 1.06f;
                    return V(MathF.Sin(around) * w * fit, MathF.Cos(around) * w * 0.94f * fit, along);
                },
                (u, v) => v is < 0.12f or > 0.88f || u is < 0.1f or > 0.9f ? trim : cloth
            );
        f.On("hip", Stuff.Hair).Ball(V(0, w * 0.98f, 0), V(w * 0.5f, w * 0.16f, l * 0.3f), seat, 12, 7);
        f.Shape.Ball(V(0, w * 1.08f, l * 0.26f), V(w * 0.3f, w * 0.2f, l * 0.07f), seat, 10, 6);
        f.Shape.Ball(V(0, w * 1.08f, -l * 0.26f), V(w * 0.4f, w * 0.22f, l * 0.07f), seat, 10, 6);
    }

    /// <summary>A lion's mane: locks that stand out round the whole head, the outer ring longer.</summary>
    [Keyword("halo")]
    public static void Halo(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        int count = a.Count("n", 15);
        Vector3 color = a.Color("color", "5a4636"),
            tip = a.Color("tip", "color");
        var c = f.HeadCenter;
        for (int ring = 0; ring < 2; ring++)
        for (int i = 0; i < count; i++)
        {
            float angle = (i + ring * 0.5f) * MathF.Tau / count,
                up = MathF.Cos(angle),
                out1 = length * (ring == 0 ? 0.72f : 1.12f) * (1 + 0.22f * MathF.Max(0, up) + 0.1f * MathF.Sin(i * 2.4f));
            var way = V(MathF.Sin(angle), up, 0);
            var bend = V(way.Y, -way.X, 0) * (way.X > 0 ? -0.3f : 0.3f);
            float back = ring == 0 ? -0.12f : -0.42f;
            f.On("head", ring == 0 ? Stuff.Hair : Stuff.Hair, 1, p => 0.5f)
                .Tube(
                    [
                        c + r * (way * 0.72f + V(0, 0, back)),
                        c + r * (way * (1 + 0.3f * out1) + V(0, 0, back - 0.1f)),
                        c + r * (way * (1 + 0.75f * out1) + bend * 0.5f + V(0, 0.08f, back - 0.4f)),
                        c + r * (way * (1 + out1) + bend * 1.5f + V(0, 0.2f, back - 0.62f)),
                    ],
                    x => r * 0.31f * Swell(MathF.Pow(x, 0.8f) * 0.84f + 0.15f, 0.8f),
                    x => Vector3.Lerp(color, tip, Step(0.25f, 1, x)),
                    6,
                    8,
                    0.5f,
                    V(way.Y, -way.X, 0)
                );
        }
    }

    /// <summary>Branched, with points that glow.</summary>
    [Keyword("antlers")]
    public static void Antlers(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            thick = a.Number("thick", 0.13f);
        Vector3 color = a.Color("color", "e9b44c"),
            tip = a.Color("tip", "fff4c8");
        var c = f.HeadCenter;
        foreach (var (_, s) in Sides)
        {
            Vector3 At(float x, float y, float z) => c + r * V(s * x, 0.8f + y * length, z);
            void Branch(float wide, params Vector3[] way) =>
                f.On("head", Stuff.Metal)
                    .Tube(way, x => r * thick * wide * Taper(x, 0.5f), x => Vector3.Lerp(color, tip, Step(0.3f, 0.9f, x)), 7, 9);
            Branch(1.15f, At(0.34f, 0, 0.42f), At(0.55f, 0.5f, 0.34f), At(0.98f, 0.95f, 0.02f), At(0.9f, 1.65f, -0.3f));
            Branch(0.8f, At(0.56f, 0.5f, 0.34f), At(0.6f, 0.8f, 0.6f), At(0.5f, 1.15f, 0.75f));
            Branch(0.8f, At(0.96f, 0.9f, 0.05f), At(1.3f, 1.05f, 0.05f), At(1.5f, 1.4f, -0.05f));
        }
    }

    /// <summary>Long whiskers that float beside the muzzle.</summary>
    [Keyword("whiskers")]
    public static void Whiskers(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        Vector3 color = a.Color("color", "e9b44c");
        var c = f.HeadCenter;
        foreach (var (_, s) in Sides)
            f.On("head", Stuff.Hair, 0.8f, p => MathF.Abs(p.X) / r * 0.7f)
                .Tube(
                    [
                        c + r * V(s * 0.3f, -0.4f, 1.1f),
                        c + r * V(s * 0.75f, -0.62f, 1.32f),
                        c + r * V(s * 1.15f * length, -0.5f, 1.25f),
                        c + r * V(s * 1.5f * length, -0.2f, 1.1f),
                        c + r * V(s * 1.9f * length, -0.3f, 0.95f),
                    ],
                    x => r * 0.07f * Taper(x, 0.4f),
                    _ => color,
                    5,
                    18
                );
    }

    /// <summary>A tail of several long feathers of fire.</summary>
    [Keyword("plumes")]
    public static void Plumes(Figure f, FigureLine a)
    {
        float w = f.Wide,
            length = a.Number("long", 1);
        int count = a.Count("n", 5);
        Vector3 color = a.Color("color", "5a4636"),
            tip = a.Color("tip", "color");
        for (int i = 0; i < count; i++)
        {
            float k = count == 1 ? 0 : i / (count - 1f) * 2 - 1,
                far = length * (1 - 0.2f * MathF.Abs(k));
            float rise = 1 - 0.16f * k * k;
            f.On("tail", Stuff.Hair, 1, p => Step(0, w * 4, p.Y) * 0.9f)
                .Tube(
                    [
                        default,
                        V(k * w * 0.7f, w * 0.7f, -w * 0.7f) * far,
                        V(k * w * 1.7f, w * 1.9f * rise, -w * 1.2f) * far,
                        V(k * w * 2.5f, w * 3.1f * rise, -w * 1.3f) * far,
                        V(k * w * 2.7f, w * 4.2f * rise, -w * 1.1f) * far,
                    ],
                    x => w * a.Number("thick", 0.42f) * Swell(MathF.Pow(x, 1.35f) * 0.86f + 0.12f, 0.75f),
                    x => Vector3.Lerp(color, tip, Step(0.3f, 0.95f, x)),
                    8,
                    14,
                    0.55f,
                    V(1, -0.2f * k, 0)
                );
        }
    }

    /// <summary>Fire at the fetlocks and a ridge of points along the back.</summary>
    [Keyword("spurs")]
    public static void Spurs(Figure f, FigureLine a)
    {
        float w = f.Wide,
            l = f.Tall,
            size = a.Number("size", 1);
        Vector3 color = a.Color("color", "ffb84a"),
            tip = a.Color("tip", "e8502a"),
            ridge = a.Color("ridge", "e9b44c");
        foreach (string node in (string[])["foreR", "foreL", "shinR", "shinL"])
            for (int i = 0; i < 5; i++)
            {
                float angle = MathF.PI + (i - 2) * 0.75f,
                    k = size * (i == 2 ? 1.25f : 0.85f);
                var way = V(MathF.Sin(angle), 0, MathF.Cos(angle));
                float foot = f.Shape.Corners.Count > 0 ? -w * 0.5f : 0;
                f.On(node, Stuff.Glow, 0.8f, p => 0.7f)
                    .Tube(
                        [
                            way * w * 0.12f + V(0, foot, 0),
                            way * w * 0.34f + V(0, foot + w * 0.1f * k, 0),
                            way * w * 0.5f * k + V(0, foot + w * 0.42f * k, 0),
                            way * w * 0.5f * k + V(0, foot + w * 0.85f * k, 0),
                        ],
                        x => w * 0.17f * k * Swell(x * 0.8f + 0.18f, 0.8f),
                        x => Vector3.Lerp(color, tip, x),
                        5,
                        6,
                        0.6f
                    );
            }
        for (int i = 0; i < 4; i++)
        {
            float z = l * (-0.35f - 0.16f * i),
                y = w * 0.94f * MathF.Sqrt(MathF.Max(0.02f, 1 - z * z / (l * l)));
            f.On("hip", Stuff.Metal)
                .Tube(
                    [V(0, y - 0.03f, z + 0.03f), V(0, y + w * 0.2f, z), V(0, y + w * 0.34f, z - w * 0.2f)],
                    x => w * 0.15f * Taper(x, 0.7f),
                    x => Vector3.Lerp(ridge, Vector3.One, x * 0.5f),
                    5,
                    4,
                    0.5f
                );
        }
    }

    /// <summary>A collar of gold with a bell and a tassel before the chest.</summary>
    [Keyword("collar")]
    public static void Collar(Figure f, FigureLine a)
    {
        float w = f.Wide;
        Vector3 color = a.Color("color", "e9b44c"),
            cloth = a.Color("cloth", "c8332b");
        var at = V(0, w * 0.2f, w * 0.36f);
        f.On("chest", Stuff.Cloth).Ring(at, w * 0.72f, w * 0.12f, cloth, 18, 6, 1.1f, 0.9f);
        f.On("chest", Stuff.Metal).Ring(at + V(0, w * 0.1f, 0), w * 0.7f, w * 0.055f, color, 18, 5, 1, 0.9f);
        f.Shape.Ring(at - V(0, w * 0.1f, 0), w * 0.74f, w * 0.055f, color, 18, 5, 1, 0.9f);
        f.Shape.Ball(at + V(0, -w * 0.2f, w * 0.74f), V(w * 0.2f, w * 0.2f, w * 0.18f), color, 12, 9);
        f.On("chest", Stuff.Cloth, 0.8f, p => 0.4f)
            .Tube(
                [at + V(0, -w * 0.36f, w * 0.74f), at + V(0, -w * 0.62f, w * 0.76f), at + V(0, -w * 0.9f, w * 0.7f)],
                x => w * 0.12f * Swell(x * 0.5f + 0.3f, 0.8f),
                _ => cloth,
                6,
                5
            );
    }
}
