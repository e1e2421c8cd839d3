using LocalServer.Players;
using static ResDef.CustomBossFuncID;

namespace LocalServer.Features;

/// <summary>
/// Champions whom the player makes as hard as he likes. The hardest
/// that he has beaten that day decides on what he may take.
/// </summary>
static class CustomBoss
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_CUSTOM_BOSS;
    const string Best = "champion",
        Hall = "champions";
    const int MostTold = 50;
    const double One = 1L << 32; // of the battle's numbers

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_CUSTOM_BOSS);
        game.Open(Type);
        var activity = new Activity(game, Type, Tell);
        game.Entered += Tell;
        game.Answered += player =>
        {
            if (player.Role != null && IsOpen(player) && player.Role.HasNews(Hall, Weak(player.Server.Tables)))
                TellBosses(player);
        };
        game.Modes[ChapterType.CHAPTER_TYPE_CUSTOM_BOSS] = new(
            player =>
            {
                if (!IsOpen(player))
                    return Refusal.NotRunning;
                if (player.Role!.ChampionWanted == null)
                    return Refusal.Locked;
                return Refusal.None;
            },
            Begin
        )
        {
            HasChosen = role => role.ChampionWanted != null,
            Place = (tables, _, run) => tables.Rows<LevelBaseConfig>().Where(row => row.ChapterID == run.Chapter).ElementAt(run.Ground - 1),
            Offers = (tables, _) =>
                new(
                    LevelEventType.LevelEventCustomBossInitSkill,
                    (int)Param(tables, CustomBossRerandSkillPriceid),
                    (int)Param(tables, CustomBossInitSkillNum)
                ),
            End = End,
            Tell = (player, told) =>
                (told.CustomBossHardPoint, told.CustomBossBestHardPoint) = (player.Role!.ChampionPoints, BestOf(player)),
        };
        activity.On<CSCustomBossCustomReq, CSCustomBossCustomRes>(
            (player, _, q, _) =>
            {
                uint[] extras = [.. q.BuffList.Take(q.BuffCnt).Distinct()];
                var known = player.Server.Tables.Group<CustomBossBuffConfig>(q.BossID).Select(row => (uint)row.BuffID);
                if (Row(player.Server.Tables, q.BossID) == null || extras.Except(known).Any())
                    return Refusal.NotAllowed;
                player.Role!.ChampionWanted = new() { BossID = q.BossID, BuffList = extras };
                return Refusal.None;
            }
        );
        activity.Claim<CSCustomBossAwardReq, CSCustomBossAwardRes, CustomBossAwardConfig>(
            player => player.Server.Tables.Rows<CustomBossAwardConfig>(),
            (q, row) => q.IsAll != 0 || row.HardPoint == q.HardPoint,
            (_, counts, row) => Award(counts, row, Clock.Day)
        );
        game.OweDay(
            (player, day) =>
                LastCounts(player) is { } last
                    ? player
                        .Server.Tables.Rows<CustomBossAwardConfig>()
                        .Where(row => last.On(day, Key(row)) == 0)
                        .Select(row => Award(last, row, day))
                    : []
        );
        game.Rule<CSCustomBossReRandSkillReq, CSCustomBossReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSCustomBossConfirmSkillReq, CSCustomBossConfirmSkillRes>(
            (player, role, q, _) => FirstSkills.Take(player, role, q.EventGID)
        );
        game.On<CSGetCustomBossRecordReq, CSGetCustomBossRecordRes>(
            (player, _) =>
            {
                var all = Records(player.Server);
                return new() { RecordList = all };
            }
        );
    }

    static float Param(Tables tables, CustomBossFuncID id) => tables.Find<CustomBossParamConfig>((int)id)?.FuncVal ?? 0;

    static CustomBossConfig? Row(Tables tables, uint boss) => tables.Find<CustomBossConfig>(boss);

    static Claim Award(Tally counts, CustomBossAwardConfig row, int day) =>
        new(Key(row), counts.On(day, Best) >= row.HardPoint, Rewards.Of((int)row.BootyID), IsDaily: true);

    static string Key(CustomBossAwardConfig row) => $"champion {row.HardPoint}";

    static bool IsOpen(Player player) =>
        FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_CUSTOM_BOSS) && player.RunOf(Type) != null;

    static Tally? Counts(Player player) => player.RunOf(Type) is { } run ? player.Role!.CountsIn(run) : null;

    static Tally? LastCounts(Player player) =>
        player.Role!.Runs.GetValueOrDefault(
            player.Server.Tables.Rows<CalendarConfig>().First(row => row.ActivityType == (int)Type).ActivityID
        );

    static int BestOf(Player player) => (int)(Counts(player)?.Today(Best) ?? 0);

    // ---- fights
    /// <summary>They are tired one after the other.</summary>
    static uint Weak(Tables tables) =>
        Clock.Now / (uint)Param(tables, CustomBossWeakTime) % (uint)tables.Rows<CustomBossConfig>().Count + 1;

    static void Begin(Player player, ChapterRun run)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        (run.Champion, role.ChampionWanted) = (role.ChampionWanted, null);
        run.Ground = (int)run.Champion!.BossID;
        if (Weak(tables) != run.Champion.BossID)
            return;
        (run.Champion.IsWeak, run.Champion.WeakRatio) = (1, Param(tables, CustomBossWeakLevel));
        run.Weakened = (long)(run.Champion.WeakRatio * One);
    }

    static List<CSBootyAwardItem> End(Player player, ChapterRun run, bool won)
    {
        var (role, tables, champion) = (player.Role!, player.Server.Tables, run.Champion!);
        role.ChampionPoints =
            Row(tables, champion.BossID)!.HardPoint
            + tables
                .Rows<CustomBossBuffConfig>()
                .Where(row => row.BossID == champion.BossID && champion.BuffList.Take(champion.BuffCnt).Contains((uint)row.BuffID))
                .Sum(row => row.HardPoint);
        if (!won)
            return [];
        List<CSBootyAwardItem> awards = [];
        if (Counts(player) is { } counts)
            counts.Add(Best, Math.Max(0, role.ChampionPoints - counts.Today(Best)));
        else if (LastCounts(player) is { } last)
        {
            // begun before midnight: where he would have claimed his prizes is closed
            long before = last.OfDay.GetValueOrDefault(Best);
            awards =
            [
                .. tables
                    .Rows<CustomBossAwardConfig>()
                    .Where(row => before < row.HardPoint && row.HardPoint <= role.ChampionPoints)
                    .SelectMany(row => Rewards.Of((int)row.BootyID)),
            ];
            last.OfDay[Best] = Math.Max(before, role.ChampionPoints);
        }
        lock (player.Server.People.Lock)
            player.Server.Accounts.Share(
                Hall,
                Beaten(player.Server)
                    .Prepend(
                        new()
                        {
                            BossID = champion.BossID,
                            DefeatTime = Clock.Now,
                            RoleID = role.Id,
                            RoleName = role.Name,
                            BirthSvrID = 1,
                        }
                    )
                    .Take(MostTold)
                    .ToList()
            );
        Tell(player);
        return awards;
    }

    // ---- records
    static List<CsCustomBossGlobalRecord> Beaten(Server server) => server.Accounts.Shared<List<CsCustomBossGlobalRecord>>(Hall) ?? [];

    /// <summary>Records, those of residents (NPCs) included.</summary>
    static List<CsCustomBossGlobalRecord> Records(Server server)
    {
        const int levels = 5,
            least = 10;
        lock (server.People.Lock)
            return
            [
                .. Beaten(server)
                    .Concat(
                        server
                            .People.Residents.Where(role => role.Level >= least)
                            .OrderByDescending(role => role.Level)
                            .Select(role => new CsCustomBossGlobalRecord
                            {
                                BossID = (uint)(role.Level / levels - 1),
                                RoleID = role.Id,
                                RoleName = role.Name,
                                BirthSvrID = 1,
                            })
                    )
                    .Take(MostTold),
            ];
    }

    // ---- as the client hears of it
    static void Tell(Player player)
    {
        if (!IsOpen(player))
            return;
        TellBosses(player);
        var counts = Counts(player)!;
        List<CsCustomBossAwardEntry> taken =
        [
            .. player
                .Server.Tables.Rows<CustomBossAwardConfig>()
                .Where(row => counts.Today(Key(row)) > 0)
                .Select(row => new CsCustomBossAwardEntry { HardPoint = (uint)row.HardPoint }),
        ];
        player.Push(new CSNotifyCustomBossPlayerData { BestHardPointToday = (uint)counts.Today(Best), AwardList = taken });
    }

    static void TellBosses(Player player)
    {
        var tables = player.Server.Tables;
        uint weak = Weak(tables),
            time = (uint)Param(tables, CustomBossWeakTime);
        player.Role!.Told(Hall, weak);
        List<CSCustomBossEntry> all =
        [
            .. tables
                .Rows<CustomBossConfig>()
                .Select(row =>
                    row.BossID == weak
                        ? new CSCustomBossEntry
                        {
                            BossID = weak,
                            IsWeak = 1,
                            WeakEndTime = (Clock.Now / time + 1) * time,
                        }
                        : new() { BossID = (uint)row.BossID }
                ),
        ];
        player.Push(new CSNotifyCustomBossData { IsTotal = 1, BossList = all });
    }
}
