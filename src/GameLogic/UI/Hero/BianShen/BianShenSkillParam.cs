namespace GameLogic;

/// <summary>One skill of a form: its place from 1 to 5, and its level.</summary>
public sealed class BianShenSkillParam
{
    public uint m_skillPos,
        m_skillLv,
        m_bianShenType;
}
