/*
 * Collects boxes through AddBox and lets Simplify reduce them in two passes. The first cuts from
 * each mergeable box the edges that it shares with another box of its layer. The second splits the
 * cut outlines into single edges and joins those that continue each other. Boxes that were not cut
 * stay closed and come first in the result.
 */
using BattleCore.Physics2D;

namespace BattleCore;

/// <summary>Turns boxes that lie side by side into fewer outlines: shared edges go, straight ones join.</summary>
public sealed class PhyBoxSimplify
{
    private readonly List<MergeShape> m_listShape = [];
    private uint m_nextSource = 1;

    public void AddBox(string name, TSVector2 center, TSVector2 forward, TSVector2 size, int layer, bool canMerge)
    {
        // CreateRectangle takes half sizes: a box of 4 by 2 passes 2 and 1.
        Vertices vertices = PolygonTools.CreateRectangle(size.x * FP.Half, size.y * FP.Half);
        m_listShape.Add(new MergeShape(name, layer, m_nextSource++, center, forward, vertices, true, canMerge));
    }

    public List<MergeShape> Simplify()
    {
        var cut = new List<MergeShape>();
        foreach (MergeShape box in m_listShape)
            SimplifyShape(box, cut);

        var result = new List<MergeShape>();
        var edges = new List<MergeShape>();
        foreach (MergeShape shape in cut)
        {
            if (shape.m_loop)
            {
                result.Add(shape);
                continue;
            }
            // Each edge becomes a shape of its own, since TryMerge works on shapes of two points.
            for (int i = 0; i < shape.EdgeCount; i++)
                edges.Add(shape.FetchEdge(i));
        }
        MergeEdges(edges, result);
        return result;
    }

    private void SimplifyShape(MergeShape box, List<MergeShape> result)
    {
        if (!box.m_canMerge)
        {
            result.Add(box);
            return;
        }
        var work = new List<MergeShape> { box };
        // The list grows while it is walked: pieces are searched again until none has a shared
        // edge. This ends because each cut removes one edge.
        for (int i = 0; i < work.Count; i++)
        {
            int edge = FindSharedEdge(work[i]);
            if (edge < 0)
                result.Add(work[i]);
            else
                work.AddRange(work[i].CutEdge(edge));
        }
    }

    private int FindSharedEdge(MergeShape shape)
    {
        // Compares with the whole boxes, not with their cut pieces, so both neighbours lose the
        // shared edge whatever their order.
        foreach (MergeShape box in m_listShape)
        {
            if (box.m_source == shape.m_source || box.m_layer != shape.m_layer)
                continue;
            for (int i = 0; i < shape.EdgeCount; i++)
            {
                shape.GetEdge(i, out TSVector2 start, out TSVector2 end);
                // Both ends must match; an edge that only partly overlaps another one stays.
                if (box.FindEdge(start, end) >= 0)
                    return i;
            }
        }
        return -1;
    }

    private static void MergeEdges(List<MergeShape> edges, List<MergeShape> result)
    {
        for (int i = 0; i < edges.Count; i++)
        {
            bool merged = false;
            // A merged edge lives on in the later one, which may itself merge when its turn comes.
            // Only edges that found no partner reach the result.
            for (int k = i + 1; k < edges.Count && !merged; k++)
                merged = TryMerge(edges[i], edges[k]);
            if (!merged)
                result.Add(edges[i]);
        }
    }

    /// <summary>The later edge takes in the earlier one when both lie on one line and share an end.</summary>
    private static bool TryMerge(MergeShape edge, MergeShape into)
    {
        if (edge.m_layer != into.m_layer)
            return false;
        // With 0-1 as the edge and 1-2 as the later one on a line, the end matches at 1 and that
        // point moves to 0, giving 0-2.
        edge.GetEdge(0, out TSVector2 start, out TSVector2 end);
        int atStart = into.FindVertexIndex(start);
        if (atStart >= 0 && into.TryReplaceVertex(atStart, end))
            return true;
        int atEnd = into.FindVertexIndex(end);
        return atEnd >= 0 && into.TryReplaceVertex(atEnd, start);
    }
}
