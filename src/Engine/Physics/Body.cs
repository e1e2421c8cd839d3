/*
 * Moves a node as a ball in each fixed step. Gravity and drag change Velocity first, then the new
 * position is pushed out of the colliders one after another, and only the final position reaches
 * the node.
 */
namespace Engine;

/// <summary>One ball rolling against boxes.</summary>
public sealed class Body : Component
{
    const float Fall = -9.81f;

    public Vector3 Velocity { get; set; }
    public float Mass { get; set; } = 1;
    public float Drag { get; set; }
    public bool Gravity { get; set; } = true;
    public bool FreezeY { get; set; }

    public void Push(Vector3 force) => Velocity += force * Time.FixedStep / MathF.Max(0.0001f, Mass);

    protected override void OnFixed()
    {
        if (Gravity)
            Velocity += new Vector3(0, Fall * Time.Delta, 0);
        // A large drag stops the body at 0 instead of turning its velocity round.
        Velocity *= MathF.Max(0, 1 - Drag * Time.Delta);
        if (FreezeY)
            Velocity = Velocity with { Y = 0 };
        var own = Node.Get<CapsuleShape>();
        var radius = own?.Radius * Node.WorldScale.X ?? 0.5f;
        var at = Node.Position + Velocity * Time.Delta;
        foreach (var other in Collider.All)
        {
            if (other.Trigger || ReferenceEquals(other, own))
                continue;
            var away = at - other.Closest(at);
            var distance = away.Length();
            // Below 1e-6 there is no usable direction to divide out.
            if (distance >= radius || distance < 1e-6f)
                continue;
            var normal = away / distance;
            at += normal * (radius - distance);
            var inward = Vector3.Dot(Velocity, normal);
            // Takes away only the part that heads into the surface, so the ball slides along it.
            if (inward < 0)
                Velocity -= normal * inward;
        }
        Node.Position = at;
    }
}
