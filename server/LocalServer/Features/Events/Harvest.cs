using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// A week of harvest: ears of wheat are offered for what hangs in a
/// wreath; days with a top-up, a market that changes daily, and tasks.
/// </summary>
static class Harvest
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR;
    const int Ear = 240931,
        ChargePerEar = 60,
        CopperPerEar = 2000,
        DiamondsPerYuan = 10;
    const string SinceGrand = "since the grand prize",
        Offerings = "offerings",
        Turned = "turned into ears",
        BeforeCharge = "before charge",
        Last = "last gift",
        Begun = "begun",
        Needed = "days for the last gift",
        Called = "called to the market";

    /// <param name="Sure">With which offering it comes at the latest; 0: whenever it likes.</param>
    sealed record Prize(uint Id, uint Weight, int Sure, CSBootyAwardList Awards);

    /// <summary>For so many days with a top-up.</summary>
    sealed record LastGift(int Days, CSBootyAwardList Awards);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_HARVEST_ALTAR);
        game.Open(Type);
        game.Entered += Begin;
        game.Progressed += player =>
        {
            if (player.ShownRunOf(Type) is { } run && player.Role is { } role && role.HasNews("harvest", Charged(role, role.CountsIn(run))))
                Tell(player);
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSHarvestLotteryLotteryReq, CSHarvestLotteryLotteryRes>(
            (player, counts, q, reply) =>
            {
                if (q.Count is not (1 or 5))
                    return Refusal.NotAllowed;
                if (!player.Role!.Pay(Ear, q.Count))
                    return Refusal.NotEnough;
                var drawn = Offer(player, counts, q.Count);
                reply.HitList = new() { HitCnt = q.Count, CellList = [.. drawn.Select(prize => prize.Id)] };
                reply.BootyList = Rewards.Grant(player, Rewards.Join(drawn.SelectMany(prize => prize.Awards.AwardItem)));
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSHarvestWheatConvertReq, CSHarvestWheatConvertRes>(
            (player, counts, _, reply) =>
            {
                int ears = Turn(player, counts);
                if (ears == 0)
                    return Refusal.NotEnough;
                reply.BootyList = Rewards.Grant(player, Ears(ears));
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSHarvestBuyReq, CSHarvestBuyRes>(
            (player, counts, q, reply) =>
            {
                if (Market(player).FirstOrDefault(goods => goods.ID == q.ID) is not { } goods || goods.Period > Day(player))
                    return Refusal.NotAllowed;
                if (counts.Ever(Key(goods)) >= goods.Limit)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay((CurrencyType)goods.CurrencyType, goods.Period == Day(player) ? goods.SpecialPrice : goods.Price))
                    return Refusal.NotEnough;
                counts.Add(Key(goods));
                reply.BootyList = Rewards.Grant(player, goods.BootyList.AwardItem);
                return Refusal.None;
            }
        );
        game.OweDay(
            (player, day) => ActivityTasks.OfLastDay(player, Type, day).Select(task => task with { Awards = task.Awards.Select(Sold) })
        );
        game.Owe(Type, (player, counts) => Ears(Turn(player, counts)));
        game.Owe(Type, (player, counts) => ActivityTasks.TakeRest(player, Type, counts));
        game.Debts[Type].Use = OfferRest;
        rules.Claim<CSHarvestChargeAwardReq, CSHarvestChargeAwardRes, CSHarvestAccChargeConfig>(
            Days,
            (q, day) => day.Days == q.Day,
            (_, counts, day) => new(Key(day), counts.Ever(Paid(day.Days)) >= day.AccCharge, day.BootyList.AwardItem)
        );
        rules.Claim<CSHarvestBigAwardReq, CSHarvestBigAwardRes, LastGift>(
            player => [OfAll(player)],
            (_, _) => true,
            (player, counts, last) =>
                new(
                    Last,
                    Days(player).Count(day => counts.Ever(Paid(day.Days)) >= day.AccCharge)
                        >= counts.Of.GetValueOrDefault(Needed, last.Days),
                    last.Awards.AwardItem
                )
        );
    }

    static List<Prize> Offer(Player player, Tally counts, int ears)
    {
        var prizes = Prizes(player).ToList();
        counts.Add(Offerings, ears);
        return
        [
            .. Enumerable
                .Range(0, ears)
                .Select(_ => Lot.Draw(prizes, prize => prize.Weight, prize => prize.Sure > 0, Sure(player), counts, SinceGrand)),
        ];
    }

    static CSBootyAwardItem[] Ears(int count) =>
        count == 0
            ? []
            :
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = Ear,
                    AwardItemCnt = count,
                },
            ];

    static bool IsEar(CSBootyAwardItem award) => award is { AwardItemType: (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS, AwardItemID: Ear };

    /// <summary>A letter may be opened when there is no harvest any more: it brings copper instead of ears.</summary>
    static CSBootyAwardItem Sold(CSBootyAwardItem award) =>
        IsEar(award)
            ? new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = award.AwardItemCnt * CopperPerEar }
            : award;

    /// <summary>Ears are worth nothing after the harvest. Now and then the wreath gives some more of them.</summary>
    static IEnumerable<CSBootyAwardItem> OfferRest(Player player, Tally counts, IReadOnlyList<CSBootyAwardItem> left)
    {
        var all = left.ToLookup(IsEar);
        return all[true].Any()
            ? OfferRest(
                player,
                counts,
                [
                    .. all[false],
                    .. Offer(player, counts, all[true].Sum(ears => ears.AwardItemCnt)).SelectMany(prize => prize.Awards.AwardItem),
                ]
            )
            : left;
    }

    /// <summary>Top-ups that were not turned into ears yet.</summary>
    static int Turn(Player player, Tally counts)
    {
        int ears = (int)(Unturned(player.Role!, counts) / ChargePerEar);
        if (ears > 0)
            counts.Add(Turned, ears * ChargePerEar);
        return ears;
    }

    static IReadOnlyList<Prize> Prizes(Player player) => player.Server.Authored.List<Prize>("HarvestPrizes");

    static IReadOnlyList<CSHarvestAccChargeConfig> Days(Player player) =>
        player.InDaysOf(Type, player.Server.Authored.List<CSHarvestAccChargeConfig>("HarvestDays"), day => day.Days);

    static IReadOnlyList<CSHarvestAltarMarketCfgEntry> Market(Player player) =>
        player.InDaysOf(Type, player.Server.Authored.List<CSHarvestAltarMarketCfgEntry>("HarvestMarket"), goods => goods.Period);

    static LastGift OfAll(Player player) => player.Server.Authored.List<LastGift>("HarvestLast")[0];

    static int Sure(Player player) => Prizes(player).Max(prize => prize.Sure);

    static string Paid(int day) => $"paid {day}";

    static string Key(CSHarvestAccChargeConfig day) => $"day {day.Days}";

    static string Key(CSHarvestAltarMarketCfgEntry goods) => $"goods {goods.ID}";

    static int Day(Player player) => player.ShownRunOf(Type) is { } run ? Clock.Day - Clock.DayOf(run.OpenTime) + 1 : 0;

    // ---- what was topped up, counted in diamonds; vouchers count at their worth
    static long Charged(Role role, Tally counts) => counts.Grown(BeforeCharge, role.Counts.Ever(Charges.ChargedMoney)) * DiamondsPerYuan;

    static long Unturned(Role role, Tally counts) => Charged(role, counts) - counts.Ever(Turned);

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var role = player.Role!;
        var counts = player.Role!.CountsIn(run);
        var prizes = Prizes(player);
        var days = Days(player);
        var market = Market(player);
        if (counts.Ever(Begun) == 0)
        {
            counts.Add(Begun);
            role.Add(Ear, -role.Items.GetValueOrDefault((uint)Ear)); // of the last harvest
        }
        // who begins to play in the middle of the week needs all that is left of it
        int needed = Math.Min(OfAll(player).Days, days.Count);
        counts.Of[Needed] = needed;
        if (counts.Ever(Called) == 0 && FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_HARVEST_ALTAR))
        {
            counts.Add(Called);
            RedNode.Set(player, RedNodeType.RedNodeTypeClickHarvestMarket);
        }
        long weights = prizes.Sum(prize => prize.Weight);
        player.PushShared(
            () =>
                new CSHarvestAltarParamCfg
                {
                    HarvestItemID = Ear,
                    HarvestConvertStandard = ChargePerEar,
                    HarvestFinalAward = OfAll(player).Awards.AwardItem[0].AwardItemID,
                    HarvestAccChargeDays = needed,
                    AccChargeBigAwardBootyList = OfAll(player).Awards,
                },
            needed
        );
        player.PushShared(() =>
            new CSHarvestLotteryCellCfg
            {
                CfgList =
                [
                    .. prizes.Select(prize => new CSHarvestLotteryCellEntry
                    {
                        CellID = prize.Id,
                        BootyList = prize.Awards,
                        ShowRate = $"{100m * prize.Weight / weights:0.#}%",
                        IsFinalReward = (byte)(prize.Sure > 0 ? 1 : 0),
                    }),
                ],
            }
        );
        player.PushShared(() => new CSHarvestAccChargeCfgData { CfgList = [.. days] }, days.Count);
        player.PushShared(() => new CSHarvestAltarMarketCfgData { CfgList = [.. market] }, market.Count);
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        long charged = Charged(role, counts);
        if (Calendar.IsOn(run))
            counts.Of[Paid(Day(player))] = charged - Enumerable.Range(1, Day(player) - 1).Sum(day => counts.Ever(Paid(day)));
        CSHarvestAltarMarketGoodsEntry[] bought =
        [
            .. Market(player).Select(goods => new CSHarvestAltarMarketGoodsEntry { ID = goods.ID, BuyCnt = (int)counts.Ever(Key(goods)) }),
        ];
        CSHarvestChargeEntry[] days =
        [
            .. Days(player)
                .Where(day => day.Days <= Day(player))
                .Select(day => new CSHarvestChargeEntry
                {
                    Day = (uint)day.Days,
                    DayCharge = (uint)counts.Ever(Paid(day.Days)),
                    IsDraw = (byte)(counts.Ever(Key(day)) > 0 ? 1 : 0),
                }),
        ];
        player.Push(
            new CSNotifyHarvestData
            {
                CSDataType = (uint)HarvestDataType.All,
                ActivityOpenTime = run.OpenTime,
                ActivityEndTime = run.EndTime,
                ActivitySubID = (uint)run.ActivityID,
                HarvestAltarMarket = new() { ItemList = bought },
                HarvestLotteryData = new()
                {
                    TotalLotteryCnt = (uint)counts.Ever(Offerings),
                    UnConvertCharge = (uint)Unturned(role, counts),
                    GuaranteedCnt = (uint)Math.Max(1, Sure(player) - counts.Ever(SinceGrand)),
                },
                HarvestAltarChargeData = new() { ChargeList = days, IsDrawBigAward = (byte)(counts.Ever(Last) > 0 ? 1 : 0) },
            }
        );
    }
}
