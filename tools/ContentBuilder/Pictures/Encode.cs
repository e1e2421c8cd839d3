using SkiaSharp;

namespace ContentBuilder.Pictures;

static class Encode
{
    public static byte[] Png(SKBitmap bitmap) => As(bitmap, SKEncodedImageFormat.Png, 100);

    public static byte[] Jpeg(SKBitmap bitmap, int quality = 90) => As(bitmap, SKEncodedImageFormat.Jpeg, quality);

    /// <summary>As its name ends: .jpg or .png.</summary>
    public static byte[] For(string file, SKBitmap bitmap) => file.EndsWith(".jpg") ? Jpeg(bitmap, 88) : Png(bitmap);

    static byte[] As(SKBitmap bitmap, SKEncodedImageFormat format, int quality)
    {
        using var data = bitmap.Encode(format, quality);
        return data.ToArray();
    }
}
