namespace GameLogic;

public sealed class FriendUIController : UiController
{
    public override void RegUIMessage() => On(IFriendUI_Event.ShowFriendUI, tab => Ui.Open<FriendUI>(w => w.Init(tab)));
}
