/*
 * Numbers the occasions explicitly, with InvalidTrigger at zero, so an unset value reads as
 * invalid.
 */
namespace BattleCore;

/// <summary>When a transformation skill fires.</summary>
public enum BianShenSkillTriggerType
{
    InvalidTrigger = 0,
    FightingTrigger = 1,
    ActiveTrigger = 2,
    BianShenEndTrigger = 3,
    BianShenStartTrigger = 4,
    BianShenDuringTrigger = 5,
}
