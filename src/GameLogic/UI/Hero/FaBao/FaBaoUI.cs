using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>A treasure of the role on its stage, and pages for all that makes it stronger.</summary>
public sealed partial class FaBaoUI() : GrowthWindow(Mood.Jade, IFaBaoUI_Event.UpdateFaBaoData, IFaBaoUI_Event.UpdateFaBaoHunLingData)
{
    uint m_chosen;

    static FaBaoData Mine => Game.Me!.FaBaoData;
    static FaBaoNetMgr Requests => FaBaoNetMgr.Instance;

    /// <summary>The one on the stage.</summary>
    internal FaBaoInfo Chosen => Mine.GetFaBaoInfo(m_chosen) ?? Mine.Listed().FirstOrDefault() ?? new();

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundTreasureUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<FaBaoBasePageUI>(0, ID_LABEL_FABAO_BASE, FUNC_TYPE_FA_BAO, () => Mine.CheckBasePageRed(Chosen), "func_221"),
            new Tab<FaBaoSkillPageUI>(1, ID_LABEL_FABAO_SKILL, FUNC_TYPE_FA_BAO, () => Mine.CheckSkillPageRed(Chosen), "book-treasure"),
            new Tab<FaBaoSmeltPageUI>(
                4,
                ID_LABEL_FABAO_SMELT_TAB,
                FUNC_TYPE_FABAO_TEMPER,
                () => Mine.CheckQuenchPageRed(Chosen),
                "treasure-temper"
            )
            {
                Mask = FuncMaskIdDef.ArtifactSmelt,
            },
            new Tab<FaBaoFuHunPageUI>(2, ID_LABEL_FABAO_FUHUN, FUNC_TYPE_FABAO_FUHUN, Icon: "treasure-soul"),
            new Tab<FaBaoQiHunPageUI>(3, ID_LABEL_FABAO_QIHUN, FUNC_TYPE_FABAO_FUHUN, Mine.CheckWishPageRed, "incense") { ForAll = true },
            new Tab<FaBaoWakeUpPageUI>(
                5,
                ID_TEXT_WZ_DESC_03,
                FUNC_TYPE_FABAO_WAKE_UP,
                () => Mine.CheckWakePageRed(Chosen),
                "treasure-awake"
            ),
            new Tab<FaBaoSkillCarryPageUI>(6, ID_LABEL_TEAM_ASSIST, FUNC_TYPE_FABAO_WAKE_UP, Mine.CheckWakeSkillCanEquip, "treasure-stage")
            {
                ForAll = true,
            }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    void Choose(uint type)
    {
        m_chosen = type;
        RefreshLater();
    }

    protected override IEnumerable<FormView> Forms =>
        Mine.Listed()
            .Select(one => new FormView(
                ItemConfigDataMgr.Instance.GetItemConfig(one.GetFaBaoBaseConfig?.ActivateItemID ?? 0)?.IconName ?? "",
                one.FaBaoQuality,
                one.m_faBaoType == m_chosen,
                !one.IsActive,
                one.IsWear,
                Mine.HasRed(one),
                () => Choose(one.m_faBaoType)
            )
            {
                News = Mine.NewsOf(one),
            });

    protected override void DrawStage()
    {
        var info = Chosen;
        if (info.GetFaBaoBaseConfig is not { } row)
            return;
        m_chosen = info.m_faBaoType; // what is done to it may change the order
        var news = Mine.NewsOf(info);
        if (news.IsNew())
            news.Look();
        m_stage.Set(row.ModelID, info.FaBaoName, UICommonCfg.GetEquipQualityName(info.FaBaoQuality), info.FaBaoQuality, Mine.Fight);
        if (info is { IsActive: false, NeedsOthers: true })
        {
            m_stage.SetWays([.. info.Others.Select(WayTo)]);
            return;
        }
        List<Way> ways = info.IsActive
            ?
            [
                new(
                    info.IsWear ? "boots" : "battle",
                    Translate(info.IsWear ? "收起|Put away" : "随行|Take along"),
                    () => Take(info),
                    Mine.CheckFaBaoCanFight(info)
                ),
            ]
            : [];
        ways.Add(new("scroll", Translate("总览|Total"), () => Ui.Open<EquipPropertyDetailUI>(window => window.Fill(Mine.Gives))));
        ways.Add(new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_HELP_FABAO_CONTENT)));
        m_stage.SetWays([.. ways]);
    }

    /// <summary>One of those that call it: whoever is still missing is found there.</summary>
    Way WayTo(FaBaoInfo other) =>
        new(
            ItemConfigDataMgr.Instance.GetItemConfig(other.GetFaBaoBaseConfig?.ActivateItemID ?? 0)?.IconName ?? "",
            other.IsActive ? Translate("在场|Here") : Translate("未到|Missing"),
            () => Choose(other.m_faBaoType),
            Game.Can(other.Activation)
        );

    static void Take(FaBaoInfo info)
    {
        if (info.IsWear)
            Requests.UnWearFaBaoReq(info.m_faBaoType);
        else if (!Ui.Refuse(Mine.GetFightingFaBaoNum() >= FaBaoInfo.MaxFightFaBaoCnt, ID_LABEL_FABAO_UNWEAR_FIRST))
            Requests.WearFaBaoReq(info.m_faBaoType);
    }
}

/// <summary>Which treasures there are; the chosen one is activated or raised.</summary>
public sealed class FaBaoBasePageUI : GrowthPage
{
    public override void Refresh()
    {
        var info = ((FaBaoUI)Window).Chosen;
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, info.Level),
            info.IsActive ? "" : info.FaBaoGetTipDesc,
            info.GetFaBaoLevelConfig?.AttrList,
            info.IsActive ? info.GetNextFaBaoLevelConfig?.AttrList : null
        );
        if (info.IsActive)
            DrawStep(
                info.LevelUp,
                cheer => FaBaoNetMgr.Instance.FaBaoUpLvReq(info.m_faBaoType, cheer),
                Ui.GetText(ID_LABEL_FABAO_NEED_LEVEL_UP_TIP, info.GetFaBaoLevelConfig?.MinPlayerLv ?? 0)
            );
        else
            DrawStep(
                info.Activation,
                cheer => FaBaoNetMgr.Instance.ActivateFaBaoReq(info.m_faBaoType, cheer),
                Ui.GetText(ID_LABEL_FABAO_NEED_ACTIVE_NOT_ENOUGH),
                "激活|Activate"
            );
    }
}

/// <summary>What it does in a fight while it floats beside the hero.</summary>
public sealed class FaBaoSkillPageUI() : SkillsPage("它还什么都没学会，点旁边的空位|It has learnt nothing yet: tap a free place")
{
    FaBaoInfo Info => ((FaBaoUI)OwnerWindow!).Chosen;
    static FaBaoNetMgr Requests => FaBaoNetMgr.Instance;

    static RandomSkillLibraryConfig? Skill(FaBaoSkillLvUpConfig? row) =>
        SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(row?.SkillLibraryID ?? 0);

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Info.SkillPlaces.Select(place =>
            {
                var (info, level) = (Info, Info.SkillLevel(place));
                var step = info.SkillStep(place);
                return new SkillPlace(
                    Skill(info.SkillRow(place, level ?? 1))?.BuffIcon ?? "plus",
                    info.FaBaoQuality,
                    level != null ? Ui.GetText(ID_LABEL_EQUIP_LEVEL, level)
                        : step.May ? Translate("学习|Learn")
                        : Ui.GetText(
                            ID_LABEL_FABAO_ACTIVE_LEVEL,
                            FaBaoConfigMgr.Instance.GetFaBaoSkillActivateConfig(place, info.m_faBaoType)?.NeedFaBaoLv ?? 0
                        ),
                    level != null,
                    !info.IsActive || level == null && !step.May,
                    Game.Can(step)
                );
            }),
        ];

    protected override SkillCard CardOf(int i)
    {
        var (info, place) = (Info, Info.SkillPlaces.ElementAt(i));
        bool learnt = info.SkillLevel(place) != null;
        uint level = info.SkillLevel(place) ?? 1;
        var (now, next) = (Skill(info.SkillRow(place, level)), Skill(info.SkillRow(place, level + 1)));
        return new(
            now?.BuffIcon ?? "",
            info.FaBaoQuality,
            now?.Name ?? "",
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, level),
            now?.Desc ?? "",
            next?.Desc,
            info.SkillStep(place),
            () =>
            {
                if (learnt)
                    Requests.FaBaoSkillUpLvReq(info.m_faBaoType, place);
                else
                    Requests.ActivateFaBaoSkillReq(info.m_faBaoType, place);
            },
            learnt
                ? Ui.GetText(ID_LABEL_FABAO_UPLV_NEED_LEVEL, info.SkillRow(place, level + 1)?.NeedFaBaoLv ?? 0)
                : Ui.GetText(
                    ID_LABEL_FABAO_ACTIVE_LEVEL,
                    FaBaoConfigMgr.Instance.GetFaBaoSkillActivateConfig(place, info.m_faBaoType)?.NeedFaBaoLv ?? 0
                )
        );
    }
}
