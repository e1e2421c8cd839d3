using System.Text.Json;
using ContentBuilder.Core;
using ContentBuilder.Figures;
using Engine;

namespace ContentBuilder.Tests;

public class FigureTests
{
    static readonly string[] s_imp = ["figure imp", "colors leaf=86b44e", "body head=.4 skin=leaf", "legs pants=leaf", "hair style=buns"];

    [Fact]
    public void AMeshSurvivesItsFileAndEveryCornerHangsOnANode()
    {
        var figure = Figure.Read("imp.txt", s_imp).Single();
        byte[] bytes = figure.ToMesh().Write();
        Assert.Equal(bytes, Figure.Read("imp.txt", s_imp).Single().ToMesh().Write());

        var mesh = MeshFile.Read(bytes);
        Assert.Equal(figure.Nodes.Select(n => n.Name), mesh.Nodes);
        Assert.All(mesh.Corners, c => Assert.InRange(c.Node, 0, mesh.Nodes.Count - 1));
        Assert.All(mesh.Corners, c => Assert.InRange(c.Normal.Length(), 0.97f, 1.03f));
        Assert.NotEmpty(mesh.Triangles);
    }

    [Theory]
    [InlineData("legs pants=leaf glitter", "'legs' knows no 'glitter'")]
    [InlineData("fins", "no part is called 'fins'")]
    [InlineData("beard color=mauve", "'mauve' is no colour")]
    [InlineData("hair style=mohawk", "no hair is called 'mohawk'")]
    public void AFaultInAFigureNamesItsPlace(string part, string message)
    {
        var e = Assert.Throws<ContentException>(() => Figure.Read("imp.txt", [.. s_imp, "", part]));
        Assert.Equal(("imp.txt", 7), (e.File, e.Line));
        Assert.Contains(message, e.Message);
    }

    [Fact]
    public void AMotionTakesOverClipsAndAddsToThem()
    {
        var motions = MotionText.Read("motions.txt", ["motion a", "clip idle 2 loop", "armR: 10+4s1 0 0", "event .5 2", "motion b : a", "clip idle 2 loop +", "armR: 5 0 0"]);
        float Of(string motion, float t) => motions[motion].Single().Curves["armR.x"].At(t);
        Assert.Equal((14, 19), (Of("a", 0.25f), Of("b", 0.25f)));

        using var json = JsonDocument.Parse(motions["b"].Single().Write());
        var track = json.RootElement.GetProperty("tracks").EnumerateArray().Single();
        Assert.Equal(("armR", "LocalEuler.x"), (track.GetProperty("node").GetString(), track.GetProperty("member").GetString()));
        var keys = track.GetProperty("keys").EnumerateArray().ToList();
        Assert.Equal((0, 2), (keys[0][0].GetDouble(), keys[^1][0].GetDouble()));
        Assert.Equal(keys[0][1].GetDouble(), keys[^1][1].GetDouble());
        Assert.Equal("[[1,2]]", json.RootElement.GetProperty("events").GetRawText());
    }

    [Theory]
    [InlineData("clip idle 1", 1)]
    [InlineData("motion a\nclip idle 1\narmR: 4x1 0 0", 3)]
    [InlineData("motion a\nclip idle 1\narmR: 0 1 2, 1 1 2", 3)]
    [InlineData("motion a : b", 1)]
    public void AFaultInAMotionNamesItsPlace(string text, int line)
    {
        var e = Assert.Throws<ContentException>(() => MotionText.Read("motions.txt", text.Split('\n')));
        Assert.Equal(("motions.txt", line), (e.File, e.Line));
    }
}
