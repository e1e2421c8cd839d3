using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Whatever is paid here comes back while one sleeps.</summary>
public sealed partial class FreeBuyUI() : SceneWindow(Mood.Garden, GoldAndDiamonds)
{
    internal static LevelPageButton Entrance =>
        new("MainLvPageFreeBuyBtn", FuncType.FUNC_TYPE_FREE_BUY, Door.To<FreeBuyUI>())
        {
            News = News.InRun(ActivityType.ACTIVITY_TYPE_FREE_BUY),
            ShowIf = () => Game.IsOpenOrLingers(ActivityType.ACTIVITY_TYPE_FREE_BUY),
            RedIf = () => WelfareDataMgr.Instance.FreeBuyNeedRed(),
            Hears = [IWelfareUI_Event.UpdateFreeBuyData],
            Chimes = true,
        };

    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected override void RegisterEvent() => RefreshOn(IWelfareUI_Event.UpdateFreeBuyData);

    protected override void OnCreate()
    {
        new Who(5822).Stand(m_keeper, 150, 150, Who.ToTheRight);
        m_textHello.Set(
            Translate("钻石借我枕一会儿。\n睡醒了，都还你。|Lend me your diamonds for a pillow.\nWhen I wake, they are yours again.")
        );
    }

    public override void Refresh()
    {
        m_textTime.CountDownToClosing(ActivityType.ACTIVITY_TYPE_FREE_BUY);
        m_offers.Fill(Data.GetFreeBuyActCfgs(), (card, offer) => card.Draw(offer, RefreshLater));
    }

    void OnClickRuleBtn() => Ui.ShowRule(ID_LABEL_WELFARE_ZERO_BUY_RULE);
}

/// <summary>To buy, then to wait for, then to fetch.</summary>
public sealed partial class FreeOffer : UIWindowWidget
{
    static WelfareDataMgr Data => WelfareDataMgr.Instance;

    CSFreeBuyActCfgEntry m_offer = new();

    internal void Draw(CSFreeBuyActCfgEntry offer, Action again)
    {
        m_offer = offer;
        var bought = Data.GetFreeBuyDataByID(offer.AwardItemID);
        bool ready = Data.CheckIsCanGet(offer),
            back = bought is { IsReturnAward: 1 };
        Selected = ready;
        m_textName.Set(offer.BootyName);
        m_textReturn.Set(offer.AwardDesc);
        if (offer.BootyList.AwardItem is [var award, ..])
        {
            var shown = BootyHelper.GetBaseShowData(award);
            m_imgCard.SetQuality("card", shown.Quality);
            m_imgIcon.Set(shown.Icon);
            m_textNum.Set(shown.Num > 1 ? $"×{shown.Num}" : "");
            m_textThing.Set(shown.ItemName);
        }
        m_textFight.Set(offer.FightVal > 0 ? Translate($"战力 +{offer.FightVal}|Power +{offer.FightVal}") : "");
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName((CurrencyType)offer.MoneyType));
        m_textCost.Set(offer.MoneyCnt);
        m_btnBuy.Show(bought == null);
        m_btnGet.Show(ready);
        m_goGot.Show(back);
        m_goWait.Show(bought != null && !back && !ready);
        if (m_goWait.Active)
            m_textWait.CountDown(Data.GetFreeBuyReturnTime(offer), TimeLeft.Hours, again);
    }

    void OnClickThingBtn()
    {
        if (m_offer.BootyList.AwardItem is [var award, ..])
            Ui.ShowItem(award);
    }

    void OnClickBuyBtn()
    {
        if (
            !Ui.Refuse(!Game.IsOpen(ActivityType.ACTIVITY_TYPE_FREE_BUY), ID_LABEL_WELFARE_ACTIVE_TIME_END)
            && !Ui.Lacks((CurrencyType)m_offer.MoneyType, m_offer.MoneyCnt)
        )
            WelfareNetMgr.Instance.FreeBuyActBuyReq(m_offer.AwardItemID);
    }

    void OnClickGetBtn() => WelfareNetMgr.Instance.FreeGetActBuyReq(m_offer.AwardItemID);
}
