namespace GameLogic;

/// <summary>What a reward id gives.</summary>
public sealed class BootyConfigMgr : Singleton<BootyConfigMgr>
{
    readonly ResDictionaryList<int, BootyConfig> m_dictBootyConfig = new(row => (int)row.BootyID);
    readonly ResDictionary<int, MysteriousLadyBossConfig> m_dictMysteriousLadyBossConfig = new(row => row.LadyBossEventID);

    /// <summary>Null when the reward has no rows.</summary>
    public List<BootyConfig>? GetBootyConfigByBootyID(int bootyID) => m_dictBootyConfig.Data.GetValueOrDefault(bootyID);

    public MysteriousLadyBossConfig? GetMysteriousLadyBossConfig(int eventId) => m_dictMysteriousLadyBossConfig[eventId];
}
