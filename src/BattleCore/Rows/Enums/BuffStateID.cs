namespace BattleCore;

/// <summary>States a buff can give. All forbid what their rules say; those with a remark do more.</summary>
public enum BuffStateID
{
    BUFF_STATE_NONE = 0,
    BUFF_STATE_STUN = 1,
    BUFF_STATE_UNDEAD = 2,
    BUFF_STATE_INVISIBLE = 3,
    BUFF_STATE_BIGGER = 4, // scaled by the parameter
    BUFF_STATE_NO_MOVE = 5,
    BUFF_STATE_NO_SKILL = 6,
    BUFF_STATE_SLEEP = 7, // ends at any hit
    BUFF_STATE_WALK_WATER = 8,
    BUFF_STATE_WALK_BOX = 9,
    BUFF_STATE_FORCE_COLLIDER = 10,
    BUFF_STATE_NO_TRAP_DAMAGE = 11,
    BUFF_STATE_TRAP_MONSTER = 12,
    BUFF_STATE_FULL_INVISIBLE = 13,
    BUFF_STATE_BIANSHENS = 14, // actor counts as transformed
    BUFF_STATE_PLAYER_SHADOW = 15,
    BUFF_STATE_GET_UPSPEED = 16,
    BUFF_STATE_MONSTER_NO_MOVE = 17,
    BUFF_STATE_MONSTER_AOE = 18,
    BUFF_STATE_SUPER_ARMOR = 19, // only reports; the flag comes from the rules
    BUFF_STATE_VIRTUAL_SPIRIT = 20, // invisible, like 3
    BUFF_STATE_PRESS_STUN = 21,
    BUFF_STATE_MAX = 22, // bound, not state
}
