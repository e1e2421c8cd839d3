namespace ResDef;

/// <summary>Where goods of the territory are.</summary>
public enum TerritorySupplyState : byte
{
    Waits = 1,
    Moves = 2,
    Arrived = 3,
}
