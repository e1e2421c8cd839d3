namespace GameLogic;

public sealed class PvpSys : BaseLogicSys<PvpSys>
{
    public MatchPlayerStatus MatchState { get; set; }

    /// <summary>Who looks for opponents, or has found some, cannot start other battles.</summary>
    public bool IsMatching => MatchState is MatchPlayerStatus.MATCH_PLAYER_STATUS_MATCH or MatchPlayerStatus.MATCH_PLAYER_STATUS_TEAM;
}
