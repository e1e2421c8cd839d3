using static GameLogic.EnumSuitUITabType;

namespace GameLogic;

public enum EnumSuitUITabType
{
    TYPE_NONE = 0,
    TYPE_PINZHI = 1,
    TYPE_CUILIAN = 2,
}

/// <summary>What all six pieces give together: by the plainest of them, and by the one with the fewest stars.</summary>
public sealed partial class EquipQualitySuitUI : PanelWindow
{
    const int FullSet = 6;

    EnumSuitUITabType m_tab = TYPE_PINZHI;

    static ItemConfigMgr Tables => ItemConfigMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    protected override void OnCreate() =>
        m_tabs.SetTabs([Ui.GetText(ID_LABEL_EQUIP_QUALITY_SUIT), Ui.GetText(ID_LABEL_EQUIP_WAKEUP_SUIT)], i => SwitchTab(TYPE_PINZHI + i));

    public void SwitchTab(EnumSuitUITabType tab)
    {
        m_tab = tab;
        m_tabs.Chosen = tab - TYPE_PINZHI;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Game.Me?.EquipData is not { } gear)
            return;
        bool full = gear.GetEquippedCount() >= FullSet;
        if (m_tab == TYPE_PINZHI)
            ShowQuality(Math.Max(1, gear.GetEquippedMinPinJie()), full ? (uint)gear.GetEquippedMinQuality() : 0); // no weapon, no grade
        else
            ShowStars(gear.GetMinStarLvInfo(), full);
    }

    void ShowQuality(uint grade, uint quality)
    {
        string Name(uint at) =>
            UICommonCfg.GetColorDescOnPaper(
                Ui.GetText(
                    ID_LABEL_EQUIP_QUALITY_SUIT_SIX,
                    UICommonCfg.GetEquipPinJieName(grade) + UiCaptions.Translate("| ") + UICommonCfg.GetColorName((ColorQuality)at)
                ),
                (ColorQuality)at
            );
        uint later = Math.Max(quality + 1, (uint)ColorQuality.COLOR_LV);
        var (now, next) = (Tables.GetEquipQualitySuitCfg(grade, quality), Tables.GetEquipQualitySuitCfg(grade, later));
        Show(
            now == null ? null : Name(quality),
            now?.ImpactData,
            ID_LABEL_EQUIP_NEED_QUALITY_SUIT,
            next == null ? null : Name(later),
            next?.ImpactData,
            ID_LABEL_EQUIP_MAX_QUALITY_SUIT,
            ID_LABEL_EQUIP_QUALITY_SUIT_BOTTOM_TEXT
        );
    }

    void ShowStars(GoodsInfo lowest, bool full)
    {
        static string Name(EquipStarLvSuitConfig suit) => suit.SuitName + UiCaptions.Translate("| ") + Ui.GetText(ID_LABEL_EQUIP_SUIT);
        var now = full ? lowest.GetEquipStarLvSuitConfig : null;
        var next =
            lowest.EquipNextWakeUpStarLv is var star && star != lowest.EquipWakeUpStarLv ? Tables.GetEquipStarLvSuitConfig(star) : null;
        Show(
            now == null ? null : Name(now),
            now?.ImpactData,
            ID_LABEL_EQUIP_NEED_WAKEUP_SUIT,
            next == null ? null : $"{Name(next)}  {next.SuitStarDesc}",
            next?.ImpactData,
            ID_LABEL_EQUIP_MAX_WAKEUP_SUIT,
            ID_LABEL_EQUIP_WAKEUP_SUIT_BOTTOM_TEXT
        );
    }

    void Show(
        string? name,
        ResAttrImpactData[]? now,
        TextDefine missing,
        string? nextName,
        ResAttrImpactData[]? next,
        TextDefine most,
        TextDefine about
    )
    {
        m_textCurSuit.SetOrHide(name);
        m_current.FillAttrs(now);
        m_textCondition.SetOrHide(now == null ? Ui.GetText(missing) : null);
        m_goNext.Show(next != null);
        m_textNextSuit.Set(nextName ?? "");
        m_next.FillAttrs(now ?? [], next);
        m_textMax.SetOrHide(next == null ? Ui.GetText(most) : null);
        m_textTip.Set(about);
        m_btnWoken.Show(m_tab == TYPE_CUILIAN && now != null);
    }

    void OnClickWokenBtn() => Ui.Open<EquipWakeUpUI>();
}

/// <summary>The extra attributes of a piece, as they are and as they were drawn anew. He must decide.</summary>
public sealed partial class EquipXiLianUI : PanelWindow
{
    uint m_piece;

    public void Init(uint piece)
    {
        m_piece = piece;
        if (Game.Me?.EquipData.GetItemDataByGID(piece, true) is not { } info)
        {
            Close();
            return;
        }
        List<ResAttrImpactData> Drawn(CSExtraAttrData? data) =>
            [
                .. EquipForgeReforgePage
                    .Extras(data)
                    .Select(extra =>
                        GearWords.Attribute(
                            extra.AttrID,
                            extra.AddType,
                            extra.AttrValue * (1 + (info.GetEquipPrefixParamConfig?.AttachAttrParam ?? 0))
                        )
                    ),
            ];
        m_before.FillAttrs(Drawn(info.ExtraAttrData));
        m_after.FillAttrs(Drawn(info.ExtraXiLianAttrData));
        foreach (var row in m_after)
            row.m_textValue.SetGood(true);
    }

    void Decide(bool take) => EquipNetMgr.Instance.EquipDealXiLianReq(m_piece, take);

    /// <summary>The server waits for an answer, however the window is left.</summary>
    public override void Dismiss() => Decide(false);

    void OnClickContinueBtn() => Decide(false);

    void OnClickOkBtn() => Decide(true);
}

/// <summary>The hero in woken gear.</summary>
public sealed partial class EquipWakeUpUI() : SceneWindow(Mood.Dusk)
{
    protected override void OnCreate() => GameEvent.Get<ICommUI>().ShowEquipPageModel(false);

    protected override void OnDestroy() => GameEvent.Get<ICommUI>().ShowEquipPageModel(true);

    public override void Refresh()
    {
        if (Game.Me is not { } me)
            return;
        var suit = me.EquipData.GetMinStarLvInfo().GetEquipStarLvSuitConfig;
        m_stage.SetHero(suit?.SuitName ?? Caption, "", 0, (long)me.FightVal);
        m_textJueXing.Set(suit?.SuitStarDesc ?? Ui.GetText(ID_LABEL_EQUIP_NEED_WAKEUP_SUIT));
        m_attrs.FillAttrs(suit?.ImpactData);
    }
}
