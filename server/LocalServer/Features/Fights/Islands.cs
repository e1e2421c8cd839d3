using LocalServer.Players;
using static ResDef.IslandAdventureParamIdDef;

namespace LocalServer.Features;

/// <summary>Runs over the water, so many a day. All heroes are alike there; the best run of the day decides on what may be taken.</summary>
static class Islands
{
    const FuncType Function = FuncType.FUNC_TYPE_ISLAND_ADVENTURE_GAME;
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_ISLAND_ADVENTURE_GAME;
    const string Runs = "island runs",
        Bought = "island runs bought",
        Best = "island",
        Visit = "island visit";
    const double Raw = 1L << 32;

    public static void Register(Game game)
    {
        game.Open(Function);
        game.Open(Type);
        var rules = new Activity(game, Type, Tell);
        game.Modes[ChapterType.CHAPTER_TYPE_ISLAND_ADVENTURE] = new(
            player =>
            {
                if (!IsOpen(player))
                    return Refusal.NotRunning;
                if (Left(player) <= 0)
                    return Refusal.NoneLeft;
                return Refusal.None;
            },
            (player, run) =>
            {
                player.Role!.Counts.Add(Runs);
                run.Alike = Alike(player.Server.Tables);
                Tell(player);
            }
        )
        {
            End = End,
            Tell = (player, told) =>
                (told.HDMXScore, told.HDMXDailyMaxScore) = (player.Role!.IslandLast, (int)player.Role.Counts.Today(Best)),
        };
        game.Entered += player =>
        {
            var (scores, shores) = (Scores(player), Shores(player));
            player.PushShared(() => new CSNotifyIslandAdventureCfg { ChapterAwardList = [.. shores], ScoreAwardList = [.. scores] });
            Tell(player);
        };
        rules.On<CSBuyIslandAdventureCntReq, CSBuyIslandAdventureCntRes>(
            (player, _, _, _) =>
                Prices.Buy(
                    player.Role!,
                    player.Server.Tables,
                    Param(player.Server.Tables, ISLANDAD_VENTURE_BUY_BATTLE_ID),
                    Bought,
                    Param(player.Server.Tables, ISLANDAD_VENTURE_BUY_BATTLE_NUM)
                )
        );
        rules.On<CSIslandAdventureClickReq, CSIslandAdventureClickRes>(
            (player, _, _, _) =>
            {
                if (player.Role!.Counts.Today(Visit) == 0)
                    player.Role.Counts.Add(Visit);
                return Refusal.None;
            }
        );
        game.Claim<CSIslandAdventureScoreAwardReq, CSIslandAdventureScoreAwardRes>(
            (player, q) => Scores(player).Where(row => q.IsAll != 0 || row.ID == q.ID).Select(row => Award(player.Role!, row, Clock.Day)),
            Tell
        );
        game.OweDay((player, day) => Scores(player).Select(row => Award(player.Role!, row, day)));
    }

    static Claim Award(Role role, CSIslandAdventureScoreAwardCfg row, int day) =>
        new(Key(row), role.Counts.On(day, Best) >= row.NeedDailyMaxScore, row.BootyList.AwardItem, IsDaily: true);

    static int Param(Tables tables, IslandAdventureParamIdDef id) => (int)(tables.Find<IslandAdventureParamConfig>((int)id)?.FuncVal ?? 0);

    static bool IsOpen(Player player) => FuncOpen.IsOpen(player.Role!, player.Server, Function) && player.RunOf(Type) != null;

    static IReadOnlyList<CSIslandAdventureScoreAwardCfg> Scores(Player player) =>
        player.Server.Authored.List<CSIslandAdventureScoreAwardCfg>("IslandScores");

    static IReadOnlyList<CSIslandAdventureFinAwardCfg> Shores(Player player) =>
        player.Server.Authored.List<CSIslandAdventureFinAwardCfg>("IslandShores");

    static string Key(CSIslandAdventureScoreAwardCfg row) => $"island {row.ID}";

    static long Left(Player player) =>
        Param(player.Server.Tables, ISLANDAD_VENTURE_FREE_BATTLE_NUM) + player.Role!.Counts.Today(Bought) - player.Role.Counts.Today(Runs);

    static CSActorBattleAttrData Alike(Tables tables)
    {
        double Of(ActorAttrDataType type) =>
            tables.Rows<IslandAdventureAttrConfig>().FirstOrDefault(row => row.AttrID == (uint)type)?.AttrValue ?? 0;
        return new()
        {
            MaxHP = (long)Of(ActorAttrDataType.MaxHp),
            Damage = (long)Of(ActorAttrDataType.Damage),
            MoveSpeed = (long)(Of(ActorAttrDataType.MoveSpeed) * Raw),
        };
    }

    /// <summary>The shore pays for whoever reaches it.</summary>
    static List<CSBootyAwardItem> End(Player player, ChapterRun run, bool won)
    {
        var role = player.Role!;
        role.IslandLast = run.Score;
        role.IslandBest = Math.Max(role.IslandBest, run.Score);
        role.Counts.Add(Best, Math.Max(0, run.Score - role.Counts.Today(Best)));
        Tell(player);
        if (!won)
            return [];
        var shore = (
            Shores(player).LastOrDefault(row => Story.IsPassed(role, player.Server.Tables, (int)row.FinChapterID, 1)) ?? Shores(player)[0]
        ).BootyList;
        return [.. shore.AwardItem.Take(shore.AwardItemCnt)];
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        uint[] taken = [.. Scores(player).Where(row => role.Counts.Today(Key(row)) > 0).Select(row => row.ID)];
        player.Push(
            new CSNotifyIslandAdventureData
            {
                MaxScore = (uint)role.IslandBest,
                DailyMaxScore = (uint)role.Counts.Today(Best),
                ScoreAwardList = taken,
                BuyBattleNum = (int)role.Counts.Today(Bought),
                TodayBattleNum = (int)role.Counts.Today(Runs),
                IsClick = (byte)Math.Min(1, role.Counts.Today(Visit)),
            }
        );
    }
}
