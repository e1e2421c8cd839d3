using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>The dragon soul: it hatches and grows, wears five pieces of gear of its own, and lends its voice to fights.</summary>
static class LongHun
{
    const int TenLevels = 10,
        MostSteps = 100,
        Places = 5,
        Carries = 5,
        MostTold = 256;
    const int SureSuccess = 10000;
    const uint ByLevel = 1,
        ByGear = 2,
        ByVictories = 3;
    const CurrencyType Stones = CurrencyType.CURRENCY_LONGSHI;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_LONGHUN, FuncType.FUNC_TYPE_LONGHUN_SKILL, FuncType.FUNC_TYPE_LONGHUN_TASK);
        game.Entered += player => Tell(player, whole: true);
        game.Answered += player =>
        {
            if (player.Role is { Dragon.Changed.Count: > 0 })
                TellGear(player, whole: false); // chests hold some, too
        };
        game.Changed += player =>
        {
            if (FuncOpen.IsOpen(player.Role!, player.Server, FuncType.FUNC_TYPE_LONGHUN))
                TellTasks(player, whole: false);
        };
        var rules = new Growth(game, FuncType.FUNC_TYPE_LONGHUN, player => Tell(player, whole: false));
        rules.On<CSUpLongHunLevelReq, CSUpLongHunLevelRes>(
            (tables, role, q, _) =>
                Growth.Times(q.IsAuto != 0 ? TenLevels : 1, () =>
                    Growth.Take(
                        role,
                        LongHunRules.Grow(LevelRow(tables, role.Dragon.Level), LevelRow(tables, role.Dragon.Level + 1), role.Level),
                        () => role.Dragon.Level++
                    )
                )
        );
        rules.On<CSWearLongHunEquipReq, CSWearLongHunEquipRes>(
            (tables, role, q, reply) => role.Dragon.On(reply.ItemGID = q.ItemGID, piece => Wear(tables, role, piece))
        );
        rules.On<CSUnWearLongHunEquipReq, CSUnWearLongHunEquipRes>(
            (_, role, q, reply) => role.Dragon.On(reply.ItemGID = q.ItemGID, piece => Growth.Set(piece.IsWorn, () => piece.IsWorn = false))
        );
        rules.On<CSUpLongHunEquipLevelReq, CSUpLongHunEquipLevelRes>(
            (tables, role, q, reply) =>
                role.Dragon.On(reply.ItemGID = q.ItemGID, piece =>
                    Growth.Times(q.IsTen != 0 ? TenLevels : 1, () =>
                        Growth.Take(
                            role,
                            LongHunRules.Level(tables.Find<LongHunEquipUpLevelConfig>(piece.Level), piece.Level, role.Dragon.Level),
                            () => piece.Level++
                        )
                    )
                )
        );
        rules.On<CSLongHunEquipReforgeReq, CSLongHunEquipReforgeRes>(
            (tables, role, q, reply) => role.Dragon.On(reply.ItemGID = q.ItemGID, piece => Reforge(tables, role, piece))
        );
        rules.On<CSLongHunEquipUpStarLvReq, CSLongHunEquipUpStarLvRes>(
            (tables, role, q, reply) => role.Dragon.On(reply.ItemGID = q.ItemGID, piece =>
                {
                    reply.OldStarLv = piece.Star;
                    return Temper(tables, role, piece, q.IsAuto != 0);
                })
        );
        rules.On<CSLongHunEquipInlayReq, CSLongHunEquipInlayRes>(
            (tables, role, q, reply) =>
                role.Dragon.On(reply.ItemGID = q.ItemGID, piece => Inlay(tables, role, piece, reply.InlayStoneGID = q.StoneGID, q.HoleID))
        );
        rules.On<CSLongHunEquipRemoveStoneReq, CSLongHunEquipRemoveStoneRes>(
            (_, role, q, reply) => role.Dragon.On(reply.ItemGID = q.ItemGID, piece => piece.TakeOut(role, q.EquipHoleID))
        );
        rules.On<CSLongHunEquipMingKeReq, CSLongHunEquipMingKeRes>(
            (tables, role, q, reply) => role.Dragon.On(reply.ItemGID = q.ItemGID, piece => Engrave(tables, role, piece))
        );
        rules.On<CSLongHunEquipXilianReq, CSLongHunEquipXilianRes>(
            (tables, role, q, reply) =>
                role.Dragon.On(reply.ItemGID = q.ItemGID, piece =>
                    Growth.Take(role, LongHunRules.Refine(ReforgeRow(tables, piece), Extras(tables, piece) > 0), () =>
                        piece.Refined = Draw(tables, piece)
                    )
                )
        );
        rules.On<CSDealLongHunXilianResultReq, CSDealLongHunXilianResultRes>(
            (_, role, q, reply) =>
                role.Dragon.On(reply.ItemGID = q.ItemGID, piece =>
                    Growth.Set(piece.Refined != null, () =>
                        (piece.Extras, piece.Refined) = (q.Agree != 0 ? piece.Refined! : piece.Extras, null)
                    )
                )
        );
        rules.On<CSLongHunEquipLockReq, CSLongHunEquipLockRes>(
            (_, role, q, _) => role.Dragon.On(q.ItemGID, piece => Growth.Set(true, () => piece.IsLocked = true))
        );
        rules.On<CSLongHunEquipUnLockReq, CSLongHunEquipUnLockRes>(
            (_, role, q, _) => role.Dragon.On(q.ItemGID, piece => Growth.Set(true, () => piece.IsLocked = false))
        );
        rules.On<CSLongHunEquipDecomposeReq, CSLongHunEquipDecomposeRes>((tables, role, q, reply) => Decompose(tables, role, q, reply));

        var voice = new Growth(game, FuncType.FUNC_TYPE_LONGHUN_SKILL, player => Tell(player, whole: false));
        voice.On<CSUpLongHunSkillReq, CSUpLongHunSkillRes>((tables, role, q, _) => Teach(tables, role, q.SkillID));
        voice.On<CSEquipLongHunSkillReq, CSEquipLongHunSkillRes>((_, role, q, _) => Carry(role, q.SkillID, q.SkillIndex));

        new Growth(game, FuncType.FUNC_TYPE_LONGHUN_TASK, player => TellTasks(player, whole: false)).On<
            CSDrawnLongHunTaskAwardReq,
            CSDrawnLongHunTaskAwardRes
        >(
            (tables, role, q, reply) =>
            {
                if (tables.Find<LongHunTaskConfig>(q.TaskID) is not { } task || Progress(role, task) < task.MaxProgress)
                    return Refusal.NotAllowed;
                if (!role.Dragon.TasksDrawn.Add(task.TaskID))
                    return Refusal.TakenAlready;
                var awards = Rewards.Of((int)task.BootyID);
                Rewards.Give(role, tables, awards);
                reply.BootyAwardList = Rewards.List(awards);
                return Refusal.None;
            }
        );
    }

    // ---- rows
    static LongHunLvUpConfig? LevelRow(Tables tables, uint level) => tables.Find<LongHunLvUpConfig>(level);

    static LongHunEquipConfig? Row(Tables tables, Piece piece) => tables.Find<LongHunEquipConfig>(piece.Id);

    static LongHunEquipPrefixParamConfig? Made(Tables tables, Piece piece) =>
        tables.Find<LongHunEquipPrefixParamConfig>(piece.Quality, piece.Prefix);

    static LongHunEquipUpStarLvConfig? StarRow(Tables tables, Piece piece, uint star) =>
        Row(tables, piece) is { } row ? tables.Find<LongHunEquipUpStarLvConfig>(row.Type, star) : null;

    static LongHunEquipReforgeConfig? ReforgeRow(Tables tables, Piece piece) => ReforgeRow(tables, piece, piece.Quality, piece.Prefix);

    static LongHunEquipReforgeConfig? ReforgeRow(Tables tables, Piece piece, byte quality, byte prefix) =>
        Row(tables, piece) is { } row ? tables.Find<LongHunEquipReforgeConfig>(row.PinJie, quality, prefix) : null;

    // ---- what the client hears
    static void Tell(Player player, bool whole)
    {
        var (dragon, tables) = (player.Role!.Dragon, player.Server.Tables);
        TellGear(player, whole);
        player.Push(new CSNotifyLongHunData { LongHunLv = dragon.Level, FightVal = (uint)Attributes.Worth(tables, Grown(dragon, tables)) });
        player.Push(
            new CSNotifyLongHunSkillData
            {
                IsAll = 1,
                SkillList = [.. dragon.Skills.Select(skill => new CSLongHunSkillEntry { SkillID = skill.Key, Level = skill.Value })],
            }
        );
        player.Push(new CSNotifyLongHunEquipSkillData { SkillList = [.. dragon.Carried] });
        TellTasks(player, whole);
    }

    static void TellGear(Player player, bool whole)
    {
        var dragon = player.Role!.Dragon;
        List<Piece> changed = whole ? dragon.Pieces : dragon.Pieces.FindAll(piece => dragon.Changed.Contains(piece.Gid));
        uint[] gone = whole ? [] : [.. dragon.Changed.Where(gid => !dragon.Pieces.Exists(piece => piece.Gid == gid))];
        // what goes leaves no room for as many that come
        foreach (var part in changed.Chunk(whole ? MostTold : MostTold / 2).DefaultIfEmpty([]))
        {
            TellGear(player, part, gone, whole);
            (gone, whole) = ([], false);
        }
        dragon.Changed.Clear();
    }

    static void TellGear(Player player, Piece[] changed, uint[] gone, bool whole)
    {
        CSLongHunItemEntry[] worn = [.. changed.Where(piece => piece.IsWorn).Select(Entry)],
            bag = [.. changed.Where(piece => !piece.IsWorn).Select(Entry)];
        uint[] leftBag = [.. gone, .. worn.Select(piece => piece.ItemGID)],
            takenOff = [.. gone, .. bag.Select(piece => piece.ItemGID)];
        byte total = (byte)(whole ? 1 : 0);
        player.Push(
            new CSNotifyLongHunBagData
            {
                Total = total,
                LongHunItemList = bag,
                DelLongHunItemCnt = (uint)(whole ? 0 : leftBag.Length),
                DelLongHunItemList = whole ? [] : leftBag,
            }
        );
        player.Push(
            new CSNotifyLongHunEquipData
            {
                Total = total,
                LongHunEquipList = worn,
                DelLongHunEquipCnt = (uint)(whole ? 0 : takenOff.Length),
                DelLongHunEquipList = whole ? [] : takenOff,
                LongShi = player.Role!.Held(Stones),
                DailyLongShiNum = (uint)StonesToday(player.Role),
                FightVal = (uint)Attributes.Worth(player.Server.Tables, Worn(player.Role.Dragon, player.Server.Tables)),
            }
        );
    }

    static CSLongHunItemEntry Entry(Piece piece) =>
        new()
        {
            ItemGID = piece.Gid,
            ItemID = piece.Id,
            Level = piece.Level,
            EquipHoleStone = [.. piece.Stones.Select(stone => new CSLongHunEquipHoleStone { HoleID = stone.Key, StoneID = stone.Value })],
            Quality = piece.Quality,
            Prefix = piece.Prefix,
            ExtraAttrData = RoleBlocks.Extras(piece.Extras),
            HaveXiLianTmpData = (byte)(piece.Refined != null ? 1 : 0),
            XiLianTmpExtraAttrData = RoleBlocks.Extras(piece.Refined ?? []),
            MingKeSuitType = piece.Engraving,
            ReforgeUseQiHun = piece.Souls,
            IsLock = (byte)(piece.IsLocked ? 1 : 0),
            StarLv = piece.Star,
            WishVal = piece.Wish,
        };

    static long Progress(Role role, LongHunTaskConfig task) =>
        task.TaskType switch
        {
            ByLevel => role.Dragon.Level,
            ByGear => role.Dragon.Pieces.Count(piece => piece.IsWorn),
            ByVictories => role.Done(Deed.Victory, 0),
            _ => 0,
        };

    static void TellTasks(Player player, bool whole)
    {
        if (player.Role is not { } role)
            return;
        List<CSLongHunTaskDataEntry> tasks = [];
        foreach (var task in player.Server.Tables.Rows<LongHunTaskConfig>())
        {
            (long progress, bool isTaken) = (
                Math.Min(Progress(role, task), task.MaxProgress),
                role.Dragon.TasksDrawn.Contains(task.TaskID)
            );
            if (!role.HasNews($"dragon task {task.TaskID}", progress, isTaken) && !whole)
                continue;
            tasks.Add(
                new()
                {
                    TaskID = task.TaskID,
                    Progress = (int)progress,
                    ProgressMax = (int)task.MaxProgress,
                    CompleteTime = progress >= task.MaxProgress ? Clock.Now : 0,
                    HaveDrawn = (byte)(isTaken ? 1 : 0),
                }
            );
        }
        if (tasks.Count > 0)
            player.Push(new CSNotifyLongHunTaskData { IsAll = (byte)(whole ? 1 : 0), TaskList = tasks });
    }

    // ---- gear
    /// <param name="booty">Names place, grade and quality.</param>
    public static void Add(Role role, Tables tables, uint booty)
    {
        if (tables.Find<LongHunEquipBootyConfig>(booty) is not { } row)
            return;
        var piece = new Piece
        {
            Id = row.EquipID,
            Level = Math.Max(1, row.Level),
            Quality = row.EquipQuality,
            InitQuality = row.EquipQuality,
            Prefix = row.EquipPrefix,
            InitPrefix = row.EquipPrefix,
        };
        piece.Extras = Draw(tables, piece);
        role.Dragon.Add(piece);
    }

    static Refusal Wear(Tables tables, Role role, Piece piece) =>
        role.Dragon.Wear(piece, role.Level, worn => Row(tables, worn) is { } row ? (row.Type, row.WearMinLv) : null);

    static Refusal Reforge(Tables tables, Role role, Piece piece)
    {
        var (quality, prefix) = LongHunRules.AfterReforging(piece.Quality, piece.Prefix);
        var cost = ReforgeRow(tables, piece);
        return Growth.Take(role, LongHunRules.Reforge(cost, ReforgeRow(tables, piece, quality, prefix)), () =>
            (piece.Quality, piece.Prefix, piece.Souls) = (quality, prefix, piece.Souls + cost!.MoneyNum)
        );
    }

    /// <summary>A failure fills the wish; a full wish always succeeds.</summary>
    static Refusal Temper(Tables tables, Role role, Piece piece, bool untilRaised)
    {
        uint before = piece.Star;
        return Growth.Times(untilRaised ? MostSteps : 1, () =>
            piece.Star > before
                ? Refusal.WrongState
                : Growth.Take(role, LongHunRules.Star(StarRow(tables, piece, piece.Star + 1), role.Dragon.Level), () =>
                {
                    var next = StarRow(tables, piece, piece.Star + 1)!;
                    if (piece.Wish >= next.FullWishVal || Random.Shared.Next(SureSuccess) < next.LongHunEquipUpStarCostList[0].SuccRate)
                        (piece.Star, piece.Wish) = (piece.Star + 1, 0);
                    else
                        piece.Wish = Math.Min(next.FullWishVal, piece.Wish + next.LongHunEquipUpStarCostList[0].WishVal);
                })
        );
    }

    static Refusal Inlay(Tables tables, Role role, Piece piece, uint stone, uint hole)
    {
        if (
            Row(tables, piece)?.OpenHoleList.ElementAtOrDefault((int)hole - 1) is not { StoneType: not 0 } place
            || role.Dragon.Level < place.OpenLevel
        )
            return Refusal.NotAllowed;
        if (tables.Find<LongHunStoneConfig>(stone)?.Type != place.StoneType)
            return Refusal.NotAllowed;
        return piece.Inlay(role, stone, (byte)hole);
    }

    /// <summary>Always another one than before.</summary>
    static Refusal Engrave(Tables tables, Role role, Piece piece)
    {
        int family = Row(tables, piece)?.MingKeSuitID ?? 0;
        int[] others =
        [
            .. tables
                .Rows<LongHunEquipMingKeSuitCfg>()
                .Where(row => row.MingKeSuitID == family && row.MingKeSuitType != piece.Engraving)
                .Select(row => (int)row.MingKeSuitType),
        ];
        return Growth.Take(role, LongHunRules.Engrave(others.Length == 0 ? null : tables.Find<LongHunEquipMingKeActiveCfg>(family)), () =>
            piece.Engraving = others[Random.Shared.Next(others.Length)]
        );
    }

    static int Extras(Tables tables, Piece piece) => Made(tables, piece)?.ExtraAttrNum ?? 0;

    static List<ExtraAttr> Draw(Tables tables, Piece piece) =>
        Equipment.Draw(tables, Row(tables, piece)?.ExtraAttrLibID ?? 0, Extras(tables, piece));

    static Refusal Decompose(Tables tables, Role role, CSLongHunEquipDecomposeReq q, CSLongHunEquipDecomposeRes reply)
    {
        var pieces = role.Dragon.Pieces.FindAll(piece =>
            piece is { IsWorn: false, IsLocked: false } && q.EquipList.Take(q.EquipCnt).Contains(piece.Gid)
        );
        if (pieces.Count == 0)
            return Refusal.WrongState;
        uint stones = 0,
            back = 0,
            gold = 0;
        List<CSBootyAwardItem> gravers = [];
        foreach (var piece in pieces)
        {
            var first = ReforgeRow(tables, piece, piece.InitQuality, piece.InitPrefix);
            stones += (uint)(first?.DecomposeMoneyNum ?? 0);
            back += (uint)(piece.Souls * tables.Param(FuncIdDef.LongHunEquipReforgeQiHunBackRate));
            gold += (uint)((first?.DecomposeGoldNum ?? 0) + (tables.Find<LongHunEquipUpLevelConfig>(piece.Level)?.DecomposeMoneyNum ?? 0));
            if (piece.Engraving != 0 && tables.Find<LongHunEquipMingKeActiveCfg>(Row(tables, piece)?.MingKeSuitID ?? 0) is { } engraved)
                gravers.Add(
                    new()
                    {
                        AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_GOODS,
                        AwardItemID = (int)engraved.ActiveItemID,
                        AwardItemCnt = (int)engraved.DecomposeFanHuanCnt,
                    }
                );
            foreach (uint stone in piece.Stones.Values)
                role.Add(stone, 1);
            role.Dragon.Pieces.Remove(piece);
            role.Dragon.Changed.Add(piece.Gid);
        }
        // each day has its measure; what reforging has cost comes back beyond it
        uint left = (uint)Math.Max(0, (tables.Find<PlayerExpConfig>(role.Level)?.DailyMaxLongShi ?? 0) - StonesToday(role));
        stones = Math.Min(stones, left);
        role.Counts.Add(FromOldGear, stones);
        var gravings = Rewards.Join(gravers);
        Rewards.Give(role, tables, gravings);
        reply.BootyList = Rewards.List([
            .. Rewards.Money(role, tables, (Stones, stones + back), (CurrencyType.CURRENCY_GOLD, gold)).AwardItem,
            .. gravings,
        ]);
        return Refusal.None;
    }

    const string FromOldGear = "DragonStones";

    static long StonesToday(Role role) => role.Counts.Today(FromOldGear);

    // ---- skills
    static Refusal Teach(Tables tables, Role role, int skill)
    {
        int level = role.Dragon.Skills.GetValueOrDefault(skill);
        LongHunSkillConfig? At(int level) => tables.Find<LongHunSkillConfig>(skill, level);
        return Growth.Take(role, LongHunRules.Skill(At(level), At(level + 1)), () =>
        {
            role.Dragon.Skills[skill] = level + 1;
            if (level == 0 && role.Dragon.Carried.Count < Carries)
                role.Dragon.Carried.Add(skill);
        });
    }

    /// <summary>Those behind it move on.</summary>
    static Refusal Carry(Role role, int skill, int place)
    {
        if (!role.Dragon.Skills.ContainsKey(skill) || place is < 0 or >= Carries)
            return Refusal.WrongState;
        role.Dragon.Carried.Remove(skill);
        role.Dragon.Carried.Insert(Math.Min(place, role.Dragon.Carried.Count), skill);
        if (role.Dragon.Carried.Count > Carries)
            role.Dragon.Carried.RemoveAt(Carries);
        return Refusal.None;
    }

    public static void Equip(Role role, Tables tables, CSLevelActorBaseData fighter) =>
        (fighter.LongHunSkillCnt, fighter.LongHunSkillList) = (
            role.Dragon.Carried.Count,
            [
                .. role.Dragon.Carried.Select(skill => new CSLongHunSkillBaseEntry
                {
                    SkillID = skill,
                    Level = (uint)role.Dragon.Skills[skill],
                }),
            ]
        );

    // ---- what it adds to the hero
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables) =>
        role.Dragon.Pieces.Count == 0 ? Grown(role.Dragon, tables) : Grown(role.Dragon, tables).Concat(Worn(role.Dragon, tables));

    static IEnumerable<ResAttrImpactData> Grown(DragonSoul dragon, Tables tables) =>
        (LevelRow(tables, dragon.Level)?.ImpactData ?? []).Where(attr => attr.DataType != 0);

    static IEnumerable<ResAttrImpactData> Worn(DragonSoul dragon, Tables tables)
    {
        List<Piece> worn = dragon.Pieces.FindAll(piece => piece.IsWorn);
        foreach (var piece in worn)
        {
            var (made, star) = (Made(tables, piece), StarRow(tables, piece, piece.Star));
            var own = LongHunRules.Gives(Row(tables, piece), made?.LevelParam ?? 0, star?.AttrAddRate ?? 0, piece.Level);
            foreach (var attr in own.Concat(piece.Extras.Select(extra => extra.Gives(made?.ReforgeParam ?? 0))))
                yield return attr;
            foreach (uint stone in piece.Stones.Values)
            foreach (var attr in tables.Find<LongHunStoneConfig>(stone)?.ImpactData ?? [])
                yield return attr;
        }
        LongHunEquipMingKeSuitCfg? Suit(Piece piece) =>
            tables.Find<LongHunEquipMingKeSuitCfg>(Row(tables, piece)?.MingKeSuitID ?? 0, piece.Engraving);
        foreach (var same in worn.Where(piece => piece.Engraving != 0).GroupBy(Suit))
        foreach (var step in same.Key?.MingKeSuitActiveCondList ?? [])
            if (step.EquipCnt > 0 && same.Count() >= step.EquipCnt)
                yield return step.Attr;
        if (worn.Count < Places)
            yield break;
        foreach (
            var attr in tables
                .Rows<LongHunEquipQualitySuitConfig>()
                .FirstOrDefault(row =>
                    row.PinJie == worn.Min(piece => Row(tables, piece)?.PinJie) && row.Quality == worn.Min(piece => piece.Quality)
                )
                ?.ImpactData
                ?? []
        )
            yield return attr;
        foreach (
            var attr in tables
                .Rows<LongHunEquipStarLvSuitConfig>()
                .Where(row => row.SuitStarLv <= worn.Min(piece => piece.Star))
                .MaxBy(row => row.SuitStarLv)
                ?.ImpactData
                ?? []
        )
            yield return attr;
    }
}
