using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Tails, and what is painted along a back.</summary>
static class Tails
{
    /// <summary>A soft tail on "tail", with its end on a node "tip". Styles: fluffy, thin, rush, lion, otter, curl.</summary>
    [Keyword("trail")]
    public static void Trail(Figure f, FigureLine a)
    {
        float w = a.Number("size", 1) * f.Wide,
            length = a.Number("long", 1),
            thick = a.Number("thick", 1),
            rise = a.Number("rise", 1),
            aside = a.Number("aside", 0);
        Vector3 color = a.Color("color", "ffffff"),
            tip = a.Color("tip", "color"),
            band = a.Color("band", "color");
        if (!a.Has("color"))
            color = f.Skin;
        string style = a.Word("style", "fluffy");
        (Vector3[] way, Func<float, float> form) = style switch
        {
            "fluffy" => (
                (Vector3[])
                    [V(0, 0, 0.1f), V(0, 0.1f, -0.7f), V(0, 0.9f * rise, -1.35f), V(0, 1.9f * rise, -1.2f), V(0, 2.5f * rise, -0.8f)],
                (Func<float, float>)(t => 0.46f * Swell(MathF.Pow(t, 1.2f) * 0.84f + 0.1f, 0.7f))
            ),
            "thin" => ([V(0, 0, 0.1f), V(0, 0.1f, -0.6f), V(0, 0.8f * rise, -1.1f), V(0, 1.7f * rise, -1), V(0, 2.3f * rise, -1.35f)], t =>
                0.16f
            ),
            "rush" => (
                [V(0, 0, 0.1f), V(0, 0.1f, -0.6f), V(0, 0.9f * rise, -1.2f), V(0, 2.1f * rise, -1.3f), V(0, 3.4f * rise, -0.9f)],
                t => t is > 0.6f and < 0.96f ? 0.33f : 0.11f
            ),
            "lion" => ([V(0, 0, 0.1f), V(0, 0.3f, -0.6f), V(0, 1.2f * rise, -0.8f), V(0, 1.9f * rise, -0.7f)], t => 0.13f),
            "otter" => (
                [V(0, 0.05f, 0.3f), V(0, -0.1f, -0.5f), V(0, -0.2f, -1.2f), V(0, -0.05f * rise, -1.9f), V(0, 0.25f * rise, -2.4f)],
                t => 0.44f * MathF.Pow(1 - t * 0.85f, 0.7f)
            ),
            "curl" => (
                [
                    V(0, 0, 0.2f),
                    V(0.05f, 0.1f, -0.25f),
                    V(0.25f, 0.35f, -0.3f),
                    V(0.1f, 0.5f, -0.42f),
                    V(-0.12f, 0.3f, -0.5f),
                    V(0.05f, 0.14f, -0.62f),
                ],
                t => 0.1f * (1 - 0.5f * t)
            ),
            _ => throw a.Fault($"no tail is called '{style}'"),
        };
        way = [.. way.Select((p, i) => (p * V(1, 1, length) + V(aside * i * i / 16f, 0, 0)) * w)];
        Vector3 Paint(float t) =>
            a.Has("band") && t > 0.3f && (int)(t * a.Number("bands", 9)) % 2 == 1 ? band : Vector3.Lerp(color, tip, Step(0.55f, 0.72f, t));
        var clay = new Flesh().Way(way, t => w * thick * form(t), Paint, 14, 0.01f);
        var joint = Curve.At(way, 0.5f);
        f.AddNode("tip", "tail", joint.X, joint.Y, joint.Z);
        f.Skins["tail"] = clay;
        int since = f.Shape.Corners.Count;
        float sway = a.Number("sway", 0.3f);
        f.On("tail", Stuff.Skin, 1, p => Step(0, 2.4f, p.Length() / w) * sway).Skin(clay, MathF.Max(0.016f, w * thick * 0.09f));
        Vector3[] steps = [.. Enumerable.Range(0, 21).Select(i => Curve.At(way, i / 20f))];
        f.Shape.Bend(since, p => steps.Select((s, i) => (Far: (s - p).LengthSquared(), i)).Min().i > 10, f.Find("tip"), joint);
    }

    /// <summary>Stripes across a soft back, each a tapering brush stroke.</summary>
    [Keyword("stripes")]
    public static void Stripes(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "8a5a34");
        int count = a.Count("n", 4);
        float w = f.Wide,
            l = f.Tall - w,
            thick = a.Number("thick", 0.1f) * w,
            drop = a.Number("drop", 1.15f);
        var body = f.Skins["hip"];
        var (low, high) = body.Bounds;
        for (int i = 0; i < count; i++)
        {
            float z = Mix(high.Z - w * 0.75f, low.Z + w * 0.4f, i / (count - 1f));
            var core = V(0, body.Hit(V(0, 2, z), -Vector3.UnitY).Y - w, z);
            foreach (var (_, x) in Sides)
            {
                Vector3 At(float angle, float lag) =>
                    body.Hit(
                        core + V(x * MathF.Sin(angle), MathF.Cos(angle), 0) * w * 2.5f + V(0, 0, lag * w),
                        V(-x * MathF.Sin(angle), -MathF.Cos(angle), 0)
                    );
                f.On("hip", Stuff.Skin, 0)
                    .Stroke(
                        body,
                        [At(0.1f, 0), At(drop * 0.35f, 0.05f), At(drop * 0.7f, 0), At(drop, -0.14f)],
                        t => thick * Taper(t, 0.7f),
                        _ => color,
                        9,
                        0.22f
                    );
            }
        }
        if (!f.Skins.TryGetValue("head", out var head) || a.Has("plain"))
            return;
        float r = f.HeadRadius;
        foreach (float x in (float[])[0, 0.26f, -0.26f])
        {
            Vector3 At(float polar) =>
                head.Hit(
                    f.HeadCenter + r * 4 * V(MathF.Sin(x * 1.2f), MathF.Cos(polar), MathF.Sin(polar)),
                    -V(MathF.Sin(x * 1.2f), MathF.Cos(polar), MathF.Sin(polar))
                );
            f.On("head", Stuff.Skin, 0)
                .Stroke(
                    head,
                    [At(-0.5f), At(0), At(x == 0 ? 0.62f : 0.45f)],
                    t => r * 0.075f * Swell(t * 0.8f + 0.16f, 0.6f),
                    _ => color,
                    8,
                    0.25f
                );
        }
        foreach (var (_, x) in Sides)
            for (int i = 0; i < 2; i++)
            {
                Vector3 At(float azimuth)
                {
                    var way = V(x * MathF.Sin(azimuth), -0.12f - 0.24f * i, MathF.Cos(azimuth));
                    return head.Hit(f.HeadCenter + way * r * 4, -way);
                }
                f.On("head", Stuff.Skin, 0)
                    .Stroke(head, [At(1.7f), At(1.4f), At(1.08f)], t => r * 0.07f * Taper(t, 0.6f), _ => color, 6, 0.25f);
            }
    }

    /// <summary>Round or pointed scales, or spots, in rows over a soft body.</summary>
    [Keyword("scales")]
    public static void Scales(Figure f, FigureLine a)
    {
        string node = a.Word("on", "hip");
        var body = f.Skins[node];
        Vector3 color = a.Color("color", "4a5a8a"),
            edge = a.Color("edge", "9ab0e0"),
            other = a.Color("other", "color");
        float size = a.Number("size", 0.07f),
            from = a.Number("from", 0),
            down = a.Number("down", 1.9f);
        var (low, high) = body.Bounds;
        float w = (high.X - low.X) / 2,
            start = high.Z - a.Number("front", 0.1f),
            end = low.Z + a.Number("rear", 0.06f);
        int rows = (int)((start - end) / (size * 1.15f));
        bool spots = a.Has("spots");
        for (int row = 0; row < rows; row++)
        {
            float z = end + (row + 0.5f) * (start - end) / rows;
            var core = V(0, body.Hit(V(0, 2, z), -Vector3.UnitY).Y, z);
            float radius = MathF.Max(size, w * 0.9f);
            core.Y -= radius;
            int around = Math.Max(2, (int)(down * radius / (size * 1.5f)));
            for (int k = -around; k <= around; k++)
            {
                float angle = (k + (row % 2 == 0 ? 0 : 0.5f)) / around * down;
                if (MathF.Abs(angle) > down || MathF.Abs(angle) < from || spots && (row * 7 + k * 3 + 70) % 4 > 1)
                    continue;
                var way = V(MathF.Sin(angle), MathF.Cos(angle), 0);
                var at = body.Hit(core + way * radius * 2.5f, -way);
                float q = size * (spots ? 0.55f + 0.25f * MathF.Sin(row * 2.1f + k * 1.7f) : 1);
                var tone = (row * 5 + k * 3 + 60) % 7 < 2 ? other : color;
                var brim = edge;
                if (a.Has("own"))
                    (tone, brim) = (Beasts.Tone(f, node, at), Vector3.Lerp(Beasts.Tone(f, node, at), edge, 0.5f));
                f.On(node, spots && a.Has("glow") ? Stuff.Glow : Stuff.Skin, 0);
                f.Shape.Patch(
                    body,
                    at,
                    t => new Vector2(MathF.Cos(t * MathF.Tau) * 0.82f, MathF.Sin(t * MathF.Tau)) * q,
                    (v, y) => v > 0.75f ? brim : tone,
                    0.004f + (spots ? 0 : 0.004f * (row % 2)),
                    null,
                    spots ? 10 : 8,
                    2
                );
            }
        }
    }

    /// <summary>Crystals along a soft back, from the nape to the tail.</summary>
    [Keyword("shards")]
    public static void Shards(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "8ac8ff"),
            glint = a.Color("glint", "ffb8e0");
        int count = a.Count("n", 6);
        var body = f.Skins["hip"];
        var (back, front) = body.Bounds;
        float w = f.Wide,
            size = a.Number("size", 1) * w;
        for (int i = 0; i < count; i++)
        for (int side = -1; side < 2; side++)
        {
            float k = i / (count - 1f),
                z = Mix(front.Z - w * 0.7f, back.Z + w * 0.45f, k) + MathF.Abs(side) * 0.4f * w / count;
            var foot = body.Hit(V(side * w * 0.42f, 2, z), -Vector3.UnitY) - V(0, 0.01f, 0);
            float high =
                size
                * (0.55f + 0.5f * MathF.Sin(MathF.PI * (k * 0.8f + 0.15f)))
                * (side == 0 ? 1 : 0.5f)
                * (1 + 0.2f * MathF.Sin(i * 4 + side));
            var way = Vector3.Normalize(V(side * 0.7f + 0.12f * MathF.Sin(i * 2.2f), 1, -0.35f));
            f.On("hip", Stuff.Metal, 0.8f)
                .Tube(
                    [foot, foot + way * high * 0.4f, foot + way * high * 0.78f, foot + way * high],
                    t => size * 0.19f * (side == 0 ? 1 : 0.75f) * (t < 0.7f ? 0.75f + 0.35f * t : MathF.Max(0, 1 - t) * 3.3f),
                    t => Vector3.Lerp(Vector3.Lerp(low, i % 2 == 0 ? glint : low, 0.6f), color, Step(0.1f, 0.7f, t)),
                    6,
                    5,
                    1,
                    null,
                    true
                );
        }
    }

    /// <summary>A cowlick on a crown.</summary>
    [Keyword("tuft")]
    public static void Tuft(Figure f, FigureLine a)
    {
        string node = f.Skins.ContainsKey("head") ? "head" : "hip";
        float r = f.HeadRadius,
            size = a.Number("size", 0.4f) * r;
        Vector3 color = a.Color("color", "8a4a2a");
        var at = f.Skins[node].Hit(f.HeadCenter + V(0, 3, 0), -Vector3.UnitY) - V(0, 0.02f, 0);
        for (int i = -1; i < 2; i++)
            f.On(node, Stuff.Hair, 0.9f, p => Step(at.Y, at.Y + size, p.Y) * 0.5f)
                .Tube(
                    [at, at + size * V(i * 0.22f, 0.55f, -0.05f), at + size * V(i * 0.62f, 0.95f - 0.2f * i * i, -0.35f)],
                    t => size * 0.2f * Swell(t * 0.8f + 0.18f, 0.8f),
                    _ => color,
                    7,
                    7,
                    0.5f
                );
    }

    /// <summary>Small crystals on the crown and down the nape.</summary>
    [Keyword("tiara")]
    public static void Tiara(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "8ac8ff");
        float r = f.HeadRadius,
            size = a.Number("size", 1) * r;
        var head = f.Skins["head"];
        foreach (
            var (turn, polar, high) in ((float, float, float)[])
                [
                    (0, 0.28f, 0.5f),
                    (-0.5f, 0.34f, 0.32f),
                    (0.5f, 0.34f, 0.32f),
                    (0, -0.25f, 0.62f),
                    (-0.42f, -0.3f, 0.36f),
                    (0.42f, -0.3f, 0.36f),
                    (0, -0.8f, 0.54f),
                    (0.3f, -1.1f, 0.32f),
                    (-0.3f, -1.1f, 0.32f),
                    (0, -1.4f, 0.42f),
                ]
        )
        {
            var way = Vector3.Normalize(V(MathF.Sin(turn), MathF.Cos(polar), MathF.Sin(polar)));
            var at = head.Hit(f.HeadCenter + way * r * 4, -way) - way * 0.01f;
            var grow = Vector3.Normalize(way + V(0, 0.2f, -0.15f));
            f.On("head", Stuff.Metal, 0.8f)
                .Tube(
                    [at, at + grow * size * high * 0.4f, at + grow * size * high * 0.75f, at + grow * size * high],
                    t => size * high * 0.25f * (t < 0.7f ? 0.75f + 0.35f * t : MathF.Max(0, 1 - t) * 3.3f),
                    t => Vector3.Lerp(low, color, Step(0.1f, 0.75f, t)),
                    6,
                    5,
                    1,
                    null,
                    true
                );
        }
    }

    /// <summary>Smoke that stands round the back of a head like a mane.</summary>
    [Keyword("smokemane")]
    public static void SmokeMane(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "a8b0d8");
        float r = f.HeadRadius;
        f.AddNode("mane", "head", 0, f.HeadCenter.Y, 0);
        (float X, float Y, float Z, float Size)[] puffs =
        [
            (0, 0.98f, -0.45f, 0.36f),
            (0.06f, 1.42f, -0.6f, 0.22f),
            (0.62f, 0.55f, -0.62f, 0.4f),
            (-0.62f, 0.55f, -0.62f, 0.4f),
            (0.9f, 0.02f, -0.5f, 0.36f),
            (-0.9f, 0.02f, -0.5f, 0.36f),
            (1.2f, 0.26f, -0.72f, 0.2f),
            (-1.2f, 0.26f, -0.72f, 0.2f),
            (0.7f, -0.5f, -0.5f, 0.34f),
            (-0.7f, -0.5f, -0.5f, 0.34f),
            (0, 0.2f, -0.92f, 0.42f),
            (0, -0.5f, -0.85f, 0.42f),
            (0.35f, 0.95f, -0.95f, 0.24f),
            (-0.4f, 0.1f, -1.2f, 0.24f),
        ];
        Critters.Puffs(f, "mane", [.. puffs.Select(p => (V(p.X, p.Y, p.Z) * r, p.Size * r))], color, low, 0.3f);
    }

    /// <summary>Moss on old stone: cushions on the upper side, and cracks beside them.</summary>
    [Keyword("moss")]
    public static void Moss(Figure f, FigureLine a)
    {
        string node = a.Word("on", "hip");
        var body = f.Skins[node];
        Vector3 color = a.Color("color", "86b44e"),
            light = a.Color("light", "c8e07a"),
            crack = a.Color("crack", "4a5a70");
        var (low, high) = body.Bounds;
        float size = a.Number("size", 0.09f);
        int count = a.Count("n", 6);
        for (int i = 0; i < count; i++)
        {
            var way = Vector3.Normalize(V(MathF.Sin(i * 2.4f + 0.7f), 0.75f, MathF.Cos(i * 2.4f + 0.7f) * 1.3f));
            var middle = (low + high) / 2;
            var at = body.Hit(middle + way * 2, -way);
            float q = size * (0.75f + 0.45f * MathF.Abs(MathF.Sin(i * 1.9f)));
            f.On(node, Stuff.Cloth, 0.7f)
                .Patch(
                    body,
                    at,
                    t =>
                        new Vector2(MathF.Cos(t * MathF.Tau), MathF.Sin(t * MathF.Tau))
                        * q
                        * (1 + 0.22f * MathF.Sin(t * MathF.Tau * 3 + i) + 0.1f * MathF.Sin(t * MathF.Tau * 7)),
                    (k, _) => Vector3.Lerp(light, color, k),
                    0.012f,
                    null,
                    20,
                    3
                );
            if (i % 2 == 1)
                continue;
            var across = Vector3.Normalize(Vector3.Cross(way, V(0.3f, 0.2f, 1)));
            var along = Vector3.Cross(way, across);
            f.On(node, Stuff.Cloth, 0)
                .Stroke(
                    body,
                    [
                        at + across * q,
                        at + across * q * 2 + along * q * 0.5f,
                        at + across * q * 2.5f - along * q * 0.3f,
                        at + across * q * 3.4f + along * q * 0.2f,
                    ],
                    t => size * 0.075f * Taper(t, 0.5f),
                    _ => crack,
                    9,
                    0.5f
                );
        }
    }

    /// <summary>Rows of small arcs on a breast: feathers.</summary>
    [Keyword("scallops")]
    public static void Scallops(Figure f, FigureLine a)
    {
        var body = f.Skins["hip"];
        Vector3 color = a.Color("color", "a8602f");
        float w = f.Wide,
            size = a.Number("size", 0.2f) * w,
            top = a.Number("top", 1) * f.Tall,
            low = a.Number("low", 0.35f) * f.Tall;
        int rows = a.Count("n", 4);
        for (int row = 0; row < rows; row++)
        for (int i = -2; i < 3; i++)
        {
            float x = (i + (row % 2 == 0 ? 0 : 0.5f)) * size * 1.5f,
                y = Mix(top, low, row / (rows - 1f));
            if (MathF.Abs(x) > w * 0.6f)
                continue;
            Vector3 At(float dx, float dy) => body.Hit(V(x + dx * size, y + dy * size, 3), -Vector3.UnitZ);
            f.On("hip", Stuff.Skin, 0)
                .Stroke(
                    body,
                    [At(-0.6f, 0.3f), At(-0.35f, -0.25f), At(0, -0.42f), At(0.35f, -0.25f), At(0.6f, 0.3f)],
                    t => size * 0.12f * Swell(t * 0.8f + 0.1f, 0.5f),
                    _ => color,
                    7,
                    0.5f
                );
        }
    }

    /// <summary>A bunch of curls at the end of a tail.</summary>
    [Keyword("tailcurls")]
    public static void TailCurls(Figure f, FigureLine a)
    {
        float size = a.Number("size", 0.5f) * f.Wide;
        Vector3 color = a.Color("color", "f2c24a"),
            line = a.Color("line", "8a5a2a"),
            at = V(0, a.Number("y", 0.2f), a.Number("z", 0));
        foreach (
            var (x, y, z, k) in ((float, float, float, float)[])
                [
                    (0, 0.9f, 0, 1),
                    (0.62f, 0.2f, 0, 0.8f),
                    (-0.62f, 0.2f, 0, 0.8f),
                    (0, 0.2f, -0.5f, 0.75f),
                    (0, 0.15f, 0.5f, 0.75f),
                    (0, 1.75f, -0.1f, 0.6f),
                ]
        )
            Riding.Curl(
                f,
                "tip",
                at + V(x, y, z) * size,
                size * 0.62f * k,
                Vector3.Normalize(V(x, 0.2f, z - 0.4f)),
                x < 0 ? -1 : 1,
                color,
                line
            );
    }

    /// <summary>A fisher's basket on the back, with somebody's tail looking out.</summary>
    [Keyword("creel")]
    public static void Creel(Figure f, FigureLine a)
    {
        float w = f.Wide,
            h = f.Tall,
            size = a.Number("size", 0.62f) * w;
        Vector3 color = a.Color("color", "e0b060"),
            dark = a.Color("low", "a8743a"),
            strap = a.Color("strap", "d8452f"),
            fish = a.Color("fish", "8fd0e8");
        var at = f.Skins["hip"].Hit(V(0, h * 0.42f, -3), Vector3.UnitZ) + V(0, 0, -size * 0.5f);
        f.AddNode("creel", "hip", at.X, at.Y, at.Z);
        f.On("creel", Stuff.Cloth)
            .Grid(
                24,
                10,
                (u, v) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float k = v switch
                        {
                            < 0.1f => 0,
                            > 0.95f => 0.7f,
                            _ => Mix(0.78f, 1.06f, (v - 0.1f) / 0.8f),
                        },
                        y = v switch
                        {
                            < 0.1f => 0,
                            > 0.95f => 0.8f,
                            _ => (v - 0.1f) / 0.85f,
                        };
                    return size * V(sin * k, y * 1.5f, cos * k * 0.72f);
                },
                (u, v) =>
                    v > 0.82f ? strap
                    : ((int)(u * 12) + (int)(v * 8)) % 2 == 0 ? color
                    : dark,
                fixedU: true,
                fixedV: true
            );
        f.On("creel", Stuff.Metal, 0.8f, p => 0.2f)
            .Tube(
                [V(0, size * 0.9f, 0), V(size * 0.1f, size * 1.7f, 0), V(size * 0.25f, size * 2.1f, 0)],
                t => size * 0.24f * (1 - 0.55f * t),
                _ => fish,
                8,
                6,
                0.6f
            );
        foreach (float x in (float[])[-0.4f, 0.45f])
            f.Shape.Tube(
                [V(size * 0.24f, size * 2.02f, 0), V(size * (0.24f + x * 0.6f), size * 2.4f, 0), V(size * (0.26f + x), size * 2.75f, 0)],
                t => size * 0.2f * Swell(t * 0.7f + 0.25f, 0.7f),
                _ => fish * 0.85f,
                6,
                5,
                0.3f
            );
        var body = f.Skins["hip"];
        foreach (var (_, x) in Sides)
            f.On("hip", Stuff.Cloth, 0.7f)
                .Stroke(
                    body,
                    [
                        V(x * w * 0.5f, h * 0.55f, -w),
                        V(x * w * 0.62f, h * 0.95f, -w * 0.2f),
                        V(x * w * 0.5f, h * 0.8f, w * 0.9f),
                        V(x * w * 0.75f, h * 0.45f, w * 0.5f),
                        V(x * w * 0.6f, h * 0.3f, -w),
                    ],
                    _ => w * 0.075f,
                    _ => strap,
                    16,
                    0.4f
                );
    }
}
