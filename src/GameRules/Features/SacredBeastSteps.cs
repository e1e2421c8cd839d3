namespace ResDef;

/// <summary>The next steps of a sacred beast: the row that it stands on names the price, the next one what it asks for.</summary>
public static class SacredBeastSteps
{
    public static Step Level(SacredBeastLevelConfig? row, SacredBeastLevelConfig? next, int hero) =>
        new(next != null, hero >= next?.MinRoleLv, row?.Price ?? default);

    public static Step Realm(SacredBeastFieldConfig? row, SacredBeastFieldConfig? next, int level) =>
        new(next != null, level >= next?.MinSacredBeastLevel, row?.Price ?? default);
}
