using LocalServer.Players;
using static ResDef.WarTokenParam;

namespace LocalServer.Features;

/// <summary>The pass of the month: the points of daily tasks lead along it.</summary>
static class WarTokens
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_WAR_TOKEN;
    const int Shown = 30;
    const string Introduced = "introduced";

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_WAR_TOKEN);
        game.Open(Type);
        var pass = new Pass(
            "WarTokenLevels",
            12001,
            (role, server) => Calendar.RunOf(role, server, Type),
            player => ActivityTasks.PointsEver(player, ActivityTaskType.Daily)
        )
        {
            Gift = 5,
            Gilds = true,
            Settings = Tell,
            State = Tell,
        };
        pass.Register(game, (int)Type);
        pass.On<CSWarTokenBuyReq, CSWarTokenBuyRes>(game, (player, counts, q, _) => pass.BuyExp(player, counts, q.Count));
        pass.On<CSWarTokenAwardReq, CSWarTokenAwardRes>(game, (player, counts, q, reply) =>
            pass.Take(player, counts, q.Level, q.AwardType == (int)WarTokenAwardType.WAR_TOKEN_AWARD_TYPE_ADVANCE, reply)
        );
        game.Privileges.Add(
            (role, server) =>
                pass.IsHeld(role, server)
                    ? Grants(server)
                        .Where(one => one.Param > 0)
                        .Select(one => KeyValuePair.Create((PrivilegeType)one.Type, (uint)one.Param * PassGrants.Whole))
                    : []
        );
    }

    static IReadOnlyList<CSWarTokenPrivilegeConfig> Grants(Server server) =>
        server.Authored.List<CSWarTokenPrivilegeConfig>("WarTokenPrivileges");

    public static int Grant(Server server, PrivilegeType type) =>
        (int)(Grants(server).FirstOrDefault(one => one.Type == (int)type)?.Param ?? 0);

    static void Tell(Pass pass, Player player)
    {
        player.PushShared(() =>
            new CSNotifyWarTokenLevelCfg
            {
                CfgList =
                [
                    .. pass.Road(player.Server)
                        .Levels.Select(row => new CSWarTokenLevelConfig
                        {
                            TokenLevel = (int)row.Level,
                            Exp = row.Exp,
                            NormalAward = row.Free,
                            AdvanceAward = row.More,
                        }),
                ],
            }
        );
        var grants = Grants(player.Server);
        player.PushShared(() => new CSNotifyWarTokenPrivilegeCfg { CfgList = [.. grants] });
        player.PushShared(() =>
        {
            var settings = new Dictionary<WarTokenParam, int>
            {
                [WAR_TOKEN_PARAM_BUY_EXP_MONEY_TYPE] = (int)Pass.Money,
                [WAR_TOKEN_PARAM_BUY_EXP_MONEY_NUM] = pass.Price,
                [WAR_TOKEN_PARAM_BUY_EXP_ADD_VALUE] = pass.Portion,
                [WAR_TOKEN_PARAM_BUY_TOKEN_UP_LEVEL] = pass.Gift,
                [WAR_TOKEN_PARAM_BUY_TOKEN_GOODID] = pass.Goods,
                [WAR_TOKEN_PARAM_PREVIEW_LEVEL] = Shown,
            };
            return new CSNotifyWarTokenParamCfg
            {
                CfgList = [.. settings.Select(one => new CSWarTokenParamConfig { FuncID = (int)one.Key, FuncVal = one.Value })],
                Line2BootyList = Charges.Find(player.Server, (uint)pass.Goods)!.BootyList,
                Line3BootyList = Pass.Sum(pass.Road(player.Server).Levels),
            };
        });
        // each month it introduces itself once
        var run = player.Role!.CountsIn(player.RunOf(Type)!);
        if (run.Ever(Introduced) > 0 || !FuncOpen.IsOpen(player.Role, player.Server, FuncType.FUNC_TYPE_WAR_TOKEN))
            return;
        run.Add(Introduced);
        RedNode.Set(player, RedNodeType.RedNodeTypeWarToken);
    }

    static void Tell(Pass pass, Player player, Tally counts)
    {
        var (level, exp) = pass.Stand(player, counts);
        CSWarTokenAwardEntry[] taken =
        [
            .. pass.Road(player.Server)
                .Levels.Where(row => row.Level <= level)
                .Select(row => new CSWarTokenAwardEntry
                {
                    Level = row.Level,
                    NormalAward = Pass.Mark(counts, row, false),
                    AdvanceAward = Pass.Mark(counts, row, true),
                }),
        ];
        player.Push(
            new CSNotifyWarTokenData
            {
                Level = level,
                Exp = exp,
                TokenBuyTime = Pass.Since(counts),
                AwardDrawList = taken,
            }
        );
    }
}
