using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Events that pay for each day on which enough was topped up while they run.</summary>
static class Streaks
{
    const string Reached = "reached";

    sealed record Streak(ActivityType Activity, int Price, CSBootyAwardList[] Days);

    /// <param name="Done">Days on which it was enough.</param>
    sealed record State(Streak Streak, int Today, int Done, uint End, int[] Taken)
    {
        public byte IsEnough => (byte)(Today >= Streak.Price ? 1 : 0);
        public IEnumerable<(int Day, CSBootyAwardList Awards)> Days => Streak.Days.Select((awards, i) => (i + 1, awards));
    }

    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_ACTIVITY_XINLIANCHONG,
            FuncType.FUNC_TYPE_TIANTIAN_CHARGE_ACT,
            FuncType.FUNC_TYPE_SENIOR_LIANXU_CHARGE_ACT
        );
        Add<CSGetNewLianXuChargeAwardReq, CSGetNewLianXuChargeAwardRes>(
            game,
            ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT,
            q => q.Day,
            (player, s) =>
            {
                player.Push(
                    new CSNotifyNewLianXuChargeActCfg
                    {
                        BootyCfgCnt = s.Streak.Days.Length,
                        BootyCfgList =
                        [
                            .. s.Days.Select(day => new CSNewLianXuChargeActCfgEntry { Day = day.Day, BootyAwardList = day.Awards }),
                        ],
                        ParamCfgList = [new() { FuncID = (uint)ChargeStreakParam.DailyTarget, FuncValue = (uint)s.Streak.Price }],
                    }
                );
                player.Push(
                    new CSNotifyNewLianXuChargeActData
                    {
                        IsCharge = s.IsEnough,
                        ChargeRMB = s.Today,
                        ChargeDays = s.Done,
                        NextRoundTime = s.End,
                        AwardList = [.. s.Taken],
                    }
                );
            }
        );
        Add<CSGetTianTianChargeAwardReq, CSGetTianTianChargeAwardRes>(
            game,
            ACTIVITY_TYPE_TIANTIAN_CHARGE_ACTIVE,
            q => q.Day,
            (player, s) =>
            {
                player.Push(
                    new CSNotifyTianTianChargeActCfg
                    {
                        BootyCfgCnt = s.Streak.Days.Length,
                        BootyCfgList =
                        [
                            .. s.Days.Select(day => new CSTianTianChargeActCfgEntry { Day = day.Day, BootyAwardList = day.Awards }),
                        ],
                        ParamCfgList = [new() { FuncID = (uint)ChargeStreakParam.DailyTarget, FuncValue = (uint)s.Streak.Price }],
                    }
                );
                player.Push(
                    new CSNotifyTianTianChargeActData
                    {
                        IsCharge = s.IsEnough,
                        ChargeRMB = s.Today,
                        ChargeDays = s.Done,
                        NextRoundTime = s.End,
                        AwardList = [.. s.Taken],
                    }
                );
            }
        );
        Add<CSGetSeniorLianXuChargeAwardReq, CSGetSeniorLianXuChargeAwardRes>(
            game,
            ACTIVITY_TYPE_SENIOR_LIANXU_CHARGE_ACT,
            q => q.Day,
            (player, s) =>
            {
                player.Push(
                    new CSNotifySeniorLianXuChargeCfg
                    {
                        ShowBootyAwardList = s.Streak.Days[^1],
                        BootyCfgCnt = s.Streak.Days.Length,
                        BootyCfgList =
                        [
                            .. s.Days.Select(day => new CSSeniorLianXuChargeCfgEntry { Day = day.Day, BootyAwardList = day.Awards }),
                        ],
                        ParamCfgList = [new() { FuncID = (uint)ChargeStreakParam.DailyTarget, FuncValue = (uint)s.Streak.Price }],
                    }
                );
                player.Push(
                    new CSNotifySeniorLianXuChargeData
                    {
                        IsCharge = s.IsEnough,
                        ChargeRMB = s.Today,
                        ChargeDays = s.Done,
                        NextRoundTime = s.End,
                        AwardList = [.. s.Taken],
                    }
                );
            }
        );
    }

    static void Add<Q, R>(Game game, ActivityType type, Func<Q, int> day, Action<Player, State> push)
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new()
    {
        void Tell(Player player)
        {
            if (Count(player, type) is { } state)
                push(player, state);
        }
        game.Open(type);
        game.Entered += Tell;
        game.Progressed += player =>
        {
            if (Count(player, type) is { } state && player.Role!.HasNews($"streak {type}", state.Today))
                push(player, state);
        };
        new Activity(game, type, Tell).Claim<Q, R, (int Day, CSBootyAwardList Awards)>(
            player => Of(player, type).Days.Select((awards, i) => (i + 1, awards)),
            (q, one) => one.Day == day(q),
            (_, counts, one) => new(Key(one.Day), counts.Ever(Reached) >= one.Day, one.Awards.AwardItem)
        );
    }

    static Streak Of(Player player, ActivityType type)
    {
        var streak = player.Server.Authored.List<Streak>("Streaks").First(one => one.Activity == type);
        return streak with { Days = [.. streak.Days.Take(player.DaysOf(type))] };
    }

    static string Key(int day) => $"day {day}";

    /// <summary>How it stands; the present day counts as soon as it is enough.</summary>
    static State? Count(Player player, ActivityType type)
    {
        if (player.Role is not { } role || player.RunOf(type) is not { } run)
            return null;
        var (streak, counts) = (Of(player, type), role.CountsIn(run));
        int today = (int)role.Counts.Today(Charges.ChargedMoney);
        if (today >= streak.Price && counts.Today(Reached) == 0)
            counts.Add(Reached);
        return new(
            streak,
            today,
            (int)counts.Ever(Reached),
            run.EndTime,
            [.. Enumerable.Range(1, streak.Days.Length).Where(day => counts.Ever(Key(day)) > 0)]
        );
    }
}
