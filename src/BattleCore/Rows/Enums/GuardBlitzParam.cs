namespace BattleCore;

/// <summary>Guard-mode parameters.</summary>
public enum GuardBlitzParam
{
    GUARD_BLITZ_PARAM_UNLOCK_SENIOR_TREASURY_GOODID = 100, // not read
    GUARD_BLITZ_PARAM_TOKEN_ITEMID = 101, // not read
    GUARD_BLITZ_PARAM_MONSTER_REFRESH_TIME = 102, // s between monsters of one cell
    GUARD_BLITZ_PARAM_CHAPTER_ID = 103, // not read
}
