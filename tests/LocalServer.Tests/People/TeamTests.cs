namespace LocalServer.Tests;

public class TeamTests
{
    const ulong Snowtread = 9000005;
    static readonly ChapterInfo Goal = new() { ChapterID = 1, Difficult = 1 };

    static int Invite(Client who, params Client[] whom) =>
        who.Try(
            new CSInviteFriendBattleReq
            {
                RoleCnt = whom.Length,
                RoleList = [.. whom.Select(other => new CSInviteFriendEntry { RoleID = other.Role.BaseData.RoleID })],
                Chapter = Goal,
            }
        );

    static int InviteSnowtread(Client who, params Client[] others) => InviteResident(who, Snowtread, others);

    static int InviteResident(Client who, ulong resident, params Client[] others) =>
        who.Try(
            new CSInviteFriendBattleReq
            {
                RoleCnt = 1 + others.Length,
                RoleList =
                [
                    new() { RoleID = resident },
                    .. others.Select(other => new CSInviteFriendEntry { RoleID = other.Role.BaseData.RoleID }),
                ],
                Chapter = Goal,
            }
        );

    /// <summary>On a busy machine a resident comes before the answer to his invitation.</summary>
    static void WaitForPartner(Client who)
    {
        while (who.Talk.OfType<CSNotifyTeamPlayerData>().All(team => team.PlayerCount < 2))
            who.Until<CSNotifyTeamPlayerData>();
    }

    static int Accept(Client who, Client from) =>
        who.Try(new CSAccpetInviteBattleReq { RoleID = from.Role.BaseData.RoleID, Chapter = Goal });

    /// <summary>He has not asked for anything on the new day yet.</summary>
    [Fact]
    public async Task Who_is_taken_along_after_midnight_still_gets_what_the_last_day_has_earned()
    {
        CycleDay.Begin(CycleDay.WithoutFeasts);
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        var role = world.OldHand(bob);
        role.Letters.Clear();
        role.Did(Players.Deed.Battle, 3);
        Assert.Equal((0, 0), (Invite(ada, bob), Accept(bob, ada)));
        Clock.Ahead += Clock.DaySeconds;
        Assert.Equal(0, ada.Start(Goal));
        bob.Until<CSLevelNotifyEnterStage>();
        bob.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Contains(5030ul, role.Letters.Keys);
        Assert.Equal(1, role.Counts.Today(nameof(Players.Deed.Battle)));
    }

    [Fact]
    public async Task What_others_send_while_he_is_taken_along_arrives_though_he_asks_for_nothing()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        var role = world.RoleOf(bob);
        Assert.Equal((0, 0), (Invite(ada, bob), Accept(bob, ada)));
        world.Server.Game.SetOut += player =>
        {
            if (player.Role != role)
                return;
            var other = new Thread(() => world.Server.Change(role, own => own.Counts.AddEver("gift")));
            other.Start();
            other.Join();
        };
        Assert.Equal(0, ada.Start(Goal));
        Assert.True(SpinWait.SpinUntil(() => role.Counts.Ever("gift") == 1, 5000));
    }

    /// <summary>His first request of the day changes him, too.</summary>
    [Fact]
    public async Task Who_accepts_while_the_disk_is_full_is_in_the_team()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        Assert.Equal(0, Invite(ada, bob));
        Clock.Ahead += Clock.DaySeconds;
        world.Server.Faults.Do("full");
        Assert.Equal(0, Accept(bob, ada));
        world.Server.Faults.Do("well");
        WaitForPartner(ada);
    }

    [Fact]
    public async Task Two_find_each_other_and_part()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        using var eve = await world.Enter("eve");
        Assert.Equal(TooLate, Accept(bob, ada)); // nobody has asked him
        Assert.Equal(0, Invite(ada, bob, eve));
        Assert.Equal(ada.Role.BaseData.RoleID, bob.Until<CSNotifyInviteBattle>().InviteRoleBaseData.RoleID);
        Assert.Equal(0, Accept(bob, ada));
        var team = ada.Until<CSNotifyTeamPlayerData>();
        Assert.Equal([("ada", 1), ("bob", 0)], team.TeamPlayerData.Select(one => (one.RoleBaseData.RoleName, (int)one.IsCaptain)));
        Assert.Equal(NoRoom, Accept(eve, ada)); // there are two places
        Assert.Equal(PartnerTaken, Invite(eve, bob));

        bob.Send(new CSUrgeBattleStartReq());
        ada.Until<CSNotifyUrgeBattleStart>();
        Assert.Equal(NotAllowed, bob.Try(new CSTeamChangeSelectChapterReq { Chapter = Goal }));
        Assert.Equal(NotAllowed, bob.Try(new CSKickBattleTeamPlayerReq { RoleID = ada.Role.BaseData.RoleID }));
        Assert.Equal(0, ada.Try(new CSKickBattleTeamPlayerReq { RoleID = bob.Role.BaseData.RoleID }));
        CSNotifyTeamPlayerData alone;
        do alone = bob.Until<CSNotifyTeamPlayerData>();
        while (alone.PlayerCount > 0);

        Assert.Equal(0, Invite(ada, bob));
        bob.Send(new CSRefuseInviteBattleReq { InviteRoleID = ada.Role.BaseData.RoleID });
        Assert.Equal("bob", ada.Until<CSNotifyRefuseInviteBattle>().RefuseRoleName);
        Assert.Equal(TooLate, Accept(bob, ada)); // he has said no
        bob.Try(new CSSetNotAcceptInviteReq { IsSetAccept = 0 });
        Assert.Equal(NotWanted, Invite(ada, bob));
        using var again = await world.Enter("bob");
        Assert.Equal(1, again.Until<CSSetNotAcceptInviteRes>().IsNotAccept); // his switch still says so
    }

    [Fact]
    public async Task Whoever_hears_a_call_may_come()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        var call = new CSChatSpeakReq
        {
            ChatType = (byte)CS_CHAT_TYPE.CS_CHAT_GLOBAL,
            Text = "Come!",
            TextType = (byte)ChatTextType.TeamCard,
            ChatTeamCardData = new()
            {
                ChapterID = 1,
                Difficult = 1,
                Section = 1,
            },
        };
        Assert.Equal(0, ada.Try(call));
        Assert.Equal(0, Accept(bob, ada));
        Assert.Equal(0, bob.Try(new CSLeaveBattleTeamReq()));
        Assert.Equal(0, Accept(bob, ada));
        ada.Ask<CSActLogoutRes>(new CSActLogoutReq());
        CSNotifyTeamPlayerData left;
        do left = bob.Until<CSNotifyTeamPlayerData>();
        while (left.PlayerCount > 1);
        // who is left leads himself
        Assert.Equal(("bob", 1), (left.TeamPlayerData[0].RoleBaseData.RoleName, left.TeamPlayerData[0].IsCaptain));
        ada.Dispose();
        Assert.Equal(0, bob.Try(new CSLeaveBattleTeamReq()));
        Assert.True(SpinWait.SpinUntil(() => world.Server.PlayerOf(ada.Role.BaseData.RoleID) == null, 10_000));
        Assert.Equal(TooLate, Accept(bob, ada)); // the call still stands in the chat, but nobody waits there
    }

    [Fact]
    public async Task A_resident_comes_when_his_partner_has_gone_without_a_farewell()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        foreach (var client in (Client[])[ada, bob])
            world.RoleOf(client).HasEverything = true;
        Assert.Equal(0, InviteSnowtread(ada));
        WaitForPartner(ada);
        Assert.Equal(PartnerTaken, InviteSnowtread(bob));
        ada.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.PlayerOf(ada.Role.BaseData.RoleID) == null, 10_000));
        Assert.Equal(0, InviteSnowtread(bob));
        WaitForPartner(bob);
    }

    /// <summary>Nobody is left waiting, or pays alone for what he wanted to begin with somebody.</summary>
    [Fact]
    public async Task Both_hear_of_it_when_a_team_has_ended_while_one_was_away()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        using var eve = await world.Enter("eve");

        void Lose(Client who)
        {
            who.Dispose();
            Assert.True(SpinWait.SpinUntil(() => world.Server.PlayerOf(who.Role.BaseData.RoleID) == null, 10_000));
        }

        Assert.Equal((0, 0), (Invite(ada, bob), Accept(bob, ada)));
        Lose(bob);
        Assert.Equal((PartnerLost, 0), (ada.Start(Goal), ada.Start(Goal))); // now she knows that she goes alone
        using var back = await world.Enter("bob");
        Assert.Equal(0, back.Until<CSNotifyTeamPlayerData>().PlayerCount);

        Assert.Equal((0, 0), (Invite(eve, back), Accept(back, eve)));
        Lose(eve);
        back.Send(new CSUrgeBattleStartReq());
        back.Until<CSNotifyTeamPlayerData>(team => team.PlayerCount == 1 && team.TeamPlayerData[0].IsCaptain == 1);
    }

    [Fact]
    public async Task Where_everybody_is_asked_residents_let_players_answer_first()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        using var bob = await world.Enter("bob");
        using var eve = await world.Enter("eve");
        Assert.Equal(0, InviteSnowtread(ada, bob));
        Assert.Equal(0, InviteResident(eve, Snowtread + 1));
        WaitForPartner(eve); // by now Snowtread would have come, too
        Assert.Equal(0, Accept(bob, ada));
        Assert.Equal(0, bob.Try(new CSLeaveBattleTeamReq()));

        Assert.Equal(0, InviteSnowtread(ada, bob));
        bob.Send(new CSRefuseInviteBattleReq { InviteRoleID = ada.Role.BaseData.RoleID });
        ada.Until<CSNotifyRefuseInviteBattle>();
        CSNotifyTeamPlayerData team;
        do team = ada.Until<CSNotifyTeamPlayerData>();
        while (team.PlayerCount < 2);
        Assert.Contains(team.TeamPlayerData, one => one.RoleBaseData.RoleID == Snowtread); // he need not wait any longer
    }

    /// <summary>Late in the month a partner of level 15 would only be carried.</summary>
    [Fact]
    public async Task A_resident_who_comes_along_is_nearly_as_strong_as_his_partner()
    {
        using var world = new World();
        using var ada = await world.Enter("ada");
        var role = world.RoleOf(ada);
        (role.HasEverything, role.Level, role.Training) = (true, 40, 5000);
        InviteSnowtread(ada);
        WaitForPartner(ada);
        Assert.Equal(0, ada.Start(Goal));
        var fighters = ada.Until<CSLevelNotifyEnterStage>()
            .PlayerData.ToDictionary(one => one.PlayerData.BaseData.RoleID, one => one.PlayerData);
        var (own, partner) = (fighters[role.Id].AttrData, fighters[Snowtread]);
        Assert.InRange(partner.AttrData.Damage, own.Damage * 7 / 10, own.Damage * 9 / 10);
        Assert.InRange(partner.AttrData.MaxHP, own.MaxHP * 7 / 10, own.MaxHP * 9 / 10);
        Assert.Equal(partner.AttrData.MaxHP, partner.ActorRunData.Hp);
    }
}
