/*
 * Serves the rows of the challenge table, one by its ChallengeID or all together.
 */
namespace GameLogic;

/// <summary>The challenges behind the hub's challenge page.</summary>
public sealed class MainActivityConfigMgr : Singleton<MainActivityConfigMgr>
{
    readonly ResDictionary<uint, ChallengeActivityCfg> m_challengeDictionary = new(row => row.ChallengeID);

    /// <summary>
    /// Passes RawList on without a filter or an order of its own.
    /// </summary>
    public List<ChallengeActivityCfg> GetChallengActivityCfgsList() => m_challengeDictionary.RawList;

    public ChallengeActivityCfg? GetChallengeActivity(uint funId) => m_challengeDictionary[funId];
}
