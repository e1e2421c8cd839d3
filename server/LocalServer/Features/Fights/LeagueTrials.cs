using LocalServer.Players;
using static ResDef.LeagueFuncID;

namespace LocalServer.Features;

/// <summary>
/// A boss a week that no league can beat. What counts is the damage of all members; on Monday the leagues are paid by it.
/// </summary>
static class LeagueTrials
{
    const string Fights = "league trials";
    const uint PrizeLetter = 5259;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_LEAGUE_CHALLENGE);
        game.Modes[ChapterType.CHAPTER_TYPE_LEAGUE_BOSS] = new(
            player => Leagues.Ask(player, book => MayFight(player, book)),
            (player, run) =>
            {
                player.Role!.Counts.Add(Fights);
                // his league may have sent him away since he asked: it is the same boss for all
                run.Boss = Leagues.Ask(player, book => Boss(player.Server, book.Of(player.Role.Id) ?? book.Ever.First())).MonsterID;
            }
        )
        {
            Place = (tables, role, run) => Story.Fitting(role, tables.Rows<LevelBaseConfig>().Where(row => row.ChapterID == run.Chapter)),
            End = (player, run, _) => Strike(player, run.Damage),
            Tell = (player, told) =>
                told.MaxLeagueBossDamage = Leagues.Ask(player, book => book.Of(player.Role!.Id)?.Trial.Of(player.Role.Id).Best ?? 0),
            Offers = (tables, _) => Offers(tables),
        };
        game.Entered += player => Leagues.Ask(player, book =>
            {
                Pay(player, book);
                if (book.Of(player.Role!.Id) is { } league)
                    Tell(player, league);
                return true;
            });
        game.Rule<CSLeagueBossReRandSkillReq, CSLeagueBossReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSLeagueBossConfirmSkillReq, CSLeagueBossConfirmSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Take(player, role, q.EventGID, skills => (reply.SkillCount, reply.SkillList) = (skills.Length, [.. skills]))
        );
        game.Rule<CSLeagueBossSaoDangReq, CSLeagueBossSaoDangRes>(
            (player, role, _, reply) =>
            {
                var (refusal, best) = Leagues.Ask(player, book => (MayFight(player, book), book.Of(role.Id)?.Trial.Of(role.Id).Best ?? 0));
                if (refusal != Refusal.None)
                    return refusal;
                if (best == 0)
                    return Refusal.WrongState;
                role.Counts.Add(Fights);
                reply.BootyAwardList = Rewards.Grant(player, Strike(player, best));
                return Refusal.None;
            }
        );
    }

    static FirstSkills.Kind Offers(Tables tables) =>
        new(
            LevelEventType.LevelEventLeagueBossRandomSkill,
            Leagues.Limit(tables, LEAGUE_RERAND_SKILL_PRICEID),
            Leagues.Limit(tables, LEAGUE_BATTLE_INITIAL_SKILL_CNT)
        );

    static Refusal MayFight(Player player, LeagueBook book)
    {
        if (!FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_LEAGUE_CHALLENGE) || book.Of(player.Role!.Id) == null)
            return Refusal.Locked;
        if (player.Role.Counts.Today(Fights) >= Leagues.Limit(player.Server.Tables, LEAGUE_DAILY_CHALLENGE_CNT))
            return Refusal.NoneLeft;
        return Refusal.None;
    }

    static LeagueBossConfig Boss(Server server, League league) => server.Tables.Get<LeagueBossConfig>(league.Trial.Boss);

    /// <summary>What a fight brings, however it went; nothing for one that did not happen.</summary>
    static List<CSBootyAwardItem> Strike(Player player, ulong damage) => Leagues.Ask<List<CSBootyAwardItem>>(player, book =>
        {
            var (server, role) = (player.Server, player.Role!);
            if (damage == 0)
                return [];
            var awards = Rewards.Of(Leagues.Limit(server.Tables, LEAGUE_JOIN_BOSS_BOOTY));
            if (book.Of(role.Id) is not { } league)
                return awards; // expelled during the fight
            league.Trial.Strike(role.Id, role.Name, damage);
            league.Members[role.Id].Contributed += (uint)Leagues.Limit(server.Tables, LEAGUE_LEAGUE_BOSS_ADD_CONTRIBUTE);
            league.Note(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_CHANLLEGE, role.Id, damage: damage);
            book.Save();
            Leagues.TellMembers(server, league);
            return awards;
        });

    public static void Tell(Player player, League league)
    {
        if (player.Role is not { } role)
            return; // a member who has just gone
        var trial = league.Trial;
        LeagueBossRecordEntry[] blows =
        [
            .. trial.Blows.Select(blow => new LeagueBossRecordEntry
            {
                RoleName = blow.Name,
                Damage = blow.Damage,
                LeagueDamage = blow.Sum,
            }),
        ];
        player.Push(
            new CSNotifyLeagueBossData
            {
                IsAll = 1,
                BossID = (int)trial.Boss,
                DailyChanllengeCnt = (int)role.Counts.Today(Fights),
                Damage = trial.Of(role.Id).Damage,
                SingleMaxBossDamage = trial.Of(role.Id).Best,
                LeagueDamage = trial.Damage,
                RecordList = blows,
            }
        );
    }

    /// <summary>
    /// Residents fight once a day, as well as they can. Those who keep pace with the best players try twice as long as no player of
    /// their league is half as good: so it counts whether he comes.
    /// </summary>
    public static void LetResidentsStrike(Server server, League league)
    {
        const ulong blows = 60;
        ulong helped = BestOfPlayers(server, league);
        foreach (ulong id in league.Members.Keys.Where(server.People.IsResident))
            if (server.People.Find(id) is { } resident)
                league.Trial.Strike(
                    id,
                    resident.Name,
                    (ulong)
                        resident.KeepPace(
                            (long)(RoleBlocks.Picture(resident, server.Tables).FightVal * (blows + (id * 7 + (ulong)Clock.Day * 13) % 30)),
                            best => best.Blow * (2 * helped < best.Blow ? 2ul : 1),
                            Clock.Day,
                            luck: Clock.Day
                        )
                );
    }

    /// <summary>In one fight of this week.</summary>
    public static ulong BestOfPlayers(Server server, League league) =>
        league.Trial.Members.Where(one => !server.People.IsResident(one.Key)).Select(one => one.Value.Best).DefaultIfEmpty().Max();

    // ---- weeks
    /// <summary>All leagues fight the same boss.</summary>
    public static void StartWeek(Server server, LeagueBook book)
    {
        int week = Clock.ThisWeek;
        if (book.Ever.All(league => league.Trial.Since == week))
            return;
        uint boss = book.Ever.FirstOrDefault(league => league.Trial.Since == week)?.Trial.Boss
            ?? Lot.Draw([.. server.Tables.Rows<LeagueBossConfig>()], row => row.Weight).BossID;
        int place = 1;
        foreach (var league in Rankings.InOrder(book.Ever, league => league.Trial.Damage, _ => 0, league => league.Id).ToArray())
        {
            int own = place;
            if (league.Members.Count > 0)
                place++; // one that is gone stands in no list and takes nobody's place
            if (league.Trial.Since == week)
                continue;
            if (league.Trial.Damage > 0)
                league.Note(LEAGUE_LOG_TYPE.LEAGUE_LOG_TYPE_LEAGUE_BOSS_FINAL, league.Leader, damage: league.Trial.Damage);
            foreach (ulong id in league.Trial.Members.Keys.Where(id => !server.People.IsResident(id)))
                league.Owed[id] = own;
            league.Trial = new() { Since = week, Boss = boss };
        }
    }

    /// <summary>Sends last week's prize by letter to all who took part: one each, however many leagues somebody has fought for.</summary>
    static void Pay(Player player, LeagueBook book)
    {
        int? best = null;
        foreach (var league in book.Ever)
            if (league.Owed.Remove(player.Role!.Id, out int rank))
                best = Math.Min(best ?? rank, rank);
        if (best == null)
            return;
        book.Clear();
        if (
            player.Server.Tables.Rows<LeagueBossRankAwardConfig>().FirstOrDefault(row => row.MinRank <= best && best <= row.MaxRank) is
            { } prize
        )
            Mail.Send(player, PrizeLetter, (int)prize.AwardID);
        book.Save();
    }
}
