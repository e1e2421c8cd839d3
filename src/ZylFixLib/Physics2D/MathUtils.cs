/*
 * Holds the vector, rotation and transform arithmetic that the shapes and the distance search
 * share.
 */
namespace BattleCore.Physics2D;

public static class MathUtils
{
    public static FP Cross(TSVector2 a, TSVector2 b) => a.x * b.y - a.y * b.x;

    public static TSVector2 Mul(Rot q, TSVector2 v) => new(q.c * v.x - q.s * v.y, q.s * v.x + q.c * v.y);

    /// <summary>
    /// Undoes Mul only if the rotation has length 1. With a length of 2, Mul followed by MulT
    /// scales by 4.
    /// </summary>
    public static TSVector2 MulT(Rot q, TSVector2 v) => new(q.c * v.x + q.s * v.y, -q.s * v.x + q.c * v.y);

    public static TSVector2 Mul(in Transform xf, TSVector2 v) => Mul(xf.q, v) + xf.p;

    public static TSVector2 MulT(in Transform xf, TSVector2 v) => MulT(xf.q, v - xf.p);

    public static TSVector2 Abs(TSVector2 v) => new(FP.Abs(v.x), FP.Abs(v.y));

    /// <summary>Twice the signed area of a triangle.</summary>
    public static FP Area(TSVector2 a, TSVector2 b, TSVector2 c) => a.x * (b.y - c.y) + b.x * (c.y - a.y) + c.x * (a.y - b.y);

    /// <summary>
    /// The tolerance is compared with twice the triangle's area, not with a distance, so long
    /// triangles pass less easily than short ones.
    /// </summary>
    public static bool IsCollinear(TSVector2 a, TSVector2 b, TSVector2 c, FP tolerance)
    {
        FP area = Area(a, b, c);
        return -tolerance <= area && area <= tolerance;
    }
}
