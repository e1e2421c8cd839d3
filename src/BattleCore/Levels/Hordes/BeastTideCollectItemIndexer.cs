/*
 * Sorts the things on the ground into a sparse grid, one pooled GridIndexNode for each occupied
 * cell. An entity enters through AddToIndexer when it turns Idle and leaves through RmvFromIndexer
 * when it is taken or destroyed; the key stored on it links the two calls. Box queries gather
 * whole cells, while the manager reads a single node and its counts by kind to decide on merging.
 */
namespace BattleCore;

/// <summary>What lies in one cell, and how much of each kind.</summary>
public sealed class GridIndexNode : FMemPoolObject
{
    private readonly Dictionary<BeastTideCollectItemFuncType, int> m_itemCount = [];

    public readonly List<BeastTideCollectItemEntity> m_listEntity = [];

    public bool CanFree => m_listEntity.Count == 0;

    public int Count(BeastTideCollectItemFuncType funcType) => m_itemCount.GetValueOrDefault(funcType);

    public void AddEntity(BeastTideCollectItemEntity item)
    {
        // The counts must move in step with m_listEntity, because merging trusts Count without
        // walking the list.
        m_itemCount[item.FuncType] = Count(item.FuncType) + 1;
        m_listEntity.Add(item);
    }

    public void RmvEntity(BeastTideCollectItemEntity item)
    {
        m_itemCount[item.FuncType] = Count(item.FuncType) - 1;
        m_listEntity.Remove(item);
    }

    public void InitFromPool() { }

    public void Destroy()
    {
        m_listEntity.Clear();
        m_itemCount.Clear();
    }
}

/// <summary>All that lies on the ground by the cells of the level, so that nobody has to look at everything.</summary>
public sealed class BeastTideCollectItemIndexer(BattleLevelLogic logic)
{
    private readonly Dictionary<ulong, GridIndexNode> m_gridIndex = [];

    /// <summary>
    /// Storing and looking up both build their keys here, column first and row second; a key built
    /// in another order would miss its cell.
    /// </summary>
    public static ulong Make64Key(int column, int row) => ResBinUtil.Make64Key((uint)column, (uint)row);

    public void AddToIndexer(BeastTideCollectItemEntity item)
    {
        if (item.IsInGridIndex)
        {
            BLogger.EditorFatal("Collect entity repeat add to index: {0}", item.name);
            return;
        }
        if (logic.GetLogicInfo() is not { } info)
        {
            // The thing then stays off the grid: box queries and merging miss it, though the
            // manager's list still holds it.
            BLogger.EditorFatal("Collect entity logicInfo is null: {0}", item.name);
            return;
        }
        TSVector2 cell = info.ConvMapPosToGridPos(item.transform.position);
        ulong key = Make64Key(cell.x.AsInt(), cell.y.AsInt());
        if (!m_gridIndex.TryGetValue(key, out GridIndexNode? node))
            m_gridIndex.Add(key, node = FMemPool<GridIndexNode>.Instance.Alloc());
        node.AddEntity(item);
        (item.IsInGridIndex, item.OwnIndexKey) = (true, key);
    }

    public void RmvFromIndexer(BeastTideCollectItemEntity item)
    {
        // A normal case, not an error: Destroy also calls this for things that left the grid when
        // they were taken.
        if (!item.IsInGridIndex)
            return;
        if (!m_gridIndex.TryGetValue(item.OwnIndexKey, out GridIndexNode? node))
        {
            BLogger.EditorFatal("Remove entity failed, find grid index error: {0}", item.name);
            return;
        }
        node.RmvEntity(item);
        // Empty nodes go back to the pool, so a node found in m_gridIndex holds at least one
        // thing. Don't use a node after removing from it.
        if (node.CanFree)
        {
            m_gridIndex.Remove(item.OwnIndexKey);
            FMemPool<GridIndexNode>.Instance.Free(node);
        }
        (item.IsInGridIndex, item.OwnIndexKey) = (false, 0);
    }

    /// <summary>All in the cells that the box touches; who asks still has to measure.</summary>
    public void GetAABBBoxCollectItem(TSVector center, FP width, FP height, FMultiList<BeastTideCollectItemEntity> result)
    {
        if (logic.GetLogicInfo() is not { } info)
        {
            BLogger.EditorFatal("GetAABBBoxCollectItem logicInfo is null: {0}", logic.name);
            return;
        }
        // Width runs along x and height along z; each corner lies half of them from the centre.
        var half = new TSVector(width * FP.Half, FP.Zero, height * FP.Half);
        TSVector2 from = info.ConvMapPosToGridPos(center - half),
            to = info.ConvMapPosToGridPos(center + half);
        // Both ends are included: columns 2 to 4 and rows 7 to 8 make six lookups. The result is
        // added to, not cleared first.
        for (int column = from.x.AsInt(); column <= to.x.AsInt(); column++)
        {
            for (int row = from.y.AsInt(); row <= to.y.AsInt(); row++)
            {
                if (m_gridIndex.TryGetValue(Make64Key(column, row), out GridIndexNode? node))
                    result.AddList(node.m_listEntity);
            }
        }
    }

    public GridIndexNode? GetGridExpCollectNode(TSVector2 cell) => m_gridIndex.GetValueOrDefault(Make64Key(cell.x.AsInt(), cell.y.AsInt()));

    /// <summary>
    /// Forgets the cells without freeing nodes or resetting IsInGridIndex on the items, so the
    /// items have to be destroyed beforehand.
    /// </summary>
    public void Destroy() => m_gridIndex.Clear();
}
