namespace ResDef;

/// <summary>Numbers of the treasury that the server sets.</summary>
public enum XianJunActParam
{
    Money = 100,
    PriceOfOne = 101,
    PriceOfMany = 102,

    /// <summary>Seconds from one free draw to the next.</summary>
    FreeInterval = 103,
    Many = 107,

    /// <summary>Within so many draws the best comes.</summary>
    BestWithin = 108,
    Ticket = 109,
}
