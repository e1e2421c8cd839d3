using LocalServer.Players;

namespace LocalServer.Features;

/// <summary>Wearing equipment and making it better.</summary>
static class Equipment
{
    const int Prefixes = 4,
        Qualities = 8,
        TenLevels = 10,
        MostSteps = 100;
    const uint SureSuccess = 10000;

    public static void Register(Game game)
    {
        game.Open(
            FuncType.FUNC_TYPE_EQUIP,
            FuncType.FUNC_TYPE_DUANZAO,
            FuncType.FUNC_TYPE_EQUIP_DECOMPOSE,
            FuncType.FUNC_TYPE_EQUIP_FARAME_FASHION,
            FuncType.FUNC_TYPE_EQUIP_REFINEMENT,
            FuncType.FUNC_TYPE_STONE_COMPOUND,
            FuncType.FUNC_TYPE_EQUIP_HORSESKILL_COMPOSE
        );
        game.Rule<CSWearEquipReq, CSWearEquipRes>(
            (player, role, q, reply) => Wear(player.Server.Tables, role, reply.ItemGID = q.ItemGID, reply)
        );
        game.Rule<CSUnWearEquipReq, CSUnWearEquipRes>(
            (_, role, q, reply) => OnPiece(role, reply.ItemGID = q.ItemGID, piece => Growth.Set(piece.IsWorn, () => piece.IsWorn = false))
        );
        game.Rule<CSUpEquipLevelReq, CSUpEquipLevelRes>(
            (player, role, q, reply) =>
                OnPiece(role, reply.ItemGID = q.ItemGID, piece => LevelUp(player.Server.Tables, role, piece, q.IsTen != 0 ? TenLevels : 1))
        );
        game.Rule<CSEquipReforgeReq, CSEquipReforgeRes>(
            (player, role, q, reply) => OnPiece(role, reply.ItemGID = q.ItemGID, piece => Reforge(player.Server.Tables, role, piece))
        );
        game.Rule<CSEquipInlayReq, CSEquipInlayRes>(
            (player, role, q, reply) =>
                OnPiece(role, reply.ItemGID = q.ItemGID, piece =>
                    Inlay(player.Server.Tables, role, piece, reply.InlayStoneGID = q.StoneGID, q.HoleID)
                )
        );
        game.Rule<CSEquipRemoveStoneReq, CSEquipRemoveStoneRes>(
            (_, role, q, reply) => OnPiece(role, reply.ItemGID = q.ItemGID, piece => piece.TakeOut(role, q.EquipHoleID))
        );
        game.Rule<CSEquipLockReq, CSEquipLockRes>(
            (_, role, q, _) => OnPiece(role, q.ItemGID, piece => Growth.Set(true, () => piece.IsLocked = true))
        );
        game.Rule<CSEquipUnLockReq, CSEquipUnLockRes>(
            (_, role, q, _) => OnPiece(role, q.ItemGID, piece => Growth.Set(true, () => piece.IsLocked = false))
        );
        game.Rule<CSEquipXilianReq, CSEquipXilianRes>(
            (player, role, q, reply) => OnPiece(role, reply.ItemGID = q.ItemGID, piece => Refine(player.Server.Tables, role, piece))
        );
        game.Rule<CSDealXilianResultReq, CSDealXilianResultRes>(
            (_, role, q, reply) => OnPiece(role, reply.ItemGID = q.ItemGID, piece => Decide(piece, q.Agree != 0))
        );
        game.Rule<CSEquipUpStarLvReq, CSEquipUpStarLvRes>((player, role, q, reply) => OnPiece(role, reply.ItemGID = q.ItemGID, piece =>
                {
                    reply.OldStarLv = piece.Star;
                    return RaiseStar(player.Server.Tables, role, piece, q.UseItemID, q.IsAuto != 0);
                }));
        game.Rule<CSEquipDecomposeReq, CSEquipDecomposeRes>((player, role, q, reply) => Decompose(player, role, q, reply));
        game.Rule<CSEquipItemReadReq, CSEquipItemReadRes>(
            (_, role, q, _) => OnPiece(role, (uint)q.ItemGID, piece => Growth.Set(true, () => piece.IsNew = false))
        );
        game.Rule<CSEquipItemAllReadReq, CSEquipItemAllReadRes>(
            (_, role, _, _) =>
            {
                foreach (var piece in role.Pieces.Where(piece => piece.IsNew))
                {
                    piece.IsNew = false;
                    role.Changed(piece);
                }
                return Refusal.None;
            }
        );
    }

    static Refusal OnPiece(Role role, uint gid, Func<Piece, Refusal> rule)
    {
        if (role.PieceOf(gid) is not { } piece)
            return Refusal.WrongState;
        var refusal = rule(piece);
        if (refusal == Refusal.None)
            role.Changed(piece);
        return refusal;
    }

    static EquipConfig RowOf(Tables tables, Piece piece) => tables.Get<EquipConfig>(piece.Id);

    /// <summary>How far a piece may be raised. One that took over more keeps it for better times.</summary>
    public static uint MostLevel(Tables tables, EquipConfig row, Piece piece) =>
        tables.Find<EquipMaxUpLevelConfig>(row.PinJie, piece.Quality)?.MaxLevel ?? 0;

    /// <summary>
    /// What was worn there before goes into the bag. Nothing that was
    /// paid for is lost: the two swap levels, and the stones move on.
    /// </summary>
    static Refusal Wear(Tables tables, Role role, uint gid, CSWearEquipRes reply) => OnPiece(role, gid, piece =>
        {
            var row = RowOf(tables, piece);
            if (piece.IsWorn)
                return Refusal.WrongState;
            if (role.Level < row.WearMinLv)
                return Refusal.NotAllowed;
            foreach (var other in role.Worn.Where(other => RowOf(tables, other).Type == row.Type).ToList())
            {
                (other.IsWorn, other.Level, piece.Level) = (false, Math.Min(piece.Level, other.Level), Math.Max(piece.Level, other.Level));
                foreach (var (hole, stone) in other.Stones)
                    if (piece.Stones.ContainsKey(hole) || !Fits(tables, row, piece, hole, stone))
                    {
                        role.Add(stone, 1);
                        reply.StoneRmvToBag = 1;
                    }
                    else
                        piece.Stones[hole] = stone;
                other.Stones.Clear();
                role.Changed(other);
            }
            (piece.IsWorn, piece.IsNew) = (true, false);
            return Refusal.None;
        });

    static Refusal LevelUp(Tables tables, Role role, Piece piece, int times)
    {
        var row = RowOf(tables, piece);
        uint most = MostLevel(tables, row, piece),
            before = piece.Level;
        for (int i = 0; i < times; i++)
        {
            if (piece.Level >= most || tables.Find<EquipUpLevelConfig>(row.Type, piece.Level) is not { } cost)
                return piece.Level > before ? Refusal.None : Refusal.NotAllowed;
            if (!role.Pay((CurrencyType)cost.MoneyType, cost.MoneyNum))
                return piece.Level > before ? Refusal.None : Refusal.NotEnough;
            piece.Level++;
        }
        return Refusal.None;
    }

    static EquipReforgeConfig? ReforgeRow(Tables tables, Piece piece)
    {
        var row = RowOf(tables, piece);
        return tables.Find<EquipReforgeConfig>(row.PinJie, piece.Quality, piece.Prefix);
    }

    /// <summary>Up to the next prefix; after the best one comes the next quality.</summary>
    static Refusal Reforge(Tables tables, Role role, Piece piece)
    {
        if (ReforgeRow(tables, piece) is not { } cost || role.Level < cost.MinPlayerLv || piece is { Quality: Qualities, Prefix: Prefixes })
            return Refusal.NotAllowed;
        if (!role.Pay((CurrencyType)cost.MoneyType, cost.MoneyNum))
            return Refusal.NotEnough;
        piece.Souls += cost.MoneyNum;
        (piece.Quality, piece.Prefix) =
            piece.Prefix < Prefixes ? (piece.Quality, (byte)(piece.Prefix + 1)) : ((byte)(piece.Quality + 1), (byte)1);
        return Refusal.None;
    }

    // ---- stones
    static bool Fits(Tables tables, EquipConfig row, Piece piece, uint hole, uint stone) =>
        hole >= 1
        && hole <= row.OpenHoleList.Length
        && row.OpenHoleList[hole - 1] is { StoneType: not 0 } place
        && piece.Level >= place.OpenLevel
        && tables.Find<StoneConfig>(stone)?.Type == place.StoneType;

    static Refusal Inlay(Tables tables, Role role, Piece piece, uint stone, uint hole)
    {
        if (!Fits(tables, RowOf(tables, piece), piece, hole, stone))
            return Refusal.NotAllowed;
        return piece.Inlay(role, stone, (byte)hole);
    }

    // ---- extra attributes
    public static List<ExtraAttr> Draw(Tables tables, Piece piece) =>
        Draw(
            tables,
            RowOf(tables, piece).ExtraAttrLibID,
            tables.Find<EquipPrefixParamConfig>(piece.Quality, piece.Prefix)?.ExtraAttrNum ?? 0
        );

    /// <param name="plan">Which attributes there are.</param>
    public static List<ExtraAttr> Draw(Tables tables, int plan, int count) =>
        [
            .. Lot.Draw(tables.Rows<ExtraAttrCfg>().Where(row => row.PlanID == plan), count, row => (uint)row.Weight)
                .Select(row => row.ImpactData)
                .Select(attr => new ExtraAttr(
                    attr.ZhaoShiID,
                    (byte)attr.DataType,
                    (byte)attr.AddType,
                    attr.Value * (0.8f + 0.4f * Random.Shared.NextSingle())
                )),
        ];

    static Refusal Refine(Tables tables, Role role, Piece piece)
    {
        if (ReforgeRow(tables, piece) is not { } cost || Draw(tables, piece) is not { Count: > 0 } drawn)
            return Refusal.NotAllowed;
        if (!role.Pay((CurrencyType)cost.XiLianMoneyType, cost.XiLianMoneyNum))
            return Refusal.NotEnough;
        piece.Refined = drawn;
        return Refusal.None;
    }

    static Refusal Decide(Piece piece, bool take)
    {
        if (piece.Refined == null)
            return Refusal.WrongState;
        if (take)
            piece.Extras = piece.Refined;
        piece.Refined = null;
        return Refusal.None;
    }

    // ---- stars
    /// <summary>A failure fills the wish; a full wish always succeeds.</summary>
    /// <param name="untilRaised">Goes on while material and money last.</param>
    static Refusal RaiseStar(Tables tables, Role role, Piece piece, uint material, bool untilRaised)
    {
        var pos = RowOf(tables, piece).Type;
        if (tables.Find<EquipUpStarLvConfig>(pos, piece.Star + 1) is not { } next || role.Level < next.MinPlayerLv)
            return Refusal.NotAllowed;
        if (next.EquipUpStarCostList.FirstOrDefault(cost => cost.ItemID == material && cost.ItemCnt > 0) is not { } use)
            return Refusal.NotAllowed;
        for (int step = 0; step < (untilRaised ? MostSteps : 1); step++)
        {
            if (!role.Pay(material, use.ItemCnt, (CurrencyType)next.CostMoneyType, next.CostMoneyCnt))
                return step > 0 ? Refusal.None : Refusal.NotEnough;
            if (piece.Wish >= next.FullWishVal || Random.Shared.Next((int)SureSuccess) < use.SuccRate)
            {
                (piece.Star, piece.Wish) = (piece.Star + 1, 0);
                return Refusal.None;
            }
            piece.Wish = Math.Min(next.FullWishVal, piece.Wish + use.WishVal);
        }
        return Refusal.None;
    }

    // ---- taking apart
    const string Souls = "GearSouls";

    /// <summary>Won from old gear since the day began.</summary>
    public static long SoulsToday(Role role) => role.Counts.Today(Souls);

    /// <summary>As it was found: what reforging made of it counts by itself.</summary>
    static EquipReforgeConfig? FirstReforgeRow(Tables tables, Piece piece)
    {
        var row = RowOf(tables, piece);
        return tables.Find<EquipReforgeConfig>(row.PinJie, piece.InitQuality, piece.InitPrefix);
    }

    static Refusal Decompose(Player player, Role role, CSEquipDecomposeReq q, CSEquipDecomposeRes reply)
    {
        var tables = player.Server.Tables;
        var pieces = q
            .EquipList.Take(q.EquipCnt)
            .Distinct()
            .Select(role.PieceOf)
            .OfType<Piece>()
            .Where(piece => piece is { IsWorn: false, IsLocked: false })
            .ToList();
        if (pieces.Count == 0)
            return Refusal.WrongState;
        uint souls = 0,
            back = 0,
            gold = 0;
        foreach (var piece in pieces)
        {
            souls += (uint)(FirstReforgeRow(tables, piece)?.DecomposeMoneyNum ?? 0);
            back += (uint)(piece.Souls * tables.Param(FuncIdDef.EquipReforgeQiHunBackRate));
            gold += (uint)(
                (FirstReforgeRow(tables, piece)?.DecomposeGoldNum ?? 0)
                + (tables.Find<EquipUpLevelConfig>(RowOf(tables, piece).Type, piece.Level)?.DecomposeMoneyNum ?? 0)
            );
            foreach (uint stone in piece.Stones.Values)
                role.Add(stone, 1);
            role.Remove(piece);
        }
        // each day has its measure; what reforging has cost comes back beyond it
        uint left = (uint)Math.Max(0, (tables.Find<PlayerExpConfig>(role.Level)?.DailyMaxHunQi ?? 0) - SoulsToday(role));
        souls = Math.Min(souls, left);
        role.Counts.Add(Souls, souls);
        souls += back;
        reply.BootyList = Rewards.Money(role, tables, (CurrencyType.CURRENCY_EQUIP_QIHUN, souls), (CurrencyType.CURRENCY_GOLD, gold));
        player.Push(new CSBootyNotifyRes { BootyList = reply.BootyList });
        return Refusal.None;
    }
}
