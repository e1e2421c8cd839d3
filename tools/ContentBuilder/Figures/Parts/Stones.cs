using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Rock, jade and those who cut them.</summary>
static class Stones
{
    /// <summary>A ball knocked into flat faces.</summary>
    public static void Rock(
        Figure f,
        Vector3 center,
        Vector3 half,
        Vector3 color,
        Vector3 top,
        float seed,
        int count = 8,
        float square = 0.55f
    ) =>
        f.Shape.Grid(
            count,
            count * 3 / 4,
            (u, v) =>
            {
                var (sinA, cosA) = MathF.SinCos(u * MathF.Tau + seed + 0.4f * MathF.Sin(v * 9 + seed));
                var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                var p = V(sinB * cosA, cosB, sinB * sinA);
                p *=
                    Mix(1, 1 / MathF.Max(MathF.Abs(p.X), MathF.Max(MathF.Abs(p.Y), MathF.Abs(p.Z))), square)
                    * (1 + 0.1f * MathF.Sin(p.X * 7 + seed * 3) * MathF.Cos(p.Y * 6 + p.Z * 5 + seed));
                return center + p * half;
            },
            (u, v) => Vector3.Lerp(top, color, Step(0.15f, 0.5f, v)) * (0.92f + 0.12f * MathF.Sin(u * 19 + seed * 5)),
            facets: true,
            fixedU: true,
            fixedV: true
        );

    /// <summary>A cut stone as a back: flat faces that catch the light, with splinters.</summary>
    [Keyword("gemback")]
    public static void GemBack(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "1fa878"),
            top = a.Color("top", "b8ffd8");
        float w = f.Wide,
            h = f.Tall;
        f.On("hip", Stuff.Metal);
        Rock(f, V(0, h * 0.62f, -w * 0.28f), V(w * 1.16f, h * 0.56f, w * 1.02f), color, top, 1.3f, 8, 0.25f);
        for (int i = 0; i < a.Count("n", 5); i++)
        {
            float k = i - 2;
            f.Shape.Tube(
                [
                    V(k * w * 0.36f, h * (1 - 0.05f * k * k), -w * 0.3f),
                    V(k * w * 0.5f, h * (1.25f - 0.09f * k * k + 0.08f * (i & 1)), -w * 0.5f),
                ],
                x => w * 0.17f * Taper(x, 0.6f),
                x => Vector3.Lerp(color, top, x * 1.3f),
                5,
                3,
                1,
                null,
                true
            );
        }
    }

    /// <summary>Many short legs that walk in two turns, on the nodes legR and legL.</summary>
    [Keyword("crawlers")]
    public static void Crawlers(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "14785a"),
            toe = a.Color("toe", "color");
        float w = f.Wide,
            h = f.Tall;
        int pairs = a.Count("n", 3);
        foreach (string turn in (string[])["R", "L"])
            f.AddNode("leg" + turn, "bob", 0, 0, 0);
        for (int i = 0; i < pairs; i++)
            foreach (var (_, s) in Sides)
            {
                float z = (i / (pairs - 1f) * 1.5f - 0.7f) * w;
                f.On("leg" + ((i & 1) == 0 == s > 0 ? "R" : "L"), Stuff.Metal)
                    .Tube(
                        [V(s * w * 0.6f, h * 0.3f, z * 0.8f), V(s * w * 1.15f, h * 0.46f, z), V(s * w * 1.42f, 0.02f, z * 1.15f)],
                        x => w * 0.13f * (1.15f - 0.6f * x),
                        x => Vector3.Lerp(color, toe, x),
                        6,
                        6
                    );
            }
    }

    /// <summary>A mallet for large stones; "chisel": the left hand has one, too.</summary>
    [Keyword("hammer")]
    public static void Hammer(Figure f, FigureLine a)
    {
        Vector3 head = a.Color("color", "7f8ea8"),
            band = a.Color("band", "f2b63c");
        float l = a.Number("long", 1.1f),
            k = a.Number("size", 0.24f);
        f.On("handR").Limb(V(0, -0.04f, -0.25f), V(0, -0.04f, l), 0.04f, 0.045f, Wood, null, 7);
        f.On("handR", Stuff.Metal).Block(V(0, -0.04f, l), V(k * 1.75f, k, k), head, Vector3.Lerp(head, Vector3.One, 0.35f));
        foreach (float s in (float[])[-1, 1])
            f.Shape.Block(V(s * k * 1.35f, -0.04f, l), V(k * 0.16f, k * 1.08f, k * 1.08f), band);
        if (!a.Has("chisel"))
            return;
        f.On("handL", Stuff.Metal).Limb(V(0, -0.04f, -0.2f), V(0, -0.04f, 0.32f), 0.045f, 0.035f, head, null, 6);
        f.Shape.Tube(
            [V(0, -0.04f, 0.3f), V(0, -0.04f, 0.55f)],
            x => 0.075f * (1 - 0.2f * x),
            _ => Vector3.Lerp(head, Vector3.One, 0.6f),
            6,
            3,
            0.3f
        );
    }

    /// <summary>Leather before chest and knees, with a pocket of tools.</summary>
    [Keyword("workapron")]
    public static void Apron(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "a8592f"),
            trim = a.Color("trim", "f2c25a");
        float t = f.Tall,
            w = f.Wide;
        f.On("chest");
        Kites.Plate(
            f,
            6,
            4,
            (u, v) =>
            {
                float x = (u * 2 - 1) * Mix(0.19f, 0.13f, v) * w;
                return V(x, Mix(-0.1f, 0.3f, v) * t, (0.235f - 0.05f * v) * w - x * x * 0.9f / w);
            },
            (_, v) => v > 0.8f ? trim : color,
            0.02f
        );
        f.On("skirt", Stuff.Cloth, 1, p => Step(0, -0.4f, p.Y) * 0.6f);
        Kites.Plate(
            f,
            6,
            4,
            (u, v) =>
            {
                float x = (u * 2 - 1) * Mix(0.2f, 0.25f, v) * w;
                return V(x, Mix(0.05f, -0.42f, v) * t, (0.22f + 0.1f * v) * w - x * x * 0.9f / w);
            },
            (_, v) => v > 0.85f ? trim : color,
            0.02f
        );
        f.On("skirt", Stuff.Metal, 0.7f);
        for (int i = 0; i < 3; i++)
            f.Shape.Limb(
                V((0.04f + i * 0.05f) * w, -0.12f * t, 0.29f * w),
                V((0.05f + i * 0.06f) * w, (0.02f + 0.03f * i) * t, 0.27f * w),
                0.016f,
                0.022f,
                i == 1 ? trim : Rgb(0xdfe8f4),
                null,
                5
            );
    }

    /// <summary>A cloth tied round the head, knot on one side.</summary>
    [Keyword("headcloth")]
    public static void HeadCloth(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2fa88a"),
            dots = a.Color("dots", "fff4dc");
        float r = f.HeadRadius;
        var c = f.HeadCenter;
        f.On("head")
            .Grid(
                18,
                6,
                (u, v) =>
                {
                    float azimuth = (u * 2 - 1) * MathF.PI,
                        front = MathF.Cos(azimuth),
                        edge = MathF.PI * Mix(0.56f, 0.34f, MathF.Max(0, front)),
                        k = v * (v >= 1 ? 0.98f : 1);
                    var (sin, cos) = MathF.SinCos(edge * k);
                    float out1 = v >= 1 ? 0.98f : 1.1f;
                    return c + r * out1 * V(sin * MathF.Sin(azimuth), cos, sin * front);
                },
                (_, v) => v > 0.75f ? color * 0.8f : color,
                fixedU: true
            );
        foreach (
            var (x, z) in ((float, float)[])
                [(0.2f, 0.55f), (-0.35f, 0.35f), (0.55f, 0.1f), (0, 0.1f), (-0.1f, -0.5f), (-0.7f, -0.1f), (0.4f, -0.5f)]
        )
            f.On("head", Stuff.Cloth, 0).Ball(c + r * 1.08f * V(x, MathF.Sqrt(1 - x * x - z * z), z), r * V(0.1f, 0.05f, 0.1f), dots, 7, 5);
        var knot = c + r * V(0.98f, 0.42f, 0.35f);
        f.On("head").Ball(knot, new(r * 0.2f), color, 8, 6);
        foreach (float up in (float[])[0.5f, -0.3f])
            f.On("head", Stuff.Cloth, 1, _ => 0.5f)
                .Tube(
                    [knot, knot + r * V(0.35f, up * 0.6f, 0.05f), knot + r * V(0.75f, up, 0)],
                    x => r * 0.2f * Swell(x * 0.75f + 0.2f, 0.7f),
                    _ => color,
                    6,
                    5,
                    0.35f
                );
    }

    /// <summary>
    /// The half of a statue that nobody has cut yet: raw stone on the
    /// left side, with a line of chalk and the chisel still in it.
    /// </summary>
    [Keyword("uncut")]
    public static void Uncut(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "8a94a8"),
            top = a.Color("top", "c8d4dc"),
            moss = a.Color("moss", "7fb86a");
        float w = f.Wide,
            t = f.Tall,
            high = f.Leg + t * 0.95f;
        void Raw(float x, float y, float z, Vector3 half, float yaw, float roll, Vector3 tone)
        {
            f.Shape.Place = Matrix4x4.CreateFromYawPitchRoll(yaw, 0, roll) * Matrix4x4.CreateTranslation(x * w, y * high - f.Leg, z * w);
            f.On("hip").Block(default, half * w, tone, top);
            // furrows of the chisel
            for (int i = 0; i < 4; i++)
                f.On("hip", Stuff.Cloth, 0)
                    .Limb(
                        half * w * V(-0.7f + 0.4f * i, 0.75f - 0.2f * i, 1.01f),
                        half * w * V(-0.5f + 0.4f * i, 0.3f - 0.2f * i, 1.01f),
                        0.011f,
                        0.015f,
                        tone * 0.72f,
                        null,
                        4
                    );
            f.Shape.Place = Matrix4x4.Identity;
        }
        Raw(-0.3f, 0.48f, -0.02f, V(0.2f, 0.44f, 0.25f), 0.12f, 0.03f, color);
        Raw(-0.46f, 0.2f, 0.04f, V(0.13f, 0.18f, 0.2f), -0.2f, -0.12f, color * 0.94f);
        Raw(-0.26f, 0.97f, -0.09f, V(0.13f, 0.1f, 0.16f), 0.4f, 0.1f, color);
        f.On("hip", Stuff.Hair).Ball(V(-0.3f * w, high * 1.06f - f.Leg, -0.06f * w), V(0.14f, 0.04f, 0.15f) * w, moss, 10, 6);
        f.On("hip", Stuff.Glow, 0)
            .Tube(
                [
                    V(-0.16f * w, high * 0.86f - f.Leg, 0.25f * w),
                    V(-0.2f * w, high * 0.6f - f.Leg, 0.255f * w),
                    V(-0.17f * w, high * 0.3f - f.Leg, 0.26f * w),
                ],
                _ => 0.018f,
                x => ((int)(x * 13) & 1) == 0 ? Vector3.One : color,
                4,
                14
            );
        var at = V(-0.42f * w, high * 0.74f - f.Leg, 0.2f * w);
        f.On("hip", Stuff.Metal).Limb(at, at + V(-0.22f, 0.16f, 0.12f), 0.03f, 0.04f, Rgb(0xdfe8f4), null, 6);
        f.Shape.Ball(at + V(-0.24f, 0.175f, 0.13f), new(0.06f), Gold, 8, 6);
    }

    /// <summary>Rope round a stone, cut off above.</summary>
    [Keyword("lashing")]
    public static void Lashing(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e2402f"),
            other = a.Color("other", "ff9a6a");
        float w = f.Wide,
            h = f.Tall;
        float z = -w * 0.28f;
        Vector3[] Loop(float y, float turn) =>
            [
                .. Enumerable
                    .Range(0, 13)
                    .Select(k =>
                    {
                        var (sin, cos) = MathF.SinCos(k * MathF.Tau / 12);
                        return turn == 0
                            ? V(sin * w * 1.25f, y, z + cos * w * 1.12f)
                            : V(sin * w * 1.25f, h * (0.6f + 0.63f * cos), z + turn * (1 - MathF.Abs(sin)) * w);
                    }),
            ];
        Func<float, Vector3> twist = x => ((int)(x * 24) & 1) == 0 ? color : other;
        f.On("hip").Tube(Loop(h * 0.62f, 0), _ => w * 0.085f, twist, 6, 24);
        f.Shape.Tube(Loop(0, 0.12f), _ => w * 0.085f, twist, 6, 24);
        var knot = V(0, h * 1.22f, z + w * 0.12f);
        f.Shape.Ball(knot, w * V(0.2f, 0.16f, 0.2f), color, 9, 6);
        Vector3[] end = [knot, knot + V(w * 0.1f, h * 0.3f, 0), knot + V(-w * 0.1f, h * 0.6f, 0), knot + V(w * 0.25f, h * 0.85f, 0.02f)];
        f.On("hip", Stuff.Cloth, 1, p => Step(h, h * 1.8f, p.Y))
            .Tube(end, _ => w * 0.075f, x => ((int)(x * 9) & 1) == 0 ? color : other, 6, 10);
        for (int i = 0; i < 4; i++)
            f.Shape.Limb(end[3], end[3] + w * V((i - 1.5f) * 0.22f, 0.26f, 0.05f * i), 0.018f, 0.01f, other, null, 4);
    }

    /// <summary>Pink shovels of a mole, on the nodes of wings.</summary>
    [Keyword("diggers")]
    public static void Diggers(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ff9aa8"),
            claw = a.Color("claw", "fff4dc");
        float w = f.Wide,
            h = f.Tall;
        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "hip", s * w * 0.88f, h * 0.4f, w * 0.4f);
            var palm = w * V(s * 0.3f, 0.02f, 0.3f);
            f.On("wing" + side, Stuff.Skin).Limb(default, palm, w * 0.2f, w * 0.24f, color, null, 8);
            f.Shape.Ball(palm, w * V(0.4f, 0.34f, 0.2f), color, 10, 7);
            for (int i = 0; i < 4; i++)
            {
                float k = (i - 1.5f) * 0.5f;
                f.On("wing" + side, Stuff.Metal, 0.8f)
                    .Tube(
                        [palm + w * V(k * 0.5f, 0.18f, 0.08f), palm + w * V(k * 0.75f, 0.48f, 0.16f), palm + w * V(k * 0.8f, 0.62f, 0.36f)],
                        x => w * 0.1f * Taper(x, 0.6f),
                        _ => claw,
                        5,
                        4
                    );
            }
        }
        // a nose like a small star
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7);
            f.On("hip", Stuff.Skin, 0.6f)
                .Ball(V(sin * w * 0.13f, h * 0.42f + cos * w * 0.13f, w * 1.08f), new(w * 0.075f), color * 0.92f, 6, 5);
        }
        f.Shape.Ball(V(0, h * 0.42f, w * 1.08f), w * V(0.13f, 0.13f, 0.12f), color, 8, 6);
    }
}
