using static GameLogic.UiCaptions;

namespace GameLogic;

public enum WenZhangPageType
{
    None = 0,
    Base = 1,
    JueXing = 2,
    GongMing = 3,
}

public sealed class WenZhangUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWenZhangUI_Event.ShowWenZhangUI, ofToday =>
            Ui.Open<WenZhangUI>(window => window.ChooseOf(ofToday ? ElementTeamDataMgr.Instance.GetTodayTower() : 0), wait: true)
        );
        On(IWenZhangUI_Event.ShowWenZhangRuleUI, () => Ui.ShowRule(ID_TEXT_WZ_DESC_05));
        On(IWenZhangUI_Event.ShowWenZhangSkillActiveUI, (talent, seal, _) => Ui.Open<WenZhangSkillActiveUI>(w => w.Init(talent, seal)));
    }
}

/// <summary>Four prints on a scroll.</summary>
public sealed partial class WenZhangUI() : SceneWindow(Mood.Bamboo, GoldAndDiamonds)
{
    const uint Printed = 202901;

    WenZhangSealItem[] m_seals = [];
    int m_curIndex;

    static WenZhangDataMgr Data => WenZhangDataMgr.Instance;

    internal WenZhangEntity? Chosen => Data.GetWenZhangEntityList().ElementAtOrDefault(m_curIndex);

    protected override void RegisterEvent() =>
        RefreshOn(
            IWenZhangUI_Event.RefreshSealDataInfo,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );

    protected override void OnCreate()
    {
        m_seals = [m_seal1, m_seal2, m_seal3, m_seal4];
        SetTabs(
            m_goPages,
            (int)WenZhangPageType.Base,
            new Tab<WenZhangBasePage>(
                (int)WenZhangPageType.Base,
                ID_TEXT_WZ_DESC_02,
                Red: Data.HaveCanStageUpOrCanLevelUp,
                Icon: "func_242"
            ),
            new Tab<WenZhangJueXingPage>(
                (int)WenZhangPageType.JueXing,
                ID_TEXT_WZ_DESC_03,
                Red: Data.HaveWenZhangCanAwake,
                Icon: "seal-paste"
            ),
            new Tab<WenZhangGongMingPage>(
                (int)WenZhangPageType.GongMing,
                ID_TEXT_WZ_DESC_04,
                Red: Data.HaveGongMingCanActive,
                Icon: "book-seal"
            )
        );
    }

    public override void Refresh()
    {
        var all = Data.GetWenZhangEntityList().ToArray();
        for (int i = 0; i < m_seals.Length; i++)
        {
            int at = i;
            m_seals[i].Show(i < all.Length);
            if (i < all.Length)
                m_seals[i].Set(all[i], i, i == m_curIndex, byStage: Pages!.GetCurShowType() == (int)WenZhangPageType.GongMing);
            m_seals[i].Click(() => Choose(at));
        }
        Pages!.RefreshDots();
        Pages.RefreshCurrentChildPage();
    }

    /// <summary>The seal that counts in a tower; 0: the first one.</summary>
    internal void ChooseOf(int tower) =>
        Choose(Math.Max(0, Data.GetWenZhangEntityList().ToList().FindIndex(seal => tower != 0 && seal.baseCfg?.TowerID == tower)));

    void Choose(int at)
    {
        m_curIndex = at;
        RefreshLater();
    }

    internal void Cheer()
    {
        SetEffect(m_tfEffect, 0u);
        SetEffect(m_tfEffect, Printed);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSealUp);
    }
}

/// <summary>A print: the higher its stage, the deeper its red.</summary>
public sealed partial class WenZhangSealItem : UIWindowWidget
{
    const float Palest = 0.4f,
        PerStage = 0.12f;

    static readonly string[] s_prints = ["print-mountain", "print-water", "print-wind", "print-lamp"];
    static readonly Color s_cinnabar = UICommonCfg.ParseColor("D8301F");

    /// <param name="byStage">Resonances ask for stages.</param>
    internal void Set(WenZhangEntity seal, int at, bool chosen, bool byStage)
    {
        m_imgPrint.Set(s_prints[at]);
        m_imgPrint.Color = s_cinnabar with { A = Math.Min(1, Palest + PerStage * seal.curStage) };
        m_textName.Set(
            byStage ? ID_TEXT_WZ_DESC_12 : ID_TEXT_WZ_DESC_01,
            seal.baseCfg?.SealName ?? "",
            byStage ? seal.curStage : seal.curLevel
        );
        m_dot.Show(seal.CanGrow || seal.CanWake);
        Selected = chosen;
    }
}

/// <summary>Levels, and at the end of each stage the next one.</summary>
public sealed partial class WenZhangBasePage : ChildPageBase
{
    const int LevelsPerStage = 10;

    public override void Refresh()
    {
        var window = (WenZhangUI)OwnerWindow!;
        if (window.Chosen is not { } seal)
            return;
        bool stage = seal.isCurStageMaxLevel;
        m_growth.m_textStage.Set(Ui.GetText(ID_TEXT_WZ_DESC_18, seal.curStage, seal.curLevel));
        m_growth.m_textExtra.Set($"{Translate("战力|Power")} {Ui.Number((long)seal.curFightVal)}");
        m_growth.m_stars.Show(true);
        m_growth.m_stars.SetStar(seal.curLevel - (seal.curStage - 1) * LevelsPerStage, LevelsPerStage, 1);
        m_growth.m_btnRule.Show(true);
        m_growth.m_btnRule.Click(GameEvent.Get<IWenZhangUI>().ShowWenZhangRuleUI);
        var next = (stage, seal.NextStage, seal.NextLevel) switch
        {
            (true, { } higher, _) => AttrSum.Of(seal.levelCfg?.AttrList, higher.AttrList),
            (false, _, { } higher) => AttrSum.Of(higher.AttrList, seal.StageCfg?.AttrList),
            _ => null,
        };
        m_growth.m_stats.FillAttrs(AttrSum.Of(seal.levelCfg?.AttrList, seal.StageCfg?.AttrList), next);
        if (stage)
            m_growth.m_foot.Set(
                seal.StageUp,
                () => WenZhangNetMgr.Instance.SealUpStageReq(seal.id, window.Cheer),
                "升阶|Next stage",
                Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, seal.NextStage?.NeedPlayerLv ?? 0)
            );
        else
            m_growth.m_foot.Set(
                seal.LevelUp,
                () => WenZhangNetMgr.Instance.SealUpLevelReq(seal.id, window.Cheer),
                "升级|Raise",
                Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, seal.curLevel + 1)
            );
    }
}

/// <summary>Talents that wake in a seal, and the awakening that follows them.</summary>
public sealed partial class WenZhangJueXingPage : ChildPageBase
{
    const int First = (int)ActorAttrDataType.SkyHitRatio,
        Each = (int)ActorAttrDataType.TerraHitRatio - First;

    static readonly TextDefine[] s_elements = [ID_TEXT_WZ_DESC_13, ID_TEXT_WZ_DESC_14, ID_TEXT_WZ_DESC_15, ID_TEXT_WZ_DESC_16];

    public override void Refresh()
    {
        if (((WenZhangUI)OwnerWindow!).Chosen is not { } seal)
            return;
        m_textName.Set(ID_TEXT_WZ_DESC_11, seal.baseCfg?.SealName ?? "", seal.ShownAwakeLevel);
        m_textHint.Set(
            Translate(
                seal.isMaxAwakeUp ? "已经醒透了|Wide awake"
                : seal.CanAwake ? "五处都醒了|All five are awake"
                : "五处都醒了，才能觉醒|All five must wake first"
            )
        );
        m_talents.Fill(seal.ShownTalents, (disc, talent) => Draw(disc, seal, talent));
        // before the first one wakes: what all of them will bring
        SealAwakeConfig[] woken = [.. seal.Woken];
        m_textElement.SetOrHide(woken.Length == 0 ? Translate("五处都醒了，会得到|All five awake will bring") : Element(seal));
        m_attrs.FillAttrs(
            AttrSum.Of([
                .. (woken.Length == 0 ? seal.ShownTalents : [.. woken]).Select(talent => (IReadOnlyList<ResAttrImpactData>)talent.AttrList),
            ])
        );
        m_btnAwake.Show(!seal.isMaxAwakeUp);
        m_btnAwake.Gray(!seal.CanAwake);
        m_dot.Show(seal.CanAwake);
    }

    /// <summary>What the element of its talents does in fights, with all that the hero has of it from anywhere; null before it has any.</summary>
    static string? Element(WenZhangEntity seal)
    {
        int given = seal
            .ShownTalents.SelectMany(talent => talent.AttrList)
            .Select(attr => (int)attr.DataType - First)
            .FirstOrDefault(type => type >= 0 && type < Each * s_elements.Length, -1);
        if (given < 0)
            return null;
        int rate = First + given / Each * Each;
        static ResAttrImpactData Has(int type) =>
            AttrHelper.Data(
                type,
                1,
                Game.Me!.AttrImpactMgr.listEffect.Where(one => (int)one.m_dataType == type).Sum(one => (float)one.m_value)
            );
        var (often, strong) = (Has(rate), Has(rate + 1));
        return often.Value > 0 && strong.Value > 0 ? Ui.GetText(s_elements[given / Each], Ui.AttrValue(often), Ui.AttrValue(strong)) : null;
    }

    internal static void Draw(SkillDisc disc, WenZhangEntity seal, SealAwakeConfig talent)
    {
        bool awake = seal.IsAwake(talent);
        disc.m_imgFrame.Set(UICommonCfg.GetSkillQualityImgName(awake ? ColorQuality.COLOR_HONG : ColorQuality.COLOR_BAI));
        disc.m_imgIcon.Set(talent.SkillIcon);
        disc.m_imgIcon.Gray(!awake);
        disc.m_textLevel.Set(talent.TalentName);
        disc.m_goLocked.Show(false);
        disc.m_dot.Show(Game.Can(seal.Waking(talent)));
        disc.Click(() => GameEvent.Get<IWenZhangUI>().ShowWenZhangSkillActiveUI((int)talent.TalentID, seal.id, seal.curAwakeLevel));
    }

    void OnClickAwakeBtn()
    {
        var window = (WenZhangUI)OwnerWindow!;
        if (window.Chosen is { } seal && !Ui.Refuse(!seal.CanAwake, ID_TEXT_WZ_DESC_17))
            WenZhangNetMgr.Instance.SealAwakeReq(seal.id, window.Cheer);
    }
}

/// <summary>Bonuses that several seals bring together.</summary>
public sealed partial class WenZhangGongMingPage : ChildPageBase
{
    public override void Refresh() =>
        m_rows.Fill(
            WenZhangConfigMgr
                .Instance.GetSealResonanceCfgList()
                .OrderBy(bond => WenZhangDataMgr.Instance.CheckGongMingIsActive(bond.ResonanceID)),
            (row, bond) =>
            {
                bool active = WenZhangDataMgr.Instance.CheckGongMingIsActive(bond.ResonanceID),
                    ready = WenZhangDataMgr.Instance.CheckGongMingCanActive(bond.ResonanceID);
                row.Selected = active;
                row.m_textTitle.Set(bond.ResonanceName);
                row.m_textNeed.Set(bond.NeedDesc);
                row.m_textGives.Set(bond.AdditionDesc);
                row.m_btnActive.Show(ready);
                row.m_dot.Show(ready);
                row.m_btnActive.Click(() => WenZhangNetMgr.Instance.SealActiveResonanceReq((int)bond.ResonanceID));
                row.m_textState.Set(
                    Translate(
                        active ? "已激活|Active"
                        : ready ? ""
                        : "未达成|Not yet"
                    )
                );
                row.m_textState.SetGood(active);
            }
        );
}

/// <summary>One talent: what it gives, and what wakes it.</summary>
public sealed partial class WenZhangSkillActiveUI : PanelWindow
{
    int m_talentId,
        m_sealId;

    WenZhangEntity? Seal => WenZhangDataMgr.Instance.GetWenZhangEntityById(m_sealId);
    SealAwakeConfig? Talent => Seal?.ShownTalents.Find(row => row.TalentID == m_talentId);

    protected override void RegisterEvent() =>
        RefreshOn(IWenZhangUI_Event.RefreshSealDataInfo, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void Init(int talentId, int sealId)
    {
        (m_talentId, m_sealId) = (talentId, sealId);
        RefreshLater();
    }

    public override void Refresh()
    {
        if (Seal is not { } seal || Talent is not { } talent)
            return;
        SetTitle(talent.TalentName);
        WenZhangJueXingPage.Draw(m_disc, seal, talent);
        m_disc.Click(null);
        m_attrs.FillAttrs(talent.AttrList);
        m_textSkill.SetOrHide(SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(talent.SkillID)?.Desc);
        var step = seal.Waking(talent);
        m_cost.Show(step.Exists);
        m_cost.Set(step.Price.Item, step.Price.Count, step.Price.Money, step.Price.Sum);
        m_textState.SetOrHide(step.Exists ? null : Translate("已经醒了|Awake"));
    }

    void OnClickActiveBtn()
    {
        if (Seal is not { } seal || Talent is not { } talent)
            return;
        if (seal.Waking(talent).May)
            m_cost.Spend(() => WenZhangNetMgr.Instance.SealActiveTalentReq(m_sealId, m_talentId));
        else
            UISys.Mgr.ShowTipMsg(Translate("先唤醒其余四处|Wake the other four first"));
    }
}
