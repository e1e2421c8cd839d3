using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Those who live in the chosen treasure: places beside it, and here the one that is chosen.</summary>
public sealed class FaBaoFuHunPageUI() : SkillsPage("里面空着，点旁边的位置请人进来|Nobody lives here: tap a place and ask somebody in")
{
    FaBaoInfo Info => ((FaBaoUI)OwnerWindow!).Chosen;
    FaBaoHunLingInfo[] Inside => [.. Info.HunLings.Select(entry => new FaBaoHunLingInfo(entry))];
    static FaBaoNetMgr Requests => FaBaoNetMgr.Instance;

    protected override IReadOnlyList<SkillPlace> Places
    {
        get
        {
            var inside = Inside;
            return
            [
                .. Enumerable
                    .Range(0, (int)(FaBaoConfigMgr.Instance.GetFaBaoParamConfig()?.OneFaBaoMaxSpiritCnt ?? 0))
                    .Select(i =>
                        inside.ElementAtOrDefault(i) is { } ghost
                            ? new SkillPlace(Ghosts.Icon(ghost), ghost.Quality, $"Lv.{ghost.m_level}", true, Red: Game.Can(ghost.LevelUp))
                            : new SkillPlace("plus", ColorQuality.COLOR_BAI, Translate("请进|Invite"), false, !Info.IsActive)
                    ),
            ];
        }
    }

    /// <summary>What several of them give together, and remember together.</summary>
    string Sum(FaBaoHunLingInfo[] inside)
    {
        if (inside.Length < 2)
            return "";
        var echoes = AttrSum.Of([.. inside.SelectMany(Info.Remembered)]);
        return $"\n{Translate("一共 |All together ")}{Ui.AttrWords(AttrSum.Of([.. inside.Select(one => one.AttributesAt(one.m_level))]))}"
            + (echoes.Count > 0 ? $" · {Translate("共鸣 |Resonance ")}{Ui.AttrWords(echoes)}" : "");
    }

    protected override void Learn(int i) => Ui.Open<FaBaoFuHunChooseUI>(window => window.Refresh(Info.m_faBaoType));

    protected override void Look(int i) => Ui.Open<FabaoHunLingTipsUI>(window => window.Init(Inside[i].m_GID));

    protected override void Forget(int i) => Requests.FaBaoHunLingUnWearReq(Inside[i].m_GID, Info.m_faBaoType);

    protected override void DrawSkill(int i)
    {
        var ghost = Inside[i];
        Draw(
            Ghosts.Icon(ghost),
            ghost.Row?.Name ?? "",
            ghost.Quality,
            $"Lv.{ghost.m_level}  {Ui.GetText(ID_LABEL_FABAO_ZIZHI, ghost.m_quilification)}",
            Ghosts.Remembers(ghost) + Sum(Inside)
        );
        m_btnForget.Show(true);
        m_btnForget.SetLabel(Translate("送出|Release"));
        m_attrs.FillAttrs(ghost.AttributesAt(ghost.m_level), ghost.LevelUp.Exists ? ghost.AttributesAt(ghost.m_level + 1) : null);
        m_foot.Set(ghost.LevelUp, () => Requests.FaBaoHunLingUpLvReq(ghost.m_GID), "升级|Raise");
    }
}

static class Ghosts
{
    public static string Icon(FaBaoHunLingInfo ghost) => ItemConfigDataMgr.Instance.GetItemConfig(ghost.Row?.ItemID ?? 0)?.IconName ?? "";

    public static string Words(FaBaoSpiritAttrConfig echo) =>
        (
            FaBaoConfigMgr.Instance.GetFaBaoBaseConfig((uint)echo.FaBaoType) is { } only
                ? Translate($"在{only.FaBaoName}里，|In the {only.FaBaoName}: ")
                : ""
        )
        + echo.AttrDesc
        + (echo.AttrList is [{ DataType: not 0 } attr, ..] ? Ui.AttrValue(attr) : "");

    public static string Remembers(FaBaoHunLingInfo ghost) => string.Join("  ", ghost.Echoes.Concat(ghost.Exclusives).Select(Words));
}

/// <summary>Incense calls old owners; here they wait for a treasure to live in.</summary>
public sealed partial class FaBaoQiHunPageUI : ChildPageBase
{
    static FaBaoData Mine => Game.Me!.FaBaoData;

    public override void Refresh()
    {
        m_textBagNum.Set($"{Translate("旧主|Old owners")} {Mine.HunLingCount}/{FaBaoData.MostHunLings}");
        bool free = Mine.CheckQiHunIsFree();
        m_textNextFreeTime.Show(!free);
        m_textNextFreeTime.CountDown(
            free ? null : Mine.NextWishFreeTime,
            TimeLeft.In(ID_LABEL_XIANJUNBAOKU_FREE_TRUN_TEXT, TimeLeft.Auto),
            RefreshLater
        );
        m_ghosts.Fill(Mine.GetAllFaBaoHunLingInfo(), (cell, ghost) =>
        {
            cell.Set(ghost);
            cell.Click(() => Ui.Open<FabaoHunLingTipsUI>(window => window.Init(ghost.m_GID)));
        });
        Draw(m_one, FaBaoWishType.One, "点一支|Light one", free);
        Draw(m_ten, FaBaoWishType.Ten, "点十支|Light ten", false);
    }

    static void Draw(WishButton button, FaBaoWishType type, string verb, bool free)
    {
        if (FaBaoConfigMgr.Instance.GetFaBaoHunLingQiHunConfig((int)type) is not { } row)
            return;
        button.m_btnWish.SetQuiet(type != FaBaoWishType.Ten);
        button.m_textVerb.Set(Translate(verb));
        button.m_textCost.Set(free ? Translate("免费|Free") : $"{Game.Have(row.WishItemID)}/{row.WishItemCount}");
        button.m_dot.Show(Mine.CanWish(type));
        button.m_btnWish.Click(() =>
        {
            if (free)
                FaBaoNetMgr.Instance.FaBaoHunLingWishReq(type);
            else
                Ui.Spend(row.WishItemID, row.WishItemCount, 0, 0, () => FaBaoNetMgr.Instance.FaBaoHunLingWishReq(type));
        });
    }
}

public sealed partial class FaBaoFuHunCondiItem : UIWindowWidget
{
    public void Set(FaBaoHunLingInfo? ghost)
    {
        Show(ghost != null);
        if (ghost == null)
            return;
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(ghost.Quality));
        m_imgIcon.Set(Ghosts.Icon(ghost));
        m_textLv.Set(FormattableString.Invariant($"Lv.{ghost.m_level} · {ghost.m_quilification:0.##}"));
        m_goEcho.Show(ghost.Echoes.Any() || ghost.Exclusives.Any());
    }
}

/// <summary>One old owner: what he gives, what he remembers, and how he gets better.</summary>
public sealed partial class FabaoHunLingTipsUI : PanelWindow
{
    uint m_gid;

    protected override void RegisterEvent() => RefreshOn(IFaBaoUI_Event.UpdateFaBaoHunLingData);

    public void Init(uint gid)
    {
        m_gid = gid;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_gid == 0)
            return;
        if (Game.Me?.FaBaoData.GetFaBaoHunLingInfo(m_gid) is not { } ghost)
        {
            Close(); // somebody has taken him in
            return;
        }
        m_ghost.Set(ghost);
        m_textName.Set(ghost.Row?.Name ?? "");
        m_textName.SetQuality(ghost.Quality);
        m_textAptitude.Set(
            $"{Ui.GetText(ID_LABEL_EQUIP_PRO_QUALITY, UICommonCfg.GetEquipQualityName(ghost.Quality))}  "
                + $"{Ui.GetText(ID_LABEL_FABAO_HUNLING_ZIZHI, ghost.m_quilification)}"
        );
        m_attrs.FillAttrs(ghost.AttributesAt(ghost.m_level), ghost.LevelUp.Exists ? ghost.AttributesAt(ghost.m_level + 1) : null);
        m_echoes.Fill(ghost.Echoes.Concat(ghost.Exclusives), (row, echo) => row.m_textLine.Set(Ghosts.Words(echo)));
        var price = ghost.LevelUp.Price;
        m_cost.Show(ghost.LevelUp.Exists);
        m_cost.Set(price.Item, price.Count, price.Money, price.Sum);
        m_btnDevour.Show(!ghost.IsMaxQualityAndPrefix);
    }

    void OnClickLevelUpBtn() => m_cost.Spend(() => FaBaoNetMgr.Instance.FaBaoHunLingUpLvReq(m_gid));

    void OnClickDevourBtn() => Ui.Open<FaBaoHunLingCompoundUI>(window => window.Init(m_gid));
}

/// <summary>Others go up in one of them, until he is of a better quality.</summary>
public sealed partial class FaBaoHunLingCompoundUI : PanelWindow
{
    const int Most = 200,
        Young = 2;

    readonly HashSet<uint> m_eaten = [];
    uint m_gid;

    static FaBaoData Mine => Game.Me!.FaBaoData;
    static FaBaoConfigMgr Tables => FaBaoConfigMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IFaBaoUI_Event.UpdateFaBaoHunLingData);
        On(IFaBaoUI_Event.HunLingCompoundResult, (success, ghost) =>
        {
            m_eaten.Clear();
            if (success)
                SetEffect(m_right.Root, CommonEffectID.EffectLevelUp2);
        });
    }

    public void Init(uint gid)
    {
        m_gid = gid;
        m_eaten.Clear();
        RefreshLater();
    }

    protected override void OnCreate() => m_textDes.Set(ID_LABEL_FABAO_HUNLING_COMPOUND_DESC);

    IEnumerable<FaBaoHunLingInfo> Others => Mine.GetAllFaBaoHunLingInfo().Where(other => other.m_GID != m_gid);

    /// <summary>With what he has kept from earlier meals.</summary>
    int Points(FaBaoHunLingInfo ghost) => ghost.Score + Others.Where(other => m_eaten.Contains(other.m_GID)).Sum(other => other.Worth);

    /// <summary>Who he becomes by so many points: many of them carry him up several steps at once. With too few, who he is.</summary>
    internal static uint Risen(FaBaoHunLingInfo ghost, int points)
    {
        var (id, quality) = (ghost.m_faBaoSpiritID, (int)ghost.Quality);
        while (
            Tables.GetFaBaoHunLingUpQualityConfig(quality) is { NeedScore: > 0 } step
            && points >= step.NeedScore
            && Tables.GetNextQualityHunLingID((int)id, quality) is not 0 and var next
        )
            (id, quality, points) = (next, quality + 1, points - step.NeedScore);
        return id;
    }

    static bool IsHighest(uint id) => Tables.GetNextQualityHunLingID((int)id, Tables.GetFaBaoHunLingConfig((int)id)?.Quality ?? 0) == 0;

    public override void Refresh()
    {
        if (m_gid == 0)
            return;
        if (Mine.GetFaBaoHunLingInfo(m_gid) is not { } ghost)
        {
            Close();
            return;
        }
        // whoever has left the bag cannot go up in anybody
        m_eaten.IntersectWith(Others.Select(other => other.m_GID));
        m_left.Set(ghost);
        int points = Points(ghost);
        uint risen = Risen(ghost, points),
            better = risen != ghost.m_faBaoSpiritID
                ? risen
                : Tables.GetNextQualityHunLingID((int)ghost.m_faBaoSpiritID, (int)ghost.Quality);
        m_right.Set(
            better == 0
                ? null
                : new(
                    new()
                    {
                        GID = ghost.m_GID,
                        FaBaoSpiritID = better,
                        Level = (ushort)ghost.m_level,
                        Quilification = ghost.m_quilification,
                    }
                )
        );
        int needed = Tables.GetFaBaoHunLingUpQualityConfig((int)ghost.Quality)?.NeedScore ?? 0;
        m_imgPoints.Fill = better == 0 ? 1 : Ui.Ratio(points, needed);
        m_textProValue.Set(better == 0 ? Ui.GetText(ID_LABEL_PET_MAX_QUALITY) : $"{points}/{needed}");
        m_ghosts.Fill(Others, (cell, other) =>
        {
            cell.Set(other);
            cell.Selected = m_eaten.Contains(other.m_GID);
            cell.Click(() => Take(other.m_GID, better == 0, IsHighest(risen)));
            cell.Hold(held =>
            {
                if (held)
                    Ui.Open<FabaoHunLingTipsUI>(window => window.Init(other.m_GID));
            });
        });
    }

    void Take(uint gid, bool highest, bool enough)
    {
        if (
            !m_eaten.Remove(gid)
            && !Ui.Refuse(highest, ID_LABEL_FABAO_HUNLING_ALREADY_MAX_QUA)
            && !Ui.Refuse(enough, ID_LABEL_PET_MAX_PREFIX_NOT_NEED_MORE_PET)
            && !Ui.Refuse(m_eaten.Count >= Most, ID_LABEL_FABAO_HUNLING_MAX_CNT_NO_PASS, Most)
        )
            m_eaten.Add(gid);
        RefreshLater();
    }

    void OnClickOneKeyBtn() =>
        GameEvent
            .Get<ICommUI>()
            .ShowCommonChooseUI(
                new()
                {
                    m_textName = Ui.GetText(ID_LABEL_FABAO_CHOOSE_HUN_LIN),
                    m_textTip = Ui.GetText(ID_LABEL_FABAO_CHOOSE_HUN_LIN_TIPS),
                    m_notChooseTips = ID_LABEL_FABAO_CHOOSE_HUN_LIN,
                    m_ChooseType = CommonChooseType.ChooseFaBaoHunLing,
                    m_saveChoose = true,
                    OkBtnCb = qualities =>
                    {
                        m_eaten.Clear();
                        m_eaten.UnionWith(
                            Others
                                .Where(other => qualities.Contains((int)other.Quality) && other.m_level < Young)
                                .Reverse() // the least of them first
                                .Take(Most)
                                .Select(other => other.m_GID)
                        );
                        RefreshLater();
                    },
                }
            );

    void OnClickCompoundBtn()
    {
        if (!Ui.Refuse(m_eaten.Count == 0, ID_LABEL_FABAO_HUNLING_SET_FUHUNLING))
            FaBaoNetMgr.Instance.FaBaoHunLingQualityUpReq(m_gid, [.. m_eaten]);
    }
}

/// <summary>Who moves into a treasure; holding tells who it is.</summary>
public sealed partial class FaBaoFuHunChooseUI : PanelWindow
{
    uint m_type;

    protected override void RegisterEvent()
    {
        RefreshOn(IFaBaoUI_Event.UpdateFaBaoHunLingData);
        On(IFaBaoUI_Event.CloseFaBaoFuHunChooseUI, Close);
    }

    public void Refresh(uint type)
    {
        m_type = type;
        RefreshLater();
    }

    public override void Refresh()
    {
        FaBaoHunLingInfo[] free = [.. Game.Me?.FaBaoData.GetAllFaBaoHunLingInfo() ?? []];
        m_textNone.Show(free.Length == 0);
        m_ghosts.Fill(free, (cell, ghost) =>
        {
            cell.Set(ghost);
            cell.Click(() => FaBaoNetMgr.Instance.FaBaoHunLingWearReq(ghost.m_GID, m_type));
            cell.Hold(held =>
            {
                if (held)
                    Ui.Open<FabaoHunLingTipsUI>(window => window.Init(ghost.m_GID));
            });
        });
    }
}

public sealed class FaBaoUIController : UiController
{
    public override void RegUIMessage() => On(IFaBaoUI_Event.ShowFaBaoUI, () => Ui.Open<FaBaoUI>(wait: true));
}
