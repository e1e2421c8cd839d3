using System.Text.Json;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A picture's place in an atlas as it will be, known before anything is baked. Pixels of the single density.</summary>
/// <param name="Room">Pixels on each side that belong to outline and shadow, not to the rectangle.</param>
/// <param name="Border">Left, top, right, bottom: what does not stretch.</param>
sealed record Part(string Name, int Width, int Height, int Room, int[] Border)
{
    public int FullWidth => Width + 2 * Room;
    public int FullHeight => Height + 2 * Room;
}

/// <summary>Packs parts into one picture for each density and says where each stands.</summary>
sealed class Atlas
{
    const int Gap = 2,
        Large = 300 * 300;

    readonly Dictionary<string, (Part Part, int X, int Y)> m_places = [];
    readonly int m_width,
        m_height;

    /// <summary>Shelves from the highest part down; the same parts always find the same places.</summary>
    public Atlas(IReadOnlyList<Part> parts)
    {
        long area = parts.Sum(p => (long)(p.FullWidth + Gap) * (p.FullHeight + Gap));
        m_width = Math.Max(256, parts.Max(p => p.FullWidth) + 2 * Gap);
        while ((long)m_width * m_width < area)
            m_width += 128;
        int x = Gap,
            y = Gap,
            shelf = 0;
        foreach (
            var part in parts
                .OrderByDescending(p => p.FullHeight)
                .ThenByDescending(p => p.FullWidth)
                .ThenBy(p => p.Name, StringComparer.Ordinal)
        )
        {
            if (x + part.FullWidth + Gap > m_width)
                (x, y, shelf) = (Gap, y + shelf + Gap, 0);
            m_places.Add(part.Name, (part, x, y));
            x += part.FullWidth + Gap;
            shelf = Math.Max(shelf, part.FullHeight);
        }
        m_height = (y + shelf + Gap + 3) / 4 * 4;
    }

    /// <summary>The index alone: names for what stands in a picture that is written elsewhere.</summary>
    public void Index(Utf8JsonWriter json, string picture, bool twice, IEnumerable<(string Name, string Part)> names)
    {
        json.WriteStartObject();
        json.WriteString("picture", picture + "-1x");
        if (twice)
            json.WriteString("double", picture + "-2x");
        Numbers(json, "size", [m_width, m_height]);
        json.WriteStartObject("sprites");
        foreach (var (name, part) in names.OrderBy(n => n.Name, StringComparer.Ordinal))
        {
            var (size, x, y) = m_places[part];
            json.WriteStartObject(name);
            Numbers(json, "rect", [x + size.Room, y + size.Room, size.Width, size.Height]);
            if (size.Border.Any(b => b > 0))
                Numbers(json, "border", size.Border);
            if (size.Room > 0)
                Numbers(json, "room", [size.Room, size.Room, size.Room, size.Room]);
            json.WriteEndObject();
        }
        json.WriteEndObject();
        json.WriteEndObject();
    }

    public bool Has(string part) => m_places.ContainsKey(part);

    /// <param name="path">"UI/Parts"</param>
    /// <param name="bake">Makes a part's picture at one pixel for a unit or at two.</param>
    public void Write(
        Output output,
        string path,
        Func<string, int, SKBitmap> bake,
        bool twice,
        IEnumerable<(string Name, string Part)> names
    )
    {
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes))
            Index(json, path[(path.LastIndexOf('/') + 1)..], twice, names);
        output.Write($"Resources/{path}.atlas", bytes.ToArray());
        WritePictures(output, path, bake, twice);
    }

    /// <summary>The single picture is the double one made smaller: nothing is baked a second time.</summary>
    public void WritePictures(Output output, string path, Func<string, int, SKBitmap> bake, bool twice)
    {
        using var sheet = Paint(bake, twice ? 2 : 1);
        output.Write($"Resources/{path}-{(twice ? 2 : 1)}x.png", Encode.Png(sheet));
        if (!twice)
            return;
        using var scratch = Scratch.Open();
        using var half = Picture.From(sheet).Reduce(2).ToBitmap();
        output.Write($"Resources/{path}-1x.png", Encode.Png(half));
    }

    SKBitmap Paint(Func<string, int, SKBitmap> bake, int density)
    {
        var sheet = new SKBitmap(new SKImageInfo(m_width * density, m_height * density, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(SKColors.Transparent);
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src }; // laid over each other, copies of a faint part would grow solid
        // a large one asks for some hundred MB while it is made
        int together = m_places.Values.Max(p => p.Part.FullWidth * p.Part.FullHeight) > Large ? 2 : Environment.ProcessorCount;
        var baked = m_places
            .Values.AsParallel()
            .AsOrdered()
            .WithDegreeOfParallelism(together)
            .Select(p => (p.Part, p.X, p.Y, Bitmap: bake(p.Part.Name, density)))
            .ToList();
        foreach (var (part, x, y, bitmap) in baked)
        {
            if (part.Room == 0)
                Extend(canvas, bitmap, x * density, y * density, density, replace);
            canvas.DrawBitmap(bitmap, x * density, y * density, SKSamplingOptions.Default, replace);
            bitmap.Dispose();
        }
        return sheet;
    }

    /// <summary>A part without room meets others edge to edge: the pixels beside it must not fade it.</summary>
    static void Extend(SKCanvas canvas, SKBitmap bitmap, int x, int y, int by, SKPaint replace)
    {
        for (; by > 0; by--)
        for (int j = -by; j <= by; j++)
        for (int i = -by; i <= by; i++)
            if (Math.Abs(i) == by || Math.Abs(j) == by)
                canvas.DrawBitmap(bitmap, x + i, y + j, SKSamplingOptions.Default, replace);
    }

    static void Numbers(Utf8JsonWriter json, string name, int[] numbers)
    {
        json.WriteStartArray(name);
        foreach (int number in numbers)
            json.WriteNumberValue(number);
        json.WriteEndArray();
    }
}
