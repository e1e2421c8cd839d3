namespace ResDef;

/// <summary>The next steps of a summon: its level, a vow, a skill; and of the furnace that warms them all.</summary>
public static class SummonSteps
{
    public static Step Level(SummonLevelConfig? row, SummonLevelConfig? next, int hero) =>
        new(next != null, hero >= next?.MinPlayerLv, row?.Price ?? default);

    public static Step Vow(SummonAwakeConfig? row, SummonAwakeConfig? next) => new(next != null, true, row?.Price ?? default);

    public static Step Furnace(SummonStoveConfig? row, SummonStoveConfig? next) =>
        new(next != null, true, Price.Of((CurrencyType)(row?.NeedMoneyType ?? 0), row?.NeedMoneyCnt ?? 0));

    /// <param name="level">Of the summon.</param>
    public static Step Skill(SummonSkillConfig? row, SummonSkillConfig? next, uint level) =>
        new(row != null && next != null, level >= next?.UnlockiLv, row?.Price ?? default);
}
