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

    static Spring S => PerRole<Spring>.Now;
    static ISpringActivityUI Windows => GameEvent.Get<ISpringActivityUI>();

    // ---- wishes
    public void Update(CSXinChunWishAwardCfg push) => S.Options = push;

    public void Update(CSXinChunWishAwardData push)
    {
        S.Wishes = push;
        Windows.SpringActivityDataChange();
    }

    public void Update(CSXinChunWishCumuGiftCfgRes reply)
    {
        S.Boxes.Update(true, reply.CumuGiftCfg.Take(reply.CfgCnt).OrderBy(box => box.Day));
        Windows.SpringActivityDataChange();
    }

    public IEnumerable<CSXinChunWishAwardEntry> WishOptions => S.Options.AwardList.Take(S.Options.AwardCnt);

    public CSXinChunWishAwardData GetWishData() => S.Wishes;

    /// <summary>Those of the last day on which any were made.</summary>
    public IReadOnlyList<CSXinChunWishAwardEntry> Wished =>
        S.Wishes.AwardDataList.Take(S.Wishes.AwardDataCnt).FirstOrDefault(made => made.Day == S.Wishes.LastWishDay) is { } made
            ? [.. made.OptData.Take(made.OptCnt)]
            : [];

    public bool CheckNeedReceive() => S.Wishes.IsReveive == 1;

    /// <summary>A feast ends with a day.</summary>
    public bool IsLastDay => S.Wishes.EndTime - TimeUtil.GetServerSeconds() < TimeUtil.DaySeconds;

    /// <summary>The first that was not bought; the last one stays.</summary>
    public CSCumuGiftEntryCfg? WishBox => S.Boxes.FirstOrDefault(box => !IsBought(box)) ?? S.Boxes.LastOrDefault();

    public bool IsBought(CSCumuGiftEntryCfg box) => S.Wishes.CumuBootyData.Take(S.Wishes.CumuCnt).Any(bought => bought.Day == box.Day);

    // ---- the card
    public void Update(CSNotifyXinChunWeekCardCfg push) => S.CardCfg = push;

    public void Update(CSNotifyXinChunWeekCardData push)
    {
        S.Card = push;
        Windows.SpringActivityDataChange();
    }

    public CSNotifyXinChunWeekCardData GetGetXinChunWeekCardData() => S.Card;

    public uint GetSignActGoodId() => S.CardCfg.BagID;

    public bool CheckHasBuySignCard() => S.Card.IsBuyWeekCard != 0;

    public IEnumerable<CSXinChunWeekCardCfgEntry> FestivalSignActCfgList => S.CardCfg.ConfigList.Take(S.CardCfg.ConfigCnt);

    public SignInStateType GetFestivalSignStateByDay(uint day) =>
        (SignInStateType)(
            S.Card.XinChunWeekCardList.Take(S.Card.GiftCnt).FirstOrDefault(one => one.Days == day)?.State
            ?? (byte)SignInStateType.SIGNIN_STATE_CANNOT
        );

    /// <summary>It may go on when the feast is over.</summary>
    public bool IsCardOpen => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_WEEK_CARD) || S.Card.EndTime > TimeUtil.GetServerSeconds();

    public bool IsNeedFestivalSignRed() =>
        S.Card.XinChunWeekCardList.Take(S.Card.GiftCnt).Any(day => day.State == (byte)SignInStateType.SIGNIN_STATE_CAN);

    // ---- packs and words
    public void Update(CSNotifyXinChunLimitGiftCfg push)
    {
        S.Packs = [.. push.GiftDataList.Take(push.GiftCnt).Select(pack => pack.BagID)];
        Windows.SpringActivityDataChange();
    }

    /// <summary>Those that the shop knows.</summary>
    public IEnumerable<GiftBagData> GetChaozhiGiftData() =>
        ShopDataMgr.Instance.GetSpringGifts().Where(pack => S.Packs.Contains(pack.GoodsID)).OrderBy(pack => pack.SortVal);

    public void Update(CSNotifyXinChunJiziCfg push)
    {
        S.Words.All =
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
        S.Words.Taken = push.GiftList.Take(push.GiftCnt).Latest(taken => taken.DangWei, taken => taken.ExchangeCnt);
        Windows.SpringActivityDataChange();
    }

    public WordPrizes Words => S.Words;

    public bool CheckCanGetFestivalExchange() => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_JIZI) && S.Words.CanTakeOne();
}
