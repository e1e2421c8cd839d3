using System.Globalization;

namespace GameLogic;

/// <summary>One meridian: what it gives, and what it can still take once it is full.</summary>
public sealed partial class JingMaiTipsUI : PanelWindow
{
    uint m_curId;

    static JingMaiSys Data => JingMaiSys.Instance;
    static JingMaiCfgMgr Tables => JingMaiCfgMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IJingMaiUI_Event.RefreshJingMaiData, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(uint id)
    {
        m_curId = id;
        RefreshLater();
    }

    public override void Refresh()
    {
        var own = Data.GetJingMaiById(m_curId);
        var shown = own ?? new() { JingMaiID = m_curId, JingMaiLv = 1 };
        SetTitle(
            (
                shown.JingMaiExtraLv != 0 ? Tables.GetJingMaiExtraLevelCfgById(m_curId, shown.JingMaiExtraLv)?.Name
                : own != null ? Tables.GetJingMaiLevelCfgById(m_curId, own.JingMaiLv)?.Name
                : null
            )
                ?? Tables.GetJingMaiBaseById(m_curId)?.Name
                ?? ""
        );
        m_attrs.FillAttrs(Data.GetJingMaiAttr(shown), null);

        // the level that he has, or the first one that he could have
        var extras = Tables.GetJingMaiExtraLevelCfgList(m_curId) ?? [];
        int at = Math.Max(0, extras.FindIndex(row => row.JingMaiExtraLv == shown.JingMaiExtraLv));
        m_extra.Show(extras.Count > 0);
        if (extras.Count > 0)
            m_extra.Set(shown.JingMaiExtraLv > 0, extras[at], extras.ElementAtOrDefault(at + 1));

        var step = Data.Extra(m_curId);
        m_goCost.Show(step.Exists);
        m_btnLevelUp.Gray(!step.May);
        m_cost.Set(step.Price.Item, step.Price.Count, step.Price.Money, step.Price.Sum);
        m_dot.Show(Game.Can(step));
        m_textHint.SetOrHide(step is { Exists: true, May: false } ? NotYet : null);
    }

    static string NotYet => UiCaptions.Translate("此脉打通之后，才能用银针淬炼|Silver needles help once the whole vein is open");

    void OnClickLevelUpBtn()
    {
        if (Data.Extra(m_curId).May)
            m_cost.Spend(() => JingMaiNetMgr.Instance.SendJingMaiExtraLvUpReq(m_curId));
        else
            UISys.Mgr.ShowTipMsg(NotYet);
    }
}

/// <summary>What tempering adds to a meridian.</summary>
public sealed partial class JingMaiTipExtraItem : UIWindowWidget
{
    internal void Set(bool active, JingMaiExtraLevelConfig row, JingMaiExtraLevelConfig? next)
    {
        m_textTitle.Set(active ? Ui.GetText(ID_LABEL_JINGMAI_ACTIVE, row.Name) : row.Name);
        m_textTitle.Color = UICommonCfg.ParseColor(active ? "AF2500" : "7D5C38");
        m_textDesc.Set(string.Format(CultureInfo.InvariantCulture, row.Desc, Percent(row.GrowthFactor)));
        m_goUp.Show(active && next != null);
        if (next != null)
            m_textUpValue.Set($"{Percent(next.GrowthFactor - row.GrowthFactor)}%");
    }

    static string Percent(float share) => (share * 100).ToString("0.##", CultureInfo.InvariantCulture);
}

/// <summary>The titles that a score earns, and how meridians are opened.</summary>
public sealed partial class JingMaiRuleUI : PanelWindow
{
    protected override void OnCreate() =>
        _ = new Tabs(
            this,
            m_goTabs,
            m_goPages,
            1,
            new Tab<JingMaiScorePage>(1, ID_LABEL_JINGMAI_TAB_CHENGHAO),
            new Tab<JingMaiRulePage>(2, ID_LABEL_JINGMAI_TAB_RULE)
        );
}

public sealed partial class JingMaiScorePage : ChildPageBase
{
    internal static void Paint(Text label, JingMaiChengHaoConfig title)
    {
        (label.Color, label.Bottom) = (UICommonCfg.ParseColor(title.TopColor), UICommonCfg.ParseColor(title.BottomColor));
        label.Node.Need<TextOutline>().Color = UICommonCfg.ParseColor(title.OutLineColor);
    }

    public override void Refresh()
    {
        uint score = JingMaiSys.Instance.CurJingMaiScore;
        m_rows.Fill(JingMaiCfgMgr.Instance.GetCurChengHaoList(), (row, title) =>
        {
            row.m_imgBg.Set(title.MinScore <= score && score <= title.MaxScore ? "xj_bk_weidu" : "xj_bk_yidu");
            row.m_textDuanwei.Set(title.ChengHaoName);
            Paint(row.m_textDuanwei, title);
            row.m_textDesc.Set(
                title.MaxScore == uint.MaxValue
                    ? $"{title.MinScore}+"
                    : Ui.GetText(ID_LABEL_PVP_DUANWEI_SCORE1, title.MinScore, title.MaxScore)
            );
        });
    }
}

public sealed partial class JingMaiRulePage : ChildPageBase
{
    public override void Refresh() => m_textContent.Set(ID_LABEL_JINGMAI_RULE_CONTEN);
}
