namespace GameLogic;

// Diamonds topped up on several days: one list of awards for each amount a day.
public sealed partial class WelfareDataMgr
{
    sealed class ChargeDays
    {
        public Dictionary<int, List<CSLianXuChargeActCfgEntry>> Tiers = [];
        public long End;
        public CSNotifyLianXuChargeActData Charged = new();
        public CSNotifyLianXuChargeAwardData Taken = new();
    }
    static ChargeDays C => PerRole<ChargeDays>.Now;

    public void Update(CSNotifyLianXuChargeActCfg m)
    {
        C.End = m.EndTime;
        C.Tiers = m.LianXuChargeActCfgList.GroupBy(row => row.Diamond).ToDictionary(tier => tier.Key, tier => tier.ToList());
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyLianXuChargeActData m)
    {
        C.Charged = m;
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyLianXuChargeAwardData m)
    {
        C.Taken = m;
        Windows.RefreshLianXuCharge();
    }

    public long LianxuChargeEndTime => C.End;
    public IReadOnlyDictionary<int, List<CSLianXuChargeActCfgEntry>> GetLianXuChargeCfgDic() => C.Tiers;
    public IReadOnlyList<CSLianXuChargeActCfgEntry> GetLianXuChargeListByDiamond(int diamond) => C.Tiers.GetValueOrDefault(diamond) ?? [];

    /// <summary>What was topped up on that day of the player's.</summary>
    public int CheckDayHasChargeValue(CSLianXuChargeActCfgEntry row) => C.Charged.DailyChargeRecordList.FirstOrDefault(day => day.Day == row.DayIdx)?.Diamond ?? 0;
    /// <summary>On how many days it was enough.</summary>
    public int CheckDaysByDiamond(int diamond) => C.Charged.DailyChargeRecordList.Count(day => day.Diamond >= diamond);
    public bool CheckDayIsOpen(CSLianXuChargeActCfgEntry row) => row.DayIdx <= C.Charged.DailyChargeRecordCnt + C.Charged.IsOpenNextCharge;
    /// <summary>It was not enough, and the day is over.</summary>
    public bool CheckDayIsDied(CSLianXuChargeActCfgEntry row) => CheckDayHasChargeValue(row) < row.Diamond && row.DayIdx < C.Charged.DailyChargeRecordCnt + C.Charged.IsOpenNextCharge;

    public bool CheckDayHasAward(CSLianXuChargeActCfgEntry row) => C.Taken.DailyChargeAwardRecordList.Any(taken => taken.Day == row.DayIdx && taken.Diamond == row.Diamond);
    public bool CheckDayCanAward(CSLianXuChargeActCfgEntry row) => CheckDayHasChargeValue(row) >= row.Diamond && !CheckDayHasAward(row);
    public bool CheckTotalHasAward(CSLianXuChargeActCfgEntry row) => C.Taken.TotalChargeAwardRecordList.Any(taken => taken.Day == row.DayIdx && taken.Diamond == row.Diamond);
    public bool CheckTotalCanAward(CSLianXuChargeActCfgEntry row) => CheckDaysByDiamond(row.Diamond) >= row.DayIdx && !CheckTotalHasAward(row);

    public bool CheckCanAwardByDiamond(int diamond) => GetLianXuChargeListByDiamond(diamond).Any(row => CheckDayCanAward(row) || row.DaysBootyAwardList.AwardItemCnt > 0 && CheckTotalCanAward(row));
    /// <summary>Its entrance asks every second; most of the time nothing was topped up.</summary>
    public bool CheckLianXuRedNode() => C.Charged.DailyChargeRecordCnt > 0 && C.Tiers.Keys.Any(CheckCanAwardByDiamond);
}
