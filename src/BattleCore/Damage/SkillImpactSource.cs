namespace BattleCore;

/// <summary>The skill or buff that an impact came from; 0 for none.</summary>
public class SkillImpactSource
{
    public uint m_skillId;
    public int m_buffId;

    public void Clear()
    {
        m_skillId = 0;
        m_buffId = 0;
    }
}

/// <summary>Lets the presentation show every impact on an actor.</summary>
public class SkillEntityImpactVisualInter
{
    public Action<uint, DamageInfo, SkillImpactData, SkillImpactSource?>? OnSkillImpact;
}
