/*
 * Sets what a collision shape must offer: a copy of itself, a ray cast and a bounding box for each
 * child. Transforms are passed in, so a shape holds no position in the world.
 */
namespace BattleCore.Physics2D;

public enum ShapeType
{
    Unknown = -1,
    Circle = 0,
    Edge = 1,
    Polygon = 2,
    Chain = 3,
    TypeCount = 4,
}

public abstract class Shape(ShapeType shapeType, FP radius)
{
    private FP _radius = radius;
    /// <summary>
    /// The square of _radius at all times, because the Radius setter writes both.
    /// </summary>
    private FP _2radius = radius * radius;

    public ShapeType ShapeType => shapeType;

    /// <summary>Parts that are tested one by one.</summary>
    public abstract int ChildCount { get; }

    public FP Radius
    {
        get => _radius;
        set
        {
            _radius = value;
            _2radius = value * value;
        }
    }

    protected FP RadiusSquared => _2radius;

    public abstract Shape Clone();
    public abstract bool RayCast(out RayCastOutput output, in RayCastInput input, in Transform transform, int childIndex);
    public abstract void ComputeAABB(out AABB aabb, in Transform transform, int childIndex);

    /// <summary>
    /// The two points may be any opposite corners, in either order.
    /// </summary>
    protected static AABB BoxOf(TSVector2 a, TSVector2 b) => new(TSVector2.Min(a, b), TSVector2.Max(a, b));
}
