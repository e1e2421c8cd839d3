namespace GameLogic;

/// <summary>Packs for copper and diamonds; the one that costs nothing calls.</summary>
public abstract partial class PacksPage(ActivityType activity, Mood mood, Who who, AnyEvent news)
    : ActivityPage(activity, ID_LABEL_WELFARE_SUPERGIFT_RULE, TimeLeft.Auto, mood, who)
{
    protected abstract PackShelf Shelf { get; }
    protected abstract void Buy(uint pack);

    protected override void RegisterEvent() => RefreshOn(news);

    public override void Refresh()
    {
        var shelf = Shelf;
        m_rows.Fill(shelf.All.OrderBy(pack => (shelf.Left(pack) == 0, pack.DangWei)), (row, pack) =>
        {
            bool free = pack.CurrencyCnt == 0;
            uint left = shelf.Left(pack);
            row.Draw(
                free ? Ui.GetText(ID_LABEL_AD_FREE)
                    : pack.Discount > 0 ? Ui.Off(pack.Discount / 10f)
                    : Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, left),
                pack.BootyAwardList,
                left == 0 ? null
                    : free ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                    : new(0, Price: Ui.PriceMark((CurrencyType)pack.CurrencyType, pack.CurrencyCnt)),
                () =>
                {
                    if (left > 0 && !Ui.Lacks((CurrencyType)pack.CurrencyType, pack.CurrencyCnt))
                        Buy(pack.DangWei);
                },
                pack.Discount > 0 || free ? $"{pack.Title}  {Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, left)}" : pack.Title,
                prize: pack == shelf.All[^1]
            );
        });
    }
}

public sealed partial class SuperGiftUI()
    : PacksPage(ActivityType.ACTIVITY_TYPE_LEVEL_LIMIT_GIFT, Mood.Market, new(5814), IWelfareUI_Event.UpdataLevelLimitGift)
{
    protected override string Sub => Ui.GetText(ID_LABEL_WELFARE_SUPERGIFT_BANNER2);
    protected override PackShelf Shelf => WelfareDataMgr.Instance.Packs;

    protected override void Buy(uint pack) => WelfareNetMgr.Instance.SendLevelLimitGiftBuyReq(pack);
}

/// <summary>Packs for money, far below their worth.</summary>
public abstract partial class CashPacksPage(ActivityType activity, Mood mood, Who who)
    : ActivityPage(activity, 0, TimeLeft.Chinese, mood, who)
{
    protected abstract IEnumerable<GiftBagData> Packs { get; }

    protected override void RegisterEvent() => RefreshOn(IShopLogicEvent_Event.OnShopDataChange, IShopLogicEvent_Event.OnChargeDataChange);

    public override void Refresh() =>
        m_rows.Fill(Packs.OrderBy(pack => Left(pack) <= 0), (row, pack) =>
            row.Draw(
                Ui.Off(pack.GreatValue / 100f),
                pack.BootyList,
                Left(pack) <= 0 ? null : new(0, Price: Ui.PriceMark(pack.GoodsID, (uint)pack.Price)),
                () => ShopNetMsgMgr.Instance.ChargeCheckReq(pack.GoodsID, true),
                $"{pack.Name}  {Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, Left(pack))}"
            )
        );

    /// <summary>Some count for a day, others for good.</summary>
    static int Limit(GiftBagData pack) => pack.DailyLimitNum > 0 ? pack.DailyLimitNum : pack.HisLimitNum;

    static int Left(GiftBagData pack)
    {
        if (ShopDataMgr.Instance.GetChargeDataEntry((int)pack.GoodsID) is not { } bought)
            return Limit(pack);
        return Limit(pack) - (pack.DailyLimitNum > 0 ? bought.TodayBuyNum : bought.BuyNum);
    }
}

public sealed partial class SuperCashGiftUI() : CashPacksPage(ActivityType.ACTIVITY_TYPE_CHAOZHILIBAO, Mood.Moon, new(5844))
{
    protected override string Sub => UiCaptions.Translate("这个价，别告诉别人|Do not tell anybody the price");
    protected override IEnumerable<GiftBagData> Packs => WelfareDataMgr.Instance.GetChaozhiGiftData();
}

/// <summary>Four things for little once a day, and something for nothing.</summary>
public sealed partial class DailySuperValueGiftUI()
    : ActivityPage(ActivityType.ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT, ID_LABEL_SUPER_GIFT_CONTENT, TimeLeft.Chinese, Mood.Sunset, new(5842))
{
    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override string Sub => UiCaptions.Translate("隔夜不留|None is kept overnight");

    protected override void RegisterEvent() =>
        RefreshOn(IWelfareUI_Event.UpdateDailySuperValueGiftData, IShopLogicEvent_Event.OnShopDataChange);

    public override void Refresh()
    {
        var (offer, state) = (Data.DailySuperValueGiftCfg, Data.DailySuperValueGiftData);
        bool gone = state.TodayBuyNum >= offer.DailyLimitBuyCnt;
        m_free.Draw(
            Ui.GetText(ID_LABEL_AD_FREE),
            offer.FreeBootyAwardList,
            state.IsAwardFreeBooty != 0 ? null : new(ID_LABEL_ACHIEVE_GET, Dot: true),
            WelfareNetMgr.Instance.SendGetDailySuperValueFreeGiftReq
        );
        m_items.Fill(offer.ChargeBootyAwardList.AwardItem.Take(offer.ChargeBootyAwardList.AwardItemCnt), (card, award) =>
        {
            card.Set(BootyHelper.GetBaseShowData(award)!);
            card.Click(() => Ui.ShowItem(award));
        });
        m_goGone.Show(gone);
        m_btnToCharge.Show(!gone);
        m_btnToCharge.SetLabel(Ui.PriceText(offer.GoodID, 0));
    }

    void OnClickToChargeBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq(Data.DailySuperValueGiftCfg.GoodID, true);
}

/// <summary>Words that were found are laid beside each other, and what they say is worth something.</summary>
public abstract partial class WordsPage(ActivityType activity, Mood mood, Who? who, AnyEvent news)
    : ActivityPage(activity, ID_LABEL_WELFARE_RULE_CONTENT_COLLECT_WOLD, TimeLeft.Chinese, mood, who)
{
    protected abstract WordPrizes Words { get; }
    protected abstract void Exchange(CSFestivalExchangeCfgEntry prize);

    protected override string Sub => UiCaptions.Translate("每通一章，捡一个字|Each chapter won brings a word");

    protected override void RegisterEvent() => RefreshOn(news, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public override void Refresh() =>
        m_rows.Fill(Words.All.OrderBy(prize => (Words.Left(prize) == 0, prize.DangWei)), (row, prize) =>
            row.Draw(prize, Words.Left(prize), () => Exchange(prize))
        );
}

public sealed partial class CollectWordsUI()
    : WordsPage(ActivityType.ACTIVITY_TYPE_FESTIVAL_EXCHANGE, Look, null, IWelfareUI_Event.UpdataCollectWordData)
{
    static Mood Look => WelfareDataMgr.Instance.Words.Place is { Length: > 0 } place ? Mood.Lanterns with { Place = place } : Mood.Lanterns;

    protected override WordPrizes Words => WelfareDataMgr.Instance.Words;

    protected override void Exchange(CSFestivalExchangeCfgEntry prize) =>
        WelfareNetMgr.Instance.SendFestivalExchangeExchangeReq(prize.DangWei);
}

/// <summary>The words on one side, what they bring on the other.</summary>
public sealed partial class WordRow : UIWindowWidget, IAmongOthers
{
    const int High = 104,
        Page = 520;
    const float Wide = 1.04f;

    void IAmongOthers.Count(int rows, bool snug) => this.Share(rows, High, m_goAll, Page, Wide);

    internal void Draw(CSFestivalExchangeCfgEntry prize, uint left, Action exchange)
    {
        bool enough = WordPrizes.HasWords(prize);
        Selected = left > 0 && enough;
        m_words.Fill(prize.ConsumeList.Take((int)prize.ConsumeCnt), (cell, word) =>
        {
            cell.m_item.RefreshDataByItemId(word.ItemID, 0, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            cell.m_item.Click(() => Ui.ShowItem(word.ItemID));
            cell.m_item.SetTextNumState(true);
            cell.m_item.SetTextNumString($"{Game.Have(word.ItemID)}/{word.ItemCnt}");
            cell.m_item.SetGray(Game.Have(word.ItemID) < word.ItemCnt);
        });
        m_awards.FillAwards(prize.BootyAwardList);
        foreach (var label in (Text[])[m_textLeft, m_textLeftLit])
            label.Set($"{left}/{prize.ExchangeCnt}");
        m_textLeft.SetGood(left > 0);
        m_claim.Set(left == 0 ? null : new(ID_LABEL_WELFARE_COLLECT_WORLD_CHANGE, Grey: !enough, Dot: enough), () =>
        {
            if (left > 0 && !Ui.Refuse(!enough, ID_LABEL_WELFARE_RULE_CONTENT_COLLECT_WOLD))
                exchange();
        });
    }
}
