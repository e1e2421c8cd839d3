namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITeamUI
{
    void ShowInviteTeammateUI(ChapterType chapterType); // opens the invitation
    void CloseInviteTeammateUI(); // closes the invitation
    void ShowTeamInviteInfoUI(); // opens the received invitations
    void CloseTeamInviteInfoUI(); // closes the received invitations
    void UpdateNotAcceptInvite(bool isAccept); // invitations accepted or refused
    void WXSendTiLiCheck(); // stamina may be sent
}
