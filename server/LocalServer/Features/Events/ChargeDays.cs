using LocalServer.Network;
using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>An event that pays the more, the more diamonds are topped up on each of its days. A day without any does not count.</summary>
static class ChargeDays
{
    const string Charged = "charged";

    public static void Register(Router router)
    {
        router.Open(ACTIVITY_TYPE_LIANXU_CHARGE);
        router.Entered += player =>
        {
            if (In(player) is not var (_, run)) return;
            var all = All(player);
            player.Push(new CSNotifyLianXuChargeActCfg { CfgCnt = all.Count, LianXuChargeActCfgList = [.. all], OpenTime = (int)run.OpenTime, EndTime = (int)run.EndTime, DelayTime = (int)run.DelayTime });
            Tell(player);
        };
        router.Changed += player =>
        {
            if (In(player) != null && player.Role!.HasNews("charge days", (player.Role.Counts.Today(Charges.ChargedDiamonds), false))) Tell(player);
        };
        new Activity(router, ACTIVITY_TYPE_LIANXU_CHARGE, Tell).Claim<CSGetLianXuChargeAwardReq, CSGetLianXuChargeAwardRes>((player, counts, q) => All(player).Where(row => row.Diamond == q.Diamond && row.DayIdx == q.Day)
            .Select(row => q.IsDaily != 0 ? new Claim(Key(row), On(counts, row.DayIdx) >= row.Diamond, row.BootyAwardList.AwardItem) : new Claim(TotalKey(row), Enough(counts, row.Diamond) >= row.DayIdx, row.DaysBootyAwardList.AwardItem))
            .Where(claim => claim.Awards.Any()));
    }

    static IReadOnlyList<CSLianXuChargeActCfgEntry> All(Player player) => player.Server.Authored.List<CSLianXuChargeActCfgEntry>("ChargeDays");
    static string Key(CSLianXuChargeActCfgEntry row) => $"{row.Diamond} on day {row.DayIdx}";
    static string TotalKey(CSLianXuChargeActCfgEntry row) => $"{row.Diamond} on {row.DayIdx} days";

    static long On(Tally counts, long day) => counts.Ever($"diamonds {day}");
    static IEnumerable<int> Days(Tally counts) => Enumerable.Range(1, (int)counts.Ever(Charged));
    static int Enough(Tally counts, int diamonds) => Days(counts).Count(day => On(counts, day) >= diamonds);

    /// <summary>Writes down what was topped up today.</summary>
    static (Tally Counts, CSActivityOpenEntry Run)? In(Player player)
    {
        if (player.Role is not { } role || Calendar.RunOf(role, player.Server, ACTIVITY_TYPE_LIANXU_CHARGE) is not { } run) return null;
        var counts = role.CountsIn(run);
        if (role.Counts.Today(Charges.ChargedDiamonds) is > 0 and var today)
        {
            if (counts.Today(Charged) == 0) counts.Add(Charged);
            counts.Of[$"diamonds {counts.Ever(Charged)}"] = today;
        }
        return (counts, run);
    }

    static void Tell(Player player)
    {
        if (In(player) is not { Counts: var counts }) return;
        CSDailyChargeRecordEntry[] charged = [.. Days(counts).Select(day => new CSDailyChargeRecordEntry { Day = day, Diamond = (int)On(counts, day) })];
        CSDailyChargeAwardRecordEntry[] daily = [.. All(player).Where(row => counts.Ever(Key(row)) > 0).Select(row => new CSDailyChargeAwardRecordEntry { Day = row.DayIdx, Diamond = row.Diamond })];
        CSTotalChargeAwardRecordEntry[] total = [.. All(player).Where(row => counts.Ever(TotalKey(row)) > 0).Select(row => new CSTotalChargeAwardRecordEntry { Day = row.DayIdx, Diamond = row.Diamond })];
        player.Push(new CSNotifyLianXuChargeActData { IsOpenNextCharge = (byte)(counts.Today(Charged) == 0 ? 1 : 0), DailyChargeRecordCnt = charged.Length, DailyChargeRecordList = [.. charged] });
        player.Push(new CSNotifyLianXuChargeAwardData { DailyAwardRecordCnt = daily.Length, DailyChargeAwardRecordList = [.. daily], TotalAwardRecordCnt = total.Length, TotalChargeAwardRecordList = [.. total] });
    }
}
