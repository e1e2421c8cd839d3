using BattleCore;
using LocalServer.Players;

namespace LocalServer.Tests;

public class MHZBTests
{
    static async Task<(Client, Role)> Enter(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        role.Level = 30;
        role.HasEverything = true;
        role.Training = 900;
        role.ShownGroup = "mode";
        return (client, role);
    }

    internal static CSMHZBNotifyMatchList Look(Client client)
    {
        client.Send(new CSMHZBRefreshMatchListReq());
        return client.Until<CSMHZBNotifyMatchList>();
    }

    internal static CSMHZBMatchPlayerEntry Rival(CSMHZBNotifyMatchList list, MHZBBattleType type) =>
        list.MatchList.Take(list.MatchCnt).First(entry => entry.BattleType == (int)type);

    [Fact]
    public async Task Whoever_beats_a_guard_has_his_island()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "ferrier");
        var list = Look(client);
        Assert.Equal(101, list.SelfData.SpecParam[1]);
        var rival = Rival(list, MHZBBattleType.Fight);
        Assert.Equal(
            Moved,
            client.Try(
                new CSMHZBStartBattleReq
                {
                    Chapter = new() { ChapterID = 17001, Difficult = 1 },
                    RivalRank = 1,
                }
            )
        ); // out of reach

        client.Send(
            new CSMHZBStartBattleReq
            {
                Chapter = new() { ChapterID = 17001, Difficult = 1 },
                RivalRank = rival.Rank,
            }
        );
        var hall = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((101u, (uint)rival.Rank), (hall.MHZBData.AtkRank, hall.MHZBData.DefRank));
        var offer = client
            .Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = StageFight.Win(hall, type: LevelLogicType.MHZBType) })
            .PlayerList[0]
            .EventList[0];
        Assert.Equal((int)LevelEventType.LevelEventMHZBRandomSkill, offer.EventType);
        Assert.Equal(0, client.Try(new CSMHZBConfirmSkillReq { EventGID = offer.EventGID }));
        client.Ask<CSLevelOpenNextStageRes>(new CSLevelOpenNextStageReq());
        var fight = StageFight.Win(client.Until<CSLevelNotifyEnterStage>(), type: LevelLogicType.MHZBType);
        Assert.Equal(0, client.Ask<CSLevelFinStageRes>(new CSLevelFinStageReq { ClientData = fight }).Result.Ret);
        var result = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
        Assert.Equal((101, rival.Rank), (result.LastRank, result.Rank));
        Assert.True(result.BootyAwardList.AwardItemCnt > 0);

        // farther out he only sweeps, and further in he may skip what is too easy
        list = Look(client);
        Assert.Equal(rival.Rank, (int)list.SelfData.SpecParam[1]);
        Assert.Equal(0, client.Try(new CSMHZBSaoDangReq { DefRank = Rival(list, MHZBBattleType.Sweep).Rank }));
        role.Training = 100000;
        var next = Rival(list, MHZBBattleType.Fight);
        var quick = client.Ask<CSMHZBQuickBattleRes>(new CSMHZBQuickBattleReq { RivalRank = next.Rank });
        Assert.Equal((0, rival.Rank, next.Rank), (quick.Result.Ret, quick.LastRank, quick.Rank));
        Assert.Equal(2, client.Ask<CSMHZBGetBattleRecordRes>(new CSMHZBGetBattleRecordReq()).BattleRecordCnt);

        // five a day, then notes
        Assert.Equal(0, client.Try(new CSMHZBSaoDangReq { DefRank = next.Rank + 1 }));
        Assert.Equal(0, client.Try(new CSMHZBSaoDangReq { DefRank = next.Rank + 1 }));
        Assert.Equal(NoneLeft, client.Try(new CSMHZBSaoDangReq { DefRank = next.Rank + 1 }));
        role.Items[241091] = 1;
        Assert.Equal(0, client.Try(new CSMHZBSaoDangReq { DefRank = next.Rank + 1 }));
        Assert.Equal(6, role.Done(Deed.ArenaVictory, 0)); // all of them are victories

        // it pays by the hour
        Assert.Equal(TooFast, client.Try(new CSMHZBRecvHangBootyReq()));
        role.Arena.PaidAt -= 7200;
        uint before = role.Held(CurrencyType.CURRENCY_MHZB);
        Assert.Equal(0, client.Try(new CSMHZBRecvHangBootyReq()));
        Assert.True(role.Held(CurrencyType.CURRENCY_MHZB) > before);
    }

    /// <summary>Each band of islands pays once, also one that was leapt over.</summary>
    [Fact]
    public async Task Whoever_leaps_over_islands_is_paid_for_them()
    {
        const int diamonds = 3;
        using var world = new World();
        var (client, role) = await Enter(world, "leaper");
        Look(client);
        var book = world.Server.Accounts.Shared<ArenaBook>("arena")!;
        book.Take(role.Id, 12);
        world.Server.Accounts.Share("arena", book);
        (role.Arena.Best, role.Training) = (12, 1000000);
        Look(client);
        var quick = client.Ask<CSMHZBQuickBattleRes>(new CSMHZBQuickBattleReq { RivalRank = 3 });
        Assert.Equal((0, 3), (quick.Result.Ret, quick.Rank));
        int[] bands = [80, 120]; // 4 to 10, and 2 to 3
        Assert.Equal(
            bands.Sum(),
            quick.BootyList.AwardItem.Where(award => award.AwardItemType == diamonds).Sum(award => award.AwardItemCnt)
        );
    }

    [Fact]
    public async Task Who_is_late_for_an_island_sees_who_lives_where_now()
    {
        using var world = new World();
        var (client, _) = await Enter(world, "late");
        int place = Rival(Look(client), MHZBBattleType.Fight).Rank;
        // meanwhile he has come so far that the island lies behind him
        var book = world.Server.Accounts.Shared<ArenaBook>("arena")!;
        book.Take(world.RoleOf(client).Id, place - 1);
        world.Server.Accounts.Share("arena", book);
        client.Send(
            new CSMHZBStartBattleReq
            {
                Chapter = new() { ChapterID = 17001, Difficult = 1 },
                RivalRank = place,
            }
        );
        client.Until<CSMHZBNotifyMatchList>(list => list.SelfData.SpecParam[1] == place - 1);
        Assert.Equal(Moved, client.Until<CSMHZBStartBattleRes>().Result.Ret);
    }

    [Fact]
    public async Task A_place_for_an_elf_opens_with_its_level()
    {
        const int level = 39;
        using var world = new World();
        var (_, role) = await Enter(world, "friendly");
        Assert.Empty(role.Arena.Helpers);
        role.Level = level;
        world.Server.Sessions.Present(role.Uin)!.PushChanges();
        Assert.Equal([1], role.Arena.Helpers.Keys);
    }

    [Fact]
    public async Task An_island_pays_by_the_week_and_can_be_lost()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "holder");
        role.Training = 100000;
        var rival = Rival(Look(client), MHZBBattleType.Fight);
        Assert.Equal(0, client.Try(new CSMHZBQuickBattleReq { RivalRank = rival.Rank }));
        Assert.Equal(0, client.Try(new CSMHZBSetBattleListReq { GuardBeastID = 561 }));
        Assert.Equal(NotAllowed, client.Try(new CSMHZBSetBattleListReq { GuardBeastID = 564 })); // not seen yet

        var (other, taker) = await Enter(world, "taker");
        taker.Training = 1000000;
        Look(other);
        var (late, _) = await Enter(world, "late");
        Look(late);
        Assert.Equal(Moved, late.Try(new CSMHZBQuickBattleReq { RivalRank = rival.Rank })); // no weak guard any more
        Assert.Equal(0, other.Try(new CSMHZBQuickBattleReq { RivalRank = rival.Rank }));
        Assert.Equal(101, (int)Look(client).SelfData.SpecParam[1]);
        Assert.Equal(0, client.Ask<CSMHZBGetBattleRecordRes>(new CSMHZBGetBattleRecordReq()).BattleRecordList[0].IsActiveBattle);

        var book = world.Server.Accounts.Shared<ArenaBook>("arena")!;
        book.Week -= 7;
        world.Server.Accounts.Share("arena", book);
        taker.Arena.Week -= 7;
        world.Server.Accounts.Save(taker);
        world.Restart();
        using var again = await world.Enter("taker");
        Assert.Contains(5252u, world.RoleOf(again).Letters.Keys);
        Assert.Equal(3, again.Until<CSMHZBNotifyTopList>().TopCnt);
    }

    [Fact]
    public async Task Who_is_away_for_weeks_is_paid_for_each_in_which_he_held_an_island()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "away");
        var (other, taker) = await Enter(world, "there");
        Look(client);
        Look(other);
        void Take(Role who, int place)
        {
            var book = world.Server.Accounts.Shared<ArenaBook>("arena")!;
            book.Take(who.Id, place);
            world.Server.Accounts.Share("arena", book);
        }
        Take(taker, 70);
        Take(role, 22);
        client.Dispose();
        for (int week = 0; week < 2; week++)
        {
            Clock.Ahead += 7 * Clock.DaySeconds;
            other.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
            Take(taker, 22);
        }
        using var again = await world.Enter("away");
        Assert.Equal(
            [90, 25],
            world
                .RoleOf(again)
                .Letters.Where(letter => letter.Key % 1000000 == 5252)
                .Select(letter => letter.Value.Gifts.Concat(Rewards.Of(letter.Value.Booty)).First().AwardItemCnt)
        );
    }

    /// <summary>Five hours on a good island and one on the stone are worth so much, whoever sits there at the end.</summary>
    [Fact]
    public async Task An_island_has_paid_for_its_hours_also_when_it_is_lost()
    {
        const uint hour = 3600;
        using var world = new World();
        var (client, role) = await Enter(world, "holder");
        var (other, taker) = await Enter(world, "taker");
        (role.Training, taker.Training) = (1000000, 100000000);
        Look(client);
        var book = world.Server.Accounts.Shared<ArenaBook>("arena")!;
        book.Take(role.Id, 12);
        book.Take(taker.Id, 13);
        world.Server.Accounts.Share("arena", book);
        uint Rate(int place) =>
            (uint)world.Server.Tables.Rows<MHZBBaseConfig>().First(row => row.RankMin <= place && place <= row.RankMax).HangCurrencyCnt;
        Assert.NotEqual(Rate(4), Rate(12));
        (role.Arena.PaidAt, taker.Arena.PaidAt) = (Clock.Now, Clock.Now);

        Clock.Ahead += 5 * (int)hour;
        Assert.Equal(0, client.Try(new CSMHZBQuickBattleReq { RivalRank = 4 }));
        Clock.Ahead += 2 * (int)hour;
        Assert.Equal(0, other.Try(new CSMHZBQuickBattleReq { RivalRank = 4 }));
        Clock.Ahead += (int)hour;
        int now = (int)Look(client).SelfData.SpecParam[1];
        Assert.Equal(13, now);
        Assert.InRange(Collect(client, role), 5 * Rate(12) + 2 * Rate(4) + Rate(13), 5 * Rate(12) + 2 * Rate(4) + Rate(13) + 1);
        Assert.InRange(Collect(other, taker), 7 * Rate(13) + Rate(4), 7 * Rate(13) + Rate(4) + 1);
        Clock.Ahead += 2 * (int)hour;
        Assert.InRange(Collect(client, role), 2 * Rate(13), 2 * Rate(13) + 1);

        static uint Collect(Client who, Role role)
        {
            role.Counts.Add("arena island"); // the daily prize has nothing to do with the hours
            uint before = role.Held(CurrencyType.CURRENCY_MHZB);
            Assert.Equal(0, who.Try(new CSMHZBRecvHangBootyReq()));
            return role.Held(CurrencyType.CURRENCY_MHZB) - before;
        }
    }
}
