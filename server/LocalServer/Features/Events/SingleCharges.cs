using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Each purchase of certain goods brings something on top, so many times while the event runs.</summary>
static class SingleCharges
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_SINGLE_CHARGE;

    sealed record Extra(uint Goods, int Times, CSBootyAwardList Awards)
    {
        string Taken => $"taken {Goods}";

        /// <summary>Purchases of before the event do not count.</summary>
        public long Bought(Role role, Tally counts) => counts.Grown($"before {Goods}", Charges.Times(role, Goods));

        public long Claimed(Tally counts) => counts.Ever(Taken);

        public void Claim(Tally counts) => counts.Add(Taken);

        /// <summary>One for each purchase that was not claimed.</summary>
        public IEnumerable<CSBootyAwardItem> TakeRest(Role role, Tally counts)
        {
            for (; Claimed(counts) < Math.Min(Times, Bought(role, counts)); Claim(counts))
                foreach (var award in Awards.AwardItem)
                    yield return award;
        }
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SINGLE_CHARGE);
        game.Open(Type);
        game.Owe(Type, (player, counts) => All(player).SelectMany(extra => extra.TakeRest(player.Role!, counts)));
        game.Entered += player =>
        {
            if (CountsOf(player) == null)
                return;
            var all = All(player);
            player.Push(
                new CSNotifySingleChargeConfig
                {
                    CfgList =
                    [
                        .. all.Select(extra => new CSSingleChargeConfigEntry
                        {
                            GoodID = (int)extra.Goods,
                            Price = Charges.Find(player.Server, extra.Goods)!.Price,
                            AvailableTimes = extra.Times,
                            BootyAwardList = extra.Awards,
                        }),
                    ],
                }
            );
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (
                CountsOf(player) is { } counts
                && player.Role!.HasNews("one top-up", All(player).Sum(extra => extra.Bought(player.Role, counts)))
            )
                Tell(player);
        };
        new Activity(game, Type, Tell).On<CSSingleChargeAwardReq, CSSingleChargeAwardRes>(
            (player, counts, q, reply) =>
            {
                if (All(player).FirstOrDefault(extra => extra.Goods == q.GoodID) is not { } extra)
                    return Refusal.Failed;
                if (extra.Claimed(counts) >= extra.Times)
                    return Refusal.NoneLeft;
                if (extra.Claimed(counts) >= extra.Bought(player.Role!, counts))
                    return Refusal.NotAllowed;
                extra.Claim(counts);
                reply.BootyAwardList = Rewards.Grant(player, extra.Awards.AwardItem);
                return Refusal.None;
            },
            lingers: true
        );
    }

    static IReadOnlyList<Extra> All(Player player) => player.Server.Authored.List<Extra>("SingleCharges");

    static Tally? CountsOf(Player player) => player.ShownRunOf(Type) is { } run ? player.Role!.CountsIn(run) : null;

    static void Tell(Player player)
    {
        if (CountsOf(player) is not { } counts)
            return;
        var all = All(player);
        player.Push(
            new CSNotifySingleChargeData
            {
                AwardList =
                [
                    .. all.Select(extra => new CSSingleAwardEntry { GoodID = (int)extra.Goods, Times = (int)extra.Claimed(counts) }),
                ],
                GoodsList =
                [
                    .. all.Select(extra => new CSSingleChargeGoodEntry
                    {
                        GoodID = (int)extra.Goods,
                        ChargeTimes = (int)extra.Bought(player.Role!, counts),
                    }),
                ],
            }
        );
    }
}
