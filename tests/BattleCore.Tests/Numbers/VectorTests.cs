using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Numbers;

public class VectorTests
{
    public VectorTests() => SineTable.Load();

    [Fact]
    public void QuarterTurns()
    {
        Assert.Equal(Raw(-4294967297, 0, 0), TSQuaternion.Left90Rotate * TSVector.forward);
        Assert.Equal(Raw(4294967296, 0, 0), TSQuaternion.Right90Rotate * TSVector.forward);
    }

    [Fact]
    public void TurningTowardsADirection()
    {
        Assert.Equal(Raw(1327242813, 0, 4084748535), TSVector.RotateTowards(TSVector.forward, TSVector.right, 18));
        TSQuaternion right = TSQuaternion.LookRotation(TSVector.right);
        TSQuaternion arrived = TSQuaternion.RotateTowards(TSQuaternion.identity, right, 90);
        Assert.Equal((right.x, right.y, right.z, right.w), (arrived.x, arrived.y, arrived.z, arrived.w));
    }

    [Theory]
    [InlineData(131072, true, false, false)]
    [InlineData(400000, true, true, false)]
    [InlineData(500000, true, true, true)]
    public void EachNormalisationGivesUpAtItsOwnLength(long rawLength, bool solid, bool flat, bool util)
    {
        FP length = FP.FromRaw(rawLength);
        Assert.Equal(solid, new TSVector(length, 0, 0).normalized.x != length);
        Assert.Equal(flat, new TSVector2(length, 0).normalized.x != length);
        Assert.Equal(util, TSVecterNormalizeUtil.TSVectorNormalized(new TSVector(length, 0, 0)).x != length);
    }

    [Fact]
    public void DivisionGoesThroughTheReciprocalOnlyOnTheFlat()
    {
        FP seven = 7;
        Assert.Equal(seven / 3, (new TSVector(7, 0, 0) / 3).x);
        Assert.Equal(seven * (FP.One / 3), (new TSVector2(seven, 0) / 3).x);
        Assert.NotEqual(seven / 3, (new TSVector2(seven, 0) / 3).x);
    }

    [Fact]
    public void SameDirectionStartsJustAbove96Hundredths()
    {
        Assert.False(TSVector.IsSameDir(FP.FromRaw(4123168604)));
        Assert.True(TSVector.IsSameDir(FP.FromRaw(4123168608)));
    }

    private static TSVector Raw(long x, long y, long z) => new(FP.FromRaw(x), FP.FromRaw(y), FP.FromRaw(z));
}
