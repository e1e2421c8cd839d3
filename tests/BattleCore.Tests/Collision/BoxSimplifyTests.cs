/*
 * Checks how PhyBoxSimplify turns boxes into outlines: the boxes are added first, then Simplify
 * returns the shapes. Add puts unit boxes on the x axis, so those at 0 and 1 share the side at x =
 * 0.5.
 */
using Xunit;
using ZylFixLib;

namespace BattleCore.Tests.Collision;

public class BoxSimplifyTests
{
    private readonly PhyBoxSimplify m_simplify = new();

    [Fact]
    public void NeighboursBecomeOneOutline()
    {
        Add("a", 0, 2, true);
        Add("b", 1, 2, true);
        List<MergeShape> shapes = m_simplify.Simplify();
        Assert.All(shapes, shape => Assert.Equal(1, shape.EdgeCount));
        // The shared side is gone and the long sides are joined from -0.5 to 1.5.
        HashSet<string> expected = ["-0.5,-0.5 1.5,-0.5", "-0.5,-0.5 -0.5,0.5", "-0.5,0.5 1.5,0.5", "1.5,-0.5 1.5,0.5"];
        Assert.Equal(expected, shapes.Select(Ends).ToHashSet());
        Assert.Equal(4, shapes.Count);
    }

    /// <summary>
    /// One reason is enough: the first case forbids merging on the same layer, the second allows it
    /// on a different one.
    /// </summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void GatesAndOtherLayersStayWhole(int layer, bool canMerge)
    {
        Add("wall", 0, 2, true);
        Add("GateClose", 1, layer, canMerge);
        MergeShape gate = Assert.Single(m_simplify.Simplify(), shape => shape.m_name == "GateClose");
        Assert.True(gate.m_loop);
    }

    /// <summary>
    /// The ends are sorted so that the direction of an edge does not matter.
    /// </summary>
    private static string Ends(MergeShape shape)
    {
        shape.GetEdge(0, out TSVector2 a, out TSVector2 b);
        return string.Join(" ", new[] { a, b }.OrderBy(p => p.x).ThenBy(p => p.y).Select(p => $"{p.x},{p.y}"));
    }

    private void Add(string name, int x, int layer, bool canMerge) =>
        m_simplify.AddBox(name, new TSVector2(x, 0), TSVector2.right, TSVector2.oneVector, layer, canMerge);
}
