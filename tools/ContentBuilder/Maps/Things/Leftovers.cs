using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

/// <summary>What the ink side kept of the day side.</summary>
static class Leftovers
{
    /// <summary>A lantern as large as a boat, half sunk; nobody lights it.</summary>
    [Prop("sunkenlantern")]
    public static void SunkenLantern(Sculptor s, FigureLine a)
    {
        Vector3 paper = a.Color("color", "8c86a0"),
            rib = a.Color("rib", "4a4260"),
            inside = a.Color("inside", "231c38");
        Turn(s, V(-8, 0, a.Number("lean", 24)), V(0, 0.55f, 0), () =>
        {
            On(s, Stuff.Cloth);
            s.Turned(
                [(-0.9f, 0), (-0.88f, 0.5f), (-0.6f, 0.92f), (-0.1f, 1.08f), (0.4f, 0.95f), (0.72f, 0.55f), (0.74f, 0)],
                v => v * 9 % 1 < 0.14f ? rib : Vector3.Lerp(paper * 1.12f, paper * 0.8f, v),
                20,
                6,
                0.85f
            );
            On(s, Stuff.Metal);
            s.Turned([(0.7f, 0.6f), (0.86f, 0.6f), (0.9f, 0.5f), (0.9f, 0)], _ => rib * 1.5f, 16, 1, 0.85f);
            s.Ring(V(0, 1.05f, 0), 0.2f, 0.04f, rib * 1.5f, 12);
            On(s, Stuff.Cloth, 0.8f);
            Plate(
                s,
                V(-0.28f, -0.02f, -0.9f),
                Corners(0.36f, (-0.9f, 0.6f), (-0.2f, 0.35f), (0.5f, 1), (0.8f, 0.1f), (0.3f, -0.7f), (-0.4f, -0.4f)),
                (_, rim) => rim > 0.85f ? paper * 1.3f : inside,
                24
            );
        });
    }

    /// <summary>Somebody's shadow, with tall hat and staff, and nobody who throws it.</summary>
    [Prop("stranger", Feet = [])]
    public static void Stranger(Sculptor s, FigureLine a)
    {
        var ink = a.Color("color", "2c2446");
        void Stroke(float fromX, float fromZ, float toX, float toZ, float thick, float end) =>
            s.Tube([V(fromX, 0, fromZ), V(toX, 0, toZ)], t => Mix(thick, end, t), _ => ink, 6, 8, 0.02f, Vector3.UnitZ);
        On(s, Stuff.Glow, 0);
        Turn(s, V(0, 14, 0), default, () =>
        {
            foreach (var (_, z) in Sides)
                Stroke(-0.05f, z * 0.13f, 0.8f, z * 0.1f, 0.08f, 0.1f);
            Stroke(0.55f, 0, 1.45f, 0, 0.34f, 0.2f);
            Stroke(1.36f, -0.1f, 0.95f, -0.52f, 0.1f, 0.17f);
            Stroke(0.1f, -0.56f, 2.2f, -0.5f, 0.03f, 0.03f);
            Stroke(2.15f, -0.5f, 2.42f, -0.49f, 0.03f, 0.15f);
            s.Ball(V(1.62f, 0, 0), V(0.2f, 0.005f, 0.18f), ink, 14, 4);
            Stroke(1.74f, 0, 1.8f, 0, 0.32f, 0.32f);
            Stroke(1.76f, 0, 2.35f, 0.03f, 0.17f, 0.13f);
        });
    }

    /// <summary>The tongue of a bell that went away without it.</summary>
    [Prop("clapper")]
    public static void Clapper(Sculptor s, FigureLine a)
    {
        Vector3 bronze = a.Color("color", "8c6c58"),
            rope = a.Color("rope", "c8a878");
        Turn(s, V(0, 0, a.Number("lean", 38)), V(-0.35f, 0.3f, 0), () =>
        {
            On(s, Stuff.Metal);
            s.Ball(default, V(0.37f, 0.34f, 0.37f), bronze, 14, 10);
            s.Ring(default, 0.36f, 0.045f, bronze * 1.4f, 18);
            s.Limb(V(0, 0.3f, 0), V(0, 1.4f, 0), 0.085f, 0.07f, bronze * 0.85f, bronze);
            s.Ball(V(0, 0.36f, 0), V(0.15f, 0.07f, 0.15f), bronze * 1.3f, 10, 5);
            s.Ring(V(0, 1.58f, 0), 0.13f, 0.04f, bronze * 1.1f, 12);
            On(s, Stuff.Cloth, 0.8f);
            Ribbon(s, V(0.1f, 1.6f, -0.06f), V(0.75f, 0.55f, -0.1f), 0.1f, 0.035f, rope);
        });
    }

    /// <summary>The log that strikes bells, and whoever stands before them. It hangs from ropes, and goes as far as it is long.</summary>
    [Prop("striker")]
    public static void Striker(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("color", "a8714a"),
            band = a.Color("band", "d8a040"),
            rope = a.Color("rope", "f0dcb0");
        float half = a.Number("long", 3) / 2;
        Turn(s, V(0, a.Number("turn", 0), 0), default, () =>
        {
            On(s, Stuff.Cloth);
            s.Tube(
                [V(-half, 0.55f, 0), V(0, 0.55f, 0), V(half, 0.55f, 0)],
                _ => 0.3f,
                t => t is < 0.05f or > 0.95f ? wood * 1.35f : wood * (t * 23 % 1 < 0.2f ? 0.86f : 1),
                12,
                40
            );
            foreach (var (_, x) in Sides)
            {
                On(s, Stuff.Metal);
                s.Tube([V(x * half * 0.86f - 0.09f, 0.55f, 0), V(x * half * 0.86f + 0.09f, 0.55f, 0)], _ => 0.345f, _ => band, 12, 3);
                On(s, Stuff.Cloth, 0.8f);
                s.Tube([V(x * half * 0.5f - 0.05f, 0.55f, 0), V(x * half * 0.5f + 0.05f, 0.55f, 0)], _ => 0.34f, _ => rope, 12, 3);
                s.Limb(V(x * half * 0.5f, 0.8f, 0), V(x * half * 0.5f, 1.75f, 0), 0.04f, 0.03f, rope, null, 5);
            }
        });
    }

    /// <summary>A peach as warm as a stove; whoever found it first has moved in.</summary>
    [Prop("peachhouse", Light = [0, 0.55f], Feet = [-0.3f, 0.4f])]
    public static void PeachHouse(Sculptor s, FigureLine a)
    {
        Vector3 skin = a.Color("color", "ffb088"),
            blush = a.Color("blush", "f07a70"),
            snow = a.Color("snow", "f4f8ff"),
            light = a.Color("light", "ffd070");
        On(s, Stuff.Cloth);
        s.Grid(
            48,
            22,
            (u, v) =>
            {
                var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                float seam = 1 - 0.09f * MathF.Exp(-40 * (u - 0.62f) * (u - 0.62f)) * sinB;
                return V(
                    1.02f * sinB * cosA * seam,
                    0.85f + 0.98f * cosB + 0.16f * MathF.Pow(MathF.Max(0, cosB), 6),
                    0.9f * sinB * sinA * seam
                );
            },
            (u, v) =>
                v < 0.27f + 0.045f * MathF.Sin(u * 6 * MathF.Tau)
                    ? snow
                    : Vector3.Lerp(skin, blush, Step(0.3f, 0.9f, v + 0.2f * MathF.Sin(u * 6)))
        );
        s.Limb(V(0, 1.9f, 0), V(0.12f, 2.2f, 0), 0.06f, 0.045f, Wood, null, 6);
        Turn(s, V(20, 0, -24), V(0.45f, 2.1f, -0.1f), () =>
            Plate(
                s,
                default,
                Corners(0.4f, (-1, 0), (-0.2f, 0.45f), (1, 0.1f), (0, -0.35f)),
                (_, rim) => Rgb(0x6aae54) * (rim > 0.85f ? 0.8f : 1),
                24
            )
        );
        Turn(s, V(26, 0, 0), V(0.05f, 0.95f, -0.93f), () =>
        {
            On(s, Stuff.Cloth);
            Plate(s, default, Oval(0.34f, 0.46f), (_, rim) => rim > 0.85f ? Gold : Wood * 1.35f, 24, 0.05f);
            On(s, Stuff.Glow, 0);
            Plate(s, V(0, 0.12f, -0.07f), Oval(0.16f, 0.18f), (_, _) => light, 16, 0.01f);
            On(s, Stuff.Glow, 0.8f);
            Plate(s, V(-0.62f, 0.16f, 0.06f), Oval(0.14f, 0.15f), (_, rim) => rim > 0.85f ? Gold : light, 16, 0.04f);
        });
        On(s, Stuff.Cloth);
        foreach (var (_, x) in Sides)
            s.Ball(V(x * 0.75f, 0.05f, -0.55f), V(0.5f, 0.2f, 0.3f), snow, 10, 6);
    }

    /// <summary>One of those that fell, and stayed warm.</summary>
    [Prop("peach", Gift = true, Light = [0, 0.5f])]
    public static void Peach(Sculptor s, FigureLine a)
    {
        Vector3 skin = a.Color("color", "ffc07a"),
            blush = a.Color("blush", "f8705a");
        On(s, Stuff.Cloth);
        s.Grid(
            32,
            16,
            (u, v) =>
            {
                var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                float seam = 1 - 0.12f * MathF.Exp(-40 * (u - 0.68f) * (u - 0.68f)) * sinB;
                return V(
                    0.44f * sinB * cosA * seam,
                    0.42f + 0.43f * cosB + 0.09f * MathF.Pow(MathF.Max(0, cosB), 6),
                    0.4f * sinB * sinA * seam
                );
            },
            (u, v) => Vector3.Lerp(skin, blush, Step(0.25f, 0.85f, v + 0.2f * MathF.Sin(u * 6)))
        );
        Turn(s, V(20, 0, -24), V(0.2f, 0.94f, -0.08f), () =>
            Plate(
                s,
                default,
                Corners(0.26f, (-1, 0), (-0.2f, 0.45f), (1, 0.1f), (0, -0.35f)),
                (_, rim) => Rgb(0x6aae54) * (rim > 0.85f ? 0.8f : 1),
                24
            )
        );
    }

    /// <summary>Somebody rolled him, gave him a hat and a peach, and went home.</summary>
    [Prop("snowman")]
    public static void Snowman(Sculptor s, FigureLine a)
    {
        Vector3 snow = a.Color("color", "f0f6ff"),
            straw = a.Color("straw", "d8b060"),
            scarf = a.Color("scarf", "d8485a");
        On(s, Stuff.Cloth);
        s.Ball(V(0, 0.42f, 0), V(0.52f, 0.48f, 0.5f), snow, 16, 10, snow * 0.85f);
        s.Ball(V(0, 1.08f, 0), V(0.37f, 0.35f, 0.36f), snow, 16, 10);
        s.Ring(V(0, 0.82f, 0), 0.3f, 0.085f, scarf, 16, 6, 0.8f);
        Ribbon(s, V(0.22f, 0.8f, -0.3f), V(0.4f, 0.35f, -0.48f), 0.04f, 0.1f, scarf);
        s.Turned(
            [(1.62f, 0), (1.6f, 0.06f), (1.3f, 0.58f), (1.26f, 0.6f), (1.28f, 0.3f)],
            v => straw * (v * 14 % 1 < 0.3f ? 0.82f : 1),
            18,
            6
        );
        On(s, Stuff.Cloth, 0);
        foreach (var (_, x) in Sides)
            s.Ball(V(x * 0.13f, 1.12f, -0.35f), V(0.035f, 0.06f, 0.03f), Dark, 8, 5);
        On(s, Stuff.Cloth, 0.8f);
        s.Ball(V(0, 1.02f, -0.37f), V(0.07f, 0.06f, 0.07f), Rgb(0xff8a6a), 8, 6);
        s.Ball(V(-0.42f, 0.55f, -0.36f), V(0.14f, 0.14f, 0.13f), Rgb(0xffa08a), 10, 8, Rgb(0xe8607a));
        s.Limb(V(-0.4f, 0.68f, -0.36f), V(-0.28f, 0.76f, -0.36f), 0.05f, 0.01f, Rgb(0x6aa850), null, 5);
    }
}
