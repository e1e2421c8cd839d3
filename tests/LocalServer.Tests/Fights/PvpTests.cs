using BattleCore;
using BattleReplay;
using LocalServer.Features;

namespace LocalServer.Tests;

/// <summary>Everybody against everybody, with real clients and with residents.</summary>
[Collection("alone")]
public class PvpTests
{
    const double Speed = 40;

    static async Task<List<Client>> Enter(World world, params string[] names)
    {
        var clients = await world.Enter(Speed, names);
        foreach (var role in clients.Select(world.RoleOf))
            (role.HasEverything, role.Level, role.Training) = (true, 30, 900);
        return clients;
    }

    /// <summary>
    /// Until they have found each other, and residents for free places. The clock nearly stands still until the last one looks: whoever comes
    /// late on a busy machine would find the others among residents. Afterwards it goes slowly, so that all can answer.
    /// </summary>
    static void Seek(World world, params IReadOnlyList<Client> clients)
    {
        const double standstill = 0.05,
            soon = 10,
            patient = 2;
        var rooms = world.Server.Rooms;
        rooms.Speed = standstill;
        int[] before = [.. clients.Select(client => client.Talk.Count)];
        foreach (var client in clients)
        {
            if (client == clients[^1])
                rooms.Speed = soon;
            Assert.Equal(0, client.Try(new CSPvpStartMatchReq()));
        }
        rooms.Speed = patient;
        foreach (var (i, client) in clients.Index())
        {
            // on a busy machine it comes before the answer
            var match = client.Talk.Skip(before[i]).OfType<CSPvpNotifyMatchSucc>().FirstOrDefault() ?? client.Until<CSPvpNotifyMatchSucc>();
            Assert.Equal(4, match.TeamData.PlayerCount);
        }
    }

    /// <summary>Until all have found each other, or somebody else, and stand on the map.</summary>
    static List<Fighter> Meet(World world, List<Client> clients)
    {
        Seek(world, clients);
        foreach (var client in clients)
        {
            if (client == clients[^1])
                world.Server.Rooms.Speed = Speed;
            Assert.Equal(0, client.Try(new CSPvpConfirmMatchReq()));
        }
        return clients.ConvertAll(client =>
        {
            var told = client.Until<CSPvpNotifyEnterBattle>();
            Assert.Equal(4, told.PlayerCnt);
            var start = new CSBattleLevelStartParam
            {
                MapID = (uint)told.MapID,
                LevelID = 104001,
                RandomSeed = told.RandSeed,
                BattleType = (int)LevelLogicType.PVPLevelType,
                PlayerCount = told.PlayerCnt,
                PlayerData = [.. told.PlayerData.Take(told.PlayerCnt).Select(player => player.BattlePlayData)],
            };
            return new Fighter(start, told.RelayRoomInfo, client.Role.BaseData.RoleID, new(() => world.Server.Rooms.Now, 0, 0, 0, 0));
        });
    }

    /// <param name="seconds">Usually more than any fight lasts: on a busy machine fighters see its end later than the server.</param>
    static void Play(World world, List<Fighter> fighters, double seconds = 1500)
    {
        double began = world.Server.Rooms.Now;
        while (!fighters.TrueForAll(fighter => fighter.HasWon) && world.Server.Rooms.Now < began + seconds)
            fighters.ForEach(fighter => fighter.Update());
        int frames = fighters.Min(fighter => fighter.Hashes.Count);
        Assert.True(frames > 0);
        Assert.All(fighters, fighter => Assert.Equal(fighters[0].Hashes.Take(frames), fighter.Hashes.Take(frames)));
    }

    static PvpBattleResult Seen(Fighter fighter)
    {
        var result = new PvpBattleResult();
        BattleRecord.FillDuel(fighter.Battle.GetCurrSnap(), result);
        return result;
    }

    [Fact]
    public async Task Who_is_alone_meets_residents_and_climbs()
    {
        using var world = new World();
        var clients = await Enter(world, "ada");
        var (ada, role) = (clients[0], world.RoleOf(clients[0]));
        var fighter = Meet(world, clients)[0];
        Play(world, [fighter]);
        var seen = Seen(fighter);
        Assert.True(fighter.HasWon);
        Assert.True(seen.PlayerData.Take(4).Sum(one => one.KillCnt) > 3, "nobody has fought");
        Assert.True(seen.PlayerData.Take(4).Max(one => one.Level) > 1, "nobody has learnt anything");
        var end = ada.Ask<CSPvpBattleFinRes>(new CSPvpBattleFinReq { BattleResult = seen });
        Assert.Equal((0, 4), (end.Result.Ret, end.StatisticResult.PlayerCount));
        var own = end.StatisticResult.PlayerData.First(one => one.RoleID == role.Id);
        Assert.Equal((1, 1000 + own.ScoreDelta, own.Rank), (role.Ladder.Fights, role.Ladder.Score, role.Ladder.Last[0].Rank));
        // once
        Assert.Equal(WrongState, ada.Try(new CSPvpBattleFinReq { BattleResult = seen }));
        Assert.Equal(
            0,
            ada.Try(
                new CSPvpGetAwardReq
                {
                    AwardType = (byte)PvpAward.Daily,
                    AwardParam = 1,
                    AwardParamValue = 1,
                }
            )
        );
        Assert.Equal(
            NotAllowed,
            ada.Try(
                new CSPvpGetAwardReq
                {
                    AwardType = (byte)PvpAward.Daily,
                    AwardParam = 1,
                    AwardParamValue = 5,
                }
            )
        );
        Assert.Equal(0, ada.Try(new CSPvpStatueLikeReq()));
        Assert.Equal(NoneLeft, ada.Try(new CSPvpStatueLikeReq()));
        Clock.Ahead += Clock.DaySeconds;
        ada.Send(new CSHeatBeatReq());
        Assert.Equal(1, ada.Until<CSPvpPlayerLikeDataRes>().CanLike); // a new day
        fighter.Dispose();
        ada.Dispose();
    }

    [Fact]
    public async Task Three_who_meet_see_the_same_fight_a_liar_gets_nothing_and_who_leaves_is_the_last()
    {
        using var world = new World();
        var clients = await Enter(world, "ada", "bob", "eve");
        var (ada, bob, eve) = (clients[0], clients[1], clients[2]);
        var fighters = Meet(world, clients);
        Play(world, fighters, seconds: 20);
        Assert.False(fighters[0].HasWon);
        Assert.Equal(WrongState, ada.Try(new CSPvpBattleFinReq { BattleResult = Seen(fighters[0]) }));

        // each pays for his own revivals only
        Assert.Equal(
            [5u, 5u],
            new[] { ada, bob }.Select(client =>
            {
                var role = world.RoleOf(client);
                role.Earn(CurrencyType.CURRENCY_DIAMOND, 100);
                uint had = role.Held(CurrencyType.CURRENCY_DIAMOND);
                Assert.Equal(0, client.Try(new CSPvpReliveReq()));
                return had - role.Held(CurrencyType.CURRENCY_DIAMOND);
            })
        );

        Assert.Equal(0, eve.Try(new CSPvpBattleLeaveReq()));
        var left = world.RoleOf(eve).Ladder;
        Assert.Equal((4, true), (left.Last[0].Rank, left.Score < 1000 || left.Last[0].ScoreDelta == 0));
        Assert.True(eve.Ask<CSPvpStartMatchRes>(new CSPvpStartMatchReq()).PunishEndTime > Clock.Now);
        fighters[2].Dispose();
        fighters.RemoveAt(2);

        Play(world, fighters);
        var (truth, lie) = (Seen(fighters[0]), Seen(fighters[1]));
        lie.PlayerData[0].KillCnt++;
        Assert.Equal(Failed, bob.Try(new CSPvpBattleFinReq { BattleResult = lie }));
        Assert.Equal(0, world.RoleOf(bob).Ladder.Fights);
        var ends = new[] { ada, bob }
            .Select(client => client.Ask<CSPvpBattleFinRes>(new CSPvpBattleFinReq { BattleResult = truth }))
            .ToArray();
        Assert.All(ends, end =>
            Assert.Equal(
                (0, 4, eve.Role.BaseData.RoleID),
                (end.Result.Ret, end.StatisticResult.PlayerData[3].Rank, end.StatisticResult.PlayerData[3].RoleID)
            )
        );
        fighters.ForEach(fighter => fighter.Dispose());
        clients.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task Who_does_not_want_lets_the_others_look_on_and_waits()
    {
        using var world = new World();
        var clients = await Enter(world, "ada", "bob");
        var (ada, bob) = (clients[0], clients[1]);
        world.Server.Rooms.Speed = 1;
        Assert.Equal(0, ada.Try(new CSPvpStartMatchReq()));
        Assert.Equal(Refused.WrongState, ada.Try(new CSPvpStartMatchReq()));
        Assert.Equal(0, ada.Try(new CSPvpCancelMatchReq()));
        Assert.Equal(0, ada.Try(new CSPvpCancelMatchReq())); // as after a lost connection, when she believes to be looked for
        Seek(world, ada, bob); // nobody was waiting for her yet
        world.Server.Rooms.Speed = Speed;
        Assert.Equal(0, ada.Try(new CSPvpCancelMatchReq()));
        bob.Until<CSPvpNotifyMatchTeamCancel>();
        bob.Until<CSPvpNotifyMatchSucc>();
        Assert.Equal(Barred, ada.Try(new CSPvpStartMatchReq()));
        clients.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task Who_closes_the_program_is_not_waited_for_and_may_look_again()
    {
        using var world = new World();
        var clients = await Enter(world, "ada", "bob");
        var (ada, bob) = (clients[0], clients[1]);
        Seek(world, ada, bob);
        ada.Dispose();
        using var again = await world.Enter("ada");
        Assert.Equal(0, again.Try(new CSPvpStartMatchReq()));
        bob.Until<CSPvpNotifyMatchTeamCancel>();
        bob.Dispose();
    }

    /// <summary>A line breaks on the way into a duel, and again when it ends.</summary>
    [Fact]
    public async Task Who_comes_back_is_asked_again_and_hears_what_he_has_missed()
    {
        using var world = new World();
        var clients = await Enter(world, "ada");
        var (ada, role) = (clients[0], world.RoleOf(clients[0]));
        Seek(world, ada);
        world.EnterAgain(role);
        ada.Until<CSPvpNotifyMatchSucc>();
        Assert.Equal(0, ada.Try(new CSPvpCancelMatchReq()));
        world.EnterAgain(role);
        ada.Until<CSNotifyMatchPlayerStatus>(told => told.Status == (int)MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);

        role.Ladder.BarredUntil = 0;
        using var fighter = Meet(world, clients)[0];
        Play(world, [fighter]);
        Assert.True(fighter.HasWon);
        for (int times = 0; times < 2; times++)
        {
            world.EnterAgain(role);
            Assert.Equal(4, ada.Until<CSPvpBattleFinRes>().StatisticResult.PlayerCount);
            Assert.Equal(1, role.Ladder.Fights);
        }
    }

    /// <summary>His partner presses START while he fights for himself. He can begin nothing else before that is over, either.</summary>
    [Fact]
    public async Task Nobody_is_taken_out_of_a_duel_into_a_chapter()
    {
        using var world = new World();
        var clients = await Enter(world, "ada", "bob");
        var (ada, bob) = (clients[0], clients[1]);
        var goal = new ChapterInfo { ChapterID = 1, Difficult = 1 };
        CSInviteFriendBattleReq invitation = new()
        {
            RoleCnt = 1,
            RoleList = [new() { RoleID = bob.Role.BaseData.RoleID }],
            Chapter = goal,
        };
        Assert.Equal(
            (0, 0),
            (ada.Try(invitation), bob.Try(new CSAccpetInviteBattleReq { RoleID = ada.Role.BaseData.RoleID, Chapter = goal }))
        );
        Seek(world, bob);
        world.Server.Rooms.Speed = Speed;
        Assert.Equal(0, bob.Try(new CSPvpConfirmMatchReq()));
        bob.Until<CSPvpNotifyEnterBattle>();

        Assert.Equal(PartnerFights, ada.Start(goal));
        Assert.Null(world.RoleOf(bob).Run);
        Assert.Equal(0, bob.Try(new CSLeaveBattleTeamReq()));
        Assert.Equal((PartnerFights, Unfinished), (ada.Try(invitation), bob.Start(goal)));
        Assert.Contains(bob.Talk, told => told is CSNotifyUnfinishPvpBattleData); // he is asked whether he goes on
        Assert.Equal((0, 0), (bob.Try(new CSPvpBattleLeaveReq()), bob.Start(goal)));
    }

    [Fact]
    public async Task Whose_duel_begins_while_he_sets_out_for_a_chapter_is_in_the_duel_only()
    {
        using var world = new World();
        var client = (await Enter(world, "ada"))[0];
        var (server, role) = (world.Server, world.RoleOf(client));
        bool IsFighting() => server.Duels.IsIn(server.PlayerOf(role.Id)!);
        server.Game.Modes[ChapterType.CHAPTER_TYPE_NORMAL] = new(
            _ => SpinWait.SpinUntil(IsFighting, TimeSpan.FromSeconds(20)) ? Refusal.None : Refusal.Failed,
            (_, _) => { }
        );
        Seek(world, client);
        Assert.Equal(0, client.Try(new CSPvpConfirmMatchReq()));
        uint stamina = role.Stamina;
        Assert.Equal((Unfinished, null, stamina), (client.Start(1), role.Run, role.Stamina));
        Assert.True(IsFighting());
    }

    /// <summary>The duel begins with him, whatever he is told.</summary>
    [Fact]
    public async Task Who_gets_ready_while_the_disk_is_full_is_there()
    {
        using var world = new World();
        var client = (await Enter(world, "ada"))[0];
        Seek(world, client);
        world.Server.Faults.Do("full");
        Assert.Equal(0, client.Try(new CSPvpConfirmMatchReq()));
        world.Server.Faults.Do("well");
        client.Until<CSPvpNotifyEnterBattle>();
    }

    /// <summary>The others have seen the end: it cannot be undone for him alone.</summary>
    [Fact]
    public async Task A_duel_that_ends_while_the_disk_is_full_counts()
    {
        using var world = new World();
        var client = (await Enter(world, "ada"))[0];
        var role = world.RoleOf(client);
        Seek(world, client);
        Assert.Equal(0, client.Try(new CSPvpConfirmMatchReq()));
        client.Until<CSPvpNotifyEnterBattle>();
        world.Server.Faults.Do("full");
        client.Try(new CSPvpBattleLeaveReq());
        world.MakeRoom();
        Assert.Equal((1, true), (role.Ladder.Fights, role.Ladder.BarredUntil > Clock.Now));
    }

    /// <summary>His partner takes him along meanwhile.</summary>
    [Fact]
    public async Task Who_sets_out_for_a_chapter_no_longer_looks_for_opponents()
    {
        using var world = new World();
        var client = (await Enter(world, "ada"))[0];
        world.Server.Rooms.Speed = 1;
        Assert.Equal(0, client.Try(new CSPvpStartMatchReq()));
        Assert.Equal(0, client.Start(1));
        Assert.Equal((int)MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE, client.Talk.OfType<CSNotifyMatchPlayerStatus>().Last().Status);
    }

    [Fact]
    public async Task Places_of_a_season_stay_when_others_have_begun_the_next_one()
    {
        using var world = new World();
        var clients = await Enter(world, "ada", "bob");
        var roles = clients.ConvertAll(world.RoleOf);
        roles.ForEach(world.EnterAgain);
        (roles[0].Ladder.Score, roles[0].Ladder.Fights) = (2100, 5);
        (roles[1].Ladder.Score, roles[1].Ladder.Fights) = (2000, 4);
        Clock.Ahead += 28 * Clock.DaySeconds;
        roles.ForEach(world.EnterAgain);
        Assert.Equal([5709ul, 5708ul], roles.Select(role => role.Letters.Keys.Single(letter => letter is > 5700 and < 5710)));
        // what five fights bring had not been fetched
        Assert.Equal([1, 0], roles.Select(role => role.Counts.Ever($"ladder season {role.Ladder.SeasonBefore} 5")));
    }

    [Fact]
    public async Task Of_two_with_equal_scores_the_first_to_reach_it_stands_above_and_is_paid_for_that()
    {
        using var world = new World();
        var clients = await Enter(world, "ada", "bob");
        var roles = clients.ConvertAll(world.RoleOf);
        roles.ForEach(world.EnterAgain);
        roles.ForEach(role => (role.Ladder.Score, role.Ladder.Fights) = (2100, 5));
        roles[0].Ladder.ScoredAt = roles[1].Ladder.ScoredAt + 1;
        roles.ForEach(world.Server.Accounts.Save);
        Assert.Equal(
            [2, 1],
            clients.Select(client =>
                (int)
                    client
                        .Ask<CSGetPlayerRankRes>(
                            new CSGetPlayerRankReq { RankTypeID = (int)CSRankIDCommonList.RANKID_PVP_SCORE, TopCnt = 5 }
                        )
                        .SelfData.Ranking
            )
        );
        Clock.Ahead += 28 * Clock.DaySeconds;
        roles.ForEach(world.EnterAgain);
        Assert.Equal([5708ul, 5709ul], roles.Select(role => role.Letters.Keys.Single(letter => letter is > 5700 and < 5710)));
    }
}
