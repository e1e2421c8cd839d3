namespace GameLogic;

/// <summary>What an art does at one level.</summary>
public sealed partial class WuXueDescItem : UIWindowWidget
{
    internal void Show(string title, WuXueInfo art, WuXueLevelUpConfigData level)
    {
        m_textTitle.Set(title);
        m_textDesc.Set(WuXueStep.Effect(art, level));
    }
}

/// <summary>An art of the player's own, or somebody else's: what it does now, and a level higher.</summary>
public sealed partial class WuXueDetailUI : PanelWindow
{
    public void Init(uint wuxueId) => ShowInfo(Known(wuxueId));

    static WuXueInfo Known(uint id) => Game.Me?.WuXueData.GetWuXueInfoByWuXueID(id) ?? new(id);

    public void Init(PlayerWuXueData wuXueData, uint wuxueId)
    {
        if (wuXueData.GetWuXueInfoByWuXueID(wuxueId) is { } art)
            ShowInfo(art);
    }

    void ShowInfo(WuXueInfo art)
    {
        var (row, level) = (art.WuXueBaseConfigData, art.WuXueLevelUpConfigData);
        bool last = level.NeedRoleLevel < 0;
        var needed = art.IsActive ? [] : row.CollectSkillList.ConvertAll(id => Known((uint)id));
        m_goNeeds.Show(needed.Count > 0);
        m_needs.Fill(needed, (icon, one) =>
        {
            icon.Init(one, one.IsActive, false);
            icon.m_imgIcon.Gray(!one.IsActive);
            icon.Click(() => GameEvent.Get<IWuXueUI>().ShowWuXueFromDetailUI(one.WuXueID));
        });
        m_icon.Init(art, false, false);
        m_textName.Set(row.WuXueName);
        m_textName.SetQuality((ColorQuality)row.Quality);
        m_textKind.Set($"{Game.Me?.WuXueData.GetWuXueTapName(row.WuXueType)} · {row.Desc}");
        m_current.Show(Ui.GetText(art.IsActive ? ID_LABEL_WUXUE_CURRENT_TIPS : ID_LABEL_WUXUE_ACTIVE_TIPS), art, level);
        m_next.Show(!last);
        m_textLast.Show(last);
        if (!last)
            m_next.Show(UiCaptions.Translate("下一级|Next level"), art, new(art.WuXueID, (uint)level.Level + 1));
    }

    /// <summary>For an art that others need: what it does, and where it comes from.</summary>
    public void ShowFrom(uint wuxueId)
    {
        Init(wuxueId);
        m_next.Show(false);
        m_textLast.Show(false);
        m_textKind.Set(WuXueConfigMgr.Instance.GetWuXueConfigByWuXueID(wuxueId)?.FromDesc ?? "");
    }
}

/// <summary>A move, and the button that teaches or raises it.</summary>
public sealed partial class WuXueZhaoShiDetailUI : PanelWindow
{
    WuXueInfo? m_art;

    protected override void RegisterEvent() =>
        RefreshOn(IEquipUI_Event.OnUpdateBagItemData, IWuXueUI_Event.UpdateWuXueData, IActorLogicEvent_Event.OnMainPlayerGoldChange);

    public void OnInit(WuXueInfo? info)
    {
        m_art = info;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (m_art == null)
            return;
        var art = m_art = Game.Me?.WuXueData.GetWuXueInfoByWuXueID(m_art.WuXueID) ?? m_art;
        var (row, level, step) = (art.WuXueBaseConfigData, art.WuXueLevelUpConfigData, WuXueStep.Of(art));
        m_icon.Init(art, false, false);
        m_textName.Set(row.WuXueName);
        m_textName.SetQuality((ColorQuality)row.Quality);
        m_textKind.Set(row.Desc);
        m_current.Show(Ui.GetText(art.IsActive ? ID_LABEL_WUXUE_CURRENT_TIPS : ID_LABEL_WUXUE_ACTIVE_TIPS), art, level);
        bool more = art.IsActive && level.NeedRoleLevel >= 0;
        m_next.Show(more);
        if (more)
            m_next.Show(UiCaptions.Translate("下一级|Next level"), art, new(art.WuXueID, (uint)level.Level + 1));
        m_textWait.SetOrHide(step.Wait);
        m_cost.Show(step.Wait == null);
        m_cost.Set(step.Money != 0 ? 0 : step.Item, step.Money != 0 ? 0 : step.Need, step.Money, step.Money != 0 ? step.Need : 0);
        m_btnUp.SetLabel(step.Verb);
    }

    void OnClickUpBtn() =>
        m_cost.Spend(() =>
        {
            if (m_art is not { } art)
                return;
            if (art.IsActive)
                WuXueNetMgr.Instance.UpWuXueLvReq(art.WuXueID);
            else
                WuXueNetMgr.Instance.StudyWuXueReq(art.WuXueID);
        });
}

/// <summary>All moves that the hero knows; one of them goes into the chosen place, or out of it.</summary>
public sealed partial class WuXueZhaoShiUseUI : PanelWindow
{
    WuXueInstallPos m_pos;
    uint m_chosen;

    static PlayerWuXueData? Arts => Game.Me?.WuXueData;
    WuXueInfo? Placed => Arts?.GetCurEquipZhaoShiWuXueInfo(m_pos);

    protected override void RegisterEvent() => RefreshOn(IWuXueUI_Event.UpdateWuXueData);

    public void Init(WuXueInstallPos pos)
    {
        m_pos = pos;
        if (Known().Count == 0)
        {
            UISys.Mgr.ShowTipMsg(UiCaptions.Translate("还没有学会招式|You know no moves yet"));
            Dismiss();
        }
        else
            RefreshLater();
    }

    static List<WuXueInfo> Known()
    {
        List<WuXueInfo> known =
        [
            .. Arts?.GetWuXueInfosByWuXueType(WuXueConfigType.ZhaoShi, false) ?? [],
            .. Arts?.GetWuXueInfosByWuXueType(WuXueConfigType.DianCang, false) ?? [],
        ];
        Arts?.SortZhaoShiUseList(known);
        return known;
    }

    public override void Refresh()
    {
        var (known, placed) = (Known(), Placed);
        if (known.Count == 0)
            return;
        if (!known.Exists(art => art.WuXueID == m_chosen))
            m_chosen = (placed ?? known[0]).WuXueID;
        m_rows.Fill(known, (row, art) =>
        {
            row.RefreshData(
                art,
                art == placed,
                art != placed && art.WuXueInstallPos != WuXueInstallPos.WUXUE_INSTALL_POS_NONE,
                onlyShow: true
            );
            row.Selected = art.WuXueID == m_chosen;
            row.Click(() =>
            {
                m_chosen = art.WuXueID;
                RefreshLater();
            });
        });
        m_btnEquip.SetLabel(
            Ui.GetText(
                placed == null ? ID_LABEL_EQUIP
                : placed.WuXueID == m_chosen ? ID_LABEL_UNLOAD
                : ID_LABEL_WUXUE_EXCHANGE
            )
        );
    }

    void OnClickEquipBtn()
    {
        if (Placed is { } placed && placed.WuXueID == m_chosen)
            WuXueNetMgr.Instance.UnInstallWuXueReq(m_pos);
        else
            WuXueNetMgr.Instance.InstallWuXueReq(m_chosen, m_pos, Placed?.WuXueID ?? 0);
        Dismiss();
    }
}
