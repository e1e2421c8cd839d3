using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Three wheels at weekends: one for everybody, a dearer one with dearer
/// prizes, and one whose turns come with diamonds that are bought.
/// </summary>
static class LuckWheels
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_TURNTABLE;
    const uint Lucky = (uint)TurnTableType.TURN_TABLE_TYPE_LUCKY,
        Master = (uint)TurnTableType.TURN_TABLE_TYPE_DAREN,
        Chosen = (uint)TurnTableType.TURN_TABLE_TYPE_CHARGE;

    /// <summary>Guarantee for bought turns, of which there are few.</summary>
    const int ChosenBestWithin = 20;
    const uint FirstCircle = 1280,
        Circle = 640;
    const string Before = "charged before",
        Skips = "wheels stand still";

    static readonly Dictionary<uint, Fee> s_fees = new()
    {
        [Lucky] = new(240041, One: 30, Many: 270, Times: 10),
        [Master] = new(240042, One: 90, Many: 810, Times: 10, FreeOnce: true),
        [Chosen] = new(0, One: 0, Many: 0, Times: 5),
    };

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_WHEEL);
        game.Open(Type);
        game.Entered += Begin;
        game.Progressed += player =>
        {
            if (player.ShownRunOf(Type) is { } run && player.Role!.HasNews("wheel turns", Bought(player.Role, player.Role.CountsIn(run))))
                Tell(player);
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSTurntableTurnReq, CSTurntableTurnRes>(
            (player, counts, q, reply) =>
            {
                if (!s_fees.TryGetValue(q.TurnTableType, out var fee) || !fee.Allows(q.TurnCnt))
                    return Refusal.NotAllowed;
                if (q.TurnTableType != Chosen && player.RunOf(Type) == null)
                    return Calendar.WhyClosed(player.Role!, player.Server, Type);
                if (
                    q.TurnTableType == Chosen
                        ? Earned(player, counts) < counts.Ever(Turns(Chosen)) + q.TurnCnt
                        : !fee.Pay(player.Role!, counts, q.TurnCnt)
                )
                    return Refusal.NotEnough;
                var hits = Turn(player, counts, q.TurnTableType, q.TurnCnt);
                if (hits.Exists(hit => hit.Grade == PrizeGrade.Best))
                    counts.Add(Won(q.TurnTableType));
                reply.TurnTableType = q.TurnTableType;
                reply.HitCellList = new() { HitCellCnt = q.TurnCnt, HitCellID = [.. hits.Select(hit => hit.Id)] };
                reply.BootyAwardList = Draws.Grant(player, hits);
                return Refusal.None;
            },
            lingers: true // turns that came with diamonds are paid for
        );
        game.Owe(Type, TurnRest);
        rules.Claim<CSGetTurnTableBoxAwardReq, CSGetTurnTableBoxAwardRes, CSTurnTableBoxBootyCfgEntry>(
            Boxes,
            (q, box) => box.TurnTableType == q.TurnTableType && box.NeedTurnCnt == q.NeedTurnCnt,
            (_, counts, box) => new(Key(box), counts.Ever(Turns(box.TurnTableType)) >= box.NeedTurnCnt, box.BootyList.AwardItem)
        );
        game.Rule<CSTurnTableJumpAnimationReq, CSTurnTableJumpAnimationRes>(
            (_, role, q, _) =>
            {
                role.Counts.Forget(Skips);
                if (q.Operate == 1)
                    role.Counts.Add(Skips);
                return Refusal.None;
            },
            Tell
        );
    }

    static List<Prize> Turn(Player player, Tally counts, uint wheel, uint turns)
    {
        List<Prize> cells = [.. Cells(player).Where(cell => cell.Pool == wheel)];
        counts.Add(Turns(wheel), turns);
        return [.. Enumerable.Range(0, (int)turns).Select(_ => Draws.Next(cells, counts, $"wheel {wheel}", BestWithin(wheel)))];
    }

    /// <summary>Turns that are paid for and left when the wheels are taken down are made for the player.</summary>
    static IEnumerable<CSBootyAwardItem> TurnRest(Player player, Tally counts) =>
        Turn(player, counts, Chosen, (uint)Math.Max(0, Earned(player, counts) - counts.Ever(Turns(Chosen))))
            .SelectMany(hit => hit.Awards.AwardItem);

    static IReadOnlyList<Prize> Cells(Player player) => player.Server.Authored.List<Prize>("LuckWheelCells");

    static IReadOnlyList<CSTurnTableBoxBootyCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSTurnTableBoxBootyCfgEntry>("LuckWheelBoxes");

    static IReadOnlyList<CSChargeTurnTableCfgEntry> Tiers(Player player) =>
        player.Server.Authored.List<CSChargeTurnTableCfgEntry>("LuckWheelTurns");

    static string Turns(uint wheel) => $"turns {wheel}";

    static string Won(uint wheel) => $"won {wheel}";

    static string Key(CSTurnTableBoxBootyCfgEntry box) => $"box {box.TurnTableType}.{box.NeedTurnCnt}";

    static int BestWithin(uint wheel) => wheel == Chosen ? ChosenBestWithin : Draws.BestWithin;

    /// <summary>Diamonds bought since the wheels were put up.</summary>
    static uint Bought(Role role, Tally counts) =>
        (uint)
            Math.Max(
                0,
                role.Counts.Ever(Charges.ChargedDiamonds) - counts.Of.GetValueOrDefault(Before, role.Counts.Ever(Charges.ChargedDiamonds))
            );

    static uint Earned(Player player, Tally counts)
    {
        uint bought = Bought(player.Role!, counts);
        return Tiers(player).Where(tier => tier.BuyDiamondVal <= bought).Select(tier => tier.TurnCnt).LastOrDefault()
            + (bought < FirstCircle ? 0 : (bought - FirstCircle) / Circle);
    }

    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (cells, boxes, tiers) = (Cells(player), Boxes(player), Tiers(player));
        player.Role!.CountsIn(run).Of.TryAdd(Before, player.Role.Counts.Ever(Charges.ChargedDiamonds));
        player.Push(
            new CSNotifyTurnTableParamCfg
            {
                TurnTableParamCfgList =
                [
                    .. s_fees.Select(one => new CSTurnTableParamCfgEntry
                    {
                        TurnTableType = one.Key,
                        MultyTurnCnt = one.Value.Times,
                        CostMoneyType = (uint)one.Value.Money,
                        CostMoneyCntOnce = one.Value.One,
                        CostMoneyCntMulty = one.Value.Many,
                        FreeInterval = one.Value.FreeInterval,
                        CostItemId = one.Value.Ticket,
                    }),
                ],
            }
        );
        player.Push(
            new CSNotifyTurnTableCellCfg
            {
                TurnTableCellList =
                [
                    .. cells.Select(cell => new CSTurnTableCellEntry
                    {
                        TurnTableType = cell.Pool,
                        CellID = cell.Id,
                        BootyList = cell.Awards,
                        ShowRate = Draws.Chance(cell, cells),
                        IsFinalReward = (byte)(cell.Grade == PrizeGrade.Best ? 1 : 0),
                        MinimumCntMin = 1,
                        MinimumCntMax = BestWithin(cell.Pool),
                    }),
                ],
            }
        );
        player.Push(new CSNotifyTurnTableBoxCfg { TurnTableBoxBootyCfgList = [.. boxes] });
        player.Push(
            new CSGetNotifyChargeTurnTableCfg
            {
                ChargeTurnTableCfgList = [.. tiers],
                StartCircleBuyDiamondVal = FirstCircle,
                CircleUnit = Circle,
            }
        );
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        player.Push(
            new CSNotifyTurnTableTurnData
            {
                Total = 1,
                IsJumpAnimation = (byte)role.Counts.Ever(Skips),
                TurnTableList =
                [
                    .. s_fees.Select(one => new CSTurnTableEntry
                    {
                        TurnTableType = one.Key,
                        TotalTurnCnt = (uint)counts.Ever(Turns(one.Key)),
                        LastFreeTime = one.Value.LastFree(counts),
                        IsHitFinalReward = (byte)Math.Min(1, counts.Ever(Won(one.Key))),
                    }),
                ],
            }
        );
        player.Push(
            new CSNotifyTurnTableAwardData
            {
                Total = 1,
                TurnTableTypeCnt = (uint)s_fees.Count,
                TurnTableAwardList =
                [
                    .. s_fees.Keys.Select(wheel =>
                    {
                        uint[] taken =
                        [
                            .. Boxes(player)
                                .Where(box => box.TurnTableType == wheel && counts.Ever(Key(box)) > 0)
                                .Select(box => box.NeedTurnCnt),
                        ];
                        return new CSTurnTableAwardEntry { TurnTableType = wheel, AwardBoxList = taken };
                    }),
                ],
            }
        );
        player.Push(new CSNotifyTurnTableBuyDiamond { ActBuyDiamond = Bought(role, counts) });
    }
}
