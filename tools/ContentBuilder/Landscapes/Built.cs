using System.Numerics;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Landscapes;

/// <summary>
/// Houses, lanterns, trunks: lit like the parts of the interface, drawn larger and reduced so that fine lines stay whole.
/// </summary>
static class Built
{
    public static void Paint(Scene scene, Layer layer)
    {
        float s = scene.Scale;
        var bounds = layer.Bounds;
        float margin = 6 + 3 * layer.Look["f", 0];
        bounds.Inflate(margin, margin);
        int left = Math.Clamp((int)((bounds.Left - scene.Box.Left) * s), 0, scene.Width),
            top = Math.Clamp((int)((bounds.Top - scene.Box.Top) * s), 0, scene.Height);
        int width = Math.Clamp((int)((bounds.Right - scene.Box.Left) * s) + 1, 0, scene.Width) - left,
            height = Math.Clamp((int)((bounds.Bottom - scene.Box.Top) * s) + 1, 0, scene.Height) - top;
        if (width <= 0 || height <= 0)
            return;
        // only relief needs the fine lines, and large things need them less
        int fine =
            layer.Look.Material is "flat" or "glow" or "light" or "shade" ? 1
            : width * height > 400_000 ? 2
            : 3;
        var part = new Picture(width * fine, height * fine);
        Relief.Add(part, layer, SKRect.Create(scene.Box.Left + left / s, scene.Box.Top + top / s, width / s, height / s), s * fine, true);
        part = part.Reduce(fine);
        float away = layer.Look["z", 0];
        bool light = layer.Look.Material is "glow" or "light";
        for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++)
        {
            var v = part.Values.Slice((y * width + x) * 4, 4);
            if (v[3] <= 0)
                continue;
            ref var pixel = ref scene.Pixels[(y + top) * scene.Width + x + left];
            var color = new Vector3(v[0], v[1], v[2]);
            pixel = light
                ? Vector3.One - (Vector3.One - Vector3.Min(pixel, Vector3.One)) * (Vector3.One - color)
                : Vector3.Lerp(color, scene.Haze * v[3], away) + pixel * (1 - v[3]);
        }
    }
}
