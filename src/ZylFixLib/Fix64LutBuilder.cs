/*
 * Builds the sine table as big-endian bytes, in the layout that Fix64LutData.LoadLutData reads.
 * Build derives pi and the sine and cosine of one step in BigInteger fixed point with 192 fraction
 * bits, then walks the quarter turn by the angle addition formulas. The spare bits keep the error
 * gathered over the walk far below one raw FP step.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace ZylFixLib;

/// <summary>Writes the file of <see cref="Fix64LutData"/> with integers only, so that every machine writes the same bytes.</summary>
public static class Fix64LutBuilder
{
    private const int Bits = 192;

    public static byte[] Build()
    {
        // The head holds two counts; the second stays zero, which the loader reads as an empty
        // tangent table.
        byte[] file = new byte[8 + 8 * FP.LUT_SIZE];
        BinaryPrimitives.WriteInt32BigEndian(file, FP.LUT_SIZE);

        // Dividing by the size less one puts the last entry exactly on pi/2.
        BigInteger step = Pi() / (2 * (FP.LUT_SIZE - 1));
        (BigInteger stepSin, BigInteger stepCos) = SinCos(step);
        BigInteger sin = 0;
        BigInteger cos = BigInteger.One << Bits;
        BigInteger half = BigInteger.One << (Bits - FP.FRACTIONAL_PLACES - 1);
        for (int i = 0; i < FP.LUT_SIZE; i++)
        {
            // Adding half a raw step before the shift rounds to the nearest.
            long entry = (long)((sin + half) >> (Bits - FP.FRACTIONAL_PLACES));
            BinaryPrimitives.WriteInt64BigEndian(file.AsSpan(8 + 8 * i), entry);
            (sin, cos) = ((sin * stepCos + cos * stepSin) >> Bits, (cos * stepCos - sin * stepSin) >> Bits);
        }
        return file;
    }

    /// <summary>
    /// Machin's formula: pi/4 = 4 atan(1/5) - atan(1/239).
    /// </summary>
    private static BigInteger Pi() => 4 * (4 * ArcTanOfInverse(5) - ArcTanOfInverse(239));

    private static BigInteger ArcTanOfInverse(int n)
    {
        BigInteger power = (BigInteger.One << Bits) / n;
        BigInteger sum = power;
        for (int k = 3; !power.IsZero; k += 2)
        {
            // The negative divisor alternates the signs, and division cuts toward zero, so power
            // reaches zero and ends the loop.
            power /= -n * n;
            sum += power / k;
        }
        return sum;
    }

    private static (BigInteger Sin, BigInteger Cos) SinCos(BigInteger angle)
    {
        BigInteger sin = 0;
        BigInteger cos = 0;
        BigInteger term = BigInteger.One << Bits;
        for (int k = 0; !term.IsZero; k++)
        {
            // Taylor signs run plus, plus, minus, minus; even powers belong to cosine and odd ones
            // to sine.
            BigInteger signed = k % 4 < 2 ? term : -term;
            if (k % 2 == 0)
                cos += signed;
            else
                sin += signed;
            term = (term * angle >> Bits) / (k + 1);
        }
        return (sin, cos);
    }
}
