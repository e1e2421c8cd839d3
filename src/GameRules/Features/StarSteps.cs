namespace ResDef;

/// <summary>The next steps of element tokens, seals and constellations: the row that one stands on names the price.</summary>
public static class WuXingLingSteps
{
    public static Step Level(FiveElemTokenLevelConfig? row, FiveElemTokenLevelConfig? next, int hero) =>
        new(next != null, hero >= row?.MinRoleLevel, row?.Price ?? default);
}

public static class WenZhangSteps
{
    static Price Of(uint item, uint count, uint money, uint sum) => new(item, count, (CurrencyType)money, sum);

    public static Step Level(SealLevelConfig? row, SealLevelConfig? next, uint stage, int hero) =>
        new(
            next != null && stage >= next.NeedStage,
            hero > row?.Level,
            row == null ? default : Of(row.ConsumeItemID, row.ConsumeItemCnt, row.CurrencyType, row.CurrencyCnt)
        );

    public static Step Stage(SealStageConfig? row, SealStageConfig? next, uint level, int hero) =>
        new(
            next != null && level >= row?.NeedSealLv,
            hero >= next?.NeedPlayerLv,
            row == null ? default : Of(row.ConsumeItemID, row.ConsumeItemCnt, row.CurrencyType, row.CurrencyCnt)
        );

    /// <param name="others">All others of its group are awake: the heart comes last.</param>
    public static Step Talent(SealAwakeConfig? row, bool isAwake, bool others) =>
        new(
            row is { ActiveItemID: not 0 } && !isAwake,
            row?.TalentType != 2 || others,
            row == null ? default : Of(row.ActiveItemID, row.ActiveItemCnt, row.CurrencyType, row.CurrencyCnt)
        );
}

public static class GalaxySteps
{
    /// <param name="open">The constellation before it is complete.</param>
    public static Step Next(GalaxyLevelConfig? row, GalaxyLevelConfig? next, bool open, int hero) =>
        new(
            next != null,
            open && hero >= row?.MinRoleLevel,
            row == null ? default : new(row.ConsumeItemID, row.ConsumeItemCnt, (CurrencyType)row.CurrencyType, row.CurrencyCnt)
        );
}
