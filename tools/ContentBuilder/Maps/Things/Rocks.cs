using System.Numerics;
using ContentBuilder.Figures;
using ContentBuilder.Landscapes;
using static ContentBuilder.Core.Ease;
using static ContentBuilder.Figures.Parts.Tones;
using static ContentBuilder.Maps.Things.Craft;

namespace ContentBuilder.Maps.Things;

static class Rocks
{
    [Prop("rock")]
    public static void Rock(Sculptor s, FigureLine a)
    {
        int seed = a.Count("seed", 3);
        Vector3 moss = a.Color("moss", "8fb35c"),
            light = a.Color("color", "a8b0b0"),
            dark = a.Color("low", "6c7c86");
        var random = new Random(seed);
        for (int i = 0; i < 3 + seed % 2; i++)
        {
            float size = i == 0 ? 0.62f : 0.3f + 0.2f * (float)random.NextDouble(),
                salt = seed * 7 + i;
            var center =
                i == 0
                    ? V(0, size * 0.42f, 0)
                    : V((float)(random.NextDouble() - 0.5) * 1.3f, size * 0.35f, (float)(random.NextDouble() - 0.5) * 0.7f);
            On(s, Stuff.Cloth);
            s.Grid(
                9,
                6,
                (u, v) =>
                {
                    var (sinA, cosA) = MathF.SinCos(u * MathF.Tau);
                    var (sinB, cosB) = MathF.SinCos(v * MathF.PI);
                    var way = V(sinB * cosA, cosB, sinB * sinA);
                    return center
                        + way
                            * V(1, 0.85f, 0.85f)
                            * size
                            * (1.03f + 0.3f * Noise.Hills(way.X * 1.6f + salt, way.Y * 1.6f + way.Z * 2.1f + 9, 2, 3));
                },
                (_, v) => v < 0.28f ? moss * Mix(1, 0.8f, v * 3) : Vector3.Lerp(light, dark, v),
                facets: true
            );
        }
    }
}
