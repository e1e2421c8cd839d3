namespace net;

/// <summary>Position in a league.</summary>
public enum LEAGUE_POS
{
    LEAGUE_POS_INVALID = 0,
    LEAGUE_POS_NORMAL = 1,
    LEAGUE_POS_VICE_LEADER = 2,
    LEAGUE_POS_LEADER = 3,
}
