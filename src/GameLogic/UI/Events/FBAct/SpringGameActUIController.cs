namespace GameLogic;

public sealed class SpringGameActUIController : UiController
{
    public override void RegUIMessage() => On(IFBActUI_Event.ShowFBActUI, () => Ui.Open<FBActUI>());
}
