namespace BattleCore;

/// <summary>A warning before a wave.</summary>
public sealed class LevelWarningParam
{
    public bool isWarningBoss;
    public FP displayTime;
}
