using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Cards for a month: something at once, and something each day.
/// What lies in some of their places the player says before he buys.
/// </summary>
static class MonthCards
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_MONTH_CARD_ACT;
    const int AtOnce = (int)MonthCardBootyType.AtOnce,
        Daily = (int)MonthCardBootyType.Daily,
        FarOff = 366;
    const string Seen = "month cards seen";

    /// <summary>One thing, or several to choose from.</summary>
    sealed record Place(int Kind, int Field, IReadOnlyList<CSBootyAwardList> Options);

    sealed record Card(int Id, uint Goods, int Days, IReadOnlyList<Place> Places)
    {
        public string Since => $"month card {Id} since";
        public string Taken => $"month card {Id}";

        public string Chosen(Place place) => $"month card {Id}.{place.Kind}.{place.Field}";

        public uint Option(Place place, int at) => (uint)(Id * 1000 + place.Kind * 100 + place.Field * 10 + at + 1);

        public IEnumerable<Place> Of(int kind) => Places.Where(place => place.Kind == kind);

        /// <summary>Today counts, too; 0: he has none.</summary>
        public int Left(Role role) => Left(role, Clock.Day);

        int Left(Role role, int day) =>
            role.Counts.When(Since, Clock.Now) is > 0 and var since ? Math.Max(0, Clock.DayOf((uint)since) + Days - day) : 0;

        public Claim GiftOf(Role role, int day) => new(Taken, Left(role, day) > 0, Awards(role, Daily), IsDaily: true);

        /// <summary>Of the days since then on which he has not come.</summary>
        public Claim GiftsAfter(Role role, int day)
        {
            int missed = Enumerable.Range(day + 1, Math.Max(0, Clock.Day - day - 1)).Count(other => Left(role, other) > 0);
            return new($"{Taken} missed", missed > 0, Enumerable.Repeat(Awards(role, Daily), missed).SelectMany(gifts => gifts));
        }

        /// <summary>null: he has not chosen yet.</summary>
        public CSBootyAwardList? AwardOf(Role role, Place place) =>
            place.Options.Count == 1
                ? place.Options[0]
                : place.Options.ElementAtOrDefault((int)role.Counts.Ever(Chosen(place)) - (int)Option(place, 0));

        public IEnumerable<CSBootyAwardItem> Awards(Role role, int kind) =>
            Of(kind).SelectMany(place => AwardOf(role, place)?.AwardItem.AsEnumerable() ?? []);
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_MONTH_CARD_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            var cards = Cards(player.Server);
            player.PushShared(() =>
                new CSNotifySuperMonthCardCfg
                {
                    CardList =
                    [
                        .. cards.Select(card => new CSNotifySuperMonthCardEntry
                        {
                            CardType = card.Id,
                            GoodsID = (int)card.Goods,
                            ContinueDays = card.Days,
                            FirstBootyAwardList = First(card, AtOnce),
                            DailyBootyAwardList = First(card, Daily),
                        }),
                    ],
                    CardBootyCnt = (uint)cards.Sum(card => card.Places.Count),
                    CardBootyList =
                    [
                        .. cards.SelectMany(card =>
                            card.Places.Select(place => new CSSuperMonthCardBootyCfg
                            {
                                CardType = (uint)card.Id,
                                BootyType = (uint)place.Kind,
                                Field = (uint)place.Field,
                                IsOptional = (byte)(place.Options.Count > 1 ? 1 : 0),
                                BootyIDList =
                                [
                                    .. place.Options.Select(
                                        (awards, i) => new CSChooseBootyEntry { BootyID = card.Option(place, i), BootyList = awards }
                                    ),
                                ],
                            })
                        ),
                    ],
                }
            );
            Tell(player);
        };
        game.OweDay(
            (player, day) =>
                Cards(player.Server).SelectMany(card => (Claim[])[card.GiftOf(player.Role!, day), card.GiftsAfter(player.Role!, day)])
        );
        game.Sales[(int)Type] = new(
            (server, role, goods) =>
            {
                if (Cards(server).FirstOrDefault(card => card.Goods == goods.GoodsID) is not { } card)
                    return Refusal.NothingSold;
                if (card.Left(role) > 0)
                    return Refusal.NoneLeft;
                if (card.Places.Any(place => card.AwardOf(role, place) == null))
                    return Refusal.NotAllowed;
                return Refusal.None;
            },
            (player, goods) =>
            {
                var (role, card) = (player.Role!, Cards(player.Server).First(card => card.Goods == goods.GoodsID));
                role.Counts.Of[card.Since] = Clock.Now;
                Tell(player);
                return card.Awards(role, AtOnce);
            }
        );
        game.Rule<CSRecvSuperMonthCardAwardReq, CSRecvSuperMonthCardAwardRes>(
            (player, role, q, reply) =>
                Claim.Take(
                    player,
                    role.Counts,
                    Cards(player.Server).Where(card => card.Id == q.MonthCardType).Select(card => card.GiftOf(role, Clock.Day)),
                    reply
                ),
            Tell
        );
        game.Rule<CSSuperMonthCardClickReq, CSSuperMonthCardClickRes>(
            (_, role, _, _) =>
            {
                role.Counts.Add(Seen);
                return Refusal.None;
            },
            Tell
        );
        // once he has the card, all is settled
        game.Rule<CSSuperMonthCardChooseBootyReq, CSSuperMonthCardChooseBootyRes>(
            (player, role, q, _) =>
            {
                if (
                    Cards(player.Server).FirstOrDefault(card => card.Id == q.MonthCardType) is not { } card
                    || card.Left(role) > 0
                    || card.Places.FirstOrDefault(place => place.Kind == q.BootyType && place.Field == q.Field)
                        is not { Options.Count: > 1 } place
                    || q.BootyID < card.Option(place, 0)
                    || q.BootyID > card.Option(place, place.Options.Count - 1)
                )
                    return Refusal.NotAllowed;
                role.Counts.Of[card.Chosen(place)] = q.BootyID;
                return Refusal.None;
            },
            Tell
        );
    }

    static IReadOnlyList<Card> Cards(Server server) => server.Authored.List<Card>("MonthCards");

    static CSBootyAwardList First(Card card, int kind) => Rewards.List([.. card.Of(kind).SelectMany(place => place.Options[0].AwardItem)]);

    static void Tell(Player player)
    {
        var role = player.Role!;
        CSSuperMonthCardDataEntry[] cards =
        [
            .. Cards(player.Server)
                .Select(card =>
                {
                    CSSuperMonthCardBootyEntry[] Chosen(int kind) =>
                        [
                            .. card.Of(kind)
                                .Where(place => role.Counts.Ever(card.Chosen(place)) > 0)
                                .Select(place => new CSSuperMonthCardBootyEntry
                                {
                                    Field = (uint)place.Field,
                                    BootyID = (uint)role.Counts.Ever(card.Chosen(place)),
                                }),
                        ];
                    var (atOnce, daily, left) = (Chosen(AtOnce), Chosen(Daily), card.Left(role));
                    return new CSSuperMonthCardDataEntry
                    {
                        MonthCardType = (uint)card.Id,
                        BuyWeekCardTime = left > 0 ? (uint)role.Counts.Ever(card.Since) : 0,
                        IsRecvDailyAward = (byte)(role.Counts.Today(card.Taken) > 0 ? 1 : 0),
                        LastDays = left,
                        IsFuncUpdateBuy = 1,
                        BuyBootyFieldList = [.. atOnce],
                        DailyBootyFieldList = [.. daily],
                    };
                }),
        ];
        player.Push(
            new CSNotifySuperMonthCardData
            {
                MonthCardList = cards,
                IsClick = (byte)(role.Counts.Ever(Seen) > 0 ? 1 : 0),
                ActEndTime = Clock.BeginOf(Clock.Day + FarOff),
            }
        );
    }
}
