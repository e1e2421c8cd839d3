using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// A walk round a frozen lake by dice: fields give what lies on them, laps
/// bring more, and what is found on the way pays in a shop of five floors.
/// </summary>
static class FrostTreasure
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_JIANG_HU_ADVENTURE;
    const CurrencyType Reels = CurrencyType.CURRENCY_GREAT_ADVENTURE_REEL;
    const uint Die = 241191;
    const int Faces = 6,
        MostDice = 5;
    const float StepSeconds = 0.24f;
    const string At = "at",
        Steps = "steps",
        Laps = "laps";

    sealed record Field(CSBootyAwardList Awards);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_JIANG_HU_ADVENTURE);
        game.Open(Type);
        game.Entered += Begin;
        game.Changed += player =>
        {
            if (player.Role is not { } role || player.RunOf(Type) is not { } run)
                return;
            if (role.HasNews("frost reels", role.Held(Reels)))
                TellReels(player);
            if (role.HasNews("frost charges", Charged(player).Sum(gift => Times(role, role.CountsIn(run), gift))))
                TellCharges(player, role.CountsIn(run));
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSDiceRollReq, CSDiceRollRes>(Roll);
        rules.Claim<CSGetRoundAwardReq, CSGetRoundAwardRes, CSJHEachBootyEntry>(
            Rounds,
            (q, lap) => lap.CompleteCnt == q.Round,
            (_, counts, lap) => new(Key(lap), counts.Ever(Laps) >= lap.CompleteCnt, lap.BootyList.AwardItem)
        );
        rules.On<CSJHExchangeCommodityReq, CSJHExchangeCommodityRes>(
            (player, counts, q, reply) =>
            {
                if (
                    Goods(player).FirstOrDefault(goods => goods.ExchangeID == q.ExchangeID) is not { } goods
                    || q.ExchangeCnt < 1
                    || !IsOpen(player, counts, goods.floos)
                )
                    return Refusal.NotAllowed;
                if (counts.Ever(Key(goods)) + q.ExchangeCnt > goods.LimitBuyCnt)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay((CurrencyType)goods.CurrencyType, (long)goods.CurrencyCnt * q.ExchangeCnt))
                    return Refusal.NotEnough;
                counts.Add(Key(goods), q.ExchangeCnt);
                reply.BootyList = Rewards.Grant(
                    player,
                    Rewards.Join(Enumerable.Repeat(goods.BootyList.AwardItem, q.ExchangeCnt).SelectMany(awards => awards))
                );
                return Refusal.None;
            }
        );
        rules.Claim<CSGetJHShopExtraAwardReq, CSGetJHShopExtraAwardRes, CSJHFoolsUnlockEntry>(
            Floors,
            (q, floor) => floor.floos == q.Floos,
            (player, counts, floor) =>
                new(
                    Key(floor),
                    IsOpen(player, counts, floor.floos) && Bought(player, counts, floor.floos) >= floor.ExtraBootyNeedBuyCnt,
                    floor.BootyList.AwardItem
                )
        );
        rules.On<CSJHSingleChargeAwardReq, CSJHSingleChargeAwardRes>(
            (player, counts, q, reply) =>
            {
                if (Charged(player).FirstOrDefault(gift => gift.GoodID == q.GoodID) is not { } gift)
                    return Refusal.NotAllowed;
                if (counts.Ever(Key(gift)) >= Times(player.Role!, counts, gift))
                    return Refusal.NotEnough;
                counts.Add(Key(gift));
                reply.BootyAwardList = Rewards.Grant(player, gift.BootyAwardList.AwardItem);
                return Refusal.None;
            }
        );
        game.Owe(Type, LeftOfTopUps);
        game.Owe(Type, (player, counts) => ActivityTasks.TakeRest(player, Type, counts));
    }

    static IEnumerable<CSBootyAwardItem> LeftOfTopUps(Player player, Tally counts)
    {
        foreach (var gift in Charged(player))
            for (; counts.Ever(Key(gift)) < Times(player.Role!, counts, gift); counts.Add(Key(gift)))
                foreach (var award in gift.BootyAwardList.AwardItem)
                    yield return award;
    }

    static IReadOnlyList<Field> Fields(Player player) => player.Server.Authored.List<Field>("FrostTreasureFields");

    static IReadOnlyList<CSJHEachBootyEntry> Rounds(Player player) => player.Server.Authored.List<CSJHEachBootyEntry>("FrostTreasureLaps");

    static IReadOnlyList<CSJHExchangeShopCommodityCfg> Goods(Player player) =>
        player.Server.Authored.List<CSJHExchangeShopCommodityCfg>("FrostTreasureGoods");

    static IReadOnlyList<CSJHFoolsUnlockEntry> Floors(Player player) =>
        player.Server.Authored.List<CSJHFoolsUnlockEntry>("FrostTreasureFloors");

    static IReadOnlyList<CSJHSingleChargeConfigEntry> Charged(Player player) =>
        player.Server.Authored.List<CSJHSingleChargeConfigEntry>("FrostTreasureCharges");

    static string Key(int field) => $"field {field}";

    static string Key(CSJHEachBootyEntry lap) => $"lap {lap.CompleteCnt}";

    static string Key(CSJHExchangeShopCommodityCfg goods) => $"goods {goods.ExchangeID}";

    static string Key(CSJHFoolsUnlockEntry floor) => $"floor {floor.floos}";

    static string Key(CSJHSingleChargeConfigEntry gift) => $"gift {gift.GoodID}";

    static long Bought(Player player, Tally counts, int floor) =>
        Goods(player).Where(goods => goods.floos == floor).Sum(goods => counts.Ever(Key(goods)));

    static bool IsOpen(Player player, Tally counts, int floor) =>
        floor == 1
        || Floors(player).FirstOrDefault(row => row.floos == floor) is { } row
            && Bought(player, counts, floor - 1) >= row.UnlockCurFoolsBuyCnt;

    /// <summary>How often something of this price was bought since the lake froze.</summary>
    static long Times(Role role, Tally counts, CSJHSingleChargeConfigEntry gift) =>
        Math.Min(gift.AvailableTimes, counts.Grown($"before {gift.Price}", role.Counts.Ever(Charges.PaidAtOnce(gift.Price))));

    static Refusal Roll(Player player, Tally counts, CSDiceRollReq q, CSDiceRollRes reply)
    {
        if (q.Cnt is < 1 or > MostDice)
            return Refusal.NotAllowed;
        if (!player.Role!.Pay(Die, q.Cnt))
            return Refusal.NotEnough;
        int[] values = [.. Enumerable.Range(0, q.Cnt).Select(_ => Random.Shared.Next(Faces) + 1)];
        var won = values.SelectMany(value => Walk(Fields(player), counts, value)).ToList();
        (reply.RollCnt, reply.DiceValList) = (values.Length, [.. values.Select(value => new CSDiceRollResEnrty { RollVal = value })]);
        reply.BootyList = Rewards.Grant(player, Rewards.Join(won));
        return Refusal.None;
    }

    /// <summary>Past the start a new lap begins, and everything lies in its place again.</summary>
    static IEnumerable<CSBootyAwardItem> Walk(IReadOnlyList<Field> fields, Tally counts, int steps)
    {
        long at = counts.Ever(At) + steps;
        if (at >= fields.Count)
        {
            for (int i = 0; i < fields.Count; i++)
                counts.Forget(Key(i));
            counts.Add(Laps);
            at -= fields.Count;
        }
        counts.Of[At] = at;
        counts.Add(Steps, steps);
        counts.Add(Key((int)at));
        return fields[(int)at].Awards.AwardItem;
    }

    static void Begin(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        var rounds = Rounds(player);
        var goods = Goods(player);
        var floors = Floors(player);
        var gifts = Charged(player);
        player.Push(
            new CSSendJiangHuAdventureParamCfg
            {
                ParamData =
                [
                    new() { FuncVal = (int)FrostTreasureParam.Die, FuncParam = Die },
                    new() { FuncVal = (int)FrostTreasureParam.StepSeconds, FuncParam = StepSeconds },
                ],
            }
        );
        player.Push(new CSSendJHEachBootyCfg { EachBootyData = [.. rounds] });
        player.Push(new CSSendJHExchangeShopCfg { CommodityData = [.. goods] });
        player.Push(new CSSendJHExchangeShopUnlockCfg { FoolsUnlockData = [.. floors] });
        player.Push(new CSNotifyJHSingleChargeConfig { CfgList = [.. gifts] });
        TellReels(player);
        Tell(player);
    }

    static void TellReels(Player player) =>
        player.Push(new CSNotifyJHGreatAdventureReel { GreatAdventureReel = (int)Math.Min(int.MaxValue, player.Role!.Held(Reels)) });

    static void TellCharges(Player player, Tally counts)
    {
        CSJHSingleChargeGoodEntry[] gifts =
        [
            .. Charged(player)
                .Select(gift => new CSJHSingleChargeGoodEntry
                {
                    GoodID = gift.GoodID,
                    AwardTimes = (int)counts.Ever(Key(gift)),
                    ChargeTimes = (int)Times(player.Role!, counts, gift),
                }),
        ];
        player.Push(new CSNotifyJHSingleChargeData { GoodsList = gifts });
    }

    static void Tell(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        var fields = Fields(player);
        player.Push(
            new CSJiangHuChessboardData
            {
                CurStep = (uint)counts.Ever(At),
                TotalStep = (uint)counts.Ever(Steps),
                TotalRound = (uint)counts.Ever(Laps),
                ChessboardData =
                [
                    .. fields.Select(
                        (field, i) =>
                            new CSChessboardGridEntry
                            {
                                BootyList = field.Awards,
                                IsGet = (byte)(counts.Ever(Key(i)) > 0 ? 1 : 0),
                                TurnTo = IsBehind(i, fields.Count) ? 1 : 0,
                            }
                    ),
                ],
            }
        );
        CSEachAwardEntry[] laps =
        [
            .. Rounds(player)
                .Where(lap => counts.Ever(Key(lap)) > 0)
                .Select(lap => new CSEachAwardEntry { Each = (uint)lap.CompleteCnt, IsGet = 1 }),
        ];
        player.Push(new CSNotifyEachAwardData { EachAwardData = laps });
        CSJHExchangeShopCommodityEntry[] goods =
        [
            .. Goods(player)
                .Select(goods => new CSJHExchangeShopCommodityEntry
                {
                    ExchangeID = goods.ExchangeID,
                    BuyCnt = (int)counts.Ever(Key(goods)),
                })
                .Where(goods => goods.BuyCnt > 0),
        ];
        CSJHExchangeShopFloosEntry[] floors =
        [
            .. Floors(player)
                .Select(floor => new CSJHExchangeShopFloosEntry { Floos = floor.floos, IsGetExtraAward = (int)counts.Ever(Key(floor)) }),
        ];
        player.Push(
            new CSJiangHuExchangeShopData
            {
                bIsAll = 1,
                CommodityData = goods,
                UnlockFloosData = floors,
            }
        );
        TellCharges(player, counts);
    }

    /// <summary>The way leads round the lake by the left: on the far shore one walks to the right.</summary>
    static bool IsBehind(int field, int count) => field >= count / 4 && field < count * 3 / 4;
}
