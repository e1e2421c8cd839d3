using System.Text.Json;
using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A baked part in both sizes. All numbers count pixels of the single size.</summary>
/// <param name="Room">Pixels on each side that belong to outline and shadow, not to the part's rectangle.</param>
/// <param name="Border">Left, top, right, bottom: what does not stretch.</param>
sealed record Part(string Name, Picture Single, Picture Double, int Room, int[] Border)
{
    public int Width => Single.Width - 2 * Room;
    public int Height => Single.Height - 2 * Room;
}

/// <summary>Packs parts into one picture for each density and says where each stands.</summary>
static class Atlas
{
    const int Gap = 2;

    public sealed record Place(Part Part, int X, int Y);

    public static void Write(Output output, string path, IReadOnlyList<Part> parts)
    {
        var places = Pack(parts, out int width, out int height);
        string name = path[(path.LastIndexOf('/') + 1)..];
        output.Write($"Resources/{path}-1x.png", Paint(places, width, height, 1));
        output.Write($"Resources/{path}-2x.png", Paint(places, width, height, 2));
        output.Write($"Resources/{path}.atlas", Index(name, width, height, places));
    }

    /// <summary>Shelves from the highest part down; the same parts always find the same places.</summary>
    public static IReadOnlyList<Place> Pack(IReadOnlyList<Part> parts, out int width, out int height)
    {
        long area = parts.Sum(p => (long)(p.Single.Width + Gap) * (p.Single.Height + Gap));
        width = Math.Max(256, parts.Max(p => p.Single.Width) + Gap);
        while ((long)width * width < area) width += 128;
        var places = new List<Place>();
        int x = Gap, y = Gap, shelf = 0;
        foreach (var part in parts.OrderByDescending(p => p.Single.Height).ThenByDescending(p => p.Single.Width).ThenBy(p => p.Name, StringComparer.Ordinal))
        {
            if (x + part.Single.Width + Gap > width)
            {
                (x, y, shelf) = (Gap, y + shelf + Gap, 0);
            }
            places.Add(new(part, x, y));
            x += part.Single.Width + Gap;
            shelf = Math.Max(shelf, part.Single.Height);
        }
        height = (y + shelf + Gap + 3) / 4 * 4;
        return places;
    }

    static byte[] Paint(IReadOnlyList<Place> places, int width, int height, int density)
    {
        using var sheet = new SKBitmap(new SKImageInfo(width * density, height * density, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(sheet))
        {
            canvas.Clear(SKColors.Transparent);
            foreach (var (part, x, y) in places)
            {
                using var bitmap = (density == 1 ? part.Single : part.Double).ToBitmap();
                if (part.Room == 0) Extend(canvas, bitmap, x * density, y * density);
                canvas.DrawBitmap(bitmap, x * density, y * density, SKSamplingOptions.Default);
            }
        }
        return Encode.Png(sheet);
    }

    /// <summary>A part without room meets others edge to edge: the pixels beside it must not fade it.</summary>
    static void Extend(SKCanvas canvas, SKBitmap bitmap, int x, int y)
    {
        for (int j = -1; j <= 1; j++)
            for (int i = -1; i <= 1; i++)
                if (i != 0 || j != 0) canvas.DrawBitmap(bitmap, x + i, y + j, SKSamplingOptions.Default);
    }

    static byte[] Index(string name, int width, int height, IReadOnlyList<Place> places)
    {
        using var bytes = new MemoryStream();
        using (var json = new Utf8JsonWriter(bytes))
        {
            json.WriteStartObject();
            json.WriteString("picture", name + "-1x");
            json.WriteString("double", name + "-2x");
            Numbers(json, "size", [width, height]);
            json.WriteStartObject("sprites");
            foreach (var (part, x, y) in places.OrderBy(p => p.Part.Name, StringComparer.Ordinal)) Sprite(json, part.Name, part, x, y);
            json.WriteEndObject();
            json.WriteEndObject();
        }
        return bytes.ToArray();
    }

    static void Sprite(Utf8JsonWriter json, string name, Part part, int x, int y)
    {
        json.WriteStartObject(name);
        Numbers(json, "rect", [x + part.Room, y + part.Room, part.Width, part.Height]);
        if (part.Border.Any(b => b > 0)) Numbers(json, "border", part.Border);
        if (part.Room > 0) Numbers(json, "room", [part.Room, part.Room, part.Room, part.Room]);
        json.WriteEndObject();
    }

    static void Numbers(Utf8JsonWriter json, string name, int[] numbers)
    {
        json.WriteStartArray(name);
        foreach (int number in numbers) json.WriteNumberValue(number);
        json.WriteEndArray();
    }
}
