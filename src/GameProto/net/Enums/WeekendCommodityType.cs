namespace net;

/// <summary>Packs of the weekend shop.</summary>
public enum WeekendCommodityType
{
    Free = 0,
    Paid = 1,
}
