namespace Engine.Tests;

public class ListTests : EngineTest
{
    readonly List<string> data = [];
    readonly RecyclingList list;
    readonly Node content;

    public ListTests()
    {
        var ui = NewCanvas().Node;
        var view = Box(ui, "view", 0, 0, 300, 400);
        var scroll = view.Add<ScrollView>();
        content = scroll.Content = new Node("content", view)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = new(1, 1),
            ExtraSize = default,
        };
        list = view.Add<RecyclingList>();
        list.Templates = [Box(content, "row", 0, 0, 300, 50), Box(content, "tall", 0, 0, 300, 90)];
    }

    ListRow? Row(int index)
    {
        if (index >= data.Count)
            return null;
        var row = list.Take(data[index] == "tall" ? "tall" : "row");
        row!.Node.Name = data[index];
        return row;
    }

    int Shown => content.Children.Count(c => c.Active);

    [Fact]
    public void A_missing_row_ends_the_list_until_the_next_refresh()
    {
        list.Init(int.MaxValue, Row);
        Assert.Equal((0, 0f), (Shown, content.Rect.H));
        data.AddRange(["a", "b", "tall"]);
        list.Refresh();
        Assert.Equal((3, 190f), (Shown, content.Rect.H));
        Assert.Equal("tall", list.Built(2)!.Node.Name);
        data.RemoveRange(1, 2);
        list.Refresh();
        Assert.Equal((1, 50f), (Shown, content.Rect.H));
    }

    [Fact]
    public void Ten_thousand_rows_need_a_dozen()
    {
        for (var i = 0; i < 10_000; i++)
            data.Add(i % 10 == 9 ? "tall" : $"row {i}");
        list.Init(data.Count, Row);
        Assert.InRange(content.Children.Count, 10, 20);
        var first = list.Built(0);
        list.Refresh();
        Assert.Same(first, list.Built(0));
        list.ScrollTo(5000);
        var row = list.Built(5000)!;
        Assert.Equal("row 5000", row.Node.Name);
        Assert.Equal(200, content.Parent!.ToLocal(row.Node.ToWorld(new(0, 25, 0))).Y, 0.1f);
        for (var i = 0; i < 100; i++)
        {
            content.Anchored -= new Vector2(0, 700);
            Dev.Step();
        }
        list.ScrollTo(-1);
        list.ScrollTo(9_999);
        Assert.NotNull(list.Built(9_999));
        Assert.InRange(content.Children.Count, 10, 50);
        data.RemoveRange(3, data.Count - 3);
        list.Refresh();
        Assert.Equal((3, 0f), (Shown, content.Anchored.Y));
        Dev.Step(5);
        Assert.Equal(3, Shown);
        Assert.Empty(Dev.Faults);
    }

    [Fact]
    public void A_row_may_grow_and_the_others_make_room()
    {
        data.AddRange(["a", "b", "c"]);
        list.Init(3, Row);
        list.Built(0)!.Node.ExtraSize = new(300, 120);
        list.Resized(0);
        Assert.Equal(220, content.Rect.H);
        Assert.Equal(-120 - 25, list.Built(1)!.Node.Anchored.Y);
        data.Add("d");
        list.SetCount(4, toStart: false);
        Assert.Equal(4, Shown);
    }
}
