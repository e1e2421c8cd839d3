namespace GameLogic;

/// <summary>For each amount a day a list: gifts for single days, and for several.</summary>
public abstract partial class ChargeDaysPage(ActivityType activity, Mood mood, Who who, AnyEvent news)
    : ActivityPage(activity, ID_LABEL_LIANXU_CHARGE_RULE_TIPS, TimeLeft.Auto, mood, who)
{
    protected abstract ChargeDays Days { get; }
    protected abstract void Take(bool daily, int day, int diamonds);

    protected override string Sub => UiCaptions.Translate("一天充够这么多钻石|Top up this much in one day");

    protected override void RegisterEvent() => RefreshOn(news);

    protected override void OnCreate()
    {
        base.OnCreate();
        int[] tiers = Days.Tiers;
        m_tiers.Chosen = tiers.Length - 1;
        m_tiers.SetTabs(
            [.. tiers.Select(tier => UiCaptions.Translate($"{tier}钻石|{tier} diamonds"))],
            _ => RefreshLater(),
            i => Days.CanTakeOf(tiers[i])
        );
    }

    public override void Refresh()
    {
        int[] tiers = Days.Tiers;
        for (int i = 0; i < tiers.Length; i++)
            m_tiers[i].SetRedNote(Days.CanTakeOf(tiers[i]));
        var all = Days.Of(tiers.ElementAtOrDefault(m_tiers.Chosen));
        var rows = all.Where(day => day.BootyAwardList.AwardItemCnt > 0)
            .Select(day => (Day: day, Total: false))
            .Concat(all.Where(day => day.DaysBootyAwardList.AwardItemCnt > 0).Select(day => (Day: day, Total: true)));
        m_rows.Fill(rows.OrderBy(row => Place(row.Day, row.Total)).ThenBy(row => row.Day.DayIdx), (row, one) =>
            Draw(row, one.Day, one.Total)
        );
    }

    /// <summary>Those for several days first; what was taken sinks.</summary>
    int Place(CSLianXuChargeActCfgEntry day, bool total)
    {
        if (total ? Days.IsTotalTaken(day) : Days.IsTaken(day))
            return total ? 6 : 5;
        if (total)
            return Days.CanTakeTotal(day) ? 1 : 2;
        return Days.CanTake(day) ? 3 : 4;
    }

    void Draw(ClaimRow row, CSLianXuChargeActCfgEntry day, bool total)
    {
        bool taken = total ? Days.IsTotalTaken(day) : Days.IsTaken(day),
            ready = total ? Days.CanTakeTotal(day) : Days.CanTake(day);
        bool now = !total && Days.IsOpen(day) && !Days.IsMissed(day);
        int most = total ? day.DayIdx : day.Diamond,
            done = Math.Min(most, total ? Days.DaysOf(day.Diamond) : Days.ChargedOn(day));
        row.Draw(
            total ? Ui.GetText(ID_LABEL_WELFARE_LIANXU_CHARGE_TITLE, day.DayIdx) : day.DangweiDesc,
            total ? day.DaysBootyAwardList : day.BootyAwardList,
            taken ? null
                : ready ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                : now ? new(0, Price: Ui.GetText(ID_LABEL_LIANXU_CHARGE_GOTO_CHARGE))
                : new(
                    total ? ID_LABEL_ACHIEVE_UNDONE
                        : Days.IsMissed(day) ? ID_LABEL_LIANXU_CHARGE_LIANXU_GUOQI
                        : ID_LABEL_WORLD_BOSS_UNLOCK,
                    Grey: true
                ),
            () =>
            {
                if (ready)
                    Take(!total, day.DayIdx, day.Diamond);
                else if (now)
                    GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
                else if (!taken)
                    if (!Ui.Refuse(!total && Days.IsMissed(day), ID_LABEL_LIANXU_CHARGE_LIANXU_GUOQI))
                        Ui.Tip(ID_LABEL_LIANXU_CHARGE_CAN_GET, day.DayIdx);
            },
            taken
                ? null
                : UiCaptions.Translate(total ? $"{done}/{most}天|{done}/{most} days" : $"{done}/{most}钻石|{done}/{most} diamonds"),
            prize: total
        );
    }
}

public sealed partial class LianXuChargeUI()
    : ChargeDaysPage(ActivityType.ACTIVITY_TYPE_LIANXU_CHARGE, Mood.Maples, new(5833), IWelfareUI_Event.RefreshLianXuCharge)
{
    protected override long? End => WelfareDataMgr.Instance.LianxuChargeEndTime;
    protected override ChargeDays Days => WelfareDataMgr.Instance.ChargeDays;

    protected override void Take(bool daily, int day, int diamonds) => WelfareNetMgr.Instance.LianXuAwardReq(daily, day, diamonds);
}
