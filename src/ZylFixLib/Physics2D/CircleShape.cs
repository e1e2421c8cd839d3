/*
 * Describes a circle by a radius and a centre in the body's own frame, with a single child.
 * RayCast solves the quadratic for the ray's first crossing, and ComputeAABB grows a box around
 * the transformed centre.
 */
namespace BattleCore.Physics2D;

public sealed class CircleShape(FP radius) : Shape(ShapeType.Circle, radius)
{
    public CircleShape()
        : this(FP.Zero) { }

    public TSVector2 Position { get; set; }
    public override int ChildCount => 1;

    public override Shape Clone() => new CircleShape(Radius) { Position = Position };

    public override bool RayCast(out RayCastOutput output, in RayCastInput input, in Transform transform, int childIndex)
    {
        output = default;
        TSVector2 toStart = input.Point1 - MathUtils.Mul(transform, Position);
        FP b = TSVector2.Dot(toStart, toStart) - RadiusSquared;
        TSVector2 ray = input.Point2 - input.Point1;
        FP c = TSVector2.Dot(toStart, ray);
        FP raySquare = TSVector2.Dot(ray, ray);
        // Quarter of the discriminant; below zero the line misses. For radius 1 and a ray from
        // (-3, 0) to (3, 0), b = 8, c = -18 and sigma = 324 - 288 = 36, so a = 12 and the fraction
        // is 12 / 36 = 1/3.
        FP sigma = c * c - raySquare * b;
        if (sigma < FP.Zero || raySquare < Settings.Epsilon)
            return false;

        FP a = -(c + FP.Sqrt(sigma));
        // A negative value means the circle lies behind the start or the start is inside it, so
        // rays from within do not hit.
        if (a < FP.Zero || a > input.MaxFraction * raySquare)
            return false;
        output.Fraction = a / raySquare;
        output.Normal = (toStart + output.Fraction * ray).normalized;
        return true;
    }

    public override void ComputeAABB(out AABB aabb, in Transform transform, int childIndex)
    {
        TSVector2 center = MathUtils.Mul(transform, Position);
        aabb = new AABB(center, center).Grown(Radius);
    }
}
