namespace GameLogic;

/// <summary>Monsters and what stands on maps.</summary>
public sealed class MonsterCfgMgr : Singleton<MonsterCfgMgr>
{
    readonly ResDictionary<uint, MapItemCfg> m_dictSceneItems = new(row => row.ItemID);
    readonly ResDictionary<uint, MonsterCfg> m_dictMonsters = new(row => row.MonsterID);
    readonly ResList<WaterConfig> m_listWaterCfgs = new();

    public IReadOnlyList<MonsterCfg> All => m_dictMonsters.RawList;

    public MapItemCfg? GetMapItemCfg(uint itemID) => m_dictSceneItems[itemID];

    public MonsterCfg? GetMonsterCfg(uint monsterID) => m_dictMonsters[monsterID];

    public WaterConfig? GetWaterConfig(string waterKey) => m_listWaterCfgs.RawList.Find(row => CheckSameWater(row.WaterKey, waterKey));

    /// <param name="pattern">"_" stands for any neighbour.</param>
    public static bool CheckSameWater(string pattern, string key)
    {
        if (pattern.Length != key.Length)
            return false;
        for (int i = 0; i < pattern.Length; i++)
            if (pattern[i] != '_' && pattern[i] != key[i])
                return false;
        return true;
    }
}
