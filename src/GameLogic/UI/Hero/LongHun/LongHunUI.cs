using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

public sealed class LongHunUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ILongHunUI_Event.ShowLongHunUI, () => Ui.Open<LongHunUI>(wait: true));
        On(ILongHunUI_Event.CloseLongHunAttrTipUI, Ui.Close<LongHunEquipAttrTipsUI>);
        On(ILongHunUI_Event.ShowXiLianUI, gid => Ui.Open<LongHunXiLianUI>(w => w.Init(gid)));
        On(ILongHunUI_Event.CloseXiLianUI, Ui.Close<LongHunXiLianUI>);
        On(ILongHunUI_Event.ShowLongHunQualitySuitUI, () => Ui.Open<LongHunQualitySuitUI>());
        On(ILongHunUI_Event.ShowLongHunSkillUpLvUI, _ => ShowVoice());
        On(ILongHunUI_Event.ShowLongHunSelectSkillUI, (_, _) => ShowVoice());
        On(IDragonSoulUI_Event.ShowDragonSoulUI, () => Ui.Open<DragonSoulUI>());
        On(ILongHunUI_Event.ShowLongHunZhiBaoUI, () => Ui.Open<LongHunZhiBaoUI>());
        On(ILongHunUI_Event.OnEquipMingKeSuccess, gid =>
        {
            if (Game.Me?.LongHunData.GetLongHunInfo(gid) is { } piece)
                Ui.Open<LongHunEngravedUI>(w => w.Init(piece));
        });
    }

    /// <summary>The page where its skills are learnt and chosen.</summary>
    static void ShowVoice() => Ui.Open<LongHunUI>(window => window.ShowPage(LongHunUI.VoicePage));
}

/// <summary>The dragon in its nest: it grows from the egg on, wears gear of its own, and learns to be heard in fights.</summary>
public sealed partial class LongHunUI()
    : GrowthWindow(
        Mood.Cave,
        ILongHunUI_Event.PlayerLongHunDataChange,
        ILongHunUI_Event.OnLongHunSkillDataChange,
        ILongHunUI_Event.OnLongHunEquipSkillDataChange,
        ILongHunUI_Event.OnLongHunTaskDataChange,
        ILongHunUI_Event.RefreshLongHunNewEquipItem
    )
{
    const int MostMeals = 10;
    internal const int GearPage = 1,
        VoicePage = 2;

    static PlayerLongHunData Mine => Game.Me!.LongHunData;
    static ILongHunUI Ask => GameEvent.Get<ILongHunUI>();

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundDragonUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<LongHunUIBasePage>(0, ID_LABEL_LONG_HUN_BASIC, Red: () => Game.Can(Mine.Growing), Icon: "func_224"),
            new Tab<LongHunUIBagPage>(
                GearPage,
                ID_LABEL_LONG_HUN_BAG,
                Red: () => Mine.CheckCanEquip() || PlayerLongHunData.HasChest,
                Icon: "dragon-claw"
            )
            {
                ForAll = true,
            },
            new Tab<LongHunUISkillPage>(
                VoicePage,
                ID_LABEL_LONG_HUN_UI_TAB_SKILL,
                FUNC_TYPE_LONGHUN_SKILL,
                Mine.CheckCanUpSkillLv,
                "func_233"
            )
            {
                ForAll = true,
            }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    protected override void DrawStage()
    {
        if (Mine.LevelRow is not { } row)
            return;
        m_stage.Set(row.ModelID, Caption, DragonAge.Name(row.ModelID), DragonAge.Quality(row.ModelID), Mine.GetTotalFight());
        SetEffect(m_stage.m_tfBack, Aura(row.EffectID));
        m_stage.SetWays([.. Ways()]);
    }

    /// <summary>The older it is, the stronger the light round it.</summary>
    static uint Aura(uint strength) =>
        strength is >= 1 and <= CommonEffectID.EffectYuanShen7 - CommonEffectID.EffectYuanShen1 + 1
            ? (uint)CommonEffectID.EffectYuanShen1 + strength - 1
            : (uint)CommonEffectID.EffectYuanShen1;

    /// <summary>What it wears.</summary>
    protected override IEnumerable<FormView> Forms =>
        LongHunUIBagPage.Places.Select(pos =>
            Mine.GetEquipLongHunInfoByPos(pos) is { } piece
                ? new FormView(
                    piece.EquipIcon,
                    piece.Quality,
                    Red: Mine.CheckCanStronger(piece),
                    Choose: () => LongHunUIBagPage.Show(pos),
                    Line: $"Lv.{piece.Level}"
                )
                : new FormView("plus", ColorQuality.COLOR_BAI, Choose: () => LongHunUIBagPage.Show(pos))
        );

    static IEnumerable<Way> Ways()
    {
        if (Game.IsOpen(FUNC_TYPE_LONGHUN_TASK))
            yield return new("func_234", Translate("任务|Tasks"), Ask.ShowLongHunZhiBaoUI, Mine.CheckTaskCanTake());
        if (Mine is { IsBreakthrough: false, Growing.Exists: true })
            yield return new("func_224", Translate($"喂 {Meals.Steps} 次|Feed x{Meals.Steps}"), Feed);
        yield return new("book-pet", Translate("图录|Album"), () => Ui.Open<DragonSoulUI>());
        yield return new("knot", Translate("套装|Sets"), () => Ui.Open<LongHunQualitySuitUI>());
        yield return new("quest", Translate("说明|Rules"), () => Ui.ShowRule(ID_LABEL_LONG_HUN_UI_HELP_CONTENT));
    }

    static (int Steps, Price Price) Meals => Game.PriceOf(MostMeals, i => Mine.GrowingAt(Mine.GetLongHunLevel() + (uint)i));

    /// <summary>The button has no room for a price, so a question names it.</summary>
    static void Feed()
    {
        if (Ui.Refuse(!Mine.Growing.May, ID_LABEL_WUXUE_NEED_ROLE_LV, (Mine.LevelRow?.MinPlayerLv ?? 0) + 1))
            return;
        var (meals, price) = Meals;
        Ui.Spend(price.Thing(), price.Count, price.Money, price.Sum, () =>
            Ui.Confirm(
                Translate($"喂 {meals} 次，花费：|Feed it x{meals} for ")
                    + $"{Ui.PriceMark(price.Stuff, price.Count)} {Ui.PriceMark(price.Money, price.Sum)}",
                () => LongHunNetMgr.Instance.UpLongHunLevelReq(true),
                nameof(Feed)
            )
        );
    }
}

/// <summary>From the egg on.</summary>
static class DragonAge
{
    static readonly (uint Model, string Name, ColorQuality Quality)[] s_ages =
    [
        (6301, "石卵|Stone Egg", ColorQuality.COLOR_LV),
        (6302, "幼龙|Whelp", ColorQuality.COLOR_LAN),
        (6303, "玉龙|Jade Dragon", ColorQuality.COLOR_ZI),
        (6304, "墨玉龙|Jade and Ink", ColorQuality.COLOR_CHEN),
    ];

    public static string Name(uint model) => Translate(Array.Find(s_ages, age => age.Model == model).Name ?? "");

    public static ColorQuality Quality(uint model) => Array.Find(s_ages, age => age.Model == model).Quality;

    /// <summary>And at which level each of them begins.</summary>
    public static IEnumerable<(uint Model, uint Level)> Begins =>
        s_ages.Select(age => (age.Model, LongHunConfigMgr.Instance.Levels.First(row => row.ModelID == age.Model).LongHunLv));
}

/// <summary>It eats dragon stones; a tenth level is a leap.</summary>
public sealed class LongHunUIBasePage : GrowthPage
{
    const int LevelsPerStage = 10;

    public override void Refresh()
    {
        var mine = Game.Me!.LongHunData;
        if (mine.LevelRow is not { } row)
            return;
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, row.LongHunLv),
            "",
            row.ImpactData,
            mine.NextLevelRow?.ImpactData,
            mine.NextLevelRow == null ? LevelsPerStage : (int)row.LongHunLv % LevelsPerStage,
            LevelsPerStage
        );
        DrawStep(
            mine.Growing,
            cheer => LongHunNetMgr.Instance.UpLongHunLevelReq(false, cheer),
            Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, row.MinPlayerLv + 1),
            mine.IsBreakthrough ? "突破|Break through" : "喂养|Feed it"
        );
    }
}

/// <summary>Five pieces on the dragon; below, what lies in the bag.</summary>
public sealed partial class LongHunUIBagPage : ChildPageBase
{
    internal static readonly LongHunEquipPosDefine[] Places = [.. Enumerable.Range(1, 5).Select(pos => (LongHunEquipPosDefine)pos)];

    static PlayerLongHunData Mine => Game.Me!.LongHunData;

    public override void Refresh()
    {
        ((GrowthWindow)OwnerWindow!).ShowSkills(
            [
                .. Places.Select(pos =>
                    Mine.GetEquipLongHunInfoByPos(pos) is { } piece
                        ? new SkillPlace(
                            piece.EquipIcon,
                            piece.Quality,
                            $"Lv.{piece.Level}",
                            Learnt: true,
                            Red: Mine.CheckCanStronger(piece)
                        )
                        : new SkillPlace("plus", ColorQuality.COLOR_BAI, PlayerLongHunData.PosName(pos), Learnt: false)
                ),
            ],
            -1,
            i => Show(Places[i])
        );
        ((GrowthWindow)OwnerWindow!).ShowPower();
        LongHunInfo[] bag = [.. Mine.GetBag()];
        m_goEmpty.Show(bag.Length == 0);
        m_rows.Fill(bag, (cell, piece) =>
        {
            cell.Set(piece);
            cell.Click(() => Show(piece));
        });
        m_dot.Show(PlayerLongHunData.HasChest);
    }

    /// <summary>What is worn there, or what could be.</summary>
    internal static void Show(LongHunEquipPosDefine pos) =>
        Show(Mine.GetEquipLongHunInfoByPos(pos) ?? Mine.GetBag().FirstOrDefault(piece => piece.EquipPos == pos));

    static void Show(LongHunInfo? piece)
    {
        if (piece == null)
        {
            UISys.Mgr.ShowTipMsg(Translate("还没有能放在这里的龙装|Nothing that fits here yet"));
            return;
        }
        Mine.RemoveNewEquipItemGid(piece.ItemGID);
        Ui.Open<LongHunEquipAttrTipsUI>(w => w.Init(piece));
    }

    const int MostAtOnce = 64;

    /// <summary>What is no better than the worn piece, whatever level it asks for, and has no stars: they do not come back.</summary>
    void OnClickDecomposeBtn()
    {
        LongHunInfo[] old =
        [
            .. Mine.GetBag().Where(piece => piece is { EquipLockState: false, EquipStarLv: 0 } && !Mine.IsBetter(piece)).Take(MostAtOnce),
        ];
        if (old.Length > 0)
            Ui.Confirm(
                Translate($"分解{old.Length}件比不上身上的龙装？|Take apart {old.Length} pieces no better than what it wears?"),
                () =>
                    LongHunEquipAttrTipsUI.AskForMeasure(old.Sum(piece => piece.Leaves.Stones), () =>
                        LongHunNetMgr.Instance.LongHunEquipDecomposeReq([.. old.Select(piece => piece.ItemGID)])
                    )
            );
        else
            UISys.Mgr.ShowTipMsg(Translate("没有用不上的龙装|Nothing here is useless"));
    }

    void OnClickGetEquipBtn()
    {
        uint chest = PlayerLongHunData.Chests.FirstOrDefault(chest => Game.Have(chest) > 0, PlayerLongHunData.Chests[^1]);
        Ui.Spend(chest, 1, 0, 0, () => ShopNetMsgMgr.Instance.ItemUseReq(chest, 1, chest, 0, []));
    }
}

/// <summary>A piece in a list.</summary>
public sealed partial class LongHunBagItem : UIWindowWidget
{
    internal void Set(LongHunInfo piece)
    {
        var mine = Game.Me!.LongHunData;
        bool isNew = mine.CheckEquipIsNew(piece.ItemGID);
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(piece.Quality));
        m_imgIcon.Set(piece.EquipIcon);
        m_textLv.Set($"Lv.{piece.Level}");
        m_textGrade.SetOrHide(isNew ? null : LongHunInfo.GradeName(piece.PinJie));
        m_goNew.Show(isNew);
        m_goChange.Show(!isNew && !mine.IsWorn(piece) && mine.CheckCanChangeEquippingEquip(piece));
    }
}

/// <summary>What it can do in fights: a tap beside the battle calls one after the other.</summary>
public sealed class LongHunUISkillPage() : SkillsPage("给它念念书，它会学着出声|Read to it, and it learns to be heard")
{
    static PlayerLongHunData Mine => Game.Me!.LongHunData;
    static LongHunNetMgr Requests => LongHunNetMgr.Instance;
    static List<uint> Ids => LongHunConfigMgr.Instance.GetSkillIDList();

    static LongHunSkillConfig? Row(uint id, int level) => LongHunConfigMgr.Instance.GetLongHunSkillCfg(id, (uint)level);

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Ids.Select(id =>
            {
                int level = Mine.GetSkillLv((int)id);
                return new SkillPlace(
                    Row(id, level)?.SkillIcon ?? "",
                    ColorQuality.COLOR_ZI,
                    level > 0 ? $"{Mine.PlaceOf((int)id) + 1} · Lv.{level}" : Ui.GetText(ID_LABEL_LONG_HUN_UI_SKILL_PAGE_ITEM_ACTIVE),
                    level > 0,
                    Red: Game.Can(Mine.Teaching((int)id))
                );
            }),
        ];

    protected override SkillCard? CardOf(int i)
    {
        uint id = Ids[i];
        int level = Mine.GetSkillLv((int)id);
        return Row(id, Math.Max(1, level)) is not { } row
            ? null
            : new(
                row.SkillIcon,
                ColorQuality.COLOR_ZI,
                row.SKillName,
                Ui.GetText(ID_LABEL_WUXUE_LEVEL, row.SkillLv),
                row.SKillDesc,
                Row(id, Math.Max(1, level) + 1)?.SKillDesc,
                Mine.Teaching((int)id),
                () => Requests.ReqUpSkillLv((int)id)
            );
    }

    protected override void DrawSkill(int i)
    {
        base.DrawSkill(i);
        m_btnForget.Show(Mine.PlaceOf((int)Ids[i]) > 0);
        m_btnForget.SetLabel(Translate("先叫它|Call first"));
    }

    protected override void Forget(int i) => Requests.ReqEquipSkill((int)Ids[i], 0);
}
