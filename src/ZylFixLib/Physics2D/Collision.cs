/*
 * Tests a circle against another circle, a polygon or an edge, and fills a Manifold with the
 * contact in local coordinates. The polygon and edge tests first bring the circle's centre into
 * the other shape's frame, so its vertices can be used untransformed. They then find whether a
 * face or a corner is nearest and compare distances, mostly squared to spare a root. The manifold
 * is meaningful only when the result is true, since some misses leave it partly filled.
 */
namespace BattleCore.Physics2D;

/// <summary>The contact of a shape with a circle; false when they do not touch.</summary>
public static class Collision
{
    public static bool CollideCircles(out Manifold manifold, CircleShape circleA, in Transform xfA, CircleShape circleB, in Transform xfB)
    {
        manifold = default;
        TSVector2 between = MathUtils.Mul(xfB, circleB.Position) - MathUtils.Mul(xfA, circleA.Position);
        FP radius = circleA.Radius + circleB.Radius;
        // Circles that exactly touch count as a contact.
        if (TSVector2.Dot(between, between) > radius * radius)
            return false;
        manifold.LocalPoint = circleA.Position;
        manifold.CirclePoint = circleB.Position;
        return true;
    }

    public static bool CollidePolygonAndCircle(
        out Manifold manifold,
        PolygonShape polygon,
        in Transform xfA,
        CircleShape circle,
        in Transform xfB
    )
    {
        manifold = default;
        TSVector2 center = MathUtils.MulT(xfA, MathUtils.Mul(xfB, circle.Position));
        FP radius = polygon.Radius + circle.Radius;
        Vertices vertices = polygon.Vertices;
        int face = 0;
        FP separation = -Settings.MaxFP;
        for (int i = 0; i < vertices.Count; i++)
        {
            FP s = TSVector2.Dot(polygon.Normals[i], center - vertices[i]);
            // One face farther away than the combined radius separates the shapes; otherwise the
            // face with the greatest separation is kept, the first one on a tie.
            if (s > radius)
                return false;
            if (s <= separation)
                continue;
            separation = s;
            face = i;
        }

        TSVector2 start = vertices[face];
        TSVector2 end = vertices[vertices.NextIndex(face)];
        manifold.Type = ManifoldType.FaceA;
        manifold.CirclePoint = circle.Position;
        manifold.LocalNormal = polygon.Normals[face];
        manifold.LocalPoint = FP.Half * (start + end);
        // The centre is inside the polygon or practically on its face, so contact is certain and
        // no corner needs checking.
        if (separation < Settings.Epsilon)
            return true;
        // The centre projects to or before the face's start, so the corner is nearest, and the
        // distance to the face line would accept circles that only pass near it.
        if (TSVector2.Dot(center - start, end - start) <= FP.Zero)
            return TouchCorner(ref manifold, start, center, radius);
        if (TSVector2.Dot(center - end, start - end) <= FP.Zero)
            return TouchCorner(ref manifold, end, center, radius);
        return TSVector2.Dot(center - manifold.LocalPoint, manifold.LocalNormal) <= radius;
    }

    public static bool CollideEdgeAndCircle(out Manifold manifold, EdgeShape edge, in Transform xfA, CircleShape circle, in Transform xfB)
    {
        manifold = default;
        manifold.CirclePoint = circle.Position;
        TSVector2 center = MathUtils.MulT(xfA, MathUtils.Mul(xfB, circle.Position));
        TSVector2 start = edge.Vertex1;
        TSVector2 end = edge.Vertex2;
        TSVector2 along = end - start;
        // u and v weigh the two ends and sum to the squared edge length. With start (0, 0), end
        // (4, 0) and centre (1, 2), u = 12 and v = 4, so the nearest point is 16 / 16 = 1 along x.
        FP u = TSVector2.Dot(along, end - center);
        FP v = TSVector2.Dot(along, center - start);
        FP radius = edge.Radius + circle.Radius;

        // At the start corner the neighbouring edge takes over if the centre lies alongside it, so
        // the contact is not reported by both. An edge of zero length also ends here, before the
        // division below.
        if (v <= FP.Zero)
        {
            manifold.LocalPoint = start;
            return TSVector2.DistanceSquared(center, start) <= radius * radius
                && !(edge.HasVertex0 && TSVector2.Dot(start - edge.Vertex0, start - center) > FP.Zero);
        }
        if (u <= FP.Zero)
        {
            manifold.LocalPoint = end;
            return TSVector2.DistanceSquared(center, end) <= radius * radius
                && !(edge.HasVertex3 && TSVector2.Dot(edge.Vertex3 - end, center - end) > FP.Zero);
        }

        TSVector2 nearest = (u * start + v * end) * (FP.One / TSVector2.Dot(along, along));
        if (TSVector2.DistanceSquared(center, nearest) > radius * radius)
            return false;
        var normal = new TSVector2(-along.y, along.x);
        // Edges are two-sided: the normal is turned toward the side the circle is on.
        if (TSVector2.Dot(normal, center - start) < FP.Zero)
            normal = -normal;
        manifold.Type = ManifoldType.FaceA;
        manifold.LocalNormal = normal.normalized;
        manifold.LocalPoint = start;
        return true;
    }

    /// <summary>
    /// On a hit, replaces the face's normal and point with those of the corner. The caller has
    /// ruled out a centre on the corner, so the length divided by is not zero.
    /// </summary>
    private static bool TouchCorner(ref Manifold manifold, TSVector2 corner, TSVector2 center, FP radius)
    {
        TSVector2 toCenter = center - corner;
        if (toCenter.LengthSquared > radius * radius)
            return false;
        manifold.LocalNormal = toCenter * (FP.One / FP.Sqrt(toCenter.LengthSquared));
        manifold.LocalPoint = corner;
        return true;
    }
}
