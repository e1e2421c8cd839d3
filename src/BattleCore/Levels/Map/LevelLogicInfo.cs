using BattleCore.PathFinding;

namespace BattleCore;

/// <summary>The grid of a map: which cells are free, and where they lie. Cells are column and row, from 1.</summary>
public sealed class LevelLogicInfo
{
    private readonly List<TSVector2> m_emptyGridPos = [];
    private readonly FindPath m_findPath = new();
    private TSVector2 m_mapSize;
    private TSVector2 m_startPos;
    private MapItemType[,] m_mapItemInfo = new MapItemType[0, 0];

    public static bool CheckPosIsValidByType(MapItemType type) => type is not (MapItemType.MapItemWater or MapItemType.MapItemObstacle);

    public void Init(MapConfig mapCfg, LevelData levelData)
    {
        int width = (int)mapCfg.Width;
        int height = (int)mapCfg.Height;
        m_mapSize = new TSVector2(width, height);
        m_startPos = new TSVector2(-(width / 2), -(height / 2));
        m_mapItemInfo = new MapItemType[width + 1, height + 1];
        foreach (ObstacleData obstacle in levelData.m_Obstacles)
            Place(obstacle, width, height);

        m_emptyGridPos.Clear();
        bool[,] blocked = new bool[width + 1, height + 1];
        for (int x = 1; x <= width; x++)
        {
            for (int y = 1; y <= height; y++)
            {
                blocked[x, y] = !CheckPosIsValidByType(m_mapItemInfo[x, y]);
                if (!blocked[x, y])
                    m_emptyGridPos.Add(new TSVector2(x, y));
            }
        }
        m_findPath.Init(width, height, blocked);
    }

    public TSVector2 GetMapSize() => m_mapSize;

    public TSVector ConvGridPosToMapPos(TSVector2 gridPos, bool scaleY)
    {
        FP z = m_startPos.y + gridPos.y - 1;
        return new TSVector(m_startPos.x + gridPos.x - 1, MoveUtil.GroundHeight, scaleY ? z * MoveUtil.ActorPosScale : z);
    }

    public TSVector2 ConvMapPosToGridPos(TSVector mapPos) => ConvMapPosToGridPos(mapPos.x, mapPos.z);

    public TSVector2 ConvMapPosToGridPos(FP x, FP y) =>
        new(TSMath.Round(x - m_startPos.x) + 1, TSMath.Round(y / MoveUtil.ActorPosScale - m_startPos.y) + 1);

    /// <summary>The last column and the last row count as outside.</summary>
    public bool CheckPosIsValid(FP x, FP y, bool isGridPos)
    {
        TSVector2 cell = isGridPos ? new TSVector2(x, y) : ConvMapPosToGridPos(x, y);
        return cell.x > FP.Zero
            && cell.x < m_mapSize.x
            && cell.y > FP.Zero
            && cell.y < m_mapSize.y
            && CheckPosIsValidByType(m_mapItemInfo[(int)cell.x, (int)cell.y]);
    }

    /// <summary>Where he can walk again who stands in water or in a box, or touches one: the middle of the next free cell.</summary>
    public TSVector StepOut(TSVector pos, FP radius)
    {
        if (
            !IsBlocked(pos.x - radius, pos.z)
            && !IsBlocked(pos.x + radius, pos.z)
            && !IsBlocked(pos.x, pos.z - radius)
            && !IsBlocked(pos.x, pos.z + radius)
        )
            return pos;
        TSVector best = pos;
        FP least = FP.MaxValue;
        foreach (TSVector2 cell in m_emptyGridPos)
        {
            TSVector middle = ConvGridPosToMapPos(cell, true);
            middle.y = pos.y;
            FP distance = TSVector.DistanceSquare(middle, pos);
            if (distance < least)
                (best, least) = (middle, distance);
        }
        return best;
    }

    private bool IsBlocked(FP x, FP y)
    {
        TSVector2 cell = ConvMapPosToGridPos(x, y);
        return cell.x > FP.Zero
            && cell.x <= m_mapSize.x
            && cell.y > FP.Zero
            && cell.y <= m_mapSize.y
            && !CheckPosIsValidByType(m_mapItemInfo[(int)cell.x, (int)cell.y]);
    }

    public void FindPath(TSVector startPos, TSVector endPos, List<TSVector> movePath)
    {
        foreach (Grid.NodeItem node in m_findPath.FindingPath(ConvMapPosToGridPos(startPos), ConvMapPosToGridPos(endPos)))
            movePath.Add(ConvGridPosToMapPos(new TSVector2(node.x, node.y), true));
    }

    public void GetEmptyPosList(ref List<TSVector2>? ret)
    {
        ret ??= [];
        ret.Clear();
        ret.AddRange(m_emptyGridPos);
    }

    private void Place(ObstacleData obstacle, int width, int height)
    {
        MapItemCfg? item = MonsterCfgMgr.Instance.GetSceneItemCfg(obstacle.m_Id);
        int column = (int)obstacle.m_Position.x;
        int row = (int)obstacle.m_Position.y;
        if (item == null || column < 1 || column > width || row < 0 || row > height)
            return;
        m_mapItemInfo[column, row] = (MapItemType)item.Type;
        for (int x = column; x <= Math.Min(width, column + (int)item.Width - 1); x++)
        {
            for (int y = row; y <= Math.Min(height, row + (int)item.Height - 1); y++)
                m_mapItemInfo[x, y] = (MapItemType)item.Type;
        }
    }
}
