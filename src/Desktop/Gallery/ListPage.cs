/*
 * Shows a list of ten thousand rows that is served by a few reused row nodes. Build sets up a
 * clipped vertical scroll view, gives the RecyclingList two templates made by Row, and passes Init
 * a callback. The callback takes a row for an index, fills in its label, icon and click, and
 * returns it.
 */
using System.Numerics;
using Engine;

namespace Desktop.Gallery;

sealed class ListPage : IPage
{
    const int Count = 10_000;

    public string Name => "列表";

    public void Build(Node page)
    {
        var view = Make.Box(page, "list", 0, 0, 504, 800);
        view.Add<Image>().Color = new(0, 0, 0, 0.05f);
        view.Add<ClipArea>();
        var scroll = view.Add<ScrollView>();
        scroll.Horizontal = false;
        // Anchored along the whole top edge of the view, so it is as wide as the view and hangs
        // from its top.
        var content = scroll.Content = new Node("content", view)
        {
            AnchorLow = new(0, 1),
            AnchorHigh = Vector2.One,
            ExtraSize = default,
        };
        var list = view.Add<RecyclingList>();
        // The node names, which Make.Part takes from the part, are the keys that Take is called
        // with below.
        list.Templates = [Row(content, "row", 74), Row(content, "row-new", 104)];

        var track = Make.Box(page, "scroll bar", 512, 0, 12, 800).Add<Image>();
        track.Color = Make.Hex(0x12343d, 0.25f);
        var bar = track.Node.Add<ScrollBar>();
        var knob = Make.Part(track.Node, "knob", 0, 0, 28, 28);
        knob.Node.Pivot = new(0.5f);
        knob.Node.AnchorLow = new(0.5f, 1);
        knob.Node.AnchorHigh = new(0.5f, 1);
        knob.Node.Anchored = default;
        (bar.Handle, bar.View) = (knob.Node, scroll);

        var picked = Make.Text(page, $"{Count:N0} 行 rows", 180, 822, 340, 50, 18, Make.Faint, Align.MiddleRight);
        list.Init(Count, index =>
        {
            // Every tenth row uses the taller template: index 9 is row 10, index 19 is row 20. A
            // null from Take is passed straight back.
            var row = list.Take(index % 10 == 9 ? "row-new" : "row");
            if (row is null)
                return null;
            row.Node.Find("label")!.Get<Text>()!.Content = $"第 {index + 1} 行  row {index + 1}";
            row.Node.Find("icon")!.Get<Image>()!.Sprite = Assets.Load<Sprite>("UI/Icons/" + icons[index % icons.Length]);
            var button = row.Node.Get<Button>()!;
            // A reused row still carries the handler of its last use, so without Clear the
            // handlers would pile up. The new one reads row.Index at the time of the click.
            button.Clicked.Clear();
            button.Clicked.Add(() => picked.Content = $"第 {row.Index + 1} 行 row {row.Index + 1}");
            return row;
        });
        // Indices start at 0, so 4999 is the row labelled 5000.
        Make.Button(page, "secondary", "跳转 5000", 0, 816, 170, 60, () => list.ScrollTo(4999));
    }

    static readonly string[] icons = ["sword", "gem", "pill", "scroll", "mail", "chest", "feather"];

    /// <summary>
    /// The callback in Build looks up the names "icon" and "label" given here. The icon is centred:
    /// at height 74 it starts at 12, at 104 it starts at 27.
    /// </summary>
    static Node Row(Node content, string part, float height)
    {
        var row = Make.Part(content, part, 0, 0, 500, height, catches: true).Node;
        row.Add<Button>();
        Make.Icon(row, "sword", 12, height / 2 - 25, 50).Node.Name = "icon";
        Make.Text(row, "", 78, 0, 400, height, 20, Make.Ink, Align.MiddleLeft).Node.Name = "label";
        return row;
    }
}
