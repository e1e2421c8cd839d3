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
        m_itemID = row.ItemID;
        m_limitCnt = row.limitCnt;
        m_currencyType = row.CurrencyType;
        m_currencyNum = row.CurrencyNum;
        (m_requiredLevel, m_requiredDifficult, m_requiredChapter) = (row.RequiredLevel, row.RequiredDifficult, row.RequiredChapter);
    }

    public void UpdateBuyedCnt(uint count) => m_buyedCnt = count;

    public uint GetCanBuyCnt(uint buyCnt)
    {
        if (m_limitCnt == 0)
            return buyCnt;
        if (m_buyedCnt >= m_limitCnt)
            return 0;
        return Math.Min(buyCnt, m_limitCnt - m_buyedCnt);
    }
}
