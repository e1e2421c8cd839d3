/*
 * Divides a 128-bit number by a 64-bit one: Divide lines up the operands and calls Digit once for
 * each 32-bit half of the quotient.
 */
using System.Numerics;

namespace ZylFixLib;

internal static class WideDivision
{
    /// <summary>(high * 2^64 + low) / divisor for high &lt; divisor, in two rounds of schoolbook division with 32-bit digits.</summary>
    public static ulong Divide(ulong high, ulong low, ulong divisor)
    {
        int shift = BitOperations.LeadingZeroCount(divisor);
        divisor <<= shift;
        // C# takes a shift by 64 as a shift by 0, so without this test all of low would be mixed
        // into high.
        if (shift > 0)
        {
            high = high << shift | low >> (64 - shift);
            low <<= shift;
        }

        ulong divisorHigh = divisor >> 32;
        ulong divisorLow = (uint)divisor;
        ulong first = Digit(high, low >> 32, divisorHigh, divisorLow);
        // Upper bits lost here do no harm, since the true rest is below divisor and fits 64 bits.
        ulong rest = (high << 32 | low >> 32) - first * divisor;
        ulong second = Digit(rest, (uint)low, divisorHigh, divisorLow);
        return (first << 32) + second;
    }

    private static ulong Digit(ulong rest, ulong next, ulong divisorHigh, ulong divisorLow)
    {
        ulong digit = rest / divisorHigh;
        ulong remainder = rest - digit * divisorHigh;
        // An estimate from the divisor's upper half alone can only be too large, so it is stepped
        // down.
        while (digit >> 32 != 0 || digit * divisorLow > (remainder << 32 | next))
        {
            digit--;
            remainder += divisorHigh;
            if (remainder >> 32 != 0)
                break;
        }
        return digit;
    }
}
