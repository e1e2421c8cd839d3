namespace GameLogic;

/// <summary>Diamonds topped up on several days: one list of awards for each amount a day.</summary>
public sealed class ChargeDays
{
    Dictionary<int, List<CSLianXuChargeActCfgEntry>> m_tiers = [];

    public CSNotifyLianXuChargeActData Charged { get; set; } = new();
    public CSNotifyLianXuChargeAwardData Taken { get; set; } = new();

    public void Set(IEnumerable<CSLianXuChargeActCfgEntry> rows) =>
        m_tiers = rows.GroupBy(row => row.Diamond).ToDictionary(tier => tier.Key, tier => tier.ToList());

    public bool IsEmpty => m_tiers.Count == 0;
    public int[] Tiers => [.. m_tiers.Keys];

    public IReadOnlyList<CSLianXuChargeActCfgEntry> Of(int diamonds) => m_tiers.GetValueOrDefault(diamonds) ?? [];

    /// <summary>What was topped up on that day of the player's.</summary>
    public int ChargedOn(CSLianXuChargeActCfgEntry row) =>
        Charged.DailyChargeRecordList.FirstOrDefault(day => day.Day == row.DayIdx)?.Diamond ?? 0;

    /// <summary>On how many days it was enough.</summary>
    public int DaysOf(int diamonds) => Charged.DailyChargeRecordList.Count(day => day.Diamond >= diamonds);

    public bool IsOpen(CSLianXuChargeActCfgEntry row) => row.DayIdx <= Charged.DailyChargeRecordCnt + Charged.IsOpenNextCharge;

    /// <summary>It was not enough, and the day is over.</summary>
    public bool IsMissed(CSLianXuChargeActCfgEntry row) =>
        ChargedOn(row) < row.Diamond && row.DayIdx < Charged.DailyChargeRecordCnt + Charged.IsOpenNextCharge;

    public bool IsTaken(CSLianXuChargeActCfgEntry row) =>
        Taken.DailyChargeAwardRecordList.Any(taken => taken.Day == row.DayIdx && taken.Diamond == row.Diamond);

    public bool CanTake(CSLianXuChargeActCfgEntry row) => ChargedOn(row) >= row.Diamond && !IsTaken(row);

    public bool IsTotalTaken(CSLianXuChargeActCfgEntry row) =>
        Taken.TotalChargeAwardRecordList.Any(taken => taken.Day == row.DayIdx && taken.Diamond == row.Diamond);

    public bool CanTakeTotal(CSLianXuChargeActCfgEntry row) => DaysOf(row.Diamond) >= row.DayIdx && !IsTotalTaken(row);

    public bool CanTakeOf(int diamonds) =>
        Of(diamonds).Any(row => CanTake(row) || row.DaysBootyAwardList.AwardItemCnt > 0 && CanTakeTotal(row));

    /// <summary>Its entrance asks every second; most of the time nothing was topped up.</summary>
    public bool CanTakeOne() => Charged.DailyChargeRecordCnt > 0 && m_tiers.Keys.Any(CanTakeOf);
}
