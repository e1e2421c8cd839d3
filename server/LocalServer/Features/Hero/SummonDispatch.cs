using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Summons work at places that everybody shares. A free place only wants somebody strong enough; one that is held can be taken by
/// whoever is as strong as its holder. Friends help, so that it pays more.
/// </summary>
static class SummonDispatch
{
    const int MostLosses = 10;
    const string Helped = "errands helped";
    const FuncType Function = FuncType.FUNC_TYPE_SUMMON_DISPATCH;
    const CurrencyType Pay = CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE;

    public static void Register(Game game)
    {
        game.Open(Function);
        game.Open(ActivityType.ACTIVITY_TYPE_SUMMON_DIS);
        game.Entered += player =>
        {
            if (IsOpen(player))
                TellErrands(player);
        };
        game.Changed += player =>
        {
            if (IsOpen(player) && player.Role!.HasNews("errand pay", player.Role.Held(Pay)))
                Tell(player);
        };
        Rule<CSSummonDsphOccupyReq, CSSummonDsphOccupyRes>(game, Send);
        Rule<CSSummonDsphRecallReq, CSSummonDsphRecallRes>(game, Recall);
        Rule<CSRecvSummonDsphOccupyAwardReq, CSRecvSummonDsphOccupyAwardRes>(game, Collect);
        Rule<CSSummonDsphHelpReq, CSSummonDsphHelpRes>(game, Help);
        game.On<CSGetSummonDsphPointDataReq, CSGetSummonDsphPointDataRes>(
            (player, q) =>
            {
                if (player.Role == null || !IsOpen(player))
                    return new() { Result = Is(Refusal.Locked) };
                lock (player.Server.People.Lock)
                    TellPlace(player, (uint)q.PointID);
                return new();
            }
        );
        game.On<CSSummonDsphOccupyDataReq, CSSummonDsphOccupyDataRes>(
            (player, q) =>
            {
                lock (player.Server.People.Lock)
                    return player.Server.People.Find(q.RoleID) is { } role
                        ? new() { RoleID = role.Id, OccupyData = Shown(player.Server, role) }
                        : new() { Result = Is(Refusal.NobodyFound) };
            }
        );
        game.On<CSGetDsphFriendDataReq, CSGetDsphFriendDataRes>(
            (player, _) =>
            {
                if (player.Role == null)
                    return new() { Result = Is(Refusal.WrongState) };
                var server = player.Server;
                lock (server.People.Lock)
                {
                    SummonDsphFriendEntry[] all =
                    [
                        .. server
                            .People.Of(player.Role.Id)
                            .Friends.Select(server.People.Find)
                            .OfType<Role>()
                            .Select(role => new SummonDsphFriendEntry
                            {
                                RoleBaseData = Leagues.Mini(server, role.Id),
                                OccupyCnt = (uint)role.Errands.Count,
                            }),
                    ];
                    return new() { FriendData = all };
                }
            }
        );
    }

    /// <summary>The places are shared: one rule at a time.</summary>
    static void Rule<Q, R>(Game game, Func<Server, Role, Q, R, Refusal> rule)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, new() =>
        game.Rule<Q, R>(
            (player, role, q, reply) =>
            {
                if (!IsOpen(player))
                    return Refusal.Locked;
                if (player.RunOf(ActivityType.ACTIVITY_TYPE_SUMMON_DIS) == null)
                    return Refusal.NotRunning;
                lock (player.Server.People.Lock)
                    return rule(player.Server, role, q, reply);
            },
            Tell
        );

    static bool IsOpen(Player player) => FuncOpen.IsOpen(player.Role!, player.Server, Function);

    static float Param(Tables tables, ErrandParam param) => tables.Find<SummonDispatchParamConfig>((int)param)?.FuncVal ?? 0;

    static SummonDisPointConfig? Row(Tables tables, uint place) =>
        tables.Find<SummonDisPointPosConfig>(place) is { } at ? tables.Find<SummonDisPointConfig>(at.DisPointLv) : null;

    /// <summary>Helpers at a place. Residents make room for players.</summary>
    static List<(Role Role, Errand Errand)> At(Server server, uint place) =>
        [
            .. server
                .People.All.SelectMany(role => role.Errands.Where(errand => errand.Place == place).Select(errand => (role, errand)))
                .OrderBy(one => server.People.IsResident(one.role.Id))
                .ThenBy(one => one.errand.Since)
                .Take((int)(Row(server.Tables, place)?.PointChildNum ?? 0)),
        ];

    // ---- what they earn
    public static int Sent(Role role, uint summon) => (int)role.Counts.Today(Times(summon));

    static string Times(uint summon) => $"errands of {summon}";

    static int Price(Tables tables, Role role, uint summon)
    {
        uint quality = tables.Get<SummonBaseConfig>(summon).SummonQuality;
        int free = (int)(tables.Find<SummonDispatchConfig>(quality)?.DisMaximum ?? 0);
        return Errands.Price(Sent(role, summon), free, Param(tables, ErrandParam.Price), Param(tables, ErrandParam.PriceStep));
    }

    static uint Earned(Tables tables, Errand errand) =>
        Row(tables, errand.Place) is not { } row
            ? 0
            : (uint)
                Errands.Earned(
                    Rewards.Of((int)row.BootyID).FirstOrDefault()?.AwardItemCnt ?? 0,
                    Errands.Speed((int)row.ProductSpeed, errand.Helpers.Count, Param(tables, ErrandParam.HelperBonus)),
                    Clock.Now - Math.Min(Clock.Now, errand.Since),
                    Param(tables, ErrandParam.Longest),
                    Param(tables, ErrandParam.Period)
                );

    /// <summary>Ends an errand and books its pay.</summary>
    static void Return(Tables tables, Role role, Errand errand)
    {
        role.ErrandPay += Earned(tables, errand);
        role.Errands = [.. role.Errands.Where(other => other != errand)];
    }

    // ---- rules
    static Refusal Send(Server server, Role role, CSSummonDsphOccupyReq q, CSSummonDsphOccupyRes reply)
    {
        var (tables, place, id) = (server.Tables, (uint)q.PointID, (uint)q.AtkSummonID);
        if (
            Row(tables, place) is not { } row
            || !role.Summons.TryGetValue(id, out var summon)
            || role.Errands.Any(errand => errand.Summon == id)
        )
            return Refusal.WrongState;
        if (role.Errands.Count >= (int)Param(tables, ErrandParam.Places))
            return Refusal.NoneLeft;
        var there = At(server, place);
        var (holder, held) = there.Find(one => one.Role.Id == q.DefRoleID && one.Errand.Summon == q.DefSummonID);
        if (q.DefRoleID == 0 ? there.Count >= row.PointChildNum : held == null || holder == role)
            return Refusal.WrongState;
        int fight = Summons.Fight(tables, id, summon);
        if (fight < (held?.Fight ?? row.MinFightValue))
            return Refusal.NotAllowed;
        if (!role.Pay(CurrencyType.CURRENCY_GOLD, Math.Max(0, Price(tables, role, id))))
            return Refusal.NotEnough;
        role.Counts.Add(Times(id));
        role.Errands = [.. role.Errands, new(place, id, fight, Clock.Now)];
        if (held != null)
        {
            Return(tables, holder, held);
            holder.ErrandLosses = [new(Clock.Now, role.Id, place, id, fight), .. holder.ErrandLosses.Take(MostLosses - 1)];
            server.Keep(holder, Tell);
        }
        return Refusal.None;
    }

    static Refusal Recall(Server server, Role role, CSSummonDsphRecallReq q, CSSummonDsphRecallRes reply)
    {
        Errand[] back =
        [
            .. role.Errands.Where(errand => q is { PointID: 0, SummonID: 0 } || errand.Place == q.PointID && errand.Summon == q.SummonID),
        ];
        if (back.Length == 0)
            return Refusal.WrongState;
        foreach (var errand in back)
            Return(server.Tables, role, errand);
        reply.Dispatch = q.Dispatch;
        return Refusal.None;
    }

    static Refusal Collect(Server server, Role role, CSRecvSummonDsphOccupyAwardReq q, CSRecvSummonDsphOccupyAwardRes reply)
    {
        uint sum = role.ErrandPay + (uint)role.Errands.Sum(errand => (long)Earned(server.Tables, errand));
        if (sum == 0)
            return Refusal.NotAllowed;
        // what has begun to come in is not lost
        uint Rest(Errand errand)
        {
            uint time = Clock.Now - errand.Since;
            return time >= Param(server.Tables, ErrandParam.Longest)
                ? 0
                : time % (uint)Math.Max(1, Param(server.Tables, ErrandParam.Period));
        }
        role.Errands = [.. role.Errands.Select(errand => errand with { Since = Clock.Now - Rest(errand) })];
        role.ErrandPay = 0;
        reply.BootyList = Rewards.Money(role, server.Tables, (Pay, sum));
        return Refusal.None;
    }

    static Refusal Help(Server server, Role role, CSSummonDsphHelpReq q, CSSummonDsphHelpRes reply)
    {
        if (!server.People.Of(role.Id).Friends.Contains(q.RoleID) || server.People.Find(q.RoleID) is not { } friend)
            return Refusal.NobodyFound;
        if (
            friend.Errands.FirstOrDefault(errand => errand.Place == q.PointID && errand.Summon == q.SummonID) is not { } errand
            || Row(server.Tables, errand.Place) is not { } row
        )
            return Refusal.WrongState;
        if (role.Counts.Today(Helped) >= (int)Param(server.Tables, ErrandParam.Helps))
            return Refusal.NoneLeft;
        if (errand.Helpers.Contains(role.Id))
            return Refusal.TakenAlready;
        if (errand.Helpers.Count >= row.HelpMax)
            return Refusal.NoRoom;
        friend.Errands =
        [
            .. friend.Errands.Select(other => other == errand ? errand with { Helpers = [.. errand.Helpers, role.Id] } : other),
        ];
        server.Keep(friend, Tell);
        role.Counts.Add(Helped);
        var awards = Rewards.Of(row.HelpBootyID);
        Rewards.Give(role, server.Tables, awards);
        reply.BootyList = Rewards.List(awards);
        return Refusal.None;
    }

    // ---- telling
    static SummonDsphOccupyEntry Entry(Server server, Role role, Errand errand) =>
        new()
        {
            PointID = (int)errand.Place,
            OccupyTime = (int)errand.Since,
            RoleBaseData = Leagues.Mini(server, role.Id),
            RoleLevel = (int)role.Level,
            SummonID = (int)errand.Summon,
            SummonFight = errand.Fight,
            HelpRoleList = [.. errand.Helpers.Select(id => Leagues.Mini(server, id))],
        };

    static SummonDsphOccupyData Shown(Server server, Role role) =>
        new() { OccupyList = [.. role.Errands.Select(errand => Entry(server, role, errand))] };

    static void TellPlace(Player player, uint place)
    {
        SummonDsphOccupyEntry[] all = [.. At(player.Server, place).Select(one => Entry(player.Server, one.Role, one.Errand))];
        player.Push(
            new CSNotifySummonDsphPointData
            {
                PointData = new() { PointID = (int)place, OccupyList = all },
            }
        );
    }

    static void Tell(Player player)
    {
        TellErrands(player);
        Summons.Tell(player);
    }

    static void TellErrands(Player player)
    {
        var (role, server) = (player.Role!, player.Server);
        lock (server.People.Lock)
        {
            SummonDsphLogEntry[] losses =
            [
                .. role.ErrandLosses.Select(loss => new SummonDsphLogEntry
                {
                    RoleBaseData = Leagues.Mini(server, loss.Who),
                    Time = loss.Time,
                    SummonID = (int)loss.Summon,
                    SummonFight = loss.Fight,
                    PointID = (byte)loss.Place,
                }),
            ];
            CSRoleBaseMiniShowData[] rivals = [.. losses.Select(loss => loss.RoleBaseData).DistinctBy(who => who.RoleID)];
            SummonDsphPointShowEntry[] places =
            [
                .. server
                    .Tables.Rows<SummonDisPointPosConfig>()
                    .Select(row =>
                    {
                        var there = At(server, row.DisPointId);
                        return new SummonDsphPointShowEntry
                        {
                            PointID = (int)row.DisPointId,
                            OccupyCnt = there.Count,
                            OccupyStatus = (byte)(there.Exists(one => one.Role == role) ? 1 : 0),
                        };
                    }),
            ];
            List<CSBootyAwardItem> pay =
                role.ErrandPay == 0
                    ? []
                    :
                    [
                        new()
                        {
                            AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_SUMMON_DISPATCH_SCORE,
                            AwardItemCnt = (int)role.ErrandPay,
                        },
                    ];
            player.Push(new CSNotifySummonDsphData { PointShowData = new() { PointList = places } });
            player.Push(
                new CSNotifySummonDsphRoleData
                {
                    DsphScore = role.Held(Pay),
                    BootyList = Rewards.List(pay),
                    LogList = losses,
                    EnemyList = rivals,
                    HelpCnt = (int)role.Counts.Today(Helped),
                }
            );
            player.Push(new CSNotifySummonDsphOccupyData { RoleID = role.Id, OccupyData = Shown(server, role) });
        }
    }
}
