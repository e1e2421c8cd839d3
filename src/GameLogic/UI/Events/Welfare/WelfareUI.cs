using static GameLogic.WelfareType;
using static ResDef.ActivityType;
using static ResDef.FuncType;

namespace GameLogic;

/// <summary>The events that give something. Their tabs stand as the calendar orders them.</summary>
public sealed partial class WelfareUI() : SceneWindow(Mood.Fair)
{
    internal static LevelPageButton StreakEntrance =>
        new(
            "MainLevelPageLianChongBtn",
            FuncType.FUNC_TYPE_ACTIVITY_XINLIANCHONG,
            Door.Ask(IWelfareUI_Event.ShowWelfareUI, WelfareType.Welfare_SuccessiveTotalCharge)
        )
        {
            Caption = "连充|Streak",
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT),
            RedIf = () => WelfareDataMgr.Instance.CheckSuccessiveChargeDayRed(),
            Hears = [IWelfareUI_Event.RefreshNewLianXuCharge],
            Chimes = true,
        };

    internal static LevelPageButton Entrance =>
        new(
            "MainLvPageActivityBtn",
            FuncType.FUNC_TYPE_ACTIVITY,
            Door.Ask(IWelfareUI_Event.ShowWelfareUI, WelfareType.Welfare_LimitTimeCharge)
        )
        {
            News = News.Behind(WelfareDataMgr.IslandNews),
            ShowIf = () => s_pages.Any(IsThere),
            RedIf = () => s_pages.Any(page => IsThere(page) && page.Tab.Red?.Invoke() == true),
            Hears = s_news,
            Chimes = true,
        };

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    /// <summary>What may change which pages there are, and what can be taken on them.</summary>
    static readonly AnyEvent[] s_news =
    [
        IWelfareUI_Event.UpdataLimitChargeData,
        IWelfareUI_Event.RefreshLianXuCharge,
        IWelfareUI_Event.GetLianXuAwardSucc,
        IWelfareUI_Event.UpdataFestivalSignData,
        IWelfareUI_Event.UpdataCollectWordData,
        IWelfareUI_Event.UpdataLevelLimitGift,
        IWelfareUI_Event.RefreshIslandGiftRed,
        IWelfareUI_Event.UpdateIslandGiftData,
        IWelfareUI_Event.RefreshNewLianXuCharge,
        IWelfareUI_Event.RefreshTianTianCharge,
        IWelfareUI_Event.RefreshSeniorLianXuCharge,
        IWelfareUI_Event.UpdateDailySuperValueGiftData,
        IWelfareUI_Event.UpdataTotalChargeData,
        IWelfareUI_Event.OnWeekendShopDataChange,
        IActorLogicEvent_Event.OnMainPlayerEquipChange,
    ];

    static readonly (ActivityType Type, Tab Tab)[] s_pages =
    [
        (
            ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT,
            new Tab<SuccessiveDayChargeUI>(
                (int)Welfare_SuccessiveTotalCharge,
                ID_LABEL_WELFARE_TAB_SUCCESSIVE_DAY_CHARGE,
                Red: Data.CheckSuccessiveChargeDayRed,
                Icon: "calendar"
            )
        ),
        (
            ACTIVITY_TYPE_TIANTIAN_CHARGE_ACTIVE,
            new Tab<TianTianChargeActUI>(
                (int)Welfare_TianTianChargeAct,
                ID_LABEL_WELFARE_TAB_TIAN_TIAN_CHARGE_ACT,
                FUNC_TYPE_TIANTIAN_CHARGE_ACT,
                Red: Data.CheckTianTianChargeDayRed,
                Icon: "oil-lamp"
            )
        ),
        (
            ACTIVITY_TYPE_SENIOR_LIANXU_CHARGE_ACT,
            new Tab<SeniorLianXuChargeUI>(
                (int)Welfare_SeniorLianXuCharge,
                ID_LABEL_WELFARE_TAB_SENIOR_LIANXU_CHARGE_ACT,
                FUNC_TYPE_SENIOR_LIANXU_CHARGE_ACT,
                Red: Data.CheckSeniorLianXuChargeDayRed,
                Icon: "chest-royal"
            )
        ),
        (
            ACTIVITY_TYPE_FESTIVAL_EXCHANGE,
            new Tab<CollectWordsUI>(
                (int)Welfare_CollectWords,
                ID_LABEL_WELFARE_TAB_GUOQING,
                Red: Data.CheckCanGetFestivalExchange,
                Icon: "tile-lamp"
            )
        ),
        (
            ACTIVITY_TYPE_WEEKEND_CUSTOM_GIFT,
            new Tab<WeekendShopUI>(
                (int)Welfare_WeekendShop,
                ID_LABEL_WELFARE_WEEKEND_CHARGE,
                FUNC_TYPE_WEEKEND_GIFT,
                Red: Data.WeekendShopIsHaveRed,
                Icon: "basket"
            )
        ),
        (
            ACTIVITY_TYPE_CHARGE_GIFT,
            new Tab<TotalChargGiftUI>(
                (int)Welfare_TotalCharge,
                ID_LABEL_WELFARE_TAB_TOTALCHARGE,
                FUNC_TYPE_TOTAL_CHARGE,
                Red: Data.CheckIsCanGetChargeEntry,
                Icon: "diamonds-pouch"
            )
        ),
        (
            ACTIVITY_TYPE_CONSUME_GIFT,
            new Tab<LimitChargUI>(
                (int)Welfare_LimitTimeCharge,
                ID_LABEL_WELFARE_TAB_TOTALCOST,
                Red: Data.IsHavaDoneActive,
                Icon: "coin-jar"
            )
        ),
        (
            ACTIVITY_TYPE_LIANXU_CHARGE,
            new Tab<LianXuChargeUI>(
                (int)Welfare_LianXuCharge,
                ID_LABEL_LIANXU_CHARGE_LIANXU_CHARGE,
                Red: Data.CheckLianXuRedNode,
                Icon: "diamonds-case"
            )
        ),
        (
            ACTIVITY_TYPE_LEVEL_LIMIT_GIFT,
            new Tab<SuperGiftUI>((int)Welfare_SuperGift, ID_LABEL_WELFARE_TAB_SUPER_GIFT, Red: Data.IsNeedLevelLimitGiftRed, Icon: "gift")
        ),
        (ACTIVITY_TYPE_CHAOZHILIBAO, new Tab<SuperCashGiftUI>((int)Welfare_SuperCashGift, ID_LABEL_WELFARE_CHAOZHI, Icon: "diamonds-cart")),
        (
            ACTIVITY_TYPE_FESTIVAL_SIGN,
            new Tab<ContinuouLoginUI>(
                (int)Welfare_ContinueLogin,
                ID_LABEL_WELFARE_TAB_LOGIN,
                Red: Data.IsNeedFestivalSignRed,
                Icon: "lantern"
            )
        ),
        (
            ACTIVITY_TYPE_ISLAND_GIFT,
            new Tab<IslandGiftUI>((int)Welfare_IslandGift, ID_LABEL_WELFARE_TAB_ISLAND_GIFT, Icon: "island")
            {
                News = WelfareDataMgr.IslandNews,
            }
        ),
        (
            ACTIVITY_TYPE_DAILY_SUPER_VALUE_GIFT,
            new Tab<DailySuperValueGiftUI>(
                (int)Welfare_DailySuperValueGiftGroup,
                ID_LABEL_WELFARE_TAB_DAILY_SUPER_GIFT,
                FUNC_TYPE_DAILY_SUPER_VALUE_GIFT,
                Red: Data.CheckDailySuperValueGiftRed,
                Icon: "pouch"
            )
        ),
    ];

    (ActivityType Type, Tab Tab)[] m_open = [];

    protected override void RegisterEvent() => RefreshOn(s_news);

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv(); // what its pages sell
        m_open = [.. s_pages.Where(IsThere)];
        // what called him comes first, not what is for sale
        int first = (Array.Find(m_open, page => page.Tab.Red?.Invoke() == true).Tab ?? m_open.FirstOrDefault().Tab)?.Id ?? 0;
        SetTabs(m_goPages, first, [.. m_open.OrderBy(page => Order(page.Type)).Select(page => page.Tab)]);
    }

    /// <summary>One of several entrances: its page, where it is there. The one to all pages names none of its own.</summary>
    public void Init(WelfareType type)
    {
        if (type != Welfare_LimitTimeCharge && m_open.Any(page => page.Tab.Id == (int)type))
            ShowPage((int)type);
    }

    /// <summary>Some leave once nothing is left to take.</summary>
    static bool IsThere((ActivityType Type, Tab Tab) page) =>
        Game.IsOpen(page.Type)
        && page.Tab.IsOpen
        && page.Type switch
        {
            ACTIVITY_TYPE_LIANXU_CHARGE => !Data.ChargeDays.IsEmpty,
            ACTIVITY_TYPE_TIANTIAN_CHARGE_ACTIVE => !Data.TianTianCharge.IsAllTaken,
            ACTIVITY_TYPE_SENIOR_LIANXU_CHARGE_ACT => !Data.SeniorLianXuCharge.IsAllTaken,
            _ => true,
        };

    /// <summary>Those without an end come last.</summary>
    static (int, int, int) Order(ActivityType type) =>
        ActivityDataMgr.Instance.GetActivityEntry((int)type) is { } entry ? (0, -(int)entry.ActivitySort, entry.ActivityID) : (1, 0, 0);

    public override void Refresh()
    {
        Pages?.RefreshDots();
        foreach (var page in m_open) // tabs go with their last award; the page in view stays
            if (Pages?.GetCurShowType() != page.Tab.Id)
                Pages?.GetSwitchTabItem(page.Tab.Id)?.Root.Show(IsThere(page));
    }
}

/// <summary>A gift for each day of a feast on which the player comes.</summary>
public sealed partial class ContinuouLoginUI() : ActivityPage(ACTIVITY_TYPE_FESTIVAL_SIGN, 0, TimeLeft.Chinese, Mood.Fair)
{
    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override string Sub => UiCaptions.Translate("每夜一盏灯，灯下有礼|A lantern each night, a gift beneath it");

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdataFestivalSignData);

    public override void Refresh()
    {
        uint last = Data.FestivalSignActCfgList.Select(day => day.Days).DefaultIfEmpty().Max();
        m_rows.Fill(
            Data.FestivalSignActCfgList.Select(day => (Day: day, State: Data.GetFestivalSignStateByDay(day.Days)))
                .OrderBy(pair =>
                    (pair.State != SignInStateType.SIGNIN_STATE_CAN, pair.State == SignInStateType.SIGNIN_STATE_DONE, pair.Day.Days)
                ),
            (row, pair) =>
                row.Draw(
                    pair.Day.Title,
                    pair.Day.BootyAwardList,
                    pair.State switch
                    {
                        SignInStateType.SIGNIN_STATE_DONE => null,
                        SignInStateType.SIGNIN_STATE_CAN => new(ID_LABEL_ACHIEVE_GET, Dot: true),
                        _ => new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                    },
                    () =>
                    {
                        if (pair.State == SignInStateType.SIGNIN_STATE_CAN)
                            WelfareNetMgr.Instance.SendFestivalSignActSignReq(pair.Day.Days);
                    },
                    prize: pair.Day.Days == last
                )
        );
    }
}

/// <summary>Awards for so much money while an event lasts.</summary>
public abstract partial class StepsPage(ActivityType activity, TextDefine rule, Mood mood, Who? who, AnyEvent news)
    : ActivityPage(activity, rule, TimeLeft.Auto, mood, who)
{
    protected abstract StepGifts Gifts { get; }

    /// <summary>What is missing can be topped up.</summary>
    protected virtual bool IsCharge => false;
    protected abstract void Take(int step);

    protected override void RegisterEvent() => RefreshOn(news);

    public override void Refresh()
    {
        var gifts = Gifts;
        m_rows.Fill(gifts.All.OrderBy(step => (gifts.IsTaken(step), !gifts.IsReached(step))), (row, step) => row.Draw(
                $"{step.At}",
                step.Awards,
                gifts.IsTaken(step) ? null
                    : gifts.IsReached(step) ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                    : IsCharge ? new(0, Price: Ui.GetText(ID_LABEL_LIANXU_CHARGE_GOTO_CHARGE))
                    : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                () =>
                {
                    if (!gifts.IsReached(step))
                    {
                        if (IsCharge)
                            GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
                    }
                    else if (!Ui.Refuse(End <= TimeUtil.GetServerSeconds(), ID_LABEL_WELFARE_ACTIVE_TIME_END_AWARD))
                        Take(step.Id);
                },
                gifts.IsTaken(step)
                    ? null
                    : $"{(step.Words != "" ? step.Words : UICommonCfg.GetCurrencyName(step.Money))} {Math.Min(gifts.SumFor(step), step.At)}/{step.At}",
                prize: step == gifts.All[^1]
            ));
    }
}

/// <summary>For what was spent.</summary>
public sealed partial class LimitChargUI()
    : StepsPage(ACTIVITY_TYPE_CONSUME_GIFT, ID_LABEL_WELFARE_LIMITCHARGE_RULE, Mood.Vale, new(5833), IWelfareUI_Event.UpdataLimitChargeData)
{
    protected override long? End => Gifts.End;
    protected override string Sub => Ui.GetText(ID_LABEL_WELFARE_LIMITCHARGE_BANNER2);
    protected override StepGifts Gifts => WelfareDataMgr.Instance.Spending;

    protected override void Take(int step) => WelfareNetMgr.Instance.CumuConsumeAwardReq(step);
}

/// <summary>For all that was topped up.</summary>
public sealed partial class TotalChargGiftUI()
    : StepsPage(
        ACTIVITY_TYPE_CHARGE_GIFT,
        ID_LABEL_WELFARE_TOTALCHARGE_RULE,
        Mood.Maples,
        new(3102),
        IWelfareUI_Event.UpdataTotalChargeData
    )
{
    protected override string Sub => Ui.GetText(ID_LABEL_WELFARE_TOTALCHARGE_BANNER2);
    protected override StepGifts Gifts => WelfareDataMgr.Instance.Charging;
    protected override bool IsCharge => true;

    protected override void Take(int step) => WelfareNetMgr.Instance.SendGetCumuChargeAwardReq(step);

    protected override void OnFirstVisible()
    {
        WelfareNetMgr.Instance.SendGetCumuChargeConfReq();
        WelfareNetMgr.Instance.SendGetCumuChargeDataReq();
    }
}
