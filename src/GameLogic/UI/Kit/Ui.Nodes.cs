namespace GameLogic;

public static partial class Ui
{
    static Node At(EngineObject on) => on as Node ?? ((Component)on).Node;

    public static void Show(this EngineObject on, bool show) => At(on).Active = show;

    public static void MoveTo(this EngineObject on, float x, float y) => At(on).Need<UiBox>().Moved = new(x, y);

    /// <summary>What it shows is only to be read: taps reach what lies below.</summary>
    public static void LetTouchesThrough(this EngineObject on) => At(on).Need<Group>().CatchesTouches = false;

    /// <summary>What a tap does, in place of what it did.</summary>
    public static void Click(this EngineObject on, Action? action) => Click(on, action, UiSounds.Click);

    public static void Click(this EngineObject on, Action? action, Action sound)
    {
        var clicked = Pressed(on).Clicked;
        clicked.Clear();
        if (action == null)
            return;
        clicked.Add(sound);
        clicked.Add(action);
    }

    /// <summary>True once the press has lasted that long, false when it ends.</summary>
    public static void Hold(this EngineObject on, Action<bool> held, float seconds = 0.5f)
    {
        var button = Pressed(on);
        button.durationThreshold = seconds;
        button.onLongPress.Clear();
        button.onLongPressCancel.Clear();
        button.onLongPress.Add(() => held(true));
        button.onLongPressCancel.Add(() => held(false));
    }

    static ZylButton Pressed(EngineObject on)
    {
        var node = At(on);
        if (node.Get<Graphic>() == null)
            node.Add<UiTouch>();
        return node.Need<ZylButton>();
    }

    /// <summary>A look only: a grey button still takes clicks.</summary>
    public static void Gray(this EngineObject on, bool gray)
    {
        foreach (var image in At(on).AllBelow<Image>())
            UISpriteHelper.Instance.SetGray(image, gray);
    }

    public static void Set(this Image image, string sprite) => UISpriteHelper.Instance.SetSprite(image, sprite, false);

    public static void Set(this Button button, string sprite)
    {
        if (button.Node.Get<Image>() is { } image)
            image.Set(sprite);
    }

    static readonly Color s_onGreen = UICommonCfg.ParseColor("0a3b36"),
        s_onGold = UICommonCfg.ParseColor("7a3a06");

    /// <summary>Green, or gold for the one to press first; the words on it follow.</summary>
    public static void SetQuiet(this Button button, bool quiet)
    {
        button.Set(quiet ? "button-secondary" : "button-primary");
        foreach (var words in button.Node.AllBelow<TextOutline>())
            words.Color = quiet ? s_onGreen : s_onGold;
    }

    public static void Set(this Text label, string text) => label.Content = text;

    public static void Set(this Text label, long number) => label.Content = Number(number);

    public static void Set(this Text label, TextDefine id, params object[] args) => label.Content = GetText(id, args);

    /// <summary>Other words on a button that has some.</summary>
    public static void SetLabel(this Button button, string text) => button.Node.Find("label")?.Get<Text>()?.Set(text);

    public static void SetOrHide(this Text label, string? text)
    {
        label.Show(text != null);
        label.Content = text ?? "";
    }

    // ---- countdowns: one list for all labels, looked at once a second
    sealed record Clock(Text Label, long End, Func<long, string> Show, Action Over);

    static readonly List<Clock> s_clocks = [];
    static long s_second;

    /// <summary>By the server's clock; at the end `over`, else the text that says so.</summary>
    public static void CountDown(this Text label, long? end, Func<long, string> show, Action? over = null)
    {
        s_clocks.RemoveAll(clock => ReferenceEquals(clock.Label, label));
        if (end is not { } at)
            return;
        var clock = new Clock(label, at, show, over ?? (() => label.Set(ID_LABEL_WELFARE_ACTIVE_TIME_END)));
        if (Tick(clock, TimeUtil.GetServerSeconds()))
            s_clocks.Add(clock);
    }

    /// <summary>One that is over, but lingers, says so. Where the next one follows at once, it goes on.</summary>
    public static void CountDown(this Text label, ActivityType activity, Func<long, string> show) =>
        label.CountDownAgain(() => Game.EndOrOver(activity), show);

    /// <summary>One that begins anew: at its end it runs to the next one.</summary>
    public static void CountDownAgain(this Text label, Func<long?> next, Func<long, string> show) =>
        label.CountDown(next(), show, () => label.AwaitNext(next, show));

    /// <summary>The server tells a new day some seconds after midnight.</summary>
    static void AwaitNext(this Text label, Func<long?> next, Func<long, string> show)
    {
        const int patience = 5;
        long now = TimeUtil.GetServerSeconds();
        string over = GetText(ID_LABEL_WELFARE_ACTIVE_TIME_END);
        if (next() > now)
            label.CountDownAgain(next, show);
        else
            label.CountDown(now + patience, _ => over, () => label.AwaitNext(next, show));
    }

    /// <summary>To the end of an activity; from then on, while it lingers, until it closes.</summary>
    public static void CountDownToClosing(this Text label, ActivityType activity)
    {
        var (open, closing) = (
            TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese),
            TimeLeft.In(ID_LABEL_FIREWORKS_ACTIVITY_END_DELAY_CLOSE, TimeLeft.Chinese)
        );
        label.CountDownAgain(
            () =>
                Game.ActivityEnd(activity)
                ?? (ActivityDataMgr.Instance.GetDelayActivityEntry((int)activity) is { } gone ? gone.EndTime + (long)gone.DelayTime : null),
            seconds => (Game.ActivityEnd(activity) == null ? closing : open)(seconds)
        );
    }

    /// <summary>Running countdowns, for tests that look for forgotten ones.</summary>
    public static int Clocks => s_clocks.Count(clock => clock.Label != null);

    internal static void TickClocks()
    {
        long now = TimeUtil.GetServerSeconds();
        if (now == s_second)
            return;
        s_second = now;
        for (int i = s_clocks.Count - 1; i >= 0 && i < s_clocks.Count; i--)
            if (s_clocks[i] is var clock && !Tick(clock, now))
                s_clocks.Remove(clock);
    }

    /// <summary>False when it is over.</summary>
    static bool Tick(Clock clock, long now)
    {
        if (clock.Label == null)
            return false;
        if (clock.End > now)
        {
            clock.Label.Content = clock.Show(clock.End - now);
            return true;
        }
        Guard.Call(clock.Over, clock.Label.Name);
        return false;
    }
}
