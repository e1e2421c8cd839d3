using System.Numerics;
using System.Security.Cryptography;
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Numbers;

public class FPTests
{
    public FPTests() => SineTable.Load();

    [Theory]
    [InlineData(5, 7, 3067833783)]
    [InlineData(-FP.L_ONE, 3 * FP.L_ONE, -1431655765)]
    [InlineData(FP.L_ONE, 30 * FP.L_ONE, 143165577)]
    [InlineData(FP.L_ONE, 15 * FP.L_ONE, 286331153)]
    [InlineData(FP.L_ONE, 0, 9223372036854775806)]
    [InlineData(-FP.L_ONE, 0, -9223372036854775806)]
    [InlineData(0, 0, 0)]
    [InlineData(long.MinValue, FP.L_ONE, -9223372036854775806)]
    [InlineData(long.MaxValue, FP.L_ONE, long.MaxValue)]
    [InlineData(long.MinValue, long.MinValue, FP.L_ONE)]
    [InlineData(FP.L_ONE, 1, 9223372036854775806)]
    public void Quotients(long a, long b, long expected) => Assert.Equal(expected, (FP.FromRaw(a) / FP.FromRaw(b)).RawValue);

    [Fact]
    public void ProductsQuotientsAndRootsAgreeWithExactArithmetic()
    {
        var random = new Random(1);
        for (int i = 0; i < 200_000; i++)
        {
            long a = random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
            long b = random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
            Int128 product = (Int128)a * b >> 32;
            Assert.Equal((long)product, (FP.FromRaw(a) * FP.FromRaw(b)).RawValue);
            Assert.Equal(ExactQuotient(a, b), (FP.FromRaw(a) / FP.FromRaw(b)).RawValue);

            long square = a & long.MaxValue;
            Assert.Equal(RootBitByBit(square), FP.Sqrt(FP.FromRaw(square)).RawValue);
        }
    }

    [Theory]
    [InlineData(2 * FP.L_ONE, 6074001000)]
    [InlineData(1, 65536)]
    [InlineData(2, 92682)]
    [InlineData(long.MaxValue, 199032864766430)]
    [InlineData(4 * FP.L_ONE, 2 * FP.L_ONE)]
    public void Roots(long value, long expected) => Assert.Equal(expected, FP.Sqrt(FP.FromRaw(value)).RawValue);

    [Fact]
    public void ARootOfLessThanNothingThrows() => Assert.Throws<ArgumentOutOfRangeException>(() => FP.Sqrt(-1));

    [Fact]
    public void ConstantsComeFromTheirOwnDivision()
    {
        FP power = 1;
        FP[] parts = [FP.EN1, FP.EN2, FP.EN3, FP.EN4, FP.EN5, FP.EN6, FP.EN7, FP.EN8, FP.EN9];
        foreach (FP part in parts)
        {
            power *= 10;
            Assert.Equal(FP.One / power, part);
        }
        Assert.Equal([429496730L, 42949673, 4294967, 429497, 42950, 4295, 429, 43, 4], parts.Select(part => part.RawValue));
        Assert.Equal((562946081331096, 5282809774), (FP.LutInterval.RawValue, MoveUtil.ActorPosScale.RawValue));
        Assert.Equal(FP.Pi / 180, FP.Deg2Rad);
        Assert.Equal(180 / FP.Pi, FP.Rad2Deg);
        Assert.Equal((FP.LUT_SIZE - 1) / FP.PiOver2, FP.LutInterval);
        Assert.Equal(FP.FromDecimal(0.3183098861837906715377675267m), FP.PiInv);
        Assert.Equal(FP.FromDecimal(0.6366197723675813430755350535m), FP.PiOver2Inv);
    }

    [Fact]
    public void SmallestNegativeHalvesToItself() => Assert.Equal(-1, (FP.FromRaw(-1) * FP.Half).RawValue);

    [Theory]
    [InlineData(2.5, 2, 2, 3)]
    [InlineData(3.5, 4, 3, 4)]
    [InlineData(-2.5, -2, -3, -2)]
    [InlineData(-0.5, 0, -1, 0)]
    [InlineData(2.0, 2, 2, 2)]
    public void Rounding(float value, int round, int floor, int ceiling)
    {
        FP number = FP.FromFloat(value);
        Assert.Equal((FP)round, FP.Round(number));
        Assert.Equal((FP)floor, FP.Floor(number));
        Assert.Equal((FP)ceiling, FP.Ceiling(number));
    }

    [Fact]
    public void TheLowestNumberTurnsPositive()
    {
        Assert.Equal(FP.MaxValue, -FP.NaN);
        Assert.Equal(FP.MaxValue, FP.Abs(FP.NaN));
    }

    [Fact]
    public void SineTableIsTheOneThatAllMachinesShare()
    {
        byte[] file = SineTable.File;
        Assert.Equal(1647104, file.Length);
        Assert.Equal("AF7294592AB28FCE42A3E9CEC1EF76E513A1D482114424A71A8307D16337FA89", Convert.ToHexString(SHA256.HashData(file)));
    }

    [Fact]
    public void AWrongSineTableLeavesTheOldOne()
    {
        long[] before = Fix64LutData.SinLut;
        byte[] shorter = SineTable.File[..^8];
        byte[] otherCount = [.. SineTable.File];
        otherCount[3]--;
        Assert.Throws<InvalidDataException>(() => Fix64LutData.LoadLut(shorter));
        Assert.Throws<InvalidDataException>(() => Fix64LutData.LoadLut(otherCount));
        Assert.Same(before, Fix64LutData.SinLut);
    }

    [Fact]
    public void Angles()
    {
        Assert.Equal(3614088617, FP.Sin(1).RawValue);
        Assert.Equal(2320583448, FP.Cos(1).RawValue);
        Assert.Equal(FP.One, FP.Sin(FP.PiOver2));
        Assert.Equal(FP.Zero, FP.Sin(-FP.PiTimes2));
        Assert.Equal(FP.One, FP.Cos(0));
        Assert.Equal(3373259411, FP.Atan(1).RawValue);
        Assert.Equal(3391075653, FP.Atan2(1, 1).RawValue);
        Assert.Equal(10101962051, FP.Atan2(1, -1).RawValue);
        Assert.Equal(FP.Zero, FP.Atan2(0, 0));
        Assert.Equal(FP.PiOver2, FP.Atan2(1, 0));
        Assert.Equal(4497679239, FP.Acos(FP.Half).RawValue);
        Assert.Equal(8995358465, FP.Acos(-FP.Half).RawValue);
        Assert.Equal(FP.Zero, FP.Acos(2));
    }

    [Theory]
    [InlineData(9000, 0, 4294967296)]
    [InlineData(4500, 3037000500, 3037000500)]
    [InlineData(35999, 4294967230, -753669)]
    public void DirectionsOfMoves(int degree100, long x, long y)
    {
        FP angle = degree100 * FP.EN2 * TSMath.Deg2Rad;
        Assert.Equal(x, TSMath.Cos(angle).RawValue);
        Assert.Equal(y, TSMath.Sin(angle).RawValue);
    }

    private static long ExactQuotient(long a, long b)
    {
        if (b == 0)
            return a switch
            {
                > 0 => long.MaxValue - 1,
                < 0 => long.MinValue + 2,
                _ => 0,
            };
        BigInteger magnitude = ((BigInteger.Abs(a) << 33) / BigInteger.Abs(b) + 1) >> 1;
        bool negative = (a < 0) != (b < 0);
        if (magnitude > long.MaxValue)
            return negative ? long.MinValue + 2 : long.MaxValue - 1;
        return (long)(negative ? -magnitude : magnitude);
    }

    /// <summary>The root as it was first defined, one bit at a time in two passes.</summary>
    private static long RootBitByBit(long raw)
    {
        ulong num = (ulong)raw;
        ulong result = 0;
        ulong bit = 1UL << 62;
        while (bit > num)
            bit >>= 2;
        for (int pass = 0; pass < 2; pass++)
        {
            while (bit != 0)
            {
                if (num >= result + bit)
                {
                    num -= result + bit;
                    result = (result >> 1) + bit;
                }
                else
                {
                    result >>= 1;
                }
                bit >>= 2;
            }
            if (pass == 1)
                break;
            if (num > uint.MaxValue)
            {
                num = ((num - result) << 32) - 0x80000000;
                result = (result << 32) + 0x80000000;
            }
            else
            {
                num <<= 32;
                result <<= 32;
            }
            bit = 1UL << 30;
        }
        return (long)(num > result ? result + 1 : result);
    }
}
