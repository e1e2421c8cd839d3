using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class SacredEquipController : UiController
{
    public override void RegUIMessage()
    {
        On(ISacredEquipUI_Event.ShowSacredEquipMainUI, () => Ui.Open<SacredEquipMainUI>(wait: true));
        On(ISacredEquipUI_Event.ShowSacredEquipForgeUI, () => Ui.Open<SacredEquipForgeUI>());
        On(ISacredEquipUI_Event.ShowSacredEquipResolveUI, () => Ui.Open<SacredEquipResolveUI>());
        On(ISacredEquipUI_Event.CloseSacredEquipTipUI, Ui.Close<SacredEquipPropertyTipsUI>);
    }
}

/// <summary>The hero between the four places of his second set of gear; below, what he could put on.</summary>
public sealed partial class SacredEquipMainUI()
    : GrowthWindow(
        Mood.Moon,
        ISacredEquipUI_Event.UpdateSacredEquipBagData,
        ISacredEquipUI_Event.UpdateSacredEquipTypeData,
        ISacredEquipUI_Event.UpdateSacredEquipNormalData
    )
{
    static SacredEquipDataMgr Mine => SacredEquipDataMgr.Instance;

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundSacredGearUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<SacredEquipBagPage>(
                0,
                ID_LABEL_SACRED_EQUIP_BAG,
                Red: () => Mine.GetBagEquipRedState() || SacredEquipDataMgr.HasBundle,
                Icon: "func_247"
            )
        );
        m_counters.SetShowType(GoldAndDiamonds | 1 << (int)TopDisplayItemType.TOP_DIS_ITEM_TYPE_SACRED_FORGE);
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    protected override void DrawStage() => m_stage.SetHero(Caption, "", ColorQuality.COLOR_ZI, Mine.Fight);
}

/// <summary>Four places beside the hero, and the bag.</summary>
public sealed partial class SacredEquipBagPage : ChildPageBase
{
    const int MostBundles = 10;

    static readonly SacredTypeDefine[] s_places =
    [
        SacredTypeDefine.SacredHelmet,
        SacredTypeDefine.SacredEarrings,
        SacredTypeDefine.SacredGloves,
        SacredTypeDefine.SacredBelt,
    ];

    static SacredEquipDataMgr Mine => SacredEquipDataMgr.Instance;

    public override void Refresh()
    {
        var window = (GrowthWindow)OwnerWindow!;
        window.ShowSkills(
            [
                .. s_places.Select(place =>
                    Mine.GetSacredEquipDataByType(place) is { } piece
                        ? new SkillPlace(
                            piece.IconName,
                            piece.Quality,
                            $"Lv.{piece.Level}",
                            Learnt: true,
                            Red: Mine.CheckCanStronger(piece)
                        )
                        : new SkillPlace(
                            UICommonCfg.GetSacredEquipDefIcon(place),
                            ColorQuality.COLOR_BAI,
                            UICommonCfg.GetSacredEquipTypeName(place),
                            Learnt: false
                        )
                ),
            ],
            -1,
            i => Show(Mine.GetSacredEquipDataByType(s_places[i]) ?? Mine.GetBag().FirstOrDefault(piece => piece.Type == s_places[i]))
        );
        window.ShowPower();
        SacredEquipData[] bag = [.. Mine.GetBag()];
        m_textBagNum.Set(ID_LABEL_BAG_NUM, bag.Length);
        m_goEmpty.Show(bag.Length == 0);
        m_rows.Fill(bag, (cell, piece) =>
        {
            cell.Set(piece);
            cell.Click(() => Show(piece));
        });
        m_dot.Show(SacredEquipDataMgr.HasBundle);
        m_btnGetEquip.SetLabel(Translate($"开 {Bundles.Count} 个包袱|Open {Bundles.Count}"));
        m_dotForge.Show(Mine.GetWorn().Exists(Mine.CheckCanStronger));
    }

    static void Show(SacredEquipData? piece)
    {
        if (piece == null)
        {
            UISys.Mgr.ShowTipMsg(Translate("还没有能放在这里的圣装|Nothing that fits here yet"));
            return;
        }
        if (piece.IsNew)
            SacredEquipNetMgr.Instance.SacredIconClickReq(piece.ItemGId);
        Ui.Open<SacredEquipPropertyTipsUI>(w => w.Init(piece.ItemGId));
    }

    void OnClickForgeBtn()
    {
        if (Mine.GetWorn().Count > 0)
            GameEvent.Get<ISacredEquipUI>().ShowSacredEquipForgeUI();
        else
            UISys.Mgr.ShowTipMsg(Translate("先穿上一件圣装|Put on a piece first"));
    }

    void OnClickTipBtn() => Ui.ShowRule(ID_LABEL_SACRED_EQUIP_ROLE_TIP);

    void OnClickResolveBtn() => GameEvent.Get<ISacredEquipUI>().ShowSacredEquipResolveUI();

    /// <summary>Those of one kind that are opened at once.</summary>
    static (uint Item, uint Count) Bundles
    {
        get
        {
            uint bundle = SacredEquipDataMgr.Bundles.FirstOrDefault(one => Game.Have(one) > 0, SacredEquipDataMgr.Bundles[0]);
            return (bundle, (uint)Math.Clamp(Game.Have(bundle), 1, MostBundles));
        }
    }

    void OnClickGetEquipBtn()
    {
        var (bundle, count) = Bundles;
        Ui.Spend(bundle, count, 0, 0, () => ShopNetMsgMgr.Instance.ItemUseReq(bundle, count, bundle, 0, []));
    }
}

/// <summary>A piece in a list.</summary>
public sealed partial class SacredEquipItem : UIWindowWidget
{
    internal void Set(SacredEquipData piece)
    {
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(piece.Quality));
        m_imgIcon.Set(piece.IconName);
        m_textLv.Set($"Lv.{piece.Level}");
        bool better = piece.CanReplace();
        m_goNew.Show(piece.IsNew);
        m_goChange.Show(better);
        m_goLocked.Show(piece.IsLocked && !better);
    }
}
