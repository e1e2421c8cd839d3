using System.Numerics;
using ContentBuilder.Figures;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

/// <summary>
/// What lies on the ground and does something to whoever walks over
/// it. The rim tells how far one should not go: red where it harms.
/// </summary>
static class Pools
{
    /// <summary>How round: 1 is an oval, 0 has corners. On it: "cracks", "bubbles", "ripples", "sparks", "moon" or "hush".</summary>
    [Prop("pool", Flat = true, Feet = [])]
    public static void Pool(Sculptor s, FigureLine a)
    {
        Vector3 skin = a.Color("color", "a4dcf8"),
            deep = a.Color("low", "3f86c8"),
            rim = a.Color("rim", "ff8aa8"),
            mark = a.Color("mark", "ffffff");
        float wide = a.Number("wide", 3.2f) / 2,
            far = a.Number("far", 2.3f) / 2,
            corner = Mix(0.22f, 1, a.Number("round", 1)),
            uneven = a.Number("uneven", 1);
        Vector3 At(float angle, float share, float lift)
        {
            var (sin, cos) = MathF.SinCos(angle);
            float shore = share * (1 + uneven * (0.05f * MathF.Sin(3 * angle) + 0.04f * MathF.Sin(5 * angle + 1)));
            float Squared(float way) => MathF.Sign(way) * MathF.Pow(MathF.Abs(way), corner);
            return V(wide * shore * Squared(cos), lift, far * shore * Squared(sin));
        }
        On(s, Stuff.Glow, 0);
        s.Grid(
            48,
            20,
            (u, v) => At(-u * MathF.Tau, v, 0.1f * (1 - v * v)),
            (_, v) =>
                v switch
                {
                    > 0.92f => rim,
                    > 0.84f => mark,
                    > 0.74f => Vector3.Lerp(deep, skin, 0.5f),
                    _ => Vector3.Lerp(deep, skin, 0.25f + v),
                }
        );
        switch (a.Word("with"))
        {
            case "cracks":
                foreach (
                    var (turn, from, to) in (ReadOnlySpan<(float, float, float)>)
                        [
                            (0.3f, 0.05f, 0.7f),
                            (1.5f, 0.12f, 0.72f),
                            (2.6f, 0.04f, 0.66f),
                            (3.7f, 0.1f, 0.74f),
                            (4.9f, 0.05f, 0.68f),
                            (5.7f, 0.3f, 0.7f),
                        ]
                )
                    s.Tube(
                        [At(turn, from, 0.14f), At(turn + 0.22f, Mix(from, to, 0.45f), 0.13f), At(turn - 0.06f, to, 0.1f)],
                        t => 0.028f * (1.2f - t),
                        _ => mark,
                        4,
                        8
                    );
                break;
            case "bubbles":
                foreach (var (turn, share, size) in s_spots)
                {
                    s.Ball(At(turn, share, 0.1f), V(size, 0.3f * size, size), Vector3.Lerp(skin, mark, 0.3f), 10, 6, deep);
                    s.Ball(At(turn, share, 0.1f) + size * V(-0.3f, 0.25f, 0.3f), 0.25f * V(size, size, size), mark, 6, 4);
                }
                break;
            case "ripples":
                foreach (var (turn, share, size) in s_spots)
                {
                    var middle = At(turn, share, 0.12f);
                    s.Tube(
                        [
                            middle - V(2.4f * size, 0, 0),
                            middle + V(-0.8f * size, 0, 0.6f * size),
                            middle + V(0.8f * size, 0, -0.3f * size),
                            middle + V(2.4f * size, 0, 0),
                        ],
                        t => 0.03f * MathF.Sin(t * MathF.PI) + 0.004f,
                        _ => mark,
                        4,
                        10
                    );
                }
                break;
            case "sparks":
                foreach (var (turn, share, size) in s_spots)
                    s.Ball(At(turn, share, 0.16f), V(0.4f * size, 0.7f * size, 0.4f * size), mark, 4, 2, skin);
                break;
            case "moon": // it is in both of them at once
                s.Ball(At(0, 0, 0.14f), V(0.3f * wide, 0.03f, 0.3f * wide), mark, 20, 5);
                s.Ball(At(0, 0, 0.17f) + V(0.12f * wide, 0, 0.05f * wide), V(0.24f * wide, 0.03f, 0.24f * wide), deep, 20, 5);
                break;
            case "hush": // a finger before the lips of the ground
                foreach (float share in (float[])[0.25f, 0.5f])
                    s.Tube([.. Enumerable.Range(0, 25).Select(i => At(i * MathF.Tau / 24, share, 0.13f))], _ => 0.025f, _ => mark, 4, 48);
                s.Tube([At(0.78f, 0.72f, 0.16f), At(0.78f + MathF.PI, 0.72f, 0.16f)], _ => 0.06f, _ => rim, 4, 4);
                break;
        }
    }

    static readonly (float Turn, float Share, float Size)[] s_spots =
    [
        (0.4f, 0.5f, 0.16f),
        (1.7f, 0.34f, 0.12f),
        (2.8f, 0.56f, 0.18f),
        (3.9f, 0.3f, 0.13f),
        (5f, 0.6f, 0.15f),
        (5.9f, 0.2f, 0.1f),
    ];
}
