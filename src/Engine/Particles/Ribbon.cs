/*
 * Lays quads between neighbouring points, four corners each. Build walks the points once; Edge
 * gives the two rim positions at a point, and each quad hands its far rim to the next, so
 * neighbours meet without a gap. Colour and the picture's U follow the index of a point, not the
 * distance covered.
 */
namespace Engine;

/// <summary>A flat band along points, turned towards the camera.</summary>
static class Ribbon
{
    public static readonly Vector4 Whole = new(0, 0, 1, 1);

    /// <param name="picture">The part of the texture that is stretched along the points.</param>
    public static void Build(Mesh mesh, ReadOnlySpan<Vector3> points, float width, Vector3 ahead, Vector4 picture, Color first, Color last)
    {
        // Cleared before the length check, so fewer than two points leave an empty mesh instead of
        // the previous shape.
        mesh.Corners.Clear();
        if (points.Length < 2)
            return;
        var half = width / 2;
        var (left, right) = Edge(points, 0, half, ahead);
        for (var i = 1; i < points.Length; i++)
        {
            var (nextLeft, nextRight) = Edge(points, i, half, ahead);
            // With 5 points, i = 1 gives 0 and 0.25, and i = 4 gives 0.75 and 1.
            var (part, nextPart) = ((i - 1f) / (points.Length - 1), (float)i / (points.Length - 1));
            var (shade, nextShade) = (Color.Mix(first, last, part), Color.Mix(first, last, nextPart));
            var (u, nextU) = (picture.X + (picture.Z - picture.X) * part, picture.X + (picture.Z - picture.X) * nextPart);
            mesh.Corners.Add(
                new()
                {
                    Position = left,
                    Color = shade,
                    Uv = new(u, picture.Y),
                }
            );
            mesh.Corners.Add(
                new()
                {
                    Position = nextLeft,
                    Color = nextShade,
                    Uv = new(nextU, picture.Y),
                }
            );
            mesh.Corners.Add(
                new()
                {
                    Position = nextRight,
                    Color = nextShade,
                    Uv = new(nextU, picture.W),
                }
            );
            mesh.Corners.Add(
                new()
                {
                    Position = right,
                    Color = shade,
                    Uv = new(u, picture.W),
                }
            );
            (left, right) = (nextLeft, nextRight);
        }
    }

    static (Vector3 Left, Vector3 Right) Edge(ReadOnlySpan<Vector3> points, int i, float half, Vector3 ahead)
    {
        // Runs from the point before to the point after; Min and Max make an end point stand in
        // for its absent neighbour.
        var along = points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)];
        var side = Vector3.Cross(ahead, along);
        // Where points coincide or run along the view there is no sideways direction and
        // normalising would give NaN, so the band narrows to nothing there.
        side = side.LengthSquared() < 1e-12f ? default : Vector3.Normalize(side) * half;
        return (points[i] + side, points[i] - side);
    }
}
