namespace LocalServer.Players;

// The champions' stage.
sealed partial class Role
{
    /// <summary>The chosen champion, and his handicaps.</summary>
    public CSBattleLevelCustomBossData? ChampionWanted { get; set; }

    /// <summary>How hard the last one was.</summary>
    public int ChampionPoints { get; set; }
}
