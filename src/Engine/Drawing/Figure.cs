namespace Engine;

/// <summary>All meshes below, drawn together as one flat picture that has its own place in the queue.</summary>
public sealed class Figure : Renderer
{
    long seen = -1;

    /// <summary>Degrees from which it is seen, whatever the camera's own pitch.</summary>
    public float LookDown { get; set; } = 34;

    /// <summary>Below 1 the picture has fewer pixels.</summary>
    public float Detail { get; set; } = 1;
    public float Alpha { get; set; } = 1;

    /// <summary>Those seen in this frame.</summary>
    internal readonly List<MeshView> Meshes = [];
    internal readonly Mesh Body = new(),
        Shadow = new(),
        Spot = new();

    /// <summary>The device's own notes on the picture.</summary>
    internal object? Picture { get; set; }

    /// <summary>The outermost above a node: what is worn belongs to the picture of whoever wears it.</summary>
    internal static Figure? Of(Node node)
    {
        Figure? outer = null;
        for (var n = node; n is not null; n = n.Parent)
            if (n.Layer == node.Layer && n.Get<Figure>() is { Running: true } found)
                outer = found;
        return outer;
    }

    /// <summary>Meshes report themselves each time they would be drawn.</summary>
    internal void Take(MeshView view)
    {
        Begin();
        if (!Meshes.Contains(view))
            Meshes.Add(view);
    }

    void Begin()
    {
        if (seen == Time.Frame)
            return;
        seen = Time.Frame;
        Meshes.Clear();
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        Begin();
        if (Alpha <= 0 || Of(Node) != this)
            return;
        var body = Item(camera, Body, null, null, Matrix4x4.Identity);
        into.Add(body);
        var inWindow = Node.Above<Canvas>() is not null;
        // on the ground all shadows lie under all figures, and equal pictures follow each other
        var (layer, order) = inWindow ? (body.Layer, body.Order) : (0, int.MaxValue);
        into.Add(body with { Layer = layer, Order = inWindow ? order : order - 1, Depth = body.Depth + 0.002f, Mesh = Spot });
        if (!inWindow)
            into.Add(body with { Layer = layer, Order = order, Depth = body.Depth + 0.001f, Mesh = Shadow });
    }
}
