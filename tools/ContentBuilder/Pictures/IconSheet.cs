using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// Icons large on dark and small on dark and paper, with their names
/// and what tables call them, for the eyes of whoever drew them.
/// </summary>
static class IconSheet
{
    const int Width = 156,
        Height = 136;

    /// <param name="file">A .png or a .jpg.</param>
    /// <param name="names">Icons, or files of them; all when none is given.</param>
    public static void Write(Sources sources, string file, string[] names)
    {
        var drawings = PictureRoom
            .ReadIcons(sources)
            .Draw()
            .Where(d => names.Length == 0 || names.Contains(d.Name) || names.Contains(Path.GetFileNameWithoutExtension(d.File)))
            .ToList();
        var called = PictureRoom
            .ReadNames(sources)
            .SelectMany(f => Csv.Read(f.File, f.Text))
            .Where(l => l.Cells.Length > 1)
            .ToLookup(l => l.Cells[1], l => l.Cells[0]);
        var baked = drawings
            .AsParallel()
            .AsOrdered()
            .Select(d => SKImage.FromBitmap(Relief.Bake(d, 4 / 3f, 152, 152, 2).ToBitmap()))
            .ToList();
        int columns = Math.Clamp((int)MathF.Ceiling(MathF.Sqrt(baked.Count)), 1, 10);
        using var sheet = new SKBitmap(columns * Width, (baked.Count + columns - 1) / columns * Height);
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(new(0x12, 0x34, 0x3d));
            using var paper = new SKPaint { Color = new(0xf6, 0xec, 0xd6) };
            using var ink = new SKPaint { Color = new(0xf4, 0xec, 0xd8), IsAntialias = true };
            using var faint = new SKPaint { Color = new(0xa9, 0xc6, 0xc2), IsAntialias = true };
            using SKFont large = new(SKTypeface.Default, 12),
                small = new(SKTypeface.Default, 10);
            for (int i = 0; i < baked.Count; i++)
            {
                int x = i % columns * Width,
                    y = i / columns * Height;
                canvas.DrawRect(x + 102, y, 54, 54, paper);
                void Draw(float left, float top, float size) =>
                    canvas.DrawImage(
                        baked[i],
                        SKRect.Create(x + left, y + top, size, size),
                        new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
                    );
                Draw(0, 0, 102);
                Draw(102, 1, 52);
                Draw(102, 55, 52);
                canvas.DrawText(drawings[i].Name, x + 77, y + 116, SKTextAlign.Center, large, ink);
                canvas.DrawText(
                    string.Join(' ', called["Icons/" + drawings[i].Name].Take(2)),
                    x + 77,
                    y + 129,
                    SKTextAlign.Center,
                    small,
                    faint
                );
            }
        }
        File.WriteAllBytes(file, Encode.For(file, sheet));
    }
}
