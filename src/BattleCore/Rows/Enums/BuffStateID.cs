namespace BattleCore;

/// <summary>States a buff can give.</summary>
public enum BuffStateID
{
    BUFF_STATE_NONE = 0, // no state
    BUFF_STATE_STUN = 1, // stunned
    BUFF_STATE_UNDEAD = 2, // none beyond forbid rule
    BUFF_STATE_INVISIBLE = 3, // invisible
    BUFF_STATE_BIGGER = 4, // scaled by the parameter
    BUFF_STATE_NO_MOVE = 5, // none beyond forbid rule
    BUFF_STATE_NO_SKILL = 6, // skills forbidden
    BUFF_STATE_SLEEP = 7, // ends at any hit
    BUFF_STATE_WALK_WATER = 8, // none beyond forbid rule
    BUFF_STATE_WALK_BOX = 9, // none beyond forbid rule
    BUFF_STATE_FORCE_COLLIDER = 10, // none beyond forbid rule
    BUFF_STATE_NO_TRAP_DAMAGE = 11, // traps leave actor alone
    BUFF_STATE_TRAP_MONSTER = 12, // none beyond forbid rule
    BUFF_STATE_FULL_INVISIBLE = 13, // none beyond forbid rule
    BUFF_STATE_BIANSHENS = 14, // actor counts as transformed
    BUFF_STATE_PLAYER_SHADOW = 15, // none beyond forbid rule
    BUFF_STATE_GET_UPSPEED = 16, // none beyond forbid rule
    BUFF_STATE_MONSTER_NO_MOVE = 17, // none beyond forbid rule
    BUFF_STATE_MONSTER_AOE = 18, // none beyond forbid rule
    BUFF_STATE_SUPER_ARMOR = 19, // only reports; the flag comes from the rules
    BUFF_STATE_VIRTUAL_SPIRIT = 20, // invisible, like 3
    BUFF_STATE_PRESS_STUN = 21, // none beyond forbid rule
    BUFF_STATE_MAX = 22, // bound, not state
}
