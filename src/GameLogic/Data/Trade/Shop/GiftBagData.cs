namespace GameLogic;

/// <summary>A gift for money as the windows show it.</summary>
public sealed class GiftBagData
{
    public uint GoodsID;
    public int SortVal,
        Price,
        GreatValue,
        DailyLimitNum,
        HisLimitNum,
        UnlockChapter,
        DiscountRate;
    public string Name = "",
        Desc = "",
        BGIconName = "",
        ShowPrice1 = "",
        ShowPrice2 = "";
    public CSBootyAwardList BootyList = new();

    public GiftBagData() { }

    public GiftBagData(CSGoodsInfoEntry entry)
    {
        (GoodsID, SortVal, Name, Desc, BGIconName) = (entry.GoodsID, entry.SortID, entry.Name, entry.Desc, entry.BG);
        (Price, ShowPrice1, ShowPrice2, GreatValue, DiscountRate) = (
            entry.Price,
            entry.ShowPrice1,
            entry.ShowPrice2,
            entry.DiscountRate,
            entry.DiscountRate
        );
        (DailyLimitNum, HisLimitNum, UnlockChapter, BootyList) = (
            entry.DailyLimitNum,
            entry.HisLimitNum,
            entry.ChapterLimit,
            entry.BootyList
        );
    }
}
