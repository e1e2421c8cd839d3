namespace GameLogic;

/// <summary>Stamina for diamonds, dearer with each purchase of the day; a little more for an advert.</summary>
public sealed partial class BuySTMAUI() : StallWindow(Mood.Lanterns, new(5814))
{
    protected override void RegisterEvent() =>
        RefreshOn(
            IActorLogicEvent_Event.OnMainPlayerBuyStmaCntChange,
            IActorLogicEvent_Event.OnMainPlayerDiamondChange,
            IADLogic_Event.OnADDataChange
        );

    protected override void OnCreate() =>
        Say(UiCaptions.Translate("坐下，先喝茶。\n路又不会自己走掉。|Sit down, tea first.\nThe road will not walk off."));

    public override void Refresh()
    {
        bool advert =
            AdDataMgr.Instance.CanShowAd(AdType.AD_TYPE_STMA) && AdDataMgr.Instance.GetAdConfigDataEntry(AdType.AD_TYPE_STMA) != null;
        m_offers.Fill(advert ? 2 : 1, (item, i) =>
        {
            if (i == 0)
                item.DrawPurchase();
            else
                item.DrawAdvert();
        });
    }
}

/// <summary>One way to get stamina.</summary>
public sealed partial class BuySTMAUIItem : UIWindowWidget
{
    Action? m_buy;

    static int Param(FuncIdDef id) => ParamConfigMgr.Instance.GetIntParam(id);

    void Draw(ColorQuality quality, int stamina, long left, string price, string coin, Action buy)
    {
        m_imgCard.SetQuality("card", quality);
        m_textSTMANum.Set($"+{stamina}");
        m_textLeftTime.Set(ID_LABEL_AD_LEFT_TIME_TODAY, Math.Max(0, left));
        m_textCost.Set(price);
        m_imgCostType.Set(coin);
        m_btnBuy.Gray(left <= 0);
        m_buy = () =>
        {
            if (!Ui.Refuse(left <= 0, ID_LABEL_QUICKBUY_ERROR_TIP_GOODS_LIMIT_BUY))
                buy();
        };
    }

    void OnClickBuyBtn() => m_buy?.Invoke();

    public void DrawPurchase()
    {
        int done = Game.Me?.DailyBuyStmaCount ?? 0;
        var step = LadderPriceCfgMgr.Instance.GetLadderPriceCfg(Param(FuncIdDef.BuyStmaPrice), done + 1);
        var (money, price) = ((CurrencyType)(step?.CurrencyType ?? (int)CurrencyType.CURRENCY_DIAMOND), step?.CurrencyNum ?? 0);
        Draw(
            ColorQuality.COLOR_LV,
            Param(FuncIdDef.BuyStmaNum),
            Param(FuncIdDef.DailyBuyStmaMaxCount) - done,
            Ui.Number(price),
            UICommonCfg.GetCurrencyIconName(money),
            () =>
            {
                if (Ui.Lacks(money, price))
                    return;
                ShopNetMsgMgr.Instance.BuyStmaReq();
                OwnerWindow?.Close();
            }
        );
    }

    public void DrawAdvert()
    {
        var adverts = AdDataMgr.Instance;
        Draw(
            ColorQuality.COLOR_LAN,
            adverts.GetAdConfigDataEntry(AdType.AD_TYPE_STMA)?.BootyParam.ElementAtOrDefault(1) ?? 0,
            adverts.GetADRemainCnt(AdType.AD_TYPE_STMA),
            adverts.TicketIcon(AdType.AD_TYPE_STMA) == null ? Ui.GetText(ID_LABEL_AD_FREE) : "1",
            adverts.TicketIcon(AdType.AD_TYPE_STMA) ?? "guanggao_image_03",
            () => Adverts.Watch(AdType.AD_TYPE_STMA)
        );
    }
}
