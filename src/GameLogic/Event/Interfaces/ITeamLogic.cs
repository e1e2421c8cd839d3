namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface ITeamLogic
{
    void WXInviteTeamSucc(); // invitation accepted
    void CreateBattleRoomSucc(); // battle room created
    void OnInviteTimeChange(); // friends were invited
    void OnInviteInfoChange(); // invitation received
    void OnTeamInfoChange(); // team data handled
    void OnOnlinePlayerChange(); // online players rebuilt
    void UpdateFriendInviteData(CSFriendInviteDataRes res); // invitation data answered
}
