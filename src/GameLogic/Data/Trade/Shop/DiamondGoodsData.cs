namespace GameLogic;

/// <summary>A pack of diamonds for money.</summary>
public sealed class DiamondGoodsData(CSGoodsInfoEntry entry)
{
    public uint GoodsID => entry.GoodsID;
    public int SortVal => entry.SortID;
    public string Name => entry.Name;
    public int Price => entry.Price;
    public string FirstTimeDesc => entry.FirstTimeDesc;
    public string IconName => entry.Icon;
    public int DiamondNum => entry.Param1;
    public int FirstTimeExtraDiamond => entry.Param2;
    public string ShowPrice1 => entry.ShowPrice1;
    public string ShowPrice2 => entry.ShowPrice2;
}
