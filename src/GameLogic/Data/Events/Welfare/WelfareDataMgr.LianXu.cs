namespace GameLogic;

// Diamonds topped up on several days.
public sealed partial class WelfareDataMgr
{
    sealed class BrightDays
    {
        public readonly ChargeDays Days = new();
        public long End;
    }

    static BrightDays C => PerRole<BrightDays>.Now;

    public void Update(CSNotifyLianXuChargeActCfg m)
    {
        C.End = m.EndTime;
        C.Days.Set(m.LianXuChargeActCfgList);
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyLianXuChargeActData m)
    {
        C.Days.Charged = m;
        Windows.RefreshLianXuCharge();
    }

    public void Update(CSNotifyLianXuChargeAwardData m)
    {
        C.Days.Taken = m;
        Windows.RefreshLianXuCharge();
    }

    public long LianxuChargeEndTime => C.End;
    public ChargeDays ChargeDays => C.Days;

    public bool CheckLianXuRedNode() => C.Days.CanTakeOne();
}
