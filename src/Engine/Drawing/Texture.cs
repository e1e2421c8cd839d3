using SkiaSharp;

namespace Engine;

/// <summary>A picture; its pixels go to the graphics device when it is first drawn.</summary>
public sealed class Texture : Asset
{
    int from = int.MaxValue,
        to;
    byte[]? file;
    Task<SKBitmap?>? unpacking;
    SKBitmap? pixels;

    public int Width { get; internal set; }
    public int Height { get; internal set; }

    /// <summary>The same picture with twice the pixels, for dense screens.</summary>
    internal Texture? Double { get; set; }

    /// <summary>Premultiplied; given up after the upload, except by glyph pages, which grow. Later the file is read anew.</summary>
    internal SKBitmap? Pixels
    {
        get
        {
            if (pixels is not null)
                return pixels;
            Prepare();
            pixels = unpacking?.Result;
            (unpacking, file) = (null, null);
            if (pixels is not null)
                (Width, Height) = (pixels.Width, pixels.Height);
            else if (Path != "")
                Log.Error($"'{Path}' is no picture");
            return pixels;
        }
        set => pixels = value;
    }

    internal bool IsGlyphs { get; init; }

    /// <summary>Hides all that is behind it.</summary>
    internal bool IsOpaque { get; private init; }

    /// <summary>A small picture of its own, which is also shown much smaller.</summary>
    internal bool IsPortrait { get; set; }

    /// <summary>The device's own number; 0 = not there yet.</summary>
    internal uint Gpu { get; set; }
    internal bool Changed => to > from;

    internal static Texture? Read(byte[] bytes, string path)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data);
        if (codec is null)
        {
            Log.Error($"'{path}' is no picture");
            return null;
        }
        var texture = new Texture
        {
            Width = codec.Info.Width,
            Height = codec.Info.Height,
            IsOpaque = codec.Info.IsOpaque,
        };
        if (Devices.Draws)
            texture.file = bytes;
        // a worker has the time to unpack it; loaded at once it waits until it is drawn, as many are not
        if (!App.OnMainThread)
            _ = texture.Pixels;
        return texture;
    }

    /// <summary>It is about to be drawn: a worker unpacks it beside others.</summary>
    internal void Prepare()
    {
        if (Gpu == 0 && pixels is null && Devices.Draws)
            unpacking ??= Unpack();
    }

    Task<SKBitmap?>? Unpack()
    {
        var bytes = file;
        var read =
            bytes is not null ? () => bytes
            : Path == "" ? null
            : Assets.Reader<Texture>(Path);
        return read is null ? null : Task.Run(() => Decode(read()));
    }

    static SKBitmap? Decode(byte[]? file)
    {
        using var stream = file is null ? null : new SKMemoryStream(file);
        using var codec = stream is null ? null : SKCodec.Create(stream);
        if (codec is null)
            return null;
        return SKBitmap.Decode(codec, codec.Info with { ColorType = SKColorType.Rgba8888, AlphaType = SKAlphaType.Premul });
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
