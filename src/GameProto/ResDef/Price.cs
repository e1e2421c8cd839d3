namespace ResDef;

/// <summary>What a step costs: an item, money, or both.</summary>
public readonly record struct Price(uint Item, long Count, CurrencyType Money = 0, long Sum = 0)
{
    /// <summary>A currency that is counted in place of the item.</summary>
    public CurrencyType Stuff { get; init; }

    public static Price Of(CurrencyType stuff, long count, CurrencyType money = 0, long sum = 0) =>
        new(0, count, money, sum) { Stuff = stuff };
}

/// <summary>A row that names one price.</summary>
public interface IPriced
{
    Price Price { get; }
}
