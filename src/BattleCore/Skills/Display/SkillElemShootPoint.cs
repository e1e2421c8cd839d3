namespace BattleCore;

/// <summary>An area that tests for targets again and again, or a shield.</summary>
public class SkillElemShootPoint : SkillElemData
{
    public SkillDispTargetType m_targetType;
    public SkillShootPointPosition m_position = new();
    public SkillShootPointLife m_shootPointLife = new();
    public SkillShootPointLife[] m_rotateParamLifes = [];
    public SkillShootTestParam m_shootTestParam = new();
    public SkillShootPointFireCount m_shootFireCount = new();

    [Copied(CopyRule.Skip)]
    public FP m_shareFireInterval;
    public SkillEffectInfo m_effectInfo = new();

    [Copied(CopyRule.Skip)]
    public bool m_disableImpact;
    public SkillImpactData m_impactData = new();
    public bool m_hitDestroy;
}

public enum SkillDispTargetType
{
    SkillTargetEnemy,
    SkillTargetMate,
    SkillTargetPetOwner,
    SkillTargetSelf,
    SkillTargetMonsterMate,
}

public enum SkillElemPositionType
{
    FromCaster,
    FromTarget,
    FromHitPoint,
    FromWorldPoint,
}

public class SkillShootPointLife : DDataPropertyBase
{
    public SkillShootPointLifeType m_lifeType;
    public FP m_lifeTime;
}

public enum SkillShootPointLifeType
{
    LifeBindWithSkill,
    LifeSepearte,
}

public class SkillShootPointFireCount : DDataPropertyBase
{
    public int m_fireCount = 1;
    public FP m_delayStart;
    public FP m_fireInterval;
    public FP m_minTargetImpactDurTime = FP.EN1 * 5;
}
