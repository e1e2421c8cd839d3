using LocalServer.Players;
using static ResDef.MHZBFuncID;

namespace LocalServer.Features;

/// <summary>
/// A hundred islands, the better the nearer to the first. Whoever beats
/// the guard of one moves there; it pays by the hour, and by the week.
/// </summary>
static class MHZB
{
    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_MHZB_ACT;
    const uint WeekLetter = 5252,
        WorldLetter = 5253;
    const int Nobody = 0,
        FirstBeast = 561,
        World = 1;
    const string Book = "arena",
        Fights = "arena fights",
        Paid = "arena awards",
        Changes = "arena guards",
        Held = "arena island";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_MHZB);
        game.Open(Activity);
        game.Modes[ChapterType.CHAPTER_TYPE_MHZB] = new(
            player => player.Role!.Arena.Wanted != 0 ? MayFight(player) : Refusal.Locked,
            (player, run) =>
            {
                var role = player.Role!;
                Spend(player);
                run.Guard = Ask(player.Server, book => Guard(player.Server, book, role, role.Arena.Wanted));
                role.Arena.Wanted = 0;
            }
        )
        {
            HasChosen = role => role.Arena.Wanted != 0,
            Offers = (tables, _) =>
                new(
                    LevelEventType.LevelEventMHZBRandomSkill,
                    Param(tables, MHZB_PARAM_RERAND_SKILL_PRICEID),
                    Param(tables, MHZB_PARAM_INIT_SKILL_CNT)
                ),
            End = (player, run, won) => End(player, (int)run.Guard!.DefRank, won),
            Tell = (player, told) => (told.LastRank, told.Rank) = player.Role!.Arena.Last is { } last ? (last.Before, last.After) : (0, 0),
        };
        game.Entered += player =>
        {
            if (IsOpen(player))
                Greet(player);
        };
        game.Progressed += player =>
        {
            if (IsOpen(player) && OpenPlaces(player.Role!, player.Server.Tables))
                Tell(player);
        };
        // the function may open during the session
        game.Answered += player =>
        {
            if (player.Role is { } role && IsOpen(player) && role.HasNews(Book))
                Greet(player);
        };
        game.Rule<CSMHZBRefreshMatchListReq, CSMHZBRefreshMatchListRes>(
            (player, role, _, _) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                role.Arena.Look++;
                return Refusal.None;
            },
            TellRivals
        );
        game.On<CSMHZBStartBattleReq>(
            (player, q, reply) =>
            {
                var why =
                    player.Role is not { } role || !IsOpen(player) ? Refusal.Locked
                    : Ask(player.Server, book => Reach(book, role, q.RivalRank)) == MHZBBattleType.Fight ? MayFight(player)
                    : Moved(player);
                if (why != Refusal.None)
                {
                    reply(new CSMHZBStartBattleRes { Result = new() { Ret = (int)why } });
                    return;
                }
                player.Role!.Arena.Wanted = q.RivalRank;
                Chapters.Start(player, new() { Chapter = q.Chapter }, told =>
                    reply(new CSMHZBStartBattleRes { Result = ((CSStartChapterRes)told).Result, Chapter = q.Chapter })
                );
            }
        );
        game.Rule<CSMHZBReRandSkillReq, CSMHZBReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSMHZBConfirmSkillReq, CSMHZBConfirmSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Take(player, role, q.EventGID, skills => (reply.SkillCount, reply.SkillList) = (skills.Length, [.. skills]))
        );
        game.Rule<CSMHZBQuickBattleReq, CSMHZBQuickBattleRes>(
            (player, role, q, reply) =>
            {
                if (MayFight(player) is not Refusal.None and var refusal)
                    return refusal;
                if (Ask(player.Server, book => Reach(book, role, q.RivalRank)) != MHZBBattleType.Fight)
                    return Moved(player);
                bool may = Ask(player.Server, book =>
                    new Attributes(role, player.Server.Tables).Fight
                    >= Entry(player.Server, book, role, q.RivalRank).ShowData.FightVal
                        * (ulong)(Param(player.Server.Tables, MHZB_PARAM_SKIP_BATTLE_FIGHT_PERCENT) / 100)
                );
                if (!may)
                    return Moved(player); // somebody stronger than he was shown lives there now
                Spend(player);
                reply.BootyList = Rewards.Grant(player, End(player, q.RivalRank, won: true));
                (reply.LastRank, reply.Rank) = (role.Arena.Last!.Before, role.Arena.Last.After);
                return Refusal.None;
            }
        );
        game.Rule<CSMHZBSaoDangReq, CSMHZBSaoDangRes>(
            (player, role, q, reply) =>
            {
                if (MayFight(player) is not Refusal.None and var refusal)
                    return refusal;
                if (Ask(player.Server, book => Reach(book, role, q.DefRank)) != MHZBBattleType.Sweep)
                    return Moved(player);
                Spend(player);
                role.Did(Deed.ArenaVictory); // whoever has the first island finds nobody to fight
                reply.BootyList = Rewards.Grant(player, Awards(player, q.DefRank));
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSMHZBRecvHangBootyReq, CSMHZBRecvHangBootyRes>(Collect, Tell);
        game.Rule<CSMHZBSetBattleListReq, CSMHZBSetBattleListRes>(
            (player, role, q, _) => SetGuards(player, role, q),
            player =>
            {
                Tell(player);
                TellRivals(player);
            }
        );
        game.Rule<CSMHZBUnlockSlotReq, CSMHZBUnlockSlotRes>(
            (player, role, q, reply) =>
            {
                if (player.Server.Tables.Find<MHZBGenieSlotConfig>(q.SlotID) is not { } row)
                    return Refusal.Failed;
                if (role.Arena.Helpers.ContainsKey((int)q.SlotID))
                    return Refusal.TakenAlready;
                var (money, price) =
                    row.ForceUnlockCurrencyType != 0 ? (row.ForceUnlockCurrencyType, row.ForceUnlockCurrencyNum)
                    : row.UnlockType == (byte)MHZBUnlockType.ByPaying ? (row.UnlockParam1, row.UnlockParam2)
                    : (0, 0);
                if (money == 0)
                    return Refusal.Locked;
                if (!role.Pay((CurrencyType)money, price))
                    return Refusal.NotEnough;
                role.Arena.Helpers[(int)q.SlotID] = Nobody;
                reply.SlotID = q.SlotID;
                return Refusal.None;
            },
            Tell
        );
        game.On<CSMHZBGetBattleRecordReq, CSMHZBGetBattleRecordRes>(
            (player, _) =>
            {
                List<CSMHZBBattleRecordEntry> all =
                [
                    .. (player.Role?.Arena.Fights ?? []).Select(fight => new CSMHZBBattleRecordEntry
                    {
                        RoleBaseData = Short(player.Server, fight.Other),
                        RecordTime = fight.Time,
                        LastRank = fight.Before,
                        Rank = fight.After,
                        IsVictory = (byte)(fight.Won ? 1 : 0),
                        IsActiveBattle = (byte)(fight.Attacked ? 1 : 0),
                    }),
                ];
                return new() { BattleRecordList = all };
            }
        );
    }

    static int Param(Tables tables, MHZBFuncID id) => (int)(tables.Find<MHZBParamConfig>((uint)id)?.FuncParam ?? 0);

    static bool IsOpen(Player player) =>
        FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_MHZB) && player.RunOf(Activity) != null;

    static MHZBBaseConfig Band(Tables tables, int place) =>
        tables.Rows<MHZBBaseConfig>().First(row => row.RankMin <= place && place <= row.RankMax);

    static MHZBRankBootyConfig? Prizes(Tables tables, int place) =>
        tables.Rows<MHZBRankBootyConfig>().FirstOrDefault(row => row.RankMin <= place && place <= row.RankMax);

    // ---- the islands
    /// <summary>Access to the book of islands; the first one settles residents (NPCs) on them.</summary>
    static T Ask<T>(Server server, Func<ArenaBook, T> what)
    {
        lock (server.People.Lock)
        {
            var book = server.Accounts.Shared<ArenaBook>(Book) ?? new();
            if (book.Islands.Length == 0)
            {
                const int best = 3,
                    apart = 5;
                book.Islands = new ulong[Param(server.Tables, MHZB_PARAM_INIT_ROBOT_CNT)];
                foreach (var (i, resident) in server.People.Residents.OrderByDescending(resident => resident.Level).Index())
                {
                    int place = i < best ? i : best + (i - best + 1) * apart;
                    if (place < book.Islands.Length)
                        book.Islands[place] = resident.Id;
                }
            }
            if (book.Week != Clock.ThisWeek)
            {
                PayAbsent(server, book);
                (book.Last, book.Week) = (book.Week == 0 ? [] : [.. book.Islands], Clock.ThisWeek);
            }
            var answer = what(book);
            server.Accounts.Share(Book, book);
            return answer;
        }
    }

    /// <summary>Who holds no island sits on a stone behind the last.</summary>
    static int Place(ArenaBook book, Role role) => book.PlaceOf(role.Id) is > 0 and var place ? place : book.Islands.Length + 1;

    /// <summary>Nine islands further in, each step wider the farther out one sits. Out there the steps leave room for others.</summary>
    static IEnumerable<int> Ahead(Role role, int own)
    {
        const int steps = 9,
            share = 25,
            apart = 5;
        return Enumerable
            .Range(1, steps)
            .Select(step => own - Math.Max(step, own * step / share) + (role.Arena.Look * apart + step) % Math.Max(1, own / share))
            .Where(place => place > 0);
    }

    static MHZBBattleType Reach(ArenaBook book, Role role, int place)
    {
        int own = Place(book, role);
        if (Ahead(role, own).Contains(place))
            return MHZBBattleType.Fight;
        if (place > own && place <= book.Islands.Length)
            return MHZBBattleType.Sweep;
        return MHZBBattleType.None;
    }

    /// <summary>
    /// What somebody who can take this island strikes with: fifteen times more
    /// on the first than on the last, where somebody new to it has a fair fight.
    /// </summary>
    static double Attack(int place) => 600 * Math.Pow(15, Math.Max(0, 101 - place) / 100.0);

    static double Attack(Server server, Role? holder, int place)
    {
        const double least = 0.6;
        return holder is not { Uin: not 0 }
            ? Attack(place)
            : Math.Max(least * Attack(place), new Attributes(holder, server.Tables)[ActorAttrDataType.Damage]);
    }

    /// <summary>The better the island, the worse what guards it.</summary>
    static int Beast(Tables tables, Role? holder, int place) =>
        holder is { Uin: not 0, Arena.Beast: not 0 and var chosen }
            ? chosen
            : (int)tables.Rows<MHZBGuardBeastConfig>().Where(row => place < row.Param1).MaxBy(row => row.GuardBeastID)!.GuardBeastID;

    static CSBattleLevelMHZBData Guard(Server server, ArenaBook book, Role role, int place)
    {
        // in blows of somebody of that strength: so many fell it, and it needs so many
        const double blows = 60,
            part = 0.25,
            barsOfHundred = 400;
        var holder = server.People.Seen(book.At(place));
        double attack = Attack(server, holder, place);
        uint[] helpers = holder == null ? [] : [.. holder.Arena.Helpers.Values.Where(elf => elf != Nobody).Select(elf => (uint)elf)];
        CSMHZBAttrInfo[] attrs =
        [
            new() { AttrID = (uint)ActorAttrDataType.MaxHp, AttrVal = (long)(attack * blows / barsOfHundred) },
            new() { AttrID = (uint)ActorAttrDataType.Damage, AttrVal = (long)(attack * part) },
        ];
        return new()
        {
            AtkRank = (uint)Place(book, role),
            DefRank = (uint)place,
            GuardBeastID = server.Tables.Get<MHZBGuardBeastConfig>(Beast(server.Tables, holder, place)).RelationID,
            GenieList = helpers,
            Attr = attrs,
        };
    }

    // ---- fights
    static bool IsFree(Player player) => player.Role!.Counts.Today(Fights) < Param(player.Server.Tables, MHZB_PARAM_DAILY_CHALLENGE_CNT);

    static Refusal MayFight(Player player)
    {
        if (!IsOpen(player))
            return Refusal.Locked;
        if (
            IsFree(player)
            || player.Role!.Items.GetValueOrDefault((uint)Param(player.Server.Tables, MHZB_PARAM_CHALLENGE_CONSUME_ITEMID)) > 0
        )
            return Refusal.None;
        return Refusal.NoneLeft;
    }

    static void Spend(Player player)
    {
        if (!IsFree(player))
            player.Role!.Pay((uint)Param(player.Server.Tables, MHZB_PARAM_CHALLENGE_CONSUME_ITEMID), 1);
        player.Role!.Counts.Add(Fights);
    }

    /// <summary>What a fight brings: only so many of a day do.</summary>
    static List<CSBootyAwardItem> Awards(Player player, int place)
    {
        if (player.Role!.Counts.Today(Paid) >= Param(player.Server.Tables, MHZB_PARAM_RECV_BATTLE_AWARD_CNT))
            return [];
        player.Role.Counts.Add(Paid);
        return Rewards.Of((int)(Prizes(player.Server.Tables, place)?.BattleBootyID ?? 0));
    }

    static List<CSBootyAwardItem> End(Player player, int place, bool won)
    {
        var (role, server) = (player.Role!, player.Server);
        var record = role.Arena;
        List<CSBootyAwardItem> awards = won ? Awards(player, place) : [];
        (Role Holder, bool IsMoved)? warned = null;
        if (won)
            role.Did(Deed.ArenaVictory);
        int now = Ask(server, book =>
        {
            var (before, holder) = (Place(book, role), server.People.Find(book.At(place)));
            // another player may have taken the island meanwhile
            if (won && place < before)
                book.Take(role.Id, place);
            int after = Place(book, role);
            Note(server, role, new(holder?.Id ?? 0, Clock.Now, before, after, won, Attacked: true));
            if (holder is { Uin: not 0 } && holder.Id != role.Id)
            {
                // at once, however busy he is: he may just be asking for its pay
                int left = Place(book, holder);
                Note(server, holder, new(role.Id, Clock.Now, place, left, !won, Attacked: false));
                warned = (holder, left != place);
            }
            return after;
        });
        if (warned is { } one)
            Warn(server, one.Holder, one.IsMoved);
        if (record.Best == 0 || now < record.Best)
        {
            // each band of islands pays once, also those that he has leapt over
            foreach (var band in server.Tables.Rows<MHZBRankBootyConfig>())
                if (now <= band.RankMax && (record.Best == 0 || band.RankMax < record.Best))
                    awards.AddRange(Rewards.Of((int)band.AchiveBootyID));
            record.Best = now;
        }
        Tell(player);
        TellRivals(player);
        return awards;
    }

    static void Note(Server server, Role role, ArenaFight fight)
    {
        role.Arena.Note(fight);
        if (fight.After != fight.Before)
            Count(role, server.Tables, fight.Before);
    }

    static void Warn(Server server, Role holder, bool isMoved)
    {
        server.Keep(holder, TellRivals);
        RedNode.Set(server, holder, RedNodeType.RedNodeTypeMHZBBattleRecord);
        if (isMoved)
            RedNode.Set(server, holder, RedNodeType.RedNodeTypeMHZBRankChange);
    }

    // ---- what an island brings
    /// <summary>Up to now, before he leaves a place or is paid. After so many hours nothing is added.</summary>
    static void Count(Role role, Tables tables, int place)
    {
        var record = role.Arena;
        long from = Math.Max(record.PaidAt, record.Since),
            to = Math.Min(Clock.Now, (long)record.PaidAt + Param(tables, MHZB_PARAM_HANG_MAX_TIME));
        record.Earned += Math.Max(0, to - from) * Band(tables, place).HangCurrencyCnt;
        record.Since = Clock.Now;
    }

    static Refusal Collect(Player player, Role role, CSMHZBRecvHangBootyReq q, CSMHZBRecvHangBootyRes reply)
    {
        const int hour = 3600;
        var tables = player.Server.Tables;
        uint time = Math.Min(Clock.Now - role.Arena.PaidAt, (uint)Param(tables, MHZB_PARAM_HANG_MAX_TIME));
        if (!IsOpen(player))
            return Refusal.Locked;
        if (time < Param(tables, MHZB_PARAM_HANG_BOOTY_CYCLE_TIME))
            return Refusal.TooFast;
        var (place, coins) = Ask(player.Server, book =>
        {
            int now = Place(book, role);
            Count(role, tables, now);
            long earned = role.Arena.Earned;
            (role.Arena.PaidAt, role.Arena.Earned) = (Clock.Now, 0);
            return (now, (uint)Math.Max(1, earned / hour));
        });
        var band = Band(tables, place);
        List<CSBootyAwardItem> awards = [.. Rewards.Money(role, tables, ((CurrencyType)band.HangCurrencyType, coins)).AwardItem];
        if (role.Counts.Today(Held) == 0)
        {
            role.Counts.Add(Held);
            awards.AddRange(Rewards.Grant(player, Rewards.Of((int)(Prizes(tables, place)?.OccupyBootyID ?? 0))).AwardItem);
        }
        reply.BootyList = Rewards.List(Rewards.Join(awards));
        return Refusal.None;
    }

    // ---- guards
    static Refusal SetGuards(Player player, Role role, CSMHZBSetBattleListReq q)
    {
        var (record, tables) = (role.Arena, player.Server.Tables);
        if (role.Counts.Today(Changes) >= Param(tables, MHZB_PARAM_DAILY_CHANGE_BATTLE_LIST_CNT))
            return Refusal.NoneLeft;
        var asked = q.SlotList.Take(q.SlotCnt).Where(slot => slot.ID != Nobody).ToList();
        bool may =
            (q.GuardBeastID == 0 || Beasts(role, tables).Contains(q.GuardBeastID))
            && asked.Select(slot => slot.ID).Distinct().Count() == asked.Count
            && asked.TrueForAll(slot => record.Helpers.ContainsKey(slot.SlotID) && role.Elves.ContainsKey((uint)slot.ID));
        if (!may)
            return Refusal.NotAllowed;
        role.Counts.Add(Changes);
        record.Beast = q.GuardBeastID;
        foreach (int slot in record.Helpers.Keys.ToArray())
            record.Helpers[slot] = asked.Find(one => one.SlotID == slot)?.ID ?? Nobody;
        return Refusal.None;
    }

    /// <summary>Those of the places that he has reached.</summary>
    static int[] Beasts(Role role, Tables tables) =>
        [
            .. tables
                .Rows<MHZBGuardBeastConfig>()
                .Where(row => row.GuardBeastID == FirstBeast || role.Arena.Best > 0 && role.Arena.Best < row.Param1)
                .Select(row => (int)row.GuardBeastID),
        ];

    /// <summary>Some places for elves open by themselves.</summary>
    static bool OpenPlaces(Role role, Tables tables)
    {
        int before = role.Arena.Helpers.Count;
        foreach (var row in tables.Rows<MHZBGenieSlotConfig>())
            if (
                row.UnlockType == (byte)MHZBUnlockType.ByLevel && role.Level >= row.UnlockParam1
                || row.UnlockType == (byte)MHZBUnlockType.ByRank && role.Arena.Best > 0 && role.Arena.Best <= row.UnlockParam1
            )
                role.Arena.Helpers.TryAdd((int)row.SlotID, Nobody);
        return role.Arena.Helpers.Count > before;
    }

    // ---- as the client hears of it
    static void Greet(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        role.Told(Book);
        if (role.Arena.PaidAt == 0)
            role.Arena.PaidAt = Clock.Now;
        ulong[] last = Ask(server, book =>
        {
            // noted at once: whoever turns the week would pay him, too
            int known = role.Arena.Week;
            role.Arena.Week = book.Week;
            return known == 0 || known == book.Week ? [] : book.Last;
        });
        if (last.Length > 0)
            Pay(player, last);
        Tell(player);
        TellRivals(player);
        role.Arena.Told = Ask(server, book => Place(book, role));
    }

    static int WeekPrize(Server server, ulong[] last, ulong role) =>
        (int)(Prizes(server.Tables, 1 + Array.IndexOf(last, role))?.RankBootyID ?? 0);

    /// <summary>Another week has ended: who has not come since the one before gets its prize now, for nobody will know his place any more.</summary>
    static void PayAbsent(Server server, ArenaBook book)
    {
        foreach (ulong holder in book.Last)
            if (server.Accounts.RoleById(holder) is { } role && role.Arena.Week != book.Week)
                Mail.Send(server, role, WeekLetter, Rewards.Of(WeekPrize(server, book.Last, holder)));
    }

    static void Pay(Player player, ulong[] last)
    {
        var (role, server) = (player.Role!, player.Server);
        Mail.Send(player, WeekLetter, WeekPrize(server, last, role.Id));
        Mail.Send(player, WorldLetter, (int)(Prizes(server.Tables, 1 + Array.FindIndex(last, holder => holder != 0))?.ExtraBootyID ?? 0));
        if (role.Arena.Fights.Count == 0)
            return; // he has never been there: who sits where is no news for him
        var book = new ArenaBook { Islands = last };
        CSMHZBMatchPlayerEntry[] top =
        [
            .. Enumerable.Range(1, Param(server.Tables, MHZB_PARAM_SHOW_TOP_CNT)).Select(place => Entry(server, book, role, place)),
        ];
        player.Push(new CSMHZBNotifyTopList { TopList = top });
    }

    static void Tell(Player player)
    {
        var (role, server, tables) = (player.Role!, player.Server, player.Server.Tables);
        OpenPlaces(role, tables);
        int[] beasts = Beasts(role, tables);
        player.Push(
            new CSMHZBNotifyData
            {
                ActEndTime = (int)Clock.BeginOf(Clock.ThisWeek + 7),
                DailyChallengeCnt = (int)Math.Max(0, Param(tables, MHZB_PARAM_DAILY_CHALLENGE_CNT) - role.Counts.Today(Fights)),
                RecvBattleAwardCnt = (int)Math.Max(0, Param(tables, MHZB_PARAM_RECV_BATTLE_AWARD_CNT) - role.Counts.Today(Paid)),
                DailyChangeBattleListCnt = (int)role.Counts.Today(Changes),
                TotalBattleCnt = (int)role.Counts.Ever(Fights),
                LastRecvHangBootyTime = (int)role.Arena.PaidAt,
                LastLogoutRank = role.Arena.Told,
                GuardBeastID = role.Arena.Beast,
                UnlockGuardBeastList = beasts,
                GenieSlotList = [.. role.Arena.Helpers.Select(slot => new CSMHZBSlotEntry { SlotID = slot.Key, ID = slot.Value })],
            }
        );
    }

    /// <summary>From the first island on, guards too.</summary>
    public static CSGetPlayerRankRes Ranking(Player player, int most) => Ask(player.Server, book =>
        {
            var role = player.Role!;
            int own = book.PlaceOf(role.Id);
            CSPlayerRankData[] best =
            [
                .. Enumerable
                    .Range(1, Math.Min(most, book.Islands.Length))
                    .Select(place => Entry(player.Server, book, role, place))
                    .Select(entry => new CSPlayerRankData { BaseData = entry.ShowData, SpecParam = [entry.IsRobot] }),
            ];
            return new CSGetPlayerRankRes
            {
                RankTypeID = (int)CSRankIDCommonList.RANKID_MHZB_RANK,
                RankList = best,
                SelfData = new() { Ranking = (ushort)own },
            };
        });

    /// <summary>Since he looked, somebody has taken an island: he sees who lives where now.</summary>
    static Refusal Moved(Player player)
    {
        TellRivals(player);
        return Refusal.Moved;
    }

    /// <summary>The first three, those within reach, and two who sit farther out.</summary>
    static void TellRivals(Player player) => player.Push(Ask(player.Server, book =>
            {
                var (role, server) = (player.Role!, player.Server);
                int own = Place(book, role),
                    first = Param(server.Tables, MHZB_PARAM_FIX_SHOWPLAYER_RANKCNT);
                CSMHZBMatchPlayerEntry[] all =
                [
                    .. Enumerable
                        .Range(1, first)
                        .Concat(Ahead(role, own))
                        .Concat([own + 1, own + 2])
                        .Distinct()
                        .Where(place => place != own && place <= book.Islands.Length)
                        .Order()
                        .Select(place => Entry(server, book, role, place)),
                ];
                return new CSMHZBNotifyMatchList
                {
                    MatchList = all,
                    SelfData = new() { BaseData = RoleBlocks.Show(role, server.Tables), SpecParam = [0, own] },
                };
            }));

    static CSMHZBMatchPlayerEntry Entry(Server server, ArenaBook book, Role asks, int place)
    {
        // as much as somebody has who strikes so hard
        const double worth = 3;
        var holder = server.People.Seen(book.At(place));
        var look =
            holder == null
                ? new CSRoleBaseShowData
                {
                    RoleID = (ulong)place,
                    BodyType = (byte)RoleBodyType.ROLE_BODY_MALE,
                    WorldID = World,
                }
                : RoleBlocks.Show(holder, server.Tables);
        if (holder is not { Uin: not 0 })
            look.FightVal = (ulong)(worth * Attack(place));
        CSMHZBSlotEntry[] helpers =
        [
            .. (holder?.Arena.Helpers ?? []).Select(slot => new CSMHZBSlotEntry { SlotID = slot.Key, ID = slot.Value }),
        ];
        return new()
        {
            ShowData = look,
            Rank = place,
            GuardBeastID = Beast(server.Tables, holder, place),
            GenieList = helpers,
            IsRobot = (byte)(holder == null ? 1 : 0),
            BattleType = (int)Reach(book, asks, place),
        };
    }

    static CSRoleBaseMiniShowData Short(Server server, ulong id)
    {
        if (server.People.Find(id) is not { } role)
            return new() { BodyType = (byte)RoleBodyType.ROLE_BODY_MALE, WorldID = World };
        var look = RoleBlocks.Picture(role, server.Tables);
        return new()
        {
            RoleID = role.Id,
            RoleName = role.Name,
            Sex = role.BodyType,
            BodyType = role.BodyType,
            Head = look.Head,
            HeadFrame = look.HeadFrame,
            WorldID = World,
            Fight = look.FightVal,
        };
    }
}
