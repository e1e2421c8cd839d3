using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A waterwheel: what runs over it comes round again, more of it the more was topped up.</summary>
public sealed partial class XianYuHuiKuiUI() : SceneWindow(Mood.Realm, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageXianYuHuiKuiBtn", FuncType.FUNC_TYPE_XIANYUHUIKUI, Door.Ask(IWelfareUI_Event.ShowXianYuHuiKuiUI))
        {
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_RETURN_DIAMOND_ACT),
            RedIf = () => XianYuHuiKuiDataMgr.Instance.CheckCanTake(),
            Hears = [IWelfareUI_Event.OnXianYuHuiKuiChange],
            Chimes = true,
        };

    const int Tall = 150,
        Foot = 150;
    const float HalfRight = -140;

    static XianYuHuiKuiDataMgr Data => XianYuHuiKuiDataMgr.Instance;

    protected override void RegisterEvent() =>
        RefreshOn(IWelfareUI_Event.OnXianYuHuiKuiChange, ICommUI_Event.OnActivityOpenChg, IShopLogicEvent_Event.OnShopDataChange);

    protected override void OnCreate()
    {
        new Who(6503, 0.86f).Stand(m_wheel, Tall, Foot, HalfRight);
        ShopDataMgr.Instance.UpdateDataFromSrv(); // it knows what a sum is in vouchers
    }

    public override void Refresh()
    {
        m_textLastTime.CountDown(ActivityType.ACTIVITY_TYPE_RETURN_DIAMOND_ACT, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        m_textCurValue.Set(Data.Data.ConsumeDiamond);
        if (Data.ReturnDiamondMax())
            m_textReturnTitle.Set(ID_LABEL_XIANYUHUIKUI_RETURN_TITLE_MAX);
        else
            m_textReturnTitle.Set(ID_LABEL_XIANYUHUIKUI_RETURN_TITLE_NORMAL, Ui.Number(Data.MaxReturnDiamond));
        m_textRewardValue.Set(Data.Data.ReturnDiamond);
        m_steps.Fill(Data.Steps, (plate, step) =>
        {
            plate.Selected = step == Data.CurStep;
            foreach (var label in (Text[])[plate.m_textRatio, plate.m_textRatioLit])
                label.Set($"{step.ReturnRatio * 100:0.##}%");
            foreach (var label in (Text[])[plate.m_textSum, plate.m_textSumLit])
                label.Set(step.ChargeMoney == 0 ? Translate("人人都有|For all") : Ui.SumText((int)step.ChargeMoney));
        });
        m_textChargeTip.Set(
            Data.NextStep is not { } next
                ? Translate("已经转到最快了|It cannot turn any faster")
                : Translate(
                    $"这几天再充{Ui.SumText((int)(next.ChargeMoney - Data.Data.ChargeRMB))}，返还{next.ReturnRatio * 100:0.##}%|"
                        + $"Top up {Ui.SumText((int)(next.ChargeMoney - Data.Data.ChargeRMB))} more, "
                        + $"and {next.ReturnRatio * 100:0.##}% come back"
                )
        );
        if (Data.FeedbackAward is { } award)
            m_award.SetAward(award);
        m_textTopTip.Set(
            Translate(
                $"每充{Data.AwardFeedbackTicketNeedDiamond}钻石，得一张回头票（{Towards}/{Data.AwardFeedbackTicketNeedDiamond}）|"
                    + $"A return ticket for each {Data.AwardFeedbackTicketNeedDiamond} diamonds topped up ({Towards} so far)"
            )
        );
        m_textTakeTip.Set(
            Translate(
                $"可领 {Data.CanTakeAwardCnt} 张，已领 {Data.Data.AwardFeedbackTicketTimes} 张|"
                    + $"{Data.CanTakeAwardCnt} to take, {Data.Data.AwardFeedbackTicketTimes} taken"
            )
        );
        m_btnTake.SetQuiet(!Data.CheckCanTake());
        m_dot.Show(Data.CheckCanTake());
    }

    /// <summary>The next ticket.</summary>
    static long Towards => Data.Data.ChargeDiamond % Math.Max(1, Data.AwardFeedbackTicketNeedDiamond);

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_XIANYUHUIKUI_HELP_CONTENT);

    void OnClickChangeBtn() => GameEvent.Get<IMenPaiUI>().ShowMenPaiExchangeUI(ExchangeShopType.EXCHANGE_SHOP_FEEDBACK);

    void OnClickTakeBtn()
    {
        if (Data.CheckCanTake())
            XianYuHuiKuiNetMgr.Instance.ReqTakeAward();
        else
            GameEvent.Get<IShopUI>().ShowQuickBuyUI(true);
    }
}
