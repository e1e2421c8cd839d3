using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What mounts wear and carry.</summary>
static class Riding
{
    /// <summary>A cloth that lies on any soft back, a cushion, and the node that holds the rider.</summary>
    [Keyword("seat")]
    public static void Seat(Figure f, FigureLine a)
    {
        var clay = f.Skins["hip"];
        Vector3 cloth = a.Color("cloth", "a5332b"),
            trim = a.Color("trim", "f2b63c"),
            cushion = a.Color("cushion", "trim"),
            mark = a.Color("mark", "trim");
        bool weave = a.Has("weave");
        float z = a.Number("z", 0),
            half = a.Number("long", 0.17f),
            drop = a.Number("drop", 1.5f),
            w = a.Number("wide", f.Wide);
        var top = clay.Hit(V(0, 2, z), -Vector3.UnitY);
        var core = top - V(0, w, 0);
        f.On("hip", Stuff.Cloth)
            .Grid(
                26,
                9,
                (u, v) =>
                {
                    float around = (u * 2 - 1) * drop,
                        along = (v * 2 - 1) * half * (1 - 0.12f * MathF.Abs(u * 2 - 1));
                    var way = V(MathF.Sin(around), MathF.Cos(around), 0);
                    var at = clay.Hit(core + way * w * 2.6f + V(0, 0, along), -way);
                    return at + clay.Normal(at) * (v is 0 or 1 || u is 0 or 1 ? -0.01f : 0.014f);
                },
                (u, v) =>
                    v is < 0.17f or > 0.83f || u is < 0.07f or > 0.93f ? trim
                    : weave
                        ? ((int)(u * 26 + 0.5f) + (int)(v * 9 + 0.5f)) % 2 == 0 ? cloth
                            : mark
                    : MathF.Abs(MathF.Abs(u - 0.5f) - 0.27f) < 0.05f && MathF.Abs(v - 0.5f) < 0.13f ? mark
                    : cloth
            );
        float wide = a.Number("pillow", 0.55f) * w;
        f.On("hip", Stuff.Cloth).Ball(top + V(0, 0.015f, 0), V(wide, w * 0.16f, half * 0.74f), cushion, 16, 8, cushion * 0.8f);
        f.On("hip", Stuff.Cloth, 0.7f).Ring(top + V(0, 0.012f, 0), wide, w * 0.05f, trim, 16, 5, 1, half * 0.74f / wide);
        foreach (var (_, x) in Sides)
        {
            var way = V(MathF.Sin(drop), MathF.Cos(drop), 0) * V(x, 1, 1);
            foreach (float k in (float[])[-0.8f, 0, 0.8f])
            {
                var at = clay.Hit(core + way * w * 2.6f + V(0, 0, half * k * 0.88f), -way) + way * 0.014f;
                f.On("hip", Stuff.Cloth, 0.6f, p => 0.25f)
                    .Tube(
                        [at, at + V(x * 0.012f, -w * 0.14f, 0), at + V(x * 0.008f, -w * 0.3f, 0)],
                        t => w * (t < 0.25f ? 0.05f : 0.062f) * Swell(t * 0.55f + 0.3f, 0.5f),
                        t => t < 0.3f ? trim * 0.8f : trim,
                        6,
                        4
                    );
            }
        }
        f.AddNode("saddle", "hip", 0, top.Y + 0.09f, z);
    }

    /// <summary>Horns that go out sideways and then up, like a crescent.</summary>
    [Keyword("moonhorns")]
    public static void Crescent(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1),
            thick = a.Number("thick", 0.2f);
        var c = f.HeadCenter;
        Vector3 color = a.Color("color", "fff0d0"),
            tip = a.Color("tip", "5a3a2a"),
            band = a.Color("band", "color");
        foreach (var (_, s) in Sides)
            f.On("head", Stuff.Metal)
                .Tube(
                    [
                        c + r * V(s * 0.5f, 0.62f, 0),
                        c + r * V(s * (0.7f + 0.55f * length), 0.85f, 0),
                        c + r * V(s * (0.7f + 0.85f * length), 0.85f + 0.62f * length, 0.06f),
                        c + r * V(s * (0.7f + 0.45f * length), 0.85f + 1.15f * length, 0.14f),
                    ],
                    t => r * thick * Taper(t, 0.5f),
                    t => t is > 0.3f and < 0.4f ? band : Vector3.Lerp(color, tip, Step(0.6f, 0.9f, t)),
                    10,
                    14
                );
    }

    /// <summary>A wreath of leaves, bulrushes and blossoms about the neck.</summary>
    [Keyword("wreath")]
    public static void Wreath(Figure f, FigureLine a)
    {
        Vector3 leaf = a.Color("leaf", "5f9a3f"),
            light = a.Color("light", "b8dc6a"),
            rush = a.Color("rush", "8a4a2a"),
            flower = a.Color("flower", "ff9ab8"),
            heart = a.Color("heart", "ffe07a");
        float r = a.Number("size", 1) * f.Wide * 0.86f,
            tilt = a.Number("tilt", 0.5f);
        var at = V(0, a.Number("y", 0), a.Number("z", 0));
        int count = a.Count("n", 26);
        for (int i = 0; i < count; i++)
        {
            float angle = (i + 0.3f * MathF.Sin(i * 5.1f)) * MathF.Tau / count;
            var (sin, cos) = MathF.SinCos(angle);
            var out1 = V(sin, cos * MathF.Cos(tilt), cos * MathF.Sin(tilt) * -1);
            var ahead = V(0, MathF.Sin(tilt), MathF.Cos(tilt));
            var along = V(cos, -sin * MathF.Cos(tilt), sin * MathF.Sin(tilt));
            var foot = at + out1 * r;
            bool low = cos < 0.35f;
            if (i % 5 == 2 && low)
            {
                f.On("chest", Stuff.Cloth, 0.8f, p => 0.2f)
                    .Limb(
                        foot + ahead * r * 0.12f,
                        foot + (out1 * 0.2f + ahead * 0.2f + along * 0.12f - V(0, 0.34f, 0)) * r,
                        r * 0.085f,
                        r * 0.085f,
                        rush,
                        rush * 1.15f,
                        8
                    );
                continue;
            }
            if (i % 5 == 4)
            {
                for (int k = 0; k < 5; k++)
                {
                    var (s, c) = MathF.SinCos(k * MathF.Tau / 5 + i);
                    var petal = along * s + Vector3.Normalize(out1 * 0.5f + ahead) * 0.2f + Vector3.Normalize(out1 - ahead * 0.5f) * c;
                    var heart1 = foot + (out1 * 0.14f + ahead * 0.22f) * r;
                    f.On("chest", Stuff.Cloth, 0.6f)
                        .Tube(
                            [heart1, heart1 + petal * r * 0.12f, heart1 + petal * r * 0.23f],
                            t => r * 0.105f * Swell(t * 0.7f + 0.26f, 0.6f),
                            t => Vector3.Lerp(Vector3.Lerp(flower, Vector3.One, 0.6f), flower, t),
                            7,
                            5,
                            0.4f,
                            Vector3.Cross(petal, out1 + ahead)
                        );
                    if (k == 0)
                        f.On("chest", Stuff.Cloth, 0).Ball(heart1 + (out1 * 0.5f + ahead) * r * 0.05f, new(r * 0.065f), heart, 7, 5);
                }
                continue;
            }
            float turn = i % 2 == 0 ? 1 : -0.7f;
            f.On("chest", Stuff.Hair, 0.8f, p => 0.2f)
                .Tube(
                    [
                        foot - along * turn * r * 0.14f,
                        foot + (out1 * 0.16f + ahead * 0.12f * (i % 3)) * r + along * turn * r * 0.1f,
                        foot + (out1 * 0.3f + ahead * 0.1f - V(0, 0.05f, 0)) * r + along * turn * r * 0.42f,
                    ],
                    t => r * 0.12f * Swell(t * 0.84f + 0.14f, 0.7f),
                    t => Vector3.Lerp(leaf * (i % 2 == 0 ? 1 : 0.8f), light, t * 0.7f),
                    6,
                    6,
                    0.35f,
                    Vector3.Cross(along, out1)
                );
        }
    }

    /// <summary>A lotus leaf as a hat, and who sits on it.</summary>
    [Keyword("lotus")]
    public static void Lotus(Figure f, FigureLine a)
    {
        Vector3 leaf = a.Color("color", "4fa05a"),
            light = a.Color("light", "a8e07a"),
            frog = a.Color("frog", "8fd84a");
        float r = f.HeadRadius,
            size = a.Number("size", 0.9f) * r,
            tilt = a.Number("tilt", 0.16f);
        var at = f.HeadCenter + r * V(a.Number("x", 0.1f), a.Number("y", 0.98f), a.Number("z", -0.1f));
        f.On("head", Stuff.Cloth, 1, p => 0.08f)
            .Grid(
                28,
                6,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float far = MathF.Min(1, v * 1.2f),
                        wave = 1 + 0.08f * MathF.Sin(u * MathF.Tau * 5) * far,
                        drop = v > 0.9f ? 0.03f : 0;
                    return at
                        + size
                            * V(
                                sin * far * wave,
                                (0.02f - 0.3f * far * far + 0.05f * MathF.Sin(u * MathF.Tau * 5 + 1) * far - drop) + sin * far * tilt,
                                cos * far * wave
                            )
                            * (v >= 1 ? V(0.94f, 1, 0.94f) : Vector3.One);
                },
                (u, v) =>
                    Vector3.Lerp(
                        leaf,
                        light,
                        MathF.Pow(MathF.Abs(MathF.Cos(u * MathF.Tau * 3.5f)), 14) * Step(0, 0.2f, v) * 0.8f + Step(0.7f, 0.84f, v) * 0.5f
                    ),
                fixedU: true
            );
        if (!a.Has("frog"))
            return;
        var seat = at + size * V(0.08f, 0.06f, 0.12f);
        float q = size * 0.21f;
        var body = new Flesh()
            .Ball(seat + q * V(0, 0.55f, 0), q * V(1, 0.72f, 0.95f), frog, 0.01f)
            .Ball(seat + q * V(0, 0.5f, 0.4f), q * V(0.75f, 0.5f, 0.6f), Vector3.Lerp(frog, Vector3.One, 0.65f), q * 0.2f);
        foreach (var (_, x) in Sides)
            body.Ball(seat + q * V(x * 0.5f, 1.15f, 0.3f), new(q * 0.34f), frog, q * 0.1f)
                .Ball(seat + q * V(x * 0.85f, 0.2f, 0.1f), q * V(0.4f, 0.3f, 0.6f), frog * 0.9f, q * 0.1f);
        f.On("head", Stuff.Skin, 0.8f).Skin(body, q / 4.2f);
        foreach (var (_, x) in Sides)
        {
            f.On("head", Stuff.Cloth, 0).Ball(seat + q * V(x * 0.5f, 1.2f, 0.56f), q * V(0.18f, 0.2f, 0.12f), Dark, 8, 6);
            f.On("head", Stuff.Glow, 0).Ball(seat + q * V(x * 0.5f + 0.07f, 1.28f, 0.67f), new(q * 0.07f), Vector3.One, 5, 4);
        }
    }

    /// <summary>Antlers with small lanterns on their points.</summary>
    [Keyword("lampbranches")]
    public static void LampBranches(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 0.17f) * r,
            length = a.Number("long", 1);
        Vector3 wood = a.Color("color", "8a5a3a"),
            tip = a.Color("tip", "f0d8a0"),
            paper = a.Color("paper", "ff9a3c"),
            light = a.Color("light", "ffe48a"),
            cap = a.Color("cap", "5a2a2a"),
            tassel = a.Color("tassel", "d8402f"),
            leaf = a.Color("leaf", "8fd06a");
        var c = f.HeadCenter;
        foreach (var (_, s) in Sides)
        {
            Vector3 At(float x, float y, float z) => c + r * V(s * x * length, 0.8f + y * length, z);
            void Branch(float wide, params Vector3[] way) =>
                f.On("head", Stuff.Hair)
                    .Tube(way, t => r * 0.13f * wide * Taper(t * 0.86f, 0.5f), t => Vector3.Lerp(wood, tip, Step(0.3f, 1, t)), 8, 11);
            Vector3[] ends = [At(1.75f, 0.95f, 0.1f), At(1.5f, 1.95f, -0.2f), At(0.62f, 2.1f, 0.15f)];
            Branch(1.2f, At(0.34f, 0, 0.1f), At(0.62f, 0.55f, 0), At(1.15f, 1.05f, -0.1f), At(1.32f, 1.6f, -0.2f), ends[1]);
            Branch(0.85f, At(0.9f, 0.8f, -0.05f), At(1.35f, 0.85f, 0.05f), ends[0]);
            Branch(0.85f, At(0.62f, 0.55f, 0), At(0.5f, 1.15f, 0.12f), ends[2]);
            Branch(0.6f, At(0.5f, 0.35f, 0.05f), At(0.62f, 0.55f, 0.35f), At(0.62f, 0.85f, 0.55f));
            for (int i = 0; i < 3; i++)
            {
                var hook = ends[i];
                var at = hook - V(0, size * 1.9f, 0);
                float Sway(Vector3 p) => Step(hook.Y, at.Y - size, p.Y) * 0.5f;
                f.On("head", Stuff.Cloth, 0.6f, Sway).Limb(hook, at + V(0, size, 0), size * 0.07f, size * 0.07f, cap, null, 4);
                f.On("head", Stuff.Glow, 1, Sway)
                    .Turned(
                        [
                            (at.Y + size * 0.95f, 0),
                            (at.Y + size * 0.9f, size * 0.5f),
                            (at.Y + size * 0.4f, size * 0.98f),
                            (at.Y - size * 0.3f, size * 0.98f),
                            (at.Y - size * 0.85f, size * 0.5f),
                            (at.Y - size * 0.9f, 0),
                        ],
                        v => Vector3.Lerp(paper, light, 1 - MathF.Abs(v - 0.5f) * 2.2f),
                        12,
                        2,
                        1,
                        0,
                        0,
                        V(at.X, 0, at.Z)
                    );
                f.On("head", Stuff.Metal, 0.7f, Sway)
                    .Turned(
                        [
                            (at.Y + size * 1.12f, 0),
                            (at.Y + size * 1.08f, size * 0.42f),
                            (at.Y + size * 0.84f, size * 0.56f),
                            (at.Y + size * 0.82f, 0),
                        ],
                        _ => cap,
                        9,
                        1,
                        1,
                        0,
                        0,
                        V(at.X, 0, at.Z)
                    );
                f.Shape.Turned(
                    [
                        (at.Y - size * 0.78f, 0),
                        (at.Y - size * 0.8f, size * 0.54f),
                        (at.Y - size * 1.02f, size * 0.4f),
                        (at.Y - size * 1.05f, 0),
                    ],
                    _ => cap,
                    9,
                    1,
                    1,
                    0,
                    0,
                    V(at.X, 0, at.Z)
                );
                f.On("head", Stuff.Cloth, 0.5f, Sway)
                    .Tube(
                        [at - V(0, size, 0), at - V(0, size * 1.5f, 0), at - V(0, size * 2.1f, 0)],
                        t => size * 0.16f * Swell(t * 0.5f + 0.3f, 0.6f),
                        _ => tassel,
                        5,
                        4
                    );
            }
            foreach (var at in (Vector3[])[At(1.05f, 1.15f, -0.05f), At(0.52f, 1.2f, 0.2f), At(1.3f, 0.95f, 0.05f)])
                f.On("head", Stuff.Hair, 0.6f, p => 0.2f)
                    .Tube(
                        [at, at + r * V(s * 0.1f, 0.14f, 0.06f), at + r * V(s * 0.26f, 0.2f, 0.08f)],
                        t => r * 0.09f * Swell(t * 0.84f + 0.12f, 0.7f),
                        _ => leaf,
                        6,
                        4,
                        0.4f
                    );
        }
    }

    /// <summary>Stone curls in rows about the head, each with its spiral.</summary>
    [Keyword("curls")]
    public static void Curls(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 0.3f) * r;
        Vector3 color = a.Color("color", "6f8aa0"),
            line = a.Color("line", "3a4a68");
        var c = f.HeadCenter;
        f.On("head", Stuff.Skin).Ball(c + r * V(0, -0.04f, -0.16f), r * V(1.1f, 1.02f, 0.98f), color * 0.82f, 14, 9);
        (float Polar, int Count, float From, float Far)[] rows =
        [
            (66, 8, 112, 0.98f),
            (94, 9, 136, 1.08f),
            (122, 7, 120, 1),
            (152, 4, 110, 0.98f),
        ];
        foreach (var (polar, count, from, far) in rows)
            for (int i = 0; i < count; i++)
            {
                float turn = (i / (count - 1f) * 2 - 1) * from * MathF.PI / 180,
                    p = polar * MathF.PI / 180;
                // polar from the face backwards, turn about the way it looks
                var way = V(MathF.Sin(p) * MathF.Sin(turn), MathF.Sin(p) * MathF.Cos(turn), MathF.Cos(p));
                float top = MathF.Max(0, way.Y),
                    side1 = MathF.Abs(way.X);
                var at = c + way * r * far * (1 - 0.16f * top + 0.16f * side1) - V(0, r * 0.12f * side1, 0);
                float q = size * (1 - 0.26f * top + 0.1f * MathF.Sin(i * 3.1f + polar));
                Curl(f, "head", at, q, way, turn < 0 ? 1 : -1, color, line, turn);
            }
    }

    /// <summary>A ball with a spiral on it.</summary>
    public static void Curl(Figure f, string node, Vector3 at, float q, Vector3 way, int hand, Vector3 color, Vector3 line, float turn = 0)
    {
        f.On(node, Stuff.Skin).Ball(at, new(q), color, 10, 7, color * 0.86f);
        var side = Vector3.Normalize(Vector3.Cross(way, V(0.1f, 0.2f, 1)));
        var up = Vector3.Cross(side, way);
        Vector3[] coil =
        [
            .. Enumerable
                .Range(0, 9)
                .Select(k =>
                {
                    float far = 0.12f + k * 0.085f;
                    var (sin, cos) = MathF.SinCos(k * 0.95f * hand + turn);
                    return at
                        + q * 1.03f * Vector3.Normalize(way * MathF.Sqrt(MathF.Max(0, 1 - far * far)) + (side * sin + up * cos) * far);
                }),
        ];
        f.On(node, Stuff.Cloth, 0).Tube(coil, t => q * 0.085f, _ => line, 4, 14, 0.6f);
    }

    /// <summary>The plinth that one paw never left.</summary>
    [Keyword("plinth")]
    public static void Plinth(Figure f, FigureLine a)
    {
        string node = a.Word("on", "foreR");
        Vector3 stone = a.Color("color", "b8b4a0"),
            dark = a.Color("low", "7a7a80"),
            moss = a.Color("moss", "86b44e"),
            gold = a.Color("mark", "d8402f");
        float size = a.Number("size", 0.17f),
            high = a.Number("high", 0.12f),
            ground = a.Number("ground", -0.2f);
        var at = V(0, ground, size * 0.2f);
        f.On(node, Stuff.Cloth).Block(at + V(0, high * 0.14f, 0), V(size, high * 0.14f, size), dark, stone);
        f.Shape.Block(at + V(0, high * 0.5f, 0), V(size * 0.84f, high * 0.24f, size * 0.84f), stone * 0.92f, stone);
        f.Shape.Block(at + V(0, high * 0.87f, 0), V(size * 0.98f, high * 0.14f, size * 0.98f), stone, stone * 1.08f);
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            for (int k = -1; k < 2; k++)
                f.On(node, Stuff.Cloth, 0)
                    .Ball(
                        at + V(sin * size * 0.84f + cos * k * size * 0.52f, high * 0.5f, cos * size * 0.84f - sin * k * size * 0.52f),
                        V(MathF.Abs(cos) * size * 0.2f + 0.008f, high * 0.19f, MathF.Abs(sin) * size * 0.2f + 0.008f),
                        gold,
                        8,
                        5
                    );
        }
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            f.On(node, Stuff.Cloth, 0.5f)
                .Ball(
                    at + V(Math.Clamp(sin * 1.5f, -1, 1) * size * 0.92f, high * 0.98f, Math.Clamp(cos * 1.5f, -1, 1) * size * 0.92f),
                    V(size * 0.22f, high * 0.13f, size * 0.2f),
                    moss,
                    7,
                    5
                );
        }
        var root = at + V(size * 0.82f, high, size * 0.8f);
        foreach (float x in (float[])[-0.4f, 0.5f])
            f.On(node, Stuff.Hair, 0.6f, p => 0.4f)
                .Tube(
                    [root, root + size * V(x * 0.4f, 0.4f, 0), root + size * V(x, 0.62f, 0.1f)],
                    t => size * 0.15f * Swell(t * 0.84f + 0.1f, 0.8f),
                    t => Vector3.Lerp(moss, Vector3.One, t * 0.3f),
                    6,
                    5,
                    0.4f
                );
    }

    /// <summary>Heavy brows that end in a curl.</summary>
    [Keyword("brows")]
    public static void Brows(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            y = a.Number("y", 0.44f);
        Vector3 color = a.Color("color", "5f6f88");
        var head = f.Skins["head"];
        foreach (var (_, x) in Sides)
        {
            Vector3 At(float px, float py) => head.Hit(f.HeadCenter + r * V(x * px, py, 4), -Vector3.UnitZ);
            f.On("head", Stuff.Skin, 0.8f)
                .Stroke(
                    head,
                    [
                        At(0.12f, y - 0.06f),
                        At(0.34f, y + 0.1f),
                        At(0.62f, y + 0.12f),
                        At(0.8f, y - 0.04f),
                        At(0.7f, y - 0.18f),
                        At(0.58f, y - 0.08f),
                    ],
                    t => r * 0.12f * (1.1f - 0.6f * t) * Swell(t * 0.7f + 0.25f, 0.5f),
                    _ => color,
                    16,
                    0.9f,
                    r * 0.03f
                );
        }
    }

    /// <summary>A thick cord about the neck with a bell that is too big.</summary>
    [Keyword("bellcord")]
    public static void BellCord(Figure f, FigureLine a)
    {
        float w = f.Wide,
            r = a.Number("size", 0.84f) * w,
            ball = a.Number("ball", 0.26f) * w;
        Vector3 color = a.Color("color", "d8452f"),
            bell = a.Color("bell", "f2c24a");
        var at = V(0, a.Number("y", 0.02f), a.Number("z", 0.04f));
        f.On("chest", Stuff.Cloth).Ring(at, r, w * 0.11f, color, 20, 7);
        f.AddNode("bell", "chest", at.X, at.Y - w * 0.06f, at.Z + r + w * 0.08f);
        f.On("bell", Stuff.Metal).Ball(V(0, -ball * 0.8f, ball * 0.2f), new(ball), bell, 14, 10, bell * 0.8f);
        f.Shape.Ring(V(0, -ball * 0.8f, ball * 0.2f), ball * 1, ball * 0.1f, bell * 0.9f, 16, 5);
        f.On("bell", Stuff.Cloth, 0).Ball(V(0, -ball * 1.2f, ball * 1.08f), ball * V(0.3f, 0.2f, 0.1f), Dark, 8, 5);
        f.On("bell", Stuff.Cloth, 0)
            .Limb(V(0, -ball * 1.2f, ball * 1.06f), V(0, -ball * 1.66f, ball * 0.72f), ball * 0.07f, ball * 0.07f, Dark, null, 4);
        foreach (float x in (float[])[-1, 1])
            f.On("chest", Stuff.Cloth, 0.9f, p => 0.2f)
                .Tube(
                    [
                        at + V(0, -w * 0.02f, r + w * 0.05f),
                        at + V(x * ball * 0.9f, w * 0.1f, r + w * 0.1f),
                        at + V(x * ball * 1.7f, -w * 0.02f, r - w * 0.02f),
                        at + V(x * ball * 0.8f, -w * 0.1f, r + w * 0.06f),
                    ],
                    t => w * 0.1f * Swell(t * 0.8f + 0.12f, 0.5f),
                    _ => color,
                    7,
                    9,
                    0.6f
                );
    }
}
