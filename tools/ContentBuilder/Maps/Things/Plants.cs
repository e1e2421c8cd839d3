using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

static class Plants
{
    /// <summary>A cloud of small leaves that all take the light of the ball they sit on.</summary>
    public static void Leaves(
        Sculptor s,
        Vector3 center,
        Vector3 radius,
        int count,
        (Vector3 Light, Vector3 Lit, Vector3 Dark) colors,
        float size,
        Random random
    )
    {
        float Any() => (float)random.NextDouble();
        On(s, Stuff.Cloth, 0);
        s.Ball(center, radius * 0.86f, colors.Dark, 9, 6);
        for (int i = 0; i < count; i++)
        {
            float y = Any() * 2 - 1,
                angle = Any() * MathF.Tau,
                flat = MathF.Sqrt(1 - y * y);
            var way = V(flat * MathF.Cos(angle), y, flat * MathF.Sin(angle));
            if (way.Z > 0.45f)
                continue;
            var color =
                Vector3.Lerp(Vector3.Lerp(colors.Light, colors.Lit, Any()), colors.Dark, Step(0.25f, -0.8f, way.Y + 0.25f * (Any() - 0.5f)))
                * (0.93f + 0.14f * Any());
            var (sin, cos) = MathF.SinCos(Any() * MathF.Tau);
            float reach = size * (0.7f + 0.6f * Any());
            var normal = Vector3.Normalize(way + V(0, 0.25f, -0.1f) + 0.25f * V(Any() - 0.5f, Any() - 0.5f, Any() - 0.5f));
            s.Leaf(
                center + way * radius * (0.82f + 0.22f * Any()),
                V(cos, sin * 0.6f, sin * 0.6f) * reach,
                V(-sin, cos * 0.6f, cos * 0.6f) * reach * 0.62f,
                normal,
                color
            );
        }
    }

    public static (Vector3, Vector3, Vector3) LeafColors(FigureLine a, string light, string lit, string dark) =>
        (a.Color("color", light), a.Color("lit", lit), a.Color("low", dark));

    [Prop("tree", Leafy = true)]
    public static void Tree(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 1));
        float Any() => (float)random.NextDouble();
        var colors = LeafColors(a, "5fa052", "93c860", "35704c");
        var bark = a.Color("bark", "6b4a44");
        float bend = (Any() - 0.5f) * 1.2f;
        On(s, Stuff.Cloth);
        s.Tube(
            [V(0, -0.1f, 0), V(bend * 0.2f, 0.7f, 0), V(bend * 0.6f, 1.5f, 0), V(bend, 2.3f, 0)],
            t => 0.24f * (1 - 0.6f * t) + (t < 0.12f ? 0.1f : 0),
            t => bark * Mix(0.75f, 1, t * 2),
            8,
            8
        );
        var balls = new List<(Vector3 Center, float Size)>();
        for (int i = 0; i < 7; i++)
        {
            float away = i == 0 ? 0 : 0.55f + 0.5f * Any();
            var center = V(
                bend + MathF.Cos(i * 2.4f) * away * 1.15f,
                2.35f + 0.55f * Any() - 0.25f * away,
                MathF.Sin(i * 2.4f) * away * 0.7f
            );
            balls.Add((center, 0.62f + 0.25f * Any()));
            s.Tube(
                [V(bend * 0.5f, 1.3f, 0), Vector3.Lerp(V(bend * 0.5f, 1.4f, 0), center, 0.6f), center],
                t => 0.08f * (1 - 0.6f * t),
                _ => bark,
                5,
                4
            );
        }
        foreach (var (center, size) in balls)
            Leaves(s, center, V(size, size * 0.8f, size), (int)(820 * size), colors, 0.1f, random);
        if (!a.Has("fruit"))
            return;
        var fruit = a.Color("fruit", "ff9a6a");
        On(s, Stuff.Glow, 0.8f);
        foreach (var (center, size) in balls)
            for (int i = 0; i < 4; i++)
            {
                var way = Vector3.Normalize(V(Any() * 1.8f - 0.9f, Any() * 1.3f - 0.35f, -0.75f));
                s.Ball(
                    center + way * V(size, size * 0.8f, size) * 1.02f,
                    V(0.1f, 0.1f, 0.08f),
                    Vector3.Lerp(fruit, Vector3.One, 0.4f),
                    10,
                    8,
                    fruit
                );
            }
    }

    [Prop("bush", Leafy = true)]
    public static void Bush(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 5));
        var colors = LeafColors(a, "5a9a50", "8cc060", "35704c");
        var flower = a.Has("flower") ? a.Color("flower", "ffb0cc") : (Vector3?)null;
        for (int i = 0; i < 3; i++)
        {
            float size = i == 1 ? 0.5f : 0.38f;
            var center = V((i - 1) * 0.42f, i == 1 ? 0.4f : 0.28f, i == 1 ? 0.1f : 0);
            Leaves(s, center, V(size, size * 0.85f, size), 190, colors, 0.085f, random);
            if (flower is { } color)
                Leaves(s, center, V(size, size * 0.85f, size) * 1.06f, 40, (color, Vector3.One, color), 0.07f, random);
        }
    }

    /// <summary>Bent by the wind, with flat clouds of needles.</summary>
    [Prop("pine", Leafy = true)]
    public static void Pine(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 2));
        var colors = LeafColors(a, "3f7a5a", "6fa86a", "24483f");
        var bark = a.Color("bark", "7a5040");
        Vector3[] trunk = [V(0, -0.1f, 0), V(0.25f, 0.8f, 0), V(-0.1f, 1.7f, 0), V(0.5f, 2.7f, 0)];
        On(s, Stuff.Cloth);
        s.Tube(trunk, t => 0.2f * (1 - 0.65f * t), t => bark * Mix(0.75f, 1.05f, t), 8, 10);
        foreach (
            var (at, x, wide) in ((float, float, float)[])
                [(0.45f, -0.85f, 0.62f), (0.62f, 0.95f, 0.7f), (0.82f, -0.5f, 0.6f), (1, 0.35f, 0.72f)]
        )
        {
            var from = At(trunk, at);
            var to = from + V(x * 0.8f, 0.16f, 0);
            On(s, Stuff.Cloth);
            s.Tube([from, to], t => 0.06f * (1 - 0.4f * t), _ => bark, 5, 3);
            Leaves(s, to + V(x * 0.15f, 0.1f, 0), V(wide, wide * 0.34f, wide * 0.7f), 420, colors, 0.075f, random);
        }
    }

    /// <summary>A burnt trunk; embers still glow in its cracks.</summary>
    [Prop("snag")]
    public static void Snag(Sculptor s, FigureLine a)
    {
        Vector3 wood = a.Color("color", "43323c"),
            ember = a.Color("ember", "ff8a3a");
        Vector3[][] branches =
        [
            [V(0, -0.1f, 0), V(0.1f, 0.8f, 0), V(-0.08f, 1.5f, 0), V(0.15f, 2.6f, 0)],
            [V(0, 1.1f, 0), V(-0.5f, 1.6f, 0), V(-0.75f, 2.3f, 0)],
            [V(0, 1.4f, 0), V(0.55f, 1.75f, 0), V(0.95f, 2.35f, 0)],
            [V(-0.5f, 1.6f, 0), V(-0.95f, 1.75f, 0), V(-1.2f, 2.05f, 0)],
            [V(0.6f, 1.8f, 0), V(0.7f, 2.2f, 0), V(0.6f, 2.6f, 0)],
        ];
        On(s, Stuff.Cloth);
        for (int i = 0; i < branches.Length; i++)
        {
            float thick = i switch
            {
                0 => 0.22f,
                < 3 => 0.1f,
                _ => 0.06f,
            };
            s.Tube(branches[i], t => thick * (1 - 0.75f * t) + 0.012f, t => wood * Mix(0.8f, 1.15f, t), 7, 8);
        }
        On(s, Stuff.Glow, 0);
        s.Tube(
            [V(0.02f, 0.3f, -0.19f), V(0.12f, 0.7f, -0.17f), V(0.03f, 1.05f, -0.15f), V(0.06f, 1.35f, -0.13f)],
            t => 0.035f * Swell(t),
            _ => ember,
            5,
            8
        );
    }

    [Prop("reeds")]
    public static void Reeds(Sculptor s, FigureLine a)
    {
        var random = new Random(a.Count("seed", 4));
        float Any() => (float)random.NextDouble();
        Vector3 leaf = a.Color("color", "6fa05a"),
            dark = a.Color("low", "2f5a44"),
            head = a.Color("head", "8a5a34");
        for (int i = 0; i < 22; i++)
        {
            float x = (Any() - 0.5f) * 1.1f,
                z = (Any() - 0.5f) * 0.5f,
                high = 0.9f + 1.1f * Any(),
                lean = (Any() - 0.5f) * 0.8f + x * 0.5f;
            Vector3[] blade = [V(x, 0, z), V(x + lean * 0.25f, high * 0.5f, z), V(x + lean, high, z)];
            On(s, Stuff.Cloth, 0.8f);
            s.Tube(blade, t => 0.045f * Taper(t, 0.6f), t => Vector3.Lerp(dark, leaf, t * (0.7f + 0.5f * Any())), 4, 5, 0.4f);
            if (i % 4 == 0)
                s.Limb(blade[2] - V(lean * 0.1f, 0.05f, 0), blade[2] + V(lean * 0.06f, 0.2f, 0), 0.05f, 0.05f, head, null, 6);
        }
    }
}
