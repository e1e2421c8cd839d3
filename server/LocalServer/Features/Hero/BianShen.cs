using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Transformations: owning, raising and choosing them, and the stamps set into them.</summary>
static class BianShen
{
    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_BIANSHEN, FuncType.FUNC_TYPE_BIANSHEN_STAMP, FuncType.FUNC_TYPE_BIANSHEN_STAMP_COMPOSE);
        game.Entered += Tell;
        var rules = new Growth(game, 0, Tell);
        rules.On<CSActivateBianShenReq, CSActivateBianShenRes>((tables, role, q, _) => Activate(tables, role, (uint)q.BianShenType));
        rules.On<CSBianShenUpLvReq, CSBianShenUpLvRes>((tables, role, q, _) => LevelUp(tables, role, (uint)q.BianShenType));
        rules.On<CSBianShenUpStarLvReq, CSBianShenUpStarLvRes>(
            (tables, role, q, _) => StarUp(tables, role, (uint)q.BianShenType, q.UseItemID)
        );
        rules.On<CSActivateBianShenSkillReq, CSActivateBianShenSkillRes>(
            (tables, role, q, _) => Learn(tables, role, (uint)q.BianShenType, (uint)q.SkillPos)
        );
        rules.On<CSBianShenSkillUpLvReq, CSBianShenSkillUpLvRes>(
            (tables, role, q, _) => SkillUp(tables, role, (uint)q.BianShenType, (uint)q.SkillPos)
        );
        rules.On<CSWearBianShenReq, CSWearBianShenRes>(
            (tables, role, q, reply) =>
            {
                (reply.BianShenType, reply.iIdx) = (q.BianShenType, q.iIdx);
                return Wear(tables, role, (uint)q.BianShenType, q.iIdx);
            }
        );
        rules.On<CSUnWearBianShenReq, CSUnWearBianShenRes>(
            (_, role, q, _) => TakeOff(role, (uint)q.BianShenType) ? Refusal.None : Refusal.WrongState
        );

        rules.On<CSBianShenMosaicStoneReq, CSBianShenMosaicStoneRes>(
            (tables, role, q, _) => Set(tables, role, q.BianShenType, q.SlotID, q.StoneGID)
        );
        rules.On<CSBianShenMoveStoneReq, CSBianShenMoveStoneRes>(
            (_, role, q, _) =>
            {
                if (!role.Forms.TryGetValue(q.BianShenType, out var form) || !form.Stamps.Remove(q.SlotID, out uint stamp))
                    return Refusal.WrongState;
                role.Add(stamp, 1);
                return Refusal.None;
            }
        );
        rules.On<CSBianShenStoneComposeReq, CSBianShenStoneComposeRes>(
            (tables, role, q, reply) => Compose(tables, role, [.. q.ItemList.Take(q.ItemNum)], reply)
        );
        rules.On<CSBianShenStoneReforgeReq, CSBianShenStoneReforgeRes>(
            (tables, role, q, reply) => Offer(tables, role, (uint)q.ItemID, reply)
        );
        rules.On<CSBianShenVerifyStoneReforgeReq, CSBianShenVerifyStoneReforgeRes>((_, role, q, _) => Accept(role, (uint)q.ItemID));
        rules.On<CSBianShenStoneDecomposeReq, CSBianShenStoneDecomposeRes>(
            (tables, role, q, reply) => Decompose(tables, role, [.. q.ItemList.Take(q.ItemCnt).Select(id => (uint)id)], reply)
        );
    }

    static void Tell(Player player)
    {
        var role = player.Role!;
        CSBianShenEntry[] forms =
        [
            .. role.Forms.Select(form => new CSBianShenEntry
            {
                BianShenType = form.Key,
                Level = form.Value.Level,
                StarLevel = form.Value.Star,
                IsWear = (byte)(role.FormLine.ContainsValue(form.Key) ? 1 : 0),
                BianShenSkillList =
                [
                    .. form.Value.Skills.Select(skill => new CSBianShenSkillEntry { SkillPos = skill.Key, Level = skill.Value }),
                ],
                StoneList =
                [
                    .. form.Value.Stamps.Select(stamp => new CSBianShenStoneEntry { SlotID = (int)stamp.Key, StoneID = stamp.Value }),
                ],
            }),
        ];
        player.Push(new CSNotifyBianShenData { IsTotal = 1, BianShenList = forms });
        // a whole list of forms empties the line on the other side
        uint[] line =
        [
            .. Enumerable
                .Range(0, role.FormLine.Count == 0 ? 0 : (int)role.FormLine.Keys.Max() + 1)
                .Select(slot => role.FormLine.GetValueOrDefault((uint)slot)),
        ];
        player.Push(new CSNotifyBianShenFightData { FightList = line });
    }

    /// <summary>What owned forms add to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Forms.Count == 0
            ? []
            : role.Forms.SelectMany(form =>
            {
                var (type, own) = (form.Key, form.Value);
                return (LevelRow(tables, type, own.Level)?.AttrList ?? [])
                    .Concat(StarRow(tables, type, own.Star)?.AttrList ?? [])
                    .Concat(
                        own.Stamps.Values.Select(id => StampRow(tables, id))
                            .OfType<BianShenStoneAttrConfig>()
                            .SelectMany(stamp => stamp.AttrList.Concat(stamp.SpecialAttrList))
                    );
            });

    /// <summary>The forms of the line, in its order, with what their skills do in a fight.</summary>
    public static void Equip(Role role, Tables tables, CSLevelActorBaseData fighter)
    {
        CSBianShenBaseEntry Entry(uint type)
        {
            uint[] skills =
            [
                .. role.Forms[type]
                    .Skills.SelectMany(skill => SkillRow(tables, type, skill.Key, skill.Value)?.BianShenSkillList ?? [])
                    .Where(id => id != 0),
            ];
            return new()
            {
                BianShenType = (int)type,
                StarLevel = role.Forms[type].Star,
                BianShenSkillList = skills,
            };
        }
        CSBianShenBaseEntry[] line = [.. role.FormLine.Values.Where(role.Forms.ContainsKey).Select(Entry)];
        (fighter.BianShenCount, fighter.BianShenList) = (line.Length, [.. line]);
    }

    /// <summary>Each of them can be taken once in a chapter.</summary>
    public static CSBianShenDataEntry[] Left(Role role, ChapterRun run) =>
        [
            .. role
                .FormLine.Values.Where(role.Forms.ContainsKey)
                .Select(type => new CSBianShenDataEntry
                {
                    BianShenType = (int)type,
                    LeftBianShenCount = run.StartForms.Contains((int)type) ? 0 : 1,
                }),
        ];

    static BianShenLevelConfig? LevelRow(Tables tables, uint type, uint level) => tables.Find<BianShenLevelConfig>(level, type);

    static BianShenUpStarLvConfig? StarRow(Tables tables, uint type, uint star) => tables.Find<BianShenUpStarLvConfig>(type, star);

    static BianShenSkillLvUpConfig? SkillRow(Tables tables, uint type, uint pos, uint level) =>
        tables.Find<BianShenSkillLvUpConfig>(level, type, pos);

    static BianShenStoneAttrConfig? StampRow(Tables tables, uint id) => tables.Find<BianShenStoneAttrConfig>(id);

    // ---- forms

    static Refusal Activate(Tables tables, Role role, uint type)
    {
        if (tables.Find<BianShenBaseConfig>(type) is not { } form)
            return Refusal.Failed;
        if (role.Forms.ContainsKey(type))
            return Refusal.TakenAlready;
        if (!role.Pay(form.ActivateItemID, form.ActivateItemCnt))
            return Refusal.NotEnough;
        role.Forms[type] = new();
        return Refusal.None;
    }

    static Refusal LevelUp(Tables tables, Role role, uint type)
    {
        if (
            !role.Forms.TryGetValue(type, out var form)
            || LevelRow(tables, type, form.Level + 1) == null
            || LevelRow(tables, type, form.Level) is not { } cost
        )
            return Refusal.WrongState;
        if (role.Level < cost.MinPlayerLv)
            return Refusal.NotAllowed;
        if (!role.Pay(cost.NeedItemID, cost.NeedItemCnt, (CurrencyType)cost.NeedMoneyType, cost.NeedMoneyCnt))
            return Refusal.NotEnough;
        form.Level++;
        return Refusal.None;
    }

    static Refusal StarUp(Tables tables, Role role, uint type, uint paysWith)
    {
        if (
            !role.Forms.TryGetValue(type, out var form)
            || StarRow(tables, type, form.Star + 1) == null
            || StarRow(tables, type, form.Star) is not { } row
        )
            return Refusal.WrongState;
        if (
            form.Level < row.MinBianShenLv
            || row.UpStarCostList.FirstOrDefault(cost => cost.ItemID == paysWith && cost.ItemID != 0) is not { } price
        )
            return Refusal.NotAllowed;
        if (!role.Pay(price.ItemID, price.ItemCnt))
            return Refusal.NotEnough;
        form.Star++;
        return Refusal.None;
    }

    static Refusal Learn(Tables tables, Role role, uint type, uint pos)
    {
        if (!role.Forms.TryGetValue(type, out var form) || tables.Find<BianShenSkillActivateConfig>(pos, type) is not { } need)
            return Refusal.WrongState;
        if (form.Star < need.NeedBianShenStarLv)
            return Refusal.Locked;
        if (form.Skills.ContainsKey(pos))
            return Refusal.TakenAlready;
        form.Skills[pos] = 1;
        return Refusal.None;
    }

    static Refusal SkillUp(Tables tables, Role role, uint type, uint pos)
    {
        if (!role.Forms.TryGetValue(type, out var form) || !form.Skills.TryGetValue(pos, out uint level))
            return Refusal.WrongState;
        if (
            SkillRow(tables, type, pos, level + 1) is not { } next
            || SkillRow(tables, type, pos, level) is not { } cost
            || form.Level < next.NeedBianShenLv
        )
            return Refusal.NotAllowed;
        if (!role.Pay(cost.NeedItemID, cost.NeedItemCnt))
            return Refusal.NotEnough;
        form.Skills[pos] = level + 1;
        return Refusal.None;
    }

    static Refusal Wear(Tables tables, Role role, uint type, uint slot)
    {
        float most = tables.Find<BianShenParamConfig>((int)BianShenFuncID.FightBianShenCnt)?.FuncVal ?? 0;
        if (!role.Forms.ContainsKey(type))
            return Refusal.WrongState;
        if (slot >= most || tables.Find<BianShenFightConfig>(slot + 1) is not { } place || role.Level < place.PlayerLevel)
            return Refusal.Locked;
        TakeOff(role, type);
        role.FormLine[slot] = type;
        return Refusal.None;
    }

    static bool TakeOff(Role role, uint type)
    {
        foreach (var (slot, worn) in role.FormLine)
            if (worn == type)
                return role.FormLine.Remove(slot);
        return false;
    }

    // ---- stamps: a stack goes by the number of its item

    static Refusal Set(Tables tables, Role role, uint type, uint slot, uint stamp)
    {
        if (
            !role.Forms.TryGetValue(type, out var form)
            || StampRow(tables, stamp) is not { } row
            || tables.Find<BianShenStoneMosaicConfig>(type, slot) is not { } place
        )
            return Refusal.Failed;
        if (form.Star < place.MinLevel)
            return Refusal.Locked;
        if (form.Stamps.Any(set => set.Key != slot && StampRow(tables, set.Value)?.StoneEleType == row.StoneEleType))
            return Refusal.NotAllowed;
        if (!role.Pay(stamp, 1))
            return Refusal.NotEnough;
        if (form.Stamps.TryGetValue(slot, out uint old))
            role.Add(old, 1);
        form.Stamps[slot] = stamp;
        return Refusal.None;
    }

    static List<(uint Item, uint Group, uint Weight)> Groups(Tables tables) =>
        [.. tables.Rows<BianShenStoneComposeItemConfig>().Select(row => (row.ItemID, row.GroupID, row.ComposeWeight))];

    static Refusal Compose(Tables tables, Role role, uint[] stamps, CSBianShenStoneComposeRes reply)
    {
        var refusal = Merging.Merge(
            role,
            stamps,
            Groups(tables),
            group =>
                tables.Rows<BianShenStoneComposeConfig>().FirstOrDefault(row => row.GroupID == group) is { } row
                    ? new(
                        row.NeedSkillNum,
                        row.MinRoleLv,
                        row.ConsumeMoneyType,
                        row.ConsumeMoneyNum,
                        row.SuccRate,
                        row.SuccGroupID,
                        row.FailGroupID
                    )
                    : null,
            out bool succeeds,
            out uint made
        );
        (reply.Ret, reply.ItemID) = ((byte)(succeeds ? 1 : 0), made);
        return refusal;
    }

    static Refusal Offer(Tables tables, Role role, uint stamp, CSBianShenStoneReforgeRes reply)
    {
        if (StampRow(tables, stamp) is not { } row || !role.Has(stamp, 1))
            return Refusal.WrongState;
        if (!role.Pay((CurrencyType)row.ReforgeMoneyType, row.ReforgeMoneyCnt))
            return Refusal.NotEnough;
        var groups = Groups(tables);
        role.Recast = new(stamp, Merging.Draw(groups, groups.Find(one => one.Item == stamp).Group, without: stamp));
        reply.ItemID = (int)role.Recast.Offered;
        return Refusal.None;
    }

    static Refusal Accept(Role role, uint offered)
    {
        if (role.Recast is not { } recast || recast.Offered != offered || !role.Pay(recast.Old, 1))
            return Refusal.WrongState;
        role.Add(offered, 1);
        role.Recast = null;
        return Refusal.None;
    }

    static Refusal Decompose(Tables tables, Role role, uint[] stamps, CSBianShenStoneDecomposeRes reply)
    {
        var piles = stamps.CountBy(stamp => stamp).Select(pile => (Row: StampRow(tables, pile.Key), Count: pile.Value)).ToArray();
        if (piles.Length == 0 || piles.Any(pile => pile.Row == null || !role.Has(pile.Row.StoneID, pile.Count)))
            return Refusal.WrongState;
        foreach (var (row, count) in piles)
            role.Add(row!.StoneID, -count);
        reply.BootyList = Rewards.Money(
            role,
            tables,
            [
                .. piles
                    .GroupBy(pile => (CurrencyType)pile.Row!.DecomposeMoneyType)
                    .Select(gain => (gain.Key, (uint)gain.Sum(pile => pile.Count * pile.Row!.DecomposeMoneyCnt))),
            ]
        );
        return Refusal.None;
    }
}
