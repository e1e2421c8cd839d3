using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>
/// Elixirs are stewed, and taken: each gives something for good, so many
/// of a kind at each level. What needs time comes into the bag by itself.
/// </summary>
static class DanYao
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_DANYAO, FuncType.FUNC_TYPE_DANYAO_COOKING, FuncType.FUNC_TYPE_EQUIP_DANYAO_COMPOSE);
        game.Entered += player =>
        {
            if (TakeOut(player))
                player.PushChanges();
            Tell(player);
        };
        game.Answered += player =>
        {
            if (!TakeOut(player))
                return;
            player.PushChanges();
            Tell(player);
        };
        var stove = new Growth(game, FuncType.FUNC_TYPE_DANYAO_COOKING, Tell);
        stove.On<CSDanYaoStartComposeReq, CSDanYaoStartComposeRes>(
            (tables, role, q, _) =>
            {
                if (Row(tables, q.DanYaoItemID) is not { } row || q.ItemCnt is 0 or > 999 || role.Stove.ContainsKey(q.DanYaoItemID))
                    return Refusal.WrongState;
                var stuff = row.DanYaoComposeItemList.Where(one => one.ItemID != 0).ToArray();
                if (stuff.Any(one => !role.Has(one.ItemID, one.ItemCnt * (long)q.ItemCnt)))
                    return Refusal.NotEnough;
                foreach (var one in stuff)
                    role.Pay(one.ItemID, one.ItemCnt * (long)q.ItemCnt);
                role.Stove[q.DanYaoItemID] = new(q.ItemCnt, Clock.Now);
                return Refusal.None;
            }
        );
        stove.On<CSDanYaoFinishComposeReq, CSDanYaoFinishComposeRes>(
            (tables, role, q, reply) =>
            {
                if (!role.Stove.TryGetValue(q.DanYaoItemID, out var stew))
                    return Refusal.WrongState;
                if (!IsDone(tables, q.DanYaoItemID, stew))
                    return Refusal.NotAllowed;
                role.Stove.Remove(q.DanYaoItemID);
                List<CSBootyAwardItem> done =
                [
                    new()
                    {
                        AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                        AwardItemID = (int)q.DanYaoItemID,
                        AwardItemCnt = (int)stew.Count,
                    },
                ];
                Rewards.Give(role, tables, done);
                reply.BootyList = Rewards.List(done);
                return Refusal.None;
            }
        );
        var rules = new Growth(game, FuncType.FUNC_TYPE_DANYAO, Tell);
        rules.On<CSDanYaoUseItemReq, CSDanYaoUseItemRes>(
            (tables, role, q, _) =>
            {
                if (q.ItemCnt < 1 || Row(tables, (uint)q.DanYaoItemID) == null)
                    return Refusal.Failed;
                if (Eat(tables, role, (uint)q.DanYaoItemID, q.ItemCnt))
                    return Refusal.None;
                return Refusal.NotAllowed;
            }
        );
        rules.On<CSDanYaoUseAllReq, CSDanYaoUseAllRes>(
            (tables, role, _, _) =>
                tables.Rows<DanYaoConfig>().Count(row => Eat(tables, role, row.DanYaoItemID, int.MaxValue)) > 0
                    ? Refusal.None
                    : Refusal.NotAllowed
        );
    }

    static DanYaoConfig? Row(Tables tables, uint item) => tables.Find<DanYaoConfig>(item);

    static bool IsDone(Tables tables, uint item, Stew stew) =>
        stew.Since + (ulong)(Row(tables, item)?.ComposeTime ?? 0) * stew.Count <= Clock.Now;

    /// <summary>Only what takes time: the player asks for the rest at once.</summary>
    static bool TakeOut(Player player)
    {
        if (player.Role is not { Stove.Count: > 0 } role)
            return false;
        var tables = player.Server.Tables;
        uint[] done =
        [
            .. role
                .Stove.Where(one => Row(tables, one.Key) is not { ComposeTime: 0 } && IsDone(tables, one.Key, one.Value))
                .Select(one => one.Key),
        ];
        foreach (uint item in done)
        {
            role.Stove.Remove(item, out var stew);
            role.Add(item, (int)stew.Count);
        }
        return done.Length > 0;
    }

    /// <summary>As many as there are, and as he can take now.</summary>
    static bool Eat(Tables tables, Role role, uint item, int wanted)
    {
        uint eaten = role.Elixirs.GetValueOrDefault(item),
            most =
                tables
                    .Rows<DanYaoMaxUseCntConfig>()
                    .FirstOrDefault(row => row.DanYaoItemID == item && row.MinLv <= role.Level && role.Level <= row.MaxLv)
                    ?.MaxUseCnt
                ?? 0;
        int count = (int)Math.Min(Math.Min(wanted, role.Items.GetValueOrDefault(item)), Math.Max(0, (long)most - eaten));
        if (count <= 0)
            return false;
        role.Add(item, -count);
        role.Elixirs[item] = eaten + (uint)count;
        return true;
    }

    static void Tell(Player player)
    {
        CSDanYaoUseEntry[] eaten =
        [
            .. player.Role!.Elixirs.Select(own => new CSDanYaoUseEntry { DanYaoItemID = own.Key, UseCnt = own.Value }),
        ];
        CSDanYaoComposeEntry[] stove =
        [
            .. player.Role.Stove.Select(own => new CSDanYaoComposeEntry
            {
                DanYaoItemID = own.Key,
                ItemCnt = own.Value.Count,
                StartComposeTime = own.Value.Since,
            }),
        ];
        player.Push(new CSNotifyDanYaoComposeData { Total = 1, DanYaoComposeList = stove });
        player.Push(new CSNotifyDanYaoUseData { Total = 1, DanYaoUseList = eaten });
    }

    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Elixirs.Count == 0
            ? []
            : role.Elixirs.SelectMany(own =>
                Row(tables, own.Key) is { } row
                    ? DanYaoRules.Gives(
                        row,
                        own.Value,
                        tables
                            .Rows<SameDanYaoAttrAddConfig>()
                            .LastOrDefault(step => step.DanYaoItemID == own.Key && step.UseCnt <= own.Value)
                    )
                    : []
            );
}
