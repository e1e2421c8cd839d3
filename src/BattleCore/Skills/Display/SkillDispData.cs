/*
 * Collects the elements of one skill in one array per kind. SkillDispReader finds the fields by
 * name and replaces an array when the data has a list for it, so a kind that is left out stays
 * empty, not null. Clone makes new arrays but shares their elements, so a change to an element
 * shows in both records.
 */
namespace BattleCore;

/// <summary>All that one skill does: its elements by kind. Shared by every caster, never changed after loading.</summary>
public class SkillDispData : DDataPropertyBase
{
    public SkillElemAnimation[] m_allElemAnimation = [];
    public SkillElemRuleEvent[] m_allRuleEvent = [];
    public SkillElemEffect[] m_allElemEffect = [];
    public SkillElemShootPoint[] m_allElemShootPoint = [];
    public SkillElemBullet[] m_allElemBullet = [];
    public SkillElemTranslate[] m_allElemTranslate = [];
    public SkillElemBuff[] m_allElemBuff = [];
    public SkillElemShakeCamera[] m_allElemShakeCamera = [];
    public SkillElemSound[] m_allElemSound = [];
    public SkillElemRotate[] m_allElemRotate = [];
    public SkillElemSummonNpc[] m_allElemSummonNpc = [];
    public SkillElemLineEffect[] m_allElemLineEffect = [];
    public SkillElemLightChain[] m_allElemLightChain = [];
    public SkillElemClear[] m_allElemClear = [];
    public SkillSubElemBullet[] m_allSubElemBullet = [];
    /// <summary>
    /// The capital A is part of the stored key, which is compared by case.
    /// </summary>
    public SkillElemHideObj[] m_AllElemHideObj = [];
}
