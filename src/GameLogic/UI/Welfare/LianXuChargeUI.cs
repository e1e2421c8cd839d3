namespace GameLogic;

/// <summary>For each amount a day a list: gifts for single days, and for several.</summary>
public sealed partial class LianXuChargeUI() : ActivityPage(ActivityType.ACTIVITY_TYPE_LIANXU_CHARGE, ID_LABEL_LIANXU_CHARGE_RULE_TIPS, TimeLeft.Auto, Mood.Maples, new(5833))
{
    static WelfareDataMgr D => WelfareDataMgr.Instance;

    protected override long? End => D.LianxuChargeEndTime;
    protected override string Sub => UiCaptions.Translate("一天充够这么多钻石|So many diamonds on one day");
    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.RefreshLianXuCharge);

    protected override void OnCreate()
    {
        base.OnCreate();
        int[] tiers = [.. D.GetLianXuChargeCfgDic().Keys];
        m_tiers.Chosen = tiers.Length - 1;
        m_tiers.SetTabs([.. tiers.Select(tier => $"{tier}")], _ => RefreshLater(), i => D.CheckCanAwardByDiamond(tiers[i]));
    }

    public override void Refresh()
    {
        int[] tiers = [.. D.GetLianXuChargeCfgDic().Keys];
        for (int i = 0; i < tiers.Length; i++) m_tiers[i].SetRedNote(D.CheckCanAwardByDiamond(tiers[i]));
        var all = D.GetLianXuChargeListByDiamond(tiers.ElementAtOrDefault(m_tiers.Chosen));
        var rows = all.Where(day => day.BootyAwardList.AwardItemCnt > 0).Select(day => (Day: day, Total: false)).Concat(all.Where(day => day.DaysBootyAwardList.AwardItemCnt > 0).Select(day => (Day: day, Total: true)));
        m_rows.Fill(rows.OrderBy(row => Place(row.Day, row.Total)).ThenBy(row => row.Day.DayIdx), (row, one) => Draw(row, one.Day, one.Total));
    }

    /// <summary>Those for several days first; what was taken sinks.</summary>
    static int Place(CSLianXuChargeActCfgEntry day, bool total) => total ? D.CheckTotalHasAward(day) ? 6 : D.CheckTotalCanAward(day) ? 1 : 2 : D.CheckDayHasAward(day) ? 5 : D.CheckDayCanAward(day) ? 3 : 4;

    static void Draw(ClaimRow row, CSLianXuChargeActCfgEntry day, bool total)
    {
        bool taken = total ? D.CheckTotalHasAward(day) : D.CheckDayHasAward(day), ready = total ? D.CheckTotalCanAward(day) : D.CheckDayCanAward(day);
        bool now = !total && D.CheckDayIsOpen(day) && !D.CheckDayIsDied(day);
        int most = total ? day.DayIdx : day.Diamond, done = Math.Min(most, total ? D.CheckDaysByDiamond(day.Diamond) : D.CheckDayHasChargeValue(day));
        row.Draw(total ? Ui.GetText(ID_LABEL_WELFARE_LIANXU_CHARGE_TITLE, day.DayIdx) : day.DangweiDesc, total ? day.DaysBootyAwardList : day.BootyAwardList,
            taken ? null : ready ? new(ID_LABEL_ACHIEVE_GET, Dot: true) : now ? new(0, Price: Ui.GetText(ID_LABEL_LIANXU_CHARGE_GOTO_CHARGE))
                : new(total ? ID_LABEL_ACHIEVE_UNDONE : D.CheckDayIsDied(day) ? ID_LABEL_LIANXU_CHARGE_LIANXU_GUOQI : ID_LABEL_WORLD_BOSS_UNLOCK, Grey: true), () =>
            {
                if (ready) WelfareNetMgr.Instance.LianXuAwardReq(!total, day.DayIdx, day.Diamond);
                else if (now) GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
            }, taken ? null : $"{done}/{most}", prize: total);
    }
}
