using static GameLogic.UiCaptions;
using static ResDef.ActivityType;

namespace GameLogic;

/// <summary>A gift for each day on which enough was topped up.</summary>
public abstract class StreakPage(ActivityType activity, Mood mood, Who? who, AnyEvent news)
    : ActivityPage(activity, ID_LABEL_SUCCESSIVE_CHARGE_RULE, TimeLeft.Auto, mood, who)
{
    protected static WelfareDataMgr Data => WelfareDataMgr.Instance;
    protected static WelfareNetMgr Requests => WelfareNetMgr.Instance;

    protected abstract ChargeStreak Streak { get; }
    protected override string Sub =>
        $"{Ui.GetText(ID_LABEL_SUCCESSIVE_CHARGE_TITLE, Ui.SumText(Streak.Target))} · "
        + $"{Ui.GetText(ID_LABEL_SUCCESSIVE_CHARGE_DAYS, Streak.Done, Streak.Days.Count)}";

    protected override void RegisterEvent() => RefreshOn(news, IShopLogicEvent_Event.OnShopDataChange);

    protected void Draw(Rows<ClaimRow> rows, Action<int> claim)
    {
        var streak = Streak;
        m_textSub.Set(Sub);
        rows.Fill(streak.Days.OrderBy(day => (streak.IsTaken(day.Day), day.Day)), (row, day) => row.Draw(
                Ui.GetText(ID_LABEL_AWARD_DAY, day.Day),
                day.Awards,
                Look(day.Day),
                () =>
                {
                    if (streak.CanTake(day.Day))
                        claim(day.Day);
                    else if (day.Day == streak.Current && !streak.IsEnoughToday)
                        GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
                },
                day.Day == streak.Current && !streak.IsEnoughToday
                    ? Translate($"今日已达 {streak.Reached}%|{streak.Reached}% of today's sum")
                    : null,
                day.Day == streak.Days.Count
            ));
    }

    ClaimLook? Look(int day)
    {
        if (Streak.IsTaken(day))
            return null;
        if (Streak.CanTake(day))
            return new(ID_LABEL_SUCCESSIVE_CHARGE_GET_REWARD, Dot: true);
        if (day == Streak.Current)
            return new(0, Price: Ui.GetText(ID_LABEL_SUCCESSIVE_CHARGE_GOTO_CHARGE));
        return new(
            day == Streak.Current + 1 && Streak.IsEnoughToday && End > TimeUtil.NextMidnight
                ? ID_LABEL_SUCCESSIVE_CHARGE_WAIT_OPEN
                : ID_LABEL_SUCCESSIVE_CHARGE_LOCKED,
            Grey: true
        );
    }
}

public sealed partial class SuccessiveDayChargeUI()
    : StreakPage(ACTIVITY_TYPE_NEW_LIANXU_CHARGE_ACT, Mood.Peaks, new(5841, 0.86f), IWelfareUI_Event.RefreshNewLianXuCharge)
{
    protected override ChargeStreak Streak => Data.SuccessiveCharge;

    public override void Refresh() => Draw(m_rows, Requests.GetNewLianXuChargeDayRewardReq);
}

public sealed partial class TianTianChargeActUI()
    : StreakPage(ACTIVITY_TYPE_TIANTIAN_CHARGE_ACTIVE, Mood.Lanterns, null, IWelfareUI_Event.RefreshTianTianCharge)
{
    protected override ChargeStreak Streak => Data.TianTianCharge;

    public override void Refresh() => Draw(m_rows, Requests.GetTianTianChargeDayRewardReq);
}

/// <summary>Dearer, with a prize at its end that is seen from the first day on.</summary>
public sealed partial class SeniorLianXuChargeUI()
    : StreakPage(ACTIVITY_TYPE_SENIOR_LIANXU_CHARGE_ACT, Mood.Vale, new(3102), IWelfareUI_Event.RefreshSeniorLianXuCharge)
{
    protected override ChargeStreak Streak => Data.SeniorLianXuCharge;

    public override void Refresh()
    {
        m_final.FillAwards(Data.ShowBootyAwardList);
        Draw(m_rows, Requests.GetSeniorLianXuChargeDayRewardReq);
    }
}
