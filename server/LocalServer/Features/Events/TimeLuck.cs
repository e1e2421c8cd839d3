using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Ten bags hang on a rack, and the player says what each holds. Whoever draws opens one of them, or ten times one.</summary>
static class TimeLuck
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_TIME_LUCK_ACT;
    const string Opened = "opened",
        Seen = "seen",
        Book = "lucky bags",
        Bags = "bags";
    const int MostTold = 12;

    static readonly Fee s_fee = new(Ticket: 240751, One: 30, Many: 270, Times: 10);

    /// <param name="Func">Not offered while this function is closed; 0: always.</param>
    sealed record Filling(uint Pool, uint Id, CSBootyAwardList Awards, FuncType Func = 0);

    /// <summary>An entry in the list of rare wins.</summary>
    public sealed record Winner(uint At, string Name, int Kind, int Item, int Count);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_TIME_LUCK_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.ShownRunOf(Type) is not { } run)
                return;
            TellPlan(player);
            Tell(player);
            player.Push(Told(Winners(player.Server, run, [])));
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSTimeLuckActClickReq, CSTimeLuckActClickRes>(
            (_, counts, _, _) =>
            {
                counts.Of[Seen] = 1;
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSTimeLuckActChooseAwardReq, CSTimeLuckActChooseAwardRes>(Choose);
        rules.On<CSTimeLuckActLotteryReq, CSTimeLuckActLotteryRes>(Open);
        rules.Claim<CSTimeLuckActRecvAwardReq, CSTimeLuckActRecvAwardRes, CSTimeLuckProgressCfgEntry>(
            Boxes,
            (q, box) => box.LotteryCnt == q.LotteryCnt,
            (_, counts, box) => new(Key(box), counts.Ever(Opened) >= box.LotteryCnt, box.BootyAwardList.AwardItem)
        );
    }

    static IReadOnlyList<Prize> Rack(Player player) => player.Server.Authored.List<Prize>("TimeLuck");

    static IReadOnlyList<CSTimeLuckProgressCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSTimeLuckProgressCfgEntry>("TimeLuckBoxes");

    static IEnumerable<Filling> Fillings(Player player) =>
        player
            .Server.Authored.List<Filling>("TimeLuckFillings")
            .Where(filling => filling.Func == 0 || FuncOpen.IsOpen(player.Role!, player.Server, filling.Func));

    static string Key(CSTimeLuckProgressCfgEntry box) => $"box {box.LotteryCnt}";

    static string Key(Prize bag) => $"filling {bag.Id}";

    // ---- what hangs there
    /// <summary>Bags that the player has not filled hold whatever lies next: nothing hangs there twice, and none is empty.</summary>
    static Dictionary<uint, Filling> Filled(Player player, Tally counts)
    {
        var offered = Fillings(player).ToList();
        var filled = new Dictionary<uint, Filling>();
        foreach (var bag in Rack(player))
            if (
                offered.Find(filling => filling.Pool == bag.Pool && filling.Id == counts.Ever(Key(bag))) is { } own
                && !filled.ContainsValue(own)
            )
                filled[bag.Id] = own;
        foreach (var bag in Rack(player))
            if (!filled.ContainsKey(bag.Id))
                filled[bag.Id] = offered.First(filling => filling.Pool == bag.Pool && !filled.ContainsValue(filling));
        return filled;
    }

    static Refusal Choose(Player player, Tally counts, CSTimeLuckActChooseAwardReq q, CSTimeLuckActChooseAwardRes reply)
    {
        var (rack, filled) = (Rack(player), Filled(player, counts));
        foreach (var choice in q.ChooseDataList.Take((int)q.ChooseDataCnt))
        {
            if (
                rack.FirstOrDefault(bag => bag.Id == choice.GridID) is not { } bag
                || Fillings(player).FirstOrDefault(filling => filling.Pool == bag.Pool && filling.Id == choice.BootyID) is not { } wanted
            )
                return Refusal.NotAllowed;
            filled[bag.Id] = wanted;
        }
        if (filled.Values.Distinct().Count() < filled.Count)
            return Refusal.NotAllowed;
        foreach (var bag in rack)
            counts.Of[Key(bag)] = filled[bag.Id].Id;
        return Refusal.None;
    }

    static Refusal Open(Player player, Tally counts, CSTimeLuckActLotteryReq q, CSTimeLuckActLotteryRes reply)
    {
        if (!s_fee.Allows(q.LotteryCnt))
            return Refusal.NotAllowed;
        if (!s_fee.Pay(player.Role!, counts, q.LotteryCnt))
            return Refusal.NotEnough;
        var filled = Filled(player, counts);
        List<Prize> hits =
        [
            .. Enumerable
                .Range(0, (int)q.LotteryCnt)
                .Select(_ => Draws.Next(Rack(player), counts, Bags))
                .Select(bag => bag with { Awards = filled[bag.Id].Awards }),
        ];
        counts.Add(Opened, hits.Count);
        reply.HitGridData = new() { HitGridList = [.. hits.Select(bag => bag.Id)] };
        reply.BootyAwardList = Draws.Grant(player, hits);
        var rare = hits.Where(bag => bag.Grade >= PrizeGrade.Rare)
            .Select(bag => bag.Awards.AwardItem[0])
            .Select(award => new Winner(Clock.Now, player.Role!.Name, award.AwardItemType, award.AwardItemID, award.AwardItemCnt))
            .ToList();
        if (rare.Count == 0)
            return Refusal.None;
        Player.PushAll(player.Server.Sessions.AllPresent(), Told(Winners(player.Server, player.ShownRunOf(Type)!, rare)));
        return Refusal.None;
    }

    // ---- rare wins
    /// <summary>The last ones, newest last. Residents have been there from the first hour on.</summary>
    static List<Winner> Winners(Server server, CSActivityOpenEntry run, List<Winner> more)
    {
        const int apart = 1260,
            first = 3,
            redBags = 2;
        uint since = Calendar.BeginForAll(server, run);
        lock (server.People.Lock)
        {
            var known = (server.Accounts.Shared<List<Winner>>(Book) ?? [])
                .Where(one => one.At >= since)
                .Concat(more)
                .TakeLast(MostTold)
                .ToList();
            if (more.Count > 0)
                server.Accounts.Share(Book, known);
            var rare = server
                .Authored.List<Filling>("TimeLuckFillings")
                .Where(filling => filling.Pool == redBags)
                .Select(filling => filling.Awards.AwardItem[0])
                .ToList();
            var residents = server
                .People.Residents.Select(
                    (resident, i) =>
                        (
                            resident.Name,
                            At: since + (uint)(apart * i),
                            Won: rare[(i * first + (int)(since / Clock.DaySeconds)) % rare.Count]
                        )
                )
                .Where(one => one.At <= Clock.Now)
                .Select(one => new Winner(one.At, one.Name, one.Won.AwardItemType, one.Won.AwardItemID, one.Won.AwardItemCnt));
            return [.. residents.Concat(known).OrderBy(one => one.At).TakeLast(MostTold)];
        }
    }

    static CSNotifyGlobalTimeLuckActData Told(List<Winner> winners) =>
        new()
        {
            GlobalDataList =
            [
                .. winners.Select(one => new CSGlobalTimeLuckActDataEntry
                {
                    Name = one.Name,
                    AwardList = Rewards.List([
                        new()
                        {
                            AwardItemType = one.Kind,
                            AwardItemID = one.Item,
                            AwardItemCnt = one.Count,
                        },
                    ]),
                }),
            ],
        };

    // ---- what the client hears
    static void TellPlan(Player player)
    {
        var (rack, boxes) = (Rack(player), Boxes(player));
        CSTimeLuckActAwardPoolCfgEntry[] pools =
        [
            .. Fillings(player)
                .GroupBy(filling => filling.Pool)
                .Select(pool => new CSTimeLuckActAwardPoolCfgEntry
                {
                    AwardPoolID = pool.Key,
                    BootyAwardCfgList =
                    [
                        .. pool.Select(filling => new CSTimeLuckActBootyAwardEntry
                        {
                            BootyID = filling.Id,
                            BootyAwardList = filling.Awards,
                        }),
                    ],
                }),
        ];
        player.Push(
            new CSNotifyTimeLuckActCfg
            {
                FreeTimeInerval = (uint)s_fee.FreeInterval,
                BaseCfgList =
                [
                    .. rack.Select(bag => new CSTimeLuckActBaseCfgEntry
                    {
                        GridID = bag.Id,
                        AwardType = bag.Pool,
                        AwardPoolID = bag.Pool,
                        ShowRate = Rate(bag, rack),
                    }),
                ],
                AwardPoolCfgList = pools,
                ProgressAwardCfgList = [.. boxes],
                LotteryTypeCfgList = [Price(1, s_fee.One), Price(s_fee.Times, s_fee.Many)],
            }
        );
    }

    /// <summary>Of all bags, whatever may lie in them.</summary>
    static string Rate(Prize bag, IEnumerable<Prize> rack) =>
        Draws.Chance(bag with { Pool = 0 }, rack.Select(other => other with { Pool = 0 }));

    static CSTimeLuckLotteryTypeCfgEntry Price(uint times, uint diamonds) =>
        new()
        {
            LotteryCnt = times,
            MoneyType = (int)s_fee.Money,
            MoneyCnt = (int)diamonds,
            ItemID = (int)s_fee.Ticket,
            ItemCnt = (int)times,
        };

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        CSTimeLuckActBaseDataEntry[] bags =
        [
            .. Filled(player, counts)
                .OrderBy(bag => bag.Key)
                .Select(bag => new CSTimeLuckActBaseDataEntry
                {
                    GridID = bag.Key,
                    BootyID = bag.Value.Id,
                    BootyAwardList = bag.Value.Awards,
                }),
        ];
        CSTimeLuckProgressEntry[] boxes =
        [
            .. Boxes(player)
                .Where(box => counts.Ever(Opened) >= box.LotteryCnt)
                .Select(box => new CSTimeLuckProgressEntry
                {
                    LotteryCnt = box.LotteryCnt,
                    CompleteTime = 1,
                    HaveReceive = (byte)(counts.Ever(Key(box)) > 0 ? 1 : 0),
                }),
        ];
        player.Push(
            new CSNotifyTimeLuckActData
            {
                IsTotal = 1,
                AllLotteryCnt = (uint)counts.Ever(Opened),
                LuckValue = (uint)counts.Ever($"{Bags} since best"),
                LastFreeTime = s_fee.LastFree(counts),
                IsClick = (byte)counts.Ever(Seen),
                BaseDataList = bags,
                ProgressAwardDataList = boxes,
            }
        );
    }
}
