/*
 * Indexes three tables on construction: items by ItemID, pools by PoolID with several rows to a
 * pool, and CiTieFuncConfig rows by GroupID. The getters are plain lookups in them.
 */
namespace BattleCore;

/// <summary>What hordes leave behind.</summary>
public sealed class BeastTideCollectItemCfgMgr : FSingleton<BeastTideCollectItemCfgMgr>
{
    private readonly ResDictionary<uint, BeastTideCollectItemConfig> m_dictItemCfgs = new();
    private readonly ResDictionary<uint, CiTieFuncConfig> m_dicCtitieDic = new();
    private readonly ResDictionaryList<uint, BeastTideCollectItemPoolConfig> m_dictCollectItemPools = new();

    public BeastTideCollectItemCfgMgr()
    {
        m_dictItemCfgs.Init(row => row.ItemID);
        m_dictCollectItemPools.Init(row => row.PoolID);
        m_dicCtitieDic.Init(row => row.GroupID);
    }

    public BeastTideCollectItemConfig? GetBeastTideItemConfig(uint itemID) => m_dictItemCfgs[itemID];

    /// <summary>
    /// Returns the index itself, not a copy.
    /// </summary>
    public ResDictionary<uint, BeastTideCollectItemConfig> GetBtCollectItemCfgDic() => m_dictItemCfgs;

    public List<BeastTideCollectItemPoolConfig> GetCollectPoolsCfgs(uint pool) => m_dictCollectItemPools[pool];

    /// <summary>
    /// The argument is matched against GroupID, whatever its name says.
    /// </summary>
    public CiTieFuncConfig? GetTieFuncConfig(uint itemID) => m_dicCtitieDic[itemID];
}
