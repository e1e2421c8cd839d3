namespace ResDef;

/// <summary>
/// The next steps of a work of heavenly craft. A row names the price of
/// leaving it; what a star asks for stands in the row to be reached.
/// </summary>
public static class TianGongSteps
{
    public static Step Level(TianGongBaseLevelConfig? row, TianGongBaseLevelConfig? next, int hero) =>
        new(next != null, hero >= row?.MinPlayerLv, row?.Price ?? default);

    /// <param name="knows">Whether the hero masters an art that far.</param>
    public static Step Star(TianGongJinJieConfig? row, TianGongJinJieConfig? next, uint level, Func<TianGongJueXueData, bool> knows) =>
        new(next != null, level >= next?.OpenLv && next.NeedJueXueList.Where(art => art.ID != 0).All(knows), row?.Price ?? default);

    public static Step Temper(TianGongTemperConfig? row, bool full) =>
        new(row != null && !full, true, new(row?.TemperItemID ?? 0, row?.TemperItemCnt ?? 0));

    public static Step Break(TianGongTemperConfig? row, TianGongTemperConfig? next, bool full) =>
        new(next != null && full, true, new(row?.BreakItemID ?? 0, row?.BreakItemCnt ?? 0));
}
