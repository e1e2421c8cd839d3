namespace GameLogic;

/// <summary>The window of a mount or of wings.</summary>
/// <param name="use">Icon and words of the way that rides or wears it.</param>
public abstract partial class ClimberWindow(Mood mood, IClimber who, string icon, string use, string leave, params AnyEvent[] hears)
    : GrowthWindow(
        mood,
        [.. hears, ISoulLogic_Event.OnSoulDataChange, IFashionUI_Event.UpdateFashionData, IFashionUI_Event.UpdateFashionYuanFenData]
    )
{
    internal IClimber Climber => who;

    /// <summary>Puts it onto the stage in that look.</summary>
    protected abstract void Stand(uint look, string name, string rank, ColorQuality quality);

    /// <summary>The head of a form.</summary>
    protected abstract string Picture(uint look);

    /// <summary>It takes them by itself: they stand over its levels only.</summary>
    protected override IEnumerable<FormView> Forms =>
        Pages!.GetCurShowType() != (int)ClimberPage.Levels
            ? []
            : who.Ladder.Stages.Select(form => new FormView(
                Picture(form.Look),
                (ColorQuality)(form.At + 1),
                Chosen: form.At == who.Stage,
                Locked: form.At > who.Stage
            ));

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    /// <param name="table">Pages by <see cref="ClimberPage"/>.</param>
    protected void SetTabs(params Tab[] table)
    {
        SetTabs(m_goPages, (int)ClimberPage.Levels, table);
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected Tab Page<P>(ClimberPage page, TextDefine name, string icon, FuncType func = 0)
        where P : ChildPageBase, new() => new Tab<P>((int)page, name, func, () => who.CheckPageRedPoint(page), icon);

    /// <summary>Windows that lie over it hide the figure.</summary>
    public void ShowModelNode(bool show) => m_stage.m_figure.Show(show);

    protected override void DrawStage()
    {
        uint look = Tried != 0 ? Tried : who.Look;
        var fashion = ItemConfigMgr.Instance.GetFashionConfig(look);
        var quality = (ColorQuality)(fashion?.Quality ?? who.Stage + 1);
        Stand(look, fashion?.Name ?? who.Name, UICommonCfg.GetEquipQualityName(quality), quality);
        m_stage.SetWays([.. Ways()]);
    }

    IEnumerable<Way> Ways()
    {
        yield return new(who.InUse ? "boots" : icon, UiCaptions.Translate(who.InUse ? leave : use), () => who.Use(!who.InUse));
        if (Game.IsOpen(FuncType.FUNC_TYPE_FASHION_YUANFEN))
            yield return new(
                "knot",
                UiCaptions.Translate("缘分|Bonds"),
                GameEvent.Get<ICommUI>().ShowFashionYuanFenUI,
                Game.Me?.FashionData.BYuanFenShowRed == true
            );
        if (who.Kind.Privilege is var (func, activity, red) && Game.IsOpen(func) && Game.IsOpen(activity))
            yield return new(
                "crown",
                UiCaptions.Translate("特权|Privilege"),
                () => GameEvent.Get<ISystemPrivilegeUI>().ShowSystemPrivilegeUI(who.Kind.Func),
                RedNodeDataMgr.Instance.GetRedDataByType(red)
            );
        yield return new("scroll", UiCaptions.Translate("属性|Attributes"), () =>
            Ui.Open<EquipPropertyDetailUI>(window => window.Fill(who.Fight, Together(who)))
        );
    }

    /// <summary>What its level, stage, awakening, souls, skills and looks give the hero.</summary>
    internal static List<ResAttrImpactData> Together(IClimber who) =>
        AttrSum.Of(
            [.. who.Ladder.Gives(who.Level, who.Stage, who.Awakening), .. who.Learnt],
            [
                .. SoulCfgMgr
                    .Instance.GetSoulBaseCfgs(who.Kind.Soul)
                    .SelectMany(soul =>
                        soul.SoulAttrList.Select(attr =>
                            AttrHelper.Data(
                                attr.DataType,
                                attr.AddType,
                                attr.Value * SoulSys.Instance.GetDataMgr().GetSoulUsedItemCnt(soul.SoulID)
                            )
                        )
                    ),
            ],
            [
                .. Game.Me?.FashionData.GetFashionInfosByFashionType(who.Kind.Looks).Where(look => look.IsActive).SelectMany(LookRow.Gives)
                    ?? [],
            ]
        );
}

/// <summary>Level and stage, and what the next one costs and gives.</summary>
public abstract class ClimberLevelPage : GrowthPage
{
    const uint LevelsPerStage = 10;

    IClimber Who => ((ClimberWindow)Window).Climber;

    /// <summary>What a stage gives besides.</summary>
    protected virtual string Note => "";

    public override void Refresh()
    {
        var (who, ladder) = (Who, Who.Ladder);
        if (ladder.Level(who.Level) is not { } level || ladder.Stage(who.Stage) is not { } stage)
            return;
        var next = ladder.Level(level.At + 1);
        bool breaks = next?.Stage > stage.At;
        Draw(
            $"{stage.Name} · {level.Name}",
            Note,
            AttrSum.Of(level.Gives, stage.Gives),
            next == null ? null
                : breaks ? AttrSum.Of(level.Gives, ladder.Stage(stage.At + 1)?.Gives)
                : AttrSum.Of(next.Gives, stage.Gives),
            (int)(level.At + LevelsPerStage - stage.At * LevelsPerStage),
            (int)LevelsPerStage
        );
        if (breaks)
            DrawStep(who.NextStage, who.Break, HeroLevel(ladder.Stage(stage.At + 1)), "突破|Break through");
        else
            DrawStep(who.NextLevel, who.LevelUp, HeroLevel(stage));
    }

    static string HeroLevel(Rung? stage) => Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, stage?.HeroLevel ?? 0);
}

/// <summary>Waking it gives more, and room for more souls.</summary>
/// <param name="tooLow">Names the stage and level that it must have reached.</param>
public abstract class ClimberAwakenPage(TextDefine tooLow, TextDefine rule) : GrowthPage
{
    protected override void OnCreate() => SetRule(rule);

    public override void Refresh()
    {
        var who = ((ClimberWindow)Window).Climber;
        if (who.Ladder.Awakening(who.Awakening) is not { } row)
            return;
        Draw(row.Name, UiCaptions.Translate("御魂上限 |Soul limit ") + row.Souls, row.Gives, who.Ladder.Awakening(row.At + 1)?.Gives);
        DrawStep(
            who.NextAwakening,
            who.Awaken,
            who.Ladder.Level(row.Level) is { } level ? Ui.GetText(tooLow, level.Stage, level.At) : "",
            "觉醒|Awaken"
        );
    }
}
