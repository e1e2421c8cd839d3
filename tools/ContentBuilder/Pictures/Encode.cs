using SkiaSharp;

namespace ContentBuilder.Pictures;

static class Encode
{
    public static byte[] Png(SKBitmap bitmap) => As(bitmap, SKEncodedImageFormat.Png, 100);

    public static byte[] Jpeg(SKBitmap bitmap, int quality = 90) => As(bitmap, SKEncodedImageFormat.Jpeg, quality);

    static byte[] As(SKBitmap bitmap, SKEncodedImageFormat format, int quality)
    {
        using var data = bitmap.Encode(format, quality);
        return data.ToArray();
    }
}
