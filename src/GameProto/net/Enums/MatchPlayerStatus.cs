namespace net;

/// <summary>State of PvP matching.</summary>
public enum MatchPlayerStatus
{
    MATCH_PLAYER_STATUS_INIT = 0,
    MATCH_PLAYER_STATUS_MATCH = 1,
    MATCH_PLAYER_STATUS_TEAM = 2,
    MATCH_PLAYER_STATUS_FREE = 3,
}
