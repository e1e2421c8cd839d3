namespace ResDef;

/// <summary>The next level of a talent. Its table counts all that a level has cost so far, in a column for each quality.</summary>
public static class TianFuSteps
{
    /// <param name="column">From 1.</param>
    public static uint Spent(QiYuanQiHunLvUpConfig? row, uint column) => row?.CostValList.ElementAtOrDefault((int)column - 1) ?? 0;

    /// <param name="most">Its own highest level; it also never outgrows the hero.</param>
    public static Step Level(
        QiYuanQiHunLvUpConfig? row,
        QiYuanQiHunLvUpConfig? next,
        uint column,
        uint most,
        int hero,
        CurrencyType money
    ) =>
        new(
            next != null && row?.Level < most,
            row?.Level < hero,
            Price.Of(money, Math.Max(0, (long)Spent(next, column) - Spent(row, column)))
        );
}
