using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The secret realm and the challenge without end: so many runs a
/// day, pearls by the score, and letters for whoever came farthest.
/// </summary>
static class MiJing
{
    const string Tries = "realm tries",
        EndlessTries = "endless tries",
        Paid = "realm paid";

    sealed class Place
    {
        public int First { get; set; }
        public int Last { get; set; }
        public uint Letter { get; set; }
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_MIJING);
        game.Open(ActivityType.ACTIVITY_TYPE_MIJING);
        game.Ranks[CSRankIDCommonList.RANKID_PLAYER_MIJING] = (role, _, day) =>
            Score(role, day) is > 0 and var score ? new([score], role.RealmScoredAt.GetValueOrDefault(day)) : null;
        game.Unpaid[CSRankIDCommonList.RANKID_PLAYER_MIJING] = (role, _) => Unpaid(role);
        game.Modes[ChapterType.CHAPTER_TYPE_MIJING] = new(
            player => MayEnter(player, Tries, MostTries(player)),
            (player, _) =>
            {
                player.Role!.Counts.Add(Tries);
                Tell(player);
            }
        )
        {
            End = (player, run, _) =>
            {
                uint score = (uint)(run.Realm?.Score ?? 0);
                player.Role!.KeepRealmScore(score);
                Tell(player);
                return Awards(player, score);
            },
        };
        game.Modes[ChapterType.CHAPTER_TYPE_FOREVER] = new(
            player => MayEnter(player, EndlessTries, Endless(player, ForeverFuncID.ForeverChallengeMaxCount)),
            (player, _) => player.Role!.Counts.Add(EndlessTries)
        )
        {
            End = (player, run, _) => Awards(player, (uint)(run.Realm?.Score ?? 0)),
        };
        game.Entered += player =>
        {
            Pay(player);
            Tell(player);
            player.PushShared(() =>
            {
                CSMiJingRankAwardEntry[] places =
                [
                    .. Places(player)
                        .Select(place => new CSMiJingRankAwardEntry
                        {
                            MinRank = place.First,
                            MaxRank = place.Last,
                            BootyAwardList = Rewards.List(Mail.Gifts(Letter(player, place))),
                        }),
                ];
                return new CSMiJingRankAwardConfigNotify { ConfigList = places };
            });
            player.PushShared(() => new CSMiJingScoreAwardConfigNotify { ConfigList = [.. Scores(player)] });
        };
        game.Changed += player =>
        {
            if (player.Role!.HasNews("fog pearls", player.Role.Held(CurrencyType.CURRENCY_MIJING_SCORE)))
                Tell(player);
        };
        game.On<CSPlayerMiJingDataReq>(
            (player, _, _) =>
            {
                if (player.Role != null)
                    Tell(player);
            }
        );
        // only a run that has been fought again counts
        game.On<CSMiJingReportBattle>((_, _, _) => { });
        game.Rule<CSMiJingSaoDangReq, CSMiJingSaoDangRes>(
            (player, role, _, _) =>
            {
                if (MayEnter(player, Tries, MostTries(player)) is not Refusal.None and var refusal)
                    return refusal;
                if (role.RealmBest == 0)
                    return Refusal.WrongState;
                role.Counts.Add(Tries);
                player.Push(new CSBootyNotifyRes { BootyList = Rewards.Grant(player, Awards(player, role.RealmBest)) });
                return Refusal.None;
            },
            Tell
        );
    }

    static int MostTries(Player player) =>
        (int)(player.Server.Tables.Find<MiJingParamConfig>((int)MiJingFuncID.MiJingChallengeMaxCount)?.FuncVal ?? 0);

    static int Endless(Player player, ForeverFuncID id) => (int)(player.Server.Tables.Find<ForeverParamConfig>((int)id)?.FuncVal ?? 0);

    static IReadOnlyList<Place> Places(Player player) => player.Server.Authored.List<Place>("MiJingPlaces");

    static IReadOnlyList<CSMiJingScoreAwardEntry> Scores(Player player) =>
        player.Server.Authored.List<CSMiJingScoreAwardEntry>("MiJingScores");

    static LetterConfig Letter(Player player, Place place) => player.Server.Tables.Get<LetterConfig>(place.Letter);

    static Refusal MayEnter(Player player, string tries, int most)
    {
        if (!FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_MIJING))
            return Refusal.Locked;
        if (player.RunOf(ActivityType.ACTIVITY_TYPE_MIJING) == null)
            return Refusal.NotRunning;
        if (player.Role!.Counts.Today(tries) >= most)
            return Refusal.NoneLeft;
        return Refusal.None;
    }

    static List<CSBootyAwardItem> Awards(Player player, uint score) =>
        Scores(player).FirstOrDefault(row => row.MinScore <= score && score <= row.MaxScore) is { } row
            ? [.. row.BootyAwardList.AwardItem.Take((int)row.BootyAwardList.AwardItemCnt)]
            : [];

    /// <summary>Daily score of a resident (NPC).</summary>
    static uint Score(Role role, int day)
    {
        if (role.Uin != 0)
            return role.RealmScores.GetValueOrDefault(day);
        uint luck = 90 + (uint)((role.Id * 7 + (ulong)day * 13) % 21);
        return (uint)role.KeepPace(role.Level * (100u + 12u * role.Level) * luck / 100, best => best.Realm, day, luck: day);
    }

    static int Rank(Player player, int day) => Rankings.Place(player.Server, CSRankIDCommonList.RANKID_PLAYER_MIJING, player.Role!, day);

    static void Tell(Player player)
    {
        var role = player.Role!;
        int tries = (int)role.Counts.Today(Tries);
        player.Push(
            new CSNotifyPlayerMiJingData
            {
                FreeBattleNum = Math.Min(1, tries),
                BattleCount = Math.Max(0, tries - 1),
                BestScoreToday = Score(role, Clock.Day),
                BestScoreHis = role.RealmBest,
                Ranking = (ushort)Rank(player, Clock.Day),
                MiJingScore = role.Held(CurrencyType.CURRENCY_MIJING_SCORE),
            }
        );
    }

    static int Unpaid(Role role) => Rankings.Unpaid(role, role.RealmScores.Keys, Paid);

    /// <summary>Once the day is over, its list stands.</summary>
    static void Pay(Player player)
    {
        var role = player.Role!;
        int day = Unpaid(role);
        if (day == 0)
            return;
        role.Counts.Of[Paid] = day;
        int rank = Rankings.LastPlace(player.Server, CSRankIDCommonList.RANKID_PLAYER_MIJING, role, day);
        if (Places(player).FirstOrDefault(place => place.First <= rank && rank <= place.Last) is { } won)
            Mail.Send(player, won.Letter);
    }
}
