using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>Still water: what stands above its upper edge, upside down, broken by ripples and sunk in the layer's colour.</summary>
static class Water
{
    public static void Paint(Scene scene, Layer layer, int seed)
    {
        var flat = scene.Flat(layer);
        var above = (Vector3[])scene.Pixels.Clone();
        float s = scene.Scale,
            deep = layer.Look["k", 0.45f],
            edge = (layer.Look["y", layer.Bounds.Top] - scene.Box.Top) * s;
        scene.Each(
            (x, y, i) =>
            {
                float alpha = flat.Values[i * 4 + 3];
                if (alpha <= 0)
                    return;
                float ux = x / s,
                    uy = y / s,
                    near = (y - edge) / (scene.Height - edge);
                float ripple = Noise.Hills(ux / (26 + 60 * near), uy / (1.6f + 7 * near), 4, seed);
                int sourceX = Math.Clamp((int)(x + ripple * (3 + 16 * near) * s), 0, scene.Width - 1);
                int sourceY = Math.Clamp((int)(2 * edge - y + ripple * (4 + 22 * near) * s), 0, scene.Height - 1);
                var color = Vector3.Lerp(
                    above[sourceY * scene.Width + sourceX],
                    Scene.ColorAt(flat, i),
                    Math.Clamp(deep + 0.3f * near, 0, 1)
                );
                color += scene.Sun * 0.22f * Ease.Step(0.22f, 0.5f, ripple) * (1 - 0.5f * near);
                scene.Pixels[i] = Vector3.Lerp(scene.Pixels[i], color, alpha);
            }
        );
    }
}
