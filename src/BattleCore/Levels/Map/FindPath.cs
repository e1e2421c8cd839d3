using NodeItem = BattleCore.PathFinding.Grid.NodeItem;

namespace BattleCore.PathFinding;

/// <summary>Shortest ways over the cells of a map, with corners cut where there is room.</summary>
public sealed class FindPath
{
    private readonly List<NodeItem> m_open = [];
    private readonly HashSet<NodeItem> m_closed = [];
    private readonly List<NodeItem> m_neighbours = [];
    private readonly List<NodeItem> m_path = [];
    private Grid grid = null!;

    public void Init(int width, int height, bool[,] info) => grid = new Grid(width, height, info);

    public NodeItem GetItem(TSVector2 pos) => grid.getItem(pos);

    /// <summary>From the cell after the start to the end; empty without a way. Valid until the next search.</summary>
    public List<NodeItem> FindingPath(TSVector2 startPos, TSVector2 endPos)
    {
        NodeItem start = grid.getItem(startPos);
        NodeItem end = grid.getItem(endPos);
        m_path.Clear();
        m_closed.Clear();
        m_open.Clear();
        m_open.Add(start);
        while (m_open.Count > 0)
        {
            NodeItem current = Cheapest();
            m_open.Remove(current);
            m_closed.Add(current);
            if (current == end)
            {
                GeneratePath(start, end);
                return m_path;
            }
            grid.getNeibourhood(current, m_neighbours);
            foreach (NodeItem next in m_neighbours)
                Reach(next, current, end);
        }
        return m_path;
    }

    private static int Distance(NodeItem a, NodeItem b)
    {
        int dx = Math.Abs(a.x - b.x);
        int dy = Math.Abs(a.y - b.y);
        return 14 * Math.Min(dx, dy) + 10 * Math.Abs(dx - dy);
    }

    private NodeItem Cheapest()
    {
        NodeItem best = m_open[0];
        foreach (NodeItem node in m_open)
        {
            if (node.fCost < best.fCost || (node.fCost == best.fCost && node.hCost < best.hCost))
                best = node;
        }
        return best;
    }

    private void Reach(NodeItem next, NodeItem from, NodeItem end)
    {
        if (next.isObstacle || m_closed.Contains(next))
            return;
        int cost = from.gCost + Distance(from, next);
        bool isOpen = m_open.Contains(next);
        if (isOpen && cost >= next.gCost)
            return;
        next.gCost = cost;
        next.hCost = Distance(next, end);
        next.parent = from;
        if (!isOpen)
            m_open.Add(next);
    }

    private void GeneratePath(NodeItem start, NodeItem end)
    {
        for (NodeItem node = end; node != start; node = node.parent!)
        {
            if (m_path.Count >= 3 && CanCutTo(node))
                m_path[^1] = node;
            else
                m_path.Add(node);
        }
        m_path.Reverse();
    }

    private bool CanCutTo(NodeItem node)
    {
        NodeItem anchor = m_path[^2];
        return anchor.x != node.x
            && anchor.y != node.y
            && !grid.getItem(anchor.x, node.y).isObstacle
            && !grid.getItem(node.x, anchor.y).isObstacle;
    }
}
