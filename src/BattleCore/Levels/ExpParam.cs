namespace BattleCore;

/// <summary>A change of a player's experience in battle.</summary>
public sealed class ExpParam
{
    public ulong roleId;
    public int oldLv,
        newLv,
        oldExp,
        newExp;

    /// <summary>Lost by dying, in duels.</summary>
    public int loseExpVal;
    public int totalExp;

    /// <summary>What the new level needs, where hordes come.</summary>
    public int curLevelExp;
}
