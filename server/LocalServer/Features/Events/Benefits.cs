using LocalServer.Network;
using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Events that pay for coming on their days, for diamonds spent, and for diamonds topped up while they run.</summary>
static class Benefits
{
    const string Before = "before", Come = "come";

    public static void Register(Router router)
    {
        router.Open(ACTIVITY_TYPE_FESTIVAL_SIGN, ACTIVITY_TYPE_CONSUME_GIFT, ACTIVITY_TYPE_CHARGE_GIFT);
        router.Entered += player =>
        {
            TellDays(player);
            TellSpending(player);
            TellCharging(player);
        };
        router.Changed += player =>
        {
            TellSpending(player);
            TellCharging(player);
        };
        new Activity(router, ACTIVITY_TYPE_FESTIVAL_SIGN, TellDays).Claim<CSFestivalSignActSignReq, CSFestivalSignActSignRes>((player, counts, q)
            => Days(player).Where(day => day.Days == q.SignDay).Select(day => new Claim($"day {day.Days}", counts.Ever(Come) >= day.Days, day.BootyAwardList.AwardItem)));
        new Activity(router, ACTIVITY_TYPE_CONSUME_GIFT, TellSpending).Claim<CSGetCumuConsumeAwardReq, CSGetCumuConsumeAwardRes>((player, counts, q)
            => Spending(player).Where(step => step.CumuMoneyLevel == q.CumuMoneyLevel).Select(step => new Claim(Key(step.CumuMoneyLevel), counts.Grown(Before, Spent(player)) >= step.CumuMoneyNum, step.BootyAwardList.AwardItem)));
        new Activity(router, ACTIVITY_TYPE_CHARGE_GIFT, TellCharging).Claim<CSGetCumuChargeAwardReq, CSGetCumuChargeAwardRes>((player, counts, q)
            => Charging(player).Where(step => step.CumuMoneyNum == q.CumuMoney).Select(step => new Claim(Key(step.CumuMoneyNum), counts.Grown(Before, Charged(player)) >= step.CumuMoneyNum, step.BootyAwardList.AwardItem)));
        router.On<CSGetCumuChargeConfReq, CSGetCumuChargeConfRes>((player, _) => Steps(player));
        router.On<CSGetCumuChargeDataReq, CSGetCumuChargeDataRes>((player, _) => State(player) ?? new());
    }

    static IReadOnlyList<CSFestivalSignActCfgEntry> Days(Player player) => player.Server.Authored.List<CSFestivalSignActCfgEntry>("FeastDays");
    static IReadOnlyList<CSCumuConsumeActEntry> Spending(Player player) => player.Server.Authored.List<CSCumuConsumeActEntry>("SpendingGifts");
    static IReadOnlyList<CSCumuChargeActEntry> Charging(Player player) => player.Server.Authored.List<CSCumuChargeActEntry>("ChargingGifts");
    static string Key(int step) => $"step {step}";
    static long Spent(Player player) => player.Role!.Done(Deed.SpendDiamonds, 0);
    static long Charged(Player player) => player.Role!.Counts.Ever(Charges.ChargedDiamonds);

    static (Tally Counts, CSActivityOpenEntry Run)? In(Player player, ActivityType type)
        => player.Role is { } role && Calendar.RunOf(role, player.Server, type, lingers: true) is { } run ? (role.CountsIn(run), run) : null;

    static void TellDays(Player player)
    {
        if (In(player, ACTIVITY_TYPE_FESTIVAL_SIGN) is not { Counts: var counts }) return;
        if (counts.Today(Come) == 0) counts.Add(Come);
        var all = Days(player);
        player.Push(new CSNotifyFestivalSignActCfg { ConfigCnt = all.Count, ConfigList = [.. all] });
        player.Push(new CSNotifyFestivalSignActData
        {
            GiftCnt = all.Count, FestivalSignActGiftList = [.. all.Select(day => new CSFestivalSignActGiftEntry
            {
                Days = day.Days,
                State = (byte)(counts.Ever($"day {day.Days}") > 0 ? SignInStateType.SIGNIN_STATE_DONE : counts.Ever(Come) >= day.Days ? SignInStateType.SIGNIN_STATE_CAN : SignInStateType.SIGNIN_STATE_CANNOT),
            })],
        });
    }

    static void TellSpending(Player player)
    {
        if (In(player, ACTIVITY_TYPE_CONSUME_GIFT) is not var (counts, run)) return;
        var all = Spending(player);
        CSCumuConsumeActEntry[] taken = [.. all.Where(step => counts.Ever(Key(step.CumuMoneyLevel)) > 0)];
        long spent = counts.Grown(Before, Spent(player));
        if (!player.Role!.HasNews("spending gifts", (spent * all.Count + taken.Length, false))) return;
        player.Push(new CSGetCumuConsumeConfRes { EndTime = (int)run.EndTime, EntryNum = all.Count, CumuConsumeActEntries = [.. all] });
        player.Push(new CSGetCumuConsumeDataRes
        {
            AwardRecordNum = taken.Length, CumuConsumeActAwardRecord = [.. taken.Select(step => new CSCumuConsumeActAwardRecord { CumuMoneyLevel = step.CumuMoneyLevel, CumuMoneyType = step.CumuMoneyType, CumuMoney = step.CumuMoneyNum })],
            CumuRecordNum = 1, CumuConsumeMoneyRecord = [new() { CumuMoneyType = (byte)CurrencyType.CURRENCY_DIAMOND, CumuMoney = (int)Math.Min(int.MaxValue, spent) }],
        });
    }

    static CSGetCumuChargeConfRes Steps(Player player) => Charging(player) is var all ? new() { EntryNum = all.Count, CumuChargeActEntries = [.. all] } : new();

    static CSGetCumuChargeDataRes? State(Player player)
    {
        if (In(player, ACTIVITY_TYPE_CHARGE_GIFT) is not { Counts: var counts }) return null;
        CSCumuChargeActEntry[] taken = [.. Charging(player).Where(step => counts.Ever(Key(step.CumuMoneyNum)) > 0)];
        return new()
        {
            CumuMoneyNum = (int)Math.Min(int.MaxValue, counts.Grown(Before, Charged(player))),
            RecordNum = taken.Length, CumuChargeActAwardRecord = [.. taken.Select(step => new CSCumuChargeActAwardRecord { CumuMoney = step.CumuMoneyNum })],
        };
    }

    static void TellCharging(Player player)
    {
        if (State(player) is not { } state || !player.Role!.HasNews("charging gifts", ((long)state.CumuMoneyNum * Charging(player).Count + state.RecordNum, false))) return;
        player.Push(Steps(player));
        player.Push(state);
    }
}
