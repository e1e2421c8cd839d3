namespace BattleCore;

public class SkillElemBuff : SkillElemData
{
    public SkillBufferObjetType m_objectType;
    public SKillBuffIdSourceType m_buffIdSourceType;
    public int m_buffId;
    public int m_buffIndex;
    public bool m_canRepeatAddStack;
}

public enum SkillBufferObjetType
{
    SKILL_BUFF_OBJECT_CASTER,
    SKILL_BUFF_OBJECT_TARGET,
    SKILL_BUFF_OBJECT_CASTER_OWNER,
    SKILL_BUFF_OBJECT_CASTER_AND_OWNER,
}

public enum SKillBuffIdSourceType
{
    SpecBuffId,
    FromSkillConfig,
}
