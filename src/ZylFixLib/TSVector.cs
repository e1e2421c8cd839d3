using System.Globalization;

namespace ZylFixLib;

/// <summary>A point, direction or size of the battle; y is height.</summary>
public struct TSVector : IEquatable<TSVector>
{
    public FP x;
    public FP y;
    public FP z;

    public static TSVector zero => default;
    public static TSVector one => new(1, 1, 1);
    public static TSVector left => new(-1, 0, 0);
    public static TSVector right => new(1, 0, 0);
    public static TSVector up => new(0, 1, 0);
    public static TSVector down => new(0, -1, 0);
    public static TSVector back => new(0, 0, -1);
    public static TSVector forward => new(0, 0, 1);
    public static TSVector MinValue => new(FP.MinValue);
    public static TSVector MaxValue => new(FP.MaxValue);
    public static TSVector Arbitrary => one;
    public static TSVector InternalZero => default;
    public static FP ZeroEpsilonSq => TSMath.Epsilon;

    public TSVector(int x, int y, int z)
        : this((FP)x, y, z) { }

    public TSVector(FP x, FP y, FP z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    public TSVector(FP xyz)
        : this(xyz, xyz, xyz) { }

    public readonly FP sqrMagnitude => x * x + y * y + z * z;
    public readonly FP magnitude => FP.Sqrt(sqrMagnitude);

    public readonly TSVector normalized
    {
        get
        {
            TSVector copy = this;
            copy.Normalize();
            return copy;
        }
    }

    public static TSVector operator +(in TSVector a, in TSVector b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static TSVector operator -(in TSVector a, in TSVector b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static TSVector operator -(in TSVector a) => Negate(a);

    public static TSVector operator *(in TSVector a, FP s) => new(a.x * s, a.y * s, a.z * s);

    public static TSVector operator *(FP s, in TSVector a) => a * s;

    public static TSVector operator /(in TSVector a, FP s) => new(a.x / s, a.y / s, a.z / s);

    public static bool operator ==(in TSVector a, in TSVector b) => a.x == b.x && a.y == b.y && a.z == b.z;

    public static bool operator !=(in TSVector a, in TSVector b) => !(a == b);

    public static TSVector Add(in TSVector a, in TSVector b) => a + b;

    public static TSVector Subtract(in TSVector a, in TSVector b) => a - b;

    public static TSVector Multiply(in TSVector a, FP s) => a * s;

    public static TSVector Divide(in TSVector a, FP s) => a / s;

    public static TSVector Negate(in TSVector a) => new(-a.x, -a.y, -a.z);

    public static FP Dot(in TSVector a, in TSVector b) => a.x * b.x + a.y * b.y + a.z * b.z;

    public static TSVector Cross(in TSVector a, in TSVector b) => new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    public static FP Distance(in TSVector a, in TSVector b) => FP.Sqrt(DistanceSquare(a, b));

    public static FP DistanceSquare(in TSVector a, in TSVector b) => (a - b).sqrMagnitude;

    public static TSVector Lerp(in TSVector from, in TSVector to, FP t) => from + (to - from) * t;

    public static TSVector Reflect(in TSVector inDirection, in TSVector inNormal) =>
        (FP)(-2) * Dot(inNormal, inDirection) * inNormal + inDirection;

    public static TSVector RotateTowards(in TSVector from, in TSVector to, FP maxDegree) =>
        TSQuaternion.RotateTowards(TSQuaternion.LookRotation(from), TSQuaternion.LookRotation(to), maxDegree) * forward;

    /// <summary>Within about 16 degrees, given the dot product of two unit vectors.</summary>
    public static bool IsSameDir(FP dot) => dot >= FP.EN2 * 96;

    public void Set(FP x, FP y, FP z) => this = new TSVector(x, y, z);

    public void Normalize()
    {
        FP square = sqrMagnitude;
        if (square < FP.EN9)
            return;
        this *= FP.One / FP.Sqrt(square);
    }

    public readonly bool IsZero() => sqrMagnitude == FP.Zero;

    public readonly bool IsNearlyZero() => sqrMagnitude < ZeroEpsilonSq;

    public readonly bool Equals(TSVector other) => this == other;

    public override readonly bool Equals(object? obj) => obj is TSVector other && this == other;

    public override readonly int GetHashCode() => x.GetHashCode() ^ y.GetHashCode() ^ z.GetHashCode();

    public override readonly string ToString() =>
        string.Format(CultureInfo.InvariantCulture, "({0:f1}, {1:f1}, {2:f1})", (float)x, (float)y, (float)z);
}
