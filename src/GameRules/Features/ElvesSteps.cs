namespace ResDef;

/// <summary>The next steps of an elf: its level, its evolution, the training for a promotion, and the promotion itself.</summary>
public static class ElvesSteps
{
    public static Step Level(ElfLevelConfig? row, ElfLevelConfig? next, int hero) =>
        new(next != null, hero >= row?.MinPlayerLv, row?.Price ?? default);

    /// <param name="highest">Company may lift skills beyond it, evolving does not.</param>
    public static Step Evolve(ElfEvolutionConfig? row, int highest, int hero, uint promotion) =>
        new(row?.EvolutionLevel < highest, hero >= row?.MinPlayerLv && promotion >= row.MinPromotionLevel, row?.Price ?? default);

    public static Step Train(ElfPromotionConfig? row, uint level, Func<ElfPromotionAttrEntry, float> trained) =>
        new(row != null && !IsFull(row, trained), level >= row?.MinElfLv, new(row?.PromotionID ?? 0, row?.PromotionCnt ?? 0));

    /// <param name="own">Pays with its own sweets, else with keys.</param>
    public static Step Promote(
        ElfPromotionConfig? row,
        ElfPromotionConfig? next,
        uint level,
        Func<ElfPromotionAttrEntry, float> trained,
        bool own
    ) =>
        new(
            next != null && row != null && IsFull(row, trained),
            level >= row?.MinElfLv,
            row == null ? default
                : own ? new(row.BreakItemID, row.BreakItemCnt)
                : new(row.BreakItemID2, row.BreakItemCnt2)
        );

    /// <summary>Nothing is left to train before the next promotion.</summary>
    public static bool IsFull(ElfPromotionConfig row, Func<ElfPromotionAttrEntry, float> trained) =>
        row.PromotionAttrList.All(attr => attr.DataType == 0 || trained(attr) >= attr.MaxValue);
}
