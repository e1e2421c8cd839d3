namespace GameLogic;

public sealed class ConfirmUIContrller : UiController
{
    public override void RegUIMessage()
    {
        On(IConfirmUI_Event.ShowTipTitleConfirmUI, param =>
        {
            if (!ButtonConfirmUIMgr.Instance.CheckSkip(param))
                Ui.Open<ButtonTipTitleConfirmUI>(window => window.Init(param));
        });
        On(IConfirmUI_Event.CloseTipTitleConfirmUI, Ui.Close<ButtonTipTitleConfirmUI>);
        On(IShopUI_Event.ShowNotEnoughConfirmUI, param => Ui.Open<NotEnoughConfirmUI>(window => window.Init(param)));
        On(IShopUI_Event.CloseNotEnoughConfirmUI, Ui.Close<NotEnoughConfirmUI>);
    }
}
