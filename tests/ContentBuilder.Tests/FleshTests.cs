using System.Numerics;
using ContentBuilder.Figures;

namespace ContentBuilder.Tests;

public class FleshTests
{
    [Fact]
    public void LumpsGetOneClosedSkinThatLooksOutwards()
    {
        var clay = new Flesh()
            .Ball(new(0, 0.3f, 0), new(0.3f, 0.2f, 0.25f), Vector3.One, 0)
            .Limb(new(0.2f, 0.3f, 0), new(0.6f, 0.5f, 0.2f), 0.1f, 0.05f, Vector3.One);
        var shape = new Sculptor(1);
        shape.Skin(clay, 0.03f);

        var edges = new HashSet<(int, int)>();
        for (int i = 0; i < shape.Triangles.Count; i += 3)
        for (int k = 0; k < 3; k++)
            Assert.True(edges.Add((shape.Triangles[i + k], shape.Triangles[i + (k + 1) % 3])), "two faces run the same way along an edge");
        Assert.All(edges, e => Assert.Contains((e.Item2, e.Item1), edges));
        Assert.All(shape.Corners, c =>
        {
            Assert.InRange(clay.At(c.Position).Distance, -0.004f, 0.004f);
            Assert.True(clay.At(c.Position + c.Normal * 0.02f).Distance > 0.01f);
        });
    }

    [Fact]
    public void WhoLooksAtClaySeesItsNearSide()
    {
        var clay = new Flesh().Ball(default, new(0.5f), Vector3.One).Ball(new(0, 0, 1), new(0.2f), Vector3.One);
        Assert.Equal(1.2f, clay.Hit(new(0, 0, 4), -Vector3.UnitZ).Z, 0.01f);
        Assert.Equal(0.5f, clay.Hit(new(0, 4, 0), -Vector3.UnitY).Y, 0.01f);
    }
}
