using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Three meals within a week. Each day with a top-up is one: the more there was, the more baskets can be opened.</summary>
static class FullRice
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_RICE_FULL_ACT;
    const int DiamondsPerYuan = 10,
        Meals = 3,
        InLine = 3;
    const string BeforeCharge = "before charge";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_RICE_FULL_ACT);
        game.Open(Type);
        game.Entered += player =>
        {
            if (player.ShownRunOf(Type) == null)
                return;
            player.Push(new CSNotifyRiceFullActCfg { BaseCfgList = [.. Bowls(player)], CumuCellCfgList = [.. Pots(player)] });
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (player.ShownRunOf(Type) is { } run && player.Role is { } role && role.HasNews("rice", Charged(role, role.CountsIn(run))))
                Tell(player);
        };
        var rules = new Activity(game, Type, Tell);
        rules.Claim<CSRiceFullActCellReq, CSRiceFullActCellRes, CSRiceFullBaseCfgEntry>(
            player => Bowls(player).OrderBy(bowl => bowl.Day == 0), // the great one asks for the others
            (q, bowl) => bowl.CellID == q.CellID,
            (player, counts, bowl) =>
                new(
                    Key(bowl),
                    bowl.Day == 0
                        ? Opened(player, counts) >= Meals * InLine || Charged(player.Role!, counts) >= bowl.NeedCharge
                        : counts.Ever(Eaten(bowl.Day)) >= bowl.NeedCharge,
                    bowl.BootyList.AwardItem
                )
        );
        rules.Claim<CSRiceFullActCumuBoxReq, CSRiceFullActCumuBoxRes, CSRiceFullCumuCellCfgEntry>(
            Pots,
            (q, pot) => pot.NOID == q.NOID,
            (player, counts, pot) => new(Key(pot), Opened(player, counts, pot) >= InLine, pot.BootyList.AwardItem)
        );
    }

    static IReadOnlyList<CSRiceFullBaseCfgEntry> Bowls(Player player) =>
        player.Server.Authored.List<CSRiceFullBaseCfgEntry>("FullRiceBowls");

    static IReadOnlyList<CSRiceFullCumuCellCfgEntry> Pots(Player player) =>
        player.Server.Authored.List<CSRiceFullCumuCellCfgEntry>("FullRicePots");

    static string Key(CSRiceFullBaseCfgEntry bowl) => $"bowl {bowl.CellID}";

    static string Key(CSRiceFullCumuCellCfgEntry pot) => $"pot {pot.NOID}";

    static string Eaten(uint meal) => $"meal {meal}";

    static string DayOf(uint meal) => $"day of meal {meal}";

    /// <summary>In diamonds; vouchers count at their worth.</summary>
    static long Charged(Role role, Tally counts) => counts.Grown(BeforeCharge, role.Counts.Ever(Charges.ChargedMoney)) * DiamondsPerYuan;

    /// <param name="pot">Of its line; null: all.</param>
    static int Opened(Player player, Tally counts, CSRiceFullCumuCellCfgEntry? pot = null) =>
        Bowls(player)
            .Count(bowl =>
                bowl.Day != 0
                && (pot == null || (pot.ColPos < pot.RowPos ? bowl.ColPos == pot.ColPos : bowl.RowPos == pot.RowPos))
                && counts.Ever(Key(bowl)) > 0
            );

    /// <summary>The meal of today, or the next one as long as nothing was topped up.</summary>
    static uint Eat(Role role, Tally counts, bool over)
    {
        uint meal = 1;
        while (meal < Meals && counts.Ever(DayOf(meal)) is > 0 and var day && day != Clock.Day)
            meal++;
        long today = Math.Min(Charged(role, counts), role.Counts.Today(Charges.ChargedMoney) * DiamondsPerYuan);
        if (today == 0 || over || counts.Ever(DayOf(meal)) is > 0 and var eaten && eaten != Clock.Day)
            return meal;
        (counts.Of[DayOf(meal)], counts.Of[Eaten(meal)]) = (Clock.Day, today);
        return meal;
    }

    static void Tell(Player player)
    {
        if (player.ShownRunOf(Type) is not { } run)
            return;
        var (role, counts) = (player.Role!, player.Role!.CountsIn(run));
        uint meal = Eat(role, counts, !Calendar.IsOn(run));
        CSRiceFullDayDataEntry[] meals =
        [
            .. Enumerable
                .Range(1, Meals)
                .Select(at =>
                {
                    uint[] opened =
                    [
                        .. Bowls(player).Where(bowl => bowl.Day == at && counts.Ever(Key(bowl)) > 0).Select(bowl => bowl.CellID),
                    ];
                    return new CSRiceFullDayDataEntry
                    {
                        DayID = (uint)at,
                        DayCharge = (uint)counts.Ever(Eaten((uint)at)),
                        RewardList = opened,
                    };
                }),
        ];
        CSRiceFullCumuBoxDataEntry[] pots =
        [
            .. Pots(player)
                .Select(pot => new CSRiceFullCumuBoxDataEntry
                {
                    NOID = pot.NOID,
                    Progress = (uint)Opened(player, counts, pot),
                    IsReward = (byte)(counts.Ever(Key(pot)) > 0 ? 1 : 0),
                }),
        ];
        player.Push(
            new CSNotifyRiceFullActData
            {
                Day = meal,
                TotalCharge = (uint)Charged(role, counts),
                TotalFinCell = (uint)Opened(player, counts),
                IsGetBigAward = (byte)(Bowls(player).Any(bowl => bowl.Day == 0 && counts.Ever(Key(bowl)) > 0) ? 1 : 0),
                DayDataList = meals,
                CumuBoxDataList = pots,
            }
        );
    }
}
