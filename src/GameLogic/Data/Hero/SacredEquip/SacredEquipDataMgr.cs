namespace GameLogic;

/// <summary>The role's sacred gear: what he wears of it, what lies in its bag, and its silver.</summary>
public sealed class SacredEquipDataMgr : BaseLogicSys<SacredEquipDataMgr>
{
    sealed class State
    {
        public readonly KeyedList<uint, SacredEquipData> Bag = new(piece => piece.ItemGId),
            Worn = new(piece => piece.ItemGId);
        public CSNotifySacredNormalData Money = new();
        public uint Fight;
    }

    static State Current => PerRole<State>.Now;
    static ISacredEquipUI Told => GameEvent.Get<ISacredEquipUI>();

    // ---- what the server tells
    public void DisposeSacredBagData(CSNotifySacredBagData data)
    {
        // a piece that goes and comes back in one message stays
        if (data.IsAll == 0)
            Current.Bag.Remove(data.DelItemList.Take((int)data.DelItemCnt));
        Current.Bag.Update(data.IsAll != 0, data.ItemList.Take((int)data.ItemCnt).Select(entry => new SacredEquipData(entry)));
        Told.UpdateSacredEquipBagData();
        Told.UpdateSacredEquipBagRedState();
    }

    public void DisposeSacredEquipData(CSNotifySacredEquipData data)
    {
        if (data.IsAll == 0)
            Current.Worn.Remove(data.DelEquipList.Take((int)data.DelEquipCnt));
        Current.Worn.Update(data.IsAll != 0, data.EquipList.Take((int)data.EquipCnt).Select(entry => new SacredEquipData(entry)));
        Current.Fight = data.FightVal;
        Told.UpdateSacredEquipTypeData();
        Told.UpdateSacredEquipBagRedState();
    }

    public void DisposeSacredNormalData(CSNotifySacredNormalData data)
    {
        Current.Money = data;
        Told.UpdateSacredEquipNormalData();
        Told.UpdateSacredEquipBagRedState();
    }

    public int GetCurrencyNumByType(CurrencyType type) =>
        type switch
        {
            CurrencyType.CURRENCY_OTHERWORLDLY_ORE => Current.Money.OtherworldlyOre,
            CurrencyType.CURRENCY_HELMET_ENHANCE_SCROLL => Current.Money.HelmetEnhanceScroll,
            CurrencyType.CURRENCY_EARRING_ENHANCE_SCROLL => Current.Money.EarringEnhanceScroll,
            CurrencyType.CURRENCY_GLOVES_ENHANCE_SCROLL => Current.Money.GlovesEnhanceScroll,
            CurrencyType.CURRENCY_BELT_ENHANCE_SCROLL => Current.Money.BeltEnhanceScroll,
            _ => 0,
        };

    // ---- pieces
    public uint Fight => Current.Fight;

    public SacredEquipData? GetSacredEquipDataById(uint gid) => Current.Worn[gid];

    public SacredEquipData? GetSacredEquipDataByType(SacredTypeDefine type) => Current.Worn.FirstOrDefault(piece => piece.Type == type);

    public SacredEquipData? Find(uint gid) => Current.Worn[gid] ?? Current.Bag[gid];

    public List<SacredEquipData> GetWorn() => [.. Current.Worn.OrderBy(piece => piece.Type)];

    /// <summary>News first, then the best.</summary>
    public IEnumerable<SacredEquipData> GetBag() =>
        Current.Bag.OrderBy(piece => (!piece.IsNew, -piece.PinJie, -(int)piece.Quality, piece.Type, piece.ItemGId));

    // ---- red dots
    /// <summary>A hole that is open, and a stone that fits and is better than what it holds.</summary>
    public bool CheckEquipInlayRed(SacredEquipData piece) =>
        Game.IsOpen(FuncType.FUNC_TYPE_SACRED_STONE)
        && piece.OpenHoleCfg.Where((hole, i) => piece.Level >= hole.OpenLevel && HasBetterStone(hole, piece.StoneIn(i + 1))).Any();

    public bool CheckCanStronger(SacredEquipData piece) => Game.Can(piece.LevelUp) || Game.Can(piece.Reforge) || CheckEquipInlayRed(piece);

    public bool GetBagEquipRedState() =>
        Game.IsOpen(FuncType.FUNC_TYPE_SACRED_EQUIP)
        && (Current.Bag.Any(piece => piece.CanReplace()) || Current.Worn.Any(CheckCanStronger));

    /// <summary>Pieces come out of these. The first can be had by everybody.</summary>
    internal static readonly uint[] Bundles = [232301, 232303, 232304];

    internal static bool HasBundle =>
        Game.IsOpen(FuncType.FUNC_TYPE_SACRED_EQUIP) && Array.Exists(Bundles, static bundle => Game.Have(bundle) > 0);

    /// <summary>Until he has looked at it.</summary>
    public bool HasNewPiece => Current.Bag.Any(piece => piece.IsNew);

    public bool HasBetterStone(SacredEquipOpenHoleConfig hole, uint inside)
    {
        int level = SacredEquipCfgMgr.Instance.GetSacredStoneCfg(inside)?.Level ?? 0;
        return StonesFor(hole).Exists(stone => stone.Level > level);
    }

    public static List<SacredStoneConfig> StonesFor(SacredEquipOpenHoleConfig hole) =>
        Game.Me?.EquipData.GetSacredStoneConfigsByStoneType((SacredStoneType)hole.StoneType) ?? [];
}
