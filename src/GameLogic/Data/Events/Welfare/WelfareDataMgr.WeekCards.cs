namespace GameLogic;

// Two cards for a week: one for money, one for diamonds.
public sealed partial class WelfareDataMgr
{
    sealed class WeekCards
    {
        public readonly WeekCard Omen = new(),
            Gems = new();
        public uint OmenGoods;
        public (CurrencyType Money, int Count) GemPrice;
    }

    static WeekCards Weeks => PerRole<WeekCards>.Now;

    public WeekCard LuckyWeekCard => Weeks.Omen;
    public uint LuckyWeekCardGoods => Weeks.OmenGoods;
    public WeekCard DiamondWeekCard => Weeks.Gems;
    public (CurrencyType Money, int Count) DiamondWeekCardPrice => Weeks.GemPrice;

    public void Update(CSNotifyLuckyWeekCardCfg m)
    {
        Weeks.OmenGoods = m.GoodID;
        Weeks.Omen.Gifts =
        [
            .. m
                .CardList.Take(m.CardCnt)
                .Select(day => new WeekGift(
                    day.Day,
                    day.IsOptional != 0,
                    [
                        .. day
                            .BootyData.Take(day.BootyCnt)
                            .Select(option => new PropSelectData { BootyID = option.BootyID, BootyList = option.BootyList }),
                    ]
                )),
        ];
        Windows.OnLuckyWeekCardChange();
    }

    public void Update(CSNotifyLuckyWeekCardData m)
    {
        Weeks.Omen.Set(
            m.NowDay,
            m.IsBuyWeekCard != 0,
            m.IsClick != 0,
            m.ActEndTime,
            m.AwardList.Take(m.AwardCnt),
            m.OptBoxData.Take(m.OptBoxCnt).Select(box => (box.Day, box.BootyID))
        );
        Windows.OnLuckyWeekCardChange();
    }

    public void Update(CSNotifyDiamondWeekCardCfg m)
    {
        Weeks.GemPrice = ((CurrencyType)m.BuyCardMoneyType, m.BuyCardMoneyCount);
        Weeks.Gems.Gifts =
        [
            .. m
                .CardList.Take(m.CardCnt)
                .Select(day => new WeekGift(
                    day.Day,
                    day.IsOptional != 0,
                    [
                        .. day
                            .BootyData.Take(day.BootyCnt)
                            .Select(option => new PropSelectData { BootyID = option.BootyID, BootyList = option.BootyList }),
                    ]
                )),
        ];
        Windows.OnDiamondWeekCardChange();
    }

    public void Update(CSNotifyDiamondWeekCardData m)
    {
        Weeks.Gems.Set(
            m.NowDay,
            m.IsBuyWeekCard != 0,
            m.IsClick != 0,
            m.ActEndTime,
            m.AwardList.Take(m.AwardCnt),
            m.OptBoxData.Take(m.OptBoxCnt).Select(box => (box.Day, box.BootyID))
        );
        Windows.OnDiamondWeekCardChange();
    }
}
