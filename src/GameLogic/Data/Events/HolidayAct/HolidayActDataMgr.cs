namespace GameLogic;

/// <summary>The festival of the fourth week: its look, what it pays, what it sells, and its phrase.</summary>
public sealed class HolidayActDataMgr : BaseLogicSys<HolidayActDataMgr>
{
    sealed class Festival
    {
        public CSNotifyFestActCfg? Look;
        public readonly StepGifts Spending = new(),
            Charging = new();
        public readonly ChargeDays Days = new();
        public readonly PackShelf Packs = new();
        public readonly WordPrizes Words = new();
    }

    static Festival F => PerRole<Festival>.Now;
    static IHolidayActUI Windows => GameEvent.Get<IHolidayActUI>();

    public void Update(CSNotifyFestActCfg push)
    {
        F.Look = push;
        Windows.OnFestActCfgChange();
    }

    public CSNotifyFestActCfg? FestActCfg => F.Look;

    // ---- for spending and topping up
    public void Update(CSGetFestCumuConsumeConfRes m)
    {
        F.Spending.End = m.EndTime;
        F.Spending.All =
        [
            .. m
                .FestCumuConsumeActEntries.Take(m.EntryNum)
                .Select(step => new StepGifts.Step(
                    step.CumuMoneyLevel,
                    step.CumuMoneyNum,
                    step.BootyAwardList,
                    (CurrencyType)step.CumuMoneyType,
                    step.ShowText
                )),
        ];
    }

    public void Update(CSGetFestCumuConsumeDataRes m)
    {
        F.Spending.Sums = m
            .FestCumuConsumeMoneyRecord.Take(m.CumuRecordNum)
            .Latest(spent => (CurrencyType)spent.CumuMoneyType, spent => spent.CumuMoney);
        F.Spending.Taken = m.FestCumuConsumeActAwardRecord.Take(m.AwardRecordNum).Select(taken => taken.CumuMoneyLevel).ToHashSet();
        Windows.UpdataLimitChargeData();
    }

    public void Update(CSGetFestCumuChargeConfRes m)
    {
        F.Charging.All =
        [
            .. m
                .FestCumuChargeActEntries.Take(m.EntryNum)
                .Select(step => new StepGifts.Step(step.CumuMoneyNum, step.CumuMoneyNum, step.BootyAwardList, Words: step.ShowText)),
        ];
        Windows.UpdataTotalChargeData();
    }

    public void Update(CSGetFestCumuChargeDataRes m)
    {
        F.Charging.Sums = new Dictionary<CurrencyType, int> { [CurrencyType.CURRENCY_DIAMOND] = m.CumuMoneyNum };
        F.Charging.Taken = m.FestCumuChargeActAwardRecord.Take(m.RecordNum).Select(taken => taken.CumuMoney).ToHashSet();
        Windows.UpdataTotalChargeData();
    }

    public StepGifts Spending => F.Spending;
    public StepGifts Charging => F.Charging;

    public bool IsHavaDoneActive() => F.Spending.CanTakeOne();

    public bool CheckIsCanGetChargeEntry() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_CUMU_CHARGE) && F.Charging.CanTakeOne();

    // ---- for several days of topping up
    public void Update(CSNotifyFestLianXuChargeCfg m)
    {
        F.Days.Set(
            m.LianXuChargeCfgList.Take(m.CfgCnt)
                .Select(row => new CSLianXuChargeActCfgEntry
                {
                    Diamond = row.Diamond,
                    DayIdx = row.DayIdx,
                    DangweiDesc = row.DangweiDesc,
                    BootyAwardList = row.BootyAwardList,
                    DaysBootyAwardList = row.DaysBootyAwardList,
                })
        );
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyFestLianXuChargeData m)
    {
        F.Days.Charged = new()
        {
            IsOpenNextCharge = m.IsOpenNextCharge,
            DailyChargeRecordCnt = m.DailyChargeRecordCnt,
            DailyChargeRecordList =
            [
                .. m
                    .DailyChargeRecordList.Take(m.DailyChargeRecordCnt)
                    .Select(day => new CSDailyChargeRecordEntry { Day = day.Day, Diamond = day.Diamond }),
            ],
        };
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNfFestLianXuChargeAwardData m)
    {
        F.Days.Taken = new()
        {
            DailyAwardRecordCnt = m.DailyAwardRecordCnt,
            DailyChargeAwardRecordList =
            [
                .. m
                    .DailyChargeAwardRecordList.Take(m.DailyAwardRecordCnt)
                    .Select(taken => new CSDailyChargeAwardRecordEntry { Day = taken.Day, Diamond = taken.Diamond }),
            ],
            TotalAwardRecordCnt = m.TotalAwardRecordCnt,
            TotalChargeAwardRecordList =
            [
                .. m
                    .TotalChargeAwardRecordList.Take(m.TotalAwardRecordCnt)
                    .Select(taken => new CSTotalChargeAwardRecordEntry { Day = taken.Day, Diamond = taken.Diamond }),
            ],
        };
        Windows.RefreshLianXuCharge();
    }

    public ChargeDays Days => F.Days;

    public bool CheckLianXuRedNode() => F.Days.CanTakeOne();

    // ---- packs
    public void Update(CSNotifyFestLevelLimitGiftCfg m) =>
        F.Packs.All = [
            .. m
                .GiftDataList.Take(m.GiftCnt)
                .Select(pack => new CSLevelLimitGiftCfgEntry
                {
                    DangWei = pack.DangWei,
                    Title = pack.Title,
                    CurrencyType = pack.CurrencyType,
                    CurrencyCnt = pack.CurrencyCnt,
                    MaxBuyCnt = pack.MaxBuyCnt,
                    BootyAwardList = pack.BootyAwardList,
                }),
        ];

    public void Update(CSNotifyFestLevelLimitGiftData m)
    {
        F.Packs.Bought = m.LevelLimitGiftList.Take(m.GiftCnt).Latest(bought => bought.DangWei, bought => bought.BuyCnt);
        Windows.UpdataLevelLimitGift();
    }

    public PackShelf Packs => F.Packs;

    public bool IsNeedLevelLimitGiftRed() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_FEST_LEVEL_LIMIT_GIFT) && F.Packs.HasGift();

    // ---- words
    public void Update(CSNotifyFestivalJiziCfg m) =>
        F.Words.All = [
            .. m
                .ConfigList.Take(m.ConfigCnt)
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

    public void Update(CSNotifyFestivalJiziData m)
    {
        F.Words.Taken = m.GiftList.Take(m.GiftCnt).Latest(taken => taken.DangWei, taken => taken.ExchangeCnt);
        Windows.UpdataCollectWordData();
    }

    public WordPrizes Words => F.Words;

    public bool CheckCanGetFestivalExchange() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_FESTIVAL_JIZI) && F.Words.CanTakeOne();
}
