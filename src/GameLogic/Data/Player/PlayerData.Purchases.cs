namespace GameLogic;

// What happens when something costs more than the role has, and before diamonds are spent.
public sealed partial class PlayerData
{
    /// <param name="showTip">Tells what is missing and, where it can be bought, offers that.</param>
    /// <param name="OnBuySuccessRes">After gold that was bought because of this question.</param>
    public bool CheckCurrencyEnough(CurrencyType currencyType, uint need, bool showTip, Action? OnBuySuccessRes)
    {
        uint have = GetMoney(currencyType);
        if (have >= need)
            return true;
        if (!showTip)
            return false;
        bool canBuy = !WelfareDataMgr.Instance.IsShieldCharge;
        if (canBuy && currencyType == CurrencyType.CURRENCY_GOLD)
            OfferGold(need - have, OnBuySuccessRes);
        else if (canBuy && currencyType == CurrencyType.CURRENCY_STMA)
            GameEvent.Get<IShopUI>().ShowBuySTMAUI();
        else if (canBuy && currencyType == CurrencyType.CURRENCY_DIAMOND)
        {
            GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
            TellShort(currencyType);
        }
        else if (
            ItemConfigMgr.Instance.GetItemIdByCurrencyType(currencyType) is var item
            && !ShopDataMgr.Instance.OfferItem(item, (int)(need - have))
        )
            GeGoodsWayItem.TellShort(item, UICommonCfg.GetCurrencyName(currencyType));
        return false;
    }

    static void TellShort(CurrencyType type) => Ui.Tip(ID_LABEL_CURRENCY_NOT_ENOUGH, UICommonCfg.GetCurrencyName(type));

    void OfferGold(uint missing, Action? bought)
    {
        int cost = (int)Math.Ceiling(missing / (double)GoldPerDiamond());
        GameEvent
            .Get<IShopUI>()
            .ShowNotEnoughConfirmUI(
                new()
                {
                    m_title = Ui.GetText(ID_LABEL_GOLD_NOT_ENOUGH),
                    m_content = Ui.GetText(ID_LABEL_SURE_BUY_GOLD, cost),
                    m_cost = cost,
                    m_currencyType = CurrencyType.CURRENCY_DIAMOND,
                    m_confirmCallback = () =>
                    {
                        if (Diamond >= cost)
                        {
                            ShopNetMsgMgr.Instance.BuyGoldReq(cost, bought);
                            return;
                        }
                        GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
                        TellShort(CurrencyType.CURRENCY_GOLD);
                    },
                }
            );
    }

    /// <summary>Those who have come further get more.</summary>
    uint GoldPerDiamond()
    {
        int reached = GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen()
            ? GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL)
            : 0;
        return ShopConfigMgr.Instance.GetShopConfigsByTypeAndLv(ShopItemType.SHOP_ITEM_TYPE_GOLD, reached) is [{ CurrencyNum: > 0 } row, ..]
            ? (uint)Math.Max(1, row.ItemCount / row.CurrencyNum)
            : 1;
    }

    /// <summary>Asks before diamonds are spent, unless the player has had enough of being asked.</summary>
    public void ShowConfirmUICostDiamond(CurrencyType currencyType, uint num, Action? confirmAction, Action? closeAction)
    {
        closeAction?.Invoke();
        if (
            num == 0
            || currencyType != CurrencyType.CURRENCY_DIAMOND
            || ParamConfigMgr.Instance.GetIntParam(FuncIdDef.IsOpenConfirmUICostDiamond) != 1
        )
        {
            confirmAction?.Invoke();
            return;
        }
        GameEvent
            .Get<IConfirmUI>()
            .ShowTipTitleConfirmUI(
                new()
                {
                    m_title = Ui.GetText(ID_LABEL_CONFIRM_TITLE_COST_DIAMOND),
                    m_content = Ui.GetText(ID_LABEL_CONFIRM_CONTENT_COST_DIAMOND, num),
                    m_pivotType = Align.MiddleCenter,
                    m_arrBtnIcon =
                    [
                        UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Cancle),
                        UICommonCfg.GetConfirmUIBtnIcon(ConfirmUIBtnIconType.Confirm),
                        null,
                    ],
                    m_arrBtnName = [Ui.GetText(ID_LABEL_COMM_CANCEL), Ui.GetText(ID_LABEL_COMM_CONFIRM), null],
                    m_arrBtnAction = [null, confirmAction, null],
                    m_showOnceTag = "ShowConfirmUICostDiamond",
                    m_showOnceText = Ui.GetText(ID_COLOR_COMM_CONFIRM_SHOW_ONCE),
                    m_defaultIsOn = false,
                }
            );
    }
}
