namespace Engine;

public sealed class Sprite : Asset
{
    /// <summary>In canvas units.</summary>
    public Vector2 Size { get; internal set; }

    /// <summary>u min, v min, u max, v max; of the rectangle without its room.</summary>
    public Vector4 Uv { get; internal set; } = new(0, 0, 1, 1);

    /// <summary>Left, top, right, bottom, in canvas units.</summary>
    public Vector4 Border { get; internal set; }

    /// <summary>Outline and shadow, drawn outside the rectangle.</summary>
    public Vector4 Room { get; internal set; }
    public Texture Texture { get; internal set; } = null!;

    /// <summary>It will soon be seen: a worker unpacks its picture, so that no frame waits for that.</summary>
    public void Prepare() => Texture.Prepare();

    public static Sprite? Decode(byte[] pngOrJpeg, float pixelsPerUnit = 100) =>
        Texture.Read(pngOrJpeg, "a picture") is { } texture ? Of(texture, 100 / MathF.Max(pixelsPerUnit, 0.001f)) : null;

    internal static Sprite? Read(byte[] bytes, string path)
    {
        var texture = Assets.Load<Texture>(path) ?? Texture.Read(bytes, path);
        if (texture is null)
            return null;
        texture.IsPortrait = texture.Width <= 256;
        return Of(texture, 1);
    }

    static Sprite Of(Texture texture, float unit) => new() { Texture = texture, Size = new(texture.Width * unit, texture.Height * unit) };
}
