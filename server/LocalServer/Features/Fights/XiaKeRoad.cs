using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Each chapter that is passed brings honour: so much of each, and so much in all, a day.</summary>
static class XiaKeRoad
{
    const CurrencyType Money = CurrencyType.CURRENCY_XIAKE_VALUE;
    const string Earned = "honour";
    const int DailyMost = 60,
        TimesEach = 3;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_XIAKE_VALUE);
        game.Entered += Tell;
        game.Changed += player =>
        {
            var role = player.Role!;
            if (IsOpen(player) && role.HasNews(Earned, role.Held(Money), role.Counts.Today(Earned), role.IsHero ? 1 : 0))
                Tell(player);
        };
        game.Progressed += player =>
        {
            var role = player.Role!;
            int open = Story.Difficulties.Sum(difficulty => Story.Newest(role, player.Server.Tables, difficulty));
            if (IsOpen(player) && role.HasNews("honour roads", open))
                Tell(player);
        };
        game.Rule<CSSetXiaKeStateReq, CSSetXiaKeStateRes>(
            (player, role, q, _) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                role.IsHero = q.IsXiaKe != 0;
                return Refusal.None;
            },
            Tell
        );
    }

    static bool IsOpen(Player player) => FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_XIAKE_VALUE);

    static string Key(ChapterConfig row) => $"honour {Id(row)}";

    static uint Id(ChapterConfig row) => (uint)Role.RecordKey(row.ChapterID, row.Difficult);

    static long Value(ChapterConfig row) => 2 * row.Difficult + row.ChapterID / 2;

    /// <summary>What passing this chapter adds now.</summary>
    /// <param name="isForOthers">Only the day limits what that brings.</param>
    public static IEnumerable<CSBootyAwardItem> For(Player player, ChapterConfig row, bool isForOthers = false)
    {
        if (!IsOpen(player))
            yield break;
        var counts = player.Role!.Counts;
        long each = Value(row) * TimesEach;
        long gain = Math.Min(DailyMost - counts.Today(Earned), isForOthers ? each : Math.Min(Value(row), each - counts.Today(Key(row))));
        if (gain <= 0)
            yield break;
        counts.Add(Earned, gain);
        if (!isForOthers)
            counts.Add(Key(row), gain);
        yield return new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_XIAKE_ROAD_VALUE, AwardItemCnt = (int)gain };
    }

    /// <summary>The chapters that he can enter, the hardest first.</summary>
    static void Tell(Player player)
    {
        if (!IsOpen(player))
            return;
        const int most = 50;
        var (role, tables) = (player.Role!, player.Server.Tables);
        List<ChapterConfig> open =
        [
            .. tables
                .Rows<ChapterConfig>()
                .Where(row => Story.IsOpen(role, tables, new() { ChapterID = row.ChapterID, Difficult = row.Difficult }))
                .OrderByDescending(Value)
                .ThenByDescending(row => row.ChapterID)
                .Take(most),
        ];
        CSXiaKeValueConfigEntry[] chapters =
        [
            .. open.Select(row => new CSXiaKeValueConfigEntry
            {
                ID = Id(row),
                ChapterID = (uint)row.ChapterID,
                Difficult = row.Difficult,
                Name = row.Name,
                Value = (uint)Value(row),
                ValueMax = (uint)(Value(row) * TimesEach),
            }),
        ];
        CSXiaKeValueDataEntry[] earned =
        [
            .. open.Where(row => role.Counts.Today(Key(row)) > 0)
                .Select(row => new CSXiaKeValueDataEntry { ID = Id(row), Value = (uint)role.Counts.Today(Key(row)) }),
        ];
        player.Push(new CSNotifyXiaKeChapterConfig { ChapterID = chapters, DailyValueMax = DailyMost });
        player.Push(
            new CSNotifyXiaKeChapterData
            {
                XiaKeValue = role.Held(Money),
                DailyXiaKeValue = (uint)role.Counts.Today(Earned),
                IsXiaKe = (byte)(role.IsHero ? 1 : 0),
                XiaKeValueList = earned,
            }
        );
    }
}
