/*
 * Numbers the columns of the transition table; Actor_State_Max is the row length and has to stay
 * last.
 */
namespace BattleCore;

public enum ActorStateEvent
{
    NullTransitionID = 0,
    Actor_Move = 1,
    Actor_StopMove = 2,
    Actor_Arrived = 3,
    Actor_Skill_Cast = 4,
    Actor_Finish_Cast = 5,
    Actor_Enter_Stun = 6,
    Actor_Finish_Stun = 7,
    Actor_Die = 8,
    Actor_Relive = 9,
    Actor_EnterAppear = 10,
    Actor_LeaveAppear = 11,
    Actor_State_Max = 12,
}
