using System.Numerics;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Curve;
using static ContentBuilder.Figures.Parts.Tones;

namespace ContentBuilder.Figures.Parts;

/// <summary>A dragon from the egg on. Its body bends with nodes "s1" at the tail up to the one that carries the head.</summary>
static class Dragon
{
    /// <summary>A way through the air with a back and two sides, and the nodes along it.</summary>
    sealed class Spine
    {
        const int Steps = 240;

        readonly Figure m_figure;
        readonly Vector3[] m_way;
        readonly Vector3[] m_up = new Vector3[Steps + 1];

        public Spine(Figure figure, Vector3[] way, int count, int rest)
        {
            (m_figure, m_way, Count) = (figure, way, count);
            var up = Vector3.UnitY;
            for (int i = 0; i <= Steps; i++)
            {
                var ahead = Ahead(i / (float)Steps);
                up += Vector3.UnitY * 0.06f; // it rights itself wherever it does not climb
                m_up[i] = up = Vector3.Normalize(up - ahead * Vector3.Dot(up, ahead));
            }
            // from where it rests to both ends
            figure.AddNode(Name(rest), "bob", Stand(rest).X, Stand(rest).Y, Stand(rest).Z);
            for (int i = rest - 1; i >= 0; i--)
                Add(i, i + 1);
            for (int i = rest + 1; i < count; i++)
                Add(i, i - 1);
        }

        public int Count { get; }

        void Add(int node, int parent)
        {
            var at = Stand(node) - Stand(parent);
            m_figure.AddNode(Name(node), Name(parent), at.X, at.Y, at.Z);
        }

        public static string Name(int node) => $"s{node + 1}";

        public int NodeAt(float t) => Math.Clamp((int)MathF.Round(t * (Count - 1)), 0, Count - 1);

        public Vector3 Stand(int node) => At(node / (Count - 1f));

        public Vector3 At(float t) => Curve.At(m_way, Math.Clamp(t, 0, 1));

        public Vector3 Ahead(float t) => Vector3.Normalize(At(t + 0.01f) - At(t - 0.01f));

        public Vector3 Up(float t) => m_up[Math.Clamp((int)(t * Steps), 0, Steps)];

        public Vector3 Side(float t) => Vector3.Cross(Up(t), Ahead(t));

        /// <summary>What follows is given as if the figure had one node, but bends with the body at t.</summary>
        public Sculptor On(float t, Stuff stuff, float line = 1, float sway = 0)
        {
            var shape = m_figure.On(Name(NodeAt(t)), stuff, line, _ => sway);
            shape.Place = Matrix4x4.CreateTranslation(-Stand(NodeAt(t)));
            return shape;
        }
    }

    /// <summary>Ways from the tail to the neck, how thick the body is, and where it rests on the ground.</summary>
    static (Vector3[] Way, float Thick, int Count, int Middle) Pose(FigureLine a) =>
        a.Word("pose", "rising") switch
        {
            "curled" => (
                [
                    V(1.05f, 0.95f, 0.3f),
                    V(1.0f, 0.5f, 0.1f),
                    V(0.9f, 0.2f, 0.35f),
                    V(0.4f, 0.17f, 0.66f),
                    V(-0.25f, 0.18f, 0.62f),
                    V(-0.66f, 0.2f, 0.14f),
                    V(-0.42f, 0.22f, -0.36f),
                    V(0.08f, 0.32f, -0.34f),
                    V(0.16f, 0.56f, -0.08f),
                    V(0.04f, 0.86f, 0.04f),
                    V(0, 1.16f, 0.02f),
                ],
                0.22f,
                11,
                4
            ),
            "rising" => (
                [
                    V(1.5f, 1.12f, 0.1f),
                    V(1.34f, 0.62f, -0.1f),
                    V(1.2f, 0.28f, 0.34f),
                    V(0.6f, 0.25f, 0.82f),
                    V(-0.25f, 0.26f, 0.86f),
                    V(-1.02f, 0.3f, 0.42f),
                    V(-1.08f, 0.42f, -0.34f),
                    V(-0.4f, 0.62f, -0.78f),
                    V(0.44f, 0.94f, -0.66f),
                    V(0.78f, 1.36f, -0.3f),
                    V(0.44f, 1.78f, -0.16f),
                    V(0.04f, 1.9f, 0),
                ],
                0.235f,
                13,
                4
            ),
            "stage" => (
                [
                    V(-2.1f, 1.75f, 0.5f),
                    V(-2.06f, 1.0f, 0.25f),
                    V(-1.9f, 0.46f, 0.6f),
                    V(-1.15f, 0.32f, 1.45f),
                    V(0.1f, 0.32f, 1.76f),
                    V(1.35f, 0.34f, 1.32f),
                    V(1.98f, 0.42f, 0.2f),
                    V(1.5f, 0.52f, -1.0f),
                    V(0.3f, 0.64f, -1.5f),
                    V(-0.95f, 0.78f, -1.1f),
                    V(-1.4f, 0.94f, -0.1f),
                    V(-0.85f, 1.04f, 0.72f),
                    V(0.15f, 1.12f, 0.95f),
                    V(1.0f, 1.26f, 0.45f),
                    V(1.08f, 1.5f, -0.4f),
                    V(0.5f, 1.84f, -0.86f),
                    V(-0.12f, 2.3f, -0.8f),
                    V(-0.24f, 2.82f, -0.52f),
                    V(-0.02f, 3.14f, -0.08f),
                ],
                0.34f,
                20,
                6
            ),
            var other => throw a.Fault($"no dragon lies '{other}'"),
        };

    /// <summary>Body, legs and head. Below "ink" (0 to 1 from the tail) it is not jade but ink.</summary>
    [Keyword("dragon")]
    public static void Body(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "3fc493"),
            deep = a.Color("deep", "137a64"),
            pale = a.Color("pale", "c4f7d2"),
            belly = a.Color("belly", "fff0c0"),
            fin = a.Color("fin", "f4bf48"),
            tip = a.Color("tip", "ff8a3a"),
            claw = a.Color("claw", "fff6e0"),
            ink = a.Color("inky", "241f38"),
            wash = a.Color("wash", "8088b0");
        float border = a.Number("ink", 0);
        var (way, thick, count, rest) = Pose(a);
        thick *= a.Number("thick", 1);
        var spine = new Spine(f, way, count, rest);
        float Radius(float t) => thick * Mix(0.2f, 1, Step(-0.05f, 0.42f, t)) * Mix(1, 0.84f, Step(0.75f, 1, t));
        // ink creeps up in long tongues
        float Ink(float u, float t) =>
            border <= 0
                ? 0
                : 1 - Step(-0.012f, 0.012f, t - border - 0.075f * MathF.Sin(u * MathF.Tau * 3 + 1) - 0.04f * MathF.Sin(u * MathF.Tau * 7));

        int around = 18,
            along = way.Length * 12,
            first = f.Shape.Corners.Count;
        f.On("bob", Stuff.Skin)
            .Grid(
                around,
                along,
                (u, t) =>
                {
                    var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                    float r = t is <= 0 or >= 1
                        ? 0.01f
                        : Radius(t) * (sin < -0.4f ? 1 + 0.04f * MathF.Cos(t * along * MathF.PI / 1.5f) : 1);
                    return spine.At(t) + (spine.Side(t) * cos + spine.Up(t) * sin) * r;
                },
                (u, t) =>
                    MathF.Sin(u * MathF.Tau) < -0.45f
                        ? Vector3.Lerp(belly, Vector3.Lerp(wash, ink, 0.35f), Ink(u, t)) * ((int)(t * along + 0.5f) % 3 == 0 ? 0.74f : 1)
                        : Vector3.Lerp(deep, ink * 0.6f, Ink(u, t)),
                fixedU: true,
                fixedV: true
            );
        f.Shape.Share(first, i =>
        {
            int node = spine.NodeAt(i / (around + 1) / (float)along);
            return (f.Find(Spine.Name(node)), spine.Stand(node));
        });

        float length = 0;
        for (int i = 1; i <= 60; i++)
            length += (spine.At(i / 60f) - spine.At((i - 1) / 60f)).Length();
        int row = 0;
        for (float t = 0.015f; t < 0.995f; row++)
        {
            float r = Radius(t),
                size = r * 0.36f;
            for (int i = 0; i < 9; i++)
            {
                float u = (-0.058f + (i + 0.5f * (row % 2)) * 0.0725f) % 1;
                var (sin, cos) = MathF.SinCos(u * MathF.Tau);
                if (sin < -0.42f)
                    continue;
                Vector3 outward = spine.Side(t) * cos + spine.Up(t) * sin,
                    ahead = spine.Ahead(t),
                    across = Vector3.Cross(outward, ahead);
                float noise = MathF.Sin(row * 12.9f + i * 78.2f) * 43758.5f,
                    chance = noise - MathF.Floor(noise);
                var jade =
                    chance > 0.965f
                        ? fin
                        : Vector3.Lerp(color, chance > 0.72f ? pale : deep, chance > 0.72f ? 0.42f : 0.35f * (1 - sin) * chance);
                var black = chance > 0.95f ? fin : Vector3.Lerp(ink, wash, chance > 0.7f ? 0.5f : 0.12f + 0.2f * chance);
                spine
                    .On(t, Stuff.Skin)
                    .Leaf(
                        spine.At(t) + outward * r * 1.03f - spine.Stand(spine.NodeAt(t)),
                        (-ahead + outward * 0.2f) * size * 1.15f,
                        across * size * 0.95f,
                        Vector3.Normalize(outward - ahead * 0.25f),
                        Vector3.Lerp(jade, black, Ink(u, t))
                    );
            }
            t += size * 1.12f / length;
        }
        f.Shape.Place = Matrix4x4.Identity;

        int fins = (int)(way.Length * 2.2f);
        for (int i = 1; i < fins; i++)
        {
            float t = i / (float)fins,
                size = Radius(t) * (i % 2 == 0 ? 1.25f : 0.95f);
            Vector3 up = spine.Up(t),
                back = -spine.Ahead(t),
                at = spine.At(t) + up * Radius(t) * 0.85f;
            var (from, to) = t < border ? (ink, wash) : (fin, tip);
            spine
                .On(t, Stuff.Hair, 0.9f, 0.15f)
                .Tube(
                    [
                        at,
                        at + up * size * 0.45f + back * size * 0.2f,
                        at + up * size * 0.8f + back * size * 0.75f,
                        at + up * size * 0.95f + back * size * 1.35f,
                    ],
                    x => size * 0.4f * Taper(x, 0.75f) * MathF.Min(1, 0.6f + x * 3),
                    x => Vector3.Lerp(from, to, x),
                    6,
                    8,
                    0.4f,
                    back
                );
        }
        // the tail ends like a brush
        for (int i = 0; i < 7; i++)
        {
            float k = i / 6f * 2 - 1,
                size = thick * (border > 0 ? 3.9f : 3.1f) * (1 - 0.28f * MathF.Abs(k));
            Vector3 back = -spine.Ahead(0.01f),
                side = Vector3.Normalize(Vector3.Cross(back, V(0, 0, 1)) + V(0.001f, 0, 0)),
                flow = Vector3.Normalize(back + side * k * 0.75f);
            var (from, to) = border > 0 ? (ink, wash) : (fin, tip);
            var at = spine.At(0) - back * 0.06f;
            if (border > 0)
            {
                spine.On(0, Stuff.Hair, 0.8f, 0.5f).Stroke(at, flow, side, size * 1.15f, thick * 0.17f, thick * k * 0.9f, ink, wash, i, 3);
                continue;
            }
            spine
                .On(0, Stuff.Hair, 0.9f, 0.5f)
                .Tube(
                    [
                        at,
                        at + flow * size * 0.4f + side * k * size * 0.12f,
                        at + flow * size * 0.8f,
                        at + flow * size + side * (k >= 0 ? 0.2f : -0.2f) * size,
                    ],
                    x => thick * 0.5f * Swell(MathF.Pow(x, 0.85f) * 0.86f + 0.12f, 0.8f),
                    x => Vector3.Lerp(from, to, Step(0.3f, 1, x)),
                    6,
                    10,
                    0.5f,
                    side
                );
        }
        foreach (float t in (float[])[a.Number("hind", 0.4f), a.Number("fore", 0.8f)])
        foreach (var (side, s) in Sides)
            Leg(spine, t, s, Radius(t) * a.Number("legs", 1.15f), t < border ? ink : color, t < border ? wash : pale, claw);
        f.Shape.Place = Matrix4x4.Identity;

        f.HeadRadius = a.Number("head", 0.42f);
        f.AddNode("head", Spine.Name(count - 1), 0, -f.HeadRadius * 0.62f, f.HeadRadius * 0.3f);
        first = f.Shape.Corners.Count;
        Head(f, a.Has("baby"), color, a.Color("muzzle", "color"), deep, pale, fin, tip, claw);
        // half of its face is not painted yet, or painted over
        if (a.Has("half"))
            f.Shape.Tint(first, (at, c) => at.X > 0.001f && c.Y > c.X ? Vector3.Lerp(ink, wash, Step(0.5f, 1, c.X) * 0.7f) : c);
    }

    static void Leg(Spine spine, float t, float s, float r, Vector3 color, Vector3 pale, Vector3 claw)
    {
        Vector3 side = spine.Side(t) * s,
            ahead = spine.Ahead(t),
            hip = spine.At(t) + side * r * 0.8f,
            down = -Vector3.UnitY;
        Vector3 knee = hip + side * r * 0.75f - down * r * 0.3f - ahead * r * 0.45f,
            foot = knee + side * r * 0.35f + down * r * 1.5f + ahead * r * 0.65f;
        foot.Y = MathF.Max(foot.Y, r * 0.3f);
        spine.On(t, Stuff.Skin).Limb(hip, knee, r * 0.5f, r * 0.34f, color, null, 9);
        spine.On(t, Stuff.Skin).Limb(knee, foot, r * 0.32f, r * 0.25f, color, pale, 9);
        spine
            .On(t, Stuff.Hair, 0.8f, 0.2f)
            .Tube(
                [knee, knee - ahead * r * 0.7f + V(0, r * 0.15f, 0), knee - ahead * r * 1.3f + V(0, r * 0.5f, 0)],
                x => r * 0.22f * Taper(x, 0.7f),
                _ => pale,
                6,
                6,
                0.5f
            );
        for (int i = -1; i < 2; i++)
        {
            var way = Vector3.Normalize(ahead + side * i * 0.7f + down * 0.25f);
            spine.On(t, Stuff.Skin, 0.8f).Limb(foot, foot + way * r * 0.5f, r * 0.2f, r * 0.15f, pale, null, 7);
            spine
                .On(t, Stuff.Metal, 0.7f)
                .Tube(
                    [foot + way * r * 0.5f, foot + way * r * 0.85f, foot + way * r * 1.0f + down * r * 0.28f],
                    x => r * 0.15f * Taper(x, 0.7f),
                    _ => claw,
                    6,
                    5
                );
        }
    }

    static void Head(
        Figure f,
        bool baby,
        Vector3 color,
        Vector3 muzzle,
        Vector3 deep,
        Vector3 pale,
        Vector3 gold,
        Vector3 tip,
        Vector3 tooth
    )
    {
        float r = f.HeadRadius,
            long1 = baby ? 0.72f : 1;
        var c = f.HeadCenter;
        f.On("head", Stuff.Skin);
        Parts.Body.FaceBall(f, c, r, p => V(p.X * 1.02f, p.Y * 0.92f, p.Z), color, baby ? muzzle : null, 48);
        Vector3 Snout(float x, float y, float z) => c + r * V(x, y, 0.3f + (z - 0.3f) * long1);
        var light = Vector3.Lerp(muzzle, pale, 0.55f);
        f.On("head", Stuff.Skin)
            .Tube(
                [Snout(0, -0.38f, 0.3f), Snout(0, -0.4f, 0.9f), Snout(0, -0.34f, 1.5f)],
                x => r * (x < 0.93f ? Mix(0.64f, 0.5f, x) : 0.4f),
                x => Vector3.Lerp(muzzle, light, x),
                20,
                14,
                0.6f
            );
        f.AddNode("jaw", "head", 0, c.Y - r * 0.56f, c.Z + r * 0.4f);
        f.On("jaw", Stuff.Skin)
            .Tube(
                [V(0, -0.04f, -0.2f) * r, V(0, -0.16f, 0.35f * long1) * r, V(0, -0.1f, 0.9f * long1) * r],
                x => r * (x < 0.9f ? Mix(0.5f, 0.38f, x) : 0.28f),
                _ => Vector3.Lerp(muzzle, pale, 0.8f),
                16,
                9,
                0.5f
            );
        f.On("jaw", Stuff.Cloth, 0).Ball(V(0, 0.05f, 0.42f * long1) * r, V(0.3f, 0.06f, 0.4f * long1) * r, V(0.86f, 0.25f, 0.32f), 10, 6);
        foreach (var (_, s) in Sides)
        {
            f.On("head", Stuff.Skin, 0).Ball(Snout(s * 0.25f, -0.18f, 1.36f), r * V(0.2f, 0.13f, 0.2f), light, 12, 9);
            f.On("head", Stuff.Cloth, 0)
                .Tube(
                    [Snout(s * 0.15f, -0.2f, 1.585f), Snout(s * 0.26f, -0.15f, 1.57f), Snout(s * 0.35f, -0.19f, 1.5f)],
                    _ => r * 0.035f,
                    _ => deep * 0.35f,
                    6,
                    7
                );
            if (baby)
            {
                // stumps of horns, and cheeks
                f.On("head", Stuff.Metal)
                    .Tube(
                        [c + r * V(s * 0.5f, 0.7f, 0.3f), c + r * V(s * 0.66f, 1.06f, 0.3f), c + r * V(s * 0.78f, 1.25f, 0.2f)],
                        x => r * 0.17f * MathF.Sqrt(MathF.Max(0, 1 - x * x)) + 0.001f,
                        x => Vector3.Lerp(gold, Vector3.One, x * 0.5f),
                        9,
                        8
                    );
                for (int i = 0; i < 2; i++)
                    f.On("head", Stuff.Hair, 0.9f, _ => 0.2f)
                        .Tube(
                            [
                                c + r * V(s * 0.86f, -0.1f - 0.24f * i, 0.06f),
                                c + r * V(s * 1.2f, 0.02f - 0.3f * i, -0.06f),
                                c + r * V(s * 1.5f, 0.3f - 0.42f * i, -0.2f),
                            ],
                            x => r * 0.22f * Swell(x * 0.84f + 0.14f, 0.7f),
                            x => Vector3.Lerp(gold, tip, x),
                            7,
                            8,
                            0.5f
                        );
                continue;
            }
            f.On("head", Stuff.Metal, 0.7f)
                .Tube(
                    [Snout(s * 0.36f, -0.56f, 1.2f), Snout(s * 0.38f, -0.78f, 1.24f), Snout(s * 0.36f, -0.95f, 1.18f)],
                    x => r * 0.095f * Taper(x, 0.6f),
                    _ => tooth,
                    7,
                    5
                );
            // brows like small flames
            f.On("head", Stuff.Hair, 0.9f)
                .Tube(
                    [
                        c + r * V(s * 0.12f, 0.26f, 0.99f),
                        c + r * V(s * 0.48f, 0.5f, 0.92f),
                        c + r * V(s * 0.88f, 0.7f, 0.55f),
                        c + r * V(s * 1.22f, 1.12f, 0.3f),
                    ],
                    x => r * 0.15f * Swell(x * 0.86f + 0.12f, 0.7f),
                    x => Vector3.Lerp(gold, tip, x),
                    7,
                    9,
                    0.7f
                );
            for (int i = 0; i < 3; i++)
                f.On("head", Stuff.Hair, 0.9f, _ => 0.3f)
                    .Tube(
                        [
                            c + r * V(s * 0.62f, -0.3f - 0.12f * i, 0.5f - 0.2f * i),
                            c + r * V(s * 1.06f, -0.42f - 0.2f * i, 0.4f - 0.3f * i),
                            c + r * V(s * (1.5f - 0.1f * i), -0.28f - 0.32f * i, 0.14f - 0.3f * i),
                        ],
                        x => r * 0.2f * Swell(x * 0.84f + 0.14f, 0.7f),
                        x => Vector3.Lerp(gold, tip, x),
                        6,
                        8,
                        0.5f
                    );
        }
        for (int i = -1; i < 2 && !baby; i++)
            f.On("jaw", Stuff.Hair, 0.9f, _ => 0.4f)
                .Tube(
                    [r * V(i * 0.16f, -0.22f, 0.6f), r * V(i * 0.24f, -0.66f, 0.66f), r * V(i * 0.16f, -1.15f + 0.2f * MathF.Abs(i), 0.4f)],
                    x => r * 0.16f * Swell(x * 0.84f + 0.14f, 0.7f),
                    x => Vector3.Lerp(gold, tip, x),
                    6,
                    7,
                    0.6f
                );
    }

    /// <summary>A mane of brush strokes round the back of the head.</summary>
    [Keyword("brushmane")]
    public static void Strokes(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "241f38"),
            tip = a.Color("tip", "8088b0");
        float r = f.HeadRadius,
            length = a.Number("long", 1);
        int count = a.Count("n", 13);
        var c = f.HeadCenter;
        for (int ring = 0; ring < 3; ring++)
        for (int i = 0; i < count; i++)
        {
            float angle = ((i + ring * 0.5f) / count * 2 - 1) * (ring < 2 ? 2.5f : 3.1f);
            var (sin, cos) = MathF.SinCos(angle);
            var way = Vector3.Normalize(
                V(
                    sin,
                    cos,
                    ring switch
                    {
                        0 => -0.2f,
                        1 => -0.6f,
                        _ => -1.7f,
                    }
                )
            );
            f.On("head", Stuff.Hair, 0.9f, p => (p - c).Length() / r * 0.16f)
                .Stroke(
                    c + way * r * 0.6f + V(0, 0, -0.2f * r),
                    way,
                    V(cos, -sin, 0) * (sin < 0 ? -1 : 1),
                    r * length * (1.5f + 0.5f * MathF.Max(0, cos) + 0.2f * MathF.Sin(i * 2.4f)),
                    r * 0.13f,
                    r * (0.28f + 0.1f * MathF.Sin(i * 1.7f)),
                    color,
                    tip,
                    i,
                    3
                );
        }
    }

    /// <summary>Eyes far too large for their owner: "eyeR" and "eyeL" blink, "lookR" and "lookL" wander.</summary>
    [Keyword("bigeyes")]
    public static void BigEyes(Figure f, FigureLine a)
    {
        Vector3 iris = a.Color("iris", "ffb32a"),
            lid = a.Color("lid", "62d6a0"),
            deep = a.Color("deep", "7a3a1a");
        float r = f.HeadRadius,
            size = a.Number("size", 0.42f) * r;
        foreach (var (side, s) in Sides)
        {
            var at = f.HeadCenter + r * V(s * 0.46f, 0.12f, 0.66f);
            f.On("head", Stuff.Skin).Ball(at + V(0, 0.24f, -0.45f) * size, new(size * 1.14f), lid, 16, 11);
            f.AddNode("eye" + side, "head", at.X, at.Y, at.Z);
            f.On("eye" + side, Stuff.Glow, 0.7f).Ball(default, V(1, 1.06f, 0.94f) * size, Vector3.One * 0.97f, 18, 13);
            f.AddNode("look" + side, "eye" + side, 0, 0, 0);
            var look = Vector3.Normalize(V(s * 0.1f, 0, 1));
            f.On("look" + side, Stuff.Glow, 0)
                .Ball(look * size * 0.3f, V(0.82f, 0.88f, 0.74f) * size, Vector3.Lerp(iris, deep, 0.35f), 18, 12, iris);
            f.On("look" + side, Stuff.Cloth, 0).Ball(look * size * 0.5f, V(0.6f, 0.68f, 0.6f) * size, Dark * 0.6f, 14, 10);
            f.On("look" + side, Stuff.Glow, 0).Ball(V(-0.24f, 0.38f, 0.98f) * size, V(0.22f, 0.25f, 0.12f) * size, Vector3.One, 10, 8);
            f.Shape.Ball(V(0.24f, -0.28f, 1.02f) * size, V(0.1f, 0.1f, 0.08f) * size, Vector3.One, 8, 6);
        }
    }

    /// <summary>A pearl that burns, before the chest.</summary>
    [Keyword("firepearl")]
    public static void Pearl(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "ffe9a0"),
            flame = a.Color("flame", "ff6a3a");
        float size = a.Number("size", 0.16f);
        f.AddNode("pearl", "bob", a.Number("x", 0), a.Number("y", 1), a.Number("z", 0.6f));
        f.On("pearl", Stuff.Glow, 0.9f).Ball(default, new(size), color, 16, 11);
        f.Shape.Ball(V(-0.3f, 0.35f, 0.72f) * size, V(0.25f, 0.22f, 0.2f) * size, Vector3.One, 8, 6);
        for (int i = 0; i < 6; i++)
        {
            float k = i / 5f * 2 - 1;
            f.On("pearl", Stuff.Glow, 0.8f, p => Step(0, size * 3, p.Y))
                .Tube(
                    [
                        V(k * 0.85f, -0.2f, -0.4f) * size,
                        V(k * 1.35f, 0.9f, -0.5f) * size,
                        V(k * 0.9f, 1.8f - 0.5f * MathF.Abs(k), -0.5f) * size,
                        V(k * 1.2f + 0.2f, 2.7f - 0.9f * MathF.Abs(k), -0.5f) * size,
                    ],
                    x => size * 0.42f * Taper(x, 0.8f),
                    x => Vector3.Lerp(color, flame, Step(0, 0.7f, x)),
                    6,
                    8
                );
        }
    }

    /// <summary>Low clouds round whatever lies on them; they are "cloud1" to "cloud3".</summary>
    [Keyword("clouds")]
    public static void Clouds(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "f6fdff"),
            low = a.Color("low", "a8d4e4");
        float wide = a.Number("wide", 1.8f),
            size = a.Number("size", 0.3f);
        int count = a.Count("n", 6);
        for (int i = 0; i < count; i++)
        {
            string node = $"cloud{i % 3 + 1}";
            if (!f.Has(node))
                f.AddNode(node, "bob", 0, 0, 0);
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / count + 0.35f);
            Vector3 at = V(sin * wide, size * 0.35f, cos * wide * 0.9f),
                along = V(cos, 0, -sin) * size;
            foreach (
                var (k, up, r) in ((float, float, float)[])
                    [(-1.05f, 0, 0.62f), (-0.2f, 0.35f, 0.9f), (0.75f, 0.05f, 0.72f), (1.45f, -0.1f, 0.4f)]
            )
                f.On(node, Stuff.Skin, 0.9f).Ball(at + along * k + V(0, up * size, 0), V(r, r * 0.72f, r) * size, color, 9, 6, low);
        }
    }

    /// <summary>Half an eggshell, still worn as a hat.</summary>
    [Keyword("eggshell")]
    public static void Eggshell(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "a3aaa6"),
            moss = a.Color("moss", "7fb84e"),
            inside = a.Color("inside", "8cf0b8");
        float r = f.HeadRadius;
        f.AddNode("hat", "head", 0, f.HeadCenter.Y + r * 0.62f, -r * 0.2f);
        f.On("hat", Stuff.Skin)
            .Grid(
                36,
                12,
                (u, v) =>
                {
                    float k = v < 0.5f ? v * 2 : 2 - v * 2,
                        zig = 0.11f * (MathF.Abs(u * 9 % 1 - 0.5f) * 4 - 1),
                        angle = u * MathF.Tau,
                        polar = k * (1.25f + zig * k),
                        wide = r * (v < 0.5f ? 1.02f : 0.93f);
                    return V(
                        MathF.Sin(polar) * MathF.Sin(angle) * wide,
                        MathF.Cos(polar) * r * 1.02f - r * 0.3f,
                        MathF.Sin(polar) * MathF.Cos(angle) * wide
                    );
                },
                (u, v) => v > 0.52f ? inside : color * (0.93f + 0.07f * MathF.Sin(u * 40 + v * 30)),
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.05f);
            float away = i == 0 ? 0 : 0.34f;
            f.On("hat", Stuff.Hair, 0.7f)
                .Ball(V(sin * away, 0.7f - away * 0.28f, cos * away) * r, r * V(0.3f, 0.1f, 0.3f), moss * (0.9f + 0.04f * i), 10, 6);
        }
        Sprout(f, "hat", V(0, r * 0.76f, 0), r * 1.1f, moss);
    }

    /// <summary>Two leaves that came up where nobody had sown: node "sprout".</summary>
    static void Sprout(Figure f, string node, Vector3 at, float size, Vector3 color)
    {
        f.AddNode("sprout", node, at.X, at.Y, at.Z);
        f.On("sprout", Stuff.Hair, 0.9f, p => p.Y / size * 0.8f)
            .Tube([default, V(0.04f, 0.16f, 0) * size, V(0, 0.32f, 0) * size], _ => 0.03f * size, _ => color, 6, 6);
        foreach (var (_, s) in Sides)
            f.Shape.Tube(
                [V(0, 0.3f, 0) * size, V(s * 0.19f, 0.44f, 0.02f) * size, V(s * 0.4f, 0.37f, 0.04f) * size],
                x => 0.1f * size * Swell(x * 0.92f + 0.05f, 0.8f),
                x => Vector3.Lerp(color, V(0.72f, 0.92f, 0.4f), x),
                7,
                9,
                0.3f,
                V(0, 0.4f, 1)
            );
    }

    /// <summary>An egg of stone, long overgrown. Its lid is "cap"; somebody looks out of the gap.</summary>
    [Keyword("stoneegg")]
    public static void Egg(Figure f, FigureLine a)
    {
        Vector3 color = a.Color("color", "aab0ac"),
            dark = a.Color("dark", "6f7884"),
            moss = a.Color("moss", "86c04e"),
            light = a.Color("light", "1fd86c"),
            eye = a.Color("eye", "ffd23a"),
            leaf = a.Color("leaf", "a6e05a"),
            bloom = a.Color("bloom", "ff8ab0");
        const float r = 0.74f,
            y = 0.94f;
        const int teeth = 11;
        f.HeadRadius = 1.1f;
        f.AddNode("egg", "bob", 0, 0, 0);
        f.AddNode("cap", "egg", 0, y + 0.16f, 0);
        Vector3 Skin(float polar, float angle, float wide) =>
            V(
                MathF.Sin(polar) * MathF.Sin(angle) * r * wide,
                MathF.Cos(polar) * (polar < MathF.PI / 2 ? 1.12f : 0.88f) * wide,
                MathF.Sin(polar) * MathF.Cos(angle) * r * wide
            );
        float Crack(float u) => 1.34f + 0.13f * (MathF.Abs(u * teeth % 1 - 0.5f) * 4 - 1) + 0.05f * MathF.Sin(u * MathF.Tau * 2);
        Vector3 Stone(float u, float k, float lit) =>
            Vector3.Lerp(color, dark, 0.45f * Step(0.2f, 0.9f, MathF.Sin(u * 31 + k * 9) * MathF.Sin(k * 14 + u * 12))) * lit;
        f.On("egg", Stuff.Skin)
            .Grid(
                66,
                18,
                (u, v) =>
                {
                    float k = v < 0.66f ? v / 0.66f : 1 - (v - 0.66f) / 0.34f * 0.5f,
                        wide = v < 0.66f ? 1 : 0.86f;
                    return V(0, y, 0) + Skin(Mix(MathF.PI, Crack(u), k), u * MathF.Tau, wide);
                },
                (u, v) => v > 0.68f ? light * 0.7f : Stone(u, v, Mix(0.8f, 1, v)),
                fixedU: true,
                fixedV: true
            );
        f.On("cap", Stuff.Skin)
            .Grid(
                66,
                14,
                (u, v) =>
                {
                    float k = v < 0.66f ? v / 0.66f : 1 - (v - 0.66f) / 0.34f * 0.5f,
                        wide = v < 0.66f ? 1 : 0.86f;
                    return V(0, -0.16f, 0) + Skin((Crack(u) - 0.065f) * k, u * MathF.Tau, wide);
                },
                (u, v) => v > 0.68f ? light * 0.7f : Stone(u, 1 - v, 1.04f),
                fixedU: true,
                fixedV: true
            );
        f.On("egg", Stuff.Glow, 0).Ball(V(0, y + 0.08f, 0), V(r * 0.88f, 0.78f, r * 0.88f), light, 22, 14);
        f.AddNode("peek", "egg", 0, y + 0.2f, r * 0.8f);
        foreach (var (_, s) in Sides)
        {
            f.On("peek", Stuff.Glow, 0.8f).Ball(V(s * 0.17f, 0, 0), V(0.13f, 0.14f, 0.1f), Vector3.One, 12, 9);
            f.On("peek", Stuff.Glow, 0).Ball(V(s * 0.165f, 0, 0.05f), V(0.088f, 0.1f, 0.068f), eye, 11, 8);
            f.On("peek", Stuff.Cloth, 0).Ball(V(s * 0.16f, 0, 0.09f), V(0.034f, 0.078f, 0.04f), Dark, 8, 7);
            f.On("peek", Stuff.Glow, 0).Ball(V(s * 0.16f - 0.035f, 0.05f, 0.12f), new(0.024f), Vector3.One, 7, 5);
        }
        // thinner cracks run down from the great one and branch
        foreach (
            var (turn, length, lean) in ((float, float, float)[])
                [(0.045f, 0.75f, 0.02f), (0.075f, 0.4f, 0.06f), (-0.136f, 0.5f, -0.03f), (0.36f, 0.66f, 0.03f), (0.62f, 0.55f, -0.04f)]
        )
        {
            Vector3 Along(float k, float side) =>
                V(0, y, 0) + Skin(Crack(turn) + 0.02f + length * k, (turn + lean * k + side) * MathF.Tau, 1.004f);
            Vector3[] line =
            [
                Along(0, 0),
                Along(0.2f, 0.014f),
                Along(0.22f, 0.012f),
                Along(0.48f, -0.012f),
                Along(0.5f, -0.01f),
                Along(0.76f, 0.008f),
                Along(1, -0.004f),
            ];
            f.On("egg", Stuff.Glow, 0).Tube(line, x => 0.03f * Taper(x, 0.8f), _ => light, 5, 24);
            f.Shape.Tube(
                [Along(0.48f, -0.012f), Along(0.6f, -0.03f), Along(0.78f, -0.036f)],
                x => 0.018f * Taper(x, 0.8f),
                _ => light,
                5,
                8
            );
        }
        // veins of jade in the stone
        for (int i = 0; i < 5; i++)
        {
            float turn = 0.2f + i * 0.19f;
            f.On("egg", Stuff.Metal, 0)
                .Tube(
                    [
                        .. Enumerable
                            .Range(0, 5)
                            .Select(k => V(0, y, 0) + Skin(1.9f + 0.16f * k, (turn + 0.02f * MathF.Sin(k * 2.1f + i)) * MathF.Tau, 1.0f)),
                    ],
                    x => 0.035f * Swell(x, 0.7f),
                    _ => V(0.34f, 0.74f, 0.6f),
                    5,
                    12
                );
        }
        // moss, a sprout and flowers have moved in
        f.On("cap", Stuff.Hair, 0.9f)
            .Grid(
                40,
                8,
                (u, v) =>
                {
                    float edge = 0.62f + 0.16f * MathF.Sin(u * MathF.Tau * 5) + 0.1f * MathF.Sin(u * MathF.Tau * 3 + 1),
                        polar = edge * MathF.Min(1, v * 1.15f);
                    return V(0, -0.16f, 0) + Skin(polar, u * MathF.Tau, v > 0.9f ? 0.97f : 1.045f + 0.012f * MathF.Sin(u * 50 + v * 20));
                },
                (u, v) => Vector3.Lerp(leaf, moss, Step(0.1f, 0.7f, v)) * (0.92f + 0.1f * MathF.Sin(u * 44 + v * 17)),
                fixedU: true,
                fixedV: true
            );
        for (int i = 0; i < 5; i++)
        {
            var at = V(0, -0.16f, 0) + Skin(0.75f + 0.12f * (i % 2), 0.5f + i * 1.3f, 1.01f);
            f.On("cap", Stuff.Hair, 0.7f).Ball(at, V(0.1f, 0.07f, 0.1f), moss, 9, 6);
        }
        Sprout(f, "cap", V(0.02f, 0.94f, 0), 0.88f, moss);
        for (int i = 0; i < 14; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14 + 0.2f);
            float size = 0.2f + 0.05f * MathF.Sin(i * 2.4f);
            f.On("bob", Stuff.Skin, 0.9f)
                .Ball(
                    V(sin * 0.76f, size * 0.55f, cos * 0.76f),
                    V(size * 1.15f, size * 0.8f, size),
                    Vector3.Lerp(color, i % 3 == 0 ? V(0.45f, 0.75f, 0.65f) : dark, i % 3 == 1 ? 0.5f : 0.35f),
                    10,
                    7,
                    dark
                );
            if (i % 2 == 0)
                for (int k = -1; k < 2; k++)
                    f.On("bob", Stuff.Hair, 0.7f, p => p.Y * 0.6f)
                        .Blade(
                            V(sin * 0.98f, 0.02f, cos * 0.98f),
                            Vector3.Normalize(V(sin * 0.45f + k * 0.3f, 1, cos * 0.3f)),
                            0.4f + 0.06f * k,
                            0.04f,
                            moss * 0.8f,
                            leaf
                        );
            if (i is not (1 or 4 or 9 or 12))
                continue;
            for (int k = 0; k < 5; k++)
            {
                var (sinK, cosK) = MathF.SinCos(k * MathF.Tau / 5);
                f.On("bob", Stuff.Cloth, 0.6f)
                    .Ball(V(sin * 1.04f + cosK * 0.05f, 0.3f + sinK * 0.05f, cos * 1.04f), V(0.042f, 0.042f, 0.03f), bloom, 7, 5);
            }
            f.On("bob", Stuff.Glow, 0).Ball(V(sin * 1.05f, 0.3f, cos * 1.05f), V(0.03f, 0.03f, 0.045f), eye, 6, 5);
            f.On("bob", Stuff.Hair, 0.5f)
                .Limb(V(sin * 1.0f, 0, cos * 1.0f), V(sin * 1.04f, 0.28f, cos * 1.04f), 0.014f, 0.014f, moss, null, 5);
        }
    }
}
