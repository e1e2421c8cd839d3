namespace ResDef;

/// <summary>The next steps of a summon: its level, a vow, a skill; and of the furnace that warms them all.</summary>
public static class SummonSteps
{
    /// <summary>Share of the hero's own damage: all helpers together stay far below it.</summary>
    const double OfHero = 0.01,
        OfHeroPerQuality = 0.005;

    /// <param name="kept">The vow that he keeps.</param>
    public static double Share(uint quality, SummonAwakeConfig? kept) =>
        OfHero + OfHeroPerQuality * quality + (kept?.InheritAttrList.Sum(attr => attr.Value) ?? 0);

    public static Step Level(SummonLevelConfig? row, SummonLevelConfig? next, int hero) =>
        new(next != null, hero >= next?.MinPlayerLv, row?.Price ?? default);

    public static Step Vow(SummonAwakeConfig? row, SummonAwakeConfig? next) => new(next != null, true, row?.Price ?? default);

    public static Step Furnace(SummonStoveConfig? row, SummonStoveConfig? next) =>
        new(next != null, true, Price.Of((CurrencyType)(row?.NeedMoneyType ?? 0), row?.NeedMoneyCnt ?? 0));

    /// <param name="level">Of the summon.</param>
    public static Step Skill(SummonSkillConfig? row, SummonSkillConfig? next, uint level) =>
        new(row != null && next != null, level >= next?.UnlockiLv, row?.Price ?? default);
}
