using SkiaSharp;

namespace Engine;

/// <summary>A picture; its pixels go to the graphics device when it is first drawn.</summary>
public sealed class Texture : Asset
{
    int from = int.MaxValue, to;
    byte[]? file;
    SKBitmap? pixels;

    public int Width { get; internal set; }
    public int Height { get; internal set; }

    /// <summary>The same picture with twice the pixels, for dense screens.</summary>
    internal Texture? Double { get; set; }
    /// <summary>Premultiplied; given up after the upload, except by glyph pages, which grow.</summary>
    internal SKBitmap? Pixels
    {
        get => pixels ??= file is null ? null : Decode();
        set => (pixels, file) = (value, null);
    }

    internal bool IsGlyphs { get; init; }
    /// <summary>A small picture of its own, which is also shown much smaller.</summary>
    internal bool IsPortrait { get; set; }
    /// <summary>The device's own number; 0 = not there yet.</summary>
    internal uint Gpu { get; set; }
    internal bool Changed => to > from;

    public static Texture Depth(int size) => new() { Width = size, Height = size };

    internal static Texture? Read(byte[] bytes, string path)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is null)
        {
            Log.Error($"'{path}' is no picture");
            return null;
        }
        var texture = new Texture { Width = codec.Info.Width, Height = codec.Info.Height };
        if (Devices.Draws) texture.file = bytes;
        // a worker has the time to unpack it; loaded at once it waits until it is drawn, as many are not (pictures for denser screens)
        if (!App.OnMainThread) _ = texture.Pixels;
        return texture;
    }

    SKBitmap? Decode()
    {
        var made = SKBitmap.Decode(file, new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        file = null;
        return made;
    }

    /// <summary>For who is still drawn after the files were read anew: its own pixels are long given up.</summary>
    internal SKBitmap? Reread()
    {
        if (Path == "" || Assets.Anew<Texture>(Path) is not { } now) return null;
        (Width, Height) = (now.Width, now.Height);
        return pixels = now.Pixels;
    }

    internal void Touch(int row, int rows)
    {
        from = Math.Min(from, row);
        to = Math.Max(to, row + rows);
    }

    internal (int From, int To) TakeChanges()
    {
        var changes = (from, to);
        (from, to) = (int.MaxValue, 0);
        return changes;
    }
}
