using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The mount: its levels, stages and skills, and who rides it.</summary>
static class Horse
{
    public static readonly Climb Climb = new(
        FashionType.HorseFashionType,
        ResSoulType.SOUL_RES_HORSE,
        tables => Ladder.Of(tables.Rows<HorseLevelConfig>(), tables.Rows<HorseStageConfig>(), tables.Rows<HorseAwakeConfig>()),
        role => role.Mount,
        (role, tables) => role.Mount.Skills.Values.SelectMany(id => SkillRow(tables, id)?.AttrList ?? [])
    );

    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_HORSE,
            FuncType.FUNC_TYPE_HORSE_FASHION,
            FuncType.FUNC_TYPE_HORSESKILL,
            FuncType.FUNC_TYPE_HORSE_AWAKE
        );
        Climb.Register(game, Tell);
        var rules = new Growth(game, FuncType.FUNC_TYPE_HORSE, Tell);
        rules.On<CSHorseLevelUpReq, CSHorseLevelUpRes>((tables, role, _, _) => Climb.LevelUp(tables, role));
        rules.On<CSHorseStageUpReq, CSHorseStageUpRes>((tables, role, _, _) => Climb.Break(tables, role));
        rules.On<CSHorseAwakeLevelUpReq, CSHorseAwakeLevelUpRes>((tables, role, _, _) => Climb.Awaken(tables, role));
        rules.On<CSHorseRideOnReq, CSHorseRideOnRes>((_, role, _, _) => Climb.Use(role, true));
        rules.On<CSHorseRideOffReq, CSHorseRideOffRes>((_, role, _, _) => Climb.Use(role, false));
        rules.On<CSHorseSkillActiveReq, CSHorseSkillActiveRes>((tables, role, q, _) => Learn(tables, role, q.SkillID));
        rules.On<CSHorseSkillUpgradeReq, CSHorseSkillUpgradeRes>((tables, role, q, _) => Raise(tables, role, q.SkillGID));
        rules.On<CSHorseSkillComposeReq, CSHorseSkillComposeRes>(
            (tables, role, q, reply) => Compose(tables, role, [.. q.ItemList.Take(q.ItemNum)], reply)
        );
        rules.On<CSHorseSkillUnloadReq, CSHorseSkillUnloadRes>((tables, role, q, _) => Forget(tables, role, q.SkillGID));
    }

    static void Tell(Player player)
    {
        var mount = player.Role!.Mount;
        player.Push(
            new CSNotifyHorseData
            {
                Stage = mount.Stage,
                Level = mount.Level,
                AwakeLevel = mount.Awakening,
                FightVal = Climb.Fight(player),
            }
        );
        player.Push(new CSNotifyHorseIsRiding { IsRiding = (byte)(mount.IsUsed ? 1 : 0) });
        player.Push(
            new CSHorseSkillData
            {
                SkillList = [.. mount.Skills.Select(skill => new CSHorseSkillEntry { SkillGID = skill.Key, SkillID = skill.Value })],
            }
        );
    }

    /// <summary>What it adds to the hero.</summary>
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) => Climb.Gives(role, tables);

    /// <summary>How much faster a rider is: by the stage of his mount, or by the robe that it wears if that is faster.</summary>
    public static double Haste(Role role, Tables tables)
    {
        if (!role.Mount.IsUsed)
            return 0;
        var (look, star) = Climb.Look(role, tables);
        return Math.Max(
            tables.Find<FashionUpQualityConfig>(look, star)?.AddSpeed ?? 0,
            tables.Find<HorseStageConfig>(role.Mount.Stage)?.AddSpeed ?? 0
        );
    }

    static HorseSkillConfig? SkillRow(Tables tables, uint id) => tables.Find<HorseSkillConfig>(id);

    static HorseSkillUpgradeConfig? StepRow(Tables tables, uint id) => tables.Find<HorseSkillUpgradeConfig>(id);

    /// <summary>From its book, as long as there is room, and for few skills of a kind.</summary>
    static Refusal Learn(Tables tables, Role role, uint id)
    {
        var mount = role.Mount;
        if (SkillRow(tables, id) is not { ItemID: not 0 } skill)
            return Refusal.Failed;
        if (mount.Skills.Count >= tables.Find<HorseStageConfig>(mount.Stage)?.MaxSkillNum)
            return Refusal.NoRoom;
        uint most = tables.Find<HorseSkillActiveConfig>(skill.ActiveGroupID)?.CanActiveNum ?? 0;
        if (mount.Skills.Values.Count(known => SkillRow(tables, known)?.ActiveGroupID == skill.ActiveGroupID) >= most)
            return Refusal.NoRoom;
        if (!role.Pay(skill.ItemID, skill.ConsumeItemNum, (CurrencyType)skill.ConsumeMoneyType, skill.ConsumeMoneyNum))
            return Refusal.NotEnough;
        mount.Skills[++mount.LastSkill] = id;
        return Refusal.None;
    }

    static Refusal Raise(Tables tables, Role role, uint gid)
    {
        if (!role.Mount.Skills.TryGetValue(gid, out uint id) || StepRow(tables, id) is not { UpgradeSkillID: not 0 } step)
            return Refusal.WrongState;
        if (role.Level < step.MinRoleLv)
            return Refusal.NotAllowed;
        if (!role.Pay(step.Price))
            return Refusal.NotEnough;
        role.Mount.Skills[gid] = step.UpgradeSkillID;
        return Refusal.None;
    }

    /// <summary>How many of these books one merge takes; 0: it is no such book.</summary>
    public static int BooksFor(Tables tables, uint book) =>
        tables.Rows<HorseSkillComposeItemConfig>().FirstOrDefault(row => row.ItemID == book) is { } row
            ? (int)(tables.Find<HorseSkillComposeConfig>(row.GroupID)?.NeedSkillNum ?? 0)
            : 0;

    public static Refusal Compose(Tables tables, Role role, uint[] books, CSHorseSkillComposeRes reply)
    {
        var refusal = Merging.Merge(
            role,
            books,
            [.. tables.Rows<HorseSkillComposeItemConfig>().Select(row => (row.ItemID, row.GroupID, row.ComposeWeight))],
            group =>
                tables.Find<HorseSkillComposeConfig>(group) is { } row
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

    static Refusal Forget(Tables tables, Role role, uint gid)
    {
        if (!role.Mount.Skills.TryGetValue(gid, out uint id) || StepRow(tables, id) is not { } step)
            return Refusal.WrongState;
        if (!role.Pay((CurrencyType)step.UnloadMoneyType, step.UnloadMoneyNum))
            return Refusal.NotEnough;
        role.Mount.Skills.Remove(gid);
        role.Add(step.UnloadReturnItemID, (int)step.UnloadReturnItemNum);
        return Refusal.None;
    }
}
