namespace GameLogic;

// What an event pays: for coming on its days, for what is spent and for what is topped up while it runs.
public sealed partial class WelfareDataMgr
{
    sealed class Gifts
    {
        public readonly KeyedList<uint, CSFestivalSignActCfgEntry> Days = new(day => day.Days);
        public readonly KeyedList<uint, CSFestivalSignActGiftEntry> DayStates = new(day => day.Days);
        public readonly StepGifts Spending = new(),
            Charging = new();
        public readonly PackShelf Packs = new();
        public uint[] ValuePacks = [];
        public readonly WordPrizes Words = new();
    }

    static Gifts G => PerRole<Gifts>.Now;

    // ---- for coming
    public void Update(CSNotifyFestivalSignActCfg m) => G.Days.Update(true, m.ConfigList.Take(m.ConfigCnt));

    public void Update(CSNotifyFestivalSignActData m)
    {
        G.DayStates.Update(true, m.FestivalSignActGiftList.Take(m.GiftCnt));
        Windows.UpdataFestivalSignData();
    }

    public IEnumerable<CSFestivalSignActCfgEntry> FestivalSignActCfgList => G.Days;

    public SignInStateType GetFestivalSignStateByDay(uint day) =>
        (SignInStateType)(G.DayStates[day]?.State ?? (byte)SignInStateType.SIGNIN_STATE_CANNOT);

    public bool IsNeedFestivalSignRed() =>
        Game.IsOpen(ActivityType.ACTIVITY_TYPE_FESTIVAL_SIGN)
        && G.Days.Any(day => GetFestivalSignStateByDay(day.Days) == SignInStateType.SIGNIN_STATE_CAN);

    // ---- for spending
    public void Update(CSGetCumuConsumeConfRes m)
    {
        G.Spending.End = m.EndTime;
        G.Spending.All =
        [
            .. m
                .CumuConsumeActEntries.Take(m.EntryNum)
                .Select(step => new StepGifts.Step(
                    step.CumuMoneyLevel,
                    step.CumuMoneyNum,
                    step.BootyAwardList,
                    (CurrencyType)step.CumuMoneyType
                )),
        ];
    }

    public void Update(CSGetCumuConsumeDataRes m)
    {
        G.Spending.Sums = m
            .CumuConsumeMoneyRecord.Take(m.CumuRecordNum)
            .Latest(spent => (CurrencyType)spent.CumuMoneyType, spent => spent.CumuMoney);
        G.Spending.Taken = m.CumuConsumeActAwardRecord.Take(m.AwardRecordNum).Select(taken => taken.CumuMoneyLevel).ToHashSet();
        Windows.UpdataLimitChargeData();
    }

    public StepGifts Spending => G.Spending;

    public bool IsHavaDoneActive() => G.Spending.CanTakeOne();

    // ---- for topping up
    public void Update(CSGetCumuChargeConfRes m)
    {
        G.Charging.All =
        [
            .. m
                .CumuChargeActEntries.Take(m.EntryNum)
                .Select(step => new StepGifts.Step(step.CumuMoneyNum, step.CumuMoneyNum, step.BootyAwardList)),
        ];
        Windows.UpdataTotalChargeData();
    }

    public void Update(CSGetCumuChargeDataRes m)
    {
        G.Charging.Sums = new Dictionary<CurrencyType, int> { [CurrencyType.CURRENCY_DIAMOND] = m.CumuMoneyNum };
        G.Charging.Taken = m.CumuChargeActAwardRecord.Take(m.RecordNum).Select(taken => taken.CumuMoney).ToHashSet();
        Windows.UpdataTotalChargeData();
    }

    public StepGifts Charging => G.Charging;

    public bool CheckIsCanGetChargeEntry() =>
        Game.IsOpen(FuncType.FUNC_TYPE_TOTAL_CHARGE) && Game.IsOpen(ActivityType.ACTIVITY_TYPE_CHARGE_GIFT) && G.Charging.CanTakeOne();

    // ---- packs for what the player has earned
    public void Update(CSNotifyLevelLimitGiftCfg m) => G.Packs.All = [.. m.GiftDataList.Take(m.GiftCnt)];

    public void Update(CSNotifyLevelLimitGiftData m)
    {
        G.Packs.Bought = m.LevelLimitGiftList.Take(m.GiftCnt).Latest(bought => bought.DangWei, bought => bought.BuyCnt);
        GameEvent.Get<IWelfareUI>().UpdataLevelLimitGift();
    }

    public PackShelf Packs => G.Packs;

    public bool IsNeedLevelLimitGiftRed() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_LEVEL_LIMIT_GIFT) && G.Packs.HasGift();

    public void Update(CSNotifyChaoZhiLiBaoActCfg m) => G.ValuePacks = [.. m.GoodIDList.Take((int)m.GoodCnt)];

    /// <summary>Those that the shop knows.</summary>
    public List<GiftBagData> GetChaozhiGiftData() =>
        [.. G.ValuePacks.Select(ShopDataMgr.Instance.GetChaoZhiGiftBagDatas).OfType<GiftBagData>().OrderBy(pack => pack.SortVal)];

    // ---- words that make a phrase
    public void Update(CSNotifyFestivalExchangeCfg m) => (G.Words.All, G.Words.Place) = ([.. m.ConfigList.Take(m.ConfigCnt)], m.Name);

    public void Update(CSNotifyFestivalExchangeData m)
    {
        G.Words.Taken = m.GiftList.Take(m.GiftCnt).Latest(taken => taken.DangWei, taken => taken.ExchangeCnt);
        GameEvent.Get<IWelfareUI>().UpdataCollectWordData();
    }

    public WordPrizes Words => G.Words;

    public bool CheckCanGetFestivalExchange() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_FESTIVAL_EXCHANGE) && G.Words.CanTakeOne();
}
