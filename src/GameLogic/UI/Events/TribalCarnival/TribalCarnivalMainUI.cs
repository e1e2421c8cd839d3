using static GameLogic.UiCaptions;

namespace GameLogic;

public sealed class TribalCarnivalUIController : UiController
{
    public override void RegUIMessage()
    {
        On(ITribalCarnivalUI_Event.ShowTribalCarnivalMainUI, () => Ui.Open<TribalCarnivalMainUI>());
        On(ITribalCarnivalUI_Event.ShowLoginRetroActiveUI, MakeUp);
    }

    static void MakeUp(uint day)
    {
        int price = TribalCarnivalDataMgr.Instance.GetParamCfgByFundID(TribalCarnivalParam.RESIGN_DIAMOND_NUM);
        Ui.Confirm(
            Ui.GetText(ID_LABEL_IMMORTAL_CELEBRATION_RETROACTIVE_DESC, Ui.PriceMark(CurrencyType.CURRENCY_DIAMOND, price), day),
            () =>
            {
                if (Ui.Lacks(CurrencyType.CURRENCY_DIAMOND, price))
                    return;
                GameEvent.Get<ITribalCarnivalUI>().OnTribalCarnivalReLoginDay((int)day);
                TribalCarnivalNetMgr.Instance.TribalCarnivalSuppSignReq((int)day);
            }
        );
    }
}

/// <summary>A week among red rocks. Whoever cannot dance may hit something.</summary>
public sealed partial class TribalCarnivalMainUI() : SceneWindow(Mood.Drums)
{
    internal static LevelPageButton Entrance =>
        new("MainLvTribalCarnivalBtn", FuncType.FUNC_TYPE_TRIBAL_CARNIVAL, Door.Ask(ITribalCarnivalUI_Event.ShowTribalCarnivalMainUI))
        {
            News = News.Behind(TribalCarnivalDataMgr.Packs, TribalCarnivalDataMgr.MissedDay),
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT),
            RedIf = () =>
                TribalCarnivalDataMgr.Instance is var tribe
                && (tribe.CheckSevenLoginRedPoint() || tribe.HaveExchangeReward() || tribe.HaveLotteryRed()),
            Hears =
            [
                ITribalCarnivalUI_Event.OnTribalCarnivalLoginDataChanged,
                ITribalCarnivalUI_Event.OnTribalCarnivalLotteryDataChanged,
                ITribalCarnivalUI_Event.OnTribalCarnivalExchangeInfoChanged,
                ITribalCarnivalUI_Event.OnTribalCarnivalGiftDataChanged,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
            Chimes = true,
        };

    static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            ITribalCarnivalUI_Event.OnTribalCarnivalLoginDataChanged,
            ITribalCarnivalUI_Event.OnTribalCarnivalGiftDataChanged,
            ITribalCarnivalUI_Event.OnTribalCarnivalLotteryDataChanged,
            ITribalCarnivalUI_Event.OnTribalCarnivalExchangeInfoChanged
        );

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            new Tab<TribalCarnivalLoginPage>(0, ID_LABEL_IMMORTAL_CELEBRATION_LOGIN, Red: Data.CheckSevenLoginRedPoint, Icon: "lantern")
            {
                News = TribalCarnivalDataMgr.MissedDay,
            },
            new Tab<TribalCarnivalLotteryPage>(2, Red: Data.HaveLotteryRed, Icon: "drum") { Name = Translate("大鼓|Drum") },
            new Tab<TribalCarnivalExchangePage>(3, Red: Data.HaveExchangeReward, Icon: "drum-rattle") { Name = Translate("兑换|Exchange") },
            new Tab<TribalCarnivalGiftPage>(1, ID_LABEL_IMMORTAL_CELEBRATION_WELFARE_GIFT, Icon: "gift")
            {
                News = TribalCarnivalDataMgr.Packs,
            }
        );

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>The pages that list things: Ripple stands there and cannot stand still.</summary>
public abstract class DrumPage(TextDefine rule, Mood mood, Who? who, params AnyEvent[] news)
    : ActivityPage(ActivityType.ACTIVITY_TYPE_TRIBAL_CARNIVAL_ACT, rule, TimeLeft.Chinese, mood, who)
{
    protected static TribalCarnivalDataMgr Data => TribalCarnivalDataMgr.Instance;
    protected static TribalCarnivalNetMgr Requests => TribalCarnivalNetMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(news);
}

/// <summary>A gift for each day; one that was missed can be made up, and is then taken by itself.</summary>
public sealed partial class TribalCarnivalLoginPage()
    : DrumPage(ID_LABEL_TRIBAL_CARNIVAL_LOGIN_TIPS, Mood.Clay, new(5845), ITribalCarnivalUI_Event.OnTribalCarnivalLoginDataChanged)
{
    int m_curReLoginDay;
    bool m_canReLogin;

    protected override string Sub => Translate("听见鼓声的，都算来过|Whoever hears the drums has come");

    protected override void RegisterEvent()
    {
        base.RegisterEvent();
        On(ITribalCarnivalUI_Event.OnTribalCarnivalReLoginDay, day => (m_curReLoginDay, m_canReLogin) = (day, false));
        On(ITribalCarnivalUI_Event.OnTribalCarnivalReLoginSuccess, () =>
        {
            m_canReLogin = true;
            RefreshLater();
        });
    }

    public override void Refresh()
    {
        if (m_canReLogin && Data.GetLoginStateByDay(m_curReLoginDay) == TribalCarnivalDataMgr.Ready)
        {
            m_canReLogin = false;
            Requests.TribalCarnivalRecvSignReq(m_curReLoginDay);
        }
        int last = Data.Days.Select(day => day.LoginDays).DefaultIfEmpty().Max();
        m_rows.Fill(
            Data.Days.OrderBy(day => day.LoginDays != last)
                .ThenBy(day => Order(Data.GetLoginStateByDay(day.LoginDays)))
                .ThenBy(day => day.LoginDays),
            (row, day) =>
            {
                int state = Data.GetLoginStateByDay(day.LoginDays);
                row.Draw(
                    day.LoginDays == last
                        ? $"{Data.GetCurrentGotLoginDay()}/{last}"
                        : Ui.GetText(ID_LABEL_SEVEN_DAY_UI_DAY_ITEM_DAY_TEXT, day.LoginDays),
                    day.BootyAwardList,
                    state switch
                    {
                        TribalCarnivalDataMgr.Taken => null,
                        TribalCarnivalDataMgr.Ready => new(ID_LABEL_ACHIEVE_GET, Dot: true),
                        TribalCarnivalDataMgr.Missed => new(0, Price: Ui.GetText(ID_LABEL_TRIBAL_CARNIVAL_LOGIN_RESIGN)),
                        _ => new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                    },
                    () =>
                    {
                        if (state == TribalCarnivalDataMgr.Ready)
                            Requests.TribalCarnivalRecvSignReq(day.LoginDays);
                        else if (state == TribalCarnivalDataMgr.Missed)
                            GameEvent.Get<ITribalCarnivalUI>().ShowLoginRetroActiveUI((uint)day.LoginDays);
                    },
                    prize: day.LoginDays == last
                );
            }
        );
    }

    static int Order(int state) =>
        state switch
        {
            TribalCarnivalDataMgr.Ready => 0,
            TribalCarnivalDataMgr.Taken => 2,
            _ => 1,
        };
}
