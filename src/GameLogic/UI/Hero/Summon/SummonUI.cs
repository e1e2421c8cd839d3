using static GameLogic.EnumSummonUITabType;
using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>One of those who come when they are called, and pages for all that makes him stronger.</summary>
public sealed partial class SummonUI() : GrowthWindow(Mood.Dusk, ISummonUI_Event.SummonDataChange, ISummonUI_Event.UpdateSummonStoveData)
{
    uint m_chosen;

    static SummonDataMgr Mine => SummonDataMgr.Instance;

    internal SummonInfo Chosen =>
        m_chosen != 0 ? Mine.GetSummonInfoById(m_chosen) : Mine.Listed().FirstOrDefault() ?? Mine.GetSummonInfoById(1);

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundSummonUp;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            (int)TYPE_BASE_INFO,
            Page<SummonUIBaseInfoPage>(TYPE_BASE_INFO, ID_LABEL_SUMMON, "func_237"),
            Page<SummonUIWakeUpPage>(TYPE_WAKE_UP, ID_LABEL_HORSE_UI_TAB_WAKEUP, "knot"),
            Page<SummonUISkillPage>(TYPE_SKILL, ID_LABEL_BIANSHEN_SKILL, "book-summon"),
            Page<SummonUIFairyFurnacePage>(TYPE_FAIRT_FURNACE, ID_LABEL_SUMMON__FAIRY_FURNACE, "fire") with
            {
                ForAll = true,
            }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    Tab<P> Page<P>(EnumSummonUITabType type, TextDefine name, string icon)
        where P : ChildPageBase, new() => new((int)type, name, Red: () => Mine.CheckPageRedPoint(type, Chosen), Icon: icon);

    public void Init(EnumSummonUITabType type) => ShowPage((int)type);

    public void ShowSkills(uint summon)
    {
        Choose(summon);
        Init(TYPE_SKILL);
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
                one.Base?.Icon ?? "",
                one.Quality,
                one.ID == m_chosen,
                !one.IsActive,
                Mine.SummonFightList.Contains(one.ID),
                Mine.HasRed(one),
                () => Choose(one.ID)
            ));

    protected override void DrawStage()
    {
        var summon = Chosen;
        if (summon.Base is not { } row)
            return;
        m_chosen = summon.ID;
        m_stage.Set(summon.Model, row.Name, UICommonCfg.GetEquipQualityName(summon.Quality), summon.Quality, summon.FightVal);
        Way sources = new("scroll", Translate("属性|Attributes"), () => Ui.Open<SummonAttrDetailUI>(window => window.Init(summon)));
        m_stage.SetWays(
            summon.IsActive
                ?
                [
                    new(
                        "battle",
                        Translate(Mine.SummonFightList.Contains(summon.ID) ? "已上阵|Lined up" : "上阵|To battle"),
                        () => GameEvent.Get<ISummonUI>().ShowSummonFightUI(summon.ID),
                        Mine.CheckSummonCanFight(summon)
                    ),
                    sources,
                ]
                : [sources]
        );
    }
}

/// <summary>Who there is; the chosen one is called or raised.</summary>
public sealed class SummonUIBaseInfoPage : GrowthPage
{
    static SummonNetMgr Requests => SummonNetMgr.Instance;

    protected override void OnCreate() => SetRule(ID_LABEL_SUMMON__INTRODUCE);

    public override void Refresh()
    {
        var summon = ((SummonUI)Window).Chosen;
        var (own, next) = (summon.AttackAt(summon.Level), summon.AttackAt(summon.Level + 1));
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, summon.Level),
            summon.IsActive
                ? $"{Translate("他的攻击|His own attack")} {own:0}{(next > own ? $" → {next:0}" : "")} · "
                    + $"{Ui.GetText(ID_LABEL_BIANSHEN_TIME, summon.Base?.FightTime ?? 0)}"
                : summon.Base?.GetTipDesc ?? "",
            summon.GetSummonLevelConfig()?.RoleAttrList,
            summon.IsActive ? summon.GetSummonNextLevelConfig()?.RoleAttrList : null
        );
        if (summon.IsActive)
            DrawStep(
                summon.LevelUp,
                cheer => Requests.SummonUpLvReq(summon.ID, cheer),
                Ui.GetText(ID_LABEL_EQUIP_MIN_PLAYER_LV, summon.LvUpNeedPlayerLv)
            );
        else
            DrawStep(summon.Calling, cheer => Requests.ActivateSummonReq(summon.ID, cheer), verb: "召来|Call him");
    }
}

/// <summary>What he has promised; the vow that he keeps lends him a part of the hero's strength.</summary>
public sealed class SummonUIWakeUpPage() : SkillsPage("他还没有许过愿，点旁边的誓言|He has made no vow yet: tap one")
{
    static SummonNetMgr Requests => SummonNetMgr.Instance;

    SummonInfo Summon => ((SummonUI)OwnerWindow!).Chosen;

    uint Type(int i) => Summon.Vows.ElementAt(i);

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Summon.Vows.Select(type =>
            {
                uint level = Summon.GetAwakeUpLevel(type);
                return new SkillPlace(
                    Summon.VowRow(type)?.Icon ?? "",
                    Summon.Quality,
                    level == 0 ? Translate("许愿|Vow") : Ui.GetText(ID_LABEL_EQUIP_LEVEL, level),
                    level > 0,
                    !Summon.IsActive,
                    Game.Can(Summon.VowUp(type))
                );
            }),
        ];

    /// <summary>What a vow would bring is told before he makes it.</summary>
    protected override SkillCard? CardOf(int i)
    {
        var (summon, type) = (Summon, Type(i));
        return summon.GetAwakeUpLevel(type) > 0 || summon.VowRow(type, 1) is not { } first
            ? null
            : new(
                first.Icon,
                summon.Quality,
                first.Name,
                Ui.GetText(ID_LABEL_EQUIP_LEVEL, 1),
                $"{Keeps(first)}\n{Translate("你得到 |You get ")}{Ui.AttrWords(first.RoleAttrList)}",
                null,
                summon.IsActive ? summon.VowUp(type) : new(true, false, default),
                () => Requests.SummonAwakeUpLvReq(summon.ID, type),
                Ui.GetText(ID_LABEL_TIANGONG_LIANXIE_NOACTIVE, summon.GetSummonName()),
                "许愿|Vow"
            );
    }

    static string Keeps(SummonAwakeConfig? vow)
    {
        float own = vow?.SummonAttrList.Sum(attr => attr.Value) ?? 0,
            share = vow?.InheritAttrList.Sum(attr => attr.Value) ?? 0;
        return Translate(
            $"守着它的时候，攻击+{own:0}，再多得主人{share:0.#%}的攻击|While he keeps it, his attack is {own:0} higher, and he has {share:0.#%} more of yours"
        );
    }

    protected override void Forget(int i)
    {
        if (Summon.AwakeType == Type(i))
            Requests.UnWearSummonAwakeReq(Summon.ID, Type(i));
        else
            Requests.WearSummonAwakeReq(Summon.ID, Type(i));
    }

    protected override void DrawSkill(int i)
    {
        var (summon, type) = (Summon, Type(i));
        var (now, next) = (summon.VowRow(type), summon.VowRow(type, 1));
        Draw(now?.Icon ?? "", now?.Name ?? "", summon.Quality, Ui.GetText(ID_LABEL_EQUIP_LEVEL, summon.GetAwakeUpLevel(type)), Keeps(now));
        m_btnForget.Show(true);
        m_btnForget.SetLabel(Translate(summon.AwakeType == type ? "放下|Let go" : "守着|Keep"));
        m_attrs.FillAttrs(now?.RoleAttrList, next?.RoleAttrList);
        m_foot.Set(
            summon.VowUp(type),
            () => Requests.SummonAwakeUpLvReq(summon.ID, type, ((GrowthWindow)OwnerWindow!).Cheer),
            "升级|Raise"
        );
    }
}

/// <summary>How he strikes.</summary>
public sealed class SummonUISkillPage() : SkillsPage("把他召来，他就会|Call him, and he knows how")
{
    SummonInfo Summon => ((SummonUI)OwnerWindow!).Chosen;

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Summon.Skills.Select(type =>
            {
                int level = Summon.GetSkillEntryLevel(type);
                return new SkillPlace(
                    Summon.Base?.Icon ?? "",
                    Summon.Quality,
                    Ui.GetText(
                        level > 0 ? ID_LABEL_EQUIP_LEVEL : ID_LABEL_EQUIP_UNLOCK_LEVEL,
                        level > 0 ? level : Summon.SkillRow(type)?.UnlockiLv ?? 0
                    ),
                    level > 0,
                    level <= 0,
                    Game.Can(Summon.SkillUp(type))
                );
            }),
        ];

    protected override SkillCard CardOf(int i)
    {
        var (summon, type) = (Summon, Summon.Skills.ElementAt(i));
        var (now, next) = (summon.SkillRow(type), summon.SkillRow(type, 1));
        uint needs = (summon.GetSkillEntryLevel(type) > 0 ? next : now)?.UnlockiLv ?? 0;
        return new(
            summon.Base?.Icon ?? "",
            summon.Quality,
            now?.SkillName ?? "",
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, now?.SkillLv ?? 0),
            now?.SkillDesc ?? "",
            next?.SkillDesc,
            summon.SkillUp(type),
            () => SummonNetMgr.Instance.SummonSkillUpLvReq(summon.ID, type),
            Translate($"他需要达到{needs}级|He must have reached level {needs}")
        );
    }
}

/// <summary>One furnace warms all of them. Its fire comes by itself, the more the stronger they are.</summary>
public sealed class SummonUIFairyFurnacePage : GrowthPage
{
    static SummonDataMgr Mine => SummonDataMgr.Instance;

    public override void Refresh()
    {
        uint fight = Mine.FightVal;
        List<string> notes = [];
        if (SummonCfgMgr.Instance.GetStoveCollectConfig(fight) is { } tier)
            notes.Add(Ui.GetText(ID_LABEL_SUMMON__COLLECT, tier.CollectMoneyCnt));
        if (SummonCfgMgr.Instance.GetNextStoveCollectConfig(fight) is { } better)
            notes.Add(Ui.GetText(ID_LABEL_SUMMON__ATTACK_PROMOTE, better.MinFightVal - fight, better.CollectMoneyCnt));
        Draw(
            Ui.GetText(ID_LABEL_SUMMON__FAIRY_FURNACE_LEVEL, Mine.SummonStoveData.Level),
            string.Join(" · ", notes),
            Mine.Furnace?.StoveAttrList,
            Mine.NextFurnace?.StoveAttrList,
            line: Translate(
                "攻击加给每位召唤兽，不加给你\n你不在的时候，火最多攒一天|The attack goes to each of your summons, not to you\nWhile you are away, a day of fire gathers at most"
            )
        );
        DrawStep(Mine.FurnaceUp, SummonNetMgr.Instance.SummonStoveUpLvReq);
    }
}

/// <summary>How hard he strikes, by where it comes from; below, what he gives to the hero.</summary>
public sealed partial class SummonAttrDetailUI : PanelWindow
{
    public void Init(SummonInfo summon)
    {
        m_textPower.Set(Translate("战力 |Power ") + summon.FightVal);
        m_blow.Fill(
            summon.Blow.Append((Translate("合计|In all"), summon.Blow.Sum(part => part.Attack))).Where(part => part.Item2 >= 1),
            (line, part) =>
            {
                line.m_textName.Set(part.Item1);
                line.m_textValue.Set($"{part.Item2:0}");
            }
        );
        m_attrs.FillAttrs([.. summon.All]);
    }
}

/// <summary>In which order they come when the player calls.</summary>
public sealed class SummonFightUI()
    : LineUpWindow("召唤次序|The Order of Calls", "战斗里点一次，来一位|Each call in a fight brings the next one")
{
    uint m_summonId;

    static IReadOnlyList<uint> Line => SummonDataMgr.Instance.SummonFightList;

    protected override void RegisterEvent() => On(ISummonUI_Event.UpdateSummonFightData, CloseOnceChosen);

    public void Init(uint summonId)
    {
        m_summonId = summonId;
        RefreshLater();
    }

    protected override IReadOnlyList<LinePlace> Places =>
        [
            .. Enumerable
                .Range(0, SummonDataMgr.Places)
                .Select(i =>
                {
                    var summon = Line.ElementAtOrDefault(i) is not 0 and var id ? SummonDataMgr.Instance.GetSummonInfoById(id) : null;
                    return new LinePlace(
                        Translate($"第{i + 1}位|{i + 1}."),
                        summon?.Base?.BaseIcon ?? "",
                        summon?.Quality ?? ColorQuality.COLOR_BAI,
                        summon?.GetSummonName() ?? "",
                        0,
                        SummonCfgMgr.Instance.GetSummonFightConfig((uint)i)?.PlayerLevel ?? 0
                    );
                }),
        ];

    protected override void Put(int place) => SummonNetMgr.Instance.WearSummonReq(m_summonId, place);

    protected override void Take(int place) => SummonNetMgr.Instance.UnWearSummonReq(Line[place]);
}

public sealed class SummonUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ISummonUI_Event.ShowSummonUI, type => Ui.Open<SummonUI>(window => window.Init(type), wait: true));
        On(ISummonUI_Event.ShowSummonSkillUpLvUI, (summon, _, _) => Ui.Open<SummonUI>(window => window.ShowSkills(summon), wait: true));
        On(ISummonUI_Event.ShowSummonFightUI, summon => Ui.Open<SummonFightUI>(window => window.Init(summon)));
    }
}
