/*
 * Lays out the controls a player can press, drag or type into, each wired to report what happened.
 * Build places them from top to bottom and holds the one line of text, said, that the reports go
 * to. The private helpers each build one kind of control out of Make's parts and mostly return it,
 * so that Build can attach the handler; AddStrip takes the Say function instead, as it wires its
 * own buttons.
 */
using System.Numerics;
using Engine;

namespace Desktop.Gallery;

sealed class WidgetPage : IPage
{
    public string Name => "控件";

    public void Build(Node page)
    {
        var said = Make.Text(page, "按一下 Press something", 0, 862, 528, 30, 17, Make.Faint);
        void Say(string what) => said.Content = what;

        Make.Head(page, "Button: 正常, 停用 normal, off", 0);
        var y = 30f;
        foreach (var kind in new[] { "primary", "secondary", "danger" })
        {
            Make.Button(page, kind, "确定 " + kind, 8, y, 250, 62, () => Say("点击 clicked: " + kind));
            // The word "never" would appear only if a button that is turned off still raised its
            // click.
            Make.Button(page, kind, "停用 " + kind, 270, y, 250, 62, () => Say("never")).Interactable = false;
            y += 74;
        }

        Make.Head(page, "Toggle, ToggleSet", 258);
        var check = Toggle(page, "check", 8, 288, 34, "勾选 check");
        check.Changed.Add(on => Say($"check: {on}"));
        Toggle(page, "switch", 170, 288, 62, "开关 switch").SetSilently(true);
        var set = page.Add<ToggleSet>();
        for (var i = 0; i < 3; i++)
        {
            // The tuple assigns from left to right, so a choice joins the set before the first one
            // is switched on.
            var choice = Toggle(page, "check", 350 + i * 58, 288, 34, "甲乙丙"[i].ToString());
            (choice.Group, choice.Value) = (set, i == 0);
        }

        Make.Head(page, "Slider", 342);
        var slider = AddSlider(page, 376);
        // AddSlider has already set Max to 100, which 60 needs. The handler is attached before the
        // value, so a change raised by that assignment is reported too.
        slider.Changed.Add(value => Say($"slider: {value:0}"));
        slider.Value = 60;

        Make.Head(page, "Image: 填充 filled", 420);
        string[] bars = ["jade", "gold", "red", "blue"];
        for (var i = 0; i < bars.Length; i++)
        {
            Make.Part(page, "bar-track", 8 + i % 2 * 262, 452 + i / 2 * 34, 246, 26);
            // Plain images cut to width, with no Fill involved. The share falls by 18 each time:
            // 90, 72, 54 and 36 percent, so gold is 236 * 0.72 = 169.9 wide. The text below works
            // out the same numbers on its own, so change both together. The inset of 5 on each
            // side turns the track's 246 by 26 into 236 by 16.
            Make.Part(page, "bar-" + bars[i], 13 + i % 2 * 262, 457 + i / 2 * 34, 236 * (0.9f - i * 0.18f), 16);
            Make.Outline(Make.Text(page, $"{90 - i * 18}%", 8 + i % 2 * 262, 450 + i / 2 * 34, 246, 26, 15, Make.Cream), 0x0a1d27, 1.2f);
        }

        Make.Head(page, "TextField: 名字, 密码 name, password", 530);
        AddField(page, 8, "输入名字 Enter a name", 12).Ended.Add(end => Say($"{end.Text} ({(end.ByEnter ? "Enter" : "left")})"));
        // The field comes back complete, so only the password mode is left to set.
        AddField(page, 270, "密码 Password", 16).Password = true;

        Make.Head(page, "ScrollView: 横向 sideways", 628);
        AddStrip(page, Say);

        Make.Head(page, "DropList", 756);
        AddDropList(page).Changed.Add(index => Say($"option {index + 1}"));
    }

    /// <summary>
    /// The "-off" picture is always drawn and takes the touches; the "-on" picture lies over it as
    /// the Mark. The words are a sibling of the toggle and let touches through, so pressing them
    /// does not switch it.
    /// </summary>
    static Toggle Toggle(Node page, string part, float x, float y, float width, string words)
    {
        var off = Make.Part(page, part + "-off", x, y, width, 34, catches: true);
        off.Node.Name = words;
        var toggle = off.Node.Add<Toggle>();
        toggle.Mark = Make.Part(off.Node, part + "-on", 0, 0, width, 34);
        Make.Text(page, words, x + width + 8, y, 120, 34, 17, Make.Ink, Align.MiddleLeft);
        return toggle;
    }

    static Slider AddSlider(Node page, float y)
    {
        var track = Make.Part(page, "bar-track", 20, y, 488, 26, catches: true);
        track.Node.Name = "slider";
        var slider = track.Node.Add<Slider>();
        var bar = Make.Part(track.Node, "bar-jade", 0, 0, 0, 0);
        // Undoes the upper left placing of Part: the bar is stretched over the track, 5 in from
        // each side, which is why it was made with a size of 0.
        bar.Node.AnchorLow = default;
        bar.Node.AnchorHigh = Vector2.One;
        bar.Node.EdgeLow = new(5, 5);
        bar.Node.EdgeHigh = new(-5, -5);
        var knob = Make.Part(track.Node, "knob", 0, 0, 42, 42);
        // The knob hangs by its centre from the middle of the track's left end.
        knob.Node.AnchorLow = new(0, 0.5f);
        knob.Node.AnchorHigh = new(0, 0.5f);
        knob.Node.Pivot = new(0.5f);
        knob.Node.Anchored = default;
        (slider.Max, slider.Bar, slider.Handle) = (100, bar, knob.Node);
        return slider;
    }

    /// <summary>
    /// Label and Hint lie in the same place; the label starts empty and the hint is in the fainter
    /// colour. Both are children of the back picture, which takes the touches for the field.
    /// </summary>
    static TextField AddField(Node page, float x, string hint, int limit)
    {
        var back = Make.Part(page, "field", x, 562, 250, 50, catches: true);
        back.Node.Name = hint;
        var field = back.Node.Add<TextField>();
        (field.Label, field.Hint, field.Limit) = (Label("", Make.Ink), Label(hint, Make.Faint), limit);
        return field;

        Text Label(string words, Color color)
        {
            // 218 is the field's 250 less 16 on each side.
            var text = Make.Text(back.Node, words, 16, 0, 218, 50, 18, color, Align.MiddleLeft);
            text.Wrap = false;
            return text;
        }
    }

    static void AddStrip(Node page, Action<string> say)
    {
        var view = Make.Box(page, "strip", 8, 656, 512, 84);
        view.Add<Image>().Color = new(0, 0, 0, 0.06f);
        view.Add<ClipArea>();
        var scroll = view.Add<ScrollView>();
        scroll.Vertical = false;
        // Starts with no width and gets it from FitSize: 12 cells of 68, 11 gaps of 8 and 8 at
        // both ends make 920, of which the view shows 512. In height 8 + 68 + 8 fills the 84.
        var content = scroll.Content = Make.Box(view, "content", 0, 0, 0, 84);
        var row = content.Add<LayoutGroup>();
        (row.Padding, row.Spacing) = (new(8), new(8));
        content.Add<FitSize>().Width = true;
        string[] icons = ["sword", "robe", "boots", "ring", "necklace", "pill", "gem", "scroll", "egg", "feather", "chest", "ticket"];
        string[] ranks = ["white", "green", "blue", "purple", "orange", "red", "gold", "black-gold"];
        for (var i = 0; i < icons.Length; i++)
        {
            // A copy for each turn, so each button reports its own icon. The eight ranks start
            // over with the ninth icon, "egg".
            var icon = icons[i];
            var cell = Make.Part(content, "quality-" + ranks[i % ranks.Length], 0, 0, 68, 68, catches: true).Node;
            cell.Name = icon;
            cell.Add<Button>().Clicked.Add(() => say(icon));
            Make.Icon(cell, icon, 11, 11, 46);
        }
    }

    /// <summary>
    /// The row is a pattern for the options: it sits right below the field, at 46, and is kept
    /// inactive so that it does not show itself. Row and Label are given to the list before the
    /// options and the caption.
    /// </summary>
    static DropList AddDropList(Node page)
    {
        var back = Make.Part(page, "field", 8, 786, 250, 46, catches: true);
        back.Node.Name = "choice";
        var list = back.Node.Add<DropList>();
        var row = Make.Part(back.Node, "row", 0, 46, 250, 40, catches: true).Node;
        Make.Text(row, "", 16, 0, 218, 40, 17, Make.Ink, Align.MiddleLeft);
        row.Active = false;
        (list.Row, list.Label) = (row, Make.Text(back.Node, "", 16, 0, 218, 46, 18, Make.Ink, Align.MiddleLeft));
        (list.Options, list.Caption) = (["春 spring", "夏 summer"], "选一个 choose");
        return list;
    }
}
