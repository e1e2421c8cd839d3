namespace Game.Tests;

/// <summary>What every window relies on.</summary>
[Collection("game")]
public class FrameworkTests
{
    abstract class Probe : UIWindow
    {
        public readonly List<string> Life = [];

        protected override void OnCreate() => Life.Add("created");

        protected override void OnFirstVisible() => Life.Add("first seen");

        protected override void OnDestroy() => Life.Add("destroyed");

        protected override void OnLoadingDestroy() => Life.Add("given up");
    }

    sealed class First : Probe;

    sealed class Second : Probe;

    sealed class Third : Probe;

    sealed class Late : Probe;

    sealed class Highest : Probe
    {
        public override UIWindowType GetWindowType() => UIWindowType.WindowTop;
    }

    sealed class Ticking : UIWindowWidget
    {
        public int Ticks;
        public Action Each = () => { };

        protected override void OnUpdate()
        {
            Ticks++;
            Each();
        }
    }

    sealed class Quiet : UIWindowWidget
    {
        public readonly List<string> Life = [];

        protected override void OnFirstVisible() => Life.Add("first seen");

        protected override void OnVisible() => Life.Add("seen");

        protected override void OnHidden() => Life.Add("hidden");

        protected override void OnDestroy() => Life.Add("destroyed");
    }

    sealed class Shy : UIWindowWidget
    {
        protected override void OnFirstVisible() => throw new FormatException();

        public override void Refresh() => Refreshed = true;

        public bool Refreshed;
    }

    sealed class Fidgety : UIWindowWidget
    {
        public int Refreshes;

        public override void Refresh()
        {
            Refreshes++;
            RefreshLater();
        }
    }

    static readonly HashSet<string> s_templates = [nameof(First), nameof(Second), nameof(Third), nameof(Highest)];

    static FrameworkTests() => Assets.Provide("UI/", name =>
        {
            if (!s_templates.Contains(name))
                return null;
            var root = new Node(name);
            root.Add<Canvas>();
            foreach (int order in (int[])[3, 7])
            {
                var canvas = new Node($"inner {order}", root).Add<Canvas>();
                (canvas.OwnOrder, canvas.Order) = (true, order);
            }
            return root;
        });

    static int Order<W>()
        where W : UIWindow => UISys.Mgr.GetWindow<W>()!.SortingOrder;

    static bool IsOnTop<W>()
        where W : UIWindow => UISys.Mgr.GetWindow<W>()!.IsOnTop;

    static void CloseAll()
    {
        UISys.Mgr.CloseWindow<First>();
        UISys.Mgr.CloseWindow<Second>();
        UISys.Mgr.CloseWindow<Third>();
        UISys.Mgr.CloseWindow<Highest>();
    }

    [Fact]
    public void The_last_window_opened_lies_on_top()
    {
        GameRun.Until<MainLoginUI>();
        int tops = UISys.Mgr.GetAllWindowList().Count(window => window.GetWindowType() == UIWindowType.WindowTop);
        Assert.Equal(1000, Order<MainLoginUI>());
        Ui.Open<First>();
        Ui.Open<Second>();
        Ui.Open<Third>();
        Ui.Open<Highest>();
        Assert.Equal((1050, 1100, 1150), (Order<First>(), Order<Second>(), Order<Third>()));
        Assert.Equal(2000 + 50 * tops, Order<Highest>());
        Assert.Equal((false, true, true), (IsOnTop<Second>(), IsOnTop<Third>(), IsOnTop<Highest>()));
        Ui.Open<First>();
        Assert.Equal((1150, 1050, 1100), (Order<First>(), Order<Second>(), Order<Third>()));
        Assert.Equal((true, false), (IsOnTop<First>(), IsOnTop<Third>()));
        Ui.Close<Third>();
        Assert.Equal((1100, 1050), (Order<First>(), Order<Second>()));
        // what lies inside a window moves along with it
        Assert.Equal([1103, 1107], UISys.Mgr.GetWindow<First>()!.Root.AllBelow<Canvas>().Skip(1).Select(canvas => canvas.Order));
        CloseAll();
    }

    [Fact]
    public void What_lies_beside_the_screen_is_as_dark_as_what_lies_below_a_dialog()
    {
        GameRun.Until<MainLoginUI>();
        float Beside()
        {
            Dev.Step();
            return Screen.Beside;
        }
        var login = UISys.Mgr.GetWindow<MainLoginUI>()!.m_accountLogin;
        login.Show(false);
        float before = Beside();
        login.Show(true);
        Assert.Equal(before / 4, Beside(), 0.01f);
        login.Show(false);
        Ui.Open<First>();
        float below = Beside();
        Assert.Equal(before / 4, below, 0.001f);
        Ui.Open<Highest>(); // tips and the like darken nothing
        Assert.Equal(below, Beside());
        CloseAll();
        Assert.Equal(before, Beside());
        login.Show(true);
    }

    [Fact]
    public void Two_who_ask_for_a_window_get_the_same_one()
    {
        GameRun.Until<MainLoginUI>();
        List<First> got = [];
        Ui.Open<First>(got.Add);
        Ui.Open<First>(got.Add);
        Assert.Equal(2, got.Count);
        Assert.Same(got[0], got[1]);
        Dev.Step();
        CloseAll();
        Assert.Equal(["created", "first seen", "destroyed"], got[0].Life);
    }

    [Fact]
    public void A_window_without_a_template_can_be_opened_once_there_is_one()
    {
        GameRun.Until<MainLoginUI>();
        Ui.Open<Late>();
        Assert.False(UISys.Mgr.CheckWindowValid<Late>(false));
        s_templates.Add(nameof(Late));
        Assets.Rescan();
        Ui.Open<Late>();
        Assert.True(UISys.Mgr.CheckWindowValid<Late>(true));
        Ui.Close<Late>();
    }

    [Fact]
    public void A_window_that_cannot_show_its_data_does_not_turn_up_later()
    {
        GameRun.Until<MainLoginUI>();
        Assert.Throws<FormatException>(() => Ui.Open<First>(_ => throw new FormatException()));
        Ui.Open<Second>();
        Assert.Null(UISys.Mgr.GetWindow<First>());
        Ui.Open<First>();
        Assert.True(IsOnTop<First>());
        CloseAll();
    }

    [Theory]
    [InlineData(1)] // while the window still finds out which of its widgets work
    [InlineData(3)]
    public void A_widget_that_another_shows_is_ticked_from_then_on(int frame)
    {
        GameRun.Until<MainLoginUI>();
        Ui.Open<First>();
        var window = UISys.Mgr.GetWindow<First>()!;
        Ticking Add(bool visible) => window.CreateWidget<Ticking>(new Node("part", window.Root), visible)!;
        Ticking before = Add(false),
            first = Add(true),
            after = Add(false);
        first.Each = () =>
        {
            if (first.Ticks != frame)
                return;
            before.Show(true);
            after.Show(true);
        };
        Dev.Step(frame - 1);
        Assert.Equal((frame - 1, 0, 0), (first.Ticks, before.Ticks, after.Ticks));
        Dev.Step(10);
        Assert.Equal(frame + 9, first.Ticks);
        Assert.InRange(before.Ticks, 9, 10);
        Assert.InRange(after.Ticks, 9, 10);
        before.Show(false);
        int ticks = before.Ticks;
        Dev.Step(3);
        Assert.Equal((ticks, frame + 12), (before.Ticks, first.Ticks));
        CloseAll();
        Dev.Step(2);
        Assert.Equal(frame + 12, first.Ticks);
    }

    [Fact]
    public void A_widget_that_raises_stops_none_of_its_neighbours()
    {
        GameRun.Until<MainLoginUI>();
        Ui.Open<First>();
        var window = UISys.Mgr.GetWindow<First>()!;
        T Add<T>()
            where T : UIWindowWidget, new() => window.CreateWidget<T>(new Node("part", window.Root))!;
        var (rough, shy, calm) = (Add<Ticking>(), Add<Shy>(), Add<Ticking>());
        rough.Each = () => throw new FormatException();
        Dev.Step(3);
        rough.Each = () => { };
        Dev.Step(3);
        Assert.Equal((6, 6, true), (rough.Ticks, calm.Ticks, shy.Refreshed));
        CloseAll();
    }

    [Fact]
    public void A_widget_hears_of_each_change_once()
    {
        GameRun.Until<MainLoginUI>();
        Ui.Open<First>();
        var window = UISys.Mgr.GetWindow<First>()!;
        var widget = window.CreateWidget<Quiet>(new Node("quiet", window.Root))!;
        Dev.Step(2);
        widget.Show(false);
        widget.Show(true);
        widget.Show(true);
        CloseAll();
        Assert.Equal(["first seen", "seen", "hidden", "seen", "destroyed"], widget.Life);
    }

    [Fact]
    public void A_widget_that_always_asks_for_a_refresh_holds_up_no_frame()
    {
        GameRun.Until<MainLoginUI>();
        Ui.Open<First>();
        var widget = UISys.Mgr.GetWindow<First>()!.CreateWidget<Fidgety>(new Node("fidgety", UISys.Mgr.GetWindow<First>()!.Root))!;
        Dev.Step();
        int first = widget.Refreshes;
        Dev.Step();
        Assert.InRange(widget.Refreshes, first + 1, 2 * first);
        CloseAll();
    }

    [Fact]
    public void Only_the_latest_wait_holds_the_player()
    {
        GameRun.Until<MainLoginUI>();
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<WaitingUI>(false), "nothing to wait for");
        var waits = GameEvent.Get<ICommUI>();
        bool IsWaiting() => UISys.Mgr.CheckWindowValid<WaitingUI>(true);
        waits.ShowWaitUI(5);
        waits.ShowWaitUI(6);
        waits.FinWaitUI(5);
        Assert.True(IsWaiting());
        Assert.False(UISys.Mgr.GetWindow<WaitingUI>()!.m_goContainer.Active); // touches are taken at once, the sign comes later
        waits.FinWaitUI(6);
        Assert.False(IsWaiting());
        waits.ShowWaitUI(7);
        waits.FinWaitUI(0);
        Assert.False(IsWaiting());

        // most waits give up, that for a common battle does not
        foreach (var (id, lasts) in ((uint, bool)[])[(8, false), (1000007, true)])
        {
            waits.ShowWaitUI(id);
            Dev.Step(11 * 60);
            Assert.Equal(lasts, IsWaiting());
        }
        waits.FinWaitUI(0);
    }

    [Fact]
    public void Short_lines_come_one_after_the_other_even_while_time_stands_still()
    {
        GameRun.Until<MainLoginUI>();
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<TipUI>(false), "silence");
        string Shown() =>
            UISys.Mgr.GetWindow<TipUI>() is { } tip && tip.Root.AllBelow<Text>().FirstOrDefault(text => text.Node.Shown) is { } text
                ? text.Content
                : "";
        float scale = Time.Scale;
        Time.Scale = 0;
        try
        {
            foreach (string tip in (string[])["one", "one", "two", "one", "two"])
                UISys.Mgr.ShowTipMsg(tip);
            UISys.Mgr.ShowTipMsg(new net.ProtoResult());
            var seen = new List<(string Line, int Frame)>();
            for (int frame = 0; frame < 240; frame++)
            {
                if (seen.Count == 0 || seen[^1].Line != Shown())
                    seen.Add((Shown(), frame));
                Dev.Step();
            }
            Assert.Equal(["one", "", "two", ""], seen.Select(line => line.Line));
            Assert.InRange(seen[2].Frame - seen[0].Frame, 72, 76); // a second, and a gap
        }
        finally
        {
            Time.Scale = scale;
        }
    }
}
