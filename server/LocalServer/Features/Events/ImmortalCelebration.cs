using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A week's fair: a gift for each visit, tasks that open day by day, arrows shot at a target, and packs.</summary>
static class ImmortalCelebration
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_XIANJIE_ACT;
    const uint Arrow = 240491,
        LatePrice = 20;

    /// <summary>One of so many arrows hits the middle at the latest.</summary>
    const int SureAfter = 15,
        Middle = 10;
    const string Score = "score";

    sealed record Visit(uint Day, CSBootyAwardList Awards);

    sealed record Ring(uint Score, uint Weight, CSBootyAwardList Awards);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_IMMORTAL_CELEBRATION);
        game.Open(Type);
        game.Entered += Begin;
        game.Progressed += player =>
        {
            if (
                player.RunOf(Type) is { } run
                && player.Role is { } role
                && role.HasNews(
                    "fair",
                    Chores(player).Sum(chore => chore.Progress(role, role.CountsIn(run))),
                    Packs(player).Sum(pack => Charges.Bought(role, pack))
                )
            )
                Tell(player);
        };
        game.Sales[(int)Type] = new(Sale.While(Type));
        var rules = new Activity(game, Type, Tell);
        rules.On<CSXianJieActSignAwardReq, CSXianJieActSignAwardRes>(
            (player, counts, q, reply) =>
                Visits(player).FirstOrDefault(visit => visit.Day == q.SignDay) is not { } visit || visit.Day > Day(player)
                    ? Refusal.NotAllowed
                    : new Claim(Key(visit), true, visit.Awards.AwardItem).Buy(
                        player,
                        counts,
                        visit.Day < Day(player) ? LatePrice : 0,
                        reply
                    )
        );
        rules.Claim<CSXianJieActTaskAwardReq, CSXianJieActTaskAwardRes, Chore>(
            player => Chores(player).Where(chore => chore.Stage <= Day(player)),
            (q, chore) => chore.Id == q.TaskID && chore.Stage == q.Stage,
            (player, counts, chore) => chore.Claim(player.Role!, counts)
        );
        rules.On<CSXianJieActArcheryReq, CSXianJieActArcheryRes>(
            (player, counts, _, reply) =>
            {
                if (!player.Role!.Pay(Arrow, 1))
                    return Refusal.NotEnough;
                var ring = Lot.Draw(Rings(player).ToList(), ring => ring.Weight, ring => ring.Score == Middle, SureAfter, counts, "middle");
                counts.Add(Score, ring.Score);
                (reply.Score, reply.BootyAwardList) = (ring.Score, Rewards.Grant(player, ring.Awards.AwardItem));
                return Refusal.None;
            }
        );
        rules.Claim<CSXianJieActArcheryAwardReq, CSXianJieActArcheryAwardRes, CSXianJieActScoreRewardCfgEntry>(
            Boxes,
            (q, box) => box.ScoreCnt == q.ScoreCnt,
            (_, counts, box) => new(Key(box), counts.Ever(Score) >= box.ScoreCnt, box.BootyAwardList.AwardItem)
        );
    }

    static IReadOnlyList<Visit> Visits(Player player) =>
        player.InDaysOf(Type, player.Server.Authored.List<Visit>("ImmortalCelebrationVisits"), visit => visit.Day);

    static IReadOnlyList<Chore> Chores(Player player) => player.Server.Authored.List<Chore>("ImmortalCelebrationChores");

    static IReadOnlyList<Ring> Rings(Player player) => player.Server.Authored.List<Ring>("ImmortalCelebrationRings");

    static IReadOnlyList<CSXianJieActScoreRewardCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSXianJieActScoreRewardCfgEntry>("ImmortalCelebrationBoxes");

    static IEnumerable<CSGoodsInfoEntry> Packs(Player player) => Charges.OfKind(player.Server, (int)Type);

    static string Key(Visit visit) => $"visit {visit.Day}";

    static string Key(CSXianJieActScoreRewardCfgEntry box) => $"box {box.ScoreCnt}";

    /// <summary>Once the fair is over, each of them has been.</summary>
    static uint Day(Player player) => player.RunOf(Type) is { } run ? (uint)Calendar.DayIn(run) : uint.MaxValue;

    static void Begin(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var role = player.Role!;
        var counts = player.Role!.CountsIn(run);
        var visits = Visits(player);
        var chores = Chores(player);
        var rings = Rings(player);
        var boxes = Boxes(player);
        var packs = Packs(player).ToList();
        Chore.Begin(role, counts, chores);
        player.Push(
            new CSNotifyXianJieActSignCfg
            {
                ReSignMoneyType = (uint)CurrencyType.CURRENCY_DIAMOND,
                ReSignMoneyCount = LatePrice,
                ConfigList =
                [
                    .. visits.Select(visit => new CSXianJieActSignCfgEntry { Days = visit.Day, BootyAwardList = [visit.Awards] }),
                ],
            }
        );
        player.Push(
            new CSNotifyXianJieActTaskCfg
            {
                CfgList =
                [
                    .. chores.Select(chore => new CSXianJieActTaskCfgEntry
                    {
                        TaskID = chore.Id,
                        Stage = chore.Stage,
                        TaskDesc = chore.Words,
                        MaxProgress = chore.Count,
                        BootyAwardList = chore.Awards,
                    }),
                ],
            }
        );
        player.Push(
            new CSNotifyXianJieActArcheryCfg
            {
                ArcheryType = Arrow,
                ArcheryCount = 1,
                CfgList = [.. rings.Select(ring => new CSXianJieActArcheryCfgEntry { Score = ring.Score })],
                RewardCfgList = [.. boxes],
            }
        );
        player.Push(
            new CSNotifyXianJieActGiftCfg
            {
                CfgList =
                [
                    .. packs.Select(pack => new CSXianJieActGiftCfgEntry
                    {
                        GiftID = pack.GoodsID,
                        GiftName = pack.Name,
                        BootyAwardList = pack.BootyList,
                        SalePrice = (uint)pack.Price,
                        LimitCnt = (uint)pack.DailyLimitNum,
                    }),
                ],
            }
        );
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var (role, counts, day) = (player.Role!, player.Role!.CountsIn(run), Day(player));
        var (from, to) = (Calendar.BeginTold(run), run.EndTime);
        CSXianJieActSignDataEntry[] visits =
        [
            .. Visits(player)
                .Where(visit => counts.Ever(Key(visit)) > 0)
                .Select(visit => new CSXianJieActSignDataEntry { Days = visit.Day, HaveDrawn = 1 }),
        ];
        player.Push(
            new CSNotifyXianJieActSignData
            {
                ActOpenTime = from,
                ActEndTime = to,
                Day = day,
                DataList = visits,
            }
        );
        CSXianJieActTaskDataEntry[] chores =
        [
            .. Chores(player)
                .Where(chore => chore.Stage <= day)
                .Select(chore => new CSXianJieActTaskDataEntry
                {
                    TaskID = chore.Id,
                    Stage = chore.Stage,
                    Progress = (int)chore.Progress(role, counts),
                    HaveDrawn = (byte)(counts.Ever(chore.Key) > 0 ? 1 : 0),
                }),
        ];
        player.Push(
            new CSNotifyXianJieActTaskData
            {
                ActOpenTime = from,
                ActEndTime = to,
                Stage = day,
                DataList = chores,
            }
        );
        CSXianJieActArcheryDataEntry[] boxes =
        [
            .. Boxes(player)
                .Where(box => counts.Ever(Key(box)) > 0)
                .Select(box => new CSXianJieActArcheryDataEntry { ScoreCnt = box.ScoreCnt, HaveDrawn = 1 }),
        ];
        player.Push(
            new CSNotifyXianJieActArcheryData
            {
                ActOpenTime = from,
                ActEndTime = to,
                Score = (uint)counts.Ever(Score),
                DataList = boxes,
            }
        );
        CSXianJieActGiftDataEntry[] packs =
        [
            .. Packs(player)
                .Select(pack => new CSXianJieActGiftDataEntry { GiftID = pack.GoodsID, BuyCnt = (uint)Charges.Bought(role, pack) }),
        ];
        player.Push(
            new CSNotifyXianJieActGiftData
            {
                ActOpenTime = from,
                ActEndTime = to,
                DataList = packs,
            }
        );
    }
}
