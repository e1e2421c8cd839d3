using System.Numerics;
using ContentBuilder.Core;
using ContentBuilder.Pictures;

namespace ContentBuilder.Landscapes;

/// <summary>A disc with faint seas and a wide glow; it serves as a low sun too.</summary>
static class Moon
{
    public static void Paint(Scene scene, Layer layer)
    {
        var flat = scene.Flat(layer);
        var bounds = layer.Bounds;
        float radius = bounds.Width / 2 * scene.Scale,
            strength = layer.Look["glow", 1],
            seas = layer.Look["seas", 1];
        float centerX = (bounds.MidX - scene.Box.Left) * scene.Scale,
            centerY = (bounds.MidY - scene.Box.Top) * scene.Scale;
        scene.Each(
            (x, y, i) =>
            {
                float dx = (x - centerX) / radius,
                    dy = (y - centerY) / radius,
                    distance = MathF.Sqrt(dx * dx + dy * dy);
                float beyond = MathF.Max(0, distance - 1);
                float glow = strength * (0.62f * MathF.Exp(-beyond * 3.4f) + 0.34f * MathF.Exp(-beyond * 0.85f));
                var color = Vector3.One - (Vector3.One - scene.Pixels[i]) * (Vector3.One - glow * scene.Sun);
                float cover = flat.Values[i * 4 + 3];
                if (cover > 0)
                {
                    float sea = Ease.Step(0, 0.5f, Noise.Hills(dx * 1.9f + 3, dy * 1.9f, 5, 7)) * 0.085f * seas;
                    var disc =
                        Scene.ColorAt(flat, i) * (1.03f - 0.07f * distance * distance) * (Vector3.One - sea * new Vector3(1, 1, 0.7f));
                    color = Vector3.Lerp(color, Vector3.Min(disc, Vector3.One), cover);
                }
                scene.Pixels[i] = color;
            }
        );
    }
}
