/*
 * Strings vertices into consecutive edges, addressed by child index, so that one shape can stand
 * for a whole wall. GetChildEdge fills a caller's EdgeShape with one segment and its neighbours,
 * which Collision.CollideEdgeAndCircle uses to avoid reporting a shared corner twice. Ray casts
 * and boxes work on the segment directly.
 */
namespace BattleCore.Physics2D;

/// <summary>A line of edges.</summary>
public sealed class ChainShape : Shape
{
    private TSVector2 _prevVertex;
    private TSVector2 _nextVertex;
    private bool _hasPrevVertex;
    private bool _hasNextVertex;

    public readonly Vertices Vertices;

    public ChainShape(Vertices vertices, bool createLoop = false)
        : base(ShapeType.Chain, Settings.PolygonRadius)
    {
        Vertices = new Vertices(vertices);
        if (!createLoop)
            return;
        // Repeating the first point closes the loop: A, B, C becomes A, B, C, A with three edges.
        // The neighbour before the first edge is then C and the one after the last is B.
        Vertices.Add(vertices[0]);
        PrevVertex = Vertices[^2];
        NextVertex = Vertices[1];
    }

    public override int ChildCount => Vertices.Count - 1;

    public TSVector2 PrevVertex
    {
        get => _prevVertex;
        set
        {
            _prevVertex = value;
            _hasPrevVertex = true;
        }
    }

    public TSVector2 NextVertex
    {
        get => _nextVertex;
        set
        {
            _nextVertex = value;
            _hasNextVertex = true;
        }
    }

    /// <summary>
    /// Overwrites the passed edge, so one instance can be reused. Index must be from 0 to
    /// ChildCount - 1; inner edges take neighbours from the line, the end edges from PrevVertex and
    /// NextVertex if set.
    /// </summary>
    public void GetChildEdge(EdgeShape edge, int index)
    {
        edge.Set(Vertices[index], Vertices[index + 1]);
        edge.HasVertex0 = index > 0 || _hasPrevVertex;
        edge.Vertex0 = index > 0 ? Vertices[index - 1] : _prevVertex;
        bool hasNext = index < Vertices.Count - 2;
        edge.HasVertex3 = hasNext || _hasNextVertex;
        edge.Vertex3 = hasNext ? Vertices[index + 2] : _nextVertex;
    }

    /// <summary>
    /// The vertices already include any closing point, so createLoop stays false. The fields are
    /// written directly because the property setters would mark unset neighbours as present.
    /// </summary>
    public override Shape Clone() =>
        new ChainShape(Vertices)
        {
            Radius = Radius,
            _prevVertex = _prevVertex,
            _nextVertex = _nextVertex,
            _hasPrevVertex = _hasPrevVertex,
            _hasNextVertex = _hasNextVertex,
        };

    public override bool RayCast(out RayCastOutput output, in RayCastInput input, in Transform transform, int childIndex) =>
        EdgeShape.RayCastSegment(out output, input, transform, Vertices[childIndex], Vertices[Vertices.NextIndex(childIndex)]);

    /// <summary>Without the margin that a single edge has.</summary>
    public override void ComputeAABB(out AABB aabb, in Transform transform, int childIndex) =>
        aabb = BoxOf(MathUtils.Mul(transform, Vertices[childIndex]), MathUtils.Mul(transform, Vertices[Vertices.NextIndex(childIndex)]));
}
