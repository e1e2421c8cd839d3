namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI, "OnKickLeague", "ShowLeagueMazeTeamUI")]
public interface ILeagueUI
{
    void ShowLeagueMainUI(); // opens the league
    void OnLeagueDataChanged(); // league data stored
    void OnLeagueLogChanged(); // league log stored
    void ShowBuildNewLeagueUI(); // opens the founding
    void ShowLeagueChangeIconUI(); // opens the emblems
    void ShowLeagueInfoUI(); // opens the hall
    void ShowLeagueChangeNameUI(); // opens the renaming
    void ShowLeagueChangeNoticeUI(); // opens the notice
    void ShowLeagueLogUI(); // opens the log
    void ShowLeagueShopUI(); // opens the shop
    void ShowLeagueWelfareUI(); // opens the benefits
    void RefreshLeagueList(); // league list stored
    void ShowLeagueManagerUI(); // opens the management
    void ShowLeagueChallengeUI(); // opens the challenges
    void OnCreateLeagueSuc(); // league founded
    void OnLeagueWealDataChanged(); // benefits stored
    void OnLeagueRenameSuc(); // league renamed
    void ShowLeagueAwardUI(); // opens the challenge rewards
    void ShowLeagueRuleUI(); // opens the challenge rules
    void OnLeagueBossDataChange(); // league boss stored
    void UpdateRedNode(); // red marks of the league
    void ShowLeagueAppointUI(ulong roleID); // opens the appointments
    void OnGetLeagueDataRes(); // data of another league
    void ShowCheckLeagueInfoUI(ulong leagueID, bool isFromRank); // opens another league
    void ShowLeagueListUI(); // opens the league list
    void OnLeaveLeague(); // no longer in the league
    void ShowLeagueMazeMainUI(); // opens the maze
    void OnLeagueMazeRoomDataChg(); // maze room stored or left
    void OnLeagueMazeMapDataChg(); // maze map stored
    void ShowLeagueMazeMultyEventUI(); // opens a choice of events
    void ShowLeagueMazeBuyStepUI(); // opens the purchase of steps
    void ShowLeagueMazeLogUI(); // opens the maze log
    void OnUpdateMazeRoomReqData(); // maze rooms stored
    void ShowLeagueMazeBuffUI(); // opens the maze buffs
    void ShowLeagueMazeRandomEventUI(int eventID); // opens a random event
    void OnInviteInfoChange(); // invitations changed
    void OnInviteTimeChange(); // cooldown of an invitation
    void ShowLeagueMazeShopUI(); // opens the maze shop
    void OnLeagueMazeRoleDataChg(); // own maze data stored
    void OnLeagueMazeMapFin(bool isFin); // maze finished
    void EnterMazeFunc(); // maze wanted
}
