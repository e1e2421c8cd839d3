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

    /// <summary>A key pays, or its own sweet.</summary>
    /// <param name="own">Pays with the sweet, if it takes any.</param>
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
                : own && row.BreakItemID2 != 0 ? new(row.BreakItemID2, row.BreakItemCnt2)
                : new(row.BreakItemID, row.BreakItemCnt)
        );

    /// <summary>Nothing is left to train before the next promotion.</summary>
    public static bool IsFull(ElfPromotionConfig row, Func<ElfPromotionAttrEntry, float> trained) =>
        row.PromotionAttrList.All(attr => attr.DataType == 0 || trained(attr) >= attr.MaxValue);
}
