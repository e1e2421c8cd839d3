namespace GameLogic;

/// <summary>An item that can be bought at once, wherever it is missing.</summary>
public sealed class QuickBuyItemData
{
    public uint m_itemID { get; set; }
    /// <summary>0: as many as one likes.</summary>
    public uint m_limitCnt { get; set; }
}
