using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Whoever spends at the new year has something to give away: a packet of shares,
/// one for each who comes in time. Residents give and take, too, by the clock.
/// </summary>
static class RedPackets
{
    const string Sent = "packets sent";
    const int Shares = 12,
        SecondsAShare = 5400,
        Least = 2,
        Most = 8;

    /// <summary>Hours at which a resident gives one.</summary>
    static readonly int[] s_hours = [0, 8, 12, 16, 19, 21];

    /// <param name="Takers">Players; what residents have taken follows from the time.</param>
    public sealed record Packet(uint Id, uint Time, ulong From, HashSet<ulong> Takers)
    {
        public int Taken => Math.Min(Shares, Takers.Count + (int)((Clock.Now - Math.Min(Clock.Now, Time)) / SecondsAShare));
        public bool IsGone => Taken >= Shares;
    }

    /// <summary>What hangs there now.</summary>
    public sealed class PacketBook
    {
        public uint LastId { get; set; }

        /// <summary>Up to when residents have given theirs.</summary>
        public uint Until { get; set; }
        public List<Packet> Packets { get; set; } = [];

        public Packet Hang(ulong from, uint time)
        {
            var packet = new Packet(++LastId, time, from, []);
            Packets.Add(packet);
            return packet;
        }
    }

    public static void Register(Game game)
    {
        game.Entered += player =>
        {
            if (player.ShownRunOf(NewYear.Type) != null)
                Tell(player.Server, Ask(player.Server, book => GoneLately(book).Concat(book.Packets).ToArray()), [player]);
        };
        var rules = new Activity(game, NewYear.Type, NewYear.Tell);
        rules.On<CSNewYearActSendRedBagReq, CSNewYearActSendRedBagRes>(
            (player, counts, q, _) =>
            {
                var role = player.Role!;
                if (q.Cnt is 0 or > NewYear.MostPackets)
                    return Refusal.NotAllowed;
                if (q.Cnt > Left(role, player.ShownRunOf(NewYear.Type)!))
                    return Refusal.NotEnough;
                counts.Add(Sent, q.Cnt);
                TellAll(
                    player.Server,
                    Ask(player.Server, book => Enumerable.Range(0, q.Cnt).Select(_ => book.Hang(role.Id, Clock.Now)).ToArray())
                );
                Chat.TellOthers(player, "red packet", role.Name);
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSNewYearActAwardRedBagReq, CSNewYearActAwardRedBagRes>(
            (player, _, q, reply) =>
            {
                var (refusal, packet) = Ask(player.Server, book =>
                {
                    var found = book.Packets.Find(one => one.Id == q.RedBagID);
                    if (found == null || found.IsGone)
                        return (Refusal.AllTaken, found);
                    if (found.Takers.Add(player.Role!.Id))
                        return (Refusal.None, found);
                    return (Refusal.TakenAlready, found);
                });
                if (packet != null)
                    TellAll(player.Server, [packet]);
                else
                    Tell(player.Server, [Gone(q.RedBagID)], [player]);
                if (refusal == Refusal.None)
                    reply.BootyAwardList = Rewards.Money(
                        player.Role!,
                        player.Server.Tables,
                        (CurrencyType.CURRENCY_DIAMOND, (uint)Random.Shared.Next(Least, Most + 1))
                    );
                return refusal;
            },
            lingers: true
        );
    }

    /// <summary>Whoever was away when their last shares went still sees them hang there.</summary>
    static IEnumerable<Packet> GoneLately(PacketBook book)
    {
        const uint some = 50;
        for (uint id = Math.Max(some, book.LastId) - some + 1; id <= book.LastId; id++)
            if (!book.Packets.Exists(packet => packet.Id == id))
                yield return Gone(id);
    }

    static Packet Gone(uint id) => new(id, Time: 0, From: 0, []);

    static long Left(Role role, CSActivityOpenEntry run) =>
        Math.Max(0, NewYear.Spent(role, run) / NewYear.PacketPrice - role.CountsIn(run).Ever(Sent));

    /// <summary>What this player has of them.</summary>
    public static CSNYARedBagData Of(Player player, CSActivityOpenEntry run)
    {
        var role = player.Role!;
        CSNYARedBagAwardEntry[] taken = Ask(player.Server, book =>
            book.Packets.Where(packet => packet.Takers.Contains(role.Id))
                .Select(packet => new CSNYARedBagAwardEntry { RedBagID = packet.Id, AwardTime = packet.Time })
                .ToArray()
        );
        return new() { Cnt = (uint)Left(role, run), AwardList = [.. taken] };
    }

    /// <summary>Access to the shared book. Removes empty packets and adds those of residents (NPCs).</summary>
    static T Ask<T>(Server server, Func<PacketBook, T> what)
    {
        const string key = "red packets";
        Packet[] gone;
        T answer;
        lock (server.People.Lock)
        {
            var book = server.Accounts.Shared<PacketBook>(key) ?? new();
            if (book.Until > Clock.Now) // the clock was ahead: nothing hangs until it gets there again
                (book.Until, book.Packets) = (
                    Clock.Now,
                    [.. book.Packets.Select(packet => packet with { Time = Math.Min(packet.Time, Clock.Now) })]
                );
            gone = [.. book.Packets.Where(packet => packet.IsGone)];
            book.Packets.RemoveAll(gone.Contains);
            for (int day = Clock.Day - 1; day <= Clock.Day; day++)
                foreach (var (i, hour) in s_hours.Index())
                {
                    uint time = Clock.BeginOf(day) + (uint)hour * 3600;
                    if (time <= book.Until || time > Clock.Now)
                        continue;
                    book.Until = time;
                    if (book.Hang(server.People.Residents[(day * s_hours.Length + i) % server.People.Residents.Count].Id, time).IsGone)
                        book.Packets.RemoveAt(book.Packets.Count - 1);
                }
            answer = what(book);
            server.Accounts.Share(key, book);
        }
        if (gone.Length > 0)
            TellAll(server, gone);
        return answer;
    }

    static void TellAll(Server server, Packet[] packets) =>
        Tell(server, packets, server.Sessions.AllPresent().Where(player => player.ShownRunOf(NewYear.Type) != null));

    static void Tell(Server server, Packet[] packets, IEnumerable<Player> to)
    {
        const int most = 100;
        CSNewYearActRedBagEntry[] all =
        [
            .. packets
                .TakeLast(most)
                .Select(packet => new CSNewYearActRedBagEntry
                {
                    RedBagID = packet.Id,
                    Time = packet.Time,
                    MiniShowData = Leagues.Mini(server, packet.From),
                    TotalCnt = Shares,
                    AwardCnt = (uint)packet.Taken,
                    State = (byte)(packet.IsGone ? 1 : 0),
                }),
        ];
        var news = new CSNewYearActRedBagNotify { List = all };
        foreach (var player in to)
            player.Push(news);
    }
}
