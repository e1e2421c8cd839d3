using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>
/// Soft bodies on four legs, from ox to marten. Their nodes are those
/// of the steed; eyes, ears and the end of the tail have their own.
/// </summary>
static class Beasts
{
    /// <summary>Sizes are units; those of the snout are shares of the head.</summary>
    [Keyword("beast")]
    public static void Body(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "prowl");
        float r = a.Number("head", 0.33f),
            leg = a.Number("legs", 0.28f),
            w = a.Number("wide", 0.24f),
            h = a.Number("high", 0.94f) * w,
            l = a.Number("long", 0.2f),
            neck = a.Number("neck", 0.12f);
        f.HeadRadius = r;
        f.Wide = w;
        f.Tall = l + w;
        f.Skin = a.Color("color", "d8c6a4");
        Vector3 belly = a.Color("belly", "color"),
            back = a.Color("back", "color"),
            bib = a.Color("bib", "belly");
        float chest = a.Number("chest", 1),
            rump = a.Number("rump", 1),
            arch = a.Number("arch", 0);
        f.AddNode("hip", "bob", 0, leg + h * 0.7f, 0);
        f.AddNode("chest", "hip", 0, h * 0.25f, l + w * 0.1f);
        f.AddNode("head", "chest", 0, neck * 0.9f + a.Number("lift", 0), neck * 0.5f + a.Number("ahead", 0.1f));
        f.AddNode("tail", "hip", 0, h * 0.35f, -l - w * 0.8f * rump);
        var body = new Flesh()
            .Ball(V(0, h * 0.04f, l), V(w * chest, h * chest, w * chest), f.Skin)
            .Limb(V(0, arch, l), V(0, arch, -l), h * 0.86f, h * 0.86f, f.Skin, null, w * 0.3f)
            .Ball(V(0, 0, -l), V(w * rump, h * rump, w * rump), f.Skin, w * 0.3f);
        foreach (var (_, x) in Sides)
            body.Ball(V(x * w * 0.62f, -h * 0.25f, -l - w * 0.02f), V(w * 0.42f, h * 0.62f, w * 0.5f) * rump, f.Skin, w * 0.2f)
                .Ball(V(x * w * 0.6f, -h * 0.2f, l + w * 0.1f), V(w * 0.36f, h * 0.6f, w * 0.4f) * chest, f.Skin, w * 0.2f);
        Mold(f, "hip", body, MathF.Max(0.023f, w / 9), Coat, Of(a));
        if (neck > 0.05f)
        {
            var top = f.Nodes[f.Find("head")].Position;
            Mold(
                f,
                "chest",
                new Flesh().Limb(V(0, -h * 0.1f, -w * 0.1f), top + V(0, r * 0.25f, 0), w * a.Number("nape", 0.66f), r * 0.46f, f.Skin),
                MathF.Max(0.026f, w / 8),
                Coat
            );
        }
        Legs(f, a, leg, w * a.Number("thick", 0.3f), w * 0.58f, l, h);
        Skull(f, a, r);

        Vector3 Coat(Vector3 p, Vector3 n, Vector3 color) =>
            Vector3.Lerp(
                Vector3.Lerp(Vector3.Lerp(color, back, Step(0.55f, 0.8f, n.Y)), belly, Step(-0.3f, -0.55f, n.Y)),
                bib,
                Step(0.5f, 0.75f, n.Z) * Step(0.5f, 0.2f, n.Y) * Step(0, w * 0.3f, p.Z + w)
            );
    }

    /// <summary>The colour of a soft body at a place on it.</summary>
    public static Vector3 Tone(Figure f, string node, Vector3 at)
    {
        var color = f.Skins[node].At(at).Color;
        return f.Coats.TryGetValue(node, out var coat) ? coat(at, f.Skins[node].Normal(at), color) : color;
    }

    public static Stuff Of(FigureLine a) =>
        a.Word("of", "skin") switch
        {
            "hair" => Stuff.Hair,
            "metal" => Stuff.Metal,
            "jelly" => Stuff.Jelly,
            _ => Stuff.Skin,
        };

    public static void Mold(
        Figure f,
        string node,
        Flesh clay,
        float cell,
        Func<Vector3, Vector3, Vector3, Vector3>? paint = null,
        Stuff stuff = Stuff.Skin
    )
    {
        f.On(node, stuff).Skin(clay, cell, paint);
        f.Skins[node] = clay;
        if (paint != null)
            f.Coats[node] = paint;
    }

    static void Legs(Figure f, FigureLine a, float leg, float thick, float apart, float l, float h)
    {
        Vector3 color = a.Color("leg", "color"),
            foot = a.Color("foot", "leg"),
            claw = a.Color("claw", "foot");
        string style = a.Word("feet", "paw");
        foreach (var (side, x) in Sides)
        foreach (bool fore in (bool[])[true, false])
        {
            string upper = (fore ? "arm" : "leg") + side,
                lower = (fore ? "fore" : "shin") + side;
            f.AddNode(upper, "hip", x * apart, -h * 0.3f, fore ? l + thick * 0.5f : -l - thick * 0.3f);
            f.AddNode(lower, upper, 0, -leg * 0.5f, 0);
            float ground = -(leg * 0.5f + h * 0.4f);
            f.On(upper, Stuff.Skin)
                .Skin(
                    new Flesh().Limb(V(0, h * 0.1f, 0), V(0, -leg * 0.5f, 0), thick * 1.25f, thick * 0.95f, f.Skin, color),
                    MathF.Max(0.021f, thick / 2.5f)
                );
            var clay = new Flesh().Limb(default, V(0, ground + thick * 0.9f, 0), thick * 0.95f, thick * 0.85f, color, foot, thick * 0.4f);
            switch (style)
            {
                case "paw":
                    clay.Ball(
                        V(0, ground + thick * 0.55f, thick * 0.35f),
                        V(thick * 1.12f, thick * 0.6f, thick * 1.3f),
                        foot,
                        thick * 0.4f
                    );
                    break;
                case "hoof":
                    clay = new Flesh().Limb(default, V(0, ground + thick * 0.9f, 0), thick * 0.92f, thick * 0.8f, color, foot);
                    f.On(lower, Stuff.Metal)
                        .Turned(
                            [
                                (ground + thick * 1.25f, 0),
                                (ground + thick * 1.2f, thick * 0.9f),
                                (ground + thick * 0.1f, thick * 1.22f),
                                (ground, thick * 1.15f),
                                (ground, 0),
                            ],
                            _ => claw,
                            12,
                            1,
                            1.08f,
                            0,
                            0,
                            V(0, 0, thick * 0.1f)
                        );
                    f.On(lower, Stuff.Cloth, 0)
                        .Limb(
                            V(0, ground + thick * 0.95f, thick * 1.2f),
                            V(0, ground + thick * 0.1f, thick * 1.42f),
                            thick * 0.06f,
                            thick * 0.09f,
                            claw * 0.5f,
                            null,
                            5
                        );
                    break;
                default:
                    throw a.Fault($"no feet are called '{style}'");
            }
            f.On(lower, Stuff.Skin).Skin(clay, MathF.Max(0.021f, thick / 2.5f));
            if (style == "paw")
                for (int i = -1; i < 2; i += 2)
                    f.On(lower, Stuff.Cloth, 0)
                        .Limb(
                            V(i * thick * 0.36f, ground + thick * 0.72f, thick * 1.5f),
                            V(i * thick * 0.36f, ground + thick * 0.25f, thick * 1.62f),
                            thick * 0.07f,
                            thick * 0.07f,
                            foot * 0.5f,
                            null,
                            4
                        );
        }
    }

    /// <summary>Skull, cheeks and snout.</summary>
    public static void Skull(Figure f, FigureLine a, float r)
    {
        var c = f.HeadCenter;
        Vector3 snout = a.Color("muzzle", "color"),
            mask = a.Color("mask", "color");
        bool masked = a.Has("mask");
        float length = a.Number("snout", 0.3f),
            wide = a.Number("snoutw", 0.42f),
            high = a.Number("snouth", 0.3f),
            y = a.Number("snouty", -0.34f),
            cheeks = a.Number("cheeks", 0.5f),
            flat = a.Number("flat", 1);
        var head = new Flesh().Ball(c, r * V(1, 0.92f * flat, 0.95f), f.Skin);
        foreach (var (_, x) in Sides)
            head.Ball(c + r * V(x * 0.5f, -0.36f, 0.22f), r * V(cheeks, cheeks * 0.85f, cheeks), f.Skin, r * 0.25f);
        head.Ball(c + r * V(0, y, 0.6f + length * 0.5f), r * V(wide, high, 0.3f + length * 0.5f), snout, r * 0.14f);
        Mold(
            f,
            "head",
            head,
            r / 10,
            masked
                ? (p, n, color) =>
                    Vector3.Lerp(
                        color,
                        mask,
                        Step(0.2f, 0, (p.Y - c.Y) / r + 0.5f * MathF.Abs(MathF.Abs(p.X) / r - 0.45f)) * Step(0.05f, 0.35f, n.Z)
                    )
                : null,
            Of(a)
        );
    }
}
