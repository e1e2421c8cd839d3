/*
 * Finds where a ray, or the centre of a ball moving along it, first meets a shape. Capsule tries
 * its upright side, then a Ball at each end; Box enters a grown box through Slabs and, given a
 * radius, steps on to the rounded surface. Distances are true lengths only if way has length 1.
 * The out values count only when the result is true.
 */
namespace Engine;

/// <summary>Rays against shapes in the shapes' own axes. One that starts inside hits nothing.</summary>
static class Shapes
{
    public static bool Ball(Vector3 from, Vector3 way, Vector3 center, float radius, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        var away = from - center;
        var c = away.LengthSquared() - radius * radius;
        // Half the linear term of t² + 2bt + c = 0; at 0 or more the ray leads away. From 5 off
        // with radius 1, heading for the centre: b = -5, c = 24, root = 1, distance 4.
        var b = Vector3.Dot(away, way);
        var root = b * b - c;
        if (c <= 0 || b >= 0 || root < 0)
            return false;
        distance = -b - MathF.Sqrt(root);
        normal = (away + way * distance) / radius;
        return true;
    }

    public static bool Capsule(Vector3 from, Vector3 way, float core, float radius, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        var axis = new Vector3(0, Math.Clamp(from.Y, -core, core), 0);
        if (Vector3.DistanceSquared(from, axis) <= radius * radius)
            return false;

        var ox = from.X;
        var oz = from.Z;
        var dx = way.X;
        var dz = way.Z;
        // The same equation seen from above, without Y. For an upright ray a is near 0, and only
        // the ends can be hit.
        var a = dx * dx + dz * dz;
        var b = ox * dx + oz * dz;
        var root = b * b - a * (ox * ox + oz * oz - radius * radius);
        if (a > 1e-12f && root >= 0)
        {
            var t = (-b - MathF.Sqrt(root)) / a;
            var y = from.Y + way.Y * t;
            // Past the straight part the endless cylinder is not the capsule's surface, so the
            // ends decide.
            if (t >= 0 && MathF.Abs(y) <= core)
            {
                (distance, normal) = (t, new Vector3(ox + dx * t, 0, oz + dz * t) / radius);
                return true;
            }
        }
        var top = Ball(from, way, new(0, core, 0), radius, out var high, out var highNormal);
        var foot = Ball(from, way, new(0, -core, 0), radius, out var low, out var lowNormal);
        if (!top && !foot)
            return false;
        (distance, normal) = top && (!foot || high < low) ? (high, highNormal) : (low, lowNormal);
        return true;
    }

    /// <summary>With a radius: the box grown by it, its edges and corners round.</summary>
    public static bool Box(Vector3 from, Vector3 way, Vector3 half, float radius, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        if (Vector3.DistanceSquared(from, Vector3.Clamp(from, -half, half)) <= radius * radius)
            return false;
        // The sharp-cornered grown box encloses the rounded one: missing it means a miss, and its
        // entry point is never beyond the rounded surface.
        if (!Slabs(from, way, half + new Vector3(radius), out distance, out normal))
            return false;
        if (radius <= 0)
            return true;
        // Moves on by the gap to the rounded box each time. Nothing can be touched sooner than
        // that, so no step jumps through the surface.
        for (var step = 0; step < 64; step++)
        {
            var at = from + way * distance;
            var away = at - Vector3.Clamp(at, -half, half);
            var gap = away.Length() - radius;
            if (gap < 0.0005f)
            {
                normal = away.LengthSquared() > 0 ? Vector3.Normalize(away) : normal;
                return true;
            }
            distance += gap;
            if (!Slabs(from + way * distance, way, half + new Vector3(radius), out _, out _) && gap > radius * 2)
                return false;
            // The box is convex, so once the way leads off from its nearest point the gap cannot
            // shrink again.
            if (Vector3.Dot(away, way) >= 0)
                return false;
        }
        return false;
    }

    static bool Slabs(Vector3 from, Vector3 way, Vector3 half, out float distance, out Vector3 normal)
    {
        // The latest entry and the earliest exit over the three axes; the ray is inside only
        // between them. With o = -5, d = 1, h = 1 an axis gives 4 and 6.
        var (near, far) = (float.NegativeInfinity, float.PositiveInfinity);
        (distance, normal) = (0, default);
        for (var axis = 0; axis < 3; axis++)
        {
            var (o, d, h) = (from[axis], way[axis], half[axis]);
            if (MathF.Abs(d) < 1e-9f)
            {
                // A ray parallel to these two faces stays outside them for good, or is not limited
                // by them.
                if (MathF.Abs(o) > h)
                    return false;
                continue;
            }
            var (a, b) = ((-h - o) / d, (h - o) / d);
            if (a > b)
                (a, b) = (b, a);
            if (a > near)
            {
                near = a;
                normal = default;
                normal[axis] = -MathF.Sign(d);
            }
            far = MathF.Min(far, b);
        }
        distance = MathF.Max(0, near);
        return near <= far && far >= 0;
    }
}
