using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Fashions: activated by money or goods, worn one of a kind, raised in stars, and bound by fates.</summary>
static class Fashion
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_YIGUI, FuncType.FUNC_TYPE_FASHION_YUANFEN, FuncType.FUNC_TYPE_YIGUI_WUQIFASHION);
        var rules = new Growth(game, 0, Tell);
        game.Entered += player => player.Push(Fates(player.Role!));
        rules.On<CSActiveFashionReq, CSActiveFashionRes>(
            (tables, role, q, reply) => Activate(tables, role, (uint)(reply.FashionID = q.FashionID))
        );
        rules.On<CSWearFashionReq, CSWearFashionRes>((tables, role, q, reply) => Wear(tables, role, (uint)(reply.FashionID = q.FashionID)));
        rules.On<CSUnWearFashionReq, CSUnWearFashionRes>(
            (_, role, q, reply) =>
            {
                if (!role.Wardrobe.TryGetValue((uint)(reply.FashionID = q.FashionID), out var fashion) || !fashion.IsWorn)
                    return Refusal.WrongState;
                fashion.IsWorn = false;
                return Refusal.None;
            }
        );
        rules.On<CSUpFashionQualityReq, CSUpFashionQualityRes>(
            (tables, role, q, reply) => StarUp(tables, role, (uint)(reply.FashionID = q.FashionID))
        );
        rules.On<CSUpFashionYuanfenLevelReq, CSUpFashionYuanfenLevelRes>(
            (tables, role, q, reply) => RaiseFate(tables, role, (uint)(reply.YuanfenID = q.YuanfenID))
        );
    }

    static void Tell(Player player)
    {
        player.Push(
            new CSNotifyRoleDataDirty
            {
                RoleData = new() { HaveFashionData = 1, FashionData = Data(player.Role!) },
            }
        );
        player.Push(Fates(player.Role!));
    }

    public static CSFashionData Data(Role role)
    {
        CSFashionEntry[] all =
        [
            .. role.Wardrobe.Select(own => new CSFashionEntry
            {
                FashionID = (int)own.Key,
                StarLevel = own.Value.Star,
                IsWear = (byte)(own.Value.IsWorn ? 1 : 0),
            }),
        ];
        return new() { FashionList = all };
    }

    static CSFashionYuanfenData Fates(Role role)
    {
        CSFashionYuanfenEntry[] all =
        [
            .. role.Fates.Select(fate => new CSFashionYuanfenEntry { YuanfenID = (int)fate.Key, Level = fate.Value }),
        ];
        return new() { YuanfenList = all };
    }

    /// <summary>What all that adds to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Wardrobe.Count + role.Fates.Count == 0
            ? []
            : role
                .Wardrobe.SelectMany(own => StarRow(tables, own.Key, own.Value.Star)?.ImpactData ?? [])
                .Concat(role.Fates.SelectMany(fate => FateRow(tables, fate.Key, fate.Value)?.ImpactData ?? []));

    /// <summary>What those of one kind add.</summary>
    public static IEnumerable<ResAttrImpactData> Of(FashionType kind, Role role, Tables tables) =>
        role.Wardrobe.Count == 0
            ? []
            : role
                .Wardrobe.Where(own => Row(tables, own.Key)?.FashionType == (int)kind)
                .SelectMany(own => StarRow(tables, own.Key, own.Value.Star)?.ImpactData ?? []);

    /// <summary>0: none of that kind.</summary>
    public static uint Worn(Role role, Tables tables, FashionType kind) =>
        role.Wardrobe.FirstOrDefault(own => own.Value.IsWorn && Row(tables, own.Key)?.FashionType == (int)kind).Key;

    static FashionConfig? Row(Tables tables, uint id) => tables.Find<FashionConfig>(id);

    static FashionUpQualityConfig? StarRow(Tables tables, uint id, int star) => tables.Find<FashionUpQualityConfig>(id, star);

    static FashionYuanfenConfig? FateRow(Tables tables, uint id, int level) => tables.Find<FashionYuanfenConfig>(id, level);

    static Refusal Activate(Tables tables, Role role, uint id)
    {
        if (Row(tables, id) is not { ActiveData: var need })
            return Refusal.Failed;
        if (role.Wardrobe.ContainsKey(id))
            return Refusal.TakenAlready;
        bool paid = (FashionActiveType)need.ActiveType switch
        {
            FashionActiveType.MoneyActiveType => role.Pay((CurrencyType)need.ConditionParam2, need.ConditionParam3),
            FashionActiveType.GoodActiveType => role.Pay((uint)need.ConditionParam1, need.ConditionParam2),
            // its item is only shown
            FashionActiveType.UnrealActiveType => role.Has((uint)need.ConditionParam1, 1)
                && role.Pay((CurrencyType)need.ConditionParam2, need.ConditionParam3),
            _ => false,
        };
        if (!paid)
            return Refusal.NotEnough;
        role.Wardrobe[id] = new();
        return Refusal.None;
    }

    static Refusal Wear(Tables tables, Role role, uint id)
    {
        if (!role.Wardrobe.TryGetValue(id, out var fashion))
            return Refusal.WrongState;
        int kind = Row(tables, id)!.FashionType;
        foreach (var (other, own) in role.Wardrobe)
            if (Row(tables, other)?.FashionType == kind)
                own.IsWorn = false;
        fashion.IsWorn = true;
        return Refusal.None;
    }

    /// <summary>Either material pays alone.</summary>
    static Refusal StarUp(Tables tables, Role role, uint id)
    {
        if (
            !role.Wardrobe.TryGetValue(id, out var fashion)
            || StarRow(tables, id, fashion.Star + 1) == null
            || StarRow(tables, id, fashion.Star) is not { ConsumeItemID: not 0 } cost
        )
            return Refusal.WrongState;
        if (
            !role.Pay(cost.ConsumeItemID, cost.ConsumeItemNum)
            && (cost.OtherConsumeItemID == 0 || !role.Pay(cost.OtherConsumeItemID, cost.OtherConsumeItemNum))
        )
            return Refusal.NotEnough;
        fashion.Star++;
        return Refusal.None;
    }

    static Refusal RaiseFate(Tables tables, Role role, uint id)
    {
        if (FateRow(tables, id, role.Fates.GetValueOrDefault(id) + 1) is not { } next)
            return Refusal.WrongState;
        if (
            next.UpNeedDemand.Any(need =>
                need.FashionID != 0 && (!role.Wardrobe.TryGetValue(need.FashionID, out var own) || own.Star < need.FashionLevel)
            )
        )
            return Refusal.NotAllowed;
        role.Fates[id] = next.YuanfenLevel;
        return Refusal.None;
    }
}
