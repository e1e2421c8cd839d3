namespace Engine;

public sealed class LayoutItem : Component, ISized
{
    /// <summary>-1: not set.</summary>
    public Vector2 Size { get; set; } = new(-1);
    /// <summary>Share of the space left.</summary>
    public Vector2 Stretch { get; set; }
    public bool Ignore { get; set; }
    public Vector2 Preferred(float width) => Size;
}
