/*
 * Serves the territory's levels, supplies, pets, tasks and parameters from their tables. Lookups
 * by id give null for a missing row. The task list also depends on the player's progress, which it
 * asks of TerritoryDataMgr at the moment of the call.
 */
using static GameLogic.ResBinUtil;

namespace GameLogic;

/// <summary>The territory and the pets that gather for it.</summary>
public sealed class TerritoryConfigMgr : Singleton<TerritoryConfigMgr>
{
    readonly ResDictionary<uint, TerritoryBaseConfig> m_terrBaseConfigDict = new(row => row.Level);
    readonly ResDictionary<uint, TerritorySupplyBaseConfig> m_terrSupplyBaseConfigDict = new(row => row.SupplyID);
    /// <summary>
    /// A pet row is found by three values joined into one string. GetTerrPetCfg must join them in
    /// the same order, or lookups miss.
    /// </summary>
    readonly ResDictionary<string, TerritoryPetConfig> m_terrPetConfigDict = new(row => MakeStringKey(row.PetID, row.Quality, row.Prefix));
    readonly ResDictionary<uint, TerritoryTaskConfig> m_terrTaskConfigDict = new(row => row.TaskID);
    readonly ResDictionary<int, TerritoryParamConfig> m_terrParamConfig = new(row => row.FuncID);

    public TerritoryBaseConfig? GetTerrBaseCfg(uint level) => m_terrBaseConfigDict[level];

    public TerritorySupplyBaseConfig? GetTerrSupplyBaseCfg(uint supplyId) => m_terrSupplyBaseConfigDict[supplyId];

    public TerritoryPetConfig? GetTerrPetCfg(uint petId, uint quality, uint prefix) =>
        m_terrPetConfigDict[MakeStringKey(petId, quality, prefix)];

    public TerritoryTaskConfig? GetTerrTaskCfg(uint taskId) => m_terrTaskConfigDict[taskId];

    public TerritoryParamConfig? GetTerrParamCfg(int funcId) => m_terrParamConfig[funcId];

    /// <summary>Tasks with an award to claim first, the claimed ones last.</summary>
    public List<TerritoryTaskConfig> GetTerrTaskList()
    {
        var tasks = TerritoryDataMgr.Instance;
        // False sorts before true, hence the negated second test. If task 1 has no progress entry,
        // 2 is complete with its award unclaimed, and 3 passes CheckTerrTaskFinish, the order is
        // 2, 1, 3. The list is a snapshot, so fetch it again after progress changes.
        return
        [
            .. m_terrTaskConfigDict
                .RawList.OrderBy(row => tasks.CheckTerrTaskFinish(row.TaskID))
                .ThenBy(row => tasks.GetCsTerritoryDailyTaskEntry(row.TaskID) is not { CompleteTime: > 0, IsGetAward: 0 })
                .ThenBy(row => row.TaskID),
        ];
    }
}
