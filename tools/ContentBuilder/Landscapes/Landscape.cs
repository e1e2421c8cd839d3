using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Landscapes;

/// <summary>Paints a landscape from flat shapes that say what they are, from the far ones to the near ones.</summary>
static class Landscape
{
    public static readonly IReadOnlySet<string> Materials = Relief
        .Materials.Concat(["sky", "moon", "rock", "cloud", "mist", "water", "stain", "boards", "bricks", "flags", "sand", "leaves"])
        .ToHashSet();

    public static SKBitmap Paint(Drawing drawing, float scale)
    {
        var scene = new Scene(drawing, scale);
        int seed = 0;
        foreach (var layer in drawing.Layers)
        {
            int number = seed += 17;
            using var scratch = Scratch.Open();
            switch (layer.Look.Material)
            {
                case "sky":
                    Sky.Paint(scene, layer, seed);
                    break;
                case "moon":
                    Moon.Paint(scene, layer);
                    break;
                case "rock":
                    scene.Near(layer, Rock.Reach(layer.Look), near => Rock.Paint(near, layer, number));
                    break;
                case "cloud":
                    scene.Near(layer, 130 * layer.Look["n", 1], near => Cloud.Paint(near, layer, number));
                    break;
                case "mist":
                    Mist.Paint(scene, layer, seed);
                    break;
                case "water":
                    Water.Paint(scene, layer, seed);
                    break;
                case "boards" or "bricks" or "flags" or "sand":
                    Laid.Paint(scene, layer, seed);
                    break;
                case "leaves":
                    Leaves.Paint(scene, layer, seed);
                    break;
                case "stain":
                    Stain.Paint(scene, layer);
                    break;
                default:
                    Built.Paint(scene, layer);
                    break;
            }
        }
        using (Scratch.Open())
            return scene.ToBitmap();
    }
}
