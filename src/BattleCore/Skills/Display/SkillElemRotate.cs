namespace BattleCore;

public class SkillElemRotate : SkillElemData
{
    public SkillElemRotateMode m_mode;
    public SkillRotateCurveData m_curveData = new();
    public FP m_rotateAimSpeed = -1;
}

public enum SkillElemRotateMode
{
    ModeAimTarget,
    ModeCurve,
}

public class SkillRotateCurveData : DDataPropertyBase
{
    public int m_cycleCount;
    public string m_curve = "";
    public FP m_curveDurTime = 1;
}
