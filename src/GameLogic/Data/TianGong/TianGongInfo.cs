namespace GameLogic;

public sealed class TianGongInfo
{
    public uint m_tianGongID, m_sublimationStage;
}
