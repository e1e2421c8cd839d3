namespace BattleCore;

public sealed class BattleGuardBlitzPlayerData
{
    public BattleGuardBlitzPlayerInfo? BattleGuardBlitzPlayerInfo;

    public void Reset() => BattleGuardBlitzPlayerInfo = null;
}

public sealed class BattleGuardBlitzPlayerInfo : ScoreRecord;

public sealed class BattlePPTTLevelData
{
    public BattlePPTTPlayerInfo? BattlePPTTPlayerInfo;

    public void Reset() => BattlePPTTPlayerInfo = null;
}

public sealed class BattlePPTTPlayerInfo : ScoreRecord;

public sealed class BattleIslandAdvLevelData
{
    public BattleIslandAdvPlayerInfo? BattleIslandAdvPlayerInfo;

    public void Reset() => BattleIslandAdvPlayerInfo = null;
}

public sealed class BattleIslandAdvPlayerInfo
{
    public int TotalScore;
}
