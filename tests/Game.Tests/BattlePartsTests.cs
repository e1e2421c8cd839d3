namespace Game.Tests;

/// <summary>Parts of the battle's windows that need no battle.</summary>
[Collection("game")]
public class BattlePartsTests
{
    static W Part<W>(UIWindow window)
        where W : UIWindowWidget, new()
    {
        var part = new W();
        Assert.True(part.CreateByPath(UiTemplates.PathOf<W>(), window, null, true));
        return part;
    }

    [Fact]
    public void A_button_counts_down_until_it_is_ready()
    {
        var cd = Part<BattleCoolDown>(UISys.Mgr.GetWindow<MainLoginUI>()!);
        cd.Run(0.55f, 10);
        Assert.Equal(("5S", 0.55f), (cd.m_textCD.Content, cd.m_imgCD.Fill));
        Dev.Step(37);
        Assert.Equal("4S", cd.m_textCD.Content);
        cd.Run(0.01f, 10);
        Dev.Step(8);
        Assert.False(cd.Visible);
    }

    [Fact]
    public void Faces_stand_upright_on_their_wheel()
    {
        var slot = Part<BattleEmojiItem>(UISys.Mgr.GetWindow<MainLoginUI>()!);
        slot.UpdateUI(1, 3);
        Assert.Equal((158f, -158f), (MathF.Round(slot.Root.LocalEuler.Z), MathF.Round(slot.m_imgEmoji.Node.LocalEuler.Z)));
        slot.UpdateUI(0, 3);
        Assert.False(slot.m_imgEmoji.Node.Active);
    }

    [Fact]
    public void A_skill_can_be_taken_when_all_reels_have_stopped()
    {
        int closed = 0;
        using var ear = GameRun.Listen(IMiJingUI_Event.OnLvUpRandomSkillUIClose, () => closed++);
        var offer = new net.CSLevelEventData { SkillCount = 3, SkillList = [5001, 5002, 5003] };
        Ui.Open<PvpLevelUpRandomSkillUI>(window => window.Init(offer));
        GameRun.Until<PvpLevelUpRandomSkillUI>();
        var choice = UISys.Mgr.GetWindow<PvpLevelUpRandomSkillUI>()!;
        void Take() => choice.m_reels[1].m_cards[0].Root.Get<Button>()!.Clicked.Raise();
        Dev.Step(50);
        Take();
        Assert.True(choice.Visible);
        Dev.Step(20);
        Take();
        Assert.Equal((false, 1), (choice.Visible, closed));
        choice.Init(offer);
        Assert.True(choice.Visible);
        offer.SkillCount = 0;
        choice.Init(offer);
        Assert.Equal((false, 2), (choice.Visible, closed));
        Ui.Close<PvpLevelUpRandomSkillUI>();
        Dev.Step(2);
        Assert.Equal(2, closed);
    }

    sealed class Offers : SkillOfferQueue
    {
        public int Opened { get; private set; }

        protected override void Open(BattleCore.LevelEventParam offer) => Opened++;
    }

    [Fact]
    public void A_choice_on_its_way_when_the_fight_ends_does_not_lie_over_the_result()
    {
        GameRun.Enter("late");
        GameRun.Click("m_btnEnter");
        GameRun.Until(() => !BattleCoreSys.Instance.IsCurrBattleFinish, "a battle", 30);
        var offers = new Offers();
        offers.OnStartLevel();
        offers.OnLearnRandomSkillEvent(
            new()
            {
                GID = 1,
                canLearnNum = 1,
                skillCount = 3,
            }
        );
        GameRun.Until(() => offers.Opened == 1, "a choice");
        offers.OnLeaveLevel();
        offers.OnStartLevel();
        offers.OnLearnRandomSkillEvent(
            new()
            {
                GID = 2,
                canLearnNum = 1,
                skillCount = 3,
            }
        );
        Assert.True(offers.IsShowing);
        BattleSys.Instance.GetLevelMgr().Status = LevelStatus.StatusWaitExitHome; // as the answer to its end does
        GameRun.Until(() => !offers.IsShowing, "the end of the choice");
        Assert.Equal(1, offers.Opened);
        offers.OnLeaveLevel();
        GameRun.Leave();
    }

    [Fact]
    public void Numbers_climb_in_turn_to_both_sides_and_begin_again_after_seven()
    {
        Assert.Equal(
            [new(0, 0, 0), new(-0.25f, 0.8f, 0), new(0.5f, 1.6f, 0), new(-0.75f, 2.4f, 0)],
            Enumerable.Range(0, 4).Select(DamgeTipsCtrl.GetPosByIndex)
        );
        Assert.Equal(DamgeTipsCtrl.GetPosByIndex(0), DamgeTipsCtrl.GetPosByIndex(7));
    }

    [Theory]
    [InlineData(30, 0, -85)]
    [InlineData(30, 15, -100)]
    [InlineData(40, -2.5f, -77)]
    [InlineData(40, 2.5f, -83)]
    public void Who_stands_further_down_is_drawn_over_the_others(int rows, float z, int order)
    {
        int known = LevelHelper.MapHeight;
        LevelHelper.MapHeight = rows;
        Assert.Equal(order, LevelHelper.GetOder(LevelHelper.GetSceneItemBaseOrderByZ(z, 1)));
        LevelHelper.MapHeight = known;
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Several_players_see_what_each_has_done(int players, bool together)
    {
        GameRun.Enter("results");
        var mate = new net.CSFinChapterStatDataEntry
        {
            RoleID = 5,
            RoleName = "mate",
            TotalDamage = 50,
        };
        var own = new net.CSFinChapterStatDataEntry
        {
            RoleID = Me!.roleid,
            RoleName = "own",
            TotalDamage = 100,
        };
        GameEvent
            .Get<IBattleUI>()
            .ShowBattleResultUI(
                new()
                {
                    Chapter = new() { ChapterID = 1, Difficult = 1 },
                    PlayerCount = players,
                    PlayerStatDataList = [mate, own],
                }
            );
        Dev.Step(3);
        Assert.Equal(
            (together, !together),
            (UISys.Mgr.CheckWindowValid<BattleResultUIMulti>(true), UISys.Mgr.CheckWindowValid<BattleResultUI>(true))
        );
        if (UISys.Mgr.GetWindow<BattleResultUIMulti>() is { } window)
            Assert.Equal(
                [("own", 1f, false), ("mate", 0.5f, true)],
                window.m_players.Select(row => (row.m_textName.Content, row.m_imgDamage.Fill, row.m_btnAddFriend.Node.Active))
            );
        GameEvent.Get<IBattleUI>().CloseBattleResultUI();
        Dev.Step(3);
        Assert.Equal(
            (false, false),
            (UISys.Mgr.CheckWindowValid<BattleResultUIMulti>(false), UISys.Mgr.CheckWindowValid<BattleResultUI>(false))
        );
        GameRun.Leave();
    }

    [Fact]
    public void A_result_names_a_harder_chapter_and_counts_no_experience_on_the_last_level()
    {
        GameRun.Enter("highest");
        var me = Me!;
        me.UpdateRoleBaseData(
            new()
            {
                RoleID = me.roleid,
                RoleName = me.roleName,
                Level = 60,
                Exp = 500,
                BodyType = 1,
            },
            false
        );
        GameEvent
            .Get<IBattleUI>()
            .ShowBattleResultUI(
                new()
                {
                    Chapter = new() { ChapterID = 1, Difficult = 3 },
                    IsFinChapter = 1,
                    PlayerCount = 1,
                    BootyAwardList = new()
                    {
                        AwardItemCnt = 1,
                        AwardItem = [new() { AwardItemType = (int)ResDef.BootyItemType.BOOTY_ITEM_TYPE_EXP, AwardItemCnt = 500 }],
                    },
                }
            );
        GameRun.Until<BattleResultUI>();
        Dev.Step(120);
        var window = UISys.Mgr.GetWindow<BattleResultUI>()!;
        Assert.Equal(
            (true, "Lv.60", 1f, "", 0),
            (
                window.m_goDifficult.Active,
                window.m_textHeroLevel.Content,
                window.m_imgBar.Fill,
                window.m_textExp.Content,
                window.m_awards.Count
            )
        );
        GameEvent.Get<IBattleUI>().CloseBattleResultUI();
        GameRun.Leave();
    }

    [Fact]
    public void A_gate_notices_who_runs_through_it_between_two_steps_but_not_who_is_put_behind_it()
    {
        int entered = 0;
        var gate = new Node("Gate");
        gate.Add<BoxShape>().Size = new(4, 2, 0.5f);
        gate.Add<BoxColliderTriggerBehaviour>().AddTriggerEnter(_ => entered++);
        var hero = new Node("Hero") { Position = new(0, 0, -1.5f) };
        hero.Add<CapsuleShape>().Radius = 0.3f;
        hero.Add<CapsuleColliderBehaviour>();
        int After(float x, float z)
        {
            hero.Position = new(x, 0, z);
            Dev.Step(3);
            return entered;
        }

        Assert.Equal(0, After(0, -1.5f));
        Assert.Equal(1, After(0, 1.5f));
        Assert.Equal(1, After(5, 1.5f));
        Assert.Equal(1, After(5, -1.5f));
        Assert.Equal(1, After(0, -10));
        Assert.Equal(1, After(0, 10));
        Assert.Equal(2, After(0, 0));
        Assert.Equal(2, After(0, 1.5f));
        Node.Destroy(gate);
        Node.Destroy(hero);
    }
}
