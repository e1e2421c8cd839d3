namespace GameLogic;

/// <summary>What the shops sell, as their cards show it.</summary>
static class ShopCards
{
    const int Tenths = 10,
        MostAtOnce = 999;

    static ShopDataMgr Shop => ShopDataMgr.Instance;

    static string Coin(int money) => UICommonCfg.GetCurrencyIconName((CurrencyType)money);

    static long Purse(int money) => Game.Me?.GetMoney((CurrencyType)money) ?? 0;

    static BootyBaseShowData Item(uint item, int count) => BootyHelper.GetBaseShowData(item, count, BootyItemType.BOOTY_ITEM_TYPE_GOODS);

    // ---- diamonds for vouchers or money
    public static void Fill(Rows<GoodsCard> cards)
    {
        var packs = Shop.GetCurDiamondGoodsDatas();
        int best = FuncMaskConfigMgr.Instance.GetFuncMaskState(FuncMaskIdDef.ShopRecommend) ? -1 : Shop.GetRecommendIndex(packs);
        cards.Fill(packs, (card, pack, i) =>
        {
            int vouchers = Game.Vouchers(pack.GoodsID);
            bool first = Shop.IsFirstBuy((int)pack.GoodsID) && pack.FirstTimeExtraDiamond > 0;
            card.Set(
                new(
                    new()
                    {
                        Icon = pack.IconName,
                        ItemName = pack.Name,
                        Num = pack.DiamondNum,
                        Quality = (ColorQuality)Math.Min(i + 2, (int)ColorQuality.COLOR_HONG),
                    },
                    vouchers > 0 ? VoucherIcon : "",
                    vouchers,
                    !first ? ""
                        : pack.FirstTimeDesc != "" ? pack.FirstTimeDesc
                        : UiCaptions.Translate($"首次 +{pack.FirstTimeExtraDiamond}|First +{pack.FirstTimeExtraDiamond}")
                )
                {
                    Says = vouchers > 0 ? null : Ui.PriceText(pack.Price, pack.ShowPrice1, pack.ShowPrice2),
                    Flag = i == best ? Ui.GetText(ID_LABEL_SHOP_RECOMMEND) : "",
                },
                () =>
                {
                    if (Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON) || Shop.CheckCanClick())
                        ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GoodsID, true);
                }
            );
        });
    }

    public static uint Voucher => (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.CouponItemID);
    public static string VoucherIcon => ItemConfigDataMgr.Instance.GetItemConfig(Voucher)?.IconName ?? "";

    // ---- copper for diamonds
    /// <summary>Whoever is further gets more for the same.</summary>
    static List<ShopGoldConfig> GoldPacks
    {
        get
        {
            int chapter = GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen()
                ? ActorHelper.GetCurUnlockChapterID(LevelDifficultType.DifficultNormal, ChapterType.CHAPTER_TYPE_NORMAL)
                : 0;
            return ShopConfigMgr.Instance.GetShopConfigsByTypeAndLv(ShopItemType.SHOP_ITEM_TYPE_GOLD, chapter);
        }
    }

    /// <summary>Copper for a film or a ticket, once the hero earns while away; 0: there is none.</summary>
    static long AdvertGold =>
        GuaJiDataMgr.Instance.GetGuaJiBtnIsOpen() && AdDataMgr.Instance.GetADRemainCnt(AdType.AD_TYPE_GOLD) > 0
            ? AdDataMgr
                .Instance.GetAdConfigDataEntry(AdType.AD_TYPE_GOLD)!
                .BootyList.AwardItem.Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD)
                .Sum(award => (long)award.AwardItemCnt)
            : 0;

    public static void FillGold(Rows<GoodsCard> cards)
    {
        var packs = GoldPacks;
        long advert = AdvertGold;
        int adverts = advert > 0 ? 1 : 0;
        cards.Fill(adverts + packs.Count, (card, i) =>
        {
            if (i < adverts)
                card.Set(
                    new(
                        new()
                        {
                            Icon = "icon_dbjf",
                            ItemName = UICommonCfg.GetCurrencyName(CurrencyType.CURRENCY_GOLD),
                            Num = (int)Math.Min(int.MaxValue, advert),
                            Quality = ColorQuality.COLOR_LV,
                        },
                        AdDataMgr.Instance.TicketIcon(AdType.AD_TYPE_GOLD) ?? "guanggao_image_03",
                        1
                    )
                    {
                        Says = AdDataMgr.Instance.TicketIcon(AdType.AD_TYPE_GOLD) == null ? Ui.GetText(ID_LABEL_AD_FREE) : null,
                    },
                    () => Adverts.Watch(AdType.AD_TYPE_GOLD)
                );
            else if (packs[i - adverts] is var pack)
                card.Set(
                    new(
                        new()
                        {
                            Icon = pack.Icon,
                            ItemName = pack.Name,
                            Num = (int)pack.ItemCount,
                            Quality = (ColorQuality)Math.Min(i - adverts + 2, (int)ColorQuality.COLOR_HONG),
                        },
                        Coin(pack.CurrencyType),
                        pack.CurrencyNum,
                        Have: Purse(pack.CurrencyType)
                    ),
                    () => Ask(pack)
                );
        });
    }

    static void Ask(ShopGoldConfig pack)
    {
        void Buy()
        {
            ShopNetMsgMgr.Instance.BuyGoldReq(pack.GoldID);
            GameEvent.Get<IShopUI>().CloseNotEnoughConfirmUI();
        }
        GameEvent
            .Get<IShopUI>()
            .ShowNotEnoughConfirmUI(
                new()
                {
                    m_titleId = ID_TITLE_SHOP_BUY_CONFIRM,
                    CloseWhenClickConfirm = false,
                    NeedCommonEffect = false,
                    m_cost = pack.CurrencyNum,
                    m_currencyType = (CurrencyType)pack.CurrencyType,
                    CreateExtraAction = (dialog, parent) => dialog.CreateWidgetByType<ConfirmUIGoldItem>(parent)?.UpdateUI(pack),
                    m_confirmCallback = () =>
                    {
                        if (ActorHelper.CheckCurrencyEnough((CurrencyType)pack.CurrencyType, (uint)pack.CurrencyNum, true, Buy))
                            Buy();
                    },
                }
            );
    }

    // ---- single items
    /// <summary>Asks how many; nothing is paid for with the first tap.</summary>
    /// <param name="left">How many may still be bought.</param>
    public static void BuySome(uint item, int each, CurrencyType money, long price, long left, Action<int> buy)
    {
        if (Ui.Refuse(left <= 0, ID_TIPS_SHOP_GOODS_SOLDOUT))
            return;
        long most = price <= 0 ? left : Math.Min(left, Game.Me!.GetMoney(money) / price);
        if (most < 1)
            Ui.Spend(0, 0, money, price, () => buy(1));
        else
            GameEvent
                .Get<IShopUI>()
                .ShowItemQuickBuyUI(
                    new()
                    {
                        ItemID = (int)item,
                        FillItemCnt = each,
                        ItemCnt = (int)Math.Min(most, MostAtOnce),
                        BuyCnt = 1,
                        SinglePrice = (int)price,
                        CurrencyType = money,
                        BtnAction = count => Ui.Spend(0, 0, money, price * count, () => buy(count)),
                    }
                );
    }

    /// <summary>Offered at any time, so many a day.</summary>
    public static void Set(this GoodsCard card, QuickBuyItemData offer)
    {
        bool limited = offer.m_limitCnt > 0,
            gone = limited && offer.m_buyedCnt >= offer.m_limitCnt;
        card.m_textLimit.CountDown(null, TimeLeft.Auto);
        string? locked = Game.Me?.Level < offer.m_requiredLevel ? Ui.GetText(ID_LABEL_EQUIP_LEVEL, offer.m_requiredLevel) : null;
        card.Set(
            new(
                Item(offer.m_itemID, 1),
                Coin(offer.m_currencyType),
                offer.m_currencyNum,
                limited ? Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, Math.Max(0, (long)offer.m_limitCnt - offer.m_buyedCnt)) : "",
                Gone: gone,
                Lock: locked,
                Have: Purse(offer.m_currencyType)
            ),
            () =>
            {
                if (
                    Ui.Refuse(gone, ID_TIPS_SHOP_GOODS_SOLDOUT)
                    || locked != null
                    || Ui.Lacks((CurrencyType)offer.m_currencyType, offer.m_currencyNum)
                )
                    return;
                long most =
                    offer.m_currencyNum == 0
                        ? offer.m_limitCnt
                        : Game.Me!.GetMoney((CurrencyType)offer.m_currencyType) / offer.m_currencyNum;
                GameEvent
                    .Get<IShopUI>()
                    .ShowShopNewBuyGoddsUIById((int)offer.m_itemID, (int)(limited ? Math.Min(most, offer.m_limitCnt) : most), 1);
            }
        );
    }

    /// <summary>A cut price is rounded up, here as on the server.</summary>
    public static long Price(CSOneShopItemData item) =>
        item.Discount == 0 ? item.CurrencyNum : ((long)item.CurrencyNum * item.Discount + Tenths - 1) / Tenths;

    /// <summary>Goods of a league: as many at once as the player can pay for.</summary>
    public static void SetMany(this GoodsCard card, CSOneShopItemData item, uint index)
    {
        var money = (CurrencyType)item.CurrencyType;
        long price = Price(item),
            left = Math.Max(0, item.LimitCnt - item.BuyItemCount);
        card.Set(
            new(
                Item(item.ItemID, item.ItemCount),
                Coin(item.CurrencyType),
                price,
                Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, left),
                item.Discount == 0 ? 0 : 100 - item.Discount * Tenths,
                left == 0,
                Have: Purse(item.CurrencyType)
            ),
            () =>
                BuySome(item.ItemID, item.ItemCount, money, price, left, count =>
                    ShopNetMsgMgr.Instance.BuyShopItemBatchReq((int)item.ShopID, index, count)
                )
        );
    }

    /// <summary>One of the merchant's goods.</summary>
    public static void Set(this GoodsCard card, CSOneShopItemData item, uint index)
    {
        long price = Price(item);
        card.Set(
            new(
                Item(item.ItemID, item.ItemCount),
                price == 0 ? "" : Coin(item.CurrencyType),
                price,
                UiCaptions.Translate(
                    item.IsSpecial == 1 ? "今日特供|Special"
                    : item.IsRare == 1 ? "稀有|Rare"
                    : ""
                ),
                item.Discount == 0 ? 0 : 100 - item.Discount * Tenths,
                item.IsBuy != 0,
                Red: price == 0 && item.IsBuy == 0,
                Have: Purse(item.CurrencyType)
            )
            {
                Says = price == 0 ? Ui.GetText(ID_LABEL_WEEKEND_SHOP_FREE) : null,
            },
            () =>
            {
                if (Ui.Refuse(item.IsBuy != 0, ID_TIPS_SHOP_GOODS_SOLDOUT))
                    return;
                if (price != 0)
                    GameEvent.Get<IShopUI>().ShowShopBuyGoodsUI(item, index);
                else if (Game.Me?.FashionData.IsMaxStarByItemId(item.ItemID, true) != true)
                    ShopNetMsgMgr.Instance.BuyShopItemReq((int)item.ShopID, index);
            }
        );
        card.m_textLimit.CountDown(item.DurationTime > 0 ? item.RefreshTime + (long)item.DurationTime : null, TimeLeft.Auto);
    }
}

/// <summary>What is bought, in the question whether to buy it.</summary>
public sealed partial class ConfirmUIGoldItem : UIWindowWidget
{
    public void UpdateUI(ShopGoldConfig pack)
    {
        m_imgIcon.Set(pack.Icon);
        m_textTitle.Set(pack.Name);
        m_textNum.Set("x" + TextConfigMgr.Instance.GetThousandFormatStr((ulong)pack.ItemCount));
    }
}
