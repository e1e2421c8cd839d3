using System.Numerics;
using System.Runtime.Intrinsics;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Landscapes;

/// <summary>A landscape being painted, or a part of it: its pixels and the colours of its air.</summary>
sealed class Scene(Drawing drawing, float scale, SKRectI part)
{
    public Scene(Drawing drawing, float scale)
        : this(drawing, scale, new(0, 0, (int)MathF.Round(drawing.Box.Width * scale), (int)MathF.Round(drawing.Box.Height * scale))) { }

    public float Scale => scale;
    public SKRect Box { get; } =
        part.Left == 0
        && part.Top == 0
        && part.Height == (int)MathF.Round(drawing.Box.Height * scale)
        && part.Width == (int)MathF.Round(drawing.Box.Width * scale)
            ? drawing.Box
            : SKRect.Create(
                drawing.Box.Left + part.Left / scale,
                drawing.Box.Top + part.Top / scale,
                part.Width / scale,
                part.Height / scale
            );

    /// <summary>Where the whole landscape ends.</summary>
    public float Bottom => drawing.Box.Bottom;
    public int Width => part.Width;
    public int Height => part.Height;
    public Vector3 Haze { get; } = Color(drawing, "haze");
    public Vector3 Sun { get; } = Color(drawing, "light");
    public Vector3 Shade { get; } = Color(drawing, "shade");
    public Vector3[] Pixels { get; } = new Vector3[part.Width * part.Height];

    /// <summary>Units from the left and from the top of the whole landscape: noise is the same in every part of it.</summary>
    public float X(int x) => (x + part.Left) / scale;

    public float Y(int y) => (y + part.Top) / scale;

    /// <summary>The pixel at such a place.</summary>
    public (int X, int Y) At(float ux, float uy) => ((int)(ux * scale) - part.Left, (int)(uy * scale) - part.Top);

    /// <summary>Paints in what lies round a layer alone, with so much room at each side.</summary>
    public void Near(Layer layer, float room, Action<Scene> paint)
    {
        var bounds = layer.Bounds;
        int left = Math.Clamp((int)((bounds.Left - room - Box.Left) * scale), 0, Width),
            top = Math.Clamp((int)((bounds.Top - room - Box.Top) * scale), 0, Height);
        int right = Math.Clamp((int)((bounds.Right + room - Box.Left) * scale) + 1, left, Width),
            bottom = Math.Clamp((int)((bounds.Bottom + room - Box.Top) * scale) + 1, top, Height);
        if (left == right || top == bottom)
            return;
        var near = new Scene(drawing, scale, new(left, top, right, bottom));
        for (int y = 0; y < near.Height; y++)
            Pixels.AsSpan((y + top) * Width + left, near.Width).CopyTo(near.Pixels.AsSpan(y * near.Width));
        paint(near);
        for (int y = 0; y < near.Height; y++)
            near.Pixels.AsSpan(y * near.Width, near.Width).CopyTo(Pixels.AsSpan((y + top) * Width + left));
    }

    /// <summary>Runs over all pixels, rows side by side; x and y in pixels.</summary>
    public void Each(Action<int, int, int> pixel) => Rows.Each(Height, Width, y =>
        {
            for (int x = 0; x < Width; x++)
                pixel(x, y, y * Width + x);
        });

    /// <summary>A number for each pixel from its place in units, made for eight of a row at once.</summary>
    /// <param name="where">Only there numbers are needed; everywhere if not given.</param>
    public Field Numbers(Func<Vector256<float>, Vector256<float>, Vector256<float>> at, Field? where = null)
    {
        Vector256<float> left = Vector256.Create((float)part.Left),
            top = Vector256.Create((float)part.Top);
        return Field.Of(Width, Height, (x, y) => at((x + left) / scale, (y + top) / scale), where);
    }

    public Picture Flat(Layer layer) => layer.Paint(0, 0, Width, Height, Box, scale);

    public static Vector3 ColorAt(Picture picture, int pixel)
    {
        var values = picture.Values.Slice(pixel * 4, 4);
        return values[3] <= 0 ? Vector3.Zero : new Vector3(values[0], values[1], values[2]) / values[3];
    }

    public SKBitmap ToBitmap()
    {
        var picture = new Picture(Width, Height);
        for (int i = 0; i < Pixels.Length; i++)
            picture.Set(i, new(Pixels[i], 1));
        return picture.ToBitmap();
    }

    static Vector3 Color(Drawing drawing, string note)
    {
        if (!drawing.Notes.TryGetValue(note, out string? text) || !SKColor.TryParse(text, out var color))
            throw new Core.ContentException(drawing.File, 1, $"a landscape needs data-{note}");
        return new Vector3(color.Red, color.Green, color.Blue) / 255;
    }
}
