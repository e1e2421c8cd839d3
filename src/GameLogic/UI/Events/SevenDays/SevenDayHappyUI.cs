using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>The second week: a table is laid for seven days, and somebody with a warm tail waits at its end.</summary>
public sealed partial class SevenDayHappyUI() : SceneWindow(Mood.Vale)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageSevenDayBtn", FuncType.FUNC_TYPE_CUSTOM_SEVEN_DAY, Door.To<SevenDayHappyUI>())
        {
            ShowIf = () =>
                Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_CARNIVAL)
                && SevenDayHappyDataMgr.Instance.CheckActivityIsOpen()
                && TimeUtil.GetServerSeconds() < SevenDayHappyDataMgr.Instance.EndTime,
            RedIf = () => SevenDayHappyDataMgr.Instance.ShowRed,
            Hears = [IWelfareUI_Event.OnSevenDayDataChange, IWelfareUI_Event.CheckSevenDayEntrance],
            Chimes = true,
        };

    const int Goals = 1,
        Offers = 2;

    static SevenDayHappyDataMgr Data => SevenDayHappyDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IWelfareUI_Event.OnSevenDayDataChange,
            IWelfareUI_Event.OnSevenDayTaskCfgChange,
            IWelfareUI_Event.OnSevenDaySubTaskCfgChange
        );

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            Goals,
            new Tab<SevenDayGoalsUI>(Goals, Red: () => Data.CheckBoxRed() || Data.CheckTypeHasRed(gifts: false), Icon: "quest")
            {
                Name = Translate("要做的|To do"),
            },
            new Tab<SevenDayOffersUI>(Offers, Red: () => Data.CheckTypeHasRed(gifts: true), Icon: "gift-tea")
            {
                Name = Translate("茶摊|Stall"),
            }
        );

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>A row of days, and what belongs to the chosen one.</summary>
public abstract class SevenDayPage(bool gifts, Mood mood, Who who)
    : ActivityPage(ActivityType.ACTIVITY_TYPE_CARNIVAL, ID_LABEL_SEVEN_DAY_HELP_CONTENT, TimeLeft.Auto, mood, who)
{
    protected int Day { get; private set; }

    protected static SevenDayHappyDataMgr Data => SevenDayHappyDataMgr.Instance;

    protected override long? End => Data.EndTime;

    protected override void RegisterEvent() =>
        RefreshOn(
            IWelfareUI_Event.OnSevenDayDataChange,
            IWelfareUI_Event.OnSevenDayTaskCfgChange,
            IWelfareUI_Event.OnSevenDaySubTaskCfgChange,
            IWelfareUI_Event.OnSevenDayTaskCntAwardCfgChange,
            IWelfareUI_Event.OnSevenDayIconCfgChange
        );

    /// <summary>It opens where something waits, else today.</summary>
    protected IEnumerable<CSCarnivalSubTaskCfgEntry> Draw(Rows<SevenDayItem> days)
    {
        if (Day == 0)
            Day = Data.Days.FirstOrDefault(day => Data.CheckDayHasRed(day, gifts), (int)Data.CurDay);
        days.Fill(Data.Days, (cell, day) =>
        {
            cell.Set(day, Data.GetDayAwardIcon(day), Data.CheckDayHasRed(day, gifts), day > Data.CurDay);
            cell.Selected = day == Day;
            cell.Click(() =>
            {
                if (Ui.Refuse(day > Data.CurDay, ID_LABEL_SEVEN_DAY_DONT_OPEN_DAY_TIP))
                    return;
                Day = day;
                RefreshLater();
            });
        });
        return Data.RowsOf(Day, gifts);
    }
}

public sealed partial class SevenDayItem : UIWindowWidget
{
    public void Set(int day, string icon, bool red, bool locked)
    {
        m_textDay.Set(ID_LABEL_SEVEN_DAY_UI_DAY_ITEM_DAY_TEXT, day);
        m_imgIcon.Set(icon);
        m_imgCard.Gray(locked);
        m_goLock.Show(locked);
        m_dot.Show(red);
    }
}

/// <summary>Goals; all that were reached together open boxes.</summary>
public sealed partial class SevenDayGoalsUI() : SevenDayPage(gifts: false, Mood.Vale, new(5005, 1.25f))
{
    protected override string Sub => Translate("做满十八件，茶狐就是你的|Eighteen goals, and the fox stays");

    public override void Refresh()
    {
        var goals = Draw(m_days);
        m_textDay.Set(Data.TitleOf(Day, gifts: false));
        m_rows.Fill(goals, (row, goal) => row.Draw(
                ClaimRow.Share(Data.ProgressOf(goal), goal.MaxProgress),
                goal.TaskBootyList,
                ClaimLook.Of(Data.IsTaken(goal), Data.IsDone(goal)),
                () =>
                {
                    if (Data.CheckSubTaskHasRed(goal))
                        WelfareNetMgr.Instance.ReqDrawnCarnivalTaskAward(goal.TaskID, goal.TaskSubID);
                },
                goal.TaskDesc
            ));
        m_steps.Set(
            [
                .. Data.Boxes.Select(box => new StepBox(box.TaskCnt, box.BootyList, Data.TaskCntAwardIsTaked(box.TaskCnt), () =>
                    WelfareNetMgr.Instance.ReqDrawnCarnivalTaskCntAward(box.TaskCnt)
                )),
            ],
            Data.TaskCompleteCnt
        );
    }
}

/// <summary>A cup for nothing each day, and things for less than they are worth.</summary>
public sealed partial class SevenDayOffersUI() : SevenDayPage(gifts: true, Mood.Market, new(5811))
{
    protected override string Sub => Translate("每天第一杯不要钱|The first cup is free each day");

    public override void Refresh() => m_offers.Fill(Draw(m_days), (row, offer) => row.Set(offer));
}

public sealed partial class SevenDayOffer : UIWindowWidget
{
    internal void Set(CSCarnivalSubTaskCfgEntry offer)
    {
        int left = SevenDayHappyDataMgr.Instance.Left(offer);
        bool free = offer.SalePrice == 0;
        Selected = free && left > 0;
        m_items.Fill(offer.GiftBootyList.AwardItem, (card, award) =>
        {
            card.Set(BootyHelper.GetBaseShowData(award));
            card.Click(() => Ui.ShowItem(award));
        });
        foreach (var label in (Text[])[m_textName, m_textNameLit])
            label.Set(offer.TaskDesc);
        foreach (var label in (Text[])[m_textLimit, m_textLimitLit])
            label.Set(Translate($"还有 {left} 份|{left} left"));
        m_goCut.Show(left > 0);
        m_textCut.Set(free ? Ui.GetText(ID_LABEL_AD_FREE) : $"-{100 - 100 * offer.SalePrice / Math.Max(1, offer.OriPrice)}%");
        m_claim.Set(
            left == 0 ? null
                : free ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                : new(0, Price: Ui.PriceMark((CurrencyType)offer.MoneyType, offer.SalePrice)),
            () =>
            {
                if (left > 0 && (free || !Ui.Lacks((CurrencyType)offer.MoneyType, offer.SalePrice)))
                    WelfareNetMgr.Instance.ReqBuyCarnivalGift(offer.TaskID, offer.TaskSubID, (int)offer.GiftID);
            }
        );
    }
}
