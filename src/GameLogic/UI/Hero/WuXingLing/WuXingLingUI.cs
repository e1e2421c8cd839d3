using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class WuXingLingUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWuXingLingUI_Event.ShowWuXingLingUI, () => Ui.Open<WuXingLingUI>(wait: true));
        On(IWuXingLingUI_Event.ShowWuXingLingComposeUI, goods => Ui.Open<WuXingLingStoneComposeUI>(w => w.InitGoods(goods)));
        On(IWuXingLingUI_Event.ShowWuXingLingGongMingInfoUI, () => Ui.Open<WuXingLingGongMingInfoUI>());
    }
}

/// <summary>Five tokens on a glowing star.</summary>
public sealed partial class WuXingLingUI() : SceneWindow(Mood.Sunset, GoldAndDiamonds)
{
    const uint Fed = 202501;

    WuXingLingElemItem[] m_tokens = [];

    static WuXingLingData Mine => Game.Me!.WuXingLingData;

    /// <summary>The element whose page is shown.</summary>
    internal int Chosen { get; private set; } = (int)WuXingLingElemType.JIN;

    protected override void RegisterEvent() =>
        RefreshOn(
            IWuXingLingUI_Event.OnWuXingLingDataChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerGoldChange,
            IActorLogicEvent_Event.OnMainPlayerLevelChange
        );

    protected override void OnCreate()
    {
        m_tokens = [m_token1, m_token2, m_token3, m_token4, m_token5];
        SetTabs(
            m_goPages,
            0,
            new Tab<WuXingLingUIBasePage>(0, ID_LABEL_WUXINGLING_TAB_BASE_TEXT, Red: () => Mine.CheckWuXingLingRed(), Icon: "func_235"),
            new Tab<WuXingLingUIBagPage>(1, ID_LABEL_WUXINGLING_TAB_BAG_TEXT, Icon: "five-earth")
        );
    }

    public override void Refresh()
    {
        m_textPower.Set($"{Translate("战力|Power")} {Ui.Number((long)Mine.FightVal)}");
        for (int i = 0; i < m_tokens.Length; i++)
        {
            int type = i + 1;
            m_tokens[i].Set(type, type == Chosen);
            m_tokens[i].Click(() => Select(type));
        }
        Pages!.RefreshDots();
        Pages.RefreshCurrentChildPage();
    }

    void Select(int type)
    {
        Chosen = type;
        RefreshLater();
    }

    internal void Cheer()
    {
        SetEffect(m_tfEffect, 0u);
        SetEffect(m_tfEffect, Fed);
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundTokenUp);
    }
}

/// <summary>One token on the star.</summary>
public sealed partial class WuXingLingElemItem : UIWindowWidget
{
    static readonly string[] s_elements = ["metal", "wood", "water", "fire", "earth"];

    internal void Set(int type, bool chosen)
    {
        var mine = Game.Me!.WuXingLingData;
        m_imgIcon.Set("token-" + s_elements[type - 1]);
        m_imgElem.Set(s_elements[type - 1]);
        m_textLevel.Set(ID_LABEL_COMM_LV_EN, mine.GetTokenLevel(type));
        m_dot.Show(mine.CheckWuXingLingTokenRed(type));
        Selected = chosen;
    }
}

/// <summary>What the chosen token gives, and the next step.</summary>
public sealed partial class WuXingLingUIBasePage : ChildPageBase
{
    public override void Refresh()
    {
        var (window, mine) = ((WuXingLingUI)OwnerWindow!, Game.Me!.WuXingLingData);
        int type = window.Chosen;
        if (mine.Row(type) is not { } row)
            return;
        var next = mine.NextRow(type);
        m_growth.m_textStage.Set($"{row.Name} {Ui.GetText(ID_LABEL_COMM_LV_EN, row.Level)}");
        m_growth.m_textExtra.Set(ID_LABEL_WUXINGLING_UI_GONGMING_GRADE_TEXT, mine.ResonanceLevel);
        var together = mine.Resonance;
        m_growth.m_textLine.SetOrHide(
            together == null
                ? null
                : $"{Ui.GetText(ID_LABEL_WUXINGLING_GONGMING_GRADE_LEVEL_TEXT, together.MinTokenLevel, together.Level)}\n"
                    + $"{together.AttrDesc}"
        );
        m_growth.m_stars.Show(false);
        m_growth.m_btnRule.Show(true);
        m_growth.m_btnRule.Click(GameEvent.Get<IWuXingLingUI>().ShowWuXingLingGongMingInfoUI);
        m_growth.m_stats.FillAttrs(row.AttrList, next?.AttrList);
        m_growth.m_foot.Set(
            mine.LevelUp(type),
            () => WuXingLingNetMgr.Instance.ReqFiveElemTokenUpLevel(type, window.Cheer),
            Ui.GetText(
                row.Level == 0 ? ID_LABEL_WUXINGLING_UI_BTN_NAME_ACTIVE
                : next?.BreachLevel > row.BreachLevel ? ID_LABEL_WUXINGLING_UI_BTN_NAME_TUPO
                : ID_LABEL_WUXINGLING_UI_BTN_NAME_UPLEVEL
            ),
            Ui.GetText(ID_LABEL_WUXUE_NEED_ROLE_LV, row.MinRoleLevel)
        );
    }
}

/// <summary>Earth in the bag.</summary>
public sealed partial class WuXingLingUIBagPage : ChildPageBase
{
    public override void Refresh()
    {
        var earth = Game.Me!.EquipData.GetInfosByFuncType(GoodsFuncType.GOODS_FUNCTYPE_FIVE_ELEM_TOKEN);
        m_goEmpty.Show(earth.Count == 0);
        m_rows.Fill(earth, (row, item) =>
        {
            row.m_cell.InitItem(item.ItemID, (int)item.ItemNum, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
            row.m_cell.Click(() => Ui.ShowItem(item.ItemID));
            row.m_textName.Set(item.ConfigData?.ItemName ?? "");
            row.m_textUse.Set(item.ConfigData?.Desc ?? "");
            row.m_btnCompose.Show(ItemConfigMgr.Instance.GetItemComposCfg(item.ItemID) != null);
            row.Item = item.ItemID;
        });
    }
}

public sealed partial class WuXingLingBagRow : UIWindowWidget, IAmongOthers
{
    const int High = 92;

    internal uint Item { get; set; }

    void IAmongOthers.Count(int rows, bool snug) => this.Share(rows, High, m_goAll);

    void OnClickComposeBtn() => GameEvent.Get<IWuXingLingUI>().ShowWuXingLingComposeUI(Item);
}

/// <summary>Some of a kind become one of the next.</summary>
public sealed partial class WuXingLingStoneComposeUI : PanelWindow
{
    uint m_chipID;

    protected override void RegisterEvent() => RefreshOn(IActorLogicEvent_Event.OnMainPlayerEquipChange);

    public void InitGoods(uint goodsID)
    {
        m_chipID = goodsID;
        RefreshLater();
    }

    public override void Refresh()
    {
        if (ItemConfigMgr.Instance.GetItemComposCfg(m_chipID) is not { } row)
            return;
        int most = row.SrcItemCount == 0 ? 0 : (int)(Game.Have(m_chipID) / row.SrcItemCount);
        m_count.Set(1, Math.Max(1, most), 1, Draw);
        Draw(1);
    }

    void Draw(int count)
    {
        if (ItemConfigMgr.Instance.GetItemComposCfg(m_chipID) is not { } row)
            return;
        m_from.InitItem(m_chipID, (int)row.SrcItemCount * count, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_from.Click(() => Ui.ShowItem(m_chipID));
        m_to.InitItem(row.DstItemID, count, BootyItemType.BOOTY_ITEM_TYPE_GOODS);
        m_to.Click(() => Ui.ShowItem(row.DstItemID));
        m_textHave.Set(UiCaptions.Translate("用去 |Uses ") + $"{row.SrcItemCount * (long)count}/{Game.Have(m_chipID)}");
    }

    void OnClickUseBtn()
    {
        if (ItemConfigMgr.Instance.GetItemComposCfg(m_chipID) is { } row && !Ui.Lacks(m_chipID, (long)row.SrcItemCount * m_count.Value))
            GalaxyNetMgr.Instance.ItemComposeReq(m_chipID, m_count.Value);
    }
}

/// <summary>What the weakest token brings to all of them.</summary>
public sealed partial class WuXingLingGongMingInfoUI : PanelWindow
{
    protected override void RegisterEvent() => RefreshOn(IWuXingLingUI_Event.OnWuXingLingDataChange);

    public override void Refresh() => m_rows.Fill(WuXingLingCfgMgr.Instance.ResonanceRows, (row, level) =>
        {
            row.Selected = Game.Me?.WuXingLingData.ResonanceLevel == level.Level;
            row.m_textTitle.Set(ID_LABEL_WUXINGLING_GONGMING_GRADE_LEVEL_TEXT, level.MinTokenLevel, level.Level);
            row.m_textGives.Set(level.AttrDesc);
            row.m_textSkill.SetOrHide(TianGongJinJiePageUI.Words(SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(level.SkillID)));
        });
}
