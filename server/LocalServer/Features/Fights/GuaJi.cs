using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Gold, experience and some things for the time between two visits,
/// once the first chapter is passed; and what spare stamina is good for.
/// </summary>
static class GuaJi
{
    const int Hour = 3600,
        TellEvery = 60;

    public static void Register(Game game)
    {
        game.Rule<CSFetchGuaJiAwardReq, CSFetchGuaJiAwardRes>(
            (player, role, _, reply) =>
            {
                var tables = player.Server.Tables;
                if (!IsOpen(role) || Clock.Now - role.IdleSince < tables.Param(FuncIdDef.GuaJiFetchAwardInterval))
                    return Refusal.NotAllowed;
                reply.BootyList = Rewards.Grant(player, Gathered(role, tables));
                role.IdleThingsSince += (uint)(Finds(role, tables) * tables.Param(FuncIdDef.GuaJiBootyAwardInterval));
                role.IdleSince = Clock.Now;
                return Refusal.None;
            },
            Tell
        );
        game.Rule<CSExchangeExtraStmaReq, CSExchangeExtraStmaRes>(
            (player, role, _, reply) =>
            {
                var tables = player.Server.Tables;
                uint spare = role.Held(CurrencyType.CURRENCY_EXTRA_STMA);
                if (spare < tables.Param(FuncIdDef.StmaExchangeBootyMinNum) || !role.Pay(CurrencyType.CURRENCY_EXTRA_STMA, spare))
                    return Refusal.NotEnough;
                reply.BootyList = Rewards.Grant(
                    player,
                    [
                        new()
                        {
                            AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_EXP,
                            AwardItemCnt = (int)(spare * tables.Param(FuncIdDef.StmaExchangeExpRate)),
                        },
                    ]
                );
                return Refusal.None;
            }
        );
    }

    static bool IsOpen(Role role) => role.OpenChapter > 1;

    /// <summary>How often something has turned up. What is older than the longest idle time is forgotten.</summary>
    static int Finds(Role role, Tables tables)
    {
        if (role.IdleThingsSince == 0)
            role.IdleThingsSince = role.IdleSince;
        role.IdleThingsSince = Math.Max(role.IdleThingsSince, Clock.Now - (uint)tables.Param(FuncIdDef.GuaJiMaxTime));
        return tables.Param(FuncIdDef.GuaJiBootyAwardInterval) is > 0 and var every ? (int)((Clock.Now - role.IdleThingsSince) / every) : 0;
    }

    static List<CSBootyAwardItem> Gathered(Role role, Tables tables)
    {
        double hours = Math.Min(Clock.Now - role.IdleSince, tables.Param(FuncIdDef.GuaJiMaxTime)) / Hour;
        double gold = Story.Row(tables, role.OpenChapter, 1)?.GuaJiGoldValue ?? 0,
            exp = tables.Find<PlayerExpConfig>(role.Level)?.GuaJiXiuWei ?? 0;
        // what the window promises for an hour, rounded as there
        double more = 1 + Math.Round((double)new Attributes(role, tables)[ActorAttrDataType.GuaJiRewardRatio], 4);
        (gold, exp) = (Math.Floor(more * gold), Math.Floor(more * exp));
        CSBootyAwardItem[] all =
        [
            new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOLD, AwardItemCnt = (int)(hours * gold) },
            new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_EXP, AwardItemCnt = (int)(hours * exp) },
        ];
        int finds = Finds(role, tables);
        var found = Rewards.Of((int)(tables.Find<PlayerExpConfig>(role.Level)?.GuaJiBootyID ?? 0));
        found.ForEach(award => award.AwardItemCnt *= finds);
        return [.. all.Concat(found).Where(award => award.AwardItemCnt > 0)];
    }

    public static CSGuaJiData Data(Role role, Tables tables)
    {
        if (!IsOpen(role))
            return new();
        if (role.IdleSince == 0)
            role.IdleSince = Clock.Now;
        return new()
        {
            IsOpen = 1,
            LastFetchTime = role.IdleSince,
            BootyList = Rewards.List(Gathered(role, tables)),
        };
    }

    public static void Tell(Player player)
    {
        player.IdleTold = Clock.Now;
        player.Push(
            new CSNotifyRoleDataDirty
            {
                RoleData = new() { HaveGuaJiData = 1, GuaJiData = Data(player.Role!, player.Server.Tables) },
            }
        );
    }

    /// <summary>Pushes the growing idle rewards while their window is open.</summary>
    public static void Tick(Player player)
    {
        if (player.Role is { } role && IsOpen(role) && (Clock.Now < player.IdleTold || Clock.Now - player.IdleTold >= TellEvery))
            Tell(player);
    }
}
