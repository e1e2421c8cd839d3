namespace Engine;

/// <summary>Queries see it where it stands now. Sizes are in own space and grow with the node's scale.</summary>
public abstract class Collider : Component
{
    internal static readonly List<Collider> All = [];

    public bool Trigger { get; set; }
    public Vector3 Center { get; set; }

    /// <summary>The point of this shape nearest to one in the world; that point itself if it lies inside.</summary>
    public Vector3 Closest(Vector3 point) => Node.Position + Node.DirToWorld(Center * Node.WorldScale + Inside(ToOwn(point)));

    /// <summary>Whether a ball that moves so far in this direction touches it on the way.</summary>
    public bool IsOnWay(Vector3 from, Vector3 direction, float radius, float length) =>
        Ray(ToOwn(from), Node.DirToLocal(direction), radius, out float distance, out _) && distance <= length;

    /// <summary>Turned into the shape's axes, but not scaled: lengths stay true.</summary>
    internal Vector3 ToOwn(Vector3 point) => Node.DirToLocal(point - Node.Position) - Center * Node.WorldScale;

    private protected abstract Vector3 Inside(Vector3 point);

    /// <summary>Where a ball of this radius, moving from outside, first touches.</summary>
    internal abstract bool Ray(Vector3 from, Vector3 way, float radius, out float distance, out Vector3 normal);

    private protected override void Switched(bool on)
    {
        if (on)
            All.Add(this);
        else
            All.Remove(this);
    }
}

public sealed class BoxShape : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    Vector3 Half => Vector3.Abs(Size * Node.WorldScale) / 2;

    private protected override Vector3 Inside(Vector3 point) => Vector3.Clamp(point, -Half, Half);

    internal override bool Ray(Vector3 from, Vector3 way, float radius, out float distance, out Vector3 normal) =>
        Shapes.Box(from, way, Half, radius, out distance, out normal);
}

/// <summary>Stands upright; the height counts both round ends.</summary>
public sealed class CapsuleShape : Collider
{
    public float Radius { get; set; } = 0.5f;
    public float Height { get; set; } = 2;

    float Thick => Radius * MathF.Max(MathF.Abs(Node.WorldScale.X), MathF.Abs(Node.WorldScale.Z));
    float Core => MathF.Max(0, MathF.Abs(Height * Node.WorldScale.Y) / 2 - Thick);

    private protected override Vector3 Inside(Vector3 point)
    {
        var axis = new Vector3(0, Math.Clamp(point.Y, -Core, Core), 0);
        var away = point - axis;
        var length = away.Length();
        return length <= Thick ? point : axis + away * (Thick / length);
    }

    internal override bool Ray(Vector3 from, Vector3 way, float radius, out float distance, out Vector3 normal) =>
        Shapes.Capsule(from, way, Core, Thick + radius, out distance, out normal);
}
