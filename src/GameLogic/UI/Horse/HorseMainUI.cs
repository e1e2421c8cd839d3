using static GameLogic.EnumHorseMainUITabType;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The mount on its stage, and pages for its levels, awakening, souls, looks and skills.</summary>
public sealed partial class HorseMainUI() : SceneWindow(Mood.Dusk, GoldAndDiamonds)
{
    uint m_tried;

    static HorseSys Mount => HorseSys.Instance;

    protected override void RegisterEvent() => RefreshOn(IHorseLogic_Event.OnHorseDataChange, IHorseLogic_Event.OnHorseRideStateChange, IHorseLogic_Event.OnHorseSkillDataChange, ISoulLogic_Event.OnSoulDataChange,
        IActorLogicEvent_Event.OnMainPlayerEquipChange, IActorLogicEvent_Event.OnMainPlayerGoldChange, IFashionUI_Event.UpdateFashionData, IFashionUI_Event.UpdateFashionYuanFenData, ICommUI_Event.UpdateRedData);

    protected override void OnCreate()
    {
        static Func<bool> Waits(EnumHorseMainUITabType tab) => () => Mount.CheckPageRedPoint(tab);
        SetTabs(m_goPages, (int)TYPE_BASE_INFO,
            new Tab<HorseMainUIBaseInfoPage>((int)TYPE_BASE_INFO, ID_LABEL_HORSE_UI_TAB_BASE, Red: Waits(TYPE_BASE_INFO), Icon: "mount"),
            new Tab<HorseMainUIWakeUpPage>((int)TYPE_WAKE_UP, ID_LABEL_HORSE_UI_TAB_WAKEUP, FUNC_TYPE_HORSE_AWAKE, Waits(TYPE_WAKE_UP), "urn"),
            new Tab<HorseMainUISoulPage>((int)TYPE_SOUL, ID_LABEL_HORSE_UI_TAB_SOUL, Red: Waits(TYPE_SOUL), Icon: "soul-red"),
            new Tab<HorseMainUIFashionPage>((int)TYPE_FASHION, ID_LABEL_HORSE_UI_TAB_FASHION, FUNC_TYPE_HORSE_FASHION, Waits(TYPE_FASHION), "robe"),
            new Tab<HorseMainUISkillPage>((int)TYPE_SKILL, ID_LABEL_HORSE_UI_TAB_SKILL, FUNC_TYPE_HORSESKILL, Waits(TYPE_SKILL), "scroll"));
        GameEvent.Get<ICommUI>().ShowEquipPageModel(false);
    }

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    public void Init(EnumHorseMainUITabType tab) => ShowPage((int)tab);

    /// <param name="fashion">0: none, it looks as it does.</param>
    public void TryOnFashion(uint fashion)
    {
        m_tried = fashion;
        RefreshLater();
    }

    /// <summary>Windows that lie over it hide the figure.</summary>
    public void ShowHorseModel(bool show) => m_stage.m_figure.Show(show);

    public override void Refresh()
    {
        uint look = m_tried != 0 ? m_tried : Mount.GetCurHorseFashionId();
        var fashion = ItemConfigMgr.Instance.GetFashionConfig(look);
        var quality = (ColorQuality)(fashion?.Quality ?? Mount.GetDataMgr().GetHorseStage() + 1);
        m_stage.Set(HorseCfgMgr.Instance.GetHorseFashionExCfg(look)?.ModelID ?? 0, fashion?.Name ?? Mount.GetCurHorseName(), UICommonCfg.GetEquipQualityName(quality), quality, Mount.GetDataMgr().GetHorseFight());

        bool skills = Pages!.GetCurShowType() == (int)TYPE_SKILL;
        m_goSkills.Show(skills);
        m_stage.m_goPower.Show(!skills);
        m_stage.SetWays(skills ? [] : [.. Ways()]);
        Pages.RefreshDots();
    }

    static IEnumerable<Way> Ways()
    {
        yield return Mount.GetDataMgr().IsRiding()
            ? new("boots", UiCaptions.Translate("下马|Dismount"), HorseNetMsgMgr.Instance.HorseRideOffReq)
            : new("mount", UiCaptions.Translate("骑乘|Ride"), HorseNetMsgMgr.Instance.HorseRideOnReq);
        if (Ui.IsOpen(FUNC_TYPE_FASHION_YUANFEN))
            yield return new("knot", UiCaptions.Translate("缘分|Fates"), GameEvent.Get<ICommUI>().ShowFashionYuanFenUI, Ui.Me?.FashionData.BYuanFenShowRed == true);
        if (Ui.IsOpen(FUNC_TYPE_SYS_PRIVILEGE_CARD_HORSE) && Ui.IsOpen(ActivityType.ACTIVITY_TYPE_SYS_PRIVILEGE_CARD_HORSE))
            yield return new("crown", UiCaptions.Translate("特权|Privilege"), () => GameEvent.Get<ISystemPrivilegeUI>().ShowSystemPrivilegeUI(FUNC_TYPE_HORSE), RedNodeDataMgr.Instance.GetRedDataByType(RedNodeType.RedNodeTypeSysPrivilegeCardHorse));
    }

    /// <summary>Places for skills on both sides of the figure.</summary>
    internal void FillSkills(int count, Action<SkillDisc, int> fill)
    {
        int left = (count + 1) / 2;
        m_left.Fill(left, fill);
        m_right.Fill(count - left, (disc, i) => fill(disc, i + left));
    }

    internal void Cheer() => m_stage.Cheer();
}
