using System.Globalization;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The player says what he digs for, then breaks the ground cell by cell until it turns up. Below it lies the next cave.</summary>
static class DongFuXunBao
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_CAVE_TREASURE;
    const uint Pick = 240541;
    const string Digs = "digs",
        Left = "caves left",
        Aim = "aim",
        Found = "found";

    /// <summary>So many cells of one cave hold this.</summary>
    sealed record Find(uint Round, uint Count, CSBootyAwardList Awards);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_CAVE_TREASURE);
        game.Open(Type);
        game.Sales[(int)Type] = new(Sale.While(Type));
        game.Entered += Begin;
        game.Progressed += player =>
        {
            if (
                player.ShownRunOf(Type) is { } run
                && player.Role is { } role
                && role.HasNews(
                    "caves",
                    Chores(player).Sum(chore => chore.Progress(role, role.CountsIn(run))),
                    Packs(player).Sum(pack => Charges.Bought(role, pack))
                )
            )
                Tell(player);
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSCaveTreasureSelectFinalReq, CSCaveTreasureSelectFinalRes>(
            (player, counts, q, _) =>
            {
                if (counts.Ever(Found) > 0 || !Prizes(player).Any(prize => prize.PoolID == q.PoolID && prize.Round <= Round(counts)))
                    return Refusal.NotAllowed;
                counts.Of[Aim] = q.PoolID;
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSCaveTreasureOpenPrizeReq, CSCaveTreasureOpenPrizeRes>(Dig, lingers: true);
        rules.On<CSCaveTreasureEnterNextRoundReq, CSCaveTreasureEnterNextRoundRes>(
            (player, counts, _, _) =>
            {
                if (counts.Ever(Found) == 0)
                    return Refusal.NotAllowed;
                for (uint cell = 0; cell <= Pool(player, counts).Count; cell++)
                    counts.Forget(Key(cell));
                counts.Forget(Aim);
                counts.Forget(Found);
                counts.Add(Left);
                TellTables(player, counts);
                return Refusal.None;
            },
            lingers: true
        );
        rules.On<CSCaveTreasureTaskFinishReq, CSCaveTreasureTaskFinishRes>(
            (player, counts, q, reply) =>
            {
                if (Chores(player).FirstOrDefault(chore => chore.Id == q.TaskID) is not { } chore)
                    return Refusal.NotAllowed;
                if (chore.Price == 0)
                    return Claim.Take(player, counts, [chore.Claim(player.Role!, counts)], reply);
                if (counts.Today(chore.Key) >= chore.Limit)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay(CurrencyType.CURRENCY_DIAMOND, chore.Price))
                    return Refusal.NotEnough;
                counts.Add(chore.Key);
                reply.BootyAwardList = Rewards.Grant(player, chore.Awards.AwardItem);
                return Refusal.None;
            },
            lingers: true
        );
        game.Owe(Type, (player, counts) =>
            Claim.TakeRest(counts, Chores(player).Where(chore => chore.Price == 0).Select(chore => chore.Claim(player.Role!, counts)))
        );
        rules.Claim<CSCaveTreasureOpenCntAwardReq, CSCaveTreasureOpenCntAwardRes, CSCaveTreasureOpenCntCfgEntry>(
            Boxes,
            (q, box) => q.IsAllAward != 0 || box.OpenCnt == q.OpenCnt,
            (_, counts, box) => new(Key(box), counts.Ever(Digs) >= box.OpenCnt, box.BootyList.AwardItem)
        );
    }

    static IReadOnlyList<Find> Finds(Player player) => player.Server.Authored.List<Find>("DongFuXunBaoFinds");

    static IReadOnlyList<CSCaveTreasurePoolCfgEntry> Prizes(Player player) =>
        player.Server.Authored.List<CSCaveTreasurePoolCfgEntry>("DongFuXunBaoPrizes");

    static IReadOnlyList<Chore> Chores(Player player) => player.Server.Authored.List<Chore>("DongFuXunBaoChores");

    static IReadOnlyList<CSCaveTreasureOpenCntCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSCaveTreasureOpenCntCfgEntry>("DongFuXunBaoBoxes");

    static IEnumerable<CSGoodsInfoEntry> Packs(Player player) => Charges.OfKind(player.Server, (int)Type);

    static string Key(uint cell) => $"cell {cell}";

    static string Key(CSCaveTreasureOpenCntCfgEntry box) => $"box {box.OpenCnt}";

    static uint Round(Tally counts) => (uint)counts.Ever(Left) + 1;

    /// <summary>What lies in the present cave beside the prize. The deepest one repeats.</summary>
    static List<CSCaveTreasurePoolCfgEntry> Pool(Player player, Tally counts)
    {
        uint round = Math.Min(Round(counts), Finds(player).Max(find => find.Round));
        return
        [
            .. Finds(player)
                .Where(find => find.Round == round)
                .SelectMany(find => Enumerable.Repeat(find, (int)find.Count))
                .Select(
                    (find, i) =>
                        new CSCaveTreasurePoolCfgEntry
                        {
                            PoolID = 100 * round + (uint)i,
                            Round = round,
                            BootyAwardList = find.Awards,
                        }
                ),
        ];
    }

    /// <summary>The prize has no fixed cell: each one left is equally likely, so no client can look it up.</summary>
    static Refusal Dig(Player player, Tally counts, CSCaveTreasureOpenPrizeReq q, CSCaveTreasureOpenPrizeRes reply)
    {
        var pool = Pool(player, counts);
        if (q.CellID > pool.Count || counts.Ever(Aim) == 0 || counts.Ever(Found) > 0 || counts.Ever(Key(q.CellID)) > 0)
            return Refusal.NotAllowed;
        if (!player.Role!.Pay(Pick, 1))
            return Refusal.NotEnough;
        var found = Open(player, counts, q.CellID, pool, 0);
        counts.Add(Digs);
        reply.BootyAwardList = Rewards.Grant(player, found.BootyAwardList.AwardItem);
        return Refusal.None;
    }

    /// <param name="spared">1: the prize is not found yet.</param>
    static CSCaveTreasurePoolCfgEntry Open(Player player, Tally counts, uint cell, List<CSCaveTreasurePoolCfgEntry> pool, int spared)
    {
        HashSet<long> known = [.. Enumerable.Range(0, pool.Count + 1).Select(cell => counts.Ever(Key((uint)cell)))];
        pool.RemoveAll(find => known.Contains(find.PoolID));
        pool.Add(Prizes(player).First(prize => prize.PoolID == counts.Ever(Aim)));
        int at = Random.Shared.Next(pool.Count - spared);
        counts.Of[Key(cell)] = pool[at].PoolID;
        if (at == pool.Count - 1)
            counts.Add(Found);
        return pool[at];
    }

    /// <summary>Opens the first cells of a cave, but not the one with the prize.</summary>
    public static void Open(Player player, uint cells)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        if (counts.Ever(Aim) == 0 || counts.Ever(Found) > 0)
            return;
        for (uint cell = 0; cell < Math.Min(cells, (uint)Pool(player, counts).Count); cell++)
            if (counts.Ever(Key(cell)) == 0)
                Open(player, counts, cell, Pool(player, counts), 1);
        Tell(player);
    }

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        Chore.Begin(role, counts, Chores(player));
        TellTables(player, counts);
        Tell(player);
    }

    static void TellTables(Player player, Tally counts)
    {
        player.PushShared(
            () =>
            {
                var pool = Pool(player, counts);
                var prizes = Prizes(player);
                var chores = Chores(player);
                var boxes = Boxes(player);
                var packs = Packs(player).ToList();
                string chance = (100.0 / (pool.Count + 1)).ToString("0.#", CultureInfo.InvariantCulture);
                return new CSNotifyCaveTreasureCfg
                {
                    ItemID = Pick,
                    ItemCnt = 1,
                    PoolCfgList = [.. pool.Select(find => Shown(find, chance))],
                    FinalPrizeCfgList = [.. prizes.Select(prize => Shown(prize, chance))],
                    GiftCfgList =
                    [
                        .. packs.Select(pack => new CSCaveTreasureGiftCfgEntry
                        {
                            GiftID = pack.GoodsID,
                            GiftName = pack.Name,
                            BootyAwardList = pack.BootyList,
                            SalePrice = (uint)pack.Price,
                            LimitCnt = (uint)pack.DailyLimitNum,
                        }),
                    ],
                    TaskCfgList =
                    [
                        .. chores.Select(chore => new CSCaveTreasureTaskCfgEntry
                        {
                            TaskID = chore.Id,
                            TaskDesc = chore.Words,
                            BootyAwardList = chore.Awards,
                            MaxProgress = chore.Count,
                            BuyCurType = chore.Price == 0 ? 0 : (uint)CurrencyType.CURRENCY_DIAMOND,
                            BuyCurCnt = chore.Price,
                            BuyLimitCnt = chore.Limit,
                        }),
                    ],
                    OpenCntCfgList = [.. boxes],
                };
            },
            Round(counts)
        );
    }

    static CSCaveTreasurePoolCfgEntry Shown(CSCaveTreasurePoolCfgEntry of, string chance) =>
        new()
        {
            PoolID = of.PoolID,
            Round = of.Round,
            BootyAwardList = of.BootyAwardList,
            Probability = chance,
        };

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        CSCaveTreasurePoolDataEntry[] cells =
        [
            .. Enumerable
                .Range(0, Pool(player, counts).Count + 1)
                .Select(cell => new CSCaveTreasurePoolDataEntry { CellID = (uint)cell, PoolID = (uint)counts.Ever(Key((uint)cell)) })
                .Where(cell => cell.PoolID != 0),
        ];
        foreach (var cell in cells)
            cell.IsFianlPrize = (byte)(counts.Ever(Found) > 0 && cell.PoolID == counts.Ever(Aim) ? 1 : 0);
        CSCaveTreasureGiftDataEntry[] packs =
        [
            .. Packs(player)
                .Select(pack => new CSCaveTreasureGiftDataEntry { GiftID = pack.GoodsID, BuyCnt = (uint)Charges.Bought(role, pack) }),
        ];
        CSCaveTreasureTaskDataEntry[] chores =
        [
            .. Chores(player)
                .Select(chore => new CSCaveTreasureTaskDataEntry
                {
                    TaskID = chore.Id,
                    Progress = (int)chore.Progress(role, counts),
                    HaveDrawn = (byte)(chore.Price == 0 && counts.Ever(chore.Key) > 0 ? 1 : 0),
                    BuyCnt = (uint)counts.Today(chore.Key),
                }),
        ];
        uint[] boxes = [.. Boxes(player).Where(box => counts.Ever(Key(box)) > 0).Select(box => box.OpenCnt)];
        player.Push(
            new CSNotifyCaveTreasureData
            {
                Round = Round(counts),
                OpenCnt = (uint)counts.Ever(Digs),
                FinalPoolID = (uint)counts.Ever(Aim),
                ItemCnt = (uint)role.Items.GetValueOrDefault(Pick),
                PoolDataList = cells,
                GiftDataList = packs,
                TaskDataList = chores,
                OpenCntDataList = boxes,
            }
        );
    }
}
