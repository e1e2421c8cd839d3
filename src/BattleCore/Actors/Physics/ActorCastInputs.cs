/*
 * Tests single actors against a line, circle, sector, box or moving circle. A caller fills a shape
 * with Set and then asks CheckOverlap about one actor after another, so a shape can be reused
 * after another Set. Line, box and moving circle first compare the actor with a CastBounds
 * rectangle and go on to the exact test only when he is not clear of it. The moving circle is put
 * together from the box and two circles.
 */
namespace BattleCore;

// The shapes that actors are searched with, on the ground plane (x, z). An actor is an upright cylinder from his feet to his
// height; the height is absolute, as recorded battles have it.

/// <summary>The ground that a shape covers: whoever stands clear of it needs no exact test.</summary>
internal struct CastBounds
{
    /// <summary>More than all rounding of the exact tests.</summary>
    private static readonly FP s_margin = FP.EN2;

    /// <summary>
    /// Y here is the second ground axis, which is z in the world.
    /// </summary>
    private FP m_minX,
        m_maxX,
        m_minY,
        m_maxY;

    public static CastBounds Around(in TSVector2 a, in TSVector2 b) =>
        new()
        {
            m_minX = TSMath.Min(a.x, b.x),
            m_maxX = TSMath.Max(a.x, b.x),
            m_minY = TSMath.Min(a.y, b.y),
            m_maxY = TSMath.Max(a.y, b.y),
        };

    public void Add(in TSVector2 point, FP radius)
    {
        m_minX = TSMath.Min(m_minX, point.x - radius);
        m_maxX = TSMath.Max(m_maxX, point.x + radius);
        m_minY = TSMath.Min(m_minY, point.y - radius);
        m_maxY = TSMath.Max(m_maxY, point.y + radius);
    }

    /// <summary>
    /// Treats the actor as a square, which can only err towards a needless exact test. With an edge
    /// at 2 and a radius of 0.5, an actor at 2.52 is clear, since 2.52 - 0.51 is above 2; one at
    /// 2.505 is not.
    /// </summary>
    public readonly bool IsClear(in TSVector2 center, FP radius)
    {
        FP reach = radius + s_margin;
        return center.x + reach < m_minX || center.x - reach > m_maxX || center.y + reach < m_minY || center.y - reach > m_maxY;
    }
}

public abstract class ActorCastInput
{
    public abstract bool CheckOverlap(ActorEntity actor);
}

public class ActorRaycastInput : ActorCastInput
{
    private CastBounds m_bounds;

    public TSVector2 m_pos1;
    public TSVector2 m_pos2;
    public FP m_h;

    /// <summary>
    /// Only x and z of the direction count, and the line runs level at the start's height. The
    /// bounds are worked out here, so changing the end points directly would leave them behind.
    /// </summary>
    public void Set(TSVector startPos, TSVector dir, FP dist)
    {
        m_pos1 = new TSVector2(startPos.x, startPos.z);
        m_h = startPos.y;
        m_pos2 = m_pos1 + new TSVector2(dir.x, dir.z).normalized * dist;
        m_bounds = CastBounds.Around(m_pos1, m_pos2);
    }

    public override bool CheckOverlap(ActorEntity actor)
    {
        TSVector2 center = actor.transform.position2d;
        FP radius = actor.ConfigData.RuntimeCapusRadius;
        return !m_bounds.IsClear(center, radius)
            && ActorPhysics.CheckLineOverlap(m_pos1, m_pos2, m_h, center, radius, actor.Position.y, actor.ConfigData.m_capusHeight);
    }
}

public class ActorSphereOverlapInput : ActorCastInput
{
    public TSVector2 m_center;
    public FP m_radius;
    public FP m_h;

    public void Set(TSVector center, FP radius)
    {
        m_center = new TSVector2(center.x, center.z);
        m_radius = radius;
        m_h = center.y;
    }

    public override bool CheckOverlap(ActorEntity actor)
    {
        if (!ActorPhysics.CheckHight(m_h, actor))
            return false;
        FP reach = actor.ConfigData.RuntimeCapusRadius + m_radius;
        // Touching counts as a hit: radii of 0.5 and 2 reach 2.5, compared as 6.25 to spare the
        // square root.
        return TSVector2.DistanceSquared(actor.transform.position2d, m_center) <= reach * reach;
    }
}

public sealed class ActorRangeOverlapInput : ActorSphereOverlapInput
{
    public TSVector2 m_forward;
    public FP m_dotVal;

    public void Set(TSVector center, FP radius, TSVector forward, FP degree)
    {
        Set(center, radius);
        m_forward = new TSVector2(forward.x, forward.z).normalized;
        // The degree is the full opening, so half of it lies on either side of forward: 90 gives
        // the cosine of 45 degrees, about 0.71.
        m_dotVal = TSMath.Cos(degree * FP.Half * FP.Deg2Rad);
    }

    /// <summary>The actor's radius widens the reach, not the angle.</summary>
    public override bool CheckOverlap(ActorEntity actor)
    {
        if (!base.CheckOverlap(actor))
            return false;
        TSVector2 way = actor.transform.position2d - m_center;
        // Within 0.01 of the centre the direction means nothing, so the actor counts as hit
        // whatever the angle.
        return way.LengthSquared <= FP.EN4 || TSVector2.Dot(way.normalized, m_forward) >= m_dotVal;
    }
}

public sealed class ActorBoxOverlapInput : ActorCastInput
{
    private CastBounds m_bounds;

    /// <summary>
    /// The corners go around the box, so neighbours share an edge, the index wraps from 3 to 0 by
    /// &amp; 3, and edges 0 and 2, like 1 and 3, lie opposite.
    /// </summary>
    public readonly TSVector2[] m_vert = new TSVector2[4];
    public FP m_h;

    /// <summary>
    /// The centre is the middle of the box; length runs along forward and width across it.
    /// </summary>
    public void Set(TSVector center, FP width, FP length, TSVector forward)
    {
        m_h = center.y;
        forward.y = FP.Zero;
        TSQuaternion rotation = TSQuaternion.LookRotation(forward);
        FP halfWidth = width / 2;
        FP halfLength = length / 2;
        m_vert[0] = Corner(center, rotation, -halfWidth, -halfLength);
        m_vert[1] = Corner(center, rotation, halfWidth, -halfLength);
        m_vert[2] = Corner(center, rotation, halfWidth, halfLength);
        m_vert[3] = Corner(center, rotation, -halfWidth, halfLength);
        // Two opposite corners do not bound a turned box, so the other two are added, as points
        // without radius.
        m_bounds = CastBounds.Around(m_vert[0], m_vert[2]);
        m_bounds.Add(m_vert[1], FP.Zero);
        m_bounds.Add(m_vert[3], FP.Zero);
    }

    public override bool CheckOverlap(ActorEntity actor)
    {
        TSVector2 center = actor.transform.position2d;
        FP radius = actor.ConfigData.RuntimeCapusRadius;
        // The box is tested at one height, its centre's, which has to lie between the actor's feet
        // and his height.
        if (m_bounds.IsClear(center, radius) || m_h < actor.Position.y || m_h > actor.ConfigData.m_capusHeight)
            return false;
        for (int i = 0; i < 4; i++)
        {
            if (ActorPhysics.CheckLineOverlap(m_vert[i], m_vert[(i + 1) & 3], center, radius))
                return true;
        }
        // With no edge touched, the actor is either fully outside or has his centre inside.
        // Opposite edges run in opposite directions, so a point between them has the same sign for
        // both. In a unit square the middle gives 0.5 and 0.5, while a point at height 2 gives 2
        // and -1 and fails.
        return SideOfEdge(0, center) * SideOfEdge(2, center) > FP.Zero && SideOfEdge(1, center) * SideOfEdge(3, center) > FP.Zero;
    }

    private static TSVector2 Corner(in TSVector center, in TSQuaternion rotation, FP x, FP z)
    {
        TSVector corner = center + rotation * new TSVector(x, FP.Zero, z);
        return new TSVector2(corner.x, corner.z);
    }

    /// <summary>
    /// The cross product of the edge and the way to the point: its sign tells the side, and zero
    /// means on the line.
    /// </summary>
    private FP SideOfEdge(int i, in TSVector2 point)
    {
        TSVector2 edge = m_vert[(i + 1) & 3] - m_vert[i];
        TSVector2 way = point - m_vert[i];
        return edge.x * way.y - edge.y * way.x;
    }
}

/// <summary>A moving circle: the box of its way and the circles at both ends.</summary>
public sealed class ActorSpherecastInput : ActorRaycastInput
{
    public readonly ActorBoxOverlapInput m_boxCheck = new();
    public readonly ActorSphereOverlapInput m_startSphere = new();
    public readonly ActorSphereOverlapInput m_endSphere = new();
    private CastBounds m_reach;
    /// <summary>
    /// Has to be lowered by each Set, or CheckOverlap would go on with the box of the previous
    /// cast.
    /// </summary>
    private bool m_isBoxSet;
    private TSVector m_boxCenter;
    private TSVector m_dir;
    private FP m_distance;

    public void Set(TSVector start, FP radius, TSVector dir, FP distance)
    {
        TSVector unit = TSVecterNormalizeUtil.TSVectorNormalized(dir);
        m_startSphere.Set(start, radius);
        m_endSphere.Set(start + unit * distance, radius);
        m_boxCenter = start + unit * distance / 2;
        m_dir = dir;
        m_distance = distance;
        m_isBoxSet = false;
        m_reach = CastBounds.Around(m_startSphere.m_center, m_startSphere.m_center);
        // A circle of distance plus radius around the start holds the whole way in whatever
        // direction, so no corners are needed: distance 10 and radius 1 give 11 to each side.
        m_reach.Add(m_startSphere.m_center, distance + radius);
    }

    public override bool CheckOverlap(ActorEntity actor)
    {
        if (m_reach.IsClear(actor.transform.position2d, actor.ConfigData.RuntimeCapusRadius))
            return false;
        // Most bullets are near nobody: the costly corners wait for the first who is close.
        if (!m_isBoxSet)
            m_boxCheck.Set(m_boxCenter, m_startSphere.m_radius * 2, m_distance, m_dir);
        m_isBoxSet = true;
        // The box ends at the centres of the first and last circle, so the rounded ends are left
        // to the two spheres.
        return m_boxCheck.CheckOverlap(actor) || m_startSphere.CheckOverlap(actor) || m_endSphere.CheckOverlap(actor);
    }
}
