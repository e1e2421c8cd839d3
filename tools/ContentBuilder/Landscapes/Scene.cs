using System.Numerics;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Landscapes;

/// <summary>A landscape being painted: its pixels and the colours of its air.</summary>
sealed class Scene(Drawing drawing, float scale)
{
    public float Scale => scale;
    public SKRect Box => drawing.Box;
    public int Width { get; } = (int)MathF.Round(drawing.Box.Width * scale);
    public int Height { get; } = (int)MathF.Round(drawing.Box.Height * scale);
    public Vector3 Haze { get; } = Color(drawing, "haze");
    public Vector3 Sun { get; } = Color(drawing, "light");
    public Vector3 Shade { get; } = Color(drawing, "shade");
    public Vector3[] Pixels { get; } = new Vector3[(int)MathF.Round(drawing.Box.Width * scale) * (int)MathF.Round(drawing.Box.Height * scale)];

    /// <summary>Runs over all pixels, rows side by side; x and y in pixels.</summary>
    public void Each(Action<int, int, int> pixel) => Rows.Each(Height, Width, y =>
    {
        for (int x = 0; x < Width; x++) pixel(x, y, y * Width + x);
    });

    public Picture Flat(Layer layer) => layer.Paint(0, 0, Width, Height, Box, scale);

    public static Vector3 ColorAt(Picture picture, int pixel)
    {
        var values = picture.Values.AsSpan(pixel * 4, 4);
        return values[3] <= 0 ? Vector3.Zero : new Vector3(values[0], values[1], values[2]) / values[3];
    }

    public SKBitmap ToBitmap()
    {
        var picture = new Picture(Width, Height);
        for (int i = 0; i < Pixels.Length; i++) picture.Set(i, new(Pixels[i], 1));
        return picture.ToBitmap();
    }

    static Vector3 Color(Drawing drawing, string note)
    {
        if (!drawing.Notes.TryGetValue(note, out string? text) || !SKColor.TryParse(text, out var color)) throw new Core.ContentException(drawing.File, 1, $"a landscape needs data-{note}");
        return new Vector3(color.Red, color.Green, color.Blue) / 255;
    }
}
