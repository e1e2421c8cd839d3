namespace GameLogic;

/// <summary>What a role's level needs and allows.</summary>
public sealed class PlayerExpConfigMgr : Singleton<PlayerExpConfigMgr>
{
    readonly ResDictionary<uint, PlayerExpConfig> m_dicExpConfig = new(row => row.Level);

    public PlayerExpConfig? GetPlayerExpConfig(uint level) => m_dicExpConfig[level];

    /// <summary>The level's row, else that of the next lower one.</summary>
    public PlayerExpConfig? GetPlayerExpConfigSafely(uint level) =>
        m_dicExpConfig[level] ?? m_dicExpConfig.RawList.Where(row => row.Level <= level).MaxBy(row => row.Level);

    public bool IsHeroStmaMax() => Game.Me is { } role && (GetPlayerExpConfigSafely(role.Level) is not { } row || role.Stma >= row.MaxStma);
}
