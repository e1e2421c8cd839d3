using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Nights in which hordes come. A whistle calls them; who holds out
/// opens the next part, and may multiply what it costs and brings.
/// </summary>
static class Tides
{
    const string Whistles = "whistles given";
    const int FreeWhistles = 3;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_BEAST_TIDE);
        game.TeamGoals[ChapterType.CHAPTER_TYPE_BEAST_TIDE] = (role, server, goal) => WhyNot(role, server, goal, 0) == Refusal.None;
        game.Modes[ChapterType.CHAPTER_TYPE_BEAST_TIDE] = new(
            player => WhyNot(player.Role!, player.Server, player.Asks, player.Role!.TideTimes),
            Begin
        )
        {
            IsHeld = true,
            Place = (tables, _, run) =>
                tables.Rows<LevelBaseConfig>().FirstOrDefault(level => level.LevelID == Part(tables, run.Chapter, run.Ground)?.StageID),
            End = (player, run, held) => End(player, run, held),
        };
        game.Entered += player =>
        {
            Give(player);
            Tell(player);
        };
        game.Changed += player =>
        {
            if (!player.Role!.HasNews("beast tide", IsOpen(player) ? 1 : 0))
                return;
            Give(player);
            Tell(player);
        };
        game.Rule<CSBeastTideRedoubleReq, CSBeastTideRedoubleRes>(
            (player, role, q, reply) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                float most = Param(player.Server.Tables, BeastTideParam.BEAST_TIDE_MAX_REDOUBLE_CNT);
                if (q.Type != 0 && role.TideTimes >= most)
                    return Refusal.NotAllowed;
                reply.RedoubleCnt = role.TideTimes = q.Type == 0 ? 1 : role.TideTimes + 1;
                return Refusal.None;
            },
            Teams.Tell
        );
        game.Rule<CSReportBeastTideBattleReq, CSReportBeastTideBattleRes>((_, _, _, _) => Refusal.None);
    }

    static bool IsOpen(Player player) => IsOpen(player.Role!, player.Server);

    static bool IsOpen(Role role, Server server) => FuncOpen.IsOpen(role, server, FuncType.FUNC_TYPE_BEAST_TIDE);

    static float Param(Tables tables, BeastTideParam id) => tables.Find<BeastTideParamConfig>((uint)id)?.FuncValue ?? 0;

    static BeastTideChapterConfig? Part(Tables tables, int chapter, int section) =>
        tables.Rows<BeastTideChapterConfig>().FirstOrDefault(row => row.ChapterID == chapter && row.Section == section);

    /// <summary>How many parts have been held, over all chapters in their order.</summary>
    static int PlaceOf(Tables tables, BeastTideChapterConfig part) => tables.Rows<BeastTideChapterConfig>().ToList().IndexOf(part);

    static Refusal WhyNot(Role role, Server server, ChapterInfo wanted, uint times)
    {
        var tables = server.Tables;
        if (
            !IsOpen(role, server)
            || Part(tables, wanted.ChapterID, wanted.Section) is not { } part
            || PlaceOf(tables, part) > role.TidesHeld
        )
            return Refusal.Locked;
        return role.Has(part.ConsumeItemID, part.ConsumeItemCnt * times) ? Refusal.None : Refusal.NotEnough;
    }

    /// <summary>
    /// A partner pays the leader's multiple, or as much of it as he can. Without a whistle he only keeps what he picks up.
    /// </summary>
    static void Begin(Player player, ChapterRun run)
    {
        var role = player.Role!;
        run.Ground = player.Asks.Section;
        var part = Part(player.Server.Tables, run.Chapter, run.Ground)!;
        run.Doubled = (int)
            Math.Min(
                run.Doubled > 0 ? run.Doubled : role.TideTimes,
                role.Items.GetValueOrDefault(part.ConsumeItemID) / part.ConsumeItemCnt
            );
        role.Pay(part.ConsumeItemID, part.ConsumeItemCnt * run.Doubled);
    }

    /// <summary>A defeat leaves what was picked up, and a third of the other rewards.</summary>
    static List<CSBootyAwardItem> End(Player player, ChapterRun run, bool held)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        var part = Part(tables, run.Chapter, run.Ground)!;
        var awards = Rewards.Of((int)part.ShowBootyID);
        foreach (var award in awards)
            award.AwardItemCnt = (int)(award.AwardItemCnt * run.Doubled / (held ? 1 : 3));
        awards.RemoveAll(award => award.AwardItemCnt <= 0);
        Rewards.AddGold(awards, run.Gold);
        if (held && PlaceOf(tables, part) == role.TidesHeld)
            role.TidesHeld++;
        Tell(player);
        return awards;
    }

    /// <summary>Daily refill to three whistles.</summary>
    static void Give(Player player)
    {
        var role = player.Role!;
        if (!IsOpen(player) || role.Counts.Today(Whistles) > 0)
            return;
        role.Counts.Add(Whistles);
        uint whistle = player.Server.Tables.Rows<BeastTideChapterConfig>()[0].ConsumeItemID;
        role.Add(whistle, Math.Max(0, FreeWhistles - role.Items.GetValueOrDefault(whistle)));
        RedNode.Set(player, RedNodeType.RedNodeTypeDailyBeastTide);
    }

    /// <summary>The chapters that are open, and how far. Empty while the function is closed.</summary>
    static void Tell(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        var open = IsOpen(player)
            ? tables
                .Rows<BeastTideChapterConfig>()
                .Take(role.TidesHeld + 1)
                .GroupBy(part => part.ChapterID)
                .Select(parts => new CSBeastTideChapterData { ChapterID = parts.Key, Section = parts.Max(part => part.Section) })
                .ToList()
            : [];
        player.Push(new CSNotifyBeastTideData { RedoubleCnt = role.TideTimes, ChapterList = open });
    }
}
