namespace GameLogic;

/// <summary>Copper for diamonds, and a little for watching an advert.</summary>
public sealed partial class ShopGroupGoldUI : ShopGroupCommonUI
{
    const AdType Advert = AdType.AD_TYPE_GOLD;

    protected override void OnCreate() => SetTitleName(Ui.GetText(ID_LABEL_SHOP_GOLD_TITLE));

    public void UpdateUI(List<ShopGoldConfig> datas)
    {
        int adverts = GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen() && AdDataMgr.Instance.CanShowAd(Advert) && IdleGold() > 0 ? 1 : 0;
        m_goods.Fill(adverts + datas.Count, (item, i) =>
        {
            item.m_imgFirstTime.Show(false);
            item.m_imgTips.Show(false);
            item.m_imgCost.Show(true);
            if (i < adverts) DrawAdvert(item);
            else Draw(item, datas[i - adverts]);
        });
    }

    static void Draw(ShopGoodsItem item, ShopGoldConfig pack)
    {
        item.m_textName.Set(pack.Name);
        item.m_textNum.Set(ShopAmount.Of(pack.ItemCount, ID_LABEL_SHOP_GOLD_TITLE));
        item.m_imgIcon.Set(pack.Icon);
        item.m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)pack.CurrencyType));
        item.m_textPrice.Set(pack.CurrencyNum);
        item.Click(() => Ask(pack));
    }

    // ---- idle gold for an advert
    static int Minutes => AdDataMgr.Instance.GetAdConfigDataEntry(Advert)?.BootyParam.FirstOrDefault() ?? 0;

    static long IdleGold()
    {
        int chapter = ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL);
        return (long)Minutes * 60 * (LevelCfgMgr.Instance.GetChapterCfg(chapter, LevelDifficultType.DifficultNormal)?.GuaJiGoldValue ?? 0);
    }

    static void DrawAdvert(ShopGoodsItem item)
    {
        item.m_textName.Set(ID_LABEL_AD_GOLD_DESC, Minutes);
        item.m_textNum.Set(ShopAmount.Of(IdleGold(), ID_LABEL_SHOP_GOLD_TITLE));
        item.m_imgIcon.Set("icon_dbjf");
        item.m_imgCost.Set("guanggao_image_03");
        item.m_textPrice.Set(ID_LABEL_AD_FREE);
        item.Click(() => AdDataMgr.Instance.ShowAd(Advert, "{\"Extra\":\"3\"}", false));
    }

    // ---- buying
    static void Ask(ShopGoldConfig pack) => GameEvent.Get<IShopUI>().ShowNotEnoughConfirmUI(new()
    {
        m_titleId = ID_TITLE_SHOP_BUY_CONFIRM, CloseWhenClickConfirm = false, NeedCommonEffect = false,
        m_cost = pack.CurrencyNum, m_currencyType = (CurrencyType)pack.CurrencyType,
        CreateExtraAction = (window, parent) =>
        {
            if (window.CreateWidgetByType<ConfirmUIGoldItem>(parent) is not { } shown) return;
            shown.m_imgIcon.Set(pack.Icon);
            shown.m_textTitle.Set(pack.Name);
            shown.m_textNum.Set($"x{pack.ItemCount}");
        },
        m_confirmCallback = () =>
        {
            if (ActorHelper.CheckCurrencyEnough((CurrencyType)pack.CurrencyType, (uint)pack.CurrencyNum, true, () => Buy(pack))) Buy(pack);
        },
    });

    static void Buy(ShopGoldConfig pack)
    {
        ShopNetMsgMgr.Instance.BuyGoldReq(pack.GoldID);
        GameEvent.Get<IShopUI>().CloseNotEnoughConfirmUI();
    }
}
