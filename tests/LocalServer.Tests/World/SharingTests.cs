using LocalServer.Features;
using LocalServer.Network;
using LocalServer.Players;
using Action = System.Action;

namespace LocalServer.Tests;

/// <summary>
/// What changes a role and something that others know of, too, does both or nothing. Whoever adds such a feature adds a line here.
/// </summary>
public class SharingTests
{
    /// <param name="Book">Of the save; empty: the contacts.</param>
    /// <param name="Prepare">Puts the role where he can ask.</param>
    sealed record Deed(string Book, Func<World, Client, Role, IMessage> Prepare);

    static readonly Dictionary<string, Deed> s_deeds = new()
    {
        ["a lot"] = new("urns", (world, _, role) =>
        {
            Join(world, role, "spend");
            role.Earn(CurrencyType.CURRENCY_DUOBAO_TICKET, 8);
            return new CSDuoBaoActInputReq { CellID = 5, TicketNum = 1 };
        }),
        ["a red packet hung up"] = new("red packets", (world, _, role) =>
        {
            Join(world, role, "season2");
            role.Pay(CurrencyType.CURRENCY_DIAMOND, 320);
            return new CSNewYearActSendRedBagReq { Cnt = 1 };
        }),
        ["a red packet taken"] = new("red packets", (world, _, role) =>
        {
            Join(world, role, "season2");
            var book = world.Server.Accounts.Shared<RedPackets.PacketBook>("red packets")!;
            uint packet = book.Hang(world.Server.People.Residents[0].Id, Clock.Now).Id;
            world.Server.Accounts.Share("red packets", book);
            return new CSNewYearActAwardRedBagReq { RedBagID = packet };
        }),
        ["a shower"] = new("bowl", (world, _, role) =>
        {
            Join(world, role, "luck");
            return new CSBlissActLotteryReq { LotteryCnt = 10 };
        }),
        ["a golden bag"] = new("lucky bags", (world, _, role) =>
        {
            Join(world, role, "luck");
            role.CountsIn(Calendar.RunOf(role, world.Server, ActivityType.ACTIVITY_TYPE_TIME_LUCK_ACT)!)
                .Add("bags since best", Draws.BestWithin);
            return new CSTimeLuckActLotteryReq { LotteryCnt = 1 };
        }),
        ["a seal from the treasury"] = new("treasury wins", (world, _, role) =>
        {
            Join(world, role, "luck");
            role.CountsIn(Calendar.RunOf(role, world.Server, ActivityType.ACTIVITY_TYPE_XIANJUN_ACT)!)
                .Add("treasury since best", Draws.BestWithin);
            return new CSXianJunActTurnReq { TurnCnt = 1 };
        }),
        ["a firework"] = new("fireworks", (world, _, role) =>
        {
            Join(world, role, "luck");
            role.Add(240171, 10);
            return new CSYanHuaActChouJiangReq { ChouJiangCnt = 1 };
        }),
        ["the cat"] = new("lucky cat", (world, _, role) =>
        {
            Join(world, role, "spend");
            return new CSZhaoCaiActInputReq();
        }),
        ["praise for the first"] = new("ladder likes", (world, _, role) => new CSPvpStatueLikeReq()),
        ["an island"] = new("arena", (world, client, role) =>
        {
            Join(world, role, "mode");
            role.Training = 100000;
            client.Ask<CSHeatBeatRes>(new CSHeatBeatReq()); // the islands of the login are others
            return new CSMHZBQuickBattleReq { RivalRank = MHZBTests.Rival(MHZBTests.Look(client), MHZBBattleType.Fight).Rank };
        }),
        ["a league"] = new("leagues", (_, _, _) => new CSCreateLeagueReq { LeagueName = "Lamps" }),
        ["a gift of friends"] = new("", (world, _, role) =>
        {
            lock (world.Server.People.Lock)
                world.Server.People.Of(role.Id).Gifts[world.Server.People.Residents[0].Id] = 1;
            return new CSFriendGetTiLiReq { IsOneClick = 1 };
        }),
        ["a blow at the world's boss"] = new("world boss", (_, _, role) =>
        {
            role.Counts.Add("boss fights");
            return End(role, 3001);
        }),
        ["a blow for the league"] = new("leagues", (world, _, role) =>
        {
            world.Server.Leagues.Add("Lamps", role.Id).Members[role.Id] = new();
            world.Server.Leagues.Save();
            return End(role, 18001);
        }),
        ["a champion"] = new("champions", (_, _, role) =>
        {
            var request = End(role, 6001);
            role.Run!.Champion = new() { BossID = 2 };
            return request;
        }),
        ["the master of a cellar"] = new("cellar", (_, _, role) =>
        {
            var request = End(role, 7001);
            role.Run!.Ground = 1;
            return request;
        }),
    };

    const string Own = "SELECT state FROM role";

    public static TheoryData<string> Deeds => [.. s_deeds.Keys];

    static void Join(World world, Role role, string group)
    {
        (role.ShownGroup, role.ShownSince) = (group, Clock.Day - 2);
        world.EnterAgain(role);
    }

    static CSFinChapterReq End(Role role, int chapter)
    {
        role.Run = new()
        {
            Chapter = chapter,
            Stage = 1,
            Damage = 7,
            IsStageWon = true,
            IsOver = true,
        };
        return new();
    }

    [Theory]
    [MemberData(nameof(Deeds))]
    public async Task What_others_know_of_waits_for_a_full_disk_with_whoever_did_it(string name)
    {
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("sharer");
        var role = world.OldHand(client);
        (role.Level, role.Diamond) = (40, 5000);
        var deed = s_deeds[name];
        var request = deed.Prepare(world, client, role);
        await world.Keep(role);
        string file = Path.Combine(world.Server.Options.Data, "world.db"),
            book = deed.Book == "" ? "SELECT state FROM contacts" : $"SELECT state FROM shared WHERE key = '{deed.Book}'";
        var (before, bookBefore) = (World.Kept(role), Read(file, book));

        world.Server.Faults.Do("full");
        Assert.Equal(0, ((IResult)client.Ask<IMessage>(request)).Result.Ret);
        string after = World.Kept(role);
        Assert.NotEqual(before, after);
        Assert.Equal((before, bookBefore), (Read(file, Own), Read(file, book)));
        world.MakeRoom();
        Assert.Equal(after, Read(file, Own));
        string bookAfter = Read(file, book);
        Assert.NotEqual(bookBefore, bookAfter);

        world.Restart();
        var again = world.Server.Accounts.RoleById(role.Id)!;
        Assert.Equal((role.Diamond, role.Stamina, role.Run), (again.Diamond, again.Stamina, again.Run));
        Assert.Equal(role.Items, again.Items);
        Assert.Equal(bookAfter, Read(file, book));
    }

    /// <summary>Whenever a server is killed: each state that the disk has had tells as much of the sky as of those who have lit it.</summary>
    [Fact]
    public async Task No_state_on_the_disk_holds_only_one_side()
    {
        const int fireworks = 150;
        CycleDay.Begin(0);
        using var world = new World();
        string file = Path.Combine(world.Server.Options.Data, "world.db");
        var clients = new List<Client>();
        foreach (string name in (string[])["ada", "bob", "eve"])
        {
            clients.Add(await world.Enter(name));
            var role = world.OldHand(clients[^1]);
            Join(world, role, "luck");
            role.Add(240171, fireworks);
        }
        var all = Task.WhenAll(
            clients.Select(client =>
                Task.Run(() =>
                {
                    for (int i = 0; i < fireworks; i++)
                        Assert.Equal(0, client.Try(new CSYanHuaActChouJiangReq { ChouJiangCnt = 1 }));
                })
            )
        );
        var seen = new HashSet<string>();
        for (bool isLast = false; !isLast; )
        {
            isLast = all.IsCompleted;
            string state = Read(
                file,
                """
                SELECT (SELECT ifnull(sum(state ->> '$.Count'), 0) FROM shared WHERE key = 'fireworks')
                || ' ' || (SELECT ifnull(sum(value), 0) FROM role, json_tree(state) WHERE json_tree.key = 'lit' AND path LIKE '$.Runs%.Of')
                """
            );
            seen.Add(state);
            Assert.Equal(state.Split(' ')[0], state.Split(' ')[1]);
        }
        await all;
        Assert.Contains($"{fireworks * clients.Count} {fireworks * clients.Count}", seen);
        Assert.True(seen.Count > 10);
    }

    /// <summary>Nothing here knows a feature by name: whatever is granted is asked for again on a full disk.</summary>
    [Fact]
    public async Task A_full_disk_refuses_all_of_something_or_keeps_all_of_it()
    {
        const int mostAsked = 40;
        CycleDay.Begin(0);
        using var world = new World();
        using var client = await world.Enter("saver");
        var role = world.RoleOf(client);
        string file = Path.Combine(world.Server.Options.Data, "world.db");
        Plan.Bring(role, world.Server.Tables, 60);
        role.HasEverything = true;
        Join(world, role, "luck");
        var names = Asked.Names(client);
        int refused = 0,
            granted = 0;
        foreach (var request in Asked.Requests(world.Server.Game))
        {
            world.Fill(role);
            foreach (var one in Asked.With(request, names).Take(mostAsked))
            {
                string before = World.Kept(role);
                if (Ask(one) != 0 || World.State(role) == World.WithoutTimes(before))
                    continue;
                World.Restore(role, before);
                await world.Keep(role);

                world.Server.Faults.Do("full");
                string same = World.State(role);
                int result = Ask(one);
                string after = World.State(role);
                world.MakeRoom();
                if (result == 0)
                    granted++;
                else
                    refused++;
                Assert.Equal($"{one} {(result == 0 ? after : same)}", $"{one} {after}");
                Assert.Equal($"{one} {after}", $"{one} {World.WithoutTimes(Read(file, Own))}");
                break;
            }
        }
        Assert.True(refused > 60 && granted > 0, $"{refused} {granted}");

        int Ask(IMessage one) => ((IResult)client.Ask<IMessage>(one)).Result.Ret;
    }

    /// <summary>The row that others have written holds what he has asked for, too.</summary>
    [Fact]
    public async Task Whoever_gets_a_letter_while_the_disk_is_full_is_not_refused_what_he_has_bought()
    {
        using var world = new World();
        using var client = await world.Enter("buyer");
        var (role, player) = (world.OldHand(client), world.Server.PlayerOf(client.Role.BaseData.RoleID)!);
        await world.Keep(role);
        role.Diamond = 5;

        world.Server.Faults.Do("full");
        using ManualResetEventSlim isBusy = new(),
            isWritten = new();
        var somebody = new Thread(() =>
        {
            using (Outbox.Open())
            {
                world.Server.Accounts.Share(); // until this has ended, nothing is written
                isBusy.Set();
                isWritten.Wait();
            }
        });
        somebody.Start();
        isBusy.Wait();
        var buys = Task.Run(() => client.Try(new CSQuickBuyGoldReq { Diamond = 1 }));
        Assert.True(SpinWait.SpinUntil(() => role.Diamond == 4, 10000));
        lock (player.Lock)
            Assert.Equal(4u, role.Diamond);
        Mail.Send(world.Server, role, 5252, Rewards.Of(110251));
        isWritten.Set();
        somebody.Join();
        Assert.Equal((0, 4u), (await buys, role.Diamond));
    }

    [Fact]
    public async Task Whoever_is_thrown_out_while_the_disk_refuses_him_does_not_come_back()
    {
        const uint seat = 11;
        CycleDay.Begin(0);
        using var world = new World();
        using Client loser = await world.Enter("loser"),
            winner = await world.Enter("winner");
        Role[] roles = [world.OldHand(loser), world.OldHand(winner)];
        var all = roles.Select(role => world.Server.PlayerOf(role.Id)!).ToArray();
        (roles[0].Seat, roles[0].SeatSince) = (seat, Clock.Now);
        await world.Keep(roles[0]);

        world.Server.Faults.Do("full");
        lock (all[0].Lock)
        {
            Task<bool>? kept;
            using (var request = Outbox.Open(all[0]))
            {
                all[0].Save();
                kept = request.Close(isPromise: true);
            }
            Assert.True(SpinWait.SpinUntil(() => kept!.IsCompleted, 10000));
            world.WhileBusy(
                roles[0],
                () =>
                {
                    lock (all[1].Lock)
                        using (Outbox.Open(all[1]))
                            XianYuan.End(all[1], seat, won: true);
                },
                own: () => all[0].Undo(wasIn: true)
            );
        }
        all[0].EmptyInbox();
        Assert.Equal((0u, seat), (roles[0].Seat, roles[1].Seat));
    }

    static string Read(string file, string sql)
    {
        using var save = SaveFile.Connect(file);
        using var command = SaveFile.Command(save, sql);
        return (string?)command.ExecuteScalar() ?? "";
    }
}
