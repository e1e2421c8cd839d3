using BattleCore;
using Desktop.Game;

namespace Game.Tests;

/// <summary>What is seen while fighters hit each other.</summary>
[Collection("game")]
public sealed class FightLooksTests : IDisposable
{
    static readonly SkillImpactData s_blow = new();

    static GameMonster EnterFight()
    {
        GameRun.Enter("onlooker");
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameMonster? monster = null;
        GameRun.Until(
            () =>
                (
                    monster = BattleCoreUtil
                        .CurrBattle?.Context.actorMgr.GetAllActors()
                        .Select(actor => actor.visual)
                        .OfType<GameMonster>()
                        .FirstOrDefault()
                ) != null
                && BattleSys.Instance.GetLevelMgr().IsLoadedStatus
                && monster.Display.GetModelGo(ModelType.MainModelType) != null,
            "an enemy"
        );
        return monster!;
    }

    public void Dispose()
    {
        BattleSys.Instance.SafeBackToHome();
        GameRun.Until<GameMainUI>();
        GameRun.Until(() => !UISys.Mgr.CheckWindowValid<LoadingUI>(false), "the way home");
        GameRun.Settle();
        GameRun.Leave();
    }

    static bool IsLit(GameActor actor) =>
        actor
            .Display.GetModelGo(ModelType.MainModelType)!
            .AllBelow<Renderer>()
            .Any(part => part.Own.Any(material => material.Has(ShaderKeywordDefine.HighLightOn)));

    static void Hit(GameActor actor, DamageInfo damage) =>
        actor.GetCmpt<SkillImpactCmptVisual>()!.ProcessEntityImpact(0, damage, s_blow, null);

    [Fact]
    public void A_hit_flashes_once_and_says_its_number()
    {
        var monster = EnterFight();
        BattleSys.Instance.IsNormalDamageTips = true;
        bool Shines() => IsLit(monster);
        int before = DamgeTipsCtrl.GetTipsNum;
        Hit(monster, new() { damage = 7 });
        Assert.True(Shines());
        Dev.Step(6);
        Hit(monster, new() { damage = 7 }); // does not begin the flash anew
        Dev.Step(8);
        Assert.False(Shines());
        Assert.Equal(before + 1, DamgeTipsCtrl.GetTipsNum); // blows of one moment are one number

        Hit(monster, new());
        Assert.Equal((before + 1, false), (DamgeTipsCtrl.GetTipsNum, Shines()));
        Hit(monster, new() { addMP = 5 });
        Assert.Equal((before + 2, false), (DamgeTipsCtrl.GetTipsNum, Shines()));
        Dev.Step(70);
        Assert.InRange(DamgeTipsCtrl.GetTipsNum, 0, before + 2);
    }

    [Fact]
    public void A_number_does_not_hold_on_to_who_has_gone()
    {
        Hit(EnterFight(), new() { damage = 7 });
        Assert.NotEqual(0, DamageTips.Open);
        BattleSys.Instance.SafeBackToHome();
        GameRun.Until(() => DamageTips.Open == 0, "the end of all numbers");
    }

    [Fact]
    public void The_light_of_a_buff_comes_with_its_stacks_and_outlasts_a_flash()
    {
        const int Undying = 30200;
        var monster = EnterFight();
        var buffs = monster.BindEntity.BuffMgr;
        var looks = GameLogic.BuffConfigMgr.Instance.GetBuffVisualConfig(Undying)!;
        (looks.IsVisualRelayOnStackNum, looks.VisualRelayOnStackNum) = (1, 2);
        Assert.True(buffs.AddBuff(Undying, null, false, 1));
        Dev.Step(3);
        Assert.False(IsLit(monster));
        (looks.IsVisualRelayOnStackNum, looks.VisualRelayOnStackNum) = (0, 0);
        buffs.RmvBuff(Undying);
        Assert.True(buffs.AddBuff(Undying, null, false, 1));
        Dev.Step(3);
        Assert.True(IsLit(monster));
        Hit(monster, new() { damage = 1 });
        Dev.Step(20);
        Assert.True(IsLit(monster));
        buffs.RmvBuff(Undying);
        Dev.Step(3);
        Assert.False(IsLit(monster));
    }

    static readonly (DamageInfo Damage, string Shown)[] s_numbers =
    [
        (new() { damage = 12 }, "12"),
        (new() { damage = -30 }, "30"),
        (new() { isMiss = true }, "MISS!"),
        (
            new()
            {
                damage = 40,
                isCrit = true,
                isBlockDamage = true,
            },
            "格挡40 burst"
        ),
        (
            new()
            {
                damage = 50,
                isHaveFiveEleDamage = true,
                fiveEleDamage = 20,
            },
            "30 20"
        ),
        (
            new()
            {
                damage = 50,
                isHaveFiveEleDamage = true,
                fiveEleDamage = 60,
            },
            "50"
        ),
        (
            new()
            {
                damage = 50,
                isHaveElemDamage = true,
                isHaveElemDamageType = [true, false, true, false],
                elemDamage = [5, 0, 15, 0],
            },
            "30 5 15"
        ),
        (
            new()
            {
                damage = 20,
                isHaveElemDamage = true,
                isHaveElemDamageType = [true, false, false, false],
                elemDamage = [20, 0, 0, 0],
            },
            " 20"
        ),
    ];

    [Fact]
    public void Numbers_tell_what_kind_of_hit_it_was()
    {
        var monster = EnterFight();
        (BattleSys.Instance.IsNormalDamageTips, BattleSys.Instance.IsElementalDamageTips) = (true, true);
        Engine.Time.Scale = 0; // no other blow falls meanwhile
        foreach (var (damage, shown) in s_numbers)
        {
            var known = Shown();
            DamageTips.CreateDamageTips(monster, damage, 0);
            Assert.Equal(shown, Read(Assert.Single(Shown().Except(known))));
        }
        // a plain blow of the same moment adds to the first one
        DamageTips.CreateDamageTips(monster, new() { damage = 40, isCrit = true }, 0);
        Assert.Contains("52 burst", Shown().Select(Read));
        Engine.Time.Scale = 1;

        static List<Node> Shown() => [.. HeadView.Root("DamageTipRoot").Children.Where(tip => tip.Active)];

        static string Read(Node tip) =>
            string.Join(' ', tip.AllBelow<Text>().Where(text => text.Node.Shown).Select(text => text.Content))
            + (tip.FindDeep("m_imageCrit")!.Active ? " burst" : "");
    }

    [Fact]
    public void A_bar_shares_its_length_between_health_and_shield()
    {
        var monster = EnterFight();
        var data = monster.BindEntity.ActorData;
        Engine.Time.Scale = 0;
        long max = (long)data.AttrData.MaxHP;
        (data.HP, data.Shield) = (max / 2, (int)max / 4);
        (data.AttrData.MaxHpCount, data.HpCount) = (3, 1);
        Dev.Step();
        var bar = Assert.Single(HeadView.Root("HpBarRoot").Children, bar => Fill(bar, "m_imgHp") is > 0.39f and < 0.41f);
        Assert.Equal(0.6f, Fill(bar, "m_imgShield"), 0.01f); // health comes in whole points
        Assert.False(bar.FindDeep("m_imgNextHp")!.Active);
        data.HpCount = 2;
        Dev.Step();
        Assert.True(bar.FindDeep("m_imgNextHp")!.Active);
        data.AttrData.MaxHP = 0;
        Dev.Step();
        Assert.Equal(Fill(bar, "m_imgHp"), Math.Clamp(Fill(bar, "m_imgHp"), 0, 1));
        Engine.Time.Scale = 1;

        static float Fill(Node bar, string name) => bar.FindDeep(name)!.Get<Image>()!.Fill;
    }

    [Fact]
    public void The_pause_is_counted_in_whole_seconds_and_ends_with_the_battle()
    {
        EnterFight();
        Ui.Open<PauseUI>();
        GameRun.Until<PauseUI>();
        Dev.Step();
        Assert.Equal(0, Engine.Time.Scale);
        Dev.Step(268);
        Ui.Close<PauseUI>();
        Dev.Step();
        Assert.Equal((4u, 1f), (BattleCoreSys.Instance.PauseTime, Engine.Time.Scale));

        Ui.Open<PauseUI>();
        GameRun.Until<PauseUI>();
        Dev.Step();
        BattleSys.Instance.LeaveBattle(true, null);
        Dev.Step(2);
        Assert.Equal((1f, false), (Engine.Time.Scale, BattleSys.Instance.IsPause));
    }

    [Theory]
    [InlineData(ResDef.ChapterType.CHAPTER_TYPE_NORMAL, true)]
    [InlineData(ResDef.ChapterType.CHAPTER_TYPE_MHZB, false)] // there nothing waits behind the window
    public void Who_turns_to_another_window_finds_the_fight_as_he_left_it(ResDef.ChapterType type, bool waits)
    {
        EnterFight();
        var chapter = BattleSys.Instance.GetCurChapterCfg()!;
        int known = chapter.ChapterType;
        chapter.ChapterType = (int)type;
        Hands.Away = true;
        Dev.Step(3);
        Hands.Away = false;
        chapter.ChapterType = known;
        Assert.Equal((waits, waits), (UISys.Mgr.CheckWindowValid<PauseUI>(true), BattleSys.Instance.IsPause));
    }

    [Fact]
    public void A_fight_that_comes_up_while_the_player_is_away_waits_for_him()
    {
        GameRun.Enter("onlooker");
        Hands.Away = true;
        LevelNetMsgMgr.Instance.StartChapterReq(1, ResDef.LevelDifficultType.DifficultNormal);
        GameRun.Until<PauseUI>();
        Hands.Away = false;
        Assert.Equal((true, false), (BattleSys.Instance.IsPause, UISys.Mgr.CheckWindowValid<LoadingUI>(false)));
    }

    [Fact]
    public void A_fighter_without_looks_is_forgotten_and_the_fight_goes_on()
    {
        var entity = EnterFight().BindEntity;
        var gone = new List<GameActor>();
        ActorManager.Instance.OnActorDestory += gone.Add;
        var (faults, known) = (Dev.Faults.Count, entity.CreateData.m_monsterID);
        entity.CreateData.m_monsterID = int.MaxValue;
        Assert.True(ActorManager.Instance.CreateActor((int)EntityTypeDefine.EntityMonster, entity) == null);
        entity.CreateData.m_monsterID = known;
        ActorManager.Instance.OnActorDestory -= gone.Add;
        Assert.True(Assert.Single(gone).IsDestroyed);
        Assert.Null(ActorManager.Instance.GetActorByID(entity.ActorID));
        Dev.Step(60);
        Assert.Equal(faults, Dev.Faults.Count);
    }

    /// <summary>What comes may cost memory, what only goes on may not: then no frame would be free.</summary>
    [Fact]
    public void Frames_in_which_nobody_is_hit_need_no_new_memory()
    {
        EnterFight();
        Dev.Step(120);
        var used = new long[240];
        for (int i = 0; i < used.Length; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Dev.Step();
            used[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(used);
        Assert.Equal(0, used[used.Length / 4]);
    }
}
