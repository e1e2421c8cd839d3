namespace GameLogic;

public sealed class LoadingUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ICommUI_Event.ShowLoadingUI, onLoaded => Ui.Open<LoadingUI>(window => window.Init(onLoaded)));
        On(ICommUI_Event.CloseLoadingUI, Ui.Close<LoadingUI>);
        On(ICommUI_Event.OnLoadFinish, () => UISys.Mgr.GetWindowAsync<LoadingUI>(window => window.FinishLoad()));
        On(ICommUI_Event.ShowFadeUI, onLoaded => Ui.Open<LevelTransitionUI>(window => window.Init(onLoaded)));
        On(ICommUI_Event.OnLevelLoaded, () => UISys.Mgr.GetWindowAsync<LevelTransitionUI>(window => window.OnLevelLoaded()));
    }
}
