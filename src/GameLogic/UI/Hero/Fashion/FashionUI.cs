using static GameLogic.UiCaptions;
using static ResDef.FashionType;

namespace GameLogic;

/// <summary>Robes and blades to be seen in. A tap tries one on.</summary>
public sealed partial class FashionUI()
    : GrowthWindow(Mood.Wardrobe, IFashionUI_Event.UpdateFashionData, IFashionUI_Event.UpdateFashionYuanFenData)
{
    uint m_robe,
        m_arm;

    static PlayerFashionData Looks => Game.Me!.FashionData;

    protected override void OnCreate()
    {
        static Tab<P> Page<P>(FashionType kind, string name, string icon, FuncType func = 0)
            where P : ChildPageBase, new() =>
            new((int)kind, 0, func, () => Looks.CheckCanActiveByFashionType(kind) || Looks.CheckCanUpStarByFashionType(kind), icon)
            {
                Name = Translate(name),
            };
        SetTabs(
            m_goPages,
            (int)ClothFashionType,
            [
                Page<FashionRobesPage>(ClothFashionType, "衣装|Robes", "robe"),
                .. new Tab[]
                {
                    Page<FashionBladesPage>(WeaponFashionSwordType, "剑|Blades", "sword", FuncType.FUNC_TYPE_YIGUI_WUQIFASHION),
                    Page<FashionBowsPage>(WeaponFashionBowType, "弩|Crossbows", "crossbow", FuncType.FUNC_TYPE_YIGUI_WUQIFASHION),
                    Page<FashionFansPage>(WeaponFashionFanType, "扇|Fans", "fan", FuncType.FUNC_TYPE_YIGUI_WUQIFASHION),
                    Page<FashionKnivesPage>(WeaponFashionFlyCutterType, "飞刀|Knives", "knives", FuncType.FUNC_TYPE_YIGUI_WUQIFASHION),
                }.Where(tab => Looks.GetFashionInfosByFashionType((FashionType)tab.Id).Count > 0),
            ]
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    protected override void DrawStage()
    {
        var kind = (FashionType)(Pages?.GetCurShowType() ?? (int)ClothFashionType);
        uint worn = Looks.GetWearingWeaponFashion(kind);
        var look = Looks.GetFashionInfoByFashionId(Tried != 0 ? Tried : worn)?.FashionCfgData;
        // one of each kind can be tried on together
        if (kind == ClothFashionType)
            m_robe = Tried;
        else
            m_arm = Tried;
        var quality = (ColorQuality)(look?.FashionQuality ?? 1);
        m_stage.SetHero(
            look?.FashionName ?? Caption,
            look == null ? "" : UICommonCfg.GetEquipQualityName(quality),
            quality,
            (long)(Game.Me?.FightVal ?? 0),
            weapon: m_arm,
            cloth: m_robe
        );
        m_stage.SetWays(
            Game.IsOpen(FuncType.FUNC_TYPE_FASHION_YUANFEN)
                ? [new("knot", Translate("衣缘|Bonds"), GameEvent.Get<ICommUI>().ShowFashionYuanFenUI, Looks.BYuanFenShowRed)]
                : []
        );
    }
}

public sealed class FashionRobesPage() : LooksPage(ClothFashionType);

public sealed class FashionBladesPage() : LooksPage(WeaponFashionSwordType);

public sealed class FashionBowsPage() : LooksPage(WeaponFashionBowType);

public sealed class FashionFansPage() : LooksPage(WeaponFashionFanType);

public sealed class FashionKnivesPage() : LooksPage(WeaponFashionFlyCutterType);

/// <summary>One star more.</summary>
public sealed partial class FashionUpStarUI : PanelWindow
{
    uint m_id;

    protected override void RegisterEvent()
    {
        RefreshOn(IFashionUI_Event.UpdateFashionData, IActorLogicEvent_Event.OnMainPlayerEquipChange);
        On(IFashionUI_Event.UpQualityFashionResult, (id, success) =>
        {
            if (success && id == m_id)
                SetEffect(m_stars.Root, CommonEffectID.EffectLevelUp2);
        });
    }

    public void Init(uint id)
    {
        m_id = id;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Game.Me?.FashionData.GetFashionInfoByFashionId(m_id) is not { FashionCfgData: { } row } look)
            return;
        var quality = (ColorQuality)row.FashionQuality;
        bool most = look.IsMaxStar();
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(quality));
        m_imgIcon.Set(row.FashionIcon);
        m_textName.Set(row.FashionName);
        m_textName.SetQuality(quality);
        UICommonCfg.SetFashionStar((int)look.FashionStar, look.MostStars, m_stars, 0);
        var next = most ? null : ItemConfigMgr.Instance.GetFashionUpQualityConfig(m_id, look.FashionStar + 1);
        m_attrs.FillAttrs(row.ImpactData, next?.ImpactData);
        int passive = (next ?? row.FashionUpQualityConfig)?.PassiveSkillID.FirstOrDefault() ?? 0;
        m_textDes.SetOrHide(
            SkillConfigMgr.Instance.GetSkillBaseConfig((uint)passive) is { } skill
                ? $"{Ui.GetText(ID_TITLE_HORSE_PASSIVE_SKILL)}  {skill.SkillDesc}"
                : null
        );
        m_textMaxStar.SetOrHide(most ? Ui.GetText(ID_TIPS_FASHION_STAR_MAX) : null);
        m_goMaterials.Show(!most);
        m_first.Set(row.UpQualityConsumeItemId, row.UpQualityConsumeItemCnt);
        m_second.Set(row.UpQualityOtherConsumeItemId, row.UpQualityOtherConsumeItemCnt);
        m_second.Show(row.UpQualityOtherConsumeItemId != 0);
        m_btnUpStar.Show(!most);
        m_dot.Show(look.IsCanUpStar());
    }

    void OnClickUpStarBtn()
    {
        if (
            Game.Me?.FashionData.GetFashionInfoByFashionId(m_id) is { } look
            && look.CheckUpStarCost(true)
            && !Ui.Refuse(look.IsMaxStar(), ID_TIPS_FASHION_STAR_MAX)
        )
            FashionNetMgr.Instance.UpQualityFashionReq(m_id);
    }
}

/// <summary>What belongs together gives more when it is owned together.</summary>
public sealed partial class FashionYuanFenUI() : SceneWindow(Mood.Lanterns)
{
    const float Tall = 118,
        Foot = 118;

    Who? m_worn;

    static PlayerFashionData Looks => Game.Me!.FashionData;
    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IFashionUI_Event.UpdateFashionData, IFashionUI_Event.UpdateFashionYuanFenData);

    protected override void OnCreate()
    {
        SetEffect(m_tfRays, Mood.Rays);
        m_fates.OnChoose(_ => RefreshLater());
    }

    public override void Refresh()
    {
        if (Game.Me == null)
            return;
        m_textYuanFenCnt.Set(Looks.GetFashionYuanFenDicCnt());
        m_textFightVal.Set(Looks.GetYuanFenFightVal());
        List<uint> fates = [.. Tables.GetYuanFenIDList()?.OrderBy(id => (!Looks.CheckYuanFenElemRed(id), id)) ?? Enumerable.Empty<uint>()];
        m_fates.Fill(fates, Draw);
        if (m_fates.Chosen < 0 && fates.Count > 0)
            m_fates.Chosen = 0;
        if (fates.ElementAtOrDefault(m_fates.Chosen) is not 0 and var shown)
            Show(shown);
    }

    /// <summary>All that it asks for, worn at once.</summary>
    void Show(uint fate)
    {
        if ((Next(fate) ?? Now(fate)) is not { } row)
            return;
        m_textShown.Set(row.Name);
        var who = row
            .UpNeedDemand.Where(need => need.FashionID != 0)
            .Select(need => Preview.Wearing(need.FashionID))
            .Aggregate(new Who(), (all, one) =>
                all with
                {
                    Cloth = Math.Max(all.Cloth, one.Cloth),
                    Weapon = Math.Max(all.Weapon, one.Weapon),
                    Wings = Math.Max(all.Wings, one.Wings),
                }
            );
        if (m_worn == who)
            return;
        m_worn = who;
        who.Stand(m_figure, Tall, Foot, Who.ToTheRight);
    }

    static FashionYuanfenConfig? Now(uint fate) => Tables.GetFashionYuanfenConfig(fate, Looks.GetFashionYuanFenLv((int)fate));

    static FashionYuanfenConfig? Next(uint fate) => Tables.GetFashionYuanfenConfig(fate, (byte)(Looks.GetFashionYuanFenLv((int)fate) + 1));

    /// <summary>What it adds, and to which looks.</summary>
    static string Words(FashionYuanfenConfig fate)
    {
        string words = Ui.AttrWords(fate.ImpactData);
        return fate.ImpactType switch
        {
            PlayerFashionData.ForMembers => Ui.GetText(ID_LABEL_FASHION_YUANFEN_TYPE2_ATTR_TIP, words),
            PlayerFashionData.ForAllActive => Ui.GetText(ID_LABEL_FASHION_YUANFEN_TYPE3_ATTR_TIP, words),
            _ => words,
        };
    }

    static void Draw(FashionYuanFenItem row, uint id)
    {
        byte level = Looks.GetFashionYuanFenLv((int)id);
        var (now, next) = (Now(id), Next(id));
        bool ready = Looks.CheckYuanFenElemRed(id);
        row.m_textName.Set((next ?? now)?.Name ?? "");
        row.m_textLevel.Set(level > 0 ? Ui.GetText(ID_LABEL_EQUIP_LEVEL, level) : "");
        row.m_textAttr.SetOrHide(now == null ? null : Ui.GetText(ID_LABEL_FASHION_YUANFEN_CUR_ATTR_TIP, Words(now)));
        row.m_textNextAttr.Set(
            next == null
                ? Ui.GetText(ID_LABEL_MAX_LEVEL)
                : Ui.GetText(now == null ? ID_LABEL_FASHION_ACTIVE_ATTR_TIP : ID_LABEL_FASHION_YUANFEN_NEXT_ATTR_TIP, Words(next))
        );
        row.m_btnActive.SetLabel(Translate(now == null ? "结缘|Bind" : "升级|Raise"));
        row.m_btnActive.Show(ready);
        row.m_btnActive.Click(() => FashionNetMgr.Instance.ReqFashionYuanFenUpLv(id));
        row.m_dot.Show(ready);
        row.m_textWait.Show(next != null && !ready);
        row.m_textWait.Set(
            Translate(
                next?.UpNeedDemand.Any(need =>
                    need.FashionID != 0 && Looks.GetFashionInfoByFashionId(need.FashionID) is not { IsActive: true }
                ) == true
                    ? "还差几件|Some are missing"
                    : "星级还不够|More stars are needed"
            )
        );
        row.m_looks.Fill((next ?? now)?.UpNeedDemand.Where(need => need.FashionID != 0), (cell, need) =>
        {
            var look = Looks.GetFashionInfoByFashionId(need.FashionID);
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)(look?.FashionCfgData?.FashionQuality ?? 1)));
            cell.m_imgIcon.Set(look?.FashionCfgData?.FashionIcon ?? "");
            // a frame lies round the piece that is worn in its place
            var type = (FashionType)(look?.FashionCfgData?.FashionType ?? 0);
            string piece = ItemConfigMgr.Instance.CheckFashionIsRange(type)
                ? Game.Me?.EquipData.GetEquippedEquipDataByPos(GoodsInfo.PlaceOf(type))?.ConfigData?.IconName ?? ""
                : "";
            cell.m_imgPiece.Show(piece != "");
            cell.m_imgPiece.Set(piece);
            cell.m_imgPiece.Gray(look is not { IsActive: true });
            cell.m_goMissing.Show(look is not { IsActive: true });
            cell.m_imgIcon.Gray(look is not { IsActive: true });
            cell.m_textStarNum.SetNeed(look?.FashionStar ?? 0, need.FashionLevel);
            cell.Click(() =>
            {
                if (look is { IsActive: true })
                    GameEvent.Get<IFashionUI>().ShowFashionUpStarUI(need.FashionID);
                else if (look != null)
                    Ui.Open<FashionItemTipsUI>(window => window.Init(Preview.Of(look)));
            });
        });
    }
}
