using LocalServer.Features;

namespace LocalServer.Tests;

public class WorldBossTests
{
    const int Chapter = 3001;

    /// <summary>What one hero knocks off the boss is gone for all; the last blow pays, and so do place and stages once it sleeps.</summary>
    [Fact]
    public async Task All_fight_one_boss_and_are_paid_when_it_sleeps()
    {
        using var world = new World();
        using var client = await world.Enter("striker");
        var role = world.RoleOf(client);
        role.Level = 30;
        role.HasEverything = true;
        role.Training = 600;
        role.Diamond = 50;
        role.ShownGroup = "mode";
        Assert.Equal((0, 30u), (client.Try(new CSBuyBossBattleCountReq()), role.Diamond));
        Assert.Equal(NotEnough, client.Try(new CSBuyBossBattleCountReq())); // the next one costs more
        var boss = world.Server.Boss.Now;
        (boss.Measure, boss.Since) = (500, Clock.Now); // small enough to be beaten alone, and just awake: residents strike hour by hour

        var (stage, before) = Fight();
        Assert.Equal((byte)1, stage.HasWorldBossData);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal(
            ((ulong)result.WorldBossTotalDamage, boss.Harm[role.Id]),
            (result.PlayerStatDataList[0].TotalDamage, (long)result.PlayerStatDataList[0].TotalDamage)
        );
        Assert.Contains(result.BootyAwardList.AwardItem.Take((int)result.BootyAwardList.AwardItemCnt), award =>
            award.AwardItemType == 15 && award.AwardItemCnt == 30
        ); // the last blow
        Assert.True(client.Until<CSNotifyWorldBossData>().CurrStage > before);
        Assert.Equal(
            1,
            client
                .Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)CSRankIDCommonList.RANKID_WORLD_BOSS, TopCnt = 5 })
                .SelfData.Ranking
        );

        boss.Ends = Clock.Now; // the day is over
        world.Server.Boss.Save();
        world.Restart();
        using var again = await world.Enter("striker");
        role = world.RoleOf(again);
        Assert.Equal(110311, role.Letters[5103].Booty);
        Assert.InRange(role.Letters[6103].Booty, 110321, 110325);
        Assert.Empty(world.Server.Boss.Now.Owed);

        (CSLevelNotifyEnterStage, int) Fight()
        {
            client.Send(
                new CSStartChapterReq
                {
                    Chapter = new() { ChapterID = Chapter, Difficult = 1 },
                }
            );
            int now = client.Until<CSNotifyWorldBossData>().CurrStage;
            var hall = client.Until<CSLevelNotifyEnterStage>();
            var offer = client
                .Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(hall) })
                .PlayerList[0]
                .EventList[0];
            Assert.Equal((int)LevelEventType.LevelEventWorldBossInitSkill, offer.EventType);
            Assert.Equal(0, client.Try(new CSBossConfirmSelectSkillReq { EventGID = offer.EventGID }));
            client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
            var fight = client.Until<CSLevelNotifyEnterStage>();
            Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(fight) }).Result.Ret);
            return (fight, now);
        }
    }

    [Fact]
    public async Task Places_are_shown_until_the_next_one_wakes()
    {
        const int monday = 0;
        CycleDay.Begin(monday);
        using var world = new World();
        using var client = await world.Enter("striker");
        var role = world.OldHand(client);
        world.Server.Boss.Now.Harm[role.Id] = long.MaxValue / 2;
        Clock.Ahead += Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Equal(110311, role.Letters[5103].Booty);
        Assert.Equal(
            1,
            client
                .Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)CSRankIDCommonList.RANKID_WORLD_BOSS, TopCnt = 5 })
                .SelfData.Ranking
        );
    }

    [Fact]
    public async Task A_blow_that_ends_after_his_time_neither_settles_him_again_nor_hurts_the_next()
    {
        using var world = new World();
        CycleDay.Begin(6); // Sunday: another one wakes on Monday
        using var client = await world.Enter("late");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything, role.Training) = (30, true, 600);
        world.EnterAgain(role);
        Assert.Equal(0, client.Start(Chapter));
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), seconds: 60);
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = fight }).Result.Ret);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.True(result.PlayerStatDataList[0].TotalDamage > 0);
        Assert.NotEmpty(result.BootyAwardList.AwardItem); // he came, and is paid for that
        world.EnterAgain(role);
        Assert.Empty(world.Server.Boss.Now.Harm);
        Assert.DoesNotContain(role.Letters.Keys, letter => letter is 5103 or 6103);
    }

    [Theory]
    [InlineData(90, true)]
    [InlineData(100, false)]
    public async Task Blows_after_the_time_count_for_nothing(int seconds, bool counts)
    {
        using var world = new World();
        using var client = await world.Enter("patient");
        var role = world.RoleOf(client);
        role.Level = 60;
        role.HasEverything = true;
        role.Training = 90000;
        role.ShownGroup = "mode";
        Assert.Equal(0, client.Start(Chapter));
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), seconds: seconds, idle: true);
        Assert.Equal(counts, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = fight }).Result.Ret == 0);
        Assert.Equal(counts, client.Ask<CSFinChapterRes>(new CSFinChapterReq()).PlayerStatDataList[0].TotalDamage > 0);
    }

    /// <summary>Others fight beside him: what they do comes off his boss, over several bars and down to its end.</summary>
    [Theory]
    [InlineData(3, 100, 2, 40, 2, 40)]
    [InlineData(3, 100, 1, 100, 1, 100)]
    [InlineData(3, 100, 3, 100, 3, 100)]
    [InlineData(2, 50, 0, 0, 0, 0)]
    public void The_shared_health_reaches_the_battle(int bars, int health, int toldBars, int toldHealth, int leftBars, int leftHealth)
    {
        using var world = new World();
        var hero = RoleBlocks.Fighter(new() { Name = "watcher" }, new() { StartHp = 1000 }, world.Server.Tables).PlayerData;
        var start = new BattleCore.StartLevelParam
        {
            m_mapID = 103001,
            m_levelID = 103001,
            LevelType = BattleCore.LevelLogicType.NormalLevelType,
            m_worldBossParam = new()
            {
                m_currHP = health,
                m_maxHP = 100,
                m_curHPCount = bars,
                m_maxHPCount = 3,
                m_damage = 1,
            },
        };
        start.AddPlayerCreateParam(BattleReplay.BattleHelper.GetPlayerCreateParamFromCSPlayerData(hero));
        using var battle = BattleCore.BattleRunner.Start(start, 1, 30)!;
        BattleCore.ActorEntity? boss = null;
        while (boss == null && battle.Frame < 300)
        {
            battle.RunFrame();
            boss = battle.Battle.Context.actorMgr.GetAllActorsBySide(BattleCore.ActorEntitySide.SideDef).FirstOrDefault();
        }
        BattleCore.ActorEntityEventHelper.SetWorldBossHp(boss!, toldHealth, toldBars);
        Assert.Equal((leftBars, (long)leftHealth, leftBars == 0), (boss!.ActorData.HpCount, boss.ActorData.HP, boss.IsDied));
    }

    [Fact]
    public async Task The_boss_of_the_day_stays_when_the_clock_is_put_back_over_midnight()
    {
        const int monday = 0;
        CycleDay.Begin(monday);
        Clock.Ahead += (int)(Clock.BeginOf(Clock.Day) - Clock.Now) + 600;
        using var world = new World();
        using var client = await world.Enter("traveller");
        var role = world.OldHand(client);
        (role.Level, role.Training) = (30, 600);
        var boss = world.Server.Boss.Now;
        Clock.Ahead -= 3600;
        Assert.Equal(0, client.Start(Chapter));
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), seconds: 60);
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = fight }).Result.Ret);
        client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Same(boss, world.Server.Boss.Now);
        Assert.True(boss.Harm[role.Id] > 0);
    }

    [Fact]
    public async Task A_boss_who_woke_while_the_clock_was_ahead_does_not_stay_until_then()
    {
        const int firstWednesday = 2,
            weeks = 28;
        CycleDay.Begin(firstWednesday);
        using var world = new World();
        using var client = await world.Enter("early");
        world.RoleOf(client).HasEverything = true;
        Clock.Ahead += weeks * Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.True(world.Server.Boss.Now.Ends > Clock.Now);
        Clock.Ahead -= weeks * Clock.DaySeconds;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.InRange(world.Server.Boss.Now.Ends, Clock.Now, Clock.Now + 2 * Clock.DaySeconds);
    }
}
