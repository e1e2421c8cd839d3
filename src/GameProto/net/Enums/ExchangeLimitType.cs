namespace net;

/// <summary>How long a purchase limit of an exchange shop lasts.</summary>
public enum ExchangeLimitType
{
    Ever = 1,
    Day = 2,
    Week = 4,
}
