using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>
/// Cards for a week: a gift for each of its days, and on some days the
/// player has said before which one. One costs money, the other diamonds.
/// </summary>
static class WeekCards
{
    const string Bought = "bought",
        Seen = "seen";
    const CurrencyType Money = CurrencyType.CURRENCY_DIAMOND;
    const int Omen = 7101,
        GemPrice = 200,
        Rebate = 250;

    /// <summary>One gift, or several to choose from.</summary>
    sealed record Gift(int Day, IReadOnlyList<CSBootyAwardList> Choices)
    {
        public byte IsOptional => (byte)(Choices.Count > 1 ? 1 : 0);
        public string Taken => $"taken {Day}";
        public string Chosen => $"choice {Day}";

        public uint Option(int at) => (uint)(Day * 10 + at + 1);

        /// <summary>null: he has not chosen yet.</summary>
        public CSBootyAwardList? Of(Tally counts) =>
            IsOptional == 0 ? Choices[0] : Choices.ElementAtOrDefault((int)counts.Ever(Chosen) - (int)Option(0));
    }

    sealed class Card(string list, ActivityType type)
    {
        public ActivityType Type => type;

        public IReadOnlyList<Gift> Gifts(Server server) => server.Authored.List<Gift>(list);

        public static int Today(CSActivityOpenEntry run) => Clock.Day - Clock.DayOf(run.OpenTime) + 1;

        /// <summary>Until it is taken.</summary>
        public Refusal Choose(Player player, Tally counts, uint day, uint option)
        {
            if (
                Gifts(player.Server).FirstOrDefault(gift => gift.Day == day && gift.IsOptional == 1) is not { } gift
                || option < gift.Option(0)
                || option > gift.Option(gift.Choices.Count - 1)
            )
                return Refusal.NotAllowed;
            if (counts.Ever(gift.Taken) > 0)
                return Refusal.TakenAlready;
            counts.Of[gift.Chosen] = option;
            return Refusal.None;
        }

        public Refusal Take(Player player, Tally counts, int day, IAwards reply)
        {
            int today = Today(player.RunOf(type)!);
            return Claim.Take(
                player,
                counts,
                Gifts(player.Server)
                    .Where(gift => gift.Day == day)
                    .Select(gift => new Claim(
                        gift.Taken,
                        counts.Ever(Bought) > 0 && day <= today && gift.Of(counts) != null,
                        gift.Of(counts)?.AwardItem ?? []
                    )),
                reply
            );
        }

        public int[] Taken(Server server, Tally counts) =>
            [.. Gifts(server).Where(gift => counts.Ever(gift.Taken) > 0).Select(gift => gift.Day)];

        public IEnumerable<Gift> Chosen(Server server, Tally counts) => Gifts(server).Where(gift => counts.Ever(gift.Chosen) > 0);
    }

    static readonly Card s_omen = new("WeekCardOmens", ACTIVITY_TYPE_LUCKY_WEEK_CARD),
        s_gems = new("WeekCardGems", ACTIVITY_TYPE_DIAMOND_WEEK_CARD);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_LUCKY_WEEK_CARD, FuncType.FUNC_TYPE_DIAMOND_WEEK_CARD);
        game.Open(s_omen.Type, s_gems.Type);
        foreach (var card in (Card[])[s_omen, s_gems])
            game.Owe(card.Type, (player, counts) =>
                Claim.TakeRest(
                    counts,
                    card.Gifts(player.Server)
                        .Select(gift => new Claim(gift.Taken, counts.Ever(Bought) > 0, (gift.Of(counts) ?? gift.Choices[0]).AwardItem))
                )
            );
        game.Entered += player =>
        {
            TellOmen(player, all: true);
            TellGems(player, all: true);
        };

        game.Sales[(int)s_omen.Type] = new(
            (server, role, _) =>
            {
                if (Calendar.RunOf(role, server, s_omen.Type) is not { } run)
                    return Calendar.WhyClosed(role, server, s_omen.Type);
                if (role.CountsIn(run).Ever(Bought) > 0)
                    return Refusal.NoneLeft;
                return Refusal.None;
            },
            (player, _) =>
            {
                var run = player.RunOf(s_omen.Type);
                if (Leftovers.PaidRun(player.Role!, (int)s_omen.Type, run) is { } counts)
                    Buy(counts);
                TellOmen(player, all: false);
                return [];
            }
        );
        var omen = new Activity(game, s_omen.Type, player => TellOmen(player, all: false));
        omen.On<CSChangeLuckyWeekCardReq, CSChangeLuckyWeekCardRes>(
            (player, counts, q, _) => s_omen.Choose(player, counts, q.Day, q.BootyID)
        );
        omen.On<CSLuckyWeekCardAwardReq, CSLuckyWeekCardAwardRes>((player, counts, q, reply) => s_omen.Take(player, counts, q.Day, reply));
        omen.On<CSClickLuckyWeekReq, CSClickLuckyWeekRes>((_, counts, _, _) => Look(counts));

        var gems = new Activity(game, s_gems.Type, player => TellGems(player, all: false));
        gems.On<CSBuyDiamondWeekReq, CSBuyDiamondWeekRes>(
            (player, counts, _, _) =>
            {
                if (counts.Ever(Bought) > 0)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay(Money, GemPrice))
                    return Refusal.NotEnough;
                Buy(player.Role.CountsIn(player.RunOf(s_gems.Type)!));
                return Refusal.None;
            }
        );
        gems.On<CSChangeDiamondWeekCardReq, CSChangeDiamondWeekCardRes>(
            (player, counts, q, _) => s_gems.Choose(player, counts, q.Day, q.BootyID)
        );
        gems.On<CSDiamondWeekCardAwardReq, CSDiamondWeekCardAwardRes>(
            (player, counts, q, reply) => s_gems.Take(player, counts, q.Day, reply)
        );
        gems.On<CSClickDiamondWeekReq, CSClickDiamondWeekRes>((_, counts, _, _) => Look(counts));
    }

    static void Buy(RunTally counts)
    {
        counts.Add(Bought);
        counts.IsPaidFor = true;
    }

    static Refusal Look(Tally counts)
    {
        counts.Add(Seen);
        return Refusal.None;
    }

    static void TellOmen(Player player, bool all)
    {
        if (player.RunOf(s_omen.Type) is not { } run)
            return;
        var (server, counts) = (player.Server, player.Role!.CountsIn(run));
        var gifts = s_omen.Gifts(server);
        if (all)
            player.PushShared(() =>
                new CSNotifyLuckyWeekCardCfg
                {
                    GoodID = Omen,
                    RebateValue = Rebate,
                    CardList =
                    [
                        .. gifts.Select(gift => new CSLuckyWeekCardCfgEntry
                        {
                            Day = gift.Day,
                            IsOptional = gift.IsOptional,
                            BootyData =
                            [
                                .. gift.Choices.Select(
                                    (awards, i) => new CSLuckyWeekCardBootyEntry { BootyID = gift.Option(i), BootyList = awards }
                                ),
                            ],
                        }),
                    ],
                }
            );
        int[] taken = s_omen.Taken(server, counts);
        CSLuckyWeekCardOptBoxEntry[] chosen =
        [
            .. s_omen
                .Chosen(server, counts)
                .Select(gift => new CSLuckyWeekCardOptBoxEntry { Day = (uint)gift.Day, BootyID = (uint)counts.Ever(gift.Chosen) }),
        ];
        player.Push(
            new CSNotifyLuckyWeekCardData
            {
                ActEndTime = (int)run.EndTime,
                NowDay = Card.Today(run),
                IsBuyWeekCard = (byte)(counts.Ever(Bought) > 0 ? 1 : 0),
                IsClick = (byte)(counts.Today(Seen) > 0 ? 1 : 0),
                AwardList = [.. taken],
                OptBoxData = chosen,
            }
        );
    }

    static void TellGems(Player player, bool all)
    {
        if (player.RunOf(s_gems.Type) is not { } run)
            return;
        var (server, counts) = (player.Server, player.Role!.CountsIn(run));
        var gifts = s_gems.Gifts(server);
        if (all)
            player.PushShared(() =>
                new CSNotifyDiamondWeekCardCfg
                {
                    BuyCardMoneyType = (int)Money,
                    BuyCardMoneyCount = GemPrice,
                    RebateValue = Rebate,
                    CardList =
                    [
                        .. gifts.Select(gift => new CSDiamondWeekCardCfgEntry
                        {
                            Day = gift.Day,
                            IsOptional = gift.IsOptional,
                            BootyData =
                            [
                                .. gift.Choices.Select(
                                    (awards, i) => new CSDiamondWeekCardBootyEntry { BootyID = gift.Option(i), BootyList = awards }
                                ),
                            ],
                        }),
                    ],
                }
            );
        int[] taken = s_gems.Taken(server, counts);
        CSDiamondWeekCardOptBoxEntry[] chosen =
        [
            .. s_gems
                .Chosen(server, counts)
                .Select(gift => new CSDiamondWeekCardOptBoxEntry
                {
                    Day = (uint)gift.Day,
                    BootyID = (uint)counts.Ever(gift.Chosen),
                    BootyList = gift.Of(counts)!,
                }),
        ];
        player.Push(
            new CSNotifyDiamondWeekCardData
            {
                ActEndTime = (int)run.EndTime,
                NowDay = Card.Today(run),
                IsBuyWeekCard = (byte)(counts.Ever(Bought) > 0 ? 1 : 0),
                IsClick = (byte)(counts.Today(Seen) > 0 ? 1 : 0),
                AwardList = [.. taken],
                OptBoxData = chosen,
            }
        );
    }
}
