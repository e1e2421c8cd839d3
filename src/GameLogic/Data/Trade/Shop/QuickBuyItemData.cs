namespace GameLogic;

/// <summary>An item that is offered where it is missing.</summary>
public sealed class QuickBuyItemData
{
    public uint m_itemID { get; private set; }

    /// <summary>0: as many as wanted.</summary>
    public uint m_limitCnt { get; private set; }
    public int m_requiredLevel { get; private set; }
    public int m_requiredDifficult { get; private set; }
    public int m_requiredChapter { get; private set; }
    public int m_currencyType { get; private set; }
    public int m_currencyNum { get; private set; }
    public uint m_buyedCnt { get; private set; }

    public void UpdateItemData(CSQuickBuyConfigEntry row)
    {
        (m_itemID, m_limitCnt, m_currencyType, m_currencyNum) = (row.ItemID, row.limitCnt, row.CurrencyType, row.CurrencyNum);
        (m_requiredLevel, m_requiredDifficult, m_requiredChapter) = (row.RequiredLevel, row.RequiredDifficult, row.RequiredChapter);
    }

    public void UpdateBuyedCnt(uint count) => m_buyedCnt = count;

    public uint GetCanBuyCnt(uint buyCnt) =>
        m_limitCnt == 0 ? buyCnt
        : m_buyedCnt >= m_limitCnt ? 0
        : Math.Min(buyCnt, m_limitCnt - m_buyedCnt);
}
