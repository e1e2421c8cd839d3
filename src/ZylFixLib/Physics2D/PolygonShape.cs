/*
 * Keeps a convex outline together with one outward normal per edge, both set by the Vertices
 * setter. The ray cast relies on that pairing: it clips the ray against the edges in turn, and
 * normal i must belong to the edge that starts at vertex i. The bounding box includes the radius,
 * while the ray cast uses the bare outline.
 */
namespace BattleCore.Physics2D;

/// <summary>A convex outline, counter-clockwise.</summary>
public sealed class PolygonShape : Shape
{
    private Vertices _vertices = [];
    private readonly Vertices _normals = [];

    public PolygonShape(Vertices vertices)
        : base(ShapeType.Polygon, Settings.PolygonRadius) => Vertices = vertices;

    public Vertices Normals => _normals;
    public override int ChildCount => 1;

    public Vertices Vertices
    {
        get => _vertices;
        set
        {
            _vertices = new Vertices(value);
            // The winding must be settled before the normals are made: (y, -x) of an edge points
            // outwards only on a counter-clockwise outline. A bottom edge of (2,0) gives (0,-1).
            _vertices.ForceCounterClockWise();
            _normals.Clear();
            for (int i = 0; i < _vertices.Count; i++)
            {
                TSVector2 edge = _vertices[_vertices.NextIndex(i)] - _vertices[i];
                _normals.Add(new TSVector2(edge.y, -edge.x).normalized);
            }
        }
    }

    /// <summary>
    /// The constructor sets the default radius, so the current one is copied afterwards.
    /// </summary>
    public override Shape Clone() => new PolygonShape(_vertices) { Radius = Radius };

    /// <summary>A ray that starts inside does not hit.</summary>
    public override bool RayCast(out RayCastOutput output, in RayCastInput input, in Transform transform, int childIndex)
    {
        output = default;
        TSVector2 p1 = MathUtils.MulT(transform.q, input.Point1 - transform.p);
        TSVector2 p2 = MathUtils.MulT(transform.q, input.Point2 - transform.p);
        TSVector2 ray = p2 - p1;
        // The part of the ray still inside all edges seen so far runs from lower to upper. For a
        // square from -1 to 1 and a ray from (-3,0) to (1,0), the left edge gives -2 / -4, so
        // lower is 0.5 and the hit is at x = -1.
        FP lower = FP.Zero;
        FP upper = input.MaxFraction;
        int index = -1;
        for (int i = 0; i < _vertices.Count; i++)
        {
            FP numerator = TSVector2.Dot(_normals[i], _vertices[i] - p1);
            FP denominator = TSVector2.Dot(_normals[i], ray);
            if (denominator == FP.Zero)
            {
                // The ray runs parallel to this edge and outside it, so it cannot enter the
                // outline.
                if (numerator < FP.Zero)
                    return false;
            }
            else if (denominator < FP.Zero && numerator < lower * denominator)
            {
                lower = numerator / denominator;
                index = i;
            }
            else if (denominator > FP.Zero && numerator < upper * denominator)
            {
                upper = numerator / denominator;
            }
            if (upper < lower)
                return false;
        }
        // No edge was entered after the start of the ray, as happens when it starts inside.
        if (index < 0)
            return false;
        output.Fraction = lower;
        output.Normal = MathUtils.Mul(transform.q, _normals[index]);
        return true;
    }

    /// <summary>
    /// Starts from the first vertex, so the outline must have at least one.
    /// </summary>
    public override void ComputeAABB(out AABB aabb, in Transform transform, int childIndex)
    {
        TSVector2 lower = MathUtils.Mul(transform, _vertices[0]);
        TSVector2 upper = lower;
        for (int i = 1; i < _vertices.Count; i++)
        {
            TSVector2 vertex = MathUtils.Mul(transform, _vertices[i]);
            lower = TSVector2.Min(lower, vertex);
            upper = TSVector2.Max(upper, vertex);
        }
        aabb = new AABB(lower, upper).Grown(Radius);
    }
}
