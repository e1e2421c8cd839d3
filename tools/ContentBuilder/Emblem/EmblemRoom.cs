using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Emblem;

/// <summary>The sign by which the program is known on a desktop: for its window, and for its file on Windows.</summary>
sealed class EmblemRoom : IRoom
{
    const string Drawing = "content/art/ui/icon.svg";

    public string Name => "Emblem";

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new("Emblem icon", [Drawing, "tools/ContentBuilder/Pictures"], output =>
        {
            var drawing = SvgFile.Read(Drawing, sources.Text(Drawing), Relief.Materials);
            using var picture = Relief.Bake(drawing, 2, (int)drawing.Box.Width * 2, (int)drawing.Box.Height * 2, 2).ToBitmap();
            output.Write("StreamingAssets/icon.png", Encode.Png(picture));
            output.Write("icon.ico", WindowsIcon(picture));
        });
    }

    /// <summary>A picture for each size in which it is shown.</summary>
    static byte[] WindowsIcon(SKBitmap picture)
    {
        const int head = 6,
            entry = 16;
        int[] sizes = [16, 24, 32, 48, 64, 256];
        var pictures = new List<byte[]>();
        foreach (int size in sizes)
        {
            using var small = picture.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            pictures.Add(Encode.Png(small));
        }
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)sizes.Length, 0]);
        int at = head + entry * sizes.Length;
        for (int i = 0; i < sizes.Length; i++)
        {
            writer.Write([(byte)sizes[i], (byte)sizes[i], 0, 0, 1, 0, 32, 0]); // 256 is written as 0
            writer.Write(pictures[i].Length);
            writer.Write(at);
            at += pictures[i].Length;
        }
        foreach (byte[] bytes in pictures)
            writer.Write(bytes);
        return file.ToArray();
    }
}
