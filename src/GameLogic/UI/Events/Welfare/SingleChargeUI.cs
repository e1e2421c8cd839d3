using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Five loads of diamonds, each with something on top: the chosen one lies open.</summary>
public sealed partial class SingleChargeUI() : SceneWindow(Mood.Island)
{
    internal static LevelPageButton Entrance =>
        new("MainLevelPageSingleChargeBtn", FuncType.FUNC_TYPE_SINGLE_CHARGE, Door.Ask(IWelfareUI_Event.ShowSingleChargeUI))
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_SINGLE_CHARGE),
            ShowIf = () => Game.IsOpen(ActivityType.ACTIVITY_TYPE_SINGLE_CHARGE),
            RedIf = () => WelfareDataMgr.Instance.SingleChargeActData.CheckHasRedNode(),
            Hears =
            [
                ICommUI_Event.UpdateRedData,
                IShopLogicEvent_Event.OnChargeDataChange,
                IShopLogicEvent_Event.OnShopDataChange,
                IWelfareUI_Event.OnSingleChargeDataChange,
            ],
        };

    const int Tall = 190,
        Foot = 190;
    const float HalfRight = -155;

    static SingleChargeActData Data => WelfareDataMgr.Instance.SingleChargeActData;

    CSSingleChargeConfigEntry? Shown => Data.GetAllCfg().ElementAtOrDefault(m_loads.Chosen);

    protected override void RegisterEvent() =>
        RefreshOn(
            IWelfareUI_Event.OnSingleChargeDataChange,
            IShopLogicEvent_Event.OnChargeDataChange,
            IShopLogicEvent_Event.OnShopDataChange
        );

    protected override void OnCreate()
    {
        new Who(5844).Stand(m_keeper, Tall, Foot, HalfRight);
        m_textHello.Set(Translate("一船只装一样。\n船底的，算我送的。|One boat, one load.\nWhat lies below it is on me."));
        m_textTime.CountDown(
            Game.ActivityEnd(ActivityType.ACTIVITY_TYPE_SINGLE_CHARGE),
            TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto)
        );
        m_loads.OnChoose(_ => RefreshLater());
        // what can be taken comes first
        m_loads.Chosen = Math.Max(0, Data.GetAllCfg().ToList().FindIndex(Data.CheckCanGetAward));
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    public override void Refresh()
    {
        m_loads.Fill(Data.GetAllCfg(), (cell, extra, i) =>
        {
            cell.Selected = i == m_loads.Chosen;
            cell.m_imgQuality.Set(UICommonCfg.GetItemQualityImgName((ColorQuality)((int)ColorQuality.COLOR_LV + i)));
            cell.m_imgFigure.Set(ShopDataMgr.Instance.GetGoodInfo((uint)extra.GoodID)?.Icon ?? "");
            cell.m_dot.Show(Data.CheckCanGetAward(extra));
        });
        if (Shown is not { } load)
            return;
        var goods = ShopDataMgr.Instance.GetGoodInfo((uint)load.GoodID);
        bool ready = Data.CheckCanGetAward(load),
            finished = Data.CheckIsFinish(load);
        m_textName.Set(goods?.Name ?? "");
        m_bought.SetAward(new() { AwardItemType = (int)BootyItemType.BOOTY_ITEM_TYPE_DIAMOND, AwardItemCnt = goods?.Param1 ?? 0 });
        m_awards.FillAwards(load.BootyAwardList);
        m_textProgress.Set(
            Translate(
                $"船底的，还能拿 {load.AvailableTimes - Data.GetReceiveAwardNum(load.GoodID)}/{load.AvailableTimes} 次|"
                    + $"Extras left: {load.AvailableTimes - Data.GetReceiveAwardNum(load.GoodID)}/{load.AvailableTimes}"
            )
        );
        m_btnGet.Show(ready);
        m_btnGoToCharge.Show(!ready && !finished);
        m_textPrice.Set(Ui.PriceText((uint)load.GoodID, (uint)load.Price));
        m_goGone.Show(finished);
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_SINGLE_CHARGE_RULE);

    void OnClickGetBtn()
    {
        if (Shown is { } load)
            WelfareNetMgr.Instance.SingleChargeAwardReq(load.GoodID);
    }

    void OnClickGoToChargeBtn()
    {
        // the diamonds are sold at any time, what lies below them is not
        if (Shown is { } load && !Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_SINGLE_CHARGE), ID_LABEL_WELFARE_ACTIVE_TIME_END))
            ShopNetMsgMgr.Instance.ChargeCheckReq((uint)load.GoodID, true);
    }
}
