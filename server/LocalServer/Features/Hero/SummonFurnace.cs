using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>One furnace warms all summons. Its fire comes by itself, the more the stronger they are.</summary>
static class SummonFurnace
{
    const uint Hour = 3600,
        MostHours = 24;
    const CurrencyType Fire = CurrencyType.CURRENCY_LINGHUO;

    public static void Register(Game game)
    {
        game.Entered += player => Tell(player);
        game.Changed += player =>
        {
            Gather(player);
            if (player.Role!.HasNews("furnace", player.Role.Held(Fire)))
                Tell(player);
        };
        new Growth(game, FuncType.FUNC_TYPE_SUMMON, Tell).On<CSSummonStoveUpLvReq, CSSummonStoveUpLvRes>(
            (tables, role, _, _) =>
                Growth.Take(role, SummonSteps.Furnace(Row(tables, role.Furnace.Level), Row(tables, role.Furnace.Level + 1)), () =>
                    role.Furnace.Level++
                )
        );
    }

    static SummonStoveConfig? Row(Tables tables, uint level) => tables.Find<SummonStoveConfig>(level);

    static void Tell(Player player)
    {
        Gather(player);
        player.Push(new CSNotifySummonStoveData { Level = player.Role!.Furnace.Level, LingHuo = player.Role.Held(Fire) });
    }

    /// <summary>Books the fire since the last visit, one day at most.</summary>
    static void Gather(Player player)
    {
        var (role, tables, furnace) = (player.Role!, player.Server.Tables, player.Role!.Furnace);
        if (!FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_SUMMON))
            return;
        if (furnace.LitAt == 0)
            furnace.LitAt = Clock.Now;
        uint hours = (Clock.Now - Math.Min(Clock.Now, furnace.LitAt)) / Hour;
        if (hours == 0)
            return;
        furnace.LitAt += hours * Hour;
        uint fight = (uint)Attributes.Worth(tables, Summons.Bonuses(role, tables));
        role.Earn(
            Fire,
            Math.Min(hours, MostHours)
                * (
                    tables
                        .Rows<StoveCollectConfig>()
                        .FirstOrDefault(row => row.MinFightVal <= fight && fight < row.MaxFightVal)
                        ?.CollectMoneyCnt
                    ?? 0
                )
        );
    }

    /// <summary>What each summon has of it in a fight.</summary>
    public static double Damage(Role role, Tables tables) =>
        Row(tables, role.Furnace.Level)?.StoveAttrList.Where(attr => attr.DataType == (int)ActorAttrDataType.Damage).Sum(attr => attr.Value)
        ?? 0;
}
