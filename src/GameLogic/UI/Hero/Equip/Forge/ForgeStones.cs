namespace GameLogic;

/// <summary>Six holes for stones; levels open them.</summary>
public sealed partial class EquipForgeInlayPage : ForgePage
{
    static readonly Door s_compose = Door.To<StoneCompoundUI>();

    static PlayerEquipData Gear => Game.Me!.EquipData;

    protected override void Refresh(GoodsInfo piece)
    {
        var holes = piece
            .ConfigData?.EquipCfg?.OpenHoleList.Select((hole, i) => (Id: (uint)i + 1, Row: hole))
            .Where(hole => hole.Row.StoneType != 0)
            .ToList()
            ?? [];
        var weakest = holes
            .GroupBy(hole => hole.Row.StoneType)
            .Select(kind => kind.Select(hole => (hole.Id, Stone: StoneIn(piece, hole.Id))).ToList())
            .Where(kind => kind.TrueForAll(hole => hole.Stone != 0))
            .Select(kind => kind.MinBy(hole => QualityOf(hole.Stone)).Id)
            .ToHashSet();
        m_holes.Fill(holes, (cell, hole) =>
        {
            uint stone = StoneIn(piece, hole.Id);
            bool red =
                stone == 0
                    ? Gear.CheckCanInlayByDataAndHoleID(piece, hole.Id)
                    : weakest.Contains(hole.Id) && Gear.CheckBagHaveHigherQualituStone(QualityOf(stone), (uint)hole.Row.StoneType);
            cell.Set(piece, hole.Id, hole.Row, stone, red);
        });
        m_btnToCompose.Show(Game.IsOpen(FuncType.FUNC_TYPE_STONE_COMPOUND) && s_compose.Exists());
        m_dot.Show(Gear.CheckCanCompoundByType(ComposeType.StoneCompose));
    }

    static uint StoneIn(GoodsInfo piece, uint hole) => piece.EquipHoleStone.LastOrDefault(stone => stone.HoleID == hole)?.StoneID ?? 0;

    static int QualityOf(uint stone) => ItemConfigMgr.Instance.GetGoodsConfig((int)stone)?.Quality ?? 0;

    void OnClickToComposeBtn() => s_compose.Open();
}

/// <summary>A hole: locked, free, or with its stone.</summary>
public sealed partial class EquipStoneItem : UIWindowWidget
{
    uint m_piece,
        m_hole;

    public void Set(GoodsInfo piece, uint hole, EquipOpenHoleConfig row, uint stone, bool red)
    {
        (m_piece, m_hole) = (piece.ItemGID, hole);
        bool open = piece.Level >= row.OpenLevel;
        m_goStone.Show(stone != 0);
        m_goFree.Show(stone == 0 && open);
        m_goLocked.Show(stone == 0 && !open);
        m_textLocked.Set(ID_LABEL_EQUIP_UNLOCK_LEVEL, row.OpenLevel);
        m_textFree.Set(StoneWords.Kind((StoneType)row.StoneType));
        m_dot.Show(red);
        if (stone != 0 && ItemConfigDataMgr.Instance.GetItemConfig(stone) is { } goods)
        {
            m_imgStone.Set(goods.IconName);
            m_textName.Set(goods.ItemName);
            m_textName.SetQuality((ColorQuality)goods.Quality);
            m_textValue.Set(StoneWords.Effect(stone));
        }
        Click(stone == 0 && !open ? null : () => Choose((StoneType)row.StoneType, stone));
    }

    /// <summary>Who has no other stone for it reads about the one that is set, or is told where some are sold.</summary>
    void Choose(StoneType type, uint stone)
    {
        if (Game.Me?.EquipData.GetStoneConfigsByStoneType(type).Count > 0)
            Ui.Open<EquipChooseStoneUI>(window => window.Init((uint)type, m_hole, m_piece));
        else if (stone != 0)
            Ui.ShowItem(stone);
        else
            GameEvent.Get<IEquipUI>().ShowNoStoneTips();
    }

    void OnClickTakeBtn() => EquipNetMgr.Instance.EquipRemoveStoneReq(m_piece, m_hole);
}

static class StoneWords
{
    static readonly string[] s_kinds = ["", "赤石|Red stone", "青石|Blue stone", "黄石|Yellow stone", "玄石|Black stone"];

    public static string Kind(StoneType type) => (uint)type < s_kinds.Length ? UiCaptions.Translate(s_kinds[(int)type]) : "";

    /// <summary>What a stone or stamp of any kind adds.</summary>
    public static List<ResAttrImpactData> Attributes(uint stone)
    {
        IEnumerable<ResAttrImpactData> all = ItemConfigMgr.Instance.GetStoneCfg(stone)?.ImpactData
            ?? LongHunConfigMgr.Instance.GetLongHunStoneCfg(stone)?.ImpactData
            ?? GalaxyConfigMgr.Instance.GetGalaxyStoneAttrConfig(stone)?.AttrList
            ?? [];
        if (SacredEquipCfgMgr.Instance.GetSacredStoneCfg(stone) is { } sacred)
            all = [.. sacred.ImpactData, .. sacred.SpecialImpactData];
        else if (BianShenConfigMgr.Instance.GetBianShenStoneAttrCfg(stone) is { } stamp)
            all = [.. stamp.AttrList, .. stamp.SpecialAttrList];
        return [.. all.Where(attr => attr is { DataType: not 0, Value: > 0 })];
    }

    /// <summary>All that it adds, in one line.</summary>
    public static string Effect(uint stone) =>
        string.Join(
            "  ",
            Attributes(stone)
                .Select(attr => $"{AttrDataConfigMgr.Instance.GetAttributeNameByAttrId((int)attr.DataType)} +{Ui.AttrValue(attr)}")
        );
}

/// <summary>The stones of the bag that fit into a hole.</summary>
public sealed partial class EquipChooseStoneUI : PanelWindow
{
    uint m_type,
        m_hole,
        m_piece;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(uint type, uint hole, uint piece)
    {
        (m_type, m_hole, m_piece) = (type, hole, piece);
        RefreshLater();
    }

    public override void Refresh() =>
        m_rows.Fill(Game.Me?.EquipData.GetStoneConfigsByStoneType((StoneType)m_type).OrderByDescending(row => row.Level), (row, stone) =>
            row.Set(stone.ItemID, () => Inlay(stone.ItemID))
        );

    void Inlay(uint stone)
    {
        if (Game.Me?.EquipData.GetStackOf(stone) is > 0 and var stack)
            EquipNetMgr.Instance.EquipInlayReq(m_piece, stack, m_hole);
        Dismiss();
    }
}

/// <summary>A stone of the bag.</summary>
public sealed partial class StoneRow : UIWindowWidget
{
    Action? m_inlay;

    internal void Set(uint stone, Action inlay)
    {
        m_inlay = inlay;
        var goods = ItemConfigDataMgr.Instance.GetItemConfig(stone);
        m_cell.InitItem(stone, (int)Game.Have(stone), BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_cell.Click(() => Ui.ShowItem(stone));
        m_textName.Set(goods?.ItemName ?? "");
        m_textName.SetQuality((ColorQuality)(goods?.Quality ?? 1));
        m_textValue.Set(StoneWords.Effect(stone));
    }

    void OnClickInlayBtn() => m_inlay?.Invoke();
}
