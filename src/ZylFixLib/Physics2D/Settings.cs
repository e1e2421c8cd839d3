namespace BattleCore.Physics2D;

public static class Settings
{
    public const int MaxPolygonVertices = 64;
    public const Category DefaultFixtureCollisionCategories = Category.Cat1;

    public static FP MaxFP => FP.MaxValue;
    public static FP Epsilon => FP.FromRaw(476836);
    public static FP EpsilonSqr => FP.FromRaw(52);

    /// <summary>By how much the boxes of the tree are larger than what they hold.</summary>
    public static FP AABBExtension => FP.EN1;

    public static FP AABBMultiplier => 2;
    public static FP LinearSlop => FP.FromRaw(21474835);
    public static FP PolygonRadius => FP.FromRaw(42949670);
}
