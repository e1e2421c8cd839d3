using System.Globalization;

namespace ZylFixLib;

public struct TSQuaternion
{
    private static TSQuaternion s_left90;
    private static TSQuaternion s_right90;
    private static volatile bool s_turnsReady;

    public FP x;
    public FP y;
    public FP z;
    public FP w;

    public static TSQuaternion identity => new(0, 0, 0, 1);

    // Made on first use, not when the type is touched: they need the sine table.
    public static TSQuaternion Left90Rotate
    {
        get
        {
            PrepareTurns();
            return s_left90;
        }
    }

    public static TSQuaternion Right90Rotate
    {
        get
        {
            PrepareTurns();
            return s_right90;
        }
    }

    public TSQuaternion(FP x, FP y, FP z, FP w)
    {
        this.x = x;
        this.y = y;
        this.z = z;
        this.w = w;
    }

    public static TSQuaternion Multiply(in TSQuaternion q, in TSQuaternion r)
    {
        FP a = q.y * r.z - q.z * r.y;
        FP b = q.z * r.x - q.x * r.z;
        FP c = q.x * r.y - q.y * r.x;
        FP d = q.x * r.x + q.y * r.y + q.z * r.z;
        return new TSQuaternion(q.x * r.w + r.x * q.w + a, q.y * r.w + r.y * q.w + b, q.z * r.w + r.z * q.w + c, q.w * r.w - d);
    }

    public static TSQuaternion Multiply(in TSQuaternion q, FP s) => new(q.x * s, q.y * s, q.z * s, q.w * s);

    public static void Multiply(ref TSQuaternion q, FP s, out TSQuaternion result) => result = Multiply(q, s);

    public static TSQuaternion Add(in TSQuaternion q, in TSQuaternion r) => new(q.x + r.x, q.y + r.y, q.z + r.z, q.w + r.w);

    public static FP Dot(in TSQuaternion q, in TSQuaternion r) => q.x * r.x + q.y * r.y + q.z * r.z + q.w * r.w;

    public static TSQuaternion operator *(in TSQuaternion q, in TSQuaternion r) => Multiply(q, r);

    public static TSQuaternion operator *(in TSQuaternion q, FP s) => Multiply(q, s);

    public static TSQuaternion operator +(in TSQuaternion q, in TSQuaternion r) => Add(q, r);

    public static TSVector operator *(in TSQuaternion q, in TSVector v)
    {
        FP x2 = q.x * 2;
        FP y2 = q.y * 2;
        FP z2 = q.z * 2;
        FP xx = q.x * x2;
        FP yy = q.y * y2;
        FP zz = q.z * z2;
        FP xy = q.x * y2;
        FP xz = q.x * z2;
        FP yz = q.y * z2;
        FP wx = q.w * x2;
        FP wy = q.w * y2;
        FP wz = q.w * z2;
        return new TSVector(
            (FP.One - (yy + zz)) * v.x + (xy - wz) * v.y + (xz + wy) * v.z,
            (xy + wz) * v.x + (FP.One - (xx + zz)) * v.y + (yz - wx) * v.z,
            (xz - wy) * v.x + (yz + wx) * v.y + (FP.One - (xx + yy)) * v.z
        );
    }

    public static TSQuaternion CreateFromYawPitchRoll(FP yaw, FP pitch, FP roll)
    {
        FP halfRoll = roll * FP.Half;
        FP halfPitch = pitch * FP.Half;
        FP halfYaw = yaw * FP.Half;
        FP sr = FP.Sin(halfRoll);
        FP cr = FP.Cos(halfRoll);
        FP sp = FP.Sin(halfPitch);
        FP cp = FP.Cos(halfPitch);
        FP sy = FP.Sin(halfYaw);
        FP cy = FP.Cos(halfYaw);
        return new TSQuaternion(
            cy * sp * cr + sy * cp * sr,
            sy * cp * cr - cy * sp * sr,
            cy * cp * sr - sy * sp * cr,
            cy * cp * cr + sy * sp * sr
        );
    }

    /// <summary>From angles in degrees.</summary>
    public static TSQuaternion Euler(FP x, FP y, FP z) => CreateFromYawPitchRoll(y * FP.Deg2Rad, x * FP.Deg2Rad, z * FP.Deg2Rad);

    public static TSQuaternion LookRotation(in TSVector forward) => CreateFromMatrix(TSMatrix.LookAt(forward, TSVector.up));

    public static void CreateFromMatrix(ref TSMatrix matrix, out TSQuaternion result) => result = CreateFromMatrix(matrix);

    public static TSQuaternion CreateFromMatrix(in TSMatrix m)
    {
        FP trace = m.M11 + m.M22 + m.M33;
        if (trace > FP.Zero)
        {
            FP root = FP.Sqrt(trace + FP.One);
            FP factor = FP.Half / root;
            return new TSQuaternion((m.M23 - m.M32) * factor, (m.M31 - m.M13) * factor, (m.M12 - m.M21) * factor, root * FP.Half);
        }
        if (m.M11 >= m.M22 && m.M11 >= m.M33)
        {
            FP root = FP.Sqrt(FP.One + m.M11 - m.M22 - m.M33);
            FP factor = FP.Half / root;
            return new TSQuaternion(FP.Half * root, (m.M12 + m.M21) * factor, (m.M13 + m.M31) * factor, (m.M23 - m.M32) * factor);
        }
        if (m.M22 > m.M33)
        {
            FP root = FP.Sqrt(FP.One + m.M22 - m.M11 - m.M33);
            FP factor = FP.Half / root;
            return new TSQuaternion((m.M21 + m.M12) * factor, FP.Half * root, (m.M32 + m.M23) * factor, (m.M31 - m.M13) * factor);
        }
        else
        {
            FP root = FP.Sqrt(FP.One + m.M33 - m.M11 - m.M22);
            FP factor = FP.Half / root;
            return new TSQuaternion((m.M31 + m.M13) * factor, (m.M32 + m.M23) * factor, FP.Half * root, (m.M12 - m.M21) * factor);
        }
    }

    public static TSQuaternion RotateTowards(in TSQuaternion from, TSQuaternion to, FP maxDegreesDelta)
    {
        FP dot = Dot(from, to);
        if (dot < FP.Zero)
        {
            to = Multiply(to, -1);
            dot = -dot;
        }
        FP half = FP.Acos(dot);
        FP theta = half * 2;
        FP step = maxDegreesDelta * FP.Deg2Rad;
        if (step >= theta)
            return to;
        FP t = step / theta;
        return (from * FP.Sin((FP.One - t) * half) + to * FP.Sin(t * half)) * (FP.One / FP.Sin(half));
    }

    public override readonly string ToString() =>
        string.Format(CultureInfo.InvariantCulture, "({0:f1}, {1:f1}, {2:f1}, {3:f1})", (float)x, (float)y, (float)z, (float)w);

    private static void PrepareTurns()
    {
        if (s_turnsReady)
            return;
        s_left90 = Euler(0, -90, 0);
        s_right90 = Euler(0, 90, 0);
        s_turnsReady = true;
    }
}
