using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Sacred gear: four pieces beside the ordinary ones, raised, reforged, set with stones, and taken apart again.</summary>
static class SacredEquip
{
    const int ExtraPlan = 32,
        MostLevels = 10;
    const CurrencyType Ore = CurrencyType.CURRENCY_OTHERWORLDLY_ORE;

    public static void Register(Game game)
    {
        game.Open(FuncType.FUNC_TYPE_SACRED_EQUIP, FuncType.FUNC_TYPE_SACRED_STONE);
        game.Entered += player => Tell(player, whole: true);
        game.Answered += player =>
        {
            if (player.Role is { Sacred.Changed.Count: > 0 })
                Tell(player, whole: false); // chests hold some, too
        };
        game.Changed += player =>
        {
            const int kinds = CurrencyType.CURRENCY_BELT_ENHANCE_SCROLL - Ore + 1;
            Span<long> held = stackalloc long[kinds];
            for (int i = 0; i < kinds; i++)
                held[i] = player.Role!.Held(Ore + i);
            if (player.Role!.HasNews("sacred ores", held))
                TellOre(player);
        };

        var rules = new Growth(game, FuncType.FUNC_TYPE_SACRED_EQUIP, player => Tell(player, whole: false));
        rules.On<CSWearSacredEquipReq, CSWearSacredEquipRes>(
            (tables, role, q, reply) => role.Sacred.On(reply.ItemGID = q.ItemGID, piece => Wear(tables, role, piece))
        );
        rules.On<CSUnWearSacredEquipReq, CSUnWearSacredEquipRes>(
            (_, role, q, reply) => role.Sacred.On(reply.ItemGID = q.ItemGID, piece => Growth.Set(piece.IsWorn, () => piece.IsWorn = false))
        );
        rules.On<CSUpSacredEquipLevelReq, CSUpSacredEquipLevelRes>(
            (tables, role, q, reply) =>
                role.Sacred.On(reply.ItemGID = q.ItemGID, piece => Raise(tables, role, piece, Math.Clamp(q.Times, 1, MostLevels)))
        );
        rules.On<CSSacredEquipReforgeReq, CSSacredEquipReforgeRes>(
            (tables, role, q, reply) => role.Sacred.On(reply.ItemGID = q.ItemGID, piece => Reforge(tables, role, piece))
        );
        rules.On<CSSacredEquipLockOperateReq, CSSacredEquipLockOperateRes>(
            (_, role, q, _) => role.Sacred.On(q.ItemGID, piece => Growth.Set(true, () => piece.IsLocked = q.Operate != 0))
        );
        rules.On<CSSacredIconClickReq, CSSacredIconClickRes>(
            (_, role, q, _) => role.Sacred.On(q.ItemGID, piece => Growth.Set(true, () => piece.IsNew = false))
        );
        rules.On<CSSacredEquipDecomposeReq, CSSacredEquipDecomposeRes>(Decompose);

        var stones = new Growth(game, FuncType.FUNC_TYPE_SACRED_STONE, player => Tell(player, whole: false));
        stones.On<CSSacredEquipInlayReq, CSSacredEquipInlayRes>(
            (tables, role, q, _) => role.Sacred.On(q.ItemGID, piece => Inlay(tables, role, piece, q.StoneGID, q.HoleID))
        );
        stones.On<CSSacredEquipRemoveStoneReq, CSSacredEquipRemoveStoneRes>(
            (_, role, q, _) => role.Sacred.On(q.ItemGID, piece => piece.TakeOut(role, q.EquipHoleID))
        );
    }

    // ---- rows
    static SacredEquipConfig? Row(Tables tables, Piece piece) => tables.Find<SacredEquipConfig>(piece.Id);

    static SacredEquipPrefixParamConfig? Made(Tables tables, Piece piece) =>
        tables.Find<SacredEquipPrefixParamConfig>(piece.Quality, piece.Prefix);

    static SacredEquipUpLevelConfig? LevelRow(Tables tables, SacredEquipConfig? piece, uint level) =>
        tables.Rows<SacredEquipUpLevelConfig>().FirstOrDefault(row => row.Type == piece?.Type && row.Level == level);

    static SacredReforgeDecomposeConfig? ReforgeRow(Tables tables, SacredEquipConfig? piece, byte quality, byte prefix) =>
        tables
            .Rows<SacredReforgeDecomposeConfig>()
            .FirstOrDefault(row => row.PinJie == piece?.PinJie && row.Quality == quality && row.Prefix == prefix);

    // ---- what the client hears
    static void Tell(Player player, bool whole)
    {
        var (role, tables) = (player.Role!, player.Server.Tables);
        var mine = role.Sacred;
        List<Piece> changed = whole ? mine.Pieces : mine.Pieces.FindAll(piece => mine.Changed.Contains(piece.Gid));
        uint[] gone = whole ? [] : [.. mine.Changed.Where(gid => !mine.Pieces.Exists(piece => piece.Gid == gid))];
        List<CSSacredItemEntry> worn = [.. changed.Where(piece => piece.IsWorn).Select(Entry)],
            bag = [.. changed.Where(piece => !piece.IsWorn).Select(Entry)];
        uint[] leftBag = whole ? [] : [.. gone, .. worn.Select(piece => piece.ItemGID)],
            takenOff = whole ? [] : [.. bag.Select(piece => piece.ItemGID).Where(gid => mine.LastWorn.Contains(gid))];
        byte all = (byte)(whole ? 1 : 0);
        foreach (var (i, part) in bag.Chunk(RoleBlocks.BagPart).DefaultIfEmpty([]).Index())
            player.Push(
                new CSNotifySacredBagData
                {
                    IsAll = i == 0 ? all : (byte)0,
                    ItemList = part,
                    DelItemList = i == 0 ? leftBag : [],
                }
            );
        player.Push(
            new CSNotifySacredEquipData
            {
                IsAll = all,
                FightVal = (uint)Attributes.Worth(tables, Bonuses(role, tables)),
                EquipList = worn,
                DelEquipList = takenOff,
            }
        );
        if (whole)
            TellOre(player);
        mine.Changed.Clear();
        mine.LastWorn = [.. mine.Pieces.Where(piece => piece.IsWorn).Select(piece => piece.Gid)];
    }

    /// <summary>What others see of it.</summary>
    public static CSSacredEquipShowData Worn(Role role, Tables tables)
    {
        CSSacredItemEntry[] worn = [.. role.Sacred.Pieces.Where(piece => piece.IsWorn).Select(Entry)];
        return new() { FightVal = (uint)Attributes.Worth(tables, Bonuses(role, tables)), EquipList = worn };
    }

    static void TellOre(Player player)
    {
        int Held(CurrencyType type) => (int)player.Role!.Held(type);
        player.Push(
            new CSNotifySacredNormalData
            {
                OtherworldlyOre = Held(Ore),
                HelmetEnhanceScroll = Held(CurrencyType.CURRENCY_HELMET_ENHANCE_SCROLL),
                EarringEnhanceScroll = Held(CurrencyType.CURRENCY_EARRING_ENHANCE_SCROLL),
                GlovesEnhanceScroll = Held(CurrencyType.CURRENCY_GLOVES_ENHANCE_SCROLL),
                BeltEnhanceScroll = Held(CurrencyType.CURRENCY_BELT_ENHANCE_SCROLL),
            }
        );
    }

    static CSSacredItemEntry Entry(Piece piece) =>
        new()
        {
            ItemGID = piece.Gid,
            ItemID = piece.Id,
            Level = (int)piece.Level,
            Quality = piece.Quality,
            Prefix = piece.Prefix,
            InitQuality = piece.InitQuality,
            InitPrefix = piece.InitPrefix,
            UpQualityConsume = (uint)piece.Souls,
            LockStatus = (byte)(piece.IsLocked ? 1 : 0),
            IsNew = (byte)(piece.IsNew ? 1 : 0),
            EquipHoleStone = [.. piece.Stones.Select(stone => new CSSacredEquipHoleStone { HoleID = stone.Key, StoneID = stone.Value })],
            ExtraAttrData = RoleBlocks.Extras(piece.Extras),
        };

    // ---- gear
    /// <param name="booty">Names place, grade and quality.</param>
    public static void Add(Role role, Tables tables, uint booty)
    {
        if (tables.Find<SacredEquipBootyConfig>(booty) is not { } row)
            return;
        var (quality, prefix) = ((byte)row.Quality, (byte)row.Prefix);
        var piece = new Piece
        {
            Id = row.EquipID,
            Level = (uint)Math.Max(1, row.Level),
            Quality = quality,
            InitQuality = quality,
            Prefix = prefix,
            InitPrefix = prefix,
            IsNew = true,
        };
        piece.Extras = Equipment.Draw(tables, ExtraPlan, Made(tables, piece)?.EntryAttrNum ?? 0);
        role.Sacred.Add(piece);
    }

    static Refusal Wear(Tables tables, Role role, Piece piece) =>
        role.Sacred.Wear(piece, role.Level, worn => Row(tables, worn) is { } row ? (row.Type, row.WearMinLv) : null);

    static Refusal Raise(Tables tables, Role role, Piece piece, int times)
    {
        var row = Row(tables, piece);
        var most = tables
            .Rows<SacredEquipMaxUpLevelConfig>()
            .FirstOrDefault(most => most.PinJie == row?.PinJie && most.Quality == piece.Quality);
        return Growth.Times(times, () =>
            Growth.Take(
                role,
                SacredEquipSteps.Level(LevelRow(tables, row, piece.Level), LevelRow(tables, row, piece.Level + 1), most),
                () => piece.Level++
            )
        );
    }

    static Refusal Reforge(Tables tables, Role role, Piece piece)
    {
        var (quality, prefix) = LongHunRules.AfterReforging(piece.Quality, piece.Prefix);
        var (row, cost) = (Row(tables, piece), ReforgeRow(tables, Row(tables, piece), piece.Quality, piece.Prefix));
        return Growth.Take(role, SacredEquipSteps.Reforge(cost, ReforgeRow(tables, row, quality, prefix)), () =>
            (piece.Quality, piece.Prefix, piece.Souls) = (quality, prefix, piece.Souls + (int)cost!.MoneyNum)
        );
    }

    static Refusal Inlay(Tables tables, Role role, Piece piece, uint stone, uint hole)
    {
        if (SacredEquipSteps.Holes(Row(tables, piece)).ElementAtOrDefault((int)hole - 1) is not { } place || piece.Level < place.OpenLevel)
            return Refusal.NotAllowed;
        if (tables.Find<SacredStoneConfig>(stone)?.Type != place.StoneType)
            return Refusal.NotAllowed;
        return piece.Inlay(role, stone, (byte)hole);
    }

    /// <summary>What is worn or locked stays.</summary>
    static Refusal Decompose(Tables tables, Role role, CSSacredEquipDecomposeReq q, CSSacredEquipDecomposeRes reply)
    {
        var pieces = role.Sacred.Pieces.FindAll(piece =>
            piece is { IsWorn: false, IsLocked: false } && q.EquipList.Take(q.EquipCnt).Contains(piece.Gid)
        );
        if (pieces.Count == 0)
            return Refusal.WrongState;
        uint ore = 0,
            gold = 0;
        foreach (var piece in pieces)
        {
            var row = Row(tables, piece);
            var first = ReforgeRow(tables, row, piece.InitQuality, piece.InitPrefix);
            ore +=
                (first?.DecomposeMoneyNum ?? 0)
                + (uint)(piece.Souls * tables.Param(FuncIdDef.SacredEquipReforgeBackRate))
                + (LevelRow(tables, row, piece.Level)?.Consume.ElementAtOrDefault(1)?.DecomposeMoneyNum ?? 0);
            gold += first?.DecomposeGoldNum ?? 0;
            foreach (uint stone in piece.Stones.Values)
                role.Add(stone, 1);
            role.Sacred.Pieces.Remove(piece);
            role.Sacred.Changed.Add(piece.Gid);
        }
        reply.BootyList = Rewards.Money(role, tables, (Ore, ore), (CurrencyType.CURRENCY_GOLD, gold));
        return Refusal.None;
    }

    // ---- what it adds to the hero
    public static IEnumerable<ResAttrImpactData> Bonuses(Role role, Tables tables)
    {
        if (role.Sacred.Pieces.Count == 0)
            yield break;
        List<Piece> worn = role.Sacred.Pieces.FindAll(piece => piece.IsWorn);
        foreach (var piece in worn)
        {
            var row = Row(tables, piece);
            var series = tables
                .Rows<SacredEquipSeriesConfig>()
                .FirstOrDefault(next =>
                    next.PinJie == row?.PinJie
                    && next.SerialNumber == row.SerialNumber
                    && next.Quality == piece.Quality
                    && next.Type == row.Type
                );
            var own = SacredEquipSteps.Gives(row, LevelRow(tables, row, piece.Level), series, Made(tables, piece)?.BaseAttrAddRate ?? 0);
            foreach (var attr in own.Concat(piece.Extras.Select(extra => extra.Gives())))
                yield return attr;
            foreach (uint stone in piece.Stones.Values)
                if (tables.Find<SacredStoneConfig>(stone) is { } set)
                    foreach (var attr in set.ImpactData.Concat(set.SpecialImpactData))
                        yield return attr;
        }
        foreach (var same in worn.GroupBy(piece => Row(tables, piece)?.SuitID))
        foreach (var step in tables.Find<SacredEquipSuitConfig>(same.Key ?? 0)?.SuitActiveList ?? [])
            if (step.Num > 0 && same.Count() >= step.Num)
                yield return step.ImpactData;
    }
}
