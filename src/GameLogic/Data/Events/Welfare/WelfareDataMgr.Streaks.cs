namespace GameLogic;

// Events for topping up day by day.
public sealed partial class WelfareDataMgr
{
    sealed class Streaks
    {
        public readonly ChargeStreak Successive = new(),
            EveryDay = new(),
            Senior = new();
        public CSBootyAwardList Final = new();
    }

    static Streaks Rows => PerRole<Streaks>.Now;

    public ChargeStreak SuccessiveCharge => Rows.Successive;
    public ChargeStreak TianTianCharge => Rows.EveryDay;
    public ChargeStreak SeniorLianXuCharge => Rows.Senior;

    /// <summary>What waits at the end of the senior one.</summary>
    public CSBootyAwardList ShowBootyAwardList => Rows.Final;

    public void Update(CSNotifyNewLianXuChargeActCfg m) =>
        Rows.Successive.SetDays(
            m.BootyCfgList.Select(day => (day.Day, day.BootyAwardList)),
            m.ParamCfgList.FirstOrDefault(param => param.FuncID == (uint)ChargeStreakParam.DailyTarget)?.FuncValue ?? 0
        );

    public void Update(CSNotifyTianTianChargeActCfg m) =>
        Rows.EveryDay.SetDays(
            m.BootyCfgList.Select(day => (day.Day, day.BootyAwardList)),
            m.ParamCfgList.FirstOrDefault(param => param.FuncID == (uint)ChargeStreakParam.DailyTarget)?.FuncValue ?? 0
        );

    public void Update(CSNotifySeniorLianXuChargeCfg m)
    {
        Rows.Final = m.ShowBootyAwardList;
        Rows.Senior.SetDays(
            m.BootyCfgList.Select(day => (day.Day, day.BootyAwardList)),
            m.ParamCfgList.FirstOrDefault(param => param.FuncID == (uint)ChargeStreakParam.DailyTarget)?.FuncValue ?? 0
        );
    }

    public void Update(CSNotifyNewLianXuChargeActData m)
    {
        Rows.Successive.SetState(m.IsCharge == 1, m.ChargeRMB, m.ChargeDays, m.AwardList);
        Windows.RefreshNewLianXuCharge();
    }

    public void Update(CSNotifyTianTianChargeActData m)
    {
        Rows.EveryDay.SetState(m.IsCharge == 1, m.ChargeRMB, m.ChargeDays, m.AwardList);
        Windows.RefreshTianTianCharge();
    }

    public void Update(CSNotifySeniorLianXuChargeData m)
    {
        Rows.Senior.SetState(m.IsCharge == 1, m.ChargeRMB, m.ChargeDays, m.AwardList);
        Windows.RefreshSeniorLianXuCharge();
    }

    public bool CheckSuccessiveChargeDayRed() => Game.IsOpen(ActivityType.ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT) && SuccessiveCharge.HasRed();

    public bool CheckTianTianChargeDayRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_TIANTIAN_CHARGE_ACT)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_TIANTIAN_CHARGE_ACTIVE)
        && TianTianCharge.HasRed();

    public bool CheckSeniorLianXuChargeDayRed() =>
        Game.IsOpen(FuncType.FUNC_TYPE_SENIOR_LIANXU_CHARGE_ACT)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SENIOR_LIANXU_CHARGE_ACT)
        && SeniorLianXuCharge.HasRed();
}
