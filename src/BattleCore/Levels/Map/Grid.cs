namespace BattleCore.PathFinding;

/// <summary>The cells of a map, from 1; column 0 and row 0 are walls.</summary>
public sealed class Grid
{
    public sealed class NodeItem(bool isObstacle, int x, int y)
    {
        public readonly bool isObstacle = isObstacle;
        public readonly int x = x;
        public readonly int y = y;
        public int gCost;
        public int hCost;
        public NodeItem? parent;

        public int fCost => gCost + hCost;
    }

    private readonly NodeItem[,] grid;
    private readonly int w;
    private readonly int h;

    public Grid(int width, int height, bool[,] info)
    {
        w = width;
        h = height;
        grid = new NodeItem[w + 1, h + 1];
        for (int x = 0; x <= w; x++)
        {
            for (int y = 0; y <= h; y++)
                grid[x, y] = new NodeItem(x < 1 || y < 1 || info[x, y], x, y);
        }
    }

    /// <summary>The nearest cell of the map.</summary>
    public NodeItem getItem(TSVector2 position) => getItem((int)position.x, (int)position.y);

    public NodeItem getItem(int x, int y) => grid[Math.Clamp(x, 1, w), Math.Clamp(y, 1, h)];

    /// <summary>The cells that share an edge. Their order decides which of two equal ways is taken.</summary>
    public void getNeibourhood(NodeItem node, List<NodeItem> result)
    {
        result.Clear();
        if (node.x > 1)
            result.Add(grid[node.x - 1, node.y]);
        if (node.y > 1)
            result.Add(grid[node.x, node.y - 1]);
        if (node.y < h)
            result.Add(grid[node.x, node.y + 1]);
        if (node.x < w)
            result.Add(grid[node.x + 1, node.y]);
    }
}
