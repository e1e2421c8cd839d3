using System.Numerics;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>Darkens as coloured glass does: text stays readable and nothing turns grey.</summary>
static class Stain
{
    public static void Paint(Scene scene, Layer layer)
    {
        var flat = scene.Flat(layer);
        scene.Each((_, _, i) => scene.Pixels[i] *= Vector3.Lerp(Vector3.One, Scene.ColorAt(flat, i), flat.Values[i * 4 + 3]));
    }
}
