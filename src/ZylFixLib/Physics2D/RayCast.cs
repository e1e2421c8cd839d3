/*
 * Carries a ray and its hit; fractions run from 0 at Point1 to 1 at Point2.
 */
namespace BattleCore.Physics2D;

public struct RayCastInput
{
    public FP MaxFraction;
    public TSVector2 Point1;
    public TSVector2 Point2;
    public int ExceptTag;
}

public struct RayCastOutput
{
    public FP Fraction;
    public TSVector2 Normal;
}
