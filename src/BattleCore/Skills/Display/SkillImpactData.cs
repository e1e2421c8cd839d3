namespace BattleCore;

/// <summary>What a hit does to the actor it strikes.</summary>
public class SkillImpactData : DDataPropertyBase
{
    public SkillHitDamageType m_damageType;
    public SkillImpactType m_ImpactType = SkillImpactType.HIT_RECOVERY;

    [Copied(CopyRule.Skip)]
    public FP m_impcatMinInteravl = FP.EN1;

    /// <summary>Names the hit: repeat elements and rules choose the hits they answer by it.</summary>
    public int m_shootId;
    public FP m_backOffDist;
    public FP m_backOffTime = FP.EN1 * 2;
    public FP m_backAccTime;

    [Copied(CopyRule.Skip)]
    public FP m_backOffInterval = FP.EN1 * 2;
    public SkillImpactMoveData m_moveData = new();

    [Copied(CopyRule.Skip)]
    public int m_damageIndex;
    public FP m_damageRatio = 1;
    public FP m_fiveEleDamageRatio = 1;
    public SkillImpactAudioData m_impactAudio = new();
    public bool m_damageWhenCasterDeath;
}

public enum SkillHitDamageType
{
    Bullet,
    BodyCollider,
    Machine,
}

public enum SkillImpactType
{
    NORMAL_HIT,
    HIT_RECOVERY,
    HIT_BACKOFF,
    IMPACT_NONE,
    ADD_HP,
    ADD_MP,
    HIT_NO_IMPACT,
    HIT_MOVE,
}

public class SkillImpactMoveData : DDataPropertyBase
{
    public SkillImpactMoveType m_moveType;
    public FP m_moveDist = 1;
    public FP m_moveTime = FP.EN1 * 2;
    public FP m_moveAccTime = 1;
}

public enum SkillImpactMoveType
{
    MOVE_TO_CENTER,
    MOVE_BACK_TO_CENTER,
    MOVE_TO_MAP_CENTER_POS,
}

public class SkillImpactAudioData : DDataPropertyBase
{
    public SkillImpactAudioMatType m_audioMatType;
    public int m_customAudioMatId = 10;
}

public enum SkillImpactAudioMatType
{
    AudioMatNone,
    AudioMatNormal,
    AudioMatJian,
    AudioMatNu,
    AudioMatShan,
    AudioMatFeiDao,
    AudioCustomId,
}
