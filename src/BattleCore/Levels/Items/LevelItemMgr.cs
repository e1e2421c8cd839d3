namespace BattleCore;

/// <summary>What stands on the map besides monsters.</summary>
public sealed class LevelItemMgr(BattleLevelLogic logic)
{
    private readonly List<LevelItemEntity> m_itemList = [];

    public IReadOnlyList<LevelItemEntity> Items => m_itemList;

    public void Init(List<ObstacleData> obstacles)
    {
        foreach (ObstacleData data in obstacles)
        {
            if (MonsterCfgMgr.Instance.GetSceneItemCfg(data.m_Id) is { } row)
                m_itemList.Add(CreateLevelItemEntity(row, data));
            else
                BLogger.Warning("level {0}: there is no map item {1}", logic.LevelID, data.m_Id);
        }
    }

    /// <summary>Placed first: an item looks around when it begins.</summary>
    public LevelItemEntity CreateLevelItemEntity(MapItemCfg itemCfg, ObstacleData data)
    {
        LevelItemEntity item = Make((MapItemType)itemCfg.Type);
        if (logic.GetLogicInfo() is { } info)
            item.transform.position = info.ConvGridPosToMapPos(data.m_Position, true);
        item.Init(itemCfg, data);
        return item;
    }

    public void DestroyAll()
    {
        foreach (LevelItemEntity item in m_itemList)
            item.Destroy();
        m_itemList.Clear();
    }

    public void DestroyItem(LevelItemEntity entity)
    {
        if (m_itemList.Remove(entity))
            entity.Destroy();
    }

    public LevelItemEntity? GetItemEntityByCfgId(uint cfgId) => m_itemList.Find(item => item.ItemID == cfgId);

    private LevelItemEntity Make(MapItemType type) =>
        type switch
        {
            MapItemType.MapItemTrap => new JianciTrapEntity(logic.Context),
            MapItemType.Wheel => new WheelTrapEntity(logic.Context),
            MapItemType.Grass => new GrassEntity(logic.Context),
            MapItemType.Ice => new IceEntity(logic.Context),
            MapItemType.TrapRealTime => new TrapEntity(logic.Context),
            MapItemType.TeleporterPos => new TeleporterPos(logic.Context),
            _ => new LevelItemEntity(logic.Context),
        };
}
