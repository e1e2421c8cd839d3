using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>
/// Two do something to a third who asks for something himself at that moment. It ends as if he had asked only afterwards: nobody is paid
/// twice, no place holds too many, and nothing is lost. Whoever adds a rule that changes others adds a line here.
/// </summary>
public partial class BusyTests
{
    const int General = 1,
        Quarry = 3;
    const ulong LongTable = 7001;

    /// <param name="Prepare">The first one is busy, the others act.</param>
    /// <param name="Deeds">Of the second, then of the third; each says how it went.</param>
    /// <param name="Own">What he asks for.</param>
    sealed record Scene(Action<Crowd> Prepare, Func<Crowd, int>[] Deeds, Func<Crowd, IMessage> Own);

    sealed record Crowd(World World, Client[] Clients, Role[] Roles)
    {
        public Player PlayerOf(int who) => World.Server.PlayerOf(Roles[who].Id)!;

        public void Befriend()
        {
            foreach (var one in Roles)
            foreach (var other in Roles.Where(other => other != one))
                World.Server.People.Of(one.Id).Friends.Add(other.Id);
        }
    }

    static readonly Dictionary<string, Scene> s_scenes = new()
    {
        ["a seat and its pay"] = new(Seats, [Wins(1, 11), Wins(2, 11)], _ => new CSXianYuanAwardBoxReq()),
        ["an errand and its pay"] = new(Errands, [DrivesOut(1), DrivesOut(2)], _ => new CSRecvSummonDsphOccupyAwardReq()),
        ["an errand and the way home"] = new(Errands, [DrivesOut(1), DrivesOut(2)], _ => new CSSummonDsphRecallReq()),
        ["help with an errand"] = new(Errands, [Helps(1), Helps(2)], _ => new CSRecvSummonDsphOccupyAwardReq()),
        ["an island and its pay"] = new(Islands, [Lands(1, 10), Lands(2, 12)], _ => new CSMHZBRecvHangBootyReq()),
        ["an island and a better one"] = new(Islands, [Lands(1, 10), Lands(2, 12)], _ => new CSMHZBQuickBattleReq { RivalRank = 9 }),
        ["a place in a league and a chest of the week"] = new(League, [Kicks(1), Kicks(2)], _ => new CSLeagueWeeklyChestReq
        {
            ChestID = 1,
        }),
        ["two open doors"] = new(Doors, [LetsIn(1), LetsIn(2)], _ => new CSCreateLeagueReq { LeagueName = "Lamps" }),
        ["the maze and steps"] = new(Maze, [Enters], _ => new CSLeagueMazeBuyStepReq()),
        ["friendship"] = new(
            _ => { },
            [AsksForFriendship(1), AsksForFriendship(2)],
            _ => new CSFriendApplyProcReq { Proc = (int)ApplyProcEnum.APPLY_PROC_ALLPASS }
        ),
        ["stamina"] = new(all => all.Befriend(), [GivesStamina(1), GivesStamina(2)], _ => new CSFriendGetTiLiReq { IsOneClick = 1 }),
        ["letters"] = new(_ => { }, [Writes, Writes], _ => new CSMailGetAllAttachReq { MailCount = 1, AllMailID = [1] }),
    };

    public static TheoryData<string> Scenes => [.. s_scenes.Keys];

    // ---- leagues
    static void League(Crowd all)
    {
        foreach (var client in all.Clients)
            client.Ask<CSLeagueApplyRes>(new CSLeagueApplyReq { LeagueID = LongTable });
        var league = all.World.Server.Leagues.Find(LongTable)!;
        foreach (var (role, pos) in all.Roles.Zip((LEAGUE_POS[])[0, LEAGUE_POS.LEAGUE_POS_VICE_LEADER, LEAGUE_POS.LEAGUE_POS_VICE_LEADER]))
            (league.Members[role.Id].Pos, league.Members[role.Id].Since) = (pos, 1);
        (league.OpenedInWeek, league.ScoreBefore) = (100, 1000);
    }

    static Func<Crowd, int> Kicks(int who) => all => all.Clients[who].Try(new CSLeagueKickReq { KickRoleID = all.Roles[0].Id });

    static void Doors(Crowd all)
    {
        foreach (int who in (int[])[1, 2])
            Assert.Equal(0, all.Clients[who].Try(new CSCreateLeagueReq { LeagueName = all.Roles[who].Name }));
        foreach (int who in (int[])[1, 2])
            Assert.Equal(0, all.Clients[0].Try(new CSLeagueApplyReq { LeagueID = all.World.Server.Leagues.Of(all.Roles[who].Id)!.Id }));
    }

    static Func<Crowd, int> LetsIn(int who) => all => all.Clients[who].Try(new CSLeagueApplyProcReq { RoleID = all.Roles[0].Id, Proc = 1 });

    static void Maze(Crowd all)
    {
        League(all);
        Assert.Equal(0, all.Clients[1].Try(new CSCreateMazeRoomReq { Diffculty = 1 }));
        Assert.Equal(0, all.Clients[0].Try(new CSJoinMazeRoomReq { CaptionRoleID = all.Roles[1].Id }));
        all.Roles[0].MazeSteps = 100;
    }

    static int Enters(Crowd all) => all.Clients[1].Try(new CSStartLeagueMazeReq { Difficulty = 1 });

    // ---- friends
    static Func<Crowd, int> AsksForFriendship(int who) =>
        all => all.Clients[who].Try(new CSFriendApplyReq { ApplyRoleID = all.Roles[0].Id });

    static Func<Crowd, int> GivesStamina(int who) => all => all.Clients[who].Try(new CSFriendSendTiLiReq { RoleID = all.Roles[0].Id });

    static int Writes(Crowd all)
    {
        Mail.Send(all.World.Server, all.Roles[0], 5252, Rewards.Of(110251));
        return 0;
    }

    // ---- places
    static void Seats(Crowd all)
    {
        foreach (var (who, role) in all.Roles.Index())
            (role.Seat, role.SeatSince) = ((uint)(11 + who), Clock.Now - 30 * 3600);
    }

    static Func<Crowd, int> Wins(int who, uint seat) =>
        all =>
        {
            lock (all.PlayerOf(who).Lock)
                XianYuan.End(all.PlayerOf(who), seat, won: true);
            all.PlayerOf(who).EmptyInbox();
            return 0;
        };

    static void Errands(Crowd all)
    {
        foreach (var role in all.Roles)
            role.Summons[General] = new() { Level = 20 };
        all.Befriend();
        Assert.Equal(0, all.Clients[0].Try(new CSSummonDsphOccupyReq { PointID = Quarry, AtkSummonID = General }));
        all.Roles[0].Errands = [all.Roles[0].Errands[0] with { Since = Clock.Now - 6000 }];
    }

    static Func<Crowd, int> DrivesOut(int who) =>
        all =>
            all.Clients[who]
                .Try(
                    new CSSummonDsphOccupyReq
                    {
                        PointID = Quarry,
                        AtkSummonID = General,
                        DefRoleID = all.Roles[0].Id,
                        DefSummonID = General,
                    }
                );

    static Func<Crowd, int> Helps(int who) =>
        all =>
            all.Clients[who]
                .Try(
                    new CSSummonDsphHelpReq
                    {
                        RoleID = all.Roles[0].Id,
                        PointID = Quarry,
                        SummonID = General,
                    }
                );

    static void Islands(Crowd all)
    {
        MHZBTests.Look(all.Clients[0]);
        var book = all.World.Server.Accounts.Shared<ArenaBook>("arena")!;
        foreach (var (role, place, strength) in all.Roles.Zip((int[])[10, 12, 14], (uint[])[1000000, 100000000, 100000000]))
        {
            book.Take(role.Id, place);
            role.Training = strength;
            (role.Arena.PaidAt, role.Arena.Since) = (Clock.Now - 5 * 3600, Clock.Now - 5 * 3600);
        }
        all.World.Server.Accounts.Share("arena", book);
    }

    static Func<Crowd, int> Lands(int who, int place) => all => all.Clients[who].Try(new CSMHZBQuickBattleReq { RivalRank = place });

    // ---- the same twice
    [Theory]
    [MemberData(nameof(Scenes))]
    public async Task It_does_not_matter_whether_somebody_is_busy_while_others_act(string name)
    {
        var (free, busy) = (await Play(s_scenes[name], isBusy: false), await Play(s_scenes[name], isBusy: true));
        string[] wrong =
        [
            .. free
                .Keys.Union(busy.Keys)
                .Order()
                .Where(key => free.GetValueOrDefault(key) != busy.GetValueOrDefault(key))
                .Select(key => $"{key}: {free.GetValueOrDefault(key)}, but {busy.GetValueOrDefault(key)} while he is busy"),
        ];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));
    }

    static async Task<Dictionary<string, string>> Play(Scene scene, bool isBusy)
    {
        using var world = new World();
        var clients = new List<Client>();
        foreach (string name in (string[])["busy", "second", "third"])
            clients.Add(await world.Enter(name));
        var all = new Crowd(world, [.. clients], [.. clients.Select(client => world.OldHand(client))]);
        foreach (var role in all.Roles)
            (role.Level, role.ShownGroup, role.Diamond, role.Gold) = (45, "mode", 5000, 5000);
        foreach (var client in clients)
            client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        scene.Prepare(all);
        foreach (var role in all.Roles)
            world.Server.Accounts.Save(role);

        var before = Look(all);
        Dictionary<string, string> end = [];
        var player = all.PlayerOf(0);
        Task<IMessage>? own = null;
        void Ask() => own = Task.Run(() => clients[0].Ask<IMessage>(scene.Own(all)));
        void Act()
        {
            foreach (var (i, deed) in scene.Deeds.Index())
                end[$"answer {i + 1}"] = $"{deed(all)}";
        }
        if (isBusy)
            world.WhileBusy(all.Roles[0], Act, Ask);
        else
        {
            Act();
            Ask();
        }
        end["own answer"] = $"{(await own! as IResult)?.Result.Ret}";
        player.EmptyInbox();
        foreach (var (what, value) in Look(all).Where(one => before.GetValueOrDefault(one.Key) != one.Value))
            end[what] = value;
        return end;
    }

    static Dictionary<string, string> Look(Crowd all)
    {
        Dictionary<string, string> found = [];
        foreach (var role in all.Roles)
        {
            Flatten(found, role.Name, JsonSerializer.SerializeToNode(role, SaveFile.Json));
            Flatten(found, $"friends of {role.Name}", JsonSerializer.SerializeToNode(all.World.Server.People.Of(role.Id), SaveFile.Json));
        }
        Flatten(found, "islands", JsonSerializer.SerializeToNode(all.World.Server.Accounts.Shared<ArenaBook>("arena"), SaveFile.Json));
        Flatten(found, "leagues", JsonSerializer.SerializeToNode(all.World.Server.Leagues.All, SaveFile.Json));
        return found;
    }

    /// <summary>Times, what is measured by the second, and how a maze is laid.</summary>
    [GeneratedRegex("Earned$|Time$|Since$|At$|seconds|target|Cells")]
    private static partial Regex Luck();

    static void Flatten(Dictionary<string, string> all, string path, JsonNode? node)
    {
        if (Luck().IsMatch(path))
            return;
        switch (node)
        {
            case JsonObject map:
                foreach (var (key, value) in map)
                    Flatten(all, $"{path}.{key}", value);
                break;
            case JsonArray list:
                foreach (var (i, value) in list.Index())
                    Flatten(all, $"{path}[{i}]", value);
                break;
            default:
                all[path] = $"{node}";
                break;
        }
    }
}
