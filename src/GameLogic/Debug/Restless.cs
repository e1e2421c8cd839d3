using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Reflection;

namespace GameLogic;

/// <summary>
/// Hands that know no rules press, drag and type all over the game, while its server dies, falls silent or loses the line.
/// Between two storms a sober player must find his way back to the hub and into a fight, and miss nothing.
/// </summary>
public sealed class Restless : SoberPlayer
{
    const float Storm = 25,
        Calm = 90,
        Moment = 0.25f,
        UsualLength = 600;
    const long MostGrowth = 40 << 20;
    const int MostNodes = 4000;

    static readonly string[] s_faults = ["kill", "hang", "cut", "gone"];
    static readonly string[] s_texts = ["reed", "a", "", "好名字", "0123456789012345678901234567890", "<color=#ff0000>", "'; --", "{0}"];
    static readonly Key[] s_keys =
    [
        Key.Escape,
        Key.Escape,
        Key.Enter,
        Key.Space,
        Key.Tab,
        Key.Left,
        Key.Right,
        Key.Up,
        Key.Down,
        Key.W,
        Key.A,
        Key.S,
        Key.D,
        Key.Backspace,
    ];

    /// <summary>Opens as many doors as there are, for developers.</summary>
    static readonly string[] s_gifts = ["unlockrolesystem", "finchapter 6", "addd 20000", "addg 500000", "addexp 60000"];

    /// <summary>Every other of them has played for months.</summary>
    static readonly string[] s_riches = ["addexp 900000000", "addallmoney 100000", "addpet 0 6", "addwuxue 0", "finchapter 20"];

    /// <summary>Each round has the events of one group.</summary>
    static readonly string[] s_events = ["mode", "game", "feast", "mode", "luck", "spend", "shop", "charge", "young"];

    /// <summary>What ends at midnight ends under his hands.</summary>
    static readonly string[] s_clocks = ["settime 23:59:50", "nexthour", "nextday"];

    static readonly MethodInfo s_open = typeof(Ui).GetMethod(nameof(Ui.Open))!;
    static readonly Type[] s_scenes =
    [
        .. typeof(SceneWindow).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(SceneWindow)) && !type.IsAbstract),
    ];

    readonly Random m_random;
    readonly Action<string> m_server;
    readonly double m_end;
    readonly bool m_alone,
        m_isRich;
    readonly List<Vector2> m_places = [];
    readonly HashSet<string> m_seen = [];
    readonly Dictionary<(string?, int, int), int> m_pressed = [];
    readonly string m_account;
    string m_last = "";
    long m_memory;
    int m_nodes,
        m_rounds;

    Restless(int seed, double seconds, Action<string> server, bool alone)
    {
        m_random = new(seed);
        m_end = Engine.Time.Real + seconds;
        m_server = server;
        m_alone = alone;
        m_account = $"restless{seed}";
        m_isRich = seed % 2 == 0;
    }

    /// <param name="words">A seed, and perhaps for how many seconds.</param>
    /// <param name="alone">Ends the program.</param>
    public static void Start(string words, Action<string> server, bool alone = false)
    {
        string[] parts = words.Split(' ');
        var run = new Restless(
            int.Parse(parts[0], CultureInfo.InvariantCulture),
            parts.Length > 1 ? double.Parse(parts[1], CultureInfo.InvariantCulture) : UsualLength,
            server,
            alone
        );
        Routine.Start(null, run.Steps(new("Restless") { Keep = true }));
    }

    IEnumerator Steps(Node sign)
    {
        int faults = Dev.Faults.Count;
        var run = Play().GetEnumerator();
        string? wrong = null;
        while (wrong == null)
        {
            try
            {
                if (!run.MoveNext())
                    break;
            }
            catch (UnreachableException e)
            {
                wrong = e.Message;
            }
            if (Dev.Faults.Count > faults)
                wrong = $"{Dev.Faults[faults].Text}\n{Dev.Faults[faults].Stack}";
            yield return null;
        }
        Rest();
        Dev.Look(true);
        yield return Later.EndOfFrame;
        if (wrong != null)
            Dev.Picture("restless");
        Dev.Look(false);
        if (wrong != null)
            Log.Error($"restless after {m_rounds} rounds, last {m_last}: {wrong}");
        else
            Log.Info($"restless: {m_rounds} rounds without a fault, in {string.Join(", ", m_seen)}");
        if (m_alone)
            App.Quit(wrong == null ? 0 : 1);
        else if (wrong != null && Dev.Faults.Count == faults)
            throw new InvalidOperationException(wrong);
        EngineObject.Destroy(sign);
    }

    IEnumerable Play()
    {
        while (UISys.Mgr.CanvasTrans == null || Top == null)
            yield return null;
        while (Engine.Time.Real < m_end)
        {
            foreach (var step in Rage(Storm))
                yield return step;
            Rest();
            m_server("well");
            foreach (var step in FindHome())
                yield return step;
            Measure();
            if (GameRuntime.IsDeveloper)
                foreach (string line in Gifts())
                    Net.Send(new CSGMReq { input = line });
            // every other storm breaks over the hub
            if (m_rounds % 2 == 0)
                foreach (var step in Fight())
                    yield return step;
            m_rounds++;
        }
    }

    IEnumerable<string> Gifts() =>
        [
            .. m_rounds == 0 ? s_gifts : [],
            .. m_rounds == 0 && m_isRich ? s_riches : [],
            $"openact {s_events[m_random.Next(s_events.Length)]}",
            s_clocks[m_random.Next(s_clocks.Length)],
        ];

    // ---- the storm
    IEnumerable Rage(double seconds)
    {
        double end = Engine.Time.Real + seconds,
            // where a storm leaves the world alone the hands get further
            fault = m_random.Next(2) == 0 ? double.MaxValue : Engine.Time.Real + m_random.NextDouble() * seconds / 2,
            well = double.MaxValue;
        while (Engine.Time.Real < end)
        {
            if (Engine.Time.Real > fault)
            {
                string what = s_faults[m_random.Next(s_faults.Length)];
                Tell("server " + what);
                m_server(what);
                (fault, well) = (double.MaxValue, Engine.Time.Real + 2 + m_random.NextDouble() * 10);
            }
            if (Engine.Time.Real > well)
            {
                m_server("well");
                well = double.MaxValue;
            }
            foreach (var step in Act())
                yield return step;
        }
    }

    /// <summary>What was pressed least leads furthest.</summary>
    int Known(Vector2 place) => m_pressed.GetValueOrDefault(Spot(place));

    static (string?, int, int) Spot(Vector2 place) => (Top?.name, (int)place.X / 16, (int)place.Y / 16);

    Vector2 Anywhere => new(m_random.Next(Screen.Width), m_random.Next(Screen.Height));

    /// <summary>The one door that leads out of the game, and out of this test.</summary>
    static bool Leaves => UISys.Mgr.CheckWindowValid<NotEnoughConfirmUI>(true);

    IEnumerable Act()
    {
        if (Leaves)
        {
            Ui.Close<NotEnoughConfirmUI>();
            yield return null;
        }
        foreach (var window in UISys.Mgr.GetAllWindowList())
            m_seen.Add(window.name);
        if (GameRuntime.IsDeveloper && IsHome && m_random.Next(4) == 0)
            Roam();
        switch (m_random.Next(10))
        {
            case < 5:
                Dev.Places(m_places);
                var place =
                    m_places.Count == 0 ? Anywhere
                    : m_random.Next(2) == 0 ? m_places[m_random.Next(m_places.Count)]
                    : m_places.MinBy(Known);
                m_pressed[Spot(place)] = Known(place) + 1;
                Tell($"press {place.X:0} {place.Y:0} in {Top?.name}");
                Dev.Touch(0, place);
                yield return null;
                Dev.Touch(0, null);
                break;
            case 5:
                Dev.Touch(0, Anywhere);
                yield return null;
                Dev.Touch(0, null);
                break;
            case 6 or 7:
                var (from, to) = (Anywhere, Anywhere);
                Tell($"drag {from.X:0} {from.Y:0} to {to.X:0} {to.Y:0} in {Top?.name}");
                int frames = m_random.Next(3, 60);
                for (int i = 0; i <= frames; i++)
                {
                    Dev.Touch(0, from + (to - from) * i / frames);
                    yield return null;
                }
                Dev.Touch(0, null);
                break;
            case 8:
                var key = s_keys[m_random.Next(s_keys.Length)];
                Tell($"key {key} in {Top?.name}");
                Dev.Hold(key, true);
                for (int i = m_random.Next(1, 20); i > 0; i--)
                    yield return null;
                Dev.Hold(key, false);
                break;
            default:
                Dev.Write(s_texts[m_random.Next(s_texts.Length)]);
                break;
        }
        for (int i = m_random.Next(8); i >= 0; i--)
            yield return null;
    }

    /// <summary>By an entrance of the hub, where a table points, or anywhere. Hands alone seldom leave the first page.</summary>
    void Roam()
    {
        if (m_random.Next(2) == 0)
        {
            var scene = s_scenes[m_random.Next(s_scenes.Length)];
            Tell($"open {scene.Name}");
            s_open.MakeGenericMethod(scene).Invoke(null, [null, false]);
            return;
        }
        var doors = (UISys.Mgr.GetWindow<GameMainUI>()?.GetChildPage(GameMainButton.BtnChallenge) as MainLevelPage)?.Entrances.ToList();
        if (doors is { Count: > 0 } && m_random.Next(2) == 0)
        {
            var door = doors[m_random.Next(doors.Count)];
            Tell($"enter {door.FType}");
            door.Root.Get<Button>()?.Clicked.Raise();
            return;
        }
        var places = Enum.GetValues<UiWindowIdEnum>();
        var place = places[m_random.Next(places.Length)];
        Tell($"go to {place}");
        UIJumpMsg.Instance.JumpUI([(uint)place]);
    }

    void Tell(string what)
    {
        m_last = what;
        if (Top is { } top)
            m_seen.Add(top.name);
    }

    void Rest()
    {
        Dev.Touch(0, null);
        foreach (var key in s_keys)
            Dev.Hold(key, false);
    }

    // ---- the sober player
    IEnumerable FindHome()
    {
        double end = Engine.Time.Real + Calm;
        double named = 0;
        while (!IsHome)
        {
            if (Engine.Time.Real > end)
                throw new UnreachableException(
                    $"no way home from {Top?.name}, {GameClient.Instance.Status}, {BattleSys.Instance.GetLevelMgr().Status}"
                );
            string? way = Way();
            if (way == "m_btnCommit" && Engine.Time.Real > named)
            {
                // what the storm has written may be no name
                named = Engine.Time.Real + 3;
                foreach (var step in Dev.Clicking("m_btnRandomName"))
                    yield return step;
                foreach (var step in Pause(1))
                    yield return step;
            }
            if (way == "m_btnLogin" && Top is MainLoginUI { m_accountLogin: var form })
                (form.m_inputUser.Value, form.m_inputPwd.Value) = (m_account, "");
            if (way == "")
                Dev.Hold(Key.Escape, true);
            else if (way != null)
                foreach (var step in Dev.Clicking(way))
                    yield return step;
            yield return null;
            Dev.Hold(Key.Escape, false);
            foreach (var step in Pause(Moment))
                yield return step;
        }
    }

    /// <summary>One press, paid once, leads into a fight, even when the world goes under just then.</summary>
    IEnumerable Fight()
    {
        var hub = UISys.Mgr.GetWindow<GameMainUI>()!;
        if (Game.Me is not { } me)
            yield break;
        hub.HandleChangePage();
        foreach (var step in Pause(1.5))
            yield return step;
        // hell has another START, and its passes come to an end
        if (SelectChapterDataMgr.Instance.CurSelectDiffcult == LevelDifficultType.DifficultHell)
        {
            foreach (var step in Dev.Clicking("DifficultTab[0]"))
                yield return step;
            foreach (var step in Pause(1.5))
                yield return step;
        }
        uint before = me.Stma;
        int cost = LevelCfgMgr
            .Instance.GetChapterCfg(SelectChapterDataMgr.Instance.CurSelectChapterId, SelectChapterDataMgr.Instance.CurSelectDiffcult)
            ?.StartCostStma
            ?? 0;
        if (before < cost || !IsHome)
            yield break;
        string fault = m_random.Next(3) switch
        {
            0 => "kill",
            1 => "cut",
            _ => "",
        };
        Tell("START " + fault);
        foreach (var step in Dev.Clicking("m_btnEnter"))
            yield return step;
        if (fault != "")
            m_server(fault);
        double end = Engine.Time.Real + Calm;
        while (!(BattleSys.Instance.IsInBattle() && BattleSys.Instance.GetLevelMgr().IsLoadedStatus))
        {
            if (Engine.Time.Real > end)
                throw new UnreachableException($"START leads nowhere: {Top?.name}, {GameClient.Instance.Status}");
            string? way = Top switch
            {
                MessageBoxUI => "m_btnOK",
                ButtonTipTitleConfirmUI => "ConfirmButton[1]",
                GameMainUI => GameClient.Instance.IsEntered ? "m_btnEnter" : null,
                Tip_NetDisconn => "m_btnReconnect",
                _ when Way() == "" => "", // news may open over the hub just then
                _ => null,
            };
            if (way == "")
                Dev.Hold(Key.Escape, true);
            else if (way != null)
                foreach (var step in Dev.Clicking(way))
                    yield return step;
            yield return null;
            Dev.Hold(Key.Escape, false);
            foreach (var step in Pause(1))
                yield return step;
        }
        foreach (var step in Pause(3))
            yield return step;
        if (me.Stma + cost < before)
            throw new UnreachableException($"stamina {before} became {me.Stma} for a fight of {cost}");
    }

    /// <summary>After the first rounds everything has been seen once, and nothing may grow any more.</summary>
    void Measure()
    {
        const int FirstRounds = 3;
        // what only the cache holds is no growth
        UISys.ForgetUnseen();
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        int nodes = Dev.NodeCount;
        Log.Info(
            $"restless round {m_rounds}: {memory >> 20} MiB, {nodes} nodes, "
                + $"{UISys.Mgr.GetAllWindowList().Count} windows, {Ui.Holds} holds, level {Game.Me?.Level}, stamina {Game.Me?.Stma}"
        );
        if (m_rounds == FirstRounds)
            (m_memory, m_nodes) = (memory, nodes);
        if (m_rounds > FirstRounds && (memory > m_memory + MostGrowth || nodes > m_nodes + MostNodes))
            throw new UnreachableException($"from {m_memory >> 20} MiB and {m_nodes} nodes to {memory >> 20} MiB and {nodes}");
    }
}
