namespace GameLogic;

public sealed class TeamUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ITeamUI_Event.ShowInviteTeammateUI, type => Ui.Open<InviteTeammateUI>(window => window.SetBattleType(type)));
        On(ITeamUI_Event.CloseInviteTeammateUI, Ui.Close<InviteTeammateUI>);
        On(ITeamUI_Event.ShowTeamInviteInfoUI, () => Ui.Open<TeamInviteInfoUI>());
        On(ITeamUI_Event.CloseTeamInviteInfoUI, Ui.Close<TeamInviteInfoUI>);
    }
}
