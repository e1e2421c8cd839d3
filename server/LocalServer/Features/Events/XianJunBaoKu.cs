using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// A cabinet of lacquer with twelve drawers. Each draw brings vault gold;
/// what somebody has pulled out of the best drawer, everybody hears.
/// </summary>
static class XianJunBaoKu
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_XIANJUN_ACT;
    const uint GoldADraw = 5;
    const int Remembered = 10;
    const string Draws = "draws",
        Best = "treasury since best",
        Wins = "treasury wins";

    static readonly Fee s_fee = new(240401, One: 30, Many: 270, Times: 10);

    /// <summary>The last great prizes, the newest last.</summary>
    public sealed class WinBook
    {
        public int Day { get; set; }
        public List<Win> All { get; set; } = [];
    }

    public sealed record Win(string Name, uint Prize);

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_XIANJUNBAOKU);
        game.Open(Type);
        game.Entered += Begin;
        var rules = new Activity(game, Type, Tell);
        rules.On<CSXianJunActTurnReq, CSXianJunActTurnRes>(
            (player, counts, q, reply) =>
            {
                if (!s_fee.Allows(q.TurnCnt))
                    return Refusal.NotAllowed;
                if (!s_fee.Pay(player.Role!, counts, q.TurnCnt))
                    return Refusal.NotEnough;
                List<Prize> hits =
                [
                    .. Enumerable.Range(0, (int)q.TurnCnt).Select(_ => Features.Draws.Next(Prizes(player), counts, "treasury")),
                ];
                counts.Add(Draws, q.TurnCnt);
                reply.HitCellList = new() { HitCellCnt = q.TurnCnt, HitCellID = [.. hits.Select(hit => hit.Id)] };
                CSBootyAwardItem gold = new()
                {
                    AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_XIANJUN_BAOJIN,
                    AwardItemCnt = (int)(GoldADraw * q.TurnCnt),
                };
                reply.BootyAwardList = Rewards.Grant(player, [.. Rewards.Join(hits.SelectMany(hit => hit.Awards.AwardItem)), gold]);
                foreach (var hit in hits.Where(hit => hit.Grade == PrizeGrade.Best))
                    Remember(player, hit);
                return Refusal.None;
            }
        );
        rules.Claim<CSGetXianJunActBoxAwardReq, CSGetXianJunActBoxAwardRes, CSWeeklyCumuBootyCfgEntry>(
            Boxes,
            (q, box) => box.CumuCnt == q.CumuCnt,
            (_, counts, box) => new(Key(box), counts.Ever(Draws) >= box.CumuCnt, box.BootyList.AwardItem)
        );
    }

    static IReadOnlyList<Prize> Prizes(Player player) => player.Server.Authored.List<Prize>("XianJunBaoKuDrawers");

    static IReadOnlyList<CSWeeklyCumuBootyCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSWeeklyCumuBootyCfgEntry>("XianJunBaoKuBoxes");

    static string Key(CSWeeklyCumuBootyCfgEntry box) => $"box {box.CumuCnt}";

    // ---- rare wins
    static T Ask<T>(Server server, Func<WinBook, T> what)
    {
        lock (server.People.Lock)
        {
            var book = server.Accounts.Shared<WinBook>(Wins) ?? new();
            if (book.Day != Clock.Day)
            {
                // one resident a day has luck, too
                book.Day = Clock.Day;
                book.All.Add(new(server.People.Residents[Clock.Day % server.People.Residents.Count].Name, 1));
            }
            if (book.All.Count > Remembered)
                book.All.RemoveRange(0, book.All.Count - Remembered);
            var answer = what(book);
            server.Accounts.Share(Wins, book);
            return answer;
        }
    }

    static void Remember(Player player, Prize prize)
    {
        Ask(player.Server, book =>
        {
            book.All.Add(new(player.Role!.Name, prize.Id));
            return true;
        });
        Player.PushAll(player.Server.Sessions.AllPresent(), Won(player));
    }

    /// <summary>A ring of ten slots; the first free one is the next to be written.</summary>
    static CSNotifyGlobalXianJunActData Won(Player player)
    {
        CSGlobalXianJunActDataEntry[] all = Ask(player.Server, book =>
            book.All.TakeLast(Remembered)
                .Select(win => new CSGlobalXianJunActDataEntry
                {
                    Name = win.Name,
                    AwardList = Prizes(player).FirstOrDefault(prize => prize.Id == win.Prize)?.Awards ?? new(),
                })
                .ToArray()
        );
        return new() { Idx = (uint)(all.Length % Remembered), GlobalDataList = [.. all] };
    }

    // ---- as the client hears of it
    static void Begin(Player player)
    {
        if (player.ShownRunOf(Type) == null)
            return;
        var (prizes, boxes) = (Prizes(player), Boxes(player));
        CSXianJunActParamCfgEntry[] settings =
        [
            .. new (XianJunActParam Id, uint Value)[]
            {
                (XianJunActParam.Money, (uint)s_fee.Money),
                (XianJunActParam.PriceOfOne, s_fee.One),
                (XianJunActParam.PriceOfMany, s_fee.Many),
                (XianJunActParam.FreeInterval, (uint)s_fee.FreeInterval),
                (XianJunActParam.Many, s_fee.Times),
                (XianJunActParam.BestWithin, Features.Draws.BestWithin),
                (XianJunActParam.Ticket, s_fee.Ticket),
            }.Select(one => new CSXianJunActParamCfgEntry { FuncID = (uint)one.Id, FuncValue = one.Value }),
        ];
        player.Push(
            new CSNotifyXianJunActCfg
            {
                XianJunActCfgList =
                [
                    .. prizes.Select(prize => new CSXianJunActCfgEntry
                    {
                        CellID = prize.Id,
                        CellType = (uint)prize.Grade,
                        BootyList = prize.Awards,
                        ShowRate = Features.Draws.Chance(prize, prizes),
                    }),
                ],
                WeeklyCumuBootyCfgList = [.. boxes],
                XianJunActParamCfgList = settings,
            }
        );
        player.Push(Won(player));
        Tell(player);
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var counts = player.Role!.CountsIn(run);
        uint[] taken = [.. Boxes(player).Where(box => counts.Ever(Key(box)) > 0).Select(box => box.CumuCnt)];
        player.Push(
            new CSNotifyXianJunActData
            {
                TotalTurnCnt = (uint)counts.Ever(Draws),
                XianYunValue = (uint)counts.Ever(Best),
                LastFreeTime = s_fee.LastFree(counts),
                NextWeekTime = run.EndTime,
                AwardCumuBootyList = taken,
            }
        );
    }
}
