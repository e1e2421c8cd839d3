using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What a place leaves on those who live there.</summary>
static class Trimmings
{
    /// <summary>Broad leaves round the hips and over the shoulders.</summary>
    [Keyword("leafskirt")]
    public static void LeafSkirt(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "8fd05a"),
            low = a.Color("low", "3f8a3a");
        float w = f.Wide,
            t = f.Tall;
        void Leaf(string node, Vector3 at, Vector3 way, float l, float wide, Vector3 tone) =>
            f.On(node, Stuff.Cloth, 1, p => Step(0.05f, -0.3f, p.Y) * 0.7f)
                .Tube(
                    [at, at + way * l * 0.5f + V(0, 0.02f, 0), at + way * l - V(0, 0.03f, 0)],
                    x => wide * Swell(MathF.Pow(x, 0.8f) * 0.92f + 0.06f, 0.7f),
                    x => Vector3.Lerp(tone, low, x * 0.7f),
                    6,
                    6,
                    0.25f,
                    V(way.Z, 0, -way.X)
                );
        for (int ring = 0; ring < 2; ring++)
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos((i + ring * 0.5f) * MathF.Tau / 9);
            Leaf(
                "skirt",
                V(sin * 0.14f * w, 0.05f - 0.03f * ring, cos * 0.13f * w),
                Vector3.Normalize(V(sin * (0.75f - 0.25f * ring), -1, cos * (0.75f - 0.25f * ring))),
                (ring == 0 ? 0.26f : 0.36f) * t,
                0.085f * w,
                ring == 0 ? color : color * 0.86f
            );
        }
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 8);
            Leaf(
                "chest",
                V(sin * 0.07f * w, 0.36f * t, cos * 0.07f * w),
                Vector3.Normalize(V(sin, -0.45f, cos * 0.85f)),
                0.25f * w,
                0.08f * w,
                color
            );
        }
    }

    /// <summary>Warts, a lily pad on the back and its flower.</summary>
    [Keyword("lilypad")]
    public static void LilyPad(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3fae6a"),
            rim = a.Color("rim", "9fe07a"),
            petal = a.Color("petal", "ffb0d0"),
            wart = a.Color("wart", "c8e86a");
        float w = f.Wide,
            h = f.Tall,
            r = w * 0.72f;
        for (int i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f + 0.8f);
            f.On("hip", Stuff.Skin, 0.6f)
                .Ball(V(sin * w * 0.93f, h * (0.5f + 0.03f * (i % 5)), cos * w * 0.93f), new(w * (0.07f + 0.02f * (i % 3))), wart, 7, 5);
        }
        f.Shape.Place = Matrix4x4.CreateRotationX(-0.3f) * Matrix4x4.CreateTranslation(0, h * 0.98f, -w * 0.28f);
        f.On("hip", Stuff.Cloth)
            .Grid(
                22,
                3,
                (u, v) =>
                {
                    // one slit, as all of them have
                    float angle = 0.25f + u * (MathF.Tau - 0.5f),
                        k = r * (v >= 1 ? 0.96f : v * 1.4f);
                    return V(MathF.Sin(angle) * k, (v >= 1 ? -0.03f : 0.02f) + 0.03f * v * MathF.Sin(angle * 4), -MathF.Cos(angle) * k);
                },
                (_, v) => v > 0.6f ? rim : color,
                fixedU: true,
                fixedV: true
            );
        for (int ring = 0; ring < 2; ring++)
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos((i + ring * 0.5f) * MathF.Tau / 7);
            var foot = V(-r * 0.3f, 0.02f, -r * 0.1f);
            float k = ring == 0 ? 0.42f : 0.28f;
            f.On("hip", Stuff.Cloth, 0.7f)
                .Tube(
                    [
                        foot,
                        foot + r * V(sin * k * 0.7f, 0.18f + 0.1f * ring, cos * k * 0.7f),
                        foot + r * V(sin * k, 0.4f + 0.18f * ring, cos * k),
                    ],
                    x => r * 0.15f * Swell(x * 0.86f + 0.12f, 0.7f),
                    x => Vector3.Lerp(Vector3.One, petal, x),
                    6,
                    5,
                    0.45f,
                    V(cos, 0, -sin)
                );
        }
        f.Shape.Place = Matrix4x4.Identity;
    }

    /// <summary>Bulrushes carried on the back like the flags of a general.</summary>
    [Keyword("rushes")]
    public static void Rushes(Figure f, FigureLine a)
    {
        Vector3 leaf = a.Color("color", "7fc85a"),
            low = a.Color("low", "2f7a4a"),
            head = a.Color("head", "b8683a");
        float l = a.Number("long", 1.1f);
        int count = a.Count("n", 7);
        for (int i = 0; i < count; i++)
        {
            float k = i / (count - 1f) * 2 - 1,
                reach = l * (1 - 0.16f * (i & 1)),
                angle = k * 0.95f;
            var (sin, cos) = MathF.SinCos(angle);
            Vector3 foot = V(k * 0.12f, -0.1f, -0.1f),
                top = foot + V(sin * reach, cos * reach, -0.12f);
            f.On("back", Stuff.Hair, 1, p => Step(0.2f, l, p.Y) * 0.5f)
                .Tube(
                    [foot, (foot + top) / 2 + V(0, 0.06f, -0.04f), top],
                    x => 0.028f * (1.1f - 0.3f * x),
                    x => Vector3.Lerp(low, leaf, x),
                    6,
                    6
                );
            if ((i & 1) == 0)
            {
                f.Shape.Limb(top, top + V(sin, cos, 0) * 0.2f, 0.07f, 0.065f, head, head * 1.25f, 9);
                f.Shape.Limb(top + V(sin, cos, 0) * 0.28f, top + V(sin, cos, 0) * 0.38f, 0.016f, 0.01f, leaf, null, 4);
            }
            else
                f.Shape.Tube(
                    [foot, foot + V(sin * 0.9f, cos * 0.9f, -0.02f) * reach * 0.55f, top + V(sin * 0.3f, -0.2f, 0)],
                    x => 0.08f * Swell(x * 0.9f + 0.07f, 0.7f),
                    x => Vector3.Lerp(low, leaf, x),
                    6,
                    8,
                    0.25f
                );
        }
    }

    /// <summary>A frog that travels on a hat and never pays.</summary>
    [Keyword("frog")]
    public static void Frog(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "7fe05a"),
            belly = a.Color("belly", "fff8d0");
        float r = f.HeadRadius * a.Number("size", 0.3f);
        var at = f.HeadCenter + f.HeadRadius * V(a.Number("x", 0.72f), a.Number("y", 1.12f), a.Number("z", 0.55f));
        f.On("head", Stuff.Skin).Ball(at, r * V(1, 0.78f, 1), color, 11, 8, belly);
        foreach (var (_, s) in Sides)
        {
            f.On("head", Stuff.Skin).Ball(at + r * V(s * 0.55f, 0.62f, 0.35f), new(r * 0.36f), color, 8, 6);
            f.On("head", Stuff.Cloth, 0).Ball(at + r * V(s * 0.58f, 0.66f, 0.62f), r * V(0.18f, 0.24f, 0.12f), Dark, 6, 5);
            f.On("head", Stuff.Skin, 0.8f).Ball(at + r * V(s * 0.85f, -0.45f, 0.5f), r * V(0.34f, 0.25f, 0.5f), color * 0.9f, 8, 5);
        }
    }

    /// <summary>Wound round the lower half of a face, ends flying.</summary>
    [Keyword("muffler")]
    public static void Muffler(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e2402f"),
            stripe = a.Color("stripe", "ffce3a");
        float w = f.Wide,
            h = f.Tall,
            y = h * a.Number("y", 0.27f);
        for (int i = 0; i < 2; i++)
            f.On("hip")
                .Ring(
                    V(0, y + h * 0.11f * i, 0),
                    w * (1.0f + 0.03f * i),
                    w * 0.15f,
                    i == 0 ? color : Vector3.Lerp(color, Vector3.One, 0.12f),
                    20,
                    6,
                    0.9f
                );
        foreach (var (_, s) in Sides)
            f.On("hip", Stuff.Cloth, 1, p => Step(-w, -w * 3, p.Z))
                .Tube(
                    [
                        V(s * w * 0.1f, y, -w),
                        V(s * w * 0.5f, y + h * 0.16f, -w * 1.6f),
                        V(s * w * 0.95f, y + h * (s > 0 ? 0.3f : 0.05f), -w * 2.3f),
                    ],
                    x => w * (0.2f + 0.05f * x),
                    x => x > 0.8f ? stripe : color,
                    6,
                    8,
                    0.3f
                );
    }

    /// <summary>A hoop behind the shoulders, hung with bells that swing on bell1 to bellN.</summary>
    [Keyword("bellhoop")]
    public static void BellHoop(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e8a83a"),
            green = a.Color("green", "3fc0a0"),
            cord = a.Color("cord", "e2402f");
        float r = a.Number("size", 0.78f),
            high = a.Number("high", 0.34f);
        int count = a.Count("n", 7);
        f.Shape.Place = Matrix4x4.CreateRotationX(MathF.PI / 2 - 0.12f) * Matrix4x4.CreateTranslation(0, high, -0.14f);
        f.On("back", Stuff.Metal).Ring(default, r, 0.045f, color, 30, 6);
        f.Shape.Ring(default, r * 0.84f, 0.022f, green, 30, 5);
        f.Shape.Place = Matrix4x4.Identity;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((i / (count - 1f) * 2 - 1) * 1.75f);
            string name = $"bell{i + 1}";
            f.AddNode(name, "back", sin * r, high + cos * r, -0.14f - 0.1f * cos);
            f.On(name, Stuff.Cloth, 0.6f).Limb(default, V(0, -0.08f, 0), 0.014f, 0.014f, cord, null, 5);
            float k = i == count / 2 ? 1.35f : 1;
            f.On(name, Stuff.Metal)
                .Turned(
                    [
                        (-0.06f * k, 0),
                        (-0.07f * k, 0.05f * k),
                        (-0.13f * k, 0.075f * k),
                        (-0.2f * k, 0.09f * k),
                        (-0.24f * k, 0.125f * k),
                        (-0.23f * k, 0.08f * k),
                    ],
                    v =>
                        v > 0.85f ? Dark
                        : v > 0.6f ? Vector3.Lerp(color, Vector3.One, 0.35f)
                        : i % 2 == 0 ? color
                        : green,
                    12,
                    1
                );
            f.On(name, Stuff.Cloth, 0.6f, _ => 0.5f).Limb(V(0, -0.24f * k, 0), V(0, -0.34f * k, 0), 0.018f, 0.03f, cord, null, 5);
        }
    }
}
