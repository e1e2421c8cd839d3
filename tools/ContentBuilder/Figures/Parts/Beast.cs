using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>What beasts and spirits have on top of a blob.</summary>
static class Beast
{
    /// <summary>Two wings on nodes of their own, of feathers or of a moth's powder.</summary>
    [Keyword("wings")]
    public static void Wings(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3f3660"),
            tip = a.Color("tip", "color"),
            spot = a.Color("spot", "ffce5a");
        float w = f.Wide,
            h = f.Tall,
            length = a.Number("long", 1) * w * 2.1f;
        bool moth = a.Word("style", "feathers") == "moth";
        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "hip", s * w * 0.62f, h * 0.58f, -w * 0.12f);
            f.On("wing" + side, moth ? Stuff.Cloth : Stuff.Hair, 1, p => MathF.Abs(p.X) / length * 0.5f);
            if (!moth)
            {
                for (int i = 0; i < 6; i++)
                {
                    float k = i / 5f,
                        lean = Mix(0.55f, -0.75f, k),
                        reach = length * (1 - 0.42f * k);
                    f.Shape.Tube(
                        [
                            V(0, 0, -0.01f * i),
                            V(s * reach * 0.5f, reach * (lean * 0.4f + 0.16f), -0.04f - 0.012f * i),
                            V(s * reach, reach * lean * 0.8f, -0.1f - 0.012f * i),
                        ],
                        x => length * 0.17f * Swell(MathF.Pow(x, 0.8f) * 0.86f + 0.1f, 0.7f),
                        x => Vector3.Lerp(color, tip, Step(0.45f, 1, x)),
                        6,
                        6,
                        0.22f,
                        Vector3.UnitY
                    );
                }
                continue;
            }
            foreach (var (lean, reach, wide) in ((float, float, float)[])[(0.5f, 1, 0.46f), (-0.55f, 0.74f, 0.36f)])
            {
                var end = V(s * length * reach, length * reach * lean, -0.1f);
                f.Shape.Tube(
                    [default, end * 0.5f + V(0, length * 0.06f * lean, -0.02f), end],
                    x => length * wide * Swell(MathF.Pow(x, 0.7f) * 0.9f + 0.05f, 0.55f),
                    x =>
                        x switch
                        {
                            > 0.82f => Dark,
                            > 0.7f => spot,
                            _ => Vector3.Lerp(color, tip, x),
                        },
                    8,
                    10,
                    0.09f,
                    V(0, 1, 0.1f)
                );
                f.Shape.Ball(end * 0.6f + V(0, 0, length * 0.02f), length * reach * V(0.15f, 0.15f, 0.045f), spot, 9, 6);
                f.Shape.Ball(end * 0.6f + V(0, 0, length * 0.05f), length * reach * V(0.075f, 0.075f, 0.035f), Dark, 7, 5);
            }
        }
    }

    /// <summary>Tongues of fire around or behind the body.</summary>
    [Keyword("flames")]
    public static void Flames(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffd24a"),
            tip = a.Color("tip", "e8502a");
        int count = a.Count("n", 7);
        float w = a.Number("wide", 0.4f),
            h = a.Number("high", 0.9f),
            y = a.Number("y", 0.2f);
        bool behind = a.Has("behind");
        f.On(f.Has("skirt") ? "skirt" : "hip", Stuff.Glow, 0.8f, p => Step(y, y + h, p.Y) * 1.2f);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count + 0.3f);
            var way = V(sin, 0, cos * 0.9f);
            if (behind && way.Z > 0.25f)
                continue;
            float k = i % 2 == 0 ? 1 : 0.75f;
            f.Shape.Tube(
                [
                    way * w * 0.6f + V(0, y, 0),
                    way * w * 1.05f + V(0, y + h * 0.3f * k, 0),
                    way * w * 0.8f + V(0, y + h * 0.7f * k, 0),
                    way * w * 0.95f + V(0, y + h * k, 0),
                ],
                x => w * 0.42f * Taper(x, 0.7f) * (x < 0.1f ? 0.6f : 1),
                x => Vector3.Lerp(color, tip, x),
                6,
                6
            );
        }
    }

    /// <summary>Short legs of a toad or the claws of a bird, under a blob.</summary>
    [Keyword("feet")]
    public static void Feet(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "4d7a3a");
        float w = f.Wide,
            h = f.Tall;
        bool bird = a.Word("style", "toad") == "bird";
        foreach (var (_, s) in Sides)
        {
            f.On("hip", bird ? Stuff.Metal : Stuff.Skin);
            if (bird)
            {
                f.Shape.Limb(V(s * w * 0.4f, h * 0.05f, 0), V(s * w * 0.42f, -h * 0.16f, w * 0.05f), w * 0.07f, w * 0.06f, color, null, 6);
                for (int i = -1; i < 2; i++)
                    f.Shape.Limb(
                        V(s * w * 0.42f, -h * 0.17f, w * 0.05f),
                        V(s * w * 0.42f + i * w * 0.16f, -h * 0.2f, w * 0.32f),
                        w * 0.055f,
                        w * 0.04f,
                        color,
                        null,
                        5
                    );
                continue;
            }
            f.Shape.Ball(V(s * w * 0.92f, h * 0.2f, -w * 0.1f), V(w * 0.36f, h * 0.26f, w * 0.5f), color, 10, 7);
            f.Shape.Ball(V(s * w * 0.98f, h * 0.05f, w * 0.36f), V(w * 0.26f, h * 0.07f, w * 0.34f), color, 9, 6);
            f.Shape.Limb(
                V(s * w * 0.5f, h * 0.28f, w * 0.8f),
                V(s * w * 0.58f, h * 0.05f, w * 0.98f),
                w * 0.12f,
                w * 0.13f,
                color,
                null,
                7
            );
        }
    }

    /// <summary>A crab's two arms; the right one is larger. They hang on nodes like wings and move with them.</summary>
    [Keyword("pincers")]
    public static void Pincers(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "e86a4a"),
            tip = a.Color("tip", "color");
        float w = f.Wide,
            h = f.Tall,
            size = a.Number("size", 1) * w;
        foreach (var (side, s) in Sides)
        {
            float k = size * (s > 0 ? 1 : 0.78f);
            f.AddNode("wing" + side, "hip", s * w * 0.85f, h * 0.42f, w * 0.35f);
            f.On("wing" + side, Stuff.Skin)
                .Tube(
                    [default, V(s * k * 0.42f, k * 0.16f, k * 0.12f), V(s * k * 0.5f, k * 0.34f, k * 0.5f)],
                    _ => k * 0.13f,
                    _ => color,
                    7,
                    6
                );
            var hand = V(s * k * 0.5f, k * 0.42f, k * 0.74f);
            f.Shape.Ball(hand, V(0.3f, 0.26f, 0.34f) * k, color, 10, 7, tip);
            foreach (float up in (float[])[1, -0.55f])
                f.Shape.Tube(
                    [
                        hand + V(0, up * k * 0.1f, k * 0.2f),
                        hand + V(-s * k * 0.05f, up * k * 0.3f, k * 0.52f),
                        hand + V(-s * k * 0.1f, up * k * 0.06f, k * 0.84f),
                    ],
                    x => k * 0.15f * Taper(x, 0.8f),
                    x => Vector3.Lerp(color, tip, x),
                    6,
                    6
                );
        }
    }

    /// <summary>Crystals that stand up from a back.</summary>
    [Keyword("crystals")]
    public static void Crystals(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f4f8ff"),
            low = a.Color("low", "9ab4d8");
        int count = a.Count("n", 7);
        float w = f.Wide,
            h = f.Tall,
            size = a.Number("size", 1) * w;
        f.On("hip", Stuff.Metal, 0.8f);
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = 0.62f * MathF.Sqrt((i + 0.3f) / count),
                high = size * (0.62f - 0.4f * away) * (i % 3 == 0 ? 1.25f : 0.85f);
            var foot = V(sin * away * w, h * (0.88f - 0.42f * away * away), cos * away * w - 0.12f * w);
            f.Shape.Tube(
                [foot, foot + V(sin * high * 0.3f, high * 0.6f, cos * high * 0.3f), foot + V(sin * high * 0.5f, high, cos * high * 0.5f)],
                x => size * 0.15f * Taper(x, 0.5f),
                x => Vector3.Lerp(low, color, x * 1.4f),
                5,
                4
            );
        }
    }

    /// <summary>A fan of tail feathers, or wisps below a ghost.</summary>
    [Keyword("tail")]
    public static void Tail(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3f3660"),
            tip = a.Color("tip", "color");
        int count = a.Count("n", 5);
        float length = a.Number("long", 0.6f),
            w = f.Wide;
        bool wisps = f.Has("skirt");
        f.On(wisps ? "skirt" : "hip", wisps ? Stuff.Cloth : Stuff.Hair, 1, p => Step(0, -length, wisps ? p.Y : p.Z) * 1.1f);
        for (int i = 0; i < count; i++)
        {
            float k = count == 1 ? 0 : i / (count - 1f) * 2 - 1;
            Vector3[] way = wisps
                ?
                [
                    V(k * 0.16f, -0.1f, -0.03f),
                    V(k * 0.24f, -0.1f - length * 0.5f, -0.08f),
                    V(k * 0.16f, -0.1f - length * (1 - 0.25f * MathF.Abs(k)), -0.2f),
                ]
                :
                [
                    V(k * w * 0.2f, f.Tall * 0.3f, -w * 0.7f),
                    V(k * w * 0.6f, f.Tall * 0.36f, -w * 0.8f - length * 0.5f),
                    V(k * w * 1.1f, f.Tall * 0.3f, -w * 0.8f - length * (1 - 0.2f * MathF.Abs(k))),
                ];
            f.Shape.Tube(
                way,
                x => length * 0.2f * Swell(x * 0.84f + 0.13f, 0.7f),
                x => Vector3.Lerp(color, tip, x),
                6,
                6,
                wisps ? 0.6f : 0.25f
            );
        }
    }

    /// <summary>Large wings on somebody's back: long feathers along a bone, short ones over them.</summary>
    [Keyword("pinions")]
    public static void Pinions(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f4f8ff"),
            tip = a.Color("tip", "color"),
            cover = a.Color("cover", "color"),
            bone = a.Color("bone", "e9b44c");
        float l = a.Number("long", 1);
        int count = a.Count("n", 11);
        foreach (var (side, s) in Sides)
        {
            f.AddNode("wing" + side, "back", s * 0.05f, 0.02f, -0.06f);
            Vector3 Bone(float t) => Curve.At([default, V(s * 0.3f, 0.36f, -0.05f) * l, V(s * 0.66f, 0.46f, -0.12f) * l], t);
            void Layer(float reach, float wide, float z, Vector3 from, Vector3 to)
            {
                for (int i = 0; i < count; i++)
                {
                    float t = i / (count - 1f),
                        angle = Mix(-1.45f, 0.62f, MathF.Pow(t, 1.25f)),
                        size = l * reach * Mix(0.62f, 1.08f, MathF.Pow(t, 0.8f));
                    var way = V(s * MathF.Cos(angle), MathF.Sin(angle), -0.16f);
                    var curl = V(0, 0.12f, 0) * size;
                    var at = Bone(t) + V(0, 0, z - 0.006f * i);
                    f.On("wing" + side, Stuff.Hair, 0.9f, p => MathF.Abs(p.X) * 0.5f)
                        .Tube(
                            [at, at + way * size * 0.5f - curl * 0.3f, at + way * size + curl],
                            x => l * wide * Swell(MathF.Pow(x, 0.9f) * 0.84f + 0.14f, 0.6f),
                            x => Vector3.Lerp(from, to, Step(0.35f, 1, x)),
                            6,
                            8,
                            0.2f,
                            V(-way.Y, way.X, 0)
                        );
                }
            }
            Layer(1, 0.085f, -0.03f, color, tip);
            Layer(0.56f, 0.08f, 0.015f, cover, color);
            f.On("wing" + side, Stuff.Metal)
                .Tube([Bone(0), Bone(0.35f), Bone(0.7f), Bone(1)], x => l * 0.05f * Swell(x * 0.8f + 0.16f, 0.6f), _ => bone, 7, 9);
        }
    }
}
