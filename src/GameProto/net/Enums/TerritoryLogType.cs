namespace net;

/// <summary>What has happened to goods of the territory.</summary>
public enum TerritoryLogType
{
    /// <summary>Somebody came for them.</summary>
    Thief = 1,

    /// <summary>Somebody has got them.</summary>
    Taken = 2,
}
