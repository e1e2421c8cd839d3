using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// One boss for everybody, on four days of the week. Its stages fall one after the other: what each does to it, it has lost for all.
/// Prizes for places and stages come by letter.
/// </summary>
static class WorldBosses
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_WORLD_BOSS;
    const string Fights = "boss fights",
        Bought = "boss fights bought",
        Film = "advert 5",
        Known = "world boss";
    const uint PlaceLetter = 5103,
        StageLetter = 6103;
    const int Bars = 10;

    /// <summary>Health of the stages, in fights of the strongest hero.</summary>
    static readonly int[] s_stages = [4, 6, 8, 10, 12];

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SJG);
        game.Open(Type);
        game.Modes[ChapterType.CHAPTER_TYPE_WORLD_BOSS] = new(MayFight, Begin)
        {
            Place = (tables, _, run) => tables.Rows<LevelBaseConfig>().Where(row => row.ChapterID == run.Chapter).ElementAt(run.Ground - 1),
            Offers = (tables, _) =>
                new(
                    LevelEventType.LevelEventWorldBossInitSkill,
                    (int)tables.Param(FuncIdDef.WorldBossReRandSkillPriceID),
                    (int)tables.Param(FuncIdDef.WorldBossInitSkillNum)
                ),
            End = (player, run, _) => Strike(player, run),
            Tell = (player, told) =>
                (told.MaxWorldBossDamageCnt, told.WorldBossTotalDamage) = Units(
                    player.Server.Tables,
                    player.Server.Boss.Now.Harm.GetValueOrDefault(player.Role!.Id)
                ),
        };
        game.Entered += player =>
        {
            Awake(player);
            Pay(player);
            Tell(player);
        };
        // other players change the boss meanwhile
        game.Answered += player =>
        {
            if (player.Role is not { } role || !FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_SJG))
                return;
            var boss = Awake(player);
            if (!role.HasNews(Known, News(player.Server, boss)))
                return;
            Tell(player);
            if (boss == null)
                return;
            // the last attack
            var (who, harm) = player.Server.People.Residents.Select(one => (one, Blows(one, boss, Clock.Now).Last)).MaxBy(one => one.Item2);
            if (harm != 0 && role.HasNews("boss blow", harm))
                player.Push(Chat.News(player.Server, "boss", who.Name, NameOf(player.Server, boss), $"{Blow(who, boss)}"));
        };
        game.Rule<CSBuyBossBattleCountReq, CSBuyBossBattleCountRes>(
            (player, role, _, _) =>
                Awake(player) == null
                    ? Refusal.NotRunning
                    : Prices.Buy(
                        role,
                        player.Server.Tables,
                        Param(player, FuncIdDef.WorldBossBuyBattleNumPriceID),
                        Bought,
                        Param(player, FuncIdDef.WorldBossBuyBattleCountMaxNum)
                    ),
            Tell
        );
        game.Rule<CSBossReRandSkillReq, CSBossReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSBossConfirmSelectSkillReq, CSBossConfirmSelectSkillRes>(
            (player, role, q, _) => FirstSkills.Take(player, role, q.EventGID)
        );
    }

    static long[] News(Server server, SharedBoss? boss) => boss == null ? [] : [Taken(server, boss, Clock.Now)];

    static int Param(Player player, FuncIdDef id) => (int)player.Server.Tables.Param(id);

    static (int, int) Units(Tables tables, long damage) =>
        Math.DivRem(damage, (long)tables.Param(FuncIdDef.RecordMaxDamage)) is var (units, rest) ? ((int)units, (int)rest) : default;

    // ---- the boss of the day
    /// <summary>Null outside its days. The first request of a day creates it.</summary>
    static SharedBoss? Awake(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        if (!FuncOpen.IsOpen(role, server, FuncType.FUNC_TYPE_SJG))
            return null;
        var run = Calendar.RunOf(role, server, Type);
        var book = server.Boss;
        lock (book.Lock)
        {
            // one of a day that has not come is not he: the clock was ahead
            if (Clock.DayOf(book.Now.Since) <= Clock.Day && !Clock.IsOver(book.Now.Ends))
                return run == null ? null : book.Now;
            if (!book.Now.IsSettled)
                Settle(server, book);
            if (run == null)
                return null;
            var next = Lot.Draw([.. server.Tables.Rows<WorldBossRandLibConfig>()], row => (uint)row.Prob);
            book.Now = new()
            {
                Since = run.OpenTime,
                Ends = run.EndTime,
                Boss = next.BossID,
                Owed = book.Now.Owed,
                Measure =
                    FullBlows
                    * (long)
                        server
                            .People.AllSeen.Where(one => one.Uin != 0)
                            .Max(one => new Attributes(one, server.Tables)[ActorAttrDataType.Damage]),
            };
            book.Save();
            return book.Now;
        }
    }

    /// <summary>What a fight does, in blows of the hero's full attack.</summary>
    const long FullBlows = 160;

    static long Health(SharedBoss boss, int stage) => s_stages[stage] * boss.Measure / Bars * Bars;

    /// <summary>Three daily attacks of a resident (NPC): how many have happened, and when the last of them did.</summary>
    static (int Count, long Last) Blows(Role role, SharedBoss boss, uint now)
    {
        const int times = 3,
            hours = 8,
            hour = 3600;
        long first = boss.Since + (uint)role.Id * 3 % hours * hour,
            until = Math.Min(now, boss.Ends);
        var blows = (Count: 0, Last: 0L);
        for (long time = first; blows.Count < times && time <= until; time += hours * hour)
            blows = (blows.Count + 1, time);
        return blows;
    }

    static long Blow(Role role, SharedBoss boss) => boss.Measure * (7 + role.Level) / 30;

    static long ByResident(Role role, SharedBoss boss, uint now) => Blows(role, boss, now).Count * Blow(role, boss);

    /// <summary>Damage to the present boss, in the form of a ranking.</summary>
    public static Standing? Rank(Server server, Role role)
    {
        var book = server.Boss;
        lock (book.Lock)
            return
                (server.People.IsResident(role.Id) ? ByResident(role, book.Now, Clock.Now) : book.Now.Harm.GetValueOrDefault(role.Id))
                    is > 0
                        and var harm
                && Units(server.Tables, harm) is var (units, rest)
                ? new([units, rest])
                : null;
    }

    static long Taken(Server server, SharedBoss boss, uint now) =>
        server.People.Residents.Sum(role => ByResident(role, boss, now)) + boss.Harm.Values.Sum();

    /// <summary>The stage that stands now, and what is left of it; all of them have fallen when nothing is left of the last.</summary>
    static (int Stage, long Left) Stand(SharedBoss boss, long taken)
    {
        for (int stage = 0; stage < s_stages.Length; taken -= Health(boss, stage++))
            if (taken < Health(boss, stage))
                return (stage, Health(boss, stage) - taken);
        return (s_stages.Length - 1, 0);
    }

    /// <summary>Bars that are left, and what is left of the first of them.</summary>
    static (int Bars, int Health) Shown(SharedBoss boss, int stage, long left)
    {
        long bar = Health(boss, stage) / Bars;
        return left <= 0 ? (0, 0) : ((int)((left - 1) / bar) + 1, (int)((left - 1) % bar) + 1);
    }

    // ---- fights
    static long Left(Player player) =>
        Param(player, FuncIdDef.WorldBossDailyBattleNum)
        + player.Role!.Counts.Today(Bought)
        + player.Role.Counts.Today(Film)
        - player.Role.Counts.Today(Fights);

    static Refusal MayFight(Player player)
    {
        if (Awake(player) is not { } boss)
            return Refusal.NotRunning;
        if (Left(player) <= 0 || Stand(boss, Taken(player.Server, boss, Clock.Now)).Left == 0)
            return Refusal.NoneLeft;
        return Refusal.None;
    }

    static void Begin(Player player, ChapterRun run)
    {
        var (role, tables, boss) = (player.Role!, player.Server.Tables, player.Server.Boss.Now);
        role.Counts.Add(Fights);
        var row = tables.Get<WorldBossRandLibConfig>(boss.Boss);
        var (stage, left) = Stand(boss, Taken(player.Server, boss, Clock.Now));
        var (bars, health) = Shown(boss, stage, left);
        run.Ground = row.BossID;
        run.WorldBoss = new()
        {
            HpMaxRecordCnt = bars,
            HP = health,
            MaxHpMaxRecordCnt = Bars,
            MaxHP = (int)(Health(boss, stage) / Bars),
            Damage = (int)(tables.Get<MonsterCfg>(row.MonsterID).Atk * (1 + Story.LastBoss(role, tables).AttackAddRate)),
        };
        Tell(player);
    }

    /// <summary>What a fight brings: something for having come, and more for the last blow at a stage.</summary>
    static List<CSBootyAwardItem> Strike(Player player, ChapterRun run)
    {
        var (role, server, book) = (player.Role!, player.Server, player.Server.Boss);
        if (run.Damage == 0)
            return [];
        int before,
            after;
        lock (book.Lock)
        {
            var boss = book.Now;
            // his time may have ended during the fight: he is paid for by now, and the next one has not been hurt
            if (role.Counts.Today(Fights) == 0 || Clock.IsOver(boss.Ends))
                return Rewards.Of(Story.Row(server.Tables, run.Chapter, run.Difficulty)!.BootyID);
            before = Fallen(boss, Taken(server, boss, Clock.Now));
            boss.Harm[role.Id] = boss.Harm.GetValueOrDefault(role.Id) + (long)run.Damage;
            after = Fallen(boss, Taken(server, boss, Clock.Now));
            book.Save();
        }
        Chat.Tell(
            server,
            after > before ? "boss stage" : "boss",
            role.Name,
            NameOf(server, book.Now),
            after > before ? $"{after}" : $"{run.Damage}"
        );
        return
        [
            .. Rewards.Of(Story.Row(server.Tables, run.Chapter, run.Difficulty)!.BootyID),
            .. server
                .Tables.Rows<WorldBossStageBootyConfig>()
                .Where(stage => before < stage.Stage && stage.Stage <= after)
                .SelectMany(stage => Rewards.Of(stage.LastAttackBootyID)),
        ];
    }

    static string NameOf(Server server, SharedBoss boss) => server.Tables.Get<WorldBossRandLibConfig>(boss.Boss).BossName;

    static int Fallen(SharedBoss boss, long taken)
    {
        var (stage, left) = Stand(boss, taken);
        return left == 0 ? stage + 1 : stage;
    }

    // ---- prizes
    static void Settle(Server server, BossBook book)
    {
        var boss = book.Now;
        int stage = Fallen(boss, Taken(server, boss, boss.Ends));
        foreach (var (above, (role, _)) in Rankings.Ranked(server, CSRankIDCommonList.RANKID_WORLD_BOSS, Clock.Day).Index())
            if (boss.Harm.ContainsKey(role.Id))
                boss.Owed[role.Id] = new(above + 1, stage);
        boss.IsSettled = true;
        book.Save();
    }

    static void Pay(Player player)
    {
        var (role, tables, book) = (player.Role!, player.Server.Tables, player.Server.Boss);
        lock (book.Lock)
        {
            if (!book.Now.Owed.Remove(role.Id, out var prize))
                return;
            Mail.Send(
                player,
                PlaceLetter,
                tables
                    .Rows<WorldBossRankBootyConfig>()
                    .FirstOrDefault(row => row.RankMin <= prize.Place && prize.Place <= row.RankMax)
                    ?.BootyID
                    ?? 0
            );
            Mail.Send(
                player,
                StageLetter,
                tables.Rows<WorldBossStageBootyConfig>().LastOrDefault(row => row.Stage <= prize.Stage)?.BootyID ?? 0
            );
            book.Save();
        }
    }

    // ---- as the client hears of it
    static void Tell(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        if (!FuncOpen.IsOpen(role, server, FuncType.FUNC_TYPE_SJG))
            return;
        player.Push(
            new CSNotifyPlayerWorldBossData
            {
                BuyBattleNum = (int)role.Counts.Today(Bought),
                BattleCount = (int)role.Counts.Today(Fights),
                WatchAdNum = (int)role.Counts.Today(Film),
            }
        );
        var boss = Awake(player);
        role.Told(Known, News(server, boss));
        uint opens = boss?.Since ?? Calendar.NextOf(role, server, Type);
        uint ends = boss?.Ends ?? Clock.BeginOf(Clock.DayOf(opens) + 1) - 1;
        player.Push(new CSNotifyWorldBossActTime { OpenTime = (int)opens, EndTime = (int)ends });
        if (boss == null)
        {
            player.Push(new CSNotifyWorldBossData());
            return;
        }
        var (now, left) = Stand(boss, Taken(server, boss, Clock.Now));
        CSWorldBossDataEntry[] stages =
        [
            .. s_stages.Select(
                (_, stage) =>
                {
                    var (bars, health) = Shown(
                        boss,
                        stage,
                        stage < now ? 0
                            : stage == now ? left
                            : Health(boss, stage)
                    );
                    return new CSWorldBossDataEntry
                    {
                        BossStage = stage + 1,
                        BossHpMaxRecordCnt = bars,
                        BossHp = health,
                        BossMaxHpMaxRecordCnt = Bars,
                        BossMaxHp = (int)(Health(boss, stage) / Bars),
                    };
                }
            ),
        ];
        player.Push(
            new CSNotifyWorldBossData
            {
                BossID = boss.Boss,
                Status = (int)(left == 0 ? WorldBossStatus.WORLD_BOSS_STATUS_END : WorldBossStatus.WORLD_BOSS_STATUS_START),
                CurrStage = now + 1,
                BossList = stages,
            }
        );
    }
}
