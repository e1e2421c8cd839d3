namespace ResDef;

/// <summary>Numbers of the territory.</summary>
public enum TerritoryParam
{
    /// <summary>Seconds until other neighbours can be asked for.</summary>
    VisitPause = 2,

    /// <summary>A day.</summary>
    Moves = 4,

    /// <summary>From one end of the land to the other.</summary>
    Way = 5,

    /// <summary>Only so many of the best pets can be sent.</summary>
    BestPets = 6,

    /// <summary>The ladder of prices for other goods.</summary>
    PriceID = 10,
}
