namespace GameLogic;

public sealed class LeagueDataMgr : BaseLogicSys<LeagueDataMgr>
{
    public bool IsInLeague => false;
    public bool IsEnterByLeague { get; set; }
    public bool IsHaveRedNode() => false;
    public bool HaveChallengeRed() => false;
    public bool HaveMazeRedNode() => false;
    /// <param name="roleID">0: the logged-in role.</param>
    public LeagueMazePlayerEntry? GetPlayerMazeData(ulong roleID) => null;
}
