using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// A pass: a road of levels that begins anew with each of its runs. Each level pays everybody once, and once more whoever holds the pass.
/// </summary>
/// <param name="levels">The list that the operator has written.</param>
/// <param name="goods">What the pass is sold as.</param>
/// <param name="run">The present run; null: there is none.</param>
/// <param name="earned">All that the role has ever done for it; what was before the run does not count.</param>
sealed class Pass(string levels, uint goods, Func<Role, Server, CSActivityOpenEntry?> run, Func<Player, long> earned)
{
    public const CurrencyType Money = CurrencyType.CURRENCY_DIAMOND;
    const string Before = "before",
        Extra = "bought experience",
        HeldSince = "held since";

    PassRoad? m_road;
    ActivityType m_type;

    /// <summary>Experience that is sold at once, and its price.</summary>
    public int Portion { get; init; } = 50;
    public int Price { get; init; } = 40;

    /// <summary>Levels that come with the pass.</summary>
    public int Gift { get; init; }

    /// <summary>Whoever buys it gets at once what it adds to the first level.</summary>
    public bool PaysFirst { get; init; }

    /// <summary>Whoever holds it bears a golden name until the run ends.</summary>
    public bool Gilds { get; init; }
    public required Action<Pass, Player> Settings { get; init; }
    public required Action<Pass, Player, Tally> State { get; init; }

    public int Goods => (int)goods;

    public PassRoad Road(Server server) => m_road ??= new(server.Authored.List<PassLevel>(levels));

    public static CSBootyAwardList Sum(IEnumerable<PassLevel> rows) =>
        Rewards.List(Rewards.Join(rows.SelectMany(row => row.Free.AwardItem.Concat(row.More.AwardItem))));

    /// <param name="kind">Of the goods.</param>
    /// <param name="activity">Whose runs it has; 0: it bears the same number.</param>
    public void Register(Game game, int kind, int activity = 0)
    {
        m_type = (ActivityType)(activity == 0 ? kind : activity);
        game.Owe(m_type, (player, counts) => Claim.TakeRest(counts, Claims(player, counts).Select(one => one.Claim)), run);
        game.Entered += player =>
        {
            if (Counts(player) is not { } counts)
                return;
            Settings(this, player);
            Tell(player, counts, always: true);
        };
        game.Changed += player =>
        {
            if (Counts(player) is { } counts)
                Tell(player, counts, always: false);
        };
        game.Sales[kind] = new(
            (server, role, _) =>
            {
                if (run(role, server) is not { } now)
                    return Calendar.WhyClosed(role, server, m_type);
                if (Since(role.CountsIn(now)) > 0)
                    return Refusal.NoneLeft;
                return Refusal.None;
            },
            (player, _) =>
            {
                var role = player.Role!;
                var now = run(role, player.Server);
                if (Leftovers.PaidRun(role, (int)m_type, now) is not { } counts)
                    return [];
                uint level = Stand(player, counts).Level;
                counts.Add(HeldSince, Clock.Now);
                counts.IsPaidFor = true;
                counts.Add(
                    Extra,
                    Road(player.Server).Levels.Where(row => row.Level >= level && row.Level < level + Gift).Sum(row => row.Exp)
                );
                if (Gilds && now != null)
                    (role.GoldenUntil, role.Picture) = (Math.Max(role.GoldenUntil, now.EndTime), null);
                if (!PaysFirst)
                    return [];
                var first = Road(player.Server).Levels[0];
                counts.Add(Key(first, more: true));
                return first.More.AwardItem;
            }
        );
    }

    void Tell(Player player, Tally counts, bool always)
    {
        var (level, exp) = Stand(player, counts);
        if (player.Role!.HasNews(levels, level, exp, Since(counts)) || always)
            State(this, player, counts);
    }

    Tally? Counts(Player player) => player.Role is { } role && run(role, player.Server) is { } now ? role.CountsIn(now) : null;

    /// <summary>A rule that refuses between two runs, and tells afterwards how things stand.</summary>
    public void On<Q, R>(Game game, Func<Player, Tally, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, reply) =>
                Counts(player) is { } counts ? rule(player, counts, q, reply) : Calendar.WhyClosed(role, player.Server, m_type),
            player => Tell(player, Counts(player)!, always: true)
        );

    /// <summary>When the pass was bought; 0: never.</summary>
    public static uint Since(Tally counts) => (uint)counts.Ever(HeldSince);

    public bool IsHeld(Role role, Server server) => run(role, server) is { } now && Since(role.CountsIn(now)) > 0;

    public (uint Level, uint Exp) Stand(Player player, Tally counts) =>
        Road(player.Server).Walk(1, 0, counts.Grown(Before, earned(player)) + counts.Ever(Extra));

    /// <summary>1: taken.</summary>
    public static byte Mark(Tally counts, PassLevel row, bool more) => (byte)(counts.Ever(Key(row, more)) > 0 ? 1 : 0);

    static string Key(PassLevel row, bool more) => more ? $"more {row.Level}" : $"free {row.Level}";

    /// <summary>All that the road pays; what is not reached yet, too.</summary>
    public IEnumerable<(PassLevel Row, bool More, Claim Claim)> Claims(Player player, Tally counts)
    {
        uint reached = Stand(player, counts).Level;
        foreach (var row in Road(player.Server).Levels)
        {
            yield return (row, false, new(Key(row, false), row.Level <= reached, row.Free.AwardItem));
            yield return (row, true, new(Key(row, true), row.Level <= reached && Since(counts) > 0, row.More.AwardItem));
        }
    }

    public Refusal Take(Player player, Tally counts, long level, bool more, IAwards reply) =>
        Claim.Take(
            player,
            counts,
            Claims(player, counts).Where(one => one.Row.Level == level && one.More == more).Select(one => one.Claim),
            reply
        );

    public Refusal TakeAll(Player player, Tally counts, IAwards reply)
    {
        var refusal = Claim.Take(player, counts, Claims(player, counts).Select(one => one.Claim), reply);
        reply.Awards.AwardItem = Rewards.Join(reply.Awards.AwardItem.Take(reply.Awards.AwardItemCnt));
        reply.Awards.AwardItemCnt = reply.Awards.AwardItem.Count;
        return refusal;
    }

    /// <summary>No more than the road is long.</summary>
    public Refusal BuyExp(Player player, Tally counts, int portions)
    {
        var (level, exp) = Stand(player, counts);
        if (portions < 1 || (portions - 1L) * Portion >= Road(player.Server).ToTheEnd(level, exp))
            return Refusal.NotAllowed;
        if (!player.Role!.Pay(Money, (long)portions * Price))
            return Refusal.NotEnough;
        counts.Add(Extra, (long)portions * Portion);
        return Refusal.None;
    }
}
