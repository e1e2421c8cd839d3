namespace BattleCore;

public class SkillElemLightChain : SkillElemData
{
    public SkillLightChainData m_chainData = new();
    public SkillImpactData m_impactData = new();
}

public class SkillLightChainData : DDataPropertyBase
{
    public SkillBulletEffect m_lightingEffect = new();
    public SkillBulletEffect m_startEffect = new();
    public SkillLightChainPosition m_position = new();
    public int m_seqTimeBulletNum;
    public FP m_seqTimeBulletInterval = FP.EN1;
    public FP m_delayMove;
    public FP m_reflectCount = 1;
    public FP m_moveNodeTime = FP.EN1 * 2;
    public FP m_lifeTime = 1;
    public FP m_hitActorDamageRatio = 1;
}

public class SkillLightChainPosition : DDataPropertyBase
{
    public SkillElemPositionType m_type;

    [Copied(CopyRule.Skip)]
    public SkillLightChainPosMoveType m_moveType;
    public SkillCoreDummyPoint m_shootPoint = SkillCoreDummyPoint.DM_ACTOR_S_BREAST;
    public TSVector m_posOffset;
    public SkillLightChainFireTarget m_targetType;
    public SkillLightChainSelectTargetMode m_selectTargetMode;
    public int m_maxSelectTargetCount = -1;
    public FP m_chainFirstSelectDist = -1;
    public FP m_chainReflectDistance = -1;
}

public enum SkillLightChainPosMoveType
{
    WorldStatic,
    FollowActor,
}

public enum SkillLightChainFireTarget
{
    SkillLockTarget,
    RandomTarget,
    TriggerTarget,
}

public enum SkillLightChainSelectTargetMode
{
    SelectOne,
    Parallel,
}
