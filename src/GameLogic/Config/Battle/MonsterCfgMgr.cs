namespace GameLogic;

/// <summary>Monsters and what stands on maps.</summary>
public sealed class MonsterCfgMgr : Singleton<MonsterCfgMgr>
{
    readonly ResDictionary<uint, MapItemCfg> m_dictSceneItems = new(row => row.ItemID);
    readonly ResDictionary<uint, MonsterCfg> m_dictMonsters = new(row => row.MonsterID);
    readonly ResList<WaterConfig> m_listWaterCfgs = new();

    public MapItemCfg? GetMapItemCfg(uint itemID) => m_dictSceneItems[itemID];
    public MonsterCfg? GetMonsterCfg(uint monsterID) => m_dictMonsters[monsterID];
    public WaterConfig? GetWaterConfig(string waterKey) => m_listWaterCfgs.RawList.Find(row => row.WaterKey == waterKey);
}
