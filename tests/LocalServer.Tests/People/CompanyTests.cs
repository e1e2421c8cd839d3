using LocalServer.Players;
using static LocalServer.Tests.ChatTests;
using static net.CS_CHAT_TYPE;

namespace LocalServer.Tests;

/// <summary>An evening of people who meet: each step needs what came of the one before.</summary>
public class CompanyTests
{
    static async Task<(Client, Role)> Enter(World world, string name)
    {
        var client = await world.Enter(name);
        var role = world.RoleOf(client);
        role.Level = 40;
        role.HasEverything = true;
        role.Gold = 1000000;
        role.Diamond = 2000;
        return (client, role);
    }

    [Fact]
    public async Task Two_become_friends_found_a_league_walk_its_maze_and_fight_as_a_team()
    {
        using var world = new World();
        var (ada, founder) = await Enter(world, "ada");
        var (bob, friend) = await Enter(world, "bob");
        var (eve, guest) = await Enter(world, "eve");
        using var one = ada;
        using var two = bob;
        using var three = eve;

        Assert.Equal((0, "Tea?"), (Say(ada, "Tea?", CS_CHAT_PRIATE, friend.Id), Hear(bob, founder.Id).Text));
        Assert.Equal((0, "Tea."), (Say(bob, "Tea.", CS_CHAT_PRIATE, founder.Id), Hear(ada, friend.Id).Text));
        ada.Ask<CSFriendApplyRes>(new CSFriendApplyReq { ApplyRoleID = friend.Id });
        bob.Ask<CSFriendApplyProcRes>(new CSFriendApplyProcReq { Proc = (byte)ApplyProcEnum.APPLY_PROC_PASS, RoleID = founder.Id });
        Assert.Equal(friend.Id, ada.Until<CSFriendDataRes>().FriendData[0].RoleBaseData.RoleID);

        Assert.Equal(0, ada.Try(new CSCreateLeagueReq { LeagueName = "Lamps" }));
        ulong league = world.Server.Leagues.Of(founder.Id)!.Id;
        Assert.Equal((0, 0), (bob.Try(new CSLeagueApplyReq { LeagueID = league }), eve.Try(new CSLeagueApplyReq { LeagueID = league })));
        Assert.Equal(0, ada.Try(new CSLeagueApplyProcReq { RoleID = friend.Id, Proc = (int)LeagueApplyProc.Accept }));
        // an office opens the door to others, and shows them out again
        var take = new CSLeagueApplyProcReq { RoleID = guest.Id, Proc = (int)LeagueApplyProc.Accept };
        var kick = new CSLeagueKickReq { KickRoleID = guest.Id };
        Assert.Equal((NotAllowed, 0, 0), (bob.Try(take), ada.Try(new CSLeagueAppointReq { RoleID = friend.Id, Pos = 2 }), bob.Try(take)));
        Assert.Equal((NotAllowed, 0), (eve.Try(new CSLeagueKickReq { KickRoleID = friend.Id }), Say(eve, "Hello", CS_CHAT_LEAGUE)));
        Assert.Equal(0, bob.Try(kick));
        eve.Until<CSNotifyLeagueDissolve>();
        Assert.Equal(NotAllowed, Say(eve, "Still here", CS_CHAT_LEAGUE));

        Assert.Equal(
            (0, 0),
            (ada.Try(new CSCreateMazeRoomReq { Diffculty = 1 }), ada.Try(new CSLeagueMazeRoomInviteReq { InviteRoleID = friend.Id }))
        );
        Assert.Equal(
            (0, 0),
            (
                bob.Try(new CSLeagueMazeRoomAcceptReq { InviteRoleID = founder.Id, Diffculty = 1 }),
                ada.Try(new CSStartLeagueMazeReq { Difficulty = 1 })
            )
        );
        var maze = world.Server.Leagues.Find(league)!.Mazes.Find(maze => maze.Of(friend.Id) != null)!;
        foreach (var (client, role) in ((Client, Role)[])[(ada, founder), (bob, friend)])
        {
            var next = maze.Reach(maze.Of(role.Id)!).First(cell => cell.State == MazeSlotStatus.Active);
            Assert.Equal(0, client.Try(new CSLeagueMazeGoReq { XPoint = next.Column, YPoint = next.Row }));
        }

        var goal = new ChapterInfo { ChapterID = 1, Difficult = 1 };
        Assert.Equal(
            0,
            ada.Try(
                new CSInviteFriendBattleReq
                {
                    RoleCnt = 1,
                    RoleList = [new() { RoleID = friend.Id }],
                    Chapter = goal,
                }
            )
        );
        Assert.Equal(0, bob.Try(new CSAccpetInviteBattleReq { RoleID = founder.Id, Chapter = goal }));
        Assert.Equal(0, ada.Start(goal));
        Assert.Equal(
            [founder.Id, friend.Id],
            bob.Until<CSLevelNotifyEnterStage>().PlayerData.Take(2).Select(player => player.PlayerData.BaseData.RoleID)
        );
    }

    [Fact]
    public async Task Others_see_all_that_somebody_wears()
    {
        const int edge = 5001,
            lamp = 1;
        const uint lantern = 1002,
            title = 4001;
        using var world = new World();
        var (ada, role) = await Enter(world, "ada");
        using var one = ada;
        using var bob = await world.Enter("bob");
        foreach (uint item in (uint[])[214001, 216101, 217101, 218001, 200101])
            role.Items[item] = 500;
        role.AddPet(1, 2);
        role.Arts[10] = 3;
        role.Sacred.Add(
            new()
            {
                Id = 1,
                Quality = 2,
                IsWorn = true,
            }
        );
        int[] done =
        [
            ada.Try(new CSActiveFashionReq { FashionID = edge }),
            ada.Try(new CSWearFashionReq { FashionID = edge }),
            ada.Try(new CSUnlockHeadReq { HeadID = lantern }),
            ada.Try(new CSSetHeadReq { HeadID = lantern, Sex = 1 }),
            ada.Try(new CSTitleActivateReq { TitleID = title }),
            ada.Try(new CSTitleWearReq { TitleID = title }),
            ada.Try(new CSActivateFaBaoReq { FaBaoType = lamp }),
            ada.Try(new CSWearFaBaoReq { FaBaoType = lamp }),
            ada.Try(new CSWingLevelUpReq()),
            ada.Try(new CSWingEquipReq()),
        ];
        Assert.All(done, answer => Assert.Equal(0, answer));

        var seen = bob.Ask<CSRoleDetailRes>(new CSRoleDetailReq { RoleID = role.Id }).RoleData;
        Assert.Equal(
            role.Worn.Select(piece => piece.Id).Order(),
            seen.EquipData.EquipList.Select(piece => piece.ItemID).Where(id => id != 0).Order()
        );
        Assert.Equal(
            (lantern, title, edge),
            ((uint)seen.BaseData.Head, seen.BaseData.TitleID, seen.FashionData.FashionList.First(look => look.IsWear == 1).FashionID)
        );
        Assert.Equal(
            (1u, (10u, 3u), 1u),
            (
                Assert.Single(seen.PetData.PetList).PetID,
                Assert.Single(seen.WuXueData.WuXueList) is var art ? (art.WuXueID, art.WuXueLevel) : default,
                Assert.Single(seen.SacredEquipShowData.EquipList).ItemID
            )
        );
        Assert.Equal((lamp, true), ((int)Assert.Single(seen.FaBaoData.FaBaoList).FaBaoType, seen.WingData.WingID != 0));
    }
}
