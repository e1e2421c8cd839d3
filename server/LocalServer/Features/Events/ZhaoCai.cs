using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The cat takes a sum and gives back more of it. Larger sums ask for a top-up first; everybody hears of the last results.
/// </summary>
static class ZhaoCai
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_ZHAOCAI;
    const string Before = "before",
        Done = "done",
        Book = "lucky cat";
    const int Kept = 3;

    /// <param name="Needs">Topped up in these days.</param>
    sealed record Stake(uint Diamonds, uint Needs);

    sealed record Luck(float Multiple, uint Weight);

    public sealed record Result(string Name, uint Stake, float Multiple, uint Time);

    public sealed class ResultBook
    {
        public uint Hour { get; set; }
        public List<Result> Last { get; set; } = [];
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_ZHAOCAIMAO);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.RunOf(Type) == null)
                return;
            var (stakes, lucks) = (Stakes(player), Lucks(player));
            float all = lucks.Sum(luck => luck.Weight);
            player.Push(
                new CSNotifyZhaoCaiActCfg
                {
                    DangWeiCfgList =
                    [
                        .. stakes.Select(
                            (stake, i) =>
                                new CSZhaoCaiActDangWeiCfg
                                {
                                    DangWei = (uint)i + 1,
                                    MoneyType = (uint)CurrencyType.CURRENCY_DIAMOND,
                                    MoneyCnt = stake.Diamonds,
                                    RatioCfgList =
                                    [
                                        .. lucks.Select(luck => new CSZhaoCaiActRatioCfgEntry
                                        {
                                            ReturnMultiple = luck.Multiple,
                                            ShowRate = $"{100 * luck.Weight / all:0.#}%",
                                        }),
                                    ],
                                }
                        ),
                    ],
                }
            );
            Tell(player);
            player.Push(Results(player.Server));
        };
        game.Progressed += player =>
        {
            if (player.RunOf(Type) is { } run && player.Role!.HasNews(Book, Charged(player, run)))
                Tell(player);
        };
        new Activity(game, Type, Tell).On<CSZhaoCaiActInputReq, CSZhaoCaiActInputRes>(
            (player, counts, _, reply) =>
            {
                var role = player.Role!;
                if (Stakes(player).ElementAtOrDefault((int)counts.Ever(Done)) is not { } stake)
                    return Refusal.NoneLeft;
                if (Charged(player, player.RunOf(Type)!) < stake.Needs)
                    return Refusal.NotAllowed;
                if (!role.Pay(CurrencyType.CURRENCY_DIAMOND, stake.Diamonds))
                    return Refusal.NotEnough;
                counts.Add(Done);
                float multiple = Lot.Draw([.. Lucks(player)], luck => luck.Weight).Multiple;
                uint won = Times(stake.Diamonds, multiple);
                role.Earn(CurrencyType.CURRENCY_DIAMOND, won);
                (reply.MoneyType, reply.MoneyCnt) = ((uint)CurrencyType.CURRENCY_DIAMOND, won);
                Ask(player.Server, book => book.Last.Add(new(role.Name, stake.Diamonds, multiple, Clock.Now)));
                Player.PushAll(player.Server.Sessions.AllPresent().Where(other => other.RunOf(Type) != null), Results(player.Server));
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<Stake> Stakes(Player player) => player.Server.Authored.List<Stake>("ZhaoCaiStakes");

    static IReadOnlyList<Luck> Lucks(Player player) => player.Server.Authored.List<Luck>("ZhaoCaiLuck");

    static uint Times(uint stake, float multiple) => (uint)MathF.Round(stake * multiple);

    static long Charged(Player player, CSActivityOpenEntry run) =>
        player.Role!.CountsIn(run).Grown(Before, player.Role.Counts.Ever(Charges.ChargedMoney));

    static void Tell(Player player)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var (stakes, done) = (Stakes(player), (int)player.Role!.CountsIn(run).Ever(Done));
        var next = stakes[Math.Min(done, stakes.Count - 1)];
        player.Push(
            new CSNotifyZhaoCaiActData
            {
                EndTime = run.EndTime,
                DangWeiFinished = (short)done,
                IsAllDangWeiFinished = (byte)(done >= stakes.Count ? 1 : 0),
                MoneyType = (uint)CurrencyType.CURRENCY_DIAMOND,
                MoneyCnt = next.Diamonds,
                MinReturnMultiple = Lucks(player).Min(luck => luck.Multiple),
                MaxReturnMultiple = Lucks(player).Max(luck => luck.Multiple),
                CumuMoneyNum = (uint)Charged(player, run),
                RequiredChargeMoney = next.Needs,
            }
        );
    }

    // ---- the last results of all
    static Result[] Ask(Server server, Action<ResultBook>? change = null)
    {
        lock (server.People.Lock)
        {
            var book = server.Accounts.Shared<ResultBook>(Book) ?? new();
            uint hour = Clock.Now / 3600;
            // residents come by, too: one an hour, and as many as there is room for at first
            for (uint i = book.Last.Count == 0 ? hour - Kept + 1 : Math.Max(book.Hour + 1, hour - Kept + 1); i <= hour; i++)
            {
                var (residents, stakes, lucks) = (
                    server.People.Residents,
                    server.Authored.List<Stake>("ZhaoCaiStakes"),
                    server.Authored.List<Luck>("ZhaoCaiLuck")
                );
                var random = new Random((int)i);
                book.Last.Add(
                    new(
                        residents[random.Next(residents.Count)].Name,
                        stakes[random.Next(stakes.Count)].Diamonds,
                        Lot.Draw([.. lucks], luck => luck.Weight, random).Multiple,
                        i * 3600
                    )
                );
            }
            book.Hour = hour;
            change?.Invoke(book);
            book.Last = [.. book.Last.TakeLast(Kept)];
            server.Accounts.Share(Book, book);
            return [.. book.Last];
        }
    }

    static CSNotifyZhaoCaiActRecords Results(Server server) =>
        new()
        {
            RecordList =
            [
                .. Ask(server)
                    .Reverse()
                    .Select(result => new CSZhaoCaiActRecordEntry
                    {
                        RoleName = result.Name,
                        MoneyType = (uint)CurrencyType.CURRENCY_DIAMOND,
                        MoneyCnt = result.Stake,
                        ReturnMultiple = result.Multiple,
                        RecordTime = result.Time,
                    }),
            ],
        };
}
