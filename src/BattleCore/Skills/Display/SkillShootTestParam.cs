namespace BattleCore;

/// <summary>The shape in which an area looks for targets.</summary>
public class SkillShootTestParam : DDataPropertyBase
{
    public SkillShootTestType m_type;
    public SkillShootCenterParam m_centerParam = new();
    public SkillAttackRange m_range = new();
    public SkillAttackRect m_rect = new();
    public SkillAttackDynamicRay m_dynamicRay = new();
}

public enum SkillShootTestType
{
    SHOOTTEST_RADIUS,
    SHOOTTEST_RANGE,
    SHOOTTEST_RECT,
    SHOOTTEST_DYNAMIC_RAY,
}

public class SkillShootCenterParam : DDataPropertyBase
{
    public FP m_distance;
}

public class SkillAttackRange : DDataPropertyBase
{
    public FP m_radiusOut = 3;
    public FP m_angle = 120;
}

public class SkillAttackRect : DDataPropertyBase
{
    public FP m_length = 2;
    public FP m_width = 2;
}

public class SkillAttackDynamicRay : DDataPropertyBase
{
    public FP m_width = 1;
}
