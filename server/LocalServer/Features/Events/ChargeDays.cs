using LocalServer.Players;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Events that pay the more, the more diamonds are topped up on each of their days. A day without any does not count.</summary>
static class ChargeDays
{
    const string Charged = "charged";

    /// <param name="DaysBootyAwardList">For so many such days.</param>
    sealed record Row(
        ActivityType Activity,
        int Diamond,
        int DayIdx,
        string DangweiDesc,
        CSBootyAwardList BootyAwardList,
        CSBootyAwardList? DaysBootyAwardList = null
    )
    {
        public string Key => $"{Diamond} on day {DayIdx}";
        public string TotalKey => $"{Diamond} on {DayIdx} days";
        public CSBootyAwardList Total => DaysBootyAwardList ?? new();
    }

    /// <summary>What was topped up on each day that counts, and what was taken for it.</summary>
    sealed record State(IReadOnlyList<Row> All, Tally Counts, CSActivityOpenEntry Run)
    {
        public long On(long day) => Counts.Ever($"diamonds {day}");

        public int[] Days => [.. Enumerable.Range(1, (int)Counts.Ever(Charged))];

        public int Enough(int diamonds) => Days.Count(day => On(day) >= diamonds);

        public byte NextIsOpen => (byte)(Counts.Today(Charged) == 0 ? 1 : 0);
        public Row[] Taken => [.. All.Where(row => Counts.Ever(row.Key) > 0)];
        public Row[] TotalsTaken => [.. All.Where(row => Counts.Ever(row.TotalKey) > 0)];

        public Claim Daily(Row row) => new(row.Key, On(row.DayIdx) >= row.Diamond, row.BootyAwardList.AwardItem);

        public Claim Total(Row row) => new(row.TotalKey, Enough(row.Diamond) >= row.DayIdx, row.Total.AwardItem);
    }

    public static void Register(Game game)
    {
        Add<CSGetLianXuChargeAwardReq, CSGetLianXuChargeAwardRes>(
            game,
            ACTIVITY_TYPE_LIANXU_CHARGE,
            q => (q.IsDaily != 0, q.Day, q.Diamond),
            (player, s) =>
                player.Push(
                    new CSNotifyLianXuChargeActCfg
                    {
                        OpenTime = (int)s.Run.OpenTime,
                        EndTime = (int)s.Run.EndTime,
                        DelayTime = (int)s.Run.DelayTime,
                        LianXuChargeActCfgList =
                        [
                            .. s.All.Select(row => new CSLianXuChargeActCfgEntry
                            {
                                Diamond = row.Diamond,
                                DayIdx = row.DayIdx,
                                DangweiDesc = row.DangweiDesc,
                                BootyAwardList = row.BootyAwardList,
                                DaysBootyAwardList = row.Total,
                            }),
                        ],
                    }
                ),
            (player, s) =>
            {
                player.Push(
                    new CSNotifyLianXuChargeActData
                    {
                        IsOpenNextCharge = s.NextIsOpen,
                        DailyChargeRecordList =
                        [
                            .. s.Days.Select(day => new CSDailyChargeRecordEntry { Day = day, Diamond = (int)s.On(day) }),
                        ],
                    }
                );
                player.Push(
                    new CSNotifyLianXuChargeAwardData
                    {
                        DailyChargeAwardRecordList =
                        [
                            .. s.Taken.Select(row => new CSDailyChargeAwardRecordEntry { Day = row.DayIdx, Diamond = row.Diamond }),
                        ],
                        TotalChargeAwardRecordList =
                        [
                            .. s.TotalsTaken.Select(row => new CSTotalChargeAwardRecordEntry { Day = row.DayIdx, Diamond = row.Diamond }),
                        ],
                    }
                );
            }
        );
        Add<CSGetFestLianXuChargeAwardReq, CSGetFestLianXuChargeAwardRes>(
            game,
            ACTIVITY_TYPE_FEST_LIANXU_CHARGE,
            q => (q.IsDaily != 0, q.Day, q.Diamond),
            (player, s) =>
                player.Push(
                    new CSNotifyFestLianXuChargeCfg
                    {
                        LianXuChargeCfgList =
                        [
                            .. s.All.Select(row => new CSFestLianXuChargeCfgEntry
                            {
                                Diamond = row.Diamond,
                                DayIdx = row.DayIdx,
                                DangweiDesc = row.DangweiDesc,
                                BootyAwardList = row.BootyAwardList,
                                DaysBootyAwardList = row.Total,
                            }),
                        ],
                    }
                ),
            (player, s) =>
            {
                player.Push(
                    new CSNotifyFestLianXuChargeData
                    {
                        IsOpenNextCharge = s.NextIsOpen,
                        DailyChargeRecordList =
                        [
                            .. s.Days.Select(day => new CSFestDailyChargeRecordEntry { Day = day, Diamond = (int)s.On(day) }),
                        ],
                    }
                );
                player.Push(
                    new CSNfFestLianXuChargeAwardData
                    {
                        DailyChargeAwardRecordList =
                        [
                            .. s.Taken.Select(row => new CSFestDailyChargeAwardEntry { Day = row.DayIdx, Diamond = row.Diamond }),
                        ],
                        TotalChargeAwardRecordList =
                        [
                            .. s.TotalsTaken.Select(row => new CSFestTotalChargeAwardEntry { Day = row.DayIdx, Diamond = row.Diamond }),
                        ],
                    }
                );
            }
        );
    }

    static void Add<Q, R>(
        Game game,
        ActivityType type,
        Func<Q, (bool Daily, int Day, int Diamond)> asked,
        Action<Player, State> pushRows,
        Action<Player, State> push
    )
        where Q : class, IRequest<R>
        where R : class, IMessage<R>, IResult, IAwards, new()
    {
        void Tell(Player player)
        {
            if (Read(player, type) is { } state)
                push(player, state);
        }
        game.Open(type);
        game.Entered += player =>
        {
            if (Read(player, type) is not { } state)
                return;
            pushRows(player, state);
            push(player, state);
        };
        game.Progressed += player =>
        {
            if (
                Read(player, type) != null
                && player.Role!.HasNews($"charge days {type}", player.Role.Counts.Today(Charges.ChargedDiamonds))
            )
                Tell(player);
        };
        new Activity(game, type, Tell).Claim<Q, R, (Row Row, bool Daily)>(
            player =>
                Rows(player, type)
                    .SelectMany(row => ((Row Row, bool Daily)[])[(row, true), (row, false)])
                    .Where(one => (one.Daily ? one.Row.BootyAwardList : one.Row.Total).AwardItemCnt > 0),
            (q, one) => (one.Daily, one.Row.DayIdx, one.Row.Diamond) == asked(q),
            (player, counts, one) =>
            {
                var state = new State(Rows(player, type), counts, new());
                return one.Daily ? state.Daily(one.Row) : state.Total(one.Row);
            }
        );
    }

    /// <summary>Writes down what was topped up today.</summary>
    static State? Read(Player player, ActivityType type)
    {
        if (player.Role is not { } role || player.RunOf(type) is not { } run)
            return null;
        var counts = role.CountsIn(run);
        if (role.Counts.Today(Charges.ChargedDiamonds) is > 0 and var today)
        {
            if (counts.Today(Charged) == 0)
                counts.Add(Charged);
            counts.Of[$"diamonds {counts.Ever(Charged)}"] = today;
        }
        return new(Rows(player, type), counts, run);
    }

    static IReadOnlyList<Row> Rows(Player player, ActivityType type) =>
        player.InDaysOf(type, [.. player.Server.Authored.List<Row>("ChargeDays").Where(row => row.Activity == type)], row => row.DayIdx);
}
