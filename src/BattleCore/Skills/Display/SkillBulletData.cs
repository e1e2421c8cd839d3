/*
 * Describes how a bullet looks, starts, flies and hits, as records with no logic of their own.
 * DDataPropertyBase copies their public fields by reflection and SkillDispReader fills them by
 * field name, so names, types and defaults here are the stored format. A field that the data
 * leaves out keeps the default given here.
 */
namespace BattleCore;

public class SkillBulletData : DDataPropertyBase
{
    public SkillBulletType m_bulletType;
    public RayBulletSourcePosMoveType m_rayBulletSourcePosMoveType;
    /// <summary>
    /// Nested records must not be null, since Clone copies into the object that is already there.
    /// </summary>
    public SkillFlyBulletMoveMode m_flyBulletMoveMode = new();
    public SkillBulletEffect m_bulletEffect = new();

    /// <summary>
    /// Clone passes over this field and the next two: a copy takes over m_bulletEffect but keeps
    /// its own further effects.
    /// </summary>
    [Copied(CopyRule.Skip)]
    public SkillBulletEffect m_bulletEffect2 = new();

    [Copied(CopyRule.Skip)]
    public SkillBulletEffect m_bulletEffect3 = new();

    [Copied(CopyRule.Skip)]
    public SkillBulletEffect m_bulletEffect4 = new();
    public SkillBulletPosition m_position = new();
    public bool m_flyBack;
    public FP m_parallelBulletDist = FP.EN1 * 2;
    public int m_seqTimeBulletNum;
    public FP m_seqTimeBulletInterval = FP.EN1;
    public FP m_seqDistanceRatio = 1;
    public SkillBulletGroup m_fireGroup = new();
    public bool m_syncRotForward;
    public FP m_shootRange;
    public FP m_delayMove;
    public FP m_delayShowBullet;
    public FP m_stopDurTime;
    public FP m_initMoveSpeed = 10;
    public FP m_acceSpeed;
    public bool m_hasGravity;
    public FP m_gravity;
    public FP m_gravityHitFriction;
    public FP m_gravityHitDistance;
    public bool m_lockTarget;
    public FP m_lockTargetDegreeSpeed;
    public FP m_lockAcceSpeed;
    public FP m_lockTargetDuringTime;
    public bool m_IsHitTarget;
    public int m_sceneReflectCount;
    public SkillBulletHitActorType m_hitActorType;
    public SkillBulletOutRangeAction m_outRangeAction;
    public int m_reflectEnemyCount;
    public FP m_reflectEnemyDistance = -1;
    public FP m_hitScenedelayDestroy;
    public FP m_hitSceneDamageRatio = 1;
    public FP m_hitActorDamageRatio = 1;
    public bool m_obstacle;
}

/// <summary>
/// Stored as a number counted from 0, like the enums below: FlyBullet is 0, RayBullet 1, and the
/// reader refuses 2. New members belong at the end, or numbers already stored change their meaning.
/// </summary>
public enum SkillBulletType
{
    FlyBullet,
    RayBullet,
}

public enum RayBulletSourcePosMoveType
{
    MoveTypeNone,
    MoveTypeFollowActor,
    MoveTypeFollowActorRotate,
}

public enum SkillBulletHitActorType
{
    HitNormal,
    HitThrough,
    HitReflect,
}

public enum SkillBulletOutRangeAction
{
    ActionNone,
    ActionHitScene,
}

public class SkillBulletEffect : DDataPropertyBase
{
    /// <summary>
    /// Stays an empty string when the key is missing or null, because the reader passes over null
    /// values.
    /// </summary>
    public string m_prefabPath = "";
    public FP m_scale = 1;
}

public class SkillFlyBulletMoveMode : DDataPropertyBase
{
    public FlyBulletMoveType m_flyBulletMoveType;
    public FP m_minDegree;
    public FP m_maxDegree;
    public FP m_selectMinTime = 1;
    public FP m_selectMaxTime = 1;
    public FP m_degreeChangeSpeed = 180;
}

public enum FlyBulletMoveType
{
    MoveDirect,
    MoveRandomChangeDir,
}

public class SkillBulletPosition : DDataPropertyBase
{
    public SkillElemPositionType m_type;
    public bool m_followCasterPosition;
    public SkillCoreDummyPoint m_shootPoint = SkillCoreDummyPoint.DM_ACTOR_S_BREAST;
    public TSVector m_posOffset;
    public FP m_posOffsetNormal;
    public SkillBulletFireDir m_fireDir;
    public FP m_distanceEnemy = -1;
}

public enum SkillBulletFireDir
{
    FireAsCasterForward,
    FireAsNormal,
    FireAsReflect,
    FireAsInDir,
    FireFromCasterToPoint,
    FireAsNearEnemy,
    FireToTarget,
    RangeRandomSelectTarget,
}
