using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Privilege cards: one for money pays for what mounts, wings or the
/// hunt reach. Each has a plain and a fine kind, and nobody gets both.
/// </summary>
static class PrivilegeCards
{
    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD,
            FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD_HORSE,
            FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD_FASHION,
            FuncType.FUNC_TYPE_SYS_PRIVILEGE_CARD_HUNT
        );
        game.Open(
            ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD,
            ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_HORSE,
            ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_FASHION,
            ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_HUNT
        );
        game.Sales[(int)ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD] = new(
            (server, role, goods) => IsSettled(server, role, goods.GoodsID) ? Refusal.NoneLeft : Refusal.None
        );
        game.Entered += player =>
        {
            var all = All(player.Server);
            player.Push(new CSNotifySysPrivilegeCardCfg { CfgList = [.. all] });
            Tell(player);
        };
        game.Progressed += player =>
        {
            if (player.Role!.HasNews("privilege cards", Owned(player.Server, player.Role).Count()))
                Tell(player);
        };
    }

    static IReadOnlyList<CSSysPrivilegeCardTypeCfgEntry> All(Server server) =>
        server.Authored.List<CSSysPrivilegeCardTypeCfgEntry>("PrivilegeCards");

    static IEnumerable<CSSysPrivilegeCardTypeCfgEntry> Owned(Server server, Role role) =>
        All(server).Where(card => Charges.Has(role, (uint)card.PrivilegeCardGoodsID));

    /// <summary>One of the two cards of this kind is owned already.</summary>
    static bool IsSettled(Server server, Role role, uint goods) =>
        All(server).FirstOrDefault(card => card.PrivilegeCardGoodsID == goods) is { } wanted
        && Owned(server, role).Any(card => card.GrowthFuncID == wanted.GrowthFuncID);

    static void Tell(Player player)
    {
        CSSysPrivilegeCardEntry[] owned =
        [
            .. Owned(player.Server, player.Role!)
                .Select(card => new CSSysPrivilegeCardEntry { FuncID = card.GrowthFuncID, CardID = card.PrivilegeCardID }),
        ];
        player.Push(new CSNotifySysPrivilegeCardData { Privilege = owned });
    }
}
