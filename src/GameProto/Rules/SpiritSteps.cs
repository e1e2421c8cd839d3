namespace ResDef;

/// <summary>The next steps of a spirit. A star is paid with its own light, or with burnt wicks.</summary>
public static class SpiritSteps
{
    public static Step Level(SpiritLevelConfig? row, SpiritLevelConfig? next, int hero) => new(next != null, hero >= row?.MinPlayerLv, row?.Price ?? default);

    /// <param name="own">Pays with its own light.</param>
    public static Step Star(SpiritUpStarLvConfig? row, SpiritUpStarLvConfig? next, uint level, bool own)
        => new(next != null, level >= row?.MinSpiritLv, row?.UpStarCostList[own ? 0 : 1] is { } cost ? new(cost.ItemID, cost.ItemCnt) : default);
}
