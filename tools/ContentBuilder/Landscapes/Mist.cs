using System.Numerics;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

static class Mist
{
    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var flat = scene.Flat(layer);
        float dense = layer.Look["k", 1];
        var noise = scene.Numbers(
            (x, y) => Noise.Hills(x / 150 + Noise.Hills(x / 120, y / 50, 3, seed + 2), y / 46, 5, seed),
            flat.Alpha()
        );
        scene.Each(
            (_, _, i) =>
            {
                float alpha = flat.Values[i * 4 + 3];
                if (alpha <= 0)
                    return;
                scene.Pixels[i] = Vector3.Lerp(
                    scene.Pixels[i],
                    Scene.ColorAt(flat, i),
                    Math.Clamp(alpha * dense * (0.72f + 0.95f * noise[i]), 0, 1)
                );
            }
        );
    }
}
