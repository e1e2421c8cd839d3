namespace GameLogic;

// New Spring: wishes that come true overnight, a card that pays for a week, packs, and words.
public sealed partial class SpringActivityDataMgr : BaseLogicSys<SpringActivityDataMgr>
{
    sealed class Spring
    {
        public CSXinChunWishAwardCfg Options = new();
        public CSXinChunWishAwardData Wishes = new();
        public readonly KeyedList<int, CSCumuGiftEntryCfg> Boxes = new(box => box.Day);
        public CSNotifyXinChunWeekCardCfg CardCfg = new();
        public CSNotifyXinChunWeekCardData Card = new();
        public readonly WordPrizes Words = new();
        public uint[] Packs = [];
    }

    static Spring Current => PerRole<Spring>.Now;
    static ISpringActivityUI Windows => GameEvent.Get<ISpringActivityUI>();

    // ---- wishes
    public void Update(CSXinChunWishAwardCfg push) => Current.Options = push;

    public void Update(CSXinChunWishAwardData push)
    {
        Current.Wishes = push;
        Windows.SpringActivityDataChange();
    }

    public void Update(CSXinChunWishCumuGiftCfgRes reply)
    {
        Current.Boxes.Update(true, reply.CumuGiftCfg.Take(reply.CfgCnt).OrderBy(box => box.Day));
        Windows.SpringActivityDataChange();
    }

    public IEnumerable<CSXinChunWishAwardEntry> WishOptions => Current.Options.AwardList.Take(Current.Options.AwardCnt);

    public CSXinChunWishAwardData GetWishData() => Current.Wishes;

    /// <summary>Those of the last day on which any were made.</summary>
    public IReadOnlyList<CSXinChunWishAwardEntry> Wished =>
        Current.Wishes.AwardDataList.Take(Current.Wishes.AwardDataCnt).FirstOrDefault(made => made.Day == Current.Wishes.LastWishDay)
            is { } made
            ? [.. made.OptData.Take(made.OptCnt)]
            : [];

    public bool CheckNeedReceive() => Current.Wishes.IsReveive == (int)SpringWishState.Ready;

    /// <summary>A feast ends with a day.</summary>
    public bool IsLastDay => Current.Wishes.EndTime - TimeUtil.GetServerSeconds() < TimeUtil.DaySeconds;

    /// <summary>The first that was not bought; the last one stays.</summary>
    public CSCumuGiftEntryCfg? WishBox => Current.Boxes.FirstOrDefault(box => !IsBought(box)) ?? Current.Boxes.LastOrDefault();

    public bool IsBought(CSCumuGiftEntryCfg box) =>
        Current.Wishes.CumuBootyData.Take(Current.Wishes.CumuCnt).Any(bought => bought.Day == box.Day);

    // ---- the card
    public void Update(CSNotifyXinChunWeekCardCfg push) => Current.CardCfg = push;

    public void Update(CSNotifyXinChunWeekCardData push)
    {
        Current.Card = push;
        Windows.SpringActivityDataChange();
    }

    public CSNotifyXinChunWeekCardData GetGetXinChunWeekCardData() => Current.Card;

    public uint GetSignActGoodId() => Current.CardCfg.BagID;

    public bool CheckHasBuySignCard() => Current.Card.IsBuyWeekCard != 0;

    public IEnumerable<CSXinChunWeekCardCfgEntry> FestivalSignActCfgList => Current.CardCfg.ConfigList.Take(Current.CardCfg.ConfigCnt);

    public SignInStateType GetFestivalSignStateByDay(uint day) =>
        (SignInStateType)(
            Current.Card.XinChunWeekCardList.Take(Current.Card.GiftCnt).FirstOrDefault(one => one.Days == day)?.State
            ?? (byte)SignInStateType.SIGNIN_STATE_CANNOT
        );

    /// <summary>It may go on when the feast is over.</summary>
    public bool IsCardOpen =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_WEEK_CARD) || Current.Card.EndTime > TimeUtil.GetServerSeconds();

    public bool IsNeedFestivalSignRed() =>
        Current.Card.XinChunWeekCardList.Take(Current.Card.GiftCnt).Any(day => day.State == (byte)SignInStateType.SIGNIN_STATE_CAN);

    // ---- packs and words
    public void Update(CSNotifyXinChunLimitGiftCfg push)
    {
        Current.Packs = [.. push.GiftDataList.Take(push.GiftCnt).Select(pack => pack.BagID)];
        Windows.SpringActivityDataChange();
    }

    /// <summary>Those that the shop knows.</summary>
    public IEnumerable<GiftBagData> GetChaozhiGiftData() =>
        ShopDataMgr.Instance.GetSpringGifts().Where(pack => Current.Packs.Contains(pack.GoodsID)).OrderBy(pack => pack.SortVal);

    public void Update(CSNotifyXinChunJiziCfg push)
    {
        Current.Words.All =
        [
            .. push
                .ConfigList.Take(push.ConfigCnt)
                .Select(prize => new CSFestivalExchangeCfgEntry
                {
                    DangWei = prize.DangWei,
                    ExchangeCnt = prize.ExchangeCnt,
                    BootyAwardList = prize.BootyAwardList,
                    ConsumeCnt = prize.ConsumeCnt,
                    ConsumeList =
                    [
                        .. prize
                            .ConsumeList.Take((int)prize.ConsumeCnt)
                            .Select(word => new CSFestivalExchangeConsumeEntry { ItemID = word.ItemID, ItemCnt = word.ItemCnt }),
                    ],
                }),
        ];
    }

    public void Update(CSNotifyXinChunJiziData push)
    {
        Current.Words.Taken = push.GiftList.Take(push.GiftCnt).Latest(taken => taken.DangWei, taken => taken.ExchangeCnt);
        Windows.SpringActivityDataChange();
    }

    public WordPrizes Words => Current.Words;

    public bool CheckCanGetFestivalExchange() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_JIZI) && Current.Words.CanTakeOne();
}
