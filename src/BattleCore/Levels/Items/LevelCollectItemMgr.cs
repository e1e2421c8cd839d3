namespace BattleCore;

/// <summary>What appears on the map to be picked up, wave by wave. Nobody's things vanish after a while.</summary>
public sealed class LevelCollectItemMgr(BattleLevelLogic logic)
{
    private readonly List<CollectItemWaveInfo> m_waveInfos = [];
    private readonly List<CollectItemEntity> m_itemList = [];
    private CollectItemEntity?[,] m_gridPosMap = new CollectItemEntity?[0, 0];

    /// <summary>Not a number while the waves stand still.</summary>
    private FP m_beginTime = FP.NaN;

    public IReadOnlyList<CollectItemEntity> Items => m_itemList;

    public void Init(List<CollectItemWaveConfig> cfgs, TSVector2 mapSize)
    {
        m_waveInfos.Clear();
        foreach (CollectItemWaveConfig row in cfgs)
            m_waveInfos.Add(new CollectItemWaveInfo(row));
        m_gridPosMap = new CollectItemEntity?[(int)mapSize.x + 1, (int)mapSize.y + 1];
    }

    public void BeginTimer() => m_beginTime = logic.Context.time;

    public void StopTimer() => m_beginTime = FP.NaN;

    public void OnUpdate()
    {
        FP now = logic.Context.time;
        foreach (CollectItemWaveInfo wave in m_waveInfos)
        {
            if (wave.HaveTrigger || FP.IsNaN(m_beginTime) || now < m_beginTime + (int)wave.Cfg.triggerTime)
                continue;
            TriggerWave(wave.Cfg);
            wave.HaveTrigger = true;
        }
        for (int i = m_itemList.Count - 1; i >= 0; i--)
        {
            CollectItemEntity item = m_itemList[i];
            bool stays =
                item.ItemState == CollectItemState.BeCollecting
                || (item.ItemState == CollectItemState.Idle && now < item.CreateTime + (int)item.ItemCfg.ExistTime);
            if (stays)
            {
                item.Update();
                continue;
            }
            SetCell(item.GridPos, null);
            item.Destroy();
            m_itemList.RemoveAt(i);
        }
    }

    public CollectItemEntity? CreateCollectItemEntity(uint itemId, TSVector2 gridPos) =>
        CreateCollectItemEntity(PvpConfigMgr.Instance.GetCollectItemCfg(itemId), gridPos);

    /// <summary>Null without a row.</summary>
    public CollectItemEntity? CreateCollectItemEntity(CollectItemConfig? itemCfg, TSVector2 gridPos)
    {
        if (itemCfg == null)
            return null;
        var item = new CollectItemEntity(logic.Context);
        item.SetPos(gridPos, logic.GetLogicInfo());
        item.Init(itemCfg);
        SetCell(gridPos, item);
        m_itemList.Add(item);
        return item;
    }

    public void DestroyAll()
    {
        foreach (CollectItemEntity item in m_itemList)
            item.Destroy();
        m_itemList.Clear();
        Array.Clear(m_gridPosMap);
    }

    public bool CheckPosEmpty(int gridX, int gridY) => GetGridPosMapItem(gridX, gridY) is not { ItemState: not CollectItemState.Collected };

    public CollectItemEntity? GetGridPosMapItem(int gridX, int gridY) => IsInside(gridX, gridY) ? m_gridPosMap[gridX, gridY] : null;

    private bool IsInside(int x, int y) => x >= 0 && y >= 0 && x < m_gridPosMap.GetLength(0) && y < m_gridPosMap.GetLength(1);

    private void SetCell(TSVector2 gridPos, CollectItemEntity? item)
    {
        if (IsInside((int)gridPos.x, (int)gridPos.y))
            m_gridPosMap[(int)gridPos.x, (int)gridPos.y] = item;
    }

    private void TriggerWave(CollectItemWaveConfig cfg)
    {
        foreach (BootyConfig row in LevelBootyHelper.RandomBooty(logic.Context, 0, (int)cfg.BootyID))
        {
            for (int n = 0; n < row.ItemCnt && (BootyItemType)row.ItemType == BootyItemType.BOOTY_ITEM_TYPE_MAP_COLLECT; n++)
            {
                if (logic.GetFreePosForCollectItem(out TSVector2 cell))
                    CreateCollectItemEntity((uint)row.ItemID, cell);
            }
        }
    }

    private sealed class CollectItemWaveInfo(CollectItemWaveConfig cfg)
    {
        public readonly CollectItemWaveConfig Cfg = cfg;
        public bool HaveTrigger;
    }
}
