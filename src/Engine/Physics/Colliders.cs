namespace Engine;

public abstract class Collider : Component
{
    public bool Trigger { get; set; }
    public Vector3 Center { get; set; }
    public Vector3 Closest(Vector3 point) => point;
}

public sealed class BoxShape : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;
}

public sealed class CapsuleShape : Collider
{
    public float Radius { get; set; } = 0.5f;
    public float Height { get; set; } = 2;
}
