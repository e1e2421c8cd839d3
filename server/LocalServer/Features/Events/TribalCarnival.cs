using LocalServer.Players;
using static net.TribalCarnivalLoginStatus;
using static ResDef.CurrencyType;

namespace LocalServer.Features;

/// <summary>A week of drums: a gift for each day, tickets that pay for beats, packs, and a stall that takes rattles.</summary>
static class TribalCarnival
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT;
    const CurrencyType Ticket = CURRENCY_TRIBAL_CARNIVAL_LOOTERY_TICKET,
        Rattle = CURRENCY_TRIBAL_CARNIVAL_EXCHANGE_SCORE;
    const int LatePrice = 20,
        DiamondsPerTicket = 100,
        DiamondsPerRattle = 10;
    const string Beats = "beats",
        SinceGrand = "since the grand prize",
        Tickets = "tickets for diamonds",
        Rattles = "rattles for diamonds",
        Begun = "begun",
        SeenPacks = "seen packs";

    /// <param name="Sure">With which beat it comes at the latest; 0: whenever it likes.</param>
    sealed record Prize(int Id, uint Weight, int Sure, CSBootyAwardList Awards);

    /// <param name="Boxes">What each may hold; an option's number is its place.</param>
    sealed record Pack(int Id, string Name, int Limit, CurrencyType Money, int Price, CSBootyAwardList[][] Boxes)
    {
        public string Key => $"pack {Id}";

        /// <summary>Counted over all packs: only the number goes over the wire.</summary>
        public int BoxId(int at) => Id * 10 + at;

        public string Pick(int at) => $"box {BoxId(at)}";

        /// <summary>0: nothing was chosen yet.</summary>
        public int Picked(int at, Tally counts) => Boxes[at].Length == 1 ? 1 : (int)counts.Ever(Pick(at));
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_TRIBAL_CARNIVAL);
        game.Open(Type);
        game.Entered += Begin;
        game.Changed += player =>
        {
            if (player.ShownRunOf(Type) is not { } run || player.Role is not { } role)
                return;
            if (Spend(role, role.CountsIn(run)))
                player.Save();
            if (
                role.HasNews(
                    "drums",
                    Chores(player).Sum(chore => chore.Progress(role, role.CountsIn(run))),
                    role.Held(Ticket),
                    role.Held(Rattle)
                )
            )
                Tell(player);
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSTribalCarnivalSuppSignReq, CSTribalCarnivalSuppSignRes>(
            (player, counts, q, _) =>
            {
                if (q.LoginDay < 1 || q.LoginDay >= Day(player) || Days(player).All(day => day.LoginDays != q.LoginDay))
                    return Refusal.NotAllowed;
                if (State(counts, q.LoginDay) != Missed)
                    return Refusal.TakenAlready;
                if (!player.Role!.Pay(CURRENCY_DIAMOND, LatePrice))
                    return Refusal.NotEnough;
                counts.Add(Came(q.LoginDay));
                return Refusal.None;
            },
            lingers: true
        );
        rules.Claim<CSTribalCarnivalRecvSignReq, CSTribalCarnivalRecvSignRes, CSTCLoginCfgEntry>(
            Days,
            (q, day) => day.LoginDays == q.LoginDay,
            (_, counts, day) => new(Key(day), counts.Ever(Came(day.LoginDays)) > 0, day.BootyAwardList.AwardItem)
        );
        rules.Claim<CSTribalCarnivalRecvTaskReq, CSTribalCarnivalRecvTaskRes, Chore>(
            Chores,
            (q, chore) => chore.Id == q.TaskID,
            (player, counts, chore) => chore.Claim(player.Role!, counts)
        );
        rules.Claim<CSTribalCarnivalMilestoneReq, CSTribalCarnivalMilestoneRes, CSTCMilestoneCfgEntry>(
            Boxes,
            (q, box) => box.Milestone == q.Milestone,
            (_, counts, box) => new(Key(box), counts.Ever(Beats) >= box.Milestone, box.BootyList.AwardItem)
        );
        game.Debts[Type].Use = BeatRest;
        rules.On<CSTribalCarnivalLotteryReq, CSTribalCarnivalLotteryRes>(Beat, lingers: true); // days and tasks still pay with tickets
        rules.On<CSTribalCarnivalSetBootyBoxReq, CSTribalCarnivalSetBootyBoxRes>(
            (player, counts, q, _) =>
            {
                if (Packs(player).FirstOrDefault(pack => pack.Id == q.GiftID) is not { } pack)
                    return Refusal.NotAllowed;
                int at = q.BootyBoxID - pack.BoxId(0);
                if (at < 0 || at >= pack.Boxes.Length || pack.Boxes[at].Length == 1 || q.BootyID < 1 || q.BootyID > pack.Boxes[at].Length)
                    return Refusal.NotAllowed;
                counts.Of[pack.Pick(at)] = q.BootyID;
                return Refusal.None;
            }
        );
        rules.On<CSTribalCarnivalBuyGiftReq, CSTribalCarnivalBuyGiftRes>(
            (player, counts, q, reply) =>
            {
                if (Packs(player).FirstOrDefault(pack => pack.Id == q.GiftID) is not { } pack)
                    return Refusal.NotAllowed;
                if (counts.Ever(pack.Key) >= pack.Limit)
                    return Refusal.NoneLeft;
                var picks = pack.Boxes.Select((_, at) => pack.Picked(at, counts)).ToList();
                if (picks.Contains(0))
                    return Refusal.NotAllowed;
                if (!player.Role!.Pay(pack.Money, pack.Price))
                    return Refusal.NotEnough;
                counts.Add(pack.Key);
                reply.BootyAwardList = Rewards.Grant(player, pack.Boxes.SelectMany((options, at) => options[picks[at] - 1].AwardItem));
                return Refusal.None;
            }
        );
        rules.On<CSTribalCarnivalExchangeReq, CSTribalCarnivalExchangeRes>(
            (player, counts, q, reply) =>
            {
                if (q.iCnt < 1 || Goods(player).FirstOrDefault(goods => goods.BootyID == q.iBootyID) is not { } goods)
                    return Refusal.NotAllowed;
                if (q.iCnt > goods.ExchangeCnt - counts.Ever(Key(goods)))
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay(Rattle, (long)goods.NeedScore * q.iCnt))
                    return Refusal.NotEnough;
                counts.Add(Key(goods), q.iCnt);
                reply.BootyAwardList = Rewards.Grant(
                    player,
                    Rewards.Join(Enumerable.Repeat(goods.BootyList.AwardItem, q.iCnt).SelectMany(awards => awards))
                );
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSTribalCarnivalClickGiftReq, CSTribalCarnivalClickGiftRes>(
            (_, counts, _, _) =>
            {
                counts.Add(SeenPacks);
                return Refusal.None;
            },
            lingers: true
        );
    }

    static Refusal Beat(Player player, Tally counts, CSTribalCarnivalLotteryReq q, CSTribalCarnivalLotteryRes reply)
    {
        if (q.LotteryCnt is not (1 or 5))
            return Refusal.NotAllowed;
        if (!player.Role!.Pay(Ticket, q.LotteryCnt))
            return Refusal.NotEnough;
        var drawn = Beat(player, counts, q.LotteryCnt);
        reply.HitGridData = new() { HitGridCnt = q.LotteryCnt, HitGridList = [.. drawn.Select(prize => (uint)prize.Id)] };
        reply.BootyAwardList = Rewards.Grant(player, Rewards.Join(drawn.SelectMany(prize => prize.Awards.AwardItem)));
        return Refusal.None;
    }

    static List<Prize> Beat(Player player, Tally counts, uint times)
    {
        var prizes = Prizes(player).ToList();
        int sure = prizes.Max(prize => prize.Sure);
        counts.Add(Beats, times);
        return
        [
            .. Enumerable
                .Range(0, (int)times)
                .Select(_ => Lot.Draw(prizes, prize => prize.Weight, prize => prize.Sure > 0, sure, counts, SinceGrand)),
        ];
    }

    /// <summary>Tickets are good for these drums only: those that are left are beaten for him. Rattles fall silent.</summary>
    static IEnumerable<CSBootyAwardItem> BeatRest(Player player, Tally counts, IReadOnlyList<CSBootyAwardItem> left)
    {
        const int ticket = (int)BootyItemType.BOOTY_ITEM_TYPE_TRIBAL_CARNIVAL_LOOTERY_TICKET,
            rattle = (int)BootyItemType.BOOTY_ITEM_TYPE_TRIBAL_CARNIVAL_EXCHANGE_SCORE;
        long tickets = player.Role!.Held(Ticket) + left.Where(award => award.AwardItemType == ticket).Sum(award => award.AwardItemCnt);
        player.Role.Purse.Remove(Ticket);
        return left.Concat(Beat(player, counts, (uint)tickets).SelectMany(prize => prize.Awards.AwardItem))
            .Where(award => award.AwardItemType is not (ticket or rattle));
    }

    static IReadOnlyList<CSTCLoginCfgEntry> Days(Player player) =>
        player.InDaysOf(Type, player.Server.Authored.List<CSTCLoginCfgEntry>("TribalCarnivalDays"), day => day.LoginDays);

    static IReadOnlyList<Chore> Chores(Player player) => player.Server.Authored.List<Chore>("TribalCarnivalChores");

    static IReadOnlyList<Prize> Prizes(Player player) => player.Server.Authored.List<Prize>("TribalCarnivalPrizes");

    static IReadOnlyList<CSTCMilestoneCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSTCMilestoneCfgEntry>("TribalCarnivalBoxes");

    static IReadOnlyList<Pack> Packs(Player player) => player.Server.Authored.List<Pack>("TribalCarnivalPacks");

    static IReadOnlyList<CSTCExchangeAwardCfgEntry> Goods(Player player) =>
        player.Server.Authored.List<CSTCExchangeAwardCfgEntry>("TribalCarnivalGoods");

    static string Came(int day) => $"came {day}";

    static string Key(CSTCLoginCfgEntry day) => $"day {day.LoginDays}";

    static string Key(CSTCMilestoneCfgEntry box) => $"beats {box.Milestone}";

    static string Key(CSTCExchangeAwardCfgEntry goods) => $"goods {goods.BootyID}";

    static int Day(Player player) => player.ShownRunOf(Type) is { } run ? Calendar.DayIn(run) : 0;

    static TribalCarnivalLoginStatus State(Tally counts, int day) =>
        counts.Ever($"day {day}") > 0 ? Taken
        : counts.Ever(Came(day)) > 0 ? Ready
        : Missed;

    /// <summary>Diamonds that went anywhere bring tickets and rattles along.</summary>
    static bool Spend(Role role, Tally counts)
    {
        long spent = Chore.Since(role, counts, Deed.SpendDiamonds);
        return Bring(Ticket, Tickets, spent / DiamondsPerTicket) | Bring(Rattle, Rattles, spent / DiamondsPerRattle);

        bool Bring(CurrencyType money, string what, long earned)
        {
            long more = earned - counts.Ever(what);
            if (more <= 0)
                return false;
            counts.Add(what, more);
            role.Earn(money, (uint)more);
            return true;
        }
    }

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var role = player.Role!;
        var counts = player.Role!.CountsIn(run);
        var days = Days(player);
        var prizes = Prizes(player);
        var packs = Packs(player);
        if (counts.Ever(Begun) == 0)
        {
            counts.Add(Begun);
            foreach (var money in (CurrencyType[])[Ticket, Rattle])
                role.Purse.Remove(money); // of the last drums
        }
        Chore.Begin(role, counts, Chores(player).Select(chore => chore.Deed).Append(Deed.SpendDiamonds));
        if (Calendar.IsOn(run) && counts.Ever(Came(Day(player))) == 0)
            counts.Add(Came(Day(player)));
        long weights = prizes.Sum(prize => prize.Weight);
        CSTCGiftBootyCfgEntry[] boxes =
        [
            .. packs.SelectMany(pack =>
                pack.Boxes.Select(
                    (options, at) =>
                        new CSTCGiftBootyCfgEntry
                        {
                            BootyBoxID = pack.BoxId(at),
                            BootyBoxType = (int)(options.Length > 1 ? ItemBoxType.Chosen : ItemBoxType.Fixed),
                            BootyList =
                            [
                                .. options.Select(
                                    (awards, i) => new CSTCGiftBootyAwardCfgEntry { BootyID = i + 1, BootyAwardList = awards }
                                ),
                            ],
                        }
                )
            ),
        ];
        CSTCParamCfg[] prices =
        [
            new() { FuncID = (int)TribalCarnivalParam.RESIGN_DIAMOND_NUM, FuncValue = LatePrice },
            new() { FuncID = (int)TribalCarnivalParam.DIAMOND_TO_LOTTERY, FuncValue = DiamondsPerTicket },
            new() { FuncID = (int)TribalCarnivalParam.DIAMOND_TO_SCORE, FuncValue = DiamondsPerRattle },
        ];
        player.Push(
            new CSNotifyTribalCarnivalCfg
            {
                LoginCfg = new() { LoginDayList = [.. days] },
                GiftCfg = new()
                {
                    GiftList =
                    [
                        .. packs.Select(pack => new CSTCGiftCfgEntry
                        {
                            GiftID = pack.Id,
                            GiftName = pack.Name,
                            LimitBuyCnt = pack.Limit,
                            CurrencyID = (int)pack.Money,
                            CurrencyCnt = pack.Price,
                            BootyBoxList = [.. pack.Boxes.Select((_, at) => pack.BoxId(at))],
                        }),
                    ],
                    BootyBoxList = boxes,
                },
                LotteryCfg = new()
                {
                    GridList =
                    [
                        .. prizes.Select(prize => new CSTCLotteryCfgEntry
                        {
                            GridID = prize.Id,
                            BootyList = prize.Awards,
                            MaxLotterCnt = prize.Sure,
                            ShowWeight = $"{100m * prize.Weight / weights:0.#}%",
                        }),
                    ],
                    MilestoneList = [.. Boxes(player)],
                    TaskList =
                    [
                        .. Chores(player)
                            .Select(
                                (chore, i) =>
                                    new CSTCTaskCfgEntry
                                    {
                                        TaskID = (int)chore.Id,
                                        SortNO = i + 1,
                                        Desc = chore.Words,
                                        BootyList = chore.Awards,
                                        MaxProgress = chore.Count,
                                    }
                            ),
                    ],
                },
                ExchangeBootyCfg = new() { AwardList = [.. Goods(player)] },
                ParamList = prices,
            }
        );
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts, packs) = (player.Role!, player.Role!.CountsIn(run), Packs(player));
        CSTCLoginEntry[] days =
        [
            .. Days(player)
                .Where(day => day.LoginDays <= Day(player))
                .Select(day => new CSTCLoginEntry { LoginDay = day.LoginDays, Status = (byte)State(counts, day.LoginDays) }),
        ];
        CSTCMilestoneEntry[] boxes =
        [
            .. Boxes(player)
                .Select(box => new CSTCMilestoneEntry
                {
                    Milestone = box.Milestone,
                    HaveReceive = (byte)(counts.Ever(Key(box)) > 0 ? 1 : 0),
                }),
        ];
        CSTCTaskEntry[] chores =
        [
            .. Chores(player)
                .Select(chore => new CSTCTaskEntry
                {
                    TaskID = (int)chore.Id,
                    Progress = (int)chore.Progress(role, counts),
                    MaxProgress = (int)chore.Count,
                    CompleteTime = chore.Progress(role, counts) >= chore.Count ? (int)Clock.Now : 0,
                    HaveReceive = (byte)(counts.Ever(chore.Key) > 0 ? 1 : 0),
                }),
        ];
        CSTCExchangeBootyEntry[] goods =
        [
            .. Goods(player)
                .Select(goods => new CSTCExchangeBootyEntry { BootyID = goods.BootyID, ExchangeCnt = (int)counts.Ever(Key(goods)) }),
        ];
        player.Push(
            new CSNotifyTribalCarnivalData
            {
                bIsAll = 1,
                bGfitRed = (byte)(counts.Ever(SeenPacks) == 0 ? 1 : 0),
                LoginData = new() { LoginSignList = days },
                GiftData = new()
                {
                    GiftList =
                    [
                        .. packs.Select(pack => new CSTCGiftEntry
                        {
                            GiftID = pack.Id,
                            BuyCnt = (int)counts.Ever(pack.Key),
                            BootyBoxList =
                            [
                                .. pack.Boxes.Select(
                                    (options, at) =>
                                        new CSTCGiftBootyEntry
                                        {
                                            BootyBoxID = pack.BoxId(at),
                                            BootyList = pack.Picked(at, counts) is > 0 and var pick ? options[pick - 1] : new(),
                                        }
                                ),
                            ],
                        }),
                    ],
                },
                LotteryData = new()
                {
                    LotteryTicket = (int)role.Held(Ticket),
                    AllLotteryCnt = (int)counts.Ever(Beats),
                    Mileage = (int)counts.Ever(SinceGrand),
                    MilestoneList = boxes,
                    TaskList = chores,
                },
                ExchangeBootyData = new() { ExchangeScore = (int)role.Held(Rattle), ExchangeBootyList = goods },
            }
        );
    }
}
