using BattleCore;
using BattleCore.PathFinding;
using ZylFixLib;

namespace ContentBuilder.Levels;

/// <summary>The cells of a map, counted from 1; the last of each line lies outside.</summary>
sealed class MapGrid(int width, int height)
{
    readonly bool[,] m_blocked = new bool[width + 1, height + 1];

    public int Width => width;
    public int Height => height;

    /// <summary>The column of the gate, where heroes come in, too.</summary>
    public int Gate => (width + 1) / 2;

    public bool Has(int x, int y) => x >= 1 && x < width && y >= 1 && y < height;

    public void Block(int x, int y, int wide, int deep)
    {
        for (int column = x; column < Math.Min(x + wide, width); column++)
        for (int row = y; row < Math.Min(y + deep, height); row++)
            m_blocked[column, row] = true;
    }

    /// <summary>Who just walks up must not run into something.</summary>
    public bool IsWayUpFree => Enumerable.Range(1, height - 1).All(row => !m_blocked[Gate, row]);

    /// <summary>Whether somebody who comes in can walk there.</summary>
    public bool IsReached(int x, int y)
    {
        var ways = new FindPath();
        ways.Init(width, height, m_blocked);
        return ways.FindingPath(new(Gate, 1), new(x, y)).Count > 0;
    }

    /// <summary>The middle of some cells, in the world.</summary>
    public TSVector2 Middle(int x, int y, int wide, int deep) =>
        new(new FP(x - 1 - width / 2) + new FP(wide - 1) / 2, (new FP(y - 1 - height / 2) + new FP(deep - 1) / 2) * MoveUtil.ActorPosScale);
}
