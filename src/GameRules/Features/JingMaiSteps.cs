namespace ResDef;

/// <summary>The next steps of meridians. A full one still costs something: it opens the one after it.</summary>
public static class JingMaiSteps
{
    /// <param name="last">There is no meridian after this one.</param>
    /// <param name="times">So many at once.</param>
    public static Step Temper(JingMaiLevelConfig? row, bool last, int hero, uint times = 1) =>
        row == null
            ? default
            : new(
                row.LvFull != 1 || !last,
                hero >= row.MinPlayerLevel,
                Price.Of(
                    CurrencyType.CURRENCY_MAILUO,
                    (long)row.CostMaiLuo * times,
                    (CurrencyType)row.CostMoneyType,
                    (long)row.CostMoneyCnt * times
                )
            );

    /// <param name="next">The extra level after the present one.</param>
    public static Step Extra(JingMaiLevelConfig? row, JingMaiExtraLevelConfig? next) =>
        new(next != null, row?.LvFull == 1, next?.Price ?? default);
}
