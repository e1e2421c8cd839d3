using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>Colours as floats, multiplied by their alpha: red, green, blue, alpha for each pixel.</summary>
sealed class Picture(int width, int height)
{
    public int Width => width;
    public int Height => height;
    public float[] Values { get; } = new float[width * height * 4];

    public static Picture Draw(int width, int height, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            draw(canvas);
        }
        return From(bitmap);
    }

    public static Picture From(SKBitmap bitmap)
    {
        var picture = new Picture(bitmap.Width, bitmap.Height);
        var bytes = bitmap.GetPixelSpan();
        for (int i = 0; i < picture.Values.Length; i++)
            picture.Values[i] = bytes[i] / 255f;
        return picture;
    }

    /// <summary>Colour and alpha of a pixel, cut to what can be shown.</summary>
    public void Set(int pixel, Vector4 color) => Vector4.Clamp(color, Vector4.Zero, Vector4.One).CopyTo(Values, pixel * 4);

    public Field Alpha()
    {
        var plane = new Field(width, height);
        for (int i = 0; i < plane.Values.Length; i++)
            plane[i] = Values[i * 4 + 3];
        return plane;
    }

    public void Blur(float sigma)
    {
        for (int channel = 0; channel < 4; channel++)
        {
            var plane = new Field(width, height);
            for (int i = 0; i < plane.Values.Length; i++)
                plane[i] = Values[i * 4 + channel];
            plane = plane.Blur(sigma);
            for (int i = 0; i < plane.Values.Length; i++)
                Values[i * 4 + channel] = plane[i];
        }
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
            for (int x = 0; x < small.Width; x++)
            for (int channel = 0; channel < 4; channel++)
            {
                float sum = 0;
                for (int j = 0; j < times; j++)
                for (int i = 0; i < times; i++)
                    sum += Values[((y * times + j) * width + x * times + i) * 4 + channel];
                small.Values[(y * small.Width + x) * 4 + channel] = sum * share;
            }
        });
        return small;
    }

    public SKBitmap ToBitmap()
    {
        byte[] bytes = new byte[width * height * 4];
        for (int i = 0; i < bytes.Length; i += 4)
        {
            float alpha = Math.Clamp(Values[i + 3], 0, 1);
            for (int channel = 0; channel < 3; channel++)
                bytes[i + channel] = ToByte(Math.Clamp(Values[i + channel], 0, alpha));
            bytes[i + 3] = ToByte(alpha);
        }
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Marshal.Copy(bytes, 0, bitmap.GetPixels(), bytes.Length);
        return bitmap;

        static byte ToByte(float value) => (byte)(value * 255 + 0.5f);
    }
}
