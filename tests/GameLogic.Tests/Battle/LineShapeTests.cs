using System.Numerics;
using Engine;
using GameLogic;
using Xunit;

public class LineShapeTests
{
    static (ComplexLineRenderController Shape, LineView Line) Make()
    {
        var node = new Node("line");
        var line = node.Add<LineView>();
        return (node.Add<ComplexLineRenderController>(), line);
    }

    [Fact]
    public void A_wave_begins_and_ends_where_it_is_told_and_is_highest_in_the_middle()
    {
        var (shape, line) = Make();
        shape.SetPosition(new(0, 0, 0), new(10, 0, 0));
        Assert.Equal(12, line.Points.Length);
        for (int i = 0; i < 12; i++)
            Assert.Equal(10f / 11 * i, line.Points[i].X, 3);
        Assert.Equal(0, line.Points[0].Y, 3);
        Assert.Equal(0, line.Points[11].Y, 3);
        Assert.Equal(0.99f, line.Points[5].Y, 2);
    }

    [Fact]
    public void Lightning_leaps_between_its_ends_and_never_away_from_them()
    {
        var (shape, line) = Make();
        (shape.typeLine, shape.UpdatePos, shape.scaleCircla) = (LineType.ThreeD, true, 0.5f);
        Vector3 from = new(1, 1, 2),
            to = new(5, 1, 9);
        shape.SetPosition(from, to);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            shape.SetPosition(from, to);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(from, line.Points[0]);
        Assert.True(Vector3.Distance(to, line.Points[^1]) < 0.001f);
        var way = Vector3.Normalize(to - from);
        float[] beside = [.. line.Points.ToArray().Select(point => Vector3.Cross(point - from, way).Length())];
        Assert.InRange(beside.Max(), 0.05f, 0.5f * MathF.Sqrt(2));

        shape.SetPosition(from, from);
        Assert.All(line.Points.ToArray(), point => Assert.True(Vector3.Distance(from, point) < 0.001f));
    }
}
