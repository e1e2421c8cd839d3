using LocalServer.Players;

namespace LocalServer.Tests;

public class ZevevOvavTests
{
    const int Vale = 2001,
        LandOne = 110201;
    const uint Tally = 238101,
        Places = 5102;

    static CSStartChapterReq Begin =>
        new()
        {
            Chapter = new() { ChapterID = Vale, Difficult = 1 },
        };

    [Fact]
    public void Its_stages_are_as_hard_as_in_the_story()
    {
        const int chapters = 12;
        using var world = new World();
        var stages = world.Server.Tables.Rows<LevelBaseConfig>().Where(stage => stage.Difficult == 1).ToLookup(stage => stage.ChapterID);
        var story = Enumerable.Range(1, chapters).SelectMany(chapter => stages[chapter]).ToDictionary(stage => stage.LevelGroupID);
        Assert.All(stages[Vale], stage =>
            Assert.Equal(
                (story[stage.LevelGroupID].HpAddRate, story[stage.LevelGroupID].AttackAddRate),
                (stage.HpAddRate, stage.AttackAddRate)
            )
        );
    }

    [Fact]
    public async Task Each_stage_counts_at_once_and_pays_at_the_end()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, client.Start(Vale));
        (role.OpenChapter, role.Training) = (7, 900);
        role.RecordOf(6).BestStage = 4;
        client.Send(Begin);
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((102001, 0, (byte)0), (stage.LevelID, stage.Stage, stage.IsCurrStageAutoFin));
        for (int won = 1; won <= 6; won++)
        {
            Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage) }).Result.Ret);
            Assert.Equal((uint)won, role.ValeStages[Clock.Day]);
            client.Send(new CSLevelOpenNextStageReq());
            stage = client.Until<CSLevelNotifyEnterStage>();
        }
        client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((6, 0), (result.Stage, result.IsFinChapter));
        Assert.Equal(
            Rewards.Of(LandOne + 1).Select(award => award.AwardItemCnt),
            result.BootyAwardList.AwardItem.Select(award => award.AwardItemCnt)
        );
        Assert.Equal(
            6,
            client
                .Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)CSRankIDCommonList.RANKID_PLAYER_XY, TopCnt = 50 })
                .SelfData.SpecParam[0]
                is var told
                ? (int)told
                : 0
        );

        role.ValeStages = new() { [Clock.Day - 1] = 60 }; // nobody was there yesterday but he
        world.EnterAgain(role);
        Assert.Equal(110251, role.Letters[Places].Booty);
    }

    [Fact]
    public async Task The_boss_of_a_land_pays_for_his_own_not_for_the_one_before()
    {
        const int thirdBoss = 9;
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        (role.HasEverything, role.Training) = (true, 2000);
        role.RecordOf(Vale).BestStage = thirdBoss + 3; // he begins four stages below
        client.Send(Begin);
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
        client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal(thirdBoss, result.Stage);
        Assert.Equal(
            Rewards.Of(LandOne + 2).Select(award => award.AwardItemCnt),
            result.BootyAwardList.AwardItem.Select(award => award.AwardItemCnt)
        );
    }

    [Fact]
    public async Task Who_has_been_far_begins_nearby_or_at_the_foot_and_tries_are_bought()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        (role.HasEverything, role.Diamond, role.Items[Tally]) = (true, 30, 1);
        role.RecordOf(Vale).BestStage = 20;
        client.Send(Begin);
        var hall = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((16, (byte)1), (hall.Stage, hall.IsCurrStageAutoFin));
        var offer = client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(hall) }).PlayerList[0].EventList[0];
        Assert.Equal(((int)LevelEventType.LevelEventXyQuickLearnSkill, 4), (offer.EventType, offer.SkillCount));
        Assert.Equal(0, client.Try(new CSXyReRandQuickLearnedSkillReq { EventGID = offer.EventGID }));
        Assert.Equal(0, client.Try(new CSXyResetStageReq { EventGID = offer.EventGID }));
        Assert.Equal((0, (byte)0), client.Until<CSLevelNotifyEnterStage>() is var foot ? (foot.Stage, foot.IsCurrStageAutoFin) : default);
        Assert.Equal(WrongState, client.Try(new CSXyResetStageReq { EventGID = offer.EventGID }));
        Leave();
        client.Send(Begin);
        client.Until<CSLevelNotifyEnterStage>();
        Leave();

        Assert.Equal(NoneLeft, client.Start(Vale));
        Assert.Equal((0, NotEnough, NotEnough), (Buy(1), Buy(1), Buy(2))); // the second one costs 40
        role.Diamond = 100;
        Assert.Equal((0, 0, NoneLeft), (Buy(2), Buy(2), Buy(2)));
        Assert.Equal((0u, 0), (role.Diamond, client.Start(Vale)));

        int Buy(byte how) => client.Try(new CSBuyChallengeXyNumReq { Type = how });
        void Leave()
        {
            client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
            Assert.Empty(client.Ask<CSFinChapterRes>(new CSFinChapterReq()).BootyAwardList.AwardItem);
        }
    }
}
