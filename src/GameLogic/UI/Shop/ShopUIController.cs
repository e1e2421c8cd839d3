namespace GameLogic;

/// <summary>Shows what was in a box, and leads whoever lacks money to the shop page.</summary>
public sealed class ShopUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IShopUI_Event.ShowOpenBoxUI, (awards, _, _) => Ui.ShowAwards(awards));
        On(IShopUI_Event.ShowQuickBuyUI, _ => GoTo(ShopGroupType.TYPE_DIAMOND));
        On(IShopUI_Event.ShowQuickBuyUIGold, () => GoTo(ShopGroupType.TYPE_GOLD));
    }

    static void GoTo(ShopGroupType goods) => UISys.Mgr.GetWindowAsync<GameMainUI>(hub =>
    {
        UISys.Mgr.CloseAllTopWindow();
        hub.HandleShopPage();
        (hub.GetChildPage(GameMainButton.BtnShop) as ShopPage)?.CenterOn(goods);
    });
}
