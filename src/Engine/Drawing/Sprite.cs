namespace Engine;

public sealed class Sprite : Asset
{
    /// <summary>In canvas units.</summary>
    public Vector2 Size { get; internal set; }
    /// <summary>u min, v min, u max, v max; of the rectangle without its room.</summary>
    public Vector4 Uv { get; internal set; }
    /// <summary>Left, top, right, bottom, in canvas units.</summary>
    public Vector4 Border { get; internal set; }
    /// <summary>Outline and shadow, drawn outside the rectangle.</summary>
    public Vector4 Room { get; internal set; }
    public Texture Texture { get; internal set; } = null!;

    public static Sprite? Decode(byte[] pngOrJpeg, float pixelsPerUnit = 100) => null;
}
