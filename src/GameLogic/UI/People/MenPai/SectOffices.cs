namespace GameLogic;

/// <summary>Money for the sect, and thanks for it.</summary>
public sealed partial class MenPaiDonateUI() : StallWindow(Mood.Lanterns, new(5813, 1.15f))
{
    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IMenPaiLogic_Event.OnMenPaiGongXianChange);

    protected override void OnCreate() =>
        Say(UiCaptions.Translate("每一文都记着。\n你的名字怎么写？|Every copper is noted.\nHow do you spell your name?"));

    public override void Refresh()
    {
        m_textTips.Set(ID_LABEL_MENPAI_DONATE_TIPS, Data.GetCurMenPaiGongXian());
        m_kinds.Fill(MenPaiCfgMgr.Instance.GetAllDonateCfgs(), (cell, row) =>
        {
            var (money, left) = ((CurrencyType)row.MoneyType, Data.GetDonateLeftCnt(row.DonateType));
            cell.m_imgIcon.Set(row.DonateIcon);
            cell.m_textName.Set(row.DonateName);
            cell.m_textDesc.Set($"+{row.AddGongXian} {Ui.GetText(ID_LABEL_MENPAI_GONGXIAN)}");
            cell.m_textTimes.Set(
                left < 0 ? Ui.GetText(ID_LABEL_MENPAI_DONATE_TIMES_UNLIMITED) : $"{Ui.GetText(ID_LABEL_MENPAI_DONATE_TIMESLEFT)} {left}"
            );
            cell.m_imgCost.Set(UICommonCfg.GetCurrencyIconName(money));
            cell.m_textCost.Set(row.MoneyCnt);
            cell.m_btnDonate.Gray(left == 0);
            cell.m_btnDonate.Click(() =>
                Ui.Spend(0, 0, money, row.MoneyCnt, () => MenPaiNetMsgMgr.Instance.MenPaiDonateReq(row.DonateType))
            );
        });
    }
}

/// <summary>What the office pays each day.</summary>
public sealed partial class MenPaiFengluUI() : StallWindow(Mood.Market, new(5824))
{
    protected override void RegisterEvent() => RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange);

    protected override void OnCreate() =>
        Say(UiCaptions.Translate("扫地也发钱。\n我不太懂，但是收着。|They pay for sweeping.\nI do not understand it. I take it."));

    public override void Refresh()
    {
        var (data, cfg) = (MenPaiDataMgr.Instance, MenPaiCfgMgr.Instance);
        uint sect = data.GetCurMenPaiId(),
            office = data.GetCurMenPaiOfficeLv();
        m_textOffice.Set(cfg.GetOfficeName(sect, office) ?? "");
        m_awards.FillAwards(cfg.GetFengluRewardInfo(sect, office));
    }

    void OnClickGetBtn()
    {
        if (!Ui.Refuse(!MenPaiDataMgr.Instance.CanGetFenglu(), ID_TIPS_MENPAI_FENGLU_ALREADY_GET))
            MenPaiNetMsgMgr.Instance.MenPaiGetOfficeAwardReq();
    }
}

/// <summary>What the sect has to do: one thing at a time, and it takes its time.</summary>
public sealed partial class MenPaiTaskUI() : SceneWindow(Mood.Bamboo)
{
    SectTask? m_underWay;

    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IMenPaiLogic_Event.OnMenPaiRedChange);

    protected override void OnCreate()
    {
        new Who(5824).Stand(m_figure, 112, 96, Who.ToTheRight);
        m_textSay.Set(UiCaptions.Translate("院子扫好了。\n叶子说它们还要回来。|The court is swept.\nThe leaves say they will be back."));
    }

    public override void Refresh() =>
        m_rows.Fill(
            MenPaiCfgMgr.Instance.GetMenPaiTaskCfgs(Data.GetCurMenPaiId()).OrderByDescending(row => row.TaskID == Data.GetDoingTaskId()),
            Draw
        );

    void Draw(SectTask cell, MenPaiTaskConfig row)
    {
        bool doing = row.TaskID == Data.GetDoingTaskId(),
            done = doing && Data.IsTaskComplete(),
            may = Data.GetCurMenPaiOfficeLv() >= row.MinOffice;
        cell.Selected = done;
        cell.m_textName.Set(row.TaskName);
        cell.m_textDesc.Set(row.Desc);
        if (doing && !done)
            cell.m_textTime.CountDown(Data.TaskEnd, TimeLeft.Auto, RefreshLater);
        else
            cell.m_textTime.Set(TimeLeft.Auto(row.TaskTime));
        var pay = LeagueWelfareUI.Awards((int)row.BootyID);
        foreach (var award in pay.AwardItem)
            award.AwardItemCnt = PrivilegeDataMgr.Instance.Gain(PrivilegeType.PRIVILEGE_MENPAI_TASK, award.AwardItemCnt);
        cell.m_awards.FillAwards(pay);
        cell.m_btnDo.Show(done || may && !doing);
        cell.m_btnDo.SetLabel(UiCaptions.Translate(done ? "交差|Done" : "接下|Take it"));
        cell.m_btnDo.SetQuiet(!done && Data.GetDoingTaskId() != 0);
        cell.m_btnDo.Click(() => Take(row.TaskID));
        cell.m_goBar.Show(doing && !done);
        if (doing)
            m_underWay = cell;
        cell.m_textWait.Set(
            done || may && !doing ? ""
            : doing ? UiCaptions.Translate("进行中|Under way")
            : Ui.GetText(ID_TIPS_MENPAI_WUXUE_NEED_OFFICE, MenPaiCfgMgr.Instance.GetOfficeName(row.MenPaiID, row.MinOffice) ?? "")
        );
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_underWay != null)
            m_underWay.m_imgBar.Fill = Data.TaskDone;
    }

    /// <summary>What is done is paid first, and goes on by itself; what is under way would be lost.</summary>
    static void Take(uint task)
    {
        uint doing = Data.GetDoingTaskId();
        if (Data.IsTaskComplete())
            MenPaiNetMsgMgr.Offer(task, chosen => MenPaiNetMsgMgr.Instance.MenPaiFinishTaskReq(doing, next: chosen));
        else if (doing == 0)
            MenPaiNetMsgMgr.Offer(task, MenPaiNetMsgMgr.Instance.MenPaiStartTaskReq);
        else
            Ui.Confirm(Ui.GetText(ID_LABEL_MENPAI_TASK_BREAK_TASK), () => MenPaiNetMsgMgr.Instance.MenPaiStartTaskReq(task));
    }
}

/// <summary>The offices, and the next one's price.</summary>
public sealed partial class MenPaiUpOfficeUI() : StallWindow(Mood.Fame)
{
    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IMenPaiLogic_Event.OnMenPaiGongXianChange);

    public override void Refresh()
    {
        uint own = Data.GetCurMenPaiOfficeLv();
        m_rows.Fill(MenPaiCfgMgr.Instance.GetOfficeCfgs(Data.GetCurMenPaiId()).OrderByDescending(row => row.OfficeLevel), (cell, row) =>
        {
            cell.Selected = row.OfficeLevel == own;
            cell.m_imgIcon.Set(MenPaiCfgMgr.Instance.GetMenPaiOfficeIcon(row.OfficeLevel - 1));
            cell.m_textName.Set(row.OfficeName);
            cell.m_goDone.Show(row.OfficeLevel < own);
            cell.m_textNeed.Set(row.OfficeLevel == own ? UiCaptions.Translate("现任|Now") : "");
        });
        bool isTop = MenPaiSys.Instance.IsSelfMaxOffLv();
        m_cost.Show(!isTop);
        if (!isTop && Data.Office is { } office)
            m_cost.Set(0, 0, CurrencyType.CURRENCY_MENPAI_GONGXIAN, office.NeedGongXian);
    }

    void OnClickUpBtn()
    {
        uint next = Data.GetCurMenPaiOfficeLv() + 1;
        string name = MenPaiCfgMgr.Instance.GetOfficeName(Data.GetCurMenPaiId(), next) ?? "";
        m_cost.Spend(() =>
            Ui.Confirm(Ui.GetText(ID_LABEL_MENPAI_UP_OFFICE_CONFIRM, Data.Office?.NeedGongXian ?? 0, name), () =>
                MenPaiNetMsgMgr.Instance.MenPaiUpOfficeReq(next)
            )
        );
    }
}

/// <summary>Half an hour of practice brings cultivation.</summary>
public sealed partial class MenPaiXiuLianUI() : SceneWindow(Mood.Court, GoldAndDiamonds)
{
    HuntScene? m_practice;

    static MenPaiDataMgr Data => MenPaiDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IMenPaiLogic_Event.OnMenPaiDataChange, IMenPaiLogic_Event.OnMenPaiRedChange);

    protected override void OnCreate()
    {
        SetEffect(m_tfAura, Mood.Stage);
        new Who().Stand(m_figure, 132, 0, -160);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (Data.IsInXiuLian())
            m_imgBar.Fill =
                1 - Ui.Ratio(Data.XiuLianEnd - TimeUtil.GetServerSeconds(), MenPaiCfgMgr.Instance.MenPaiParamCfg?.XiuLianTime ?? 1);
    }

    public override void Refresh()
    {
        bool trains = Data.IsInXiuLian(),
            done = trains && Data.XiuLianEnd <= TimeUtil.GetServerSeconds();
        if (trains && !done)
            m_practice ??= CreateWidgetByType<HuntScene>(m_goFoes);
        m_goFoes.Show(trains && !done);
        m_figure.Show(!trains || done);
        m_goDais.Show(!trains || done);
        var level = PlayerExpConfigMgr.Instance.GetPlayerExpConfigSafely(Game.Me?.Level ?? 1);
        m_alone.Show(!trains || !Data.IsTaught);
        m_taught.Show(!trains || Data.IsTaught);
        Tell(m_alone, "独自修炼|Alone", level?.SelfXiuLianAddXiuWei);
        Tell(m_taught, "师父指点|With a teacher", level?.TeachXiuLianAddXiuWei);
        m_textLeft.Set(UiCaptions.Translate($"今日还剩{Data.XiuLianLeft}次|{Data.XiuLianLeft} more today"));
        m_btnAlone.Show(!trains);
        if (Data.Office is { } office)
        {
            m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)office.SelfXiuLianMoneyType));
            m_textCost.Set(office.SelfXiuLianMoneyCnt);
        }
        m_btnTaught.Show(!trains);
        m_btnLater.Show(trains && !done);
        m_btnFinish.Show(done);
        if (!trains)
            m_imgBar.Fill = 0;
        if (trains && !done)
            m_textTime.CountDown(Data.XiuLianEnd, TimeLeft.Auto, RefreshLater);
        else
            m_textTime.Set(done ? UiCaptions.Translate("气已归元|The breath has come home") : "");
    }

    static void Tell(FactTile tile, string how, long? gain) =>
        tile.Set(
            UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_HUNT_EXP),
            UiCaptions.Translate(how),
            UiCaptions.Translate($"修为 +{gain}|Cultivation +{gain}")
        );

    bool HasLeft() => !Ui.Refuse(!Data.CheckXiuLianCnt(), ID_TIPS_MENPAI_XIULIAN_NO_CNT);

    void OnClickAloneBtn()
    {
        if (HasLeft() && Data.Office is { } office)
            Ui.Spend(0, 0, (CurrencyType)office.SelfXiuLianMoneyType, office.SelfXiuLianMoneyCnt, () =>
                MenPaiNetMsgMgr.Instance.MenPaiStartXiuLianReq(XiuLianType.Alone)
            );
    }

    void OnClickTaughtBtn()
    {
        if (HasLeft())
            GameEvent.Get<IMenPaiUI>().ShowXiulianTeachUI();
    }

    void OnClickLaterBtn() => Close();

    void OnClickFinishBtn() => MenPaiNetMsgMgr.Instance.MenPaiFinishXiuLianReq();
}

/// <summary>The arts that a sect keeps for its own.</summary>
public sealed partial class MenPaiGongFaUI() : StallWindow(Mood.Bamboo)
{
    uint m_sect;

    protected override void RegisterEvent() => RefreshOn(IWuXueUI_Event.UpdateWuXueData, IMenPaiLogic_Event.OnMenPaiGongXianChange);

    public void InitUI(uint sect)
    {
        m_sect = sect;
        if (
            MenPaiCfgMgr
                .Instance.GetMenPaiNpcCfgs(sect)
                .FirstOrDefault(row => row.FuncBtn.Contains((uint)MenPaiNpcFuncType.MENPAI_NPC_FUNC_TYPE_GONGFA)) is
            { } teacher
        )
        {
            Meet(Favour.Figure(teacher.NpcID));
            Say(teacher.welcomeText);
        }
        m_textHint.Set(UiCaptions.Translate("学会后在“武学”里继续提升|Raise it among your arts once it is learnt"));
        RefreshLater();
    }

    public override void Refresh() =>
        m_rows.Fill(MenPaiCfgMgr.Instance.GetAllMenPaiWuXueCfgs(m_sect) ?? [], (SectArt cell, MenPaiWuXueConfig row) =>
        {
            var art = Game.Me?.WuXueData.GetWuXueInfoByWuXueID(row.WuXueID) ?? new(row.WuXueID);
            bool may = MenPaiDataMgr.Instance.GetCurMenPaiOfficeLv() >= row.NeedOffice;
            var step = WuXueStep.Of(art);
            cell.m_icon.Init(art, false, false);
            cell.Click(() => GameEvent.Get<IWuXueUI>().ShowWuXueDetailUI(row.WuXueID));
            cell.m_textName.Set(art.WuXueBaseConfigData.WuXueName);
            cell.m_textEffect.Set(WuXueStep.Effect(art, art.WuXueLevelUpConfigData));
            cell.m_textOffice.Set(MenPaiCfgMgr.Instance.GetOfficeName(row.MenPaiID, row.NeedOffice) ?? "");
            cell.m_textOffice.SetGood(may);
            cell.m_goLearned.Show(art.IsActive);
            cell.m_btnLearn.Show(!art.IsActive);
            cell.m_dot.Show(Game.Me?.WuXueData.CheckCanActive(art) == true);
            cell.m_imgCost.Set(step.Icon);
            cell.m_textCost.Set(step.Need);
            cell.m_btnLearn.Click(() =>
            {
                if (
                    !Ui.Refuse(
                        !may,
                        ID_TIPS_MENPAI_WUXUE_NEED_OFFICE,
                        MenPaiCfgMgr.Instance.GetOfficeName(row.MenPaiID, row.NeedOffice) ?? ""
                    )
                )
                    step.Take(() => WuXueNetMgr.Instance.StudyWuXueReq(row.WuXueID));
            });
        });
}

/// <summary>Goods for what a feature counts: contribution, merit, seals and others.</summary>
public sealed partial class MenPaiExchangeUI() : SceneWindow(Mood.Market)
{
    ExchangeShopType m_type;
    CSQueryExchangeShopRes? m_stock;

    protected override void RegisterEvent()
    {
        RefreshOn(
            IMenPaiLogic_Event.OnMenPaiGongXianChange,
            IActorLogicEvent_Event.OnMainPlayerEquipChange,
            IActorLogicEvent_Event.OnMainPlayerCurrencyChange
        );
        On(IShopLogicEvent_Event.OnExchangeShopChange, stock =>
        {
            if (stock.Type != (byte)m_type)
                return;
            m_stock = stock;
            RefreshLater();
        });
    }

    public void Init(ExchangeShopType type)
    {
        m_type = type;
        var news = News.GoodsOf(type);
        if (news.IsNew())
            news.Look();
        new Who(5843).Stand(m_figure, 112, 96, Who.ToTheRight);
        m_textSay.Set(UiCaptions.Translate("什么都收，只是不收铜钱。|I take everything but copper."));
        var shops = ShopConfigMgr.Instance.GetExchangeShopOpenCfg();
        int at = shops.FindIndex(row => row.ShopType == (byte)type);
        m_shops.Root.Show(at >= 0);
        if (at >= 0)
        {
            m_shops.SetTabs([.. shops.Select(row => row.ShopTabName)], i => Enter(shops[i]));
            m_shops.Chosen = at;
        }
        ShopNetMsgMgr.Instance.QueryExchangeShopReq((byte)type);
    }

    /// <summary>From one shop to the next.</summary>
    void Enter(ExchangeShopOpenConfig shop)
    {
        if (shop.ShopType == (byte)m_type)
            return;
        if (Game.IsOpen((FuncType)shop.FuncID, tip: true))
            Init((ExchangeShopType)shop.ShopType);
        else
            m_shops.Chosen = ShopConfigMgr.Instance.GetExchangeShopOpenCfg().FindIndex(row => row.ShopType == (byte)m_type);
    }

    public override void Refresh()
    {
        if (m_stock?.ExchangeShopData.AllItemData.ExchangeShopItemData is not { Count: > 0 } goods)
            return;
        byte shop = m_stock.Type; // the next one's goods may not have come yet
        var money = (CurrencyType)goods[0].CurrencyType;
        m_imgMoney.Set(UICommonCfg.GetCurrencyIconName(money));
        m_textMoney.Set(Game.Me?.GetMoney(money) ?? 0);
        IEnumerable<CSExchangeShopItemData> shown = goods;
        if (m_type == ExchangeShopType.EXCHANGE_SHOP_MIJING)
            shown = goods.OrderBy(item => item.BuyLimitCnt != 0 && item.BuyCnt >= item.BuyLimitCnt); // what is gone stands last
        m_cards.Fill(shown, (card, item) =>
        {
            long left = item.BuyLimitCnt == 0 ? int.MaxValue : Math.Max(0, (long)item.BuyLimitCnt - item.BuyCnt);
            card.Set(
                new(
                    BootyHelper.GetBaseShowData(item.ItemID, (int)item.ItemCnt, BootyItemType.BOOTY_ITEM_TYPE_GOODS),
                    UICommonCfg.GetCurrencyIconName(money),
                    item.CurrencyCount,
                    item.BuyLimitCnt == 0 ? "" : Limit((ExchangeLimitType)item.BuyLimitType, left),
                    Gone: left == 0,
                    Have: Game.Me?.GetMoney(money) ?? 0
                ),
                () =>
                    ShopCards.BuySome(item.ItemID, (int)item.ItemCnt, money, item.CurrencyCount, left, count =>
                        ShopNetMsgMgr.Instance.ExchangeShopBuyReq(item.ExchangeShopItemNO, shop, count)
                    )
            );
        });
    }

    static string Limit(ExchangeLimitType kind, long left) =>
        UiCaptions.Translate(
            kind switch
            {
                ExchangeLimitType.Day => $"今日还剩{left}|{left} left today",
                ExchangeLimitType.Week => $"本周还剩{left}|{left} this week",
                _ => $"还剩{left}|{left} left",
            }
        );
}

/// <summary>A word of welcome.</summary>
public sealed partial class MenPaiEnterTipsUI : UIWindow
{
    protected override void OnCreate()
    {
        m_textName.Set(MenPaiDataMgr.Instance.GetCurMenPaiName());
        AudioSys.GameMgr.PlayUISoundEffect(SysEffectSoundID.SysSoundEnterMenPai);
        RunSteps(Go());
    }

    protected override void OnFirstVisible() => UiMotion.Rise(m_panel);

    IEnumerable<float> Go()
    {
        yield return ParamConfigMgr.Instance.GetFloatParam(FuncIdDef.MenPaiEnterTipsTime);
        Close();
    }
}

public sealed class MenPaiUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IMenPaiUI_Event.ShowMenPaiDonateUI, () => Ui.Open<MenPaiDonateUI>());
        On(IMenPaiUI_Event.ShowMenPaiFengluUI, () => Ui.Open<MenPaiFengluUI>());
        On(IMenPaiUI_Event.CloseMenPaiFengluUI, Ui.Close<MenPaiFengluUI>);
        On(IMenPaiUI_Event.ShowMenPaiTaskUI, () => Ui.Open<MenPaiTaskUI>());
        On(IMenPaiUI_Event.ShowMenPaiXiulianUI, () => Ui.Open<MenPaiXiuLianUI>());
        On(IMenPaiUI_Event.ShowMenPaiNpcUI, person => Ui.Open<MenPaiNpcTalkUI>(w => w.InitUI(person)));
        On(IMenPaiUI_Event.ShowXiulianTeachUI, () => Ui.Open<MenPaiNpcTeachUI>());
        On(IMenPaiUI_Event.ShowMenPaiGongFaUI, sect => Ui.Open<MenPaiGongFaUI>(w => w.InitUI(sect)));
        On(IMenPaiUI_Event.ShowMenPaiExchangeUI, type => Ui.Open<MenPaiExchangeUI>(w => w.Init(type)));
        On(IMenPaiUI_Event.ShowMenPaiUpOfficeUI, () =>
        {
            if (!Ui.Refuse(MenPaiSys.Instance.IsSelfMaxOffLv(), ID_TIPS_MENPAI_UP_OFFICE_LV_MAX))
                Ui.Open<MenPaiUpOfficeUI>();
        });
        On(IMenPaiUI_Event.CloseMenPaiUpOfficeUI, Ui.Close<MenPaiUpOfficeUI>);
        On(IMenPaiUI_Event.ShowNpcGiftUI, person => Ui.Open<MenPaiNpcGiftUI>(w => w.InitUI(person)));
        On(IMenPaiUI_Event.ShowEnterTipsUI, () => Ui.Open<MenPaiEnterTipsUI>());
        On(IMenPaiUI_Event.ShowMenPaiEncouterUI, () => Ui.Open<MenPaiEncouterUI>());
    }
}
