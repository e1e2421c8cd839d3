namespace BattleCore;

/// <summary>One place of a wave, and how many monsters come out of it one after another.</summary>
public sealed class LevelMonsterData
{
    public MonsterData m_monsterData = null!;
    public int m_spawnSamePosMonNum;
    public FP m_spawnMonNumSamePosTime;

    /// <summary>Seconds until the next wave; the first entry of a wave decides.</summary>
    public FP m_refreshTime;
}
