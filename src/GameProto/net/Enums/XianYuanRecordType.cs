namespace net;

/// <summary>How a fight for a seat has ended.</summary>
public enum XianYuanRecordType
{
    WonAgainst = 1,

    /// <summary>Nobody sat there.</summary>
    Won = 2,
    LostAgainst = 3,

    /// <summary>Nobody sat there.</summary>
    Lost = 4,

    /// <summary>His own seat, which somebody wanted.</summary>
    Kept = 5,
    Thrown = 6,
}
