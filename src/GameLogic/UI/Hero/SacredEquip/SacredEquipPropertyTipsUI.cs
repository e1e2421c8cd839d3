using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A piece, and to its left the one that is worn in its place.</summary>
public sealed partial class SacredEquipPropertyTipsUI : UIWindow
{
    uint m_gid;
    (SacredEquipData Piece, IReadOnlyCollection<SacredEquipData> Worn)? m_others;

    static SacredEquipDataMgr Mine => SacredEquipDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(ISacredEquipUI_Event.UpdateSacredEquipBagData, ISacredEquipUI_Event.UpdateSacredEquipTypeData);

    protected override void OnFirstVisible() => UiMotion.Rise(m_rectContainer);

    public void Init(uint gid)
    {
        m_gid = gid;
        RefreshLater();
    }

    /// <summary>A piece of somebody else, who wears these.</summary>
    public void Init(SacredEquipData piece, IReadOnlyCollection<SacredEquipData> worn)
    {
        m_others = (piece, worn);
        RefreshLater();
    }

    public override void Refresh()
    {
        m_newTipWidget.Show(false);
        if (m_others is { } others)
        {
            m_tipWidget.Set(others.Piece, null, others.Worn);
            return;
        }
        if (Mine.Find(m_gid) is not { } piece)
            return;
        var worn = piece.IsWear() ? null : Mine.GetSacredEquipDataByType(piece.Type);
        m_tipWidget.Set(worn ?? piece, null);
        m_newTipWidget.Show(worn != null);
        if (worn != null)
            m_newTipWidget.Set(piece, worn);
    }

    void OnClickCloseBtn() => Close();
}

/// <summary>All about one piece, and what can be done with it.</summary>
public sealed partial class SacredEquipTipWidget : UIWindowWidget
{
    const int Pieces = 4;

    uint m_gid;

    static SacredEquipDataMgr Mine => SacredEquipDataMgr.Instance;
    static SacredEquipNetMgr Requests => SacredEquipNetMgr.Instance;

    /// <param name="other">What is worn in its place: it takes over that one's level.</param>
    /// <param name="theirs">All that its owner wears, if he is somebody else: then it is only looked at.</param>
    internal void Set(SacredEquipData piece, SacredEquipData? other, IReadOnlyCollection<SacredEquipData>? theirs = null)
    {
        m_gid = piece.ItemGId;
        m_cell.Set(piece);
        m_textName.Set(Ui.FullName(piece.PrefixName, piece.Name));
        m_textName.SetQuality(piece.Quality);
        m_textKind.Set(
            $"{UICommonCfg.GetSacredEquipTypeName(piece.Type)} · {UICommonCfg.GetEquipPinJieName((uint)piece.PinJie)} · "
                + $"{Ui.GetText(ID_LABEL_WING_SOUL_LV_TIP, piece.WearMinLv)}"
        );
        m_textPower.Set($"{piece.GetFight(other?.Level ?? 0)}");
        var gives = piece.Gives(Math.Max(piece.Level, other?.Level ?? 0), (int)piece.Quality, piece.Prefix);
        if (other == null)
            m_attrs.FillAttrs(gives);
        else
            m_attrs.FillAttrs(other.Gives(), gives);
        m_goExtras.Show(piece.Extras.Count > 0);
        m_extras.FillAttrs(piece.Extras);
        SacredEquipForgeQualitryItem.Fill(m_series, piece);
        DrawStones(piece);
        DrawSuit(piece, theirs ?? Mine.GetWorn());
        bool worn = piece.IsWear();
        m_btnLock.Set(piece.IsLocked ? "juese_btn_lock" : "juese_btn_unlock");
        m_btnLock.Show(theirs == null);
        m_btnWear.Show(theirs == null && !worn);
        m_btnResolve.Show(theirs == null && !worn);
        m_btnForge.Show(theirs == null && worn);
    }

    void DrawStones(SacredEquipData piece)
    {
        var holes = Game.IsOpen(FuncType.FUNC_TYPE_SACRED_STONE) ? piece.OpenHoleCfg : [];
        m_goStones.Show(holes.Length > 0);
        m_stones.Fill(holes, (cell, _, i) =>
        {
            uint stone = piece.StoneIn(i + 1);
            if (
                SacredEquipCfgMgr.Instance.GetSacredStoneCfg(stone)?.ImpactData is [var first, ..]
                && ItemConfigDataMgr.Instance.GetItemConfig(stone) is { } goods
            )
                cell.Init(
                    AttrDataConfigMgr.Instance.GetAttributeNameByAttrId(first.DataType),
                    first.Value,
                    goods.IconName,
                    (ColorQuality)goods.Quality
                );
            else
                cell.Init();
        });
    }

    void DrawSuit(SacredEquipData piece, IReadOnlyCollection<SacredEquipData> all)
    {
        var suit = piece.SacredEquipSuitCfg;
        m_goSuit.Show(suit != null);
        if (suit == null)
            return;
        int worn = all.Count(one => one.SacredEquipCfg?.SuitID == suit.SuitID);
        m_textSuit.Set(suit.SuitName);
        m_textSuitCount.Set($"{worn}/{Pieces}");
        m_suits.Fill(suit.SuitActiveList.Where(step => step.Num > 0), (line, step) =>
            line.Init(Ui.GetText(ID_LABEL_LONG_HUN_ITEM_NUM, step.Num, Words(step.ImpactData)), worn >= step.Num)
        );
    }

    internal static string Words(ResAttrImpactData attr) =>
        AttrHelper.GetAttrDisplayInfo(attr) is { } shown ? $"{shown.attrName} +{shown.strVal}" : "";

    void OnClickLockBtn()
    {
        if (Mine.Find(m_gid) is { } piece)
            Requests.SacredEquipLockOperateReq(m_gid, !piece.IsLocked);
    }

    void OnClickWearBtn()
    {
        if (Mine.Find(m_gid) is { } piece && !Ui.Refuse(Game.Me?.Level < piece.WearMinLv, ID_LABEL_WUXUE_NEED_ROLE_LV, piece.WearMinLv))
            Requests.WearSacredEquipReq(m_gid);
    }

    void OnClickForgeBtn()
    {
        OwnerWindow!.Close();
        Ui.Open<SacredEquipForgeUI>(w => w.Init(m_gid));
    }

    void OnClickResolveBtn()
    {
        if (Mine.Find(m_gid) is not { IsLocked: false } piece)
        {
            UISys.Mgr.ShowTipMsg(Translate("它锁着|It is locked"));
            return;
        }
        Ui.Open<EquipSingleDecomposeUI>(window =>
            window.Init(
                piece.IconName,
                piece.Name,
                piece.Quality,
                [
                    (UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_OTHERWORLDLY_ORE), piece.Leaves.Ore),
                    (UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_GOLD), piece.Leaves.Gold),
                ],
                () => Requests.SacredEquipDecomposeReq([piece.ItemGId])
            )
        );
        OwnerWindow!.Close();
    }
}
