namespace Engine;

public sealed class Mesh : Asset
{
    public List<Corner> Corners { get; } = [];
    public List<Vector3> Normals { get; } = [];
    public List<Vector4> Outline { get; } = [];
    public List<int> Triangles { get; } = [];
    internal int Version { get; private set; }

    public void Update(bool newNormals = false) => Version++;
}
