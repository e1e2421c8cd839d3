using System.Globalization;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>An atlas whose parts are drawings.</summary>
sealed class DrawnAtlas
{
    readonly Dictionary<string, (Drawing Drawing, Part Part)> m_parts;

    public DrawnAtlas(IEnumerable<Drawing> drawings)
    {
        m_parts = drawings.ToDictionary(d => d.Name, d => (d, Measure(d)));
        Atlas = new([.. m_parts.Values.Select(p => p.Part)]);
    }

    public Atlas Atlas { get; }

    public Drawing? Find(string name) => m_parts.GetValueOrDefault(name).Drawing;

    /// <param name="names">Under which the parts are found; their own if not given.</param>
    public void Write(Output output, string path, IEnumerable<(string Name, string Part)>? names = null) =>
        Atlas.Write(output, path, Bake, true, names ?? m_parts.Keys.Select(n => (n, n)));

    SKBitmap Bake(string name, int density)
    {
        var (drawing, part) = m_parts[name];
        float scale = drawing.Number("scale", 1) * density;
        return Relief.Bake(drawing, scale, part.FullWidth * density, part.FullHeight * density, density == 1 ? 3 : 2).ToBitmap();
    }

    static Part Measure(Drawing drawing)
    {
        float scale = drawing.Number("scale", 1);
        int Pixels(float units) => (int)MathF.Round(units * scale);
        return new(drawing.Name, Pixels(drawing.Box.Width), Pixels(drawing.Box.Height), (int)MathF.Ceiling(drawing.Room * scale - 0.01f), [.. Border(drawing).Select(Pixels)]);
    }

    static float[] Border(Drawing drawing)
    {
        if (!drawing.Notes.TryGetValue("slice", out string? text)) return [0, 0, 0, 0];
        var sides = new List<float>();
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (float.TryParse(word, CultureInfo.InvariantCulture, out float side)) sides.Add(side);
        return sides.Count switch
        {
            1 => [sides[0], sides[0], sides[0], sides[0]],
            4 => [.. sides],
            _ => throw new ContentException(drawing.File, 1, "data-slice needs one number or four"),
        };
    }
}
