using System.Collections;
using System.Text.RegularExpressions;

namespace GameLogic;

/// <summary>
/// Goes wherever a red dot calls and takes what is there, then looks behind all other entrances. A dot that leads to nothing is a fault,
/// and so is a gift that only those find who trust no dots.
/// </summary>
public sealed partial class Lamplighter : SoberPlayer
{
    const float Moment = 0.3f,
        Answer = 1.2f;
    const int Tries = 4,
        MostPresses = 200,
        Deepest = 4;

    /// <summary>All others are reached from here, and have dots of their own.</summary>
    static readonly GameMainButton[] s_pages =
    [
        GameMainButton.BtnChallenge,
        .. Enum.GetValues<GameMainButton>().Where(page => page != GameMainButton.BtnChallenge),
    ];

    readonly Dictionary<string, int> m_pressed = [];
    readonly List<string> m_wrong = [];

    /// <summary>Windows that call, reached by an entrance that does not. Another one may do so for it.</summary>
    readonly Dictionary<string, string> m_dark = [];
    int m_done;

    /// <summary>"gone Lamplighter" waits for him.</summary>
    public static void Start(string _) => Routine.Start(null, new Lamplighter().Steps(new(nameof(Lamplighter)) { Keep = true }));

    IEnumerator Steps(Node sign)
    {
        foreach (var page in s_pages)
        {
            foreach (var step in GoHome())
                yield return step;
            if (UISys.Mgr.GetWindow<GameMainUI>() is not { } hub || hub.GetChildPage(page) is not { } own)
                continue;
            hub.JumpPage(page);
            foreach (var step in Pause(Answer))
                yield return step;
            foreach (var step in LookBehindDark(hub, own.Root))
                yield return step;
            foreach (var step in Visit(hub, own.Root, $"{page}", lit: true))
                yield return step;
        }
        foreach (var step in GoHome())
            yield return step;
        EngineObject.Destroy(sign);
        foreach (string dark in m_dark.Values)
            Wrong(dark);
        if (m_wrong.Count > 0)
            throw new InvalidOperationException($"{m_wrong.Count} red dots are wrong: {string.Join("; ", m_wrong)}");
    }

    /// <summary>Before anything has been taken: what calls behind an entrance calls before it, too.</summary>
    IEnumerable LookBehindDark(UIWindow hub, Node root)
    {
        foreach (var button in Entrances(root).Distinct().ToList())
        {
            if (!button.Node.Alive || !button.Node.Shown || IsMarked(button.Node))
                continue;
            button.Clicked.Raise();
            foreach (var step in Await(() => Top is SceneWindow))
                yield return step;
            if (Top is SceneWindow inner && Under(inner.Root, Dots(inner.Root, hidden: false)).FirstOrDefault() is { } light)
                m_dark.TryAdd(inner.name, $"{button.Node.Name} has none for {inner.name}{PathOf(light.Node)}");
            foreach (var step in GoBack(hub))
                yield return step;
        }
    }

    /// <param name="lit">A dot has led here.</param>
    IEnumerable Visit(UIWindow window, Node root, string way, bool lit, int depth = 0)
    {
        bool isHub = window is GameMainUI;
        for (int presses = 0; presses < MostPresses && Top == window; presses++)
        {
            var called = Next(window, Under(root, Dots(root, hidden: false)), Tries);
            var answer = called ?? (lit && !isHub ? Next(window, Golden(window), Tries) : null);
            if ((answer ?? Next(window, Entrances(root), 1)) is not { } button)
                break;
            string path = way + PathOf(button.Node),
                key = KeyOf(window, button),
                before = Words();
            int press = m_pressed[key] = m_pressed.GetValueOrDefault(key) + 1;
            button.Clicked.Raise();
            foreach (var step in Await(() => before != Words()))
                yield return step;
            if (answer != null && lit && !isHub && before != Words())
                m_done++;
            if (Top == window || Top is not { } inner)
                continue;
            if (isHub && called != null)
                m_dark.Remove(inner.name);
            int done = m_done;
            bool isPlace = depth + 1 < Deepest && !BattleSys.Instance.IsInBattle() && inner is (SceneWindow or PanelWindow);
            if (isPlace)
                foreach (var step in Visit(inner, inner.Root, $"{path} > {inner.name}", called != null, depth + 1))
                    yield return step;
            bool isHollow =
                isPlace
                && press == 1
                && called != null
                && done == m_done
                && Top == inner
                && !Under(inner.Root, Dots(inner.Root, hidden: false)).Any();
            if (isHollow)
                foreach (var step in Photograph(inner.name))
                    yield return step;
            foreach (var step in GoBack(window))
                yield return step;
            if (isHollow && button.Node.Alive && Dots(button.Node, hidden: false).Any())
                Wrong($"{path} leads to nothing in {inner.name}");
        }
    }

    /// <summary>Then a moment more, until all has been drawn.</summary>
    static IEnumerable Await(Func<bool> answered)
    {
        for (double end = Engine.Time.Real + Answer; Top is WaitWindow || !answered() && Engine.Time.Real < end; )
            yield return null;
        foreach (var step in Pause(Moment))
            yield return step;
        while (Top is WaitWindow)
            yield return null;
    }

    void Wrong(string what)
    {
        Log.Info($"lamplighter: {what}");
        m_wrong.Add(what);
    }

    static IEnumerable GoHome() => GoBack(null);

    /// <param name="window">null: to the hub.</param>
    static IEnumerable GoBack(UIWindow? window)
    {
        while (Top != window && !IsHome)
        {
            if (Way() is { } way)
                if (way == "")
                    Top?.Back();
                else
                    foreach (var step in Dev.Clicking(way))
                        yield return step;
            foreach (var step in Pause(Moment))
                yield return step;
        }
    }

    static IEnumerable Photograph(string what)
    {
        Dev.Look(true);
        yield return Later.EndOfFrame;
        Dev.Picture($"hollow-{what}");
        Dev.Look(false);
    }

    static string KeyOf(UIWindow window, Button button) => window.name + PathOf(button.Node);

    Button? Next(UIWindow window, IEnumerable<Button> buttons, int most) =>
        buttons
            .Where(button => m_pressed.GetValueOrDefault(KeyOf(window, button)) < most)
            .MinBy(button => m_pressed.GetValueOrDefault(KeyOf(window, button)));

    /// <summary>Clocks tick by themselves.</summary>
    static string Words() => Clocks().Replace(Seen(), "");

    [GeneratedRegex(@"(\d+ ?([:天时分秒]|[dhms]\b) ?)+\d*")]
    private static partial Regex Clocks();

    static IEnumerable<Image> Dots(Node root, bool hidden) =>
        root.AllBelow<Image>(hidden).Where(image => image.Sprite?.Path.EndsWith("red-dot") == true);

    /// <summary>Also by the quieter mark of what he has not looked at yet.</summary>
    static bool IsMarked(Node node) =>
        node.AllBelow<Image>(hidden: false)
            .Any(image => image.Sprite?.Path is { } sign && (sign.EndsWith("red-dot") || sign.EndsWith("new-mark")));

    /// <summary>What could bear a dot, and bears none.</summary>
    static IEnumerable<Button> Entrances(Node root) => Under(root, Dots(root, hidden: true)).Where(button => button.Node.Shown);

    /// <summary>In a small window any of its buttons may be the answer.</summary>
    static IEnumerable<Button> Golden(UIWindow window) =>
        Under(
            window.Root,
            window
                .Root.AllBelow<Image>(hidden: false)
                .Where(image => image.Sprite?.Path.Contains(window is PanelWindow ? "button-" : "button-primary") == true)
        );

    /// <summary>What is chosen already has done its part; money is bought elsewhere.</summary>
    static IEnumerable<Button> Under(Node root, IEnumerable<Image> signs)
    {
        foreach (var sign in signs)
            for (var node = sign.Node; node != null && node != root; node = node.Parent)
                if (node.Get<Button>() is { Interactable: true, Clicked.Count: > 0 } button)
                {
                    if (node.Get<UiSwitch>() is not { IsOn: true } && node.Name != nameof(CurrencyDisplayBlockItem))
                        yield return button;
                    break;
                }
    }
}
