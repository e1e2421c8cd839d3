namespace LocalServer.Tests;

public class FriendTests
{
    const ulong Ferryman = 9000001,
        Willowlight = 9000002;

    static ulong IdOf(Client client) => client.Role.BaseData.RoleID;

    static ulong[] Friends(Client client) =>
        [.. client.Ask<CSFriendDataRes>(new CSFriendDataReq()).FriendData.Select(friend => friend.RoleBaseData.RoleID)];

    [Fact]
    public async Task Two_players_become_friends_give_stamina_and_part()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        var found = Assert.Single(ada.Ask<CSFriendSearchRes>(new CSFriendSearchReq { Name = "BOB" }).SearchList);
        Assert.Equal((IdOf(bob), 1), (found.RoleBaseData.RoleID, found.IsOnline));

        Assert.Equal(0, ada.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = IdOf(bob) }).Result.Ret);
        Assert.Equal("ada", Assert.Single(bob.Until<CSFriendApplyListRes>().ApplyList).RoleBaseData.RoleName);
        Assert.Empty(Friends(ada));
        Assert.Equal(
            IdOf(ada),
            bob.Ask<CSFriendApplyProcRes>(
                new CSFriendApplyProcReq { Proc = (byte)ApplyProcEnum.APPLY_PROC_PASS, RoleID = IdOf(ada) }
            ).RoleID
        );
        Assert.Equal("bob", Assert.Single(ada.Until<CSFriendDataRes>().FriendData).RoleBaseData.RoleName);

        Assert.Equal(0, ada.Ask<CSFriendSendTiLiRes>(new CSFriendSendTiLiReq { IsOneClick = 1 }).Result.Ret);
        Assert.Equal(NoneLeft, ada.Try(new CSFriendSendTiLiReq { RoleID = IdOf(bob) }));
        Assert.Equal(1, Assert.Single(bob.Until<CSFriendTiLiListRes>().FriendList).RecvCnt);
        Assert.Equal(IdOf(ada), bob.Ask<CSFriendGetTiLiRes>(new CSFriendGetTiLiReq { RoleID = IdOf(ada) }).GetedRoleID);
        Assert.Equal(TakenAlready, bob.Try(new CSFriendGetTiLiReq { RoleID = IdOf(ada) }));
        Assert.Equal(bob.Role.BaseData.Stma + 2, world.Server.People.Find(IdOf(bob))!.Stamina);

        Assert.Equal(0, ada.Ask<CSFriendDelRes>(new CSFriendDelReq { DelRoleID = IdOf(bob) }).Result.Ret);
        var (passive, gone) = bob.Until<CSFriendDelRes>() is var parted ? (parted.IsPassive, parted.DelFriendID) : default;
        Assert.Equal((1, IdOf(ada)), (passive, gone));
        Assert.Empty(Friends(bob));
    }

    [Fact]
    public async Task Friends_and_leagues_see_at_once_who_comes_goes_or_has_another_name()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        var bob = await world.Enter("bob");
        Befriend(ada, bob);
        foreach (var client in (Client[])[ada, bob])
        {
            var role = world.RoleOf(client);
            (role.Level, role.HasEverything) = (40, true);
            client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = 7001 });
        }
        void Seen(byte online, string name)
        {
            while (
                ada.Until<CSFriendDataRes>().FriendData is not [{ RoleBaseData: var friend } one]
                || one.IsOnline != online
                || friend.RoleName != name
            ) { }
            LeagueMemberEntry member;
            do member = ada.Until<CSNotifyLeagueMemberData>()
                .LeagueMemberData.MemberList.First(one => one.RoleBaseData.RoleID == IdOf(bob));
            while (member.Online != online || member.RoleBaseData.RoleName != name);
        }
        Assert.Equal(0, bob.Try(new CSRoleRenameReq { RoleName = "Lampwright" }));
        Seen(1, "Lampwright");
        bob.Ask<CSActLogoutRes>(new CSActLogoutReq());
        Seen(0, "Lampwright");
        bob.Dispose();
        bob = await world.Enter("bob");
        Seen(1, "Lampwright");
        bob.Dispose(); // without a farewell
        Seen(0, "Lampwright");
    }

    static void Befriend(Client one, Client other)
    {
        one.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = IdOf(other) });
        other.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = IdOf(one) });
    }

    [Fact]
    public async Task Whoever_asks_somebody_who_has_asked_him_has_no_request_left()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        bool Waits(CSFriendApplyListRes told) => told.ApplyList.Any(who => who.RoleBaseData.RoleID == IdOf(ada));
        ada.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = IdOf(bob) });
        bob.Until<CSFriendApplyListRes>(Waits);
        bob.Send(new CSFriendApplyReq { ApplyRoleID = IdOf(ada) });
        Assert.False(Waits(bob.Until<CSFriendApplyListRes>(told => told.IsAll == 1)));
    }

    [Fact]
    public async Task Whoever_is_blocked_is_no_friend_any_more_until_he_is_asked_again()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        Befriend(ada, bob);
        Assert.Equal([IdOf(bob)], Friends(ada));
        ada.Ask<CSAddBlackListRes>(new CSAddBlackListReq { RoleID = IdOf(bob) });
        Assert.Equal(IdOf(ada), bob.Until<CSFriendDelRes>().DelFriendID);
        Assert.Empty(Friends(ada));
        Assert.Equal(NotWanted, bob.Try(new CSFriendApplyReq { ApplyRoleID = IdOf(ada) }));
        Befriend(ada, bob);
        Assert.Equal([IdOf(bob)], Friends(ada));
        Assert.Empty(ada.Ask<CSQueryBlackListDataRes>(new CSQueryBlackListDataReq()).BlackList);
    }

    [Fact]
    public async Task Residents_make_friends_and_all_is_remembered()
    {
        using var world = new World();
        using (var client = await world.Enter("lone"))
        {
            Assert.Equal(
                Ferryman,
                Assert.Single(client.Ask<CSFriendApplyListRes>(new CSFriendApplyListReq()).ApplyList).RoleBaseData.RoleID
            );
            client.Ask<CSFriendApplyProcRes>(new CSFriendApplyProcReq { Proc = (byte)ApplyProcEnum.APPLY_PROC_ALLPASS });
            client.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = Willowlight });
            Assert.DoesNotContain(client.Ask<CSFriendRecommendRes>(new CSFriendRecommendReq()).RecommendFriendList, one =>
                one.RoleBaseData.RoleID is Ferryman or Willowlight
            );
            client.Ask<CSFriendSendTiLiRes>(new CSFriendSendTiLiReq { IsOneClick = 1 });
            client.Ask<CSAddBlackListRes>(new CSAddBlackListReq { RoleID = 9000003 });
        }
        world.Restart();
        using var again = await world.Enter("lone");
        Assert.Equal([Ferryman, Willowlight], Friends(again).Order());
        Assert.Equal(2, again.Ask<CSFriendTiLiListRes>(new CSFriendTiLiListReq()).PlayerCnt);
        Assert.Equal(
            9000003ul,
            Assert.Single(again.Ask<CSQueryBlackListDataRes>(new CSQueryBlackListDataReq()).BlackList).RoleBaseData.RoleID
        );
        Assert.Empty(again.Ask<CSFriendApplyListRes>(new CSFriendApplyListReq()).ApplyList);
    }

    [Fact]
    public async Task Friends_among_the_residents_greet_and_bring_stamina_on_each_new_day_and_others_ask_once()
    {
        using var world = new World();
        ulong id;
        using (var client = await world.Enter("lone"))
        {
            id = IdOf(client);
            client.Ask<CSFriendApplyProcRes>(new CSFriendApplyProcReq { Proc = (byte)ApplyProcEnum.APPLY_PROC_ALLPASS });
        }
        world.Server.Accounts.RoleById(id)!.CreateTime -= 86400; // it is the second day
        world.Server.People.Of(id).MetOn--;
        using (var again = await world.Enter("lone"))
        {
            Assert.Equal(Ferryman, Assert.Single(again.Ask<CSFriendTiLiListRes>(new CSFriendTiLiListReq()).FriendList).RoleBaseData.RoleID);
            Assert.Single(world.Server.People.Of(id).Talks[Ferryman].Lines);
            Assert.Equal(
                Willowlight,
                Assert.Single(again.Ask<CSFriendApplyListRes>(new CSFriendApplyListReq()).ApplyList).RoleBaseData.RoleID
            );
            again.Ask<CSFriendApplyProcRes>(new CSFriendApplyProcReq { Proc = (byte)ApplyProcEnum.APPLY_PROC_ALLREFUSE });
        }
        world.Server.People.Of(id).MetOn--;
        using var third = await world.Enter("lone");
        Assert.Empty(third.Ask<CSFriendApplyListRes>(new CSFriendApplyListReq()).ApplyList);

        // whoever stays past midnight may give again
        third.Ask<CSFriendSendTiLiRes>(new CSFriendSendTiLiReq { IsOneClick = 1 });
        Assert.Equal(1, third.Ask<CSFriendDataRes>(new CSFriendDataReq()).SendTotalCnt);
        var contacts = world.Server.People.Of(id);
        (contacts.Day, contacts.MetOn) = (contacts.Day - 1, contacts.MetOn - 1);
        world.EnterAgain(world.RoleOf(third));
        var list = third.Until<CSFriendDataRes>();
        Assert.Equal((0, 0), (list.SendTotalCnt, Assert.Single(list.FriendData).SendCnt));
    }

    [Fact]
    public async Task Who_went_without_a_word_is_away_since_then()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using (var bob = await world.Enter("bob"))
            ada.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = IdOf(bob) });
        var found = ada.Ask<CSFriendSearchRes>(new CSFriendSearchReq { Name = "bob" }).SearchList[0];
        for (int i = 0; i < 100 && found.IsOnline == 1; i++)
        {
            await Task.Delay(50);
            found = ada.Ask<CSFriendSearchRes>(new CSFriendSearchReq { Name = "bob" }).SearchList[0];
        }
        Assert.Equal(0, found.IsOnline);
        Assert.InRange(Clock.Now - (long)found.RoleBaseData.LastLogoutTime, 0, 60);
    }
}
