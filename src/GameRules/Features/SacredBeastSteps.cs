namespace ResDef;

/// <summary>The next steps of a sacred beast. A level's row names the price of reaching it, a realm's row that of leaving it.</summary>
public static class SacredBeastSteps
{
    public static Step Level(SacredBeastLevelConfig? next, int hero) => new(next != null, hero >= next?.MinRoleLv, next?.Price ?? default);

    public static Step Realm(SacredBeastFieldConfig? row, SacredBeastFieldConfig? next, int level) =>
        new(next != null, level >= next?.MinSacredBeastLevel, row?.Price ?? default);
}
