namespace GameLogic;

[DEventInterface(DEventGroup.GroupUI)]
public interface ITeamUI
{
    void ShowInviteTeammateUI(ChapterType chapterType);
    void CloseInviteTeammateUI();
    void ShowTeamInviteInfoUI();
    void CloseTeamInviteInfoUI();
    void UpdateNotAcceptInvite(bool isAccept);
    void WXSendTiLiCheck(); // stamina may be sent
}
