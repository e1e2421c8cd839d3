namespace GameLogic;

// What an event pays: for coming on its days, for what is spent and for what is topped up while it runs.
public sealed partial class WelfareDataMgr
{
    sealed class Gifts
    {
        public readonly KeyedList<uint, CSFestivalSignActCfgEntry> Days = new(day => day.Days);
        public readonly KeyedList<uint, CSFestivalSignActGiftEntry> DayStates = new(day => day.Days);
        public CSGetCumuConsumeConfRes Spending = new();
        public CSGetCumuConsumeDataRes Spent = new();
        public CSGetCumuChargeConfRes Charging = new();
        public CSGetCumuChargeDataRes Charged = new();
        public CSNotifyLevelLimitGiftCfg Packs = new();
        public CSNotifyLevelLimitGiftData PacksBought = new();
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
    public SignInStateType GetFestivalSignStateByDay(uint day) => (SignInStateType)(G.DayStates[day]?.State ?? (byte)SignInStateType.SIGNIN_STATE_CANNOT);
    public bool IsNeedFestivalSignRed() => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_FESTIVAL_SIGN) && G.Days.Any(day => GetFestivalSignStateByDay(day.Days) == SignInStateType.SIGNIN_STATE_CAN);

    // ---- for spending
    public void Update(CSGetCumuConsumeConfRes m) => G.Spending = m;

    public void Update(CSGetCumuConsumeDataRes m)
    {
        G.Spent = m;
        Windows.UpdataLimitChargeData();
    }

    public int CurCostActiveTime => G.Spending.EndTime;
    public IEnumerable<CSCumuConsumeActEntry> m_limitChargeList => G.Spending.CumuConsumeActEntries.Take(G.Spending.EntryNum);
    public int GetCostNumByCurrencyType(byte type) => G.Spent.CumuConsumeMoneyRecord.Take(G.Spent.CumuRecordNum).FirstOrDefault(spent => spent.CumuMoneyType == type)?.CumuMoney ?? 0;
    public bool IsDone(CSCumuConsumeActEntry entry) => GetCostNumByCurrencyType(entry.CumuMoneyType) >= entry.CumuMoneyNum;
    public bool HaveDrawn(CSCumuConsumeActEntry entry) => G.Spent.CumuConsumeActAwardRecord.Take(G.Spent.AwardRecordNum).Any(taken => taken.CumuMoneyLevel == entry.CumuMoneyLevel);
    public bool IsHavaDoneActive() => m_limitChargeList.Any(entry => IsDone(entry) && !HaveDrawn(entry));

    // ---- for topping up
    public void Update(CSGetCumuChargeConfRes m)
    {
        G.Charging = m;
        Windows.UpdataTotalChargeData();
    }

    public void Update(CSGetCumuChargeDataRes m)
    {
        G.Charged = m;
        Windows.UpdataTotalChargeData();
    }

    public int CurCumuMoneyNum => G.Charged.CumuMoneyNum;
    public IEnumerable<CSCumuChargeActEntry> CumuChargeActEntryList => G.Charging.CumuChargeActEntries.Take(G.Charging.EntryNum);
    public bool GetGiftIsRwardByDangwei(int money) => G.Charged.CumuChargeActAwardRecord.Take(G.Charged.RecordNum).Any(taken => taken.CumuMoney == money);
    public bool CheckIsCanGetChargeEntry()
    {
        for (int i = 0; i < G.Charging.EntryNum; i++)   // asked every second
            if (G.Charging.CumuChargeActEntries[i].CumuMoneyNum is var money && CurCumuMoneyNum >= money && !GetGiftIsRwardByDangwei(money)) return true;
        return false;
    }

    // ---- packs for what the player has earned
    public void Update(CSNotifyLevelLimitGiftCfg m) => G.Packs = m;

    public void Update(CSNotifyLevelLimitGiftData m)
    {
        G.PacksBought = m;
        GameEvent.Get<IWelfareUI>().UpdataLevelLimitGift();
    }

    public IEnumerable<CSLevelLimitGiftCfgEntry> LevelLimitGiftCfgs => G.Packs.GiftDataList.Take(G.Packs.GiftCnt);
    public uint GetBuyCntByDangwei(uint pack) => G.PacksBought.LevelLimitGiftList.Take(G.PacksBought.GiftCnt).FirstOrDefault(bought => bought.DangWei == pack)?.BuyCnt ?? 0;
    public bool IsNeedLevelLimitGiftRed() => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_LEVEL_LIMIT_GIFT) && LevelLimitGiftCfgs.Any(pack => pack.CurrencyCnt == 0 && GetBuyCntByDangwei(pack.DangWei) < pack.MaxBuyCnt);

    public void Update(CSNotifyChaoZhiLiBaoActCfg m) => G.ValuePacks = [.. m.GoodIDList.Take((int)m.GoodCnt)];
    /// <summary>Those that the shop knows.</summary>
    public List<GiftBagData> GetChaozhiGiftData() => [.. G.ValuePacks.Select(ShopDataMgr.Instance.GetChaoZhiGiftBagDatas).OfType<GiftBagData>().OrderBy(pack => pack.SortVal)];

    // ---- words that make a phrase
    public void Update(CSNotifyFestivalExchangeCfg m) => G.Words.All = [.. m.ConfigList.Take(m.ConfigCnt)];

    public void Update(CSNotifyFestivalExchangeData m)
    {
        G.Words.Taken = m.GiftList.Take(m.GiftCnt).ToDictionary(taken => taken.DangWei, taken => taken.ExchangeCnt);
        GameEvent.Get<IWelfareUI>().UpdataCollectWordData();
    }

    public WordPrizes Words => G.Words;
    public bool CheckCanGetFestivalExchange() => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_FESTIVAL_EXCHANGE) && G.Words.CanTakeOne();
}
