using ResDef;

namespace Game.Tests;

/// <summary>What windows get from their kit without a word about it.</summary>
[Collection("game")]
public class KitTests : IDisposable
{
    readonly GroundsDemoUI m_window;

    public KitTests()
    {
        GameRun.Enter("windows");
        GameRuntime.IsDeveloper = true;
        Ui.Open<GroundsDemoUI>();
        GameRun.Until<GroundsDemoUI>();
        Dev.Step(2);
        m_window = UISys.Mgr.GetWindow<GroundsDemoUI>()!;
    }

    public void Dispose()
    {
        foreach (var window in UISys.Mgr.GetAllWindowList().ToArray())
            if (window is not GameMainUI)
                UISys.Mgr.CloseWindow(window);
        Dev.Step(2);
        GameRuntime.IsDeveloper = false;
        GameRun.Leave();
    }

    static float Bright(Text text) => (text.Color.R + text.Color.G + text.Color.B) / 3;

    [Fact]
    public void The_same_words_are_dark_on_paper_and_light_on_dark_ground()
    {
        foreach (
            var (paper, dark) in m_window
                .m_paper.Root.AllBelow<Text>()
                .Zip(m_window.m_dark.Root.AllBelow<Text>())
                .Where(pair => pair.First.Node.Get<TextOutline>() == null && pair.First.Node.Shown)
        )
            Assert.True(
                Bright(paper) < 0.55f && Bright(dark) > Bright(paper) + 0.15f,
                $"{paper.Content}: {paper.Color} on paper, {dark.Color} on dark ground"
            );
    }

    [Fact]
    public void Words_of_a_button_stay_off_its_frame_in_one_line()
    {
        const float Frame = 8;
        var button = m_window.m_paper.m_btnRaise;
        button.SetLabel("Until everything is raised");
        Dev.Step(1);
        var text = button.Node.Find("label")!.Get<Text>()!;
        Assert.Single(text.Lines.FirstChar);
        Assert.InRange(text.Lines.CharWidth.Sum(), 1, button.Node.Rect.W - 2 * Frame);
    }

    [Fact]
    public void A_section_is_there_while_there_are_rows_in_it()
    {
        var rows = m_window.m_paper.m_none;
        Assert.False(rows.Root.Shown);
        rows.Fill(2, (_, _) => { });
        Assert.True(rows.Root.Shown);
        rows.Fill(0, (_, _) => { });
        Assert.False(rows.Root.Shown);
    }

    [Fact]
    public void A_row_that_cannot_be_drawn_costs_only_itself()
    {
        Ui.Open<ServerSelectorUI>();
        var list = UISys.Mgr.GetWindow<ServerSelectorUI>()!.m_svrItems;
        List<int> drawn = [];
        void Draw(int i)
        {
            if (i == 1)
                throw new FormatException();
            drawn.Add(i);
        }
        list.Fill(4, (_, i) => Draw(i));
        Assert.Equal([0, 2, 3], drawn);

        var names = m_window.m_paper.m_names;
        names.Fill(3, (_, i) => Draw(i));
        Assert.Equal([true, false, true], names.Select(name => name.Visible));
        names.Fill(3, (_, _) => { });
        Assert.Equal([true, true, true], names.Select(name => name.Visible));
    }

    [Fact]
    public void Attributes_tell_what_changes_and_what_is_new()
    {
        var rows = m_window.m_paper.m_attrs;
        rows.FillAttrs(
            [AttrHelper.Data(1, 1, 100), AttrHelper.Data(2, 1, 7)],
            [AttrHelper.Data(2, 1, 7), AttrHelper.Data(1, 1, 120), AttrHelper.Data(5, 1, 3)]
        );
        Assert.Equal(
            [("100", "120"), ("7", null), ("0", "3")],
            rows.Select(row => (row.m_textValue.Content, row.m_textChange.Node.Active ? row.m_textChange.Content : null))
        );
        rows.FillAttrs(AttrSum.Of([AttrHelper.Data(1, 1, 100)], null, [AttrHelper.Data(1, 1, 20)]));
        Assert.Equal(
            [("120", null)],
            rows.Select(row => (row.m_textValue.Content, row.m_textChange.Node.Active ? row.m_textChange.Content : null))
        );
    }

    [Fact]
    public void Only_who_has_enough_asks_the_server()
    {
        int asked = 0;
        uint gold = Me!.GetMoney(CurrencyType.CURRENCY_GOLD);
        Ui.Spend(211011, Have(211011) + 1, 0, 0, () => asked++); // other tests may have won some
        Ui.Spend(0, 0, CurrencyType.CURRENCY_GOLD, gold + 1, () => asked++);
        Assert.Equal(0, asked);
        GameRun.Until<NotEnoughConfirmUI>();
        Ui.Spend(0, 0, CurrencyType.CURRENCY_GOLD, gold, () => asked++);
        Assert.Equal(1, asked);
    }

    [Fact]
    public void Windows_that_are_read_anew_have_all_their_pictures()
    {
        Dev.Press(Key.F9);
        GameRun.Until(() => UISys.Mgr.GetWindow<GroundsDemoUI>() is { } window && window != m_window, "the window once more");
        Dev.Step(2);
        var pictures = UISys
            .Mgr.GetAllWindowList()
            .SelectMany(window => window.Root.AllBelow<Image>())
            .Select(image => image.Sprite?.Texture)
            .OfType<Texture>()
            .Distinct()
            .ToList();
        Assert.True(pictures.Count > 2);
        Assert.All(pictures, picture => Assert.Same(Assets.Load<Texture>(picture.Path), picture));
    }
}
