namespace GameLogic;

/// <summary>Packs for copper and diamonds; the one that costs nothing calls.</summary>
public sealed partial class SuperGiftUI() : ActivityPage(ActivityType.ACTIVITY_TYPE_LEVEL_LIMIT_GIFT, ID_LABEL_WELFARE_SUPERGIFT_RULE, TimeLeft.Auto, Mood.Market, new(5814))
{
    static WelfareDataMgr D => WelfareDataMgr.Instance;

    protected override string Sub => Ui.GetText(ID_LABEL_WELFARE_SUPERGIFT_BANNER2);
    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdataLevelLimitGift);

    public override void Refresh()
    {
        var packs = D.LevelLimitGiftCfgs.ToList();
        uint Left(CSLevelLimitGiftCfgEntry pack) => pack.MaxBuyCnt - Math.Min(pack.MaxBuyCnt, D.GetBuyCntByDangwei(pack.DangWei));
        m_rows.Fill(packs.OrderBy(pack => (Left(pack) == 0, pack.DangWei)), (row, pack) =>
        {
            bool free = pack.CurrencyCnt == 0;
            row.Draw(free ? Ui.GetText(ID_LABEL_AD_FREE) : Ui.GetText(ID_LABEL_WELFARE_TAB_DISCOUNT, pack.Discount), pack.BootyAwardList,
                Left(pack) == 0 ? null : free ? new(ID_LABEL_ACHIEVE_GET, Dot: true) : new(0, Price: $"{UICommonCfg.GetCurrencyIconName((CurrencyType)pack.CurrencyType, isRichText: true)}{pack.CurrencyCnt}"), () =>
                {
                    if (Left(pack) > 0 && !Ui.Lacks((CurrencyType)pack.CurrencyType, pack.CurrencyCnt)) WelfareNetMgr.Instance.SendLevelLimitGiftBuyReq(pack.DangWei);
                }, $"{pack.Title}  {Left(pack)}/{pack.MaxBuyCnt}", prize: pack == packs[^1]);
        });
    }
}

/// <summary>Packs for money, far below their worth.</summary>
public sealed partial class SuperCashGiftUI() : ActivityPage(ActivityType.ACTIVITY_TYPE_CHAOZHILIBAO, 0, TimeLeft.Chinese, Mood.Moon, new(5844))
{
    protected override string Sub => UiCaptions.Translate("这个价，别告诉别人|Do not tell anybody the price");
    protected override void RegisterEvent() => RefreshOn(IShopLogicEvent_Event.OnShopDataChange, IShopLogicEvent_Event.OnChargeDataChange);

    public override void Refresh()
    {
        static int Left(GiftBagData pack) => pack.HisLimitNum - (ShopDataMgr.Instance.GetChargeDataEntry((int)pack.GoodsID)?.BuyNum ?? 0);
        m_rows.Fill(WelfareDataMgr.Instance.GetChaozhiGiftData().OrderBy(pack => Left(pack) <= 0), (row, pack) =>
            row.Draw(Ui.GetText(ID_LABEL_WELFARE_TAB_DISCOUNT, pack.GreatValue / 10f), pack.BootyList, Left(pack) <= 0 ? null : new(0, Price: Ui.PriceMark(pack.GoodsID, (uint)pack.Price)),
                () => ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GoodsID, true), $"{pack.Name}  {Left(pack)}/{pack.HisLimitNum}"));
    }
}

/// <summary>Four things for little once a day, and something for nothing.</summary>
public sealed partial class DailySuperValueGiftUI() : ActivityPage(ActivityType.ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT, 0, TimeLeft.Chinese, Mood.Sunset, new(5842))
{
    static WelfareDataMgr D => WelfareDataMgr.Instance;

    protected override string Sub => UiCaptions.Translate("隔夜不留|None is kept overnight");
    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdateDailySuperValueGiftData, IShopLogicEvent_Event.OnShopDataChange);

    public override void Refresh()
    {
        var (offer, state) = (D.DailySuperValueGiftCfg, D.DailySuperValueGiftData);
        bool gone = state.TodayBuyNum >= offer.DailyLimitBuyCnt;
        m_free.Draw(Ui.GetText(ID_LABEL_AD_FREE), offer.FreeBootyAwardList, state.IsAwardFreeBooty != 0 ? null : new(ID_LABEL_ACHIEVE_GET, Dot: true), WelfareNetMgr.Instance.SendGetDailySuperValueFreeGiftReq);
        m_items.Fill(offer.ChargeBootyAwardList.AwardItem.Take(offer.ChargeBootyAwardList.AwardItemCnt), (card, award) =>
        {
            card.Set(BootyHelper.GetBaseShowData(award)!);
            card.Click(() => Ui.ShowItem(award));
        });
        m_goGone.Show(gone);
        m_btnToCharge.Show(!gone);
        m_btnToCharge.SetLabel(Ui.PriceText(offer.GoodID, 0));
    }

    void OnClickToChargeBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq(D.DailySuperValueGiftCfg.GoodID, true);
}

/// <summary>Words that were found are laid beside each other, and what they say is worth something.</summary>
public sealed partial class CollectWordsUI() : ActivityPage(ActivityType.ACTIVITY_TYPE_FESTIVAL_EXCHANGE, ID_LABEL_WELFARE_RULE_CONTENT_COLLECT_WOLD, TimeLeft.Chinese, Mood.Lanterns)
{
    static WelfareDataMgr D => WelfareDataMgr.Instance;

    protected override string Sub => UiCaptions.Translate("每通一章，捡一个字|Each chapter won brings a word");
    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdataCollectWordData, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh()
    {
        uint Left(CSFestivalExchangeCfgEntry prize) => prize.ExchangeCnt - Math.Min(prize.ExchangeCnt, D.GetGiftExchangeCountByDangwei(prize.DangWei));
        m_rows.Fill(D.FestivalExchangeCfgList.OrderBy(prize => (Left(prize) == 0, prize.DangWei)), (row, prize) => row.Draw(prize, Left(prize), D.CanExchange(prize)));
    }
}

/// <summary>The words on one side, what they bring on the other.</summary>
public sealed partial class WordRow : UIWindowWidget
{
    CSFestivalExchangeCfgEntry? m_prize;
    uint m_left;

    internal void Draw(CSFestivalExchangeCfgEntry prize, uint left, bool enough)
    {
        (m_prize, m_left) = (prize, left);
        Selected = left > 0 && enough;
        m_words.Fill(prize.ConsumeList.Take((int)prize.ConsumeCnt), (cell, word) =>
        {
            cell.m_item.RefreshDataByItemId(word.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.m_item.Click(() => Ui.ShowItem(word.ItemID));
            cell.m_item.SetTextNumState(true);
            cell.m_item.SetTextNumString($"{Ui.Have(word.ItemID)}/{word.ItemCnt}");
            cell.m_item.SetGray(Ui.Have(word.ItemID) < word.ItemCnt);
        });
        m_awards.FillAwards(prize.BootyAwardList);
        foreach (var label in (Text[])[m_textLeft, m_textLeftLit]) label.Set($"{left}/{prize.ExchangeCnt}");
        m_claim.Set(left == 0 ? null : new(ID_LABEL_WELFARE_COLLECT_WORLD_CHANGE, Grey: !enough, Dot: enough), Exchange);
    }

    void Exchange()
    {
        if (m_prize is { } prize && m_left > 0 && !Ui.Refuse(!WelfareDataMgr.Instance.CanExchange(prize), ID_LABEL_WELFARE_RULE_CONTENT_COLLECT_WOLD)) WelfareNetMgr.Instance.SendFestivalExchangeExchangeReq(prize.DangWei);
    }
}
