namespace BattleCore;

/// <summary>One monster of a horde, before it comes.</summary>
public sealed class LevelYJSCMonsterData
{
    public MonsterData m_monsterData = null!;

    /// <summary>The cells of its batch; whoever comes again may use any of them.</summary>
    public List<TSVector2> m_randomPosList = null!;
    public bool m_isCanReloadMon;

    /// <summary>Its batch within the wave, from 1, and the seconds from one batch to the next.</summary>
    public uint m_timesInCurWave;
    public FP m_timesIntervalTime;

    /// <summary>Seconds from the start of its wave to the next one; the first entry of a wave decides.</summary>
    public FP m_refreshTime;
    public uint m_dropItemGroupID;
    public uint m_dropItemCount;
    public FP m_dropItemRatio;
}
