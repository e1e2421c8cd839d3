namespace Engine;

/// <summary>A band along points.</summary>
public sealed class LineView : Renderer
{
    public int Count { get; private set; }
    public float Width { get; set; } = 0.1f;
    /// <summary>The points are world points, else points of the node.</summary>
    public bool InWorld { get; set; }

    public void SetPoints(ReadOnlySpan<Vector3> points) => Count = points.Length;
    private protected override void Draw(Camera camera, List<DrawItem> into) { }
}
