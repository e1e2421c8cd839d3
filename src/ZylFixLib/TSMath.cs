namespace ZylFixLib;

public static class TSMath
{
    public static FP Pi => FP.Pi;
    public static FP PiOver2 => FP.PiOver2;
    public static FP Epsilon => FP.Epsilon;
    public static FP Deg2Rad => FP.Deg2Rad;
    public static FP Rad2Deg => FP.Rad2Deg;
    public static FP Infinity => FP.MaxValue;

    public static FP Max(FP a, FP b) => a > b ? a : b;

    public static FP Min(FP a, FP b) => a < b ? a : b;

    public static FP Clamp(FP value, FP min, FP max)
    {
        if (value < min)
            return min;
        if (value > max)
            return max;
        return value;
    }

    public static FP Clamp01(FP value) => Clamp(value, FP.Zero, FP.One);

    public static FP Lerp(FP a, FP b, FP t) => a + (b - a) * Clamp01(t);

    public static FP Sqrt(FP value) => FP.Sqrt(value);

    public static FP Sin(FP value) => FP.Sin(value);

    public static FP Cos(FP value) => FP.Cos(value);

    public static FP Acos(FP value) => FP.Acos(value);

    public static FP Atan2(FP y, FP x) => FP.Atan2(y, x);

    public static FP Floor(FP value) => FP.Floor(value);

    public static FP Ceiling(FP value) => FP.Ceiling(value);

    public static FP Round(FP value) => FP.Round(value);

    public static FP Abs(FP value) => FP.Abs(value);
}
