namespace Engine;

public sealed class Texture : Asset
{
    public int Width { get; internal set; }
    public int Height { get; internal set; }
}
