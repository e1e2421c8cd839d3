namespace GameLogic;

/// <summary>The windows of the shops. Many features ask for them where something is missing.</summary>
public sealed class ShopUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IShopUI_Event.ShowShopUI, () => Ui.Open<ShopUI>());
        On(IShopUI_Event.ShowBuySTMAUI, () => Ui.Open<BuySTMAUI>());
        On(IShopUI_Event.ShowShopBuyGoodsUI, (item, index) => Ui.Open<ShopBuyGoodsUI>(w => w.InitUI(item, index)));
        On(IShopUI_Event.ShowOpenBoxUI, (awards, box, bought) => Ui.Open<ShopOpenBoxUI>(w => w.RefreshUI(awards, box, bought), wait: true));
        On(IShopUI_Event.ShowQuickBuyUI, diamonds =>
        {
            if (DataCenterSys.Instance.DirMgr.GetWorldInfo(DataCenterSys.Instance.DirMgr.LoginWorldId)?.IsNotCanShowShop == true)
                return;
            if (diamonds)
                Ui.Open<QuickBuyUI>();
            else if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON))
                Ui.Open<QuickBuyDJQUI>();
        });
        On(IShopUI_Event.ShowQuickBuyUIGold, () => Ui.Open<QuickBuyUIGold>());
        On(IShopUI_Event.ShowShopNewBuyGoddsUIById, (item, most, count) =>
        {
            if (!Ui.Refuse(ShopDataMgr.Instance.GetQuickBuyItemData((uint)item) == null, ID_LABEL_QUICKBUY_ERROR_TIP_NO_GOODS))
                Ui.Open<ShopBuyNewGoodsUI>(w => w.InitUI(item, most, count));
        });
        On(IShopUI_Event.ShowItemQuickBuyUI, offer =>
        {
            if (!Ui.Refuse(ItemConfigDataMgr.Instance.GetItemConfig((uint)offer.ItemID) == null, ID_LABEL_QUICKBUY_ERROR_TIP_NO_GOODS))
                Ui.Open<ShopBuyNewGoodsUI>(w => w.InitUI(offer));
        });
    }
}
