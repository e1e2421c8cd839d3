namespace BattleCore;

public class SkillCDInfo
{
    public FP m_startTime;
    public FP m_cdTime;

    /// <summary>Seconds left; 0 or less when the time is over.</summary>
    public FP LeftTime(FP now) => m_cdTime - (now - m_startTime);
}
