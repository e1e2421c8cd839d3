namespace BattleCore;

/// <summary>A buff that a monster still gets again.</summary>
public sealed class MonsterBuffData
{
    public int m_buffID;

    /// <summary>Seconds.</summary>
    public int m_buffGap;
    public FP m_startTime;
    public int m_addBuffNum;
}
