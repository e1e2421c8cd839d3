using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>Baked pictures side by side on a ground like the game's, for the eyes of whoever drew them.</summary>
static class ContactSheet
{
    const int Columns = 1200;

    /// <param name="zoom">Pixels of the sheet for a pixel of the picture.</param>
    public static void Write(string file, IEnumerable<string> pictures, float zoom)
    {
        var images = pictures.Select(SKImage.FromEncodedData).ToList();
        var places = new List<SKRect>();
        float x = 0,
            y = 0,
            shelf = 0;
        foreach (var image in images)
        {
            float width = image.Width * zoom,
                height = image.Height * zoom;
            if (x > 0 && x + width > Columns)
                (x, y, shelf) = (0, y + shelf, 0);
            places.Add(SKRect.Create(x, y, width, height));
            (x, shelf) = (x + width, MathF.Max(shelf, height));
        }
        using var sheet = new SKBitmap((int)places.Max(p => p.Right), (int)places.Max(p => p.Bottom));
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(new SKColor(0x2d, 0x55, 0x5a));
            for (int i = 0; i < images.Count; i++)
                canvas.DrawImage(images[i], places[i], new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        File.WriteAllBytes(file, Encode.For(file, sheet));
    }
}
