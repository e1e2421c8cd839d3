namespace BattleCore;

/// <summary>The levels of all players who hold out against the hordes, by role.</summary>
public sealed class BattleBeastTidePlayerData
{
    public readonly Dictionary<ulong, BattleBeastTideInfo> BattleBeastTidePlayerInfo = [];

    public void Reset() => BattleBeastTidePlayerInfo.Clear();
}

public sealed class BattleBeastTideInfo(int level)
{
    public int Level = level;
    public int Exp;
    public int TotalExp;
    public int MaxWave;
}
