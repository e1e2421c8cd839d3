/*
 * Shares the heights, scale and small vector helpers of movement code.
 */
namespace BattleCore;

public static class MoveUtil
{
    public static readonly FP GroundHeight = FP.Zero;
    public static readonly FP BulletDefultHeight = FP.One;

    /// <summary>Moves across the rows of a map go so much farther.</summary>
    public static readonly FP ActorPosScale = FP.One * 123 / 100;
    public static readonly FP MoveCheckHeight = FP.Half;
    /// <summary>
    /// 0.99, the cosine of about 8 degrees: directions closer than that count as equal.
    /// </summary>
    public static readonly FP MaxEqualDot = FP.One * 99 * FP.EN2;

    public static TSVector GetXZForward(TSVector pos1, TSVector pos2) => new(pos1.x - pos2.x, FP.Zero, pos1.z - pos2.z);

    public static TSVector SetXZ(TSVector dest, TSVector src) => new(src.x, dest.y, src.z);
}
