using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Rigs and what is bare on them. Forward is +z, the right hand is at +x, the feet stand at y = 0.</summary>
static class Body
{
    public static void Start(Figure f, FigureLine a, string motion)
    {
        f.Motion = a.Word("motion", motion);
        f.Size = a.Number("size", 1) * 1.2f;
        f.AddNode("root", null, 0, 0, 0);
        f.AddNode("bob", "root", 0, 0, 0);
    }

    /// <summary>
    /// About 2.6 heads tall: a big head is what is read from above. A
    /// bare one is only the rig, for clothes that another body wears.
    /// </summary>
    [Keyword("body")]
    public static void Human(Figure f, FigureLine a)
    {
        Start(f, a, a.Has("bare") ? "" : "human");
        f.HeadRadius = a.Number("head", 0.37f);
        f.Wide = a.Number("wide", 1);
        f.Tall = a.Number("tall", 1);
        f.Skin = a.Color("skin", "ffe2cf");
        float t = f.Tall,
            w = f.Wide,
            trunk = 0.5f * t;
        f.AddNode("hip", "bob", 0, f.Leg, 0);
        f.AddNode("chest", "hip", 0, 0.14f * t, 0);
        f.AddNode("head", "chest", 0, trunk - 0.14f * t + 0.02f, 0.01f);
        foreach (var (side, x) in Sides)
        {
            f.AddNode("arm" + side, "chest", x * 0.19f * w, trunk - 0.20f * t, 0);
            f.AddNode("fore" + side, "arm" + side, 0, -0.21f * t, 0);
            f.AddNode("hand" + side, "fore" + side, 0, -0.20f * t, 0);
            f.AddNode("leg" + side, "hip", x * 0.1f * w, -0.02f, 0);
            f.AddNode("shin" + side, "leg" + side, 0, -f.Leg * 0.48f, 0);
        }
        f.AddNode("skirt", "hip", 0, 0.12f * t, 0);
        f.AddNode("back", "chest", 0, 0.2f * t, -0.12f * w);
        if (a.Has("bare"))
            return;
        f.On("head", Stuff.Skin);
        FaceBall(
            f,
            f.HeadCenter,
            f.HeadRadius,
            p => V(p.X * (1 - 0.16f * Step(0, -1, p.Y)), p.Y * (p.Y < 0 ? 0.93f : 1), p.Z * 0.96f),
            f.Skin
        );
        f.Shape.Limb(V(0, -0.06f, 0), V(0, 0.1f, 0), 0.07f * w, 0.07f * w, f.Skin, null, 6);
    }

    /// <summary>The face picture covers its front half; the seam lies at the back.</summary>
    public static void FaceBall(
        Figure f,
        Vector3 center,
        float radius,
        Func<Vector3, Vector3> shape,
        Vector3 color,
        Vector3? low = null,
        int count = 16
    ) =>
        f.Shape.Grid(
            count,
            12,
            (u, v) =>
            {
                float azimuth = (u * 2 - 1) * MathF.PI,
                    polar = v * MathF.PI,
                    s = MathF.Sin(polar);
                return center + radius * shape(V(s * MathF.Sin(azimuth), MathF.Cos(polar), s * MathF.Cos(azimuth)));
            },
            (_, v) => Vector3.Lerp(color, low ?? color, Step(0.3f, 0.9f, v)),
            (u, v) => new(Math.Clamp(0.5f + (u - 0.5f) * 2, 0.01f, 0.99f), Math.Clamp((v - 0.2f) / 0.7f, 0.01f, 0.99f))
        );

    /// <summary>One soft body with a face: slimes, toads, birds, spirits.</summary>
    [Keyword("blob")]
    public static void Blob(Figure f, FigureLine a)
    {
        Start(f, a, "blob");
        f.AddNode("hip", "bob", 0, a.Number("y", 0), 0);
        float w = a.Number("wide", 0.5f),
            h = a.Number("high", 0.72f),
            top = a.Number("top", 0.86f),
            point = a.Number("point", 0),
            deep = a.Number("deep", 1),
            square = a.Number("square", 0);
        (f.HeadRadius, f.Tall, f.Wide) = (w, h, w);
        if (a.Has("bare"))
            return;
        f.On(
            "hip",
            a.Word("of", "skin") switch
            {
                "jelly" => Stuff.Jelly,
                "hair" => Stuff.Hair,
                _ => Stuff.Skin,
            }
        );
        FaceBall(
            f,
            V(0, h * 0.45f, 0),
            1,
            p =>
            {
                // part of the way from a ball to a box
                if (square > 0)
                    p *= Mix(1, 1 / MathF.Max(MathF.Abs(p.X), MathF.Max(MathF.Abs(p.Y), MathF.Abs(p.Z))), square);
                float k = p.Y < 0 ? Mix(1, 1.12f, -p.Y) : Mix(1, top, p.Y * p.Y);
                float y = p.Y < 0 ? p.Y * 0.44f * h : p.Y * 0.55f * h + MathF.Pow(MathF.Max(0, p.Y), 6) * h * point;
                return V(p.X * w * k, y, p.Z * w * k * deep);
            },
            a.Color("color", "4fd6b0"),
            a.Color("low", "1f8f8a")
        );
        if (a.Has("belly"))
            f.Shape.Ball(V(0, h * 0.3f, w * 0.52f), V(w * 0.66f, h * 0.3f, w * 0.56f), a.Color("belly", "f4ecc8"), 12, 8);
    }

    /// <summary>A rig without a body: weapons and coins.</summary>
    [Keyword("thing")]
    public static void Thing(Figure f, FigureLine a)
    {
        f.Motion = a.Word("motion");
        f.Size = a.Number("size", 1);
        f.AddNode("root", null, 0, 0, 0);
        f.AddNode("bob", "root", 0, 0, 0);
        f.AddNode("handR", "bob", 0, a.Number("y", 0), 0);
    }

    [Keyword("arms")]
    public static void Arms(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffe2cf"),
            bracer = a.Color("bracer", "8a5a34"),
            hand = a.Color("hand", "color"),
            claws = a.Color("claws", "fff0d0");
        float k = a.Number("thick", 0.08f) * f.Wide,
            t = f.Tall;
        foreach (var (side, _) in Sides)
        {
            f.On("arm" + side, Stuff.Skin).Limb(V(0, 0.02f, 0), V(0, -0.21f * t, 0), k * 1.15f, k * 0.85f, color);
            f.On("fore" + side, Stuff.Skin).Limb(V(0, 0, 0), V(0, -0.19f * t, 0), k * 0.9f, k * 1.05f, color);
            if (a.Has("bracer"))
                f.On("fore" + side, Stuff.Metal)
                    .Turned(
                        [(-0.02f * t, k * 0.8f), (-0.03f * t, k * 1.12f), (-0.14f * t, k * 1.3f), (-0.16f * t, k)],
                        v => v is < 0.34f or > 0.66f ? Gold : bracer,
                        10
                    );
            f.On("hand" + side, Stuff.Skin).Ball(V(0, -0.03f, 0), V(k, k * 1.05f, k) * 1.1f, hand, 8, 6);
            for (int i = -1; a.Has("claws") && i < 2; i++)
                f.On("hand" + side, Stuff.Metal, 0.6f)
                    .Tube(
                        [V(i * k * 0.6f, -k * 0.8f, k * 0.5f), V(i * k * 0.8f, -k * 1.6f, k * 0.9f), V(i * k * 0.8f, -k * 2, k * 1.5f)],
                        x => k * 0.3f * Taper(x),
                        _ => claws,
                        5,
                        3
                    );
        }
    }

    [Keyword("legs")]
    public static void Legs(Figure f, FigureLine a)
    {
        Vector3 pants = a.Color("pants", "e6ecfa"),
            boot = a.Color("boot", "2c3350"),
            sole = a.Color("sole", "f6f2e6");
        float leg = f.Leg,
            k = a.Number("thick", 0.075f) * f.Wide;
        foreach (var (side, _) in Sides)
        {
            f.On("leg" + side).Limb(V(0, 0, 0), V(0, -leg * 0.48f, 0), k * 1.15f, k * 0.95f, pants);
            f.On("shin" + side).Limb(V(0, 0, 0), V(0, -leg * 0.36f, 0), k, k * 0.95f, pants, boot);
            f.Shape.Turned(
                [(-leg * 0.12f, k * 0.8f), (-leg * 0.13f, k * 1.2f), (-leg * 0.3f, k * 1.1f), (-leg * 0.4f, k * 0.9f)],
                v => v < 0.34f ? sole : boot,
                8
            );
            f.Shape.Ball(V(0, -leg * 0.41f, k * 0.45f), V(k, k * 0.72f, k * 1.6f), boot, 9, 6, sole);
        }
    }

    /// <summary>Bare chest, belt and a short skirt.</summary>
    [Keyword("torso")]
    public static void Torso(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffe2cf"),
            belly = a.Color("belly", "color"),
            belt = a.Color("belt", "7a3b22"),
            cloth = a.Color("cloth", "b8402f"),
            hem = a.Color("hem", "f2b63c");
        float t = f.Tall,
            w = f.Wide,
            low = -0.34f * t;
        f.On("chest", a.Has("armour") ? Stuff.Metal : Stuff.Skin)
            .Turned(
                [
                    (-0.16f * t, 0.1f * w),
                    (-0.1f * t, 0.165f * w),
                    (0.05f * t, 0.185f * w),
                    (0.2f * t, 0.215f * w),
                    (0.33f * t, 0.15f * w),
                    (0.38f * t, 0.04f * w),
                ],
                _ => color,
                14,
                1,
                0.82f
            );
        f.Shape.Ball(V(0, 0.02f * t, 0.07f * w), V(0.13f * w, 0.14f * t, 0.115f * w), belly, 10, 7);
        if (a.Has("armour"))
            for (int row = 0; row < 3; row++)
                f.On("chest", Stuff.Metal, 0.6f)
                    .Ring(V(0, (0.02f + 0.1f * row) * t, 0), (0.186f + 0.012f * row) * w, 0.018f * w, belly, 14, 4, 1.2f, 0.86f);
        f.On("skirt", Stuff.Cloth, 1, p => Step(0, low, p.Y) * 0.6f)
            .Turned(
                [(0.02f, 0.15f * w), (-0.06f * t, 0.19f * w), (low, 0.25f * w), (low + 0.03f, 0.2f * w)],
                v =>
                    v switch
                    {
                        > 0.66f => Dark,
                        > 0.55f => hem,
                        _ => cloth,
                    },
                16,
                2,
                0.9f,
                5,
                0.09f
            );
        f.On("hip").Ring(V(0, 0.11f * t, 0), 0.16f * w, 0.045f * w, belt, 14, 6, 1.3f, 0.88f);
        f.On("hip", Stuff.Metal).Ball(V(0, 0.11f * t, 0.185f * w), V(0.075f, 0.07f, 0.03f) * w, Gold, 10, 6);
    }
}
