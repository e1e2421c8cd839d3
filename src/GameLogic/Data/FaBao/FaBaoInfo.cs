namespace GameLogic;

/// <summary>A magic treasure of the role.</summary>
public sealed class FaBaoInfo
{
    public uint m_faBaoType, m_faBaoBreakLevel;
}
