namespace GameLogic;

// Gifts for the first payment of all, for some more, and the royal one that is bought.
public sealed partial class WelfareDataMgr
{
    sealed class FirstCharges
    {
        public CSNotifyFirstChargeActCfg First = new();
        public CSNotifyFirstChargeActData FirstState = new();
        public CSNotifySecondChargeActCfg Second = new();
        public CSNotifySecondChargeActData SecondState = new();
        public CSNotifyLuxuryFirstChargeActCfg Luxury = new();
    }

    static FirstCharges F => PerRole<FirstCharges>.Now;

    public void Update(CSNotifyFirstChargeActCfg m)
    {
        F.First = m;
        Windows.RefreshFirstCharge();
    }

    public void Update(CSNotifyFirstChargeActData m)
    {
        F.FirstState = m;
        Windows.RefreshFirstCharge();
    }

    public void Update(CSNotifySecondChargeActCfg m)
    {
        F.Second = m;
        Windows.RefreshSecondCharge();
    }

    public void Update(CSNotifySecondChargeActData m)
    {
        F.SecondState = m;
        Windows.RefreshSecondCharge();
    }

    public void Update(CSNotifyLuxuryFirstChargeActCfg m)
    {
        F.Luxury = m;
        Windows.RefreshFirstGiftCharge();
    }

    public CSNotifyFirstChargeActCfg FirstCharge => F.First;

    public bool HaveDrawFirCharge() => F.FirstState.AwardTime != 0;

    public bool CheckIsHaveCharge() => F.FirstState.LastChargeTime != 0;

    public CSNotifySecondChargeActCfg SecondCharge => F.Second;

    public bool HaveDrawSecondCharge() => F.SecondState.AwardTime != 0;

    public uint SecondChargeCurRmb() => F.SecondState.ChargeRmb;

    public bool CheckSecondChargeCanTake() => SecondChargeCurRmb() >= F.Second.RequiredRmb;

    /// <summary>It follows the first one.</summary>
    public bool IsSecondChargeDue =>
        Game.IsOpen(FuncType.FUNC_TYPE_SECOND_CHARGE)
        && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SECOND_CHARGE)
        && HaveDrawFirCharge()
        && !HaveDrawSecondCharge();

    public CSNotifyLuxuryFirstChargeActCfg LuxuryFirstCharge => F.Luxury;
    public uint LuxuryFirstChargeGoodsID => F.Luxury.GoodsID;
}
