namespace GameLogic;

// Diamonds topped up on several days.
public sealed partial class WelfareDataMgr
{
    sealed class BrightDays
    {
        public readonly ChargeDays Days = new();
        public long End;
    }

    static BrightDays Streak => PerRole<BrightDays>.Now;

    public void Update(CSNotifyLianXuChargeActCfg m)
    {
        Streak.End = m.EndTime;
        Streak.Days.Set(m.LianXuChargeActCfgList);
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyLianXuChargeActData m)
    {
        Streak.Days.Charged = m;
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyLianXuChargeAwardData m)
    {
        Streak.Days.Taken = m;
        Windows.RefreshLianXuCharge();
    }

    public long LianxuChargeEndTime => Streak.End;
    public ChargeDays ChargeDays => Streak.Days;

    public bool CheckLianXuRedNode() => Streak.Days.CanTakeOne();
}
