using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>A pool that fills by itself with spirit energy, and five roots that drink it.</summary>
static class LingGen
{
    const CurrencyType Energy = CurrencyType.CURRENCY_LINGQI;
    const int First = (int)FiveElemType.FIVE_ELEM_TYPE_METAL,
        End = (int)FiveElemType.FIVE_ELEM_TYPE_MAX;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_LINGGEN);
        game.Souls[ResSoulType.SOUL_RES_LINGGEN] = (role => (uint)role.Roots.Pool, null);
        game.Entered += player =>
        {
            uint come = Flow(player);
            Tell(player);
            TellEnergy(player, come);
        };
        game.Answered += Go;
        var rules = new Growth(game, FuncType.FUNC_TYPE_LINGGEN, Tell);
        rules.On<CSPlayerUpLingChiReq, CSPlayerUpLingChiRes>((tables, role, _, _) => RaisePool(tables, role));
        rules.On<CSPlayerUpLingChiFiveEleReq, CSPlayerUpLingChiFiveEleRes>((tables, role, q, _) => Raise(tables, role, q.FiveEleType));
    }

    static void Tell(Player player)
    {
        var (roots, energy) = (player.Role!.Roots, player.Role.Held(Energy));
        CSLingChiFiveEleEntry[] all =
            roots.Pool == 0
                ? []
                :
                [
                    .. Enumerable
                        .Range(First, End - First)
                        .Select(type => new CSLingChiFiveEleEntry
                        {
                            FiveEleType = type,
                            FiveEleLevel = roots.Levels.GetValueOrDefault(type),
                        }),
                ];
        player.Push(
            new CSNotifyPlayerLingChiData
            {
                Level = roots.Pool,
                LingQi = energy,
                FiveEleList = all,
            }
        );
        roots.Told = energy;
    }

    static void TellEnergy(Player player, uint come)
    {
        var role = player.Role!;
        player.Push(
            new CSNotifyPlayerLingQiData
            {
                LingQi = role.Roots.Told = role.Held(Energy),
                GenLingQi = come,
                LastGenLingQiTime = role.Roots.FlowedAt,
            }
        );
    }

    /// <summary>After every request: the pool may have opened or filled, or energy has come as a prize.</summary>
    static void Go(Player player)
    {
        if (player.Role is not { } role)
            return;
        bool closed = role.Roots.Pool == 0;
        uint come = Flow(player);
        if (closed && role.Roots.Pool > 0)
            Tell(player);
        else if (role.Roots.Told == role.Held(Energy) && come == 0)
            return;
        TellEnergy(player, come);
    }

    /// <summary>What has come out of the pool since it was last looked at. A full one gives nothing.</summary>
    static uint Flow(Player player)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        var roots = role.Roots;
        if (roots.Pool == 0)
        {
            if (!FuncOpen.IsOpen(role, player.Server, FuncType.FUNC_TYPE_LINGGEN))
                return 0;
            (roots.Pool, roots.FlowedAt) = (1, Clock.Now);
            player.Save();
            return 0;
        }
        uint every = (uint)(tables.Rows<LingGenParamConfig>().FirstOrDefault()?.GenLingQiTime ?? 0);
        if (every == 0 || PoolRow(tables, roots.Pool) is not { } pool || Clock.Now < roots.FlowedAt + every)
            return 0;
        uint times = (Clock.Now - roots.FlowedAt) / every,
            held = role.Held(Energy);
        roots.FlowedAt += times * every;
        uint come = held >= pool.MaxLingQi ? 0 : (uint)Math.Min(pool.MaxLingQi - held, (ulong)times * pool.GenLingQi);
        role.Earn(Energy, come);
        return come;
    }

    /// <summary>What they add to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Roots.Levels.Count == 0
            ? []
            : role.Roots.Levels.SelectMany(root => Row(tables, root.Key, root.Value)?.Attr ?? []).Where(attr => attr.AddType != 0);

    static LingChiLevelConfig? PoolRow(Tables tables, int level) => tables.Find<LingChiLevelConfig>(level);

    static FiveElemLevelConfig? Row(Tables tables, int type, int level) => tables.Find<FiveElemLevelConfig>(type, level);

    static Refusal RaisePool(Tables tables, Role role)
    {
        if (PoolRow(tables, role.Roots.Pool) is not { } row || PoolRow(tables, role.Roots.Pool + 1) == null)
            return Refusal.WrongState;
        if (role.Level < row.RoleLevel)
            return Refusal.NotAllowed;
        var cost = row.ConsumeItemList.Where(item => item.ID != 0).GroupBy(item => item.ID, item => (long)item.Num).ToList();
        if (!cost.All(item => role.Has(item.Key, item.Sum())))
            return Refusal.NotEnough;
        foreach (var item in cost)
            role.Pay(item.Key, item.Sum());
        role.Roots.Pool++;
        return Refusal.None;
    }

    /// <summary>One level more; the first one of a new stage also costs a thing. A root never drinks the last drop.</summary>
    static Refusal Raise(Tables tables, Role role, int type)
    {
        int level = role.Roots.Levels.GetValueOrDefault(type);
        if (Row(tables, type, level) is not { } row || Row(tables, type, level + 1) is not { } next)
            return Refusal.WrongState;
        if (role.Roots.Pool < row.LingChiLevelMin)
            return Refusal.NotAllowed;
        if (row.ConsumeLingQi < 0 || role.Held(Energy) <= row.ConsumeLingQi)
            return Refusal.NotEnough;
        bool breaks = row.TuPoLevel < next.TuPoLevel && row.TupoItemID != 0;
        return Growth.Take(
            role,
            new(true, true, new(breaks ? row.TupoItemID : 0, breaks ? row.TupoItemNum : 0, Energy, row.ConsumeLingQi)),
            () => role.Roots.Levels[type] = level + 1
        );
    }
}
