namespace GameLogic;

// Things whose price comes back, and the one gift of the day.
public sealed partial class WelfareDataMgr
{
    sealed class Bargains
    {
        public CSNotifyFreeBuyActCfg Free = new();
        public CSNotifyFreeBuyActData FreeState = new();
        public CSNotifyResSpecialSaleData? Sale;
    }

    static Bargains B => PerRole<Bargains>.Now;

    public void Update(CSNotifyFreeBuyActCfg m)
    {
        B.Free = m;
        Windows.UpdateFreeBuyData();
    }

    public void Update(CSNotifyFreeBuyActData m)
    {
        B.FreeState = m;
        Windows.UpdateFreeBuyData();
    }

    public IReadOnlyList<CSFreeBuyActCfgEntry> GetFreeBuyActCfgs() => B.Free.AwardList;

    /// <summary>null: not bought.</summary>
    public CSFreeBuyActDataEntry? GetFreeBuyDataByID(int id)
    {
        for (int i = 0; i < B.FreeState.AwardList.Count; i++)
            if (B.FreeState.AwardList[i] is { IsBuy: 1 } bought && bought.AwardItemID == id)
                return bought;
        return null;
    }

    /// <summary>When the price of a thing comes back; 0: it was not bought, or has come.</summary>
    public long GetFreeBuyReturnTime(CSFreeBuyActCfgEntry offer) =>
        GetFreeBuyDataByID(offer.AwardItemID) is { IsReturnAward: 0 } bought
            ? bought.BuyTime + (long)offer.ReturnDays * TimeUtil.DaySeconds
            : 0;

    public bool CheckIsCanGet(CSFreeBuyActCfgEntry offer) =>
        GetFreeBuyReturnTime(offer) is > 0 and var time && time <= TimeUtil.GetServerSeconds();

    public bool FreeBuyNeedRed()
    {
        for (int i = 0; i < B.Free.AwardList.Count; i++) // asked every second
            if (CheckIsCanGet(B.Free.AwardList[i]))
                return true;
        return false;
    }

    public void Update(CSNotifyResSpecialSaleData m)
    {
        B.Sale = m;
        Windows.SpecialSaleDataChange();
    }

    /// <summary>null: the server has not spoken yet, or has none.</summary>
    public CSNotifyResSpecialSaleData? GetSpecialSaleData() => B.Sale is { ActivitySubID: not 0 } ? B.Sale : null;

    public bool CheckSpecialSaleGiftOpen() =>
        GetSpecialSaleData() is { IsBuy: 0 }
        && Game.IsOpen(FuncType.FUNC_TYPE_RES_SPECIAL_SALE)
        && ActivityDataMgr.Instance.GetActivityEntry(ActivityType.ACTIVITY_TYPE_RES_SPECIAL_SALE) != null;
}
