using LocalServer.Players;
using static net.WXDungeonEventTypeGroup;
using static ResDef.WuXingDungeonFuncID;

namespace LocalServer.Features;

/// <summary>
/// Five floors of stone slabs, laid anew each day. A chisel turns one:
/// under them lie things, boons, the boss of the floor and the way down.
/// Chisels that are left over come back as copper.
/// </summary>
static class Cellars
{
    const FuncType Function = FuncType.FUNC_TYPE_WUXINGDUNGEON;
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_WUXING_DUNGEON;
    const string Hall = "cellar",
        Told = "cellar gifts";
    const uint ReturnLetter = 5343;
    const int Returns = 134360,
        MostTold = 20;

    sealed class Floor
    {
        public uint Monster { get; set; }
        public string Name { get; set; } = "";

        /// <summary>Of the hardness of the last chapter's boss.</summary>
        public double Strength { get; set; }
        public CSBootyAwardList Spoils { get; set; } = new();

        /// <summary>Boons name their buff in the value.</summary>
        public List<CSWuXingDungeonEventData> Cards { get; set; } = [];
    }

    public static void Register(Game game)
    {
        game.Open(Function);
        game.Open(Type);
        game.Entered += player =>
        {
            Tell(player);
            TellGifts(player);
        };
        game.Answered += player =>
        {
            if (player.Role is not { } role || !IsOpen(player))
                return;
            if (role.Cellar.Day != Clock.Day)
                Tell(player);
            if (player.Role!.HasNews(Told, News(player)))
                TellGifts(player);
        };
        game.Modes[ChapterType.CHAPTER_TYPE_WUXING] = new(
            player =>
            {
                if (!IsOpen(player))
                    return Refusal.NotRunning;
                if (!HasFound(player, WX_DUNGEON_EVENT_TYPE_BOSS) || Today(player).HasBeaten)
                    return Refusal.Locked;
                return Refusal.None;
            },
            Begin
        )
        {
            Place = (tables, _, run) => tables.Rows<LevelBaseConfig>().Where(row => row.ChapterID == run.Chapter).ElementAt(run.Ground - 1),
            Offers = (tables, _) =>
                new(
                    LevelEventType.LevelEventWXDungeonInitSkill,
                    Param(tables, WX_DUNGEON_RERAND_SKILL_PRICEID),
                    Param(tables, WX_DUNGEON_BATTLE_RANDOM_SKILL_COUNT)
                ),
            End = End,
        };
        game.On<CSGetWXDungeonFloorShowDataReq>((player, _, _) => Tell(player));
        game.On<CSGetWXDungeonFloorDataReq>((player, _, _) => Tell(player));
        On<CSWXDungeonBeginExploreReq, CSWXDungeonBeginExploreRes>(game, (_, visit, _, _) =>
        {
            if (visit.IsExploring)
                return Refusal.WrongState;
            visit.IsExploring = true;
            return Refusal.None;
        });
        On<CSExploreWXDungeonReq, CSExploreWXDungeonRes>(game, Turn);
        On<CSEnterWXDungeonNextFloorReq, CSEnterWXDungeonNextFloorRes>(game, (player, visit, _, _) =>
        {
            if (!HasFound(player, WX_DUNGEON_EVENT_TYPE_PORTAL))
                return Refusal.NotAllowed;
            Lay(player, visit, visit.Floor + 1);
            return Refusal.None;
        });
        On<CSBuyWXDungeonExploreItemReq, CSBuyWXDungeonExploreItemRes>(game, (player, visit, _, _) =>
        {
            var tables = player.Server.Tables;
            if (visit.Chisels > Param(tables, WX_DUNGEON_LEFT_ITEM_COUNT_TO_BUY))
                return Refusal.NotAllowed;
            if (
                !player.Role!.Pay(
                    (CurrencyType)Param(tables, WX_DUNGEON_BUY_EXPLORE_ITEM_MONEY_TYPE),
                    Param(tables, WX_DUNGEON_BUY_EXPLORE_ITEM_MONEY_COUNT)
                )
            )
                return Refusal.NotEnough;
            visit.Chisels += Param(tables, WX_DUNGEON_BUY_EXPLORE_ITEM_COUNT);
            return Refusal.None;
        });
        On<CSAwardWXDungeonFinalBossReq, CSAwardWXDungeonFinalBossRes>(game, (player, visit, _, reply) =>
        {
            if (LastChest(player, visit) is not { } chest)
                return Refusal.NotAllowed;
            if (visit.HasPrize)
                return Refusal.TakenAlready;
            visit.HasPrize = true;
            reply.BootyAwardList = Rewards.Grant(player, chest.AwardItem);
            return Refusal.None;
        });
        game.Rule<CSWXDungeonReRandSkillReq, CSWXDungeonReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSWXDungeonConfirmSkillReq, CSWXDungeonConfirmSkillRes>(
            (player, role, q, _) => FirstSkills.Take(player, role, q.EventGID)
        );
        game.On<CSGetWXDungeonRecordReq, CSGetWXDungeonRecordRes>(
            (player, _) =>
            {
                var all = Records(player.Server);
                int floor = player.Role?.Cellar.Floor ?? 1;
                return new()
                {
                    CurrFloorID = floor,
                    CurrFloorPlayerCnt = player.Server.People.All.Count(role => FloorOf(role) == floor),
                    RecordList = all,
                };
            }
        );
    }

    /// <summary>The answer comes before the floor: a slab must not lie open before it is turned.</summary>
    static void On<Q, R>(Game game, Func<Player, CellarVisit, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.On<Q>(
            (player, q, reply) =>
            {
                var answer = new R();
                var refusal =
                    player.Role == null ? Refusal.WrongState
                    : !IsOpen(player) ? Refusal.NotRunning
                    : rule(player, Today(player), q, answer);
                answer.Result.Ret = (int)refusal;
                if (refusal == Refusal.None)
                    player.PushChanges();
                reply(answer);
                if (refusal == Refusal.None)
                    Tell(player);
            }
        );

    static int Param(Tables tables, WuXingDungeonFuncID id) => (int)(tables.Find<WuXingDungeonParamConfig>((int)id)?.FuncVal ?? 0);

    static bool IsOpen(Player player) => FuncOpen.IsOpen(player.Role!, player.Server, Function) && player.RunOf(Type) != null;

    static IReadOnlyList<Floor> Floors(Player player) => player.Server.Authored.List<Floor>("CellarFloors");

    static List<CSWuXingDungeonEventData> Cards(Player player) => Floors(player)[player.Role!.Cellar.Floor - 1].Cards;

    static bool Is(CSWuXingDungeonEventData card, WXDungeonEventTypeGroup type) => card.EventType == (byte)type;

    // ---- the floor
    static CellarVisit Today(Player player)
    {
        var visit = player.Role!.Cellar;
        if (visit.Day == Clock.Day)
            return visit;
        if (visit.IsExploring || visit.Floor > 1)
            Mail.Send(player, ReturnLetter, visit.Chisels == 0 ? 0 : Returns + visit.Chisels);
        if (!visit.HasPrize && LastChest(player, visit) is { } chest)
            Leftovers.Send(player, Things(chest));
        if (player.Role.Run is { Cellar: not null } run && run.Ground == visit.Floor)
            run.IsAboutChest |= !visit.HasBeaten && Found(player, visit, WX_DUNGEON_EVENT_TYPE_FINALAWARD) != null;
        player.Role.Cellar = visit = new() { Day = Clock.Day, Chisels = Param(player.Server.Tables, WX_DUNGEON_INIT_ITEM_COUNT) };
        Lay(player, visit, 1);
        return visit;
    }

    static void Lay(Player player, CellarVisit visit, int floor)
    {
        (visit.Floor, visit.IsExploring, visit.HasBeaten) = (floor, false, false);
        visit.Turned.Clear();
        visit.Places = [.. Enumerable.Range(0, Cards(player).Count)];
        Random.Shared.Shuffle(visit.Places);
    }

    /// <summary>For developers: the boss first, then the way down.</summary>
    public static void Sort(Player player) => Array.Sort(Today(player).Places);

    static bool HasFound(Player player, WXDungeonEventTypeGroup type) => Found(player, Today(player), type) != null;

    static CSWuXingDungeonEventData? Found(Player player, CellarVisit visit, WXDungeonEventTypeGroup type) =>
        visit.IsExploring ? visit.Turned.Select(place => Cards(player)[visit.Places[place]]).FirstOrDefault(card => Is(card, type)) : null;

    /// <summary>None before it is found and nobody sits on it any more.</summary>
    static CSBootyAwardList? LastChest(Player player, CellarVisit visit) =>
        visit.HasBeaten ? Found(player, visit, WX_DUNGEON_EVENT_TYPE_FINALAWARD)?.BootyAwardList : null;

    static Refusal Turn(Player player, CellarVisit visit, CSExploreWXDungeonReq q, CSExploreWXDungeonRes reply)
    {
        int price = Param(player.Server.Tables, WX_DUNGEON_EXPLORE_ITEM_COST);
        if (!visit.IsExploring || q.EventIndex < 0 || q.EventIndex >= visit.Places.Length)
            return Refusal.NotAllowed;
        if (visit.Turned.Contains(q.EventIndex))
            return Refusal.TakenAlready;
        if (visit.Chisels < price)
            return Refusal.NotEnough;
        visit.Chisels -= price;
        visit.Turned.Add(q.EventIndex);
        var card = Cards(player)[visit.Places[q.EventIndex]];
        (reply.EventIndex, reply.Event) = (q.EventIndex, card);
        if (Is(card, WX_DUNGEON_EVENT_TYPE_BUFF))
            visit.Boons.Add(card.EventVal);
        if (Is(card, WX_DUNGEON_EVENT_TYPE_SPIRIT_BUFF))
            visit.SpiritBoons.Add(card.EventVal);
        if (Is(card, WX_DUNGEON_EVENT_TYPE_BOOTY))
            Rewards.Grant(player, card.BootyAwardList.AwardItem);
        return Refusal.None;
    }

    // ---- its boss
    static void Begin(Player player, ChapterRun run)
    {
        var (role, tables, visit) = (player.Role!, player.Server.Tables, Today(player));
        var (floor, measure) = (Floors(player)[visit.Floor - 1], Story.LastBoss(role, tables));
        var monster = tables.Get<MonsterCfg>(floor.Monster);
        run.Ground = visit.Floor;
        run.Cellar = new()
        {
            BuffList = [.. visit.Boons.Select(id => (uint)id)],
            SpiritBuffList = [.. visit.SpiritBoons.Select(id => (uint)id)],
            AttrData = new()
            {
                MaxHP = (long)(monster.Hp * (1 + measure.HpAddRate) * floor.Strength),
                Damage = (long)(monster.Atk * (1 + measure.AttackAddRate) * floor.Strength),
            },
        };
    }

    static List<CSBootyAwardItem> End(Player player, ChapterRun run, bool won)
    {
        if (!won)
            return [];
        var (role, floor, visit) = (player.Role!, Floors(player)[run.Ground - 1], Today(player));
        // a fight may outlast the day
        if (visit.Floor == run.Ground && HasFound(player, WX_DUNGEON_EVENT_TYPE_BOSS))
            visit.HasBeaten = true;
        lock (player.Server.People.Lock)
            player.Server.Accounts.Share(Hall, Beaten(player.Server).Append(Record(role, floor, Clock.Now)).TakeLast(MostTold).ToList());
        Tell(player);
        var chest = run.IsAboutChest ? floor.Cards.Find(card => Is(card, WX_DUNGEON_EVENT_TYPE_FINALAWARD)) : null;
        return [.. Things(floor.Spoils), .. Things(chest?.BootyAwardList ?? new())];
    }

    static IEnumerable<CSBootyAwardItem> Things(CSBootyAwardList all) => all.AwardItem.Take(all.AwardItemCnt);

    // ---- the others
    static CSWuXingDungeonRecord Record(Role role, Floor floor, uint time) =>
        new()
        {
            DefeatTime = time,
            BossID = (int)floor.Monster,
            BossName = floor.Name,
            RoleID = role.Id,
            RoleName = role.Name,
            BirthSvrID = 1,
            BootyAwardList = floor.Spoils,
        };

    static List<CSWuXingDungeonRecord> Beaten(Server server) => server.Accounts.Shared<List<CSWuXingDungeonRecord>>(Hall) ?? [];

    /// <summary>Floor of a resident (NPC): it grows during the day, at a pace of its own.</summary>
    static int FloorOf(Role role)
    {
        const int floors = 5,
            hours = 24,
            hour = 3600,
            least = 10;
        if (role.Uin != 0)
            return role.Cellar.Day == Clock.Day ? role.Cellar.Floor : 0;
        long now = Math.Max(0, (long)Clock.Now - Clock.BeginOf(Clock.Day)) / hour;
        return role.Level < least ? 0 : 1 + (int)Math.Min(floors - 1, (now + (long)(role.Id % hours)) * floors / (2 * hours));
    }

    /// <summary>The newest last.</summary>
    static List<CSWuXingDungeonRecord> Records(Server server)
    {
        const int few = 6;
        var floors = server.Authored.List<Floor>("CellarFloors");
        lock (server.People.Lock)
            return
            [
                .. server
                    .People.Residents.Where(role => FloorOf(role) > 1)
                    .Take(few)
                    .Select(role => Record(role, floors[FloorOf(role) - 2], Clock.BeginOf(Clock.Day)))
                    .Concat(Beaten(server))
                    .TakeLast(MostTold),
            ];
    }

    // ---- as the client hears of it
    static void Tell(Player player)
    {
        if (player.Role is not { } role || !IsOpen(player))
            return;
        var (visit, cards, floor) = (Today(player), Cards(player), Floors(player)[role.Cellar.Floor - 1]);
        player.Push(
            new CSNotifyWXDungeonFloorShowData
            {
                CurrFloorID = visit.Floor,
                BossID = (int)floor.Monster,
                BossDesc = floor.Name,
                BossBootyList = floor.Spoils,
                ShowEventList = [.. cards],
            }
        );
        player.Push(
            new CSNotifyWXDungeonFloorData
            {
                CurrFloorID = visit.Floor,
                HeZuiChu = visit.Chisels,
                IsExplore = (byte)(visit.IsExploring ? 1 : 0),
                IsAwardFinalBoss = (byte)(visit.HasPrize ? 1 : 0),
                BossState = (byte)(
                    visit.HasBeaten ? WXDungeonBossStateGroup.WX_DUNGEON_BOSS_STATE_DEFEAT
                    : HasFound(player, WX_DUNGEON_EVENT_TYPE_BOSS) ? WXDungeonBossStateGroup.WX_DUNGEON_BOSS_STATE_OPEN
                    : WXDungeonBossStateGroup.WX_DUNGEON_BOSS_STATE_HIDEN
                ),
                EventCount = cards.Count,
                EventList = [.. visit.Places.Select((card, place) => visit.Turned.Contains(place) ? cards[card] : new())],
                BuffList = [.. visit.Boons],
                SpiritBuffList = [.. visit.SpiritBoons],
            }
        );
    }

    static IEnumerable<CSGoodsInfoEntry> Gifts(Player player) => Charges.OfKind(player.Server, (int)Type);

    static long News(Player player) => Gifts(player).Sum(goods => Charges.Bought(player.Role!, goods));

    static void TellGifts(Player player)
    {
        if (!IsOpen(player))
            return;
        player.Role!.Told(Told, News(player));
        List<CSWuXingDungeonGiftData> all =
        [
            .. Gifts(player)
                .Select(goods => new CSWuXingDungeonGiftData
                {
                    GoodsID = goods.GoodsID,
                    LimitCnt = goods.DailyLimitNum,
                    BuyCnt = (int)Charges.Bought(player.Role!, goods),
                }),
        ];
        player.Push(new CSNotifyWXDungeonGiftData { GiftList = all });
    }
}
