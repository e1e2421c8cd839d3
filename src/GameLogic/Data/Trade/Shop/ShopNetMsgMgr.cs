namespace GameLogic;

/// <summary>All requests of the shops. Every purchase for money passes the server's check here before it is paid.</summary>
public sealed class ShopNetMsgMgr : Singleton<ShopNetMsgMgr>
{
    const float ChargeInterval = 2;

    static ShopDataMgr Data => ShopDataMgr.Instance;
    static IShopUI Windows => GameEvent.Get<IShopUI>();

    float m_lastRequestTime;

    public void Init()
    {
        Net.On<CSQueryExchangeShopRes>(m => GameEvent.Get<IShopLogicEvent>().OnExchangeShopChange(m));
        Net.On<CSShopRefreshItemNumNotify>(m =>
        {
            Data.ShopRefreshItemNumNotify(m);
            GameEvent.Get<IShopLogicEvent>().OnRefreshDataChange();
            // a new day brings new goods
            if (m.Count == 0 && Data.GetShopItemDataByShoptype(m.ShopType) != null)
                GetShopItemReq(m.ShopType);
        });
        Net.On<CSQuickBuyConfigNotify>(Data.UpdateQuickBuyCfg);
        Net.On<CSQuickBuyData>(Data.UpdateQuickBuyData);
        Net.On<CSGetShopItemRes>(m =>
        {
            if (m.Result.Ret == 0)
                Data.UpdateShopItemData(m);
        });
    }

    // ---- for money

    /// <param name="isUseCoupon">Pays with vouchers where the goods have a price in them.</param>
    /// <param name="asked">The player has said already that he means it.</param>
    public void ChargeCheckReq(uint goodId, bool isUseCoupon, bool asked = false)
    {
        if (isUseCoupon && Game.IsOpen(ActivityType.ACTIVITY_TYPE_COUPON))
        {
            if (Data.GetGoodInfo(goodId) is not { } goods)
                return;
            if (goods.Coupon > 0)
            {
                if (Game.Have(ShopCards.Voucher) < goods.Coupon)
                    OfferCoupons();
                else if (asked)
                    CouponBuyGoodsReq(goodId);
                else
                    Ui.ConfirmPurchase(goods.Name, ShopCards.VoucherIcon, goods.Coupon, () => CouponBuyGoodsReq(goodId));
                return;
            }
        }
        SendChargeCheckReq(goodId);
    }

    static void OfferCoupons()
    {
        var param = new ButtonTipTitleConfirmUIParam
        {
            m_title = Ui.GetText(ID_GO_TO_BUY_DJQ_TITLE),
            m_content = Ui.GetText(ID_GO_TO_BUY_DJQ_CONTENT),
            m_arrBtnIcon = ["ty_btn01_orange", "button_erji_lv", null],
            m_arrBtnName = [Ui.GetText(ID_LABEL_COMM_CANCEL), Ui.GetText(ID_LABEL_COMM_CONFIRM), null],
        };
        param.SetClickAction(1, () => Windows.ShowQuickBuyUI(false));
        GameEvent.Get<IConfirmUI>().ShowTipTitleConfirmUI(param);
    }

    /// <summary>A second click comes too soon to be meant.</summary>
    public void SendChargeCheckReq(uint goodId)
    {
        float now = GameTime.realtimeSinceStartup;
        if (now - m_lastRequestTime < ChargeInterval)
            return;
        m_lastRequestTime = now;
        Net.Request(new CSChargeCheckReq { GoodId = goodId }, reply => RequestCharge(reply.GoodId));
    }

    public void RequestCharge(uint goodID) => DataCenterSys.Instance.ChargeMgr.StartCharge(goodID);

    public void CouponBuyGoodsReq(uint goodsID) =>
        Net.Request(new CSUseCouponBuyGoodsReq { GoodsID = goodsID }, reply => Ui.Tip(ID_CHARGE_USE_DAIJINQUAN_TIP, reply.CostCoupon));

    public void QueryGoodsInfoReq() => Net.Request(new CSQueryGoodsInfoReq(), _ =>
        {
            Windows.OnQueryGoodsInfoRes();
            SuperMonthCardDataMgr.Instance.IsQueryGoodsFinish = true;
            SuperMonthCardDataMgr.Instance.GoodQueryFinish();
        });

    // ---- boxes, items, gold, stamina

    /// <param name="alreadyBuyNum">Paid draws before this one.</param>
    public void BuyBoxReq(int BoxID, byte Type, int alreadyBuyNum, bool isUseDiamon) =>
        Net.Request(
            new CSBuyBoxReq
            {
                BoxID = BoxID,
                Type = Type,
                AlreadyBuyNum = alreadyBuyNum,
            },
            reply =>
            {
                if (ShopConfigMgr.Instance.GetBuyBoxConfig(BoxID) is { } row)
                    Windows.ShowOpenBoxUI(reply.BootyList, row, isUseDiamon ? alreadyBuyNum + 1 : 0);
            },
            awards: false
        );

    public void GetShopItemReq(byte ShopType) => Net.Request(new CSGetShopItemReq { ShopType = ShopType }, Data.UpdateShopItemData);

    public void BuyShopItemReq(int ShopID, uint shopIndex) =>
        Net.Request(new CSBuyShopItemReq { ShopID = ShopID, Idx = shopIndex }, _ =>
            GameEvent.Get<IShopLogicEvent>().OnBuyShopItemSucc(ShopID)
        );

    public void BuyShopItemBatchReq(int shopID, uint shopIndex, int buyCount) =>
        Net.Request(
            new CSBuyShopItemBatchReq
            {
                ShopID = shopID,
                Idx = shopIndex,
                BuyCnt = buyCount,
            }
        );

    public void ReflashShopItemReq(byte shopType) =>
        Net.Request(new CSShopRefreshItemReq { ShopType = shopType }, refused: Windows.ShowQuickBuyUIGold);

    public void QuickBuyReq(uint itemId, uint itemNum) => Net.Request(new CSQuickBuyReq { ItemID = itemId, Cnt = itemNum });

    public void BuyGoldReq(int GoldID) => Net.Request(new CSBuyGoldReq { GoldID = GoldID }, awards: false);

    public void BuyGoldReq(int needDiamond, Action? OnBuyGoldSuccessRes) =>
        Net.Request(new CSQuickBuyGoldReq { Diamond = needDiamond }, _ =>
        {
            Windows.BuyGoldSuccessRes();
            OnBuyGoldSuccessRes?.Invoke();
        });

    public void BuyStmaReq() =>
        Net.Request(new CSBuyStmaReq(), _ =>
            Ui.ShowAwards(
                new()
                {
                    AwardItemCnt = 1,
                    AwardItem =
                    [
                        new()
                        {
                            AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_STMA,
                            AwardItemCnt = ParamConfigMgr.Instance.GetIntParam(FuncIdDef.BuyStmaNum),
                        },
                    ],
                }
            )
        );

    /// <summary>The goods of the lady who visits after some battles.</summary>
    public void BuyItemReq(int eventId, int buyIndex) =>
        Net.Request(new CSBossBuyItemReq { BossEventID = eventId, BuyIdx = buyIndex }, reply =>
        {
            Data.AddHasBuyIndex(reply.BuyIdx);
            Windows.BuyItemSuccessRes();
        });

    public void ItemUseReq(uint itemGid, uint itemNum, uint itemId, uint paramCnt, int[] param) =>
        Net.Request(
            new CSItemUseReq
            {
                ItemGID = itemGid,
                ItemNum = itemNum,
                ItemID = itemId,
                ParamCnt = paramCnt,
                Param = param,
            },
            _ => Windows.UseItemSuccessRes()
        );

    // ---- exchange shops

    public void QueryExchangeShopReq(byte Type) => Net.Request(new CSQueryExchangeShopReq { Type = Type });

    public void ExchangeShopBuyReq(uint ExchangeShopItemNO, byte Type, int buyCnt) =>
        Net.Request(
            new CSExchangeShopBuyReq
            {
                ExchangeShopItemNO = ExchangeShopItemNO,
                Type = Type,
                BuyCnt = (uint)buyCnt,
            },
            _ => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundExchangeUI)
        );

    public void ExchangeShopRefreshReq(byte Type) => Net.Request(new CSExchangeShopRefreshReq { Type = Type });
}
