using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>All places on one map, and what his own summons have earned there.</summary>
public sealed partial class SummonDispatchMainUI() : SceneWindow(Mood.Vale, GoldAndDiamonds)
{
    long m_second;

    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;

    /// <summary>The ways to friends, to the market and to the rules lead there while no place is open, too.</summary>
    internal static Way[] Ways =>
        [
            new("friends", Translate("好友|Friends"), () => Ui.Open<SumDispatchFriendUI>(), Data.CheckDisLogRed()),
            Way.To(ExchangeShopType.EXCHANGE_SHOP_ZHDZZ_ACT, "errand"),
            new("quest", Translate("规则|Rules"), () => Ui.ShowRule(ID_LABEL_ZHDZZ_RULE_TIP)),
        ];

    protected override void RegisterEvent() =>
        RefreshOn(
            ISummonDisUI_Event.UpdateSumDisData,
            ISummonDisUI_Event.UpdateSingleSumDisData,
            ISummonDisUI_Event.UpdateSumDisRoleData,
            ISummonDisUI_Event.UpdateSelfPointData
        );

    protected override void OnCreate()
    {
        m_imgReward.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE));
        if (Game.Me is { } me)
            SummonDispatchNetMgr.Instance.GetRolePointInfoReq(me.roleid);
    }

    public override void Refresh()
    {
        m_rows.Fill(Data.GetAllSumDisInfoValueList().GroupBy(place => place.Line), (row, line) => row.m_points.Fill(line, Draw));
        m_textOccpuy.Set(Translate("在外的召唤兽 |Summons at work ") + Held());
        m_textLog.Set(Data.GetSumDisLogData() is [var newest, ..] ? Words(newest) : Translate("一切太平|All is quiet"));
        long? end = Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_SUMMON_DIS);
        m_textTime.Show(end != null);
        m_textTime.CountDown(end, TimeLeft.Auto);
        m_ways.Fill(
            [
                new Way("spirit", Translate("我的|Mine"), () => Ui.Open<SummonDisSelfOccupyInfoUI>(), Data.CheckDisTimeFullRed()),
                new Way("book", Translate("记录|Log"), () => Ui.Open<SummonDisLogUI>(), Data.CheckDisLogRed()),
                .. Ways,
            ],
            (entrance, way) => entrance.Set(way)
        );
        DrawReward();
    }

    static void Draw(SummonDisMainItem cell, SummonDispatchInfo place)
    {
        if (place.Row is not { } row)
            return;
        cell.m_imgPoint.Set(row.PointIcon);
        cell.m_goSelfOccupy.Show(place.IsOccupy);
        cell.m_textPointName.Set(row.PointName);
        cell.m_textPlayNum.Set($"{place.CurPlayNum}/{row.PointChildNum}");
        cell.m_textPay.Set($"+{PerMinute(row.ProductSpeed)}");
        cell.m_textPointPower.Set(Translate("战力 |Power ") + row.MinFightValue);
        cell.Click(() =>
        {
            Ui.Open<SummonDisInfoUI>(window => window.InitUI(place.Id));
            SummonDispatchNetMgr.Instance.GetSingleSumDisDataReq(place.Id);
        });
    }

    /// <summary>It grows while he looks on.</summary>
    protected override void OnUpdate()
    {
        if (TimeUtil.GetServerSeconds() == m_second)
            return;
        m_second = TimeUtil.GetServerSeconds();
        DrawReward();
    }

    void DrawReward() => m_textReward.Set($"{Data.GetAllHadProReward()}");

    internal static string PerMinute(double coins) => UiCaptions.Translate($"{coins:0.##}/分|{coins:0.##}/min");

    internal static string Held() =>
        $"{Data.GetOccupyDataList().Count}/{(int)SummonDispatchCfgMgr.Instance.GetParamValue(ErrandParam.Places)}";

    internal static string Words(SummonDsphLogEntry entry) =>
        Ui.GetText(
            ID_LABEL_ZHDZZ_LOG_TEX,
            UICommonCfg.GetTimeString(entry.Time),
            SummonCfgMgr.Instance.GetSummonBaseConfig((uint)entry.SummonID)?.Name ?? "",
            entry.SummonFight,
            Data.GetSumDisInfoByPointId(entry.PointID)?.DisPointName ?? ""
        );

    void OnClickGetRewardBtn() => Collect();

    internal static void Collect()
    {
        if (!Ui.Refuse(Data.GetAllHadProReward() < 1, ID_LABEL_ZHDZZ_REWARD_TIP))
            SummonDispatchNetMgr.Instance.GetDisPointRewardReq();
    }
}

/// <summary>Stands in while nobody is sent.</summary>
public sealed partial class SummonDispatchNotOpenUI() : SceneWindow(Mood.Vale)
{
    const int Errand = (int)ActivityType.ACTIVITY_TYPE_SUMMON_DIS;

    /// <summary>The server knows when it opens next.</summary>
    protected override void RegisterEvent() => On(ICommUI_Event.UpdateActivityNextOpenTime, (activity, opens) =>
        {
            if (activity == Errand && opens > TimeUtil.GetServerSeconds())
                m_textTime.CountDown(
                    opens,
                    left => $"{Ui.GetText(ID_LABEL_MAIN_ACTIVITY_NOT_OPEN_TIP)}\n{Translate("还有 |Opens in ")}{TimeLeft.Auto(left)}",
                    Dismiss
                );
        });

    protected override void OnCreate()
    {
        m_textTime.Set(ID_LABEL_MAIN_ACTIVITY_NOT_OPEN_TIP);
        MainActivityNetMgr.Instance.GetActivityNextOpenTimeReq(Errand);
    }

    public override void Refresh() => m_ways.Fill(SummonDispatchMainUI.Ways, (entrance, way) => entrance.Set(way));
}

/// <summary>His own summons at work: since when, and for how much.</summary>
public sealed partial class SummonDisSelfOccupyInfoUI : PanelWindow
{
    long m_second;

    static SummonDispatchDataMgr Data => SummonDispatchDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(ISummonDisUI_Event.UpdateSelfPointData);

    protected override void OnCreate()
    {
        m_imgProduction.Set(UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_SUMMON_DISPATCH_SCORE));
        if (Game.Me is { } me)
            SummonDispatchNetMgr.Instance.GetRolePointInfoReq(me.roleid);
    }

    public override void Refresh()
    {
        m_second = TimeUtil.GetServerSeconds();
        int longest = (int)SummonDispatchCfgMgr.Instance.GetParamValue(ErrandParam.Longest);
        float period = SummonDispatchCfgMgr.Instance.GetParamValue(ErrandParam.Period);
        var own = Data.GetOccupyDataList();
        m_goEmpty.Show(own.Count == 0);
        m_textOccupySelfNum.Set(SummonDispatchMainUI.Held());
        m_textProduction.Set(
            SummonDispatchMainUI.PerMinute(
                own.Sum(entry => Data.GetSumDisInfoByPointId((uint)entry.PointID)?.GetProSpeedOneDisPoint(entry) ?? 0)
            )
        );
        m_rows.Fill(own, (row, entry) =>
        {
            var (place, summon) = (
                Data.GetSumDisInfoByPointId((uint)entry.PointID),
                SummonDataMgr.Instance.GetSummonInfoById((uint)entry.SummonID)
            );
            row.m_cell.Set(new(summon.Base?.Icon ?? "", summon.Quality));
            row.m_textDisName.Set(place?.DisPointName ?? "");
            int help = SummonDispatchInfo.GetProHelpRateOneDisPoint(entry);
            row.m_textWho.Set($"{summon.GetSummonName()} · {Translate("战力 |Power ")}{Ui.Number(entry.SummonFight)}");
            long held = Math.Max(0, m_second - entry.OccupyTime);
            double speed = place?.GetProSpeedOneDisPoint(entry) ?? 0;
            row.m_slider.SetVale(Errands.Earned(1, speed, held, longest, period), Errands.Earned(1, speed, longest, longest, period));
            row.m_textTime.Set(
                $"{(held >= longest ? Translate("满了|Full") : TimeLeft.Hours(held))} · {SummonDispatchMainUI.PerMinute(speed)}"
                    + (help > 0 ? Translate($"（好友+{help}%）| (friends +{help}%)") : "")
            );
            row.m_btnOccupy.Click(() => SummonDispatchNetMgr.Instance.SumDisRecallReq(entry.PointID, entry.SummonID));
        });
    }

    protected override void OnUpdate()
    {
        if (TimeUtil.GetServerSeconds() != m_second)
            RefreshLater();
    }

    void OnClickReturnBtn()
    {
        if (!Ui.Refuse(Data.GetOccupyDataList().Count == 0, ID_LABEL_ZHDZZ_NO_SUM_DISED))
            SummonDispatchNetMgr.Instance.SumDisRecallReq(0, 0);
    }

    void OnClickGetRewardBtn() => SummonDispatchMainUI.Collect();
}
