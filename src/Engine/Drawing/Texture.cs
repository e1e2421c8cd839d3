namespace Engine;

public sealed class Texture : Asset
{
    public int Width { get; internal set; }
    public int Height { get; internal set; }

    /// <summary>The same picture with twice the pixels, for dense screens.</summary>
    internal Texture? Double { get; set; }

    public static Texture Depth(int size) => new() { Width = size, Height = size };
}
