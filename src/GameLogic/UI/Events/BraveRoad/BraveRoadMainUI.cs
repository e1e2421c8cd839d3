using static ResDef.ActivityType;

namespace GameLogic;

/// <summary>A morning on the ferry: the road of the first week.</summary>
public sealed partial class BraveRoadMainUI() : SceneWindow(Mood.Ferry)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageBraveRoadBtn", FuncType.FUNC_TYPE_BRAVE_ROAD, Door.To<BraveRoadMainUI>())
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_BRAVE_ROAD),
            RedIf = () =>
                BraveRoadDataMgr.Instance.CheckActiveRed()
                || BraveRoadDataMgr.Instance.CheckTokenRed()
                || BraveRoadDataMgr.Instance.CheckTrailRoadRed(),
            Hears =
            [
                IBraveRoadUI_Event.BraveDataUpdate,
                IBraveRoadUI_Event.BraveRoadTaskDataUpdate,
                IBraveRoadUI_Event.BraveTokenDataUpdate,
            ],
        };

    internal const int Prize = 0,
        Tasks = 1,
        Token = 2,
        Trials = 3;

    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;

    protected override void RegisterEvent()
    {
        RefreshOn(IBraveRoadUI_Event.BraveRoadTaskDataUpdate, IBraveRoadUI_Event.BraveDataUpdate, IBraveRoadUI_Event.BraveTokenDataUpdate);
        On(IBraveRoadUI_Event.JumpChildPage, ShowPage);
    }

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            Prize,
            new Tab<BraveRoadRewardUI>(Prize, ID_TEXT_YZZL_TAB_ONE, Icon: "chest-royal"),
            new Tab<BraveRoadActiveTaskUI>(Tasks, ID_TEXT_YZZL_TAB_TWO, Red: Data.CheckActiveRed, Icon: "quest"),
            new Tab<BraveRoadTokenUI>(Token, ID_TEXT_YZZL_TAB_THREE, Red: Data.CheckTokenRed, Icon: "basket"),
            new Tab<BraveRoadTrialUI>(Trials, ID_TEXT_YZZL_TAB_FOUR, Red: Data.CheckTrailRoadRed, Icon: "map")
        );

    public override void Refresh()
    {
        Pages?.RefreshDots();
        SetRule(Pages?.GetCurShowType() == Prize ? ID_TEXT_YZZL_ACTIVE_RULE : 0); // the other pages have their own
    }
}

/// <summary>What waits at the end, as large as life, and how far it still is.</summary>
public sealed partial class BraveRoadRewardUI : ChildPageBase
{
    const float Tall = 210,
        Foot = 214;

    uint m_shown;

    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IBraveRoadUI_Event.BraveDataUpdate, IBraveRoadUI_Event.BraveRoadTaskDataUpdate);

    protected override void OnCreate()
    {
        SetEffect(m_tfRays, Mood.Rays);
        m_textTimeLeft.CountDown(Data.GetActiveEndTime(), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
    }

    public override void Refresh()
    {
        int score = Data.GetBraveRoadActiveData()?.ActiveScore ?? 0,
            most = Data.MaxActiveScore();
        m_textScore.Set($"{score}/{most}");
        m_imgFill.Fill = Ui.Ratio(score, most);
        m_textFar.Set(
            UiCaptions.Translate(
                score < most
                    ? "每件小事，都近一点|Every small thing brings it nearer"
                    : "到了，箱子开着|You are there, and the chest is open"
            )
        );
        m_dot.Show(Data.CheckActiveRed());
        if (Data.GetBraveRoadModelConfig() is not { } prize || prize.ItemID == m_shown)
            return;
        m_shown = prize.ItemID;
        var goods = new GoodsInfo();
        goods.UpdateData(m_shown, 0, 1);
        m_textTitle.Set(goods.ItemName);
        m_textBigReward.Set(prize.Desc);
        if (Preview.Of(goods) is not { } look)
            return;
        look.Who.Stand(m_figure, Tall * prize.ModelSize / 100f, Foot - prize.ModelPosY, Who.ToTheRight);
        m_textTitle.Set(look.Name);
    }

    void OnClickToGetBtn() => GameEvent.Get<IBraveRoadUI>().JumpChildPage(BraveRoadMainUI.Tasks);
}

/// <summary>Tasks of the road, each with its reward.</summary>
public abstract class BraveTaskPage(int type, Mood mood, Who who)
    : ActivityPage(ACTIVITY_TYPE_BRAVE_ROAD, ID_TEXT_YZZL_ACTIVE_RULE, TimeLeft.Auto, mood, who)
{
    protected static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;

    protected override long? End => Data.GetActiveEndTime();

    protected override void RegisterEvent() => RefreshOn(IBraveRoadUI_Event.BraveRoadTaskDataUpdate, IBraveRoadUI_Event.BraveDataUpdate);

    protected void Draw(Rows<ClaimRow> rows)
    {
        var tasks = Data.GetTaskCfgList(type);
        int last = tasks?.Select(task => task.TaskID).DefaultIfEmpty().Max() ?? 0;
        rows.Fill(tasks, (row, task) =>
        {
            bool prize = task.TaskID == last;
            if (task.TaskAward.Param.FirstOrDefault() is > 0 and var points)
                row.Draw(task, $"+{points}", $"{task.Desc}  {ActivityTaskDataMgr.Instance.GetProgress(task)}/{task.MaxProgress}", prize);
            else
                row.Draw(task, prize: prize);
        });
    }
}

/// <summary>They bring points, and points open boxes.</summary>
public sealed partial class BraveRoadActiveTaskUI() : BraveTaskPage(1, Mood.Ferry, new(5814, 0.88f))
{
    protected override string Sub => UiCaptions.Translate("老苔说：不急，船等你|Take your time: the boat waits");

    internal static StepBox[] Boxes(Action<int> take) =>
        [
            .. Data.GetActiveAwardConfigEntries()
                .Select(box => new StepBox(
                    box.ActiveScore,
                    box.BootyList,
                    Data.CurScoreRewardReceived(box.AwardLevel),
                    () => take(box.AwardLevel),
                    box.ICON
                )),
        ];

    public override void Refresh()
    {
        Draw(m_tasks);
        m_steps.Set(Boxes(BraveRoadNetMgr.Instance.ActiveScoreBoxRewardReq), Data.GetBraveRoadActiveData()?.ActiveScore ?? 0);
        m_btnBuyScore.Show(Data.IsCanBuyActiveScore());
    }

    void OnClickBuyScoreBtn()
    {
        if (!Ui.Refuse(!Data.IsCanBuyActiveScore(), ID_TEXT_YZZL_SCORE_MAX))
            Ui.Open<BraveRoadBuyScoreUi>();
    }
}

/// <summary>How far the story has led, and what it was worth.</summary>
public sealed partial class BraveRoadTrialUI() : BraveTaskPage(2, Mood.Peaks, new(5812))
{
    protected override string Sub => UiCaptions.Translate("走到哪，领到哪|As far as you get, so much you take");

    public override void Refresh() => Draw(m_tasks);
}

/// <summary>The order brings something for nothing each day, and sells something for little.</summary>
public sealed partial class BraveRoadTokenUI()
    : ActivityPage(ACTIVITY_TYPE_BRAVE_ROAD, ID_TEXT_YZZL_ACTIVE_RULE, TimeLeft.Auto, Mood.Maples, new(5811))
{
    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;

    protected override long? End => Data.GetActiveEndTime();
    protected override string Sub => UiCaptions.Translate("每天一只，里面都有东西|One for each day, none of them empty");

    protected override void RegisterEvent() =>
        RefreshOn(IBraveRoadUI_Event.BraveTokenDataUpdate, IBraveRoadUI_Event.BraveDataUpdate, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate()
    {
        base.OnCreate();
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    public override void Refresh()
    {
        if (Data.GetBraveParamCfg() is not { } settings)
            return;
        bool bought = Data.IsBuyToken();
        m_awards.FillAwards(settings.RewardOrderBootyList);
        m_textTip.Set(bought ? ID_TEXT_YZZL_RECEIVED : ID_TEXT_YZZL_ACTIVE_RECEIVE);
        m_btnActive.Show(!bought);
        m_goActive.Show(bought);
        m_textPrice.Set(Ui.PriceText((uint)settings.RewardOrderGoodID, (uint)settings.RewardOrderPrice));
        m_days.Fill(Data.GetBraveTokenConfig(), (row, gift) => row.Draw(gift, bought));
    }

    void OnClickActiveBtn()
    {
        if (Data.GetBraveParamCfg() is { } settings && !Ui.Refuse(Data.IsBuyToken(), ID_TEXT_YZZL_HAD_BUY_NOT_AGAIN))
            ShopNetMsgMgr.Instance.ChargeCheckReq((uint)settings.RewardOrderGoodID, true);
    }
}

/// <summary>First the gift, then the bargain: one button leads through both.</summary>
public sealed partial class BraveDayRow : UIWindowWidget
{
    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;

    internal void Draw(CSBraveRoadRewardOrderCfg gift, bool bought)
    {
        bool come = Data.IsBuyDay(gift.GiftID),
            free = !Data.IsGetFreeTokenGift(gift.GiftID),
            left = !Data.IsLimitBuyGift(gift.GiftID);
        string price = Ui.PriceMark((CurrencyType)gift.MoneyType, gift.Price);
        Selected = bought && come && (free || left);
        m_textCurDay.Set(ID_TEXT_YZZL_TOKEN_ADY, gift.Days);
        m_free.FillAwards(gift.FreeBootyList);
        m_free.Root.Need<Group>().Alpha = free ? 1 : 0.45f;
        m_more.FillAwards(gift.BootyList);
        m_more.Root.Need<Group>().Alpha = left ? 1 : 0.45f;
        foreach (var label in (RichTextItem[])[m_richTextLimit, m_richTextLimitLit])
            label.Set($"{price} · {Data.GetBuyCntGift(gift.GiftID)}/{gift.Limit}");
        m_claim.Set(
            !free && !left ? null
                : !bought || !come ? new(ID_LABEL_ACHIEVE_UNDONE, Grey: true)
                : free ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                : new(0, Price: price),
            () =>
            {
                if (
                    Ui.Refuse(!bought, ID_TEXT_YZZL_NOT_BUY_TOKEN)
                    || Ui.Refuse(!come, ID_TEXT_YZZL_NOT_BUY_DAY)
                    || Ui.Refuse(!free && !left, ID_TEXT_YZZL_LIMIT_BUY)
                )
                    return;
                if (free || !Ui.Lacks((CurrencyType)gift.MoneyType, gift.Price))
                    BraveRoadNetMgr.Instance.BuyTokenGiftReq(gift.GiftID, free);
            }
        );
    }
}

/// <summary>Points for money; the boxes show which of them they would open.</summary>
public sealed partial class BraveRoadBuyScoreUi : PanelWindow
{
    static BraveRoadDataMgr Data => BraveRoadDataMgr.Instance;
    static int Score => Data.GetBraveRoadActiveData()?.ActiveScore ?? 0;

    protected override void OnCreate()
    {
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)(Data.GetBraveParamCfg()?.ActiveScoreMoneyType ?? 0)));
        m_count.Set(1, Data.MaxActiveScore() - Score, 1, _ => Refresh());
    }

    public override void Refresh()
    {
        m_textTaskScore.Set($"{Score + m_count.Value}/{Data.MaxActiveScore()}");
        m_steps.Set(BraveRoadActiveTaskUI.Boxes(_ => { }), Score + m_count.Value);
        m_textCost.Set((long)m_count.Value * (Data.GetBraveParamCfg()?.ActiveScorePrice ?? 0));
    }

    void OnClickBuyBtn()
    {
        if (
            Data.GetBraveParamCfg() is not { } settings
            || Ui.Lacks((CurrencyType)settings.ActiveScoreMoneyType, (long)m_count.Value * settings.ActiveScorePrice)
        )
            return;
        BraveRoadNetMgr.Instance.ActiveScoreBuyReq(m_count.Value);
        Dismiss();
    }
}
