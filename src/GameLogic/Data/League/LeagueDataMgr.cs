namespace GameLogic;

public sealed class LeagueDataMgr : BaseLogicSys<LeagueDataMgr>
{
    public bool IsInLeague => false;
    public bool IsEnterByLeague { get; set; }
    public bool IsHaveRedNode() => false;
    public bool HaveChallengeRed() => false;
    public bool HaveMazeRedNode() => false;
    /// <summary>Of a member of the own guild; 0: none.</summary>
    public LEAGUE_POS GetPosByRoleID(ulong roleID) => 0;
    /// <param name="roleID">0: the logged-in role.</param>
    public LeagueMazePlayerEntry? GetPlayerMazeData(ulong roleID) => null;
}
