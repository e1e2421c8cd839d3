using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>One piece of dragon gear beside what is worn in its place.</summary>
public sealed partial class LongHunEquipAttrTipsUI : PanelWindow
{
    uint m_gid;

    static PlayerLongHunData Mine => Ui.Me!.LongHunData;
    static LongHunNetMgr Net => LongHunNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ILongHunUI_Event.PlayerLongHunDataChange);

    public void Init(LongHunInfo piece)
    {
        m_gid = piece.ItemGID;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Ui.Me?.LongHunData.GetLongHunInfo(m_gid) is not { } piece)
            return;
        bool worn = Mine.IsWorn(piece);
        var other = worn ? null : Mine.GetEquipLongHunInfoByPos(piece.EquipPos);
        SetTitle(piece.EquipName);
        m_cell.Set(piece);
        m_textKind.Set($"{PlayerLongHunData.PosName(piece.EquipPos)} · {Ui.GetText(ID_LABEL_WING_SOUL_LV_TIP, piece.WearMinLv)}");
        m_textPower.Set(Ui.GetText(ID_LABEL_TIANFU_FIGHT) + (int)piece.GetFight(other?.Level ?? 0));
        m_textEngraved.SetOrHide(piece.GetEquipMingKeSuitConfig is { } suit ? Ui.FullName(suit.PrefixName, suit.SuitName) : null);
        m_imgLock.Set(piece.EquipLockState ? "lock" : "unlock");
        // what would change if it were put on: it takes over the level of the old one
        var now = piece.Gives(
            Math.Max(piece.Level, other?.Level ?? 0),
            piece.EquipStarLv,
            (byte)piece.EquipQuality,
            (byte)piece.EquipPrefix
        );
        if (other == null)
            m_attrs.FillAttrs(now);
        else
            m_attrs.FillAttrs(other.Gives(), now);
        m_extras.FillAttrs(LongHunInfo.Words(piece.ExtraAttrs));
        m_btnWear.SetLabel(Translate(worn ? "取下|Take off" : "穿上|Put on"));
        m_btnForge.Show(worn);
        m_btnDecompose.Show(!worn);
    }

    void OnClickLockBtn()
    {
        if (Mine.GetLongHunInfo(m_gid) is { } piece)
            Net.Lock(m_gid, !piece.EquipLockState);
    }

    void OnClickWearBtn()
    {
        if (Mine.GetLongHunInfo(m_gid) is not { } piece)
            return;
        if (Mine.IsWorn(piece))
            Net.UnWearLongHunEquipReq(m_gid);
        else if (!Ui.Refuse(Ui.Me?.Level < piece.WearMinLv, ID_LABEL_WUXUE_NEED_ROLE_LV, piece.WearMinLv))
            Net.WearLongHunEquipReq(m_gid);
    }

    void OnClickForgeBtn()
    {
        uint gid = m_gid;
        Dismiss();
        Ui.Open<LongHunForgeUI>(w => w.Init(gid));
    }

    void OnClickDecomposeBtn()
    {
        uint gid = m_gid;
        if (Mine.GetLongHunInfo(gid) is { EquipLockState: false } piece)
        {
            Dismiss();
            Ui.Open<EquipSingleDecomposeUI>(window =>
                window.Init(
                    piece.EquipIcon,
                    piece.EquipName,
                    piece.Quality,
                    [(CurrencyType.CURRENCY_LONGSHI, piece.Leaves.Stones), (CurrencyType.CURRENCY_GOLD, piece.Leaves.Gold)],
                    () => Net.LongHunEquipDecomposeReq([gid])
                )
            );
        }
        else
            UISys.Mgr.ShowTipMsg(Translate("它锁着|It is locked"));
    }
}

/// <summary>All that makes a worn piece better: levels, reforging, stars, stones, engravings.</summary>
public sealed partial class LongHunForgeUI : PanelWindow
{
    enum Way
    {
        Strengthen,
        Reforge,
        Temper,
        Infuse,
        Engrave,
    }

    static readonly TextDefine[] s_names =
    [
        ID_LABEL_LONG_HUN_STRONGTHEN,
        ID_LABEL_LONG_HUN_REFORGE,
        ID_LABEL_LONG_HUN_CUI_LIAN,
        ID_LABEL_LONG_HUN_ZHU_LING,
        ID_LABEL_LONG_HUN_MING_KE,
    ];

    Way m_way;
    uint m_gid;

    static PlayerLongHunData Mine => Ui.Me!.LongHunData;
    static LongHunNetMgr Net => LongHunNetMgr.Instance;
    static LongHunConfigMgr Cfg => LongHunConfigMgr.Instance;
    LongHunInfo? Piece => Ui.Me?.LongHunData.GetLongHunInfo(m_gid);

    protected override void RegisterEvent()
    {
        RefreshOn(
            ILongHunUI_Event.PlayerLongHunDataChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IActorLogicEvent_Event.OnMainPlayerLongShiChange
        );
        On(ILongHunUI_Event.UpStarResult, success =>
            UISys.Mgr.ShowTipMsg(Translate(success ? "升星成功|One star more" : "没有成，下次更近一步|Not yet, but nearer"))
        );
    }

    protected override void OnCreate() =>
        m_tabs.SetTabs(
            [.. s_names.Select(name => Ui.GetText(name))],
            i => Choose((Way)i),
            i =>
                Piece is { } piece
                && (Way)i switch
                {
                    Way.Strengthen => Ui.Can(piece.LevelUp),
                    Way.Infuse => piece.CanTakeStone,
                    _ => false,
                }
        );

    public void Init(uint gid)
    {
        m_gid = gid;
        RefreshLater();
    }

    void Choose(Way way)
    {
        m_way = way;
        RefreshLater();
    }

    public override void Refresh()
    {
        var worn = Ui.Me?.LongHunData.GetEquipLongHunInfos() ?? [];
        if (Piece == null)
            m_gid = worn.FirstOrDefault()?.ItemGID ?? 0;
        m_pieces.Fill(worn, (cell, piece) =>
        {
            cell.Set(piece);
            cell.Selected = piece.ItemGID == m_gid;
            cell.Click(() => Init(piece.ItemGID));
        });
        if (Piece is not { } shown)
            return;
        m_textName.Set($"{shown.EquipName} Lv.{shown.Level}");
        m_textName.SetQuality(shown.Quality);
        var (note, next, step) = Plan(shown);
        m_textNote.Set(note);
        m_wish.Show(m_way == Way.Temper && step.Exists);
        m_wish.SetVale(shown.EquipWishVal, Cfg.GetUpStarLvCfg(shown.EquipPos, shown.EquipStarLv + 1)?.FullWishVal ?? 0);
        m_attrs.Root.Show(m_way is Way.Strengthen or Way.Reforge or Way.Temper);
        m_attrs.FillAttrs(shown.Gives(), step.Exists ? next : null);
        DrawHoles(shown);
        DrawSuits(shown);
        m_cost.Show(m_way != Way.Infuse);
        m_cost.Set(step.Price.Item, step.Price.Count, step.Price.Money, step.Price.Sum);
        m_btnGo.Show(step is { Exists: true, May: true });
        m_textWhy.SetOrHide(
            m_way is Way.Infuse or Way.Engrave || step is { Exists: true, May: true }
                ? null
                : Ui.GetText(step.Exists ? ID_LABEL_LONG_HUN_LV_NOT_ENOUGH : ID_LABEL_MAX_LEVEL)
        );
        m_btnGo.SetLabel(Ui.GetText(s_names[(int)m_way]));
        m_btnMore.Show(
            m_way is Way.Strengthen or Way.Temper && step is { Exists: true, May: true } || m_way == Way.Reforge && shown.Refine.Exists
        );
        m_btnMore.SetLabel(
            Translate(
                m_way switch
                {
                    Way.Strengthen => "连升十级|Ten levels",
                    Way.Temper => "直到成功|Until it succeeds",
                    _ => "洗练附加属性|Refine the extras",
                }
            )
        );
    }

    /// <summary>Where it stands, what it gives after the next step, and that step.</summary>
    (string Note, List<ResAttrImpactData>? Next, Step Step) Plan(LongHunInfo piece)
    {
        var (quality, prefix) = ((byte)piece.EquipQuality, (byte)piece.EquipPrefix);
        return m_way switch
        {
            Way.Strengthen => (
                Translate("不会超过龙魂的等级|Never above the dragon's own level"),
                piece.Gives(piece.Level + 1, piece.EquipStarLv, quality, prefix),
                piece.LevelUp
            ),
            Way.Reforge => (
                $"{UICommonCfg.GetColorName(piece.Quality)} · {Cfg.GetEquipPrefixParamCfg(quality, prefix)?.PrefixName}",
                piece.Gives(piece.Level, piece.EquipStarLv, piece.Reforged.Quality, piece.Reforged.Prefix),
                piece.Reforge
            ),
            Way.Temper => (
                Translate($"{piece.EquipStarLv}星|{piece.EquipStarLv} stars"),
                piece.Gives(piece.Level, piece.EquipStarLv + 1, quality, prefix),
                piece.StarUp
            ),
            Way.Infuse => (Translate("点灵孔放入或取出胆石|Tap a hole to put a stone in or take it out"), null, default),
            _ => (
                piece.GetEquipMingKeSuitConfig is { } suit
                    ? Ui.FullName(suit.PrefixName, suit.SuitName)
                    : Translate("还没有刻字|Nothing engraved yet"),
                null,
                piece.Engrave
            ),
        };
    }

    void DrawHoles(LongHunInfo piece)
    {
        var holes = (piece.GetLongHunEquipConfig?.OpenHoleList ?? []).Where(hole => hole.StoneType != 0).ToArray();
        m_holes.Root.Show(m_way == Way.Infuse);
        m_holes.Fill(m_way == Way.Infuse ? holes : [], (cell, hole, i) =>
        {
            uint inside = piece.StoneIn(i + 1),
                fits = Cfg.GetStoneConfigDict()
                    .RawList.Where(row => row.Type == hole.StoneType && Ui.Have(row.ItemID) > 0)
                    .OrderByDescending(row => row.Level)
                    .Select(row => row.ItemID)
                    .FirstOrDefault();
            uint kind = Cfg.GetStoneConfigDict().RawList.Find(row => row.Type == hole.StoneType)?.ItemID ?? 0;
            bool open = piece.Level >= hole.OpenLevel;
            cell.m_imgIcon.Set(
                !open ? "lock"
                : inside != 0 ? Icon(inside)
                : "plus"
            );
            cell.m_textHole.Set(
                !open
                    ? Ui.GetText(ID_LABEL_LONG_HUN_UNLOCK_LEVEL, hole.OpenLevel)
                    : ItemConfigDataMgr.Instance.GetItemConfig(inside != 0 ? inside : kind)?.ItemName ?? ""
            );
            cell.Click(
                !open
                    ? null
                    : () =>
                    {
                        if (inside != 0)
                            Net.LongHunEquipRemoveStoneReq(piece.ItemGID, (uint)i + 1);
                        else if (fits != 0)
                            Net.LongHunEquipInlayReq(piece.ItemGID, fits, (uint)i + 1);
                        else
                            Ui.Spend(kind, 1, 0, 0, () => { });
                    }
            );
        });
    }

    static string Icon(uint item) => ItemConfigDataMgr.Instance.GetItemConfig(item)?.IconName ?? "";

    void DrawSuits(LongHunInfo piece)
    {
        m_suits.Root.Show(m_way == Way.Engrave);
        m_suits.Fill(
            m_way == Way.Engrave ? Cfg.GetMingKeSuitCfgs((uint)(piece.GetLongHunEquipConfig?.MingKeSuitID ?? 0)) : [],
            (row, suit) =>
            {
                int worn = Mine.GetEquipLongHunInfos().Count(other => other.MingKeSuitType == suit.MingKeSuitType);
                row.m_textName.Set($"{suit.SuitName} {worn}/5");
                row.m_textGives.Set(
                    string.Join(
                        "  ",
                        suit.MingKeSuitActiveCondList.Where(step => step.EquipCnt > 0)
                            .Select(step => Ui.GetText(ID_LABEL_LONG_HUN_ITEM_NUM, step.EquipCnt, Words(step.Attr)))
                    )
                );
            }
        );
    }

    static string Words(ResAttrImpactData attr) =>
        AttrHelper.GetAttrDisplayInfo(attr) is { } shown ? $"{shown.attrName}+{shown.strVal}" : "";

    void OnClickGoBtn()
    {
        if (Piece is not { } piece)
            return;
        m_cost.Spend(() =>
        {
            switch (m_way)
            {
                case Way.Strengthen:
                    Net.UpLongHunEquipLevelReq(m_gid, false);
                    break;
                case Way.Reforge:
                    Net.LongHunEquipReforgeReq(m_gid);
                    break;
                case Way.Temper:
                    Net.LongHunEquipUpStarLvReq(m_gid, false, piece.StarUp.Price.Item);
                    break;
                case Way.Engrave when piece.GetEquipMingKeSuitConfig is { } suit:
                    Ui.Confirm(Ui.GetText(ID_LABEL_LONG_HUN_RE_MING_KE_SUIT, suit.SuitName), () => Net.LongHunEquipMingKeReq(m_gid));
                    break;
                case Way.Engrave:
                    Net.LongHunEquipMingKeReq(m_gid);
                    break;
            }
        });
    }

    void OnClickMoreBtn()
    {
        if (Piece is not { } piece)
            return;
        var step = m_way == Way.Reforge ? piece.Refine : Plan(piece).Step;
        Ui.Spend(step.Price.Item, step.Price.Count, step.Price.Money, step.Price.Sum, () =>
        {
            if (m_way == Way.Strengthen)
                Net.UpLongHunEquipLevelReq(m_gid, true);
            else if (m_way == Way.Temper)
                Net.LongHunEquipUpStarLvReq(m_gid, true, step.Price.Item);
            else
                Net.LongHunEquipXilianReq(m_gid);
        });
    }
}

/// <summary>Refined attributes wait for a word.</summary>
public sealed partial class LongHunXiLianUI : PanelWindow
{
    uint m_gid;

    protected override void RegisterEvent() => RefreshOn(ILongHunUI_Event.PlayerLongHunDataChange);

    public void Init(uint gid)
    {
        m_gid = gid;
        RefreshLater();
    }

    public override void Refresh()
    {
        var piece = Ui.Me?.LongHunData.GetLongHunInfo(m_gid);
        m_now.FillAttrs(LongHunInfo.Words(piece?.ExtraAttrs));
        m_new.FillAttrs(LongHunInfo.Words(piece?.RefinedAttrs));
    }

    void OnClickAcceptBtn() => LongHunNetMgr.Instance.DealLongHunXilianResultReq(m_gid, true);

    void OnClickRejectBtn() => LongHunNetMgr.Instance.DealLongHunXilianResultReq(m_gid, false);
}

/// <summary>What five pieces give together: by their lowest quality, and by their lowest stars.</summary>
public sealed partial class LongHunQualitySuitUI : PanelWindow
{
    const int Places = 5;

    sealed record Suit(string Title, IReadOnlyList<ResAttrImpactData>? Now, string Next);

    protected override void RegisterEvent() => RefreshOn(ILongHunUI_Event.PlayerLongHunDataChange);

    public override void Refresh() => m_rows.Fill(Suits(), (row, suit) =>
        {
            row.m_textTitle.Set(suit.Title);
            row.m_attrs.FillAttrs(suit.Now);
            row.m_textNext.Set(suit.Next);
        });

    static IEnumerable<Suit> Suits()
    {
        var (cfg, worn) = (LongHunConfigMgr.Instance, Ui.Me?.LongHunData.GetEquipLongHunInfos() ?? []);
        bool all = worn.Count == Places;
        uint quality = all ? worn.Min(piece => piece.EquipQuality) : 0,
            grade = all ? worn.Min(piece => piece.PinJie) : 1,
            stars = all ? worn.Min(piece => piece.EquipStarLv) : 0;
        var color = (ColorQuality)Math.Clamp(quality + 1, 2, 8);
        yield return new(
            Translate("品质套装|Set by quality"),
            cfg.GetQualitySuitCfg(grade, quality)?.ImpactData,
            Ui.GetText(ID_LABEL_LONG_HUN_SUIT_FIVE, UICommonCfg.GetColorName(color))
        );
        var reached = cfg.StarSuits.Where(suit => suit.SuitStarLv <= stars).MaxBy(suit => suit.SuitStarLv);
        uint next = cfg.StarSuits.Select(suit => suit.SuitStarLv).Where(step => step > stars).DefaultIfEmpty().Min();
        yield return new(
            Ui.GetText(ID_LABEL_LONG_HUN_CUI_LIAN_SUIT),
            reached?.ImpactData,
            next == 0 ? "" : Ui.GetText(ID_LABEL_LONG_HUN_SUIT_FIVE, Translate($"{next}星|{next} stars"))
        );
    }
}

/// <summary>Chains of tasks: of each, the step that is next.</summary>
public sealed partial class LongHunZhiBaoUI : PanelWindow
{
    static CSLongHunTaskDataEntry? State(LongHunTaskConfig task) => Ui.Me?.LongHunData.GetLongHunTaskDataEntry(task.TaskID);

    protected override void RegisterEvent() => RefreshOn(ILongHunUI_Event.OnLongHunTaskDataChange);

    public override void Refresh() =>
        m_rows.Fill(
            LongHunConfigMgr
                .Instance.GetLongHunTaskCfgDic()
                .Values.Select(chain => chain.Find(task => State(task) is not { HaveDrawn: not 0 }) ?? chain[^1])
                .OrderBy(task => (State(task) is { HaveDrawn: not 0 }, State(task) is not { CompleteTime: > 0 }, task.TaskID)),
            (row, task) =>
            {
                var state = State(task);
                bool done = state is { CompleteTime: > 0 },
                    drawn = state is { HaveDrawn: not 0 };
                row.m_textTitle.Set(task.TaskDesc);
                row.m_awards.FillAwards(BootyConfigMgr.Instance.GetBootyConfigByBootyID((int)task.BootyID));
                row.m_progress.SetVale(Math.Min(state?.Progress ?? 0, task.MaxProgress), task.MaxProgress);
                row.m_btnGet.Show(done && !drawn);
                row.m_btnGet.Click(() => LongHunNetMgr.Instance.ReqDrawnTaskAward(task.TaskID));
                row.m_textState.Set(
                    drawn ? Translate("已领取|Claimed")
                    : done ? ""
                    : Translate("还没做到|Not yet")
                );
            }
        );
}
