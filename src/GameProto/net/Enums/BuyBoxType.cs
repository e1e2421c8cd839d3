namespace net;

/// <summary>Boxes for sale.</summary>
public enum BuyBoxType
{
    BOX_TYPE_GOLD = 1,
    BOX_TYPE_HYS = 2,
    BOX_TYPE_NORMAL_YUANSHEN = 3,
    BOX_TYPE_HIGHT_YUANSHEN = 4,
    BOX_TYPE_MAX = 5,
}
