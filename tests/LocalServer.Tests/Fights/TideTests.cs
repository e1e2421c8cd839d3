using BattleCore;
using LocalServer.Features;

namespace LocalServer.Tests;

public class TideTests
{
    const uint Whistle = 239151;

    [Fact]
    public async Task A_night_costs_whistles_and_opens_the_next_one()
    {
        using var world = new World();
        using var client = await world.Enter("whistler");
        var role = world.RoleOf(client);
        Assert.Equal(Locked, Call(1));
        (role.HasEverything, role.Level, role.Training) = (true, 40, 5000);
        client.Send(new CSBeastTideRedoubleReq());
        var open = client.Until<CSNotifyBeastTideData>();
        Assert.Equal((1u, 301u, 1u, 3), (open.ChapterCnt, open.ChapterList[0].ChapterID, open.ChapterList[0].Section, role.Items[Whistle]));
        Assert.Equal(Locked, Call(2));

        var twice = client.Ask<CSBeastTideRedoubleRes>(new CSBeastTideRedoubleReq { Type = 1 });
        Assert.Equal((0, 2u), (twice.Result.Ret, twice.RedoubleCnt));
        Assert.Equal((0, 1), (Call(1), role.Items[Whistle]));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal(116001, stage.LevelID);
        role.Run!.Seed = stage.RandSeed = 1; // with rare luck nobody leaves any gold
        int story = role.OpenChapter;

        // a hero that was made stronger on the way does not hold for us
        var forged = StageFight.Win(stage, cheat: hero => hero.m_baseAttrData.Damage = 500000, type: LevelLogicType.YiJieShouChao);
        Assert.Equal(WrongState, Finish(forged));
        Assert.Equal(0, Finish(StageFight.Win(stage, type: LevelLogicType.YiJieShouChao)));
        Assert.True(role.Run.Gold > 0);
        int found = role.Run.Gold;
        var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        var gold = end.BootyAwardList.AwardItem.First(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD);
        Assert.Equal((1, 1, story, 2400 + found), (end.Chapter.Section, role.TidesHeld, role.OpenChapter, gold.AwardItemCnt));

        Assert.Equal(NotEnough, Call(2));
        client.Try(new CSBeastTideRedoubleReq { Type = 0 });
        Assert.Equal((0, 0), (Call(2), role.Items.GetValueOrDefault(Whistle)));

        int Call(int section) =>
            client
                .Ask<CSStartChapterRes>(
                    new CSStartChapterReq
                    {
                        Chapter = new()
                        {
                            ChapterID = 301,
                            Difficult = 1,
                            Section = section,
                        },
                    }
                )
                .Result.Ret;
        int Finish(CSLevelFinStageClientData data) =>
            client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = data }).Result.Ret;
    }

    [Fact]
    public async Task Who_still_stands_when_the_night_is_over_has_held_out()
    {
        using var world = new World();
        using var client = await world.Enter("patience");
        var role = world.RoleOf(client);
        (role.HasEverything, role.Level) = (true, 30);
        // hard to fell, and too weak to drive them all away
        role.Worn.First().Extras = [new(0, (byte)ActorAttrDataType.MaxHp, (byte)ActorAttrAddType.ABSOLUTE_VAL, 50_000_000)];
        client.Try(new CSBeastTideRedoubleReq { Type = 0 });
        Assert.Equal(0, Begin(client));
        var night = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), type: LevelLogicType.YiJieShouChao);
        Assert.True(night.PlayerRunCheckData.MonsterCount > 0);
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = night }).Result.Ret);
        Assert.Equal((1, 1), (client.Ask<CSFinChapterRes>(new CSFinChapterReq()).IsFinChapter, role.TidesHeld));
    }

    [Fact]
    public async Task Whistles_come_back_each_day_and_a_lost_night_pays_a_third()
    {
        using var world = new World();
        using var client = await world.Enter("whistler");
        var role = world.RoleOf(client);
        (role.HasEverything, role.Level) = (true, 40);
        var player = world.Server.Sessions.Present(role.Uin)!;
        client.Try(new CSBeastTideRedoubleReq { Type = 0 });
        for (int i = 2; i <= 5; i++)
            Assert.Equal(0, client.Try(new CSBeastTideRedoubleReq { Type = 1 }));
        Assert.Equal(NotAllowed, client.Try(new CSBeastTideRedoubleReq { Type = 1 }));
        client.Try(new CSBeastTideRedoubleReq { Type = 0 });
        Assert.Equal(0, Begin(client));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal(
            0,
            client
                .Ask<CSLevelFailStageRes>(
                    new CSLevelFailStageReq { ClientData = StageFight.Win(stage, seconds: 5, type: LevelLogicType.YiJieShouChao) }
                )
                .Result.Ret
        );
        var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal(
            (400, 0),
            (
                end.BootyAwardList.AwardItem.First(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD).AwardItemCnt,
                role.TidesHeld
            )
        );
        Assert.Equal(2, role.Items[Whistle]);
    }

    static int Begin(Client client) =>
        client
            .Ask<CSStartChapterRes>(
                new CSStartChapterReq
                {
                    Chapter = new()
                    {
                        ChapterID = 301,
                        Difficult = 1,
                        Section = 1,
                    },
                }
            )
            .Result.Ret;
}
