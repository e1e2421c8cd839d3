namespace Game.Tests;

/// <summary>Plays chapters as a player does, only faster.</summary>
[Collection("game")]
public class ChapterTests
{
    static readonly Vector2 s_stick = new(320, 220);

    /// <summary>Game time flies here, the server's does not: it may answer before the game believes it lost.</summary>
    const int BeforeSuspicion = 4 * 60;

    static bool s_held;

    static LevelMgr Level => BattleSys.Instance.GetLevelMgr();

    [Fact]
    public void Who_gives_up_twice_has_one_result()
    {
        GameRun.Enter("hesitant");
        GameRun.Click("m_btnEnter");
        GameRun.Until(() => Level.IsLoadedStatus, "the fight", 30);
        BattleSys.Instance.StopBattle(true);
        GameRun.Push(new net.CSLevelFinStageRes { MapID = Level.GetCurMapId() }); // it was won a moment before
        GameRun.Until<BattleResultUI>(30);
        GameRun.Push(new net.CSLevelFailStageRes());
        Assert.Equal(LevelStatus.StatusWaitExitHome, Level.Status);
        GameRun.Click("BattleResultUI/m_btnClose");
        GameRun.Until<GameMainUI>(30);
        GameRun.Push(new net.CSLevelFailStageRes());
        Assert.Equal(LevelStatus.StatusInit, Level.Status);
        GameRun.Leave();
    }

    [Fact]
    public void A_player_wins_the_first_chapter_and_finds_the_second_open()
    {
        GameRun.Enter("winner");
        int before = Dev.Faults.Count;
        Fight(dodges: true);
        Home();
        GameRun.Until<UnlockNewChapterUI>();
        Ui.Close<UnlockNewChapterUI>();
        GameRun.Settle(); // it is chosen when the server says so
        Assert.Equal((2u, 20u, 120u, 1u), (Me!.Level, Me.Exp, Me.Diamond, Me.GetItemNum(200101)));
        Assert.Equal((1, false), (Time.Scale, BattleSys.Instance.IsInBattle()));
        Assert.Empty(Dev.Faults.Skip(before));
        GameRun.Leave();

        // what is known is not announced again
        GameRun.Enter("winner");
        Dev.Step(120);
        Assert.Equal(
            (2u, 2, false),
            (Me!.Level, SelectChapterDataMgr.Instance.CurSelectChapterId, UISys.Mgr.CheckWindowValid<UnlockNewChapterUI>(false))
        );
        GameRun.Leave();
    }

    /// <summary>What is read while blows fall is a frame that comes late. Music is read beside it.</summary>
    [Fact]
    public void Nothing_is_loaded_in_the_middle_of_a_fight()
    {
        GameRun.Enter("hasty");
        var late = new List<string>();
        void Hear(string path)
        {
            if (Level.Status == LevelStatus.StatusLoaded && !BattleCoreSys.Instance.IsCurrBattleFinish && !path.StartsWith("Audio/"))
                late.Add(path);
        }
        Assets.Made += Hear;
        Fight();
        Assets.Made -= Hear;
        Home();
        GameRun.Leave();
        Assert.True(late.Count == 0, string.Join(" ", late));
    }

    [Fact]
    public void Lost_answers_and_a_lost_connection_change_nothing()
    {
        GameRun.Enter("unlucky");
        foreach (int answer in (int[])[4118, 4150, 4187, 4106])
            GameRun.Fault($"drop {answer}");
        Fight(
            frame =>
            {
                if (frame == 400)
                    GameRun.Fault("cut");
            },
            dodges: true
        );
        Ui.Close<BattleResultUI>(); // as a new login does
        GameRun.Until(() => !BattleSys.Instance.IsInBattle() && UISys.Mgr.CheckWindowValid<GameMainUI>(true), "home without results");
        Assert.Equal((2u, 20u, 120u), (Me!.Level, Me.Exp, Me.Diamond));
        GameRun.Leave();
    }

    [Fact]
    public void Who_falls_can_rise_once_for_diamonds_and_then_goes_home()
    {
        GameRun.Enter("fallen");
        Fight(
            _ =>
            {
                if (!UISys.Mgr.CheckWindowValid<ReliveUI>(true))
                    return;
                Dev.Click("m_btnRelive");
                Dev.Step(60);
            },
            strikes: false
        );
        Home();
        // one return is paid; he may have reached a level on the way, which brings some
        Assert.Equal(90u + 20 * (Me!.Level - 1), Me.Diamond);
        Assert.Equal((1, false), (Time.Scale, BattleSys.Instance.IsInBattle()));
        GameRun.Leave();
    }

    /// <summary>Restless steps before the enemies have come, until the time is over: the longest story that a battle can tell.</summary>
    [Fact]
    public void Ten_minutes_of_steps_reach_the_server()
    {
        GameRun.Enter("restless");
        int before = Dev.Faults.Count;
        var story = new net.CSLevelFinStageClientData();
        Fight(frame =>
        {
            if (Level.GetCurMapId() != 1102 || !Level.IsLoadedStatus)
                return;
            double begun = Time.Now; // waiting for the server's answers takes frames, too
            for (int i = 0; i < 60 * 660 && !UISys.Mgr.CheckWindowValid<BattleResultUI>(false); i++)
            {
                if (i % BeforeSuspicion == 0)
                    GameRun.Settle();
                // the finger comes anew now and then, as the stage takes it away at its start
                Dev.Touch(
                    0,
                    (i % 600) switch
                    {
                        0 => null,
                        1 => s_stick,
                        _ => s_stick + new Vector2(i / 2 % 2 == 0 ? 60 : -60, -11 - i / 2 % 7),
                    }
                );
                Dev.Step();
                if (story.InputData.DataSize == 0 && Time.Now > begun + 580)
                    Assert.True(BattleCoreSys.Instance.FillClientData(story));
            }
            Assert.True(UISys.Mgr.CheckWindowValid<BattleResultUI>(false), "the time is over, but not the battle");
        });
        Home();
        Assert.InRange(story.InputData.DataSize, 30_000, 60_000);
        Assert.Equal((1u, false), (Me!.Level, BattleSys.Instance.IsInBattle()));
        Assert.Empty(Dev.Faults.Skip(before));
        GameRun.Leave();
    }

    /// <summary>The shop is a page of the hub, and there is none yet.</summary>
    [Fact]
    public void Where_a_prize_comes_from_can_be_looked_at_once_a_fight_is_over()
    {
        const uint Charm = 200303;
        GameRun.Enter("curious");
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameRun.Until(() => BattleSys.Instance.IsInBattle() && Level.IsLoadedStatus, "the first stage");
        BattleSys.Instance.StopBattle(true);
        GameRun.Until<BattleResultUI>();
        Ui.ShowItem(Charm);
        GameRun.Click("GeGoodsWayItem");
        GameRun.Until<GameMainUI>();
        GameRun.Until(() => UISys.Mgr.GetWindow<GameMainUI>()!.GetCurPageIndex() == GameMainButton.BtnShop, "the shop");
        GameRun.Leave();
    }

    [Fact]
    public void Battles_leave_no_memory_behind()
    {
        GameRun.Enter("tireless");
        var held = new List<long>();
        for (int i = 0; i < 9; i++)
        {
            Fight();
            Home();
            Ui.Close<UnlockNewChapterUI>();
            Dev.Step(5);
            held.Add(GC.GetTotalMemory(forceFullCollection: true) >> 10);
        }
        GameRun.Leave();
        // what luck brings to one of them, a picture or a song, stays for a while; a battle that stays would add up
        Assert.True(held[^5..].Min() - held[..4].Min() < 2000, $"KiB after each battle: {string.Join(" ", held)}");
    }

    /// <summary>The field is clear, or the enemies of this stage still wait further up.</summary>
    static bool GoesOn => BattleCoreSys.Instance.IsCurrBattleFinish || ActorManager.Instance.CtrlActor is { Position.Z: < -4 };

    /// <summary>The finger comes down on the stick, and pushes it in the next frame.</summary>
    static void Steer(bool up)
    {
        up &= Level.Status != LevelStatus.StatusWaitGoNext;
        Dev.Touch(
            0,
            !up ? null
                : s_held ? s_stick + new Vector2(0, 80)
                : s_stick
        );
        s_held = up;
    }

    static void Home()
    {
        for (int i = 0; i < 600 && UISys.Mgr.CheckWindowValid<BattleResultUI>(false); i++)
        {
            if (!UISys.Mgr.CheckWindowValid<LevelUpUI>(true))
                Dev.Click("m_btnClose");
            Dev.Step(10);
        }
        GameRun.Until<GameMainUI>();
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<LoadingUI>(false), "the end of loading");
    }

    /// <summary>Stands and strikes while there are enemies, chooses the first card, and walks up through the gates.</summary>
    static void Fight(Action<int>? each = null, bool strikes = true, bool dodges = false)
    {
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameRun.Until(() => BattleSys.Instance.IsInBattle() && Level.IsLoadedStatus, "the first stage");
        if (dodges)
            FightDemos.Fight();
        for (int frame = 0; !UISys.Mgr.CheckWindowValid<BattleResultUI>(false); frame++)
        {
            Assert.True(
                frame < 60 * 300,
                $"stage {BattleSys.Instance.GetLevelMgr().GetCurMapId()}, "
                    + $"{Level.Status}, hero at {ActorManager.Instance.CtrlActor?.Position}"
            );
            Thread.Sleep(frame % 4 == 0 ? 1 : 0);
            if (frame % BeforeSuspicion == 0)
                GameRun.Settle();
            if (UISys.Mgr.CheckWindowValid<NewLevelUpRandomSkillUI>(true))
            {
                if (!dodges)
                    Steer(up: false);
                Dev.Click("NewLvUpSkillItem");
            }
            else if (dodges)
            {
                // he looks after himself
            }
            else if (strikes || GoesOn)
                Steer(up: GoesOn && frame % 120 != 0);
            else
            {
                // goes to and fro among them: who moves does not strike
                Dev.Touch(
                    0,
                    s_held ? s_stick + new Vector2(0, ActorManager.Instance.CtrlActor is { Position.Z: > 0 } ? -60 : 60) : s_stick
                );
                s_held = true;
            }
            each?.Invoke(frame);
            Dev.Step();
        }
        Dev.Touch(0, null);
    }
}
