namespace GameLogic;

// Packs of the weekend, whose boxes the player fills himself.
public sealed partial class WelfareDataMgr
{
    sealed class Weekend
    {
        public CSNotifyWeekendCommodityConfig Packs = new();
        public CSNotifyWeekendGiftData Bought = new();
    }
    static Weekend W => PerRole<Weekend>.Now;

    public void Update(CSNotifyWeekendCommodityConfig m)
    {
        W.Packs = m;
        Windows.OnWeekendShopDataChange();
    }

    public void Update(CSNotifyWeekendGiftData m)
    {
        W.Bought = m;
        Windows.OnWeekendShopDataChange();
    }

    public CSNotifyWeekendCommodityConfig WeekendCommodityConfig => W.Packs;
    CSWeekendCommodityEntry? StateOf(uint pack) => W.Bought.BuyData.FirstOrDefault(state => state.CommodityID == pack);

    public int GetWeekendLeft(CSWeekendCommodityDataEntry pack) => StateOf(pack.CommodityID) is { } state ? Math.Max(0, (int)pack.LimitBuyCnt - state.BuyCnt) : 0;
    /// <summary>What is in a box; 0: the player has not said yet.</summary>
    public uint GetWeekendPick(uint pack, uint box) => StateOf(pack) is { } state ? state.FixBoxData.Concat(state.OptBoxData).FirstOrDefault(one => one.ItemBoxID == box)?.ItemID ?? 0 : 0;
    /// <summary>Nothing is left to choose.</summary>
    public bool WeekendShopIsMaxCnt(CSWeekendCommodityDataEntry pack) => pack.ItemBoxList.All(box => GetWeekendPick(pack.CommodityID, box.ItemBoxID) != 0);

    public bool WeekendShopIsHaveRed() => Ui.IsOpen(ActivityType.ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT) && W.Packs.CommodityData.Any(pack => pack.CommodityType == 0 && GetWeekendLeft(pack) > 0);
}
