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
        GoodsID = entry.GoodsID;
        SortVal = entry.SortID;
        Name = entry.Name;
        Desc = entry.Desc;
        BGIconName = entry.BG;
        Price = entry.Price;
        ShowPrice1 = entry.ShowPrice1;
        ShowPrice2 = entry.ShowPrice2;
        GreatValue = entry.DiscountRate;
        DiscountRate = entry.DiscountRate;
        DailyLimitNum = entry.DailyLimitNum;
        HisLimitNum = entry.HisLimitNum;
        UnlockChapter = entry.ChapterLimit;
        BootyList = entry.BootyList;
    }
}
