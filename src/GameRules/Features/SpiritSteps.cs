namespace ResDef;

/// <summary>The next steps of a spirit. A star is paid with its own light, or with burnt wicks.</summary>
public static class SpiritSteps
{
    /// <summary>A share of what its members give, and some of their master's own strength.</summary>
    public static IEnumerable<ResAttrImpactData> Formation(SpiritFormatConfig row, IEnumerable<SpiritLevelConfig?> members) =>
        members
            .SelectMany(level => level?.RoleAttrList ?? [])
            .Select(attr => new ResAttrImpactData
            {
                DataType = attr.DataType,
                AddType = attr.AddType,
                Value = attr.Value * row.GiveAttrPercent,
            })
            .Concat(row.AttrList)
            .Where(attr => attr.DataType != 0);

    /// <summary>Of the hero's strength, in each blow that it copies.</summary>
    public static double Copies(uint star) => 0.04 + 0.01 * star;

    /// <summary>Its level lends its blows some weight of their own.</summary>
    public static long Strikes(long hero, uint star, SpiritLevelConfig? level) =>
        Math.Max(
            1,
            (long)(
                hero * Copies(star)
                + (level?.AttrList.Where(attr => attr.DataType == (int)ActorAttrDataType.Damage).Sum(attr => attr.Value) ?? 0)
            )
        );

    public static Step Level(SpiritLevelConfig? row, SpiritLevelConfig? next, int hero) =>
        new(next != null, hero >= row?.MinPlayerLv, row?.Price ?? default);

    /// <param name="own">Pays with its own light.</param>
    public static Step Star(SpiritUpStarLvConfig? row, SpiritUpStarLvConfig? next, uint level, bool own) =>
        new(
            next != null,
            level >= row?.MinSpiritLv,
            row?.UpStarCostList[own ? 0 : 1] is { } cost ? new(cost.ItemID, cost.ItemCnt) : default
        );
}
