using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class SuperMonthCardController : UiController
{
    public override void RegUIMessage() => On(ISuperMonthCardUI_Event.ShowSuperMonthCardUI, () => Ui.Open<SuperMonthCardUI>());
}

/// <summary>Two moons over calm water, a small one and a full one.</summary>
public sealed partial class SuperMonthCardUI() : SceneWindow(Mood.Stars with { Air = Mood.Sparks })
{
    internal static LevelPageButton Entrance =>
        new(
            "MainLvPageSuperMonthCardBtn",
            FuncType.FUNC_TYPE_MONTH_CARD_ACT,
            new(() => GameEvent.IsHeard(ISuperMonthCardUI_Event.ShowSuperMonthCardUI), OpenMonthCard)
        )
        {
            News = new(() => !SuperMonthCardDataMgr.Instance.IsSeen, SuperMonthCardDataMgr.Instance.CheckRedPointRefreshCondition),
            WithoutFunc = true,
            ShowIf = () => SuperMonthCardDataMgr.Instance.CheckEntranceOpen(),
            RedIf = () => SuperMonthCardDataMgr.Instance.CheckRedPoint(),
            Hears =
            [
                IAchieveUI_Event.OnAchieveChanged,
                ISuperMonthCardUI_Event.UpdateSuperMonthCardData,
                ISuperMonthCardUI_Event.UpdateSuperMonthCardRedPoint,
            ],
        };

    static void OpenMonthCard()
    {
        var card = SuperMonthCardDataMgr.Instance;
        if (card.IsQueryGoodsFinish)
        {
            GameEvent.Get<ISuperMonthCardUI>().ShowSuperMonthCardUI();
            return;
        }
        card.IsStartQueryGood = true; // the window opens with the answer
        ShopNetMsgMgr.Instance.QueryGoodsInfoReq();
    }

    static readonly string[] s_moons = ["moon-crescent", "moon-full"];

    static SuperMonthCardDataMgr Data => SuperMonthCardDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            ISuperMonthCardUI_Event.UpdateSuperMonthCardData,
            ISuperMonthCardUI_Event.UpdateSuperMonthCardCfg,
            IShopLogicEvent_Event.OnShopDataChange
        );

    protected override void OnCreate() => ShopDataMgr.Instance.UpdateDataFromSrv();

    public override void Refresh()
    {
        foreach (var (item, card, moon) in new[] { m_lowPriceItem, m_highPriceItem }.Zip(Data.Cards, s_moons))
            item.Set(card, moon);
    }
}

/// <summary>One of them: its places, its price, or what it gives today.</summary>
public sealed partial class SuperMonthCardItem : UIWindowWidget
{
    CSNotifySuperMonthCardEntry m_card = new();

    static SuperMonthCardDataMgr Data => SuperMonthCardDataMgr.Instance;

    internal void Set(CSNotifySuperMonthCardEntry card, string moon)
    {
        m_card = card;
        bool bought = Data.CheckIsCardBuy(card.CardType),
            got = Data.CheckIsDailyCardGet(card.CardType);
        m_imgMoon.Set(moon);
        var goods = ShopDataMgr.Instance.GetGoodInfo((uint)card.GoodsID);
        m_textName.Set(goods?.Name ?? "");
        m_textDesc.Set(goods?.Desc ?? "");
        string sum = Ui.Number(Gems(MonthCardBootyType.AtOnce) + Gems(MonthCardBootyType.Daily) * card.ContinueDays);
        m_textSum.Set(Translate($"一共 {sum} 钻石|{sum} diamonds in all"));
        if (bought)
            m_textState.Set(ID_LABEL_SUPER_MONTH_CARD_REST_DAY, Data.GetCardData(card.CardType)!.LastDays);
        else
            m_textState.Set(ID_LABEL_SUPER_MONTH_CARD_UN_ACTIVE);
        m_first.Fill(Data.PlacesOf(card.CardType, MonthCardBootyType.AtOnce), (cell, place) => cell.Set(place, bought, got: bought));
        m_daily.Fill(Data.PlacesOf(card.CardType, MonthCardBootyType.Daily), (cell, place) => cell.Set(place, bought, got: bought && got));
        m_btnBuy.Show(!bought);
        m_textPrice.Set(Ui.PriceText((uint)card.GoodsID, 0));
        m_btnAward.Show(bought && !got);
        m_dot.Show(bought && !got);
        m_goGot.Show(bought && got);
    }

    long Gems(MonthCardBootyType kind) =>
        Data.PlacesOf(m_card.CardType, kind)
            .Select(Data.AwardOf)
            .Where(award => award?.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND)
            .Sum(award => (long)award!.AwardItemCnt);

    void OnClickBuyBtn()
    {
        if (Data.FirstWithoutChoice(m_card.CardType) is { } open)
        {
            SuperMonthCardAwardItem.Choose(open);
            Ui.Tip(ID_LABEL_TRIBAL_CARNIVAL_CHOOSE_GOOD);
        }
        else
            ShopNetMsgMgr.Instance.ChargeCheckReq((uint)m_card.GoodsID, true);
    }

    void OnClickAwardBtn() => SuperMonthCardNetMgr.Instance.RequestAwardSuperMonthCard(m_card.CardType);
}

/// <summary>A place on a card. What lies in it can be changed until the card is bought.</summary>
public sealed partial class SuperMonthCardAwardItem : UIWindowWidget
{
    CSSuperMonthCardBootyCfg? m_place;

    internal void Set(CSSuperMonthCardBootyCfg place, bool bought, bool got)
    {
        m_place = place;
        var award = SuperMonthCardDataMgr.Instance.AwardOf(place);
        bool open = place.IsOptional != 0 && !bought;
        m_item.Show(award != null);
        m_btnOptional.Show(award == null);
        m_goOptionalImage.Show(open && award != null);
        m_goAward.Show(got);
        if (award == null)
            return;
        m_item.SetAward(award);
        m_item.Click(open ? () => Choose(place) : () => Ui.ShowItem(award));
    }

    void OnClickOptionalBtn()
    {
        if (m_place != null)
            Choose(m_place);
    }

    internal static void Choose(CSSuperMonthCardBootyCfg place) =>
        GameEvent
            .Get<ISuperMonthCardUI>()
            .ShowPropSelectUI(
                SuperMonthCardDataMgr.Instance.ChoiceOf(place),
                [
                    .. place
                        .BootyIDList.Take((int)place.BootyIDCnt)
                        .Select(option => new PropSelectData { BootyID = option.BootyID, BootyList = option.BootyList }),
                ],
                new()
                {
                    OnSureCB = option =>
                        SuperMonthCardNetMgr.Instance.RequestSuperMonthCardChooseBooty(
                            place.CardType,
                            place.BootyType,
                            place.Field,
                            option
                        ),
                }
            );
}
