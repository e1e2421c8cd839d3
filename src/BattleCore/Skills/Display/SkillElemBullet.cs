namespace BattleCore;

public class SkillElemBullet : SkillElemData
{
    public SkillBulletHitLayerMask m_layerMask = new();
    public SkillBulletData m_bulletData = new();
    public SkillImpactData m_impactData = new();
    public SkillBulletTestParam m_bulletTestParam = new();
}

public class SkillBulletHitLayerMask : DDataPropertyBase
{
    public bool m_maskWall = true;
    public bool m_maskGround = true;
    public bool m_maskItem = true;
    public bool m_maskActor = true;
}

/// <summary>How a bullet finds what it hits.</summary>
public class SkillBulletTestParam : DDataPropertyBase
{
    public SkillBulletTestType m_type = SkillBulletTestType.LineRay;
    public FP m_radius = FP.EN1;
    public bool m_hasShootPoint;
    public SkillShootTestParam m_shootTestParam = new();
    public SkillShootPointFireCount m_shootFireCount = new();
}

public enum SkillBulletTestType
{
    None,
    LineRay,
    SphereRay,
}
