namespace Game.Tests;

/// <summary>What goes wrong under a player's hands leaves him where he can go on.</summary>
[Collection("game")]
public class RoughRoadTests
{
    static bool Sees<W>()
        where W : UIWindow => UISys.Mgr.CheckWindowValid<W>(true);

    static LevelMgr Level => BattleSys.Instance.GetLevelMgr();

    static void StartFight()
    {
        GameRun.Click("m_btnEnter");
        GameRun.Until(() => Level.IsLoadedStatus && !Sees<LoadingUI>(), "the fight", 30);
    }

    static void GiveUp()
    {
        GameRun.Fight(() => Dev.Click("m_btnPause") == null, "the pause");
        GameRun.Click("m_btnHomePage");
        GameRun.Click("ConfirmButton[1]");
        GameRun.Until<BattleResultUI>(30);
        Dev.Press(Key.Escape);
        GameRun.Until(() => Sees<GameMainUI>() && !Sees<LoadingUI>(), "the hub");
    }

    [Fact]
    public void The_back_key_pauses_and_goes_on_but_throws_no_skill_away()
    {
        GameRun.Enter("backward");
        StartFight();
        Dev.Press(Key.Escape);
        GameRun.Until<PauseUI>();
        Dev.Press(Key.Escape);
        Assert.False(Sees<PauseUI>());
        GameEvent
            .Get<IBattleUI>()
            .ShowRandomSkillUI(
                new()
                {
                    EventGID = 1,
                    SkillCount = 3,
                    SkillList = [1, 2, 3],
                }
            );
        GameRun.Until<NewLevelUpRandomSkillUI>();
        Dev.Press(Key.Escape);
        Assert.True(Sees<NewLevelUpRandomSkillUI>() && !Sees<PauseUI>());
        Ui.Close<NewLevelUpRandomSkillUI>();
        GiveUp();
        GameRun.Leave();
    }

    [Fact]
    public void A_way_that_fails_leads_home()
    {
        GameRun.Enter("strayed");
        GameEvent.Get<ICommUI>().ShowLoadingUI(() => throw new InvalidOperationException("no way"));
        GameRun.Until<LoadingUI>();
        GameRun.Until(() => Sees<GameMainUI>() && !Sees<LoadingUI>(), "the hub");
        GameRun.Leave();
    }

    [Fact]
    public void The_hub_stays_whatever_is_closed_over_it()
    {
        GameRun.Enter("closer");
        Ui.Open<SelectChapterUI>();
        UISys.Mgr.CloseAllTopWindow();
        UISys.Mgr.CloseAllTopWindow();
        Assert.True(Sees<GameMainUI>() && !Sees<SelectChapterUI>());
        GameRun.Leave();
    }

    /// <summary>Over the forge lies what a box holds, and over that the tip of one of its things.</summary>
    [Fact]
    public void The_way_to_a_page_of_the_hub_leads_out_of_the_forge_and_what_lies_over_it()
    {
        GameRun.Enter("seeker");
        Ui.Open<EquipForgeUI>();
        Ui.Open<AwardTipUI>();
        Ui.ShowItem(210501);
        Assert.False(Sees<GameMainUI>());
        GameRun.Click("GeGoodsWayItem");
        Assert.True(UISys.Mgr.GetWindowInUse() is GameMainUI && !Sees<EquipForgeUI>());
        GameRun.Leave();
    }

    [Fact]
    public void Who_logs_out_without_a_line_stays_out()
    {
        GameRun.Enter("leaver");
        GameRun.Fault("gone");
        GameRun.Until(() => !GameClient.Instance.IsEntered, "the loss");
        GameRun.Leave();
        GameRun.Fault("well");
        Dev.Step(5 * 60);
        Assert.False(DataCenterSys.Instance.AuthMgr.IsAuthSuccess);
    }

    /// <summary>The world's program ends and comes back with all that it had kept.</summary>
    [Fact]
    public void A_fight_outlasts_its_world()
    {
        GameRun.Enter("stubborn");
        GameRun.Fault("kill");
        GameRun.Until(() => !GameClient.Instance.IsEntered, "the loss");
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal); // one press is enough
        GameRun.Until(() => Level.IsLoadedStatus && !Sees<LoadingUI>(), "the fight", 60);
        var (map, hero) = (Level.GetCurMapId(), ActorManager.Instance.CtrlActor);
        GameRun.Fault("kill");
        GameRun.Until(() => !GameClient.Instance.IsEntered, "the loss");
        GameRun.Until(() => GameClient.Instance.IsEntered, "the world", 60);
        GameRun.Settle();
        Assert.Equal((map, hero, 55u), (Level.GetCurMapId(), ActorManager.Instance.CtrlActor, Me!.Stma));
        GiveUp();
        GameRun.Leave();
    }
}
