/*
 * Does two-part vector arithmetic on the fixed-point type FP. The operators and static methods
 * return new values, and the overloads with ref and out parameters hand the work to their plain
 * twins, so both forms give the same result. Lengths, distances and normalising start from the
 * same sum of squares. Among the methods, the parameterless Normalize alone changes the vector it
 * is called on.
 */
using System.Globalization;

namespace ZylFixLib;

/// <summary>A point of the flat collision world: the battle's x and z.</summary>
public struct TSVector2 : IEquatable<TSVector2>
{
    public FP x;
    public FP y;

    public static TSVector2 zeroVector => default;
    public static TSVector2 oneVector => new(1, 1);
    public static TSVector2 rightVector => new(1, 0);
    public static TSVector2 leftVector => new(-1, 0);
    public static TSVector2 upVector => new(0, 1);
    public static TSVector2 downVector => new(0, -1);
    public static TSVector2 zero => zeroVector;
    public static TSVector2 right => rightVector;
    public static TSVector2 up => upVector;

    public TSVector2(FP x, FP y)
    {
        this.x = x;
        this.y = y;
    }

    public TSVector2(FP xy)
        : this(xy, xy) { }

    public readonly FP LengthSquared => x * x + y * y;
    /// <summary>
    /// No root is taken here, whatever the name says: (3, 4) gives 25, the same as LengthSquared,
    /// while magnitude takes the root of that.
    /// </summary>
    public readonly FP sqrtMagnitude => x * x + y * y;
    public readonly FP magnitude => FP.Sqrt(x * x + y * y);

    public readonly TSVector2 normalized
    {
        get
        {
            Normalize(this, out TSVector2 result);
            return result;
        }
    }

    public static TSVector2 operator +(TSVector2 a, TSVector2 b) => new(a.x + b.x, a.y + b.y);

    public static TSVector2 operator -(TSVector2 a, TSVector2 b) => new(a.x - b.x, a.y - b.y);

    public static TSVector2 operator -(TSVector2 a) => new(-a.x, -a.y);

    public static TSVector2 operator *(TSVector2 a, FP s) => new(a.x * s, a.y * s);

    public static TSVector2 operator *(FP s, TSVector2 a) => new(a.x * s, a.y * s);

    // Through the reciprocal: the low bits differ from a division of each part.
    public static TSVector2 operator /(TSVector2 a, FP s) => a * (FP.One / s);

    public static bool operator ==(TSVector2 a, TSVector2 b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(TSVector2 a, TSVector2 b) => !(a == b);

    public static FP Dot(TSVector2 a, TSVector2 b) => a.x * b.x + a.y * b.y;

    public static void Dot(ref TSVector2 a, ref TSVector2 b, out FP result) => result = Dot(a, b);

    /// <summary>
    /// Spares the root, which is enough for comparing distances, as long as the limit is squared
    /// too.
    /// </summary>
    public static FP DistanceSquared(TSVector2 a, TSVector2 b) => (a - b).LengthSquared;

    public static void DistanceSquared(ref TSVector2 a, ref TSVector2 b, out FP result) => result = DistanceSquared(a, b);

    public static FP Distance(TSVector2 a, TSVector2 b) => FP.Sqrt(DistanceSquared(a, b));

    /// <summary>Leaves a squared length of four raw steps alone, where <see cref="TSVector"/> still normalises it.</summary>
    public static void Normalize(TSVector2 value, out TSVector2 result)
    {
        FP square = value.LengthSquared;
        // The early way out also covers the zero vector, which would otherwise lead to a division
        // by zero, so a caller cannot count on a result of length one. Else one reciprocal scales
        // both parts: (3, 4) has the square 25 and is multiplied by 1/5.
        result = square <= FP.EN9 ? value : value * (FP.One / FP.Sqrt(square));
    }

    /// <summary>
    /// The vector goes in by value, so its old parts can still be read when the out parameter
    /// overwrites it.
    /// </summary>
    public void Normalize() => Normalize(this, out this);

    /// <summary>
    /// Works part by part, so the result may be neither input: (1, 5) and (3, 2) give (3, 5).
    /// </summary>
    public static TSVector2 Max(TSVector2 a, TSVector2 b) => new(TSMath.Max(a.x, b.x), TSMath.Max(a.y, b.y));

    public static void Max(ref TSVector2 a, ref TSVector2 b, out TSVector2 result) => result = Max(a, b);

    public static TSVector2 Min(TSVector2 a, TSVector2 b) => new(TSMath.Min(a.x, b.x), TSMath.Min(a.y, b.y));

    public static void Min(ref TSVector2 a, ref TSVector2 b, out TSVector2 result) => result = Min(a, b);

    public static TSVector2 Reflect(TSVector2 vector, TSVector2 normal)
    {
        // A mirror image needs a normal of length one. For (1, -1) and the normal (0, 1) the dot
        // product is -1, twice is -2, and the result is (1, 1).
        FP twice = 2 * Dot(vector, normal);
        return new TSVector2(vector.x - twice * normal.x, vector.y - twice * normal.y);
    }

    public static TSVector2 FromFloat(float x, float y) => new(FP.FromFloat(x), FP.FromFloat(y));

    public readonly TSVector ToTSVector() => new(x, y, FP.Zero);

    public readonly bool Equals(TSVector2 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is TSVector2 other && this == other;

    /// <summary>
    /// Equal vectors have equal sums and so equal hashes; (1, 2) and (2, 1) share one too, and
    /// Equals tells them apart.
    /// </summary>
    public override readonly int GetHashCode() => (int)(x + y);

    public override readonly string ToString() => string.Format(CultureInfo.InvariantCulture, "({0:f1}, {1:f1})", (float)x, (float)y);
}
