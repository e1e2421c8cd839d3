namespace ResDef;

/// <summary>How a magic treasure becomes active.</summary>
public enum FaBaoActiveType
{
    FaBaoActiveNone = 0,
    ItemActive = 1,
    FaBaoActive = 2,
}
