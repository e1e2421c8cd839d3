/*
 * Keeps a contact in local frames, so that Initialize can work out the world normal and contact
 * point for the current transforms. The normal points from A to the circle, and the point lies
 * midway between the two surfaces.
 */
namespace BattleCore.Physics2D;

public enum ManifoldType
{
    Circles = 0,
    FaceA = 1,
}

/// <summary>Where a shape and a circle touch, in the frames of both.</summary>
public struct Manifold
{
    public ManifoldType Type;
    public TSVector2 LocalNormal;
    public TSVector2 LocalPoint;

    /// <summary>The circle's centre in its own frame.</summary>
    public TSVector2 CirclePoint;

    public readonly void Initialize(in Transform xfA, FP radiusA, in Transform xfB, FP radiusB, out TSVector2 normal, out TSVector2 point)
    {
        TSVector2 pointB = MathUtils.Mul(xfB, CirclePoint);
        TSVector2 pointA = MathUtils.Mul(xfA, LocalPoint);
        if (Type == ManifoldType.Circles)
        {
            // Centres that nearly coincide give no usable direction, so a fixed one stands in.
            normal = TSVector2.rightVector;
            if (TSVector2.DistanceSquared(pointA, pointB) > Settings.EpsilonSqr)
                normal = (pointB - pointA).normalized;
            point = FP.Half * (pointA + radiusA * normal + (pointB - radiusB * normal));
            return;
        }
        normal = MathUtils.Mul(xfA.q, LocalNormal);
        // Moves the circle's centre along the normal onto A's surface. With the face at height 0,
        // the centre at 1, radiusA 0.25 and radiusB 1, onA is at 0.25, onB at 0 and the point at
        // 0.125.
        TSVector2 onA = pointB + (radiusA - TSVector2.Dot(pointB - pointA, normal)) * normal;
        TSVector2 onB = pointB - radiusB * normal;
        point = FP.Half * (onA + onB);
    }
}
