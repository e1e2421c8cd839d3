using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The week around the new year: a gift for each day, a lane of small games, and a
/// shop that gets cheaper the more is spent. Red packets are a class of their own.
/// </summary>
static class NewYear
{
    public const ActivityType Type = ActivityType.ACTIVITY_TYPE_NEW_YEAR_ACT_ACTIVE;
    public const int PacketPrice = 150,
        MostPackets = 5;
    const int LatePrice = 20,
        FullPrice = 10,
        MostStages = 6;
    const string Before = "before",
        Called = "shop called";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_NEW_YEAR_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.ShownRunOf(Type) is not { } run)
                return;
            Set(player, 0);
            var counts = player.Role!.CountsIn(run);
            if (counts.Today(Called) == 0)
            {
                counts.Add(Called);
                RedNode.Set(player, RedNodeType.RedNodeTypeDailyNewYearActShop);
            }
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (player.ShownRunOf(Type) is { } run && player.Role!.HasNews("new year", Spent(player.Role, run)))
                Tell(player);
        };
        game.On<CSNewYearActAwardDataReq>((player, _, _) => Tell(player));

        var rules = new Activity(game, Type, Tell);
        rules.On<CSNewYearActSignReq, CSNewYearActSignRes>(
            (player, counts, q, reply) => q.LoginDay != Day(player) ? Refusal.NotAllowed : Visit(player, counts, q.LoginDay, reply),
            lingers: true
        );
        rules.On<CSNewYearActSuppSignReq, CSNewYearActSuppSignRes>(
            (player, counts, q, reply) =>
                q.LoginDay >= Day(player) ? Refusal.NotAllowed : Visit(player, counts, q.LoginDay, reply, LatePrice),
            lingers: true
        );
        rules.On<CSNewYearActBuyShopReq, CSNewYearActBuyShopRes>(
            (player, counts, q, reply) =>
            {
                if (Goods(player).FirstOrDefault(goods => goods.ShopID == q.ShopID) is not { } goods)
                    return Refusal.NothingSold;
                if (q.Count < 1)
                    return Refusal.NotAllowed;
                if (q.Count > goods.limitCnt - counts.Ever(Key(goods)))
                    return Refusal.NoneLeft;
                var (discount, _, _) = Discount(player, Spent(player.Role!, player.ShownRunOf(Type)!));
                if (!player.Role!.Pay((CurrencyType)goods.CurrencyType, (long)(goods.CurrencyNum * discount / FullPrice) * q.Count))
                    return Refusal.NotEnough;
                counts.Add(Key(goods), q.Count);
                reply.BootyAwardList = Rewards.Grant(
                    player,
                    Rewards.Join(Enumerable.Repeat(goods.BootyAwardList.AwardItem, q.Count).SelectMany(awards => awards))
                );
                return Refusal.None;
            },
            lingers: true
        );

        rules.On<CSNewYearActStartBattleReq, CSNewYearActStartBattleRes>(
            (player, counts, q, _) =>
            {
                if (
                    Stages(player)
                        .FirstOrDefault(stage => (stage.MiniGameType, stage.ChapterID, stage.Stage) == (q.GameType, q.ChapterID, q.Stage))
                    is not { } stage
                )
                    return Refusal.NotAllowed;
                if (stage.UnlockDay > Day(player) || stage.Stage > counts.Ever(Passed(stage.ChapterID)) + 1)
                    return Refusal.Locked;
                player.MiniGame = stage;
                Set(player, stage.MiniGameType);
                return Refusal.None;
            }
        );
        // whoever began before the end may still win
        rules.On<CSNewYearActFinBattleReq, CSNewYearActFinBattleRes>(
            (player, counts, q, _) =>
            {
                if (
                    player.MiniGame is not CSNYABattleCfgEntry begun
                    || (begun.MiniGameType, begun.ChapterID, begun.Stage) != (q.GameType, q.ChapterID, q.Stage)
                )
                    return Refusal.WrongState;
                player.MiniGame = null;
                if (q.Status != 0 && begun.Stage > counts.Ever(Passed(begun.ChapterID)))
                    counts.Add(Passed(begun.ChapterID));
                return Refusal.None;
            },
            lingers: true
        );
        rules.Claim<CSNewYearActBattleAwardReq, CSNewYearActBattleAwardRes, CSNYABattleAwardCfgEntry>(
            Awards,
            (q, award) => (award.ChapterID, award.Stage) == ((uint)q.ChapterID, (uint)q.Stage),
            (_, counts, award) => new(Key(award), counts.Ever(Passed(award.ChapterID)) >= award.Stage, award.BootyAwardList.AwardItem)
        );
    }

    // ---- what there is
    static IReadOnlyList<CSNYALoginCfgEntry> Visits(Player player) =>
        player.InDaysOf(Type, player.Server.Authored.List<CSNYALoginCfgEntry>("NewYearDays"), visit => visit.LoginDays);

    static IReadOnlyList<CSNYAShopCfgEntry> Goods(Player player) => player.Server.Authored.List<CSNYAShopCfgEntry>("NewYearGoods");

    static IReadOnlyList<CSNYADiscountCfgEntry> Discounts(Player player) =>
        player.Server.Authored.List<CSNYADiscountCfgEntry>("NewYearDiscounts");

    static IReadOnlyList<CSNYABattleCfgEntry> Stages(Player player) =>
        player.InDaysOf(
            Type,
            player.Server.Authored.List<CSNYABattleCfgEntry>("NewYearStages", all =>
                all.GroupBy(stage => stage.ChapterID).All(lane => lane.Count() <= MostStages)
            ),
            stage => stage.UnlockDay
        );

    static IReadOnlyList<CSNYABattleAwardCfgEntry> Awards(Player player) =>
        player.Server.Authored.List<CSNYABattleAwardCfgEntry>("NewYearAwards");

    static string Key(int day) => $"visit {day}";

    static string Key(CSNYAShopCfgEntry goods) => $"goods {goods.ShopID}";

    static string Key(CSNYABattleAwardCfgEntry award) => $"award {award.ChapterID} {award.Stage}";

    static string Passed(uint chapter) => $"passed {chapter}";

    static int Day(Player player) => player.ShownRunOf(Type) is { } run ? Calendar.DayIn(run) : 0;

    public static long Spent(Role role, CSActivityOpenEntry run) => role.CountsIn(run).Grown(Before, role.Done(Deed.SpendDiamonds, 0));

    /// <summary>In tenths of the price, and what is still to be spent for the next one.</summary>
    static (int Now, long Missing, bool IsLast) Discount(Player player, long spent)
    {
        var next = Discounts(player).FirstOrDefault(step => step.Diamond > spent);
        return (
            Discounts(player).LastOrDefault(step => step.Diamond <= spent)?.Discount ?? FullPrice,
            (next?.Diamond ?? spent) - spent,
            next == null
        );
    }

    static Refusal Visit(Player player, Tally counts, int day, IAwards reply, uint price = 0) =>
        Visits(player).FirstOrDefault(visit => visit.LoginDays == day) is { } visit
            ? new Claim(Key(day), true, visit.BootyAwardList.AwardItem).Buy(player, counts, price, reply)
            : Refusal.NotAllowed;

    // ---- as the client hears of it

    /// <param name="game">The one that begins now: the client starts whatever is set.</param>
    static void Set(Player player, int game)
    {
        var visits = Visits(player);
        var goods = Goods(player);
        var discounts = Discounts(player);
        var stages = Stages(player);
        var awards = Awards(player);
        CSNYAParamEntry[] settings =
        [
            Param(NewYearActParam.LateMoney, (int)CurrencyType.CURRENCY_DIAMOND),
            Param(NewYearActParam.LatePrice, LatePrice),
            Param(NewYearActParam.PacketPrice, PacketPrice),
            Param(NewYearActParam.MiniGame, game),
            Param(NewYearActParam.MostPackets, MostPackets),
        ];
        player.Push(
            new CSNotifyNewYearActCfg
            {
                LoginCfg = new() { LoginDayList = [.. visits] },
                ShopCfg = new() { ShopList = [.. goods] },
                DiscountCfg = new() { DiscountList = [.. discounts] },
                BattleCfg = new() { BattleList = [.. stages] },
                BattleAwardCfg = new() { AwardList = [.. awards] },
                ParamCfg = new() { ParamList = settings },
            }
        );
    }

    static CSNYAParamEntry Param(NewYearActParam setting, int value) => new() { FuncID = (uint)setting, FuncValue = value };

    public static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        long spent = Spent(role, run);
        var (discount, missing, last) = Discount(player, spent);
        CSNYALoginEntry[] visits =
        [
            .. Visits(player)
                .Where(visit => counts.Ever(Key(visit.LoginDays)) > 0)
                .Select(visit => new CSNYALoginEntry
                {
                    LoginDay = visit.LoginDays,
                    Status = (byte)NewYearActSignStatus.NEW_YEAR_ACT_HAD_RECV_STATUS,
                }),
        ];
        CSNYAShopEntry[] bought =
        [
            .. Goods(player)
                .Where(goods => counts.Ever(Key(goods)) > 0)
                .Select(goods => new CSNYAShopEntry { ShopID = (uint)goods.ShopID, BuyItemCount = (ushort)counts.Ever(Key(goods)) }),
        ];
        CSNYAChapterBattleEntry[] chapters =
        [
            .. Stages(player)
                .Select(stage => stage.ChapterID)
                .Distinct()
                .Select(chapter =>
                {
                    CSNYABattleAwardEntry[] taken =
                    [
                        .. Awards(player)
                            .Where(award => award.ChapterID == chapter && counts.Ever(Key(award)) > 0)
                            .Select(award => new CSNYABattleAwardEntry { Stage = award.Stage, AwardTime = 1 }),
                    ];
                    return new CSNYAChapterBattleEntry
                    {
                        ChapterID = (int)chapter,
                        PassStage = (int)counts.Ever(Passed(chapter)),
                        ProgressAwardList = taken,
                    };
                }),
        ];
        player.Push(
            new CSNotifyNewYearActData
            {
                bIsAll = 1,
                Day = (byte)Day(player),
                HaveLoginData = 1,
                HaveShopData = 1,
                HaveBattleData = 1,
                HaveRedBagData = 1,
                LoginData = new() { LoginSignList = visits },
                ShopData = new()
                {
                    Diamond = (ulong)spent,
                    Discount = (byte)discount,
                    NextDiscout = (uint)missing,
                    IsMax = (byte)(last ? 1 : 0),
                    ShopList = bought,
                },
                BattleData = new() { ChapterList = chapters },
                RedBagData = RedPackets.Of(player, run),
            }
        );
    }
}
