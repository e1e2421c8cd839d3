/*
 * Describes an outline as points in the local frame of its collider and lets PhyBoxSimplify
 * compare, cut and extend it. Points cross between local and world space through m_xf, so shapes
 * with different centres are compared in world space. Cutting leaves the shape as it is and builds
 * child shapes in the same frame; only TryReplaceVertex changes points in place.
 */
using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>The outline of a static collider, or a piece of it.</summary>
public sealed class MergeShape
{
    private readonly Transform m_xf;

    public readonly string m_name;
    public readonly int m_layer;
    /// <summary>
    /// Shared by a box and the pieces cut from it, so that a piece is not matched against its own
    /// box.
    /// </summary>
    public readonly uint m_source;
    public readonly TSVector2 m_center;
    public readonly TSVector2 m_forward;
    public readonly Vertices m_vertex;
    public readonly bool m_loop;
    public readonly bool m_canMerge;
    public int m_tag;

    public MergeShape(
        string name,
        int layer,
        uint source,
        TSVector2 center,
        TSVector2 forward,
        IEnumerable<TSVector2> vertices,
        bool loop,
        bool canMerge
    )
    {
        m_name = name;
        m_layer = layer;
        m_source = source;
        m_center = center;
        m_forward = forward;
        m_vertex = new Vertices(vertices);
        m_loop = loop;
        m_canMerge = canMerge;
        m_xf = new Transform(center, forward);
    }

    /// <summary>
    /// A closed outline of 4 points has 4 edges, an open line of 4 points only 3.
    /// </summary>
    public int EdgeCount => m_loop ? m_vertex.Count : m_vertex.Count - 1;

    /// <summary>
    /// Squares are compared, so the gap allowed is the square root of FP.EN4.
    /// </summary>
    public static bool IsPointMatch(TSVector2 p1, TSVector2 p2) => TSVector2.DistanceSquared(p1, p2) <= FP.EN4;

    public TSVector2 GetWorldPoint(TSVector2 local) => MathUtils.Mul(m_xf, local);

    public TSVector2 GetLocalPoint(TSVector2 world) => MathUtils.MulT(m_xf, world);

    public void GetEdge(int index, out TSVector2 start, out TSVector2 end)
    {
        start = GetWorldPoint(m_vertex[index]);
        // The index wraps, which gives a closed outline its last edge back to point 0.
        end = GetWorldPoint(m_vertex[m_vertex.NextIndex(index)]);
    }

    public int FindVertexIndex(TSVector2 worldVert)
    {
        TSVector2 local = GetLocalPoint(worldVert);
        return m_vertex.FindIndex(vertex => IsPointMatch(vertex, local));
    }

    /// <summary>Moves one end of a single edge, if the edge stays straight.</summary>
    public bool TryReplaceVertex(int index, TSVector2 worldPos)
    {
        // Only for shapes of two points: 1 - index is the other end. If the three points are not
        // on one line, nothing changes.
        TSVector2 local = GetLocalPoint(worldPos);
        if (!MathUtils.IsCollinear(m_vertex[index], local, m_vertex[1 - index], FP.Zero))
            return false;
        m_vertex[index] = local;
        return true;
    }

    public int FindEdge(TSVector2 start, TSVector2 end)
    {
        for (int i = 0; i < EdgeCount; i++)
        {
            GetEdge(i, out TSVector2 from, out TSVector2 to);
            // Both directions count, because two boxes wound the same way run along their shared
            // edge in opposite directions.
            if ((IsPointMatch(from, start) && IsPointMatch(to, end)) || (IsPointMatch(from, end) && IsPointMatch(to, start)))
                return i;
        }
        return -1;
    }

    public List<MergeShape> CutEdge(int index, out TSVector2 cutStart, out TSVector2 cutEnd)
    {
        // These two points are local, not world points.
        cutStart = m_vertex[index];
        cutEnd = m_vertex[m_vertex.NextIndex(index)];
        return CutEdge(index);
    }

    /// <summary>What is left without the edge: one line of a closed outline, up to two of an open one.</summary>
    public List<MergeShape> CutEdge(int index)
    {
        // The line starts behind the gap and ends before it: cutting edge 1 of points 0, 1, 2, 3
        // gives 2, 3, 0, 1.
        if (m_loop)
            return [CreateChildShape([.. m_vertex.Skip(index + 1), .. m_vertex.Take(index + 1)])];
        var pieces = new List<MergeShape>();
        if (index > 0)
            pieces.Add(CreateChildShape(m_vertex.Take(index + 1)));
        if (index + 2 < m_vertex.Count)
            pieces.Add(CreateChildShape(m_vertex.Skip(index + 1)));
        return pieces;
    }

    /// <summary>
    /// Does not wrap, so it fits open lines with an index below EdgeCount.
    /// </summary>
    public MergeShape FetchEdge(int index) => CreateChildShape([m_vertex[index], m_vertex[index + 1]]);

    public MergeShape CreateChildShape(IEnumerable<TSVector2> vertices) =>
        new(m_name, m_layer, m_source, m_center, m_forward, vertices, false, true);
}
