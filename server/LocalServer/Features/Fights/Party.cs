using BattleReplay;
using LocalServer.Network;
using LocalServer.Players;
using LocalServer.Relay;

namespace LocalServer.Features;

/// <summary>
/// Those who are in a chapter together. Each has a run, choices and awards of his own; the fights are the same for all. What changes
/// several of them happens on a turn of its own, for a player's request holds his lock already.
/// </summary>
sealed class Party
{
    /// <summary>Seconds that slower partners have to reach the gate.</summary>
    const int GatePatience = 10;

    readonly Lock m_turn = new();
    Task m_last = Task.CompletedTask;
    readonly List<Player> m_members;
    readonly HashSet<Player> m_atGate = [];

    /// <summary>Residents (NPCs) as partners; their runs are not saved.</summary>
    readonly List<(Role Role, ChapterRun Run)> m_companions;
    readonly Dictionary<ulong, ulong> m_damage = [];
    readonly ChapterType m_type;
    CSActorBattleData[] m_fighters = [];
    int[]? m_gates;
    Room? m_room;
    byte m_element;

    Party(Player[] members, IEnumerable<Role> companions, ChapterConfig row)
    {
        m_type = (ChapterType)row.ChapterType;
        m_members = [.. members];
        Server = members[0].Server;
        m_companions = [.. companions.Select(role => (role, new ChapterRun { Chapter = row.ChapterID, Difficulty = row.Difficult }))];
    }

    Server Server { get; }

    /// <summary>The first one has paid already.</summary>
    public static void Start(Player[] members, IEnumerable<Role> companions, ChapterConfig row)
    {
        var run = members[0].Role!.Run!;
        var (party, doubled) = (run.Party = new(members, companions, row), run.Doubled);
        party.Turn(() =>
        {
            foreach (var player in members.Skip(1))
                lock (player.Lock)
                {
                    Login.KeepDay(player);
                    player.Asks = members[0].Asks;
                    if (player.Role is not { } role || role.Run is { IsOver: false } || !Chapters.Begin(player, row, doubled))
                        continue;
                    role.Run!.Party = party;
                    player.PushChanges();
                }
            party.Open((player, same) => Chapters.OpenStage(player, run.First, same));
        });
    }

    /// <summary>One after the other, as they were asked for: what one has chosen for all holds before they go through the gate.</summary>
    void Turn(Action what)
    {
        lock (m_turn)
            m_last = m_last.ContinueWith(_ => Run(what), TaskScheduler.Default);
    }

    void Run(Action what)
    {
        Player[] all = [.. m_members];
        try
        {
            using (Outbox.Open())
                what();
            foreach (var player in all)
                player.EmptyInbox(); // what others have sent while he was held here
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            Console.Error.WriteLine($"party: {e}");
        }
    }

    // ---- stages
    void Open(Action<Player, ChapterRun?> open)
    {
        var before = m_room;
        ChapterRun? first = null;
        var fighters = new List<CSActorBattleData>();
        foreach (var player in m_members.ToArray())
            lock (player.Lock)
            {
                if (player.Role is not { Run: { IsOver: false } run } role || run.Party != this)
                {
                    m_members.Remove(player);
                    continue;
                }
                open(player, first);
                first ??= run;
                fighters.Add(RoleBlocks.Fighter(role, run, player.Server.Tables));
                player.Save();
            }
        if (first == null)
        {
            before?.Close(); // the last one has given up at the gate
            return;
        }
        var weakest = fighters.MinBy(fighter => fighter.PlayerData.AttrData.Damage)!;
        fighters.AddRange(m_companions.Select(companion => Like(weakest, Rested(companion.Role, companion.Run))));
        m_atGate.Clear();
        m_gates = null;
        m_fighters = [.. fighters];
        var stage = Chapters.Stage(m_members[0].Role!, first, Server.Tables);
        (stage.PlayerCnt, stage.PlayerData) = (m_fighters.Length, m_fighters);
        m_room = Server.Rooms.Open(BattleModes.Begin(stage, m_type));
        before?.Close();
        foreach (var player in m_members)
            lock (player.Lock)
                Chapters.Enter(player);
        m_room.Lead([.. m_companions.Select(companion => companion.Role.Id)]);
    }

    /// <summary>Companions begin each stage at full health, and learn as much after each as others.</summary>
    CSActorBattleData Rested(Role role, ChapterRun run)
    {
        var tables = Server.Tables;
        if (m_room != null)
            run.Skills.AddRange(
                LevelEvents.Draw(run, tables, row => row.LevelUpRandomWeight, LevelEvents.LearntTogether).Select(skill => (uint)skill)
            );
        (run.StartHp, run.StartMp, run.StartSkills) = (new Attributes(role, tables).Health, RoleBlocks.MaxMp, [.. run.Skills]);
        return RoleBlocks.Fighter(role, run, tables);
    }

    /// <summary>Scales a resident to the players: useful at any time, never the strongest.</summary>
    static CSActorBattleData Like(CSActorBattleData player, CSActorBattleData companion)
    {
        const double share = 0.8;
        var (own, other) = (companion.PlayerData.AttrData, player.PlayerData.AttrData);
        (own.MaxHP, own.Damage) = (Math.Max(own.MaxHP, (long)(other.MaxHP * share)), Math.Max(own.Damage, (long)(other.Damage * share)));
        companion.PlayerData.ActorRunData.Hp = own.MaxHP;
        return companion;
    }

    /// <summary>True when the others have moved on without this player, or all were away for so long that the fight was closed.</summary>
    public bool HasLeft(ulong role) =>
        m_room is { IsOver: true }
        || m_fighters is { Length: > 0 } there && !there.Any(fighter => fighter.PlayerData.BaseData.RoleID == role);

    /// <summary>Fills in the fighters and their room. False while the stage is being prepared; it is pushed later.</summary>
    public bool Tell(CSLevelNotifyEnterStage stage, ulong role)
    {
        if (m_room is not { } room)
            return false;
        stage.PlayerCnt = m_fighters.Length;
        stage.PlayerData = m_fighters;
        stage.IsHaveRelayRoomInfo = 1;
        stage.RelayRoomInfo = room.For(role);
        return true;
    }

    /// <summary>One has reached the gate: the others have a moment, then all go through.</summary>
    public void AtGate(Player player, byte element)
    {
        var room = m_room;
        Turn(() =>
        {
            // the others have taken him through meanwhile: he has not reached the next gate by that
            if (m_room != room)
                return;
            m_atGate.Add(player);
            if (m_atGate.Count == 1)
                m_element = element;
            if (m_atGate.Count == 1 && m_members.Count > 1)
            {
                foreach (var member in m_members)
                    member.Push(new CSNotifyEnterStageLeftTime { LeftTime = GatePatience });
                Task.Delay(TimeSpan.FromSeconds(GatePatience / Server.Rooms.Speed))
                    .ContinueWith(_ =>
                        Turn(() =>
                        {
                            if (m_room == room)
                                GoOn();
                        })
                    );
            }
            GoOnTogether();
        });
    }

    void GoOnTogether()
    {
        if (m_atGate.Count > 0 && m_members.TrueForAll(m_atGate.Contains))
            GoOn();
    }

    void GoOn()
    {
        var outcome = m_room!.Judge();
        foreach (var player in m_members)
            lock (player.Lock)
            {
                Login.KeepDay(player);
                if (player.Role is not { Run: { IsOver: false } run } role || run.Party != this)
                    continue;
                // a victory counts for all, reported or not
                if (!run.IsStageWon && outcome.Of(role.Id) is { } end)
                    Chapters.Win(player, run, end);
                LevelEvents.LearnRest(player, role);
            }
        foreach (var end in outcome.End.PlayerRunData.Take(outcome.End.PlayerCount))
            m_damage[end.RoleID] = DamageOf(end.RoleID, end);
        Open((player, same) => Chapters.GoOn(player, m_element, same));
    }

    ulong DamageOf(ulong role, CSBattlePlayerRunData? now) =>
        m_damage.GetValueOrDefault(role) + (now == null ? 0 : Chapters.Damage(now, Server.Tables));

    /// <summary>Gates of the first reported victory hold for all.</summary>
    public int[] SameGates(int[] gates) => Interlocked.CompareExchange(ref m_gates, gates, null) ?? gates;

    /// <summary>What one does and the others see.</summary>
    public void TellOthers(Player player, IMessage message) =>
        Turn(() =>
        {
            foreach (var other in m_members.Where(other => other != player))
                other.Push(message);
        });

    public bool IsLedBy(Player player) => m_members.FirstOrDefault() == player;

    /// <summary>What one decides for all.</summary>
    public void ForOthers(Player player, Action<Player, ChapterRun> what) =>
        Turn(() =>
        {
            foreach (var other in m_members.Where(other => other != player))
                lock (other.Lock)
                    if (other.Role is { Run: { IsOver: false } run } && run.Party == this)
                    {
                        what(other, run);
                        other.Save();
                    }
        });

    /// <summary>The others fight on.</summary>
    public void Leave(Player player)
    {
        Server.Accounts.Share();
        Turn(() =>
        {
            if (!m_members.Remove(player))
                return;
            if (m_members.Count == 0)
                m_room?.Close();
            else
                GoOnTogether();
        });
    }

    // ---- the end
    /// <summary>Checks a reported result against the others. A player who leaves early gets the server's own.</summary>
    public CSBattlePlayerRunData? Verify(CSLevelFinStageClientData told, ulong role, int relives, bool mayBeOpen)
    {
        if (m_room?.Judge() is not { } outcome || outcome.Of(role) is not { } end)
            return null;
        if (end.TotalReliveNum <= relives && (mayBeOpen && !outcome.IsDecided || outcome.IsSame(told.PlayerRunCheckData)))
            return end;
        Console.Error.WriteLine($"role {role} has seen another fight than its partners");
        return null;
    }

    /// <summary>Somebody much weaker than this one fights in the present stage, too: a player, or a resident.</summary>
    public bool HelpsWeaker(Role role)
    {
        double own = RoleBlocks.Picture(role, Server.Tables).FightVal / (1 + Server.Tables.Param(FuncIdDef.LeadStudentFightValDiff));
        return m_fighters
            .Select(fighter => Server.People.Find(fighter.PlayerData.BaseData.RoleID))
            .OfType<Role>()
            .Any(other => other != role && RoleBlocks.Picture(other, Server.Tables).FightVal <= own);
    }

    /// <summary>What the partners have done so far.</summary>
    public List<Share> Others(ulong role)
    {
        var now = m_room?.Judge();
        return
        [
            .. m_fighters
                .Select(fighter => fighter.PlayerData.BaseData.RoleID)
                .Where(id => id != role)
                .Select(id => new Share(id, DamageOf(id, now?.Of(id)))),
        ];
    }
}
