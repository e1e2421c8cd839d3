namespace GameLogic;

/// <summary>An item offered for quick purchase: counts, price, and what buys it.</summary>
public sealed class ItemQuickBuyUIParam
{
    public int ItemID,
        ItemCnt,
        FillItemCnt,
        BuyCnt,
        SinglePrice;
    public CurrencyType CurrencyType;
    public Action<int>? BtnAction;
}
