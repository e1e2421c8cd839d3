using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>Small folk that stand upright, coil or swim, and what they carry.</summary>
static class Critters
{
    /// <summary>A pear on two broad feet with its paws before the belly: otters, lizards.</summary>
    [Keyword("upright")]
    public static void Upright(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "otter");
        float r = a.Number("head", 0.34f),
            w = a.Number("wide", 0.2f),
            h = a.Number("high", 0.36f),
            leg = a.Number("legs", 0.07f),
            paw = a.Number("paw", 0.065f);
        f.HeadRadius = r;
        f.Wide = w;
        f.Tall = h;
        f.Skin = a.Color("color", "6f86a8");
        Vector3 belly = a.Color("belly", "ffffff"),
            foot = a.Color("foot", "color");
        f.AddNode("hip", "bob", 0, leg, 0);
        f.AddNode("chest", "hip", 0, h * 0.7f, 0);
        f.AddNode("head", "chest", 0, h * 0.24f, w * 0.12f);
        f.AddNode("tail", "hip", 0, w * 0.55f, -w * 0.6f);
        var body = new Flesh()
            .Ball(V(0, w * 0.85f, 0), V(w * 1.06f, w, w * 0.98f), f.Skin)
            .Limb(V(0, w * 0.8f, 0), V(0, h * 0.95f, w * 0.04f), w * 0.9f, w * 0.62f, f.Skin, null, w * 0.3f);
        Beasts.Mold(
            f,
            "hip",
            body,
            w / 8.5f,
            (p, n, color) => Vector3.Lerp(color, belly, Step(0.36f, 0.62f, n.Z - MathF.Abs(p.X) / w * 0.25f)),
            Beasts.Of(a)
        );
        foreach (var (side, x) in Sides)
        {
            f.AddNode("arm" + side, "hip", x * w * 0.66f, h * 0.72f, w * 0.12f);
            f.AddNode("fore" + side, "arm" + side, x * w * 0.12f, -h * 0.2f, w * 0.3f);
            f.AddNode("leg" + side, "hip", x * w * 0.62f, w * 0.25f, w * 0.2f);
            f.On("arm" + side, Stuff.Skin).Limb(default, V(x * w * 0.12f, -h * 0.2f, w * 0.3f), paw * 0.95f, paw * 0.8f, f.Skin, null, 9);
            f.On("fore" + side, Stuff.Skin)
                .Skin(
                    new Flesh()
                        .Limb(default, V(-x * w * 0.26f, h * 0.04f, w * 0.52f), paw * 0.8f, paw * 0.72f, f.Skin, foot)
                        .Ball(V(-x * w * 0.3f, h * 0.06f, w * 0.6f), new(paw * 1.05f), foot, paw * 0.3f),
                    paw / 3.2f
                );
            float ground = -(leg + w * 0.25f);
            f.On("leg" + side, Stuff.Skin)
                .Skin(
                    new Flesh()
                        .Ball(V(x * w * 0.04f, 0, 0), V(w * 0.46f, w * 0.5f, w * 0.55f), f.Skin)
                        .Ball(V(x * w * 0.14f, ground + paw * 0.6f, w * 0.62f), V(paw * 1.35f, paw * 0.62f, paw * 2), foot, paw * 0.6f),
                    w / 8
                );
            for (int i = -1; i < 2; i += 2)
                f.On("leg" + side, Stuff.Cloth, 0)
                    .Limb(
                        V(x * w * 0.14f + i * paw * 0.45f, ground + paw * 0.85f, w * 0.62f + paw * 1.55f),
                        V(x * w * 0.14f + i * paw * 0.45f, ground + paw * 0.4f, w * 0.62f + paw * 1.85f),
                        paw * 0.07f,
                        paw * 0.07f,
                        foot * 0.55f,
                        null,
                        4
                    );
        }
        Beasts.Skull(f, a, r);
    }

    /// <summary>Something in the paws: a shell, a pebble, a cup.</summary>
    [Keyword("clasp")]
    public static void Clasp(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffb8a0"),
            line = a.Color("line", "e87a6a");
        float size = a.Number("size", 0.085f),
            w = f.Wide;
        var at = V(0, f.Tall * 0.58f, w * 1.32f);
        f.AddNode("held", "hip", at.X, at.Y, at.Z);
        f.On("held", Stuff.Metal)
            .Grid(
                22,
                7,
                (u, v) =>
                {
                    float angle = u * MathF.Tau,
                        open = 0.5f + 0.5f * MathF.Cos(angle),
                        reach = size * (0.55f + 0.6f * open) * (1 + 0.06f * MathF.Cos(angle * 7)) * MathF.Sin(v * MathF.PI);
                    return V(MathF.Sin(angle) * reach, MathF.Cos(angle) * reach, MathF.Cos(v * MathF.PI) * size * 0.4f);
                },
                (u, v) => MathF.Cos(u * MathF.Tau * 7) > 0.2f ? color : line,
                fixedU: true
            );
    }

    /// <summary>A drop of dew.</summary>
    [Keyword("dewdrop")]
    public static void Dewdrop(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 0.2f) * r;
        Vector3 color = a.Color("color", "8fe8ff");
        var at = f.Skins["head"].Hit(f.HeadCenter + r * V(0, a.Number("y", -0.1f), 4), -Vector3.UnitZ);
        f.AddNode("drop", "head", at.X, at.Y, at.Z);
        f.On("drop", Stuff.Jelly)
            .Skin(
                new Flesh()
                    .Ball(V(0, size * 0.8f, size * 0.25f), new(size), color)
                    .Limb(
                        V(0, size * 1.2f, size * 0.25f),
                        V(size * 0.1f, size * 2.3f, size * 0.2f),
                        size * 0.7f,
                        size * 0.1f,
                        color,
                        Vector3.One,
                        size * 0.4f
                    ),
                size / 5
            );
        f.On("drop", Stuff.Glow, 0).Ball(V(size * 0.36f, size * 1.15f, size * 1.05f), size * V(0.26f, 0.34f, 0.12f), Vector3.One, 8, 6);
        f.Shape.Ball(V(-size * 0.4f, size * 0.45f, size * 1.08f), size * V(0.13f, 0.11f, 0.08f), Vector3.One, 6, 4);
    }

    /// <summary>A frill of oiled paper behind the head, with ribs; its node "frill" opens and shuts it.</summary>
    [Keyword("parasol")]
    public static void Parasol(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 1.9f) * r;
        Vector3 color = a.Color("color", "f0583a"),
            band = a.Color("band", "fff0c8"),
            rib = a.Color("rib", "8a4a2a"),
            rim = a.Color("rim", "f2b63c");
        int ribs = a.Count("n", 14);
        var at = f.HeadCenter + r * V(0, -0.12f, -0.25f);
        f.AddNode("frill", "head", at.X, at.Y, at.Z);
        f.On("frill", Stuff.Cloth)
            .Grid(
                ribs * 4,
                12,
                (u, v) =>
                {
                    bool front = v <= 0.5f;
                    float k = front ? v * 2 : 2 - v * 2,
                        angle = u * MathF.Tau,
                        between = MathF.Abs(MathF.Sin(angle * ribs / 2));
                    float reach = size * k * (1 - 0.09f * between * k);
                    return V(
                        MathF.Sin(angle) * reach,
                        MathF.Cos(angle) * reach,
                        -size * 0.34f * k * k + 0.1f * size - size * 0.03f * between * k - (front ? 0 : 0.012f)
                    );
                },
                (u, v) =>
                {
                    float k = v <= 0.5f ? v * 2 : 2 - v * 2,
                        light = v <= 0.5f ? 1 : 0.82f;
                    return (
                            k switch
                            {
                                > 0.93f => rim,
                                > 0.62f and < 0.8f => band,
                                _ => color,
                            }
                        ) * light;
                },
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < ribs; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / ribs);
            Vector3 At(float k) => V(sin * size * k, cos * size * k, -size * 0.34f * k * k + 0.1f * size + 0.006f);
            f.On("frill", Stuff.Cloth, 0.5f).Tube([At(0.3f), At(0.6f), At(0.85f), At(1.03f)], _ => size * 0.013f, _ => rib, 5, 6);
            f.On("frill", Stuff.Metal, 0.6f).Ball(At(1.04f), new(size * 0.035f), rim, 7, 5);
        }
    }

    /// <summary>A small dragon that rises from a coil and ends in smoke.</summary>
    [Keyword("whelp")]
    public static void Whelp(Figure f, FigureLine a)
    {
        Parts.Body.Start(f, a, "whelp");
        float r = a.Number("head", 0.34f),
            w = a.Number("wide", 0.15f),
            h = a.Number("high", 0.42f);
        f.HeadRadius = r;
        f.Wide = w;
        f.Tall = h;
        f.Skin = a.Color("color", "8a8fa8");
        Vector3 belly = a.Color("belly", "f4e0c8"),
            smoke = a.Color("smoke", "e8ecf8"),
            ridge = a.Color("ridge", "ff8a3a");
        f.AddNode("hip", "bob", 0, 0.05f, 0);
        f.AddNode("chest", "hip", 0, h * 0.72f, w * 0.1f);
        f.AddNode("head", "chest", 0, h * 0.2f, w * 0.3f);
        f.AddNode("tail", "hip", 0, h * 0.3f, -w * 0.9f);
        Vector3[] way = [V(0, h * 1.02f, w * 0.5f), V(0, h * 0.72f, w * 0.85f), V(0, h * 0.42f, w * 0.4f), V(0, h * 0.12f, -w * 0.3f)];
        float Thick(float t) => w * Mix(0.86f, 1.24f, Step(0, 0.7f, t));
        var body = new Flesh().Way(way, Thick, t => Vector3.Lerp(f.Skin, smoke, Step(0.8f, 1, t)), 12, w * 0.12f);
        Beasts.Mold(f, "hip", body, w / 5.5f, (p, n, color) => Vector3.Lerp(color, belly, Step(0.4f, 0.65f, n.Z)));
        for (int i = 0; i < 5; i++)
        {
            float y = h * (0.3f + 0.12f * i);
            f.On("hip", Stuff.Cloth, 0)
                .Stroke(
                    body,
                    [V(-w * 0.6f, y + w * 0.08f, w * 2.4f), V(0, y - w * 0.04f, w * 2.6f), V(w * 0.6f, y + w * 0.08f, w * 2.4f)],
                    t => w * 0.055f * Swell(t * 0.8f + 0.1f, 0.4f),
                    _ => belly * 0.7f,
                    7
                );
        }
        // the tail swings up behind and burns out
        Vector3[] back =
        [
            V(0, 0, w * 0.4f),
            V(w * 0.5f, -w * 0.1f, -w * 0.9f),
            V(w * 1.7f, w * 0.7f, -w * 1.5f),
            V(w * 2.5f, w * 2.1f, -w * 1.1f),
            V(w * 2.2f, w * 3.4f, -w * 0.7f),
        ];
        var tail = new Flesh().Way(back, t => w * Mix(0.9f, 0.3f, t), t => Vector3.Lerp(f.Skin, smoke, Step(0.6f, 1, t)), 14, 0.01f);
        f.On("tail", Stuff.Skin, 1, p => Step(0, w * 4, p.Length()) * 0.35f).Skin(tail, w / 5);
        for (int i = 0; i < 11; i++)
        {
            bool upper = i < 5;
            float t = upper ? 0.05f + 0.17f * i : (i - 4.6f) * 0.15f;
            var at = Curve.At(upper ? way : back, t);
            var out1 = upper ? Vector3.Normalize(V(0, 0.3f, -1)) : Vector3.Normalize(V(0.35f - 0.5f * t, 0.8f - t, -0.75f));
            float size = w * (upper ? 1 : 1 - 0.45f * t);
            at += out1 * (upper ? Thick(t) : w * Mix(0.9f, 0.3f, t)) * 0.86f;
            f.On(upper ? "hip" : "tail", Stuff.Metal, 0.8f)
                .Tube(
                    [at, at + out1 * size * 0.4f, at + out1 * size * 0.62f + V(0, size * 0.22f, 0)],
                    k => size * 0.3f * Taper(k, 0.7f),
                    k => Vector3.Lerp(ridge, Vector3.One, k * 0.5f),
                    6,
                    5,
                    0.5f,
                    V(0, 1, 0.2f)
                );
        }
        foreach (var (side, x) in Sides)
        {
            f.AddNode("arm" + side, "hip", x * w * 0.84f, h * 0.66f, w * 0.7f);
            f.On("arm" + side, Stuff.Skin)
                .Skin(
                    new Flesh()
                        .Limb(default, V(x * w * 0.62f, -w * 0.5f, w * 0.4f), w * 0.36f, w * 0.28f, f.Skin)
                        .Limb(
                            V(x * w * 0.62f, -w * 0.5f, w * 0.4f),
                            V(x * w * 0.42f, -w * 0.42f, w * 1.05f),
                            w * 0.28f,
                            w * 0.34f,
                            f.Skin,
                            null,
                            w * 0.1f
                        ),
                    w / 8
                );
            for (int i = -1; i < 2; i++)
                f.On("arm" + side, Stuff.Metal, 0.5f)
                    .Tube(
                        [V(x * w * 0.42f + i * w * 0.17f, -w * 0.46f, w * 1.25f), V(x * w * 0.42f + i * w * 0.22f, -w * 0.6f, w * 1.55f)],
                        k => w * 0.12f * Taper(k, 0.8f),
                        _ => ridge,
                        5,
                        3
                    );
        }
        Beasts.Skull(f, a, r);
        // it stands in its own smoke
        Puffs(
            f,
            "bob",
            [
                (V(0, w * 0.9f, 0), w * 1.35f),
                (V(w * 1.5f, w * 0.66f, w * 0.5f), w * 0.92f),
                (V(-w * 1.5f, w * 0.7f, w * 0.3f), w),
                (V(w * 0.7f, w * 0.5f, w * 1.5f), w * 0.74f),
                (V(-w * 0.8f, w * 0.45f, w * 1.4f), w * 0.66f),
                (V(w * 0.6f, w * 0.66f, -w * 1.3f), w * 0.95f),
                (V(-w * 0.9f, w * 0.6f, -w * 1.2f), w * 0.82f),
                (V(w * 2.4f, w * 0.4f, -w * 0.2f), w * 0.45f),
                (V(-w * 2.4f, w * 0.45f, -w * 0.2f), w * 0.42f),
            ],
            smoke,
            Vector3.Lerp(smoke, f.Skin, 0.75f),
            0.15f
        );
        Puffs(
            f,
            "tail",
            [
                (V(w * 2.1f, w * 3.7f, -w * 0.7f), w * 0.6f),
                (V(w * 1.7f, w * 4.5f, -w * 0.8f), w * 0.5f),
                (V(w * 2.2f, w * 5.2f, -w * 0.9f), w * 0.34f),
                (V(w * 1.9f, w * 5.8f, -w * 0.9f), w * 0.2f),
            ],
            smoke,
            Vector3.Lerp(smoke, ridge, 0.5f),
            0.9f
        );
        f.AddNode("spark", "head", 0, 0.2f, 0.3f);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            f.On("spark", Stuff.Glow)
                .Tube(
                    [default, V(sin, cos, 0.4f) * w * 0.3f, V(sin, cos, 0.9f) * w * 0.62f],
                    k => w * 0.2f * Swell(k * 0.85f + 0.12f, 0.7f),
                    k => Vector3.Lerp(Rgb(0xffe07a), ridge, k),
                    6,
                    5
                );
        }
    }

    /// <summary>Balls of smoke or cloud that run into one another.</summary>
    public static void Puffs(Figure f, string node, (Vector3 At, float Size)[] puffs, Vector3 color, Vector3 low, float sway = 0.4f)
    {
        var clay = new Flesh();
        foreach (var (at, size) in puffs)
            clay.Ball(at, new(size), color, size * 0.35f);
        float foot = puffs.Min(p => p.At.Y - p.Size),
            top = puffs.Max(p => p.At.Y + p.Size);
        f.On(node, Stuff.Cloth, 1, p => Step(foot, top, p.Y) * sway)
            .Skin(clay, puffs.Max(p => p.Size) / 4.2f, (p, n, c) => Vector3.Lerp(c, low, Step(0.1f, -0.7f, n.Y)));
        if (!f.Skins.ContainsKey(node))
            f.Skins[node] = clay;
    }

    /// <summary>Steam in a spiral, from a tail's end or a cup.</summary>
    [Keyword("steam")]
    public static void Steam(Figure f, FigureLine a)
    {
        string node = a.Word("on", "tip");
        float size = a.Number("size", 0.1f),
            x = a.Number("x", 0),
            y = a.Number("y", 0),
            z = a.Number("z", 0);
        Vector3 color = a.Color("color", "ffffff"),
            low = a.Color("low", "ffd8b0");
        int count = a.Count("n", 7);
        Puffs(
            f,
            node,
            [
                .. Enumerable
                    .Range(0, count)
                    .Select(i =>
                    {
                        float k = i / (count - 1f),
                            turn = i * 1.15f;
                        return (
                            V(
                                x + MathF.Sin(turn) * size * (0.25f + 0.75f * k),
                                y + i * size * 0.72f,
                                z + MathF.Cos(turn) * size * (0.2f + 0.5f * k)
                            ),
                            size * (1.1f - 0.78f * k)
                        );
                    }),
            ],
            color,
            low,
            0.9f
        );
    }

    /// <summary>A bubble before the mouth; clips let it grow.</summary>
    [Keyword("bubble")]
    public static void Bubble(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 0.32f) * r;
        f.AddNode("bubble", "head", a.Number("x", 0.3f) * r, f.HeadCenter.Y + a.Number("y", -0.3f) * r, a.Number("z", 1.25f) * r);
        f.On("bubble", Stuff.Jelly, 0.6f).Ball(V(0, 0, size * 0.6f), new(size), a.Color("color", "d8f4ff"), 14, 10);
        f.On("bubble", Stuff.Glow, 0).Ball(V(size * 0.4f, size * 0.4f, size * 1.4f), size * V(0.24f, 0.2f, 0.1f), Vector3.One, 7, 5);
    }

    /// <summary>A bowl of tea that never spills, on the head.</summary>
    [Keyword("teabowl")]
    public static void TeaBowl(Figure f, FigureLine a)
    {
        float r = f.HeadRadius,
            size = a.Number("size", 0.34f) * r;
        Vector3 color = a.Color("color", "f4f8ff"),
            paint = a.Color("paint", "3a6ad8"),
            tea = a.Color("tea", "c86a2a");
        var at = f.Skins["head"].Hit(f.HeadCenter + V(a.Number("x", 0) * r, 2, a.Number("z", 0) * r), -Vector3.UnitY);
        f.AddNode("bowl", "head", at.X, at.Y, at.Z);
        f.On("bowl", Stuff.Metal)
            .Turned(
                [
                    (-0.01f, 0),
                    (-0.01f, size * 0.45f),
                    (size * 0.14f, size * 0.46f),
                    (size * 0.3f, size * 0.8f),
                    (size * 0.75f, size),
                    (size * 1.05f, size * 1.08f),
                    (size * 1.05f, size * 0.98f),
                    (size * 0.85f, size * 0.9f),
                    (size * 0.85f, 0),
                ],
                v =>
                    v switch
                    {
                        > 0.93f => tea,
                        > 0.4f and < 0.52f or < 0.15f => paint,
                        _ => color,
                    },
                18,
                2
            );
        f.On("bowl", Stuff.Glow, 0)
            .Ball(V(size * 0.3f, size * 0.88f, size * 0.3f), size * V(0.2f, 0.02f, 0.12f), Vector3.Lerp(tea, Vector3.One, 0.7f), 7, 4);
        Puffs(
            f,
            "bowl",
            [
                (V(0, size * 1.25f, 0), size * 0.36f),
                (V(size * 0.22f, size * 1.7f, 0), size * 0.28f),
                (V(-size * 0.02f, size * 2.1f, 0), size * 0.2f),
                (V(size * 0.12f, size * 2.42f, 0), size * 0.12f),
            ],
            Vector3.One,
            Rgb(0xffe8d0),
            0.9f
        );
    }

    /// <summary>One big heart-shaped leaf on a stalk.</summary>
    [Keyword("heartleaf")]
    public static void HeartLeaf(Figure f, FigureLine a)
    {
        string node = f.Skins.ContainsKey("head") ? "head" : "hip";
        float r = f.HeadRadius,
            size = a.Number("size", 0.8f) * r;
        Vector3 color = a.Color("color", "4fa84a"),
            vein = a.Color("vein", "c8f08a"),
            stalk = a.Color("stalk", "a85a9a");
        var foot = f.Skins[node].Hit(f.HeadCenter + V(0, 3, -0.05f), -Vector3.UnitY);
        f.AddNode("leaf", node, foot.X, foot.Y, foot.Z);
        for (int i = 0; i < 2; i++)
        {
            float k = i == 0 ? 1 : 0.45f,
                s = i == 0 ? 1 : -1,
                lean = i == 0 ? -0.16f : 0.7f,
                nod = i == 0 ? 0.3f : 0.2f;
            var top = V(s * size * (i == 0 ? 0.05f : 0.34f), size * (i == 0 ? 0.5f : 0.3f), -size * (i == 0 ? 0.3f : 0.1f));
            f.On("leaf", Stuff.Skin)
                .Tube([V(0, -0.03f, 0), V(s * size * 0.02f, size * 0.22f, -size * 0.1f), top], _ => size * 0.075f, _ => stalk, 7, 6);
            var turn = Quaternion.CreateFromYawPitchRoll(0, nod, lean);
            f.On("leaf", Stuff.Cloth, 1, p => Step(0, size * 1.4f, (p - top).Length()) * 0.3f)
                .Grid(
                    36,
                    10,
                    (u, v) =>
                    {
                        bool upper = v <= 0.5f;
                        float far = upper ? v * 2 : 2 - v * 2,
                            angle = u * MathF.Tau;
                        // a heart whose point looks ahead
                        float hx = MathF.Pow(MathF.Sin(angle), 3) * 1.05f,
                            hz =
                                -(13 * MathF.Cos(angle) - 5 * MathF.Cos(2 * angle) - 2 * MathF.Cos(3 * angle) - MathF.Cos(4 * angle)) / 14f;
                        float px = hx * far,
                            pz = hz * far;
                        float py = -0.2f * px * px - 0.2f * pz * pz + 0.12f * MathF.Abs(px) + 0.03f * MathF.Cos(angle * 9) * far;
                        return top + Vector3.Transform(size * k * 1.1f * V(px, py - (upper ? 0 : 0.03f), pz + 0.32f), turn);
                    },
                    (u, v) =>
                    {
                        float far = v <= 0.5f ? v * 2 : 2 - v * 2;
                        bool ray = MathF.Abs(MathF.Sin(u * MathF.Tau * 4)) < 0.2f && far < 0.85f;
                        if (v > 0.5f)
                            return color * 0.7f;
                        if (far > 0.92f)
                            return Vector3.Lerp(color, vein, 0.6f);
                        if (ray || far < 0.1f)
                            return vein;
                        return color;
                    },
                    fixedU: true,
                    fixedV: true
                );
        }
    }

    /// <summary>Rings of a root, drawn round a soft ball.</summary>
    [Keyword("rings")]
    public static void Rings(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "8a5aa0");
        float r = f.HeadRadius,
            thick = a.Number("thick", 0.022f) * r;
        int count = a.Count("n", 4);
        var body = f.Skins["hip"];
        for (int i = 0; i < count; i++)
        for (int part = 0; part < 4; part++)
        {
            float y = Mix(a.Number("from", 0.72f), a.Number("to", 0.3f), i / (count - 1f)),
                start = part * 1.57f + i * 0.8f,
                span = 1.25f - 0.22f * ((part + i) % 3);
            Vector3 At(float angle)
            {
                var way = V(MathF.Sin(angle), 0, MathF.Cos(angle));
                return body.Hit(f.HeadCenter + way * r * 3 + V(0, r * (y + 0.03f * MathF.Sin(angle * 3)), 0), -way);
            }
            f.On("hip", Stuff.Skin, 0)
                .Stroke(
                    body,
                    [At(start), At(start + span * 0.33f), At(start + span * 0.66f), At(start + span)],
                    t => thick * Swell(t * 0.86f + 0.07f, 0.5f),
                    _ => color,
                    12,
                    0.4f
                );
        }
    }

    /// <summary>A dragonfly that rests on a tail.</summary>
    [Keyword("dragonfly")]
    public static void Dragonfly(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "2fb8d8"),
            wing = a.Color("wing", "d8f8ff");
        float size = a.Number("size", 0.1f),
            x = a.Number("x", 0),
            y = a.Number("y", 0),
            z = a.Number("z", 0);
        string node = a.Word("on", "tip");
        f.AddNode("fly", node, x, y, z);
        f.On("fly", Stuff.Metal, 0.7f)
            .Limb(V(0, 0, size * 0.5f), V(0, size * 0.25f, -size * 1.3f), size * 0.17f, size * 0.07f, color, color * 0.7f, 7);
        f.Shape.Ball(V(0, size * 0.02f, size * 0.72f), V(size * 0.26f, size * 0.2f, size * 0.2f), color * 1.1f, 8, 6);
        foreach (var (_, s) in Sides)
        foreach (float back in (float[])[0.25f, -0.2f])
            f.On("fly", Stuff.Glow, 0.5f)
                .Tube(
                    [
                        V(0, size * 0.12f, size * back),
                        V(s * size * 0.8f, size * 0.5f, size * (back * 1.6f)),
                        V(s * size * 1.5f, size * 0.62f, size * back * 2.4f),
                    ],
                    t => size * 0.25f * Swell(MathF.Pow(t, 1.3f) * 0.85f + 0.1f, 0.7f),
                    _ => wing,
                    7,
                    6,
                    0.14f,
                    V(0, 0.2f, 1)
                );
    }

    /// <summary>A shell that is an inkstone: a carved rim, a pool of ink, a brush at rest.</summary>
    [Keyword("inkshell")]
    public static void InkShell(Figure f, FigureLine a)
    {
        float w = a.Number("size", 1.2f) * f.Wide,
            l = a.Number("long", 1.15f) * w,
            y = a.Number("y", 0.1f) * f.Wide,
            h = a.Number("high", 0.75f) * w;
        Vector3 stone = a.Color("color", "3f4668"),
            light = a.Color("light", "6a78a8"),
            rim = a.Color("rim", "e0b04a"),
            ink = a.Color("ink", "1a1a3a"),
            shine = a.Color("shine", "6a8aff"),
            red = a.Color("red", "d8402f");
        var clay = new Flesh().Ball(V(0, y, 0), V(w, h, l), stone);
        f.On("hip", Stuff.Metal)
            .Turned(
                [
                    (y - h * 0.22f, 0),
                    (y - h * 0.2f, w * 0.9f),
                    (y - h * 0.08f, w * 1.06f),
                    (y + h * 0.06f, w * 1.05f),
                    (y + h * 0.36f, w * 0.97f),
                    (y + h * 0.68f, w * 0.77f),
                    (y + h * 0.9f, w * 0.58f),
                    (y + h * 0.91f, w * 0.49f),
                    (y + h * 0.78f, w * 0.45f),
                    (y + h * 0.78f, 0),
                ],
                v =>
                    v switch
                    {
                        > 0.13f and < 0.3f => rim,
                        > 0.64f and < 0.79f => light,
                        _ => stone,
                    },
                26,
                2,
                l / w
            );
        // plates, as on any turtle
        (float Height, float Radius)[] side =
        [
            (y + h * 0.04f, w * 1.06f),
            (y + h * 0.36f, w * 0.98f),
            (y + h * 0.66f, w * 0.79f),
            (y + h * 0.84f, w * 0.65f),
        ];
        const int plates = 8;
        for (int i = 0; i < plates * 2; i++)
        {
            bool upper = i >= plates;
            float middle = upper ? 0.78f : 0.3f,
                tall = upper ? 0.2f : 0.27f;
            f.On("hip", Stuff.Metal, 0.6f)
                .Grid(
                    12,
                    5,
                    (u, v) =>
                    {
                        // six corners, and in to a raised middle
                        float corner = MathF.PI / 6,
                            turn = u * MathF.Tau,
                            far = (1 - v) * MathF.Cos(corner) / MathF.Cos((turn + corner) % (2 * corner) - corner) * 1.04f;
                        var (height, radius) = Curve.At(side, Math.Clamp(middle + tall * far * MathF.Cos(turn), 0, 1));
                        float angle = (i + (upper ? 0.5f : 0) + 0.5f * far * MathF.Sin(turn)) * MathF.Tau / plates,
                            out1 = radius + w * (v < 0.1f ? -0.02f : 0.03f + 0.035f * v);
                        return V(MathF.Sin(angle) * out1, height, MathF.Cos(angle) * out1 * l / w);
                    },
                    (_, v) => v < 0.3f ? light * 0.75f : Vector3.Lerp(light, stone, 0.2f),
                    fixedU: true,
                    fixedV: true
                );
        }
        float level = y + h * 0.83f;
        f.On("hip", Stuff.Metal, 0)
            .Turned([(level, 0), (level, w * 0.47f), (level - 0.02f, w * 0.47f), (level - 0.02f, 0)], _ => ink, 24, 1, l / w);
        foreach (float ring in (float[])[0.14f, 0.27f])
            f.On("hip", Stuff.Glow, 0).Ring(V(-w * 0.1f, level + 0.002f, l * 0.08f), w * ring, w * 0.014f, shine, 20, 4, 0.3f, l / w);
        f.Shape.Ball(V(w * 0.2f, level + 0.003f, -l * 0.2f), V(w * 0.12f, 0.004f, w * 0.05f), Vector3.One, 8, 4);
        // the brush lies across the rim
        Vector3 from = V(-w * 0.95f, level + h * 0.42f, -l * 0.34f),
            to = V(w * 0.5f, level + h * 0.14f, l * 0.06f),
            way = Vector3.Normalize(to - from);
        f.On("hip", Stuff.Hair, 0.9f).Limb(from, to, w * 0.06f, w * 0.07f, Rgb(0xd8904a), null, 8);
        f.On("hip", Stuff.Metal, 0.7f).Limb(to, to + way * w * 0.07f, w * 0.085f, w * 0.085f, rim, null, 8);
        f.On("hip", Stuff.Hair)
            .Tube(
                [to + way * w * 0.1f, to + way * w * 0.3f, to + way * w * 0.52f - V(0, h * 0.06f, 0)],
                t => w * 0.13f * Swell(t * 0.74f + 0.26f, 0.6f),
                t => Vector3.Lerp(Rgb(0xfff4e0), ink, Step(0.2f, 0.5f, t)),
                9,
                8
            );
        f.On("hip", Stuff.Cloth, 0.6f, p => 0.5f)
            .Tube(
                [from, from - V(w * 0.1f, h * 0.3f, 0), from - V(w * 0.06f, h * 0.75f, 0.02f)],
                t => w * (t < 0.5f ? 0.02f : 0.05f),
                _ => red,
                5,
                6
            );
    }
}
