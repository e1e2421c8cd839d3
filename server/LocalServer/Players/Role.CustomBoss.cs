namespace LocalServer.Players;

// The champions' stage.
sealed partial class Role
{
    /// <summary>Whom he wants to fight next, and what shall make him harder.</summary>
    public CSBattleLevelCustomBossData? ChampionWanted { get; set; }

    /// <summary>How hard the last one was.</summary>
    public int ChampionPoints { get; set; }
}
