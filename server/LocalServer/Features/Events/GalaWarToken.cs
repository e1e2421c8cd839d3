using LocalServer.Players;
using static ResDef.GalaWarTokenParam;

namespace LocalServer.Features;

/// <summary>The pass of the gala: stamina that is spent leads along it.</summary>
static class GalaWarToken
{
    const ActivityType Type = ActivityType.ACTIVITY_TYPE_GALA_WAR_TOKEN;

    /// <summary>Percent off what its awards are worth.</summary>
    const int Saving = 75;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_GALA_WAR_TOKEN);
        game.Open(Type);
        var pass = new Pass(
            "GalaWarTokenLevels",
            12101,
            (role, server) => Calendar.RunOf(role, server, Type),
            player => player.Role!.Done(Deed.SpendStamina, 0)
        )
        {
            Gift = 3,
            Settings = Tell,
            State = Tell,
        };
        pass.Register(game, (int)Type);
        pass.On<CSGalaWarTokenBuyReq, CSGalaWarTokenBuyRes>(game, (player, counts, q, _) => pass.BuyExp(player, counts, q.Count));
        pass.On<CSGalaWarTokenAwardReq, CSGalaWarTokenAwardRes>(game, (player, counts, q, reply) =>
            pass.Take(player, counts, q.Level, q.AwardType == (int)GalaWarTokenAwardType.GALA_WAR_TOKEN_AWARD_TYPE_ADVANCE, reply)
        );
        pass.On<CSGalaWarTokenAwardOneClickReq, CSGalaWarTokenAwardOneClickRes>(game, (player, counts, _, reply) =>
            pass.TakeAll(player, counts, reply)
        );
    }

    static void Tell(Pass pass, Player player)
    {
        player.PushShared(() =>
            new CSNotifyGalaWarTokenLevelCfg
            {
                CfgList =
                [
                    .. pass.Road(player.Server)
                        .Levels.Select(row => new CSGalaWarTokenLevelConfig
                        {
                            TokenLevel = (int)row.Level,
                            Exp = row.Exp,
                            NormalAward = row.Free,
                            AdvanceAward = row.More,
                        }),
                ],
            }
        );
        player.PushShared(() =>
        {
            var settings = new Dictionary<GalaWarTokenParam, int>
            {
                [GALA_WAR_TOKEN_PARAM_BUY_EXP_MONEY_TYPE] = (int)Pass.Money,
                [GALA_WAR_TOKEN_PARAM_BUY_EXP_MONEY_NUM] = pass.Price,
                [GALA_WAR_TOKEN_PARAM_BUY_EXP_ADD_VALUE] = pass.Portion,
                [GALA_WAR_TOKEN_PARAM_BUY_TOKEN_UP_LEVEL] = pass.Gift,
                [GALA_WAR_TOKEN_PARAM_BUY_TOKEN_GOODID] = pass.Goods,
                [GALA_WAR_TOKEN_PARAM_PREVIEW_LEVEL] = (int)pass.Road(player.Server).Last,
                [GALA_WAR_TOKEN_PARAM_STMA_CONVERT_RATIO] = 1,
                [GALA_WAR_TOKEN_PARAM_DISCOUNT_NUM] = Saving,
            };
            return new CSNotifyGalaWarTokenParamCfg
            {
                CfgList = [.. settings.Select(one => new CSGalaWarTokenParamConfig { FuncID = (int)one.Key, FuncVal = one.Value })],
            };
        });
    }

    static void Tell(Pass pass, Player player, Tally counts)
    {
        var (level, exp) = pass.Stand(player, counts);
        CSGalaWarTokenAwardEntry[] taken =
        [
            .. pass.Road(player.Server)
                .Levels.Where(row => row.Level <= level)
                .Select(row => new CSGalaWarTokenAwardEntry
                {
                    Level = row.Level,
                    NormalAward = Pass.Mark(counts, row, false),
                    AdvanceAward = Pass.Mark(counts, row, true),
                }),
        ];
        player.Push(
            new CSNotifyGalaWarTokenData
            {
                Level = level,
                Exp = exp,
                TokenBuyTime = Pass.Since(counts),
                AwardDrawList = taken,
            }
        );
    }
}
