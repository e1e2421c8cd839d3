using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Faces of soft bodies: eyes that can blink, noses, mouths, ears.</summary>
static class Faces
{
    static string NodeOf(Figure f) => f.Skins.ContainsKey("head") ? "head" : "hip";

    static Vector3 Front(Figure f, float x, float y) => f.Skins[NodeOf(f)].Hit(f.HeadCenter + f.HeadRadius * V(x, y, 4), -Vector3.UnitZ);

    /// <summary>Glossy eyes on a node of their own. "at" and "up": degrees from the front; "lid": how far it has fallen.</summary>
    [Keyword("glance")]
    public static void Gaze(Figure f, FigureLine a)
    {
        string node = NodeOf(f);
        var clay = f.Skins[node];
        float r = f.HeadRadius,
            size = a.Number("size", 0.24f) * r,
            tall = a.Number("tall", 1.2f) * size,
            lid = a.Number("lid", 0),
            lean = a.Number("lean", lid > 0 ? 24 : 0) * MathF.PI / 180;
        var (sinA, cosA) = MathF.SinCos(a.Number("at", 32) * MathF.PI / 180);
        var (sinB, cosB) = MathF.SinCos(a.Number("up", 2) * MathF.PI / 180);
        Vector3 iris = a.Color("color", "6a3a1a"),
            glow = a.Color("glow", "f0a850"),
            ink = a.Color("ink", "241a2e"),
            white = a.Color("white", "ffffff"),
            skin = a.Color("skin", "ffffff"),
            brow = a.Color("brow", "ink");
        float ring = a.Number("ring", 0),
            pupil = a.Number("pupil", 0.5f),
            slit = a.Has("slit") ? 0.3f : 1;
        if (!a.Has("skin"))
            skin = f.Skin;
        float level = f.HeadCenter.Y + sinB * r;
        f.AddNode("eyes", node, 0, level, 0);
        f.On("eyes", Stuff.Cloth, 0).Place = Matrix4x4.CreateTranslation(0, -level, 0);
        foreach (var (_, x) in Sides)
        {
            var way = V(x * sinA * cosB, sinB, cosA * cosB);
            var at = clay.Hit(f.HeadCenter + way * r * 4, -way);
            var face = Vector3.Normalize(clay.Normal(at) * 0.3f + V(0, 0.45f, 0.8f));
            void Spot(
                float wide,
                float high,
                float dx,
                float dy,
                Func<float, float, Vector3> color,
                float lift,
                int count = 22,
                float cut = -9,
                Stuff stuff = Stuff.Cloth
            )
            {
                f.On("eyes", stuff, 0);
                f.Shape.Patch(
                    clay,
                    at,
                    t =>
                    {
                        var (sin, cos) = MathF.SinCos(t * MathF.Tau + x * lean);
                        var (s, c) = MathF.SinCos(-x * lean);
                        float px = cos * size * wide,
                            py = MathF.Max(sin * tall * high, cut * tall);
                        return new(px * c - py * s + dx * size, px * s + py * c + dy * tall);
                    },
                    color,
                    lift * r,
                    face,
                    count
                );
            }
            if (a.Has("closed"))
            {
                Vector3 At(float dx, float dy) => at + V(dx * size, dy * size, 0);
                float bow = a.Number("closed", 1) * 0.55f;
                f.Shape.Stroke(
                    clay,
                    [At(-1, -bow * 0.4f), At(-0.5f, bow * 0.5f), At(0, bow * 0.75f), At(0.5f, bow * 0.5f), At(1, -bow * 0.4f)],
                    t => size * 0.17f * Swell(t * 0.8f + 0.1f, 0.5f),
                    _ => ink
                );
                continue;
            }
            if (ring > 0)
                Spot(1 + ring, 1 + ring, 0, 0, (_, _) => a.Color("rim", "f2b63c"), 0.006f);
            Spot(1, 1, 0, 0, (_, _) => ink, 0.012f);
            if (a.Has("white"))
                Spot(0.86f, 0.88f, 0, -0.03f, (_, _) => white, 0.018f);
            float k = a.Has("white") ? 0.7f : 0.86f;
            Spot(
                k,
                k * 1.02f,
                0,
                -0.04f,
                (_, y) =>
                    y > 0 ? Vector3.Lerp(iris, iris * 0.45f, Step(0, tall * 0.7f, y)) : Vector3.Lerp(iris, glow, Step(0, -tall * 0.62f, y)),
                0.024f,
                22
            );
            Spot(k * pupil * slit * 1.1f, k * pupil * 1.25f, 0, 0.02f, (_, _) => ink, 0.03f, 16);
            Spot(0.3f, 0.27f, 0.3f, 0.36f, (_, _) => Vector3.One, 0.037f, 12, -9, Stuff.Glow);
            Spot(0.15f, 0.13f, -0.32f, -0.42f, (_, _) => Vector3.One, 0.037f, 8, -9, Stuff.Glow);
            if (lid > 0)
            {
                f.On("eyes", Stuff.Skin, 0);
                Spot(1.12f, 1.14f, 0, 0, (_, _) => skin, 0.045f, 26, 1 - lid * 2, Stuff.Skin);
                Vector3 Edge(float dx) => at + V(dx * size, (1 - lid * 2) * tall - x * dx * MathF.Tan(lean) * size, 0);
                f.On("eyes", Stuff.Cloth, 0)
                    .Stroke(clay, [Edge(-1.06f), Edge(0), Edge(1.06f)], t => size * 0.12f, _ => ink, 8, 0.5f, 0.045f * r);
            }
            if (a.Has("lash"))
                for (int i = 0; i < 2; i++)
                    f.On("eyes", Stuff.Cloth, 0)
                        .Stroke(
                            clay,
                            [
                                at + V(x * size * 0.85f, tall * (0.45f - i * 0.4f), 0),
                                at + V(x * size * 1.35f, tall * (0.75f - i * 0.5f), 0),
                            ],
                            t => size * 0.11f * Taper(t, 0.5f),
                            _ => ink,
                            4,
                            0.5f,
                            0.01f * r
                        );
            if (a.Has("brow"))
            {
                float steep = a.Number("steep", 0) * size;
                Vector3 Arch(float dx, float dy) => at + V(dx * x * size, tall * 1.25f + dy * size + dx * steep, 0);
                f.On("eyes", Stuff.Hair, 0.6f)
                    .Stroke(
                        clay,
                        [Arch(-0.8f, 0), Arch(0, 0.3f), Arch(0.9f, 0)],
                        t => size * a.Number("browk", 0.2f) * Swell(t * 0.8f + 0.12f, 0.6f),
                        _ => brow,
                        7,
                        0.6f,
                        0.01f * r
                    );
            }
        }
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>Nose, mouth and blush, seen from the front. Styles: cat, line, smile, open.</summary>
    [Keyword("snoot")]
    public static void Snoot(Figure f, FigureLine a)
    {
        string node = NodeOf(f);
        var clay = f.Skins[node];
        float r = f.HeadRadius,
            y = a.Number("y", -0.2f),
            size = a.Number("size", 0.13f),
            low = a.Number("low", -0.42f),
            wide = a.Number("wide", 0.2f);
        Vector3 nose = a.Color("nose", "3a2436"),
            lip = a.Color("lip", "5a2a3a"),
            blush = a.Color("blush", "ff8a8a");
        if (a.Has("nostrils"))
            foreach (var (_, x) in Sides)
                f.On(node, Stuff.Cloth, 0)
                    .Patch(
                        clay,
                        Front(f, x * a.Number("nostrils", 0.2f), y),
                        t => new Vector2(MathF.Cos(t * MathF.Tau) * 0.8f, MathF.Sin(t * MathF.Tau) * 1.1f) * size * r * 0.6f,
                        (_, _) => nose,
                        0.01f * r,
                        null,
                        12,
                        1
                    );
        else if (size > 0)
        {
            var at = Front(f, 0, y);
            f.On(node, Stuff.Cloth, 0.5f).Ball(at - V(0, 0, r * size * 0.15f), r * size * V(1.2f, 0.85f, 0.75f), nose, 12, 8);
            f.On(node, Stuff.Glow, 0).Ball(at + r * size * V(0.4f, 0.42f, 0.42f), r * size * V(0.28f, 0.18f, 0.12f), Vector3.One, 7, 5);
        }
        f.On(node, Stuff.Cloth, 0);
        float thick = r * a.Number("thick", 0.026f);
        void Lip(params (float X, float Y)[] way) =>
            f.Shape.Stroke(
                clay,
                [.. way.Select(p => Front(f, p.X * wide, low + p.Y * wide))],
                t => thick * Swell(t * 0.8f + 0.1f, 0.3f),
                _ => lip,
                9,
                0.7f
            );
        switch (a.Word("mouth", "cat"))
        {
            case "cat":
                Lip((-1, 0.35f), (-0.75f, -0.15f), (-0.35f, -0.2f), (0, 0.25f));
                Lip((1, 0.35f), (0.75f, -0.15f), (0.35f, -0.2f), (0, 0.25f));
                if (size > 0 && !a.Has("nostrils"))
                    f.Shape.Stroke(
                        clay,
                        [Front(f, 0, y - size * 0.6f), Front(f, 0, low + 0.25f * wide)],
                        _ => thick * 0.8f,
                        _ => lip,
                        4,
                        0.7f
                    );
                break;
            case "smile":
                Lip((-1, 0.3f), (-0.5f, -0.1f), (0, -0.22f), (0.5f, -0.1f), (1, 0.3f));
                break;
            case "line":
                Lip((-1, -0.1f), (0, 0.05f), (1, -0.1f));
                break;
            case "open":
                f.Shape.Patch(
                    clay,
                    Front(f, 0, low),
                    t => new Vector2(MathF.Cos(t * MathF.Tau), MathF.Min(0.25f, MathF.Sin(t * MathF.Tau) * 1.1f)) * r * wide,
                    (_, v) => v < -r * wide * 0.5f ? Rgb(0xff8a96) : Rgb(0x6a1a2e),
                    0.008f * r,
                    Vector3.Normalize(V(0, 0.4f, 0.9f)),
                    18,
                    3
                );
                break;
            case "none":
                break;
            default:
                throw a.Fault($"no mouth is called '{a.Word("mouth")}'");
        }
        if (!a.Has("blush"))
            return;
        float bx = a.Number("blushx", 0.62f),
            by = a.Number("blushy", -0.28f);
        foreach (var (_, x) in Sides)
        {
            var at = Front(f, x * bx, by);
            var skin = Beasts.Tone(f, node, at);
            f.On(node, Stuff.Skin, 0)
                .Patch(
                    clay,
                    at,
                    t => new Vector2(MathF.Cos(t * MathF.Tau) * 1.25f, MathF.Sin(t * MathF.Tau) * 0.8f) * r * 0.17f,
                    (k, _) => Vector3.Lerp(blush, skin, k),
                    0.006f * r,
                    null,
                    16,
                    3
                );
        }
    }

    /// <summary>Two ears on nodes of their own. Styles: round, pointed, leaf (hanging aside).</summary>
    [Keyword("lugs")]
    public static void Lugs(Figure f, FigureLine a)
    {
        string node = NodeOf(f);
        float r = f.HeadRadius,
            size = a.Number("size", 1),
            apart = a.Number("apart", 0.62f),
            tall = a.Number("tall", 1),
            up = a.Number("up", 0.66f);
        Vector3 color = a.Color("color", "ffffff"),
            inner = a.Color("inner", "f0a0a0"),
            tip = a.Color("tip", "color");
        if (!a.Has("color"))
            color = f.Skin;
        if (!a.Has("tip"))
            tip = color;
        string style = a.Word("style", "round");
        foreach (var (side, x) in Sides)
        {
            var at = f.HeadCenter + r * V(x * apart, up, a.Number("back", -0.1f));
            f.AddNode("ear" + side, node, at.X, at.Y, at.Z);
            var (way, wide, form) = style switch
            {
                "round" => (
                    (Vector3[])[V(0, -0.12f, 0), V(x * 0.1f, 0.16f, 0), V(x * 0.18f, 0.4f * tall, 0)],
                    0.34f,
                    (Func<float, float>)(t => Swell(t * 0.62f + 0.3f, 0.5f))
                ),
                "pointed" => ([V(-x * 0.04f, -0.2f, 0), V(x * 0.12f, 0.3f * tall, 0.02f), V(x * 0.2f, 0.9f * tall, -0.02f)], 0.4f, t =>
                    Taper(t, 0.72f)
                ),
                "leaf" => ([V(-x * 0.1f, 0, 0), V(x * 0.36f, 0.12f, -0.02f), V(x * 0.85f * tall, -0.02f, -0.02f)], 0.24f, t =>
                    Swell(t * 0.84f + 0.14f, 0.65f)
                ),
                _ => throw a.Fault($"no ears are called '{style}'"),
            };
            Vector3[] points = [.. way.Select(p => p * r * size)];
            float Radius(float t) => r * size * wide * form(t);
            f.On("ear" + side, Stuff.Skin)
                .Tube(
                    points,
                    Radius,
                    t => Vector3.Lerp(color, tip, Step(0.55f, 0.75f, t)),
                    10,
                    9,
                    0.42f,
                    style == "leaf" ? Vector3.UnitY : null
                );
            f.On("ear" + side, Stuff.Skin, 0)
                .Tube(
                    [.. points.Select(p => p * 0.93f + V(0, style == "leaf" ? -0.004f : 0, r * size * wide * 0.2f))],
                    t => Radius(MathF.Min(1, t * 1.06f)) * 0.64f,
                    _ => inner,
                    8,
                    8,
                    0.42f,
                    style == "leaf" ? Vector3.UnitY : null
                );
        }
    }

    /// <summary>An open mouth with tongue and teeth on a node "mouth". Clips keep it shut by its height.</summary>
    [Keyword("maw")]
    public static void Maw(Figure f, FigureLine a)
    {
        string node = NodeOf(f);
        var clay = f.Skins[node];
        float r = f.HeadRadius,
            y = a.Number("y", -0.44f),
            wide = a.Number("wide", 0.26f) * r,
            high = a.Number("high", 0.3f) * r;
        Vector3 dark = a.Color("color", "6a1a2e"),
            tongue = a.Color("tongue", "ff8a96"),
            tooth = a.Color("tooth", "ffffff");
        var at = Front(f, 0, y);
        f.AddNode("mouth", node, 0, at.Y, 0);
        f.On("mouth", Stuff.Cloth, 0).Place = Matrix4x4.CreateTranslation(0, -at.Y, 0);
        var facing = Vector3.Normalize(V(0, 0.45f, 0.85f));
        void Oval(float x, float dy, float w, float h, Vector3 color, float lift, float top = 9) =>
            f.Shape.Patch(
                clay,
                at,
                t => new(x * wide + MathF.Sin(t * MathF.Tau) * wide * w, dy * high + MathF.Min(top, MathF.Cos(t * MathF.Tau)) * high * h),
                (_, _) => color,
                lift * r,
                facing,
                20,
                3
            );
        Oval(0, -0.5f, 1.1f, 1.08f, Dark, 0.02f, 0.62f);
        Oval(0, -0.5f, 1, 0.98f, dark, 0.03f, 0.62f);
        Oval(0, -1, 0.62f, 0.44f, tongue, 0.04f);
        foreach (var (_, x) in Sides)
            if (a.Has("fangs"))
                Oval(x * 0.55f, 0, 0.14f, 0.32f, tooth, 0.045f, 0.2f);
        if (!a.Has("fangs"))
            Oval(0, -0.02f, 0.5f, 0.2f, tooth, 0.045f, 0.3f);
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>Fangs that show though the mouth is shut.</summary>
    [Keyword("fangs")]
    public static void Fangs(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 0.12f) * r,
            y = a.Number("y", -0.44f),
            apart = a.Number("apart", 0.24f);
        bool up = a.Has("up");
        Vector3 color = a.Color("color", "fffaf0");
        foreach (var (_, x) in Sides)
        {
            var at = Front(f, x * apart, y) - V(0, 0, size * 0.2f);
            var way = V(0, up ? 1 : -1, 0) * size;
            f.On(NodeOf(f), Stuff.Metal, 0.6f)
                .Tube(
                    [at - way * 0.2f, at + way * 0.6f + V(0, 0, size * 0.2f), at + way * 1.5f + V(-x * size * 0.1f, 0, size * 0.1f)],
                    t => size * 0.42f * Taper(t, 0.6f),
                    _ => color,
                    8,
                    6
                );
        }
    }

    /// <summary>A painted flame on the brow.</summary>
    [Keyword("sign")]
    public static void Sign(Figure f, FigureLine a)
    {
        string node = NodeOf(f);
        float r = f.HeadRadius,
            size = a.Number("size", 0.2f) * r;
        Vector3 color = a.Color("color", "e8402f"),
            heart = a.Color("heart", "color");
        var at = Front(f, 0, a.Number("y", 0.5f));
        f.On(node, Stuff.Glow, 0)
            .Patch(
                f.Skins[node],
                at,
                t =>
                {
                    var (sin, cos) = MathF.SinCos(t * MathF.Tau);
                    return new Vector2(sin * (0.55f - 0.3f * cos), cos + 0.25f * MathF.Pow(MathF.Max(0, cos), 3)) * size;
                },
                (k, _) => Vector3.Lerp(heart, color, Step(0.3f, 0.8f, k)),
                0.01f * r,
                null,
                20,
                3
            );
    }

    /// <summary>A gleam on wet fur or a smooth root: a long spot and a round one, upper left.</summary>
    [Keyword("gleam")]
    public static void Gleam(Figure f, FigureLine a)
    {
        string node = NodeOf(f);
        float r = f.HeadRadius,
            size = a.Number("size", 0.17f) * r,
            x = a.Number("x", 0.46f),
            y = a.Number("y", 0.62f);
        var clay = f.Skins[node];
        foreach (var (dx, dy, k) in ((float, float, float)[])[(0, 0, 1), (-0.32f, 0.14f, 0.42f)])
        {
            var way = V(x + dx, y + dy, 0.62f);
            var at = clay.Hit(f.HeadCenter + way * r * 4, -way);
            var skin = Beasts.Tone(f, node, at);
            f.On(node, Stuff.Skin, 0)
                .Patch(
                    clay,
                    at,
                    t =>
                        new Vector2(MathF.Cos(t * MathF.Tau) * 1.35f, MathF.Sin(t * MathF.Tau) * 0.75f - 0.35f * MathF.Cos(t * MathF.Tau))
                        * size
                        * k,
                    (_, _) => Vector3.Lerp(skin, Vector3.One, a.Number("light", 0.5f)),
                    0.006f * r,
                    null,
                    16,
                    2
                );
        }
    }

    /// <summary>Fine whiskers beside the nose.</summary>
    [Keyword("whisks")]
    public static void Whisks(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            length = a.Number("long", 1) * r,
            y = a.Number("y", -0.3f);
        Vector3 color = a.Color("color", "ffffff");
        foreach (var (_, x) in Sides)
            for (int i = 0; i < 3; i++)
            {
                var at = Front(f, x * (0.24f + 0.03f * i), y - 0.05f * i);
                f.On(NodeOf(f), Stuff.Cloth, 0.35f, p => MathF.Abs(p.X) * 0.12f)
                    .Tube(
                        [
                            at - V(0, 0, 0.01f),
                            at + length * V(x * 0.42f, 0.08f - 0.11f * i, 0.1f),
                            at + length * V(x * 0.82f, 0.04f - 0.2f * i, -0.12f),
                        ],
                        t => r * 0.015f * (1 - 0.7f * t),
                        _ => color,
                        4,
                        7
                    );
            }
    }
}
