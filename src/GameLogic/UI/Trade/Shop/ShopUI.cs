using static net.ShopTypeEnum;

namespace GameLogic;

/// <summary>The curio shop: what is always there, and what a merchant on the road has brought today.</summary>
public sealed partial class ShopUI() : SceneWindow(Mood.Market, GoldAndDiamonds)
{
    static readonly ShopTypeEnum[] s_shops = [SHOP_TYPE_HOT, SHOP_TYPE_MYSTICAL];

    ShopTypeEnum m_curType = SHOP_TYPE_HOT;

    static ShopDataMgr Shop => ShopDataMgr.Instance;
    static CSGetShopItemRes? Merchant => Shop.GetShopItemDataByShoptype((byte)SHOP_TYPE_MYSTICAL);

    protected override void RegisterEvent() =>
        RefreshOn(
            IShopLogicEvent_Event.OnRefreshDataChange,
            IShopLogicEvent_Event.OnShopMysticalItemChange,
            IShopLogicEvent_Event.OnShopDirectedBuyItemChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );

    protected override void OnCreate()
    {
        new Who(3221).Stand(m_keeper, 128, 152, Who.ToTheRight);
        m_tabs.SetTabs(
            [Ui.GetText(ID_LABEL_ZHENBAOGE_TAB_ONE), Ui.GetText(ID_LABEL_ZHENBAOGE_TAB_TWO)],
            i =>
            {
                m_curType = s_shops[i];
                RefreshLater();
            },
            i => s_shops[i] == SHOP_TYPE_MYSTICAL && Shop.CheckMysticalFreeItemRedPoint()
        );
        if (Merchant == null)
            ShopNetMsgMgr.Instance.GetShopItemReq((byte)SHOP_TYPE_MYSTICAL);
    }

    public override void Refresh()
    {
        bool merchant = m_curType == SHOP_TYPE_MYSTICAL;
        m_textHello.Set(
            UiCaptions.Translate(
                merchant
                    ? "走了三百里才到。\n驴走的，我骑着。|Three hundred miles to get here.\nThe donkey walked. I rode."
                    : "都是常用的东西。\n不常用的，我也说常用。|Things people need.\nThe rest I call needed, too."
            )
        );
        m_textTime.Show(merchant);
        m_textTime.CountDown(
            merchant ? TimeUtil.NextMidnight : null,
            left => UiCaptions.Translate("距上新 |New goods in ") + TimeLeft.Chinese(left),
            RefreshLater
        );
        m_tabs[1].SetRedNote(Shop.CheckMysticalFreeItemRedPoint());
        if (merchant)
            m_goods.Fill(Merchant?.ShopItemList, (card, item, i) => card.Set(item, (uint)i));
        else
            // in the operator's order; what waits for a level comes last
            m_goods.Fill(
                Shop.QuickBuyItemDatas.Values.OrderBy(offer => offer.m_requiredLevel > Game.Me?.Level ? offer.m_requiredLevel : 0),
                (card, offer) => card.Set(offer)
            );
        var refresh = merchant ? Shop.GetRefreshItemNum((byte)SHOP_TYPE_MYSTICAL) : null;
        m_goRestock.Show(refresh != null);
        m_btnReflash.Show(refresh != null);
        if (refresh == null)
            return;
        m_imgReflashCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)refresh.NextMoneyType));
        m_textReflashCost.Set(refresh.NextMoney);
    }

    void OnClickReflashBtn()
    {
        if (Merchant is not { } stock)
            return;
        static void Ask() => ShopNetMsgMgr.Instance.ReflashShopItemReq((byte)SHOP_TYPE_MYSTICAL);
        if (!stock.ShopItemList.Any(item => item is { IsBuy: 0, IsRare: 1 }))
        {
            Ask();
            return;
        }
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_LABEL_ZHENBAOGE_REFLASH_TIP_TITLE),
            m_content = Ui.GetText(ID_LABEL_ZHENBAOGE_REFLASH_TIP_CONTENT),
            m_pivotType = Engine.Align.MiddleCenter,
        };
        param.SetClickAction(1, Ask);
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }
}
