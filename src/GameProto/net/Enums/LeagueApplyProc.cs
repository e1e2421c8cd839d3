namespace net;

/// <summary>Answers to who wants to join a league.</summary>
public enum LeagueApplyProc
{
    Accept = 1,
    Reject = 2,
}
