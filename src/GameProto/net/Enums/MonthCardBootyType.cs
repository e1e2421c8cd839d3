namespace net;

/// <summary>When a month card pays.</summary>
public enum MonthCardBootyType
{
    AtOnce = 1,
    Daily = 2,
}
