using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>One elf on the stage, and pages for all that makes it better.</summary>
public sealed partial class ElvesMainUI() : GrowthWindow(Mood.Dawn, IElvesUI_Event.OnElvesDataUpdate)
{
    uint m_chosen;

    static ElvesData Mine => Game.Me!.ElvesData;

    internal ElvesInfo Chosen => Mine.GetElvesInfo(m_chosen) ?? Mine.Listed().FirstOrDefault() ?? new();

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundElfUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<ElvesBasePageUI>(0, ID_LABEL_ELVES_TAP_BASE, Red: () => Mine.CheckBaseRed(Chosen), Icon: "elf"),
            new Tab<ElvesEvolutionPageUI>(1, ID_LABEL_ELVES_TAP_EVOLUTION, Red: () => Game.Can(Chosen.Evolving), Icon: "book-elf"),
            new Tab<ElvesPromotionPageUI>(2, ID_LABEL_ELVES_TAP_PROMOTION, Red: () => Mine.CheckPromotionRed(Chosen), Icon: "small-key"),
            new Tab<ElvesAidPageUI>(3, ID_LABEL_ELVES_TAP_HELP, FUNC_TYPE_ELF_HELP, () => Mine.CheckCanAidCurElves(Chosen), "elf-aid")
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    void Choose(uint id)
    {
        m_chosen = id;
        RefreshLater();
    }

    protected override IEnumerable<FormView> Forms =>
        Mine.Listed()
            .Select(one => new FormView(
                one.GetElvesBaseCfg?.FightIcon ?? "",
                one.Quality,
                one.ElvesId == m_chosen,
                !one.IsActive,
                Red: Mine.HasRed(one),
                Choose: () => Choose(one.ElvesId),
                Line: one.IsFight ? Role(one) : ""
            ));

    static string Role(ElvesInfo elf) =>
        Ui.GetText(ElvesFightUI.IsMain(elf.SlotId) ? ID_LABEL_ELVES_NATIVE_FIGHT_TIP : ID_LABEL_ELVES_PASS_FIGHT_TIP);

    protected override void DrawStage()
    {
        var elf = Chosen;
        if (elf.GetElvesBaseCfg is not { } row)
            return;
        m_chosen = elf.ElvesId; // raising it may change the order
        m_stage.Set(row.UIModelID, row.Name, UICommonCfg.GetEquipQualityName(elf.Quality), elf.Quality, elf.GetFight);
        m_stage.SetWays(
            elf.IsActive
                ?
                [
                    new(
                        "battle",
                        elf.IsFight ? Role(elf) : Translate("上阵|To battle"),
                        () => GameEvent.Get<IElvesUI>().ShowElvesFight(elf.ElvesId),
                        Mine.CheckElvesCanFight(elf)
                    ),
                    new("scroll", Translate("属性|Attributes"), () =>
                        GameEvent.Get<ICommUI>().ShowPropertyDetailUI(EquipPropertyDetailUIType.Elves, elf.ElvesId)
                    ),
                ]
                : []
        );
    }
}

/// <summary>What elves there are; the chosen one is called or raised.</summary>
public sealed class ElvesBasePageUI : GrowthPage
{
    const uint LevelsPerStep = 10;

    static ElvesNetMgr Requests => ElvesNetMgr.Instance;

    protected override void OnCreate() => SetRule(ID_LABEL_ELVES_RULE);

    public override void Refresh()
    {
        var elf = ((ElvesMainUI)Window).Chosen;
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, elf.IsActive ? elf.Level : 0),
            elf.IsActive ? "" : elf.GetElvesBaseCfg?.GetWay ?? "",
            AttrSum.Of([.. elf.Attributes]),
            elf is { IsActive: true, GetElvesNextLevelCfg: { } next } ? AttrSum.Of([.. elf.AttributesAt(next)]) : null,
            elf.IsActive ? (int)((elf.Level - 1) % LevelsPerStep) + 1 : 0,
            (int)LevelsPerStep
        );
        if (elf.IsActive)
            DrawStep(
                elf.LevelUp,
                cheer => Requests.ElvesUpLvReq(elf.ElvesId, cheer),
                Ui.GetText(ID_LABEL_EQUIP_MIN_PLAYER_LV, elf.GetElvesLevelCfg?.MinPlayerLv ?? 0),
                elf.Level % LevelsPerStep == 0 ? "突破|Break through" : "升级|Raise"
            );
        else
            DrawStep(elf.Calling, cheer => Requests.ActivateElvesReq(elf.ElvesId, cheer), verb: "请来|Call it");
    }
}

/// <summary>Its own skill, and how it lends a hand to others.</summary>
public sealed partial class ElvesEvolutionPageUI : ChildPageBase
{
    public override void Refresh()
    {
        var elf = ((ElvesMainUI)OwnerWindow!).Chosen;
        var row = elf.GetEvolutionAidSkillCfg;
        m_skills.Fill(2, (card, i) =>
            card.Set(
                elf,
                (i == 0 ? row?.ActiveSkills : row?.PassiveSkill) ?? 0,
                i == 0 ? ID_LABEL_ELVES_NATIVE_POS : ID_LABEL_ELVES_PASS_POS,
                (int)(row?.EvolutionLevel ?? 0)
            )
        );
        m_foot.Set(
            elf.Evolving,
            () => ElvesNetMgr.Instance.ElvesEvolutionUpReq(elf.ElvesId, ((GrowthWindow)OwnerWindow).Cheer),
            "进化|Evolve",
            elf.GetEvolutionCfg is not { } now ? ""
                : Game.Me?.Level < now.MinPlayerLv ? Ui.GetText(ID_LABEL_EQUIP_MIN_PLAYER_LV, now.MinPlayerLv)
                : Ui.GetText(ID_LABEL_ELVES_MIN_PROMOTION_LV, now.MinPromotionLevel),
            elf.NotHere ?? Translate("它已经什么都会了|It knows everything by now")
        );
    }
}

public sealed partial class ElvesSkillCard : UIWindowWidget
{
    const int StarsPerTier = 5;
    const string LevelMark = " Lv";

    internal void Set(ElvesInfo elf, uint skill, TextDefine place, int level)
    {
        var row = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(skill);
        Show(row != null);
        if (row == null)
            return;
        m_imgQuality.Set(UICommonCfg.GetItemQualityImgName(elf.Quality));
        m_imgIcon.Set(row.BuffIcon);
        m_textName.Set(elf.IsActive ? row.Name : row.Name.Split(LevelMark)[0]);
        m_textPlace.Set(place);
        m_textDesc.Set(row.Desc);
        UICommonCfg.SetFashionStar(elf.IsActive ? level : 0, StarsPerTier, m_stars, 0);
    }
}

/// <summary>It is trained; when nothing is left to train, it is promoted.</summary>
public sealed class ElvesPromotionPageUI() : MeasuresPage("用光纽扣|Use all buttons")
{
    static ElvesNetMgr Requests => ElvesNetMgr.Instance;

    ElvesInfo Elf => ((ElvesMainUI)OwnerWindow!).Chosen;

    public override void Refresh()
    {
        var elf = Elf;
        uint rate = (uint)(elf.GetPromotionCfg?.PromotionBaseAttrRate ?? 0);
        Draw(
            $"{elf.GetElvesBaseCfg?.Name} · {Translate("晋升|Promotion")} {elf.PromotionLevel}",
            rate == 0 ? "" : $"{Translate("等级属性|Level attributes")} +{rate}%",
            elf.Measures.Select(measure => new Measure(
                measure.Row.DataType,
                measure.Row.AddType,
                measure.Trained + measure.Row.Value,
                measure.Row.MaxValue + measure.Row.Value,
                Ui.Ratio(measure.Trained + measure.Row.Value, measure.Row.MaxValue + measure.Row.Value)
            ))
        );
        string level = Ui.GetText(ID_LABEL_ELVES_MIN_LEVEL, elf.GetPromotionCfg?.MinElfLv ?? 0);
        if (elf.CheckAttrMaxCanBreak())
        {
            DrawStep(
                elf.Promoting,
                () => Requests.ElvesPromotionBreakReq(elf.ElvesId, ((GrowthWindow)OwnerWindow!).Cheer),
                "晋升|Promote",
                level
            );
            m_foot.SetEither(elf.PromotingWith(own: true).Price, elf.PromotingWith(own: false).Price);
        }
        else
            DrawStep(elf.Training, () => Requests.ElvesPromotionReq(elf.ElvesId, 1), "训练|Train", level, elf.NotHere, mayAll: true);
    }

    protected override void TakeAll()
    {
        var (elf, step) = (Elf, Elf.Training);
        if (
            !Ui.Refuse(!step.May, ID_LABEL_ELVES_MIN_LEVEL, elf.GetPromotionCfg?.MinElfLv ?? 0)
            && !Ui.Lacks(step.Price.Item, step.Price.Count)
        )
            Requests.ElvesPromotionReq(elf.ElvesId, elf.OneKeyPromotionCount());
    }
}
