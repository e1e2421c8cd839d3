using static net.CSRankIDCommonList;

namespace LocalServer.Tests;

public class RankingTests
{
    const int BigSpenders = 22;

    [Fact]
    public async Task Everybody_has_a_place_and_the_better_ones_stand_before_him()
    {
        using var world = new World();
        using var client = await world.Enter("climber");
        var role = world.RoleOf(client);
        role.Level = 13;
        role.Chapters[Players.Role.RecordKey(2, 1)] = new() { BestStage = 2 };

        CSGetPlayerRankRes Ask(CSRankIDCommonList kind, int count = 50) =>
            client.Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)kind, TopCnt = count });
        var levels = Ask(RANKID_PLAYER_LEVEL);
        Assert.Equal(levels.RankList.Select(one => one.SpecParam[0]).OrderDescending(), levels.RankList.Select(one => one.SpecParam[0]));
        Assert.Equal(role.Id, levels.RankList[levels.SelfData.Ranking - 1].BaseData.RoleID);
        Assert.True(levels.SelfData.Ranking > 1);
        Assert.Equal((1, levels.SelfData.Ranking), (Ask(RANKID_PLAYER_LEVEL, 1).RankCnt, Ask(RANKID_PLAYER_LEVEL, 1).SelfData.Ranking));
        Assert.Equal([2, 2], Ask(RANKID_PLAYER_GUANKA_EASY).SelfData.SpecParam[..2]);
        Assert.Equal((0, 0), (Ask(RANKID_PLAYER_HORSE).SelfData.Ranking, Ask((CSRankIDCommonList)999).RankCnt));
    }

    /// <summary>Else whoever has played for a month would lead all lists, and his league would win, whatever he does.</summary>
    [Fact]
    public async Task The_ablest_residents_keep_a_week_behind_the_best_player()
    {
        const int most = 18; // the highest level of a resident who has not followed anybody
        using var world = new World();
        using var client = await world.Enter("champion");
        using var young = await world.Enter("young");
        var role = world.OldHand(client);
        client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = 7001 });
        var trial = world.Server.Leagues.Of(role.Id)!.Trial;
        int Place(Client who, CSRankIDCommonList kind) =>
            who.Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)kind, TopCnt = 50 }).SelfData.Ranking;
        int[] Places(Client who) => [Place(who, RANKID_PLAYER_FIGHT), Place(who, RANKID_PLAYER_LEVEL), Place(who, RANKID_PLAYER_MIJING)];
        void Wait(int days)
        {
            for (; days > 0; days--)
            {
                Clock.Ahead += Clock.DaySeconds;
                role.KeepRealmScore(16_000);
                world.EnterAgain(role);
            }
        }
        void Train(uint training) => world.Server.Change(role, own => (own.Level, own.Training, own.Picture) = (40, training, null));
        Train(10_000);
        trial.Strike(role.Id, role.Name, 3_000_000);
        Wait(1);
        int[] before = Places(young);
        Assert.Equal([1, 1, 1], Places(client));
        Wait(8);
        Assert.InRange(Place(client, RANKID_PLAYER_FIGHT), 2, 5);
        Assert.Equal(1, Place(client, RANKID_PLAYER_LEVEL));
        Assert.Equal(before, Places(young)); // nobody has passed who was behind him
        var shown = client.Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)RANKID_PLAYER_FIGHT, TopCnt = 50 }).RankList;
        Assert.InRange(shown.Take(shown.Count).Count(one => one.BaseData.Level > most), 4, 8);

        // whoever has grown meanwhile is ahead of them again
        Train(20_000);
        Assert.Equal(1, Place(client, RANKID_PLAYER_FIGHT));

        // and the other leagues are no longer beaten by one who hardly ever comes
        var leagues = world.Server.Leagues;
        Wait(6);
        Assert.Contains(leagues.All, league => league.Id != leagues.Of(role.Id)!.Id && league.Trial.Damage > 6_000_000);
    }

    [Fact]
    public async Task Who_spends_most_is_paid_once_by_letter_after_the_end()
    {
        using var world = new World(developer: true);
        using var client = await world.Enter("dev");
        var role = world.RoleOf(client);
        role.Earn(CurrencyType.CURRENCY_DIAMOND, 5000);
        role.Pay(CurrencyType.CURRENCY_DIAMOND, 700); // before it began
        client.Send(new CSGMReq { input = "openact spend" });
        Assert.Equal(1000, client.Until<CSNotifyConsumeRankActCfg>().RankActBootyCfg[0].MinConsume);
        (int, long) Spend(uint sum)
        {
            role.Pay(CurrencyType.CURRENCY_DIAMOND, sum);
            client.Send(new CSGMReq { input = "addg 1" });
            var ranking = client.Ask<CSGetPlayerRankRes>(
                new CSGetPlayerRankReq { RankTypeID = (int)RANKID_PLAYER_CONSUME_ACT, TopCnt = 50 }
            );
            return (ranking.SelfData.Ranking, ranking.RankList[0].SpecParam[0]);
        }
        Assert.Equal((3, 750L), Spend(750)); // more than all others, and not enough for the first two places
        Assert.Equal((1, 1500L), Spend(750));

        role.Runs[BigSpenders].Since -= Clock.DaySeconds; // it was another time
        role.Runs[BigSpenders].Of.Remove("paid");
        role.Runs[BigSpenders].Of.Remove("ended at");
        world.EnterAgain(role);
        Assert.Contains(5001ul, role.Letters.Keys);
        role.Letters.Clear();
        world.EnterAgain(role);
        Assert.Empty(role.Letters);
    }

    [Fact]
    public async Task What_somebody_has_spent_last_counts_for_others_too()
    {
        using var world = new World(developer: true);
        using var looks = await world.Enter("looks");
        using var spends = await world.Enter("dev");
        foreach (var role in new[] { world.RoleOf(looks), world.RoleOf(spends) })
        {
            role.ShownGroup = "spend";
            world.EnterAgain(role);
        }
        world.RoleOf(spends).Runs[BigSpenders].Since -= 3600; // where he comes from it began earlier
        spends.Send(new CSGMReq { input = "did SpendDiamonds 1600" });
        spends.Until<CSGMRes>();
        var ranking = looks.Ask<CSGetPlayerRankRes>(new CSGetPlayerRankReq { RankTypeID = (int)RANKID_PLAYER_CONSUME_ACT, TopCnt = 1 });
        Assert.Equal((world.RoleOf(spends).Id, 1600L), (ranking.RankList[0].BaseData.RoleID, ranking.RankList[0].SpecParam[0]));
    }

    [Fact]
    public async Task An_elixir_that_is_ready_at_the_login_costs_nobody_his_place()
    {
        using var world = new World();
        using var client = await world.Enter("brewer");
        var role = world.RoleOf(client);
        (role.HasEverything, role.ShownGroup) = (true, "spend");
        role.Runs[BigSpenders] = new() { Since = 1, Of = { ["spent"] = 4000 } };
        role.Stove[world.Server.Tables.Rows<ResDef.DanYaoConfig>().First(row => row.ComposeTime > 0).DanYaoItemID] = new(1, 1);
        world.EnterAgain(role);
        Assert.Contains(5001ul, role.Letters.Keys);
    }

    [Fact]
    public async Task Places_of_those_who_spend_are_settled_once_for_all()
    {
        using var world = new World();
        using var one = await world.Enter("most");
        using var other = await world.Enter("less");
        var (first, second) = (world.RoleOf(one), world.RoleOf(other));
        Players.RunTally Spent(long sum) => new() { Since = 1, Of = { ["spent"] = sum } };
        (first.Runs[BigSpenders], second.Runs[BigSpenders]) = (Spent(4000), Spent(1500));
        world.Server.Accounts.Save(second);
        // both come at once
        world.WhileBusy(
            second,
            () => world.EnterAgain(first),
            own: () =>
            {
                Assert.Contains(5001ul, first.Letters.Keys);
                first.Runs[BigSpenders] = new() { Since = 2 }; // the next time has begun, and what he has spent is forgotten
                world.Server.Accounts.Save(first);
                world.EnterAgain(second);
            }
        );
        Assert.Contains(5002ul, second.Letters.Keys);
    }

    /// <summary>For a newcomer events begin with his first day; others have spent before.</summary>
    [Fact]
    public async Task A_newcomer_among_those_who_spend_stands_behind_who_has_spent_more()
    {
        const int fourthSaturday = 26;
        Clock.Ahead = 0;
        CycleDay.Begin(fourthSaturday);
        using var world = new World();
        using var one = await world.Enter("veteran");
        using var other = await world.Enter("newcomer");
        var (veteran, newcomer) = (world.OldHand(one), world.RoleOf(other));
        void Spend(Players.Role role, uint sum)
        {
            role.Earn(CurrencyType.CURRENCY_DIAMOND, sum);
            Assert.True(role.Pay(CurrencyType.CURRENCY_DIAMOND, sum));
            world.EnterAgain(role);
        }
        Spend(veteran, 5000);
        Spend(newcomer, 1500);
        int Place(Client who) =>
            who.Ask<CSGetPlayerRankRes>(
                new CSGetPlayerRankReq { RankTypeID = (int)RANKID_PLAYER_CONSUME_ACT, TopCnt = 50 }
            ).SelfData.Ranking;
        Assert.Equal((1, 2), (Place(one), Place(other)));
        Clock.Ahead += 3 * Clock.DaySeconds;
        world.EnterAgain(newcomer);
        world.EnterAgain(veteran);
        Assert.Equal((true, true), (newcomer.Letters.ContainsKey(5002), veteran.Letters.ContainsKey(5001)));
    }
}
