using System.Globalization;
using System.Text.Json;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>
/// An atlas whose parts are drawings. A large one has several pages: a picture for each file of its drawings.
/// Paintings never share a page with small parts: who shows a button would have to unpack them all.
/// </summary>
sealed class DrawnAtlas
{
    /// <summary>Pixels from which a drawing counts as a painting.</summary>
    const int Painting = 201 * 201;

    /// <summary>Processor seconds for a pixel of the single density, measured over all drawings.</summary>
    const double PixelCost = 4e-6;

    /// <summary>One picture of the atlas, which can be made without the others.</summary>
    public sealed record Page(string File, Atlas Atlas, IReadOnlyList<Drawing> Drawings, double Cost)
    {
        public string Suffix => File == "" ? "" : "-" + Path.GetFileNameWithoutExtension(File);
    }

    readonly Dictionary<string, (Drawing Drawing, Part Part)> m_parts;

    public DrawnAtlas(IEnumerable<Drawing> drawings, bool paged = false)
    {
        m_parts = drawings.ToDictionary(d => d.Name, d => (d, Measure(d)));
        Pages =
        [
            .. m_parts
                .Values.GroupBy(p => paged || p.Part.Width * p.Part.Height >= Painting ? p.Drawing.File : "")
                .Select(g => new Page(
                    g.Key,
                    new([.. g.Select(p => p.Part)]),
                    [.. g.Select(p => p.Drawing)],
                    g.Sum(p => p.Part.FullWidth * p.Part.FullHeight) * PixelCost
                )),
        ];
    }

    public IReadOnlyList<Page> Pages { get; }

    public Drawing? Find(string name) => m_parts.GetValueOrDefault(name).Drawing;

    /// <param name="names">Under which the parts are found; their own if not given.</param>
    public void Write(Output output, string path, IEnumerable<(string Name, string Part)>? names = null)
    {
        WriteIndex(output, path, path, names);
        WritePictures(output, path);
    }

    public void WritePictures(Output output, string path)
    {
        foreach (var page in Pages)
            WritePicture(output, path, page);
    }

    public void WritePicture(Output output, string path, Page page) => page.Atlas.WritePictures(output, path + page.Suffix, Bake, true);

    /// <param name="pictures">"UI/Icons", whose pictures these are.</param>
    public void WriteIndex(Output output, string path, string pictures, IEnumerable<(string Name, string Part)>? names = null)
    {
        var all = (names ?? m_parts.Keys.Select(n => (n, n))).ToList();
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes))
        {
            if (Pages.Count != 1)
            {
                json.WriteStartObject();
                json.WriteStartArray("pages");
            }
            foreach (var page in Pages)
                page.Atlas.Index(
                    json,
                    pictures[(pictures.LastIndexOf('/') + 1)..] + page.Suffix,
                    true,
                    all.Where(n => page.Atlas.Has(n.Part))
                );
            if (Pages.Count != 1)
            {
                json.WriteEndArray();
                json.WriteEndObject();
            }
        }
        output.Write($"Resources/{path}.atlas", bytes.ToArray());
    }

    SKBitmap Bake(string name, int density)
    {
        var (drawing, part) = m_parts[name];
        float scale = drawing.Number("scale", 1) * density;
        using var scratch = Scratch.Open();
        return Relief.Bake(drawing, scale, part.FullWidth * density, part.FullHeight * density, 2).ToBitmap();
    }

    static Part Measure(Drawing drawing)
    {
        float scale = drawing.Number("scale", 1);
        int Pixels(float units) => (int)MathF.Round(units * scale);
        return new(
            drawing.Name,
            Pixels(drawing.Box.Width),
            Pixels(drawing.Box.Height),
            (int)MathF.Ceiling(drawing.Room * scale - 0.01f),
            [.. Border(drawing).Select(Pixels)]
        );
    }

    static float[] Border(Drawing drawing)
    {
        if (!drawing.Notes.TryGetValue("slice", out string? text))
            return [0, 0, 0, 0];
        var sides = new List<float>();
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (float.TryParse(word, CultureInfo.InvariantCulture, out float side))
                sides.Add(side);
        return sides.Count switch
        {
            1 => [sides[0], sides[0], sides[0], sides[0]],
            4 => [.. sides],
            _ => throw new ContentException(drawing.File, 1, "data-slice needs one number or four"),
        };
    }
}
