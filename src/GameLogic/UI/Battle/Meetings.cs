namespace GameLogic;

/// <summary>The Snuffer gives one strong skill for some of the hero's light.</summary>
public sealed partial class EvilRandomSkillUI() : StallWindow(new("ch_unlit-marsh", "night", Mood.Breeze), new(3127, 0.9f))
{
    uint m_gid;

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        Say(UiCaptions.Translate("你太亮了。\n分我一点，我教你一手。|You are too bright.\nLend me some; I will teach you."));
    }

    public void Init(uint gid, int skillId)
    {
        m_gid = gid;
        var gift = SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById((uint)skillId);
        m_skill.RefreshData(skillId, false);
        m_textName.Set(gift?.Name ?? "");
        m_textDes.Set(gift?.Desc ?? "");
        m_textGet.Set(ID_LABEL_GET_SKILL, gift?.Name ?? "");
        uint debt = (uint)ParamConfigMgr.Instance.GetIntParam(FuncIdDef.EvilFixSkillID);
        // whoever has lent him light once pays no more
        if (BattleSys.Instance.GetRunData(0)?.GetSkillList().Contains(debt) == true)
            m_textLost.Set(UiCaptions.Translate("借过了，不再扣|Paid already"));
        else
            m_textLost.Set(ID_LABEL_LOST_HP, Price(debt));
    }

    /// <summary>In points of this hero's health.</summary>
    static long Price(uint debt) =>
        SkillConfigMgr.Instance.GetRandomSkillLibraryConfigById(debt) is { } row
        && BuffConfigMgr.Instance.GetBuffConfig(row.BuffID)?.FindAttr(1).AttrData is [{ } first, ..]
            ? (long)Math.Abs(first.Value * (Game.Me?.AttrData.MaxHP ?? 0))
            : 0;

    void OnClickRefuseBtn() => Close();

    void OnClickAsignBtn() => LevelNetMsgMgr.Instance.SelectLevelEventReq(m_gid, 0);
}

/// <summary>The ferrywoman sells what others have left in her boat.</summary>
public sealed partial class MysteriousLadyBossUI() : StallWindow(Mood.Tide, new(3222, 0.92f))
{
    int m_event,
        m_wanted = -1;
    List<ItemAttributeData> m_offered = [];

    protected override void RegisterEvent()
    {
        On(IShopUI_Event.BuyItemSuccessRes, OnBought);
        // who had to buy gold first wants the piece he had chosen
        On(IShopUI_Event.BuyGoldSuccessRes, () =>
        {
            if (m_wanted >= 0)
                ShopNetMsgMgr.Instance.BuyItemReq(m_event, m_wanted);
        });
    }

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        ShopDataMgr.Instance.ClearHasBuyGoodIndexList();
        m_purse.SetShowType(SceneWindow.GoldAndDiamonds);
        Say(UiCaptions.Translate("都是别人落在船上的。\n问过了，没人来认。|All left behind in my boat.\nI asked. Nobody came."));
    }

    protected override void OnDestroy() => ShopDataMgr.Instance.ClearHasBuyGoodIndexList();

    public void Init(int skillCnt, int[] skillList)
    {
        if (skillCnt != 1)
        {
            Close();
            return;
        }
        m_event = skillList[0];
        m_offered = [.. (BootyConfigMgr.Instance.GetMysteriousLadyBossConfig(m_event)?.AttrItemData ?? []).Where(good => good.GoodID != 0)];
        RefreshLater();
    }

    public override void Refresh() => m_goods.Fill(m_offered, (cell, good, i) =>
        {
            cell.m_skill.RefrashData(good);
            cell.m_skill.SetHasBuy(i);
            cell.m_goGone.Show(ShopDataMgr.Instance.CheckHasBuyByIndex(i));
            cell.m_textName.Set(ItemConfigMgr.Instance.GetGoodsConfig((int)good.GoodID)?.Name ?? "");
            cell.Click(() => Buy(i));
        });

    void Buy(int index)
    {
        if (Ui.Refuse(ShopDataMgr.Instance.CheckHasBuyByIndex(index), ID_LABEL_HAS_BUY))
            return;
        m_wanted = index;
        var good = m_offered[index];
        if (!ActorHelper.CheckCurrencyEnough((CurrencyType)good.CurrencyType, good.CurrencyNum, true))
            return;
        m_wanted = -1;
        ShopNetMsgMgr.Instance.BuyItemReq(m_event, index);
    }

    void OnBought()
    {
        m_wanted = -1;
        if (ShopDataMgr.Instance.CheckCanBuyByCount(m_offered.Count))
            Refresh();
        else
            Close();
    }

    void OnClickHomePageBtn() => Close();
}

/// <summary>Skills in a chest by the road: one may be taken.</summary>
public sealed partial class LevelEventOpenBoxUI : UIWindow, ISkillChoice
{
    const uint Shine = 74;

    uint m_gid;
    bool m_answered;

    public override bool IsFixedUI() => true;

    public override bool IsSpecUI() => true;

    public override bool HoldsNews => true;

    protected override void OnCreate()
    {
        GameEvent.Get<IBattleLogic>().BreakTouchMove();
        Own(Ui.PauseBattle());
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundSelectSkill2);
        SetEffect(m_tfEffect, Shine);
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_imgBox.Node);

    public void Init(uint gid, int skillCnt, int[] skillList)
    {
        (m_gid, m_answered) = (gid, false);
        m_cards.Fill(skillList.Take(skillCnt), (card, skill, i) =>
        {
            card.RefreshData(skill);
            card.Click(() => Choose(i));
        });
    }

    public void Choose(int index)
    {
        if (m_answered)
            return;
        m_answered = true;
        LevelNetMsgMgr.Instance.SelectLevelEventReq(m_gid, index, () => m_answered = false);
    }
}

/// <summary>At the end of his first fight a new player sees what it has brought him, and goes on.</summary>
public sealed partial class LevelEventGuideUI : UIWindow
{
    protected override void OnCreate() => GameEvent.Get<IBattleLogic>().BreakTouchMove();

    protected override void OnFirstVisible() => UiMotion.Rise(m_goCard);

    public static void Open() =>
        Ui.Open<LevelEventGuideUI>(window => window.InitUI(ParamConfigMgr.Instance.GetIntParam(FuncIdDef.GuideEventBootyID)));

    public void InitUI(int bootyId)
    {
        m_rewards.FillAwards(BootyConfigMgr.Instance.GetBootyConfigByBootyID(bootyId));
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundGetRewardUI);
    }

    void OnClickCloseBtn() => Dismiss();

    public override void Dismiss()
    {
        Close();
        BattleSys.Instance.GetLevelMgr().LeaveGuide();
    }
}
