using static GameLogic.UiCaptions;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>One of the hero's other forms on the stage, and pages for all that makes it stronger.</summary>
public sealed partial class BianShenUI()
    : GrowthWindow(Mood.Moon, IBianShenUI_Event.UpdateBianShenData, IBianShenUI_Event.UpdateBianShenFightData)
{
    const int StampPage = 3;
    internal const int MergePage = 4;

    uint m_chosen;

    static BianShenData Mine => Game.Me!.BianShenData;

    internal BianShenInfo Chosen => Mine.GetBianShenInfo(m_chosen) ?? Listed.FirstOrDefault() ?? new();

    /// <summary>Those in the line first, then those that are owned.</summary>
    internal static IEnumerable<BianShenInfo> Listed =>
        Mine.GetBianShenInfos()
            .Where(info =>
                info.GetBianShenBaseConfig is { } row
                && (info.IsActive || info.CheckActiveOrLvUpNeedItem || row.ShowType != 0 && Game.Me?.Level >= row.OpenLevel)
            )
            .OrderBy(info => (!info.IsWear, !info.IsActive, info.BianShenType));

    protected override SysEffectSoundID Growing => SysEffectSoundID.SysSoundBattleClickBianShen;

    protected override void OnCreate()
    {
        SetTabs(
            m_goPages,
            0,
            new Tab<BianShenBasePageUI>(0, ID_LABEL_BIANSHEN_BASIC, Red: () => Mine.CheckBasePageRed(Chosen), Icon: "func_226"),
            new Tab<BianShenSkillPageUI>(1, ID_LABEL_BIANSHEN_SKILL, Red: () => Mine.CheckSkillPageRed(Chosen), Icon: "forms-book"),
            new Tab<BianShenBreakPageUI>(2, ID_LABEL_BIANSHEN_BREAK, Red: () => Mine.CheckBianShenCanBreak(Chosen), Icon: "star"),
            new Tab<BianShenStampPage>(
                StampPage,
                ID_LABEL_BIANSHEN_STAMP,
                FUNC_TYPE_BIANSHEN_STAMP,
                () => Mine.CheckStampPageRed(Chosen),
                "stamp-sky"
            ),
            new Tab<BianShenStampComposePageUI>(MergePage, ID_LABEL_BIANSHEN_COMPOSE, FUNC_TYPE_BIANSHEN_STAMP_COMPOSE, Icon: "stamp-merge")
            {
                ForAll = true,
            }
        );
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    /// <summary>Whoever merges comes from the stamps, and goes back to them.</summary>
    public override void Dismiss()
    {
        if (Pages?.GetCurShowType() == MergePage)
            ShowPage(StampPage);
        else
            base.Dismiss();
    }

    void Choose(uint type)
    {
        m_chosen = type;
        RefreshLater();
    }

    protected override IEnumerable<FormView> Forms =>
        Listed.Select(one => new FormView(
            one.GetBianShenBaseConfig?.FightIcon ?? "",
            (ColorQuality)(ItemConfigDataMgr.Instance.GetItemConfig(one.GetBianShenBaseConfig?.ActivateItemID ?? 0)?.Quality ?? 1),
            one.BianShenType == m_chosen,
            !one.IsActive,
            one.IsWear,
            Mine.HasRed(one),
            () => Choose(one.BianShenType)
        ));

    protected override void DrawStage()
    {
        var info = Chosen;
        if (info.GetBianShenBaseConfig is not { } row)
            return;
        m_chosen = info.BianShenType; // sending it into the line changes the order
        Mine.SetCurBianshenType(info.BianShenType);
        var quality = (ColorQuality)(ItemConfigDataMgr.Instance.GetItemConfig(row.ActivateItemID)?.Quality ?? 1);
        m_stage.Set(row.ModelID, info.BianShenName, UICommonCfg.GetEquipQualityName(quality), quality, Mine.GetFight());
        List<Way> ways = [];
        if (info.IsActive)
            ways.Add(
                new(
                    "battle",
                    Translate(info.IsWear ? "已上阵|Lined up" : "上阵|To battle"),
                    () => GameEvent.Get<IBianShenUI>().ShowBianShenFightUI(info.BianShenType, info.IsWear),
                    Mine.CheckBianShenCanFight(info)
                )
            );
        if (Game.IsOpen(FUNC_TYPE_BIANSHEN_STAMP))
            ways.Add(
                new("stamp-sky", Ui.GetText(ID_LABEL_BIANSHEN_STAMP_PAGE), () =>
                    GameEvent.Get<IBianShenUI>().ShowBianShenStampListUI((uint)StampListType.Base)
                )
            );
        ways.Add(
            new("scroll", Translate("总览|Total"), () => Ui.Open<EquipPropertyDetailUI>(window => window.Fill(Mine.GetFight(), Mine.Gives)))
        );
        ways.Add(new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_BIANSHEN_RULE)));
        m_stage.SetWays([.. ways]);
    }
}

/// <summary>What forms there are; the chosen one is activated or raised.</summary>
public sealed class BianShenBasePageUI : GrowthPage
{
    static BianShenNetMgr Requests => BianShenNetMgr.Instance;

    public override void Refresh()
    {
        var info = ((BianShenUI)Window).Chosen;
        var stars = info.GetBianShenUpStarLvConfig?.AttrList; // the first comes with the form
        Draw(
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, info.Level),
            info.IsActive ? "" : info.BianShenGetTipDesc,
            AttrSum.Of(info.GetBianShenLevelConfig?.AttrList, stars),
            info is { IsActive: true, GetNextBianShenLevelConfig: { } next } ? AttrSum.Of(next.AttrList, stars) : null
        );
        Price price = new(info.ActiveOrLvUpItemID, info.ActiveOrLvUpItemNum, (CurrencyType)info.LvUpItemMoneyType, info.LvUpItemMoneyNum);
        if (info.IsActive)
            DrawStep(
                new(!info.IsMaxLv, info.CheckLvUpNeedLv, price),
                _ => Requests.BianShenUpLvReq(info.BianShenType),
                Ui.GetText(ID_LABEL_EQUIP_MIN_PLAYER_LV, info.LvUpNeedPlayerLv)
            );
        else
            DrawStep(new(true, true, price), _ => Requests.ActivateBianShenReq(info.BianShenType), verb: "激活|Activate");
    }
}

/// <summary>Stars open skills and places for stamps, and make it last longer.</summary>
public sealed class BianShenBreakPageUI : GrowthPage
{
    const int MostStars = 5;

    public override void Refresh()
    {
        var info = ((BianShenUI)Window).Chosen;
        var (now, next) = (info.GetBianShenUpStarLvConfig, info.GetNextBianShenUpStarLvConfig);
        float time = info.GetBianShenBaseConfig?.BianShenTime ?? 0,
            lasts = time + (now?.BianShenAddTime ?? 0),
            later = time + (next?.BianShenAddTime ?? 0);
        Draw(
            now?.StarName ?? "",
            $"{Ui.GetText(ID_LABEL_BIANSHEN_LAST_TIME)} "
                + $"{(later > lasts ? $"{lasts:0.#} → " : "")}{Ui.GetText(ID_LABEL_BIANSHEN_TIME, $"{later:0.#}")}",
            now?.AttrList,
            info.IsActive ? next?.AttrList : null,
            (int)info.StarLv,
            MostStars
        );
        // either item pays alone
        bool special =
            Game.Have(info.BreakSpecItemID) >= info.BreakSpecItemNum || Game.Have(info.BreakNormalItemID) < info.BreakNormalItemNum;
        uint item = special ? info.BreakSpecItemID : info.BreakNormalItemID;
        DrawStep(
            new(
                info.IsActive && next != null,
                info.Level >= info.BreakNeedLevel,
                new(item, special ? info.BreakSpecItemNum : info.BreakNormalItemNum)
            ),
            _ => BianShenNetMgr.Instance.BianShenUpStarLvReq(info.BianShenType, item),
            Translate($"化形需要{info.BreakNeedLevel}级|The form needs level {info.BreakNeedLevel}"),
            "升星|Add star",
            info.IsActive ? Ui.GetText(ID_LABEL_BIANSHEN_MAX_STAR_LV) : Ui.GetText(ID_LABEL_TIANGONG_LIANXIE_NOACTIVE, info.BianShenName)
        );
        if (info.IsActive && next != null)
            m_growth.m_foot.SetEither(
                new(info.BreakSpecItemID, info.BreakSpecItemNum),
                new(info.BreakNormalItemID, info.BreakNormalItemNum)
            );
    }
}

/// <summary>What the hero can do while he is something else.</summary>
public sealed class BianShenSkillPageUI() : SkillsPage("它还没有学会什么|It has learnt nothing yet")
{
    const int MostPlaces = 5;

    static BianShenConfigMgr Tables => BianShenConfigMgr.Instance;
    static BianShenNetMgr Requests => BianShenNetMgr.Instance;

    BianShenInfo Info => ((BianShenUI)OwnerWindow!).Chosen;
    static BianShenData Mine => Game.Me!.BianShenData;

    BianShenSkillActivateConfig[] Rows => RowsOf(Info.BianShenType);

    internal static BianShenSkillActivateConfig[] RowsOf(uint form) =>
        [
            .. Enumerable
                .Range(1, MostPlaces)
                .Select(place => Tables.GetBianShenSkillActivateConfig((uint)place, form))
                .OfType<BianShenSkillActivateConfig>(),
        ];

    protected override IReadOnlyList<SkillPlace> Places =>
        [
            .. Rows.Select(row =>
            {
                var info = Info;
                bool learnt = Mine.CheckBianShenSkillActive(info, row.SkillPos),
                    open = info.IsActive && info.StarLv >= row.NeedBianShenStarLv;
                return new SkillPlace(
                    info.GetBianShenBaseConfig?.FightIcon ?? "",
                    ColorQuality.COLOR_ZI,
                    learnt ? Ui.GetText(ID_LABEL_EQUIP_LEVEL, Mine.GetBianShenSkillLv(info, row.SkillPos))
                        : open ? Translate("学习|Learn")
                        : $"{row.NeedBianShenStarLv}{Translate("星|-star")}",
                    learnt,
                    !open,
                    !learnt && open || Mine.CheckSkillCanLvUp(info, row.SkillPos)
                );
            }),
        ];

    protected override SkillCard CardOf(int i)
    {
        var (info, place) = (Info, Rows[i].SkillPos);
        bool learnt = Mine.CheckBianShenSkillActive(info, place);
        uint level = learnt ? Mine.GetBianShenSkillLv(info, place) : 1,
            star = Rows[i].NeedBianShenStarLv;
        var (now, next) = (
            Tables.GetBianShenSkillLvUpConfig(level, info.BianShenType, place),
            Tables.GetBianShenSkillLvUpConfig(level + 1, info.BianShenType, place)
        );
        SkillCard card = new(
            info.GetBianShenBaseConfig?.FightIcon ?? "",
            ColorQuality.COLOR_ZI,
            now?.SKillName ?? "",
            Ui.GetText(ID_LABEL_EQUIP_LEVEL, level),
            now?.SKillDesc ?? "",
            next?.SKillDesc,
            new(next != null, info.Level >= next?.NeedBianShenLv, new(now?.NeedItemID ?? 0, now?.NeedItemCnt ?? 0)),
            () => Requests.BianShenSkillUpLvReq(info.BianShenType, place),
            Needs(Ui.GetText(ID_LABEL_EQUIP_LEVEL, next?.NeedBianShenLv ?? 0))
        );
        return learnt
            ? card
            : card with
            {
                Step = new(true, info.IsActive && info.StarLv >= star, default),
                Take = () => Requests.ActivateBianShenSkillReq(info.BianShenType, place),
                Why = Needs($"{star}{Translate("星|-star")}"),
            };
    }

    static string Needs(string what) => $"{Translate("化形需要|The form needs ")}{what}";
}

/// <summary>Where in the line it fights.</summary>
public sealed class BianShenFightUI() : LineUpWindow("化形上阵|Forms for Battle", "选一个位置，让它随行|Choose a place for it")
{
    uint m_type;

    static BianShenData Mine => Game.Me!.BianShenData;

    protected override void RegisterEvent() => On(IBianShenUI_Event.UpdateBianShenFightData, CloseOnceChosen);

    public void Init(uint type)
    {
        m_type = type;
        RefreshLater();
    }

    protected override IReadOnlyList<LinePlace> Places =>
        [
            .. Enumerable
                .Range(0, BianShenConfigMgr.Instance.GetIntParam(BianShenFuncID.FightBianShenCnt))
                .Select(i =>
                {
                    var form = Mine.GetBianShenInfo(Mine.BianShenFightList.ElementAtOrDefault(i));
                    return new LinePlace(
                        Translate($"第{i + 1}位|Place {i + 1}"),
                        form?.GetBianShenBaseConfig?.FightIcon ?? "",
                        (ColorQuality)(
                            ItemConfigDataMgr.Instance.GetItemConfig(form?.GetBianShenBaseConfig?.ActivateItemID ?? 0)?.Quality ?? 1
                        ),
                        form?.BianShenName ?? "",
                        (int)(form?.StarLv ?? 0),
                        BianShenConfigMgr.Instance.GetBianShenFightConfig((uint)i + 1)?.PlayerLevel ?? 0
                    );
                }),
        ];

    protected override void Put(int place) => BianShenNetMgr.Instance.WearBianShenReq(m_type, (uint)place);

    protected override void Take(int place) => BianShenNetMgr.Instance.UnWearBianShenReq(Mine.BianShenFightList[place]);
}

public sealed class BianShenUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IBianShenUI_Event.ShowBianShenUI, () => Ui.Open<BianShenUI>(wait: true));
        On(IBianShenUI_Event.ShowBianShenFightUI, (type, worn) => Ui.Open<BianShenFightUI>(window => window.Init(type)));
        On(IBianShenUI_Event.ShowBianShenStampListUI, type => Ui.Open<BianShenStampListUI>(window => window.Init((StampListType)type)));
        On(IBianShenUI_Event.CloseBianShenStampListUI, Ui.Close<BianShenStampListUI>);
        On(IBianShenUI_Event.ShowBianShenStampRecastUI, stamp => Ui.Open<BianShenStampRecastUI>(window => window.Init((uint)stamp)));
        On(IBianShenUI_Event.ShowBianShenStampCompoundResultUI, (success, stamp) =>
        {
            Ui.Open<StoneCompoundResultUI>(window =>
                window.Init(BianShenNetMgr.Instance.MergedStamp, stamp, success ? null : Translate("化出另一枚|Another stamp"))
            );
        });
    }
}
