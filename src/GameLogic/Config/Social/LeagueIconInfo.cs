namespace GameLogic;

/// <summary>An emblem and the league level that unlocks it.</summary>
public sealed class LeagueIconInfo
{
    public string iconName = "";
    public int leagueLevel;
}
