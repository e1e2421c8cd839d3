/*
 * Gives out map, level and battle level-up rows, singly or as whole lists, and works out two
 * figures from them: the experience a battle level needs and the number of stages in a chapter.
 */
namespace BattleCore;

public sealed class LevelCfgMgr : FSingleton<LevelCfgMgr>
{
    private readonly ResDictionary<uint, MapConfig> m_dictLevelCfg = new();
    private readonly ResDictionary<uint, LevelBaseConfig> m_dictLevelBaseCfg = new();
    private readonly ResDictionary<int, BattleLvUpConfig> m_dictBattleLevels = new();

    public LevelCfgMgr()
    {
        m_dictLevelCfg.Init(row => row.MapID);
        m_dictLevelBaseCfg.Init(row => row.LevelID);
        m_dictBattleLevels.Init(row => row.Lv);
    }

    public MapConfig? GetMapCfg(uint mapID) => m_dictLevelCfg[mapID];

    public List<MapConfig> GetAllMapCfg() => m_dictLevelCfg.RawList;

    public List<LevelBaseConfig> GetAllLevelBaseCfg() => m_dictLevelBaseCfg.RawList;

    public LevelBaseConfig? GetLevelBaseCfg(uint levelID) => m_dictLevelBaseCfg[levelID];

    /// <summary>From this level within a battle to the next; null at the top.</summary>
    public int? GetBattleLevelExp(int level)
    {
        if (m_dictBattleLevels[level] is { } row)
            return row.Exp;
        // No row means either the top or a gap, and a higher row proves the gap. With rows 1, 2
        // and 4, level 3 gives a warning and level 5 does not; both return null.
        foreach (BattleLvUpConfig other in m_dictBattleLevels.RawList)
        {
            if (other.Lv <= level)
                continue;
            BLogger.Warning("BattleLvUpConfig {0} is missing", level);
            break;
        }
        return null;
    }

    /// <summary>Of the chapter to which this level belongs.</summary>
    public int CountStages(LevelBaseConfig level)
    {
        int count = 0;
        foreach (LevelBaseConfig other in m_dictLevelBaseCfg.RawList)
        {
            // Both must match, so a chapter is counted separately for each difficulty.
            if (other.ChapterID == level.ChapterID && other.Difficult == level.Difficult)
                count++;
        }
        return count;
    }
}
