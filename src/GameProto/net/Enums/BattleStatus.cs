namespace net;

/// <summary>State of a chapter battle.</summary>
public enum BattleStatus
{
    BATTLE_STATUS_INIT = 1,
    BATTLE_STATUS_START_CHAPTER = 2,
    BATTLE_STATUS_CREATE_RELAY_ROOM = 3,
    BATTLE_STATUS_START_STAGE = 4,
    BATTLE_STATUS_FIN_STAGE = 5,
    BATTLE_STATUS_FIN_CHAPTER = 6,
    BATTLE_STATUS_FREE = 7,
}
