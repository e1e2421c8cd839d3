namespace BattleCore;

public class SkillElemHideObj : SkillElemData
{
    public SkillHideInfo m_hideInfo = new();
}

public class SkillHideInfo : DDataPropertyBase
{
    public HideObjType m_hideType = HideObjType.HIDE_OBJ_FABAO;
    public FP m_durationTime;
}

public enum HideObjType
{
    HIDE_OBJ_NONE,
    HIDE_OBJ_FABAO,
}
