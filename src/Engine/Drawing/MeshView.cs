using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A mesh. Below a `Figure` it is part of the figure's picture; else it is drawn in its place in the queue, without depth.
/// </summary>
public sealed class MeshView : Renderer
{
    readonly Mesh posed = new();
    Node?[]? found;
    Mesh? foundFor;

    public Mesh? Mesh { get; set; }

    /// <summary>
    /// Each corner moves with one of them: a whole body is one mesh.
    /// Without a list they are found by the names in the mesh file.
    /// </summary>
    public IReadOnlyList<Node>? Nodes { get; set; }

    internal int NodeCount => Nodes?.Count ?? Math.Max(1, Mesh!.NodeNames.Count);

    internal Node NodeAt(int index)
    {
        if (Nodes is { } given)
            return index < given.Count && given[index].Alive ? given[index] : Node;
        if (Mesh!.NodeNames.Count == 0)
            return Node;
        if (!ReferenceEquals(foundFor, Mesh))
            Find();
        return found![index] is { Alive: true } node ? node : Node;
    }

    void Find()
    {
        foundFor = Mesh;
        var names = Mesh!.NodeNames;
        found = new Node?[names.Count];
        var root = Node.Above<Figure>()?.Node ?? Node;
        for (var i = 0; i < found.Length; i++)
            found[i] = root.Name == names[i] ? root : root.FindDeep(names[i]);
    }

    private protected override void Draw(Camera camera, List<DrawItem> into)
    {
        if (Mesh == null)
            return;
        if (Figure.Of(Node) is { } figure)
        {
            figure.Take(this);
            return;
        }
        var material = MaterialAt(0);
        var picture = material?.GetTexture(Props.MainTex);
        if (Nodes is null && Mesh.NodeNames.Count == 0)
            into.Add(Item(camera, Mesh, material, picture, Node.World));
        else
        {
            Pose(Mesh);
            into.Add(Item(camera, posed, material, picture, Matrix4x4.Identity));
        }
    }

    void Pose(Mesh mesh)
    {
        CollectionsMarshal.SetCount(posed.Corners, mesh.Corners.Count);
        if (posed.Triangles.Count != mesh.Triangles.Count)
        {
            posed.Triangles.Clear();
            posed.Triangles.AddRange(mesh.Triangles);
        }
        var corners = CollectionsMarshal.AsSpan(posed.Corners);
        var count = NodeCount;
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = mesh.Corners[i];
            corners[i].Color.A = 1; // in figures the alpha tells the material
            corners[i].Position = NodeAt(Math.Min((int)corners[i].Uv1.X, count - 1)).ToWorld(corners[i].Position);
        }
    }
}
