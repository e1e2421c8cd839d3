using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Plumbreaker sells what blossoms bring. One tries it on first, and talks of petals afterwards.</summary>
public sealed partial class ThemeShopMainUI() : SceneWindow(Mood.Blossom)
{
    internal static LevelPageButton Entrance =>
        new("MainLevelPageThemeShopBtn", FuncType.FUNC_TYPE_THEME_EXCHANGE_MALL, Door.To<ThemeShopMainUI>())
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_THEME_EXCHANGE_MALL),
            RedIf = () => ThemeShopDataMgr.Instance is { EntranceRed: true } shop && shop.CheckCanExchange(),
            Clicked = () => ThemeShopDataMgr.Instance.EntranceRed = false,
        };

    const ActivityType Type = ActivityType.ACTIVITY_TYPE_THEME_EXCHANGE_MALL;
    const CurrencyType Petal = CurrencyType.CURRENCY_THEME_MALL_SCORE;
    const uint Plumbreaker = 5831,
        Aura = 74;

    static ThemeShopDataMgr Data => ThemeShopDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IThemeShopUI_Event.UpdateThemeShopData);

    protected override void OnCreate()
    {
        SetEffect(m_tfLightBack, Aura);
        new Who(Plumbreaker).Stand(m_keeper, 100, 118, -205);
        m_textDec.Set(Translate("先穿上，\n价钱等会儿说|Put it on first.\nPetals come later"));
        m_textTimer.CountDown(Type, TimeLeft.In(ID_LABEL_THEME_SHOP_REMAIN_TIME, TimeLeft.Chinese));
    }

    public override void Refresh()
    {
        string coin = UICommonCfg.GetCurrencyIconName(Petal);
        foreach (var image in (Image[])[m_imgPetal, m_imgRobeCost])
            image.Set(coin);
        m_textAllScore.Set(Data.Score);
        m_textTip.Set(
            ID_LABEL_THEME_SHOP_TIPS,
            Data.GetThemeExchangeParamCfgById(ThemeExchangeParam.Diamonds),
            Data.GetThemeExchangeParamCfgById(ThemeExchangeParam.Petals)
        );
        var all = Data.ThemeExchangeMallCfgLst;
        if (all.FirstOrDefault(Clothes) is { } robe)
            DrawRobe(robe);
        m_goods.Fill(all.Where(goods => !Clothes(goods)).OrderBy(goods => Data.Left(goods) == 0), (card, goods) =>
        {
            if (BootyHelper.GetBaseShowData(goods.BootyList.AwardItem.FirstOrDefault() ?? new()) is { } what)
                card.Set(
                    new(
                        what,
                        coin,
                        goods.Price,
                        Ui.GetText(ID_LABEL_THEME_SHOP_LIMIT_BUY, goods.LimitBuyCnt - Data.Left(goods), goods.LimitBuyCnt),
                        Gone: Data.Left(goods) == 0,
                        Have: Data.Score
                    ),
                    () => Buy(goods)
                );
        });
    }

    static uint Look(CSThemeExchangeMallEntry goods) =>
        goods.BootyList.AwardItem.FirstOrDefault() is { AwardItemType: (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS } award
            ? ItemConfigDataMgr.Instance.GetItemConfig((uint)award.AwardItemID)?.GoodsConfig?.ActiveFashionID ?? 0
            : 0;

    static bool Clothes(CSThemeExchangeMallEntry goods) => Look(goods) != 0;

    void DrawRobe(CSThemeExchangeMallEntry robe)
    {
        Preview.Wearing(Look(robe)).Stand(m_figure, 168, 182, -160);
        bool taken = Data.Left(robe) == 0;
        m_textRobe.Set(BootyHelper.GetBaseShowData(robe.BootyList.AwardItem[0])!.ItemName);
        m_textRobeCost.Set(robe.Price);
        m_textRobeCost.Show(!taken);
        m_imgRobeCost.Show(!taken);
        m_goWorn.Show(taken);
        m_dotRobe.Show(!taken && Data.Score >= robe.Price);
    }

    void OnClickRobeBtn()
    {
        if (Data.ThemeExchangeMallCfgLst.FirstOrDefault(Clothes) is not { } robe)
            return;
        if (Data.Left(robe) == 0)
            Ui.ShowItem(robe.BootyList.AwardItem[0]);
        else
            Buy(robe);
    }

    static void Buy(CSThemeExchangeMallEntry goods)
    {
        if (
            Data.Left(goods) == 0
            || Ui.Refuse(Data.Score < goods.Price, ID_LABEL_THEME_SHOP_NOT_ENOUGH_SCORE)
            || goods.BootyList.AwardItem.FirstOrDefault() is not { } award
        )
            return;
        int most = (int)Math.Min(Data.Left(goods), goods.Price == 0 ? uint.MaxValue : Data.Score / goods.Price);
        Ui.Open<ShopBuyNewGoodsUI>(window =>
            window.InitUI(
                new ItemQuickBuyUIParam
                {
                    ItemID =
                        award.AwardItemID != 0
                            ? award.AwardItemID
                            : (int)ItemConfigMgr.Instance.GetItemIdByBootyItemType((BootyItemType)award.AwardItemType),
                    FillItemCnt = award.AwardItemCnt,
                    ItemCnt = most,
                    BuyCnt = 1,
                    CurrencyType = Petal,
                    SinglePrice = (int)goods.Price,
                    BtnAction = count => ThemeShopNetMgr.Instance.ThemeExchangeReq(goods.ExchangeID, count),
                }
            )
        );
    }

    void OnClickTipsBtn() => Ui.ShowRule(ID_LABEL_THEME_SHOP_RULE_TIPS);

    void OnClickTopUpBtn() => GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
}
