using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Mounts that no stable would take: a carp on a cloud, a folded letter, the moon.</summary>
static class Wonders
{
    /// <summary>A stout fish with veils for fins. Its rear swings on "tail", its veil on "tip".</summary>
    [Keyword("carp")]
    public static void Carp(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "carp");
        float r = a.Number("head", 0.34f),
            l = a.Number("long", 0.62f),
            y = a.Number("y", 0.42f);
        f.HeadRadius = r;
        f.Wide = r * 0.86f;
        f.Tall = l;
        f.Skin = a.Color("color", "ffffff");
        Vector3 patch = a.Color("patch", "ff7a2a"),
            belly = a.Color("belly", "color"),
            fin = a.Color("fin", "patch"),
            veil = a.Color("veil", "ffffff"),
            edge = a.Color("edge", "ffc890");
        f.AddNode("hip", "bob", 0, y, 0);
        f.AddNode("head", "hip", 0, -r * 0.55f, l * 0.42f);
        f.AddNode("tail", "hip", 0, r * 0.2f, -l * 0.32f);
        f.AddNode("tip", "tail", 0, r * 0.12f, -l * 0.62f);
        Vector3 Paint(Vector3 p, Vector3 n, Vector3 color)
        {
            // clouds of orange on white, none of them alike
            float blot = MathF.Sin(p.Z * 7.1f + 0.6f) + MathF.Sin(p.X * 8.3f + p.Z * 3.7f + 1.1f) + 0.9f * n.Y - 0.1f;
            return Vector3.Lerp(Vector3.Lerp(color, patch, Step(0.28f, 0.42f, blot)), belly, Step(-0.25f, -0.5f, n.Y));
        }
        var body = new Flesh().Way(
            [
                V(0, r * 0.3f, l * 0.42f),
                V(0, r * 0.4f, l * 0.1f),
                V(0, r * 0.34f, -l * 0.3f),
                V(0, r * 0.3f, -l * 0.72f),
                V(0, r * 0.34f, -l * 0.98f),
            ],
            t => r * Mix(0.94f, 0.2f, Step(0.12f, 1.05f, t)),
            _ => f.Skin,
            9,
            0.02f
        );
        int since = f.Shape.Corners.Count;
        Beasts.Mold(f, "hip", body, r / 9, Paint);
        var joint = f.Nodes[f.Find("tail")].Position;
        f.Shape.Bend(since, p => p.Z < joint.Z, f.Find("tail"), joint);
        var c = f.HeadCenter;
        var head = new Flesh()
            .Ball(c, r * V(0.98f, 0.92f, 0.96f), f.Skin)
            .Ball(c + r * V(0, -0.3f, 0.72f), r * V(0.52f, 0.34f, 0.4f), f.Skin, r * 0.3f);
        foreach (var (_, x) in Sides)
            head.Ball(c + r * V(x * 0.55f, -0.22f, 0.1f), r * V(0.52f, 0.5f, 0.52f), f.Skin, r * 0.3f);
        Beasts.Mold(f, "head", head, r / 10, (p, n, color) =>
            Vector3.Lerp(color, patch, Step(0.28f, 0.42f, n.Y + n.Z * 0.15f + 0.1f * MathF.Sin(p.X * 16)))
        );

        void Fin(
            string node,
            Vector3 at,
            Vector3 way,
            Vector3 across,
            float length,
            float wide,
            int rays,
            float hang,
            Vector3 from,
            Vector3 to
        )
        {
            // a fan with a wavy rim, seen from both sides
            f.On(node, Stuff.Skin, 0.9f, p => Step(0, length, (p - at).Length()) * 0.55f)
                .Grid(
                    rays * 8,
                    8,
                    (u, v) =>
                    {
                        bool upper = u <= 0.5f;
                        float k = (upper ? u * 2 : 2 - u * 2) * 2 - 1,
                            far = length * v * (1 - 0.3f * k * k) * (1 + 0.1f * MathF.Cos(k * rays * MathF.PI) * v);
                        var lie = Vector3.Normalize(way + across * k * wide);
                        return at
                            + lie * far
                            - V(0, hang * v * v * length, 0)
                            + Vector3.Cross(way, across)
                                * (0.014f * (upper ? 1 : -1) * (1 - v) + 0.05f * length * v * MathF.Sin(k * rays * MathF.PI));
                    },
                    (u, v) =>
                    {
                        float k = u <= 0.5f ? u * 2 : 2 - u * 2;
                        var tone = Vector3.Lerp(from, to, Step(0.2f, 0.75f, v));
                        if (v > 0.9f)
                            return edge;
                        if (MathF.Cos((k * 2 - 1) * rays * MathF.PI) > 0.72f)
                            return Vector3.Lerp(tone, from, 0.55f);
                        return tone;
                    },
                    fixedU: true,
                    fixedV: true
                );
        }
        Fin("tip", V(0, 0, 0.06f), V(0, 0.5f, -1), V(0, 1, 0.1f), l * 1.05f, 0.75f, 5, 0.1f, fin, veil);
        Fin("tip", V(0, -0.01f, 0.06f), V(0, -0.25f, -1), V(0, 1, 0.1f), l * 0.8f, 0.55f, 4, 0.1f, fin, veil);
        Fin("tail", V(0, r * 0.45f, -l * 0.1f), V(0, 0.8f, -0.75f), V(0, 0.5f, 0.9f), l * 0.5f, 0.6f, 5, 0, fin, veil);
        foreach (var (side, x) in Sides)
        {
            f.AddNode("wing" + side, "hip", x * r * 0.78f, r * 0.02f, l * 0.22f);
            Fin("wing" + side, default, V(x, 0.08f, -0.45f), V(x * -0.4f, 0, -1), l * 0.72f, 0.75f, 5, 0.12f, fin, veil);
            f.On("head", Stuff.Metal, 0.9f, p => MathF.Abs(p.X) / r * 0.3f)
                .Tube(
                    [
                        c + r * V(x * 0.4f, -0.36f, 1),
                        c + r * V(x * 0.72f, -0.66f, 1.2f),
                        c + r * V(x * 1.2f, -0.56f, 1.12f),
                        c + r * V(x * 1.6f, -0.1f, 0.95f),
                        c + r * V(x * 1.95f, -0.05f, 0.7f),
                        c + r * V(x * 2.05f, 0.22f, 0.5f),
                    ],
                    t => r * 0.075f * Taper(t, 0.45f),
                    _ => a.Color("whisker", "f2b63c"),
                    6,
                    20
                );
            f.On("head", Stuff.Metal, 0.7f)
                .Tube(
                    [c + r * V(x * 0.22f, -0.5f, 1.05f), c + r * V(x * 0.34f, -0.82f, 1.1f), c + r * V(x * 0.56f, -1, 0.98f)],
                    t => r * 0.055f * Taper(t, 0.5f),
                    _ => a.Color("whisker", "f2b63c"),
                    5,
                    8
                );
        }
    }

    /// <summary>A cloud under the body, with its curls.</summary>
    [Keyword("cloud")]
    public static void Cloud(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "9ac8f0"),
            line = a.Color("line", "6aa0e0");
        float size = a.Number("size", 0.2f),
            wide = a.Number("wide", 1),
            y = a.Number("y", 0.18f),
            z = a.Number("z", 0);
        f.AddNode("cloud", "bob", 0, y, z);
        (Vector3 At, float Size)[] puffs =
        [
            (V(0, 0, 0.1f), 1),
            (V(1.15f, -0.12f, 0.5f), 0.78f),
            (V(-1.15f, -0.08f, 0.35f), 0.84f),
            (V(0.5f, -0.18f, 1.25f), 0.66f),
            (V(-0.55f, -0.2f, 1.2f), 0.62f),
            (V(0.75f, -0.1f, -0.9f), 0.8f),
            (V(-0.8f, -0.1f, -0.95f), 0.74f),
            (V(1.85f, -0.28f, -0.1f), 0.5f),
            (V(-1.9f, -0.28f, -0.25f), 0.54f),
            (V(0.1f, -0.22f, -1.85f), 0.52f),
            (V(-0.6f, -0.34f, -2.3f), 0.34f),
        ];
        Critters.Puffs(f, "cloud", [.. puffs.Select(p => (p.At * size * V(wide, 1, 1), p.Size * size))], color, low, 0.1f);
        var clay = f.Skins["cloud"];
        foreach (
            var (at, far, hand) in ((Vector3, float, float)[])
                [
                    (V(0.55f, -0.05f, 1.25f), 0.6f, 1),
                    (V(-1.2f, 0, 0.5f), 0.7f, -1),
                    (V(1.3f, 0, 0.4f), 0.6f, 1),
                    (V(-0.7f, 0, -1.2f), 0.6f, 1),
                    (V(0.8f, 0.05f, -1.1f), 0.6f, -1),
                ]
        )
        {
            var away = Vector3.Normalize(at * V(wide, 1, 1) + V(0, 0.25f, 0));
            var middle = clay.Hit(away * size * 6, -away);
            var n = clay.Normal(middle);
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, n));
            var up = Vector3.Cross(n, side);
            f.On("cloud", Stuff.Cloth, 0)
                .Stroke(
                    clay,
                    [
                        .. Enumerable
                            .Range(0, 10)
                            .Select(k =>
                            {
                                var (sin, cos) = MathF.SinCos(k * 0.85f * hand);
                                return middle + (side * sin + up * cos) * size * far * (0.1f + 0.075f * k);
                            }),
                    ],
                    t => size * 0.05f * Swell(t * 0.8f + 0.15f, 0.5f),
                    _ => line,
                    20,
                    0.5f
                );
        }
    }

    /// <summary>A donkey folded from a letter: flat faces, writing on its flanks, one ear torn.</summary>
    [Keyword("folded")]
    public static void Folded(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "prowl");
        float leg = a.Number("legs", 0.36f),
            w = 0.25f,
            l = 0.36f,
            r = a.Number("head", 0.3f);
        Vector3 paper = a.Color("color", "fffaf0"),
            shade = a.Color("shade", "e4dcee"),
            ink = a.Color("ink", "2a2a4a"),
            red = a.Color("red", "e03a2a"),
            back = a.Color("back", "f0b8a0");
        f.HeadRadius = r;
        f.Wide = w;
        f.Tall = l;
        f.Skin = paper;
        f.AddNode("hip", "bob", 0, leg + 0.12f, 0);
        f.AddNode("chest", "hip", 0, 0.12f, l * 0.8f);
        f.AddNode("head", "chest", 0, 0.2f, 0.08f);
        f.AddNode("tail", "hip", 0, 0.16f, -l * 1.05f);

        // rings of equally many points; every face stays flat
        void Fold(string node, Vector3[][] rings, Func<int, int, Vector3>? color = null, float line = 1)
        {
            int n = rings[0].Length,
                rows = rings.Length - 1;
            f.On(node, Stuff.Cloth, line)
                .Grid(
                    n,
                    rows,
                    (u, v) => rings[(int)MathF.Round(v * rows)][(int)MathF.Round(u * n) % n],
                    (u, v) => color?.Invoke((int)MathF.Round(u * n) % n, (int)MathF.Round(v * rows)) ?? paper,
                    facets: true,
                    fixedU: true,
                    fixedV: true
                );
        }
        static Vector3[] Point(float x, float y, float z, int n) => [.. Enumerable.Repeat(V(x, y, z), n)];
        // a body like a roof: ridge, shoulders, flanks that stand open below
        Vector3[] Ring(float z, float k, float top, float low = -0.17f) =>
            [
                V(0, top, z),
                V(w * 0.62f * k, top * 0.62f, z),
                V(w * 1.08f * k, -0.02f, z),
                V(w * 0.74f * k, low, z),
                V(-w * 0.74f * k, low, z),
                V(-w * 1.08f * k, -0.02f, z),
                V(-w * 0.62f * k, top * 0.62f, z),
            ];
        Fold(
            "hip",
            [
                Point(0, 0, -l * 1.12f, 7),
                Ring(-l * 0.98f, 0.8f, 0.17f, -0.1f),
                Ring(-l * 0.5f, 1.05f, 0.23f),
                Ring(0, 0.9f, 0.19f),
                Ring(l * 0.5f, 1, 0.23f),
                Ring(l, 0.72f, 0.2f, -0.08f),
                Point(0, 0.06f, l * 1.2f, 7),
            ],
            (i, j) => i is 3 or 4 ? shade : paper
        );
        Vector3[] Neck(float y, float z, float x, float deep) =>
            [V(0, y, z + deep), V(x, y, z + deep * 0.2f), V(x * 0.7f, y, z - deep), V(-x * 0.7f, y, z - deep), V(-x, y, z + deep * 0.2f)];
        Fold(
            "chest",
            [
                Point(0, -0.14f, 0, 5),
                Neck(-0.1f, -0.02f, 0.17f, 0.15f),
                Neck(0.12f, 0.04f, 0.13f, 0.12f),
                Neck(0.32f, 0.1f, 0.1f, 0.1f),
                Point(0, 0.34f, 0.1f, 5),
            ],
            (i, _) => i is 2 or 3 ? shade : paper
        );
        // head: broad brow, long muzzle
        Vector3[] Face(float z, float x, float top, float low, float brow = 0.72f) =>
            [
                V(x * brow, top, z),
                V(x, Mix(low, top, 0.45f), z),
                V(x * 0.66f, low, z),
                V(-x * 0.66f, low, z),
                V(-x, Mix(low, top, 0.45f), z),
                V(-x * brow, top, z),
            ];
        var c = f.HeadCenter;
        Vector3[][] skull =
        [
            Point(0, c.Y + 0.02f, c.Z - r * 0.95f, 6),
            Face(c.Z - r * 0.62f, r * 0.72f, c.Y + r * 0.62f, c.Y - r * 0.5f),
            Face(c.Z - r * 0.05f, r * 1, c.Y + r * 0.92f, c.Y - r * 0.66f),
            Face(c.Z + r * 0.5f, r * 0.98f, c.Y + r * 0.74f, c.Y - r * 0.74f, 0.84f),
            Face(c.Z + r * 1.24f, r * 0.6f, c.Y - r * 0.06f, c.Y - r * 0.76f, 0.9f),
            Face(c.Z + r * 1.42f, r * 0.44f, c.Y - r * 0.16f, c.Y - r * 0.64f),
            Point(0, c.Y - r * 0.36f, c.Z + r * 1.44f, 6),
        ];
        Fold("head", skull, (i, j) => j >= 5 ? back
            : i is 2 or 3 ? shade
            : paper);
        f.Skins["hip"] = new Flesh().Ball(V(0, 0.03f, 0), V(w * 0.98f, 0.185f, l * 1.12f), paper);

        // a face dabbed with a wet brush, on the plane between brow and nose
        Vector3 high = V(0, skull[3][0].Y, skull[3][0].Z),
            deep = V(0, skull[4][0].Y, skull[4][0].Z),
            down = Vector3.Normalize(deep - high),
            plane = V(0, down.Z, -down.Y);
        f.AddNode("eyes", "head", 0, Vector3.Lerp(high, deep, 0.3f).Y, Vector3.Lerp(high, deep, 0.3f).Z);
        var origin = f.Nodes[^1].Position;
        void Dab(string node, float x, float t, float wide, float tall, Vector3 color, float lift, Stuff stuff = Stuff.Cloth) =>
            f.On(node, stuff, 0)
                .Grid(
                    20,
                    2,
                    (u, v) =>
                        Vector3.Lerp(high, deep, t)
                        + V(x + MathF.Sin(u * MathF.Tau) * wide * (1 - v), 0, 0) * r
                        - down * MathF.Cos(u * MathF.Tau) * tall * (1 - v) * r
                        + plane * (lift + 0.004f * v)
                        - (node == "eyes" ? origin : default),
                    (_, _) => color,
                    fixedU: true,
                    fixedV: true
                );
        foreach (var (_, x) in Sides)
        {
            Dab("eyes", x * 0.42f, 0.3f, 0.185f, 0.27f, ink, 0.004f);
            Dab("eyes", x * 0.42f, 0.42f, 0.13f, 0.14f, Rgb(0x4a7ae0), 0.009f);
            Dab("eyes", x * 0.42f + 0.07f, 0.17f, 0.07f, 0.085f, Vector3.One, 0.014f, Stuff.Glow);
            Dab("head", x * 0.5f, 0.78f, 0.12f, 0.08f, Rgb(0xff9a9a), 0.004f);
            f.On("head", Stuff.Cloth, 0).Ball(c + r * V(x * 0.2f, -0.24f, 1.43f), r * V(0.06f, 0.08f, 0.04f), ink, 8, 5);
        }
        f.On("head", Stuff.Cloth, 0)
            .Grid(
                4,
                1,
                (u, v) =>
                    Vector3.Lerp(high, deep, -0.02f)
                    + V(((int)MathF.Round(u * 4) % 4 is 0 or 3 ? -0.13f : 0.13f) * r * (1 - v), 0, 0)
                    + down * r * ((int)MathF.Round(u * 4) % 4 < 2 ? -0.13f : 0.13f) * (1 - v)
                    + plane * 0.006f,
                (_, _) => red,
                fixedU: true,
                fixedV: true
            );
        f.On("head", Stuff.Cloth, 0)
            .Tube(
                [c + r * V(-0.22f, -0.44f, 1.43f), c + r * V(0, -0.52f, 1.46f), c + r * V(0.22f, -0.44f, 1.43f)],
                _ => r * 0.03f,
                _ => ink,
                5,
                6
            );

        // ears: long folded sheets; the left one is torn off in the middle
        foreach (var (side, x) in Sides)
        {
            bool torn = x < 0;
            f.AddNode("ear" + side, "head", x * r * 0.5f, c.Y + r * 0.78f, c.Z - r * 0.1f);
            Vector3[] Slice(float y, float wide, float lean) =>
                [V(x * lean - wide, y, 0.012f), V(x * lean, y, -wide * 0.55f), V(x * lean + wide, y, 0.012f), V(x * lean, y, -wide * 0.3f)];
            if (!torn)
                Fold(
                    "ear" + side,
                    [
                        Point(0, -0.05f, 0, 4),
                        Slice(0, 0.05f, 0),
                        Slice(r * 0.6f, 0.085f, 0.05f),
                        Slice(r * 1.15f, 0.06f, 0.1f),
                        Point(x * 0.14f, r * 1.65f, 0, 4),
                    ],
                    (i, _) => i == 3 ? back : paper
                );
            else
            {
                var top = Slice(r * 0.72f, 0.085f, 0.06f);
                top[0].Y += r * 0.26f;
                top[1].Y -= r * 0.08f;
                top[2].Y -= r * 0.2f;
                top[3].Y += r * 0.1f;
                Fold(
                    "ear" + side,
                    [
                        Point(0, -0.05f, 0, 4),
                        Slice(0, 0.05f, 0),
                        Slice(r * 0.45f, 0.08f, 0.04f),
                        top,
                        Point(x * 0.06f, r * 0.66f, -0.02f, 4),
                    ],
                    (i, j) =>
                        j >= 3 ? red
                        : i == 3 ? back
                        : paper
                );
            }
        }
        // a mane and a tail folded to and fro
        for (int i = 0; i < 6; i++)
        {
            float k = i / 5f;
            var at = c + r * V(0, Mix(0.98f, -0.5f, k), Mix(0.2f, -1.02f, MathF.Sqrt(k)));
            var out1 = Vector3.Normalize(V(0, Mix(1, 0.1f, k), Mix(0.1f, -1, k)));
            var along = V(0, out1.Z, -out1.Y);
            Fold(
                "head",
                [
                    Point(at.X, at.Y - out1.Y * 0.04f, at.Z - out1.Z * 0.04f, 4),
                    [at + along * 0.075f, at + V(0.035f, 0, 0), at - along * 0.06f, at - V(0.035f, 0, 0)],
                    Point(0.02f * (i % 2 * 2 - 1), (at + out1 * r * 0.48f + along * 0.03f).Y, (at + out1 * r * 0.48f + along * 0.03f).Z, 4),
                ],
                (_, _) => i % 2 == 0 ? red : red * 0.86f + new Vector3(0.1f)
            );
        }
        for (int i = 0; i < 5; i++)
        {
            float top = 0.02f - i * 0.075f,
                wide = 0.035f + i * 0.008f,
                z = -0.05f - 0.028f * i;
            float zig = i % 2 == 0 ? 0.035f : -0.035f;
            f.On("tail", Stuff.Cloth, 0.9f, p => Step(0, -0.4f, p.Y) * 0.5f)
                .Grid(
                    4,
                    1,
                    (u, v) =>
                        V(
                            (int)MathF.Round(u * 4) % 4 is 0 or 3 ? -wide : wide,
                            top - v * 0.078f,
                            z - v * 0.028f + (v > 0.5f ? -zig : zig) + ((int)MathF.Round(u * 4) % 4 < 2 ? 0.008f : -0.008f)
                        ),
                    (_, _) =>
                        i == 4 ? red
                        : i % 2 == 0 ? paper
                        : shade,
                    facets: true,
                    fixedU: true,
                    fixedV: true
                );
        }
        // legs: folded wedges
        foreach (var (side, x) in Sides)
        foreach (bool fore in (bool[])[true, false])
        {
            string upper = (fore ? "arm" : "leg") + side,
                lower = (fore ? "fore" : "shin") + side;
            f.AddNode(upper, "hip", x * w * 0.62f, -0.06f, fore ? l * 0.66f : -l * 0.66f);
            f.AddNode(lower, upper, 0, -leg * 0.48f, 0);
            Vector3[] Cut(float y, float k) => [V(0.07f * k, y, 0.01f), V(0, y, -0.075f * k), V(-0.07f * k, y, 0.01f), V(0, y, 0.075f * k)];
            float ground = -(leg + 0.12f - 0.06f - leg * 0.48f);
            Fold(upper, [Point(0, 0.08f, 0, 4), Cut(0.04f, 1.25f), Cut(-leg * 0.5f, 0.78f), Point(0, -leg * 0.54f, 0, 4)], (i, _) =>
                i is 1 or 2 ? shade : paper
            );
            Fold(
                lower,
                [
                    Point(0, 0.03f, 0, 4),
                    Cut(0.02f, 0.72f),
                    Cut(ground + 0.09f, 0.62f),
                    Cut(ground + 0.085f, 0.8f),
                    Cut(ground, 0.98f),
                    Point(0, ground, 0, 4),
                ],
                (i, j) =>
                    j >= 3 ? ink
                    : i is 1 or 2 ? shade
                    : paper
            );
        }
        Letter(f, w, l, ink, red);
    }

    /// <summary>Columns of brush strokes on both flanks, blots, and the sender's seal.</summary>
    static void Letter(Figure f, float w, float l, Vector3 ink, Vector3 red)
    {
        foreach (var (_, x) in Sides)
        foreach (int end in (int[])[-1, 1])
            for (int column = 0; column < 3; column++)
            for (int row = 0; row < 4; row++)
            {
                if (column == 2 && row > 1)
                    continue;
                float z = end * (l * 0.5f + (column - 1) * 0.07f * end * (x > 0 ? 1 : -1)),
                    down = row / 3f;
                // between shoulder line and flank line of the roof
                float k = 1.02f;
                var at = V(x * w * Mix(0.7f, 1.07f, down) * k, Mix(0.115f, -0.01f, down), z);
                if (down > 0.95f)
                    at = V(x * w * 0.98f * k, -0.06f, z);
                var out1 = V(x * 0.012f, 0.008f, 0);
                float q = 0.023f;
                foreach (var (dz, dy, wide) in ((float, float, float)[])[(-1, 0.5f, 1), (-0.8f, -0.35f, 0.8f)])
                    f.On("hip", Stuff.Cloth, 0)
                        .Limb(
                            at + out1 + V(0, dy * q, dz * q),
                            at + out1 + V(0, dy * q + 0.2f * q, wide * q),
                            0.0065f,
                            0.004f,
                            ink,
                            null,
                            5
                        );
                if ((row + column) % 2 == 0)
                    f.On("hip", Stuff.Cloth, 0)
                        .Limb(at + out1 + V(0, q * 0.9f, 0), at + out1 + V(0, -q * 0.9f, q * 0.3f), 0.0065f, 0.004f, ink, null, 5);
            }
        f.On("hip", Stuff.Cloth, 0).Block(V(w * 0.97f, 0.02f, -l * 0.72f), V(0.012f, 0.036f, 0.036f), red);
        f.On("chest", Stuff.Cloth, 0).Ball(V(0.03f, 0.05f, 0.135f), V(0.05f, 0.06f, 0.012f), ink, 9, 5);
        f.Shape.Ball(V(-0.03f, -0.01f, 0.15f), V(0.02f, 0.024f, 0.01f), ink, 7, 4);
    }

    /// <summary>The moon as a boat: a bright crescent that sleeps, a seat for the rider, a paper sail, a star on a line.</summary>
    [Keyword("skiff")]
    public static void Skiff(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "skiff");
        float r = a.Number("head", 0.25f),
            l = a.Number("long", 0.72f),
            high = a.Number("high", 1.1f);
        Vector3 color = a.Color("color", "fff0a8"),
            shade = a.Color("shade", "f0a83a"),
            wood = a.Color("wood", "4a3a7a"),
            sail = a.Color("sail", "fffaf0"),
            rib = a.Color("rib", "3f62d0"),
            rope = a.Color("rope", "e0402f"),
            star = a.Color("star", "fff0a0");
        f.HeadRadius = r;
        f.Wide = r;
        f.Tall = l;
        f.Skin = color;
        f.AddNode("hip", "bob", 0, a.Number("y", 0.3f), 0);
        Vector3 Arc(float t)
        {
            var (sin, cos) = MathF.SinCos(Mix(-1.85f, 1.85f, t));
            return V(-sin * l, l * 0.92f * (1 - cos), 0);
        }
        var face = Arc(0.25f) - f.HeadCenter;
        f.AddNode("head", "hip", face.X, face.Y, face.Z);
        Vector3[] way = [.. Enumerable.Range(0, 15).Select(i => Arc(i / 14f) - face)];
        var hull = new Flesh().Way(
            way,
            t => r * 1.02f * MathF.Pow(MathF.Max(0.002f, MathF.Sin(MathF.PI * Mix(0.015f, 0.985f, t))), 0.9f),
            _ => color,
            32,
            0
        );
        Beasts.Mold(f, "head", hull, r / 6.5f, (p, n, tone) => Vector3.Lerp(tone, shade, Step(0.1f, -0.9f, n.Y) * 0.75f), Stuff.Skin);
        // dimples, as the moon has
        foreach (
            var (t, up, size) in ((float, float, float)[])
                [
                    (0.5f, -0.5f, 0.2f),
                    (0.57f, 0.35f, 0.13f),
                    (0.66f, -0.2f, 0.24f),
                    (0.74f, 0.4f, 0.12f),
                    (0.8f, -0.1f, 0.14f),
                    (0.19f, 0.3f, 0.13f),
                    (0.14f, -0.1f, 0.09f),
                ]
        )
        foreach (float z in (float[])[1, -1])
        {
            var at = hull.Hit(Curve.At(way, t) + V(0, up * r * 0.8f, z * 2), V(0, 0, -z));
            f.On("head", Stuff.Skin, 0)
                .Patch(
                    hull,
                    at,
                    k => new Vector2(MathF.Cos(k * MathF.Tau), MathF.Sin(k * MathF.Tau) * 0.86f) * size * r,
                    (v, _) => v > 0.8f ? shade * 0.94f : Vector3.Lerp(color, shade, 0.5f),
                    0.006f,
                    null,
                    16,
                    3
                );
        }

        float deck = r * 0.9f;
        f.On("hip", Stuff.Cloth)
            .Turned(
                [
                    (deck - 0.1f, 0),
                    (deck - 0.1f, r * 0.9f),
                    (deck + 0.02f, r * 1.2f),
                    (deck + 0.03f, r * 1.08f),
                    (deck - 0.02f, r),
                    (deck - 0.02f, 0),
                ],
                v =>
                    v switch
                    {
                        > 0.66f => rope,
                        > 0.3f and < 0.62f => Gold,
                        _ => wood,
                    },
                22,
                1,
                0.92f
            );
        f.On("hip", Stuff.Cloth).Ball(V(0, deck, 0), V(r * 0.86f, 0.06f, r * 0.8f), rope, 16, 7, rope * 0.8f);
        f.AddNode("saddle", "bob", 0, f.Nodes[f.Find("hip")].Position.Y + deck + 0.1f, 0);

        // mast behind the rider, battened paper
        f.AddNode("sail", "hip", 0, deck - 0.05f, -r * 0.84f);
        f.On("sail", Stuff.Hair).Limb(V(0, -0.1f, 0), V(0, high * 1.14f, -0.03f), 0.026f, 0.018f, wood, null, 8);
        f.On("sail", Stuff.Metal).Ball(V(0, high * 1.17f, -0.03f), new(0.04f), Gold, 9, 7);
        Vector3 Sail(float u, float v)
        {
            float x = (u * 2 - 1) * Mix(0.34f, 0.58f, MathF.Sin(v * 2.5f)),
                y = Mix(0.3f, high, v) + (u - 0.5f) * 0.2f * v;
            return V(x, y, 0.04f + 0.1f * MathF.Sin(u * MathF.PI) + 0.025f * MathF.Abs(MathF.Sin(v * MathF.PI * 4)));
        }
        f.On("sail", Stuff.Cloth, 1, p => 0.1f)
            .Grid(
                20,
                16,
                (u, v) => u <= 0.5f ? Sail(u * 2, v) : Sail(2 - u * 2, v) - V(0, 0, 0.012f),
                (u, v) => Vector3.Lerp(Vector3.Lerp(rib, sail, 0.62f), sail, Step(0, 0.5f, v)),
                fixedU: true,
                fixedV: true
            );
        // painted on the paper: two hills and a red sun
        void Daub(Vector3 tone, params (float U, float V)[] rim)
        {
            var middle = (U: rim.Average(p => p.U), V: rim.Average(p => p.V));
            f.On("sail", Stuff.Cloth, 0, p => 0.1f)
                .Grid(
                    rim.Length,
                    4,
                    (u, v) =>
                    {
                        var (x, y) = rim[(int)MathF.Round(u * rim.Length) % rim.Length];
                        return Sail(Mix(middle.U, x, 1 - v), Mix(middle.V, y, 1 - v)) + V(0, 0, 0.008f + 0.002f * v);
                    },
                    (_, v) => Vector3.Lerp(tone, sail, 0.25f * v),
                    fixedU: true,
                    fixedV: true
                );
        }
        Daub(
            Vector3.Lerp(rib, sail, 0.45f),
            (0.1f, 0.3f),
            (0.2f, 0.46f),
            (0.3f, 0.62f),
            (0.36f, 0.66f),
            (0.44f, 0.56f),
            (0.56f, 0.4f),
            (0.64f, 0.3f)
        );
        Daub(rib, (0.34f, 0.28f), (0.46f, 0.4f), (0.56f, 0.5f), (0.62f, 0.52f), (0.7f, 0.44f), (0.8f, 0.38f), (0.9f, 0.28f));
        Daub(
            rope,
            [
                .. Enumerable
                    .Range(0, 12)
                    .Select(i => (0.7f + 0.085f * MathF.Sin(i * MathF.Tau / 12), 0.78f + 0.07f * MathF.Cos(i * MathF.Tau / 12))),
            ]
        );
        for (int i = 0; i <= 4; i++)
        {
            float v = i / 4f;
            f.On("sail", Stuff.Hair, 0.8f, p => 0.1f)
                .Tube(
                    [
                        Sail(0, v) - V(0.04f, 0, 0),
                        Sail(0.25f, v) + V(0, 0, 0.012f),
                        Sail(0.5f, v) + V(0, 0, 0.014f),
                        Sail(0.75f, v) + V(0, 0, 0.012f),
                        Sail(1, v) + V(0.04f, 0, 0),
                    ],
                    _ => 0.014f,
                    _ => wood,
                    6,
                    10
                );
        }

        // it fishes for stars
        var bow = Arc(0.985f);
        f.AddNode("line", "hip", bow.X, bow.Y, 0);
        f.On("line", Stuff.Hair, 0.8f)
            .Tube([default, V(-0.08f, 0.13f, 0), V(-0.24f, 0.2f, 0.04f)], t => 0.014f * (1 - 0.4f * t), _ => wood, 6, 7);
        f.AddNode("star", "line", -0.24f, 0.2f, 0.04f);
        f.On("star", Stuff.Cloth, 0.4f).Limb(default, V(0, -0.3f, 0), 0.006f, 0.006f, Vector3.One, null, 4);
        Star(f, "star", V(0, -0.42f, 0), 0.14f, star, shade);
        f.On("star", Stuff.Cloth, 0).Ball(V(0.035f, -0.41f, 0.05f), V(0.012f, 0.017f, 0.01f), Dark, 6, 4);
        f.Shape.Ball(V(-0.035f, -0.41f, 0.05f), V(0.012f, 0.017f, 0.01f), Dark, 6, 4);

        var stern = Arc(0.015f);
        f.AddNode("lamp", "hip", stern.X + 0.2f, stern.Y + 0.06f, 0.02f);
        f.On("hip", Stuff.Hair, 0.8f)
            .Tube([stern, stern + V(0.08f, 0.09f, 0), stern + V(0.2f, 0.06f, 0.02f)], _ => 0.013f, _ => wood, 5, 6);
        f.On("lamp", Stuff.Cloth, 0.6f).Limb(default, V(0, -0.1f, 0), 0.008f, 0.008f, rope, null, 4);
        f.On("lamp", Stuff.Glow)
            .Turned(
                [(-0.09f, 0), (-0.095f, 0.045f), (-0.15f, 0.1f), (-0.22f, 0.1f), (-0.275f, 0.045f), (-0.28f, 0)],
                v => Vector3.Lerp(Rgb(0xff7a2a), Rgb(0xffe08a), 1 - MathF.Abs(v - 0.5f) * 2),
                14,
                2
            );
        f.On("lamp", Stuff.Metal, 0.7f).Ring(V(0, -0.09f, 0), 0.045f, 0.014f, Gold, 10, 5);
        f.On("lamp", Stuff.Cloth, 0.5f, p => 0.5f)
            .Tube([V(0, -0.28f, 0), V(0, -0.35f, 0), V(0, -0.42f, 0)], t => 0.02f * Swell(t * 0.5f + 0.3f), _ => rope, 6, 4);
    }

    static void Star(Figure f, string node, Vector3 at, float size, Vector3 color, Vector3 edge) =>
        f.On(node, Stuff.Glow)
            .Grid(
                10,
                2,
                (u, v) =>
                {
                    int i = (int)MathF.Round(u * 10) % 10;
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
                    float reach = v is > 0.4f and < 0.6f ? size * (i % 2 == 0 ? 1 : 0.52f) : 0;
                    return at
                        + V(
                            sin * reach,
                            cos * reach,
                            v switch
                            {
                                < 0.4f => size * 0.34f,
                                > 0.6f => -size * 0.34f,
                                _ => 0,
                            }
                        );
                },
                (_, v) => v is > 0.4f and < 0.6f ? Vector3.Lerp(color, edge, 0.5f) : color,
                facets: true,
                fixedU: true,
                fixedV: true
            );

    /// <summary>Locks like wet strokes of a brush, from the brow down the neck.</summary>
    [Keyword("inkmane")]
    public static void InkMane(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        Vector3 color = a.Color("color", "1f9a7a"),
            tip = a.Color("tip", "9af0c8");
        int count = a.Count("n", 9);
        var c = f.HeadCenter;
        for (int i = 0; i < count; i++)
        for (int row = -1; row < 2; row++)
        {
            float k = i / (count - 1f),
                polar = Mix(0.1f, 2.35f, k);
            if (row != 0 && i == 0)
                continue;
            var at = c + r * V(row * 0.42f, MathF.Cos(polar) * 0.92f, -MathF.Sin(polar) * 0.92f);
            var out1 = Vector3.Normalize(V(row * 0.5f, MathF.Cos(polar) + 0.35f, -MathF.Sin(polar)));
            float reach =
                r * length * (1.15f - 0.3f * MathF.Abs(row)) * (0.75f + 0.5f * Swell(k)) * (1 + 0.16f * MathF.Sin(i * 2.7f + row));
            f.On("head", Stuff.Hair, 1, p => Step(r, r * 2.4f, (p - c).Length()) * 0.8f)
                .Tube(
                    [
                        at - out1 * r * 0.1f,
                        at + out1 * reach * 0.45f,
                        at + out1 * reach * 0.7f + V(row * 0.06f, 0.02f, -reach * 0.38f),
                        at + out1 * reach * 0.72f + V(row * 0.1f, 0.16f * reach, -reach * 0.95f),
                    ],
                    t => r * 0.27f * Swell(MathF.Pow(t, 0.8f) * 0.86f + 0.13f, 0.8f),
                    t => Vector3.Lerp(color, tip, Step(0.35f, 1, t)),
                    7,
                    10,
                    0.5f
                );
        }
    }

    /// <summary>Strokes of ink that hang in the air behind hooves.</summary>
    [Keyword("inktrail")]
    public static void InkTrail(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "241f3a"),
            tip = a.Color("tip", "5a6ab0");
        float size = a.Number("size", 0.2f),
            ground = a.Number("ground", -0.2f);
        foreach (string node in (string[])["foreR", "foreL", "shinR", "shinL"])
        {
            float x = node.EndsWith('R') ? 1 : -1;
            // each stroke curls back like a wave
            for (int i = 0; i < 2; i++)
            {
                float k = size * (1 - 0.35f * i),
                    y = ground + size * 0.12f + size * 0.5f * i;
                f.On(node, Stuff.Hair, 0.8f, p => Step(0, -size * 2, p.Z) * 0.6f)
                    .Tube(
                        [
                            V(0, y, 0),
                            V(x * k * 0.3f, y - k * 0.05f, -k * 0.7f),
                            V(x * k * 0.45f, y + k * 0.2f, -k * 1.35f),
                            V(x * k * 0.4f, y + k * 0.75f, -k * 1.5f),
                            V(x * k * 0.3f, y + k * 0.85f, -k * 1.05f),
                            V(x * k * 0.28f, y + k * 0.55f, -k * 0.95f),
                        ],
                        t => k * 0.26f * Swell(MathF.Pow(t, 0.75f) * 0.9f + 0.08f, 0.8f),
                        t => Vector3.Lerp(color, tip, t * t),
                        8,
                        16,
                        0.5f,
                        V(1, 0, 0)
                    );
            }
        }
    }

    /// <summary>The tail is a writing brush: a jade grip and a wet point.</summary>
    [Keyword("writingtail")]
    public static void WritingTail(Figure f, FigureLine a)
    {
        float w = f.Wide * a.Number("size", 1);
        Vector3 color = a.Color("color", "2a2a4a"),
            grip = a.Color("grip", "3fc89a"),
            hair = a.Color("hair", "fff4e0"),
            ink = a.Color("ink", "1a1a30"),
            ring = a.Color("ring", "f2b63c");
        Vector3[] way = [V(0, 0, 0.05f), V(0, w * 0.5f, -w * 0.7f), V(0, w * 1.5f, -w * 1), V(0, w * 2.3f, -w * 0.85f)];
        f.On("tail", Stuff.Skin).Tube(way, t => w * 0.17f, _ => color, 8, 12);
        f.AddNode("tip", "tail", 0, w * 2.2f, -w * 0.86f);
        var up = Vector3.Normalize(V(0, 1, 0.12f));
        f.On("tip", Stuff.Metal).Limb(default, up * w * 0.5f, w * 0.25f, w * 0.29f, grip, null, 12);
        f.On("tip", Stuff.Metal, 0.8f).Limb(up * w * 0.66f, up * w * 0.72f, w * 0.33f, w * 0.33f, ring, null, 12);
        f.On("tip", Stuff.Hair, 1, p => Step(w, w * 3, p.Y) * 0.8f)
            .Tube(
                [up * w * 0.75f, up * w * 1.3f, up * w * 1.9f + V(0, 0, -w * 0.1f), up * w * 2.6f + V(0, 0, -w * 0.5f)],
                t => w * 0.62f * Swell(MathF.Pow(t, 0.85f) * 0.78f + 0.2f, 0.9f),
                t => Vector3.Lerp(hair, ink, Step(0.38f, 0.52f, t)),
                12,
                12
            );
    }
}
