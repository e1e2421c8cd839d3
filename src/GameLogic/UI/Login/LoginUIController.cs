namespace GameLogic;

public sealed class LoginUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWelfareUI_Event.ShowQuestionUI, (title, url, closeAfter, isPicture) =>
            Ui.Open<QuestionUI>(window => window.Init(title, url, closeAfter, isPicture))
        );
        On(ILoginUI_Event.ShowMainLogin, () => Ui.Open<MainLoginUI>());
        On(ILoginUI_Event.CloseMainLogin, () =>
        {
            Ui.Close<AgeTipsUI>();
            Ui.Close<UserPrivacyUI>();
            Ui.Close<ServerSelectorUI>();
            Ui.Close<MainLoginUI>();
        });
        On(ILoginUI_Event.ShowCreateRoleUI, () =>
        {
            Ui.Close<MainLoginUI>();
            Ui.Open<InputRoleNameUI>();
        });
        On(ILoginUI_Event.CloseCreateRoleUI, Ui.Close<InputRoleNameUI>);
    }
}
