namespace GameLogic;

public sealed class GameMainUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowGameMainUI, onLoaded => Ui.Open<GameMainUI>(_ =>
            {
                GameEvent.Get<ICommUI>().MainUIShowed();
                onLoaded?.Invoke();
            }));
        On(ICommUI_Event.CloseGameMainUI, Ui.Close<GameMainUI>);
        On(ICommUI_Event.ShowMainActivityUI, () => Ui.Open<MainActivityUI>());
        On(ICommUI_Event.CloseMainActivityUI, Ui.Close<MainActivityUI>);
    }
}
