/*
 * Logic events for the team: invitations, room creation, member and online changes; only the
 * friend invite data carries its reply.
 */
namespace GameLogic;

[DEventInterface(DEventGroup.GroupLogic)]
public interface ITeamLogic
{
    void WXInviteTeamSucc();
    void CreateBattleRoomSucc();
    void OnInviteTimeChange(); // friends were invited
    void OnInviteInfoChange();
    void OnTeamInfoChange();
    void OnOnlinePlayerChange();
    void UpdateFriendInviteData(CSFriendInviteDataRes res);
}
