namespace LocalServer.Tests;

public class LeagueTests
{
    const ulong LongTable = 7001,
        Moss = 9000001;

    static async Task<(Client, Players.Role)> Enter(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        (role.Level, role.Diamond) = (20, 1000);
        return (client, role);
    }

    static int Apply(Client client, ulong league) => client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = league }).Result.Ret;

    [Fact]
    public async Task Two_found_a_league_talk_in_it_and_part()
    {
        using var world = new World();
        var (ada, founder) = await Enter(world, "ada");
        var (bob, other) = await Enter(world, "bob");
        var (eve, _) = await Enter(world, "eve");
        using var first = ada;
        using var second = bob;
        using var third = eve;
        int Found(Client who, string name) => who.Ask<CSCreateLeagueRes>(new CSCreateLeagueReq { LeagueName = name }).Result.Ret;
        Assert.NotEqual(0, Found(ada, "<b>Lamps</b>"));
        Assert.Equal(0, Found(ada, "Lamps"));
        Assert.Equal(900u, founder.Diamond);
        Assert.NotEqual(0, Found(bob, "lamps"));
        ulong league = world.Server.Leagues.Of(founder.Id)!.Id;

        Assert.Equal(0, Apply(bob, league));
        Assert.Null(world.Server.Leagues.Of(other.Id));
        // not for him to say
        Assert.Equal(NotAllowed, bob.Try(new CSLeagueApplyProcReq { RoleID = other.Id, Proc = (int)LeagueApplyProc.Accept }));
        Assert.Equal(
            0,
            ada.Ask<CSLeagueApplyProcRes>(new CSLeagueApplyProcReq { RoleID = other.Id, Proc = (int)LeagueApplyProc.Accept }).Result.Ret
        );
        bob.Until<CSNotifyRoleLeagueData>(told => told.LeagueID == league); // he need not log in anew to know it
        Assert.Equal(league, bob.Until<CSNotifyLeagueData>().LeagueBaseData.LeagueID);

        var word = new CSChatSpeakReq { ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_LEAGUE, Text = "only for us" };
        Assert.Equal(NotAllowed, eve.Ask<CSChatSpeakRes>(word).Result.Ret);
        Assert.Equal(0, ada.Ask<CSChatSpeakRes>(word).Result.Ret);
        CSChatItemData heard;
        do heard = bob.Until<CSChatNotifySpeak>().ChatItemData[0];
        while (heard.ChatType != word.ChatType);
        Assert.Equal("only for us", heard.Text);

        Assert.Equal(NotAllowed, bob.Try(new CSLeagueKickReq { KickRoleID = founder.Id }));
        Assert.Equal(0, ada.Ask<CSLeagueAppointRes>(new CSLeagueAppointReq { RoleID = other.Id, Pos = 2 }).Result.Ret);
        Assert.Equal(0, ada.Ask<CSLeagueLeaveRes>(new CSLeagueLeaveReq()).Result.Ret);
        Assert.Equal(other.Id, world.Server.Leagues.Find(league)!.Leader);
        Assert.Equal(
            (LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_TRANSFER, other.Name),
            world.Server.Leagues.Find(league)!.Log.Select(one => (one.Type, one.Other)).Last()
        );
        Assert.Equal(0, bob.Ask<CSLeagueLeaveRes>(new CSLeagueLeaveReq()).Result.Ret);
        Assert.Null(world.Server.Leagues.Find(league));
    }

    [Fact]
    public async Task Whoever_is_away_when_others_decide_about_him_hears_the_latest_once()
    {
        const int type = (int)RedNodeType.RedNodeTypeLeagueNews;
        using var world = new World();
        var (ada, founder) = await Enter(world, "ada");
        var (bob, other) = await Enter(world, "bob");
        using var leader = ada;
        bob.Dispose();
        Assert.Equal(0, ada.Try(new CSCreateLeagueReq { LeagueName = "Lamps" }));
        TakeIn();
        await Hears(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_MEMBER_JOIN);
        Assert.Equal(0, ada.Try(new CSLeagueKickReq { KickRoleID = other.Id }));
        await Hears(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_KICK);
        TakeIn();
        Assert.Equal(0, ada.Try(new CSLeagueLeaderTransferReq { TransferRoleID = other.Id }));
        await Hears(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_TRANSFER);

        void TakeIn()
        {
            world.Server.Leagues.Of(founder.Id)!.Applicants[other.Id] = Clock.Now;
            Assert.Equal(0, ada.Try(new CSLeagueApplyProcReq { RoleID = other.Id, Proc = (int)LeagueApplyProc.Accept }));
        }

        async Task Hears(LEAGUE_LOG_TYPE news)
        {
            foreach (
                int[] told in (int[][])
                    [
                        [(int)news],
                        [],
                    ]
            )
            {
                using var again = await world.Enter("bob");
                again.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
                var marks = again.Talk.OfType<CSNotifyRedNodeData>().SelectMany(all => all.RedNodeList);
                Assert.Equal(told, marks.Where(mark => mark.RedNodeType == type).Select(mark => mark.RedNodeParam));
                Assert.Equal(0, again.Try(new CSClearRedNodeReq { RedNodeType = type, RedNodeParam = (int)news }));
            }
        }
    }

    [Fact]
    public async Task A_league_founded_while_the_disk_is_full_is_paid_for()
    {
        using var world = new World();
        var (client, founder) = await Enter(world, "founder");
        using var connection = client;
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq()); // all of the login is kept
        await world.Keep(founder);
        uint before = founder.Diamond;

        world.Server.Faults.Do("full");
        Assert.Equal(0, client.Try(new CSCreateLeagueReq { LeagueName = "Lamps" })); // others see it at once
        world.MakeRoom();
        world.Restart();

        var role = world.Server.Accounts.RoleById(founder.Id)!;
        Assert.Equal(role.Id, world.Server.Leagues.Of(role.Id)!.Founder);
        Assert.True(role.Diamond < before);
    }

    [Fact]
    public async Task When_the_founder_goes_a_player_leads_before_any_resident()
    {
        using var world = new World();
        var (ada, founder) = await Enter(world, "ada");
        var (bob, other) = await Enter(world, "bob");
        founder.Earn(CurrencyType.CURRENCY_DIAMOND, 100);
        Assert.Equal(0, ada.Ask<CSCreateLeagueRes>(new CSCreateLeagueReq { LeagueName = "Lamps" }).Result.Ret);
        var league = world.Server.Leagues.Of(founder.Id)!;
        ulong resident = league.Applicants.Keys.First();
        league.Members[resident] = new() { Since = 1 };
        Assert.Equal(NotAllowed, ada.Try(new CSLeagueLeaderTransferReq { TransferRoleID = resident }));
        Assert.Equal(0, Apply(bob, league.Id));
        Assert.Equal(0, bob.Try(new CSLeagueCancleApplyReq { LeagueID = league.Id }));
        Assert.DoesNotContain(ada.Until<CSNotifyLeagueApplyData>().LeagueApplyData.ApplyList, one => one.RoleBaseData.RoleID == other.Id);
        Assert.Equal(0, Apply(bob, league.Id));
        Assert.Equal(
            0,
            ada.Ask<CSLeagueApplyProcRes>(new CSLeagueApplyProcReq { RoleID = other.Id, Proc = (int)LeagueApplyProc.Accept }).Result.Ret
        );
        Assert.Equal(0, ada.Ask<CSLeagueLeaveRes>(new CSLeagueLeaveReq()).Result.Ret);
        Assert.Equal(other.Id, league.Leader);
        ada.Dispose();
        bob.Dispose();
    }

    [Fact]
    public async Task Residents_have_room_at_their_table_and_a_chest_a_day()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "guest");
        int Chest() => client.Ask<CSLeagueDailyChestRes>(new CSLeagueDailyChestReq()).Result.Ret;
        Assert.Equal(WrongState, Chest());
        Assert.Equal(0, Apply(client, LongTable));
        Assert.Equal(WrongState, Apply(client, LongTable));
        Assert.Equal(NotAllowed, client.Try(new CSLeagueKickReq { KickRoleID = Moss }));
        Assert.Equal(Locked, Chest()); // only just arrived
        world.Server.Leagues.Of(role.Id)!.Members[role.Id].Since -= 3600;
        Assert.Equal(0, Chest());
        Assert.Equal(TakenAlready, Chest());
        Assert.True(role.Held(CurrencyType.CURRENCY_LEAGUE_SCORE) > 0);

        int Weekly(uint chest) => client.Ask<CSLeagueWeeklyChestRes>(new CSLeagueWeeklyChestReq { ChestID = chest }).Result.Ret;
        Assert.Equal(WrongState, Weekly(1));
        world.Server.Leagues.Of(role.Id)!.OpenedInWeek = 3;
        Assert.Equal(0, Weekly(1));
        Assert.Equal(TakenAlready, Weekly(1));
        var league = world.Server.Leagues.Of(role.Id)!;
        league.OpenedInWeek = 10; // the second chest, too, but he does not open it before Monday
        league.Day -= 7;
        role.LeagueChests[1] -= 7;
        client.Ask<CSRefreshLeagueListRes>(new CSRefreshLeagueListReq());
        Assert.Contains(5258ul, role.Letters.Keys);
        Assert.Equal([1u, 2u], role.LeagueChests.Keys);
        client.Dispose();
        world.Restart();
        using var again = await world.Enter("guest");
        Assert.Contains(new LocalServer.Players.Mark((int)RedNodeType.RedNodeTypeLeagueShop, 0), world.RoleOf(again).Marks); // its shelves are full again
        Assert.NotEqual(0u, again.Until<CSNotifyLeagueWelfareData>().DrawChestCount); // told before anybody stirs
        Assert.Equal(LongTable, world.Server.Leagues.Of(world.RoleOf(again).Id)!.Id);
    }

    [Fact]
    public async Task Chests_of_a_week_are_for_who_was_there()
    {
        using var world = new World();
        var (client, role) = await Enter(world, "guest");
        Assert.Equal(0, Apply(client, LongTable));
        client.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.Sessions.Present(role.Uin) == null, 10000));
        Clock.Ahead += 14 * Clock.DaySeconds;
        var league = world.Server.Leagues.Of(role.Id)!;
        (league.Day, league.OpenedInWeek) = (Clock.Day - 7, 10); // others have opened them
        using var again = await world.Enter("guest");
        again.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.DoesNotContain(5258ul, world.RoleOf(again).Letters.Keys);
    }
}
