namespace BattleCore;

/// <summary>Occasions for a random skill.</summary>
public enum RandomSkillEventType
{
    RandomSkillNormal = 1,
    RandomSkillBox = 2, // from a box
}
