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
    /// <param name="Rounds">After so many another thing is drawn in its place.</param>
    /// <param name="After">In whose place; 0: it is there from the beginning.</param>
    sealed record Urn(SnatchTreasureUrn Kind, uint Id, int Booty, uint Lots, uint Least, uint Most, uint Rounds, uint After = 0)
    {
        public uint Place => After == 0 ? Id : After;
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_CHAREG_SNATCH_TREASURE, FuncType.FUNC_CONSUM_SNATCH_TREASURE);
        game.Open(Type);
        game.Entered += Begin;
        game.Changed += player =>
        {
            if (
                player.ShownRunOf(Type) is { } run
                && player.Role!.HasNews(Book, Waiting(player.Role, player.Role.CountsIn(run)), player.Role.Held(Lots))
            )
                TellOwn(player);
        };
        game.On<CSDuoBaoActDataReq>((player, _, _) => Tell(player));
        game.On<CSDuoBaoActPlayerRecordReq, CSNotifyDuoBaoActPlayerRecord>((player, _) => Own(player));
        game.On<CSDuoBaoActRecordReq, CSNotifyDuoBaoActRecord>((player, _) => Winners(player));
        var rules = new Activity(game, Type, Tell);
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
        game.Owe(Type, (player, counts) =>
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

    static IEnumerable<Urn> Of(Server server, CSActivityOpenEntry run) =>
        All(server).Where(urn => urn.Kind == (SnatchTreasureUrn)run.ActivityTypeParam);

    static IReadOnlyList<Urn> All(Server server) => server.Authored.List<Urn>("SnatchTreasure");

    static Urn Of(Server server, UrnRound round) => All(server).First(urn => urn.Id == round.Urn);

    /// <summary>What is drawn in this round, where several take turns.</summary>
    static Urn At(Server server, uint place, uint round)
    {
        Urn[] turns = [.. All(server).Where(urn => urn.Place == place)];
        return turns[(round - 1) / turns[0].Rounds % turns.Length];
    }

    // ---- the urns
    static T Ask<T>(Server server, CSActivityOpenEntry run, Func<UrnBook, T> what)
    {
        uint since = Calendar.BeginForAll(server, run);
        lock (server.People.Lock)
        {
            var book = server.Accounts.Shared<UrnBook>(Book) ?? new();
            if (!Calendar.IsOneRun(server, run.ActivityID, book.Since, since))
            {
                DrawRest(server, book);
                (book.Since, book.Past) = (since, []);
            }
            foreach (var urn in Of(server, run).Where(urn => urn.After == 0))
                Advance(server, book, urn.Id, run.EndTime);
            var answer = what(book);
            server.Accounts.Share(Book, book);
            return answer;
        }
    }

    /// <summary>What was left open the last time is still drawn.</summary>
    static void DrawRest(Server server, UrnBook book)
    {
        foreach (var open in book.Now.Values.Where(round => round.Lots.Count > 0))
            Draw(server, book, Of(server, open), open, Clock.Now);
        book.Now = [];
    }

    /// <summary>Whoever has won and comes when the urns are gone need not wait for the next ones.</summary>
    static void PayRest(Player player)
    {
        var server = player.Server;
        lock (server.People.Lock)
        {
            ulong own = player.Role!.Id;
            if (server.Accounts.Shared<UrnBook>(Book) is not { } book || book.Now.Count == 0 && !book.Owed.ContainsKey(own))
                return;
            DrawRest(server, book);
            server.Accounts.Share(Book, book);
            Pay(player, book);
        }
    }

    static void Pay(Player player, UrnBook book)
    {
        if (!book.Owed.Remove(player.Role!.Id, out var won))
            return;
        foreach (int booty in won)
            Mail.Send(player, WinnersLetter, booty);
        player.Server.Accounts.Share(Book, book);
    }

    /// <summary>Lazy update: draws all urns that are full by now. At the end of the activity, also those that hold players' lots.</summary>
    static void Advance(Server server, UrnBook book, uint place, uint end)
    {
        if (!book.Now.TryGetValue(place, out var round))
            round = book.Now[place] = new() { Urn = place, Began = book.Since };
        if (round.Began > Clock.Now + Pause)
            round.Began = Clock.Now; // the clock had been ahead
        while (round.Began < end)
        {
            uint full = FullAt(Of(server, round), round);
            if (round.Lots.Count > 0)
                full = Math.Min(end, full);
            if (full > Math.Min(Clock.Now, end))
                break;
            Draw(server, book, Of(server, round), round, full);
            round = book.Now[place] = new()
            {
                Urn = At(server, place, round.Number + 1).Id,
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
        var (server, role, run) = (player.Server, player.Role!, player.ShownRunOf(Type)!);
        if (Of(server, run).FirstOrDefault(urn => urn.Id == q.CellID) is not { } urn)
            return Refusal.NotAllowed;
        return Ask(server, run, book =>
        {
            var round = book.Now[urn.Place];
            if (round.Urn != urn.Id)
                return Refusal.NoRoom; // another thing is drawn there by now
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
            Advance(server, book, urn.Place, run.EndTime);
            return Refusal.None;
        });
    }

    // ---- lots that wait
    static long Done(Role role, Tally counts) =>
        (SnatchTreasureUrn)counts.Ever(Kind) == SnatchTreasureUrn.Jade
            ? role.Counts.Ever(Charges.ChargedMoney) / MoneyALot
            : role.Done(Deed.SpendDiamonds, 0) / DiamondsALot;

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
        if (player.ShownRunOf(Type) is not { } run)
        {
            if (!Calendar.IsShownToOthers(player.Server, Type))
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
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (server, role) = (player.Server, player.Role!);
        var cells = Ask(server, run, book =>
        {
            Pay(player, book);
            return Of(server, run).Where(urn => urn.After == 0).Select(urn => Cell(server, role, book, urn.Id)).ToArray();
        });
        int[] next = [.. cells.Select(cell => (int)Next(server, cell).Id)];
        player.Push(new CSNotifyDuoBaoActData { CurrCellDataList = [.. cells], NextCellIdList = next });
        TellOwn(player);
    }

    /// <summary>While it waits for the next round, it shows how the last one went.</summary>
    static CSDuoBaoActCellDataEntry Cell(Server server, Role role, UrnBook book, uint place)
    {
        var (round, last) = (book.Now[place], book.Past.Find(past => Of(server, past).Place == place));
        bool waits = round.Began > Clock.Now && last != null;
        var shown = waits ? last! : round;
        var urn = Of(server, shown);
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

    /// <summary>What is drawn there once this one has had its rounds.</summary>
    static Urn Next(Server server, CSDuoBaoActCellDataEntry cell)
    {
        var now = All(server).First(urn => urn.Id == cell.CellID);
        return At(server, now.Place, cell.CurrRound + now.Rounds);
    }

    static void TellOwn(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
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
        if (player.ShownRunOf(Type) is not { } run)
            return new();
        ulong own = player.Role!.Id;
        CsDuoBaoPlayerRecordEntry[] all = Ask(player.Server, run, book => book.Now.Values.Concat(book.Past)
                .Where(round => round.Lots.ContainsKey(own))
                .Select(round => new CsDuoBaoPlayerRecordEntry
                {
                    CellID = round.Urn,
                    Round = round.Number,
                    RandNumList = [.. round.Lots[own]],
                    AwardNum = (uint)round.Drawn,
                    IsAward = (byte)(round.DrawnAt > 0 ? 1 : 0),
                    IsPlayerAward = (byte)(round.Winner == own ? 1 : 0),
                    TotalTicketNum = Filled(Of(player.Server, run).First(urn => urn.Id == round.Urn), round),
                })
                .ToArray());
        return new() { RecordList = [.. all] };
    }

    static CSNotifyDuoBaoActRecord Winners(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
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
        return new() { RecordList = [.. all] };
    }
}
