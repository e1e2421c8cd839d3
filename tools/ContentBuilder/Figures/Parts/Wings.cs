using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Wings to be worn or to float alone. Each has a joint on its way, so that its outer half follows a beat softly.</summary>
static class Wings
{
    /// <summary>They hang on a back, or in the air when nobody wears them.</summary>
    static void Hang(Figure f, FigureLine a, Vector3 joint)
    {
        if (!f.Has("back"))
        {
            float y = a.Number("y", 1.2f);
            f.AddNode("back", "bob", 0, y, 0);
            f.HeadRadius = (y + 0.25f) / 0.86f; // the middle of its picture
        }
        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "back", s * 0.05f, 0.02f, -0.06f);
            f.AddNode("tip" + side, "wing" + side, s * joint.X, joint.Y, joint.Z);
        }
    }

    /// <summary>What follows is given as seen from the wing's root, but hangs on its inner or outer half.</summary>
    static Sculptor On(Figure f, string side, bool outer, Stuff stuff = Stuff.Cloth, float line = 1, float sway = 0)
    {
        var shape = f.On((outer ? "tip" : "wing") + side, stuff, line, p => p.Length() * sway);
        shape.Place = outer ? Matrix4x4.CreateTranslation(-f.Nodes[f.Find("tip" + side)].Position) : Matrix4x4.Identity;
        return shape;
    }

    /// <summary>Fans of split reeds, bound with cord; a dragonfly rests on the tallest.</summary>
    [Keyword("reedwings")]
    public static void Reeds(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "86c64a"),
            dark = a.Color("low", "2f7a3c"),
            tip = a.Color("tip", "f0e070"),
            cord = a.Color("cord", "d8402f"),
            head = a.Color("head", "7a4426"),
            fly = a.Color("fly", "e83a3a"),
            straw = a.Color("straw", "f2d272"),
            plume = a.Color("plume", "ffe6d2");
        const int count = 13;
        var joint = V(0.5f, 0.5f, -0.08f);
        Hang(f, a, joint);
        foreach (var (side, s) in Sides)
        {
            Vector3 Bone(float t) => At([default, V(s * 0.26f, 0.34f, -0.04f), V(s * 0.6f, 0.56f, -0.1f), V(s * 0.95f, 0.62f, -0.16f)], t);
            var (low, high) = (new Vector3[count], new Vector3[count]);
            for (int i = 0; i < count; i++)
            {
                float t = i / (count - 1f),
                    angle = Mix(-1.75f, 1.05f, t),
                    size = Mix(0.7f, 1.12f, Swell(0.2f + 0.62f * t)) * (i % 2 == 0 ? 1 : 0.88f);
                bool outer = i > 5;
                Vector3 way = V(s * MathF.Cos(angle), MathF.Sin(angle), -0.14f),
                    across = V(-way.Y, way.X, 0),
                    at = Bone(t) + V(0, 0, -0.012f * (i % 2));
                (low[i], high[i]) = (at + way * 0.15f + V(0, 0, 0.045f), at + way * 0.38f + V(0, 0, 0.045f));
                var tone = Vector3.Lerp(Vector3.Lerp(color, tip, 0.45f * (1 - t)), dark, i % 2 == 0 ? 0 : 0.5f);
                foreach (float k in (float[])[-1, 1]) // split: two ends that part
                    On(f, side, outer, Stuff.Hair, 0.9f, 0.35f)
                        .Tube(
                            [
                                at,
                                at + way * size * 0.45f + across * k * 0.018f,
                                at + way * size * 0.8f + across * k * 0.035f,
                                at + way * size * (k * s > 0 ? 1.06f : 0.93f) + across * k * 0.085f - V(0, 0.05f * size, 0),
                            ],
                            x => 0.056f * MathF.Min(1, 0.55f + x * 2) * Taper(MathF.Pow(x, 2.6f), 0.8f),
                            x => Vector3.Lerp(Vector3.Lerp(dark, tone, Step(0, 0.35f, x)), tip, Step(0.62f, 1, x)),
                            5,
                            8,
                            0.3f,
                            across
                        );
                // a row of dry, short ones over the green
                if (i < count - 1)
                    foreach (float z in (float[])[0.05f, -0.06f])
                        On(f, side, outer, Stuff.Hair, 0.9f, 0.3f)
                            .Blade(
                                at + V(0, 0, z),
                                Vector3.Normalize(way + across * s * 0.12f),
                                size * 0.56f,
                                0.055f,
                                Vector3.Lerp(straw, dark, 0.3f),
                                straw,
                                default,
                                0.3f,
                                0.75f
                            );
                if (i < 3 || i % 2 == 0)
                    continue;
                // plumes and bulrushes stand out between them
                var top = at + way * (size * 1.08f);
                On(f, side, outer, Stuff.Cloth, 0.8f, 0.35f).Tube([at, top + way * 0.12f], _ => 0.015f, _ => dark, 5, 4);
                if (i is 7)
                    On(f, side, outer, Stuff.Hair, 1, 0.35f).Limb(top, top + way * 0.17f, 0.05f, 0.05f, head, head * 1.25f, 9);
                else
                    for (int k = 0; k < 8; k++)
                    {
                        // many soft hairs, heavier to one side
                        Vector3 from = top + way * 0.045f * k,
                            droop = V(0, -0.045f, 0) + across * (k % 2 == 0 ? 0.075f : -0.075f) * (1.15f - 0.1f * k);
                        On(f, side, outer, Stuff.Hair, 0.8f, 0.45f)
                            .Tube(
                                [from, from + way * 0.1f + droop * 0.7f, from + way * 0.2f + droop * 1.25f],
                                x => 0.05f * Swell(x * 0.8f + 0.16f, 0.6f),
                                x => Vector3.Lerp(plume * 0.86f, plume, x),
                                6,
                                6
                            );
                    }
            }
            foreach (bool outer in (bool[])[false, true])
            foreach (var (line, thick) in ((Vector3[], float)[])[(low, 0.042f), (high, 0.03f)])
            {
                var part = outer ? line[5..] : line[..7];
                foreach (float z in (float[])[0, -0.11f])
                    On(f, side, outer, Stuff.Cloth, 0.9f)
                        .Tube(
                            [.. part.Select(p => p + V(0, 0, z))],
                            _ => thick,
                            x => MathF.Sin(x * part.Length * 9) > 0 ? cord : cord * 0.72f,
                            6,
                            part.Length * 4,
                            1.25f
                        );
            }
            On(f, side, false, Stuff.Cloth, 1).Ball(default, V(0.085f, 0.1f, 0.08f), cord, 9, 7);
            On(f, side, false, Stuff.Cloth, 0.8f, 0.9f)
                .Tube(
                    [V(s * 0.02f, -0.04f, 0), V(s * 0.1f, -0.3f, -0.03f), V(s * 0.06f, -0.55f, -0.06f)],
                    x => 0.016f + 0.03f * Step(0.72f, 0.8f, x),
                    _ => cord,
                    6,
                    9
                );
            On(f, side, true, Stuff.Hair).Tube([Bone(0.45f), Bone(0.7f), Bone(1)], _ => 0.032f, _ => tip * 0.85f, 7, 7);
            On(f, side, false, Stuff.Hair).Tube([Bone(0), Bone(0.25f), Bone(0.5f)], _ => 0.036f, _ => tip * 0.85f, 7, 7);
            f.Shape.Place = Matrix4x4.Identity;
        }
        // the guest
        f.AddNode("fly", "tipR", 0.92f, 0.98f, -0.16f);
        f.On("fly", Stuff.Metal, 0.7f)
            .Tube(
                [V(0.14f, 0.03f, 0), V(0.02f, 0.035f, 0), V(-0.12f, 0.02f, 0), V(-0.32f, 0.06f, 0)],
                x => x < 0.4f ? 0.042f * Swell(x * 2.4f + 0.03f, 0.5f) + 0.01f : 0.018f,
                x => Vector3.Lerp(fly, fly * 0.65f, x),
                7,
                12
            );
        foreach (float z in (float[])[-1, 1])
            f.Shape.Ball(V(0.14f, 0.05f, z * 0.03f), V(0.028f, 0.03f, 0.028f), Dark, 7, 5);
        foreach (var (side, s) in Sides)
        {
            f.AddNode("fly" + side, "fly", 0.02f, 0.05f, s * 0.015f);
            foreach (float k in (float[])[0.07f, -0.09f])
                f.On("fly" + side, Stuff.Glow, 0.6f)
                    .Tube(
                        [default, V(k * 0.8f, 0.03f, s * 0.16f), V(k * 1.6f, 0.05f, s * 0.32f)],
                        x => 0.045f * Swell(x * 0.9f + 0.06f, 0.6f),
                        _ => new(0.78f, 0.95f, 1),
                        5,
                        6,
                        0.15f,
                        V(1, 0, 0)
                    );
        }
    }

    /// <summary>Paper over bamboo, a sun on each, a mended hole, streamers and a pinwheel.</summary>
    [Keyword("kitewings")]
    public static void Kites(Figure f, FigureLine a)
    {
        Vector3 paper = a.Color("color", "fdf3dc"),
            sun = a.Color("sun", "e5402e"),
            edge = a.Color("edge", "2f7fb8"),
            bamboo = a.Color("bamboo", "d8a34a"),
            ribbon = a.Color("ribbon", "f6b83c");
        var joint = V(0.62f, 0.45f, -0.08f);
        Hang(f, a, joint);
        foreach (var (side, s) in Sides)
        {
            Vector3 Top(float u) => At([V(0, 0.1f, 0), V(s * 0.5f, 0.66f, 0), V(s * 1.08f, 1.06f, 0), V(s * 1.8f, 1.12f, 0)], u);
            Vector3 End(float u) =>
                At(
                    [
                        V(s * 0.04f, -0.62f, 0),
                        V(s * 0.46f, -0.98f, 0),
                        V(s * 0.95f, -0.4f, 0),
                        V(s * 1.4f, 0.14f, 0),
                        V(s * 1.8f, 1.08f, 0),
                    ],
                    u
                );
            Vector3 Bend(Vector3 p) => p + V(0, 0, -0.02f - 0.09f * p.X * p.X);
            // the wind fills each field between two ribs
            Vector3 Place(float u, float v) =>
                Bend(Vector3.Lerp(Top(u), Vector3.Lerp(End(u), Top(u), 0.15f * Swell(u * 4 % 1) * v * v), v));
            foreach (bool outer in (bool[])[false, true])
            {
                float from = outer ? 0.5f : 0,
                    to = outer ? 1 : 0.5f;
                const float thin = 0.012f;
                On(f, side, outer, Stuff.Cloth, 1, 0.1f)
                    .Grid(
                        34,
                        24,
                        (u, v) =>
                        {
                            float way = u < 0.5f ? u * 2 : 2 - u * 2;
                            return Place(Mix(from, to, MathF.Min(way, 0.999f)), v) + V(0, 0, u is > 0 and < 0.5f ? thin : -thin);
                        },
                        (u, v) =>
                            v switch
                            {
                                > 0.88f => edge,
                                > 0.8f => sun,
                                < 0.12f => ribbon,
                                _ => Vector3.Lerp(paper, paper * V(1, 0.92f, 0.78f), Step(0.4f, 0.86f, v)),
                            },
                        fixedU: true,
                        fixedV: true
                    );
                for (int rib = outer ? 2 : 0; rib <= (outer ? 3 : 2); rib++)
                    foreach (float z in (float[])[-0.02f, 0.02f])
                        On(f, side, outer, Stuff.Metal, 0.6f)
                            .Tube(
                                [.. Enumerable.Range(0, 5).Select(i => Place(MathF.Min(rib / 4f, 0.999f), i / 4f * 1.04f) + V(0, 0, z))],
                                x => 0.017f,
                                _ => bamboo * 0.9f,
                                5,
                                8
                            );
                On(f, side, outer, Stuff.Metal)
                    .Tube(
                        [.. Enumerable.Range(0, 5).Select(i => Top(Mix(from, to, i / 4f)))],
                        x => 0.036f + 0.008f * MathF.Max(0, MathF.Sin(x * 19) * 6 - 5),
                        _ => bamboo,
                        8,
                        22
                    );
                for (int i = 0; i < 3; i++)
                    f.Shape.Ball(Bend(Top(Mix(from, to, i / 2f))), new(0.052f), sun * 0.85f, 7, 5);
            }
            void Painted(Vector3 at, float wide, float high, float thick, Vector3 color) =>
                f.Shape.Pane(
                    u => at + V(wide * MathF.Cos(u * MathF.Tau), high * MathF.Sin(u * MathF.Tau), 0),
                    at,
                    thick,
                    (_, _) => color,
                    wide switch
                    {
                        > 0.2f => 26,
                        > 0.05f => 12,
                        _ => 7,
                    },
                    wide > 0.05f ? 3 : 1,
                    Bend
                );
            var heart = V(s * 0.54f, 0.02f, 0);
            On(f, side, false, Stuff.Cloth, 0.5f, 0.1f);
            for (int i = 0; i < 14; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
                Painted(heart + V(cos, sin, 0) * 0.42f, 0.026f, 0.026f, 0.028f, sun);
            }
            Painted(heart, 0.34f, 0.34f, 0.03f, sun);
            // a cloud passes before it
            for (int i = 0; i < 4; i++)
                Painted(
                    heart + V(s * (0.3f - 0.13f * i), -0.24f + (i is 1 or 2 ? 0.05f : 0), 0),
                    i is 1 or 2 ? 0.12f : 0.09f,
                    i is 1 or 2 ? 0.1f : 0.07f,
                    0.036f + 0.004f * i,
                    Vector3.Lerp(paper, Vector3.One, 0.6f)
                );
            if (s < 0)
            {
                // mended with what was at hand
                On(f, side, true, Stuff.Cloth, 0.7f);
                var patch = Bend(V(s * 1.2f, 0.6f, 0));
                f.Shape.Block(patch, V(0.14f, 0.12f, 0.05f), edge, edge);
                foreach (var (x, y) in ((float, float)[])[(-0.13f, 0.05f), (0.13f, -0.04f), (-0.05f, 0.11f), (0.06f, -0.11f)])
                foreach (float z in (float[])[-0.05f, 0.05f])
                    f.Shape.Limb(patch + V(x * 0.7f, y * 0.7f, z), patch + V(x * 1.35f, y * 1.35f, z), 0.018f, 0.018f, Dark, null, 5);
            }
            f.Shape.Place = Matrix4x4.Identity;
            // streamers with bows
            var hook = End(0.25f);
            f.AddNode("tail" + side, "wing" + side, hook.X, hook.Y, -0.04f);
            f.On("tail" + side, Stuff.Cloth, 0.8f, p => -p.Y * 1.1f)
                .Tube(
                    [default, V(s * 0.06f, -0.25f, 0), V(-s * 0.04f, -0.5f, -0.02f), V(s * 0.05f, -0.78f, 0)],
                    _ => 0.014f,
                    _ => bamboo * 0.7f,
                    5,
                    10
                );
            for (int i = 0; i < 3; i++)
                foreach (float k in (float[])[-1, 1])
                    f.Shape.Tube(
                        [V(0, -0.24f - 0.24f * i, 0), V(k * 0.1f, -0.22f - 0.24f * i, 0), V(k * 0.2f, -0.24f - 0.24f * i, 0)],
                        x => 0.1f * Step(-0.15f, 0.8f, x),
                        _ =>
                            (i % 3) switch
                            {
                                0 => sun,
                                1 => ribbon,
                                _ => edge,
                            } * 1.15f,
                        6,
                        6,
                        0.25f,
                        Vector3.UnitY
                    );
            // pinwheels
            f.AddNode("wheel" + side, "tip" + side, s * (1.82f - joint.X), 1.13f - joint.Y, -0.3f - joint.Z);
            for (int i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
                f.On("wheel" + side, Stuff.Cloth, 0.8f)
                    .Tube(
                        [default, V(cos, sin, 0) * 0.12f + V(-sin, cos, 0) * 0.03f, V(cos, sin, 0) * 0.2f + V(-sin, cos, 0) * 0.09f],
                        x => 0.062f * Swell(x * 0.8f + 0.17f, 0.7f),
                        _ =>
                            (i % 3) switch
                            {
                                0 => sun,
                                1 => ribbon,
                                _ => edge,
                            },
                        5,
                        5,
                        0.35f,
                        V(-sin, cos, 0)
                    );
            }
            f.On("wheel" + side, Stuff.Metal, 0.7f).Ball(default, V(0.04f, 0.04f, 0.06f), bamboo, 7, 5);
        }
    }

    /// <summary>Four wings of powder; their eyes look about and blink.</summary>
    [Keyword("mothwings")]
    public static void Moths(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f2792c"),
            root = a.Color("root", "9a2f24"),
            band = a.Color("band", "4a1f2e"),
            dust = a.Color("dust", "ffe2a0"),
            iris = a.Color("iris", "ffc93a"),
            fur = a.Color("fur", "fff0cf");
        Hang(f, a, V(0.62f, 0.34f, -0.08f));
        foreach (var (side, s) in Sides)
        {
            f.AddNode("low" + side, "wing" + side, 0, -0.03f, -0.03f);
            Vector3[] upper =
            [
                V(0, -0.06f, 0),
                V(0.06f, 0.2f, 0),
                V(0.42f, 0.66f, 0),
                V(0.98f, 1.06f, 0),
                V(1.6f, 1.24f, 0),
                V(1.78f, 1.02f, 0),
                V(1.62f, 0.62f, 0),
                V(1.46f, 0.18f, 0),
                V(1.02f, -0.08f, 0),
                V(0.46f, -0.14f, 0),
            ];
            Vector3[] lower =
            [
                V(0, 0.08f, 0),
                V(0.5f, 0.04f, 0),
                V(0.98f, -0.06f, 0),
                V(1.2f, -0.42f, 0),
                V(1.04f, -0.78f, 0),
                V(0.76f, -0.92f, 0),
                V(0.66f, -1.3f, 0),
                V(0.44f, -0.9f, 0),
                V(0.14f, -0.5f, 0),
            ];
            Vector3 Bend(Vector3 p) => V(s * p.X, p.Y, p.Z - 0.05f * p.X * p.X);
            void Wing(string node, Vector3[] way, Vector3 middle, int scallops)
            {
                Vector3 Rim(float u)
                {
                    var p = Forms.Loop(way, u);
                    float outside = Step(0.55f, 1, (p - way[0]).Length());
                    return middle + (p - middle) * (1 + 0.035f * outside * MathF.Sin(u * MathF.Tau * scallops));
                }
                f.On(node, Stuff.Cloth, 1, p => p.Length() * 0.12f)
                    .Pane(
                        Rim,
                        middle,
                        0.022f,
                        (u, k) =>
                        {
                            float outside = Step(0.4f, 0.8f, (Forms.Loop(way, u) - way[0]).Length());
                            var inner = Vector3.Lerp(root, color, Step(0.1f, 0.6f, k * (0.35f + 0.65f * outside)));
                            return k switch
                            {
                                > 0.93f => Vector3.Lerp(color, dust, outside),
                                > 0.72f => Vector3.Lerp(inner, band, outside),
                                _ => inner,
                            };
                        },
                        64,
                        9,
                        Bend
                    );
                for (int i = 0; i < 6; i++)
                {
                    var end = Rim(0.24f + 0.1f * i);
                    f.On(node, Stuff.Cloth, 0, p => p.Length() * 0.12f)
                        .Tube(
                            [
                                Bend(V(0.03f, 0, 0)),
                                Bend(Vector3.Lerp(way[0], end, 0.4f) + V(0, 0.03f, 0)),
                                Bend(Vector3.Lerp(way[0], end, 0.8f)),
                            ],
                            x => 0.03f * Taper(x, 0.6f) + 0.004f,
                            _ => Vector3.Lerp(root, band, 0.4f),
                            5,
                            7
                        );
                }
            }
            // the upper one bends at its joint only by the wind; the whole wing is one leaf
            Wing("wing" + side, upper, V(0.82f, 0.48f, 0), 13);
            Wing("low" + side, lower, V(0.58f, -0.36f, 0), 11);
            foreach (
                var (node, at, size) in ((string, Vector3, float)[])[("wing", V(1.06f, 0.58f, 0), 1), ("low", V(0.72f, -0.44f, 0), 0.74f)]
            )
            {
                var place = Bend(at);
                f.On(node + side, Stuff.Cloth, 0.8f).Discs(place, 0.045f, (0.27f * size, dust), (0.225f * size, band));
                f.AddNode("eye" + node + side, node + side, place.X, place.Y, place.Z);
                f.On("eye" + node + side, Stuff.Glow, 0).Discs(default, 0.075f, (0.17f * size, iris));
                f.On("eye" + node + side, Stuff.Cloth, 0).Discs(V(-s * 0.02f, 0, 0), 0.1f, (0.09f * size, band * 0.5f));
                f.On("eye" + node + side, Stuff.Glow, 0).Discs(V(-0.05f * size, 0.05f * size, 0), 0.12f, (0.034f * size, Vector3.One));
            }
            f.On("wing" + side, Stuff.Hair).Ball(V(-s * 0.03f, 0, 0), V(0.14f, 0.2f, 0.15f), fur, 12, 9);
            for (int i = 0; i < 9; i++)
            {
                float angle = -1.9f + i * 0.42f;
                var way = V(s * MathF.Cos(angle), MathF.Sin(angle), 0.1f * (i % 2));
                f.On("wing" + side, Stuff.Hair, 0.9f)
                    .Blade(way * 0.02f, way, 0.26f + 0.05f * (i % 2), 0.06f, fur, Vector3.Lerp(fur, color, 0.5f), default, 0.9f);
            }
        }
        Motes(
            f,
            "back",
            3,
            5,
            i => V(MathF.Sin(i * 2.4f) * 1.35f, -0.1f + 0.25f * MathF.Cos(i * 1.7f), -0.1f),
            (at, i) => f.Shape.Ball(at, new(0.022f + 0.012f * (i % 3)), Vector3.Lerp(dust, iris, i % 2), 6, 4),
            Stuff.Glow
        );
    }

    /// <summary>Small things in groups on nodes "mote1" and so on, which a motion lets fall, rise or circle.</summary>
    public static void Motes(
        Figure f,
        string node,
        int groups,
        int count,
        Func<int, Vector3> place,
        Action<Vector3, int> make,
        Stuff stuff = Stuff.Cloth,
        float line = 0.6f
    )
    {
        for (int g = 0; g < groups; g++)
        {
            f.AddNode($"mote{g + 1}", node, 0, 0, 0);
            for (int i = 0; i < count; i++)
            {
                f.On($"mote{g + 1}", stuff, line);
                make(place(i * groups + g), i * groups + g);
            }
        }
    }

    /// <summary>Plates of bronze that open like a fan, with rivets, and bells at the tips.</summary>
    [Keyword("bronzewings")]
    public static void Bronzes(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "cf7f30"),
            green = a.Color("green", "3cc4a6"),
            rivet = a.Color("rivet", "ffe08a"),
            cord = a.Color("cord", "d23a34"),
            dark = a.Color("dark", "8a4f2a");
        const int count = 10;
        Hang(f, a, V(0.6f, 0.56f, -0.08f));
        foreach (var (side, s) in Sides)
        {
            Vector3 Bone(float t) => At([default, V(s * 0.3f, 0.46f, -0.04f), V(s * 0.76f, 0.68f, -0.1f), V(s * 1.1f, 0.66f, -0.15f)], t);
            f.AddNode("bells" + side, "tip" + side, 0, 0, 0);
            for (int layer = 0; layer < 2; layer++)
            for (int i = 0; i < count; i++)
            {
                float t = i / (count - 1f),
                    angle = Mix(-1.7f, 0.8f, MathF.Pow(t, 1.1f)),
                    reach = (layer == 0 ? Mix(0.78f, 1.34f, t) : Mix(0.42f, 0.66f, t)),
                    wide = layer == 0 ? 0.125f : 0.105f;
                bool outer = i > 3;
                Vector3 way = V(s * MathF.Cos(angle), MathF.Sin(angle), -0.1f),
                    across = V(-way.Y, way.X, 0),
                    at = Bone(t) + V(0, 0, layer * 0.008f - 0.03f * (i % 2));
                // a plate with a ridge and a slanted end
                var (from, to) = layer == 0 ? (color, Vector3.Lerp(color, green, 0.92f)) : (Vector3.Lerp(color, rivet, 0.3f), color);
                On(f, side, outer, Stuff.Metal)
                    .Tube(
                        [at, at + way * reach * 0.5f, at + way * reach],
                        x =>
                            x switch
                            {
                                < 0.08f => wide * 0.5f,
                                > 0.86f => wide * (1 - x) / 0.14f + 0.004f,
                                _ => wide * Mix(0.72f, 1, x),
                            },
                        x => x < 0.12f ? dark : Vector3.Lerp(from, to, Step(0.45f, 0.8f, x)),
                        4,
                        14,
                        layer == 0 ? 0.36f : 0.6f,
                        across,
                        true
                    );
                foreach (float z in (float[])[-1, 1])
                    On(f, side, outer, Stuff.Metal, 0.5f)
                        .Ball(
                            at + way * reach * (layer == 0 ? 0.78f : 0.72f) + V(0, 0, z * (layer == 0 ? 0.042f : 0.06f)),
                            new(0.03f),
                            layer == 0 ? rivet : green,
                            7,
                            5
                        );
                if (layer > 0 || i < 2 || i % 2 == 1)
                    continue;
                var tip = at + way * reach * 1.0f;
                On(f, side, outer, Stuff.Cloth, 0.6f, 0.25f).Tube([tip - way * 0.05f, tip + V(0, -0.09f, 0)], _ => 0.011f, _ => cord, 5, 3);
                On(f, side, outer, Stuff.Metal, 0.9f, 0.25f)
                    .Turned(
                        [(0.03f, 0), (0.025f, 0.035f), (-0.05f, 0.055f), (-0.1f, 0.085f), (-0.105f, 0.05f), (-0.06f, 0)],
                        v => v > 0.7f ? Dark : rivet,
                        9,
                        1,
                        1,
                        0,
                        0,
                        tip + V(0, -0.11f, 0)
                    );
                On(f, side, outer, Stuff.Cloth, 0.5f, 0.25f).Ball(tip + V(0, -0.23f, 0), new(0.024f), cord, 6, 4);
            }
            On(f, side, false, Stuff.Metal).Tube([Bone(0), Bone(0.25f), Bone(0.52f)], _ => 0.055f, _ => dark, 8, 8);
            On(f, side, true, Stuff.Metal).Tube([Bone(0.48f), Bone(0.75f), Bone(1)], x => 0.055f - 0.015f * x, _ => dark, 8, 8);
            foreach (var (t, r) in ((float, float)[])[(0.02f, 0.15f), (0.5f, 0.12f), (0.98f, 0.08f)])
            {
                On(f, side, t > 0.4f, Stuff.Metal).Discs(Bone(t), 0.085f, (r, green), (r * 0.68f, color), (r * 0.34f, rivet));
            }
            f.Shape.Place = Matrix4x4.Identity;
        }
    }

    /// <summary>One wing is carved from jade, the other was painted with a wide brush and is not dry.</summary>
    [Keyword("jadeinkwings")]
    public static void JadeInk(Figure f, FigureLine a)
    {
        Vector3 jade = a.Color("jade", "3fc79a"),
            pale = a.Color("pale", "c8f7dc"),
            deep = a.Color("deep", "14795f"),
            gold = a.Color("gold", "f2bf4a"),
            ink = a.Color("ink", "1f1b2e"),
            wash = a.Color("wash", "b4bcd8"),
            seal = a.Color("seal", "e23a30");
        Hang(f, a, V(0.56f, 0.5f, -0.08f));
        Vector3 Bone(float s, float t) =>
            At([default, V(s * 0.3f, 0.42f, -0.04f), V(s * 0.7f, 0.62f, -0.1f), V(s * 1.02f, 0.62f, -0.15f)], t);
        for (int layer = 0; layer < 3; layer++)
        for (int i = 0; i < 11 - layer; i++)
        {
            float t = i / (10f - layer),
                angle = Mix(-1.6f, 0.78f, MathF.Pow(t, 1.15f)),
                reach =
                    Mix(0.7f, 1.24f, t)
                    * (
                        layer switch
                        {
                            0 => 1,
                            1 => 0.66f,
                            _ => 0.36f,
                        }
                    );
            Vector3 way = V(-MathF.Cos(angle), MathF.Sin(angle), -0.12f),
                across = V(-way.Y, way.X, 0),
                at = Bone(-1, t) + V(0, 0, -0.01f * (i % 2));
            On(f, "L", i > 4, layer == 1 ? Stuff.Jelly : Stuff.Metal, 0.9f)
                .Tube(
                    [at, at + way * reach * 0.5f - V(0, 0.03f, 0), at + way * reach + V(0, 0.06f * reach, 0)],
                    x =>
                        (layer == 2 ? 0.085f : 0.1f)
                        * MathF.Min(1, 0.6f + x)
                        * (x > 0.7f ? MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.7f) / 0.3f, 2))) + 0.01f : 1),
                    x =>
                        layer switch
                        {
                            0 => Vector3.Lerp(deep, Vector3.Lerp(jade, pale, Step(0.8f, 1, x)), Step(0.3f, 0.8f, x)),
                            1 => Vector3.Lerp(jade, pale, x * 0.6f),
                            _ => Vector3.Lerp(gold, pale, Step(0.1f, 0.5f, x)),
                        },
                    6,
                    10,
                    0.16f + 0.16f * layer,
                    across,
                    layer != 1
                );
        }
        On(f, "L", false, Stuff.Metal).Tube([Bone(-1, 0), Bone(-1, 0.25f), Bone(-1, 0.52f)], _ => 0.055f, _ => gold, 8, 8);
        On(f, "L", true, Stuff.Metal)
            .Tube([Bone(-1, 0.48f), Bone(-1, 0.75f), Bone(-1, 1.04f)], x => 0.055f * Taper(x, 0.3f), _ => gold, 8, 8);
        On(f, "L", true, Stuff.Jelly).Ball(Bone(-1, 0.5f), new(0.1f), pale, 10, 8);
        On(f, "L", false, Stuff.Metal).Ball(V(0.03f, -0.02f, 0.03f), new(0.14f), gold, 12, 9);
        // strokes of the brush: pressed down at first, then its hairs part
        for (int i = 0; i < 9; i++)
        {
            float t = i / 8f,
                angle = Mix(-1.75f, 0.95f, MathF.Pow(t, 1.05f)),
                reach = Mix(0.8f, 1.36f, Swell(0.1f + 0.75f * t)),
                curl = 0.16f + 0.1f * MathF.Sin(i * 2.1f);
            Vector3 way = V(MathF.Cos(angle), MathF.Sin(angle), -0.12f),
                across = V(-way.Y, way.X, 0),
                at = Bone(1, t) + V(0, 0, -0.012f * (i % 2));
            bool outer = i > 3;
            On(f, "R", outer, Stuff.Hair, 0.8f, 0.5f).Stroke(at, way, across, reach, 0.052f, curl, ink, wash, i);
        }
        On(f, "R", false, Stuff.Hair, 1, 0.1f).Tube([Bone(1, 0), Bone(1, 0.25f), Bone(1, 0.52f)], x => 0.085f, _ => ink, 8, 8);
        On(f, "R", true, Stuff.Hair, 1, 0.1f)
            .Tube([Bone(1, 0.48f), Bone(1, 0.75f), Bone(1, 1.05f)], x => 0.085f * Taper(x, 0.4f), _ => ink, 8, 8);
        // the painter's seal
        var stamp = Bone(1, 0.5f) + V(0.02f, -0.24f, 0);
        On(f, "R", false, Stuff.Cloth, 0.7f).Block(stamp, V(0.12f, 0.12f, 0.1f), seal, seal);
        foreach (float z in (float[])[-0.103f, 0.103f])
        foreach (
            var (x, y, w, h) in ((float, float, float, float)[])
                [
                    (0, 0.075f, 0.085f, 0.011f),
                    (0, -0.075f, 0.085f, 0.011f),
                    (0, 0, 0.06f, 0.011f),
                    (0, 0, 0.012f, 0.075f),
                    (-0.05f, -0.038f, 0.014f, 0.014f),
                ]
        )
            On(f, "R", false, Stuff.Glow, 0).Block(stamp + V(x, y, z), V(w, h, 0.006f), Vector3.One, Vector3.One);
        f.Shape.Place = Matrix4x4.Identity;
        Motes(
            f,
            "wingR",
            3,
            2,
            i => V(0.3f + 0.22f * i, -0.42f + 0.14f * i + 0.08f * (i % 2), -0.08f),
            (at, i) =>
                f.Shape.Tube(
                    [at + V(0, 0.1f, 0), at, at - V(0, 0.05f, 0)],
                    x => 0.036f * MathF.Pow(x, 0.7f) * (x > 0.75f ? MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.75f) / 0.25f, 2))) : 1),
                    _ => ink,
                    7,
                    8
                ),
            Stuff.Hair,
            0.6f
        );
    }

    /// <summary>Four clear wings with a light inside, and those who lent it.</summary>
    [Keyword("fireflywings")]
    public static void Fireflies(Figure f, FigureLine a)
    {
        Vector3 light = a.Color("color", "f4ff8a"),
            glass = a.Color("glass", "6fe0d0"),
            edge = a.Color("edge", "3a8ad8"),
            vein = a.Color("vein", "2f6a8a"),
            shell = a.Color("shell", "e2503a");
        Hang(f, a, V(0.62f, 0.34f, -0.08f));
        foreach (var (side, s) in Sides)
        {
            f.AddNode("low" + side, "wing" + side, 0, -0.05f, -0.04f);
            Vector3 Bend(Vector3 p) => V(s * p.X, p.Y, p.Z - 0.05f * p.X * p.X);
            void Wing(string node, float angle, float length, float wide)
            {
                var (sin, cos) = MathF.SinCos(angle);
                Vector3 Turn(float x, float y) => V(x * cos - y * sin, x * sin + y * cos, 0);
                Vector3[] way =
                [
                    Turn(0, 0),
                    Turn(length * 0.3f, wide * 0.62f),
                    Turn(length * 0.68f, wide),
                    Turn(length * 0.95f, wide * 0.66f),
                    Turn(length, 0),
                    Turn(length * 0.84f, -wide * 0.62f),
                    Turn(length * 0.5f, -wide * 0.66f),
                    Turn(length * 0.2f, -wide * 0.3f),
                ];
                var middle = Turn(length * 0.56f, 0);
                f.On(node + side, Stuff.Jelly, 1, p => p.Length() * 0.1f)
                    .Pane(
                        u => Forms.Loop(way, u),
                        middle,
                        0.016f,
                        (_, k) => Vector3.Lerp(Vector3.Lerp(light, glass, Step(0.15f, 0.62f, k)), edge, Step(0.6f, 1, k)),
                        40,
                        8,
                        Bend
                    );
                f.On(node + side, Stuff.Cloth, 0, p => p.Length() * 0.1f)
                    .Tube([.. Enumerable.Range(0, 25).Select(i => Bend(Forms.Loop(way, i / 24f % 1)))], _ => 0.03f, _ => vein, 6, 44);
                for (int i = 0; i < 7; i++)
                {
                    var end = Forms.Loop(way, 0.14f + 0.12f * i);
                    var fork = Vector3.Lerp(way[0], end, 0.5f) * 0.8f + middle * 0.2f;
                    f.Shape.Tube([Bend(way[0]), Bend(fork), Bend(end)], _ => 0.024f, _ => vein, 5, 8);
                    if (i < 6)
                        f.Shape.Tube(
                            [Bend(Vector3.Lerp(fork, end, 0.25f)), Bend(Vector3.Lerp(fork, Forms.Loop(way, 0.26f + 0.12f * i), 0.6f))],
                            _ => 0.021f,
                            _ => vein,
                            4,
                            2
                        );
                }
                f.On(node + side, Stuff.Glow, 0, p => p.Length() * 0.1f)
                    .Discs(Bend(middle), 0.045f, (wide * 0.36f, light), (wide * 0.2f, Vector3.One));
            }
            Wing("wing", 0.64f, 1.95f, 0.44f);
            Wing("low", -0.44f, 1.4f, 0.36f);
            f.On("wing" + side, Stuff.Metal).Ball(V(0, -0.02f, 0), V(0.1f, 0.15f, 0.1f), shell, 10, 8);
        }
        Motes(
            f,
            "back",
            3,
            2,
            i => V(MathF.Sin(i * 1.05f) * (0.95f + 0.35f * (i % 3)), -0.35f + 0.36f * (i * 2 % 5), MathF.Cos(i * 1.05f) * 0.8f),
            (at, i) =>
            {
                f.Shape.Ball(at, new(0.062f), light, 9, 6);
                f.Shape.Stuff = Stuff.Cloth;
                f.Shape.Ball(at + V(0.05f, 0.03f, 0), V(0.046f, 0.04f, 0.04f), Dark, 7, 5);
                f.Shape.Ball(at + V(0.078f, 0.035f, 0), V(0.028f, 0.028f, 0.03f), shell, 6, 4);
            },
            Stuff.Glow
        );
    }

    /// <summary>Heaps of down; what falls out of them comes back.</summary>
    [Keyword("downwings")]
    public static void Downs(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "a9cdf5"),
            blush = a.Color("blush", "ffc4d6"),
            cord = a.Color("cord", "d8334a"),
            gold = a.Color("gold", "f6c850");
        Hang(f, a, V(0.56f, 0.46f, -0.08f));
        foreach (var (side, s) in Sides)
        {
            Vector3 Bone(float t) => At([default, V(s * 0.3f, 0.42f, -0.04f), V(s * 0.7f, 0.6f, -0.1f), V(s * 1.04f, 0.55f, -0.15f)], t);
            for (int layer = 0; layer < 4; layer++)
            {
                int count = 12 - 2 * layer;
                for (int i = 0; i < count; i++)
                {
                    float t = i / (count - 1f),
                        angle = Mix(-1.7f, 0.9f, t) + 0.1f * MathF.Sin(i * 2.7f + layer),
                        reach = Mix(0.66f, 1.06f, Swell(0.15f + 0.7f * t)) * (1 - 0.23f * layer) * (1 + 0.06f * MathF.Sin(i * 4.1f)),
                        wide = 0.135f - 0.012f * layer;
                    Vector3 way = V(s * MathF.Cos(angle), MathF.Sin(angle), -0.12f),
                        across = V(-way.Y, way.X, 0),
                        at = Bone(t) + V(0, 0, -0.02f * (i % 2));
                    var from = Vector3.Lerp(low, blush, layer / 3f);
                    On(f, side, t > 0.42f, Stuff.Hair, 0.85f, 0.4f)
                        .Tube(
                            [
                                at,
                                at + way * reach * 0.55f - across * s * 0.02f,
                                at + way * reach * 0.88f + across * s * 0.03f,
                                at + way * reach + across * s * 0.15f,
                            ],
                            x =>
                                wide
                                * MathF.Pow(MathF.Min(1, x * 1.5f + 0.2f), 1.2f)
                                * (x > 0.72f ? MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((x - 0.72f) / 0.28f, 2))) : 1),
                            x => Vector3.Lerp(from, color, Step(0.3f, 0.75f, x)),
                            8,
                            14,
                            0.34f + 0.16f * layer,
                            across
                        );
                }
            }
            for (int i = 0; i < 26; i++)
            {
                float t = i / 25f,
                    turn = i * 2.4f,
                    size = 0.85f + 0.3f * MathF.Sin(i * 4.7f);
                var up = Vector3.Normalize(
                    V(s * (0.5f + 0.5f * t + 0.3f * MathF.Sin(turn)), 0.75f - 0.7f * t + 0.35f * MathF.Cos(turn), 0.75f * MathF.Cos(turn))
                );
                On(f, side, t > 0.5f, Stuff.Hair, 0.7f, 0.3f)
                    .Tube(
                        [Bone(t) - up * 0.06f, Bone(t) + up * 0.1f * size, Bone(t) + up * 0.2f * size + V(s * 0.04f, 0.03f, 0)],
                        x => 0.085f * size * Swell(x * 0.8f + 0.16f, 0.55f),
                        x => Vector3.Lerp(Vector3.Lerp(low, color, 0.5f), color, Step(0, 0.5f, x)),
                        8,
                        8
                    );
            }
            // a bell on a red cord, so that one hears where they went
            var elbow = Bone(0.5f) + V(0, -0.06f, 0.1f);
            On(f, side, true, Stuff.Cloth, 0.8f, 0.4f)
                .Tube([elbow + V(-s * 0.12f, 0.1f, -0.02f), elbow, elbow + V(s * 0.03f, -0.2f, 0.02f)], _ => 0.026f, _ => cord, 6, 8);
            On(f, side, true, Stuff.Metal, 0.9f, 0.4f).Ball(elbow + V(s * 0.03f, -0.27f, 0.02f), new(0.095f), gold, 12, 9);
            On(f, side, true, Stuff.Cloth, 0, 0.4f).Block(elbow + V(s * 0.03f, -0.31f, 0.1f), V(0.05f, 0.012f, 0.02f), Dark, Dark);
            foreach (float k in (float[])[-1, 1])
                On(f, side, true, Stuff.Cloth, 0.8f, 0.4f)
                    .Tube(
                        [elbow, elbow + V(k * 0.1f, 0.06f, 0.02f), elbow + V(k * 0.14f, -0.04f, 0.02f), elbow],
                        _ => 0.028f,
                        _ => cord,
                        6,
                        10
                    );
            f.Shape.Place = Matrix4x4.Identity;
        }
        Motes(
            f,
            "back",
            3,
            4,
            i => V(MathF.Sin(i * 2.4f) * 1.3f, -0.1f + 0.3f * MathF.Cos(i * 1.9f), -0.1f + 0.2f * MathF.Cos(i * 2.4f)),
            (at, i) =>
            {
                for (int k = -1; k < 2; k++)
                    f.Shape.Ball(
                        at + V(0.045f * k, 0.02f * (1 - k * k), 0),
                        new(0.05f - 0.012f * k * k),
                        Vector3.Lerp(color, low, i % 3 * 0.15f),
                        8,
                        6
                    );
            },
            Stuff.Hair,
            0.6f
        );
    }
}
