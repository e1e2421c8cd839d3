namespace Engine;

/// <summary>A line of text in the world.</summary>
public sealed class TextView : Renderer
{
    public string Content { get; set; } = "";
    public Color Color { get; set; } = Color.White;
    /// <summary>Of a line, in units of the node.</summary>
    public float Height { get; set; } = 0.3f;

    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
