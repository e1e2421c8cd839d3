namespace ResDef;

/// <summary>Kinds of wave.</summary>
public enum BeastTideWaveType
{
    BtNormalWave = 1,
    BtBossWave = 2,
    BtWarnWave = 3,
    BtEliteWave = 4,
}
