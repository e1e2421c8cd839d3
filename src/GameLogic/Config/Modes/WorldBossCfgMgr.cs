/*
 * Holds the world boss rewards, by rank and by stage, as plain lists in which callers search for
 * themselves, and finds a boss's row by its id, null if missing.
 */
namespace GameLogic;

public sealed class WorldBossCfgMgr : Singleton<WorldBossCfgMgr>
{
    readonly ResList<WorldBossRankBootyConfig> m_worldBossRankList = new();
    readonly ResList<WorldBossStageBootyConfig> m_worldBossStageBootyList = new();
    readonly ResDictionary<int, WorldBossRandLibConfig> m_worldBossRandLibCfgDic = new(row => row.BossID);

    public List<WorldBossRankBootyConfig> WorldBossRankList => m_worldBossRankList.Data;
    public List<WorldBossStageBootyConfig> WorldBossStageBootyList => m_worldBossStageBootyList.Data;

    public WorldBossRandLibConfig? GetBossCfg(int id) => m_worldBossRandLibCfgDic[id];
}
