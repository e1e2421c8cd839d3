using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

static class Houses
{
    /// <summary>Four posts, three roofs, lanterns; a bell hangs in the middle if asked for.</summary>
    [Prop("gate", Gate = true, Feet = [-3.1f, -1.55f, 1.55f, 3.1f])]
    public static void Gate(Sculptor s, FigureLine a)
    {
        Vector3 roof = a.Color("roof", "3a7c86"),
            wood = a.Color("wood", "b93a2e"),
            beam = a.Color("beam", "2f6f7c"),
            paper = a.Color("paper", "ff5a3c");
        foreach (float x in (float[])[-3.1f, -1.55f, 1.55f, 3.1f])
        {
            float high = MathF.Abs(x) < 2 ? 3 : 2.35f;
            On(s, Stuff.Cloth);
            s.Turned([(0, 0.25f), (0.16f, 0.27f), (0.24f, 0.2f), (0.3f, 0.17f), (0.3f, 0)], _ => DarkStone, 10, 1, 1, 0, 0, V(x, 0, 0));
            s.Tube(
                [V(x, 0.25f, 0), V(x, high, 0)],
                _ => 0.135f,
                t =>
                    t switch
                    {
                        > 0.78f => beam,
                        > 0.74f => Gold,
                        _ => wood * Mix(0.68f, 1, t * 1.4f),
                    },
                10,
                8
            );
        }
        foreach (
            var (from, to, y, thick, color) in ((float, float, float, float, Vector3)[])
                [
                    (-1.7f, 1.7f, 2.35f, 0.14f, beam),
                    (-1.7f, 1.7f, 2.85f, 0.1f, wood),
                    (-3.35f, -1.45f, 2, 0.12f, beam),
                    (1.45f, 3.35f, 2, 0.12f, beam),
                ]
        )
        {
            On(s, Stuff.Cloth);
            s.Block(V((from + to) / 2, y, 0), V((to - from) / 2, thick, 0.11f), color);
            On(s, Stuff.Metal, 0);
            for (float x = from + 0.25f; x < to - 0.1f; x += 0.42f)
                s.Ball(V(x, y, -0.12f), V(0.11f, thick * 0.6f, 0.02f), Gold, 8, 4);
        }
        Roof(s, V(-2.45f, 2.25f, 0), 1.15f, 0.55f, 0.5f, roof, 10);
        Roof(s, V(2.45f, 2.25f, 0), 1.15f, 0.55f, 0.5f, roof, 10);
        Roof(s, V(0, 3.05f, 0), 2.05f, 0.75f, 0.8f, roof, 18);
        On(s, Stuff.Metal);
        s.Ball(V(0, 4, 0), V(0.12f, 0.16f, 0.12f), Gold, 8, 6);
        if (a.Has("bell"))
            HungBell(s, V(0, 2.2f, -0.2f), 0.55f);
        else if (a.Has("rope"))
            Ribbon(s, V(0, 2.2f, -0.16f), V(0.1f, 1.05f, -0.16f), 0.08f, 0.045f, Rgb(0xc8a878));
        else
        {
            On(s, Stuff.Cloth);
            s.Block(V(0, 1.98f, -0.16f), V(0.74f, 0.3f, 0.05f), Gold);
            On(s, Stuff.Cloth, 0);
            s.Block(V(0, 1.98f, -0.225f), V(0.66f, 0.22f, 0.01f), Rgb(0x1f3550));
        }
        foreach (float x in (float[])[-0.95f, 0.95f, -2.35f, 2.35f])
            PaperLantern(s, V(x, MathF.Abs(x) < 1 ? 1.75f : 1.5f, -0.15f), 0.85f, paper);
    }

    [Prop("wall")]
    public static void Wall(Sculptor s, FigureLine a)
    {
        float length = a.Number("long", 3.4f);
        Vector3 roof = a.Color("roof", "3a7c86"),
            plaster = a.Color("plaster", "e8dcc4");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.12f, 0), V(length / 2, 0.12f, 0.24f), DarkStone, Stone);
        s.Block(V(0, 0.62f, 0), V(length / 2, 0.5f, 0.17f), plaster, Stone);
        On(s, Stuff.Cloth, 0);
        for (float x = -length / 2 + 0.5f; x < length / 2; x++)
        {
            s.Block(V(x, 0.62f, -0.175f), V(0.3f, 0.22f, 0.012f), roof * 0.8f);
            s.Block(V(x, 0.62f, -0.19f), V(0.25f, 0.17f, 0.012f), plaster * 1.05f);
        }
        On(s, Stuff.Cloth);
        int tiles = (int)(length * 4.2f);
        for (int i = 0; i <= tiles; i++)
        {
            float x = -length / 2 + length * i / tiles;
            s.Tube([V(x, 1.42f, 0), V(x, 1.3f, -0.2f), V(x, 1.16f, -0.34f)], _ => 0.06f, t => roof * Mix(1, 1.2f, t), 5, 3);
            s.Ball(V(x, 1.155f, -0.345f), V(0.05f, 0.05f, 0.03f), Gold, 6, 3);
        }
        s.Sheet(
            8,
            4,
            (u, v) => V((u - 0.5f) * (length + 0.1f), 1.4f - 0.3f * MathF.Abs(v * 2 - 1), (v - 0.5f) * 0.7f),
            (_, _) => roof * 0.7f
        );
        s.Tube([V(-length / 2 - 0.08f, 1.5f, 0), V(0, 1.46f, 0), V(length / 2 + 0.08f, 1.5f, 0)], _ => 0.08f, _ => roof * 1.05f, 7, 4);
    }

    [Prop("shrine", Light = [0, 1.15f])]
    public static void StoneLantern(Sculptor s, FigureLine a)
    {
        Vector3 stone = a.Color("color", "b4b6ac"),
            light = a.Color("light", "ffb04a");
        if (a.Has("unlit"))
            light *= 0.3f;
        On(s, Stuff.Cloth);
        s.Turned(
            [
                (0, 0.34f),
                (0.12f, 0.34f),
                (0.16f, 0.24f),
                (0.24f, 0.15f),
                (0.7f, 0.13f),
                (0.78f, 0.22f),
                (0.84f, 0.32f),
                (0.93f, 0.32f),
                (0.93f, 0),
            ],
            t => stone * Mix(0.76f, 1, t),
            6
        );
        On(s, Stuff.Glow);
        s.Turned([(0.9f, 0.24f), (1.36f, 0.24f)], t => Vector3.Lerp(light, Vector3.One, 0.4f * t), 6);
        On(s, Stuff.Cloth);
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            s.Tube([V(cos * 0.25f, 0.88f, sin * 0.25f), V(cos * 0.25f, 1.42f, sin * 0.25f)], _ => 0.04f, _ => stone * 0.76f, 5, 2);
        }
        s.Turned(
            [(1.74f, 0), (1.74f, 0.08f), (1.68f, 0.1f), (1.56f, 0.24f), (1.44f, 0.42f), (1.38f, 0.40f), (1.40f, 0.1f)],
            t => stone * Mix(0.95f, 0.78f, t),
            6
        );
        s.Ball(V(0, 1.8f, 0), V(0.08f, 0.11f, 0.08f), stone, 7, 5);
    }

    /// <summary>A bent post with a paper lantern, or on a plank over water.</summary>
    [Prop("lamp", Light = [0.6f, 1.85f])]
    public static void Lamp(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "8a5a3a"),
            paper = a.Color("paper", "ff7a3c");
        bool lit = !a.Has("unlit");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.08f, 0), V(0.2f, 0.08f, 0.2f), DarkStone, Stone);
        s.Tube(
            [V(0, 0.1f, 0), V(-0.03f, 1.2f, 0), V(0, 2.1f, 0), V(0.25f, 2.4f, 0), V(0.62f, 2.3f, 0)],
            t => 0.07f * (1 - 0.45f * t),
            t => wood * Mix(0.7f, 1.1f, t),
            7,
            12
        );
        PaperLantern(s, V(0.6f, 1.85f, 0), 1.35f, paper, lit);
    }

    [Prop("pillar")]
    public static void Pillar(Sculptor s, FigureLine a)
    {
        Vector3 stone = a.Color("color", "b4b6ac"),
            band = a.Color("band", "5f8f92");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.12f, 0), V(0.42f, 0.12f, 0.42f), stone * 0.76f, stone);
        s.Turned(
            [(0.2f, 0.33f), (0.3f, 0.27f), (1.1f, 0.25f), (1.28f, 0.27f), (1.32f, 0.16f), (1.32f, 0)],
            t => stone * Mix(0.8f, 1.08f, t),
            12
        );
        s.Ring(V(0, 0.5f, 0), 0.27f, 0.04f, band, 12);
    }

    /// <summary>Two posts under a small roof, with a bell that the wind rings.</summary>
    [Prop("bellpost")]
    public static void BellPost(Sculptor s, FigureLine a)
    {
        Vector3 roof = a.Color("roof", "4b6290"),
            wood = a.Color("wood", "7c3426");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.1f, 0), V(0.85f, 0.1f, 0.3f), DarkStone, Stone);
        foreach (var (_, side) in Sides)
            s.Tube([V(side * 0.62f, 0.15f, 0), V(side * 0.6f, 1.95f, 0)], _ => 0.085f, t => wood * Mix(0.7f, 1.1f, t), 8, 5);
        s.Block(V(0, 1.75f, 0), V(0.8f, 0.08f, 0.09f), wood);
        if (a.Has("empty"))
            Ribbon(s, V(0, 1.7f, -0.02f), V(0.06f, 0.95f, -0.02f), 0.05f, 0.03f, Rgb(0xc8a878));
        else
            HungBell(s, V(0, 1.66f, -0.02f), 0.42f);
        Roof(s, V(0, 1.95f, 0), 1.05f, 0.5f, 0.48f, roof, 9);
    }

    /// <summary>Closes the gate: a lattice with a seal.</summary>
    [Prop("barrier", Feet = [])]
    public static void Barrier(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "7c3426"),
            seal = a.Color("seal", "ffd24a");
        On(s, Stuff.Cloth);
        for (int i = -4; i <= 4; i++)
            s.Tube([V(i * 0.31f, 0, 0), V(i * 0.31f, 1.5f, 0)], _ => 0.055f, t => wood * Mix(0.75f, 1.1f, t), 6, 4);
        foreach (float y in (float[])[0.25f, 0.85f, 1.4f])
            s.Block(V(0, y, -0.04f), V(1.4f, 0.055f, 0.05f), wood * 1.1f);
        On(s, Stuff.Metal);
        s.Ball(V(0, 0.9f, -0.12f), V(0.26f, 0.26f, 0.05f), seal, 14, 8);
        On(s, Stuff.Cloth, 0);
        s.Ball(V(0, 0.9f, -0.18f), V(0.16f, 0.16f, 0.02f), Red, 12, 6);
    }
}
