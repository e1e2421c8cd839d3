using LocalServer.Players;

namespace LocalServer.Tests;

public class CustomBossTests
{
    const int Chapter = 6001;

    /// <summary>Whoever makes his champion harder may take more, once a day; the hall remembers him.</summary>
    [Fact]
    public async Task A_champion_is_worth_what_was_put_against_the_hero()
    {
        using var world = new World();
        RestSecond(world.Server.Tables);
        var client = await world.Enter("challenger");
        var role = world.RoleOf(client);
        role.Level = 40;
        role.HasEverything = true;
        role.Training = 2000;
        role.ShownGroup = "mode";
        Assert.Equal(Locked, client.Start(Chapter)); // nobody was called
        Assert.Equal(
            NotAllowed,
            client.Try(
                new CSCustomBossCustomReq
                {
                    BossID = 2,
                    BuffCnt = 1,
                    BuffList = [30301],
                }
            )
        );
        Assert.Equal(NotAllowed, client.Try(new CSCustomBossCustomReq { BossID = 99 }));
        Assert.Equal(
            0,
            client.Try(
                new CSCustomBossCustomReq
                {
                    BossID = 2,
                    BuffCnt = 3,
                    BuffList = [30501, 30502, 30502],
                }
            )
        );
        client.Dispose();
        world.Restart();
        using var again = client = await world.Enter("challenger");
        role = world.RoleOf(client);
        role.ShownGroup = "mode";

        Assert.Equal(0, client.Start(Chapter));
        var hall = client.Until<CSLevelNotifyEnterStage>();
        var offer = client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(hall) }).PlayerList[0].EventList[0];
        role.Run!.Events[0].Skills = [5001]; // some of those drawn together end the fight before the champion's help counts
        Assert.Equal(0, client.Try(new CSCustomBossConfirmSkillReq { EventGID = offer.EventGID }));
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((106002, 2), (fight.LevelID, fight.CustomBossData.BuffCnt));
        role.Run.Seed = fight.RandSeed = 1; // with rare luck the last blow would do for both
        // a champion without what helps him is another fight
        var easier = StageFight.Win(fight, alone: true);
        Assert.Equal(WrongState, client.Try(new CSLevelFinStageReq { ClientData = easier }));
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(fight) }).Result.Ret);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((1, 28, 28), (result.IsFinChapter, result.CustomBossHardPoint, result.CustomBossBestHardPoint));

        Assert.Equal((0, NotAllowed), (Claim(20), Claim(35)));
        Assert.Equal(
            (0, TakenAlready),
            (client.Try(new CSCustomBossAwardReq { IsAll = 1 }), client.Try(new CSCustomBossAwardReq { IsAll = 1 }))
        );
        var first = client.Ask<CSGetCustomBossRecordRes>(new CSGetCustomBossRecordReq());
        Assert.Equal((2u, role.Name), (first.RecordList[0].BossID, first.RecordList[0].RoleName));
        Assert.True(first.RecordCnt > 1);

        int Claim(uint points) => client.Try(new CSCustomBossAwardReq { HardPoint = points });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_champion_who_falls_after_midnight_pays_at_once_what_was_not_taken_before(bool isSecond)
    {
        const int tuesday = 1,
            points = 20;
        using var world = new World();
        CycleDay.Begin(tuesday);
        using var client = await world.Enter("owl");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything, role.Training) = (40, true, 4000);
        if (isSecond)
        {
            world.EnterAgain(role);
            role.Runs[(int)ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS].Add("champion", points);
            Assert.Equal(0, client.Try(new CSCustomBossAwardReq { IsAll = 1 }));
        }
        Assert.Equal(0, client.Try(new CSCustomBossCustomReq { BossID = 2 }));
        Assert.Equal(0, client.Start(Chapter));
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>());
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal(
            world
                .Server.Tables.Rows<CustomBossAwardConfig>()
                .Where(row => row.HardPoint <= points && !isSecond)
                .Sum(row => Rewards.Of((int)row.BootyID).Count),
            result.BootyAwardList.AwardItem.Count
        );
        Assert.Equal(points, (int)result.CustomBossHardPoint);
    }

    [Fact]
    public async Task Whoever_calls_another_champion_meets_him_not_the_one_he_ran_from()
    {
        using var world = new World();
        using var client = await world.Enter("fickle");
        var role = world.RoleOf(client);
        (role.Level, role.HasEverything, role.ShownGroup) = (40, true, "mode");
        Assert.Equal(
            [1u, 1u, 2u],
            new uint[] { 1, 0, 2 }.Select(boss =>
            {
                if (boss != 0)
                    Assert.Equal(0, client.Try(new CSCustomBossCustomReq { BossID = boss }));
                Assert.Equal(0, client.Start(Chapter));
                return client.Until<CSLevelNotifyEnterStage>().CustomBossData.BossID;
            })
        );
    }

    /// <summary>They are tired one after the other, and a tired one falls whatever helps him. The second has just had his turn.</summary>
    static void RestSecond(Tables tables)
    {
        uint turn = (uint)tables.Rows<CustomBossParamConfig>().First(row => row.FuncID == (int)CustomBossFuncID.CustomBossWeakTime).FuncVal,
            all = (uint)tables.Rows<CustomBossConfig>().Count;
        uint passed = Clock.Now % (turn * all);
        Clock.Ahead = (int)((2 * turn + turn * all - passed) % (turn * all));
    }
}
