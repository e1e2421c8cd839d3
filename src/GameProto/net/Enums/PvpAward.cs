namespace net;

/// <summary>Awards of the ladder.</summary>
public enum PvpAward : byte
{
    Daily = 1,
    Division = 2,

    /// <summary>For so many fights.</summary>
    Season = 3,
}
