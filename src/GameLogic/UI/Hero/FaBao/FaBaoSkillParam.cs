namespace GameLogic;

/// <summary>One skill of a magic treasure: its place from 1 to 4, and its level.</summary>
public sealed class FaBaoSkillParam
{
    public uint m_skillPos,
        m_skillLv,
        m_faBaoType;
}
