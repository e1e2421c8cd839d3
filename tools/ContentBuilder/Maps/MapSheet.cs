using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Maps;

/// <summary>Maps as the battle shows them, side by side, for the eyes of whoever furnishes them.</summary>
static class MapSheet
{
    const int Unit = 52,
        RowsShown = 22;

    /// <param name="row">In the middle of the picture.</param>
    public static void Write(Sources sources, string file, float row, string[] maps)
    {
        using var sheet = new SKBitmap(Ground.Columns * Unit * maps.Length, RowsShown * Unit);
        using var canvas = new SKCanvas(sheet);
        for (int i = 0; i < maps.Length; i++)
        {
            string source = $"content/maps/{maps[i]}.txt";
            var (ground, props, _) = MapRoom.Read(source, sources.Lines(source));
            canvas.Save();
            canvas.ClipRect(SKRect.Create(i * Ground.Columns * Unit, 0, Ground.Columns * Unit, RowsShown * Unit));
            canvas.Translate((i + 0.5f) * Ground.Columns * Unit, (RowsShown / 2f + row) * Unit);
            Draw(canvas, ground, props);
            canvas.Restore();
        }
        File.WriteAllBytes(file, Encode.Png(sheet));
    }

    static void Draw(SKCanvas canvas, Ground ground, List<Prop> props)
    {
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        using (var bitmap = ground.Paint(props))
        using (var image = SKImage.FromBitmap(bitmap))
            canvas.DrawImage(
                image,
                SKRect.Create(-Ground.Columns / 2f * Unit, -Ground.Rows / 2f * Unit, Ground.Columns * Unit, Ground.Rows * Unit),
                smooth
            );
        var pictures = props
            .AsParallel()
            .Select(p => new PropPicture(p.Name, p.Line))
            .ToDictionary(p => p.Part.Name, p => (p.Part, p.Middle, Image: SKImage.FromBitmap(p.Paint())));
        foreach (var (name, place) in props.SelectMany(p => p.Places.Select(place => (p.Name, place))).OrderByDescending(p => p.place.Row))
        {
            var (part, middle, image) = pictures[name];
            float width = part.Width / PropPicture.Unit * Unit,
                height = part.Height / PropPicture.Unit * Unit;
            canvas.Save();
            canvas.Translate(place.X * Unit, -place.Row * Unit);
            canvas.Scale(place.Size, MathF.Abs(place.Size));
            canvas.DrawImage(image, SKRect.Create(middle.X * Unit - width / 2, -middle.Y * Unit - height / 2, width, height), smooth);
            canvas.Restore();
        }
    }
}
