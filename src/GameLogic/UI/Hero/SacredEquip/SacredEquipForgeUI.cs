using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>All that makes a worn piece better: levels, reforging, stones.</summary>
public sealed partial class SacredEquipForgeUI : PanelWindow
{
    enum Way
    {
        Strengthen,
        Reforge,
        Inlay,
    }

    const int ManyLevels = 10;

    static readonly Door s_compose = Door.To<StoneCompoundUI>();

    Way m_way;
    uint m_gid;

    static SacredEquipDataMgr Mine => SacredEquipDataMgr.Instance;
    static SacredEquipNetMgr Requests => SacredEquipNetMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            ISacredEquipUI_Event.UpdateSacredEquipTypeData,
            ISacredEquipUI_Event.UpdateSacredEquipNormalData,
            IEquipUI_Event.OnUpdateBagItemData,
            IActorLogicEvent_Event.OnMainPlayerGoldChange
        );

    protected override void OnCreate()
    {
        List<TextDefine> names = [ID_LABEL_LONG_HUN_STRONGTHEN, ID_LABEL_LONG_HUN_REFORGE];
        if (Game.IsOpen(FuncType.FUNC_TYPE_SACRED_STONE))
            names.Add(ID_LABEL_EQUIP_INLAY);
        m_tabs.SetTabs(
            [.. names.Select(name => Ui.GetText(name))],
            i =>
            {
                m_way = (Way)i;
                RefreshLater();
            },
            i =>
                Mine.GetSacredEquipDataById(m_gid) is { } piece
                && (Way)i switch
                {
                    Way.Strengthen => Game.Can(piece.LevelUp),
                    Way.Reforge => Game.Can(piece.Reforge),
                    _ => Mine.CheckEquipInlayRed(piece),
                }
        );
    }

    /// <summary>Where its stones go.</summary>
    public void ShowHoles()
    {
        if (Game.IsOpen(FuncType.FUNC_TYPE_SACRED_STONE, tip: true))
        {
            m_way = Way.Inlay;
            m_tabs.Chosen = (int)m_way;
        }
        RefreshLater();
    }

    public void Init(uint gid)
    {
        m_gid = gid;
        RefreshLater();
    }

    public override void Refresh()
    {
        var worn = Mine.GetWorn();
        if (Mine.GetSacredEquipDataById(m_gid) == null)
            m_gid = worn.FirstOrDefault()?.ItemGId ?? 0;
        m_pieces.Fill(worn, (cell, piece) =>
        {
            cell.Set(piece);
            cell.Selected = piece.ItemGId == m_gid;
            cell.Click(() => Init(piece.ItemGId));
        });
        if (Mine.GetSacredEquipDataById(m_gid) is not { } shown)
            return;
        m_textName.Set(Ui.FullName(shown.PrefixName, shown.Name));
        m_textName.SetQuality(shown.Quality);
        m_textNote.Set(
            m_way switch
            {
                Way.Strengthen when shown.Level > shown.MaxUpLevel => Ui.GetText(
                    ID_LABEL_CHOOSE_BOX_DES_COLOR,
                    "b5332b",
                    $"Lv.{shown.Level}/{shown.MaxUpLevel}"
                ),
                Way.Strengthen => $"Lv.{shown.Level}/{shown.MaxUpLevel}",
                Way.Reforge => $"{UICommonCfg.GetColorName(shown.Quality)} · {shown.PrefixName} · "
                    + $"{Ui.GetText(shown.IsRaised ? ID_LABEL_LONG_HUN_HAS_SHENG_PIN : ID_LABEL_LONG_HUN_NOT_SHENG_PIN)}",
                _ => Translate("点孔放入或取出圣石|Tap a hole to put a stone in or take it out"),
            }
        );
        var step = StepOf(shown);
        m_attrs.Root.Show(m_way != Way.Inlay);
        m_attrs.FillAttrs(
            shown.Gives(),
            !step.Exists ? null
                : m_way == Way.Strengthen ? shown.Gives(shown.Level + 1, (int)shown.Quality, shown.Prefix)
                : shown.Gives(shown.Level, shown.Reforged.Quality, shown.Reforged.Prefix)
        );
        DrawHoles(shown);
        DrawSeries(shown);
        m_cost.Show(m_way != Way.Inlay);
        bool can = step is { Exists: true, May: true };
        var price = can ? step.Price : default;
        m_cost.Set(price.Thing(), price.Count, price.Money, price.Sum);
        m_btnGo.Show(can);
        m_textWhy.SetOrHide(
            can ? null
            : step.Exists ? Translate("先重铸到更高的品质|Reforge it to a higher quality first")
            : Ui.GetText(m_way == Way.Reforge ? ID_LABEL_EQUIP_REFORE_MAX : ID_LABEL_MAX_LEVEL)
        );
        m_btnGo.SetLabel(Ui.GetText(m_way == Way.Strengthen ? ID_LABEL_LONG_HUN_STRONGTHEN : ID_LABEL_LONG_HUN_REFORGE));
        m_goMore.Show(m_way == Way.Strengthen && can);
        var (levels, many) = Many(shown);
        m_btnMore.SetLabel(Translate($"连升 {levels} 级|{levels} {(levels == 1 ? "level" : "levels")}"));
        m_stuff.Set(many.Stuff, many.Count);
        m_money.Set(many.Money, many.Sum);
        m_btnCompound.Show(m_way == Way.Inlay && s_compose.Exists());
    }

    static (int Levels, Price Price) Many(SacredEquipData piece) => Game.PriceOf(ManyLevels, i => piece.LevelUpAt(piece.Level + i));

    Step StepOf(SacredEquipData piece) =>
        m_way switch
        {
            Way.Strengthen => piece.LevelUp,
            Way.Reforge => piece.Reforge,
            _ => default,
        };

    void DrawHoles(SacredEquipData piece)
    {
        m_holes.Root.Show(m_way == Way.Inlay);
        m_holes.Fill(m_way == Way.Inlay ? piece.OpenHoleCfg : [], (cell, hole, i) =>
        {
            uint inside = piece.StoneIn(i + 1),
                kind = SacredEquipCfgMgr.Instance.GetSacredStoneCfgByType(hole.StoneType).FirstOrDefault()?.StoneID ?? 0;
            bool open = piece.Level >= hole.OpenLevel;
            cell.m_imgIcon.Set(
                !open ? "lock"
                : inside != 0 ? Item(inside)?.IconName ?? ""
                : "plus"
            );
            cell.m_textHole.Set(
                !open ? Ui.GetText(ID_LABEL_LONG_HUN_UNLOCK_LEVEL, hole.OpenLevel) : Item(inside != 0 ? inside : kind)?.ItemName ?? ""
            );
            cell.m_textGives.Set(StoneWords.Effect(inside));
            cell.m_dot.Show(open && Mine.HasBetterStone(hole, inside));
            cell.m_btnTake.Show(inside != 0);
            cell.Take = () => Requests.SacredEquipRemoveStoneReq(piece.ItemGId, (uint)i + 1);
            cell.Click(
                !open
                    ? null
                    : () =>
                    {
                        if (SacredEquipDataMgr.StonesFor(hole).Count > 0)
                            Ui.Open<SacredStoneSelectUI>(window => window.Init(piece.ItemGId, i + 1, hole));
                        else if (inside == 0)
                            Ui.Spend(kind, 1, 0, 0, () => { });
                    }
            );
        });
    }

    static ItemConfigData? Item(uint id) => ItemConfigDataMgr.Instance.GetItemConfig(id);

    /// <summary>The gift of each quality; the highest one reached counts.</summary>
    void DrawSeries(SacredEquipData piece)
    {
        m_series.Root.Show(m_way == Way.Reforge);
        SacredEquipForgeQualitryItem.Fill(m_series, m_way == Way.Reforge ? piece : null);
    }

    void OnClickGoBtn()
    {
        m_cost.Spend(() =>
        {
            if (m_way == Way.Strengthen)
                Requests.UpSacredEquipLevelReq(m_gid, 1);
            else
                Requests.SacredEquipReforgeReq(m_gid);
        });
    }

    void OnClickMoreBtn()
    {
        if (Mine.GetSacredEquipDataById(m_gid) is { } piece)
            m_cost.Spend(() => Requests.UpSacredEquipLevelReq(m_gid, Many(piece).Levels));
    }

    void OnClickCompoundBtn()
    {
        if (Game.IsOpen(FuncType.FUNC_TYPE_STONE_COMPOUND, true))
            Ui.Open<StoneCompoundUI>(window => window.Init(ComposeType.MagicStoneCompose));
    }
}

/// <summary>What a piece gives from a quality on.</summary>
public sealed partial class SacredEquipForgeQualitryItem : UIWindowWidget
{
    /// <summary>Those that it has not reached are locked.</summary>
    internal static void Fill(Rows<SacredEquipForgeQualitryItem> lines, SacredEquipData? piece)
    {
        var cfg = SacredEquipCfgMgr.Instance;
        var rows = Enumerable
            .Range(1, piece == null ? 0 : cfg.GetMaxQuality())
            .Select(quality =>
                cfg.GetSacredEquipSeriesCfg(
                    (uint)piece!.PinJie,
                    (uint)(piece.SacredEquipCfg?.SerialNumber ?? 0),
                    (uint)quality,
                    (uint)piece.Type
                )
            )
            .OfType<SacredEquipSeriesConfig>();
        lines.Fill(rows, (line, row) =>
        {
            var quality = (ColorQuality)row.Quality;
            line.m_imgRank.Set(
                quality > piece!.Quality ? UICommonCfg.GetSacredQualityLockIcon(quality) : UICommonCfg.GetSacredQualityUnLockIcon(quality)
            );
            line.m_textAttrDec.Set(
                string.Join(
                    "  ",
                    [
                        UICommonCfg.GetColorName(quality),
                        .. row.ImpactData.Where(AttrHelper.IsSomething).Select(SacredEquipTipWidget.Words),
                        .. row.ChangeSkillID != 0 ? [row.SkillDesc] : Array.Empty<string>(),
                    ]
                )
            );
        });
    }
}

/// <summary>A hole and its stone.</summary>
public sealed partial class SacredEquipInlayItem : UIWindowWidget
{
    public Action? Take { private get; set; }

    void OnClickTakeBtn() => Take?.Invoke();
}

/// <summary>The stones of the bag that fit into a hole.</summary>
public sealed partial class SacredStoneSelectUI : PanelWindow
{
    uint m_gid;
    int m_hole;
    SacredEquipOpenHoleConfig m_row = new();

    public void Init(uint gid, int hole, SacredEquipOpenHoleConfig row)
    {
        (m_gid, m_hole, m_row) = (gid, hole, row);
        RefreshLater();
    }

    public override void Refresh() =>
        m_rows.Fill(SacredEquipDataMgr.StonesFor(m_row).OrderByDescending(stone => stone.Level), (line, stone) =>
            line.Set(stone.StoneID, () =>
            {
                SacredEquipNetMgr.Instance.SacredEquipInlayReq(m_gid, Game.Me!.EquipData.GetStackOf(stone.StoneID), (uint)m_hole);
                Dismiss();
            })
        );
}

/// <summary>What a quality adds.</summary>
public sealed partial class SacredEquipForgeQualitryItem : UIWindowWidget;
