using System.Reflection;
using net;
using ResDef;

namespace Game.Tests;

/// <summary>Whatever holds for all windows there are.</summary>
[Collection("game")]
public class WindowTests
{
    static readonly MethodInfo s_open = typeof(Ui).GetMethods().Single(m => m.Name == nameof(Ui.Open) && m.IsGenericMethodDefinition);

    static IEnumerable<Type> Windows() =>
        typeof(UIWindow)
            .Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(UIWindow)) && !type.IsAbstract)
            .OrderBy(type => type.Name);

    [Fact]
    public void Every_window_opens_is_pressed_and_leaves_nothing_behind()
    {
        GameRun.Enter("windows");
        var faults = new List<string>();
        foreach (var type in Windows())
        {
            if (type == typeof(MainLoginUI) || UISys.Mgr.GetUIWindowByType(type.Name) != null)
                continue;
            // what is made once for good may listen from then on; a window that forgets something does so each time
            if (Visit(type, faults) && Visit(type, faults))
                faults.Add($"{type.Name}: leaves a listener, a countdown or a hold behind");
        }
        GameRun.Leave();
        if (faults.Count > 0)
            Assert.Fail(string.Join("\n", faults));
    }

    /// <summary>True: more goes on than before.</summary>
    static bool Visit(Type type, List<string> faults)
    {
        int before = Dev.Faults.Count;
        var (heard, clocks, holds) = (GameEvent.Listeners, Ui.Clocks, Ui.Holds);
        var hub = UISys.Mgr.GetWindow<GameMainUI>();
        s_open.MakeGenericMethod(type).Invoke(null, [null, false]);
        Dev.Step(3);
        if (UISys.Mgr.GetUIWindowByType(type.Name) is { } window)
        {
            Look(type.Name, window, faults);
            Press(window);
            Dev.Step(3);
            foreach (var other in UISys.Mgr.GetAllWindowList().ToArray())
                if (other is not (GameMainUI or MainLoginUI))
                    UISys.Mgr.CloseWindow(other);
            Dev.Step(2);
            if (!window.IsFreed)
                faults.Add($"{type.Name}: does not close"); // a late answer may open another
        }
        // without anything to show some close at once
        else if (Assets.Load<Node>("UI/" + type.Name) == null)
            faults.Add($"{type.Name}: no template");
        faults.AddRange(Dev.Faults.Skip(before).Select(fault => $"{type.Name}: {fault.Text}"));
        if (!UISys.Mgr.CheckWindowValid<MainLoginUI>(false))
            return hub == UISys.Mgr.GetWindow<GameMainUI>() && (GameEvent.Listeners > heard || Ui.Clocks > clocks || Ui.Holds > holds);
        GameRun.Enter("windows");
        return false;
    }

    /// <summary>The best prizes are somebody or something with a look of its own.</summary>
    [Fact]
    public void What_is_tapped_in_a_list_of_prizes_shows_itself_over_it()
    {
        GameRun.Enter("windows");
        var lists = Windows().Where(type => type.IsSubclassOf(typeof(ChancesWindow)) || type == typeof(AwardTipUI)).ToList();
        Assert.NotEmpty(lists);
        Assert.All(lists, list =>
        {
            s_open.MakeGenericMethod(list).Invoke(null, [null, false]);
            Dev.Step(3);
            EquipItem.SimpleClickBootyFunc(
                BootyHelper.GetBaseShowData(
                    new net.CSBootyAwardItem { AwardItemType = (int)ResDef.BootyItemType.BOOTY_ITEM_TYPE_PET, AwardItemID = 1 }
                )
            );
            Dev.Step(3);
            var top = UISys.Mgr.GetWindowInUse();
            Ui.Close<FashionItemTipsUI>();
            UISys.Mgr.CloseWindow(list.Name);
            Assert.IsType<FashionItemTipsUI>(top);
        });
        GameRun.Leave();
    }

    [Fact]
    public void A_locked_page_says_so()
    {
        GameRun.Enter("windows");
        UISys.Mgr.GetWindow<GameMainUI>()!.JumpPage(GameMainButton.BtnMenPai);
        GameRun.Until<TipUI>();
        Assert.Equal(GameMainButton.BtnChallenge, UISys.Mgr.GetWindow<GameMainUI>()!.GetCurPageIndex());
        GameRun.Leave();
    }

    /// <summary>On the day after, while something can still be fetched there.</summary>
    [Fact]
    public void An_event_that_is_over_says_so_as_long_as_it_can_be_seen()
    {
        GameRun.Enter("late");
        (ActivityType Event, Type Window)[] all =
        [
            (ActivityType.ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE, typeof(AdvancedTreasureUI)),
            (ActivityType.ACTIVITY_TYPE_RETURN_DIAMOND_ACT, typeof(XianYuHuiKuiUI)),
            (ActivityType.ACTIVITY_TYPE_SHOUWEISHANJI, typeof(ShouWeiShanJiUI)),
        ];
        CSActivityOpenEntry[] over =
        [
            .. all.Select(one => new CSActivityOpenEntry
            {
                ActivityType = (int)one.Event,
                OpenTime = 1,
                EndTime = (uint)TimeUtil.GetServerSeconds() - 10,
                DelayTime = TimeUtil.DaySeconds,
            }),
        ];
        GameRun.Push(new CSNotifyActivityOpenConfig { ActivityCount = over.Length, ActivityList = [.. over] });
        string words = Ui.GetText(TextDefine.ID_LABEL_WELFARE_ACTIVE_TIME_END);
        foreach (var (_, type) in all)
        {
            s_open.MakeGenericMethod(type).Invoke(null, [null, false]);
            GameRun.Until(
                () => UISys.Mgr.GetUIWindowByType(type.Name)?.Root.AllBelow<Text>().Any(text => text.Content == words) == true,
                type.Name
            );
        }
        GameRun.Leave();
    }

    [Fact]
    public void Who_leaves_a_turning_wheel_still_sees_what_it_brings()
    {
        GameRun.Enter("spinner");
        Spin();
        Ui.Close<AdvancedTreasureUI>();
        GameRun.Until<CommonAwardUI>();
        Assert.NotNull(Dev.Click("m_btnAgain")); // nobody would show what that brings
        Ui.Close<CommonAwardUI>();
        Spin();
        GameRun.Leave();
        Dev.Step(5);
        Assert.Equal([typeof(MainLoginUI)], UISys.Mgr.GetAllWindowList().Select(window => window.GetType()));

        GameRun.Enter("spinner beside");
        Spin();
        Ui.Open<FashionUI>(); // it covers the wheel
        GameRun.Until<CommonAwardUI>(1);
        GameRun.Click("m_btnAgain");
        GameRun.Click("ConfirmButton[1]");
        GameRun.Until<CommonAwardUI>();
        GameRun.Leave();

        static void Spin()
        {
            Ui.Open<AdvancedTreasureUI>();
            GameRun.Until<AdvancedTreasureUI>();
            var foot = UISys.Mgr.GetWindow<AdvancedTreasureUI>()!.m_foot;
            GameRun.Until(() => foot.IsTurning || Dev.Click("m_btnOne") == null && foot.IsTurning, "a turn");
        }
    }

    /// <summary>His partner has pressed START.</summary>
    [Fact]
    public void Who_is_taken_from_a_turning_wheel_into_a_fight_sees_after_it_what_it_brings()
    {
        GameRun.Enter("windows");
        Ui.Open<AdvancedTreasureUI>();
        GameRun.Until<AdvancedTreasureUI>();
        var foot = UISys.Mgr.GetWindow<AdvancedTreasureUI>()!.m_foot;
        Net.Request(
            new net.CSStartChapterReq
            {
                Chapter = new() { ChapterID = 1, Difficult = 1 },
            }
        );
        GameRun.Until(() => BattleSys.Instance.IsInBattle(), "the way into the fight");
        foot.Play([60], () => foot.ShowPrizes(WindowDemos.Awards(2), 1));
        GameRun.Until(() => BattleSys.Instance.GetLevelMgr().IsLoadedStatus, "the fight", 30);
        Assert.False(UISys.Mgr.CheckWindowValid<CommonAwardUI>(false));
        BattleSys.Instance.StopBattle(true);
        GameRun.Click("BattleResultUI/m_btnClose");
        GameRun.Until<GameMainUI>(30);
        GameRun.Until(() => UISys.Mgr.GetWindowInUse() is CommonAwardUI, "the prizes");
        GameRun.Leave();
    }

    [Fact]
    public void An_answer_that_comes_after_its_window_has_closed_leaves_no_effects_behind()
    {
        GameRun.Enter("windows");
        Ui.Open<HorseMainUI>();
        Dev.Step(3);
        var stage = UISys.Mgr.GetWindow<HorseMainUI>()!.m_stage;
        Ui.Close<HorseMainUI>();
        Dev.Step(3);
        int faults = Dev.Faults.Count;
        stage.Cheer();
        Dev.Step(10);
        Assert.Empty(Dev.Faults.Skip(faults));
        GameRun.Leave();
    }

    [Fact]
    public void The_boss_of_the_world_takes_his_name_along_when_his_day_ends()
    {
        GameRun.Enter("windows");
        GameRun.Push(
            new net.CSNotifyActivityOpenConfig
            {
                ActivityCount = 1,
                ActivityList = [new() { ActivityType = (int)ResDef.ActivityType.ACTIVITY_TYPE_WORLD_BOSS }],
            }
        );
        GameRun.Push(
            new net.CSNotifyWorldBossData
            {
                BossID = 1,
                Status = (int)net.WorldBossStatus.WORLD_BOSS_STATUS_START,
                CurrStage = 1,
                BossCount = 1,
                BossList =
                [
                    new()
                    {
                        BossStage = 1,
                        BossHp = 1,
                        BossMaxHp = 1,
                    },
                ],
            }
        );
        Ui.Open<WorldBossMainUI>();
        Dev.Step(3);
        var window = UISys.Mgr.GetWindow<WorldBossMainUI>()!;
        Assert.NotEqual(window.Caption, window.m_textTitle.Content);
        GameRun.Push(new net.CSNotifyActivityOpenConfig());
        Dev.Step(3);
        Assert.Equal(window.Caption, window.m_textTitle.Content);
        GameRun.Leave();
    }

    [Fact]
    public void Cells_in_the_middle_of_a_window_never_stand_alone()
    {
        GameRun.Enter("windows");
        GameRun.Play("options 6"); // five would fit into a line
        var options = UISys.Mgr.GetWindow<CommonOptionalUI>()!.m_previews;
        Dev.Step(3);
        Assert.Equal(2, options.GroupBy(option => MathF.Round(option.Root.Anchored.Y)).Count(line => line.Count() == 3));
        GameRun.Leave();
    }

    static void Look(string name, UIWindow window, List<string> faults)
    {
        foreach (var text in window.Root.AllBelow<Text>())
            if (text.Content.StartsWith("ID_", StringComparison.Ordinal) || text.Content.Contains("{0}", StringComparison.Ordinal))
                faults.Add($"{name}: {text.Node.Name} shows '{text.Content}'");
        foreach (var text in window.Root.AllBelow<Text>())
            if (text.Node.Shown && text.Content != "" && !HasRoom(text))
                faults.Add($"{name}: no room for {text.Node.Name} '{text.Content}' in {text.Node.Rect.Size}");
        foreach (var button in window.Root.AllBelow<Button>())
            if (
                button.Node.Shown
                && button.Interactable
                && button.Clicked.Count == 0
                && button.Node.Name.StartsWith("m_btn", StringComparison.Ordinal)
            )
                faults.Add($"{name}: {button.Node.Name} does nothing");
        foreach (var canvas in window.Root.AllBelow<Canvas>())
            if (canvas.OwnOrder && canvas.Node.Shown && canvas.Order - window.SortingOrder is < 0 or >= UIManager.OrderStep)
                faults.Add($"{name}: {canvas.Node.Name} at {canvas.Order} does not stay between {window.SortingOrder} and the next window");
        if (Screen.Width > 0 && window.Root.AllBelow<Graphic>().Any(graphic => graphic.Node.Shown && float.IsNaN(graphic.Node.Rect.W)))
            faults.Add($"{name}: a size that is no number");
    }

    /// <summary>At the smallest size that it may shrink to.</summary>
    static bool HasRoom(Text text)
    {
        float shrunk = text.FitMax > 0 ? (float)text.FitMin / text.Size : 1;
        var room = text.Node.Rect;
        return text.Preferred(room.W / shrunk).Y * shrunk <= room.H + 2;
    }

    /// <summary>Without hands, so that nothing hides a button from it.</summary>
    static void Press(UIWindow window)
    {
        foreach (var button in window.Root.AllBelow<Button>().ToArray())
            if (button is { Alive: true, Interactable: true } && button.Node.Shown)
                button.Clicked.Raise();
    }
}
