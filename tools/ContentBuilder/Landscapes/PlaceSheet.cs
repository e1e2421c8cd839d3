using System.Xml.Linq;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Landscapes;

/// <summary>Places side by side, painted coarsely and quickly, for the eyes of whoever draws them.</summary>
static class PlaceSheet
{
    /// <param name="scale">Pixels for a unit.</param>
    public static void Write(Sources sources, string file, float scale, string[] places)
    {
        var things = XElement.Parse(sources.Text(LandscapeRoom.Things));
        var pictures = places
            .AsParallel()
            .AsOrdered()
            .Select(place =>
            {
                string source = $"{LandscapeRoom.Folder}/{place}.svg";
                return Landscape.Paint(SvgFile.Read(source, sources.Text(source), Landscape.Materials, things), scale);
            })
            .ToList();
        using var sheet = new SKBitmap(pictures.Sum(p => p.Width), pictures.Max(p => p.Height));
        using var canvas = new SKCanvas(sheet);
        foreach (var picture in pictures)
        {
            using (var image = SKImage.FromBitmap(picture))
                canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
            canvas.Translate(picture.Width, 0);
            picture.Dispose();
        }
        File.WriteAllBytes(file, Encode.Png(sheet));
    }
}
