namespace BattleCore;

/// <summary>Directions in the ground plane as degrees from +x toward +z.</summary>
internal static class GroundAngle
{
    public static FP Heading(TSVector dir)
    {
        FP degree = TSMath.Acos(dir.x / dir.magnitude) / TSMath.Deg2Rad;
        return dir.z > FP.Zero ? degree : 360 - degree;
    }

    public static TSVector Polar(FP distance, FP degree) =>
        new(distance * TSMath.Cos(degree * TSMath.Deg2Rad), FP.Zero, distance * TSMath.Sin(degree * TSMath.Deg2Rad));

    /// <summary>Keeps a random spot at least that far from the centre along an axis.</summary>
    public static FP AwayFromZero(FP value, FP offset) => value > FP.Zero ? value + offset : value - offset;
}
