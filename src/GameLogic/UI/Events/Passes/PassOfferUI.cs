namespace GameLogic;

/// <summary>Sells a pass, and wears what lies at its end.</summary>
public abstract partial class PassOfferUI(IPass pass, ActivityType activity, Mood mood, Who who, params AnyEvent[] news) : OfferWindow(mood)
{
    protected override Who Who => who;

    protected override void RegisterEvent() => RefreshOn([.. news, IShopLogicEvent_Event.OnShopDataChange]);

    protected override void OnCreate()
    {
        ShopDataMgr.Instance.UpdateDataFromSrv();
        m_textTime.CountDown(Game.ActivityEnd(activity), TimeLeft.In(ID_LABEL_WELFARE_TAB_TIME, TimeLeft.Auto));
    }

    public override void Refresh()
    {
        base.Refresh();
        var data = pass.Data;
        if (data.IsBuy)
        {
            Close();
            return;
        }
        uint last = data.Road.Last,
            soon = Math.Min(last, data.Level + (uint)pass.Gift);
        m_groups.Fill(
            [
                (
                    UiCaptions.Translate("马上给你|With it"),
                    ShopDataMgr.Instance.GetGoodInfo(pass.Goods)?.BootyList is { } with ? with.AwardItem.Take(with.AwardItemCnt) : []
                ),
                (
                    $"{Ui.GetText(ID_LABLE_WARTOKEN_TITLE2)}\n{UiCaptions.Translate($"升 {pass.Gift} 级|+{pass.Gift} levels")}",
                    data.Awards(soon, left: true)
                ),
                (Ui.GetText(ID_LABLE_WARTOKEN_TITLE3), data.Awards(last, left: false)),
            ],
            (row, group) => row.Set(group.Item1, group.Item2)
        );
        m_textBuy.Set(ID_LABLE_WARTOKEN_BTN_UNLOCK, Ui.PriceText(pass.Goods, 0));
    }

    protected override void OnFirstVisible()
    {
        base.OnFirstVisible();
        UiMotion.Breathe(m_btnBuy.Node);
    }

    void OnClickBuyBtn() => ShopNetMsgMgr.Instance.ChargeCheckReq(pass.Goods, true);
}

/// <summary>What is meant, and all that belongs to it.</summary>
public sealed partial class PassOfferRow : UIWindowWidget
{
    public void Set(string title, IEnumerable<CSBootyAwardItem> awards)
    {
        m_textTitle.Set(title);
        m_awards.Fill(awards.OrderByDescending(award => BootyHelper.GetBaseShowData(award).Quality), (cell, award) =>
        {
            cell.SetAward(award);
            cell.Click(() => Ui.ShowItem(award));
        });
    }
}

/// <summary>Sells experience in portions, and shows how far they lead.</summary>
public sealed partial class PassExpUI : PanelWindow
{
    IPass? m_pass;

    public void Init(IPass pass)
    {
        m_pass = pass;
        m_imgCost.Set(UICommonCfg.GetCurrencyIconName(pass.Portion.Money));
        m_textTips.Set(ID_LABLE_WARTOKEN_BUY_TIPS, pass.Portion.Exp);
        m_count.Set(1, pass.Data.Most(pass.Portion.Exp), 1, _ => Draw());
        Draw();
    }

    void Draw()
    {
        if (m_pass is not { Data: var data, Portion: var portion })
            return;
        var (level, exp) = data.Road.Walk(data.Level, data.Exp, (long)m_count.Value * portion.Exp);
        PassBar.Draw(data.Road, level, exp, m_textLevel, m_textProgress, m_imgProgress);
        m_textCost.Set(m_count.Value * portion.Price);
    }

    void OnClickBuyBtn()
    {
        if (m_pass is not { } pass)
            return;
        int count = m_count.Value;
        if (!Ui.Lacks(pass.Portion.Money, (long)count * pass.Portion.Price))
            pass.BuyExp(count);
        Dismiss();
    }
}
