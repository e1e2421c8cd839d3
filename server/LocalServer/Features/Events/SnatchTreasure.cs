using LocalServer.Network;
using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Lots for things that are drawn when their urn is full. Everybody's lie in the same urns, and residents bring theirs as
/// time goes by. The jade urn gives lots for top-ups, the violet one for diamonds that are spent.
/// </summary>
static class SnatchTreasure
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_SNATCH_TREASURE;
    const CurrencyType Lots = CurrencyType.CURRENCY_DUOBAO_TICKET,
        Points = CurrencyType.CURRENCY_DUOBAO_POINT;
    const int Jade = 1;
    const uint MoneyALot = 6,
        DiamondsALot = 50,
        PointsALot = 10,
        WinnersLetter = 5327;

    /// <summary>Residents alone fill an urn in that time; then everybody takes a breath.</summary>
    const uint Fills = 4 * 3600,
        Pause = 120;
    const string Book = "urns",
        Before = "before the urns",
        Kind = "kind of urns",
        Fetched = "fetched lots";

    /// <param name="Booty">What is drawn.</param>
    /// <param name="Least">Of a first stake.</param>
    /// <param name="Most">Of one player in a round.</param>
    /// <param name="Rounds">After so many the counting of rounds begins anew.</param>
    sealed record Urn(int Kind, uint Id, int Booty, uint Lots, uint Least, uint Most, uint Rounds);

    public static void Register(Router router)
    {
        router.Open(FuncType.FUNC_CHAREG_SNATCH_TREASURE, FuncType.FUNC_CONSUM_SNATCH_TREASURE);
        router.Open(Type);
        router.Entered += Begin;
        router.Changed += player =>
        {
            if (
                Run(player) is { } run
                && player.Role!.HasNews(
                    Book,
                    (Waiting(player.Role, player.Role.CountsIn(run)) * 1_000_000L + player.Role.Held(Lots), false)
                )
            )
                TellOwn(player);
        };
        router.On<CSDuoBaoActDataReq>((player, _, _) => Tell(player));
        router.On<CSDuoBaoActPlayerRecordReq, CSNotifyDuoBaoActPlayerRecord>((player, _) => Own(player));
        router.On<CSDuoBaoActRecordReq, CSNotifyDuoBaoActRecord>((player, _) => Winners(player));
        var rules = new Activity(router, Type, Tell);
        rules.On<CSDuoBaoActFetchTicketReq, CSDuoBaoActFetchTicketRes>(
            (player, counts, _, _) =>
            {
                uint waiting = Fetch(player.Role!, counts);
                if (waiting == 0)
                    return Refusal.NothingSold;
                player.Role!.Earn(Lots, waiting);
                return Refusal.None;
            },
            lingers: true
        );
        // lots are as good for the next urn
        router.Owe(Type, (player, counts) =>
            Fetch(player.Role!, counts) is > 0 and var lots
                ? [new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DUOBAO_TICKET, AwardItemCnt = (int)lots }]
                : []
        );
        rules.On<CSDuoBaoActInputReq, CSDuoBaoActInputRes>(
            (player, _, q, reply) =>
            {
                var refusal = Put(player, q, reply);
                if (refusal == Refusal.NoRoom)
                    Tell(player); // others have put in lots since he looked
                return refusal;
            }
        );
    }

    static CSActivityOpenEntry? Run(Player player) =>
        player.Role is { } role ? Calendar.RunOf(role, player.Server, Type, lingers: true) : null;

    static IEnumerable<Urn> Of(Server server, CSActivityOpenEntry run) =>
        server.Authored.List<Urn>("SnatchTreasure").Where(urn => urn.Kind == run.ActivityTypeParam);

    // ---- the urns
    static T Ask<T>(Server server, CSActivityOpenEntry run, Func<UrnBook, T> what)
    {
        lock (server.People.Lock)
        {
            var book = server.Accounts.Shared<UrnBook>(Book) ?? new();
            if (!RunTally.IsOf(book.Since, run))
            {
                DrawRest(server, book);
                (book.Since, book.Past) = (run.OpenTime, []);
            }
            foreach (var urn in Of(server, run))
                Advance(server, book, urn, run.EndTime);
            var answer = what(book);
            server.Accounts.Share(Book, book);
            return answer;
        }
    }

    /// <summary>What was left open the last time is still drawn.</summary>
    static void DrawRest(Server server, UrnBook book)
    {
        foreach (var open in book.Now.Values.Where(round => round.Lots.Count > 0))
            Draw(server, book, server.Authored.List<Urn>("SnatchTreasure").First(urn => urn.Id == open.Urn), open, Clock.Now);
        book.Now = [];
    }

    /// <summary>Whoever has won and comes when the urns are gone need not wait for the next ones.</summary>
    static void PayRest(Player player)
    {
        var server = player.Server;
        List<int>? won;
        lock (server.People.Lock)
        {
            ulong own = player.Role!.Id;
            if (server.Accounts.Shared<UrnBook>(Book) is not { } book || book.Now.Count == 0 && !book.Owed.ContainsKey(own))
                return;
            DrawRest(server, book);
            book.Owed.Remove(own, out won);
            server.Accounts.Share(Book, book);
        }
        foreach (int booty in won ?? [])
            Mail.Send(player, WinnersLetter, booty);
    }

    /// <summary>Lazy update: draws all urns that are full by now. At the end of the activity, also those that hold players' lots.</summary>
    static void Advance(Server server, UrnBook book, Urn urn, uint end)
    {
        if (!book.Now.TryGetValue(urn.Id, out var round))
            round = book.Now[urn.Id] = new() { Urn = urn.Id, Began = book.Since };
        if (round.Began > Clock.Now + Pause)
            round.Began = Clock.Now; // the clock had been ahead
        while (
            round.Began < end
            && (round.Lots.Count > 0 ? Math.Min(end, FullAt(urn, round)) : FullAt(urn, round)) is var full
            && full <= Math.Min(Clock.Now, end)
        )
        {
            Draw(server, book, urn, round, full);
            round = book.Now[urn.Id] = new()
            {
                Urn = urn.Id,
                Number = round.Number + 1,
                Began = full + Pause,
            };
        }
    }

    static void Draw(Server server, UrnBook book, Urn urn, UrnRound round, uint at)
    {
        (round.DrawnAt, round.Drawn) = (at, Random.Shared.Next(1, (int)urn.Lots + 1));
        round.Winner = round.Lots.FirstOrDefault(one => one.Value.Contains(round.Drawn)).Key;
        if (round.Winner != 0)
            (book.Owed.TryGetValue(round.Winner, out var owed) ? owed : book.Owed[round.Winner] = []).Add(urn.Booty);
        else
            round.Winner = server.People.Residents[round.Drawn % server.People.Residents.Count].Id;
        book.Close(round);
    }

    /// <summary>The more players have put in, the sooner.</summary>
    static uint FullAt(Urn urn, UrnRound round) => round.Began + (uint)(Fills * (urn.Lots - (long)round.Taken) / urn.Lots);

    static uint Filled(Urn urn, UrnRound round) =>
        (uint)Math.Min(urn.Lots, round.Taken + urn.Lots * (Math.Max(round.Began, Clock.Now) - round.Began) / Fills);

    static Refusal Put(Player player, CSDuoBaoActInputReq q, CSDuoBaoActInputRes reply)
    {
        var (server, role, run) = (player.Server, player.Role!, Run(player)!);
        if (Of(server, run).FirstOrDefault(urn => urn.Id == q.CellID) is not { } urn)
            return Refusal.NotAllowed;
        return Ask(server, run, book =>
        {
            var round = book.Now[urn.Id];
            int own = round.Lots.GetValueOrDefault(role.Id)?.Count ?? 0;
            if (
                round.Began > Clock.Now
                || q.TicketNum < (own == 0 ? urn.Least : 1)
                || q.TicketNum > urn.Most
                || own + q.TicketNum > urn.Most
            )
                return Refusal.NotAllowed;
            if (q.TicketNum > urn.Lots - Filled(urn, round))
                return Refusal.NoRoom;
            if (!role.Pay(Lots, q.TicketNum))
                return Refusal.NotEnough;
            int[] free = [.. Enumerable.Range(1, (int)urn.Lots).Except(round.Lots.Values.SelectMany(numbers => numbers))];
            Random.Shared.Shuffle(free);
            int[] drawn = free[..(int)q.TicketNum];
            (round.Lots.TryGetValue(role.Id, out var mine) ? mine : round.Lots[role.Id] = []).AddRange(drawn);
            reply.DuoBaoPoint = q.TicketNum * PointsALot;
            role.Earn(Points, reply.DuoBaoPoint);
            (reply.RandNumCnt, reply.RandNumList) = (q.TicketNum, drawn);
            Advance(server, book, urn, run.EndTime);
            return Refusal.None;
        });
    }

    // ---- lots that wait
    static long Done(Role role, Tally counts) =>
        counts.Ever(Kind) == Jade ? role.Counts.Ever(Charges.ChargedMoney) / MoneyALot : role.Done(Deed.SpendDiamonds, 0) / DiamondsALot;

    static uint Waiting(Role role, Tally counts) =>
        counts.Of.TryGetValue(Before, out long before) ? (uint)Math.Max(0, Done(role, counts) - before - counts.Ever(Fetched)) : 0;

    static uint Fetch(Role role, Tally counts)
    {
        uint lots = Waiting(role, counts);
        counts.Add(Fetched, lots);
        return lots;
    }

    // ---- as the client hears of it
    static void Begin(Player player)
    {
        if (Run(player) is not { } run)
        {
            PayRest(player);
            return;
        }
        var urns = Of(player.Server, run).ToList();
        var counts = player.Role!.CountsIn(run);
        counts.Of[Kind] = run.ActivityTypeParam;
        counts.Of.TryAdd(Before, Done(player.Role, counts));
        player.Push(
            new CSNotifyDuoBaoActCfg
            {
                CfgCnt = (uint)urns.Count,
                RmbToTicket = MoneyALot,
                DiamondToTicket = DiamondsALot,
                CfgList =
                [
                    .. urns.Select(urn => new CSDuoBaoActCfgEntry
                    {
                        CellID = urn.Id,
                        BootyList = Rewards.List(Rewards.Of(urn.Booty)),
                        Round = urn.Rounds,
                        TotalTicketNum = urn.Lots,
                        MinTicketNum = urn.Least,
                        MaxTicketNum = urn.Most,
                    }),
                ],
            }
        );
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (Run(player) is not { } run)
            return;
        var (server, role) = (player.Server, player.Role!);
        var (cells, owed) = Ask(server, run, book =>
            (Of(server, run).Select(urn => Cell(server, role, book, urn)).ToArray(), book.Owed.Remove(role.Id, out var won) ? won : [])
        );
        foreach (int booty in owed)
            Mail.Send(player, WinnersLetter, booty);
        player.Push(new CSNotifyDuoBaoActData { CurrCellDataCnt = (uint)cells.Length, CurrCellDataList = [.. cells] });
        TellOwn(player);
    }

    /// <summary>While it waits for the next round, it shows how the last one went.</summary>
    static CSDuoBaoActCellDataEntry Cell(Server server, Role role, UrnBook book, Urn urn)
    {
        var (round, last) = (book.Now[urn.Id], book.Past.Find(past => past.Urn == urn.Id));
        bool waits = round.Began > Clock.Now && last != null;
        var shown = waits ? last! : round;
        return new()
        {
            CellID = urn.Id,
            CurrRound = shown.Number,
            TicketNum = waits ? urn.Lots : Filled(urn, round),
            PlayerTicketNum = (uint)(shown.Lots.GetValueOrDefault(role.Id)?.Count ?? 0),
            AwardTime = shown.DrawnAt,
            NextRoundTime = waits ? round.Began : 0,
            RoleName = last == null ? "" : server.People.Find(last.Winner)?.Name ?? "",
            WorldID = 1,
        };
    }

    static void TellOwn(Player player)
    {
        if (Run(player) is not { } run)
            return;
        var role = player.Role!;
        player.Push(
            new CSNotifyDuoBaoActPlayerData
            {
                DuoBaoPoint = role.Held(Points),
                DuoBaoTicket = role.Held(Lots),
                ToFetchDuoBaoTicket = Waiting(role, role.CountsIn(run)),
            }
        );
    }

    static CSNotifyDuoBaoActPlayerRecord Own(Player player)
    {
        if (Run(player) is not { } run)
            return new();
        ulong own = player.Role!.Id;
        CsDuoBaoPlayerRecordEntry[] all = Ask(player.Server, run, book => book.Now.Values.Concat(book.Past)
                .Where(round => round.Lots.ContainsKey(own))
                .Select(round => new CsDuoBaoPlayerRecordEntry
                {
                    CellID = round.Urn,
                    Round = round.Number,
                    RandNumCnt = (uint)round.Lots[own].Count,
                    RandNumList = [.. round.Lots[own]],
                    AwardNum = (uint)round.Drawn,
                    IsAward = (byte)(round.DrawnAt > 0 ? 1 : 0),
                    IsPlayerAward = (byte)(round.Winner == own ? 1 : 0),
                    TotalTicketNum = Filled(Of(player.Server, run).First(urn => urn.Id == round.Urn), round),
                })
                .ToArray());
        return new() { RecordCnt = (uint)all.Length, RecordList = [.. all] };
    }

    static CSNotifyDuoBaoActRecord Winners(Player player)
    {
        if (Run(player) is not { } run)
            return new();
        CsDuoBaoRecordEntry[] all = Ask(player.Server, run, book => book.Past.Select(round => new CsDuoBaoRecordEntry
                {
                    CellID = round.Urn,
                    Round = round.Number,
                    AwardNum = (uint)round.Drawn,
                    AwardRoleID = round.Winner,
                    AwardRoleName = player.Server.People.Find(round.Winner)?.Name ?? "",
                    AwardWorldID = 1,
                })
                .ToArray());
        return new() { RecordCnt = (uint)all.Length, RecordList = [.. all] };
    }
}
