using System.Diagnostics;

namespace Engine.Tests;

public class FrameTests(Xunit.Abstractions.ITestOutputHelper output) : EngineTest
{
    /// <summary>A window full of rows: 5,000 nodes, 1,500 of them with a picture, 200 texts.</summary>
    static Node FullWindow()
    {
        var ui = NewCanvas().Node;
        for (var i = 0; i < 500; i++)
        {
            var row = Box(ui, "row", i % 10 * 60 - 270, i / 10 * 20 - 500, 56, 18);
            Box(row, "icon", -20, 0, 16, 16).Get<Image>()!.Kind = ImageKind.Sliced;
            Box(row, "mark", 20, 0, 10, 10);
            for (var k = 0; k < 7; k++) new Node("part", row) { HasRect = true };
            if (i < 200) row.Children[5].Add<Text>().Content = "墨玉 12345";
        }
        return ui;
    }

    [Fact]
    public void A_still_scene_allocates_nothing()
    {
        var ui = FullWindow();
        var view = Box(ui, "view", 0, 0, 300, 300).Add<ScrollView>();
        view.Content = new Node("content", view.Node) { ExtraSize = new(300, 600) };
        view.Node.Add<LayoutGroup>();
        new Node().Add<Camera>();
        Dev.Step(200);
        var least = long.MaxValue;
        for (var i = 0; i < 5; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Dev.Step(60);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }

    [Fact]
    public void A_scene_that_changes_everywhere_fits_a_frame()
    {
        var ui = FullWindow();
        var images = ui.AllBelow<Image>();
        Dev.Step(30);
        var times = new List<double>();
        for (var frame = 0; frame < 60; frame++)
        {
            var watch = Stopwatch.StartNew();
            ui.LocalScale = new(1 + frame * 0.001f);
            foreach (var image in images) image.Color = new(1, 1, frame / 60f);
            Dev.Step();
            times.Add(watch.Elapsed.TotalMilliseconds);
        }
        times.Sort();
        output.WriteLine($"quick {times[6]:0.00} ms, median {times[30]:0.00} ms, worst {times[^1]:0.00} ms");
        Assert.InRange(times[6], 0, 16);
    }
}
