namespace BattleCore;

public sealed class BattleGuardBlitzPlayerData
{
    public BattleGuardBlitzPlayerInfo? BattleGuardBlitzPlayerInfo;

    public void Reset() => BattleGuardBlitzPlayerInfo = null;
}

public sealed class BattleGuardBlitzPlayerInfo
{
    public int Level;
    public int Exp;
    public int TotalExp;
}

public sealed class BattlePPTTLevelData
{
    public BattlePPTTPlayerInfo? BattlePPTTPlayerInfo;

    public void Reset() => BattlePPTTPlayerInfo = null;
}

public sealed class BattlePPTTPlayerInfo
{
    public int Level;
    public int Exp;
    public int TotalExp;
}

public sealed class BattleIslandAdvLevelData
{
    public BattleIslandAdvPlayerInfo? BattleIslandAdvPlayerInfo;

    public void Reset() => BattleIslandAdvPlayerInfo = null;
}

public sealed class BattleIslandAdvPlayerInfo
{
    public int TotalScore;
}
