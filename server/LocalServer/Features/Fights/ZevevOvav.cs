using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The Trial Vale: all stages of the road one after the other, so many tries a day. Who has been far begins nearby, with skills as if
/// he had come all the way. On the next morning a letter pays for the places.
/// </summary>
static class ZevevOvav
{
    const string Tries = "vale tries",
        Bought = "vale tries bought",
        Paid = "vale paid";
    const uint PlaceLetter = 5102;
    const int StagesBack = 4,
        StagesPerSkill = 4,
        MostSkills = 8,
        Lands = 12;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_XYC);
        game.Ranks[CSRankIDCommonList.RANKID_PLAYER_XY] = (role, _, day) =>
            Stage(role, day) is > 0 and var stage ? new([stage], role.ValeWonAt.GetValueOrDefault(day)) : null;
        game.Unpaid[CSRankIDCommonList.RANKID_PLAYER_XY] = (role, _) => Unpaid(role);
        game.Modes[ChapterType.CHAPTER_TYPE_XY] = new(MayBegin, (player, run) =>
        {
            player.Role!.Counts.Add(Tries);
            run.First = Math.Max(0, player.Role.RecordOf(run.Chapter, run.Difficulty).BestStage - StagesBack);
        })
        {
            Offers = (tables, run) =>
                new(
                    LevelEventType.LevelEventXyQuickLearnSkill,
                    (int)tables.Param(FuncIdDef.XyRandSkillLadderPriceID),
                    Math.Min(MostSkills, (run.First + StagesPerSkill - 1) / StagesPerSkill)
                ),
            Won = Climb,
            Tell = (player, told) => told.DefeatGlobal = Place(player, Clock.Day),
            End = (player, run, _) =>
                run.StagesWon <= run.First
                    ? []
                    : Rewards.Of(Row(player.Server.Tables).BootyID - Lands + Land(player.Server.Tables, run.StagesWon)),
        };
        game.Entered += player =>
        {
            Pay(player);
            Tell(player);
        };
        game.Rule<CSBuyChallengeXyNumReq, CSBuyChallengeXyNumRes>(
            (player, role, q, _) => Buy(player.Server.Tables, role, q.Type),
            player =>
            {
                Tell(player);
                player.Push(RoleBlocks.PushLevel(player.Role!, player.Server.Tables));
            }
        );
        game.Rule<CSXyReRandQuickLearnedSkillReq, CSXyReRandQuickLearnedSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSXyConfirmSelectSkillReq, CSXyConfirmSelectSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Take(player, role, q.EventGID, skills => (reply.SkillCount, reply.SkillList) = (skills.Length, [.. skills]))
        );
        game.On<CSXyResetStageReq>(
            (player, q, reply) =>
            {
                bool may =
                    player.Role?.Run is { IsAntechamber: true, IsOver: false } run
                    && run.Events.Exists(offer => offer.Gid == q.EventGID && !offer.Taken);
                reply(new CSXyResetStageRes { Result = new() { Ret = may ? 0 : (int)Refusal.WrongState } });
                if (may)
                    StartOver(player);
            }
        );
    }

    static ChapterConfig Row(Tables tables) =>
        tables.Rows<ChapterConfig>().First(row => row.ChapterType == (int)ChapterType.CHAPTER_TYPE_XY);

    /// <summary>Which land of the road a stage lies in, from 1 on.</summary>
    static int Land(Tables tables, int stage) =>
        1
        + tables
            .Group<LevelBaseConfig>(Row(tables).ChapterID, Row(tables).Difficult)
            .Take(stage - 1)
            .Count(level => level.Type == (byte)LevelType.Boss);

    // ---- tries
    static Refusal MayBegin(Player player)
    {
        if (!FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_XYC))
            return Refusal.Locked;
        if (player.Role!.Counts.Today(Tries) >= Row(player.Server.Tables).DailyMaxBattleCount + player.Role.Counts.Today(Bought))
            return Refusal.NoneLeft;
        return Refusal.None;
    }

    static Refusal Buy(Tables tables, Role role, byte how)
    {
        long most = (long)tables.Param(FuncIdDef.ZevevOvavHCLDailyMax);
        if (how != (byte)XYBuyType.ByTally)
            return Prices.Buy(role, tables, (int)tables.Param(FuncIdDef.XYBuyPriceID), Bought, most);
        if (role.Counts.Today(Bought) >= most)
            return Refusal.NoneLeft;
        if (!role.Pay((uint)tables.Param(FuncIdDef.ZevevOvavHuChengLingID), 1))
            return Refusal.NotEnough;
        role.Counts.Add(Bought);
        return Refusal.None;
    }

    /// <summary>From the first stage on, learning on the way.</summary>
    static void StartOver(Player player)
    {
        var run = player.Role!.Run!;
        (run.First, run.IsAntechamber) = (0, false);
        Chapters.OpenStage(player, 0);
        player.Save();
        Chapters.Enter(player);
    }

    // ---- places
    /// <summary>Residents go in every day, too, now farther, now less far.</summary>
    static uint Stage(Role role, int day) =>
        role.Uin != 0 ? role.ValeStages.GetValueOrDefault(day) : (uint)(role.Level * 3 / 4 + ((long)role.Id * 7 + day * 11) % 6);

    /// <summary>0: not played.</summary>
    static int Place(Player player, int day) => Rankings.Place(player.Server, CSRankIDCommonList.RANKID_PLAYER_XY, player.Role!, day);

    /// <summary>Reports the next overtaken player, or the passed stage.</summary>
    static void Climb(Player player, ChapterRun run)
    {
        var role = player.Role!;
        int before = Place(player, Clock.Day);
        role.KeepValeStage((uint)run.StagesWon);
        var all = Rankings.Ranked(player.Server, CSRankIDCommonList.RANKID_PLAYER_XY, Clock.Day);
        int place = 1 + all.FindIndex(one => one.Role.Id == role.Id);
        var behind = before == 0 || place < before ? all.ElementAtOrDefault(place).Role : null;
        player.Push(
            new CSNotifyXyRankChangeEvent
            {
                EventType = (uint)(
                    behind == null ? XyRankChangeEventType.XY_RANK_CHANGE_EVENT_TYPE_NORMAL
                    : place == 1 ? XyRankChangeEventType.XY_RANK_CHANGE_EVENT_TYPE_NO1
                    : XyRankChangeEventType.XY_RANK_CHANGE_EVENT_TYPE_OVER
                ),
                OverRole = behind == null ? new() : RoleBlocks.Picture(behind, player.Server.Tables),
                Rank = place,
            }
        );
    }

    static int Unpaid(Role role) => Rankings.Unpaid(role, role.ValeStages.Keys, Paid);

    /// <summary>Once the day is over, its list stands.</summary>
    static void Pay(Player player)
    {
        var role = player.Role!;
        int day = Unpaid(role);
        if (day == 0)
            return;
        role.Counts.Of[Paid] = day;
        int place = Rankings.LastPlace(player.Server, CSRankIDCommonList.RANKID_PLAYER_XY, role, day);
        Mail.Send(
            player,
            PlaceLetter,
            player.Server.Tables.Rows<XyRankBootyConfig>().FirstOrDefault(row => row.RankMin <= place && place <= row.RankMax)?.BootyID ?? 0
        );
    }

    // ---- as the client hears of it
    static void Tell(Player player) =>
        player.Push(new CSItemChallengeXyNumNotify { DailyChallengeNum = (uint)player.Role!.Counts.Today(Bought) });

    /// <summary>How far the role has come, ever and today, and how often it has been there.</summary>
    public static IEnumerable<CSChapterDataEntry> Record(Role role, Tables tables) =>
        Row(tables) is var row && role.Chapters.TryGetValue(Role.RecordKey(row.ChapterID, row.Difficult), out var record)
            ?
            [
                new()
                {
                    Chapter = new() { ChapterID = row.ChapterID, Difficult = row.Difficult },
                    MaxPassStage = record.BestStage,
                    DailyMaxStage = (int)Stage(role, Clock.Day),
                    DailyBattleCount = (int)role.Counts.Today(Tries),
                },
            ]
            : [];
}
