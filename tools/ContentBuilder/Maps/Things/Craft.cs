using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Maps.Things;

/// <summary>What several things are made of.</summary>
static class Craft
{
    public static readonly Vector3 Stone = Rgb(0xb4b6ac),
        DarkStone = Rgb(0x8a9292),
        Red = Rgb(0xb93a2e),
        DarkRed = Rgb(0x7e2430);

    public static void On(Sculptor s, Stuff stuff, float line = 1) => (s.Stuff, s.Line) = (stuff, line);

    /// <summary>A tiled roof with lifted corners; ribs run down the slope.</summary>
    public static void Roof(Sculptor s, Vector3 center, float wide, float deep, float high, Vector3 color, int ribs)
    {
        Vector3 At(float u, float v, float lift)
        {
            float side = MathF.Min(1, MathF.Abs(u * 2 - 1)),
                slope = MathF.Min(1, MathF.Abs(v * 2 - 1));
            return center
                + V(
                    (u * 2 - 1) * Mix(wide * 0.8f, wide, slope),
                    high * MathF.Pow(1 - slope, 1.35f) + 0.38f * high * MathF.Pow(side, 6) * slope * slope + lift,
                    (v * 2 - 1) * deep
                );
        }
        On(s, Stuff.Cloth);
        s.Sheet(16, 8, (u, v) => At(u, v, 0), (_, v) => MathF.Abs(v * 2 - 1) < 0.12f ? color * 0.72f : color);
        s.Sheet(16, 1, (u, v) => At(u, 0, -0.09f * v), (_, _) => Gold);
        for (int i = 0; i <= ribs; i++)
        {
            float u = i / (float)ribs;
            On(s, Stuff.Cloth, 0.8f);
            s.Tube(
                [At(u, 0.5f, 0.02f), At(u, 0.35f, 0.02f), At(u, 0.2f, 0.02f), At(u, 0.08f, 0.02f), At(u, -0.01f, 0.02f)],
                _ => 0.045f,
                t => color * Mix(1.12f, 1.3f, t),
                5,
                6
            );
            s.Ball(At(u, -0.005f, 0.01f), V(0.055f, 0.055f, 0.03f), Gold, 6, 4);
        }
        On(s, Stuff.Cloth);
        s.Tube(
            [
                At(0, 0.5f, 0.05f) + V(-0.02f, 0.1f, 0),
                At(0.15f, 0.5f, 0.05f),
                At(0.5f, 0.5f, 0.03f),
                At(0.85f, 0.5f, 0.05f),
                At(1, 0.5f, 0.05f) + V(0.02f, 0.1f, 0),
            ],
            _ => 0.085f,
            t => MathF.Abs(t - 0.5f) > 0.44f ? Gold : color * 1.08f,
            7,
            10
        );
        foreach (float end in (float[])[0, 1])
            s.Tube(
                [At(end, 0.5f, 0.04f), At(end, 0.25f, 0.04f), At(end, 0, 0.04f), At(end, -0.06f, 0.13f)],
                t => 0.07f * (1 - 0.3f * t),
                t => t > 0.85f ? Gold : color * 0.95f,
                6,
                6
            );
    }

    public static void PaperLantern(Sculptor s, Vector3 at, float size, Vector3 color, bool lit = true)
    {
        On(s, Stuff.Cloth, 0.8f);
        s.Tube([at + V(0, 0.38f * size, 0), at + V(0, 0.2f * size, 0)], _ => 0.012f, _ => DarkRed, 4, 2);
        On(s, lit ? Stuff.Glow : Stuff.Cloth, 0.8f);
        s.Ball(at, size * V(0.2f, 0.18f, 0.2f), lit ? Vector3.Lerp(color, Rgb(0xffd27a), 0.5f) : color, 12, 8, color);
        On(s, Stuff.Metal, 0.8f);
        foreach (float y in (float[])[0.17f, -0.17f])
            s.Ball(at + V(0, y * size, 0), size * V(0.09f, 0.035f, 0.09f), lit ? Gold : color * 0.6f, 7, 4);
        On(s, Stuff.Cloth, 0.8f);
        s.Tube([at - V(0, 0.18f * size, 0), at - V(0, 0.42f * size, 0)], _ => 0.03f * size, _ => lit ? Rgb(0xffc84a) : color * 0.7f, 5, 2);
    }

    public static void HungBell(Sculptor s, Vector3 top, float size)
    {
        On(s, Stuff.Metal);
        s.Turned(
            [
                (0, 0),
                (-0.04f * size, size * 0.5f),
                (-0.5f * size, size * 0.72f),
                (-1.2f * size, size * 0.84f),
                (-1.5f * size, size),
                (-1.56f * size, size * 1.02f),
                (-1.5f * size, size * 0.8f),
            ],
            v =>
                v switch
                {
                    > 0.86f => Dark,
                    > 0.62f and < 0.7f or > 0.3f and < 0.36f => Rgb(0xe0b25a),
                    _ => Rgb(0xa8793e),
                },
            16,
            2,
            1,
            0,
            0,
            top
        );
    }

    /// <summary>
    /// A flat thing that faces the viewer; "color" gets the angle (0 to 1) and how
    /// near the rim a point lies. Colours may change sharply at 0.55 and 0.85.
    /// </summary>
    public static void Plate(
        Sculptor s,
        Vector3 at,
        Func<float, Vector2> outline,
        Func<float, float, Vector3> color,
        int count = 32,
        float thick = 0.025f
    )
    {
        float[] rings = [0, 0.3f, 0.54f, 0.56f, 0.84f, 0.86f, 1, 1, 0];
        int Ring(float v) => (int)MathF.Round(v * (rings.Length - 1));
        s.Grid(
            count,
            rings.Length - 1,
            (u, v) => at + new Vector3(outline(u) * rings[Ring(v)], Ring(v) < 7 ? -thick : thick),
            (u, v) => color(u, Ring(v) < 7 ? rings[Ring(v)] : 1),
            fixedU: true,
            fixedV: true
        );
    }

    /// <summary>From corner to corner in straight lines.</summary>
    public static Func<float, Vector2> Corners(float size, params (float X, float Y)[] corners) =>
        u =>
        {
            float place = u % 1 * corners.Length;
            int i = (int)place;
            var (from, to) = (corners[i], corners[(i + 1) % corners.Length]);
            return new Vector2(Mix(from.X, to.X, place - i), Mix(from.Y, to.Y, place - i)) * size;
        };

    public static Func<float, Vector2> Oval(float wide, float high) =>
        u => new(wide * MathF.Cos(u * MathF.Tau), high * MathF.Sin(u * MathF.Tau));

    /// <summary>What "build" makes is turned about its foot (degrees) and moved.</summary>
    public static void Turn(Sculptor s, Vector3 degrees, Vector3 at, Action build)
    {
        var before = s.Place;
        const float radian = MathF.PI / 180;
        s.Place =
            Matrix4x4.CreateFromYawPitchRoll(degrees.Y * radian, degrees.X * radian, degrees.Z * radian)
            * Matrix4x4.CreateTranslation(at)
            * before;
        build();
        s.Place = before;
    }

    /// <summary>Cloth or cord that hangs and swings.</summary>
    public static void Ribbon(Sculptor s, Vector3 from, Vector3 to, float wave, float wide, Vector3 color, Vector3? end = null)
    {
        var way = to - from;
        Vector3[] line =
        [
            from,
            from + way * 0.25f + V(wave, 0, 0),
            from + way * 0.5f - V(wave * 0.6f, 0, 0),
            from + way * 0.75f + V(wave * 0.8f, 0, 0),
            to,
        ];
        s.Tube(line, t => wide * (t > 0.9f ? 0.6f : 1), t => Vector3.Lerp(color, end ?? color * 0.85f, t), 6, 16, 0.25f);
    }
}
