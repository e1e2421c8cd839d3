namespace GameLogic;

public sealed class FuncOpenUIController : UiController
{
    public override void RegUIMessage() => On(IFuncOpenUI_Event.ShowFuncOpenUI, type => Ui.Open<FuncOpenUI>(window => window.InitUI(type)));
}
