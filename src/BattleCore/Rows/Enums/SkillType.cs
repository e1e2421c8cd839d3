namespace BattleCore;

/// <summary>Active or attached skill.</summary>
public enum SkillType
{
    ACTIVE_SKILL = 0,
    ATTACH_SKILL = 1,
}
