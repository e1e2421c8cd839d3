/*
 * Groups the booty rows by BootyID, so that one ID yields all its rows in file order, or null when
 * it has none.
 */
namespace BattleCore;

public sealed class BootyCfgMgr : FSingleton<BootyCfgMgr>
{
    /// <summary>What drop chances are out of.</summary>
    public static readonly uint ProbabilityBase = 10000;

    private readonly ResDictionaryList<int, BootyConfig> m_dictBootyConfig = new();

    public BootyCfgMgr() => m_dictBootyConfig.Init(row => (int)row.BootyID);

    public List<BootyConfig>? GetBootyConfigByBootyID(int bootyID) => m_dictBootyConfig.Find(bootyID);
}
