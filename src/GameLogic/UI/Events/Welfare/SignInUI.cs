using static GameLogic.SignInType;
using static ResDef.ActivityType;

namespace GameLogic;

/// <summary>What each day gives: for coming, and for what is done in it.</summary>
public sealed partial class SignInUI() : SceneWindow(Mood.Vale)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSignBtn", FuncType.FUNC_TYPE_WELFARE, Door.Ask(IWelfareUI_Event.ShowSignInUI, SignInType.SignInWelfare))
        {
            News = News.Behind(WelfareDataMgr.ValueFundNews, WelfareDataMgr.GrowFundNews),
            WithoutFunc = true,
            ShowIf = () =>
                Game.IsOpen(FuncType.FUNC_TYPE_SIGN)
                    && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SIGN_ACT)
                    && !WelfareDataMgr.Instance.IsSignInEnd()
                || Game.IsOpen(FuncType.FUNC_TYPE_SUPER_VALUE_FUND)
                    && Game.IsOpen(ActivityType.ACTIVITY_TYPE_SUPER_VALUE_FUND)
                    && !WelfareDataMgr.Instance.IsSuperValueFundSignEnd()
                || Game.IsOpen(FuncType.FUNC_TYPE_GROW_FUND)
                    && Game.IsOpen(ActivityType.ACTIVITY_TYPE_GROW_FUND)
                    && !WelfareDataMgr.Instance.IsGrowFundSignEnd()
                || Game.IsOpen(FuncType.FUNC_TYPE_DAILY_TASK) && Game.IsOpen(ActivityType.ACTIVITY_TYPE_DAILY_TASK),
            RedIf = () =>
                WelfareDataMgr.Instance.IsCanSignIn(false)
                || WelfareDataMgr.Instance.CanSuperSignIn
                || WelfareDataMgr.Instance.CheckCanOperateSuperValueFund()
                || WelfareDataMgr.Instance.CheckCanOperateGrowFund()
                || WelfareDataMgr.Instance.DailyTaskActData.CheckHaveRedNode()
                || WarTokenDataMgr.Instance.CheckHaveRedNode()
                || GalaWarTokenDataMgr.Instance.CheckHaveRedNode(),
            Hears =
            [
                IWelfareUI_Event.SignInSucc,
                IWelfareUI_Event.RefreshSuperValueFundRed,
                IWelfareUI_Event.RefreshGrowFundRed,
                IWelfareUI_Event.UpdateSuperValueFundData,
                IWelfareUI_Event.UpdateGrowFundData,
                IWelfareUI_Event.UpdateDailyTaskData,
                ICommUI_Event.OnActivityOpenChg,
                IBraveRoadUI_Event.BraveRoadTaskDataUpdate,
                IWarTokenUI_Event.OnWarTokenDataChange,
                IGalaWarTokenUI_Event.OnGalaWarTokenDataChange,
            ],
        };

    static WelfareDataMgr Welfare => WelfareDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IWelfareUI_Event.SignInSucc,
            IWelfareUI_Event.UpdateDailyTaskData,
            IBraveRoadUI_Event.BraveRoadTaskDataUpdate,
            ICommUI_Event.OnActivityOpenChg,
            IWelfareUI_Event.UpdateSuperValueFundData,
            IWelfareUI_Event.UpdateGrowFundData,
            IWarTokenUI_Event.OnWarTokenDataChange,
            IGalaWarTokenUI_Event.OnGalaWarTokenDataChange
        );

    protected override void OnCreate()
    {
        List<Tab> tabs = [];
        if (Game.IsOpen(ACTIVITY_TYPE_SIGN_ACT))
            tabs.Add(
                new Tab<SignInWelfarePageUI>(
                    (int)SignInWelfare,
                    ID_LABEL_SIGN_IN_WELFARE_TAB,
                    Red: () => Welfare.IsCanSignIn(false),
                    Icon: "calendar"
                )
            );
        if (Game.IsOpen(ACTIVITY_TYPE_LUXURY_DAILY_SIGN))
            tabs.Add(
                new Tab<SuperSignInWelfarePageUI>(
                    (int)SuperSignIn,
                    ID_LABEL_SUPER_SIGN_IN_WELFARE_TAB,
                    Red: () => Welfare.CanSuperSignIn,
                    Icon: "gift"
                )
            );
        if (Game.IsOpen(ACTIVITY_TYPE_DAILY_TASK))
            tabs.Add(
                new Tab<DailyTaskPageUI>(
                    (int)DailyTask,
                    ID_LABEL_DAILY_TASK_NAME,
                    FuncType.FUNC_TYPE_DAILY_TASK,
                    () => Welfare.DailyTaskActData.CheckHaveRedNode(),
                    "daily-tasks"
                )
            );
        if (Game.IsOpen(ACTIVITY_TYPE_WAR_TOKEN))
            tabs.Add(
                new Tab<WarTokenPageUI>(
                    (int)SignInType.WarToken,
                    ID_LABEL_WARTOKEN_NAME,
                    FuncType.FUNC_TYPE_WAR_TOKEN,
                    WarTokenDataMgr.Instance.CheckHaveRedNode,
                    "war-token"
                )
            );
        if (Game.IsOpen(ACTIVITY_TYPE_GALA_WAR_TOKEN))
            tabs.Add(
                new Tab<GalaWarTokenPageUI>(
                    (int)GalaWarToken,
                    ID_LABLE_G_WAR_TOKEN_TAB_NAME,
                    FuncType.FUNC_TYPE_GALA_WAR_TOKEN,
                    GalaWarTokenDataMgr.Instance.CheckHaveRedNode,
                    "gala-token"
                )
            );
        if (Game.IsOpen(ACTIVITY_TYPE_GROW_FUND) && !Welfare.IsGrowFundSignEnd())
            tabs.Add(
                new Tab<GrowFundPageUI>(
                    (int)GrowFund,
                    ID_LABEL_SIGN_IN_GROW_FUND_TAB,
                    FuncType.FUNC_TYPE_GROW_FUND,
                    Welfare.CheckCanOperateGrowFund,
                    "sprout"
                )
                {
                    News = WelfareDataMgr.GrowFundNews,
                }
            );
        if (Game.IsOpen(ACTIVITY_TYPE_SUPER_VALUE_FUND) && !Welfare.IsSuperValueFundSignEnd())
            tabs.Add(
                new Tab<SuperValueFundPageUI>(
                    (int)SuperValueFund,
                    ID_LABEL_SIGN_IN_SUPER_FUND_TAB,
                    FuncType.FUNC_TYPE_SUPER_VALUE_FUND,
                    Welfare.CheckCanOperateSuperValueFund,
                    "diamonds-case"
                )
                {
                    News = WelfareDataMgr.ValueFundNews,
                }
            );
        SetTabs(m_goPages, tabs.Find(tab => tab.Red?.Invoke() == true)?.Id ?? (int)SignInWelfare, [.. tabs]); // what called him
    }

    public void Init(SignInType type)
    {
        if (type != SignInWelfare)
            ShowPage((int)type);
    }

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>An award for each day that the player comes, and more for a number of days.</summary>
public abstract partial class SignCalendarPage(ActivityType activity, Mood mood, Who who)
    : ActivityPage(activity, 0, TimeLeft.Auto, mood, who)
{
    protected static WelfareDataMgr Welfare => WelfareDataMgr.Instance;

    const float LargeIcon = 1.3f,
        Beside = 150;

    protected abstract CSGetDailySignActDataRes Data { get; }
    protected abstract void Sign(int day);
    protected abstract void SignTotal(int day);

    protected override void OnCreate()
    {
        base.OnCreate();
        // the best day has a whole line: its name and its number stand beside the picture
        m_last.m_imgIcon.Node.Get<UiBox>()!.SetScale(LargeIcon);
        m_last.m_imgIcon.MoveTo(0, -8);
        m_last.m_textDay.MoveTo(-Beside, -45);
        m_last.m_textNum.MoveTo(Beside, 40);
    }

    /// <summary>The days wait for whoever stays away.</summary>
    protected override long? End => null;
    bool IsOver => Data.SignDay >= Data.SignAwardBootyList.Count && Data.RefreshTime <= TimeUtil.GetServerSeconds();

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.SignInSucc, IShopLogicEvent_Event.OnShopDataChange);

    /// <summary>What is not bought shows what it holds; only the button with the price buys it.</summary>
    protected virtual bool IsOwn => true;

    bool Can(CSSignActAwardDataEntry day) => IsOwn && day.State == (byte)SignInStateType.SIGNIN_STATE_CAN;

    static bool Done(CSSignActAwardDataEntry day) => day.State == (byte)SignInStateType.SIGNIN_STATE_DONE;

    /// <summary>What today brings, if he has not taken it.</summary>
    protected CSSignActAwardDataEntry? Due => Data.SignAwardBootyList.FirstOrDefault(Can);

    protected void OnClickSignBtn()
    {
        if (Due is { } day)
            Take(day);
    }

    public override void Refresh()
    {
        m_textDays.Set(UiCaptions.Translate($"已来 {Data.SignDay} 天|{Data.SignDay} days so far"));
        var days = Data.SignAwardBootyList;
        m_daily.Fill(days.Take(days.Count - 1), (cell, day) => Draw(cell, day, ColorQuality.COLOR_LAN));
        m_last.Show(days.Count > 0);
        if (days.Count > 0)
            Draw(m_last, days[^1], ColorQuality.COLOR_CHEN);
        m_steps.Set(
            [
                .. Data.TotalSignAwardBootyList.Select(total => new StepBox(total.Day, total.BootyAwardList, Done(total), () =>
                    Claim(() => SignTotal(total.Day))
                )),
            ],
            Data.SignDay
        );
    }

    /// <param name="plain">The colour where the thing has none of its own.</param>
    void Draw(SignInDay cell, CSSignActAwardDataEntry day, ColorQuality plain)
    {
        if (day.BootyAwardList.AwardItem is not [var award, ..])
            return;
        var shown = BootyHelper.GetBaseShowData(award);
        cell.Selected = Can(day);
        cell.m_imgCard.SetQuality(
            "card",
            shown.Quality > plain || plain == ColorQuality.COLOR_LAN && shown.Quality > ColorQuality.COLOR_BAI ? shown.Quality : plain
        );
        cell.m_textDay.Set(UiCaptions.Translate($"第 {day.Day} 天|Day {day.Day}"));
        cell.m_imgIcon.Set(shown.Icon);
        cell.m_textNum.Set("x" + TextConfigMgr.Instance.GetThousandFormatStr((ulong)shown.Num));
        cell.m_goAwarded.Show(Done(day));
        cell.m_dot.Show(Can(day));
        cell.Click(() => Take(day));
    }

    void Take(CSSignActAwardDataEntry day)
    {
        if (Can(day))
            Claim(() => Sign(day.Day));
        else if (!Ui.Refuse(IsOver, ID_LABEL_WELFARE_ACTIVE_TIME_END_AWARD))
            Ui.Open<AwardTipUI>(tip => tip.Init(day.BootyAwardList));
    }

    void Claim(Action ask)
    {
        if (!Ui.Refuse(IsOver, ID_LABEL_WELFARE_ACTIVE_TIME_END_AWARD))
            ask();
    }
}

public sealed partial class SignInWelfarePageUI() : SignCalendarPage(ActivityType.ACTIVITY_TYPE_SIGN_ACT, Mood.Vale, new(5811))
{
    protected override string Sub => UiCaptions.Translate("来一趟，点一盏|A lamp for every visit");
    protected override CSGetDailySignActDataRes Data => Welfare.SignIn;

    public override void Refresh()
    {
        base.Refresh();
        m_btnSign.Show(Due != null);
        m_dot.Show(Due != null);
        m_textSigned.Show(Due == null);
    }

    protected override void Sign(int day) => WelfareNetMgr.Instance.SignInDailyReq(day);

    protected override void SignTotal(int day) => WelfareNetMgr.Instance.SignInTotalReq(day);
}

/// <summary>The same once again, for those who have bought it.</summary>
public sealed partial class SuperSignInWelfarePageUI()
    : SignCalendarPage(ActivityType.ACTIVITY_TYPE_LUXURY_DAILY_SIGN, Mood.Maples, new(5842))
{
    protected override string Sub => UiCaptions.Translate("七天，每天再领一份|Seven days, a second reward on each");
    protected override CSGetDailySignActDataRes Data => Welfare.SuperSignIn;

    protected override void OnCreate()
    {
        base.OnCreate();
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    public override void Refresh()
    {
        base.Refresh();
        var goods = ShopDataMgr.Instance.GetLuxurySignGoodsInfo();
        int vouchers = goods == null ? 0 : Game.Vouchers(goods.GoodsID);
        m_btnSign.Show(Due != null);
        m_dot.Show(Due != null);
        m_goBought.Show(Welfare.IsBuySuperSign && Due == null);
        m_btnGet.Show(!Welfare.IsBuySuperSign && goods != null);
        m_imgCost.Show(vouchers > 0);
        m_imgCost.Set(ShopCards.VoucherIcon);
        if (goods != null)
            m_textGet.Set(vouchers > 0 ? $"{vouchers}" : Ui.PriceText(goods.Price, goods.ShowPrice1, goods.ShowPrice2));
    }

    protected override bool IsOwn => Welfare.IsBuySuperSign;

    protected override void Sign(int day) => WelfareNetMgr.Instance.SuperSignInDailyReq(day);

    protected override void SignTotal(int day) => WelfareNetMgr.Instance.SuperSignInTotalReq(day);

    void OnClickGetBtn()
    {
        if (ShopDataMgr.Instance.GetLuxurySignGoodsInfo() is { } goods)
            ShopNetMsgMgr.Instance.ChargeCheckReq(goods.GoodsID, true);
    }
}

/// <summary>What is worth doing today.</summary>
public sealed partial class DailyTaskPageUI()
    : ActivityPage(ActivityType.ACTIVITY_TYPE_DAILY_TASK, 0, TimeLeft.Auto, Mood.Fair, new(5824, 0.8f, Up: 48))
{
    static BraveRoadDataMgr Tasks => BraveRoadDataMgr.Instance;
    static DailyTaskActData Boxes => WelfareDataMgr.Instance.DailyTaskActData;

    protected override string Sub => UiCaptions.Translate("做完了，明天还有|Done today, back tomorrow");
    protected override long? End => TimeUtil.NextMidnight;

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdateDailyTaskData, IBraveRoadUI_Event.BraveRoadTaskDataUpdate);

    public override void Refresh()
    {
        ShowEnd();
        m_tasks.Fill(Tasks.GetDailyTaskCfgList(), (row, task) =>
        {
            int points = task.TaskAward.Param.FirstOrDefault();
            row.Draw(
                task,
                points > 0 ? $"+{points}" : UiCaptions.Translate(task.TaskAward.Param.ElementAtOrDefault(1) != 0 ? "会|Event" : "修|Grow"),
                $"{task.Desc}  {ActivityTaskDataMgr.Instance.GetProgress(task)}/{task.MaxProgress}"
            );
        });
        m_steps.Set(
            [
                .. Boxes.m_progressAwardList.Select(box => new StepBox(
                    box.ActiveScore,
                    box.BootyAwardList,
                    Boxes.CheckProgressAwardHasGeted(box.ActiveScore),
                    () => WelfareNetMgr.Instance.DailyTaskRecvProgressAwardReq(box.ActiveScore),
                    box.BoxIcon
                )),
            ],
            Boxes.m_activeScore
        );
        m_goAll.Show(Ready.Any() || Reached.Any());
    }

    static IEnumerable<CSTaskConfigEntry> Ready =>
        Tasks
            .GetDailyTaskCfgList()
            ?.Where(task => Tasks.CheckDailyTaskFinish(task.TaskID) && !Tasks.CheckDailyTaskReceive((uint)task.TaskID))
        ?? [];

    /// <summary>Boxes that can be opened, also with the points of tasks that are done.</summary>
    static IEnumerable<int> Reached
    {
        get
        {
            int points = Boxes.m_activeScore + Ready.Sum(task => task.TaskAward.Param.FirstOrDefault());
            return Boxes
                .m_progressAwardList.Select(box => box.ActiveScore)
                .Where(at => at <= points && !Boxes.CheckProgressAwardHasGeted(at));
        }
    }

    void OnClickAllBtn()
    {
        var (claims, boxes) = (new ManyClaims(), Reached.ToList());
        if (Ready.FirstOrDefault() is { } task)
            claims.Ask(new CSGetAllTaskAwardReq { TaskType = task.TaskType });
        foreach (int at in boxes)
            claims.Ask(new CSDailyTaskRecvProgressAwardReq { ActiveScore = at });
    }
}

/// <summary>The windows of the benefits.</summary>
public sealed class WelfareUIController : UiController
{
    public override void RegUIMessage()
    {
        On(IWelfareUI_Event.ShowSignInUI, type => Ui.Open<SignInUI>(w => w.Init(type)));
        On(IWelfareUI_Event.ShowWelfareUI, type => Ui.Open<WelfareUI>(w => w.Init(type)));
        On(IWelfareUI_Event.ShowTeamLivenessUI, () => Ui.Open<TeamLivenessUI>());
        On(IWelfareUI_Event.ShowWeekendShopSelectUI, (pack, box) => Ui.Open<WeekendShopSelectUI>(w => w.RefreshUI(pack, box)));
    }
}
