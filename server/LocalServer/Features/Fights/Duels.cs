using System.Security.Cryptography;
using BattleCore;
using BattleReplay;
using LocalServer.Network;
using LocalServer.Players;
using LocalServer.Relay;

namespace LocalServer.Features;

/// <summary>
/// Matchmaking: finds opponents, lets them get ready, opens their fights. Residents (NPCs) fill empty places. Each player's
/// request holds his lock already: never wait for another player's here.
/// </summary>
sealed class Duels
{
    /// <summary>In seconds: between two residents who get ready, and before the fight.</summary>
    const double Thought = 0.5,
        Breath = 1;
    const int GreetingMove = 101;

    sealed record Seeker(Player Player, MatchPlayerData Data)
    {
        public ulong Id => Data.RoleBaseShowData.RoleID;
    }

    sealed class Duel
    {
        public required List<Seeker> Seekers { get; init; }
        public required MatchPlayerData[] Fighters { get; init; }
        public HashSet<ulong> Ready { get; } = [];

        /// <summary>Gave up: they are the last, whatever happens afterwards.</summary>
        public List<ulong> Left { get; } = [];
        public Room? Room { get; set; }
        public uint Map { get; set; }
        public int Seed { get; set; }

        /// <summary>Paid for so far, by role: the next one is dearer.</summary>
        public Dictionary<ulong, int> Relives { get; } = [];
        public int Average => (int)Fighters.Average(fighter => fighter.Score);
    }

    readonly Lock m_lock = new();
    readonly List<Seeker> m_seekers = [];
    readonly Dictionary<ulong, Duel> m_of = [];

    /// <summary>How the last duel of each has ended: who has lost his connection may not have heard it.</summary>
    readonly Dictionary<ulong, PvpBattleStatisticResult> m_ends = [];

    static int Param(Player player, PvpFuncID id) => Pvp.Param(player.Server.Tables, id);

    static int Readiness(bool isReady) =>
        (int)(
            isReady
                ? MatchTeamPlayerStatus.MATCH_TEAM_PLAYER_STATUS_TEAM_CONFIRMED
                : MatchTeamPlayerStatus.MATCH_TEAM_PLAYER_STATUS_TEAM_NOT_CONFIRM
        );

    static void Tell(Player player, MatchPlayerStatus status) => player.Push(new CSNotifyMatchPlayerStatus { Status = (int)status });

    void Later(Server server, double seconds, Action what) =>
        Task.Delay(TimeSpan.FromSeconds(seconds / server.Rooms.Speed))
            .ContinueWith(_ =>
            {
                try
                {
                    lock (m_lock)
                        what();
                }
                catch (Exception e) when (e is not OutOfMemoryException)
                {
                    Console.Error.WriteLine($"duel: {e}");
                }
            });

    /// <summary>For whatever his opponents know of: a full disk cannot undo it for him alone.</summary>
    static void Share(Player player) => player.Server.Accounts.Share();

    Duel? Of(Player player)
    {
        lock (m_lock)
            return player.Role is { } role ? m_of.GetValueOrDefault(role.Id) : null;
    }

    // ---- looking for each other
    public Refusal Seek(Player player)
    {
        var seeker = new Seeker(player, Fighter(player.Server, player.Role!));
        lock (m_lock)
        {
            if (m_of.ContainsKey(seeker.Id) || m_seekers.Exists(other => other.Id == seeker.Id))
                return Refusal.WrongState;
            Share(player);
            m_ends.Remove(seeker.Id);
            Wait(seeker);
        }
        return Refusal.None;
    }

    void Wait(Seeker seeker)
    {
        m_seekers.Add(seeker);
        Tell(seeker.Player, MatchPlayerStatus.MATCH_PLAYER_STATUS_MATCH);
        Match(seeker, fill: false);
        Later(seeker.Player.Server, Param(seeker.Player, PvpFuncID.PvpMatchExpandSetTime), () => Match(seeker, fill: true));
    }

    /// <param name="fill">The waiting time is over: residents take the free places.</param>
    void Match(Seeker seeker, bool fill)
    {
        if (!m_seekers.Contains(seeker))
            return;
        m_seekers.RemoveAll(other => other.Player.IsAway);
        int places = Param(seeker.Player, PvpFuncID.PvpMatchPlayerCount),
            levels = Param(seeker.Player, PvpFuncID.PvpMatchLevelInterval);
        List<Seeker> found =
        [
            .. m_seekers
                .Where(other => Math.Abs(other.Data.RoleBaseShowData.Level - seeker.Data.RoleBaseShowData.Level) <= levels)
                .OrderByDescending(other => other == seeker)
                .Take(places),
        ];
        if (found.Count == 0 || found.Count < places && !fill)
            return;
        var server = seeker.Player.Server;
        // those who are nearest in level, but not always the same
        Role[] residents =
        [
            .. server.People.Residents.OrderBy(resident => Math.Abs(resident.Level - seeker.Data.RoleBaseShowData.Level)).Take(2 * places),
        ];
        Random.Shared.Shuffle(residents);
        var weakest = found.MinBy(other => other.Data.RoleBaseShowData.FightVal)!.Data;
        var duel = new Duel
        {
            Seekers = found,
            Fighters =
            [
                .. found.Select(one => one.Data),
                .. residents.Take(places - found.Count).Select(resident => Resident(server, resident, weakest)),
            ],
        };
        m_seekers.RemoveAll(found.Contains);
        foreach (var one in found)
        {
            m_of[one.Id] = duel;
            Invite(one.Player, duel);
        }
        foreach (var (i, fighter) in duel.Fighters.Skip(found.Count).Index())
            Later(server, Thought * (i + 1), () => GetReady(duel, fighter.RoleBaseShowData.RoleID));
        Later(server, Param(seeker.Player, PvpFuncID.MatchConfirmMaxTime), () =>
            Dissolve(duel, [.. found.Select(one => one.Id).Where(id => !duel.Ready.Contains(id))])
        );
    }

    static void Invite(Player player, Duel duel)
    {
        Tell(player, MatchPlayerStatus.MATCH_PLAYER_STATUS_TEAM);
        MatchTeamPlayerData[] all =
        [
            .. duel.Fighters.Select(fighter => new MatchTeamPlayerData
            {
                PlayerData = fighter,
                Status = Readiness(duel.Ready.Contains(fighter.RoleBaseShowData.RoleID)),
            }),
        ];
        player.Push(new CSPvpNotifyMatchSucc { TeamData = new() { PlayerData = all } });
    }

    public Refusal Confirm(Player player)
    {
        lock (m_lock)
        {
            if (m_of.GetValueOrDefault(player.Role!.Id) is not { Room: null } duel)
                return Refusal.WrongState;
            Share(player);
            GetReady(duel, player.Role.Id);
            return Refusal.None;
        }
    }

    void GetReady(Duel duel, ulong role)
    {
        if (!IsWaiting(duel) || !duel.Ready.Add(role))
            return;
        MatchTeamPlayerStatusData[] all =
        [
            .. duel
                .Fighters.Select(fighter => fighter.RoleBaseShowData.RoleID)
                .Select(id => new MatchTeamPlayerStatusData { RoleID = id, Status = Readiness(duel.Ready.Contains(id)) }),
        ];
        foreach (var one in duel.Seekers)
            one.Player.Push(new CSPvpNotifyMatchTeamData { PlayerStatus = new() { PlayerData = all } });
        if (duel.Ready.Count == duel.Fighters.Length)
            Later(duel.Seekers[0].Player.Server, Breath, () => Begin(duel));
    }

    bool IsWaiting(Duel duel) => duel.Room == null && m_of.GetValueOrDefault(duel.Seekers[0].Id) == duel;

    public Refusal Cancel(Player player)
    {
        Share(player);
        lock (m_lock)
        {
            if (m_seekers.RemoveAll(one => one.Player == player) > 0)
            {
                Tell(player, MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);
                return Refusal.None;
            }
            if (m_of.GetValueOrDefault(player.Role!.Id) is not { } duel)
            {
                // he had lost his connection, and nobody looks for him any more
                Tell(player, MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);
                return Refusal.None;
            }
            if (duel.Room != null)
                return Refusal.WrongState;
            player.Role.Ladder.BarredUntil = Clock.Now + (uint)Param(player, PvpFuncID.PvpCancelTeamPunish);
            Dissolve(duel, [player.Role.Id]);
            return Refusal.None;
        }
    }

    /// <summary>Removes a player from the queue and from open matches.</summary>
    public void Forget(Player player)
    {
        lock (m_lock)
        {
            if (m_seekers.RemoveAll(one => one.Player == player) > 0)
                Tell(player, MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);
            m_ends.Remove(player.Role!.Id);
            if (m_of.GetValueOrDefault(player.Role.Id) is { Room: null } duel)
                Dissolve(duel, [player.Role.Id]);
        }
    }

    /// <summary>Some are not ready, or do not want to: the others look on.</summary>
    void Dissolve(Duel duel, List<ulong> unwilling)
    {
        if (!IsWaiting(duel) || unwilling.Count == 0)
            return;
        foreach (var one in duel.Seekers)
            m_of.Remove(one.Id);
        foreach (var one in duel.Seekers)
        {
            one.Player.Push(new CSPvpNotifyMatchTeamCancel());
            if (unwilling.Contains(one.Id))
                Tell(one.Player, MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);
            else
                Wait(one);
        }
    }

    // ---- fighters
    static MatchPlayerData Fighter(Server server, Role role)
    {
        var tables = server.Tables;
        var fighter = RoleBlocks.Fighter(role, new() { StartMp = RoleBlocks.MaxMp }, tables).PlayerData;
        // among people fights would be over too soon
        fighter.ActorRunData.Hp = fighter.AttrData.MaxHP *= Pvp.Param(tables, PvpFuncID.PvpHpPromoteRatio);
        // duels have no companions, and begin with a choice of skills
        fighter.BaseData.PetCount = 0;
        fighter.BaseData.SpiritData = new();
        (fighter.BaseData.ZhaoShiTotalCount, fighter.BaseData.ZhaoShiTotalList) = (
            fighter.BaseData.ZhaoShiTotalCount + 1,
            [.. fighter.BaseData.ZhaoShiTotalList.Take(fighter.BaseData.ZhaoShiTotalCount), new() { ZhaoShiID = GreetingMove, Level = 1 }]
        );
        return new()
        {
            RoleBaseShowData = RoleBlocks.Show(role, tables),
            BattlePlayData = fighter,
            Score = Pvp.Score(role),
            DivisionID = Pvp.Division(server, role),
        };
    }

    /// <summary>A resident is scaled to his opponent, and weaker on the lower rungs.</summary>
    static MatchPlayerData Resident(Server server, Role role, MatchPlayerData like)
    {
        const double least = 0.7,
            each = 0.05;
        double share = Math.Min(1, least + each * like.DivisionID);
        var data = Fighter(server, role);
        var (own, other) = (data.BattlePlayData, like.BattlePlayData);
        (own.AttrData.MaxHP, own.AttrData.Damage) = ((long)(other.AttrData.MaxHP * share), (long)(other.AttrData.Damage * share));
        own.ActorRunData.Hp = own.AttrData.MaxHP;
        return data;
    }

    // ---- the fight
    void Begin(Duel duel)
    {
        if (!IsWaiting(duel))
            return;
        var server = duel.Seekers[0].Player.Server;
        var maps = server.Tables.Group<LevelMapGroupConfig>(Pvp.Param(server.Tables, PvpFuncID.PvpMapGroupID)).ToList();
        (duel.Map, duel.Seed) = (maps[Random.Shared.Next(maps.Count)].MapID, RandomNumberGenerator.GetInt32(int.MaxValue));
        duel.Room = server.Rooms.Open(
            new()
            {
                MapID = duel.Map,
                LevelID = (uint)Pvp.Param(server.Tables, PvpFuncID.PvpMapGroupID),
                RandomSeed = duel.Seed,
                BattleType = (int)LevelLogicType.PVPLevelType,
                PlayerData = [.. duel.Fighters.Select(fighter => fighter.BattlePlayData)],
            }
        );
        foreach (var one in duel.Seekers)
        {
            Tell(one.Player, MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);
            Enter(one.Player, duel);
        }
        duel.Room.Lead([.. duel.Fighters.Skip(duel.Seekers.Count).Select(fighter => fighter.RoleBaseShowData.RoleID)]);
    }

    public bool IsIn(Player player) => Of(player) is { Room: not null };

    public void Enter(Player player) => Enter(player, Of(player)!);

    static void Enter(Player player, Duel duel) =>
        player.Push(
            new CSPvpNotifyEnterBattle
            {
                RandSeed = duel.Seed,
                MapID = (int)duel.Map,
                PlayerData = [.. duel.Fighters],
                RelayRoomInfo = duel.Room!.For(player.Role!.Id),
            }
        );

    /// <summary>
    /// After a login or a lost connection: says whether opponents are still looked for, asks again whether he is ready, resumes a running
    /// duel, or tells how it has ended.
    /// </summary>
    public void Return(Player player)
    {
        Duel? duel;
        lock (m_lock)
        {
            duel = m_of.GetValueOrDefault(player.Role!.Id);
            if (duel is { Room: null })
                Invite(player, duel);
            else if (!m_seekers.Exists(one => one.Player == player))
                Tell(player, MatchPlayerStatus.MATCH_PLAYER_STATUS_FREE);
        }
        if (duel is { Room: { } room })
        {
            // nobody was there for so long that it was closed: it stands as it stood
            var end = room.Judge();
            if (!end.IsDecided && !room.IsOver)
            {
                player.Push(new CSNotifyUnfinishPvpBattleData());
                return;
            }
            Settle(player, duel, Standing(end));
        }
        // he may still stand where he fought
        lock (m_lock)
            if (m_ends.GetValueOrDefault(player.Role.Id) is { } told)
                player.Push(new CSPvpBattleFinRes { StatisticResult = told });
    }

    public Refusal Relive(Player player, Role role)
    {
        if (Of(player) is not { Room: { } room } duel)
            return Refusal.WrongState;
        lock (m_lock)
        {
            int next = duel.Relives.GetValueOrDefault(role.Id) + 1;
            if (!Prices.Pay(role, Prices.Step(player.Server.Tables, Param(player, PvpFuncID.PvpReliveLadderPriceID), next)))
                return Refusal.NotEnough;
            duel.Relives[role.Id] = next;
        }
        Share(player);
        room.Raise(role.Id);
        return Refusal.None;
    }

    // ---- the end
    static PvpBattleResult Standing(Outcome outcome)
    {
        var result = new PvpBattleResult();
        BattleRecord.FillDuel(outcome.Snap, result);
        return result;
    }

    /// <summary>Settles a duel. A result that differs from the server's pays nothing.</summary>
    public CSPvpBattleFinRes Finish(Player player, PvpBattleResult told)
    {
        if (player.Role == null || Of(player) is not { Room: { } room } duel || room.Judge() is not { IsDecided: true } end)
            return new() { Result = new() { Ret = (int)Refusal.WrongState } };
        var real = Standing(end);
        if (
            told.PlayerCount == real.PlayerCount
            && real.PlayerData.Take(real.PlayerCount).Zip(told.PlayerData.Take(told.PlayerCount), IsSame).All(same => same)
        )
            return new() { StatisticResult = Settle(player, duel, real) };
        Console.Error.WriteLine($"role {player.Role.Id} has seen another duel than its opponents");
        return new() { Result = new() { Ret = (int)Refusal.Failed } };
    }

    static bool IsSame(PvpBattlePlayerData a, PvpBattlePlayerData b) =>
        (a.RoleID, a.KillCnt, a.DiedCnt, a.Level, a.AssistCnt, a.Damage)
        == (b.RoleID, b.KillCnt, b.DiedCnt, b.Level, b.AssistCnt, b.Damage);

    /// <summary>
    /// Surrender: the player takes the last place and an automatic
    /// player fights on for him. The duel ends with its last human.
    /// </summary>
    public Refusal Leave(Player player)
    {
        var role = player.Role!;
        if (Of(player) is not { Room: { } room } duel)
            return Refusal.WrongState;
        var outcome = room.Judge();
        if (!outcome.IsDecided)
        {
            role.Ladder.BarredUntil = Clock.Now + (uint)Param(player, PvpFuncID.PvpQuitMatchPunish);
            lock (m_lock)
                duel.Left.Add(role.Id);
        }
        Settle(player, duel, Standing(outcome));
        if (outcome.IsDecided)
            return Refusal.None;
        Seeker[] rest = [.. duel.Seekers.Where(one => !duel.Left.Contains(one.Id))];
        if (duel.Fighters.Length - duel.Left.Count > 1)
            room.Lead([role.Id]);
        else if (rest is [var last])
            Task.Run(() => Win(last.Player, duel));
        return Refusal.None;
    }

    void Win(Player player, Duel duel)
    {
        using (Outbox.Open())
            lock (player.Lock)
            {
                Login.KeepDay(player);
                if (player.Role != null && Of(player) == duel)
                    player.Push(new CSPvpBattleFinRes { StatisticResult = Settle(player, duel, Standing(duel.Room!.Judge())) });
            }
        player.EmptyInbox();
    }

    /// <summary>Pays the place and releases the player.</summary>
    PvpBattleStatisticResult Settle(Player player, Duel duel, PvpBattleResult result)
    {
        lock (m_lock)
        {
            m_of.Remove(player.Role!.Id);
            // the first who left is the last of all
            result.PlayerData =
            [
                .. result
                    .PlayerData.Take(result.PlayerCount)
                    .OrderBy(one => duel.Left.Contains(one.RoleID) ? duel.Fighters.Length - duel.Left.IndexOf(one.RoleID) : 0),
            ];
            if (!duel.Seekers.Exists(one => m_of.GetValueOrDefault(one.Id) == duel))
                duel.Room!.Close();
        }
        PvpBattlePlayerStatisticData[] all =
        [
            .. result.PlayerData.Select(
                (one, i) =>
                    new PvpBattlePlayerStatisticData
                    {
                        RoleID = one.RoleID,
                        Rank = i + 1,
                        AssistCnt = one.AssistCnt,
                        Damage = one.Damage,
                        KillCnt = one.KillCnt,
                        ScoreDelta = Pvp.Change(
                            player.Server.Tables,
                            duel.Fighters.First(fighter => fighter.RoleBaseShowData.RoleID == one.RoleID),
                            i + 1,
                            duel.Average
                        ),
                    }
            ),
        ];
        int own = Array.FindIndex(all, one => one.RoleID == player.Role!.Id);
        Pvp.Keep(player, result.PlayerData[own], all[own].Rank, all[own].ScoreDelta);
        Share(player);
        var told = new PvpBattleStatisticResult { PlayerData = all };
        lock (m_lock)
            m_ends[player.Role!.Id] = told;
        return told;
    }
}
