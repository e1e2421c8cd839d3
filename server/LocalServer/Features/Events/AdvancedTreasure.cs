using System.Globalization;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A tower of wheels: one cell of each leads up, and on top waits the prize that the player has chosen.</summary>
static class AdvancedTreasure
{
    /// <summary>A wheel is left at the latest with the draw that is so many times its cells.</summary>
    const int RoundsUntilSure = 2;
    const uint Pool = 1,
        Top = 5;
    const int FreeInterval = Clock.DaySeconds,
        Options = 16;
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_ADVANCED_TREASURE_ACTIVE;

    static readonly Fee s_fee = new(213001, One: 50, Many: 225, Times: 5);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_ADVANCED_TREASURE_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            SendRest(player);
            var (cells, boxes) = (Cells(player), Boxes(player));
            player.PushShared(() => new CSNotifyAdvancedTreasurePoolCfg { CfgList = [.. cells.Select(cell => WithChance(cell, cells))] });
            player.PushShared(() =>
                new CSNotifyAdvancedTreasureParam
                {
                    NextWeekTime = NextWeek,
                    ParamList =
                    [
                        Param(AdvancedTreasureParam.Money, (int)s_fee.Money),
                        Param(AdvancedTreasureParam.PriceOfOne, (int)s_fee.One),
                        Param(AdvancedTreasureParam.PriceOfFive, (int)s_fee.Many),
                        Param(AdvancedTreasureParam.FreeInterval, FreeInterval),
                        Param(AdvancedTreasureParam.Ticket, (int)s_fee.Ticket),
                        Param(AdvancedTreasureParam.RoundsUntilSure, RoundsUntilSure),
                    ],
                }
            );
            player.PushShared(() =>
                new CSNotifyAdvancedTreasureOptCfg
                {
                    CfgList =
                    [
                        new()
                        {
                            PoolID = Pool,
                            AwardList =
                            [
                                .. Prizes(player),
                                .. Enumerable.Range(0, Options - Prizes(player).Count).Select(_ => new CSAdvancedTreasureOptEntry()),
                            ],
                        },
                    ],
                }
            );
            player.PushShared(() => new CSNotifyAdvancedTreasureAcc { CfgList = [.. boxes] });
            Tell(player, ClimbOf(player.Role!));
        };
        var rules = new Activity(game, Type, player => Tell(player, ClimbOf(player.Role!)));
        rules.On<CSAdvancedTreasureSetAwardReq, CSAdvancedTreasureSetAwardRes>(
            (player, _, q, _) =>
            {
                if (q.PoolID != Pool || Prizes(player).All(prize => prize.AwardID != q.AwardID))
                    return Refusal.Failed;
                ClimbOf(player.Role!).Prize = q.AwardID;
                return Refusal.None;
            }
        );
        rules.On<CSAdvancedTreasureLotteryReq, CSAdvancedTreasureLotteryRes>(
            (player, _, q, reply) => Draw(player, ClimbOf(player.Role!), q, reply)
        );
        rules.On<CSAdvancedTreasureAccAwardReq, CSAdvancedTreasureAccAwardRes>(
            (player, _, q, reply) =>
            {
                var climb = ClimbOf(player.Role!);
                if (
                    Boxes(player).FirstOrDefault(box => box.TotalLotteryCnt == q.LotteryCnt) is not { } box
                    || climb.Draws < box.TotalLotteryCnt
                )
                    return Refusal.NotAllowed;
                if (!climb.Boxes.Add((int)box.TotalLotteryCnt))
                    return Refusal.TakenAlready;
                reply.BootyAwardList = Rewards.Grant(player, box.BootyAwardList.AwardItem);
                return Refusal.None;
            },
            lingers: true
        );
    }

    static IReadOnlyList<CSAdvancedTreasurePoolCfgEntry> Cells(Player player) =>
        player.Server.Authored.List<CSAdvancedTreasurePoolCfgEntry>("AdvancedTreasureCells");

    static IReadOnlyList<CSAdvancedTreasureOptEntry> Prizes(Player player) =>
        player.Server.Authored.List<CSAdvancedTreasureOptEntry>("AdvancedTreasurePrizes");

    static IReadOnlyList<CSAdvancedTreasureAccAwardCfg> Boxes(Player player) =>
        player.Server.Authored.List<CSAdvancedTreasureAccAwardCfg>("AdvancedTreasureBoxes");

    static CSAdvancedTreasureParamEntry Param(AdvancedTreasureParam id, int value) => new() { FuncID = (uint)id, FuncValue = value };

    /// <summary>Every cell of a wheel is as likely as the others.</summary>
    static CSAdvancedTreasurePoolCfgEntry WithChance(
        CSAdvancedTreasurePoolCfgEntry cell,
        IEnumerable<CSAdvancedTreasurePoolCfgEntry> all
    ) =>
        new()
        {
            Rank = cell.Rank,
            AwardNO = cell.AwardNO,
            BootyAwardList = cell.BootyAwardList,
            IsEnterNext = cell.IsEnterNext,
            ShowRate = (100.0 / all.Count(other => other.Rank == cell.Rank)).ToString("0.##", CultureInfo.InvariantCulture) + "%",
        };

    // the first day of the count was a Thursday; weeks begin on Mondays
    static int Week => (Clock.Day + 3) / 7;
    static uint NextWeek => Clock.BeginOf((Week + 1) * 7 - 3);

    static TowerClimb ClimbOf(Role role) =>
        role.Tower.Week == Week ? role.Tower : role.Tower = new() { Week = Week, LastFree = role.Tower.LastFree };

    /// <summary>Boxes that were reached and not opened in their week come by letter.</summary>
    static void SendRest(Player player)
    {
        var last = player.Role!.Tower;
        if (last.Week != Week)
            Leftovers.Send(
                player,
                Boxes(player)
                    .Where(box => last.Draws >= box.TotalLotteryCnt && last.Boxes.Add((int)box.TotalLotteryCnt))
                    .SelectMany(box => box.BootyAwardList.AwardItem)
            );
    }

    static void Tell(Player player, TowerClimb climb) =>
        player.Push(
            new CSNotifyAdvancedTreasureActData
            {
                LastFreeTime = climb.LastFree,
                LotteryCnt = climb.Draws,
                CurrRank = climb.Layer,
                CurrRankLotteryCnt = climb.LayerDraws,
                SuperAwardID = climb.Prize,
                LotteryDrawAwardList = [.. climb.Boxes],
            }
        );

    static Refusal Draw(Player player, TowerClimb climb, CSAdvancedTreasureLotteryReq q, CSAdvancedTreasureLotteryRes reply)
    {
        var role = player.Role!;
        if (q.LotteryCnt is not (1 or 5))
            return Refusal.Failed;
        bool isTop = climb.Layer == Top;
        if (isTop && climb.Prize == 0)
            return Refusal.NotAllowed;
        // the top has one prize, and takes no more than one draw for it
        int draws = isTop ? 1 : (int)q.LotteryCnt;
        if (!Pay(role, climb, draws))
            return Refusal.NotEnough;

        CSAdvancedTreasurePoolCfgEntry[] wheel = [.. Cells(player).Where(cell => cell.Rank == climb.Layer)];
        var hits = Random.Shared.GetItems(wheel, draws);
        int sure = RoundsUntilSure * wheel.Length - 1 - (int)climb.LayerDraws;
        if (!isTop && sure < draws && hits.All(hit => hit.IsEnterNext == 0))
            hits[Math.Max(0, sure)] = wheel.First(cell => cell.IsEnterNext != 0);
        var awards = isTop
            ? [.. Prizes(player).First(prize => prize.AwardID == climb.Prize).BootyAwardList.AwardItem]
            : Rewards.Join(hits.SelectMany(hit => hit.BootyAwardList.AwardItem));
        (reply.HitList, reply.BootyAwardList) = (
            new() { HitGridList = [.. hits.Select(hit => hit.AwardNO)] },
            Rewards.Grant(player, awards)
        );

        climb.Draws += hits.Length;
        climb.LayerDraws += (uint)hits.Length;
        if (isTop)
            (climb.Layer, climb.LayerDraws, climb.Prize) = (1, 0, 0);
        else if (hits.Any(hit => hit.IsEnterNext != 0))
            (climb.Layer, climb.LayerDraws) = (climb.Layer + 1, 0);
        return Refusal.None;
    }

    /// <summary>The first one of a day is free.</summary>
    static bool Pay(Role role, TowerClimb climb, int draws)
    {
        if (draws == 1 && climb.LastFree + FreeInterval <= Clock.Now)
        {
            climb.LastFree = Fee.UsedToday;
            return true;
        }
        return s_fee.Pay(role, (uint)draws);
    }
}
