using static ResDef.ActivityType;

namespace GameLogic;

public sealed class SpringActivityUIController : UiController
{
    public override void RegUIMessage() => On(ISpringActivityUI_Event.ShowSpringActivityUI, () => Ui.Open<SpringActivityUI>());
}

/// <summary>New Spring, each of its parts behind a tab as long as it lasts.</summary>
public sealed partial class SpringActivityUI() : SceneWindow(new("plum-morning", "jade", Song: SysMusicID.Festival))
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSpringActivityBtn", FuncType.FUNC_TYPE_SPRINGFESTIVAL, Door.Ask(ISpringActivityUI_Event.ShowSpringActivityUI))
        {
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_JIZI)
                || Game.IsOpen(ActivityType.ACTIVITY_TYPE_XINCHUN_LIMIT_GIFT)
                || Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_XINCHUN_WISH)
                || SpringActivityDataMgr.Instance.GetGetXinChunWeekCardData() is { EndTime: not 0 and var end }
                    && end > TimeUtil.GetServerSeconds(),
            RedIf = () =>
                SpringActivityDataMgr.Instance.CheckNeedReceive()
                || SpringActivityDataMgr.Instance.IsNeedFestivalSignRed()
                || SpringActivityDataMgr.Instance.CheckCanGetFestivalExchange(),
            Hears =
            [
                ISpringActivityUI_Event.SpringActivityDataChange,
                IWelfareUI_Event.UpdataFestivalSignData,
                IWelfareUI_Event.UpdataCollectWordData,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
            Highlight = true,
            GoldName = true,
        };

    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(ISpringActivityUI_Event.SpringActivityDataChange, IActorLogicEvent_Event.OnMainPlayerEquipChange);

    protected override void OnCreate()
    {
        (bool IsOpen, Tab Tab)[] all =
        [
            (
                Game.IsOpenOrLingers(ACTIVITY_TYPE_XINCHUN_WISH),
                new Tab<SpringActivityWishPageUI>(0, ID_LABEL_SPRING_ACTIVITY_WISH, Red: Data.CheckNeedReceive, Icon: "peach")
            ),
            (
                Game.IsOpenOrLingers(ACTIVITY_TYPE_XINCHUN_LIMIT_GIFT),
                new Tab<SpringActivityGiftPageUI>(1, ID_LABEL_SPRING_ACTIVITY_GIFT, Icon: "basket")
            ),
            (
                Data.IsCardOpen,
                new Tab<SpringActivitySignPageUI>(2, ID_LABEL_SPRING_ACTIVITY_SIGN, Red: Data.IsNeedFestivalSignRed, Icon: "spring-couplet")
            ),
            (
                Game.IsOpenOrLingers(ACTIVITY_TYPE_XINCHUN_JIZI),
                new Tab<SpringActivityCollectPageUI>(
                    3,
                    ID_LABEL_SPRING_ACTIVITY_COLLECT,
                    Red: Data.CheckCanGetFestivalExchange,
                    Icon: "tile-blossom"
                )
            ),
        ];
        Tab[] open = [.. all.Where(page => page.IsOpen).Select(page => page.Tab)];
        if (open.Length > 0)
            SetTabs(m_goPages, open[0].Id, open);
        ShopNetMsgMgr.Instance.QueryGoodsInfoReq(); // it knows the packs and what they cost
    }

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>Packs for money.</summary>
public sealed partial class SpringActivityGiftPageUI() : CashPacksPage(ACTIVITY_TYPE_XINCHUN_LIMIT_GIFT, Mood.Market, new(5833))
{
    protected override string Sub => UiCaptions.Translate("天亮就收摊|Open till sunrise");
    protected override IEnumerable<GiftBagData> Packs => SpringActivityDataMgr.Instance.GetChaozhiGiftData();
}

/// <summary>The phrase of this feast.</summary>
public sealed partial class SpringActivityCollectPageUI()
    : WordsPage(ACTIVITY_TYPE_XINCHUN_JIZI, Mood.Maples, new(5835), ISpringActivityUI_Event.SpringActivityDataChange)
{
    protected override WordPrizes Words => SpringActivityDataMgr.Instance.Words;

    protected override void Exchange(CSFestivalExchangeCfgEntry prize) =>
        SpringActivityNetMgr.Instance.SendFestivalExchangeExchangeReq(prize.DangWei);
}

/// <summary>A card that pays on seven days. They go on when the feast is over.</summary>
public sealed partial class SpringActivitySignPageUI()
    : ActivityPage(ACTIVITY_TYPE_XINCHUN_WEEK_CARD, 0, TimeLeft.Chinese, Mood.Vale, new(5834))
{
    static SpringActivityDataMgr Data => SpringActivityDataMgr.Instance;

    protected override long? End => Data.CheckHasBuySignCard() ? Data.GetGetXinChunWeekCardData().EndTime : base.End;
    protected override string Sub => UiCaptions.Translate("一张帖子，七天都有|One card, seven days");

    protected override void RegisterEvent() =>
        RefreshOn(ISpringActivityUI_Event.SpringActivityDataChange, IShopLogicEvent_Event.OnShopDataChange);

    public override void Refresh()
    {
        ShowEnd();
        bool bought = Data.CheckHasBuySignCard();
        m_signs.Fill(Data.FestivalSignActCfgList, (row, day) => row.Draw(
                Ui.GetText(ID_LABEL_LIANXU_CHARGE_DAY, day.Days),
                day.BootyAwardList,
                Data.GetFestivalSignStateByDay(day.Days) switch
                {
                    SignInStateType.SIGNIN_STATE_DONE => null,
                    SignInStateType.SIGNIN_STATE_CAN => new(ID_LABEL_ACHIEVE_GET, Dot: true),
                    _ => new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                },
                () =>
                {
                    if (Data.GetFestivalSignStateByDay(day.Days) == SignInStateType.SIGNIN_STATE_CAN)
                        SpringActivityNetMgr.Instance.SendFestivalSignActSignReq(day.Days);
                },
                prize: day.Days == Data.FestivalSignActCfgList.Last().Days
            ));
        m_btnBuy.Show(!bought);
        m_textBuy.Set(Ui.PriceText(Data.GetSignActGoodId(), 0));
        m_textCurDay.Show(bought);
        m_textCurDay.Set(ID_LABEL_SPRING_ACTIVITY_SIGN_CUR_DAY, Data.GetGetXinChunWeekCardData().NowDay);
    }

    void OnClickBuyBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq(Data.GetSignActGoodId(), true);
}
