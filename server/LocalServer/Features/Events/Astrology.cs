using LocalServer.Players;
using static ResDef.CurrencyType;

namespace LocalServer.Features;

/// <summary>
/// Four nights at the telescope: a coin shows a star, and each star leaves
/// some light behind, which buys things. Tasks and tiers begin anew each day.
/// </summary>
static class Astrology
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT;
    const CurrencyType Coin = CURRENCY_ASTRO_COIN,
        Light = CURRENCY_ASTRO_CREDIT;
    const int Several = 10,
        LightPerStar = 10,
        MostKept = 20;
    const string Read = "read",
        Nights = "nights",
        AllNights = "all nights",
        Noted = "tiers noted on";

    /// <param name="Deed">0: to come.</param>
    /// <param name="Daily">Else it counts all nights together.</param>
    sealed record Errand(uint Id, Deed Deed, uint Count, bool Daily, string Words, CSBootyAwardList Awards)
    {
        public string Key => $"errand {Id}";

        /// <summary>Who begins to play in the middle of them has fewer nights.</summary>
        public uint CountIn(Tally counts) =>
            Deed == 0 && !Daily ? (uint)Math.Min(Count, counts.Of.GetValueOrDefault(AllNights, Count)) : Count;

        /// <param name="day">Of daily ones; null: today.</param>
        public long Progress(Role role, Tally counts, int? day = null) =>
            Math.Min(
                CountIn(counts),
                Deed != 0 ? role.Done(Deed, 0, Daily ? day ?? Clock.Day : null)
                    : Daily ? counts.On(day ?? Clock.Day, Nights)
                    : counts.Ever(Nights)
            );

        public Claim Claim(Role role, Tally counts, int? day = null) =>
            new(Key, Progress(role, counts, day) >= CountIn(counts), Awards.AwardItem, Daily);
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_ASTROLOGY_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.ShownRunOf(Type) is not { } run)
                return;
            var counts = player.Role!.CountsIn(run);
            if (counts.Today(Nights) == 0)
                counts.Add(Nights);
            counts.Of[AllNights] = player.DaysOf(Type);
            Leftovers.Send(player, TakeLastNight(player, counts));
            TellPlan(player, counts);
            Tell(player);
            TellRead(player);
        };
        game.Changed += player =>
        {
            if (
                player.ShownRunOf(Type) is { } run
                && player.Role is { } role
                && role.HasNews("stars", News(player, role, role.CountsIn(run)))
            )
                Tell(player);
        };
        var rules = new Activity(game, Type, Tell);
        rules.On<CSAstrologyActDrawReq, CSAstrologyActDrawRes>(Draw);
        rules.Claim<CSReceiveAstrologyTaskReq, CSReceiveAstrologyTaskRes, Errand>(
            Errands,
            (q, errand) => q.TaskID == 0 || q.TaskID == errand.Id,
            (player, counts, errand) => errand.Claim(player.Role!, counts)
        );
        game.OweDay(
            (player, day) =>
                FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_ASTROLOGY_ACT)
                && player.Role!.Runs.GetValueOrDefault((int)Type) is { } last
                && last.On(day, Nights) > 0
                    ? Errands(player)
                        .Where(errand => errand.Daily && last.On(day, errand.Key) == 0)
                        .Select(errand => errand.Claim(player.Role, last, day))
                    : []
        );
        rules.Claim<CSReceiveAstrologyRechargeReq, CSReceiveAstrologyRechargeRes, CSAstrologyActCumuCfgEntry>(
            TopUps,
            (q, tier) => q.DangCi == 0 || q.DangCi == tier.DangCi,
            (player, _, tier) => Tier(tier, Charged(player.Role!), "top-up")
        );
        rules.Claim<CSReceiveAstrologyConsumeReq, CSReceiveAstrologyConsumeRes, CSAstrologyActCumuCfgEntry>(
            Spending,
            (q, tier) => q.DangCi == 0 || q.DangCi == tier.DangCi,
            (player, _, tier) => Tier(tier, Spent(player.Role!), "spent")
        );
        game.Owe(Type, TakeLastNight);
        rules.Claim<CSAstrologyActBoxRewardReq, CSAstrologyActBoxRewardRes, CSAstrologyBoxCfgEntry>(
            Boxes,
            (q, box) => box.DrawTimes == q.Times,
            (_, counts, box) => new(Key(box), counts.Ever(Read) >= box.DrawTimes, box.BootyList.AwardItem)
        );
        rules.On<CSAstrologyActExchangeReq, CSAstrologyActExchangeRes>(
            (player, counts, q, reply) =>
            {
                if (q.ExchangeCnt == 0 || Goods(player).FirstOrDefault(goods => goods.ExchangeID == q.ExchangeID) is not { } goods)
                    return Refusal.NotAllowed;
                if (counts.Ever(Key(goods)) + q.ExchangeCnt > goods.LimitCnt)
                    return Refusal.NoneLeft;
                if (!player.Role!.Pay(Light, (long)goods.Credit * q.ExchangeCnt))
                    return Refusal.NotEnough;
                counts.Add(Key(goods), q.ExchangeCnt);
                reply.BootyAwardList = Rewards.Grant(
                    player,
                    Rewards.Join(Enumerable.Repeat(goods.BootyList.AwardItem, (int)q.ExchangeCnt).SelectMany(awards => awards))
                );
                return Refusal.None;
            },
            lingers: true
        );
    }

    static IReadOnlyList<Prize> Stars(Player player) => player.Server.Authored.List<Prize>("AstrologyStars");

    static IReadOnlyList<Errand> Errands(Player player) => player.Server.Authored.List<Errand>("AstrologyErrands");

    static IReadOnlyList<CSAstrologyActCumuCfgEntry> TopUps(Player player) =>
        player.Server.Authored.List<CSAstrologyActCumuCfgEntry>("AstrologyTopUps");

    static IReadOnlyList<CSAstrologyActCumuCfgEntry> Spending(Player player) =>
        player.Server.Authored.List<CSAstrologyActCumuCfgEntry>("AstrologySpending");

    static IReadOnlyList<CSAstrologyBoxCfgEntry> Boxes(Player player) =>
        player.Server.Authored.List<CSAstrologyBoxCfgEntry>("AstrologyBoxes");

    static IReadOnlyList<CSAstrologyCreditCfgEntry> Goods(Player player) =>
        player.Server.Authored.List<CSAstrologyCreditCfgEntry>("AstrologyGoods");

    static string Key(CSAstrologyBoxCfgEntry box) => $"box {box.DrawTimes}";

    static string Key(CSAstrologyCreditCfgEntry goods) => $"goods {goods.ExchangeID}";

    // ---- diamonds of this day
    static long Charged(Role role) => role.Counts.Today(Charges.ChargedDiamonds);

    static long Spent(Role role) => role.Done(Deed.SpendDiamonds, 0, Clock.Day);

    static Claim Tier(CSAstrologyActCumuCfgEntry tier, long sum, string kind) =>
        new($"{kind} {tier.DangCi}", sum >= tier.DangCi, tier.BootyAwardList.AwardItem, IsDaily: true);

    static IEnumerable<(CSAstrologyActCumuCfgEntry Tier, Claim Claim)> Tiers(Player player) =>
        [
            .. TopUps(player).Select(tier => (tier, Tier(tier, Charged(player.Role!), "top-up"))),
            .. Spending(player).Select(tier => (tier, Tier(tier, Spent(player.Role!), "spent"))),
        ];

    static string Due(Claim tier) => $"due {tier.Key}";

    /// <summary>The sums begin anew at midnight: what they had reached by then must be known later.</summary>
    static void Note(Player player, Tally counts)
    {
        counts.Of[Noted] = Clock.Day;
        foreach (var (_, claim) in Tiers(player))
            if (claim.IsReached && !claim.IsTaken(counts))
                counts.Of[Due(claim)] = 1;
            else
                counts.Of.Remove(Due(claim));
    }

    /// <summary>Tiers that were paid for and not taken before midnight.</summary>
    static IEnumerable<CSBootyAwardItem> TakeLastNight(Player player, Tally counts) =>
        counts.Ever(Noted) is 0 || counts.Ever(Noted) == Clock.Day
            ? []
            : Tiers(player).Where(one => counts.Of.Remove(Due(one.Claim))).SelectMany(one => one.Tier.BootyAwardList.AwardItem);

    static uint[] Taken(IEnumerable<CSAstrologyActCumuCfgEntry> tiers, Tally counts, string kind) =>
        [.. tiers.Select(tier => tier.DangCi).Where(at => counts.Today($"{kind} {at}") > 0)];

    static long[] News(Player player, Role role, Tally counts) =>
        [Errands(player).Sum(errand => errand.Progress(role, counts)), role.Held(Coin), role.Held(Light), Charged(role), Spent(role)];

    static Refusal Draw(Player player, Tally counts, CSAstrologyActDrawReq q, CSAstrologyActDrawRes reply)
    {
        int count = (AstrologyDrawType)q.DrawType switch
        {
            AstrologyDrawType.Single => 1,
            AstrologyDrawType.Multiple => Several,
            _ => 0,
        };
        if (count == 0)
            return Refusal.NotAllowed;
        var role = player.Role!;
        if (!role.Pay(Coin, count))
            return Refusal.NotEnough;
        List<Prize> stars = [.. Enumerable.Range(0, count).Select(_ => Draws.Next(Stars(player), counts, "stars"))];
        counts.Add(Read, count);
        role.Earn(Light, (uint)(count * LightPerStar));
        role.StarsRead = [.. role.StarsRead.Concat(stars.Select(star => new StarRead(Clock.Now, star.Id))).TakeLast(MostKept)];
        (reply.LastHitCellID, reply.BootyAwardList) = (stars.MaxBy(star => star.Grade)!.Id, Draws.Grant(player, stars));
        TellRead(player);
        return Refusal.None;
    }

    // ---- what the client hears
    static void TellPlan(Player player, Tally counts)
    {
        var stars = Stars(player);
        var errands = Errands(player);
        var topUps = TopUps(player);
        var spending = Spending(player);
        var boxes = Boxes(player);
        var goods = Goods(player);
        player.Push(
            new CSNotifyAstrologyActCfg
            {
                ZeroTime = Clock.BeginOf(Clock.Day + 1),
                MoneyType = (int)Coin,
                MultyDrawCnt = Several,
                CellCfgList =
                [
                    .. stars.Select(star => new CSAstrologyCellCfgEntry
                    {
                        CellID = star.Id,
                        BootyList = star.Awards,
                        ShowRate = Draws.Chance(star, stars),
                    }),
                ],
                ChargeCfgList = [.. topUps],
                ConsumeCfgList = [.. spending],
                TaskCfgList =
                [
                    .. errands.Select(errand => new CSAstrologyTaskCfgEntry
                    {
                        TaskID = errand.Id,
                        TaskDesc = errand.Words.Replace("{1}", $"{errand.CountIn(counts)}"),
                        MaxProgress = errand.CountIn(counts),
                        BootyList = errand.Awards,
                    }),
                ],
                BoxCfgList = [.. boxes],
                CreditCfgList = [.. goods],
            }
        );
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        Note(player, counts);
        uint[] charged = Taken(TopUps(player), counts, "top-up"),
            spent = Taken(Spending(player), counts, "spent"),
            boxes = [.. Boxes(player).Where(box => counts.Ever(Key(box)) > 0).Select(box => box.DrawTimes)];
        CSAstrologyTaskDataEntry[] errands =
        [
            .. Errands(player)
                .Select(errand => (errand, Claim: errand.Claim(role, counts)))
                .Select(one => new CSAstrologyTaskDataEntry
                {
                    TaskID = one.errand.Id,
                    Progress = (int)one.errand.Progress(role, counts),
                    CompleteTime = one.Claim.IsReached ? Clock.Now : 0,
                    IsAward = (byte)(one.Claim.IsTaken(counts) ? 1 : 0),
                }),
        ];
        CSAstrologyCreditDataEntry[] bought =
        [
            .. Goods(player)
                .Where(goods => counts.Ever(Key(goods)) > 0)
                .Select(goods => new CSAstrologyCreditDataEntry
                {
                    ExchangeID = goods.ExchangeID,
                    ExchangeCnt = (ushort)counts.Ever(Key(goods)),
                }),
        ];
        player.Push(
            new CSNotifyAstrologyActData
            {
                IsTotal = 1,
                MoneyCnt = (int)role.Held(Coin),
                DrawnTimes = (uint)counts.Ever(Read),
                ChargeDiamond = (uint)Charged(role),
                ConsumeDiamond = (uint)Spent(role),
                Credit = role.Held(Light),
                RewardedChargeList = [.. charged],
                RewardedConsumeList = [.. spent],
                TaskList = errands,
                BoxDataList = boxes,
                CreditDataList = bought,
            }
        );
    }

    /// <summary>Those of this run.</summary>
    static void TellRead(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        CSAstrologyDrawnRecordEntry[] read =
        [
            .. player
                .Role!.StarsRead.Where(one => one.At >= run.OpenTime)
                .Select(one => (one.At, Star: Stars(player).FirstOrDefault(star => star.Id == one.Star)))
                .Where(one => one.Star != null)
                .Select(one => new CSAstrologyDrawnRecordEntry { Time = one.At, BootyList = one.Star!.Awards }),
        ];
        player.Push(new CSNotifyAstrologyActDrawnRecord { IsTotal = 1, RecordList = read });
    }
}
