/*
 * Implements fixed-point arithmetic on a long whose low 32 bits are the fraction, so the raw value
 * is the number times 2^32. Operators work on RawValue and build results through FromRaw, and the
 * roots and angle functions are composed from those operators. Sin and Cos read
 * Fix64LutData.SinLut, which must be loaded before they are called; Atan, Atan2 and Acos need no
 * table. Division by zero and quotients that are too large saturate, whereas sums and products
 * wrap around.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace ZylFixLib;

/// <summary>
/// The battle's only number: signed Q31.32 in one 64-bit integer. Every operation is integer arithmetic with fixed
/// rounding, so that all machines that replay a battle agree to the last bit.
/// </summary>
public readonly struct FP : IEquatable<FP>, IComparable<FP>
{
    public const int NUM_BITS = 64;
    public const int FRACTIONAL_PLACES = 32;
    public const long L_MAX_VALUE = long.MaxValue;
    public const long L_MIN_VALUE = long.MinValue;
    public const long L_ONE = 1L << FRACTIONAL_PLACES;
    public const long L_TEN = 10L << FRACTIONAL_PLACES;
    public const long L_HALF = L_ONE >> 1;
    public const long L_PI_TIMES_2 = 26986075409;
    public const long L_PI = 13493037704;
    public const long L_PI_OVER_2 = 6746518852;
    public const long L_LN2 = 2977044471;
    public const long L_LOG2MAX = 133143986176;
    public const long L_LOG2MIN = -137438953472;
    /// <summary>
    /// Works out to 205887 entries, covering a quarter turn. Fix64LutBuilder and Fix64LutData both
    /// use this size, so changing it invalidates existing table files.
    /// </summary>
    public const int LUT_SIZE = (int)(L_PI_OVER_2 >> 15);
    /// <summary>
    /// The saturated limits stay clear of the raw values reserved for NaN and the two infinities.
    /// They are also symmetric, so negating MinValue gives MaxValue.
    /// </summary>
    private const long LMaxSaturated = L_MAX_VALUE - 1;
    private const long LMinSaturated = L_MIN_VALUE + 2;

    public readonly long RawValue;

    // Properties, not fields: the compiler folds them into constants wherever they are used.
    public static FP Precision => FromRaw(1);
    public static FP MaxValue => FromRaw(LMaxSaturated);
    public static FP MinValue => FromRaw(LMinSaturated);
    public static FP One => FromRaw(L_ONE);
    public static FP Ten => FromRaw(L_TEN);
    public static FP Half => FromRaw(L_HALF);
    public static FP Zero => default;
    public static FP PositiveInfinity => FromRaw(L_MAX_VALUE);
    public static FP NegativeInfinity => FromRaw(L_MIN_VALUE + 1);
    public static FP NaN => FromRaw(L_MIN_VALUE);
    /// <summary>
    /// EN1 to EN9 are the powers 10^-1 to 10^-9, rounded to the nearest raw step; EN9 is only 4
    /// steps, so small ones are coarse.
    /// </summary>
    public static FP EN1 => FromRaw(429496730);
    public static FP EN2 => FromRaw(42949673);
    public static FP EN3 => FromRaw(4294967);
    public static FP EN4 => FromRaw(429497);
    public static FP EN5 => FromRaw(42950);
    public static FP EN6 => FromRaw(4295);
    public static FP EN7 => FromRaw(429);
    public static FP EN8 => FromRaw(43);
    public static FP EN9 => FromRaw(4);
    public static FP Epsilon => EN3;
    public static FP Pi => FromRaw(L_PI);
    public static FP PiOver2 => FromRaw(L_PI_OVER_2);
    public static FP PiTimes2 => FromRaw(L_PI_TIMES_2);
    public static FP PiInv => FromRaw(1367130551);
    public static FP PiOver2Inv => FromRaw(2734261102);
    public static FP Deg2Rad => FromRaw(74961321);
    public static FP Rad2Deg => FromRaw(246083499217);
    /// <summary>
    /// Table steps per radian, about 131071.1: an angle just under a quarter turn lands on index
    /// 205886, the last entry.
    /// </summary>
    public static FP LutInterval => FromRaw(562946081331096);
    public static FP Log2Max => FromRaw(L_LOG2MAX);
    public static FP Log2Min => FromRaw(L_LOG2MIN);
    public static FP Ln2 => FromRaw(L_LN2);

    public FP(int value) => RawValue = (long)value << FRACTIONAL_PLACES;

    /// <summary>
    /// Bits above the low 32 of the value are shifted out, so the input must lie within the range
    /// of an int.
    /// </summary>
    public FP(long value) => RawValue = value << FRACTIONAL_PLACES;

    /// <summary>
    /// The unused bool only tells this constructor apart from the one that shifts a long.
    /// </summary>
    private FP(long raw, bool _) => RawValue = raw;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP FromRaw(long raw) => new(raw, true);

    /// <summary>For editor and presentation values only, never inside the simulation.</summary>
    public static FP FromFloat(float value)
    {
        // Scaling by 2^32 is exact in a double, so the only rounding is the final cast, which cuts
        // toward zero.
        double scaled = (double)value * L_ONE;
        if (double.IsNaN(scaled))
            return Zero;
        // The bound is 2^63, the first double too large for a long; it is tested first because
        // casting such a value has no defined result.
        if (scaled >= 9223372036854775808.0)
            return FromRaw(L_MAX_VALUE);
        return scaled <= -9223372036854775808.0 ? FromRaw(L_MIN_VALUE) : FromRaw((long)scaled);
    }

    /// <summary>
    /// Cuts toward zero, so 0.1 gives raw 429496729, one step below EN1. A result outside the range
    /// of a long throws OverflowException.
    /// </summary>
    public static FP FromDecimal(decimal value) => FromRaw((long)decimal.Truncate(value * L_ONE));

    public static implicit operator FP(int value) => new(value);

    public static explicit operator FP(long value) => new(value);

    /// <summary>
    /// The arithmetic shift floors: -1.5 becomes -2, unlike a cast from float, which would give -1.
    /// </summary>
    public static explicit operator long(FP value) => value.RawValue >> FRACTIONAL_PLACES;

    public static explicit operator int(FP value) => (int)(value.RawValue >> FRACTIONAL_PLACES);

    public static explicit operator uint(FP value) => (uint)(value.RawValue >> FRACTIONAL_PLACES);

    public static explicit operator float(FP value) => value.RawValue * 2.3283064e-10f;

    public long AsLong() => (long)this;

    public int AsInt() => (int)this;

    public int ToInt() => (int)this;

    public float AsFloat() => (float)this;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator +(FP a, FP b) => FromRaw(a.RawValue + b.RawValue);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator -(FP a, FP b) => FromRaw(a.RawValue - b.RawValue);

    /// <summary>By halves: the library's wide product is a call wherever the compiler has not got round to it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator *(FP a, FP b)
    {
        // The high halves keep the sign and the low halves are unsigned, so a = highA * 2^32 +
        // lowA holds for negative numbers too.
        long highA = a.RawValue >> 32,
            highB = b.RawValue >> 32;
        ulong lowA = (uint)a.RawValue,
            lowB = (uint)b.RawValue;
        // Sums the four partial products, already divided by 2^32. Only the low one loses bits, so
        // the result is floored: raw -1 times Half is -2^31 + (2^31 - 1) = -1, not 0.
        return FromRaw((highA * highB << 32) + highA * (long)lowB + (long)lowA * highB + (long)(lowA * lowB >> 32));
    }

    public static FP operator /(FP a, FP b)
    {
        long x = a.RawValue;
        long y = b.RawValue;
        // Division by zero does not throw: it saturates by the sign of the dividend, and 0 / 0 is
        // 0. Atan2 and others may therefore divide without a guard, but callers get no signal.
        if (y == 0)
            return x switch
            {
                > 0 => MaxValue,
                < 0 => MinValue,
                _ => Zero,
            };

        ulong dividend = Magnitude(x);
        ulong divisor = Magnitude(y);
        bool negative = (x ^ y) < 0;
        // Upper word of the 128-bit value |x| * 2^33, whose lower word is dividend << 33. If it
        // reaches the divisor, the quotient cannot fit 64 bits, so the result saturates.
        ulong high = dividend >> 31;
        if (high >= divisor)
            return negative ? MinValue : MaxValue;

        // floor(|x| * 2^33 / |y|), then rounded to the nearest with halves away from zero
        ulong quotient = high == 0 ? (dividend << 33) / divisor : WideDivision.Divide(high, dividend << 33, divisor);
        // The quotient carries one extra bit for rounding. For 2 / 3 it is 5726623061, and adding
        // one and halving gives 2863311531, the nearest raw value.
        long result = (long)((quotient + 1) >> 1);
        return FromRaw(negative ? -result : result);
    }

    /// <summary>
    /// The remainder takes the sign of the dividend, and a zero divisor throws
    /// DivideByZeroException, unlike the division operator.
    /// </summary>
    public static FP operator %(FP a, FP b) => FromRaw(a.RawValue % b.RawValue);

    /// <summary>
    /// The lowest long has no positive counterpart and would negate to itself, so it maps to
    /// MaxValue.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FP operator -(FP value) => value.RawValue == L_MIN_VALUE ? MaxValue : FromRaw(-value.RawValue);

    public static bool operator ==(FP a, FP b) => a.RawValue == b.RawValue;

    public static bool operator !=(FP a, FP b) => a.RawValue != b.RawValue;

    public static bool operator <(FP a, FP b) => a.RawValue < b.RawValue;

    public static bool operator >(FP a, FP b) => a.RawValue > b.RawValue;

    public static bool operator <=(FP a, FP b) => a.RawValue <= b.RawValue;

    public static bool operator >=(FP a, FP b) => a.RawValue >= b.RawValue;

    public static FP FastSub(FP a, FP b) => a - b;

    public static FP FastMul(FP a, FP b) => a * b;

    public static FP Div(FP a, FP b) => a / b;

    public static FP Abs(FP value) => value.RawValue == L_MIN_VALUE ? MaxValue : FastAbs(value);

    public static FP FastAbs(FP value)
    {
        // The mask is 0 or -1. For raw -3, adding -1 gives -4 and flipping the bits gives 3. The
        // lowest long stays negative here, which is why Abs handles it first.
        long mask = value.RawValue >> 63;
        return FromRaw((value.RawValue + mask) ^ mask);
    }

    public static int Sign(FP value) => Math.Sign(value.RawValue);

    /// <summary>
    /// Clearing the fraction bits rounds toward negative infinity, so -1.5 becomes -2.
    /// </summary>
    public static FP Floor(FP value) => FromRaw(value.RawValue & ~(L_ONE - 1));

    public static FP Ceiling(FP value) => (uint)value.RawValue == 0 ? value : Floor(value) + One;

    public static FP Round(FP value)
    {
        long fraction = (uint)value.RawValue;
        FP floor = Floor(value);
        if (fraction != L_HALF)
            return fraction < L_HALF ? floor : floor + One;
        // Exact halves go to the even neighbour: 2.5 gives 2, 3.5 gives 4, and -2.5 has the odd
        // floor -3 and so gives -2.
        return (floor.RawValue & L_ONE) == 0 ? floor : floor + One;
    }

    public static bool IsNaN(FP value) => value.RawValue == L_MIN_VALUE;

    /// <summary>Rounded to the nearest. The estimate only starts the search: the integer rest decides the result.</summary>
    public static FP Sqrt(FP x)
    {
        long raw = x.RawValue;
        if (raw < 0)
            throw new ArgumentOutOfRangeException(nameof(x), "Negative value passed to Sqrt");

        if (raw >= 1L << 62)
            return FromRaw(HugeRoot((ulong)raw));

        // The raw root is sqrt(raw * 2^32), hence the factor 2^16. The double may be slightly off;
        // the loops below correct it.
        long root = (long)(Math.Sqrt(raw) * 65536.0);
        // Both terms can wrap past 64 bits, yet their difference is right because the true rest is
        // small. This relies on unchecked arithmetic.
        long rest = (raw << 32) - root * root;
        while (rest < 0)
        {
            root--;
            rest += 2 * root + 1;
        }
        // Together the loops leave 0 <= rest <= 2 * root, which makes root the floor of the true
        // root whatever the estimate was.
        while (rest > 2 * root)
        {
            rest -= 2 * root + 1;
            root++;
        }
        // A rest above root means the true root lies past root + 0.5. Sqrt(2) has the floor
        // 6074000999 and a true value near 6074000999.95, so it returns 6074001000.
        return FromRaw(rest > root ? root + 1 : root);
    }

    public static FP Sin(FP x)
    {
        FP clamped = ClampSinValue(x, out bool flipHorizontal, out bool flipVertical);
        long[] table = Fix64LutData.SinLut;
        // Takes the nearest table entry without interpolating. Three quarter turns clamp to 0 with
        // both flips set, which reads the last entry and negates it.
        int index = (int)Round(clamped * LutInterval);
        long value = table[flipHorizontal ? table.Length - 1 - index : index];
        return FromRaw(flipVertical ? -value : value);
    }

    public static FP ClampSinValue(FP angle, out bool flipHorizontal, out bool flipVertical)
    {
        // The remainder keeps the sign of the angle, so a negative one is lifted by a full turn
        // and may then equal the full turn itself.
        long turn = angle.RawValue % L_PI_TIMES_2;
        if (angle.RawValue < 0)
            turn += L_PI_TIMES_2;
        flipVertical = turn >= L_PI;
        // A loop, because L_PI_TIMES_2 is one raw step more than twice L_PI, so turn can still be
        // at least L_PI after one subtraction.
        while (turn >= L_PI)
            turn -= L_PI;
        flipHorizontal = turn >= L_PI_OVER_2;
        return FromRaw(flipHorizontal ? turn - L_PI_OVER_2 : turn);
    }

    /// <summary>
    /// Cosine is sine a quarter turn ahead. Positive angles go three quarters back instead, which
    /// is the same direction and keeps the sum from overflowing near the top of the range.
    /// </summary>
    public static FP Cos(FP x) => Sin(FromRaw(x.RawValue + (x.RawValue > 0 ? -L_PI - L_PI_OVER_2 : L_PI_OVER_2)));

    public static FP Atan(FP z)
    {
        if (z.RawValue == 0)
            return Zero;
        bool negative = z.RawValue < 0;
        if (negative)
            z = -z;
        // Uses atan(z) = pi/2 - atan(1/z) to keep z within 0 to 1, where each series term is less
        // than half the one before.
        bool invert = z > One;
        if (invert)
            z = One / z;

        // Sums Euler's series by running products: the k-th ratio is 2k * z^2 / ((2k + 1) * (1 +
        // z^2)). For z = 1 the ratios are 2/6, 4/10, 6/14, and the sum tends to pi/2; the last
        // step multiplies by z / (1 + z^2) to give pi/4.
        FP result = One;
        FP term = One;
        FP square = z * z;
        FP dividend = square * 2;
        FP dividendStep = dividend;
        FP squarePlusOne = square + One;
        FP divisorStep = squarePlusOne * 2;
        FP divisor = squarePlusOne * 3;
        for (int i = 0; i < 28; i++)
        {
            term *= dividend / divisor;
            result += term;
            if (term.RawValue == 0)
                break;
            dividend += dividendStep;
            divisor += divisorStep;
        }

        result = result * z / squarePlusOne;
        if (invert)
            result = PiOver2 - result;
        return negative ? -result : result;
    }

    /// <summary>
    /// A quick approximation with results from -pi to pi, less exact than Atan: for (1, 1) it gives
    /// pi/2 - 1/1.28, about 0.7895, where pi/4 is 0.7854.
    /// </summary>
    public static FP Atan2(FP y, FP x)
    {
        if (x.RawValue == 0)
            return y.RawValue switch
            {
                > 0 => PiOver2,
                0 => Zero,
                _ => -PiOver2,
            };

        FP factor = EN2 * 28;
        FP z = y / x;
        if (One + factor * z * z == MaxValue)
            return y.RawValue < 0 ? -PiOver2 : PiOver2;

        if (Abs(z) < One)
        {
            // Near the x axis the angle follows z directly; for negative x the half turn is added
            // or taken off by the sign of y, so (0, -1) gives pi.
            FP small = z / (One + factor * z * z);
            if (x.RawValue >= 0)
                return small;
            return y.RawValue < 0 ? small - Pi : small + Pi;
        }
        // Near the y axis the angle is measured from pi/2, and a negative y moves it to the
        // opposite side by half a turn.
        FP large = PiOver2 - z / (z * z + factor);
        return y.RawValue < 0 ? large - Pi : large;
    }

    public static FP Acos(FP x)
    {
        // Clamping absorbs rounding in the caller's dot products and keeps 1 - x * x from going
        // negative, which Sqrt would reject.
        if (x < -One)
            x = -One;
        else if (x > One)
            x = One;
        if (x.RawValue == 0)
            return PiOver2;
        FP result = Atan(Sqrt(One - x * x) / x);
        // Atan yields a negative angle or 0 for negative x, so half a turn brings it into the
        // upper half: Acos(-1) is 0 + pi.
        return x.RawValue < 0 ? result + Pi : result;
    }

    public bool Equals(FP other) => RawValue == other.RawValue;

    public override bool Equals(object? obj) => obj is FP other && Equals(other);

    public override int GetHashCode() => RawValue.GetHashCode();

    public int CompareTo(FP other) => RawValue.CompareTo(other.RawValue);

    public override string ToString() => ((float)this).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// One bit at a time, in two halves. Above 2^30 the rest between them can be too large to shift; it then loses a
    /// little, and the result may be a step off the true root. Other machines compute it so, too.
    /// </summary>
    private static long HugeRoot(ulong num)
    {
        ulong result = 0;
        RootBits(ref num, ref result, 1UL << 62);
        if (num > uint.MaxValue)
        {
            // The rest is at most twice the root, so taking off the root first makes it fit in 32
            // bits before the shift. Adding a half to the root accounts for what was subtracted.
            num = ((num - result) << 32) - L_HALF;
            result = (result << 32) + L_HALF;
        }
        else
        {
            num <<= 32;
            result <<= 32;
        }
        RootBits(ref num, ref result, 1UL << 30);
        return (long)(num > result ? result + 1 : result);
    }

    /// <summary>
    /// Square root by binary digits; bit must start at a power of four. Afterwards result is the
    /// root and num the rest: 10 with bit 4 leaves num 6 and result 4, then bit 1 leaves num 1 and
    /// result 3.
    /// </summary>
    private static void RootBits(ref ulong num, ref ulong result, ulong bit)
    {
        for (; bit != 0; bit >>= 2)
        {
            bool fits = num >= result + bit;
            if (fits)
                num -= result + bit;
            result = (result >> 1) + (fits ? bit : 0);
        }
    }

    /// <summary>
    /// The lowest long negates to itself, and the cast then reads it as 2^63, its correct
    /// magnitude.
    /// </summary>
    private static ulong Magnitude(long value) => value < 0 ? (ulong)-value : (ulong)value;
}
