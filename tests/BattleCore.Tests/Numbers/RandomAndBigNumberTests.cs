using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Numbers;

public class RandomAndBigNumberTests
{
    [Fact]
    public void Sequences()
    {
        var reference = TSRandom.New(5489);
        Assert.Equal(
            [3499211612u, 581869302u, 3890346734u],
            [reference.genrand_int32(), reference.genrand_int32(), reference.genrand_int32()]
        );

        var fractions = TSRandom.New(12345);
        Assert.Equal(
            [3992670692L, 3823185382L, 1358822685L],
            [fractions.NextFP().RawValue, fractions.NextFP().RawValue, fractions.NextFP().RawValue]
        );

        var whole = TSRandom.New(12345);
        Assert.Equal([45, 90, 42, 76, 42], Enumerable.Range(0, 5).Select(_ => whole.Next(0, 100)));
    }

    [Fact]
    public void OnlyEqualWholeBoundsDraw()
    {
        var random = TSRandom.New(7);
        var twin = TSRandom.New(7);
        Assert.Equal(2, random.Next((FP)2, 2));
        Assert.Equal(TSVector2.zero, random.RandomInsideCircle(0));
        Assert.Equal(twin.Next(), random.Next());
        Assert.Equal(3, random.Next(3, 3));
        twin.Next();
        Assert.Equal(twin.Next(5, 3), random.Next(3, 5));
    }

    [Theory]
    [InlineData(999, 1.5, 1498)]
    [InlineData(7, -0.25, -2)]
    [InlineData(-3, 0.5, -1)]
    [InlineData(3, 0.5, 1)]
    [InlineData(5_000_000_000, 1, 5_000_000_000)]
    public void BigNumberTimesAFactor(long number, float factor, long expected) =>
        Assert.Equal(expected, (long)(new BigNumber(number) * FP.FromFloat(factor)));

    [Fact]
    public void BigNumberLosesWhatFourDecimalsLose()
    {
        Assert.Equal(699, (long)(new BigNumber(1000) * FP.FromDecimal(0.7m)));
        Assert.Equal(1699, (long)(new BigNumber(1000) * (FP.One + FP.FromDecimal(0.7m))));
        Assert.Equal(705032704, (int)new BigNumber(5_000_000_000));
        Assert.Equal(-1, (long)(BigNumber)(-FP.Half));
    }
}
