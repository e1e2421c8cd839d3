namespace BattleCore;

/// <summary>Mode a wave of items belongs to.</summary>
public enum CollectItemWaveType
{
    PvpWaveType = 1,
    MiJingWaveType = 2,
    GuardBlitzWaveType = 3,
    ForeverType = 4,
}
