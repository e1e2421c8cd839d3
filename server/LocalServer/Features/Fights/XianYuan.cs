using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Seats on a mountain: whoever beats what keeps one stays there until somebody else comes. Sitting pays once a day, and time on one seat
/// counts on the next.
/// </summary>
static class XianYuan
{
    const uint Mountain = 1;
    const int MostFights = 10;
    const uint Minute = 60,
        MinutesADay = 1440;
    const string Fights = "seat fights",
        Bought = "seat fights bought";
    const ActivityType Activity = ActivityType.ACTIVITY_TYPE_XIANYUAN;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_XIANYUAN);
        game.Open(Activity);
        game.Modes[ChapterType.CHAPTER_TYPE_XIANYUAN] = new(player => player.Role!.SeatWanted != 0 ? Refusal.None : Refusal.Locked, Begin)
        {
            HasChosen = role => role.SeatWanted != 0,
            Place = (tables, _, run) => Row(tables, run.Seat) is { } row ? tables.Find<LevelBaseConfig>(row.LevelID) : null,
            End = (player, run, won) =>
            {
                End(player, run.Seat, won);
                return null;
            },
            Offers = (tables, _) =>
                new(
                    LevelEventType.LevelEventXianYuanInitSkill,
                    Param(tables, XianYuanParam.XIANYUAN_PARAM_RERAND_SKILL_PRICEID),
                    Param(tables, XianYuanParam.XIANYUAN_PARAM_BATTLE_RANDOM_SKILL_COUNT)
                ),
        };
        game.Entered += player =>
        {
            Tell(player);
            TellGifts(player);
        };
        game.Changed += player =>
        {
            if (player.Role!.HasNews("seat jade", player.Role.Held(CurrencyType.CURRENCY_XIANJING)))
                Tell(player);
        };
        game.On<CSNotifyGlobalXianYuanDataReq, CSNotifyGlobalXianYuanData>(
            (player, q) =>
            {
                List<CSXianYuanGlobalDataEntry> all =
                [
                    .. player
                        .Server.Accounts.Roles()
                        .Where(role => role.Seat >= Math.Max(1, q.MinXianYuanRank) && role.Seat <= q.MaxXianYuanRank)
                        .Select(role => Holder(role, player.Server.Tables)),
                ];
                return new() { XianYuanID = q.XianYuanID, DataList = all };
            }
        );
        game.On<CSRoleModelInfoReq, CSRoleModelInfoRes>(
            (player, q) =>
            {
                if (player.Server.People.Find(q.RoleID) is not { } role)
                    return new() { Result = Is(Refusal.NobodyFound) };
                var look = RoleBlocks.Picture(role, player.Server.Tables);
                return new()
                {
                    RoleID = role.Id,
                    BodyType = role.BodyType,
                    ClothID = look.ClothID,
                    WeaponID = look.WeaponID,
                    WingID = look.WingID,
                };
            }
        );

        game.Rule<CSXianYuanBattleReq, CSXianYuanBattleRes>(
            (player, role, q, _) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                if (Row(player.Server.Tables, q.XianYuanRank) == null || role.Seat == q.XianYuanRank)
                    return Refusal.NotAllowed;
                if (Left(role, player.Server.Tables) <= 0)
                    return Refusal.NoneLeft;
                role.SeatWanted = q.XianYuanRank;
                return Refusal.None;
            }
        );
        game.Rule<CSXianYuanReRandSkillReq, CSXianYuanReRandSkillRes>(
            (player, role, q, reply) =>
                FirstSkills.Exchange(player, role, q.EventGID, (offer, times) => (reply.EventData, reply.ReRandNum) = (offer, times))
        );
        game.Rule<CSXianYuanConfirmSkillReq, CSXianYuanConfirmSkillRes>((player, role, q, _) => FirstSkills.Take(player, role, q.EventGID));
        game.Rule<CSBuyXianYuanBattleCountReq, CSBuyXianYuanBattleCountRes>(
            (player, role, _, _) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                if (!role.Pay(CurrencyType.CURRENCY_DIAMOND, Param(player.Server.Tables, XianYuanParam.XIANYUAN_PARAM_BATTLE_NUM_PRICE)))
                    return Refusal.NotEnough;
                role.Counts.Add(Bought);
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSXianYuanAwardBoxReq, CSXianYuanAwardBoxRes>(
            (player, role, _, reply) =>
            {
                uint jade;
                lock (player.Server.People.Lock)
                {
                    if (role.Seat == 0 && role.SeatMinutes < MinutesADay)
                        return Refusal.WrongState;
                    if (role.Seat != 0 && Clock.Now + role.SeatMinutes * Minute - role.SeatSince <= Clock.DaySeconds)
                        return Refusal.TakenAlready;
                    Sit(role, player.Server.Tables, role.Seat);
                    jade = role.SeatEarned / MinutesADay;
                    (role.SeatMinutes, role.SeatEarned) = (0, role.SeatEarned % MinutesADay);
                }
                reply.BootyAwardList = Rewards.Money(role, player.Server.Tables, (CurrencyType.CURRENCY_XIANJING, jade));
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSXianYuanBuyGiftReq, CSXianYuanBuyGiftRes>(
            (player, role, q, reply) =>
            {
                if (!IsOpen(player) || GiftsFor(player).FirstOrDefault(gift => gift.GiftID == q.GiftID) is not { } gift)
                    return Refusal.NotAllowed;
                if (IsTaken(player, gift))
                    return Refusal.TakenAlready;
                if (!role.Pay((CurrencyType)gift.MoneyType, gift.MoneyCnt))
                    return Refusal.NotEnough;
                Counts(player).Add(Key(gift));
                reply.BootyAwardList = Rewards.Grant(player, Rewards.Of((int)gift.BootyID));
                return Refusal.None;
            },
            TellGifts
        );

        game.On<CSGetXianYuanRecordReq, CSGetXianYuanRecordRes>(
            (player, _) =>
            {
                List<CSXianYuanBattleRecordEntry> all =
                [
                    .. (player.Role?.SeatFights ?? []).Select(fight => new CSXianYuanBattleRecordEntry
                    {
                        RecordTime = fight.Time,
                        XianYuanID = Mountain,
                        XianYuanRank = fight.Rank,
                        Name = fight.Who,
                        Status = (int)fight.Status,
                    }),
                ];
                return new() { RecordList = all };
            }
        );
        game.On<CSXianYuanClearRedNodeReq>(
            (player, q, _) =>
            {
                if (player.Role is not { } role)
                    return;
                bool isReset = (XianYuanRedNodeType)q.RedNodeType == XianYuanRedNodeType.XIANYUAN_RED_NODE_TYPE_WEEK_RESET;
                lock (player.Server.People.Lock)
                {
                    if (!(isReset ? role.HasLostSeat : role.HasSeatNews))
                        return;
                    if (isReset)
                        Sit(role, player.Server.Tables, 0);
                    else
                        role.HasSeatNews = false;
                }
                Tell(player);
            }
        );
    }

    static XianYuanRankConfig? Row(Tables tables, uint rank) => tables.Find<XianYuanRankConfig>(Mountain, rank);

    static int Param(Tables tables, XianYuanParam id) => tables.Find<XianYuanParamConfig>((int)id)?.FuncVal ?? 0;

    static bool IsOpen(Player player) =>
        FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_XIANYUAN) && player.RunOf(Activity) != null;

    static long Left(Role role, Tables tables) =>
        Param(tables, XianYuanParam.XIANYUAN_PARAM_DAILY_BATTLE_NUM) + role.Counts.Today(Bought) - role.Counts.Today(Fights);

    static CSXianYuanGlobalDataEntry Holder(Role role, Tables tables)
    {
        var look = RoleBlocks.Picture(role, tables);
        return new()
        {
            XianYuanRank = role.Seat,
            FightVal = (uint)look.FightVal,
            RoleID = role.Id,
            Name = role.Name,
            Head = look.Head,
            HeadFrame = look.HeadFrame,
            HeadSex = role.BodyType,
        };
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        player.Push(
            new CSNotifyXianYuanData
            {
                XianYuanID = role.Seat != 0 ? Mountain : 0,
                XianYuanRank = role.Seat,
                LeftBattleNum = (uint)Math.Max(0, Left(role, player.Server.Tables)),
                XianJing = role.Held(CurrencyType.CURRENCY_XIANJING),
                BoxCumuStorageTime = role.SeatMinutes,
                BoxCumuStorageCnt = role.SeatEarned / MinutesADay,
                BoxStartStorageTime = role.SeatSince,
                RecordRedNode = (byte)(role.HasSeatNews ? 1 : 0),
                WeekResetRedNode = (byte)(role.HasLostSeat ? 1 : 0),
            }
        );
    }

    // ---- gifts of the present run
    static IEnumerable<XianYuanGiftConfig> GiftsFor(Player player) =>
        player
            .Server.Tables.Rows<XianYuanGiftConfig>()
            .Where(gift => gift.MinLevel <= player.Role!.Level && player.Role.Level <= gift.MaxLevel);

    static string Key(XianYuanGiftConfig gift) => $"gift {gift.GiftID}";

    static Tally Counts(Player player) => player.Role!.CountsIn(player.RunOf(Activity)!);

    static bool IsTaken(Player player, XianYuanGiftConfig gift) => Counts(player).Ever(Key(gift)) > 0;

    static void TellGifts(Player player)
    {
        if (!IsOpen(player))
            return;
        List<CSXianYuanGiftCfgEntry> all =
        [
            .. GiftsFor(player)
                .Take(2)
                .Select(gift => new CSXianYuanGiftCfgEntry
                {
                    GiftID = gift.GiftID,
                    MoneyType = gift.MoneyType,
                    MoneyCnt = gift.MoneyCnt,
                    BootyAwardList = Rewards.List(Rewards.Of((int)gift.BootyID)),
                }),
        ];
        List<uint> taken = [.. GiftsFor(player).Take(2).Where(gift => IsTaken(player, gift)).Select(gift => gift.GiftID)];
        player.Push(new CSNotifyXianYuanGiftCfg { CfgList = all });
        player.Push(new CSNotifyXianYuanGiftData { GiftEndTime = (uint)player.RunOf(Activity)!.EndTime, BuyGiftList = [.. taken] });
    }

    // ---- the fight
    static void Begin(Player player, ChapterRun run)
    {
        var role = player.Role!;
        (run.Seat, role.SeatWanted) = (role.SeatWanted, 0);
        role.Counts.Add(Fights);
    }

    /// <summary>Changes the seat and books what the old one has earned.</summary>
    static void Sit(Role role, Tables tables, uint seat)
    {
        if (role.SeatWeek != 0)
        {
            uint minutes = (Math.Min(Clock.Now, role.SeatWeekEnd) - Math.Min(role.SeatSince, role.SeatWeekEnd)) / Minute;
            uint pays = role.SeatPays != 0 ? role.SeatPays : Row(tables, role.Seat)?.OccupyXianJingCnt ?? 0;
            role.SeatMinutes += minutes;
            role.SeatEarned += minutes * pays;
        }
        (role.Seat, role.SeatSince, role.SeatPays) = (seat, Clock.Now, Row(tables, seat)?.OccupyXianJingCnt ?? 0);
    }

    /// <summary>Swaps the seats after a victory, unless the winner's own is better.</summary>
    public static void End(Player player, uint seat, bool won)
    {
        var (role, server) = (player.Role!, player.Server);
        lock (server.People.Lock)
        {
            var holder = server.Accounts.Roles().FirstOrDefault(other => other.Seat == seat && other != role);
            uint left = role.Seat;
            bool rises = won && (left == 0 || seat < left);
            if (rises || !won)
                Note(
                    role,
                    seat,
                    holder?.Name ?? "",
                    (won, holder != null) switch
                    {
                        (true, true) => XianYuanRecordType.WonAgainst,
                        (true, false) => XianYuanRecordType.Won,
                        (false, true) => XianYuanRecordType.LostAgainst,
                        _ => XianYuanRecordType.Lost,
                    }
                );
            if (holder != null)
            {
                // at once, however busy he is: the next one must not find him there
                Note(holder, seat, role.Name, rises ? XianYuanRecordType.Thrown : XianYuanRecordType.Kept);
                holder.HasSeatNews = true;
                if (rises)
                    Sit(holder, server.Tables, left);
                server.Keep(holder, Tell);
            }
            if (rises)
                Sit(role, server.Tables, seat);
        }
        Tell(player);
    }

    static void Note(Role role, uint seat, string who, XianYuanRecordType status) =>
        role.SeatFights = [new(Clock.Now, seat, who, status), .. role.SeatFights.Take(MostFights - 1)];
}
