namespace BattleCore;

/// <summary>Effects at one place; the presentation shows one of those that are filled in.</summary>
public class SkillElemEffect : SkillElemData
{
    public SkillEffectPosition m_position = new();
    public SkillEffectInfo m_effectInfo = new();
    public SkillEffectInfo m_effectInfo2 = new();
    public SkillEffectInfo m_effectInfo3 = new();
    public SkillEffectInfo m_effectInfo4 = new();
    public SkillEffectInfo m_effectInfo5 = new();
}

public class SkillEffectInfo : DDataPropertyBase
{
    public string m_prefabPath = "";
    public FP m_scale = 1;
    public FP m_lifeTime;
    public FP m_delayShowTime;
    public FP m_delayDestroyTime;
    public bool m_isLocalTrailEffect;
    public bool m_isPlaySkillAni;
    public FP m_aniIdx;
}

public class SkillEffectPosition : DDataPropertyBase
{
    public SkillEffectPosMode m_posMode = SkillEffectPosMode.SKILL_EFFECT_CASTER_POS;

    [Copied(CopyRule.Share)]
    public SkillDummyParam? m_dummyParam;
    public SkillEffectDir m_dirType;
    public bool m_syncRotateWithDummy;
}

public enum SkillEffectPosMode
{
    SKILL_EFFECT_CASTER_POS = 1,
    SKILL_EFFECT_TARGET_POS,
    SKILL_EFFECT_FOLLOW_CASTER,
    SKILL_EFFECT_FOLLOW_TARGET,
    SKILL_EFFECT_HIT_POS,
    SKILL_EFFECT_CASTER_CENTER_POS,
    SKILL_EFFECT_MAP_CENTER_POS,
    SKILL_EFFECT_TRANSLATE_POS,
}

public enum SkillEffectDir
{
    DIR_ORIGINAL,
    DIR_AS_TARGET,
    DIR_AS_CASTER,
    DIR_CASTER_TO_TARGET,
    DIR_HIT_NORMAL,
}
