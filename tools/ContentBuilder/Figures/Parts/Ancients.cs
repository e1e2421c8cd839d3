using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Those who were there before the lands had names.</summary>
static class Ancients
{
    const int Links = 8;

    /// <summary>
    /// A dragon asleep in a ring, chin on its paws. Its body is a
    /// chain of nodes, link1 to link8, that breathe one after another.
    /// </summary>
    [Keyword("coil")]
    public static void Coil(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2fb88a"),
            scale = a.Color("scale", "1f8a78"),
            belly = a.Color("belly", "fff0c0"),
            ridge = a.Color("ridge", "ffc23a"),
            claw = a.Color("claw", "fff8e8");
        float r = a.Number("head", 0.4f),
            ring = a.Number("ring", 0.86f),
            thick = a.Number("thick", 0.37f);
        f.HeadRadius = r;
        f.Wide = ring;
        f.Tall = thick;
        f.Skin = color;
        f.AddNode("hip", "bob", 0, 0, 0);
        Vector3 At(float t)
        {
            var (sin, cos) = MathF.SinCos(Mix(0.62f, 6.35f, t));
            float out1 = ring * (1 + 0.34f * MathF.Pow(t, 5));
            return V(sin * out1, Thick(t) * 0.92f, cos * out1 * 0.86f);
        }
        float Thick(float t) => thick * (t < 0.16f ? Mix(0.74f, 1, t / 0.16f) : Mix(1, 0.2f, MathF.Pow((t - 0.16f) / 0.84f, 1.6f)));
        Vector3 joint = default;
        for (int i = 0; i < Links; i++)
        {
            float from = i / (float)Links,
                to = MathF.Min(1, (i + 1.16f) / Links);
            // the last two turn where they join, so that the tail can strike
            var foot = At(i < Links - 2 ? (from + to) / 2 : from + 0.01f) * V(1, 0, 1);
            string name = $"link{i + 1}";
            var above = i == Links - 1 ? joint : default;
            f.AddNode(name, i == Links - 1 ? "link7" : "hip", foot.X - above.X, 0, foot.Z - above.Z);
            joint = foot;
            f.On(name, Stuff.Skin)
                .Grid(
                    14,
                    10,
                    (u, v) =>
                    {
                        float along = Math.Clamp((v * 10 - 1) / 8, 0, 1),
                            t = Mix(from, to, along),
                            k = v is <= 0 or >= 1 ? 0 : Thick(t);
                        var way = Vector3.Normalize(At(MathF.Min(1, t + 0.01f)) - At(t - 0.01f));
                        var side = Vector3.Normalize(Vector3.Cross(way, Vector3.UnitY));
                        var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                        return At(t) - foot + (side * sin + V(0, 1, 0) * cos) * k;
                    },
                    (u, v) =>
                        MathF.Cos(u * MathF.Tau) < -0.1f ? belly
                        : ((int)MathF.Round(u * 14) + (int)MathF.Round(v * 8) & 1) == 0 ? color
                        : Vector3.Lerp(color, scale, 0.75f),
                    fixedU: true,
                    fixedV: true
                );
            for (int k = 0; k < 2; k++)
            {
                float t = Mix(from, (i + 1f) / Links, 0.25f + 0.5f * k),
                    size = Thick(t);
                var top = At(t) - foot + V(0, size * 0.92f, 0);
                var back = Vector3.Normalize(At(t + 0.02f) - At(t));
                f.On(name, Stuff.Metal)
                    .Tube(
                        [top - back * size * 0.2f, top + V(0, size * 0.34f, 0), top + V(0, size * 0.52f, 0) + back * size * 0.4f],
                        x => size * 0.27f * Taper(x, 0.7f),
                        x => Vector3.Lerp(ridge, Vector3.One, x * 0.5f),
                        6,
                        5,
                        0.5f
                    );
            }
        }
        // a tuft at the end of the tail
        var end = At(1) - joint;
        for (int i = -1; i < 2; i++)
            f.On("link8", Stuff.Hair, 1, p => 0.4f)
                .Tube(
                    [end, end + V(0.12f, 0.1f + 0.07f * i, 0.05f * i), end + V(0.36f, 0.16f + 0.13f * i, 0.1f * i)],
                    x => 0.1f * Swell(x * 0.84f + 0.15f, 0.7f),
                    x => Vector3.Lerp(ridge, Rgb(0xff6a3a), x),
                    6,
                    6,
                    0.6f
                );

        f.AddNode("chest", "hip", 0.34f * ring, thick * 0.9f, 0.5f * ring);
        f.AddNode("head", "chest", -0.34f * ring, thick * 0.42f, 0.52f * ring);
        f.On("chest", Stuff.Skin)
            .Tube(
                [V(0.16f, -thick * 0.1f, 0.05f), V(0.02f, thick * 0.34f, 0), V(-0.18f, thick * 0.72f, 0.1f), V(-0.3f, thick * 0.9f, 0.34f)],
                x => thick * Mix(0.8f, 0.66f, x),
                x => ((int)(x * 9) & 1) == 0 ? color : Vector3.Lerp(color, scale, 0.6f),
                12,
                9
            );
        foreach (var (side, s) in Sides)
        {
            f.AddNode("arm" + side, "hip", s * 0.34f, 0.2f, 0.72f * ring);
            f.AddNode("hand" + side, "arm" + side, -s * 0.1f, -0.08f, 0.44f);
            f.On("arm" + side, Stuff.Skin).Limb(V(0, 0, -0.05f), V(-s * 0.1f, -0.08f, 0.4f), 0.15f, 0.12f, color);
            f.On("hand" + side, Stuff.Skin).Ball(default, V(0.17f, 0.1f, 0.17f), color, 10, 7);
            for (int i = -1; i < 2; i++)
                f.On("hand" + side, Stuff.Metal, 0.8f)
                    .Tube(
                        [V(i * 0.1f, 0, 0.1f), V(i * 0.12f, 0.02f, 0.22f), V(i * 0.12f, -0.07f, 0.29f)],
                        x => 0.05f * Taper(x, 0.6f),
                        _ => claw,
                        6,
                        5
                    );
        }
        f.On("head", Stuff.Skin);
        var c = f.HeadCenter;
        Parts.Body.FaceBall(f, c, r, p => V(p.X * 1.06f, p.Y * 0.9f, p.Z), color);
        f.Shape.Ball(c + r * V(0, -0.34f, 0.78f), r * V(0.62f, 0.38f, 0.62f), belly, 14, 9);
        f.Shape.Ball(c + r * V(0, -0.2f, 1.02f), r * V(0.5f, 0.26f, 0.42f), color, 12, 8);
        foreach (var (_, s) in Sides)
        {
            f.On("head", Stuff.Skin).Ball(c + r * V(s * 0.27f, -0.1f, 1.32f), r * V(0.17f, 0.14f, 0.14f), color, 9, 6);
            f.On("head", Stuff.Cloth, 0).Ball(c + r * V(s * 0.28f, -0.09f, 1.44f), r * V(0.07f, 0.06f, 0.05f), Dark, 7, 5);
            f.On("head", Stuff.Metal, 0.7f)
                .Tube(
                    [c + r * V(s * 0.34f, -0.44f, 1.2f), c + r * V(s * 0.36f, -0.66f, 1.22f)],
                    x => r * 0.09f * Taper(x, 0.7f),
                    _ => claw,
                    5,
                    3
                );
        }
        f.On("head", Stuff.Cloth, 0)
            .Tube(
                [c + r * V(-0.5f, -0.42f, 1.08f), c + r * V(0, -0.52f, 1.42f), c + r * V(0.5f, -0.42f, 1.08f)],
                _ => r * 0.03f,
                _ => Dark,
                4,
                10
            );
        // what all sleepers of this kind have at the nose
        f.AddNode("bubble", "head", c.X + r * 0.28f, c.Y - r * 0.08f, c.Z + r * 1.48f);
        f.On("bubble", Stuff.Jelly, 0.6f).Ball(r * V(0.2f, 0.02f, 0.16f), new(r * 0.27f), Rgb(0xc8f4ff), 12, 9);
        f.On("bubble", Stuff.Glow, 0).Ball(r * V(0.28f, 0.14f, 0.36f), new(r * 0.06f), Vector3.One, 6, 5);
    }

    /// <summary>Eyelids that slide over the painted eyes, on lidR and lidL: turned by -60 degrees they are open.</summary>
    [Keyword("lids")]
    public static void Lids(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2fb88a"),
            lash = a.Color("lash", "2a2236");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        foreach (var (side, s) in Sides)
        {
            f.AddNode("lid" + side, "head", c.X, c.Y, c.Z);
            f.On("lid" + side, Stuff.Skin, 0)
                .Grid(
                    9,
                    7,
                    (u, v) =>
                    {
                        float azimuth = s * (0.43f + (u * 2 - 1) * 0.4f),
                            polar = 1.06f + 0.82f * v,
                            k = v is <= 0 or >= 1 || u is <= 0 or >= 0.99f ? 0.97f : 1.035f;
                        var (sin, cos) = MathF.SinCos(polar);
                        return r * k * V(sin * MathF.Sin(azimuth) * 1.06f, cos * 0.9f, sin * MathF.Cos(azimuth));
                    },
                    (_, _) => color,
                    fixedU: true,
                    fixedV: true
                );
            Vector3 Rim(float x)
            {
                float azimuth = s * (0.43f + x * 0.33f),
                    polar = 1.78f - 0.13f * x * x;
                var (sin, cos) = MathF.SinCos(polar);
                return r * 1.06f * V(sin * MathF.Sin(azimuth) * 1.06f, cos * 0.9f, sin * MathF.Cos(azimuth));
            }
            f.On("lid" + side, Stuff.Cloth, 0).Tube([Rim(-1), Rim(-0.4f), Rim(0.4f), Rim(1)], _ => r * 0.045f, _ => lash, 5, 9);
        }
    }

    /// <summary>A quarry on somebody's back: cut stones that lift with each breath, a ladder and a flag. On link2 to link6.</summary>
    [Keyword("quarry")]
    public static void Quarry(Figure f, FigureLine a)
    {
        Vector3 stone = a.Color("color", "f0f4ff"),
            side = a.Color("side", "98a0cc"),
            wood = a.Color("wood", "d8944a"),
            flag = a.Color("flag", "e2402f");
        float k = f.Tall;
        foreach (
            var (link, x, y, size, turn) in ((int, float, float, float, float)[])
                [
                    (2, 0.04f, 1.95f, 0.22f, 0.3f),
                    (3, 0, 2, 0.3f, 0.9f),
                    (3, 0.05f, 2.6f, 0.2f, 0.2f),
                    (5, -0.03f, 1.86f, 0.32f, 0.5f),
                    (6, 0, 1.5f, 0.2f, 0.4f),
                ]
        )
        {
            string name = $"rock{link}{(y > 2.2f ? "b" : "")}";
            f.AddNode(name, "link" + link, x, y * k, 0);
            f.On(name, Stuff.Cloth);
            f.Shape.Place = Matrix4x4.CreateFromYawPitchRoll(turn, 0.1f * (link - 4), 0.08f * (link - 3));
            f.Shape.Block(default, size * V(0.86f, 0.56f, 0.7f), side, stone);
            // a vein of jade, and the holes for the next wedges
            f.On(name, Stuff.Metal, 0)
                .Tube(
                    [
                        size * V(-0.5f, 0.57f, -0.7f),
                        size * V(-0.1f, 0.575f, -0.1f),
                        size * V(0.1f, 0.575f, 0.3f),
                        size * V(0.05f, 0.57f, 0.71f),
                        size * V(0.2f, 0, 0.72f),
                        size * V(0.1f, -0.5f, 0.71f),
                    ],
                    _ => size * 0.075f,
                    _ => Rgb(0x3fd0a0),
                    5,
                    14,
                    0.6f
                );
            for (int i = 0; i < 3; i++)
                f.On(name, Stuff.Cloth, 0).Ball(size * V(-0.6f + 0.2f * i, 0.1f, 0.7f), new(size * 0.06f), Dark, 6, 4);
            f.Shape.Place = Matrix4x4.Identity;
        }
        // a ladder leans where the work stopped
        foreach (var (_, s) in Sides)
            f.On("link2").Limb(V(0.34f, 0.05f, s * 0.11f + 0.12f), V(0.04f, k * 2.5f, s * 0.08f + 0.12f), 0.026f, 0.026f, wood, null, 5);
        for (int i = 0; i < 6; i++)
        {
            float t = (i + 0.7f) / 6.5f;
            f.On("link2", Stuff.Cloth, 0.6f)
                .Limb(
                    V(Mix(0.34f, 0.04f, t), Mix(0.05f, k * 2.5f, t), 0.01f),
                    V(Mix(0.34f, 0.04f, t), Mix(0.05f, k * 2.5f, t), 0.23f),
                    0.02f,
                    0.02f,
                    wood,
                    null,
                    4
                );
        }
        f.On("rock3b").Limb(V(0, 0.1f, 0), V(0.03f, 0.72f, 0), 0.022f, 0.018f, wood, null, 5);
        f.On("rock3b", Stuff.Cloth, 1, p => MathF.Abs(p.X))
            .Tube(
                [V(0.03f, 0.6f, 0), V(0.2f, 0.63f, 0.02f), V(0.42f, 0.58f, 0)],
                x => 0.12f * Taper(x, 0.5f),
                _ => flag,
                5,
                6,
                0.15f,
                V(0, 1, 0)
            );
    }

    /// <summary>White brows so long that they hang beside the beard, and a moustache.</summary>
    [Keyword("oldbrows")]
    public static void OldBrows(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            tip = a.Color("tip", "b8d0f4");
        float r = f.HeadRadius,
            l = a.Number("long", 1);
        var c = f.HeadCenter;
        foreach (var (_, s) in Sides)
        {
            f.On("head", Stuff.Hair, 1, p => Step(r, -r, p.Y) * 0.6f)
                .Tube(
                    [
                        c + r * V(s * 0.12f, 0.27f, 1.02f),
                        c + r * V(s * 0.45f, 0.42f, 1.0f),
                        c + r * V(s * 0.86f, 0.3f, 0.74f),
                        c + r * V(s * 1.08f, -0.35f * l, 0.66f),
                        c + r * V(s * 1.0f, -1.05f * l, 0.7f),
                    ],
                    x => r * 0.13f * Swell(x * 0.84f + 0.12f, 0.6f),
                    x => Vector3.Lerp(color, tip, x),
                    7,
                    14,
                    0.7f
                );
            f.Shape.Tube(
                [
                    c + r * V(s * 0.04f, -0.36f, 1.05f),
                    c + r * V(s * 0.34f, -0.36f, 1.06f),
                    c + r * V(s * 0.66f, -0.62f, 0.92f),
                    c + r * V(s * 0.78f, -1.05f, 0.9f),
                ],
                x => r * 0.13f * Swell(x * 0.84f + 0.14f, 0.6f),
                x => Vector3.Lerp(color, tip, x),
                7,
                10,
                0.7f
            );
        }
    }

    /// <summary>Bark, roots for feet, and a hollow in the chest where a lantern swings on the node "lamp".</summary>
    [Keyword("trunk")]
    public static void Trunk(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "a8644a"),
            dark = a.Color("low", "6a3a4a"),
            snow = a.Color("snow", "ffffff"),
            light = a.Color("light", "ffd24a"),
            paper = a.Color("paper", "ff7a3a");
        float w = f.Wide,
            t = f.Tall;
        Vector3 Bark(float u, float v) =>
            Vector3.Lerp(Vector3.Lerp(color, dark, Step(0.4f, 1, v)), dark, 0.55f * (0.5f - 0.5f * MathF.Cos(u * MathF.Tau * 9)));
        f.On("chest", Stuff.Hair)
            .Grid(
                36,
                8,
                (u, v) =>
                {
                    var (y, r) = At(
                        [
                            (0.42f * t, 0.1f * w),
                            (0.36f * t, 0.23f * w),
                            (0.16f * t, 0.27f * w),
                            (-0.04f * t, 0.24f * w),
                            (-0.2f * t, 0.23f * w),
                        ],
                        v
                    );
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    r *= 1 + 0.05f * MathF.Cos(u * MathF.Tau * 9 + v * 2);
                    return V(sin * r, y, cos * r * 0.92f);
                },
                Bark,
                fixedU: true
            );
        f.On("hip", Stuff.Hair)
            .Grid(
                36,
                6,
                (u, v) =>
                {
                    var (y, r) = At(
                        [(0.12f * t, 0.2f * w), (0, 0.24f * w), (-0.14f * t, 0.27f * w), (-0.26f * t, 0.34f * w), (-0.24f * t, 0.2f * w)],
                        v
                    );
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    r *= 1 + (0.05f + 0.1f * v) * MathF.Cos(u * MathF.Tau * 9);
                    return V(sin * r, y, cos * r * 0.92f);
                },
                Bark,
                fixedU: true
            );
        // the hollow and its light
        var door = V(0, 0.09f * t, 0.24f * w);
        f.On("chest", Stuff.Glow, 0).Ball(door, V(0.18f * w, 0.2f * t, 0.03f), Rgb(0x7a2a2a), 16, 9, Rgb(0xff8a3a));
        f.Shape.Place =
            Matrix4x4.CreateRotationX(MathF.PI / 2)
            * Matrix4x4.CreateScale(1, 1.12f * t / w, 1)
            * Matrix4x4.CreateTranslation(door + V(0, 0, 0.01f));
        f.On("chest", Stuff.Hair).Ring(default, 0.185f * w, 0.035f * w, color, 20, 6);
        f.Shape.Place = Matrix4x4.Identity;
        f.AddNode("lamp", "chest", 0, 0.27f * t, 0.27f * w);
        f.On("lamp", Stuff.Cloth, 0.5f).Limb(default, V(0, -0.07f * t, 0), 0.012f, 0.012f, dark, null, 4);
        f.On("lamp", Stuff.Glow, 0.8f).Ball(V(0, -0.17f * t, 0.01f), V(0.115f * w, 0.105f * t, 0.075f * w), light, 12, 9, paper);
        f.On("lamp", Stuff.Metal, 0.6f).Ring(V(0, -0.075f * t, 0.01f), 0.045f * w, 0.016f * w, Gold, 10, 4);
        f.Shape.Ring(V(0, -0.265f * t, 0.01f), 0.045f * w, 0.016f * w, Gold, 10, 4);
        foreach (var (side, s) in Sides)
        {
            f.On("leg" + side, Stuff.Hair).Limb(V(0, 0.03f, 0), V(0, -f.Leg * 0.48f, 0), 0.14f * w, 0.12f * w, color, dark, 9);
            f.On("shin" + side, Stuff.Hair).Limb(V(0, 0.02f, 0), V(0, -f.Leg * 0.4f, 0), 0.12f * w, 0.11f * w, dark, null, 9);
            for (int i = 0; i < 5; i++)
            {
                float angle = s * 0.4f + (i - 2) * 0.8f;
                var way = V(MathF.Sin(angle), 0, MathF.Cos(angle));
                f.Shape.Tube(
                    [
                        V(0, -f.Leg * 0.3f, 0),
                        way * 0.15f * w + V(0, -f.Leg * 0.4f, 0),
                        way * (0.26f + 0.03f * (i % 2)) * w + V(0, -f.Leg * 0.49f, 0),
                    ],
                    x => 0.07f * w * (1.1f - 0.8f * x),
                    x => Vector3.Lerp(dark, color, x),
                    7,
                    6
                );
            }
            f.On("arm" + side, Stuff.Skin).Ball(V(s * 0.02f, 0.07f * w, 0), w * V(0.15f, 0.08f, 0.14f), snow, 11, 7);
        }
    }

    /// <summary>A crown of blossom with snow on it, and a bird that lives there, on the node "bird".</summary>
    [Keyword("canopy")]
    public static void Canopy(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ff8ab0"),
            light = a.Color("light", "ffd0e0"),
            low = a.Color("low", "d84a8a"),
            snow = a.Color("snow", "ffffff"),
            bird = a.Color("bird", "3fa8f0");
        float r = f.HeadRadius,
            size = a.Number("size", 1);
        var c = f.HeadCenter + r * V(0, 0.95f, -0.25f);
        (float X, float Y, float Z, float Size)[] puffs =
        [
            (0, 0.75f, -0.2f, 0.95f),
            (-0.95f, 0.4f, 0, 0.78f),
            (0.95f, 0.45f, -0.05f, 0.8f),
            (-0.5f, 0.95f, -0.35f, 0.7f),
            (0.5f, 1.0f, -0.3f, 0.72f),
            (-1.5f, 0, -0.2f, 0.56f),
            (1.5f, 0.05f, -0.25f, 0.58f),
            (0, 0.25f, -0.95f, 0.85f),
            (-0.85f, 0.1f, -0.75f, 0.7f),
            (0.85f, 0.1f, -0.75f, 0.7f),
            (-0.42f, 0.22f, 0.5f, 0.46f),
            (0.46f, 0.2f, 0.48f, 0.48f),
        ];
        foreach (var (x, y, z, k) in puffs)
        {
            var at = c + r * size * V(x, y, z);
            float seed = x * 5 + z * 3;
            // lumps like bunches of flowers
            f.On("head", Stuff.Cloth, 1, _ => 0.12f)
                .Grid(
                    14,
                    10,
                    (u, v) =>
                    {
                        var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                        var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                        var p = V(sinB * cosA, cosB * 0.86f, sinB * sinA);
                        return at
                            + p * r * size * k * (1 + 0.09f * MathF.Sin(p.X * 9 + seed) * MathF.Sin(p.Y * 9) + 0.06f * MathF.Sin(p.Z * 11));
                    },
                    (u, v) =>
                        v switch
                        {
                            < 0.22f => snow,
                            < 0.36f => light,
                            _ => Vector3.Lerp(color, low, Step(0.5f, 0.95f, v + 0.05f * MathF.Sin(u * 25))),
                        }
                );
            for (int i = 0; i < 4; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 1.7f + seed);
                var way = Vector3.Normalize(V(sin, 0.25f * cos, 0.9f));
                f.On("head", Stuff.Cloth, 0)
                    .Ball(at + way * r * size * k * 1.0f, r * size * V(0.1f, 0.1f, 0.06f), i % 2 == 0 ? light : snow, 6, 5);
            }
        }
        f.AddNode("bird", "head", c.X + r * size * 0.62f, c.Y + r * size * 1.66f, c.Z - r * 0.1f);
        f.On("bird", Stuff.Hair).Ball(V(0, r * 0.2f, 0), r * V(0.24f, 0.24f, 0.3f), bird, 10, 8, Vector3.One);
        f.On("bird", Stuff.Metal, 0.7f)
            .Tube([V(0, r * 0.24f, r * 0.24f), V(0, r * 0.2f, r * 0.46f)], x => r * 0.07f * Taper(x, 0.8f), _ => Gold, 5, 4);
        f.On("bird", Stuff.Hair)
            .Tube(
                [V(0, r * 0.2f, -r * 0.2f), V(0, r * 0.38f, -r * 0.6f)],
                x => r * (0.07f + 0.06f * x) * (x > 0.95f ? 0.5f : 1),
                _ => bird * 0.8f,
                6,
                4,
                0.4f
            );
        foreach (var (_, s) in Sides)
            f.On("bird", Stuff.Cloth, 0).Ball(r * V(s * 0.13f, 0.3f, 0.22f), new(r * 0.045f), Dark, 6, 4);
    }
}
