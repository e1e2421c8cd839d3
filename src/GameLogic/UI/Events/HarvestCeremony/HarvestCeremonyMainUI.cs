using static GameLogic.UiCaptions;
using static ResDef.ActivityType;

namespace GameLogic;

/// <summary>A week in the wheat. The sun stays a little longer, to see who works.</summary>
public sealed partial class HarvestCeremonyMainUI() : SceneWindow(Mood.Wheat)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageHarvestCeremonyBtn", FuncType.FUNC_TYPE_HARVEST_ALTAR, Door.To<HarvestCeremonyMainUI>())
        {
            News = News.Behind(HarvestCeremonyDataMgr.Market),
            ShowIf = () =>
                Game.IsOpen(ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR)
                || Game.Lingers(ActivityType.ACTIVITY_TYPE_HARVEST_ALTAR)
                    && HarvestCeremonyDataMgr.Instance is var left
                    && (left.CheckOfferRed() || left.CheckAegisRed() || left.CheckEchoRed()),
            RedIf = () =>
                HarvestCeremonyDataMgr.Instance is var harvest
                && (harvest.CheckOfferRed() || harvest.CheckAegisRed() || harvest.CheckEchoRed()),
            Hears =
            [
                IHarvestCeremonyUI_Event.HarvestAllDataUpdate,
                IHarvestCeremonyUI_Event.TaskDataUpdate,
                ICommUI_Event.UpdateRedData,
                IActorLogicEvent_Event.OnMainPlayerEquipChange,
            ],
        };

    static HarvestCeremonyDataMgr Data => HarvestCeremonyDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(
            IHarvestCeremonyUI_Event.HarvestAllDataUpdate,
            IHarvestCeremonyUI_Event.TaskDataUpdate,
            ICommUI_Event.UpdateRedData,
            IActorLogicEvent_Event.OnMainPlayerEquipChange
        );

    protected override void OnCreate() =>
        SetTabs(
            m_goPages,
            0,
            new Tab<HarvestOfferingUI>(0, ID_LABEL_HARVEST_OFFERING, Red: Data.CheckOfferRed, Icon: "wheat-ear"),
            new Tab<HarvestAegisUI>(1, ID_LABEL_HARVEST_AEGIS, Red: Data.CheckAegisRed, Icon: "calendar"),
            new Tab<HarvestShopUI>(2, ID_LABEL_HARVEST_SHOP, Icon: "shop") { News = HarvestCeremonyDataMgr.Market },
            new Tab<HarvestEchoUI>(3, ID_LABEL_HARVEST_ECHO, Red: Data.CheckEchoRed, Icon: "quest")
        );

    public override void Refresh() => Pages?.RefreshDots();
}

/// <summary>Granny Root's pages: who comes, and who helps.</summary>
public abstract class HarvestPage(Mood mood, Who who)
    : ActivityPage(ACTIVITY_TYPE_HARVEST_ALTAR, ID_LABEL_HARVEST_RULE, TimeLeft.Chinese, mood, who)
{
    protected static HarvestCeremonyDataMgr Data => HarvestCeremonyDataMgr.Instance;
    protected static HarvestCeremonyNetMgr Requests => HarvestCeremonyNetMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IHarvestCeremonyUI_Event.HarvestAllDataUpdate, IHarvestCeremonyUI_Event.TaskDataUpdate);
}

/// <summary>A gift for each day with a top-up, and after some of them what sleeps in the field.</summary>
public sealed partial class HarvestAegisUI() : HarvestPage(Mood.WheatEvening, new())
{
    const float Small = 0.66f;

    /// <summary>Whatever the last gift brings to life.</summary>
    protected override Who Who =>
        Preview.Of(Data.Param.AccChargeBigAwardBootyList.AwardItem.FirstOrDefault()) is { } last
            ? last with
            {
                Size = last.Size * Small,
            }
            : base.Who;
    protected override string Sub =>
        Translate($"来{Data.Param.HarvestAccChargeDays}天，它就跟你走|After {Data.Param.HarvestAccChargeDays} of them it goes with you");

    public override void Refresh()
    {
        int need = Data.Param.HarvestAccChargeDays,
            have = Math.Min(need, Data.GetChargeDays());
        m_final.Draw(
            $"{have}/{need}",
            Data.Param.AccChargeBigAwardBootyList,
            ClaimLook.Of(Data.IsDrawBigAward, Data.IsCanGetBigReward()),
            () =>
            {
                if (!Ui.Refuse(!Data.IsCanGetBigReward(), ID_TEXT_YZZL_TASK_NOT_FINISH))
                    Requests.HarvestGetBigRewardReq();
            },
            Ui.GetText(ID_LABEL_HARVEST_TALL_CHARGE_CAN_GET, need),
            prize: true
        );
        int today = Data.GetCurrentDay();
        m_textDay.Set(ID_LABEL_HARVEST_OFFERING_COUNT, today);
        m_rows.Fill(Data.GetDairyChargeTaskCfg(), (row, day) =>
        {
            bool reached = Data.IsReached(day);
            row.Draw(
                day.Desc != "" ? day.Desc : Ui.GetText(ID_LABEL_SEVEN_DAY_UI_DAY_ITEM_DAY_TEXT, day.Days),
                day.BootyList,
                Data.IsTaken(day) ? null
                    : reached ? new(ID_LABEL_ACHIEVE_GET, Dot: true)
                    : day.Days == today ? new(0, Price: Ui.GetText(ID_LABEL_GOTO_CHARGE_BTN_TIP))
                    : new(
                        0,
                        Grey: true,
                        Price: day.Days < today ? Translate("错过了|Missed") : Ui.GetText(ID_LABEL_SUCCESSIVE_CHARGE_LOCKED)
                    ),
                () =>
                {
                    if (reached)
                        Requests.HarvestChargeRewardReq(day.Days);
                    else if (!Ui.Refuse(day.Days != today, ID_TEXT_YZZL_TASK_NOT_FINISH))
                        GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
                },
                Translate(
                    $"当天充值 {Math.Min(Data.GetDairyChargeEntry(day.Days)?.DayCharge ?? 0, (uint)day.AccCharge)}/{day.AccCharge} 钻石|"
                        + $"Top up {Math.Min(Data.GetDairyChargeEntry(day.Days)?.DayCharge ?? 0, (uint)day.AccCharge)}/{day.AccCharge} "
                        + "diamonds that day"
                )
            );
        });
    }
}

/// <summary>Four things a day, for less on their own day.</summary>
public sealed partial class HarvestShopUI()
    : StallPage(
        ACTIVITY_TYPE_HARVEST_ALTAR,
        ID_LABEL_HARVEST_RULE,
        new(5835),
        "今天的便宜，昨天的照价|Today's are cheap, yesterday's are not"
    )
{
    int m_curTab;

    static HarvestCeremonyDataMgr Data => HarvestCeremonyDataMgr.Instance;
    static int CurPeriod => Math.Min(Data.GetCurrentDay(), Data.MaxPeriod);

    protected override void RegisterEvent() => RefreshOn(IHarvestCeremonyUI_Event.HarvestAllDataUpdate);

    protected override void OnVisible() => m_curTab = CurPeriod;

    public override void Refresh()
    {
        bool today = m_curTab == Data.GetCurrentDay();
        m_textDay.Set(Ui.GetText(ID_LABEL_SEVEN_DAY_UI_DAY_ITEM_DAY_TEXT, m_curTab));
        m_btnLeftLook.Show(m_curTab > 1);
        m_btnRightLook.Show(m_curTab < CurPeriod);
        m_btnLook.Show(CurPeriod > 1);
        m_btnLook.SetLabel(Ui.GetText(m_curTab == CurPeriod ? ID_LABEL_HARVEST_SEE_PAST : ID_LABEL_HARVEST_RETURN_CUR));
        // what comes tomorrow is laid out already
        m_goods.Fill(
            Data.GetHarvestAltarMarketCfgPastLst(m_curTab)
                .Concat(m_curTab == CurPeriod ? Data.GetHarvestAltarMarketCfgPastLst(m_curTab + 1) : []),
            (card, goods) =>
            {
                if (BootyHelper.GetBaseShowData(goods.BootyList.AwardItem.FirstOrDefault() ?? new()) is not { } what)
                    return;
                bool later = goods.Period > m_curTab;
                int left = goods.Limit - Data.GetBought(goods.ID),
                    price = today ? goods.SpecialPrice : goods.Price;
                var money = (CurrencyType)goods.CurrencyType;
                card.Set(
                    new(
                        what,
                        UICommonCfg.GetCurrencyIconName(money),
                        price,
                        Translate($"已购 {goods.Limit - left}/{goods.Limit}|Bought {goods.Limit - left}/{goods.Limit}"),
                        today && goods.Price > 0 ? 100 - 100 * goods.SpecialPrice / goods.Price : 0,
                        Gone: left <= 0,
                        Lock: later ? Translate("明天|Tomorrow") : null,
                        Have: Game.Me?.GetMoney(money) ?? 0
                    ),
                    () =>
                    {
                        if (later)
                            Ui.ShowItem(goods.BootyList.AwardItem[0]);
                        else if (!Ui.Refuse(left <= 0, ID_TEXT_YZZL_LIMIT_BUY))
                            Ui.Spend(0, 0, money, price, () =>
                                ActorHelper.ShowConfirmUICostDiamond(money, (uint)price, () =>
                                    HarvestCeremonyNetMgr.Instance.HarvestMarketBuyReq(goods.ID)
                                )
                            );
                    }
                );
            }
        );
    }

    void Look(int day)
    {
        m_curTab = Math.Clamp(day, 1, CurPeriod);
        RefreshLater();
    }

    void OnClickLeftLookBtn() => Look(m_curTab - 1);

    void OnClickRightLookBtn() => Look(m_curTab + 1);

    void OnClickLookBtn() => Look(m_curTab == CurPeriod ? CurPeriod - 1 : CurPeriod);
}

/// <summary>Field after field: the next one opens when this one is done.</summary>
public sealed partial class HarvestEchoUI() : HarvestPage(Mood.Vale, new(5834))
{
    bool m_wantsNext;

    protected override string Sub =>
        Translate($"第{Math.Max(1, Data.GetCurEchoTaskStage())}块田，慢慢来|Field {Math.Max(1, Data.GetCurEchoTaskStage())}. No hurry");

    protected override void RegisterEvent()
    {
        base.RegisterEvent();
        On(IHarvestCeremonyUI_Event.HarvestGetAllEchoTaskRes, () =>
        {
            if (m_wantsNext)
                OpenNext();
        });
    }

    public override void Refresh()
    {
        m_textSub.Set(Sub);
        int stage = Data.GetCurEchoTaskStage(),
            fields = Data.GetTaskConfig(HarvestCeremonyDataMgr.EchoTasks).Select(task => task.TaskStage).DefaultIfEmpty().Max();
        m_fields.Fill(fields, (cell, i) =>
        {
            cell.m_imgField.Set(i < stage ? "milestone-lit" : "milestone");
            cell.m_textField.Set(i + 1);
            cell.Selected = i + 1 == stage;
        });
        // what waits in the next one may be seen from here
        m_rows.Fill(
            Data.GetEchoTaskCfg().Concat(Data.GetTaskConfig(HarvestCeremonyDataMgr.EchoTasks).Where(task => task.TaskStage == stage + 1)),
            (row, task) =>
            {
                if (task.TaskStage == stage)
                    row.Draw(task);
                else
                    row.Draw(
                        Translate("下块|Next"),
                        task.TaskAward.BootyList,
                        new(0, Grey: true, Price: Ui.GetText(ID_LABEL_SUCCESSIVE_CHARGE_LOCKED)),
                        () => { },
                        task.Desc
                    );
            }
        );
        m_goNext.Show(Data.CheckEchoTaskIsComplete());
        m_dotNext.Show(true);
    }

    /// <summary>What was earned here is not left behind.</summary>
    void OnClickStartNextBtn()
    {
        m_wantsNext = Data.CheckCanGetEchoTaskLst();
        if (m_wantsNext)
            ActivityTaskNetMgr.Instance.GetAllTaskAwardReq(HarvestCeremonyDataMgr.EchoTasks);
        else
            OpenNext();
    }

    void OpenNext()
    {
        m_wantsNext = false;
        ActivityTaskNetMgr.Instance.TaskOpenNextStageReq(
            Data.ActiveSubId,
            HarvestCeremonyDataMgr.EchoTasks,
            Data.GetCurEchoTaskStage() + 1
        );
    }
}
