/*
 * Finds the nearest collider that a ray or a moving ball meets. Ray is Sphere with radius 0;
 * Sphere carries the start and direction into the axes of each collider, lets its shape do the
 * maths and turns the normal back.
 */
namespace Engine;

public record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider);

/// <summary>Questions to the shown colliders, where they stand now.</summary>
public static class Physics
{
    public static bool Ray(Vector3 from, Vector3 direction, out RayHit hit, float max = 1e9f, int layers = -1, bool triggers = true) =>
        Sphere(from, 0, direction, out hit, max, layers, triggers);

    public static bool Sphere(
        Vector3 from,
        float radius,
        Vector3 direction,
        out RayHit hit,
        float max = 1e9f,
        int layers = -1,
        bool triggers = true
    )
    {
        hit = default;
        // The negated comparison also turns away a NaN direction.
        if (!(direction.LengthSquared() > 1e-12f))
            return false;
        var way = Vector3.Normalize(direction);
        foreach (var c in Collider.All)
        {
            if ((layers & 1 << c.Node.Layer) == 0 || c.Trigger && !triggers)
                continue;
            if (!c.Ray(c.ToOwn(from), c.Node.DirToLocal(way), radius, out var distance, out var normal) || distance > max)
                continue;
            // At equal distances the collider that comes earlier in the list stays.
            if (hit.Collider is not null && distance >= hit.Distance)
                continue;
            normal = c.Node.DirToWorld(normal);
            // The ball's centre at the touch, moved back by one radius, is the contact point.
            hit = new(from + way * distance - normal * radius, normal, distance, c);
        }
        return hit.Collider is not null;
    }
}
