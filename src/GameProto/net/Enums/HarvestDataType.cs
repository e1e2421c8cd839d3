namespace net;

/// <summary>Part of the harvest that a push tells of.</summary>
public enum HarvestDataType
{
    All = 0,
    Market = 1,
    Lottery = 2,
    Charge = 3,
}
