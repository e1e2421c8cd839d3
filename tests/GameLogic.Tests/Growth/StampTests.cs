using GameLogic;
using ResDef;
using Xunit;

public class StampTests
{
    static BianShenStoneAttrConfig Stamp(params int[] special) =>
        new() { SpecialAttrList = [.. special.Select(id => new ResAttrImpactData { DataType = (short)id, Value = 1 })] };

    /// <summary>Grades by attribute: 90 is SS, 92 S, 4 A; 2 has none.</summary>
    [Theory]
    [InlineData(new[] { 4 }, new[] { 92 }, true)]
    [InlineData(new[] { 90 }, new[] { 90 }, false)]
    [InlineData(new[] { 92 }, new[] { 90, 4 }, false)] // the worst one counts
    [InlineData(new[] { 2 }, new[] { 4 }, true)]
    [InlineData(new[] { 4 }, new[] { 2 }, false)] // nothing special is no grade
    public void Of_two_stamps_of_a_level_the_one_with_the_better_worst_grade_wins(int[] old, int[] fresh, bool better) =>
        Assert.Equal(better, new BianShenData().CheckHaveBetterSpecAttr(Stamp(old), Stamp(fresh)));
}
