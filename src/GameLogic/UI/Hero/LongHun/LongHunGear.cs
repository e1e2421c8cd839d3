using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>All about one piece, beside the one that is worn in its place.</summary>
public sealed partial class LongHunEquipAttrTipsUI : PanelWindow
{
    uint m_gid;
    LongHunInfo? m_told;

    static PlayerLongHunData Mine => Game.Me!.LongHunData;
    static LongHunNetMgr Requests => LongHunNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ILongHunUI_Event.PlayerLongHunDataChange);

    /// <param name="piece">Nobody may have it yet.</param>
    public void Init(LongHunInfo piece)
    {
        (m_gid, m_told) = (piece.ItemGID, piece.ItemGID == 0 ? piece : null);
        RefreshLater();
    }

    public override void Refresh()
    {
        if ((m_told ?? Game.Me?.LongHunData.GetLongHunInfo(m_gid)) is not { } piece)
            return;
        bool worn = Mine.IsWorn(piece);
        var other = worn ? null : Mine.GetEquipLongHunInfoByPos(piece.EquipPos);
        SetTitle(piece.FullName);
        m_cell.Set(piece);
        string level = Ui.GetText(ID_LABEL_WING_SOUL_LV_TIP, piece.WearMinLv);
        if (Game.Me?.Level < piece.WearMinLv)
            level = Ui.GetText(ID_LABEL_CHOOSE_BOX_DES_COLOR, "b5332b", level);
        m_textKind.Set($"{PlayerLongHunData.PosName(piece.EquipPos)} · {LongHunInfo.GradeName(piece.PinJie)} · {level}");
        m_textPower.Set(Ui.GetText(ID_LABEL_TIANFU_FIGHT) + (int)piece.GetFight(other?.Level ?? 0));
        m_textStars.SetOrHide(piece.EquipStarLv == 0 ? null : Translate($"{piece.EquipStarLv}星|{piece.EquipStarLv} stars"));
        m_textDesc.Set(piece.GetLongHunEquipConfig?.Description ?? "");
        m_imgLock.Set(piece.EquipLockState ? "lock" : "unlock");
        // it would take over the level of the old one
        var gives = piece.Gives(
            Math.Max(piece.Level, other?.Level ?? 0),
            piece.EquipStarLv,
            (byte)piece.EquipQuality,
            (byte)piece.EquipPrefix
        );
        m_attrs.FillBeside(gives, other?.Gives());
        var extras = piece.Extras(piece.ExtraAttrs);
        m_textExtras.Show(extras.Count > 0);
        m_extras.FillBeside(extras, other?.Extras(other.ExtraAttrs));
        string[] stones =
        [
            .. piece.Stones.Select(stone =>
                $"{ItemConfigDataMgr.Instance.GetItemConfig(stone)?.ItemName} "
                + $"{Ui.AttrWords(LongHunConfigMgr.Instance.GetLongHunStoneCfg(stone)?.ImpactData)}"
            ),
        ];
        m_textStones.SetOrHide(stones.Length == 0 ? null : string.Join("\n", stones));
        m_suit.Fill(piece.Engraved, (row, suit) => row.Draw(suit, piece));
        m_btnWear.SetLabel(Translate(worn ? "卸下|Take off" : "穿上|Put on"));
        m_btnForge.Show(worn);
        m_btnDecompose.Show(!worn);
        m_btnLock.Show(m_told == null);
        m_goDeeds.Show(m_told == null);
    }

    void OnClickLockBtn()
    {
        if (Mine.GetLongHunInfo(m_gid) is { } piece)
            Requests.Lock(m_gid, !piece.EquipLockState);
    }

    void OnClickWearBtn()
    {
        if (Mine.GetLongHunInfo(m_gid) is not { } piece)
            return;
        if (Mine.IsWorn(piece))
            Requests.UnWearLongHunEquipReq(m_gid);
        else if (!Ui.Refuse(Game.Me?.Level < piece.WearMinLv, ID_LABEL_WUXUE_NEED_ROLE_LV, piece.WearMinLv))
            Requests.WearLongHunEquipReq(m_gid);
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
            var (stones, back, gold, graver, gravers) = piece.Leaves;
            Ui.Open<EquipSingleDecomposeUI>(window =>
                window.Init(
                    piece.EquipIcon,
                    piece.EquipName,
                    piece.Quality,
                    [
                        (UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_LONGSHI), Math.Min(stones, Mine.StonesLeftToday) + back),
                        (UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_GOLD), gold),
                        (ItemConfigDataMgr.Instance.GetItemConfig(graver)?.IconName ?? "", gravers),
                    ],
                    () => AskForMeasure(stones, () => Requests.LongHunEquipDecomposeReq([gid]))
                )
            );
        }
        else
            UISys.Mgr.ShowTipMsg(Translate("它锁着|It is locked"));
    }

    /// <summary>Asks first when some of the stones would come to nothing.</summary>
    internal static void AskForMeasure(long stones, Action yes)
    {
        if (stones <= Mine.StonesLeftToday)
            yes();
        else
            Ui.Confirm(Ui.GetText(ID_LABEL_LONG_HUN_DAILY_MAX_QIHUN_COUNT), yes, "DragonStones");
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

    const int ManyLevels = 10;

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

    static PlayerLongHunData Mine => Game.Me!.LongHunData;
    static LongHunNetMgr Requests => LongHunNetMgr.Instance;
    static LongHunConfigMgr Tables => LongHunConfigMgr.Instance;
    LongHunInfo? Piece => Game.Me?.LongHunData.GetLongHunInfo(m_gid);

    protected override void RegisterEvent()
    {
        RefreshOn(
            ILongHunUI_Event.PlayerLongHunDataChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IActorLogicEvent_Event.OnMainPlayerLongShiChange
        );
        On(ILongHunUI_Event.OnEquipReforgeSuccess, () => AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundStoneInstall));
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
                    Way.Strengthen => Game.Can(piece.LevelUp),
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
        var worn = Game.Me?.LongHunData.GetEquipLongHunInfos() ?? [];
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
        m_textName.Set($"{shown.FullName} Lv.{shown.Level}");
        m_textName.SetQuality(shown.Quality);
        var (note, next, step) = Plan(shown);
        m_textNote.Set(note);
        m_wish.Show(m_way == Way.Temper && step.Exists);
        m_wish.SetVale(shown.EquipWishVal, Tables.GetUpStarLvCfg(shown.EquipPos, shown.EquipStarLv + 1)?.FullWishVal ?? 0);
        m_attrs.Root.Show(m_way is Way.Strengthen or Way.Reforge or Way.Temper);
        m_attrs.FillAttrs(shown.Gives(), step.Exists ? next : null);
        m_extras.FillAttrs(
            m_way == Way.Reforge ? shown.Extras(shown.ExtraAttrs) : null,
            m_way == Way.Reforge && step.Exists ? shown.Extras(shown.ExtraAttrs, shown.Reforged.Quality, shown.Reforged.Prefix) : null
        );
        m_textDesc.Set(shown.GetLongHunEquipConfig?.Description ?? "");
        DrawHoles(shown);
        DrawSuits(shown);
        m_cost.Show(m_way != Way.Infuse);
        m_cost.Set(step.Price.Item, step.Price.Count, step.Price.Money, step.Price.Sum);
        m_btnGo.Show(step is { Exists: true, May: true });
        m_textWhy.SetOrHide(
            m_way is Way.Infuse or Way.Engrave || step is { Exists: true, May: true }
                ? null
                : Ui.GetText(
                    step.Exists ? ID_LABEL_LONG_HUN_LV_NOT_ENOUGH
                    : m_way == Way.Reforge ? ID_LABEL_EQUIP_REFORE_MAX
                    : m_way == Way.Temper ? ID_LABEL_EQUIP_MAX_UPSTAR
                    : ID_LABEL_MAX_LEVEL
                )
        );
        m_btnGo.SetLabel(Ui.GetText(s_names[(int)m_way]));
        var second = m_way switch
        {
            Way.Strengthen or Way.Temper => step,
            Way.Reforge => shown.Refine,
            _ => default,
        };
        m_btnMore.Show(second is { Exists: true, May: true });
        m_textPlain.Show(m_way == Way.Reforge && second is { Exists: true, May: false });
        (int levels, var more) = m_way switch
        {
            Way.Strengthen when second is { Exists: true, May: true } => Game.PriceOf(ManyLevels, i =>
                shown.LevelUpAt(shown.Level + (uint)i)
            ),
            Way.Reforge when second is { Exists: true, May: true } => (1, second.Price),
            _ => default,
        };
        m_btnMore.SetLabel(
            Translate(
                m_way switch
                {
                    Way.Strengthen => $"连升 {levels} 级|{levels} {(levels == 1 ? "level" : "levels")}",
                    Way.Temper => "直到成功|Until it succeeds",
                    _ => "洗练附加属性|Refine the extras",
                }
            )
        );
        m_price.Set(more.Money, more.Sum);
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
                $"{UICommonCfg.GetColorName(piece.Quality)} · {Tables.GetEquipPrefixParamCfg(quality, prefix)?.PrefixName}",
                piece.Gives(piece.Level, piece.EquipStarLv, piece.Reforged.Quality, piece.Reforged.Prefix),
                piece.Reforge
            ),
            Way.Temper => (
                Translate($"{piece.EquipStarLv}星|{piece.EquipStarLv} stars") + Chance(piece),
                piece.Gives(piece.Level, piece.EquipStarLv + 1, quality, prefix),
                piece.StarUp
            ),
            Way.Infuse => (Translate("点空着的灵孔，放入胆石|Tap a free hole to put a stone in"), null, default),
            _ => (
                piece.GetEquipMingKeSuitConfig is { } suit
                    ? Ui.FullName(suit.PrefixName, suit.SuitName)
                    : Translate("还没有刻字|Nothing engraved yet"),
                null,
                piece.Engrave
            ),
        };
    }

    /// <summary>In hundredths of a percent.</summary>
    static string Chance(LongHunInfo piece) =>
        Tables.GetUpStarLvCfg(piece.EquipPos, piece.EquipStarLv + 1)?.LongHunEquipUpStarCostList[0] is { SuccRate: > 0 and var rate }
            ? Translate($" · 成功率{rate / 100}%| · {rate / 100}% chance")
            : "";

    void DrawHoles(LongHunInfo piece)
    {
        var holes = (piece.GetLongHunEquipConfig?.OpenHoleList ?? []).Where(hole => hole.StoneType != 0).ToArray();
        m_holes.Root.Show(m_way == Way.Infuse);
        m_holes.Fill(m_way == Way.Infuse ? holes : [], (cell, hole, i) =>
        {
            uint inside = piece.StoneIn(i + 1),
                fits = Tables
                    .GetStoneConfigDict()
                    .RawList.Where(row => row.Type == hole.StoneType && Game.Have(row.ItemID) > 0)
                    .OrderByDescending(row => row.Level)
                    .Select(row => row.ItemID)
                    .FirstOrDefault();
            uint kind = Tables.GetStoneConfigDict().RawList.Find(row => row.Type == hole.StoneType)?.ItemID ?? 0;
            bool open = Mine.GetLongHunLevel() >= hole.OpenLevel;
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
            cell.m_textGives.Set(Ui.AttrWords(Tables.GetLongHunStoneCfg(inside)?.ImpactData));
            cell.m_btnTake.Show(inside != 0);
            cell.m_btnTake.Click(() => Requests.LongHunEquipRemoveStoneReq(piece.ItemGID, (uint)i + 1));
            cell.Click(
                !open ? null
                : inside != 0 ? () => Ui.ShowItem(inside)
                : fits != 0 ? () => Requests.LongHunEquipInlayReq(piece.ItemGID, Game.Me!.EquipData.GetStackOf(fits), (uint)i + 1)
                : () => Ui.Spend(kind, 1, 0, 0, () => { })
            );
        });
    }

    static string Icon(uint item) => ItemConfigDataMgr.Instance.GetItemConfig(item)?.IconName ?? "";

    void DrawSuits(LongHunInfo piece)
    {
        m_suits.Root.Show(m_way == Way.Engrave);
        var suits =
            m_way == Way.Engrave
                ? Tables.GetMingKeSuitCfgs((uint)(piece.GetLongHunEquipConfig?.MingKeSuitID ?? 0))
                : Enumerable.Empty<LongHunEquipMingKeSuitCfg>();
        m_suits.Fill(suits.OrderBy(suit => suit.MingKeSuitType != piece.MingKeSuitType), (row, suit) => row.Draw(suit, piece));
    }

    void OnClickGoBtn()
    {
        if (Piece is not { } piece)
            return;
        m_cost.Spend(() =>
        {
            switch (m_way)
            {
                case Way.Strengthen:
                    Requests.UpLongHunEquipLevelReq(m_gid, false);
                    break;
                case Way.Reforge:
                    Requests.LongHunEquipReforgeReq(m_gid);
                    break;
                case Way.Temper:
                    Requests.LongHunEquipUpStarLvReq(m_gid, false, piece.StarUp.Price.Item);
                    break;
                case Way.Engrave when piece.GetEquipMingKeSuitConfig is { } suit:
                    Ui.Confirm(Ui.GetText(ID_LABEL_LONG_HUN_RE_MING_KE_SUIT, suit.SuitName), () => Requests.LongHunEquipMingKeReq(m_gid));
                    break;
                case Way.Engrave:
                    Requests.LongHunEquipMingKeReq(m_gid);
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
                Requests.UpLongHunEquipLevelReq(m_gid, true);
            else if (m_way == Way.Temper)
                Requests.LongHunEquipUpStarLvReq(m_gid, true, step.Price.Item);
            else
                Requests.LongHunEquipXilianReq(m_gid);
        });
    }
}

/// <summary>What an engraving gives to so many pieces; the steps that count already are green.</summary>
public sealed partial class LongHunMingKeItem : UIWindowWidget
{
    const int Pieces = 5;

    internal void Draw(LongHunEquipMingKeSuitCfg suit, LongHunInfo piece)
    {
        int worn = Game.Me?.LongHunData.GetEquipLongHunInfos().Count(other => other.MingKeSuitType == suit.MingKeSuitType) ?? 0;
        Selected = suit.MingKeSuitType == piece.MingKeSuitType;
        m_textName.Set($"{suit.SuitName} {worn}/{Pieces}");
        m_textGives.Set(
            string.Join(
                " · ",
                suit.MingKeSuitActiveCondList.Where(step => step.EquipCnt > 0)
                    .Select(step =>
                    {
                        string line = Ui.GetText(ID_LABEL_LONG_HUN_ITEM_NUM, step.EquipCnt, Words(step.Attr));
                        return worn >= step.EquipCnt ? Ui.GetText(ID_LABEL_CHOOSE_BOX_DES_COLOR, "1f7a5f", line) : line;
                    })
            )
        );
    }

    static string Words(ResAttrImpactData attr) =>
        AttrHelper.GetAttrDisplayInfo(attr) is { } shown ? $"{shown.attrName} +{shown.strVal}" : "";
}

/// <summary>What the graver has written.</summary>
public sealed partial class LongHunEngravedUI : PanelWindow
{
    public void Init(LongHunInfo piece)
    {
        m_cell.Set(piece);
        m_textName.Set(piece.FullName);
        m_textName.SetQuality(piece.Quality);
        m_suit.Fill(piece.Engraved, (row, suit) => row.Draw(suit, piece));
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
        var piece = Game.Me?.LongHunData.GetLongHunInfo(m_gid);
        m_now.FillAttrs(piece?.Extras(piece.ExtraAttrs));
        m_new.FillAttrs(piece?.Extras(piece.RefinedAttrs));
        m_price.Set(piece?.Refine.Price.Money ?? 0, piece?.Refine.Price.Sum ?? 0);
    }

    void OnClickAgainBtn()
    {
        if (Game.Me?.LongHunData.GetLongHunInfo(m_gid)?.Refine is { } step)
            Ui.Spend(0, 0, step.Price.Money, step.Price.Sum, () => LongHunNetMgr.Instance.LongHunEquipXilianReq(m_gid));
    }

    void OnClickAcceptBtn() => LongHunNetMgr.Instance.DealLongHunXilianResultReq(m_gid, true);

    void OnClickRejectBtn() => LongHunNetMgr.Instance.DealLongHunXilianResultReq(m_gid, false);
}

/// <summary>What five pieces give together: by their lowest quality, and by their lowest stars.</summary>
public sealed partial class LongHunQualitySuitUI : PanelWindow
{
    const int Places = 5;
    const float Tall = 62,
        Depth = 200,
        Yaw = -152;

    /// <param name="Now">null: none yet.</param>
    /// <param name="Next">null: there is none beyond.</param>
    sealed record Suit(
        string Title,
        string Name,
        IReadOnlyList<ResAttrImpactData>? Now,
        IReadOnlyList<ResAttrImpactData>? Next,
        string Needs
    );

    protected override void RegisterEvent() => RefreshOn(ILongHunUI_Event.PlayerLongHunDataChange);

    /// <summary>Who wears it.</summary>
    protected override void OnCreate()
    {
        if (Game.Me?.LongHunData.LevelRow is not { } row)
            return;
        m_figure.UpdateMonsterModel(row.ModelID);
        m_figure.ChangeScale(Tall * (ModelConfigMgr.Instance.GetModelConfig(row.ModelID)?.UIScale ?? 1));
        m_figure.ChangeLocalPos(new(0, 0, Depth));
        m_figure.ChangeRotaY(Yaw);
    }

    public override void Refresh() => m_rows.Fill(Suits(), (row, suit) =>
        {
            row.m_textTitle.Set(suit.Title);
            row.m_textName.SetOrHide(suit.Name == "" ? null : suit.Name);
            row.m_attrs.FillAttrs(suit.Now ?? [], suit.Next);
            row.m_textNext.Set(suit.Needs);
        });

    /// <summary>What he has of them.</summary>
    internal static IEnumerable<ResAttrImpactData> Given => Suits().SelectMany(suit => suit.Now ?? []);

    static IEnumerable<Suit> Suits()
    {
        var (cfg, worn) = (LongHunConfigMgr.Instance, Game.Me?.LongHunData.GetEquipLongHunInfos() ?? []);
        bool all = worn.Count == Places;
        uint quality = all ? worn.Min(piece => piece.EquipQuality) : 0,
            grade = all ? worn.Min(piece => piece.PinJie) : 1,
            stars = all ? worn.Min(piece => piece.EquipStarLv) : 0;
        string Made(LongHunEquipQualitySuitConfig suit) =>
            $"{LongHunInfo.GradeName((uint)suit.PinJie)} · {UICommonCfg.GetColorName((ColorQuality)suit.Quality)}";
        var now = cfg.GetQualitySuitCfg(grade, quality);
        // a better colour first, then a better skin
        var next = cfg.GetQualitySuitCfg(grade, Math.Max(2, quality + 1)) ?? cfg.GetQualitySuitCfg(grade + 1, Math.Max(2, quality));
        yield return new(
            Translate("品质套装|Set by quality"),
            now == null ? "" : Made(now),
            now?.ImpactData,
            next?.ImpactData,
            next == null ? Ui.GetText(ID_LABEL_EQUIP_MAX_QUALITY_SUIT) : Ui.GetText(ID_LABEL_LONG_HUN_SUIT_FIVE, Made(next))
        );
        var reached = cfg.StarSuits.Where(suit => suit.SuitStarLv <= stars).MaxBy(suit => suit.SuitStarLv);
        var beyond = cfg.StarSuits.Where(suit => suit.SuitStarLv > stars).MinBy(suit => suit.SuitStarLv);
        yield return new(
            Ui.GetText(ID_LABEL_LONG_HUN_CUI_LIAN_SUIT),
            reached?.SuitName ?? "",
            reached?.ImpactData,
            beyond?.ImpactData,
            beyond == null
                ? Ui.GetText(ID_LABEL_EQUIP_MAX_WAKEUP_SUIT)
                : $"{beyond.SuitName}: "
                    + $"{Ui.GetText(ID_LABEL_LONG_HUN_SUIT_FIVE, Translate($"{beyond.SuitStarLv}星|{beyond.SuitStarLv} stars"))}"
        );
    }
}

/// <summary>Chains of tasks: of each, the step that is next.</summary>
public sealed partial class LongHunZhiBaoUI : PanelWindow
{
    static CSLongHunTaskDataEntry? State(LongHunTaskConfig task) => Game.Me?.LongHunData.GetLongHunTaskDataEntry(task.TaskID);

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
                row.m_dot.Show(done && !drawn);
                row.m_btnGet.Click(() => LongHunNetMgr.Instance.ReqDrawnTaskAward(task.TaskID));
                row.m_textState.Set(
                    drawn ? Translate("已领取|Claimed")
                    : done ? ""
                    : Translate("还没做到|Not yet")
                );
            }
        );
}
