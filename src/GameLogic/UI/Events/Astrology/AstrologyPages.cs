using static GameLogic.UiCaptions;

namespace GameLogic;

/// <summary>Coins for diamonds of this day: those that can be taken stand first, those that were taken last.</summary>
public abstract class AstrologyTierPage(Mood mood, Who who)
    : ActivityPage(ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT, 0, TimeLeft.Auto, mood, who)
{
    protected static AstrologyActData Data => WelfareDataMgr.Instance.AstrologyActData;
    protected static WelfareNetMgr Requests => WelfareNetMgr.Instance;

    /// <summary>At midnight the count begins anew.</summary>
    protected override long? End => Data.ZeroTime;

    protected override void RegisterEvent() => RefreshOn(IAstrologyActUI_Event.UpdateActData, IAstrologyActUI_Event.OnCountDataUpdate);

    protected static void Draw(
        Rows<ClaimRow> rows,
        IEnumerable<CSAstrologyActCumuCfgEntry> tiers,
        uint sum,
        Func<uint, bool> taken,
        Action<uint> claim
    )
    {
        var shown = tiers
            .Where(tier => sum >= tier.AccDiamond)
            .OrderBy(tier => taken(tier.DangCi))
            .ThenBy(tier => sum < tier.DangCi)
            .ThenBy(tier => tier.DangCi)
            .ToList();
        bool several = shown.Count(tier => sum >= tier.DangCi && !taken(tier.DangCi)) > 1;
        rows.Fill(shown, (row, tier) => row.Draw(
                $"{tier.DangCi}",
                tier.BootyAwardList,
                taken(tier.DangCi) ? null
                    : sum >= tier.DangCi ? new(ID_LABEL_ASTROLOGY_ACHIEVE, Dot: true)
                    : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                () =>
                {
                    if (sum >= tier.DangCi)
                        claim(several ? 0 : tier.DangCi);
                },
                Translate($"钻石 {Math.Min(sum, tier.DangCi)}/{tier.DangCi}|{Math.Min(sum, tier.DangCi)}/{tier.DangCi} diamonds")
            ));
    }
}

public sealed partial class AstrologyRechargePageUI() : AstrologyTierPage(Mood.Peaks, new(5843))
{
    protected override string Sub => Translate("今天买的钻石，每颗都算|Diamonds bought today count");

    public override void Refresh() =>
        Draw(m_rows, Data.TopUps, Data.ChargeDiamond, Data.IsRewardedRechargeEntry, Requests.ReceiveAstrologyRechargeReq);
}

public sealed partial class AstrologyConsumePageUI() : AstrologyTierPage(Mood.Vale, new(5845))
{
    protected override string Sub => Translate("今天花的钻石，花在哪儿都行|Diamonds spent today, on anything");

    public override void Refresh() =>
        Draw(m_rows, Data.Spending, Data.ConsumeDiamond, Data.IsRewardedConsumeEntry, Requests.ReceiveAstrologyConsumeReq);
}

/// <summary>What starlight buys.</summary>
public sealed partial class AstrologyExchangePage : ChildPageBase
{
    static AstrologyActData Data => WelfareDataMgr.Instance.AstrologyActData;
    internal static string Coin => UICommonCfg.GetCurrencyIconName(CurrencyType.CURRENCY_ASTRO_CREDIT);

    protected override void RegisterEvent() => RefreshOn(IAstrologyActUI_Event.UpdateActData, IAstrologyActUI_Event.OnCountDataUpdate);

    protected override void OnCreate()
    {
        new Who(5842).Stand(m_keeper, 92, 96, -205);
        m_textHello.Set(Translate("每看一颗星，掌心就亮一点。|Each star leaves a little light in your hand."));
        m_textLeftTime.CountDown(ActivityType.ACTIVITY_TYPE_ASTROLOGY_ACT, TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Chinese));
        m_imgLight.Set(Coin);
    }

    public override void Refresh()
    {
        m_textCurSocre.Set(Data.Credit);
        m_goods.Fill(Data.Goods.Where(goods => goods.BootyList.AwardItemCnt > 0), (card, goods) =>
            card.Set(
                new(
                    BootyHelper.GetBaseShowData(goods.BootyList.AwardItem[0]),
                    Coin,
                    goods.Credit,
                    Ui.GetText(ID_LABEL_SHOP_LEFT_CNT, Data.Left(goods)),
                    Gone: Data.Left(goods) == 0,
                    Have: Data.Credit
                ),
                () =>
                {
                    if (
                        !Ui.Refuse(Data.Left(goods) == 0, ID_TIPS_MENPAI_EXCHANGE_NO_CNT)
                        && !Ui.Refuse(Data.Credit < goods.Credit, ID_LABEL_ASTROLOGY_CREDIT_NOT_ENOUGH)
                    )
                        Ui.Open<AstrologyCreditBuyUI>(window => window.Init(goods));
                }
            )
        );
    }
}

/// <summary>How many of it.</summary>
public sealed class AstrologyCreditBuyUI() : ScoreBuyUI(Mood.StarHill)
{
    public void Init(CSAstrologyCreditCfgEntry goods)
    {
        var stars = WelfareDataMgr.Instance.AstrologyActData;
        Set(
            goods.BootyList.AwardItem[0],
            AstrologyExchangePage.Coin,
            goods.Credit,
            Math.Min(stars.Left(goods), stars.Credit / Math.Max(1, goods.Credit)),
            count => WelfareNetMgr.Instance.AstrologyActExchangeReq(goods.ExchangeID, (uint)count)
        );
    }
}

/// <summary>What brings coins, and how far it is.</summary>
public sealed partial class AstrologyTaskPageUI() : StallWindow(Mood.StarHill, new(5842))
{
    static AstrologyActData Data => WelfareDataMgr.Instance.AstrologyActData;

    protected override void RegisterEvent() => RefreshOn(IAstrologyActUI_Event.UpdateActData, IAstrologyActUI_Event.OnTaskDataUpdate);

    protected override void OnCreate() => Say(Translate("花钻石、买钻石，也有星币。|Diamonds spent or bought bring coins, too."));

    public override void Refresh() =>
        m_rows.Fill(
            Data.Tasks.OrderBy(task => IsTaken(task))
                .ThenBy(task => !Data.CanGetTaskAward(task.TaskID))
                .ThenBy(task => (task.SortNO, task.TaskID)),
            (row, task) =>
                row.Draw(
                    $"+{task.BootyList.AwardItem.Sum(award => award.AwardItemCnt)}",
                    task.BootyList,
                    IsTaken(task) ? null
                        : Data.CanGetTaskAward(task.TaskID) ? new(ID_LABEL_ASTROLOGY_ACHIEVE, Dot: true)
                        : new(ID_LABEL_ACHIEVE_UNDONE, Grey: true),
                    () =>
                    {
                        if (Data.CanGetTaskAward(task.TaskID))
                            WelfareNetMgr.Instance.ReceiveAstrologyTaskReq(
                                Data.Tasks.Count(other => Data.CanGetTaskAward(other.TaskID)) > 1 ? 0 : task.TaskID
                            );
                    },
                    task.TaskDesc.Replace("{0}", $"{Data.GetAstrologyTaskDataEntry(task.TaskID)?.Progress ?? 0}")
                )
        );

    static bool IsTaken(CSAstrologyTaskCfgEntry task) => Data.GetAstrologyTaskDataEntry(task.TaskID)?.IsAward == 1;
}
