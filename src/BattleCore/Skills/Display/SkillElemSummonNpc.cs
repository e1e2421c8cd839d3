namespace BattleCore;

public class SkillElemSummonNpc : SkillElemData
{
    public uint m_npcResID;
    public int m_summonNpcCount;
    public bool m_isUseSummonNpcPoint;

    [Copied(CopyRule.Share)]
    public SummonNpcPointPosition m_position = new();
    public FP m_delayShowTime;
    public FP m_range;
    public FP m_shootID;
}

public class SummonNpcPointPosition : DDataPropertyBase
{
    public SkillElemPositionType m_type;
    public TSVector m_posOffset;
    public FP m_randomDeltaOffset;
    public FP m_randomDeltaMin;
    public FP m_randomDeltaMax;
}
