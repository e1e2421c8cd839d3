namespace BattleCore;

public class SkillElemAnimation : SkillElemData
{
    public SkillDispType m_dispType;

    [Copied(CopyRule.Skip)]
    public bool m_needAimToTargetDir = true;

    [Copied(CopyRule.Skip)]
    public bool m_prepareAnim;
    public int m_animatorId;

    [Copied(CopyRule.Share)]
    public SkillAnimationTime? m_animatorTime;
}

public enum SkillDispType
{
    SKILL_ACTIVE,
    SKILL_ATTACH,
    SKILL_SUB,
}

public class SkillAnimationTime : DDataPropertyBase
{
    public FP m_durTime;
    public string m_animationClipPath = "";
}
