/*
 * Wraps one long so that hit points and damage can outgrow the integer range of FP and still be
 * scaled by FP factors. Sums, comparisons and hashing go straight to that long; the work is in the
 * scaling operator, which splits the factor into a whole and a fractional part. A long converts in
 * and out implicitly, while crossing to FP, int or float needs a cast because range or precision
 * can be lost.
 */
using System.Globalization;

namespace ZylFixLib;

/// <summary>Whole numbers beyond the range of <see cref="FP"/>: hit points, damage and large attributes.</summary>
public readonly struct BigNumber : IEquatable<BigNumber>, IComparable<BigNumber>
{
    public const int MultiPrecision = 10000;

    private readonly long _serializedValue;

    public BigNumber(long value) => _serializedValue = value;

    public static implicit operator BigNumber(long value) => new(value);

    /// <summary>
    /// The cast to long floors, so -0.5 becomes -1 and not 0.
    /// </summary>
    public static explicit operator BigNumber(FP value) => new((long)value);

    public static implicit operator long(BigNumber value) => value._serializedValue;

    public static explicit operator float(BigNumber value) => value._serializedValue;

    public static explicit operator int(BigNumber value) => (int)value._serializedValue;

    /// <summary>
    /// FP shifts the integer up by 32 bits, so only values from -2^31 to 2^31 - 1 survive.
    /// </summary>
    public static explicit operator FP(BigNumber value) => new(value._serializedValue);

    public static BigNumber operator -(BigNumber value) => new(-value._serializedValue);

    public static BigNumber operator +(BigNumber a, BigNumber b) => new(a._serializedValue + b._serializedValue);

    public static BigNumber operator -(BigNumber a, BigNumber b) => new(a._serializedValue - b._serializedValue);

    /// <summary>The factor's fraction counts to four decimals, and its share is cut toward zero.</summary>
    public static BigNumber operator *(BigNumber a, FP factor)
    {
        // This is the floor, so the fraction below is never negative. For 7 * -0.25 the parts are
        // -1 and 7500: 52500 / 10000 gives 5, and adding -7 gives -2.
        long whole = (long)factor;
        long tenThousandths = (long)(FP.FromRaw((uint)factor.RawValue) * MultiPrecision);
        // The first product is formed before the division and must fit 64 bits, which holds for
        // amounts up to about 9.2e14.
        return new BigNumber(a._serializedValue * tenThousandths / MultiPrecision + a._serializedValue * whole);
    }

    public static BigNumber operator *(FP factor, BigNumber a) => a * factor;

    public static bool operator ==(BigNumber a, BigNumber b) => a._serializedValue == b._serializedValue;

    public static bool operator !=(BigNumber a, BigNumber b) => a._serializedValue != b._serializedValue;

    public static bool operator <(BigNumber a, BigNumber b) => a._serializedValue < b._serializedValue;

    public static bool operator >(BigNumber a, BigNumber b) => a._serializedValue > b._serializedValue;

    public static bool operator <=(BigNumber a, BigNumber b) => a._serializedValue <= b._serializedValue;

    public static bool operator >=(BigNumber a, BigNumber b) => a._serializedValue >= b._serializedValue;

    public static BigNumber Max(BigNumber a, BigNumber b) => a > b ? a : b;

    public static BigNumber Min(BigNumber a, BigNumber b) => a < b ? a : b;

    public bool Equals(BigNumber other) => this == other;

    public override bool Equals(object? obj) => obj is BigNumber other && this == other;

    public override int GetHashCode() => _serializedValue.GetHashCode();

    public int CompareTo(BigNumber other) => _serializedValue.CompareTo(other._serializedValue);

    public override string ToString() => _serializedValue.ToString(CultureInfo.InvariantCulture);
}
