/*
 * Serves the achievement rows, looked up by their ID, from one shared instance.
 */
namespace GameLogic;

public sealed class AchieveConfigMgr : Singleton<AchieveConfigMgr>
{
    public ResDictionary<uint, AchieveBaseConfig> AchieveBaseConfigs { get; } = new(row => row.ID);

    public AchieveBaseConfig? GetAchieveBaseConfig(uint id) => AchieveBaseConfigs[id];
}
