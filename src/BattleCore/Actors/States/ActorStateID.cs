/*
 * Numbers the rows of the transition table, with Count as its size.
 */
namespace BattleCore;

public enum ActorStateID
{
    NullStateID = 0,
    Idle = 1,
    Move = 2,
    Skill = 3,
    Die = 4,
    Stun = 5,
    Appear = 6,
    Count = 7,
}
