namespace ResDef;

/// <summary>What activating a fashion takes.</summary>
public enum FashionActiveType
{
    ActiveNone = 0,
    MoneyActiveType = 1,
    GoodActiveType = 2,
    UnrealActiveType = 3,
    PvpAwardType = 4,
}
