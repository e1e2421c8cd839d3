using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

public sealed class TianGongUIController : UiController
{
    public override void RegUIMessage() => On(ITianGongUI_Event.ShowTianGongUI, () => Ui.Open<TianGongUI>());
}

/// <summary>A work of heavenly craft on its stage, wheels turning behind it, and pages for all that makes it better.</summary>
public sealed partial class TianGongUI()
    : GrowthWindow(Mood.Workshop, ITianGongUI_Event.TianGongDataChange, ITianGongUI_Event.UpdateTianGongSublimationData)
{
    uint m_curTianGongID;

    static TianGongData Mine => Game.Me!.TianGongData;
    static TianGongNetMgr Requests => TianGongNetMgr.Instance;

    /// <summary>The one on the stage: at first the one that comes along.</summary>
    internal TianGongInfo Chosen =>
        Mine.GetTianGongInfo(m_curTianGongID)
        ?? Mine.GetTianGongInfo(Mine.GetFightingTianGongID())
        ?? Mine.GetTianGongInfos().FirstOrDefault()
        ?? new();

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundCraftUp;

    protected override void OnCreate()
    {
        CreateWidgetByType<TianGongWheels>(m_imgPlace.Node);
        SetTabs(
            m_goPages,
            0,
            new Tab<TianGongBasePageUI>(0, Red: () => Game.Can(Chosen.Activation) || Game.Can(Chosen.LevelUp), Icon: "func_244")
            {
                Name = Translate("天工|Craft"),
            },
            new Tab<TianGongJinJiePageUI>(1, ID_LABEL_TIANGONG_JINJIE_TABTITLE, Red: () => Game.Can(Chosen.StarUp), Icon: "book-craft"),
            new Tab<TianGongSublimationPageUI>(
                2,
                ID_LABEL_TIANGONG_SUBLIMATION,
                FUNC_TYPE_TIANGONG_TEMPER,
                () => Mine.CheckTianGongSublimationRed(Chosen),
                "func_246"
            ),
            new Tab<TianGongLianXiePageUI>(3, ID_LABEL_TIANGONG_LIANXIE_TABTITLE, Red: Mine.CheckTianGongCanLianXieActive, Icon: "cogwheel")
            {
                ForAll = true,
            }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    void Choose(uint id)
    {
        m_curTianGongID = id;
        RefreshLater();
    }

    protected override IEnumerable<FormView> Forms =>
        Mine.GetTianGongInfos()
            .Select(one => new FormView(
                one.GetTianGongBaseConfig?.IconUrl ?? "",
                one.Quality,
                one.m_tianGongID == m_curTianGongID,
                !one.IsActive,
                one.IsWear,
                Mine.CheckTianGongEnterRed(one),
                () => Choose(one.m_tianGongID)
            ));

    protected override void DrawStage()
    {
        var info = Chosen;
        if (info.GetTianGongBaseConfig is not { } row)
            return;
        m_curTianGongID = info.m_tianGongID;
        m_stage.Set(
            row.UIModelID,
            info.IsActive ? $"{info.GetTianGongName} Lv.{info.Level}" : info.GetTianGongName,
            info.GetTianGongJinJieConfig?.JieShuName ?? "",
            info.Quality,
            Mine.GetTotalFight()
        );
        m_stage.SetWays([.. Ways(info)]);
    }

    static IEnumerable<Way> Ways(TianGongInfo info)
    {
        if (info.IsActive)
            yield return new(
                info.IsWear ? "boots" : "battle",
                Translate(info.IsWear ? "留下|Stay here" : "同行|Take along"),
                () =>
                {
                    if (info.IsWear)
                        Requests.UnWearTianGongReq(info.m_tianGongID);
                    else
                        Requests.WearTianGongReq(info.m_tianGongID);
                },
                Mine.CheckTianGongCanFight(info)
            );
        yield return new("quest", Translate("说明|Rules"), () => Ui.ShowRule(ID_LABEL_TIANGONG_RULE_TEXT));
    }
}

/// <summary>Wheels that bite into one another: the smaller, the faster.</summary>
public sealed partial class TianGongWheels : UIWindowWidget
{
    const float Speed = 9;

    (Node Wheel, float Turns)[] m_wheels = [];
    float m_angle;

    protected override void OnCreate() =>
        m_wheels = [(m_wheel1, 1), (m_wheel2, -1.75f), (m_wheel3, -0.88f), (m_wheel4, 1.83f), (m_wheel5, -1.42f), (m_wheel6, 1.37f)];

    protected override void OnUpdate()
    {
        m_angle += Speed * Time.RealDelta;
        foreach (var (wheel, turns) in m_wheels)
            wheel.LocalEuler = new(0, 0, m_angle * turns);
    }
}

/// <summary>Which works there are; the chosen one is built or raised.</summary>
public sealed class TianGongBasePageUI : GrowthPage
{
    public override void Refresh()
    {
        var info = ((TianGongUI)Window).Chosen;
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, info.Level),
            "",
            Gives(info.GetTianGongLevelConfig),
            info.IsActive ? Gives(info.GetNextTianGongLevelConfig) : null
        );
        if (info.IsActive)
            DrawStep(
                info.LevelUp,
                cheer => TianGongNetMgr.Instance.TianGongUpLvReq(info.m_tianGongID, cheer),
                Ui.GetText(ID_LABEL_TIANGONG_NEED_PLAYER_LV, info.GetTianGongLevelConfig?.MinPlayerLv ?? 0)
            );
        else
            DrawStep(info.Activation, cheer => TianGongNetMgr.Instance.ActivateTianGongReq(info.m_tianGongID, cheer), verb: "打造|Build");
    }

    /// <summary>What it is best at stands beside what its levels give.</summary>
    static List<ResAttrImpactData>? Gives(TianGongBaseLevelConfig? row) =>
        row == null ? null : [.. row.AttrList, AttrHelper.Data(row.SpecialAttrID, row.SpecialAttrType, row.SpecialAttrValue)];
}

/// <summary>Its measures fill in the fire; when they are full, it goes on to higher ones.</summary>
public sealed class TianGongSublimationPageUI() : MeasuresPage("用光火炭|Use all the coal")
{
    static TianGongNetMgr Requests => TianGongNetMgr.Instance;

    TianGongInfo Info => ((TianGongUI)OwnerWindow!).Chosen;

    protected override void RegisterEvent() => On(ITianGongUI_Event.UpdateTianGongSublimationData, Flash);

    public override void Refresh()
    {
        var info = Info;
        Draw(
            info.GetTianGongName,
            $"{Translate("阶段|Stage")} {info.m_sublimationStage}",
            info.Measures.Select(measure => new Measure(
                measure.Row.DataType,
                measure.Row.AddType,
                measure.Now,
                measure.Most,
                Ui.Ratio(measure.Now, measure.Most)
            ))
        );
        bool full = info.IsSublimationMax();
        if (full)
            DrawStep(
                info.Breaking,
                () => Requests.TianGongSublimationBreakReq(info.m_tianGongID),
                "突破|Break through",
                end: Ui.GetText(ID_LABEL_TIANGONG_SUBLIMATION_MAX)
            );
        else
            DrawStep(
                info.IsActive ? info.Sublimation : new(true, false, default),
                () => Requests.TianGongSublimationReq(info.m_tianGongID, 1),
                "淬炼|Temper",
                Ui.GetText(ID_LABEL_TIANGONG_SUBLIMATION_UNACTIVE),
                mayAll: true
            );
    }

    protected override void TakeAll()
    {
        var price = Info.Sublimation.Price;
        if (price.Count > 0 && !Ui.Lacks(price.Item, price.Count))
            Requests.TianGongSublimationReq(Info.m_tianGongID, (int)(Game.Have(price.Item) / price.Count));
    }
}
