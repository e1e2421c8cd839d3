using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>Colours as floats, multiplied by their alpha: red, green, blue, alpha for each pixel.</summary>
sealed class Picture(int width, int height)
{
    readonly float[] m_values = Scratch.Take(width * height * 4);

    public int Width => width;
    public int Height => height;
    public Span<float> Values => m_values.AsSpan(0, width * height * 4);

    public static Picture Draw(int width, int height, Action<SKCanvas> draw)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        return From(pixels.GetPixelSpan(), width, height);
    }

    public static Picture From(SKBitmap bitmap) => From(bitmap.GetPixelSpan(), bitmap.Width, bitmap.Height);

    static Picture From(ReadOnlySpan<byte> bytes, int width, int height)
    {
        var picture = new Picture(width, height);
        var pixels = MemoryMarshal.Cast<byte, uint>(bytes);
        var colors = MemoryMarshal.Cast<float, Vector128<float>>(picture.Values);
        for (int i = 0; i < colors.Length; i++)
            if (pixels[i] != 0)
                colors[i] =
                    Vector128.ConvertToSingle(
                        Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalar(pixels[i]).AsByte())).AsInt32()
                    ) / 255;
        return picture;
    }

    /// <summary>Colour and alpha of a pixel, cut to what can be shown.</summary>
    public void Set(int pixel, Vector4 color) => Vector4.Clamp(color, Vector4.Zero, Vector4.One).CopyTo(m_values, pixel * 4);

    public Field Alpha()
    {
        var plane = new Field(width, height);
        for (int i = 0; i < plane.Values.Length; i++)
            plane[i] = m_values[i * 4 + 3];
        return plane;
    }

    public void Blur(float sigma)
    {
        if (!Bell.IsIdle(sigma))
            new Bell(sigma).Blur<Vector4>(m_values, width, height);
    }

    /// <summary>Squares of pixels become one pixel each.</summary>
    public Picture Reduce(int times)
    {
        if (times == 1)
            return this;
        var small = new Picture(width / times, height / times);
        float share = 1f / (times * times);
        Rows.Each(small.Height, small.Width, y =>
        {
            var from = MemoryMarshal.Cast<float, Vector4>(Values).Slice(y * times * width, times * width);
            var to = MemoryMarshal.Cast<float, Vector4>(small.Values).Slice(y * small.Width, small.Width);
            for (int x = 0; x < to.Length; x++)
            {
                var sum = Vector4.Zero;
                for (int j = 0; j < times; j++)
                for (int i = 0; i < times; i++)
                    sum += from[j * width + x * times + i];
                to[x] = sum * share;
            }
        });
        return small;
    }

    public unsafe SKBitmap ToBitmap()
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new Span<uint>((void*)bitmap.GetPixels(), width * height);
        var colors = MemoryMarshal.Cast<float, Vector128<float>>(Values);
        for (int i = 0; i < colors.Length; i++)
        {
            var alpha = Vector128.Create(Math.Clamp(colors[i][3], 0, 1));
            var color = Vector128.ConvertToInt32(
                Vector128.Min(Vector128.Max(colors[i], Vector128<float>.Zero), alpha) * 255 + Vector128.Create(0.5f)
            );
            pixels[i] = Vector128.Narrow(Vector128.Narrow(color, color).AsUInt16(), default).AsUInt32()[0];
        }
        return bitmap;
    }
}
