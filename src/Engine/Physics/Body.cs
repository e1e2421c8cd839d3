namespace Engine;

/// <summary>One ball rolling against boxes.</summary>
public sealed class Body : Component
{
    public Vector3 Velocity { get; set; }
    public float Mass { get; set; } = 1;
    public float Drag { get; set; }
    public bool Gravity { get; set; } = true;
    public bool FreezeY { get; set; }
    public void Push(Vector3 force) => Velocity += force / MathF.Max(0.0001f, Mass);
}
