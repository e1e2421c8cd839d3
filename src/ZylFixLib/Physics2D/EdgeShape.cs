/*
 * Describes a single line segment, with optional neighbour points for edges that are part of a
 * chain. Ray casts go through RayCastSegment, which brings the ray into the segment's frame, meets
 * it with the endless line and then checks that the point lies between the ends. The radius widens
 * only the bounding box, not the ray cast.
 */
namespace BattleCore.Physics2D;

public sealed class EdgeShape(TSVector2 start, TSVector2 end) : Shape(ShapeType.Edge, Settings.PolygonRadius)
{
    /// <summary>Neighbours in a chain: they decide which of two edges a shared corner belongs to.</summary>
    public bool HasVertex0;
    /// <summary>
    /// Vertex0 and Vertex3 mean something only while their flags are true.
    /// </summary>
    public bool HasVertex3;
    public TSVector2 Vertex0;
    public TSVector2 Vertex3;

    public EdgeShape()
        : this(default, default) { }

    public TSVector2 Vertex1 { get; set; } = start;
    public TSVector2 Vertex2 { get; set; } = end;
    public override int ChildCount => 1;

    /// <summary>
    /// Clears the flags so that an edge used again does not keep the neighbours of its last
    /// position.
    /// </summary>
    public void Set(TSVector2 start, TSVector2 end)
    {
        Vertex1 = start;
        Vertex2 = end;
        HasVertex0 = false;
        HasVertex3 = false;
    }

    public override Shape Clone() =>
        new EdgeShape(Vertex1, Vertex2)
        {
            HasVertex0 = HasVertex0,
            HasVertex3 = HasVertex3,
            Vertex0 = Vertex0,
            Vertex3 = Vertex3,
        };

    public override bool RayCast(out RayCastOutput output, in RayCastInput input, in Transform transform, int childIndex) =>
        RayCastSegment(out output, input, transform, Vertex1, Vertex2);

    public override void ComputeAABB(out AABB aabb, in Transform transform, int childIndex) =>
        aabb = BoxOf(MathUtils.Mul(transform, Vertex1), MathUtils.Mul(transform, Vertex2)).Grown(Radius);

    /// <summary>The normal stays in the shape's own frame: battles have always been fought with it so.</summary>
    internal static bool RayCastSegment(
        out RayCastOutput output,
        in RayCastInput input,
        in Transform transform,
        TSVector2 start,
        TSVector2 end
    )
    {
        output = default;
        TSVector2 p1 = MathUtils.MulT(transform.q, input.Point1 - transform.p);
        TSVector2 p2 = MathUtils.MulT(transform.q, input.Point2 - transform.p);
        TSVector2 ray = p2 - p1;
        TSVector2 edge = end - start;
        TSVector2 normal = new TSVector2(edge.y, -edge.x).normalized;

        // For an edge from (0,0) to (4,0) the normal is (0,-1). A ray from (2,3) to (2,-1) gives
        // numerator 3 and denominator 4, so t is 0.75 and the point is (2,0); along is then 8 /
        // 16, or 0.5, which is a hit.
        FP numerator = TSVector2.Dot(normal, start - p1);
        FP denominator = TSVector2.Dot(normal, ray);
        // The ray runs parallel to the edge; one lying exactly on it counts as a miss too.
        if (denominator == FP.Zero)
            return false;
        FP t = numerator / denominator;
        if (t < FP.Zero || input.MaxFraction < t)
            return false;

        TSVector2 point = p1 + t * ray;
        FP edgeSquare = TSVector2.Dot(edge, edge);
        if (edgeSquare == FP.Zero)
            return false;
        FP along = TSVector2.Dot(point - start, edge) / edgeSquare;
        if (along < FP.Zero || along > FP.One)
            return false;

        output.Fraction = t;
        // The sign of numerator tells on which side the ray starts, and the normal is turned to
        // face that side.
        output.Normal = numerator > FP.Zero ? -normal : normal;
        return true;
    }
}
