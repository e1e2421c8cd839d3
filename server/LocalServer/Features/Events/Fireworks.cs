using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// A town lights one night together. Each firework wins something for
/// whoever sends it up, and boxes open once he and the town have lit enough.
/// </summary>
static class Fireworks
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_YANHUA;
    const uint Firework = 240171,
        SparkFrame = 2004,
        FrameItem = 240172;
    const int Several = 10,
        MostShells = 9;
    const string Lit = "lit",
        Nights = "nights",
        Book = "fireworks";

    /// <summary>Residents light so many at dusk of the first day, and then so many an hour.</summary>
    const int AtOnce = 60,
        Hourly = 9;

    /// <summary>Another thing that a shell may hold, if its sender wants it so.</summary>
    sealed record Option(uint Shell, uint Id, CSBootyAwardList Awards);

    /// <summary>How fireworks are earned: so many for each time that something is reached.</summary>
    sealed record Way(YanHuaActGetItemType Kind, Deed Deed, uint Count, uint Gives, string Words)
    {
        string Paid => $"paid {Kind}";

        public long Left(Role role, Tally counts) =>
            (Deed == 0 ? counts.Ever(Nights) : counts.Grown($"before {Deed}", role.Done(Deed, 0))) - counts.Ever(Paid);

        /// <summary>What is left over counts for the next one.</summary>
        public long Take(Role role, Tally counts)
        {
            long times = Left(role, counts) / Count;
            counts.Add(Paid, times * Count);
            return times * Gives;
        }
    }

    /// <summary>What players have lit in this run.</summary>
    public sealed record Sky(uint Since, long Count);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_FIREWORKS_CELEBRATION);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.ShownRunOf(Type) is not { } run)
                return;
            var counts = player.Role!.CountsIn(run);
            if (counts.Today(Nights) == 0)
                counts.Add(Nights);
            TellPrizes(player);
            player.Push(new CSNotifyPlayerStageBootyRecord()); // none of another run
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (player.ShownRunOf(Type) is not { } run)
                return;
            var counts = player.Role!.CountsIn(run);
            if (player.Role.HasNews(Book, [.. Ways(player).Select(way => (long)way.Left(player.Role, counts))]))
                TellWays(player, counts);
        };
        game.On<CSQueryYanHuaActSvrItemCntReq, CSQueryYanHuaActSvrItemCntRes>(
            (player, _) => new() { SvrTotalItemCnt = player.ShownRunOf(Type) is { } run ? InTown(player.Server, run) : 0 }
        );
        var rules = new Activity(game, Type, Tell);
        rules.On<CSYanHuaActChouJiangReq, CSYanHuaActChouJiangRes>(Light);
        rules.On<CSYanHuaActOptionalBootyReq, CSYanHuaActOptionalBootyRes>(
            (player, counts, q, _) =>
            {
                if (Offered(player, (uint)q.CellID).All(option => option.Id != q.OptionalBootyID))
                    return Refusal.NotAllowed;
                counts.Of[Pick((uint)q.CellID)] = q.OptionalBootyID;
                TellPicks(player, counts);
                return Refusal.None;
            }
        );
        rules.On<CSYanHuaActBuyItemReq, CSYanHuaActBuyItemRes>(
            (player, _, q, reply) =>
            {
                if (Offers(player).FirstOrDefault(offer => offer.BuyCnt == q.BuyItemCnt) is not { } offer)
                    return Refusal.NotAllowed;
                if (!player.Role!.Pay((CurrencyType)offer.MoneyType, offer.MoneyCnt))
                    return Refusal.NotEnough;
                reply.BootyList = Rewards.Grant(player, Some(offer.BuyCnt));
                return Refusal.None;
            }
        );
        rules.On<CSYanHuaActGetItemReq, CSYanHuaActGetItemRes>(
            (player, counts, q, reply) =>
            {
                long earned = Ways(player)
                    .Where(way => q.Total != 0 || (uint)way.Kind == q.GetType)
                    .Sum(way => way.Take(player.Role!, counts));
                if (earned == 0)
                    return Refusal.NotAllowed;
                reply.BootyList = Rewards.Grant(player, Some(earned));
                return Refusal.None;
            }
        );
        rules.Claim<CSYanHuaActStageAwardReq, CSYanHuaActStageAwardRes, CSYanHuaActStageBootyCfgEntry>(
            Stages,
            (q, stage) => stage.PersonalTarget == q.Stage,
            // in three nights the town lights enough for all of them
            (player, counts, stage) =>
                new(
                    Key(stage),
                    counts.Ever(Lit) >= stage.PersonalTarget
                        && (player.ShownRunOf(Type) is not { } run || InTown(player.Server, run) >= stage.SvrTarget),
                    stage.BootyList.AwardItem
                )
        );
        game.Owe(Type, (player, counts) => Some(Ways(player).Sum(way => way.Take(player.Role!, counts))));
    }

    static IReadOnlyList<Prize> Shells(Player player) =>
        player.Server.Authored.List<Prize>("FireworkShells", all => all.Count <= MostShells);

    /// <summary>Who chooses one names its first thing.</summary>
    static IReadOnlyList<Option> Options(Player player) =>
        player.Server.Authored.List<Option>("FireworkOptions", all =>
            all.DistinctBy(option => (option.Shell, option.Awards.AwardItem[0].AwardItemID)).Count() == all.Count
        );

    static IReadOnlyList<Way> Ways(Player player) => player.Server.Authored.List<Way>("FireworkWays");

    static IReadOnlyList<CSYanHuaBuyItemCfgEntry> Offers(Player player) =>
        player.Server.Authored.List<CSYanHuaBuyItemCfgEntry>("FireworkOffers");

    static IReadOnlyList<CSYanHuaActStageBootyCfgEntry> Stages(Player player) =>
        player.Server.Authored.List<CSYanHuaActStageBootyCfgEntry>("FireworkStages");

    static string Key(CSYanHuaActStageBootyCfgEntry stage) => $"stage {stage.PersonalTarget}";

    static string Pick(uint shell) => $"pick {shell}";

    static CSBootyAwardItem[] Some(long count) =>
        count == 0
            ? []
            :
            [
                new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                    AwardItemID = (int)Firework,
                    AwardItemCnt = (int)count,
                },
            ];

    // ---- the sky that all share
    static uint InTown(Server server, CSActivityOpenEntry run, int more = 0)
    {
        uint since = Calendar.BeginForAll(server, run);
        lock (server.People.Lock)
        {
            var sky =
                server.Accounts.Shared<Sky>(Book) is { } known && Calendar.IsOneRun(server, run.ActivityID, known.Since, since)
                    ? known
                    : new(since, 0);
            if (more > 0)
                server.Accounts.Share(Book, sky = sky with { Count = sky.Count + more });
            return (uint)(AtOnce + Hourly * ((long)Math.Clamp(Clock.Now, since, run.EndTime) - since) / 3600 + sky.Count);
        }
    }

    // ---- prizes
    /// <summary>A frame hangs round a face once: who has it is offered other things.</summary>
    static Option[] Offered(Player player, uint shell)
    {
        bool has = player.Role!.Looks.Contains(SparkFrame) || player.Role.Items.ContainsKey(FrameItem);
        return [.. Options(player).Where(option => option.Shell == shell && !(has && option.Awards.AwardItem[0].AwardItemID == FrameItem))];
    }

    /// <summary>The first one until the player wants another.</summary>
    static Option? Picked(Player player, Tally counts, uint shell) =>
        Offered(player, shell) is { Length: > 0 } offered
            ? Array.Find(offered, option => option.Id == counts.Ever(Pick(shell))) ?? offered[0]
            : null;

    static Refusal Light(Player player, Tally counts, CSYanHuaActChouJiangReq q, CSYanHuaActChouJiangRes reply)
    {
        if (q.ChouJiangCnt is not (1 or Several))
            return Refusal.NotAllowed;
        int count = (int)q.ChouJiangCnt;
        if (!player.Role!.Pay(Firework, count))
            return Refusal.NotEnough;
        List<uint> hits = [];
        List<CSBootyAwardItem> won = [];
        for (int i = 0; i < count; i++)
        {
            var shell = Draws.Next(Shells(player), counts, Book);
            hits.Add(shell.Id);
            won.AddRange(Rewards.Grant(player, (Picked(player, counts, shell.Id)?.Awards ?? shell.Awards).AwardItem).AwardItem);
            if (shell.Grade == PrizeGrade.Best)
                TellPrizes(player);
        }
        counts.Add(Lit, count);
        uint total = InTown(player.Server, player.ShownRunOf(Type)!, count);
        Player.PushAll(
            player.Server.Sessions.AllPresent().Where(other => other != player),
            new CSQueryYanHuaActSvrItemCntRes { SvrTotalItemCnt = total }
        );
        reply.ChouJiangHitCellList = new() { HitCellID = [.. hits] };
        reply.BootyList = Rewards.List(Rewards.Join(won));
        return Refusal.None;
    }

    // ---- what the client hears
    static void TellPrizes(Player player)
    {
        var shells = Shells(player);
        var stages = Stages(player);
        var ways = Ways(player);
        var offers = Offers(player);
        player.Push(
            new CSNotifyYanHuaActCfg
            {
                YanHuaActParamCfg = new() { YanHuaItemID = Firework, ChouJiangMulCnt = Several },
                StageBootyCfgList = [.. stages],
                YanHuaActCellList = [.. shells.Select(shell => Cell(shell, Offered(player, shell.Id), Draws.Chance(shell, shells)))],
                GetItemCfgList =
                [
                    .. ways.Select(way => new CSYanHuaActGetItemCfgEntry
                    {
                        GetType = (uint)way.Kind,
                        Param = way.Count,
                        ItemCnt = way.Gives,
                        Desc = way.Words,
                    }),
                ],
                BuyItemCfgList = [.. offers],
            }
        );
        TellPicks(player, player.Role!.CountsIn(player.ShownRunOf(Type)!));
    }

    static CSYanHuaActCellEntry Cell(Prize shell, Option[] offered, string chance)
    {
        CSOptionalBootyEntry[] all =
            offered.Length == 0
                ? [new() { BootyID = shell.Id, BootyList = shell.Awards }]
                : [.. offered.Select(option => new CSOptionalBootyEntry { BootyID = option.Id, BootyList = option.Awards })];
        return new()
        {
            CellID = shell.Id,
            IsOptional = (byte)(offered.Length > 0 ? 1 : 0),
            OptionalBootyList = [.. all],
            ShowRate = chance,
        };
    }

    static void TellPicks(Player player, Tally counts)
    {
        CSYanHuaActOptionalBootyEntry[] picks =
        [
            .. Shells(player)
                .Select(shell => Picked(player, counts, shell.Id))
                .OfType<Option>()
                .Select(pick => new CSYanHuaActOptionalBootyEntry
                {
                    CellID = pick.Shell,
                    OptionalBootyID = pick.Id,
                    BootyList = pick.Awards,
                }),
        ];
        player.Push(new CSYanHuaActOptionalBootyNotify { YanHuaActOptionalBootyList = picks });
    }

    static void TellWays(Player player, Tally counts)
    {
        CSYanHuaGetItemEntry[] ways =
        [
            .. Ways(player)
                .Select(way => new CSYanHuaGetItemEntry { GetItemType = (uint)way.Kind, RecordCnt = (uint)way.Left(player.Role!, counts) }),
        ];
        player.Push(new CSNotifyGetYanHuaItemCondition { YanHuaGetItemList = ways });
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        uint[] taken = [.. Stages(player).Where(stage => counts.Ever(Key(stage)) > 0).Select(stage => stage.PersonalTarget)];
        if (taken.Length > 0)
            player.Push(new CSNotifyPlayerStageBootyRecord { StageList = taken });
        TellWays(player, counts);
        player.Push(
            new CSNotifyPlayerGetYanHuaItemCnt { PlayerGetItemCnt = (int)counts.Ever(Lit), SvrTotalItemCnt = InTown(player.Server, run) }
        );
    }
}
