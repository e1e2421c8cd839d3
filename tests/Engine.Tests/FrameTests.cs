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
            for (var k = 0; k < 7; k++)
                new Node("part", row) { HasRect = true };
            if (i < 200)
                row.Children[5].Add<Text>().Content = "墨玉 12345";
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
        Assert.Equal(0, Allocated(() => Dev.Step()));
    }

    [Fact]
    public void A_finger_that_drags_windows_about_allocates_nothing()
    {
        var ui = NewCanvas().Node;
        var view = Box(ui, "view", 0, 0, 600, 600).Add<ScrollView>();
        view.Content = new Node("content", view.Node) { ExtraSize = new(900, 900) };
        for (var i = 0; i < 9; i++)
            Box(view.Content, "window", i % 3 * 200 - 200, i / 3 * 200 - 200, 150, 150).Add<Canvas>();
        var mark = Box(ui, "mark", 0, 0, 10, 10);
        var frame = 0;
        Assert.Equal(
            0,
            Allocated(() =>
            {
                var way = MathF.Sin(frame++ * 0.1f) * 100;
                Dev.Touch(0, new(320 + way, 569));
                mark.Anchored = new(way, 400);
                Dev.Step();
            })
        );
        Assert.NotEqual(0, view.Content.Anchored.X);
    }

    /// <summary>By 60 frames, once all is warm; the least of several, as the compiler works beside.</summary>
    static long Allocated(Action frame)
    {
        for (var i = 0; i < 200; i++)
            frame();
        var least = long.MaxValue;
        for (var i = 0; i < 5; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var k = 0; k < 60; k++)
                frame();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    [Fact]
    public void A_scene_that_changes_everywhere_fits_a_frame()
    {
        var ui = FullWindow();
        var images = ui.AllBelow<Image>();
        Dev.Step(30);
        var times = new List<double>();
        // a busy machine lets few of them run undisturbed
        for (var frame = 0; frame < 60 || frame < 600 && times.Order().ElementAt(6) > 16; frame++)
        {
            var watch = Stopwatch.StartNew();
            ui.LocalScale = new(1 + frame * 0.001f);
            foreach (var image in images)
                image.Color = new(1, 1, frame / 60f);
            Dev.Step();
            times.Add(watch.Elapsed.TotalMilliseconds);
        }
        times.Sort();
        output.WriteLine($"quick {times[6]:0.00} ms, median {times[30]:0.00} ms, worst {times[^1]:0.00} ms");
        Assert.InRange(times[6], 0, 16);
    }
}
