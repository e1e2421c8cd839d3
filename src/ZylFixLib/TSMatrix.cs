namespace ZylFixLib;

public struct TSMatrix : IEquatable<TSMatrix>
{
    public FP M11,
        M12,
        M13;
    public FP M21,
        M22,
        M23;
    public FP M31,
        M32,
        M33;

    public static TSMatrix Identity =>
        new()
        {
            M11 = FP.One,
            M22 = FP.One,
            M33 = FP.One,
        };
    public static TSMatrix InternalIdentity => Identity;
    public static TSMatrix Zero => default;

    public static TSMatrix LookAt(in TSVector forward, in TSVector upwards)
    {
        LookAt(forward, upwards, out TSMatrix result);
        return result;
    }

    public static void LookAt(in TSVector forward, in TSVector upwards, out TSMatrix result)
    {
        TSVector front = forward.normalized;
        TSVector right = TSVector.Cross(upwards, front).normalized;
        TSVector up = TSVector.Cross(front, right);
        result = new TSMatrix
        {
            M11 = right.x,
            M12 = right.y,
            M13 = right.z,
            M21 = up.x,
            M22 = up.y,
            M23 = up.z,
            M31 = front.x,
            M32 = front.y,
            M33 = front.z,
        };
    }

    public static bool operator ==(in TSMatrix a, in TSMatrix b) =>
        a.M11 == b.M11
        && a.M12 == b.M12
        && a.M13 == b.M13
        && a.M21 == b.M21
        && a.M22 == b.M22
        && a.M23 == b.M23
        && a.M31 == b.M31
        && a.M32 == b.M32
        && a.M33 == b.M33;

    public static bool operator !=(in TSMatrix a, in TSMatrix b) => !(a == b);

    public readonly bool Equals(TSMatrix other) => this == other;

    public override readonly bool Equals(object? obj) => obj is TSMatrix other && this == other;

    public override readonly int GetHashCode() =>
        M11.GetHashCode()
        ^ M12.GetHashCode()
        ^ M13.GetHashCode()
        ^ M21.GetHashCode()
        ^ M22.GetHashCode()
        ^ M23.GetHashCode()
        ^ M31.GetHashCode()
        ^ M32.GetHashCode()
        ^ M33.GetHashCode();

    public override readonly string ToString() =>
        $"{M11.RawValue}|{M12.RawValue}|{M13.RawValue}|{M21.RawValue}|"
        + $"{M22.RawValue}|{M23.RawValue}|{M31.RawValue}|{M32.RawValue}|{M33.RawValue}";
}
