using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

static class Clothes
{
    const int Stalks = 28;

    [Keyword("robe")]
    public static void Robe(Figure f, FigureLine a)
    {
        Vector3 main = a.Color("main", "f6f8ff"),
            low = a.Color("low", "main"),
            trim = a.Color("trim", "3a74d8"),
            sash = a.Color("sash", "24457f"),
            inner = a.Color("inner", "ffffff");
        float t = f.Tall,
            w = f.Wide,
            hem = a.Number("hem", 0.19f),
            flare = a.Number("flare", 0.31f),
            neck = 0.36f * t,
            end = -(f.Leg + 0.12f * t) + hem;
        int folds = a.Count("folds", 7);

        f.On("chest")
            .Turned(
                [
                    (-0.08f * t, 0.135f * w),
                    (0.02f * t, 0.15f * w),
                    (0.14f * t, 0.185f * w),
                    (0.27f * t, 0.18f * w),
                    (neck - 0.01f, 0.085f * w),
                    (neck + 0.03f, 0.07f * w),
                ],
                v => Vector3.Lerp(low, main, Step(0, 0.3f, v)),
                12,
                1,
                0.82f
            );
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [
                    V(s * 0.075f * w, neck + 0.03f, -0.03f),
                    V(s * 0.09f * w, neck - 0.01f, 0.07f * w),
                    V(s * 0.02f * w, 0.2f * t, 0.165f * w),
                    V(-s * 0.075f * w, 0.06f * t, 0.145f * w),
                ],
                _ => 0.03f * w,
                _ => s > 0 ? trim : Vector3.Lerp(trim, Vector3.One, 0.15f),
                5,
                6,
                0.35f
            );
        f.Shape.Ring(V(0, neck + 0.012f, -0.015f), 0.078f * w, 0.025f * w, trim, 10, 5, 1.3f);

        (float, float)[] skirt =
        [
            (0.03f, 0.135f * w),
            (-0.06f, 0.16f * w),
            (end * 0.45f, 0.21f * w + flare * 0.12f),
            (end * 0.85f, flare * 0.93f),
            (end, flare),
            (end + 0.04f, flare * 0.75f),
        ];
        f.On("skirt", Stuff.Cloth, 1, p => Step(-0.1f, end, p.Y) * 0.9f)
            .Grid(
                folds * (f.Shape.Coarse ? 2 : 4),
                10,
                (u, v) =>
                {
                    var (y, r) = At(skirt, v);
                    float angle = u * MathF.Tau;
                    r *= 1 + 0.075f * v * v * MathF.Cos(angle * folds);
                    return V(r * MathF.Cos(angle), y, r * MathF.Sin(angle) * 0.88f);
                },
                (u, v) =>
                    v switch
                    {
                        > 0.81f => Dark,
                        > 0.66f => trim,
                        _ => Vector3.Lerp(main, low, Step(0.1f, 0.6f, v))
                            * Mix(1, 0.88f, v * (0.5f - 0.5f * MathF.Cos(u * MathF.Tau * folds))),
                    },
                fixedU: true,
                fixedV: true
            );
        f.Shape.Tube(
            [V(0, 0, 0.14f * w), V(0, end * 0.45f, 0.2f * w + flare * 0.1f), V(0, end * 0.9f, flare * 0.93f)],
            x => (0.045f + 0.03f * x) * w,
            x => x > 0.82f ? trim : inner,
            5,
            5,
            0.3f
        );

        f.On("hip").Ring(V(0, 0.13f * t, 0), 0.137f * w, 0.045f * w, sash, 12, 6, 1.35f, 0.85f);
        f.On("hip", Stuff.Metal, 0.7f).Ball(V(0, 0.13f * t, 0.165f * w), V(0.045f, 0.045f, 0.025f), Gold, 8, 5);
        f.On("skirt", Stuff.Cloth, 0.8f, p => Step(0, end, p.Y));
        foreach (var (_, s) in Sides)
        {
            f.Shape.Tube(
                [V(0, 0.02f, -0.15f * w), V(s * 0.13f, 0.05f, -0.2f * w), V(s * 0.14f, -0.03f, -0.2f * w), V(0, 0, -0.16f * w)],
                _ => 0.03f,
                _ => sash,
                5,
                6,
                0.4f
            );
            f.Shape.Tube(
                [V(0, 0, -0.16f * w), V(s * 0.06f, end * 0.3f, -0.25f * w), V(s * 0.12f, end * 0.8f, -flare * 1.02f)],
                x => 0.035f + 0.012f * x,
                x => x > 0.8f ? trim : sash,
                5,
                5,
                0.3f
            );
        }
    }

    /// <summary>Open in front, over a robe.</summary>
    [Keyword("coat")]
    public static void Coat(Figure f, FigureLine a)
    {
        Vector3 main = a.Color("color", "3f86f0"),
            low = a.Color("low", "color"),
            trim = a.Color("trim", "f7f9ff");
        float t = f.Tall,
            w = f.Wide,
            neck = 0.36f * t,
            flare = a.Number("flare", 0.36f),
            end = -(f.Leg + 0.12f * t) * a.Number("long", 0.9f);
        f.On("chest")
            .Shell(
                [
                    (neck + 0.03f, 0.088f * w),
                    (neck - 0.02f, 0.12f * w),
                    (0.26f * t, 0.2f * w),
                    (0.13f * t, 0.205f * w),
                    (0, 0.17f * w),
                    (-0.06f * t, 0.16f * w),
                ],
                (0.25f, 0.75f),
                (k, _) => k is < 0.05f or > 0.95f ? trim : main,
                12,
                7,
                0.86f
            );
        f.On("skirt", Stuff.Cloth, 1, p => Step(0, end, p.Y) * 1.2f)
            .Shell(
                [
                    (0.04f, 0.155f * w),
                    (-0.08f, 0.2f * w),
                    (end * 0.5f, 0.26f * w + flare * 0.1f),
                    (end * 0.86f, flare),
                    (end, flare * 1.06f),
                ],
                (0.7f, 0.95f),
                (k, v) => k is < 0.06f or > 0.94f || v > 0.88f ? trim : Vector3.Lerp(main, low, v),
                16,
                8,
                0.92f,
                0.016f,
                6
            );
    }

    [Keyword("sleeves")]
    public static void Sleeves(Figure f, FigureLine a)
    {
        Vector3 main = a.Color("main", "f6f8ff"),
            low = a.Color("low", "main"),
            cuff = a.Color("cuff", "3a74d8");
        float wide = a.Number("wide", 0.16f),
            t = f.Tall,
            w = f.Wide;
        foreach (var (side, _) in Sides)
        {
            f.On("arm" + side).Limb(V(0, 0.01f, 0), V(0, -0.21f * t, 0), 0.085f * w, 0.08f * w, main);
            f.On("fore" + side, Stuff.Cloth, 1, p => Step(-0.05f, -0.25f * t, p.Y) * 0.35f)
                .Turned(
                    [
                        (0.06f, 0.03f),
                        (0.04f, 0.075f * w),
                        (-0.05f * t, 0.085f * w),
                        (-0.17f * t, wide),
                        (-0.19f * t, wide),
                        (-0.16f * t, wide * 0.7f),
                        (-0.1f * t, 0.03f),
                    ],
                    v =>
                        v switch
                        {
                            > 0.68f => Vector3.Lerp(cuff, main, 0.3f) * 0.72f,
                            > 0.5f => cuff,
                            _ => Vector3.Lerp(main, low, v * 2),
                        },
                    10,
                    1,
                    1,
                    0,
                    0,
                    V(0, 0, -wide * 0.25f)
                );
            f.On("hand" + side, Stuff.Skin).Ball(V(0, -0.045f, 0.01f), V(0.072f, 0.08f, 0.072f) * MathF.Sqrt(w), f.Skin, 9, 6);
        }
    }

    /// <summary>Layers of straw over the shoulders and down the back.</summary>
    [Keyword("strawcape")]
    public static void StrawCape(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "d8b565"),
            low = a.Color("low", "a87c34"),
            cord = a.Color("cord", "c8412f");
        float t = f.Tall,
            w = f.Wide,
            length = a.Number("long", 0.62f) * t,
            wide = a.Number("wide", 1) * w;
        for (int layer = 2; layer >= 0; layer--)
        {
            float top = 0.20f * t - layer * 0.02f,
                end = top - length * (0.42f + 0.29f * layer),
                r = (0.25f + 0.055f * layer) * wide;
            f.On("back", Stuff.Cloth, 1, p => Step(0.05f, -length, p.Y) * 0.8f);
            f.Shape.Place = Matrix4x4.CreateTranslation(0, 0, 0.12f * w);
            f.Shape.Shell(
                [(top, 0.085f * w), (top - 0.05f, r * 0.72f), (Mix(top, end, 0.55f), r), (end, r * 1.16f)],
                (0.5f, 1.05f),
                (k, v) =>
                {
                    bool stalk = ((int)(k * Stalks + 0.5f) & 1) == 0;
                    return Vector3.Lerp(color, low, Step(0.2f, 1, v)) * (stalk ? 1.06f : 0.8f);
                },
                Stalks,
                5,
                0.9f,
                0.02f,
                Stalks / 2,
                0.11f
            );
        }
        f.Shape.Ring(V(0, 0.19f * t, 0), 0.1f * w, 0.03f * w, cord, 12, 5, 1.1f);
        f.Shape.Ball(V(0, 0.18f * t, 0.12f * w), V(0.035f, 0.035f, 0.03f), cord, 7, 5);
        f.Shape.Place = Matrix4x4.Identity;
    }

    [Keyword("shoulders")]
    public static void Shoulders(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2c2438"),
            trim = a.Color("trim", "f2b63c");
        float k = a.Number("size", 0.14f) * f.Wide;
        foreach (var (side, x) in Sides)
        {
            f.On("arm" + side, Stuff.Metal)
                .Turned(
                    [
                        (k, 0),
                        (k * 0.85f, k * 0.6f),
                        (k * 0.2f, k * 1.08f),
                        (-k * 0.35f, k * 1.25f),
                        (-k * 0.42f, k * 1.28f),
                        (-k * 0.3f, k * 0.9f),
                    ],
                    v => v > 0.6f ? trim : color,
                    12,
                    1,
                    1,
                    0,
                    0,
                    V(x * k * 0.25f, 0, 0)
                );
            f.Shape.Ball(V(x * k * 1.1f, k * 0.25f, 0), new(k * 0.4f), trim, 8, 5);
        }
    }

    /// <summary>A string of large beads round the neck.</summary>
    [Keyword("beads")]
    public static void Beads(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "7a2f2a"),
            large = a.Color("large", "f2b63c");
        float t = f.Tall,
            w = f.Wide;
        const int count = 15;
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
            bool front = i == 0;
            f.On("chest", Stuff.Metal, 0.8f)
                .Ball(
                    V(sin * 0.17f * w, 0.25f * t - 0.09f * t * cos, (0.02f + 0.19f * cos) * w),
                    new((front ? 0.055f : 0.036f) * w),
                    front ? large : color,
                    8,
                    5
                );
        }
    }
}
