namespace Engine;

/// <summary>A flat band along points, turned towards the camera.</summary>
static class Ribbon
{
    public static void Build(Mesh mesh, ReadOnlySpan<Vector3> points, float width, Vector3 ahead, bool fade)
    {
        mesh.Corners.Clear();
        if (points.Length < 2) return;
        var half = width / 2;
        var (left, right) = Edge(points, 0, half, ahead);
        for (var i = 1; i < points.Length; i++)
        {
            var (nextLeft, nextRight) = Edge(points, i, half, ahead);
            var (u, nextU) = ((i - 1f) / (points.Length - 1), (float)i / (points.Length - 1));
            var (shade, nextShade) = fade ? (Shade(u), Shade(nextU)) : (Color.White, Color.White);
            mesh.Corners.Add(new() { Position = left, Color = shade, Uv = new(u, 0) });
            mesh.Corners.Add(new() { Position = nextLeft, Color = nextShade, Uv = new(nextU, 0) });
            mesh.Corners.Add(new() { Position = nextRight, Color = nextShade, Uv = new(nextU, 1) });
            mesh.Corners.Add(new() { Position = right, Color = shade, Uv = new(u, 1) });
            (left, right) = (nextLeft, nextRight);
        }
    }

    static Color Shade(float alpha) => new(1, 1, 1, alpha);

    static (Vector3 Left, Vector3 Right) Edge(ReadOnlySpan<Vector3> points, int i, float half, Vector3 ahead)
    {
        var along = points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)];
        var side = Vector3.Cross(ahead, along);
        side = side.LengthSquared() < 1e-12f ? default : Vector3.Normalize(side) * half;
        return (points[i] + side, points[i] - side);
    }
}
