using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// The second week of a role: each day opens goals and a stall, and what
/// was missed can still be done. All goals together lead to a friend.
/// </summary>
static class SevenDays
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_CARNIVAL;

    /// <summary>A page of a day. A goal has a deed, an offer has a price.</summary>
    sealed record Page(int Day, string Icon, string Title, IReadOnlyList<Goal> Goals, IReadOnlyList<Offer> Offers)
    {
        Place[]? m_places;

        public uint GoalsId => (uint)Day * 10 + 1;
        public uint OffersId => (uint)Day * 10 + 2;
        public Place[] Places => m_places ??= [.. Goals.Select((goal, i) => new Place(this, (uint)i + 1, goal))];
    }

    sealed record Goal(Deed Deed, uint Count, string Words, CSBootyAwardList Awards, int Of = 0)
    {
        readonly string m_before = $"before {Deed}";

        public long Progress(Role role, Tally counts)
        {
            long done = role.Done(Deed, Of);
            return Math.Clamp(Deed.IsState() ? done : counts.Grown(m_before, done), 0, Count);
        }
    }

    sealed record Offer(uint Id, int Price, int Was, int Limit, string Words, CSBootyAwardList Awards)
    {
        public string Key => $"offer {Id}";
    }

    /// <summary>A goal with the numbers that the client knows it by.</summary>
    sealed class Place(Page page, uint sub, Goal goal)
    {
        public Page Page => page;
        public uint Sub => sub;
        public Goal Goal => goal;
        public string Key { get; } = $"goal {page.GoalsId}.{sub}";

        public bool IsDone(Role role, Tally counts) => Goal.Progress(role, counts) >= Goal.Count;
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_CUSTOM_SEVEN_DAY);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.RunOf(Type) == null)
                return;
            TellPages(player);
            Tell(player, all: true);
        };
        game.Progressed += player => Tell(player, all: false);
        var rules = new Activity(game, Type, player => Tell(player, all: false));
        rules.Claim<CSDrawnCarnivalTaskAwardReq, CSDrawnCarnivalTaskAwardRes, Place>(
            Places,
            (q, place) => place.Page.GoalsId == q.TaskID && place.Sub == q.TaskSubID,
            (player, counts, place) =>
                new(place.Key, place.Page.Day <= Day(player) && place.IsDone(player.Role!, counts), place.Goal.Awards.AwardItem)
        );
        rules.Claim<CSDrawnCarnivalTaskCntAwardReq, CSDrawnCarnivalTaskCntAwardRes, CSCarnivalTaskCntAwardEntry>(
            Boxes,
            (q, box) => box.TaskCnt == q.TaskCnt,
            (player, counts, box) => new(Key(box), Done(player, counts) >= box.TaskCnt, box.BootyList.AwardItem)
        );
        rules.On<CSBuyCarnivalGiftReq, CSBuyCarnivalGiftRes>(
            (player, counts, q, reply) =>
            {
                if (
                    Pages(player).FirstOrDefault(page => page.OffersId == q.TaskID) is not { } page
                    || page.Offers.FirstOrDefault(offer => offer.Id == q.GiftID) is not { } offer
                    || page.Day > Day(player)
                )
                    return Refusal.NotAllowed;
                if (counts.Ever(offer.Key) >= offer.Limit)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay(CurrencyType.CURRENCY_DIAMOND, offer.Price))
                    return Refusal.NotEnough;
                counts.Add(offer.Key);
                reply.BootyList = Rewards.Grant(player, offer.Awards.AwardItem);
                return Refusal.None;
            }
        );
    }

    static IReadOnlyList<Page> Pages(Player player) => player.Server.Authored.List<Page>("SevenDays");

    static IReadOnlyList<CSCarnivalTaskCntAwardEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSCarnivalTaskCntAwardEntry>("SevenDayBoxes");

    static IEnumerable<Place> Places(Player player) => Pages(player).SelectMany(page => page.Places);

    static string Key(CSCarnivalTaskCntAwardEntry box) => $"box {box.TaskCnt}";

    /// <summary>Once all is over, each of them has been.</summary>
    static int Day(Player player) => player.RunOf(Type) is { } run ? Clock.Day - Clock.DayOf(run.OpenTime) + 1 : int.MaxValue;

    /// <summary>Goals that were reached count at once, taken or not.</summary>
    static int Done(Player player, Tally counts) =>
        Places(player).Count(place => place.Page.Day <= Day(player) && place.IsDone(player.Role!, counts));

    static void TellPages(Player player)
    {
        var pages = Pages(player);
        CSCarnivalTaskCfgEntry[] tasks =
        [
            .. pages.SelectMany(page =>
                new CSCarnivalTaskCfgEntry[]
                {
                    new()
                    {
                        TaskID = (int)page.GoalsId,
                        TaskTitle = page.Title,
                        Days = page.Day,
                        Type = 1,
                    },
                    new()
                    {
                        TaskID = (int)page.OffersId,
                        TaskTitle = page.Title,
                        Days = page.Day,
                        Type = 2,
                    },
                }
            ),
        ];
        CSCarnivalSubTaskCfgEntry[] rows =
        [
            .. Places(player)
                .Select(place => new CSCarnivalSubTaskCfgEntry
                {
                    TaskID = place.Page.GoalsId,
                    TaskSubID = place.Sub,
                    TaskDesc = place.Goal.Words,
                    MaxProgress = place.Goal.Count,
                    TaskBootyList = place.Goal.Awards,
                }),
            .. pages.SelectMany(page =>
                page.Offers.Select(
                    (offer, i) =>
                        new CSCarnivalSubTaskCfgEntry
                        {
                            TaskID = page.OffersId,
                            TaskSubID = (uint)i + 1,
                            TaskDesc = offer.Words,
                            GiftID = offer.Id,
                            GiftBootyList = offer.Awards,
                            MoneyType = (int)CurrencyType.CURRENCY_DIAMOND,
                            SalePrice = offer.Price,
                            OriPrice = offer.Was,
                            LimitCnt = offer.Limit,
                        }
                )
            ),
        ];
        var boxes = Boxes(player);
        player.Push(new CSNotifyCarnivalTaskCfg { CfgList = tasks });
        player.Push(new CSNotifyCarnivalSubTaskCfg { CfgList = rows });
        player.Push(
            new CSNotifyCarnivalIconCfg
            {
                CfgList = [.. pages.Select(page => new CSCarnivalIconCfgEntry { Day = page.Day, IconName = page.Icon })],
            }
        );
        player.Push(new CSNotifyCarnivalTaskCntAwardCfg { CfgList = [.. boxes] });
    }

    static void Tell(Player player, bool all)
    {
        if (player.RunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        List<CSCarnivalTaskDataEntry> goals = [];
        foreach (var place in Places(player))
        {
            (long progress, bool isTaken) = (place.Goal.Progress(role, counts), counts.Ever(place.Key) > 0);
            if (!role.HasNews(place.Key, progress, isTaken) && !all)
                continue;
            goals.Add(
                new()
                {
                    TaskID = place.Page.GoalsId,
                    TaskSubID = place.Sub,
                    Progress = (int)progress,
                    ProgressMax = (int)place.Goal.Count,
                    CompleteTime = place.IsDone(role, counts) ? Clock.Now : 0,
                    HaveDrawn = (byte)(isTaken ? 1 : 0),
                }
            );
        }
        CSCarnivalGiftAwardEntry[] bought =
        [
            .. Pages(player)
                .SelectMany(page => page.Offers)
                .Where(offer => counts.Ever(offer.Key) > 0)
                .Select(offer => new CSCarnivalGiftAwardEntry { GiftID = offer.Id, BuyCnt = (uint)counts.Ever(offer.Key) }),
        ];
        CSCarnivalTaskCntEntry[] boxes =
        [
            .. Boxes(player)
                .Where(box => counts.Ever(Key(box)) > 0)
                .Select(box => new CSCarnivalTaskCntEntry
                {
                    TaskCnt = (uint)box.TaskCnt,
                    CompleteTime = Clock.Now,
                    HaveDrawn = 1,
                }),
        ];
        if (!role.HasNews("seven days", bought.Sum(gift => gift.BuyCnt), boxes.Length) && goals.Count == 0 && !all)
            return;
        player.Push(
            new CSNotifyCarnivalTaskData
            {
                FullList = (byte)(all ? 1 : 0),
                TaskProgressCnt = Done(player, counts),
                ActDayIdx = (uint)Day(player),
                ActOpenTime = Calendar.BeginTold(run),
                ActEndTime = run.EndTime,
                TaskList = goals,
                GiftRecord = bought,
                AwardRecord = boxes,
            }
        );
    }
}
