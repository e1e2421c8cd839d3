using System.Numerics;
using System.Text.Json;
using ContentBuilder.Core;
using ContentBuilder.Figures;
using Engine;

namespace ContentBuilder.Tests;

public class FigureTests
{
    static readonly string[] s_imp = ["figure imp", "colors leaf=86b44e", "body head=.4 skin=leaf", "legs pants=leaf", "hair style=buns"];

    [Fact]
    public void AFigureRepeatsOneOfAnotherFileInItsOwnColours()
    {
        string[] Others(string name) => name == "imps" ? ["figure big", "ball 0 0 0 9 #ffffff", .. s_imp] : [];
        var original = Figure.Read("imps.txt", s_imp).Single();
        var twin = Figure.Read("twins.txt", ["figure twin", "like imps/imp"], Others).Single();
        Assert.Equal(original.ToMesh().Write(), twin.ToMesh().Write());
        foreach (string unknown in (string[])["imps/nobody", "nowhere/imp", "imp"])
            Assert.Equal(
                2,
                Assert.Throws<ContentException>(() => Figure.Read("twins.txt", ["figure twin", "like " + unknown], Others)).Line
            );
    }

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

    [Fact]
    public void ABodyOnManyNodesIsWholeAtRest()
    {
        var figure = Figure.Read("dragon.txt", ["figure dragon fine", "thing", "dragon pose=rising"]).Single();
        Vector3 Stand(int node) => node < 0 ? default : figure.Nodes[node].Position + Stand(figure.Nodes[node].Parent);
        var corners = figure.Shape.Corners.Select(c => (c.Node, At: c.Position + Stand(c.Node))).ToList();
        var edges = figure
            .Shape.Triangles.Chunk(3)
            .SelectMany(t => ((int, int)[])[(t[0], t[1]), (t[1], t[2])])
            .Select(e => (From: corners[e.Item1], To: corners[e.Item2]))
            .ToList();
        Assert.True(edges.Count(e => e.From.Node != e.To.Node) > 100);
        Assert.All(edges.Where(e => e.From.Node != e.To.Node), e => Assert.True(Vector3.Distance(e.From.At, e.To.At) < 0.3f));
    }

    [Theory]
    [InlineData("legs pants=leaf glitter", "'legs' knows no 'glitter'")]
    [InlineData("fins", "no part is called 'fins'")]
    [InlineData("beard color=mauve", "'mauve' is no colour")]
    [InlineData("hair style=mohawk", "no hair is called 'mohawk'")]
    [InlineData("sweep way=0,0,0;1,2", "'1,2' is no place")]
    public void AFaultInAFigureNamesItsPlace(string part, string message)
    {
        var e = Assert.Throws<ContentException>(() => Figure.Read("imp.txt", [.. s_imp, "", part]));
        Assert.Equal(("imp.txt", 7), (e.File, e.Line));
        Assert.Contains(message, e.Message);
    }

    [Fact]
    public void LumpsGetOneClosedSkin()
    {
        string[] text =
        [
            "figure bean",
            "thing",
            "lump at=0,.5,0 r=.3",
            "lump way=.2,.5,0;.5,.6,0 r=.2,.1 both",
            "lump at=0,.5,.35 r=.15 hole",
            "knead cell=.06",
        ];
        var mesh = Figure.Read("bean.txt", text).Single().ToMesh();
        var edges = mesh.Triangles.Chunk(3).SelectMany(t => new[] { (t[0], t[1]), (t[1], t[2]), (t[2], t[0]) }).ToList();
        Assert.Equal(edges.Count, edges.Distinct().Count());
        Assert.All(edges, e => Assert.Contains((e.Item2, e.Item1), edges));
        Assert.All(mesh.Corners, c => Assert.InRange(c.Position.X, -0.61f, 0.61f));
    }

    [Fact]
    public void AMotionTakesOverClipsAndAddsToThem()
    {
        var motions = MotionText.Read(
            "motions.txt",
            ["motion a", "clip idle 2 loop", "armR: 10+4s1 0 0", "event .5 2", "motion b : a", "clip idle 2 loop +", "armR: 5 0 0"]
        );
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

    [Fact]
    public void AClipCanBeginAsAnotherStands()
    {
        var clips = MotionText.Read(
            "motions.txt",
            [
                "motion a",
                "clip idle 2 loop",
                "armR: 10 0 0",
                "head: 0 0 0 0, .5 9 0 0, 1 0 0 0",
                "clip show 1 + idle",
                "armR: 0 0 0 0, .5 20 0 0, 1 0 0 0",
            ]
        )["a"];
        var show = clips.Single(c => c.Name == "show");
        Assert.Equal(
            (30, 10, false, false),
            (show.Curves["armR.x"].At(0.5f), show.Curves["armR.x"].At(1), show.Curves.ContainsKey("head.x"), show.Loop)
        );
        Assert.Equal(10, clips[0].Curves["armR.x"].At(0.5f));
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
