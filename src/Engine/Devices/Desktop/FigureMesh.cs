using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// A figure's mesh on the graphics device: its body, and the same
/// once more turned inside out and grown, which shows as its outline.
/// </summary>
sealed unsafe class FigureMesh
{
    struct Point
    {
        public Vector3 Position,
            Normal;
        public uint Color;
        public Vector2 Uv;

        /// <summary>Node, sway, width of the outline.</summary>
        public Vector3 Part;
    }

    /// <summary>What one node carries, to know how much room a pose takes.</summary>
    public readonly record struct Box(int Node, Vector3 Low, Vector3 High, float Sway);

    public readonly int Version;
    public readonly Box[] Boxes;
    readonly uint array,
        points,
        triangles;
    readonly int count;

    public FigureMesh(Mesh mesh)
    {
        Version = mesh.Version;
        Boxes = Measure(mesh);
        var body = mesh.Corners.Count;
        var lined = mesh.Outline.Count == body && body * 2 <= ushort.MaxValue;
        if (body > ushort.MaxValue)
            Log.Error($"{mesh} has more than 65535 corners");
        var all = new Point[lined ? body * 2 : body];
        for (var i = 0; i < all.Length; i++)
            all[i] = Make(mesh, i % body, i >= body);
        var order = new List<ushort>(mesh.Triangles.Count * 2);
        for (var i = 0; i + 2 < mesh.Triangles.Count && body <= ushort.MaxValue; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            // the world is left-handed, the device's is not
            order.AddRange([(ushort)a, (ushort)c, (ushort)b]);
        }
        for (var i = 0; lined && i + 2 < mesh.Triangles.Count; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            if (mesh.Outline[a].W > 0)
                order.AddRange([(ushort)(body + a), (ushort)(body + b), (ushort)(body + c)]);
        }
        count = order.Count;

        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (Point* first = all)
            points = Rlgl.LoadVertexBuffer(first, all.Length * sizeof(Point), false);
        fixed (ushort* first = CollectionsMarshal.AsSpan(order))
            triangles = Rlgl.LoadVertexBufferElement(first, order.Count * sizeof(ushort), false);
        const int Float = 0x1406,
            Byte = 0x1401;
        ReadOnlySpan<(uint Place, int Count, int Type, int At)> parts =
        [
            (0, 3, Float, 0),
            (1, 3, Float, 12),
            (2, 4, Byte, 24),
            (3, 2, Float, 28),
            (4, 3, Float, 36),
        ];
        foreach (var (place, size, type, at) in parts)
        {
            Rlgl.SetVertexAttribute(place, size, type, type == Byte, sizeof(Point), at);
            Rlgl.EnableVertexAttribute(place);
        }
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayElements(0, count, null);
    }

    public void Unload()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(points);
        Rlgl.UnloadVertexBuffer(triangles);
    }

    static Point Make(Mesh mesh, int i, bool line)
    {
        var corner = mesh.Corners[i];
        var c =
            Vector4.Clamp(new(corner.Color.R, corner.Color.G, corner.Color.B, corner.Color.A), Vector4.Zero, Vector4.One) * 255
            + new Vector4(0.5f);
        var edge = mesh.Outline.Count > i ? mesh.Outline[i] : default;
        return new()
        {
            Position = corner.Position,
            Normal =
                line ? new(edge.X, edge.Y, edge.Z)
                : mesh.Normals.Count > i ? mesh.Normals[i]
                : new(0, 0, -1),
            Color = (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | (uint)c.W << 24,
            Uv = line ? default : corner.Uv,
            Part = new(corner.Uv1, line ? edge.W : 0),
        };
    }

    static Box[] Measure(Mesh mesh)
    {
        var boxes = new Dictionary<int, Box>();
        foreach (ref readonly var corner in CollectionsMarshal.AsSpan(mesh.Corners))
        {
            var node = (int)corner.Uv1.X;
            boxes[node] = boxes.TryGetValue(node, out var box)
                ? new(
                    node,
                    Vector3.Min(box.Low, corner.Position),
                    Vector3.Max(box.High, corner.Position),
                    MathF.Max(box.Sway, corner.Uv1.Y)
                )
                : new(node, corner.Position, corner.Position, corner.Uv1.Y);
        }
        return [.. boxes.Values];
    }
}
