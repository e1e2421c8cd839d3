namespace Engine.Tests;

public class CanvasTests : EngineTest
{
    [Theory]
    [InlineData(1080, 2340, 0, 640, 1386.7f)]
    [InlineData(640, 1138, 0, 640, 1138)]
    [InlineData(1600, 1138, 1, 1600, 1138)]
    public void The_canvas_keeps_its_design_width_or_height(int width, int height, float match, float canvasWidth, float canvasHeight)
    {
        Dev.Boot(new("", AppMode.Headless, "", "", width, height), () => { });
        var camera = new Node("eye") { Position = new(10, 20, 30), LocalEuler = new(0, 90, 0) }.Add<Camera>();
        var canvas = NewCanvas();
        (canvas.Match, canvas.Camera) = (match, camera);
        Assert.Equal((canvasWidth, canvasHeight), (canvas.Node.Rect.W, MathF.Round(canvas.Node.Rect.H, 1)));
        Assert.True(Vector3.Distance(new(110, 20, 30), canvas.Node.Position) < 1e-3f);
        var corner = Box(canvas.Node, "corner", canvasWidth / 2 - 20, canvasHeight / 2 - 20, 30, 30);
        Assert.Equal(width - 20f * width / canvasWidth, camera.ToScreen(corner.Position).X, 0.5f);
        corner.Add<Button>();
        Assert.Null(Dev.Click("corner"));
    }

    [Theory]
    [InlineData(640, 1138, 640)]
    [InlineData(1600, 900, 506)]
    [InlineData(1200, 900, 506)]
    public void A_wide_window_has_the_screen_in_its_middle_and_is_pressed_where_it_shows_something(int width, int height, int wide)
    {
        Dev.Boot(new("", AppMode.Headless, "", "", width, height, 9 / 16f), () => { });
        Assert.Equal((wide, height), (Screen.Width, Screen.Height));
        // then the player gives it other shapes
        foreach (var (w, h) in ((int, int)[])[(width, height), (1920, 1080), (3440, 1440), (600, 1600)])
        {
            var place = Surface.Fit(0, w, h);
            Assert.InRange(w - 2 * place.X - place.Width, 0, 1);
            Assert.InRange(h - 2 * place.Y - place.Height, 0, 1);
            Assert.True(place.X == 0 || place.Y == 0);
            var corner = place.ToLogical(new(place.X + place.Width, place.Y + place.Height));
            Assert.True(Vector2.Distance(new(Screen.Width, Screen.Height), corner) < 2, $"{w} x {h}: {corner}");
            Assert.Equal(Vector2.Zero, place.ToLogical(new(place.X, place.Y)));
        }
    }

    [Fact]
    public void Pictures_join_only_where_their_order_allows()
    {
        var canvas = NewCanvas();
        var (paper, ink) = (new Material(), new Material());
        Picture("a", 0, paper);
        Picture("b", 0, ink);
        Picture("beside", 200, paper);
        Picture("on top", 10, paper);
        Picture("far ink", -200, ink);
        Assert.Equal([("a", 2), ("b", 2), ("on top", 1)], Drawn());

        var inner = new Node("window", canvas.Node).Add<Canvas>();
        Box(inner.Node, "inside", 0, 0, 10, 10).Get<Image>()!.Material = paper;
        Picture("after", -200, paper);
        Assert.Equal([("a", 2), ("b", 2), ("on top", 1), ("inside", 1), ("after", 1)], Drawn());
        (inner.OwnOrder, inner.Order) = (true, 50);
        Assert.Equal(50, inner.Order);
        Assert.Equal([("a", 2), ("b", 2), ("on top", 2), ("inside", 1)], Drawn());

        void Picture(string name, float x, Material material) => Box(canvas.Node, name, x, 0, 100, 100).Get<Image>()!.Material = material;
        (string Name, int Quads)[] Drawn() => [.. Dev.Queue(canvas.Eye).Select(item => (item.Source.Name, item.Mesh.Corners.Count / 4))];
    }

    [Fact]
    public void Clips_and_fades_count_through_inner_canvases()
    {
        var canvas = NewCanvas();
        var view = new Node("view", canvas.Node) { ExtraSize = new(100, 100) };
        view.Add<ClipArea>();
        var group = view.Add<Group>();
        group.Alpha = 0.5f;
        var inner = new Node("inner", view) { ExtraSize = new(100, 100) };
        inner.Add<Canvas>();
        var half = Box(inner, "half", 50, 0, 40, 40);
        Box(inner, "gone", 300, 0, 40, 40);
        var item = Assert.Single(Dev.Queue(canvas.Eye));
        Assert.Equal(100, item.Clip!.Value.W);
        Assert.Equal(0.5f, item.Mesh.Corners[0].Color.A);
        half.Anchored = default;
        group.Alpha = 1;
        item = Assert.Single(Dev.Queue(canvas.Eye));
        Assert.Null(item.Clip);
        Assert.Equal(1, item.Mesh.Corners[0].Color.A);
        view.Active = false;
        Assert.Empty(Dev.Queue(canvas.Eye));
    }

    [Fact]
    public void A_sort_group_stands_in_the_queue_as_one()
    {
        var camera = new Node().Add<Camera>();
        View("under", null, 5);
        View("over", null, 7);
        var group = new Node("group").Add<SortGroup>();
        group.Order = 6;
        View("second", group.Node, 90);
        View("first", group.Node, -90);
        Assert.Equal(["under", "first", "second", "over"], Dev.Queue(camera).Select(item => item.Source.Name));
        group.Enabled = false;
        Assert.Equal(["first", "under", "over", "second"], Dev.Queue(camera).Select(item => item.Source.Name));

        static void View(string name, Node? parent, int order)
        {
            var text = new Node(name, parent).Add<TextView>();
            (text.Content, text.Order) = ("8", order);
        }
    }

    [Fact]
    public void What_has_no_camera_lies_over_everything()
    {
        var camera = new Node().Add<Camera>();
        camera.Order = 99;
        var seen = NewCanvas(5000);
        seen.Camera = camera;
        Box(seen.Node, "below", 0, 0, 100, 100).Add<Button>();
        var over = NewCanvas();
        Box(over.Node, "over", 0, 0, 50, 50).Add<Button>();
        Assert.Equal("covered by UI/over", Dev.Click("below"));
        Assert.Null(Dev.Click("over"));
        var sprite = new Node("sprite", over.Node) { Layer = 6 }.Add<TextView>();
        sprite.Content = "9";
        Assert.DoesNotContain(Dev.Queue(camera), item => ReferenceEquals(item.Source, sprite));
        Assert.Contains(Dev.Queue(over.Eye), item => ReferenceEquals(item.Source, sprite));
    }

    [Fact]
    public void Borders_keep_their_size()
    {
        var texture = new Texture();
        var sprite = new Sprite
        {
            Texture = texture,
            Size = new(30, 30),
            Uv = new(0.25f, 0.25f, 0.5f, 0.5f),
            Border = new(10, 10, 10, 10),
            Room = new(3, 3, 3, 3),
        };
        var canvas = NewCanvas();
        var image = Box(canvas.Node, "image", 0, 0, 200, 100).Get<Image>()!;
        (image.Sprite, image.Kind) = (sprite, ImageKind.Sliced);
        var corners = Assert.Single(Dev.Queue(canvas.Eye)).Mesh.Corners;
        Assert.Equal(36, corners.Count);
        Assert.Equal((-103f, 103f), (corners.Min(c => c.Position.X), corners.Max(c => c.Position.X)));
        Assert.Contains(corners, c => MathF.Abs(c.Position.X + 90) < 0.01f && MathF.Abs(c.Uv.X - (0.25f + 0.25f / 3)) < 0.001f);
        (image.Kind, image.Fill, image.Way) = (ImageKind.Filled, 0.25f, FillWay.Right);
        corners = Assert.Single(Dev.Queue(canvas.Eye)).Mesh.Corners;
        Assert.Equal((-100f, -50f), (corners.Min(c => c.Position.X), corners.Max(c => c.Position.X)));
        image.NativeSize();
        Assert.Equal(new Vector2(30, 30), image.Node.ExtraSize);
    }

    [Fact]
    public void Scripts_play_and_say_where_they_fail()
    {
        var canvas = NewCanvas();
        var label = Box(canvas.Node, "go", 0, 0, 100, 50).Add<Text>();
        label.Node.Get<Image>()!.Enabled = false;
        label.Content = "one";
        label.Node.Add<Button>().Clicked.Add(() => label.Content = "two");
        var heard = "";
        Dev.Word("server", line => heard = line);
        Assert.Equal(0, Play("click \"one\"\nuntil \"two\" 1\ngone \"one\"\nserver drop 7\nwait 0.1\nquit\nclick nowhere"));
        Assert.Equal("drop 7", heard);
        Assert.Equal(1, Play("# a remark\n\nclick nowhere\nserver never"));
        Assert.Contains(Said, text => text.Contains("play.txt(3): click nowhere: nowhere is not shown"));
        Assert.Equal(1, Play("until \"three\" 0.2"));
        Assert.Equal(1, Play("nonsense"));
        Assert.Equal("drop 7", heard);
        File.WriteAllText(Path.Combine(Folder, "tell.steps"), "server {0}\nclick {0}");
        Assert.Equal(1, Play("do tell nobody\nserver never"));
        Assert.Equal("nobody", heard);
        Assert.Contains(Said, text => text.Contains("tell.steps(2): click nobody: nobody is not shown"));
        label.Node.Get<Button>()!.Clicked.Add(() => throw new InvalidOperationException("inside"));
        Assert.Equal(1, Play("click go"));

        int Play(string text)
        {
            var file = Path.Combine(Folder, "play.txt");
            File.WriteAllText(file, text);
            return Dev.Play(file);
        }
    }
}
