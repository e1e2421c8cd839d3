/*
 * UI events for the league and its maze. Show methods ask for a window, On methods report that
 * league, boss, room, map or role data changed, mostly without a payload, so a listener reads the
 * stored state itself.
 */
namespace GameLogic;

/// <summary>
/// these two names have no method below, so the interface gives them no argument types.
/// </summary>
[DEventInterface(DEventGroup.GroupUI, "OnKickLeague", "ShowLeagueMazeTeamUI")]
public interface ILeagueUI
{
    void ShowLeagueMainUI();
    void OnLeagueDataChanged();
    void OnLeagueLogChanged();
    void ShowBuildNewLeagueUI();
    void ShowLeagueChangeIconUI();
    void ShowLeagueInfoUI();
    void ShowLeagueChangeNameUI();
    void ShowLeagueChangeNoticeUI();
    void ShowLeagueLogUI();
    void ShowLeagueShopUI();
    void ShowLeagueWelfareUI();
    void RefreshLeagueList();
    void ShowLeagueManagerUI();
    void ShowLeagueChallengeUI();
    void OnCreateLeagueSuc();
    void OnLeagueWealDataChanged();
    void OnLeagueRenameSuc();
    void ShowLeagueAwardUI();
    void ShowLeagueRuleUI();
    void OnLeagueBossDataChange();
    void UpdateRedNode();
    void ShowLeagueAppointUI(ulong roleID);
    void OnGetLeagueDataRes(); // data of another league
    /// <summary>
    /// leagueID picks the league, and isFromRank tells the window where it was opened from.
    /// </summary>
    void ShowCheckLeagueInfoUI(ulong leagueID, bool isFromRank);
    void ShowLeagueListUI();
    void OnLeaveLeague();
    void ShowLeagueMazeMainUI();
    void OnLeagueMazeRoomDataChg();
    void OnLeagueMazeMapDataChg();
    void ShowLeagueMazeMultyEventUI();
    void ShowLeagueMazeBuyStepUI();
    void ShowLeagueMazeLogUI();
    void OnUpdateMazeRoomReqData();
    void ShowLeagueMazeBuffUI();
    void ShowLeagueMazeRandomEventUI(int eventID);
    /// <summary>
    /// ITeamLogic declares this and OnInviteTimeChange too, in the logic group.
    /// </summary>
    void OnInviteInfoChange();
    void OnInviteTimeChange(); // cooldown of an invitation
    void ShowLeagueMazeShopUI();
    void OnLeagueMazeRoleDataChg();
    /// <summary>
    /// isFin can be false, so the event alone does not mean finished.
    /// </summary>
    void OnLeagueMazeMapFin(bool isFin);
    void EnterMazeFunc();
}
