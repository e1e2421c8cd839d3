using System.Collections;
using System.Globalization;

namespace GameLogic;

/// <summary>
/// An ordinary player's evening: he looks wherever a light calls him, presses what is offered there, fights where START
/// wants no more than he has, and rests when he is tired. Told in the log: what opened when,
/// what had to be clicked away, when a fight gave cards, and buttons that gave no answer.
/// His album holds every window when he first saw it, and every minute of his fights.
/// </summary>
public sealed class Evening : SoberPlayer
{
    const float Look = 0.2f,
        Reaction = 0.8f,
        Answer = 2.2f, // longer than the longest show before a result
        Minute = 60;
    const int SecondsPerStamina = 300,
        FullStamina = 60,
        MostPresses = 40,
        MostBlows = 60,
        MostInRow = 2,
        Tries = 2,
        Golds = 10;

    /// <summary>So much more than he has does not frighten him yet.</summary>
    const double Daring = 1.15;

    readonly double m_start = Engine.Time.Real,
        m_end;
    readonly List<string> m_opened = [];
    readonly Dictionary<string, int> m_pressed = [],
        m_ever = [];
    readonly HashSet<string> m_dead = [],
        m_known = [];
    LevelDifficultType m_road = LevelDifficultType.DifficultNormal;
    bool m_won,
        m_stuck;
    string m_wrong = "";
    int m_fights,
        m_lost,
        m_recovered;

    Evening(double minutes) => m_end = m_start + minutes * 60;

    /// <param name="minutes">How long he stays. "gone Evening" waits for his good night.</param>
    public static void Start(string minutes)
    {
        var player = new Evening(double.Parse(minutes, CultureInfo.InvariantCulture));
        Routine.Start(null, player.Steps(new("Evening") { Keep = true }));
    }

    IEnumerator Steps(Node sign)
    {
        Action<FuncType> opened = type => m_opened.Add(type.ToString().Replace("FUNC_TYPE_", ""));
        GameEvent.AddListener(IFuncOpenLogic_Event.OnFuncOpen, opened);
        foreach (var step in Play())
            yield return step;
        GameEvent.RemoveListener(IFuncOpenLogic_Event.OnFuncOpen, opened);
        Tell($"good night after {m_fights} fights, {m_lost} lost; without an answer: {string.Join(", ", m_dead)}");
        EngineObject.Destroy(sign);
        if (m_wrong != "")
            throw new InvalidOperationException(m_wrong);
    }

    static int Reached(LevelDifficultType road) => ActorHelper.GetCurUnlockChapterID(road, ChapterType.CHAPTER_TYPE_NORMAL);

    static int Chapter => Reached(LevelDifficultType.DifficultNormal);

    /// <summary>What the guide asks of him.</summary>
    static string Task =>
        BeginnerGuideDataMgr.Instance is { GetCurGuideTaskData: { } now } guide
            ? $"{now.TaskID} {guide.GetTaskInfoById(now.TaskID)?.TaskDesc} {now.CurProgress}"
            : "none";

    void Tell(string what)
    {
        var me = Game.Me;
        Log.Info(
            string.Create(
                CultureInfo.InvariantCulture,
                $"evening {(Engine.Time.Real - m_start) / 60:0.0} min, level {me?.Level}, chapter {Chapter}, "
                    + $"stamina {me?.Stma}, gold {me?.Gold}, diamonds {me?.Diamond}, power {me?.FightVal}, task {Task}: {what}"
            )
        );
    }

    IEnumerable Photograph(string what)
    {
        Dev.Look(true);
        yield return Later.EndOfFrame;
        Dev.Picture(string.Create(CultureInfo.InvariantCulture, $"{(Engine.Time.Real - m_start) / 60:00.0}-{what}"));
        Dev.Look(false);
    }

    /// <summary>A person's pause, long enough for a first look around.</summary>
    IEnumerable React()
    {
        foreach (var step in Pause(Reaction))
            yield return step;
        if (
            Top is not { } top
            || !m_known.Add(top is GameMainUI ? $"{top.name}{UISys.Mgr.GetWindow<GameMainUI>()?.GetCurPageIndex()}" : top.name)
        )
            yield break;
        foreach (var step in Photograph(top.name))
            yield return step;
    }

    IEnumerable Play()
    {
        while (Engine.Time.Real < m_end)
        {
            foreach (var step in ComeHome())
                yield return step;
            foreach (var step in FollowLights())
                yield return step;
            foreach (var step in FollowGuide())
                yield return step;
            foreach (var step in Dress())
                yield return step;
            foreach (var step in Forge())
                yield return step;
            foreach (var step in Fight())
                yield return step;
        }
        foreach (var step in ComeHome())
            yield return step;
    }

    /// <summary>What leaves by itself he lets go.</summary>
    static bool Waits => Top is LevelUpUI or FuncOpenUI or BattleMainUI or NewLevelUpRandomSkillUI;

    /// <summary>Everything that stands between a fight and the hub, one press each.</summary>
    IEnumerable ComeHome()
    {
        var closed = new List<string>();
        UIWindow? last = null;
        while (!IsHome)
        {
            if (!Waits && Top is { } top && Way() is { } way)
            {
                if (top != last)
                    closed.Add(top.name);
                last = top;
                if (way == "")
                    top.Back();
                else
                    foreach (var step in Dev.Clicking(way))
                        yield return step;
            }
            foreach (var step in React())
                yield return step;
        }
        if (closed.Count > 0)
            Tell($"{closed.Count} to click away: {string.Join(", ", closed)}");
        if (closed.Count > MostInRow)
            m_wrong = $"{closed.Count} windows in a row: {string.Join(", ", closed)}";
        if (m_opened.Count > 0)
            Tell($"opened {string.Join(", ", m_opened)}");
        m_opened.Clear();
    }

    /// <summary>Where a red light shines, something waits. What he has pressed in vain he leaves alone.</summary>
    IEnumerable FollowLights()
    {
        m_pressed.Clear();
        bool led = false;
        for (int presses = 0; presses < MostPresses; presses++)
        {
            if (Top is not { } top)
                yield break;
            // a light leads him to something, and there he presses what is golden before he looks for the next light
            var button = (led ? Golden(top) : null) ?? Lit(top) ?? Golden(top);
            led = !led;
            if (button == null)
            {
                if (top is GameMainUI)
                    yield break;
                top.Back();
                foreach (var step in React())
                    yield return step;
                continue;
            }
            // the same answer again is none that could be seen
            while (UISys.Mgr.CheckWindowValid<TipUI>(true))
                yield return null;
            if (!button.Node.Alive)
                continue;
            string path = PathOf(button.Node),
                before = Seen();
            foreach (var count in (Dictionary<string, int>[])[m_pressed, m_ever])
                count[path] = count.GetValueOrDefault(path) + 1;
            button.Clicked.Raise();
            bool answered = false;
            for (double end = Engine.Time.Real + Answer; !answered && Engine.Time.Real < end; answered = before != Seen())
                foreach (var step in Pause(Look))
                    yield return step;
            foreach (var step in React())
                yield return step;
            if (BattleSys.Instance.IsInBattle())
            {
                foreach (var step in Struggle(top.name))
                    yield return step;
                foreach (var step in ComeHome())
                    yield return step;
            }
            if (answered)
                continue;
            m_pressed[path] = MostPresses;
            if (!m_dead.Add(path))
                continue;
            Tell($"NOTHING HAPPENS at {top.name}{path}");
            foreach (var step in Photograph("nothing"))
                yield return step;
        }
        for (int i = 0; i < MostPresses && Top is not GameMainUI and { } open; i++)
        {
            open.Back();
            foreach (var step in React())
                yield return step;
        }
    }

    /// <summary>The guide's box pays, and leads to where the next task is done; the fights come anyway.</summary>
    IEnumerable FollowGuide()
    {
        const int toFights = 2,
            atOnce = 4;
        for (int tasks = 0; tasks < atOnce; tasks++)
        {
            if (
                UISys.Mgr.GetWindow<GameMainUI>() is not { } hub
                || BeginnerGuideDataMgr.Instance is not { GetCurGuideTaskData: { } now } guide
                || !guide.CheckTaskAwardIsHave() && guide.GetTaskInfoById(now.TaskID)?.TaskJump == toFights
            )
                yield break;
            hub.JumpPage(GameMainButton.BtnChallenge);
            foreach (var step in React())
                yield return step;
            foreach (string way in (string[])["m_itemGuideTask", guide.CheckTaskAwardIsHave() ? "m_btnReceive" : "m_btnGoToTask"])
            {
                foreach (var step in Dev.Clicking(way))
                    yield return step;
                foreach (var step in React())
                    yield return step;
            }
            foreach (var step in FollowLights())
                yield return step;
        }
    }

    /// <summary>The bag says beside each piece whether it would make him better.</summary>
    IEnumerable Dress()
    {
        if (UISys.Mgr.GetWindow<GameMainUI>() is not { } hub || !Game.IsOpen(FuncType.FUNC_TYPE_EQUIP))
            yield break;
        hub.JumpPage(GameMainButton.BtnRole);
        foreach (var step in React())
            yield return step;
        for (int pieces = 0; pieces < MostPresses && Offered(hub) is { } piece; pieces++)
        {
            piece.Clicked.Raise();
            foreach (var step in React())
                yield return step;
            if (UISys.Mgr.GetWindow<EquipPropertyTipsUI>() is not { } tip)
                yield break;
            foreach (var step in Dev.Clicking("m_curTipsWidget/m_goBtn/m_btnWear"))
                yield return step;
            foreach (var step in React())
                yield return step;
            if (tip.Visible)
                tip.Back();
        }
    }

    /// <summary>
    /// An arrow on a worn piece says that he can pay for its next level:
    /// there is the smith, and there he raises one piece after the other.
    /// </summary>
    IEnumerable Forge()
    {
        if (UISys.Mgr.GetWindow<GameMainUI>() is not { } hub || Risen(hub).FirstOrDefault() is not { } piece)
            yield break;
        piece.Clicked.Raise();
        foreach (var step in React())
            yield return step;
        if (UISys.Mgr.GetWindow<EquipPropertyTipsUI>() == null)
            yield break;
        foreach (var step in Dev.Clicking("m_btnForge"))
            yield return step;
        foreach (var step in React())
            yield return step;
        int blows = 0;
        // the rest is for whatever else grows
        for (
            long rest = Game.Me?.Gold / 2 ?? 0;
            Game.Me?.Gold > rest && UISys.Mgr.GetWindow<EquipForgeUI>() is { } smith && blows < MostBlows;
            blows++
        )
        {
            var cells = Risen(smith).ToList();
            if (cells.Count == 0)
                break;
            cells[blows % cells.Count].Clicked.Raise();
            foreach (var step in Pause(Look))
                yield return step;
            foreach (var step in Dev.Clicking("m_one/m_btnDo"))
                yield return step;
            foreach (var step in Pause(Look))
                yield return step;
        }
        if (Top is EquipForgeUI done)
            done.Back();
        foreach (var step in React())
            yield return step;
    }

    /// <summary>Worn pieces under an arrow.</summary>
    static IEnumerable<Button> Risen(UIWindow window) =>
        window
            .Root.AllBelow<Image>(hidden: false)
            .Where(image => image.Node.Name == "m_goCanLvUp")
            .Select(image => ButtonOver(image.Node))
            .OfType<Button>();

    static Button? ButtonOver(Node node)
    {
        for (Node? n = node; n != null; n = n.Parent)
            if (n.Get<Button>() is { Interactable: true, Clicked.Count: > 0 } button)
                return button;
        return null;
    }

    static Button? Offered(UIWindow hub) =>
        hub
            .Root.AllBelow<Button>(hidden: false)
            .FirstOrDefault(button =>
                button.Node.Name == nameof(BagEquipItem)
                && (
                    button.Node.Find("m_goCanEquip") is { Active: true }
                    || button.Node.Find("m_goChange") is { Active: true }
                    || button.Node.Find("m_goNew") is { Active: true }
                )
            );

    /// <summary>What he has seen least of draws him most.</summary>
    Button? Lit(UIWindow top)
    {
        Button? best = null;
        int fewest = int.MaxValue;
        foreach (var light in top.Root.AllBelow<Image>(hidden: false))
        {
            if (light.Sprite?.Path is not { } sign || !sign.EndsWith("red-dot") && !sign.EndsWith("arrow-up"))
                continue;
            var node = light.Node;
            while (node != top.Root && node.Get<Button>() is not { Interactable: true, Clicked.Count: > 0 })
                node = node.Parent!;
            // what is chosen already has done its part
            if (node == top.Root || node.Get<UiSwitch>() is { IsOn: true })
                continue;
            string path = PathOf(node);
            if (m_pressed.GetValueOrDefault(path) >= Tries || m_ever.GetValueOrDefault(path) >= fewest)
                continue;
            (best, fewest) = (node.Get<Button>(), m_ever.GetValueOrDefault(path));
        }
        return best;
    }

    /// <summary>Where he has come to grow there is one golden button, and he presses it while it does something.</summary>
    Button? Golden(UIWindow top) =>
        top is GameMainUI or NotEnoughConfirmUI or BuySTMAUI
            ? null
            : top
                .Root.AllBelow<Button>(hidden: false)
                .FirstOrDefault(button =>
                    button is { Interactable: true, Clicked.Count: > 0 }
                    && button.Node.Get<Image>()?.Sprite?.Path.Contains("button-primary") == true
                    && m_pressed.GetValueOrDefault(PathOf(button.Node)) < Golds
                );

    /// <summary>The server's clock does not hurry with the game's: what the hero has recovered meanwhile comes from here.</summary>
    void Recover(PlayerData me)
    {
        int recovered = (int)((Engine.Time.Real - m_start) / SecondsPerStamina);
        if (recovered > m_recovered && me.Stma < FullStamina)
            Net.Send(new CSGMReq { input = $"addmoney 1 {recovered - m_recovered}" });
        m_recovered = recovered;
    }

    /// <summary>
    /// The newest chapter, or the newest elite one when he gets no further. START says what
    /// strength is wanted: where he lacks too much of it he goes once more where he can win.
    /// </summary>
    (int Chapter, LevelDifficultType Road) Choose(PlayerData me)
    {
        List<LevelDifficultType> roads = [LevelDifficultType.DifficultNormal];
        if (Game.IsOpen(FuncType.FUNC_TYPE_LV_ELITE))
            roads.Add(LevelDifficultType.DifficultElite);
        if (
            Game.IsOpen(FuncType.FUNC_TYPE_LV_HELL)
            && HellLevelCfgMgr.Instance.GetHellDifficultTypeCfg(0) is { } way
            && Game.Have((uint)way.CostItemID) >= way.CostItemCnt
            && me.GetMoney((CurrencyType)way.CostMoneyType) >= way.CostMoneyCnt
        )
            roads.Add(LevelDifficultType.DifficultHell);
        double daring = me.FightVal * Daring;
        static double Wanted(int chapter, LevelDifficultType road) => LevelCfgMgr.Instance.WantedPower(chapter, road);
        var fresh = roads.Where(road => Wanted(Reached(road), road) <= daring).ToList();
        if (fresh.Count > 0)
        {
            // where he is stuck he tries the other road
            var next = fresh.FirstOrDefault(road => road != m_road == m_stuck, fresh[0]);
            return (Reached(next), next);
        }
        return roads
            .SelectMany(road => Enumerable.Range(1, Reached(road)).Select(chapter => (chapter, road)))
            .Where(one => Wanted(one.chapter, one.road) <= (double)me.FightVal)
            .DefaultIfEmpty((1, LevelDifficultType.DifficultNormal))
            .MaxBy(one => Wanted(one.Item1, one.Item2));
    }

    IEnumerable Fight()
    {
        if (UISys.Mgr.GetWindow<GameMainUI>() is not { } hub || Game.Me is not { } me)
            yield break;
        hub.JumpPage(GameMainButton.BtnChallenge);
        foreach (var step in React())
            yield return step;
        (int chapter, m_road) = Choose(me);
        bool isNew = chapter == Reached(m_road);
        var choice = SelectChapterDataMgr.Instance;
        if ((choice.CurSelectChapterId, choice.CurSelectDiffcult) != (chapter, m_road))
            ChapterChange.Ask(chapter, choice.CurSelectDiffcult, m_road);
        foreach (var step in React())
            yield return step;
        Recover(me);
        foreach (var step in Dev.Clicking(m_road == LevelDifficultType.DifficultHell ? "m_btnHellStart" : "m_btnEnter"))
            yield return step;
        foreach (var step in Pause(Answer))
            yield return step;
        if (!isNew && Top is ButtonTipTitleConfirmUI)
            foreach (var step in Dev.Clicking("ConfirmButton[1]"))
                yield return step;
        for (double end = Engine.Time.Real + Answer; !BattleSys.Instance.IsInBattle() && Engine.Time.Real < end; )
            yield return null;
        if (!BattleSys.Instance.IsInBattle())
        {
            Tell($"START leads to {Top?.name}");
            if (Top is GameMainUI)
                m_wrong = "START says nothing";
            foreach (var step in ComeHome())
                yield return step;
            foreach (var step in Pause(Minute))
                yield return step;
            yield break;
        }
        m_fights++;
        foreach (
            var step in Struggle(
                $"{(m_road switch { LevelDifficultType.DifficultElite => "elite ", LevelDifficultType.DifficultHell => "hell ", _ => "" })}chapter "
                    + $"{chapter}"
            )
        )
            yield return step;
        m_stuck = isNew && Reached(m_road) == chapter;
        if (!m_won)
            m_lost++;
    }

    IEnumerable Struggle(string where)
    {
        FightDemos.Fight();
        var cards = new List<int>();
        int known = BattleSys.Instance.GetRunData(0)?.GetSkillList().Count ?? 0;
        double start = Engine.Time.Real;
        for (
            double photo = Engine.Time.Real + Minute;
            BattleSys.Instance.IsInBattle() && Top is not (BattleResultUI or PvpBattleResultUI);

        )
        {
            yield return null;
            if (Top is HellLevelLearnSkillUI)
            {
                foreach (var step in React())
                    yield return step;
                foreach (var step in Dev.Clicking("m_btnStart"))
                    yield return step;
                foreach (var step in React())
                    yield return step;
            }
            if (BattleSys.Instance.GetRunData(0)?.GetSkillList().Count is { } now && now != known)
            {
                if (now > known)
                    cards.Add((int)(Engine.Time.Real - start));
                known = now;
            }
            if (Engine.Time.Real < photo)
                continue;
            photo += Minute;
            foreach (var step in Photograph(where))
                yield return step;
        }
        foreach (var step in React())
            yield return step;
        m_won = Top is BattleResultUI { m_textWon.Node.Active: true };
        if (!m_won && m_known.Add(where))
            foreach (var step in Photograph($"{where} lost"))
                yield return step;
        Tell($"{where} {(m_won ? "won" : "lost")} after {Engine.Time.Real - start:0} s, cards at {string.Join(", ", cards)} s");
    }
}
