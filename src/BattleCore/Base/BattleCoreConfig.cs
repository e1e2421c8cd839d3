namespace BattleCore;

public static class BattleCoreConfig
{
    /// <summary>The longest time in battle seconds that a flying bullet lives.</summary>
    public static FP MaxBulletLife => 20;
}
