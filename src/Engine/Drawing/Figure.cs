namespace Engine;

/// <summary>All meshes below, as one flat picture with its own place in the queue.</summary>
public sealed class Figure : Renderer
{
    public float LookDown { get; set; } = 34;
    public float Detail { get; set; } = 1;
    public float Alpha { get; set; } = 1;

    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
