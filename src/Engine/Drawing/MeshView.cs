namespace Engine;

public sealed class MeshView : Renderer
{
    public Mesh? Mesh { get; set; }
    /// <summary>Each corner moves with one of them: a whole body is one mesh.</summary>
    public IReadOnlyList<Node>? Nodes { get; set; }

    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
