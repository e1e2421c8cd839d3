using BattleCore;
using LocalServer.Features;
using LocalServer.Players;
using ElementTeamBaseConfig = ResDef.ElementTeamBaseConfig;

namespace LocalServer.Tests;

public class ElementTeamTests
{
    static ElementTeamBaseConfig Today(World world)
    {
        var all = world.Server.Tables.Rows<ElementTeamBaseConfig>();
        return all[Clock.Day % all.Count];
    }

    static ChapterInfo Chapter(ElementTeamBaseConfig tower) => new() { ChapterID = tower.ChapterID, Difficult = 1 };

    [Fact]
    public async Task A_climb_goes_on_near_where_the_last_one_ended()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var (role, tower) = (world.RoleOf(client), Today(world));
        int Start(ElementTeamBaseConfig at) => client.Start(Chapter(at));
        Assert.Equal(NotRunning, Start(tower));
        role.HasEverything = true;
        role.Level = 20;
        role.Training = 3000;
        role.OpenChapter = 6;
        Assert.Equal(Locked, Start(world.Server.Tables.Rows<ElementTeamBaseConfig>().First(row => row.TowerID == tower.NextTowerID)));
        Assert.Equal(0, role.Counts.Today("tower battles"));

        client.Try(
            new CSInviteFriendBattleReq
            {
                RoleCnt = 1,
                RoleList = [new() { RoleID = 9000005 }],
                Chapter = Chapter(tower),
            }
        );
        Assert.Equal(2, client.Until<CSNotifyTeamPlayerData>().PlayerCount);
        client.Try(new CSLeaveBattleTeamReq());

        // the first floor, and home
        Assert.Equal(0, Start(tower));
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 0), (stage.Stage, stage.IsCurrStageAutoFin));
        var fight = StageFight.Win(stage, type: LevelLogicType.ElementTeamType);
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret);
        client.Try(new CSLevelFailStageReq { ClientData = fight });
        var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((1, 0, 6), (end.Stage, end.IsFinChapter, role.OpenChapter));
        Assert.True(end.BootyAwardList.AwardItemCnt > 0);

        // who has been on the tenth begins on the sixth, with what the five below would have taught him
        role.RecordOf(tower.ChapterID, 1).BestStage = 10;
        Assert.Equal(0, Start(tower));
        stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((5, 1), (stage.Stage, stage.IsCurrStageAutoFin));
        var door = client
            .Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(stage, type: LevelLogicType.ElementTeamType) })
            .PlayerList[0];
        var offer = door.EventList.Take(door.EventCount).Single(e => e.EventType == (int)LevelEventType.LevelEventElementTeamQuickSkill);
        Assert.Equal(5, offer.SkillCount);
        Assert.Equal(
            5,
            client.Ask<CSElementTeamConfirmSkillRes>(new CSElementTeamConfirmSkillReq { EventGID = offer.EventGID }).SkillCount
        );
        Assert.Equal(WrongState, client.Try(new CSElementTeamRestartReq { EventGID = offer.EventGID }));
        Assert.Equal(0, client.Try(new CSLevelOpenNextStageReq()));
        stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((5, 0, 5), (stage.Stage, stage.IsCurrStageAutoFin, stage.PlayerData[0].PlayerData.SkillCount));
        role.Run = null;

        Assert.Equal(Refused.NoneLeft, Start(tower));
        role.Diamond = 60;
        Assert.Equal(0, client.Try(new CSBuyElementTeamBattleCountReq()));
        Assert.Equal(0, client.Try(new CSBuyElementTeamBattleCountReq()));
        Assert.Equal(NotEnough, client.Try(new CSBuyElementTeamBattleCountReq()));
        Assert.Equal(0, Start(tower));
        door = client
            .Ask<CSLevelFinStageRes>(
                new CSLevelFinStageReq
                {
                    ClientData = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), type: LevelLogicType.ElementTeamType),
                }
            )
            .PlayerList[0];
        Assert.Equal(0, client.Try(new CSElementTeamRestartReq { EventGID = door.EventList[0].EventGID }));
        Assert.Equal(0, client.Try(new CSLevelOpenNextStageReq()));
        stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 0, 0), (stage.Stage, stage.IsCurrStageAutoFin, stage.PlayerData[0].PlayerData.SkillCount));
    }

    [Fact]
    public async Task Partners_begin_where_the_lower_one_would_and_are_paid_the_next_day()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        var tower = Today(world);
        foreach (var (client, floor) in new[] { (ada, 20), (bob, 12) })
        {
            var role = world.RoleOf(client);
            (role.HasEverything, role.Level) = (true, 20);
            role.RecordOf(tower.ChapterID, 1).BestStage = floor;
        }
        Assert.Equal(
            0,
            ada.Try(
                new CSInviteFriendBattleReq
                {
                    RoleCnt = 1,
                    RoleList = [new() { RoleID = bob.Role.BaseData.RoleID }],
                    Chapter = Chapter(tower),
                }
            )
        );
        Assert.Equal(0, bob.Try(new CSAccpetInviteBattleReq { RoleID = ada.Role.BaseData.RoleID, Chapter = Chapter(tower) }));
        Assert.Equal(0, ada.Start(Chapter(tower)));
        foreach (var client in new[] { ada, bob })
        {
            var stage = client.Until<CSLevelNotifyEnterStage>();
            Assert.Equal((7, 1, 2), (stage.Stage, stage.IsCurrStageAutoFin, stage.PlayerCnt));
        }

        // she would rather begin at the bottom: he comes along, without what he has learnt at the door
        var runs = new[] { ada, bob }.Select(client => world.RoleOf(client).Run!).ToList();
        foreach (var run in runs)
        {
            run.IsStageWon = true;
            run.Events.Add(new() { Gid = 1, Type = (int)LevelEventType.LevelEventElementTeamQuickSkill });
        }
        runs[1].Skills.Add(1);
        Assert.Equal(NotAllowed, bob.Try(new CSElementTeamRestartReq { EventGID = 1 })); // she leads
        Assert.Equal(0, ada.Try(new CSElementTeamRestartReq { EventGID = 1 }));
        bob.Until<CSElementTeamRestartRes>();
        foreach (var client in new[] { ada, bob })
            Assert.Equal(0, client.Try(new CSLevelOpenNextStageReq()));
        foreach (var client in new[] { ada, bob })
        {
            var stage = client.Until<CSLevelNotifyEnterStage>();
            Assert.Equal((0, 0, 0), (stage.Stage, stage.IsCurrStageAutoFin, stage.PlayerData[1].PlayerData.SkillCount));
        }

        ada.Send(new CSElementTeamGetFirstGroupReq { TowerID = (uint)tower.TowerID });
        Assert.Equal(2u, ada.Until<CSNotifyElementTeamGroupData>().PlayerCnt);

        foreach (var other in world.Server.Tables.Rows<ElementTeamBaseConfig>())
            world.RoleOf(ada).RecordOf(other.ChapterID, 1).BestStage = 20;
        foreach (int days in (int[])[-1, 9]) // also when the clock has been put back since
        {
            world.RoleOf(ada).Letters.Clear();
            world.RoleOf(ada).Counts.Of["tower day"] = LocalServer.Clock.Day + days;
            world.EnterAgain(world.RoleOf(ada));
            Assert.True(world.RoleOf(ada).Letters.ContainsKey(5243));
        }
    }

    [Fact]
    public async Task Who_turns_round_at_the_door_is_not_paid_for_the_floors_below()
    {
        using var world = new World();
        using var client = await world.Enter("idler");
        var (role, tower) = (world.RoleOf(client), Today(world));
        (role.HasEverything, role.Level) = (true, 20);
        role.RecordOf(tower.ChapterID, 1).BestStage = 25;
        Assert.Equal(0, client.Start(Chapter(tower)));
        client.Try(new CSLevelFailStageReq());
        Assert.Equal(0, client.Ask<CSFinChapterRes>(new CSFinChapterReq()).BootyAwardList.AwardItemCnt);
    }

    /// <summary>Lists of partners promise it for everybody so much weaker, residents too.</summary>
    [Fact]
    public async Task Whoever_leads_somebody_weaker_is_paid_twice_some_times_a_day()
    {
        using var world = new World();
        using var client = await world.Enter("guide");
        var (role, tower) = (world.RoleOf(client), Today(world));
        (role.HasEverything, role.Level, role.Training) = (true, 20, 30000);
        client.Try(
            new CSInviteFriendBattleReq
            {
                RoleCnt = 1,
                RoleList = [new() { RoleID = 9000005 }],
                Chapter = Chapter(tower),
            }
        );
        Assert.Equal(2, client.Until<CSNotifyTeamPlayerData>().PlayerCount);
        int Climb()
        {
            role.Counts.OfDay.Remove("tower battles");
            Assert.Equal(0, client.Start(Chapter(tower)));
            client.Until<CSLevelNotifyEnterStage>();
            (role.Run!.Stage, role.Run.IsStageWon) = (3, true); // as if they had climbed
            return client.Ask<CSFinChapterRes>(new CSFinChapterReq()).BootyAwardList.AwardItem[0].AwardItemCnt;
        }
        int[] paid = [.. Enumerable.Range(0, 4).Select(_ => Climb())];
        Assert.Equal([2, 2, 2, 1], paid.Select(count => count / paid[^1]));
    }
}
