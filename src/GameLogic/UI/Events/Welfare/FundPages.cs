using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>A fund: what it pays step by step, each pile larger than the last, and what it costs.</summary>
public abstract partial class FundPage(ActivityType activity, Mood mood, Who who, params AnyEvent[] news)
    : ActivityPage(activity, 0, TimeLeft.Auto, mood, who)
{
    const int Piles = 6;

    protected static WelfareDataMgr Data => WelfareDataMgr.Instance;

    protected abstract Fund Fund { get; }
    protected abstract string Step(int at);
    protected abstract void Claim(int at);

    /// <summary>How far the player is.</summary>
    protected virtual string At => "";
    protected override long? End => null;

    protected override void RegisterEvent() => RefreshOn([.. news, IShopLogicEvent_Event.OnShopDataChange]);

    protected override void OnCreate()
    {
        base.OnCreate();
        m_textTime.Node.Parent?.Show(false);
        ShopDataMgr.Instance.UpdateDataFromSrv();
    }

    public override void Refresh()
    {
        var (fund, param) = (Fund, Fund.Param);
        var (least, most) = (fund.Steps.Select(Sum).DefaultIfEmpty().Min(), fund.Steps.Select(Sum).DefaultIfEmpty().Max());
        m_steps.Fill(fund.Steps, (cell, step) =>
        {
            bool ready = step.State == FundStateType.FUND_STATE_CAN,
                done = step.State == FundStateType.FUND_STATE_DONE;
            cell.Selected = ready;
            cell.m_imgPile.Set($"item_diamonds_{1 + (Sum(step) - least) * (Piles - 1) / Math.Max(1, most - least)}");
            foreach (var label in (Text[])[cell.m_textStep, cell.m_textStepLit])
                label.Set(Step(step.At));
            foreach (var label in (Text[])[cell.m_textSum, cell.m_textSumLit])
                label.Set(Sum(step));
            cell.m_goPile.Need<Group>().Alpha = done ? 0.35f : 1;
            cell.m_goTaken.Show(done);
            cell.m_goLock.Show(step.State == FundStateType.FUND_STATE_CANNOT);
            cell.m_dot.Show(ready);
            cell.Click(() =>
            {
                if (ready)
                    Claim(step.At);
                else
                    Ui.Open<AwardTipUI>(tip => tip.Init(step.Awards));
            });
        });
        m_textPercent.Set($"{param.ReturnRatio:0.##}%");
        string all = Ui.Number(param.AllDiamonCnt),
            got = Ui.Number(param.ReceiveDiamonCnt);
        m_textAll.Set(Translate($"一共返还 {all} 钻石|{all} diamonds in all"));
        m_textGot.Set($"{At}{Translate($"已领 {got}|{got} so far")}");
        m_btnMoney.Show(!fund.IsBought);
        m_goBought.Show(fund.IsBought);
        m_textMoney.Set(Ui.PriceText((uint)param.GoodsID, 0));
    }

    static int Sum(FundStep step) => step.Awards.AwardItem.Sum(award => award.AwardItemCnt);

    void OnClickMoneyBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq((uint)Fund.Param.GoodsID, true);
}

public sealed partial class GrowFundPageUI()
    : FundPage(
        ActivityType.ACTIVITY_TYPE_GROW_FUND,
        Mood.Vale with
        {
            Air = Mood.Breeze,
        },
        new(5835),
        IWelfareUI_Event.UpdateGrowFundCfg,
        IWelfareUI_Event.UpdateGrowFundData
    )
{
    protected override Fund Fund => Data.GrowFund;
    protected override string Sub => Translate("你长一截，它还一截，长过的也算|It pays as you grow, for past levels too");

    protected override string Step(int at) => Translate($"{at}级|Level {at}");

    protected override void Claim(int at) => WelfareNetMgr.Instance.SendGetGrowFundAwardReq(at);
}

public sealed partial class SuperValueFundPageUI()
    : FundPage(
        ActivityType.ACTIVITY_TYPE_SUPER_VALUE_FUND,
        Mood.Fair,
        new(5843),
        IWelfareUI_Event.UpdateSuperValueFundCfg,
        IWelfareUI_Event.UpdateSuperValueFundData
    )
{
    protected override Fund Fund => Data.SuperValueFund;
    protected override string Sub => Translate("来一天，还一笔，不来它等着|It waits on days you do not come");

    protected override string Step(int at) => Ui.GetText(ID_LABEL_LIANXU_CHARGE_DAY, at);

    protected override string At => Fund.IsBought ? Translate($"已来{Fund.Current}天，|{Fund.Current} days, ") : "";

    protected override void Claim(int at) => WelfareNetMgr.Instance.SendGetSuperValueFundAwardReq(at);
}
