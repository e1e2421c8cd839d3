namespace ResDef;

/// <summary>What a step costs: an item, money, or both.</summary>
public readonly record struct Price(uint Item, long Count, CurrencyType Money = 0, long Sum = 0);

/// <summary>A row that names one price.</summary>
public interface IPriced
{
    Price Price { get; }
}
