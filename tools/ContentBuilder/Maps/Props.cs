using System.Numerics;
using ContentBuilder.Figures;
using ContentBuilder.Landscapes;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Maps;

/// <summary>Things that stand on the ground, each built once and shown at many places. The foot is at 0.</summary>
static class Props
{
    static readonly Vector3 s_stone = Rgb(0xb4b6ac), s_darkStone = Rgb(0x8a9292), s_red = Rgb(0xb93a2e), s_darkRed = Rgb(0x7e2430);

    /// <summary>Leafy things have a soft rim instead of inked lines.</summary>
    static readonly Dictionary<string, (Action<Sculptor, FigureLine> Build, bool Leafy)> s_all = new()
    {
        ["gate"] = (Gate, false), ["wall"] = (Wall, false), ["shrine"] = (StoneLantern, false), ["lamp"] = (Lamp, false), ["pillar"] = (Pillar, false), ["bellpost"] = (BellPost, false),
        ["rock"] = (Rock, false), ["tree"] = (Tree, true), ["bush"] = (Bush, true), ["pine"] = (Pine, true), ["snag"] = (Snag, false), ["reeds"] = (Reeds, false), ["barrier"] = (Barrier, false),
    };

    /// <summary>Where a prop's light burns.</summary>
    static readonly Dictionary<string, Vector2> s_lights = new() { ["lamp"] = new(0.6f, 1.85f), ["shrine"] = new(0, 1.15f) };

    static readonly float[] s_gatePosts = [-3.1f, -1.55f, 1.55f, 3.1f], s_oneFoot = [0];

    /// <summary>What throws a shadow on the ground, beside the place: a gate its posts, a barrier nothing, for it goes away.</summary>
    public static float[] FeetOf(string key) => key switch { "gate" => s_gatePosts, "barrier" => [], _ => s_oneFoot };

    public static Vector2? LightOf(string key) => s_lights.TryGetValue(key, out var at) ? at : null;

    public static bool IsLeafy(FigureLine line) => s_all[line.Key].Leafy;

    public static Sculptor Build(FigureLine line)
    {
        if (!s_all.TryGetValue(line.Key, out var prop)) throw line.Fault($"no prop is called '{line.Key}'");
        var shape = new Sculptor(1);
        prop.Build(shape, line);
        line.CheckAllRead();
        return shape;
    }

    static void On(Sculptor s, Stuff stuff, float line = 1) => (s.Stuff, s.Line) = (stuff, line);

    /// <summary>A tiled roof with lifted corners; ribs run down the slope.</summary>
    static void Roof(Sculptor s, Vector3 center, float wide, float deep, float high, Vector3 color, int ribs)
    {
        Vector3 At(float u, float v, float lift)
        {
            float side = MathF.Min(1, MathF.Abs(u * 2 - 1)), slope = MathF.Min(1, MathF.Abs(v * 2 - 1));
            return center + V((u * 2 - 1) * Mix(wide * 0.8f, wide, slope), high * MathF.Pow(1 - slope, 1.35f) + 0.38f * high * MathF.Pow(side, 6) * slope * slope + lift, (v * 2 - 1) * deep);
        }
        On(s, Stuff.Cloth);
        s.Sheet(16, 8, (u, v) => At(u, v, 0), (_, v) => MathF.Abs(v * 2 - 1) < 0.12f ? color * 0.72f : color);
        s.Sheet(16, 1, (u, v) => At(u, 0, -0.09f * v), (_, _) => Gold);
        for (int i = 0; i <= ribs; i++)
        {
            float u = i / (float)ribs;
            On(s, Stuff.Cloth, 0.8f);
            s.Tube([At(u, 0.5f, 0.02f), At(u, 0.35f, 0.02f), At(u, 0.2f, 0.02f), At(u, 0.08f, 0.02f), At(u, -0.01f, 0.02f)], _ => 0.045f, t => color * Mix(1.12f, 1.3f, t), 5, 6);
            s.Ball(At(u, -0.005f, 0.01f), V(0.055f, 0.055f, 0.03f), Gold, 6, 4);
        }
        On(s, Stuff.Cloth);
        s.Tube([At(0, 0.5f, 0.05f) + V(-0.02f, 0.1f, 0), At(0.15f, 0.5f, 0.05f), At(0.5f, 0.5f, 0.03f), At(0.85f, 0.5f, 0.05f), At(1, 0.5f, 0.05f) + V(0.02f, 0.1f, 0)], _ => 0.085f, t => MathF.Abs(t - 0.5f) > 0.44f ? Gold : color * 1.08f, 7, 10);
        foreach (float end in (float[])[0, 1]) s.Tube([At(end, 0.5f, 0.04f), At(end, 0.25f, 0.04f), At(end, 0, 0.04f), At(end, -0.06f, 0.13f)], t => 0.07f * (1 - 0.3f * t), t => t > 0.85f ? Gold : color * 0.95f, 6, 6);
    }

    static void PaperLantern(Sculptor s, Vector3 at, float size, Vector3 color)
    {
        On(s, Stuff.Cloth, 0.8f);
        s.Tube([at + V(0, 0.38f * size, 0), at + V(0, 0.2f * size, 0)], _ => 0.012f, _ => s_darkRed, 4, 2);
        On(s, Stuff.Glow, 0.8f);
        s.Ball(at, size * V(0.2f, 0.18f, 0.2f), Vector3.Lerp(color, Rgb(0xffd27a), 0.5f), 12, 8, color);
        On(s, Stuff.Metal, 0.8f);
        foreach (float y in (float[])[0.17f, -0.17f]) s.Ball(at + V(0, y * size, 0), size * V(0.09f, 0.035f, 0.09f), Gold, 7, 4);
        On(s, Stuff.Cloth, 0.8f);
        s.Tube([at - V(0, 0.18f * size, 0), at - V(0, 0.42f * size, 0)], _ => 0.03f * size, _ => Rgb(0xffc84a), 5, 2);
    }

    /// <summary>Four posts, three roofs, lanterns; a bell hangs in the middle if asked for.</summary>
    static void Gate(Sculptor s, FigureLine a)
    {
        Vector3 roof = a.Color("roof", "3a7c86"), wood = a.Color("wood", "b93a2e"), beam = a.Color("beam", "2f6f7c"), paper = a.Color("paper", "ff5a3c");
        foreach (float x in s_gatePosts)
        {
            float high = MathF.Abs(x) < 2 ? 3 : 2.35f;
            On(s, Stuff.Cloth);
            s.Turned([(0, 0.25f), (0.16f, 0.27f), (0.24f, 0.2f), (0.3f, 0.17f), (0.3f, 0)], _ => s_darkStone, 10, 1, 1, 0, 0, V(x, 0, 0));
            s.Tube([V(x, 0.25f, 0), V(x, high, 0)], _ => 0.135f, t => t > 0.78f ? beam : t > 0.74f ? Gold : wood * Mix(0.68f, 1, t * 1.4f), 10, 8);
        }
        foreach (var (from, to, y, thick, color) in ((float, float, float, float, Vector3)[])[(-1.7f, 1.7f, 2.35f, 0.14f, beam), (-1.7f, 1.7f, 2.85f, 0.1f, wood), (-3.35f, -1.45f, 2, 0.12f, beam), (1.45f, 3.35f, 2, 0.12f, beam)])
        {
            On(s, Stuff.Cloth);
            s.Block(V((from + to) / 2, y, 0), V((to - from) / 2, thick, 0.11f), color);
            On(s, Stuff.Metal, 0);
            for (float x = from + 0.25f; x < to - 0.1f; x += 0.42f) s.Ball(V(x, y, -0.12f), V(0.11f, thick * 0.6f, 0.02f), Gold, 8, 4);
        }
        Roof(s, V(-2.45f, 2.25f, 0), 1.15f, 0.55f, 0.5f, roof, 10);
        Roof(s, V(2.45f, 2.25f, 0), 1.15f, 0.55f, 0.5f, roof, 10);
        Roof(s, V(0, 3.05f, 0), 2.05f, 0.75f, 0.8f, roof, 18);
        On(s, Stuff.Metal);
        s.Ball(V(0, 4, 0), V(0.12f, 0.16f, 0.12f), Gold, 8, 6);
        if (a.Has("bell")) HungBell(s, V(0, 2.2f, -0.2f), 0.55f);
        else
        {
            On(s, Stuff.Cloth);
            s.Block(V(0, 1.98f, -0.16f), V(0.74f, 0.3f, 0.05f), Gold);
            On(s, Stuff.Cloth, 0);
            s.Block(V(0, 1.98f, -0.225f), V(0.66f, 0.22f, 0.01f), Rgb(0x1f3550));
        }
        foreach (float x in (float[])[-0.95f, 0.95f, -2.35f, 2.35f]) PaperLantern(s, V(x, MathF.Abs(x) < 1 ? 1.75f : 1.5f, -0.15f), 0.85f, paper);
    }

    static void HungBell(Sculptor s, Vector3 top, float size)
    {
        On(s, Stuff.Metal);
        s.Turned([(0, 0), (-0.04f * size, size * 0.5f), (-0.5f * size, size * 0.72f), (-1.2f * size, size * 0.84f), (-1.5f * size, size), (-1.56f * size, size * 1.02f), (-1.5f * size, size * 0.8f)],
            v => v > 0.86f ? Dark : v is > 0.62f and < 0.7f || v is > 0.3f and < 0.36f ? Rgb(0xe0b25a) : Rgb(0xa8793e), 16, 2, 1, 0, 0, top);
    }

    static void Wall(Sculptor s, FigureLine a)
    {
        float length = a.Number("long", 3.4f);
        Vector3 roof = a.Color("roof", "3a7c86"), plaster = a.Color("plaster", "e8dcc4");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.12f, 0), V(length / 2, 0.12f, 0.24f), s_darkStone, s_stone);
        s.Block(V(0, 0.62f, 0), V(length / 2, 0.5f, 0.17f), plaster, s_stone);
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
        s.Sheet(8, 4, (u, v) => V((u - 0.5f) * (length + 0.1f), 1.4f - 0.3f * MathF.Abs(v * 2 - 1), (v - 0.5f) * 0.7f), (_, _) => roof * 0.7f);
        s.Tube([V(-length / 2 - 0.08f, 1.5f, 0), V(0, 1.46f, 0), V(length / 2 + 0.08f, 1.5f, 0)], _ => 0.08f, _ => roof * 1.05f, 7, 4);
    }

    static void StoneLantern(Sculptor s, FigureLine a)
    {
        Vector3 stone = a.Color("color", "b4b6ac"), light = a.Color("light", "ffb04a");
        On(s, Stuff.Cloth);
        s.Turned([(0, 0.34f), (0.12f, 0.34f), (0.16f, 0.24f), (0.24f, 0.15f), (0.7f, 0.13f), (0.78f, 0.22f), (0.84f, 0.32f), (0.93f, 0.32f), (0.93f, 0)], t => stone * Mix(0.76f, 1, t), 6);
        On(s, Stuff.Glow);
        s.Turned([(0.9f, 0.24f), (1.36f, 0.24f)], t => Vector3.Lerp(light, Vector3.One, 0.4f * t), 6);
        On(s, Stuff.Cloth);
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            s.Tube([V(cos * 0.25f, 0.88f, sin * 0.25f), V(cos * 0.25f, 1.42f, sin * 0.25f)], _ => 0.04f, _ => stone * 0.76f, 5, 2);
        }
        s.Turned([(1.74f, 0), (1.74f, 0.08f), (1.68f, 0.1f), (1.56f, 0.24f), (1.44f, 0.42f), (1.38f, 0.40f), (1.40f, 0.1f)], t => stone * Mix(0.95f, 0.78f, t), 6);
        s.Ball(V(0, 1.8f, 0), V(0.08f, 0.11f, 0.08f), stone, 7, 5);
    }

    /// <summary>A bent post with a paper lantern, or on a plank over water.</summary>
    static void Lamp(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "8a5a3a"), paper = a.Color("paper", "ff7a3c");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.08f, 0), V(0.2f, 0.08f, 0.2f), s_darkStone, s_stone);
        s.Tube([V(0, 0.1f, 0), V(-0.03f, 1.2f, 0), V(0, 2.1f, 0), V(0.25f, 2.4f, 0), V(0.62f, 2.3f, 0)], t => 0.07f * (1 - 0.45f * t), t => wood * Mix(0.7f, 1.1f, t), 7, 12);
        PaperLantern(s, V(0.6f, 1.85f, 0), 1.35f, paper);
    }

    static void Pillar(Sculptor s, FigureLine a)
    {
        Vector3 stone = a.Color("color", "b4b6ac"), band = a.Color("band", "5f8f92");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.12f, 0), V(0.42f, 0.12f, 0.42f), stone * 0.76f, stone);
        s.Turned([(0.2f, 0.33f), (0.3f, 0.27f), (1.1f, 0.25f), (1.28f, 0.27f), (1.32f, 0.16f), (1.32f, 0)], t => stone * Mix(0.8f, 1.08f, t), 12);
        s.Ring(V(0, 0.5f, 0), 0.27f, 0.04f, band, 12);
    }

    /// <summary>Two posts under a small roof, with a bell that the wind rings.</summary>
    static void BellPost(Sculptor s, FigureLine a)
    {
        Vector3 roof = a.Color("roof", "4b6290"), wood = a.Color("wood", "7c3426");
        On(s, Stuff.Cloth);
        s.Block(V(0, 0.1f, 0), V(0.85f, 0.1f, 0.3f), s_darkStone, s_stone);
        foreach (var (_, side) in Sides) s.Tube([V(side * 0.62f, 0.15f, 0), V(side * 0.6f, 1.95f, 0)], _ => 0.085f, t => wood * Mix(0.7f, 1.1f, t), 8, 5);
        s.Block(V(0, 1.75f, 0), V(0.8f, 0.08f, 0.09f), wood);
        HungBell(s, V(0, 1.66f, -0.02f), 0.42f);
        Roof(s, V(0, 1.95f, 0), 1.05f, 0.5f, 0.48f, roof, 9);
    }

    static void Rock(Sculptor s, FigureLine a)
    {
        int seed = a.Count("seed", 3);
        Vector3 moss = a.Color("moss", "8fb35c"), light = a.Color("color", "a8b0b0"), dark = a.Color("low", "6c7c86");
        var random = new Random(seed);
        for (int i = 0; i < 3 + seed % 2; i++)
        {
            float size = i == 0 ? 0.62f : 0.3f + 0.2f * (float)random.NextDouble(), salt = seed * 7 + i;
            var center = i == 0 ? V(0, size * 0.42f, 0) : V((float)(random.NextDouble() - 0.5) * 1.3f, size * 0.35f, (float)(random.NextDouble() - 0.5) * 0.7f);
            On(s, Stuff.Cloth);
            s.Grid(9, 6, (u, v) =>
            {
                var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                var way = V(sinB * cosA, cosB, sinB * sinA);
                return center + way * V(1, 0.85f, 0.85f) * size * (1.03f + 0.3f * Noise.Hills(way.X * 1.6f + salt, way.Y * 1.6f + way.Z * 2.1f + 9, 2, 3));
            }, (_, v) => v < 0.28f ? moss * Mix(1, 0.8f, v * 3) : Vector3.Lerp(light, dark, v), facets: true);
        }
    }

    /// <summary>A cloud of small leaves that all take the light of the ball they sit on.</summary>
    static void Leaves(Sculptor s, Vector3 center, Vector3 radius, int count, (Vector3 Light, Vector3 Lit, Vector3 Dark) colors, float size, Random random)
    {
        float Any() => (float)random.NextDouble();
        On(s, Stuff.Cloth, 0);
        s.Ball(center, radius * 0.86f, colors.Dark, 9, 6);
        for (int i = 0; i < count; i++)
        {
            float y = Any() * 2 - 1, angle = Any() * MathF.Tau, flat = MathF.Sqrt(1 - y * y);
            var way = V(flat * MathF.Cos(angle), y, flat * MathF.Sin(angle));
            if (way.Z > 0.45f) continue;
            var color = Vector3.Lerp(Vector3.Lerp(colors.Light, colors.Lit, Any()), colors.Dark, Step(0.25f, -0.8f, way.Y + 0.25f * (Any() - 0.5f))) * (0.93f + 0.14f * Any());
            var (sin, cos) = MathF.SinCos(Any() * MathF.Tau);
            float reach = size * (0.7f + 0.6f * Any());
            var normal = Vector3.Normalize(way + V(0, 0.25f, -0.1f) + 0.25f * V(Any() - 0.5f, Any() - 0.5f, Any() - 0.5f));
            s.Leaf(center + way * radius * (0.82f + 0.22f * Any()), V(cos, sin * 0.6f, sin * 0.6f) * reach, V(-sin, cos * 0.6f, cos * 0.6f) * reach * 0.62f, normal, color);
        }
    }

    static (Vector3, Vector3, Vector3) LeafColors(FigureLine a, string light, string lit, string dark) => (a.Color("color", light), a.Color("lit", lit), a.Color("low", dark));

    static void Tree(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 1));
        float Any() => (float)random.NextDouble();
        var colors = LeafColors(a, "5fa052", "93c860", "35704c");
        var bark = a.Color("bark", "6b4a44");
        float bend = (Any() - 0.5f) * 1.2f;
        On(s, Stuff.Cloth);
        s.Tube([V(0, -0.1f, 0), V(bend * 0.2f, 0.7f, 0), V(bend * 0.6f, 1.5f, 0), V(bend, 2.3f, 0)], t => 0.24f * (1 - 0.6f * t) + (t < 0.12f ? 0.1f : 0), t => bark * Mix(0.75f, 1, t * 2), 8, 8);
        var balls = new List<(Vector3 Center, float Size)>();
        for (int i = 0; i < 7; i++)
        {
            float away = i == 0 ? 0 : 0.55f + 0.5f * Any();
            var center = V(bend + MathF.Cos(i * 2.4f) * away * 1.15f, 2.35f + 0.55f * Any() - 0.25f * away, MathF.Sin(i * 2.4f) * away * 0.7f);
            balls.Add((center, 0.62f + 0.25f * Any()));
            s.Tube([V(bend * 0.5f, 1.3f, 0), Vector3.Lerp(V(bend * 0.5f, 1.4f, 0), center, 0.6f), center], t => 0.08f * (1 - 0.6f * t), _ => bark, 5, 4);
        }
        foreach (var (center, size) in balls) Leaves(s, center, V(size, size * 0.8f, size), (int)(820 * size), colors, 0.1f, random);
    }

    static void Bush(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 5));
        var colors = LeafColors(a, "5a9a50", "8cc060", "35704c");
        var flower = a.Has("flower") ? a.Color("flower", "ffb0cc") : (Vector3?)null;
        for (int i = 0; i < 3; i++)
        {
            float size = i == 1 ? 0.5f : 0.38f;
            var center = V((i - 1) * 0.42f, i == 1 ? 0.4f : 0.28f, i == 1 ? 0.1f : 0);
            Leaves(s, center, V(size, size * 0.85f, size), 190, colors, 0.085f, random);
            if (flower is { } color) Leaves(s, center, V(size, size * 0.85f, size) * 1.06f, 40, (color, Vector3.One, color), 0.07f, random);
        }
    }

    /// <summary>Bent by the wind, with flat clouds of needles.</summary>
    static void Pine(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 2));
        var colors = LeafColors(a, "3f7a5a", "6fa86a", "24483f");
        var bark = a.Color("bark", "7a5040");
        Vector3[] trunk = [V(0, -0.1f, 0), V(0.25f, 0.8f, 0), V(-0.1f, 1.7f, 0), V(0.5f, 2.7f, 0)];
        On(s, Stuff.Cloth);
        s.Tube(trunk, t => 0.2f * (1 - 0.65f * t), t => bark * Mix(0.75f, 1.05f, t), 8, 10);
        foreach (var (at, x, wide) in ((float, float, float)[])[(0.45f, -0.85f, 0.62f), (0.62f, 0.95f, 0.7f), (0.82f, -0.5f, 0.6f), (1, 0.35f, 0.72f)])
        {
            var from = At(trunk, at);
            var to = from + V(x * 0.8f, 0.16f, 0);
            On(s, Stuff.Cloth);
            s.Tube([from, to], t => 0.06f * (1 - 0.4f * t), _ => bark, 5, 3);
            Leaves(s, to + V(x * 0.15f, 0.1f, 0), V(wide, wide * 0.34f, wide * 0.7f), 420, colors, 0.075f, random);
        }
    }

    /// <summary>A burnt trunk; embers still glow in its cracks.</summary>
    static void Snag(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("color", "43323c"), ember = a.Color("ember", "ff8a3a");
        Vector3[][] branches =
        [
            [V(0, -0.1f, 0), V(0.1f, 0.8f, 0), V(-0.08f, 1.5f, 0), V(0.15f, 2.6f, 0)], [V(0, 1.1f, 0), V(-0.5f, 1.6f, 0), V(-0.75f, 2.3f, 0)],
            [V(0, 1.4f, 0), V(0.55f, 1.75f, 0), V(0.95f, 2.35f, 0)], [V(-0.5f, 1.6f, 0), V(-0.95f, 1.75f, 0), V(-1.2f, 2.05f, 0)], [V(0.6f, 1.8f, 0), V(0.7f, 2.2f, 0), V(0.6f, 2.6f, 0)],
        ];
        On(s, Stuff.Cloth);
        for (int i = 0; i < branches.Length; i++)
        {
            float thick = i == 0 ? 0.22f : i < 3 ? 0.1f : 0.06f;
            s.Tube(branches[i], t => thick * (1 - 0.75f * t) + 0.012f, t => wood * Mix(0.8f, 1.15f, t), 7, 8);
        }
        On(s, Stuff.Glow, 0);
        s.Tube([V(0.02f, 0.3f, -0.19f), V(0.12f, 0.7f, -0.17f), V(0.03f, 1.05f, -0.15f), V(0.06f, 1.35f, -0.13f)], t => 0.035f * Swell(t), _ => ember, 5, 8);
    }

    static void Reeds(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 4));
        float Any() => (float)random.NextDouble();
        Vector3 leaf = a.Color("color", "6fa05a"), dark = a.Color("low", "2f5a44"), head = a.Color("head", "8a5a34");
        for (int i = 0; i < 22; i++)
        {
            float x = (Any() - 0.5f) * 1.1f, z = (Any() - 0.5f) * 0.5f, high = 0.9f + 1.1f * Any(), lean = (Any() - 0.5f) * 0.8f + x * 0.5f;
            Vector3[] blade = [V(x, 0, z), V(x + lean * 0.25f, high * 0.5f, z), V(x + lean, high, z)];
            On(s, Stuff.Cloth, 0.8f);
            s.Tube(blade, t => 0.045f * Taper(t, 0.6f), t => Vector3.Lerp(dark, leaf, t * (0.7f + 0.5f * Any())), 4, 5, 0.4f);
            if (i % 4 == 0) s.Limb(blade[2] - V(lean * 0.1f, 0.05f, 0), blade[2] + V(lean * 0.06f, 0.2f, 0), 0.05f, 0.05f, head, null, 6);
        }
    }

    /// <summary>Closes the gate: a lattice with a seal.</summary>
    static void Barrier(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("wood", "7c3426"), seal = a.Color("seal", "ffd24a");
        On(s, Stuff.Cloth);
        for (int i = -4; i <= 4; i++) s.Tube([V(i * 0.31f, 0, 0), V(i * 0.31f, 1.5f, 0)], _ => 0.055f, t => wood * Mix(0.75f, 1.1f, t), 6, 4);
        foreach (float y in (float[])[0.25f, 0.85f, 1.4f]) s.Block(V(0, y, -0.04f), V(1.4f, 0.055f, 0.05f), wood * 1.1f);
        On(s, Stuff.Metal);
        s.Ball(V(0, 0.9f, -0.12f), V(0.26f, 0.26f, 0.05f), seal, 14, 8);
        On(s, Stuff.Cloth, 0);
        s.Ball(V(0, 0.9f, -0.18f), V(0.16f, 0.16f, 0.02f), s_red, 12, 6);
    }
}
