using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Cultivation is spent on hunts. Whatever is met teaches something, and leaves what elixirs are stewed from.</summary>
static class Hunts
{
    const CurrencyType Cultivation = CurrencyType.CURRENCY_HUNT_EXP;
    const uint Herb = 222001,
        Dew = 222002;
    const int AtOnce = 10,
        Rare = 3;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_HUNT);
        game.Entered += Tell;
        game.Changed += player =>
        {
            if (player.Role!.HasNews("cultivation", player.Role.Held(Cultivation)))
                Tell(player);
        };
        new Growth(game, FuncType.FUNC_TYPE_HUNT, Tell).On<CSHuntHuntReq, CSHuntHuntRes>(Hunt);
    }

    static HuntLevelConfig? Row(Tables tables, int level) => tables.Find<HuntLevelConfig>(level);

    static void Tell(Player player) =>
        player.Push(
            new CSNotifyHuntData
            {
                Level = (uint)player.Role!.HuntLevel,
                progress = player.Role.HuntProgress,
                HuntExp = player.Role.Held(Cultivation),
            }
        );

    /// <summary>One, or as many of ten as he can pay and may learn from.</summary>
    static Refusal Hunt(Tables tables, Role role, CSHuntHuntReq q, CSHuntHuntRes reply)
    {
        byte[] met = new byte[AtOnce];
        var refusal = Refusal.None;
        while (reply.SuccCnt < (q.Num > 1 ? AtOnce : 1) && refusal == Refusal.None)
        {
            int major = tables.Rows<HuntMinorConfig>().FirstOrDefault(row => row.Minor == Row(tables, role.HuntLevel)?.Minor)?.Major ?? 0;
            var next = Row(tables, role.HuntLevel + 1);
            var price = Price.Of(Cultivation, tables.Find<HuntMajorConfig>(major)?.CostHuntExp ?? 0);
            refusal = Growth.Take(role, new(next != null, role.Level >= next?.RoleLevel, price), () =>
            {
                var quarry = Lot.Draw([.. tables.Rows<HuntBossConfig>().Where(row => row.Major == major)], row => (uint)row.Weight);
                met[reply.SuccCnt++] = quarry.BossLevel;
                role.Add(quarry.BossLevel >= Rare ? Dew : Herb, 1);
                role.HuntProgress += quarry.Progress;
                while (
                    Row(tables, role.HuntLevel) is { } row
                    && role.HuntProgress >= row.NeedProgress
                    && Row(tables, role.HuntLevel + 1) is { } better
                    && role.Level >= better.RoleLevel
                )
                    (role.HuntProgress, role.HuntLevel) = (role.HuntProgress - row.NeedProgress, role.HuntLevel + 1);
            });
        }
        reply.BossLevelList = met;
        return reply.SuccCnt > 0 ? Refusal.None : refusal;
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        Row(tables, role.HuntLevel)?.Attr.Where(attr => attr.DataType != 0) ?? [];
}
