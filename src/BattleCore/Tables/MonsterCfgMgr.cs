/*
 * Finds monsters, scene items and AI tasks as single rows by their IDs, and the transform rows of
 * a monster as a list.
 */
namespace BattleCore;

public sealed class MonsterCfgMgr : FSingleton<MonsterCfgMgr>
{
    private readonly ResDictionary<uint, MapItemCfg> m_dictSceneItems = new();
    private readonly ResDictionary<uint, MonsterCfg> m_dictMonsters = new();
    private readonly ResDictionary<uint, AITaskConfig> m_dictAIConfigs = new();
    /// <summary>
    /// A monster may have several transform rows, so they are kept as a list under its MonsterID.
    /// </summary>
    private readonly ResDictionaryList<uint, MonsterTransformConfig> m_dictTransformCfg = new();

    public MonsterCfgMgr()
    {
        m_dictSceneItems.Init(row => row.ItemID);
        m_dictMonsters.Init(row => row.MonsterID);
        m_dictAIConfigs.Init(row => row.ID);
        m_dictTransformCfg.Init(row => row.MonsterID);
    }

    public MonsterCfg? GetMonsterCfg(uint monsterID) => m_dictMonsters[monsterID];

    public MapItemCfg? GetSceneItemCfg(uint itemID) => m_dictSceneItems[itemID];

    public AITaskConfig? GetAITaskConfig(uint id) => m_dictAIConfigs[id];

    /// <summary>
    /// Null for a monster without transform rows.
    /// </summary>
    public List<MonsterTransformConfig>? GetMonsterTransformConfigs(uint monsterID) => m_dictTransformCfg.Find(monsterID);

    /// <summary>
    /// Empties the scene items and monsters only.
    /// </summary>
    public void Clear()
    {
        m_dictSceneItems.Clear();
        m_dictMonsters.Clear();
    }
}
