namespace GameLogic;

/// <summary>Cards for a month: what they hold, which the player has, and what he has chosen for their open places.</summary>
public sealed class SuperMonthCardDataMgr : BaseLogicSys<SuperMonthCardDataMgr>
{
    sealed class State
    {
        public CSNotifySuperMonthCardCfg? Cards;
        public CSNotifySuperMonthCardData? Owned;
        public bool IsSeen,
            KnowsPrices,
            Waits;
    }

    static State Current => PerRole<State>.Now;
    static ISuperMonthCardUI UI => GameEvent.Get<ISuperMonthCardUI>();

    public void Update(CSNotifySuperMonthCardCfg cfg)
    {
        Current.Cards = cfg;
        UI.UpdateSuperMonthCardCfg();
    }

    public void Update(CSNotifySuperMonthCardData data)
    {
        (Current.Owned, Current.IsSeen) = (data, data.IsClick == 1);
        UI.UpdateSuperMonthCardData();
    }

    // ---- the cards
    public IEnumerable<CSNotifySuperMonthCardEntry> Cards => Current.Cards?.CardList.Take(Current.Cards.CardCnt) ?? [];
    IEnumerable<CSSuperMonthCardDataEntry> Owned => Current.Owned?.MonthCardList.Take(Current.Owned.MonthCardCnt) ?? [];

    public CSSuperMonthCardDataEntry? GetCardData(int card) => Owned.FirstOrDefault(entry => entry.MonthCardType == card);

    public bool CheckIsCardBuy(int card) => GetCardData(card) is { BuyWeekCardTime: not 0 };

    public bool CheckIsDailyCardGet(int card) => GetCardData(card) is { IsRecvDailyAward: 1 };

    // ---- their places
    public IEnumerable<CSSuperMonthCardBootyCfg> PlacesOf(int card, MonthCardBootyType kind = 0) =>
        Current
            .Cards?.CardBootyList.Take((int)Current.Cards.CardBootyCnt)
            .Where(place => place.CardType == card && (kind == 0 || place.BootyType == (uint)kind))
        ?? [];

    /// <summary>0: the player has to choose first.</summary>
    public uint ChoiceOf(CSSuperMonthCardBootyCfg place)
    {
        if (place.IsOptional == 0)
            return place.BootyIDList[0].BootyID;
        if (GetCardData((int)place.CardType) is not { } own)
            return 0;
        return (
            place.BootyType == (uint)MonthCardBootyType.AtOnce
                ? own.BuyBootyFieldList.Take((int)own.BuyBootyFieldCnt)
                : own.DailyBootyFieldList.Take((int)own.DailyBootyFieldCnt)
        )
            .FirstOrDefault(choice => choice.Field == place.Field)
            ?.BootyID
            ?? 0;
    }

    public CSBootyAwardItem? AwardOf(CSSuperMonthCardBootyCfg place) =>
        ChoiceOf(place) is var choice and not 0
            ? place
                .BootyIDList.Take((int)place.BootyIDCnt)
                .FirstOrDefault(option => option.BootyID == choice)
                ?.BootyList.AwardItem.FirstOrDefault()
            : null;

    public CSSuperMonthCardBootyCfg? FirstWithoutChoice(int card) => PlacesOf(card).FirstOrDefault(place => ChoiceOf(place) == 0);

    // ---- the entrance
    /// <summary>Who has a card sees it for as long as it runs.</summary>
    public bool CheckEntranceOpen() =>
        Current is { Cards: not null, Owned: { } own }
        && (
            Owned.Any(card => card.BuyWeekCardTime != 0)
                ? own.ActEndTime >= TimeUtil.GetServerSeconds()
                : Game.IsOpen(FuncType.FUNC_TYPE_MONTH_CARD_ACT) && Game.IsOpen(ActivityType.ACTIVITY_TYPE_MONTH_CARD_ACT)
        );

    public bool IsSeen => Current.IsSeen;

    public bool CheckRedPoint() =>
        Current is { Cards: not null, Owned: not null } && Owned.Any(card => card is { BuyWeekCardTime: not 0, IsRecvDailyAward: 0 });

    /// <summary>He has looked.</summary>
    public void CheckRedPointRefreshCondition()
    {
        if (Current.IsSeen)
            return;
        Current.IsSeen = true;
        SuperMonthCardNetMgr.Instance.RequestClickSuperMonthCard();
        UI.UpdateSuperMonthCardRedPoint();
    }

    // ---- the window waits for the list of goods, which knows the prices
    public bool IsQueryGoodsFinish
    {
        get => Current.KnowsPrices;
        set => Current.KnowsPrices = value;
    }

    public bool IsStartQueryGood
    {
        get => Current.Waits;
        set => Current.Waits = value;
    }

    public void GoodQueryFinish()
    {
        if (!IsStartQueryGood)
            return;
        IsStartQueryGood = false;
        UI.ShowSuperMonthCardUI();
    }
}
