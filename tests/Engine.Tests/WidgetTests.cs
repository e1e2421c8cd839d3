namespace Engine.Tests;

public class WidgetTests : EngineTest
{
    [Fact]
    public void The_window_in_front_takes_the_click()
    {
        var ui = NewCanvas().Node;
        var low = Window(ui, "low", 1000);
        var clicks = 0;
        var button = Box(low, "button", 0, 0, 200, 60);
        button.Add<Button>().Clicked.Add(() => clicks++);
        var label = new Node("label", button) { ExtraSize = new(100, 30) };
        label.Add<Text>().Content = "Go";
        var high = Window(ui, "high", 1050);
        var veil = Box(high, "veil", 0, 0, 640, 1138);
        veil.Get<Image>()!.Color = new(0, 0, 0, 0.01f);
        Assert.Equal("covered by UI/high/veil", Dev.Click("low/button"));
        Assert.Equal(0, clicks);
        high.Active = false;
        Assert.Null(Dev.Click("button"));
        Assert.Null(Dev.Click("\"Go\""));
        Assert.Equal(2, clicks);
        label.Add<Button>();
        Assert.Null(Dev.Click("label"));
        Assert.Equal(3, clicks);
        label.Get<Button>()!.Interactable = false;
        Dev.Click("label");
        Assert.Equal(3, clicks);
    }

    [Fact]
    public void Beside_the_screen_one_presses_what_fills_it_and_nothing_else()
    {
        var ui = NewCanvas().Node;
        var pressed = new List<string>();
        foreach (var (name, height) in ((string, int)[])[("veil", 1138), ("tab", 90)])
            Box(ui, name, 0, 0, 640, height).Add<Button>().Clicked.Add(() => pressed.Add(name));
        foreach (var at in (Vector2[])[new(-300, 800), new(900, 800), new(-300, 569), new(300, 569)])
        {
            Dev.Touch(0, at);
            Dev.Step();
            Dev.Touch(0, null);
            Dev.Step();
        }
        Assert.Equal(["veil", "veil", "tab"], pressed);
    }

    static Node Window(Node ui, string name, int order)
    {
        var node = new Node(name, ui)
        {
            AnchorLow = default,
            AnchorHigh = Vector2.One,
            ExtraSize = default,
        };
        var canvas = node.Add<Canvas>();
        (canvas.OwnOrder, canvas.Order) = (true, order);
        return node;
    }

    [Fact]
    public void A_drag_on_a_button_moves_its_list()
    {
        var ui = NewCanvas().Node;
        var view = Box(ui, "view", 0, 0, 300, 400);
        view.Add<ClipArea>();
        var scroll = view.Add<ScrollView>();
        scroll.Horizontal = false;
        var content = scroll.Content = new Node("content", view)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = new(1, 1),
            Pivot = new(0.5f, 1),
            ExtraSize = new(0, 1000),
            Anchored = default,
        };
        var clicks = 0;
        var button = Box(content, "button", 0, 300, 200, 60);
        button.Add<Button>().Clicked.Add(() => clicks++);
        var before = content.Anchored.Y;
        Assert.Null(Dev.Drag("button", new(0, 60)));
        Assert.True(content.Anchored.Y > before + 30);
        Assert.Equal(0, clicks);
        scroll.Stop();
        Dev.Drag("button", new(60, 0));
        Assert.Equal(0, content.Anchored.X);
        Dev.Step(200);
        content.Anchored = new(0, 5000);
        Dev.Step(200);
        Assert.Equal(600, content.Anchored.Y, 0.6f);
    }

    [Fact]
    public void Hidden_and_clipped_things_catch_nothing()
    {
        var ui = NewCanvas().Node;
        var view = new Node("view", ui) { ExtraSize = new(100, 100) };
        view.Add<ClipArea>();
        var far = Box(view, "far", 0, 300, 50, 50);
        far.Add<Button>();
        Assert.Contains("no touch", Dev.Click("far"));
        far.Anchored = default;
        Assert.Null(Dev.Click("far"));
        var group = view.Add<Group>();
        group.CatchesTouches = false;
        Assert.Contains("no touch", Dev.Click("far"));
        group.CatchesTouches = true;
        far.LocalScale = default;
        Assert.Contains("no touch", Dev.Click("far"));
    }

    [Fact]
    public void Events_come_in_order_and_end_with_the_target()
    {
        var ui = NewCanvas().Node;
        var box = Box(ui, "box", 0, 0, 100, 100);
        var told = new List<PointerKind>();
        var events = box.Add<PointerEvents>();
        foreach (var kind in new[] { PointerKind.Enter, PointerKind.Down, PointerKind.Up, PointerKind.Click, PointerKind.Exit })
            events.Add(kind, _ => told.Add(kind));
        Dev.Click("box");
        Assert.Equal([PointerKind.Enter, PointerKind.Down, PointerKind.Up, PointerKind.Click, PointerKind.Exit], told);
        told.Clear();
        Dev.Touch(1, new(320, 569));
        Dev.Step();
        Assert.Equal(1, Input.Pointers.Single().Id);
        box.Active = false;
        Dev.Touch(1, null);
        Dev.Step();
        Assert.Equal([PointerKind.Enter, PointerKind.Down], told);
        Assert.Empty(Input.Pointers);
    }

    [Fact]
    public void The_toggle_going_off_reports_first()
    {
        var ui = NewCanvas().Node;
        var set = ui.Add<ToggleSet>();
        var told = "";
        var a = Toggle("A", -100);
        var b = Toggle("B", 100);
        a.SetSilently(true);
        Assert.Null(Dev.Click("B"));
        Assert.Equal("A=False B=True ", told);
        b.Value = true;
        Dev.Click("B");
        Assert.Equal("A=False B=True ", told);
        Assert.True(b.Value);

        Toggle Toggle(string name, float x)
        {
            var toggle = Box(ui, name, x, 0, 80, 80).Add<Toggle>();
            toggle.Group = set;
            toggle.Changed.Add(on => told += $"{name}={on} ");
            return toggle;
        }
    }

    [Fact]
    public void A_slider_follows_the_finger_within_its_range()
    {
        var ui = NewCanvas().Node;
        var slider = Box(ui, "slider", 0, 0, 200, 40).Add<Slider>();
        (slider.Min, slider.Max) = (10, 20);
        Assert.Equal(10, slider.Value);
        Dev.Click("slider");
        Assert.Equal(15, slider.Value, 0.01f);
        Dev.Drag("slider", new(400, 0));
        Assert.Equal(20, slider.Value);
        var raised = 0;
        slider.Changed.Add(_ => raised++);
        slider.Value = 99;
        Assert.Equal(0, raised);
    }

    [Fact]
    public void A_field_takes_letters_and_keeps_keys_from_the_game()
    {
        var ui = NewCanvas().Node;
        var field = Box(ui, "field", 0, 0, 200, 40).Add<TextField>();
        field.Label = new Node("label", field.Node).Add<Text>();
        field.Label.CatchesTouches = false;
        field.Limit = 4;
        EditEnd? ended = null;
        field.Ended.Add(end => ended = end);
        Dev.Click("field");
        Dev.Type("墨玉go!");
        Assert.Equal("墨玉go", field.Value);
        Assert.Equal("墨玉go", field.Label.Content);
        Dev.Press(Key.Left);
        Dev.Press(Key.Backspace);
        Assert.Equal("墨玉o", field.Value);
        Assert.False(Input.Held(Key.A));
        Dev.Press(Key.Enter);
        Assert.Equal(new EditEnd("墨玉o", true), ended);
        field.SetSilently("ab玉");
        var left = field.Label.Node;
        (left.Pivot, left.Anchored, left.ExtraSize) = (new(0, 0.5f), new(-90, 0), new(180, 30));
        Dev.Touch(0, new(320 - 90 + 1, 569));
        Dev.Step();
        Dev.Touch(0, null);
        Dev.Step();
        Dev.Type("<");
        Assert.Equal("<ab玉", field.Value);
        (field.Label.Align, left.ExtraSize) = (Align.MiddleLeft, new(180, 80));
        Dev.Step();
        Assert.Equal(-40, left.Find("caret")!.Anchored.Y, 0.01f);
        field.Focus();
        Device.Clipboard = ""; // or a picture
        Hands.Keys.Add(Key.Control);
        Dev.Press(Key.V);
        Hands.Keys.Remove(Key.Control);
        Assert.Equal("<ab玉", field.Value);
        Dev.Type("x");
        Assert.Equal("x", field.Value);
        Dev.Touch(0, new(5, 5));
        Dev.Step();
        Assert.Equal(new EditEnd("x", false), ended);
        Dev.Touch(0, null);
    }

    [Fact]
    public void A_long_text_moves_with_the_cursor_and_can_be_selected()
    {
        var ui = NewCanvas().Node;
        TextField[] fields = [.. new[] { 50, -50 }.Select(y => Box(ui, "field", 0, y, 200, 40).Add<TextField>())];
        foreach (var field in fields)
        {
            field.Label = new Node("label", field.Node) { ExtraSize = new(180, 30) }.Add<Text>();
            (field.Label.CatchesTouches, field.Label.Align) = (false, Align.MiddleLeft);
        }
        var (first, label) = (fields[0], fields[0].Label!);
        first.Focus();
        Dev.Type("wider than the field that it is written in");
        Dev.Step();
        Assert.InRange(label.Cursors()[^1].X, label.Node.Rect.X, label.Node.Rect.Right);
        Dev.Press(Key.Home);
        Assert.Equal(label.Node.Rect.X, label.Cursors()[0].X, 0.01f);
        Dev.Hold(Key.Shift, true);
        for (var i = 0; i < 6; i++)
            Dev.Press(Key.Right);
        Dev.Hold(Key.Shift, false);
        Dev.Type("W");
        Assert.Equal("Wthan the field that it is written in", first.Value);
        Dev.Press(Key.Tab);
        Dev.Type("next");
        Assert.Equal("next", fields[1].Value);
    }

    [Fact]
    public void A_column_counts_only_what_is_shown()
    {
        var ui = NewCanvas().Node;
        var column = new Node("column", ui) { ExtraSize = new(200, 0) };
        var group = column.Add<LayoutGroup>();
        (group.Kind, group.Spacing) = (LayoutKind.Column, new(10));
        column.Add<FitSize>().Height = true;
        var first = Box(column, "a", 0, 0, 50, 20);
        Box(column, "b", 0, 0, 50, 30).Active = false;
        var last = Box(column, "c", 0, 0, 50, 40);
        Layout.Now(column);
        Assert.Equal(70, column.Rect.H);
        Assert.Equal(new Vector2(25, -50), last.Anchored);
        EngineObject.Destroy(first);
        Layout.Now(column);
        Assert.Equal(40, column.Rect.H);
        new Node("d", column) { ExtraSize = new(50, 50) }
            .Add<LayoutItem>()
            .Ignore = true;
        Box(column, "e", 0, 0, 50, 15);
        Dev.Step();
        Assert.Equal(65, column.Rect.H);
    }

    [Fact]
    public void What_moves_inside_a_group_goes_on_moving()
    {
        var column = new Node("column", NewCanvas().Node) { ExtraSize = new(200, 200) };
        column.Add<LayoutGroup>().Kind = LayoutKind.Column;
        var child = Box(column, "child", 0, 0, 50, 20);
        Dev.Step();
        Tween.Move(child, child.LocalPosition + new Vector3(60, 0, 0), 0.5f);
        Dev.Step(40);
        Assert.Equal(85, child.Anchored.X, 0.01f);
        child.ExtraSize = new(50, 30);
        Dev.Step();
        Assert.Equal(25, child.Anchored.X);
    }

    [Fact]
    public void The_wheel_moves_the_view_under_the_mouse()
    {
        var view = Box(NewCanvas().Node, "view", 0, 0, 300, 300).Add<ScrollView>();
        view.Content = new Node("content", view.Node)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = Vector2.One,
            Pivot = new(0.5f, 1),
            ExtraSize = new(0, 900),
        };
        view.Wheel(-1);
        Assert.Equal(80, view.Content.Anchored.Y);
        view.Wheel(-50);
        Assert.Equal(600, view.Content.Anchored.Y);
        view.Wheel(99);
        Assert.Equal(0, view.Content.Anchored.Y);
        (view.Horizontal, view.Vertical) = (false, false); // a reel that runs by itself
        view.Wheel(3);
        Assert.Equal(default, view.Content.Anchored);
    }

    [Fact]
    public void A_column_rests_on_whole_entries_and_a_click_brings_them_into_sight()
    {
        var view = Box(NewCanvas().Node, "view", 0, 0, 300, 282).Add<ScrollView>();
        view.Node.Add<ClipArea>();
        (view.Horizontal, view.Step) = (false, 94);
        var content = view.Content = new Node("content", view.Node)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = Vector2.One,
            Pivot = new(0.5f, 1),
            ExtraSize = new(0, 940),
            Anchored = new(0, 120),
        };
        Dev.Step(200);
        Assert.Equal(94, content.Anchored.Y, 0.1f);

        var clicks = 0;
        var last = Box(content, "last", 0, -420, 200, 60);
        last.Add<Button>().Clicked.Add(() => clicks++);
        Assert.Null(Dev.Click("last"));
        Assert.Equal(1, clicks);
        Assert.Equal(658, content.Anchored.Y, 0.1f);
    }

    [Fact]
    public void Rows_share_what_is_left_and_grids_break()
    {
        var ui = NewCanvas().Node;
        var row = new Node("row", ui) { ExtraSize = new(300, 50) };
        row.Add<LayoutGroup>().Spacing = new(10, 0);
        Box(row, "a", 0, 0, 100, 20);
        var wide = Box(row, "b", 0, 0, 10, 20);
        wide.Add<LayoutItem>().Stretch = new(1, 1);
        var grid = new Node("grid", ui) { ExtraSize = new(250, 0) };
        var cells = grid.Add<LayoutGroup>();
        (cells.Kind, cells.Cell, cells.Spacing) = (LayoutKind.Grid, new(70, 70), new(10, 10));
        grid.Add<FitSize>().Height = true;
        for (var i = 0; i < 7; i++)
            Box(grid, "cell", 0, 0, 1, 1);
        Dev.Step();
        Assert.Equal(new Vector2(190, 50), wide.ExtraSize);
        Assert.Equal(230, grid.Rect.H);
        Assert.Equal(new Vector2(35, -195), grid.Children[6].Anchored);
    }
}
