namespace BattleCore;

public class SkillShootPointPosition : DDataPropertyBase
{
    public SkillElemPositionType m_type;
    public SkillCoreDummyPoint m_shootPoint = SkillCoreDummyPoint.DM_ACTOR_S_BREAST;
    public TSVector m_posOffset;
    public SkillShootPointPosMoveType m_moveType;
    public SkillShootPointRotateParam m_rotateParma = new();
    public SkillShootPointRotateParam[] m_rotateParmas = [];
}

public enum SkillShootPointPosMoveType
{
    WorldStatic,
    FollowActor,
    FollowActorRotate,
    WorldPointRotate,
}

public class SkillShootPointRotateParam : DDataPropertyBase
{
    public FP m_initRotate;
    public FP m_randomDeltaMin;
    public FP m_randomDeltaMax;
    public FP m_distance = 1;
    public FP m_moveRotateSpeed = 180;
    public bool m_syncRotateWithDummy;
    public SkillShootPointRotateExParam m_exParam = new();
}

public class SkillShootPointRotateExParam : DDataPropertyBase
{
    public SkillShootPointDistType m_distType;
    public FP m_targetDis;
    public FP m_initSpeed;
    public FP m_acceleration;
}

public enum SkillShootPointDistType
{
    FixedDist,
    MoveOnce,
}
