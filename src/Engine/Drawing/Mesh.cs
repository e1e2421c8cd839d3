namespace Engine;

public sealed class Mesh : Asset
{
    public List<Corner> Corners { get; } = [];
    public List<Vector3> Normals { get; } = [];

    /// <summary>Normal and width of the outline.</summary>
    public List<Vector4> Outline { get; } = [];
    public List<int> Triangles { get; } = [];

    /// <summary>Rises with each `Update`.</summary>
    internal int Version { get; private set; }

    /// <summary>The nodes that move it, by name, where the file tells them.</summary>
    internal IReadOnlyList<string> NodeNames { get; private set; } = [];

    /// <summary>The device's own copy.</summary>
    internal object? Gpu { get; set; }

    /// <summary>What was written into the lists is drawn from now on.</summary>
    public void Update(bool newNormals = false)
    {
        if (newNormals)
            ComputeNormals();
        Version++;
    }

    /// <summary>Without triangles of its own a mesh is a row of quads.</summary>
    internal void AddQuad(Vector2 low, Vector2 high, Vector4 uv, Color color)
    {
        Corners.Add(
            new()
            {
                Position = new(low.X, high.Y, 0),
                Color = color,
                Uv = new(uv.X, uv.Y),
            }
        );
        Corners.Add(
            new()
            {
                Position = new(high, 0),
                Color = color,
                Uv = new(uv.Z, uv.Y),
            }
        );
        Corners.Add(
            new()
            {
                Position = new(high.X, low.Y, 0),
                Color = color,
                Uv = new(uv.Z, uv.W),
            }
        );
        Corners.Add(
            new()
            {
                Position = new(low, 0),
                Color = color,
                Uv = new(uv.X, uv.W),
            }
        );
    }

    internal static Mesh Read(byte[] bytes, string path)
    {
        var file = MeshFile.Read(bytes);
        var mesh = new Mesh { NodeNames = file.Nodes };
        mesh.Corners.EnsureCapacity(file.Corners.Count);
        mesh.Normals.EnsureCapacity(file.Corners.Count);
        mesh.Outline.EnsureCapacity(file.Corners.Count);
        foreach (var c in file.Corners)
        {
            mesh.Corners.Add(
                new()
                {
                    Position = c.Position,
                    Color = new(c.Color.X, c.Color.Y, c.Color.Z, c.Material / 255f),
                    Uv = c.Uv,
                    Uv1 = new(c.Node, c.Sway),
                }
            );
            mesh.Normals.Add(c.Normal);
            mesh.Outline.Add(new(c.OutlineNormal, c.OutlineWidth));
        }
        mesh.Triangles.AddRange(file.Triangles);
        return mesh;
    }

    void ComputeNormals()
    {
        Normals.Clear();
        for (var i = 0; i < Corners.Count; i++)
            Normals.Add(default);
        for (var i = 0; i + 2 < Triangles.Count; i += 3)
        {
            var (a, b, c) = (Triangles[i], Triangles[i + 1], Triangles[i + 2]);
            var normal = Vector3.Cross(Corners[b].Position - Corners[a].Position, Corners[c].Position - Corners[a].Position);
            Normals[a] += normal;
            Normals[b] += normal;
            Normals[c] += normal;
        }
        for (var i = 0; i < Normals.Count; i++)
            if (Normals[i].LengthSquared() > 0)
                Normals[i] = Vector3.Normalize(Normals[i]);
    }
}
