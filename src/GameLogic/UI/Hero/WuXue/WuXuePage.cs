using static net.WuXueInstallPos;
using static ResDef.WuXueConfigType;

namespace GameLogic;

/// <summary>The martial arts: a tab for each kind, what they add together, and the two moves that go into fights.</summary>
public sealed partial class WuXuePage : HomeChildPage
{
    const float FigureSize = 132;

    List<WuXueInfo> m_shown = [];
    WuXueConfigType m_kind = GongFa;

    static PlayerWuXueData? Arts => Game.Me?.WuXueData;

    /// <summary>Inner arts and the collection may be masked.</summary>
    static WuXueConfigType[] Kinds =>
        [
            .. new[] { GongFa, JueXue, ZhaoShi, DianCang }.Where(kind =>
                !(kind == GongFa && IsMasked(FuncMaskIdDef.SkillTotem) || kind == DianCang && IsMasked(FuncMaskIdDef.SkillOccult))
            ),
        ];

    static bool IsMasked(FuncMaskIdDef function) => FuncMaskConfigMgr.Instance.GetFuncMaskState(function);

    protected override void RegisterEvent()
    {
        RefreshOn(
            IWuXueUI_Event.UpdateWuXueData,
            IWuXueUI_Event.InstallZhaoShiSuccess,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange
        );
        On(IWuXueUI_Event.WuXueLvUpResult, Cheer);
        On(IWuXueUI_Event.WuXueActiveResult, Cheer);
    }

    protected override void OnCreate()
    {
        SetEffect(m_tfAir, Mood.Court.Air);
        SetEffect(m_tfLight, Mood.Court.Stage);
        m_figure.ChangeScale(FigureSize);
        m_figure.TurnBy(m_figure.Root);
        if (!Kinds.Contains(m_kind))
            m_kind = Kinds[0];
        m_left.Click(() => Choose(WUXUE_INSTALL_POS_LEFT));
        m_right.Click(() => Choose(WUXUE_INSTALL_POS_RIGHT));
        Sort();
    }

    public override void OnCenterOn(bool isSelf)
    {
        if (!isSelf)
            return;
        Arts?.SetCheckLevelUpRed(m_kind, false);
        Sort();
        RefreshLater();
    }

    static void Choose(WuXueInstallPos place) => GameEvent.Get<IWuXueUI>().ShowWuXueZhaoShiUseUI(place);

    /// <summary>While one kind is looked at, its rows stay where they are.</summary>
    void Sort()
    {
        if (Arts is not { } arts)
            return;
        m_shown = arts.GetWuXueInfosByType(m_kind);
        arts.SortWuxueListNew(m_shown, m_kind);
    }

    internal void ShowKind(WuXueConfigType kind)
    {
        if (kind == DianCang && !Game.IsOpen(FuncType.FUNC_TYPE_DIANCANG, tip: true))
        {
            RefreshLater(); // the tab that was refused is lit
            return;
        }
        m_kind = kind;
        Arts?.SetCheckLevelUpRed(kind, false);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSwitchTab);
        Sort();
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Arts is not { } arts)
            return;
        m_figure.UpdateMainPlayerModel();
        var kinds = Kinds;
        m_kinds.Chosen = Array.IndexOf(kinds, m_kind);
        m_kinds.SetTabs(
            [.. kinds.Select(arts.GetWuXueTapName)],
            i => ShowKind(kinds[i]),
            i => arts.CheckCanOperateByWuXueType(kinds[i]) && (kinds[i] != DianCang || Game.IsOpen(FuncType.FUNC_TYPE_DIANCANG))
        );

        if (arts.GetWuXueInfosByType(m_kind).Count != m_shown.Count)
            Sort();
        m_rows.Fill(m_shown, (row, art) => row.RefreshData(art, false, false));
        m_goNone.Show(m_shown.Count == 0);
        m_textNone.Set(
            UiCaptions.Translate(
                m_kind == ZhaoShi
                    ? "招式写在残页上，你一张也没有|Moves are written on torn pages, and you have none"
                    : "这一类武学，还没有人教你|Nobody has taught you any of these yet"
            )
        );
        m_btnFind.Show(Pages != 0);

        var sum = m_kind is GongFa or JueXue
            ? AttrSum.Of([.. m_shown.Where(art => art.IsActive).Select(art => art.WuXueLevelUpConfigData.ImpactData)])
            : [];
        m_goSum.Show(sum.Count > 0);
        m_sum.FillAttrs(sum);
        Draw(m_left, arts, WUXUE_INSTALL_POS_LEFT);
        Draw(m_right, arts, WUXUE_INSTALL_POS_RIGHT);
    }

    static void Draw(MoveSlot slot, PlayerWuXueData arts, WuXueInstallPos place)
    {
        var art = arts.GetCurEquipZhaoShiWuXueInfo(place);
        var skill = art == null ? null : SkillConfigMgr.Instance.GetSkillBaseConfig((uint)art.WuXueLevelUpConfigData.SkillID);
        slot.m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName((ColorQuality)(art?.WuXueBaseConfigData.Quality ?? 1)));
        slot.m_imgIcon.Set(art?.WuXueBaseConfigData.WuXueIcon ?? "plus");
        slot.m_textName.Set(art?.WuXueBaseConfigData.WuXueName ?? UiCaptions.Translate("放一招|Add a move"));
        slot.m_goCost.Show(skill != null);
        slot.m_textCost.Set(skill?.CostMP ?? 0);
        slot.m_dot.Show(art == null && arts.CheckCanEquipSkill(ZhaoShi, arts.GetWuXueInfosByWuXueType(ZhaoShi, false)?.Count ?? 0));
    }

    void Cheer(bool success)
    {
        if (!success || !Root.Active)
            return;
        SetEffect(m_tfCheer, 0u);
        SetEffect(m_tfCheer, CommonEffectID.EffectLevelUp2);
    }

    /// <summary>What arts of this kind are learnt from; 0: from nothing that one could find.</summary>
    uint Pages =>
        (uint)(
            Arts?.DictWuXueInfoMaps.Values.Select(art => art.WuXueBaseConfigData)
                .FirstOrDefault(row => row.WuXueType == m_kind && row.ActiveCostItemID != 0)
                ?.ActiveCostItemID
            ?? 0
        );

    void OnClickFindBtn() => Ui.ShowItem(Pages);

    void OnClickRuleBtn() => Ui.ShowRule(m_kind == DianCang ? ID_LABEL_WUXUE_DIANCANGTIP : ID_LABEL_HELP_WUXUE_COMMON_CONTENT);
}
