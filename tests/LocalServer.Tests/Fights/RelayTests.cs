using BattleCore;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>Fights of several players, over lines good and bad. Time passes faster than for people.</summary>
[Collection("alone")]
public class RelayTests
{
    const double Speed = 16;

    static CSBattleLevelStartParam StartOf(CSLevelNotifyEnterStage stage, LevelLogicType type) =>
        new()
        {
            MapID = (uint)stage.MapID,
            LevelID = (uint)stage.LevelID,
            RandomSeed = stage.RandSeed,
            BattleType = (int)type,
            PlayerCount = 2,
            PlayerData = [.. stage.PlayerData.Take(2).Select(fighter => fighter.PlayerData)],
        };

    static List<Fighter> Fight(
        World world,
        CSBattleLevelStartParam start,
        IEnumerable<(ulong Role, CSRoomInfo Room)> players,
        double loss,
        double delay
    ) =>
        [
            .. players.Select(
                (player, i) => new Fighter(start, player.Room, player.Role, new(() => world.Server.Rooms.Now, loss, delay, delay / 2, i))
            ),
        ];

    /// <summary>Until all have seen the end, or so many frames. Two of them see the same in each frame.</summary>
    static void Play(World world, List<Fighter> fighters, Action<double>? then = null, int most = int.MaxValue)
    {
        double began = world.Server.Rooms.Now;
        while (!fighters.TrueForAll(fighter => fighter.HasWon || fighter.Hashes.Count >= most))
        {
            double now = world.Server.Rooms.Now - began;
            Assert.True(
                now < 1200,
                $"{string.Join(", ", fighters.Select(fighter => $"{fighter.Client.Status} at frame {fighter.Hashes.Count}"))}"
            );
            then?.Invoke(now);
            foreach (var fighter in fighters)
                fighter.Update();
        }
        int frames = fighters.Min(fighter => fighter.Hashes.Count);
        foreach (var fighter in fighters)
            Assert.Equal(fighters[0].Hashes.Take(frames), fighter.Hashes.Take(frames));
    }

    [Fact]
    public async Task Who_comes_back_after_his_fight_was_closed_goes_on_alone()
    {
        using var world = new World();
        using var client = await world.Enter("sleeper");
        var (role, chapter) = (world.RoleOf(client), new ChapterInfo { ChapterID = 1, Difficult = 1 });
        client.Try(
            new CSInviteFriendBattleReq
            {
                RoleCnt = 1,
                RoleList = [new() { RoleID = world.Server.People.Residents[0].Id }],
                Chapter = chapter,
            }
        );
        client.Until<CSNotifyTeamPlayerData>(team => team.PlayerCount == 2);
        Assert.Equal(0, client.Start(chapter));
        Assert.Equal(1, client.Until<CSLevelNotifyEnterStage>().IsHaveRelayRoomInfo);
        var party = role.Run!.Party!;
        world.Server.Rooms.Speed = 10000; // hours pass at once
        Assert.True(SpinWait.SpinUntil(() => party.HasLeft(role.Id), 10000));
        client.Send(new CSContinueChapterReq());
        var stage = client.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 1), (stage.IsHaveRelayRoomInfo, stage.PlayerCnt));
    }

    [Fact]
    public async Task Four_see_the_same_fight_though_packets_get_lost_one_is_away_and_one_starts_again()
    {
        using var world = new World();
        var clients = await world.Enter(Speed, "ada", "bob", "eve", "dan");
        var stages = clients.ConvertAll(client =>
        {
            Assert.Equal(0, client.Start(1));
            return client.Until<CSLevelNotifyEnterStage>();
        });
        var start = new CSBattleLevelStartParam
        {
            MapID = (uint)stages[0].MapID,
            LevelID = (uint)stages[0].LevelID,
            RandomSeed = 7,
            BattleType = (int)LevelLogicType.NormalLevelType,
            PlayerCount = 4,
            PlayerData = [.. stages.Select(stage => stage.PlayerData[0].PlayerData)],
        };
        var room = world.Server.Rooms.Open(start);
        bool startedAgain = false;
        var fighters = Fight(
            world,
            start,
            clients.Select(client => (client.Role.BaseData.RoleID, room.For(client.Role.BaseData.RoleID))),
            loss: 0.02,
            delay: 0.1
        );
        Play(world, fighters, now =>
        {
            fighters[2].Line.IsCut = now is > 3 and < 8;
            if (now < 5 || startedAgain)
                return;
            // a program that starts anew has all frames before it
            startedAgain = true;
            fighters[3].Dispose();
            ulong role = clients[3].Role.BaseData.RoleID;
            fighters[3] = Fight(world, start, [(role, room.For(role))], loss: 0.02, delay: 0.1)[0];
        });
        Assert.All(fighters, fighter => Assert.True(room.Judge().IsSame(fighter.Report().PlayerRunCheckData)));
        fighters.ForEach(fighter => fighter.Dispose());
        clients.ForEach(client => client.Dispose());
    }

    /// <summary>Who sits in a room knows its number and the others' names, but not their keys. Who was never given one hears nothing.</summary>
    [Fact]
    public void Nobody_speaks_for_another()
    {
        using var rooms = new Relay.Rooms(0, new("ours"));
        var start = new CSBattleLevelStartParam { PlayerCount = 2 };
        (start.PlayerData[0].BaseData.RoleID, start.PlayerData[1].BaseData.RoleID) = (1, 2);
        var (room, socket) = (rooms.Open(start), new System.Net.Sockets.UdpClient { Client = { ReceiveTimeout = 5000 } });
        var own = room.For(1);
        var door = new CSRelayRoomInfo { RoomID = own.RoomID, RoomSeq = own.RoomSeq };
        socket.Connect(own.RelaySvrHost, own.RelaySvrPort);

        static PbWriteBuf Packet(RelayCmd cmd, Action<CSRelayPkgBody> fill)
        {
            var (packet, bytes) = (FProtoUtil.CreateRelayPkg(cmd), new PbWriteBuf(2048));
            fill(packet.Body);
            Assert.Equal(0, (int)packet.pack(bytes, 1, new()));
            return bytes;
        }

        CSRelayPkgBody Ask(RelayCmd cmd, Action<CSRelayPkgBody> fill)
        {
            var answer = new CSRelayPkg();
            door.RoomSeq++;
            var bytes = Packet(cmd, fill);
            socket.Send(bytes.getBeginPtr()![..bytes.getUsedSize()]);
            door.RoomSeq--;
            bytes = Packet(cmd, fill);
            socket.Send(bytes.getBeginPtr()![..(bytes.getUsedSize() - 1)]); // a cut packet says nothing
            socket.Send(bytes.getBeginPtr()![..bytes.getUsedSize()]);
            System.Net.IPEndPoint? from = null;
            byte[] told = socket.Receive(ref from);
            Assert.Equal(0, (int)answer.unpack(new(told, told.Length), 1, new()));
            Assert.Equal(0, socket.Available);
            return answer.Body;
        }

        uint Enter(ulong role) =>
            Ask(RelayCmd.Enter, body =>
                (body.RelayLoginRoomReq!.RoomInfo, body.RelayLoginRoomReq.RoleID) = (door, role)
            ).RelayLoginRoomRes!.Ret;
        int Ready(byte number) =>
            Ask(RelayCmd.Ready, body =>
                (body.ReadyBattleReq!.RoomInfo, body.ReadyBattleReq.RoomPlayerID) = (door, number)
            ).ReadyBattleRes!.Status;
        Assert.Equal((20040018u, 0u), (Enter(2), Enter(1)));
        Assert.Equal((0, 2), (Ready(2), Ready(1))); // there is no such place; it waits for the other
        socket.Dispose();
    }

    [Fact]
    public async Task Two_hold_out_against_one_tide_and_each_pays_for_himself()
    {
        const uint whistle = 239151;
        using var world = new World();
        var clients = await world.Enter(Speed, "ada", "bob");
        var (ada, bob) = (clients[0], clients[1]);
        foreach (var client in clients)
        {
            var role = world.RoleOf(client);
            (role.HasEverything, role.Level, role.Training) = (true, 40, 5000);
            client.Try(new CSBeastTideRedoubleReq { Type = 1 });
        }
        bob.Try(new CSBeastTideRedoubleReq { Type = 0 });
        world.RoleOf(bob).Items[whistle] = 1;
        var night = new ChapterInfo
        {
            ChapterID = 301,
            Difficult = 1,
            Section = 1,
        };
        Assert.Equal(
            Locked,
            Invite(
                new()
                {
                    ChapterID = 301,
                    Difficult = 1,
                    Section = 2,
                }
            )
        );
        Assert.Equal(0, Invite(night));
        Assert.Equal(0, bob.Try(new CSAccpetInviteBattleReq { RoleID = ada.Role.BaseData.RoleID, Chapter = night }));
        Assert.Equal(2, ada.Until<CSNotifyTeamPlayerData>().RedoubleCnt); // hers counts for both
        Assert.Equal(0, ada.Start(night));
        var told = clients.ConvertAll(client => client.Until<CSLevelNotifyEnterStage>());
        Assert.All(told, one => Assert.Equal((116001, 2, 1), (one.LevelID, one.PlayerCnt, (int)one.IsHaveRelayRoomInfo)));
        Assert.Equal([1, 0], clients.Select(client => world.RoleOf(client).Items.GetValueOrDefault(whistle)));

        var start = StartOf(told[0], LevelLogicType.YiJieShouChao);
        var fighters = Fight(
            world,
            start,
            clients.Zip(told, (client, one) => (client.Role.BaseData.RoleID, one.RelayRoomInfo)),
            loss: 0.02,
            delay: 0.05
        );
        Play(world, fighters, most: 600);
        // who leaves early gets a third of what he has paid for
        foreach (var (client, fighter, gold) in new[] { (ada, fighters[0], 800), (bob, fighters[1], 400) })
        {
            Assert.Equal(0, client.Try(new CSLevelFailStageReq { ClientData = fighter.Report() }));
            int found = world.RoleOf(client).Run!.Gold;
            var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
            Assert.Equal(
                (0, 2, gold + found),
                (
                    end.IsFinChapter,
                    end.PlayerCount,
                    end.BootyAwardList.AwardItem.First(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD).AwardItemCnt
                )
            );
            fighter.Dispose();
            client.Dispose();
        }

        int Invite(ChapterInfo goal) =>
            ada.Try(
                new CSInviteFriendBattleReq
                {
                    RoleCnt = 1,
                    RoleList = [new() { RoleID = bob.Role.BaseData.RoleID }],
                    Chapter = goal,
                }
            );
    }

    [Fact]
    public async Task Two_go_through_a_chapter_together()
    {
        using var world = new World();
        var clients = await world.Enter(Speed, "ada", "bob");
        var (ada, bob) = (clients[0], clients[1]);
        clients.ForEach(client => world.RoleOf(client).Training = 3000); // short work
        var chapter = new ChapterInfo { ChapterID = 1, Difficult = 1 };
        Assert.Equal(
            0,
            ada.Try(
                new CSInviteFriendBattleReq
                {
                    RoleCnt = 1,
                    RoleList = [new() { RoleID = bob.Role.BaseData.RoleID }],
                    Chapter = chapter,
                }
            )
        );
        Assert.Equal(0, bob.Try(new CSAccpetInviteBattleReq { RoleID = ada.Role.BaseData.RoleID, Chapter = chapter }));
        Assert.Equal(NotAllowed, bob.Start(chapter)); // she leads
        Assert.Equal(0, ada.Start(chapter));

        for (int stage = 0; stage < 3; stage++)
        {
            var told = clients.ConvertAll(client => client.Until<CSLevelNotifyEnterStage>());
            if (stage > 0)
                Assert.Equal(0, bob.Try(new CSLevelOpenNextStageReq())); // as if he had asked while she took him along
            // neither looks at the cards, and both learn two of them
            Assert.All(clients, client => Assert.Equal(stage * 2, world.RoleOf(client).Run!.Skills.Count));
            Assert.Equal([(stage, 2, 1), (stage, 2, 1)], told.Select(one => (one.Stage, one.PlayerCnt, (int)one.IsHaveRelayRoomInfo)));
            Assert.NotEqual(told[0].RelayRoomInfo.RoomSeq, told[1].RelayRoomInfo.RoomSeq);
            var start = new CSBattleLevelStartParam
            {
                MapID = (uint)told[0].MapID,
                LevelID = (uint)told[0].LevelID,
                Progress = stage,
                RandomSeed = told[0].RandSeed,
                BattleType = (int)LevelLogicType.NormalLevelType,
                PlayerCount = 2,
                PlayerData = [.. told[0].PlayerData.Take(2).Select(fighter => fighter.PlayerData)],
            };
            var fighters = Fight(
                world,
                start,
                clients.Zip(told, (client, one) => (client.Role.BaseData.RoleID, one.RelayRoomInfo)),
                loss: 0,
                delay: 0
            );
            Play(world, fighters);
            var (report, lie) = (fighters[0].Report(), fighters[1].Report());
            lie.PlayerRunCheckData.PlayerRunData[1].HP++;
            Assert.Equal(0, ada.Try(new CSLevelFinStageReq { ClientData = report }));
            Assert.Equal(WrongState, bob.Try(new CSLevelFinStageReq { ClientData = lie }));
            Assert.Equal(0, bob.Try(new CSLevelFinStageReq { ClientData = fighters[1].Report() }));
            fighters.ForEach(fighter => fighter.Dispose());
            if (stage == 2)
            {
                clients.ForEach(client => Assert.Equal(0, client.Try(new CSLevelFailStageReq { ClientData = report })));
                break;
            }
            Assert.Equal(0, ada.Try(new CSLevelOpenNextStageReq()));
            bob.Until<CSNotifyEnterStageLeftTime>(); // she waits for him
            // he asks twice, and the second time they are on their way already: that does not lead them past the next fight
            lock (world.Server.PlayerOf(ada.Role.BaseData.RoleID)!.Lock)
                Assert.Equal((0, 0), (bob.Try(new CSLevelOpenNextStageReq()), bob.Try(new CSLevelOpenNextStageReq())));
        }
        Assert.Equal(2, bob.Talk.OfType<CSNotifyEnterStageLeftTime>().Count());
        foreach (var client in clients)
        {
            client.Send(new CSFinChapterReq());
            var result = client.Until<CSFinChapterRes>();
            Assert.Equal((1, 2), (result.IsFinChapter, result.PlayerCount));
            Assert.All(result.PlayerStatDataList.Take(2), part => Assert.True(part.TotalDamage > 0));
            Assert.Equal(1, world.RoleOf(client).Done(Deed.VictoryTogether, 0));
            client.Dispose();
        }
    }

    [Fact]
    public async Task Who_was_away_for_long_still_goes_through_the_gate_with_his_partner()
    {
        using var world = new World();
        var clients = await world.Enter(Speed, "ada", "bob");
        var (ada, bob, chapter) = (clients[0], clients[1], new ChapterInfo { ChapterID = 1, Difficult = 1 });
        var (leader, partner) = (world.RoleOf(ada), world.RoleOf(bob));
        var invitation = new CSInviteFriendBattleReq
        {
            RoleCnt = 1,
            RoleList = [new() { RoleID = partner.Id }],
            Chapter = chapter,
        };
        var yes = new CSAccpetInviteBattleReq { RoleID = leader.Id, Chapter = chapter };
        Assert.Equal((0, 0, 0), (ada.Try(invitation), bob.Try(yes), ada.Start(chapter)));
        clients.ForEach(client => client.Until<CSLevelNotifyEnterStage>());
        bob.Dispose();
        Assert.True(SpinWait.SpinUntil(() => world.Server.PlayerOf(partner.Id) == null, 10000));
        world.Server.Sessions.Patience = 0;

        using var again = await world.Enter("bob");
        leader.Run!.IsStageWon = partner.Run!.IsStageWon = true;
        Assert.Equal((0, 0), (ada.Try(new CSLevelOpenNextStageReq()), again.Try(new CSLevelOpenNextStageReq())));
        Assert.Equal((1, 2), again.Until<CSLevelNotifyEnterStage>() is var next ? (next.Stage, next.PlayerCnt) : default);
        ada.Dispose();
    }

    /// <summary>Whoever closes the program at the gate is not taken along, and goes on by himself.</summary>
    [Fact]
    public async Task Who_is_left_behind_goes_on_alone()
    {
        using var world = new World();
        var clients = await world.Enter(Speed, "ada", "bob");
        var (ada, bob) = (clients[0], clients[1]);
        clients.ForEach(client => world.RoleOf(client).Training = 3000);
        var chapter = new ChapterInfo { ChapterID = 1, Difficult = 1 };
        Assert.Equal(
            0,
            ada.Try(
                new CSInviteFriendBattleReq
                {
                    RoleCnt = 1,
                    RoleList = [new() { RoleID = bob.Role.BaseData.RoleID }],
                    Chapter = chapter,
                }
            )
        );
        Assert.Equal(0, bob.Try(new CSAccpetInviteBattleReq { RoleID = ada.Role.BaseData.RoleID, Chapter = chapter }));
        Assert.Equal(0, ada.Start(chapter));
        var told = clients.ConvertAll(client => client.Until<CSLevelNotifyEnterStage>());
        var start = StartOf(told[0], LevelLogicType.NormalLevelType);
        var fighters = Fight(
            world,
            start,
            clients.Zip(told, (client, one) => (client.Role.BaseData.RoleID, one.RelayRoomInfo)),
            loss: 0,
            delay: 0
        );
        Play(world, fighters);
        foreach (var (client, fighter) in clients.Zip(fighters))
            Assert.Equal(0, client.Try(new CSLevelFinStageReq { ClientData = fighter.Report() }));
        fighters.ForEach(fighter => fighter.Dispose());
        bob.Ask<CSActLogoutRes>(new CSActLogoutReq());
        bob.Dispose();
        Assert.Equal(0, ada.Try(new CSLevelOpenNextStageReq()));
        Assert.Equal((1, 1), ada.Until<CSLevelNotifyEnterStage>() is var next ? (next.Stage, next.PlayerCnt) : default);

        using var again = await world.Enter("bob");
        Assert.Equal(0, again.Ask<CSStartChapterRes>(new CSContinueChapterReq()).Result.Ret);
        var alone = again.Until<CSLevelNotifyEnterStage>();
        Assert.Equal((0, 1, 1, 0), (alone.Stage, alone.IsCurrStageAutoFin, alone.PlayerCnt, alone.IsHaveRelayRoomInfo));
        Assert.Equal(0, again.Try(new CSLevelFinStageReq { ClientData = StageFight.Win(alone) }));
        Assert.Equal(0, again.Try(new CSLevelOpenNextStageReq()));
        Assert.Equal(
            (1, 0),
            again.Until<CSLevelNotifyEnterStage>() is var second ? (second.Stage, (int)second.IsHaveRelayRoomInfo) : default
        );
        ada.Dispose();
    }
}
