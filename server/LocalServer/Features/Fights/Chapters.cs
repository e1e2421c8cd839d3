using BattleReplay;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Chapters: stages one after the other, choices between them, and the result.</summary>
static class Chapters
{
    /// <summary>Tally key: partners led to the end of a chapter.</summary>
    public const string Helped = "partners led";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_LV_NORMAL, FuncType.FUNC_TYPE_LV_ELITE, FuncType.FUNC_TYPE_LV_HELL);
        game.On<CSStartChapterReq>(Start);
        game.On<CSContinueChapterReq>(Continue);
        game.On<CSLevelFinStageReq, CSLevelFinStageRes>(FinishStage);
        game.On<CSLevelOpenNextStageReq>(NextStage);
        game.Rule<CSLevelReliveReq, CSLevelReliveRes>(Relive);
        game.On<CSLevelFailStageReq, CSLevelFailStageRes>(End);
        game.On<CSFinChapterReq>(Result);
        game.On<CSQueryUnFinishLevelData>((player, _, _) => TellOpenChapter(player));
        game.On<CSForceEnterStageReq>((player, _, _) => Enter(player));
        game.On<CSReportLevelRunDataReq>((_, _, _) => { });
    }

    static ChapterInfo Info(ChapterRun? run) =>
        new()
        {
            ChapterID = run?.Chapter ?? 0,
            Difficult = run?.Difficulty ?? 1,
            Section = run?.Ground ?? 0,
        };

    static ChapterConfig? Row(Tables tables, ChapterRun run) => Story.Row(tables, run.Chapter, run.Difficulty);

    public static Mode? ModeOf(Player player, ChapterConfig? chapter) =>
        chapter == null ? null : player.Server.Game.Modes.GetValueOrDefault((ChapterType)chapter.ChapterType);

    // ---- into a chapter
    public static void Start(Player player, CSStartChapterReq q, Action<IMessage> reply)
    {
        var (role, tables) = (player.Role, player.Server.Tables);
        if (role == null || Story.Row(tables, q.Chapter.ChapterID, q.Chapter.Difficult) is not { } row)
        {
            reply(new CSStartChapterRes { Result = Is(Refusal.Locked) });
            return;
        }
        if (
            role.Run is { IsOver: false, Stage: 0, IsStageWon: false } begun
            && begun.Chapter == row.ChapterID
            && begun.Difficulty == row.Difficult
            && (q.Chapter.Section == 0 || begun.Ground == q.Chapter.Section)
            && ModeOf(player, row)?.HasChosen?.Invoke(role) != true
        )
        {
            // paid for already: the player has not heard of it
            reply(new CSStartChapterRes { Chapter = Info(begun) });
            Enter(player);
            return;
        }
        var duels = player.Server.Duels;
        if (duels.IsIn(player))
            duels.Return(player);
        if (duels.IsIn(player))
        {
            reply(new CSStartChapterRes { Result = Is(Refusal.Unfinished) });
            return;
        }
        player.Asks = q.Chapter;
        var mode = ModeOf(player, row);
        if (
            (mode?.MayBegin(player) ?? (Story.IsOpen(role, tables, q.Chapter) ? Refusal.None : Refusal.Locked))
            is var refusal
                and not Refusal.None
        )
        {
            reply(new CSStartChapterRes { Result = Is(refusal) });
            return;
        }
        // most of what has rules of its own is for one
        bool shared = mode == null || player.Server.Game.TeamGoals.ContainsKey((ChapterType)row.ChapterType);
        if (shared && Teams.DropLost(player))
        {
            reply(new CSStartChapterRes { Result = Is(Refusal.PartnerLost) });
            return;
        }
        var (led, companions) = shared ? (Teams.Led(player), Teams.Companions(player)) : ([player], []);
        var why =
            led == null ? Refusal.NotAllowed
            : shared ? Teams.WhyNot(led, row)
            : Refusal.None;
        if (led == null || why != Refusal.None)
        {
            reply(new CSStartChapterRes { Result = Is(why) });
            return;
        }
        if (!Begin(player, row))
        {
            reply(new CSStartChapterRes { Result = Is(duels.IsIn(player) ? Refusal.Unfinished : Refusal.NotEnough) });
            return;
        }
        reply(new CSStartChapterRes { Chapter = Info(role.Run) });
        player.PushChanges();
        if (led.Length + companions.Length > 1)
            Party.Start(led, companions, row);
        else
            Enter(player);
    }

    /// <summary>Takes what the chapter costs and opens its first stage. False: the role does not have it, or is in a duel.</summary>
    /// <param name="doubled">How often a partner has doubled a chapter of hell; null: as the role wants it.</param>
    public static bool Begin(Player player, ChapterConfig row, int? doubled = null)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        Rewards.Rest(role, tables, Clock.Now);
        var record = role.RecordOf(row.ChapterID, row.Difficult);
        int times = doubled ?? record.Doubled;
        if (role.Stamina < row.StartCostStma || !Hell.CanPay(role, tables, row, times))
            return false;
        // a duel begins at any moment until he has left its queue
        player.Server.Game.SendOut(player);
        if (player.Server.Duels.IsIn(player))
            return false;
        Settle(player);
        Hell.Pay(role, tables, row, times);
        role.Pay(CurrencyType.CURRENCY_STMA, row.StartCostStma);
        (role.Run, role.Result) = (
            new()
            {
                Chapter = row.ChapterID,
                Difficulty = row.Difficult,
                Doubled = times,
                Version = (int)tables.Param(FuncIdDef.BattleVersion),
                Skills = [.. Feature.BattleSkills.SelectMany(skills => skills(role, tables))],
            },
            null
        );
        var mode = ModeOf(player, row);
        if (mode != null)
            Begin(player, role, role.Run, mode);
        record.Battles++;
        role.Did(Deed.Battle);
        (role.Run.Hp, role.Run.Mp) = (new Attributes(role, tables).Health, RoleBlocks.MaxMp);
        role.Run.IsAntechamber = row.Difficult == Hell.Difficulty || mode?.Offers?.Invoke(tables, role.Run).Count > 0;
        OpenStage(player, role.Run.First);
        return true;
    }

    /// <summary>Notes what the mode takes.</summary>
    static void Begin(Player player, Role role, ChapterRun run, Mode mode)
    {
        Dictionary<uint, int> had = new(role.Items);
        Dictionary<string, long> done = new(role.Counts.OfDay);
        mode.Begin(player, run);
        run.Paid = had.Where(one => !role.Has(one.Key, one.Value))
            .ToDictionary(one => one.Key, one => one.Value - role.Items.GetValueOrDefault(one.Key));
        run.Tries = [.. role.Counts.OfDay.Where(one => one.Value > done.GetValueOrDefault(one.Key)).Select(one => one.Key)];
    }

    static void Continue(Player player, CSContinueChapterReq q, Action<IMessage> reply)
    {
        var run = player.Role?.Run;
        reply(
            new CSStartChapterRes
            {
                Result = Is(run != null),
                Chapter = Info(run),
                Stage = run?.Stage ?? 0,
            }
        );
        Enter(player);
    }

    /// <summary>After a reconnect: offers to resume an open chapter, and pays for one that had ended already.</summary>
    public static void TellOpenChapter(Player player)
    {
        if (player.Role?.Run is not { } run)
            return;
        if (!run.IsOver)
            player.Push(new CSNotifyUnFinishLevelData { Chapter = Info(run), Stage = run.Stage });
        else if (Settle(player))
        {
            player.PushChanges();
            TellProgress(player);
        }
    }

    /// <summary>Lets a client whose connection was lost compare its stage with ours.</summary>
    public static void TellStage(Player player)
    {
        if (player.Role?.Run is { } run)
            player.Push(
                new CSNotifyLevelRoomStatus
                {
                    Chapter = Info(run),
                    Stage = run.Stage,
                    MapID = (int)run.MapId,
                    LevelID = (int)run.LevelId,
                    BattleStatus = (int)BattleStatus.BATTLE_STATUS_START_STAGE,
                }
            );
    }

    // ---- stages
    /// <param name="same">Run of a partner who is on the stage already: both get the same map.</param>
    public static void OpenStage(Player player, int stage, ChapterRun? same = null)
    {
        var (run, tables) = (player.Role!.Run!, player.Server.Tables);
        var level = ModeOf(player, Row(tables, run))?.Place?.Invoke(tables, player.Role, run)
            ?? tables.Group<LevelBaseConfig>(run.Chapter, run.Difficulty).ElementAt(stage);
        var maps = tables.Group<LevelMapGroupConfig>(level.LevelGroupID).ToList();
        run.Stage = stage;
        run.IsStageWon = false;
        run.IsCleared = false;
        run.LevelId = level.LevelID;
        run.Seed = player.Luck > 0 ? player.Luck : Random.Shared.Next(1, int.MaxValue);
        run.StartTime = Clock.Now;
        SetOut(player.Role, run, tables);
        run.MapId = Lot.Draw(maps, map => map.Weight).MapID;
        if (same != null)
        {
            run.Stage = same.Stage;
            run.MapId = same.MapId;
            run.LevelId = same.LevelId;
            run.Seed = same.Seed;
            run.Element = same.Element;
            run.First = same.First;
            run.IsAntechamber = same.IsAntechamber;
        }
        run.Events.Clear();
        run.Gates = [];
    }

    /// <summary>Takes the hero's present data into the run. A fallen hero whose partner has won is revived.</summary>
    static void SetOut(Role role, ChapterRun run, Tables tables)
    {
        if (run.Hp <= 0)
            run.Hp = new Attributes(role, tables).Health / 3;
        run.StageGold = 0;
        run.StageDamage = 0;
        run.StartHp = run.Hp;
        run.StartMp = run.Mp;
        run.StartSkills = [.. run.Skills];
        run.StartForms = [.. run.FormsTaken];
        run.StartRealm = run.Realm;
    }

    /// <summary>For developers, who need not win all that lies before.</summary>
    public static void Enter(Player player, int stage)
    {
        var run = player.Role!.Run!;
        run.Party?.Leave(player);
        (run.Party, run.IsAntechamber) = (null, false);
        OpenStage(player, stage);
        Enter(player);
    }

    public static void Enter(Player player)
    {
        if (player.Role is not { Run: { IsOver: false } run } role)
            return;
        run.ReliveAsk = 0;
        if (run.Party?.HasLeft(role.Id) == true)
            run.Party = null;
        if (run is { IsStageWon: true, Party: null })
        {
            // resumed on a won stage: no monsters, only open choices and the gate
            (run.IsCleared, run.StartTime) = (true, Clock.Now);
            // a restarted client has lost its refresh count: charge the price that it shows
            foreach (var offer in run.Events)
                offer.Rerolls = 0;
            SetOut(role, run, player.Server.Tables);
        }
        var stage = Stage(role, run, player.Server.Tables);
        if (run.Party?.Tell(stage, role.Id) != false)
            player.Push(stage);
    }

    /// <summary>The first stage of the story, for nobody.</summary>
    public static CSLevelNotifyEnterStage Rehearse(Role role, Tables tables)
    {
        var row = Story.Row(tables, 1, 1)!;
        var level = tables.Group<LevelBaseConfig>(row.ChapterID, row.Difficult).First();
        var run = new ChapterRun
        {
            Chapter = row.ChapterID,
            Difficulty = row.Difficult,
            LevelId = level.LevelID,
            MapId = tables.Group<LevelMapGroupConfig>(level.LevelGroupID).First().MapID,
            Skills = [.. Feature.BattleSkills.SelectMany(skills => skills(role, tables))],
        };
        SetOut(role, run, tables);
        return Stage(role, run, tables);
    }

    /// <summary>All that a fight begins with. The client gets it, and its report is judged by it.</summary>
    public static CSLevelNotifyEnterStage Stage(Role role, ChapterRun run, Tables tables)
    {
        var (hardened, hell) = Hell.Monsters(run, tables);
        return new()
        {
            Chapter = Info(run),
            Stage = run.Stage,
            MapID = (int)run.MapId,
            LevelID = (int)run.LevelId,
            RandSeed = run.Seed,
            BattleStatus = (int)(run.IsAntechamber ? BattleStatus.BATTLE_STATUS_START_CHAPTER : BattleStatus.BATTLE_STATUS_START_STAGE),
            StartTime = run.StartTime,
            IsCurrStageAutoFin = (byte)(run.IsAntechamber || run.IsCleared ? 1 : 0),
            PlayerData = [RoleBlocks.Fighter(role, run, tables)],
            HasHellMonsterExtAddData = hardened,
            HellMonsterExtAddData = hell,
            HasLeagueData = (byte)(run.Boss != 0 ? 1 : 0),
            LeagueData = new() { MonsterID = run.Boss },
            HasWorldBossData = (byte)(run.WorldBoss != null ? 1 : 0),
            WorldBossData = run.WorldBoss ?? new(),
            HasCustomBossData = (byte)(run.Champion != null ? 1 : 0),
            CustomBossData = run.Champion ?? new(),
            MonsterWeakenHpRatio = run.Weakened,
            HasWuXingDungeonData = (byte)(run.Cellar != null ? 1 : 0),
            WuXingDungeonData = run.Cellar ?? new(),
            HasGuardBlitzData = (byte)(run.Watch != 0 ? 1 : 0),
            GuardBlitzData = new() { Difficult = run.Watch },
            HasMHZBData = (byte)(run.Guard != null ? 1 : 0),
            MHZBData = run.Guard ?? new(),
        };
    }

    static CSLevelFinStageRes? FinishStage(Player player, CSLevelFinStageReq q)
    {
        if (player.Role is not { Run: { IsOver: false } run } role)
            return new() { Result = Is(false), MapID = q.ClientData.StartParam.MapID };
        var tables = player.Server.Tables;
        if (!run.IsStageWon)
        {
            if (Outdated(player, run, q.ClientData) is var why and not Refusal.None)
                return new() { Result = Is(why), MapID = run.MapId };
            if (BattleCheck.Verify(q.ClientData, run, role, tables) is not { } end)
                return new() { Result = Is(false), MapID = run.MapId };
            // some modes end with the time, won or lost
            var seen = q.ClientData.PlayerRunCheckData;
            bool holds =
                ModeOf(player, Row(tables, run))?.IsHeld == true && seen.PlayerRunData.Take(seen.PlayerCount).Any(hero => hero.HP > 0);
            Win(player, run, end, isWon: seen.MonsterCount == 0 || holds);
        }
        // after a reconnect, answered events are left out
        var open = run.Events.FindAll(offer => !offer.Taken);
        return new()
        {
            MapID = run.MapId,
            LevelID = run.LevelId,
            StageTypeList = [.. run.Gates],
            PlayerList =
            [
                new()
                {
                    RoleID = role.Id,
                    ActorLevel = run.HeroLevel,
                    ActorExp = run.HeroExp,
                    EventList = [.. open.Select(LevelEvents.Tell)],
                },
            ],
        };
    }

    /// <summary>
    /// A fight by older rules cannot be judged. When its chapter was begun before they changed, the chapter ends, pays for the stages
    /// won, and gives back what it has taken.
    /// </summary>
    static Refusal Outdated(Player player, ChapterRun run, CSLevelFinStageClientData told)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        int now = (int)tables.Param(FuncIdDef.BattleVersion);
        if (told.BattleVersion == now)
            return Refusal.None;
        if (run.Version == now)
            return Refusal.Outdated;
        if (Row(tables, run) is { } row)
        {
            role.Stamina += (uint)row.StartCostStma;
            Hell.GiveBack(role, tables, row, run.Doubled);
        }
        foreach (var (item, count) in run.Paid)
            role.Add(item, count);
        foreach (string one in run.Tries.Where(one => role.Counts.Today(one) > 0))
            role.Counts.Add(one, -1);
        run.IsOver = true;
        run.Party?.Leave(player);
        player.PushChanges();
        player.Save();
        return Refusal.Updated;
    }

    public static void Win(Player player, ChapterRun run, CSBattlePlayerRunData end, bool isWon = true)
    {
        var tables = player.Server.Tables;
        run.IsStageWon = isWon;
        (run.Hp, run.Mp) = (end.HP, end.MP);
        run.FormsTaken =
        [
            .. end
                .BianShenCheckDataList.Take(end.BianShenCount)
                .Where(form => form.LeftBianShenCount <= 0)
                .Select(form => form.BianShenType),
        ];
        Count(run, tables, end);
        int stages = Row(tables, run)?.StageCount ?? 0;
        if (run.Realm == null)
        {
            if (!run.IsAntechamber)
                GrowTo(run, run.Stage + 1, tables);
            run.Skills.AddRange(end.MiJingData.SubSkillList.Take(end.MiJingData.SubSkillCount).Select(skill => (uint)skill));
        }
        run.Gates = Hell.Gates(run, stages);
        if (run.Party is { } party)
            run.Gates = party.SameGates(run.Gates);
        if (run.Realm == null)
            LevelEvents.Offer(run, tables, stages, player.Meets, FirstSkills.Of(player, run));
        if (isWon && !run.IsAntechamber)
            ModeOf(player, Row(tables, run))?.Won?.Invoke(player, run);
        player.Save();
    }

    static void Count(ChapterRun run, Tables tables, CSBattlePlayerRunData end)
    {
        ulong damage = Damage(end, tables);
        int gold = end
            .BootyAwardList.AwardItem.Take(end.BootyAwardList.AwardItemCnt)
            .Where(item => item.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD)
            .Sum(item => item.AwardItemCnt);
        (run.Damage, run.StageDamage) = (run.Damage - run.StageDamage + damage, damage);
        (run.Gold, run.StageGold) = (run.Gold - run.StageGold + gold, gold);
        run.Score = Math.Max(
            end.HDMXCheckDataEntry.TotalScore,
            Math.Max(end.GuardBlitzCheckDataEntry.TotalScore, end.PPTTCheckDataEntry.TotalScore)
        );
        if (end.MiJingData.MiJingPlayerLevel == 0)
            return;
        run.Realm = RealmRun.Of(end.MiJingData);
        (run.HeroLevel, run.HeroExp) = (run.Realm.Level, run.Realm.LevelScore);
    }

    public static ulong Damage(CSBattlePlayerRunData end, Tables tables) =>
        (ulong)end.Damage + (ulong)end.MaxDamageCount * (ulong)tables.Param(FuncIdDef.RecordMaxDamage);

    /// <summary>Experience within the chapter, as the battle counts it.</summary>
    static void GrowTo(ChapterRun run, int stages, Tables tables)
    {
        (run.HeroLevel, run.HeroExp) = (1, stages * BattleCore.StageGrowth.Worth);
        for (; tables.Find<BattleLvUpConfig>(run.HeroLevel) is { Exp: > 0 } row && run.HeroExp >= row.Exp; run.HeroLevel++)
            run.HeroExp -= (int)row.Exp;
    }

    static void NextStage(Player player, CSLevelOpenNextStageReq q, Action<IMessage> reply)
    {
        bool goes =
            player.Role?.Run is { IsStageWon: true, IsOver: false } run
            && run.StagesWon < (Row(player.Server.Tables, run)?.StageCount ?? 0)
            && (run.Gates.Length == 0 || run.Gates.Contains(q.SelectStageType));
        var party = player.Role?.Run?.Party;
        if (goes && party == null)
        {
            GoOn(player, (byte)q.SelectStageType);
            player.Save();
        }
        // his partner may have taken him along while he asked: a refusal would send him home
        bool hasGone = party != null && player.Role!.Run is { IsStageWon: false, IsOver: false, IsAntechamber: false };
        reply(new CSLevelOpenNextStageRes { Result = Is(goes || hasGone) });
        if (!goes)
            return;
        if (party == null)
            Enter(player);
        else
            party.AtGate(player, (byte)q.SelectStageType);
    }

    /// <summary>Through the gate.</summary>
    public static void GoOn(Player player, byte element, ChapterRun? same = null)
    {
        var run = player.Role!.Run!;
        int next = run.StagesWon;
        (run.IsAntechamber, run.Element) = (false, element);
        OpenStage(player, next, same);
    }

    static Refusal Relive(Player player, Role role, CSLevelReliveReq q, CSLevelReliveRes reply)
    {
        var tables = player.Server.Tables;
        if (role.Run is { IsOver: false, ReliveAsk: > 0 } paid && paid.ReliveAsk == player.Asking)
            return Refusal.None; // its answer was lost
        if (role.Run is not { IsOver: false, IsStageWon: false } run || run.Relives >= (Row(tables, run)?.MaxReliveCount ?? 0))
            return Refusal.WrongState;
        if (
            !role.Pay(CurrencyType.CURRENCY_FREERELIVE, 1)
            && !role.Pay(CurrencyType.CURRENCY_DIAMOND, tables.Find<ReliveCostConfig>(run.Relives + 1)?.Diamond ?? 0)
        )
            return Refusal.NotEnough;
        run.Relives++;
        run.ReliveAsk = player.Asking;
        return Refusal.None;
    }

    // ---- out of a chapter
    /// <summary>
    /// The player leaves, through the last gate or before. What a stage has brought by then counts only when it happened.
    /// </summary>
    static CSLevelFailStageRes End(Player player, CSLevelFailStageReq q)
    {
        if (player.Role is not { Run: { IsOver: false } run } role)
            return new() { Result = Is(player.Role?.Run != null) };
        if (!run.IsStageWon && Outdated(player, run, q.ClientData) == Refusal.Updated)
            return new() { Result = Is(Refusal.Updated) };
        var end = BattleCheck.Verify(q.ClientData, run, role, player.Server.Tables, mayBeOpen: true);
        if (end != null && !run.IsCleared)
            Count(run, player.Server.Tables, end);
        run.IsOver = true;
        run.Party?.Leave(player);
        player.Save();
        return new() { Result = Is(end != null) };
    }

    static void Result(Player player, CSFinChapterReq q, Action<IMessage> reply)
    {
        var tables = player.Server.Tables;
        var (before, name) = (player.Role?.Run, player.Role?.Run is { } open ? Row(tables, open)?.Name : null);
        if (!Settle(player))
        {
            reply(player.Role is { Result: { } known } ? Tell(player, known) : new CSFinChapterRes { Result = Is(false) });
            return;
        }
        var role = player.Role!;
        // the window of the result compares with what was before: its numbers come first, the new records last
        player.PushChanges();
        reply(Tell(player, role.Result!));
        TellProgress(player);
        if (
            role.Result!.IsFinished
            && ModeOf(player, Row(tables, before!)) == null
            && role.RecordOf(before!.Chapter, before.Difficulty).Wins == 1
        )
            Chat.TellOthers(player, "chapter", role.Name, name!);
    }

    /// <summary>Ends the open chapter and gives what it has brought. False: there is none.</summary>
    static bool Settle(Player player)
    {
        var tables = player.Server.Tables;
        if (player.Role is not { Run: { } run } role || Row(tables, run) is not { } row)
            return false;
        int won = run.StagesWon;
        var mode = ModeOf(player, row);
        bool finished =
            won >= row.StageCount || run.Damage > 0 && BattleModes.Of((ChapterType)row.ChapterType).Has(ModeTraits.CountsDamage);
        var own = mode?.End?.Invoke(player, run, finished);
        var awards = own == null ? Awards(run, row, finished) : Rewards.Copy(own);
        if (run.Difficulty == Hell.Difficulty)
        {
            if (!finished || role.RecordOf(run.Chapter, run.Difficulty).Wins > 0)
                awards.RemoveAll(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND);
            Hell.Multiply(awards, run, tables);
        }
        // nobody comes to the top of a tower: there each floor is a victory
        bool isTower = row.ChapterType == (int)ChapterType.CHAPTER_TYPE_ELEMENT_TEAM;
        if (
            (finished || isTower && awards.Count > 0)
            && run.Party?.HelpsWeaker(role) == true
            && role.Counts.Today(Helped) < (int)tables.Param(FuncIdDef.LeadStudentDailyMaxCount)
        )
        {
            role.Counts.Add(Helped);
            foreach (var award in awards)
                award.AwardItemCnt *= 1 + (int)tables.Param(FuncIdDef.LeadStudentAwardCount);
        }
        if (finished && own == null)
            awards.AddRange([
                .. Finds.Gear(role, tables, run.Difficulty, sure: role.RecordOf(run.Chapter, run.Difficulty).Wins == 0),
                .. Finds.Stamina(),
            ]);
        // a hero helps others for nothing but honour
        bool isForOthers = run.Party != null && role.IsHero;
        if (isForOthers)
            awards.Clear();
        if (finished && mode == null)
            awards.AddRange(XiaKeRoad.For(player, row, isForOthers));
        Rewards.Give(role, tables, awards);
        Rewards.Rest(role, tables, Clock.Now);
        var record = role.RecordOf(run.Chapter, run.Difficulty);
        record.BestStage = Math.Max(record.BestStage, won);
        if (finished)
        {
            role.Did(Deed.Victory);
            if (run.Party != null)
                role.Did(Deed.VictoryTogether);
            record.Wins++;
            if (
                mode == null
                && run.Difficulty == (int)LevelDifficultType.DifficultNormal
                && Story.Row(tables, run.Chapter + 1, run.Difficulty) != null
            )
                role.OpenChapter = Math.Max(role.OpenChapter, run.Chapter + 1);
        }
        run.Party?.Leave(player);
        role.Run = null;
        role.Result = new(
            run.Chapter,
            won,
            finished,
            player.Server.Accounts.PercentBehind(role.Id, Role.RecordKey(run.Chapter, run.Difficulty), won),
            run.Damage,
            [
                .. awards.Select(award => new ChapterAward(
                    award.AwardItemType,
                    award.AwardItemID,
                    award.AwardItemCnt,
                    award.AwardItemRunParam[0],
                    award.AwardItemRunParam[1]
                )),
            ],
            run.Difficulty,
            run.Realm?.Score ?? run.Score,
            run.Party?.Others(role.Id),
            run.Ground
        );
        return true;
    }

    public static void TellProgress(Player player)
    {
        player.Push(RoleBlocks.PushLevel(player.Role!, player.Server.Tables));
        GuaJi.Tick(player);
    }

    static CSFinChapterRes Tell(Player player, ChapterResult result)
    {
        var role = player.Role!;
        var told = new CSFinChapterRes
        {
            Chapter = new()
            {
                ChapterID = result.Chapter,
                Difficult = result.Difficulty,
                Section = result.Ground,
            },
            Stage = result.StagesWon,
            DefeatGlobal = result.PercentBehind,
            IsFinChapter = (byte)(result.IsFinished ? 1 : 0),
            BootyAwardList = Rewards.List([
                .. result.Awards.Select(award => new CSBootyAwardItem
                {
                    AwardItemType = award.Type,
                    AwardItemID = award.Id,
                    AwardItemCnt = award.Count,
                    AwardItemRunParam = [award.Quality, award.Prefix],
                }),
            ]),
            MiJingScore = result.Score,
            PlayerCount = 1 + (result.Others?.Count ?? 0),
            PlayerStatDataList =
            [
                Part(role, result.Damage),
                .. (result.Others ?? []).Select(other => Part(player.Server.People.Find(other.Role)!, other.Damage)),
            ],
        };
        ModeOf(player, Story.Row(player.Server.Tables, result.Chapter, result.Difficulty))?.Tell?.Invoke(player, told);
        return told;
    }

    static CSFinChapterStatDataEntry Part(Role role, ulong damage) =>
        new()
        {
            RoleID = role.Id,
            RoleName = role.Name,
            BodyType = role.BodyType,
            TotalDamage = damage,
            Head = (ushort)role.Portrait,
            HeadSex = role.BodyType,
            HeadFrame = (int)role.Frame,
            WorldID = 1,
        };

    /// <summary>
    /// A chapter left early pays for the stages won, and half for the one that
    /// was fought in vain; what was picked up on the way is kept in any case.
    /// </summary>
    static List<CSBootyAwardItem> Awards(ChapterRun run, ChapterConfig row, bool finished)
    {
        var awards = Rewards.Of(row.BootyID);
        if (!finished)
        {
            awards.RemoveAll(award => award.AwardItemType == (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            int halves = 2 * run.StagesWon + (run is { IsStageWon: false, StageDamage: > 0 } ? 1 : 0);
            foreach (var award in awards)
                award.AwardItemCnt = award.AwardItemCnt * halves / (2 * row.StageCount);
        }
        Rewards.AddGold(awards, run.Gold);
        awards.RemoveAll(award => award.AwardItemCnt <= 0);
        return awards;
    }
}
