namespace ResDef;

/// <summary>Numbers of the new year that the server sets.</summary>
public enum NewYearActParam
{
    LateMoney = 101,
    LatePrice = 102,

    /// <summary>Diamonds that have to be spent for a red packet.</summary>
    PacketPrice = 103,

    /// <summary>The one that begins now.</summary>
    MiniGame = 108,

    /// <summary>Given away at once.</summary>
    MostPackets = 109,
}
