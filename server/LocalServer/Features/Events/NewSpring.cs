using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>
/// New Spring: four wishes a day that come true overnight, packs of the spring
/// market, and a card that pays for a week. Its words are those of every feast.
/// </summary>
static class NewSpring
{
    const ActivityType Wish = ACTIVITY_TYPE_XINCHUN_WISH;
    const int Wishes = 4,
        Week = 7,
        Packs = (int)GoodsKind.SpringGift,
        Card = (int)GoodsKind.SpringSignIn;
    const string Come = "come",
        Made = "wished on",
        Granted = "granted on",
        CardSince = "spring card since";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SPRINGFESTIVAL);
        game.Open(Wish, ACTIVITY_TYPE_XINCHUN_LIMIT_GIFT, ACTIVITY_TYPE_XINCHUN_WEEK_CARD);
        game.Sales[Packs] = new(Sale.While(ACTIVITY_TYPE_XINCHUN_LIMIT_GIFT));
        game.Sales[Card] = new(
            (server, role, goods) =>
                CardDay(role) > 0 ? Refusal.NoneLeft : Sale.While(ACTIVITY_TYPE_XINCHUN_WEEK_CARD)(server, role, goods),
            (player, _) =>
            {
                player.Role!.Counts.Of[CardSince] = Clock.Day;
                return [];
            }
        );
        game.Entered += player =>
        {
            TellWishes(player);
            SendRest(player);
            TellCard(player);
            var packs = Charges.OfKind(player.Server, Packs).ToList();
            player.Push(
                new CSNotifyXinChunLimitGiftCfg
                {
                    GiftDataList =
                    [
                        .. packs.Select(pack => new CSXinChunLimitGiftCfgEntry
                        {
                            BagID = pack.GoodsID,
                            MaxBuyCnt = (uint)pack.DailyLimitNum,
                        }),
                    ],
                }
            );
        };
        game.Changed += player =>
        {
            var role = player.Role!;
            if (
                player.ShownRunOf(Wish) is { } run
                && role.Counts.Today(Charges.ChargedMoney) > 0
                && role.CountsIn(run).Of.TryAdd(Charged(Calendar.DayIn(run)), 1)
            )
                TellWishes(player);
            if (role.HasNews("spring card", role.Counts.Ever(CardSince)))
                TellCard(player);
        };

        var wishes = new Activity(game, Wish, TellWishes);
        wishes.On<CSChangeWishAwardReq, CSChangeWishAwardRes>(
            (player, counts, q, _) =>
            {
                uint[] chosen = [.. q.BootyList.Take(q.BootyCnt).Select(one => one.BootyID).Distinct()];
                int day = Calendar.DayIn(player.ShownRunOf(Wish)!);
                if (
                    q.Day != day
                    || day == LastDay(player)
                    || chosen.Length != Wishes
                    || chosen.Any(id => Options(player).All(option => option.BootyID != id))
                )
                    return Refusal.NotAllowed;
                if (State(counts, day) == SpringWishState.Ready)
                    return Refusal.WrongState;
                counts.Of[Made] = day;
                for (int i = 0; i < Wishes; i++)
                    counts.Of[Chosen(i)] = chosen[i];
                return Refusal.None;
            }
        );
        wishes.On<CSReceiveWishAwardReq, CSReceiveWishAwardRes>(
            (player, counts, _, reply) =>
            {
                if (State(counts, Today(player)) != SpringWishState.Ready)
                    return Refusal.NotAllowed;
                reply.BootyAwardList = Rewards.Grant(player, Rewards.Join(Grant(player, counts)));
                return Refusal.None;
            },
            lingers: true
        );
        game.Owe(Wish, (player, counts) => State(counts, int.MaxValue) == SpringWishState.Ready ? Grant(player, counts) : []);
        wishes.On<CSBuyXinChunWishCumuGiftReq, CSBuyXinChunWishCumuGiftRes>(
            (player, counts, q, reply) =>
            {
                if (Boxes(player).FirstOrDefault(box => box.Day == q.Day) is not { } box)
                    return Refusal.NothingSold;
                if (counts.Ever(Come) < box.Day)
                    return Refusal.Locked;
                if (counts.Ever(Key(box)) > 0)
                    return Refusal.TakenAlready;
                if (!player.Role!.Pay((CurrencyType)box.CurrencyType, box.CurrencyCnt))
                    return Refusal.NotEnough;
                counts.Add(Key(box));
                reply.BootyAwardList = Rewards.Grant(player, box.BootyAwardList.AwardItem);
                return Refusal.None;
            }
        );
        game.On<CSXinChunWishCumuGiftCfgReq, CSXinChunWishCumuGiftCfgRes>((player, _) => new() { CumuGiftCfg = [.. Boxes(player)] });

        // the card goes on when the feast is over
        game.Claim<CSXinChunWeekCardAwardReq, CSXinChunWeekCardAwardRes>(
            (player, q) =>
                Days(player)
                    .Where(day => day.Days == q.SignDay)
                    .Select(day => new Claim(Key(player.Role!, day), CardDay(player.Role!) >= day.Days, day.BootyAwardList.AwardItem)),
            TellCard
        );
    }

    // ---- wishes
    static IReadOnlyList<CSXinChunWishAwardEntry> Options(Player player) =>
        player.Server.Authored.List<CSXinChunWishAwardEntry>("NewSpringWishes");

    static IReadOnlyList<CSCumuGiftEntryCfg> Boxes(Player player) =>
        player.InDaysOf(Wish, player.Server.Authored.List<CSCumuGiftEntryCfg>("NewSpringBoxes"), box => box.Day);

    static string Key(CSCumuGiftEntryCfg box) => $"box {box.Day}";

    static string Chosen(int i) => $"wish {i}";

    static string Charged(long day) => $"charged {day}";

    static int LastDay(Player player) => player.ShownRunOf(Wish) is { } run ? Clock.DayOf(run.EndTime) - Clock.DayOf(run.OpenTime) + 1 : 0;

    /// <summary>The night after the last day counts, too.</summary>
    static int Today(Player player) => player.ShownRunOf(Wish) is { } run ? Clock.Day - Clock.DayOf(run.OpenTime) + 1 : 0;

    static SpringWishState State(Tally counts, int today)
    {
        if (counts.Ever(Made) == 0 || counts.Ever(Granted) == counts.Ever(Made))
            return SpringWishState.Granted;
        if (counts.Ever(Made) < today)
            return SpringWishState.Ready;
        return SpringWishState.Waits;
    }

    static IEnumerable<CSBootyAwardItem> Grant(Player player, Tally counts)
    {
        counts.Of[Granted] = counts.Ever(Made);
        return Enumerable
            .Repeat(Of(player, counts), IsDoubled(counts) ? 2 : 1)
            .SelectMany(all => all)
            .SelectMany(wish => wish.BootyAwardList.AwardItem);
    }

    static bool IsDoubled(Tally counts) => counts.Ever(Charged(counts.Ever(Made))) > 0;

    static IEnumerable<CSXinChunWishAwardEntry> Of(Player player, Tally counts) =>
        Enumerable
            .Range(0, Wishes)
            .Select(i => Options(player).FirstOrDefault(option => option.BootyID == counts.Ever(Chosen(i))))
            .OfType<CSXinChunWishAwardEntry>();

    static void TellWishes(Player player)
    {
        if (player.ShownRunOf(Wish) is not { } run)
            return;
        var (counts, options, today) = (player.Role!.CountsIn(run), Options(player), Today(player));
        if (counts.Today(Come) == 0 && Calendar.IsOn(run))
            counts.Add(Come);
        player.Push(new CSXinChunWishAwardCfg { AwardList = [.. options] });
        var state = State(counts, today);
        CSXinChunWishAwardEntry[] wished = state == SpringWishState.Granted ? [] : [.. Of(player, counts)];
        CSXinChunCumuGiftEntry[] bought =
        [
            .. Boxes(player).Where(box => counts.Ever(Key(box)) > 0).Select(box => new CSXinChunCumuGiftEntry { Day = box.Day }),
        ];
        player.Push(
            new CSXinChunWishAwardData
            {
                EndTime = (int)run.EndTime,
                WishDay = Calendar.DayIn(run),
                LastWishDay = (int)counts.Ever(Made),
                IsReveive = (int)state,
                LoginDay = (int)counts.Ever(Come),
                IsCharge = (byte)(
                    state == SpringWishState.Granted ? counts.Ever(Charged(today))
                    : IsDoubled(counts) ? 1
                    : 0
                ),
                AwardDataList = [new() { Day = (uint)counts.Ever(Made), OptData = [.. wished] }],
                LastBuyCumuDay = bought.LastOrDefault()?.Day ?? 0,
                CumuBootyData = bought,
            }
        );
    }

    // ---- the card of a week
    static IReadOnlyList<CSXinChunWeekCardCfgEntry> Days(Player player) =>
        player.Server.Authored.List<CSXinChunWeekCardCfgEntry>("NewSpringDays");

    static string Key(Role role, CSXinChunWeekCardCfgEntry day) => Key(role.Counts.Ever(CardSince), day.Days);

    static string Key(long since, uint day) => $"spring card {since} {day}";

    /// <summary>0: he has none, or its week is over.</summary>
    static int CardDay(Role role)
    {
        // a day that has not come is today: the clock had been ahead. What he has taken since then stays taken
        long later = role.Counts.Ever(CardSince);
        if (later > Clock.Day)
            for (int day = 1; day <= Week; day++)
                if (role.Counts.Ever(Key(later, (uint)day)) > 0)
                    role.Counts.Of[Key(Clock.Day, (uint)day)] = 1;
        return role.Counts.When(CardSince, Clock.Day) is > 0 and var since && Clock.Day - since + 1 is var now and <= Week ? (int)now : 0;
    }

    /// <summary>What the card has paid and he has not taken in its week comes by letter.</summary>
    static void SendRest(Player player)
    {
        var role = player.Role!;
        if (role.Counts.Ever(CardSince) is 0 || Clock.Day < role.Counts.Ever(CardSince) + Week)
            return;
        Claim[] left =
        [
            .. Days(player)
                .Select(day => new Claim(Key(role, day), true, day.BootyAwardList.AwardItem))
                .Where(claim => !claim.IsTaken(role.Counts)),
        ];
        role.Counts.Forget(CardSince);
        Mail.Send(player, Leftovers.Letter, Rewards.Join(left.SelectMany(claim => claim.Awards)));
    }

    static void TellCard(Player player)
    {
        var (role, all) = (player.Role!, Days(player));
        int today = CardDay(role);
        if (today == 0 && player.ShownRunOf(ACTIVITY_TYPE_XINCHUN_WEEK_CARD) == null)
            return;
        player.Push(new CSNotifyXinChunWeekCardCfg { BagID = Charges.OfKind(player.Server, Card).First().GoodsID, ConfigList = [.. all] });
        player.Push(
            new CSNotifyXinChunWeekCardData
            {
                EndTime = today == 0 ? 0 : (int)Clock.BeginOf((int)role.Counts.Ever(CardSince) + Week) - 1,
                NowDay = today,
                IsBuyWeekCard = (byte)(today > 0 ? 1 : 0),
                XinChunWeekCardList =
                [
                    .. all.Select(day => new CSXinChunWeekCardEntry
                    {
                        Days = day.Days,
                        State = (byte)(
                            today == 0 ? SignInStateType.SIGNIN_STATE_CANNOT
                            : role.Counts.Ever(Key(role, day)) > 0 ? SignInStateType.SIGNIN_STATE_DONE
                            : today >= day.Days ? SignInStateType.SIGNIN_STATE_CAN
                            : SignInStateType.SIGNIN_STATE_CANNOT
                        ),
                    }),
                ],
            }
        );
    }
}
