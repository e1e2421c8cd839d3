namespace net;

/// <summary>What the ladder pays for each day.</summary>
public enum PvpDailyGoal
{
    Battles = 1,
    Damage = 2,
    Kills = 3,
    Assists = 4,
    KillsAndAssists = 5,
}
