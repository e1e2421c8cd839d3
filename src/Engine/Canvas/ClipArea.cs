namespace Engine;

/// <summary>All graphics below are drawn and touched only inside this rectangle.</summary>
public sealed class ClipArea : Component
{
    private protected override void Switched(bool on) => Canvas.TouchBelow(Node);

    internal static Rect World(Node node)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        node.Corners(corners);
        var low = Vector3.Min(Vector3.Min(corners[0], corners[1]), Vector3.Min(corners[2], corners[3]));
        var high = Vector3.Max(Vector3.Max(corners[0], corners[1]), Vector3.Max(corners[2], corners[3]));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
