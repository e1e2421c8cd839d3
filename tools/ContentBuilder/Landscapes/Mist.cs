using System.Numerics;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

static class Mist
{
    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var flat = scene.Flat(layer);
        float dense = layer.Look["k", 1];
        scene.Each(
            (x, y, i) =>
            {
                float alpha = flat.Values[i * 4 + 3];
                if (alpha <= 0)
                    return;
                float ux = x / scene.Scale,
                    uy = y / scene.Scale;
                float noise = Noise.Hills(ux / 150 + Noise.Hills(ux / 120, uy / 50, 3, seed + 2), uy / 46, 5, seed);
                scene.Pixels[i] = Vector3.Lerp(
                    scene.Pixels[i],
                    Scene.ColorAt(flat, i),
                    Math.Clamp(alpha * dense * (0.72f + 0.95f * noise), 0, 1)
                );
            }
        );
    }
}
