using System.Collections;
using System.Reflection;
using BattleReplay;
using LocalServer.Features;
using LocalServer.Players;

namespace LocalServer.Tests;

/// <summary>
/// Every kind of chapter that two can go to, and every way in which it ends: both are home, both are paid, and both can set out again.
/// </summary>
[Collection("alone")]
public sealed class PartnerTests : IDisposable
{
    const double Speed = 16;
    const uint Whistle = 239151;
    static readonly string[] s_names = ["ada", "bob"];
    static readonly ChapterInfo s_first = new() { ChapterID = 1, Difficult = 1 };

    readonly World m_world = new();
    readonly Dictionary<Client, int> m_read = [];
    Client[] m_clients = [];
    ChapterConfig m_row = new();

    public void Dispose() => m_world.Dispose();

    Role[] Roles => [.. m_clients.Select(m_world.RoleOf)];

    static readonly Dictionary<string, Func<PartnerTests, Task>> s_endings = new()
    {
        ["the leader gives up"] = pair => pair.GiveUp(0),
        ["the partner gives up"] = pair => pair.GiveUp(1),
        ["they win"] = pair => pair.Fight(),
        ["midnight comes"] = async pair =>
        {
            Clock.Ahead += Clock.DaySeconds;
            pair.GoOn(0, 1);
        },
        ["both lines are cut for two hours"] = async pair =>
        {
            pair.Cut(0);
            pair.Cut(1);
            Clock.Ahead += 7200;
            await pair.ComeBack(1);
            await pair.ComeBack(0);
            pair.GoOn(0, 1);
        },
        ["they lose"] = pair => pair.Fight(isLost: true),
        ["the disk is full when they win"] = pair => pair.Fight(isFull: true),
        ["the leader is gone for days"] = pair => pair.StayAway(0),
        ["the partner begins another program"] = async pair =>
        {
            await pair.Begin(1);
            pair.GoOn(0, 1);
        },
        ["the world is started again"] = async pair =>
        {
            pair.m_world.Restart();
            for (int i = 0; i < 2; i++)
            {
                await pair.Begin(i);
                pair.GoOn(i);
            }
        },
        ["the disk is full when they set out"] = async pair =>
        {
            pair.GoHome();
            pair.m_world.Server.Faults.Do("full");
            pair.SetOut(s_first);
            pair.m_world.MakeRoom();
        },
    };

    public static TheoryData<string> Endings => [.. s_endings.Keys];

    [Theory]
    [MemberData(nameof(Endings))]
    public async Task Both_come_home(string ending)
    {
        m_clients = [.. await m_world.Enter(Speed, s_names)];
        var all = Shared();
        m_row = all[s_endings.Keys.ToList().IndexOf(ending) % all.Count];
        foreach (var role in Roles)
            Prepare(role);
        Assert.Equal(0, Join(Goal));
        SetOut(Goal);
        await s_endings[ending](this);
        GoHome();

        // each for himself, and then together
        foreach (var client in m_clients)
        {
            client.Try(new CSLeaveBattleTeamReq());
            Assert.Equal(0, client.Start(s_first));
            Stage(client);
        }
        GoHome();
        Assert.Equal(0, Join(s_first));
        SetOut(s_first);
        GoHome();
        var rooms = (ICollection)
            typeof(Relay.Rooms).GetField("m_rooms", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(m_world.Server.Rooms)!;
        Assert.True(SpinWait.SpinUntil(() => rooms.Count == 0, 10000));
    }

    /// <summary>The first chapter of each kind and difficulty.</summary>
    List<ChapterConfig> Shared()
    {
        var (game, tables) = (m_world.Server.Game, m_world.Server.Tables);
        int tower = tables.Rows<ResDef.ElementTeamBaseConfig>() is var towers ? towers[Clock.Day % towers.Count].ChapterID : 0;
        return
        [
            .. tables
                .Rows<ChapterConfig>()
                .Where(row =>
                    row.ChapterID > 0
                    && (ChapterType)row.ChapterType is var type
                    && (type == ChapterType.CHAPTER_TYPE_NORMAL || game.TeamGoals.ContainsKey(type))
                )
                .Where(row => row.ChapterType != (int)ChapterType.CHAPTER_TYPE_ELEMENT_TEAM || row.ChapterID == tower)
                .OrderBy(row => row.ChapterID)
                .DistinctBy(row => (row.ChapterType, row.Difficult)),
        ];
    }

    void Prepare(Role role)
    {
        (role.HasEverything, role.Level, role.Stamina, role.Training) = (true, 40, 500, 5000);
        foreach (int difficulty in Story.Difficulties)
            role.RecordOf(1, difficulty).BestStage = Story.Row(m_world.Server.Tables, 1, difficulty)!.StageCount;
        var price = m_world.Server.Tables.Rows<HellDifficultTypeConfig>()[0];
        role.Add((uint)price.CostItemID, 10);
        role.Earn((CurrencyType)price.CostMoneyType, 100000);
        m_world.EnterAgain(role);
        role.Add(Whistle, 10);
    }

    // ---- into a chapter
    ChapterInfo Goal =>
        new()
        {
            ChapterID = m_row.ChapterID,
            Difficult = m_row.Difficult,
            Section = m_row.ChapterType == (int)ChapterType.CHAPTER_TYPE_BEAST_TIDE ? 1 : 0,
        };

    int Join(ChapterInfo goal) =>
        m_clients[0]
            .Try(
                new CSInviteFriendBattleReq
                {
                    RoleCnt = 1,
                    RoleList = [new() { RoleID = Roles[1].Id }],
                    Chapter = goal,
                }
            )
            is not 0
                and var refusal
            ? refusal
            : m_clients[1].Try(new CSAccpetInviteBattleReq { RoleID = Roles[0].Id, Chapter = goal });

    /// <summary>Both pay the same.</summary>
    void SetOut(ChapterInfo goal)
    {
        foreach (var client in m_clients)
            m_read[client] = client.Talk.Count;
        long[][] before = [.. Roles.Select(Purse)];
        Assert.Equal(0, m_clients[0].Start(goal));
        Assert.All(m_clients, client => Assert.Equal(2, Stage(client).PlayerCnt));
        long[][] paid = [.. Roles.Zip(before, (role, had) => had.Zip(Purse(role), (then, now) => then - now).ToArray())];
        Assert.Equal(paid[0], paid[1]);
        Assert.Contains(paid[0], amount => amount > 0);
    }

    static long[] Purse(Role role) => [role.Stamina, role.Items.Values.Sum(count => (long)count), -role.Counts.Today("tower battles")];

    /// <summary>The next one that he is sent to.</summary>
    CSLevelNotifyEnterStage Stage(Client client)
    {
        int at = -1;
        bool IsTold()
        {
            client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
            at = client.Talk.FindIndex(m_read.GetValueOrDefault(client), told => told is CSLevelNotifyEnterStage);
            return at >= 0;
        }
        Assert.True(SpinWait.SpinUntil(IsTold, 20000), $"{client.Role.BaseData.RoleName} waits for ever");
        m_read[client] = at + 1;
        return (CSLevelNotifyEnterStage)client.Talk[at];
    }

    /// <summary>Through the gate, as if they had won.</summary>
    void GoOn(params int[] who)
    {
        foreach (int i in who)
            Roles[i].Run!.IsStageWon = true;
        if (Roles[who[0]].Run!.StagesWon == m_row.StageCount)
            return;
        foreach (int i in who)
            Assert.Equal(0, m_clients[i].Try(new CSLevelOpenNextStageReq { SelectStageType = Roles[i].Run!.Gates.FirstOrDefault() }));
        Assert.All(who, i => Assert.InRange(Stage(m_clients[i]).PlayerCnt, who.Length, 2));
    }

    // ---- out of it
    void GoHome()
    {
        foreach (var client in m_clients)
            GoHome(client);
    }

    /// <summary>Paid once, if he was not home before.</summary>
    void GoHome(Client client)
    {
        var role = m_world.RoleOf(client);
        if (role.Run == null)
            return;
        client.Try(new CSLevelFailStageReq { ClientData = new() { BattleVersion = StageFight.Version } });
        uint gold = role.Gold;
        for (int times = 0; times < 2; times++)
        {
            var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
            Assert.Equal((0, null), (end.Result.Ret, role.Run));
            Assert.Equal(
                end.BootyAwardList.AwardItem.Where(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD)
                    .Sum(award => (long)award.AwardItemCnt),
                role.Gold - (long)gold
            );
        }
    }

    async Task GiveUp(int who)
    {
        GoHome(m_clients[who]);
        GoOn(1 - who);
        // who is left turns round on his way through the next gate
        Roles[1 - who].Run!.IsStageWon = true;
        m_clients[1 - who].Send(new CSLevelOpenNextStageReq { SelectStageType = Roles[1 - who].Run!.Gates.FirstOrDefault() });
    }

    async Task Fight(bool isLost = false, bool isFull = false)
    {
        var type = (ChapterType)m_row.ChapterType;
        foreach (var run in Roles.Select(role => role.Run!))
            (run.Stage, run.IsAntechamber, run.Hp) = (Math.Max(0, m_row.StageCount - 2), false, isLost ? 1 : run.Hp);
        GoOn(0, 1);
        var told = m_clients.Select(client => client.Talk.OfType<CSLevelNotifyEnterStage>().Last()).ToArray();
        Fighter[] fighters =
        [
            .. told.Select(
                (stage, i) =>
                    new Fighter(
                        BattleModes.Begin(stage, type),
                        stage.RelayRoomInfo,
                        Roles[i].Id,
                        new(() => m_world.Server.Rooms.Now, 0, 0, 0, i)
                    )
                    {
                        IsIdle = isLost,
                    }
            ),
        ];
        while (!Array.TrueForAll(fighters, fighter => fighter.HasWon || fighter.HasFallen))
            foreach (var fighter in fighters)
                fighter.Update();
        if (isFull)
            m_world.Server.Faults.Do("full");
        foreach (var (client, fighter) in m_clients.Zip(fighters))
        {
            if (!isLost)
                Assert.Equal(0, client.Try(new CSLevelFinStageReq { ClientData = fighter.Report() }));
            Assert.Equal(0, client.Try(new CSLevelFailStageReq { ClientData = fighter.Report() }));
            fighter.Dispose();
        }
        if (isFull)
            m_world.MakeRoom();
        foreach (var client in m_clients)
        {
            var end = client.Ask<CSFinChapterRes>(new CSFinChapterReq());
            Assert.Equal((isLost ? 0 : 1, 2), (end.IsFinChapter, end.PlayerCount));
        }
    }

    // ---- away
    void Cut(int who)
    {
        var role = Roles[who];
        m_clients[who].Dispose();
        Assert.True(SpinWait.SpinUntil(() => m_world.Server.PlayerOf(role.Id) == null, 10000));
    }

    /// <summary>The same program, as soon as its line is there again.</summary>
    async Task ComeBack(int who)
    {
        var (uin, key) = await m_world.Authenticate(s_names[who]);
        var (client, before) = (m_world.Connect(), m_clients[who]);
        (client.Uin, client.Role, client.LastEcho) = (uin, before.Role, before.LastEcho);
        var login = new CSActLoginReq
        {
            Uin = uin,
            LoginKey = key,
            Reconnect = 1,
        };
        Assert.Equal(1, client.Ask<CSActLoginRes>(login).Reconnect);
        m_clients[who] = client;
        Continue(client);
    }

    /// <summary>Another program, or the same one after a crash.</summary>
    async Task Begin(int who) => Continue(m_clients[who] = await m_world.Enter(s_names[who]));

    void Continue(Client client)
    {
        client.Ask<CSHeatBeatRes>(new CSHeatBeatReq());
        Assert.Contains(client.Talk, told => told is CSNotifyUnFinishLevelData or CSNotifyLevelRoomStatus);
        client.Send(new CSContinueChapterReq());
        Stage(client);
    }

    async Task StayAway(int who)
    {
        Cut(who);
        GoOn(1 - who);
        GoHome(m_clients[1 - who]);
        Clock.Ahead += 3 * Clock.DaySeconds;
        await Begin(who);
    }
}
