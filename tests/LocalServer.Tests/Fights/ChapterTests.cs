namespace LocalServer.Tests;

public class ChapterTests
{
    const int FirstOfChapters = 4100,
        LastOfChapters = 4199;

    [Fact]
    public async Task A_chapter_from_start_to_reward()
    {
        using var world = new World();
        using var neighbour = await world.Enter("neighbour");
        using var client = await world.Enter("hero");
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq()); // what a role is told on entering comes before
        client.Talk.Clear();

        Assert.Equal(0, client.Start(1));
        var paid = client.Until<CSNotifyRoleDataDirty>().RoleData;
        Assert.Equal((1, 55u), (paid.HaveBaseData, paid.BaseData.Stma));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 1101, 1, 1000), (stage.Stage, stage.MapID, stage.PlayerCnt, (int)stage.PlayerData[0].PlayerData.ActorRunData.Hp));

        CSLevelFinStageClientData fight = new();
        for (int won = 1; won <= 3; won++)
        {
            var end = client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight = StageFight.Win(stage) });
            Assert.Equal((0, (uint)stage.MapID), (end.Result.Ret, end.MapID));
            if (won == 3)
            {
                Assert.Equal(0, end.PlayerList[0].EventCount);
                break;
            }
            // two skills in each fight, and a totem on the way to the last gate
            List<uint> learnt = [.. fight.PlayerRunCheckData.PlayerRunData[0].MiJingData.SubSkillList.Select(skill => (uint)skill)];
            Assert.Equal((2, won - 1), (learnt.Count, end.PlayerList[0].EventCount));
            if (won == 2)
            {
                var offer = end.PlayerList[0].EventList[0];
                Assert.Equal((4, 2), (offer.EventType, offer.SkillCount));
                client.Send(new CSSelectLevelEventReq { EventGID = (int)offer.EventGID });
                learnt.Add((uint)client.Until<CSNotifyLearnSkill>().SkillList[0]);
                Assert.Contains((int)learnt[^1], offer.SkillList.Take(offer.SkillCount));
                Assert.Equal(0, client.Until<CSSelectLevelEventRes>().Result.Ret);
            }
            Assert.Equal(0, client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
            stage = client.Until<CSLevelNotifyEnterStage>();
            Assert.Equal(won, stage.Stage);
            Assert.All(learnt, skill => Assert.Contains(skill, stage.PlayerData[0].PlayerData.SkillList));
        }
        Assert.Equal(0, client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = fight }).Result.Ret);
        client.Send(new CSFinChapterReq());
        var me = client.Until<CSNotifyRoleDataDirty>().RoleData.BaseData;
        var result = client.Until<CSFinChapterRes>();
        var level = client.Until<CSNotifyRoleDataDirty>().RoleData;

        Assert.Equal(
            [
                nameof(CSStartChapterReq),
                nameof(CSStartChapterRes),
                nameof(CSNotifyRoleDataDirty),
                nameof(CSLevelNotifyEnterStage),
                nameof(CSLevelFinStageReq),
                nameof(CSLevelFinStageRes),
                nameof(CSLevelOpenNextStageReq),
                nameof(CSLevelOpenNextStageRes),
                nameof(CSLevelNotifyEnterStage),
                nameof(CSLevelFinStageReq),
                nameof(CSLevelFinStageRes),
                nameof(CSSelectLevelEventReq),
                nameof(CSNotifyLearnSkill),
                nameof(CSSelectLevelEventRes),
                nameof(CSLevelOpenNextStageReq),
                nameof(CSLevelOpenNextStageRes),
                nameof(CSLevelNotifyEnterStage),
                nameof(CSLevelFinStageReq),
                nameof(CSLevelFinStageRes),
                nameof(CSLevelFailStageReq),
                nameof(CSLevelFailStageRes),
                nameof(CSFinChapterReq),
                nameof(CSNotifyRoleDataDirty),
                nameof(CSNotifyGifData),
                nameof(CSFinChapterRes),
                nameof(CSNotifyRoleDataDirty),
            ],
            client
                .Talk.Where(message => message is CSNotifyRoleDataDirty || message.MsgId is >= FirstOfChapters and <= LastOfChapters)
                .Select(message => message.GetType().Name)
        );
        Assert.Equal((3, 1), (result.Stage, result.IsFinChapter));
        Assert.Equal(2, neighbour.Until<CSBroadcastNotifyRes>().FormatMsg.ParamCnt);
        int picked = result.BootyAwardList.AwardItem.First(award => award.AwardItemType == 4).AwardItemCnt - 200;
        Assert.Equal((2, 20u, 120u, (uint)(800 + picked)), (me.Level, me.Exp, me.Diamond, me.Gold));
        Assert.Equal((0, 1, 2), (level.HaveBaseData, level.HaveLevelData, level.LevelData.UnlockList[0].ChapterID));

        world.Restart();
        using var again = await world.Enter("hero");
        var role = again.Role;
        Assert.Equal(
            (2, 2, 3, 200101u),
            (
                role.BaseData.Level,
                role.LevelData.UnlockList[0].ChapterID,
                role.LevelData.ChapterDataList[0].MaxPassStage,
                role.BagData.ItemData[0].ItemID
            )
        );
    }

    [Fact]
    public async Task A_battle_that_did_not_happen_counts_for_nothing()
    {
        using var world = new World();
        using var client = await world.Enter("forger");
        Assert.Equal(0, client.Start(1));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        var honest = StageFight.Win(stage);

        int Report(CSLevelFinStageClientData data) =>
            client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = data }).Result.Ret;
        Assert.Equal(WrongState, Report(StageFight.Win(stage, cheat: hero => hero.m_baseAttrData.Damage = 5000)));
        Assert.Equal(Outdated, Report(StageFight.Win(stage, version: StageFight.Version - 1)));
        honest.PlayerRunCheckData.PlayerRunData[0].HP++;
        Assert.Equal(WrongState, Report(honest));
        Assert.Equal(WrongState, client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq()).Result.Ret);
        honest.PlayerRunCheckData.PlayerRunData[0].HP--;
        Assert.Equal(0, Report(honest));
    }

    [Fact]
    public async Task Requests_out_of_turn_change_nothing()
    {
        using var world = new World();
        using var client = await world.Enter("early");
        Assert.Equal(Locked, client.Start(2));
        Assert.Equal(WrongState, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq()).Result.Ret);
        Assert.Equal(WrongState, client.Ask<CSSelectLevelEventRes>(new CSSelectLevelEventReq { EventGID = 1 }).Result.Ret);
        Assert.Equal(WrongState, client.Ask<CSFinChapterRes>(new CSFinChapterReq()).Result.Ret);

        // twelve runs cost all stamina; the thirteenth is refused
        for (int i = 0; i < 12; i++)
        {
            Assert.Equal(0, client.Start(1));
            client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
            client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        }
        Assert.Equal(NotEnough, client.Start(1));
    }

    [Fact]
    public async Task A_chapter_waits_for_a_player_who_comes_back()
    {
        using var world = new World();
        CSLevelNotifyEnterStage stage;
        using (var client = await world.Enter("away"))
        {
            Assert.Equal(0, client.Start(1));
            stage = client.Until<CSLevelNotifyEnterStage>();
        }
        world.Restart();
        using var again = await world.Enter("away");
        Assert.Equal(1, again.Until<CSNotifyUnFinishLevelData>().Chapter.ChapterID);
        Assert.Equal(0, again.Ask<CSStartChapterRes>(new CSContinueChapterReq()).Result.Ret);
        var same = again.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((stage.MapID, stage.RandSeed), (same.MapID, same.RandSeed));
        Assert.Equal(0, again.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(same) }).Result.Ret);
    }

    [Fact]
    public async Task Who_comes_back_to_a_won_stage_finds_it_empty_and_has_what_he_chose()
    {
        using var world = new World();
        int gold;
        uint skill;
        using (var client = await world.Enter("away"))
        {
            Assert.Equal(0, client.Start(1));
            client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
            (gold, skill) = (world.RoleOf(client).Run!.Gold, world.RoleOf(client).Run!.Skills[^1]);
        }
        world.Restart();
        using var again = await world.Enter("away");
        Assert.Equal(0, again.Ask<CSStartChapterRes>(new CSContinueChapterReq()).Result.Ret);
        var stage = again.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 1), (stage.Stage, stage.IsCurrStageAutoFin));
        Assert.Contains(skill, stage.PlayerData[0].PlayerData.SkillList);
        var report = StageFight.Win(stage);
        Assert.Equal(0, again.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = report }).Result.Ret);

        // leaving from there loses nothing, and whoever vanishes before the result gets it the next time
        Assert.Equal(0, again.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = report }).Result.Ret);
        Assert.Equal((1, gold), (world.RoleOf(again).Run!.StagesWon, world.RoleOf(again).Run!.Gold));
        again.Dispose();
        using var later = await world.Enter("away");
        Assert.Null(world.RoleOf(later).Run);
        Assert.Equal(1, world.RoleOf(later).RecordOf(1, 1).BestStage);
    }

    [Fact]
    public async Task A_repeated_request_is_answered_again_and_acts_once()
    {
        using var world = new World();
        using var client = await world.Enter("echo");
        Assert.Equal(0, client.Start(1));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage) });
        client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq());
        uint echo = client.Send(new CSFinChapterReq());
        int first = client.Until<CSFinChapterRes>().Stage;
        client.Until<CSNotifyRoleDataDirty>();
        client.Send(new CSFinChapterReq(), echo);
        Assert.Equal((1, 1), (first, client.Until<CSFinChapterRes>().Stage));
        Assert.Single(world.Server.Accounts.RoleOf((await world.Authenticate("echo")).Uin)!.Chapters);
    }

    [Fact]
    public async Task Who_leaves_a_stage_keeps_what_really_happened()
    {
        using var world = new World();
        using var client = await world.Enter("leaver");
        var role = world.Server.Accounts.RoleOf((await world.Authenticate("leaver")).Uin)!;

        (int Answer, int Gold) Leave(Action<CSLevelFinStageClientData> change)
        {
            Assert.Equal(0, client.Start(1));
            var report = StageFight.Win(client.Until<CSLevelNotifyEnterStage>());
            change(report);
            int answer = client.Ask<CSLevelFailStageRes>(new CSLevelFailStageReq { ClientData = report }).Result.Ret;
            var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
            Assert.Equal((0, 0), (result.Result.Ret, result.Stage));
            return (answer, result.BootyAwardList.AwardItem.Where(award => award.AwardItemType == 4).Sum(award => award.AwardItemCnt));
        }
        var honest = Leave(_ => { });
        Assert.Equal(0, honest.Answer);
        Assert.Equal(
            (WrongState, 0),
            Leave(report =>
                report.PlayerRunCheckData.PlayerRunData[0].BootyAwardList = new()
                {
                    AwardItemCnt = 1,
                    AwardItem = [new() { AwardItemType = 4, AwardItemCnt = 9999 }],
                }
            )
        );
        Assert.Equal((WrongState, 0), Leave(report => report.StartParam.RandomSeed++));
        Assert.Null(role.Run);
    }

    [Fact]
    public async Task A_result_is_told_again_after_the_server_was_gone()
    {
        using var world = new World();
        ulong id;
        CSFinChapterRes first;
        using (var client = await world.Enter("patient"))
        {
            id = client.Role.BaseData.RoleID;
            Assert.Equal(0, client.Start(1));
            client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>()) });
            first = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        }
        var (uin, key) = await world.Authenticate("patient");
        world.Restart();

        CSFinChapterRes Ask(byte reconnect)
        {
            using var client = world.Connect();
            Assert.Equal(
                0,
                client
                    .Ask<CSActLoginRes>(
                        new CSActLoginReq
                        {
                            Uin = uin,
                            LoginKey = key,
                            Reconnect = reconnect,
                        }
                    )
                    .Reconnect
            );
            client.Ask<CSRoleLoginRes>(new CSRoleLoginReq { RoleID = id });
            return client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        }
        uint gold = world.Server.Accounts.RoleOf(uin)!.Gold;
        var again = Ask(reconnect: 1);
        Assert.Equal(
            (0, first.Stage, first.BootyAwardList.AwardItemCnt, gold),
            (again.Result.Ret, again.Stage, again.BootyAwardList.AwardItemCnt, world.Server.Accounts.RoleOf(uin)!.Gold)
        );
        Assert.Equal(WrongState, Ask(reconnect: 0).Result.Ret); // a new program has not played it
    }
}
