/*
 * Finds custom bosses, their buffs and parameters, and sorts the rewards by the player's progress.
 */
namespace GameLogic;

/// <summary>Bosses that the player makes harder for better rewards.</summary>
public sealed class CustomBossCfgMgr : Singleton<CustomBossCfgMgr>
{
    readonly ResDictionary<int, CustomBossConfig> m_customBossDic = new(row => row.BossID);
    readonly ResDictionaryList<int, CustomBossBuffConfig> m_bossbuffDictionaryList = new(row => row.BossID);
    readonly ResList<CustomBossAwardConfig> m_customBossAwardList = new();
    readonly ResDictionary<int, CustomBossParamConfig> m_paramDictionary = new(row => row.FuncID);

    public List<CustomBossConfig> GetCustomBossList() => m_customBossDic.RawList;

    public CustomBossConfig? GetCustomBossById(int id) => m_customBossDic[id];

    /// <summary>
    /// Reads Data directly, so that a boss without buffs gives null.
    /// </summary>
    public List<CustomBossBuffConfig>? GetBuffListByBossId(int bossId) => m_bossbuffDictionaryList.Data.GetValueOrDefault(bossId);

    public float GetCustomBossParam(int id) => m_paramDictionary[id]?.FuncVal ?? 0;

    /// <summary>Rewards to claim first, then those still out of reach, the claimed ones last.</summary>
    public List<CustomBossAwardConfig> GetAwardConfigs()
    {
        // Claims and today's best score live here, so the order is worked out anew at each call.
        var today = CustomBossDataMgr.Instance;
        // False sorts before true. With a best of 50 and the reward at 10 claimed, rewards at 10,
        // 30, 50 and 80 come as 30, 50, 80, 10.
        return
        [
            .. m_customBossAwardList
                .Data.OrderBy(row => today.IsGetAwarded((uint)row.HardPoint))
                .ThenBy(row => row.HardPoint > today.BestHardPointToday)
                .ThenBy(row => row.HardPoint),
        ];
    }
}
