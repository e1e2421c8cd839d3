namespace ResDef;

/// <summary>Numbers of the treasure tower that the server sets.</summary>
public enum AdvancedTreasureParam
{
    Money = 101,
    PriceOfOne = 102,
    PriceOfFive = 103,

    /// <summary>Seconds from one free draw to the next.</summary>
    FreeInterval = 104,
    Ticket = 105,

    /// <summary>A wheel is left at the latest with the draw that is so many times its cells.</summary>
    RoundsUntilSure = 106,
}
