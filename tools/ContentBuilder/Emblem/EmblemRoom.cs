using System.Buffers.Binary;
using System.Text;
using ContentBuilder.Core;
using ContentBuilder.Pictures;
using SkiaSharp;

namespace ContentBuilder.Emblem;

/// <summary>The sign by which the program is known on a desktop: for its window, and for its file on Windows and Macs.</summary>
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
            output.Write("icon.icns", MacIcon(drawing));
        });
    }

    /// <summary>A picture for each size in which it is shown.</summary>
    static byte[] WindowsIcon(SKBitmap picture)
    {
        const int head = 6,
            entry = 16;
        int[] sizes = [16, 24, 32, 48, 64, 256];
        var pictures = sizes.Select(size => Sized(picture, size)).ToList();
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

    /// <summary>A Mac leaves room round its signs, and draws them large.</summary>
    static byte[] MacIcon(Drawing drawing)
    {
        const int side = 1024,
            head = 8;
        const float sign = 850;
        (string Kind, int Side)[] sizes =
        [
            ("icp4", 16),
            ("ic11", 32),
            ("ic12", 64),
            ("ic07", 128),
            ("ic08", 256),
            ("ic09", 512),
            ("ic10", side),
        ];
        using var picture = Relief.Bake(drawing, sign / drawing.Box.Width, side, side, 1).ToBitmap();
        using var file = new MemoryStream();
        void Add(string kind, int length)
        {
            Span<byte> number = stackalloc byte[sizeof(int)];
            BinaryPrimitives.WriteInt32BigEndian(number, length);
            file.Write(Encoding.ASCII.GetBytes(kind));
            file.Write(number);
        }
        var pictures = sizes.Select(size => (size.Kind, Bytes: Sized(picture, size.Side))).ToList();
        Add("icns", head + pictures.Sum(one => head + one.Bytes.Length));
        foreach (var (kind, bytes) in pictures)
        {
            Add(kind, head + bytes.Length);
            file.Write(bytes);
        }
        return file.ToArray();
    }

    static byte[] Sized(SKBitmap picture, int side)
    {
        using var small = picture.Resize(new SKSizeI(side, side), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return Encode.Png(small);
    }
}
