using ContentBuilder.Core;
using SkiaSharp;

namespace ContentBuilder.Pictures;

/// <summary>A small plate with the name on it, for sprites that nobody has drawn yet.</summary>
static class StandIn
{
    const int Width = 48, Height = 32, Letters = 11;

    /// <summary>Letters of 3 x 5 dots, one octal digit for each row: the plates must look the same on every machine.</summary>
    static readonly string[] s_letters =
    [
        "25755", "65656", "34443", "65556", "74647", "74644", "34553", "55755", "72227", "11152", "55655", "44447", "57755",
        "65555", "25552", "65644", "25563", "65655", "34216", "72222", "55557", "55552", "55775", "55255", "55222", "71247",
        "75557", "26227", "61247", "61216", "55711", "74616", "34757", "71122", "75757", "75716",
    ];

    public static void Write(Output output, string path, IReadOnlyCollection<string> names) =>
        new Atlas([.. names.Select(n => new Part(n, Width, Height, 0, [6, 6, 6, 6]))]).Write(output, path, (name, _) => Draw(name), false, names.Select(n => (n, n)));

    static SKBitmap Draw(string name)
    {
        var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var plate = new SKPaint { Color = new SKColor(0x1a, 0x6f, 0x63) };
        using var rim = new SKPaint { Color = new SKColor(0xd9, 0x98, 0x2f), IsStroke = true };
        canvas.DrawRect(0, 0, Width, Height, plate);
        canvas.DrawRect(0.5f, 0.5f, Width - 1, Height - 1, rim);
        string[] lines = [.. name.Split('_', StringSplitOptions.RemoveEmptyEntries).SelectMany(w => w.Chunk(Letters)).Select(c => new string(c)).Take(4)];
        int top = (Height - lines.Length * 7) / 2 + 1;
        for (int i = 0; i < lines.Length; i++) Write(canvas, lines[i], (Width - lines[i].Length * 4) / 2, top + i * 7);
        return bitmap;
    }

    static void Write(SKCanvas canvas, string text, int left, int top)
    {
        using var ink = new SKPaint { Color = new SKColor(0xff, 0xf4, 0xd8) };
        foreach (char letter in text.ToUpperInvariant())
        {
            int index = char.IsAsciiLetter(letter) ? letter - 'A' : char.IsAsciiDigit(letter) ? letter - '0' + 26 : -1;
            for (int y = 0; index >= 0 && y < 5; y++)
                for (int x = 0; x < 3; x++)
                    if ((s_letters[index][y] - '0' >> (2 - x) & 1) != 0) canvas.DrawRect(left + x, top + y, 1, 1, ink);
            left += 4;
        }
    }
}
