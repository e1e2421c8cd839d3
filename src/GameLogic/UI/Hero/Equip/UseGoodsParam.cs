namespace GameLogic;

public enum UseGoodsType
{
    BatchUse = 0,
    DecomposeGoods = 1,
    BatchCompound = 2,
}

/// <summary>An item of which the player uses, breaks down or joins several at once.</summary>
public sealed class UseGoodsParam
{
    public UseGoodsType m_UseGoodsType;

    /// <summary>0: as many as the player holds.</summary>
    public uint m_maxCanUseNum;
    public string m_textTitle = "",
        m_textBtnName = "";
    public GoodsInfo? m_GoodsInfo;
}
