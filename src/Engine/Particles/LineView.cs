namespace Engine;

/// <summary>A band along points.</summary>
public sealed class LineView : Renderer
{
    readonly Mesh mesh = new();
    Vector3[] points = [];

    public int Count { get; private set; }
    public float Width { get; set; } = 0.1f;
    /// <summary>The points are world points, else points of the node.</summary>
    public bool InWorld { get; set; }

    public void SetPoints(ReadOnlySpan<Vector3> points)
    {
        if (this.points.Length < points.Length) this.points = new Vector3[Math.Max(points.Length, this.points.Length * 2)];
        points.CopyTo(this.points);
        Count = points.Length;
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (Count < 2 || Width <= 0) return;
        var ahead = camera.Node.Forward;
        if (!InWorld) ahead = Node.DirToLocal(ahead);
        Ribbon.Build(mesh, points.AsSpan(0, Count), Width, ahead, fade: false);
        into.Add(Item(camera, mesh, MaterialAt(0), MaterialAt(0)?.GetTexture(Props.MainTex), InWorld ? Matrix4x4.Identity : Node.World));
    }
}
