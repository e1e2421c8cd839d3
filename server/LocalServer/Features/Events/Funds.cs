using LocalServer.Players;
using static net.FundStateType;
using static ResDef.ActivityType;

namespace LocalServer.Features;

/// <summary>Bought once, they pay diamonds: one for each day on which their owner comes, the other for his levels, past ones too.</summary>
static class Funds
{
    const string Come = "fund days";

    /// <param name="Steps">Days or levels, and what each pays.</param>
    sealed record Fund(ActivityType Activity, uint Goods, int[][] Steps)
    {
        readonly (int At, string Key, CSBootyAwardList Awards)[] m_steps =
        [
            .. Steps.Select(step => (step[0], $"fund {Activity} {step[0]}", Diamonds(step[1]))),
        ];

        public bool IsOwned(Role role) => Charges.Has(role, Goods);

        public int Reached(Role role) => Activity == ACTIVITY_TYPE_GROW_FUND ? role.Level : (int)role.Counts.Ever(Come);

        public IEnumerable<(int At, CSBootyAwardList Awards, net.FundStateType State)> All(Role role) =>
            m_steps.Select(step => (step.At, step.Awards, StateOf(role, step.At, step.Key)));

        public IEnumerable<Claim> Claims(Role role, int at) =>
            m_steps
                .Where(step => step.At == at)
                .Select(step => new Claim(step.Key, StateOf(role, at, step.Key) != FUND_STATE_WAIT, step.Awards.AwardItem));

        net.FundStateType StateOf(Role role, int at, string key)
        {
            if (role.Counts.Ever(key) > 0)
                return FUND_STATE_DONE;
            if (Reached(role) < at)
                return FUND_STATE_WAIT;
            if (IsOwned(role))
                return FUND_STATE_CAN;
            return FUND_STATE_CANNOT;
        }

        static CSBootyAwardList Diamonds(int count) =>
            Rewards.List([new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND, AwardItemCnt = count }]);

        public CSFundParamConfig Describe(Server server, Role role)
        {
            int all = Steps.Sum(step => step[1]);
            return new()
            {
                GoodsID = (int)Goods,
                AllDiamonCnt = all,
                ReceiveDiamonCnt = Steps.Where((_, i) => role.Counts.Ever(m_steps[i].Key) > 0).Sum(step => step[1]),
                ReturnRatio = MathF.Round(100f * all / Charges.Find(server, Goods)!.Param1),
            };
        }
    }

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SUPER_VALUE_FUND, FuncType.FUNC_TYPE_GROW_FUND);
        game.Open(ACTIVITY_TYPE_SUPER_VALUE_FUND, ACTIVITY_TYPE_GROW_FUND);
        game.Entered += Tell;
        game.Progressed += player =>
        {
            var role = player.Role!;
            if (role.HasNews("funds", role.Level, All(player).Count(fund => fund.IsOwned(role))))
                Tell(player);
        };
        game.Claim<CSReceiveSuperValueFundAwardReq, CSReceiveSuperValueFundAwardRes>(
            (player, q) => Steps(player, ACTIVITY_TYPE_SUPER_VALUE_FUND, q.LoginDay),
            Tell
        );
        game.Claim<CSReceiveGrowFundAwardReq, CSReceiveGrowFundAwardRes>(
            (player, q) => Steps(player, ACTIVITY_TYPE_GROW_FUND, q.RoleLevel),
            Tell
        );
    }

    static IReadOnlyList<Fund> All(Player player) => player.Server.Authored.List<Fund>("Funds");

    static Fund Of(Player player, ActivityType activity) => All(player).First(fund => fund.Activity == activity);

    static IEnumerable<Claim> Steps(Player player, ActivityType activity, int at) =>
        Of(player, activity) is var fund && fund.IsOwned(player.Role!) ? fund.Claims(player.Role!, at) : [];

    static void Tell(Player player)
    {
        var (role, days, levels) = (player.Role!, Of(player, ACTIVITY_TYPE_SUPER_VALUE_FUND), Of(player, ACTIVITY_TYPE_GROW_FUND));
        if (days.IsOwned(role) && role.Counts.Today(Come) == 0)
            role.Counts.Add(Come);
        player.Push(
            new CSNotifySuperValueFundCfg
            {
                SuperFundParam = days.Describe(player.Server, role),
                SuperValueFundCnt = days.Steps.Length,
                SuperValueFundCfg =
                [
                    .. days.All(role).Select(step => new CSSuperFundAwardCfgEntry { LoginDay = step.At, BootyAwardList = step.Awards }),
                ],
            }
        );
        player.Push(
            new CSNotifySuperValueFundData
            {
                IsTotal = 1,
                IsBuySuperValueFund = (byte)(days.IsOwned(role) ? 1 : 0),
                CurrDayCnt = days.Reached(role),
                SuperValueFundCnt = days.Steps.Length,
                SuperValueFundData =
                [
                    .. days.All(role).Select(step => new CSSuperFundAwardDataEntry { LoginDay = step.At, State = (byte)step.State }),
                ],
            }
        );
        player.Push(
            new CSNotifyGrowFundCfg
            {
                GrowFundParam = levels.Describe(player.Server, role),
                GrowFundCnt = levels.Steps.Length,
                GrowFundCfg =
                [
                    .. levels.All(role).Select(step => new CSGrowFundAwardCfgEntry { RoleLevel = step.At, BootyAwardList = step.Awards }),
                ],
            }
        );
        player.Push(
            new CSNotifyGrowFundData
            {
                IsTotal = 1,
                IsBuyGrowFund = (byte)(levels.IsOwned(role) ? 1 : 0),
                CurrRoleLevel = role.Level,
                GrowFundCnt = levels.Steps.Length,
                GrowFundData =
                [
                    .. levels.All(role).Select(step => new CSGrowFundAwardDataEntry { RoleLevel = step.At, State = (byte)step.State }),
                ],
            }
        );
    }
}
